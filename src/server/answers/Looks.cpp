// What players wear, and what it costs.
#include "data/RecordKeys.h"
#include "data/avatars/BodySkinData.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"

#include <algorithm>

using services::DataArray;
using services::DataObject;

namespace {

// Reads a look that a client has sent. Throws if nobody could wear it.
Skin Read(const DataArray& in, const WorldCatalogs& catalogs) {
    constexpr std::size_t Fewest = 3;
    // The list goes by position: entry i dresses section i. It may be shorter than the number of
    // sections, and those that it doesn't reach stay bare.
    if (in.size() < Fewest || in.size() > BodySectionCount) throw std::invalid_argument("a part");
    Skin skin(BodySectionCount);
    for (std::size_t i = 0; i < in.size(); ++i) {
        const DataObject& entry = in.GetObject(i);
        if (entry.GetBool("isNull")) continue;
        const DataObject* part = entry.GetObject("bodyPartCatalogItem");
        auto* row = part ? catalogs.bodyParts.GetItem(part->GetInt("idItem")) : nullptr;
        auto slots = ReadInnerRecords<BodyPartMaterial>(entry.GetArray("bodyPartMaterial"));
        // The part must belong to the section in whose place it stands and bring exactly the
        // catalogue's number of slots, as the loop below uses one index for both.
        if (!row || std::size_t(row->bodySection) != i ||
            slots.size() != row->bodyPartMaterial.size()) {
            throw std::invalid_argument("a part that isn't there");
        }
        for (std::size_t slot = 0; slot < slots.size(); ++slot) {
            // Taken from the catalogue, whatever the client says, because MissingFor counts a
            // sticker only where this is set.
            slots[slot].allowSticker = row->bodyPartMaterial[slot].allowSticker;
        }
        skin[i].emplace(*row, std::move(slots));
    }
    const auto wears = [&](BODY_SECTION section) { return skin[std::size_t(section)].has_value(); };
    using enum BODY_SECTION;
    // Body and head are required, and at least one of the three that can cover the head.
    if (!wears(BODY) || !wears(HEAD) || !(wears(HAIR) || wears(HATS) || wears(FRANKYE))) {
        throw std::invalid_argument("a figure without a head");
    }
    return skin;
}

using Purchase = std::vector<std::pair<ItemType, AbstractCatalogItem*>>;

// What the player must buy to wear this. Fixed palettes and copied colours are free.
Purchase MissingFor(const Skin& skin, WorldPlayer& player, const WorldCatalogs& catalogs) {
    Purchase missing;
    const auto need = [&](ItemType type, int id) {
        AbstractCatalogItem* row = catalogs.Find(type, id);
        if (!row || player.Owns(type, id)) return;
        // What is worn twice is bought once: a colour on both hat and shoes is listed a single
        // time.
        if (!std::ranges::count(missing, std::pair(type, row))) missing.emplace_back(type, row);
    };
    for (const auto& dressed : skin) {
        if (!dressed) continue;
        const BODY_SECTION section = dressed->bodyPartCatalogItem->bodySection;
        need(ItemType::BODY_PARTS, dressed->bodyPartCatalogItem->idItem);
        for (int i = 0; i < int(dressed->bodyPartMaterial.size()); ++i) {
            const BodyPartMaterial& slot = dressed->bodyPartMaterial[std::size_t(i)];
            // The rules depend on the slot's number within its section, hence the loop by index.
            if (!BodySectionRules::HasSectionFixedColors(section, i) &&
                !BodySectionRules::IsSectionWithDependencyColor(section, i)) {
                need(ItemType::COLOR, slot.idColor);
            }
            // Sticker 0 stands for none, so the colour set for it needn't be bought either.
            if (!slot.allowSticker || slot.idSticker == 0) continue;
            need(ItemType::COLOR, slot.idStickerColor);
            need(ItemType::STICKER, slot.idSticker);
        }
    }
    return missing;
}

bool IsForSale(const WorldRequest& r, ItemType type, const AbstractCatalogItem& row) {
    // A negative price marks what can't be bought.
    if (!row.activeInCatalog || row.GetCurrentPrice() < 0) return false;
    if (type == ItemType::BODY_PARTS) return true;
    // MissingFor lists only body parts, colours and stickers, so what isn't a colour here is a
    // sticker. Body parts depend on no level.
    const RewardType kind =
        type == ItemType::COLOR ? RewardType::COLOR_LEVEL : RewardType::STICKER_LEVEL;
    return row.level <= WorldRules::UnlockedLevel(r.world.catalogs, kind, r.player.level);
}

void ChangeSkin(const WorldRequest& r) {
    // Throws before anything is changed, so a look that nobody could wear costs nothing.
    const Skin skin = Read(r.in.GetArray("skin"), r.world.catalogs);
    Purchase missing = MissingFor(skin, r.player, r.world.catalogs);
    if (r.player.skin.empty()) { // the first look may have any head
        // Taken off the list before prices are added up, so the head neither costs anything nor
        // has to be for sale. The cast relies on the type having been tested first.
        std::erase_if(missing, [](const auto& each) {
            return each.first == ItemType::BODY_PARTS &&
                   static_cast<BodyPartsCatalogItem*>(each.second)->bodySection ==
                       BODY_SECTION::HEAD;
        });
    }
    // Each price goes to the sum of its own currency: one part for 30 gold and two for 20 and 15
    // silver make 30 and 35.
    int gold = 0, silver = 0;
    for (const auto& [type, row] : missing) {
        if (!IsForSale(r, type, *row)) return r.Refuse();
        (row->currencyType == CurrencyGold ? gold : silver) += row->GetCurrentPrice();
    }
    // Both sums must be covered before either is taken, so nobody pays for half a look.
    if (gold > r.player.coins || silver > r.player.silverCoins) return r.Refuse();

    WorldChanges changes(r.world, r.player);
    changes.Add(UserStatistic::COINS, -gold);
    changes.Add(UserStatistic::SILVER_COINS, -silver);
    for (const auto& [type, row] : missing) {
        changes.Give(type, row->idItem);
    }
    // Stored in the form in which it is sent, so the answer can pass it on as it is.
    r.player.skin = SkinToTrama(skin);
    r.Answer(changes.Tell(DataObject{}.PutArray("skin", r.player.skin)));
}

} // namespace

// Needs no room: ChangeSkin never looks at r.room.
static const bool registered = WorldCommands::Add({{"UserChangeSkin", ChangeSkin}});
