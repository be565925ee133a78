/*
 * Turns skins into server arrays and back, builds the default look and works out what a player
 * must buy to wear a skin. A skin is a list whose index is the section's number, and that position
 * is kept through reading and writing by placeholders for bare sections. Parts are looked up in
 * the catalogs, and each dressed entry shares ownership of its catalog row while holding its own
 * copy of the slots.
 */
#include "data/avatars/BodySkinData.h"

#include "data/GameData.h"
#include "data/RecordKeys.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/catalogs/BodyPartsCatalogManager.h"

#include <algorithm>

// These key names differ from the field names and must match what the server sends.
template<>
struct Describe<BodyPartMaterial> {
    static constexpr RecordInfo Info{"BodyPartMaterial"};
    static void Keys(auto& key, auto& r) {
        key("colorId", r.idColor);
        key("stckId", r.idSticker);
        key("stckColor", r.idStickerColor);
        key("allowSticker", r.allowSticker);
    }
};
DEFINE_RECORD(BodyPartMaterial);

BodySkinData::BodySkinData(BodyPartsCatalogItem& part)
    : BodySkinData(part, part.bodyPartMaterial) {}

// shared_from_this needs a row that a shared_ptr already owns; for another it throws
// std::bad_weak_ptr.
BodySkinData::BodySkinData(BodyPartsCatalogItem& part, std::vector<BodyPartMaterial> slots)
    : bodyPartCatalogItem(part.shared_from_this()), bodyPartMaterial(std::move(slots)) {}

bool BodySkinData::IsSame(const BodySkinData& other) const {
    // Leaves out allowSticker, which the struct's own == does compare. Skins with a different
    // number of slots are never the same.
    const auto sameSlot = [](const BodyPartMaterial& a, const BodyPartMaterial& b) {
        return a.idColor == b.idColor && a.idSticker == b.idSticker &&
               a.idStickerColor == b.idStickerColor;
    };
    return bodyPartCatalogItem->idItem == other.bodyPartCatalogItem->idItem &&
           std::ranges::equal(bodyPartMaterial, other.bodyPartMaterial, sameSlot);
}

Skin GetDefaultSkin() {
    using enum BODY_SECTION;
    static constexpr std::pair<BODY_SECTION, std::string_view> Parts[] = {
        {BODY, "Male_Body"}, {HEAD, "Male_Head_A"}, {HAIR, "Male_Hair_A"},
        {TOP, "Hoodie_A"},   {LEGS, "Legs_B"},      {SHOES, "Feet_B"}};
    // The sections listed above index this list directly, so their values must stay below 7. The
    // sections after it count as unset.
    Skin skin(7);
    for (const auto& [section, name] : Parts) {
        auto& catalog = GameData::bodyPartsCatalogManager().GetBodyPartCatalog(section);
        if (auto* part = catalog.GetItemByPrefabName(name)) {
            skin[static_cast<int>(section)].emplace(*part);
        }
    }
    return skin;
}

// --- Cost ---

namespace {

// Collects catalog rows that the player does not own yet, without duplicates.
class ShoppingList {
public:
    // Skips an id without a catalog row, such as a colour id that stands for no colour, and
    // whatever the bag already holds. Duplicates are found by comparing row pointers, so a colour
    // used in three slots is listed once.
    void Add(ItemType type, int id) {
        AbstractCatalogItem* row = AbstractCatalogItem::GetItemFactory(type, id);
        if (!row || ItemBag::GetItemFromBag(type, id)) return;
        if (std::ranges::find(rows, row) == rows.end()) rows.push_back(row);
    }
    std::vector<AbstractCatalogItem*> rows;
};

} // namespace

