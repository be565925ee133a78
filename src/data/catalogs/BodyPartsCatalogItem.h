#pragma once

#include "data/avatars/BodyPartMaterial.h"
#include "data/catalogs/AbstractCatalogItem.h"

#include <memory>

namespace engine {
class Texture;
}

// A body part or a garment of an avatar. Sections with sex-specific models have two models and two
// previews to a row. Whoever wears one shares it: figures outlive the catalogs of a sign-in.
class BodyPartsCatalogItem final : public AbstractCatalogItem,
                                   public std::enable_shared_from_this<BodyPartsCatalogItem> {
public:
    using Snapshot = std::shared_ptr<engine::Texture>;

    static constexpr ItemType Kind = ItemType::BODY_PARTS;
    ItemType itemType() const override { return Kind; }

    std::string childName; // the part of the model, where the section's rule says so
    BODY_SECTION bodySection = BODY_SECTION::BODY;
    int sexType = 0; // 1 male, else female; of a BODY row: the avatar's
    std::vector<BodyPartMaterial> bodyPartMaterial;

    std::string GetNamePrefab(int sex) const { return GetNamePrefab(sex, ApplySex()); }
    std::string GetNamePrefab(int sex, bool applySex) const;
    std::string GetSnapshotName(int sex) const { return GetSnapshotName(sex, ApplySex()); }
    std::string GetSnapshotName(int sex, bool applySex) const;

    void SetSnapshotSprite(int sex, Snapshot image) { SnapshotFor(sex) = std::move(image); }
    const Snapshot& GetSnapshotSprite(int sex) { return SnapshotFor(sex); }

    // The short form inside skins.
    services::DataObject GetTramaShort() const;

private:
    bool ApplySex() const;
    Snapshot& SnapshotFor(int sex);

    Snapshot _snapshotMale;
    Snapshot _snapshotFemale;
};
RECORD(BodyPartsCatalogItem);
