#pragma once

#include "data/avatars/BodyPartMaterial.h"
#include "data/avatars/BodySectionRules.h"

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

class AbstractCatalogItem;
class BodyPartsCatalogItem;

// The body part or garment that is worn on one section, and the state of its slots.
struct BodySkinData {
    explicit BodySkinData(BodyPartsCatalogItem& part); // takes the part's original colours
    BodySkinData(BodyPartsCatalogItem& part, std::vector<BodyPartMaterial> slots);

    std::shared_ptr<BodyPartsCatalogItem> bodyPartCatalogItem; // never null
    std::vector<BodyPartMaterial> bodyPartMaterial;

    // Whether the part, its colours and its stickers are the same.
    bool IsSame(const BodySkinData& other) const;
};

// How an avatar looks: one entry for each BODY_SECTION, unset where nothing is worn. Entries
// missing at the end count as unset. A player without an avatar has no skin at all.
using Skin = std::vector<std::optional<BodySkinData>>;

// The default look; sections whose part the catalogs lack stay empty.
Skin GetDefaultSkin();

// The rows that the player must buy to wear the skin: body parts, then colours, then stickers.
std::vector<AbstractCatalogItem*> GetListObjectsToBuyFromSkin(const Skin& skin);

// Returns nothing for an empty array, an unknown body part or anything unreadable.
std::optional<Skin> SkinFromTrama(const services::DataArray& array);
services::DataArray SkinToTrama(const std::optional<Skin>& skin);

// These let a record have a skin among its fields.
void ReadValue(const services::DataObject& in, std::string_view key, std::optional<Skin>& skin);
void WriteValue(services::DataObject& out, std::string_view key, const std::optional<Skin>& skin);