std::vector<AbstractCatalogItem*> GetListObjectsToBuyFromSkin(const Skin& skin) {
    std::vector<AbstractCatalogItem*> parts;
    ShoppingList colors;
    ShoppingList stickers;
    for (const auto& dressed : skin) {
        if (!dressed) continue;
        BodyPartsCatalogItem& part = *dressed->bodyPartCatalogItem;
        if (!GameData::bodyPartsBagManager()
                 .GetBodyPartBag(part.bodySection)
                 .GetItemById(part.idItem))
            parts.push_back(&part);
        for (int i = 0; i < static_cast<int>(dressed->bodyPartMaterial.size()); ++i) {
            const BodyPartMaterial& slot = dressed->bodyPartMaterial[i];
            // A colour from a fixed palette or copied from another section costs nothing. On HATS,
            // slot 1 copies the hair and is free, while the colour of slot 0 must be owned or
            // bought.
            const bool free = BodySectionRules::HasSectionFixedColors(part.bodySection, i) ||
                              BodySectionRules::IsSectionWithDependencyColor(part.bodySection, i);
            if (!free) colors.Add(ItemType::COLOR, slot.idColor);
            // The sticker's colour counts only if a sticker is set. It joins the same list as the
            // slot colours, so a colour used for both is bought once.
            if (!slot.allowSticker || slot.idSticker == 0) continue;
            colors.Add(ItemType::COLOR, slot.idStickerColor);
            stickers.Add(ItemType::STICKER, slot.idSticker);
        }
    }
    // Colours and stickers are gathered apart and appended last, which gives the promised order
    // whichever section they came from.
    parts.insert(parts.end(), colors.rows.begin(), colors.rows.end());
    parts.insert(parts.end(), stickers.rows.begin(), stickers.rows.end());
    return parts;
}

// --- Reading and writing ---

std::optional<Skin> SkinFromTrama(const services::DataArray& array) {
    if (array.empty()) return std::nullopt;
    // An entry's place in the array decides its section in the skin; the part's own bodySection
    // only selects the catalog.
    Skin skin(array.size());
    try {
        for (std::size_t i = 0; i < array.size(); ++i) {
            const services::DataObject& entry = array.GetObject(i);
            if (entry.GetBool("isNull")) continue;
            const services::DataObject* part = entry.GetObject("bodyPartCatalogItem");
            // Caught below, so a missing part is logged like any other unreadable entry.
            if (!part) throw services::DataTypeError("bodyPartCatalogItem is missing");
            const auto section = static_cast<BODY_SECTION>(part->GetInt("bodySection"));
            auto* row = GameData::bodyPartsCatalogManager().GetBodyPartCatalog(section).GetItem(
                part->GetInt("idItem"));
            // One unknown part drops the whole skin, and without a log entry.
            if (!row) return std::nullopt;
            skin[i].emplace(*row,
                            ReadInnerRecords<BodyPartMaterial>(entry.GetArray("bodyPartMaterial")));
        }
    } catch (const std::exception& error) {
        Qelm_DebugConsole::ErrorLog("BodySkinData:ListFromTrama",
                                    std::string("Exception, error:") + error.what());
        return std::nullopt;
    }
    return skin;
}

// No skin becomes an empty array, which SkinFromTrama reads back as no skin. A skin without
// entries is written the same way.
services::DataArray SkinToTrama(const std::optional<Skin>& skin) {
    services::DataArray array;
    if (!skin) return array;
    for (const auto& dressed : *skin) {
        services::DataObject entry;
        if (dressed) {
            entry.PutObject("bodyPartCatalogItem", dressed->bodyPartCatalogItem->GetTramaShort());
            entry.PutArray("bodyPartMaterial", ListToTrama(dressed->bodyPartMaterial));
        } else {
            // The placeholder keeps the later entries at their index; without it a missing HAIR
            // would shift TOP into its place.
            entry.PutBool("isNull", true);
        }
        array.AddObject(std::move(entry));
    }
    return array;
}

void ReadValue(const services::DataObject& in, std::string_view key, std::optional<Skin>& skin) {
    skin = SkinFromTrama(in.GetArray(key));
}

void WriteValue(services::DataObject& out, std::string_view key, const std::optional<Skin>& skin) {
    out.PutArray(key, SkinToTrama(skin));
}
