#pragma once

#include "data/avatars/BodyPartMaterial.h"
#include "data/avatars/BodySectionRules.h"

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

class AbstractCatalogItem;
class BodyPartsCatalogItem;

// One dressed section: the body part worn, a row of a catalog, and the state of its slots.
struct BodySkinData {
    explicit BodySkinData(BodyPartsCatalogItem& part); // with the slots it comes with
    BodySkinData(BodyPartsCatalogItem& part, std::vector<BodyPartMaterial> slots);

    std::shared_ptr<BodyPartsCatalogItem> bodyPartCatalogItem; // never null
    std::vector<BodyPartMaterial> bodyPartMaterial;

    // The same part with the same colours and stickers.
    bool IsSame(const BodySkinData& other) const;
};

// How an avatar looks: one entry by BODY_SECTION, nothing where the section is empty. It may be
// shorter than there are sections. A player without an avatar has no skin at all.
using Skin = std::vector<std::optional<BodySkinData>>;

// The default look; sections whose part the catalogs lack stay empty.
Skin GetDefaultSkin();

// What the player must buy to wear the skin: body parts, then colours, then stickers.
std::vector<AbstractCatalogItem*> GetListObjectsToBuyFromSkin(const Skin& skin);

// No skin for an empty array, an unknown body part and anything unreadable.
std::optional<Skin> SkinFromTrama(const services::DataArray& array);
services::DataArray SkinToTrama(const std::optional<Skin>& skin);

// As a value inside records.
void ReadValue(const services::DataObject& in, std::string_view key, std::optional<Skin>& skin);
void WriteValue(services::DataObject& out, std::string_view key, const std::optional<Skin>& skin);
