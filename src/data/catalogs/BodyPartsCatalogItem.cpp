/*
 * Reads body part rows and derives the names and previews that depend on the avatar's sex. The
 * rule of the row's section decides whether sex matters at all, and the names and the choice of
 * preview follow it.
 */
#include "data/catalogs/BodyPartsCatalogItem.h"

#include "data/avatars/BodySectionRules.h"
#include "data/catalogs/CatalogKeys.h"

template<>
struct Describe<BodyPartsCatalogItem> {
    static constexpr RecordInfo Info{"BodyPartsCatalogItem"};
    static void Keys(auto& key, auto& r) {
        CatalogKeys::Named(key, r);
        key("childName", r.childName);
        CatalogKeys::Priced(key, r);
        CatalogKeys::Listed(key, r);
        key("bodySection", r.bodySection);
        key("sexType", r.sexType);
        key("bodyPartMaterial", r.bodyPartMaterial);
    }
};
DEFINE_RECORD(BodyPartsCatalogItem);

bool BodyPartsCatalogItem::ApplySex() const {
    return BodySectionRules::GetBodySectionRule(bodySection).applySex;
}

std::string BodyPartsCatalogItem::GetNamePrefab(int sex, bool applySex) const {
    if (!applySex) return namePrefab;
    // With namePrefab "Hat", SexMale gives "Male_Hat" and every other value gives "Female_Hat".
    return (sex == SexMale ? "Male_" : "Female_") + namePrefab;
}

std::string BodyPartsCatalogItem::GetSnapshotName(int sex, bool applySex) const {
    return "snapshotItem_" + GetNamePrefab(sex, applySex);
}

// Sections without models for each sex use the male slot for both, so a preview stored for one sex
// is found for the other.
BodyPartsCatalogItem::Snapshot& BodyPartsCatalogItem::SnapshotFor(int sex) {
    return ApplySex() && sex != SexMale ? _snapshotFemale : _snapshotMale;
}

// Stores the section beside the id, because ids are checked for repeats only within a section.
services::DataObject BodyPartsCatalogItem::GetTramaShort() const {
    services::DataObject object;
    object.PutInt("itemType", static_cast<int>(Kind));
    object.PutInt("idItem", idItem);
    object.PutInt("bodySection", static_cast<int>(bodySection));
    return object;
}
