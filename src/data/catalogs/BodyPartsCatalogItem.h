#pragma once

#include "data/avatars/BodyPartMaterial.h"
#include "data/catalogs/AbstractCatalogItem.h"

#include <memory>

namespace engine {
class Texture;
}

// A body part or a garment of an avatar. In sections with models for each sex a row has two models
// and two previews. Avatars share ownership of their rows, since they may outlive the catalogs.
class BodyPartsCatalogItem final : public AbstractCatalogItem,
                                   public std::enable_shared_from_this<BodyPartsCatalogItem> {
public:
    using Snapshot = std::shared_ptr<engine::Texture>;

    static constexpr ItemType Kind = ItemType::BODY_PARTS;
    ItemType itemType() const override { return Kind; }

    std::string childName; // the mesh in the model, in sections with useChildName
    BODY_SECTION bodySection = BODY_SECTION::BODY;
    int sexType = 0; // 1: male, else female; an avatar's sex is that of its BODY row
    std::vector<BodyPartMaterial> bodyPartMaterial;

    std::string GetNamePrefab(int sex) const { return GetNamePrefab(sex, ApplySex()); }
    std::string GetNamePrefab(int sex, bool applySex) const;
    std::string GetSnapshotName(int sex) const { return GetSnapshotName(sex, ApplySex()); }
    std::string GetSnapshotName(int sex, bool applySex) const;

    void SetSnapshotSprite(int sex, Snapshot image) { SnapshotFor(sex) = std::move(image); }
    const Snapshot& GetSnapshotSprite(int sex) { return SnapshotFor(sex); }

    // The part's record in a skin, which is shorter than in the catalog.
    services::DataObject GetTramaShort() const;

private:
    bool ApplySex() const;
    Snapshot& SnapshotFor(int sex);

    Snapshot _snapshotMale;
    Snapshot _snapshotFemale;
};
RECORD(BodyPartsCatalogItem);
