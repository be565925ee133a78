// What a client downloads when it starts: the catalogs, which are the same for all, and what the
// player owns.
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/DropSystemEventCatalogItem.h"
#include "server/Seasons.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"

#include <algorithm>

using services::DataArray;
using services::DataObject;

namespace {

template<class Rows>
DataObject Write(const char* key, const Rows& rows) {
    DataArray array;
    for (const auto* row : rows) {
        array.AddObject(ToTrama(*row));
    }
    return DataObject{}.PutArray(key, std::move(array));
}

// A text that can be a template argument.
struct Key {
    char text[16]{};
    consteval Key(const char* from) {
        std::copy_n(from, std::char_traits<char>::length(from), text);
    }
};

// Not cached here, since all catalogs together are large. OuterDoor caches their bytes.
template<Key key, auto catalog>
void SendCatalog(const WorldRequest& r) {
    r.Answer(Write(key.text, (r.world.catalogs.*catalog).rows()));
}

void SendBodyParts(const WorldRequest& r) {
    r.Answer(Write("bodyParts", r.world.catalogs.bodyParts.GetAllBodyParts()));
}

// A season's components are active while it lasts: the client drops inactive ones from the bag.
void SendComponents(const WorldRequest& r) {
    const auto season = SeasonAt(r.world.date());
    DataArray array;
    for (const ComponentCatalogItem* each : r.world.catalogs.components.rows()) {
        ComponentCatalogItem row = *each;
        row.activeInCatalog |= IsComponentOfSeason(row.idItem, season);
        array.AddObject(ToTrama(row));
    }
    r.Answer(DataObject{}.PutArray("components", std::move(array)));
}

void SendDrops(const WorldRequest& r) {
    const auto season = SeasonAt(r.world.date());
    DataArray array;
    for (const DropSystemEventCatalogItem* each : r.world.catalogs.drops.rows()) {
        DropSystemEventCatalogItem row = *each;
        row.activeInCatalog |= std::ranges::count(season, SeasonalEventId(row.idItem)) > 0;
        array.AddObject(ToTrama(row));
    }
    r.Answer(DataObject{}.PutArray("dropSystem", std::move(array)));
}

void SendFormulas(const WorldRequest& r) {
    DataArray array;
    for (const auto& [idItem, formula] : r.world.catalogs.formulas) {
        array.AddObject(DataObject{}
                            .PutInt("idItem", idItem)
                            .PutBool("activeInCatalog", formula.isActive)
                            .PutArray("craftFormula", ListToTrama(formula.ingredients)));
    }
    r.Answer(DataObject{}.PutArray("objects", std::move(array)));
}

// How long a yearly offer still lasts: until the day in its row or, if it is the season's last
// offer, until the season ends. 0: it doesn't run now.
std::int64_t TimeLeft(const BankBundleCatalogItem& offer, const BankBundleCatalog& bank,
                      std::int64_t now) {
    if (offer.timeStampEnd == 0) return 0; // no offer, but a pack of coins
    const auto season = SeasonTimeAt(now), first = SeasonTimeAt(offer.timeStampEnd);
    if (!season || !first || SeasonAt(offer.timeStampEnd) != SeasonAt(now)) return 0;
    const bool isLast = std::ranges::none_of(bank.rows(), [&](const BankBundleCatalogItem* other) {
        return other->timeStampEnd > offer.timeStampEnd && other->timeStampEnd < first->end;
    });
    const std::int64_t end =
        isLast ? season->end : season->begin + offer.timeStampEnd - first->begin;
    return std::max<std::int64_t>(0, end - now);
}

// Sends the time that is left of each offer; the client then counts it down. Offers cost money, so
// they run only in a world with play money.
void SendBankCatalog(const WorldRequest& r) {
    const BankBundleCatalog& bank = r.world.catalogs.bank;
    DataArray array;
    for (const BankBundleCatalogItem* each : bank.rows()) {
        BankBundleCatalogItem row = *each;
        if (r.world.settings.playMoney) row.timeStampLeft = TimeLeft(row, bank, r.world.date());
        row.activeInCatalog |= row.timeStampLeft > 0;
        array.AddObject(ToTrama(row));
    }
    r.Answer(DataObject{}.PutArray("bankBundle", std::move(array)));
}

template<ItemType type>
void SendBag(const WorldRequest& r) {
    std::vector<WorldItem> items;
    std::ranges::copy_if(r.player.items, std::back_inserter(items),
                         [](const WorldItem& item) { return item.itemType == type; });
    r.Answer(DataObject{}.PutArray(type == ItemType::BODY_PARTS ? "bodyParts" : "objects",
                                   ListToTrama(items)));
}

// Sends what is on sale. Gold costs money, so only a world with play money sells it.
void SendBankBundles(const WorldRequest& r) {
    constexpr int Gold = 0, Silver = 1;
    DataArray bundles;
    for (const BankBundleCatalogItem* row : r.world.catalogs.bank.rows()) {
        if (row->bundleType == Silver || (row->bundleType == Gold && r.world.settings.playMoney)) {
            bundles.AddObject(DataObject{}.PutInt("idItem", row->idItem));
        }
    }
    r.Answer(DataObject{}.PutArray("bankBundle", bundles));
}

void SendConfiguration(const WorldRequest& r) {
    ConfigWithClient config = WorldRules::Configuration();
    config.activeSeasonalEvents = SeasonAt(r.world.date());
    r.Answer(DataObject{}.PutObject("configWithClient", ToTrama(config)));
}

void SendSkin(const WorldRequest& r) {
    r.Answer(DataObject{}.PutArray("skin", r.player.skin));
}

} // namespace

static constexpr int Download = WorldCommand::Light | WorldCommand::AtStart;
static constexpr int Catalog = Download | WorldCommand::ForAll;
static const bool registered = WorldCommands::Add({
    {"GetCatalogObjects", SendCatalog<"objects", &WorldCatalogs::objects>, Catalog},
    {"GetCatalogColors", SendCatalog<"colors", &WorldCatalogs::colors>, Catalog},
    {"GetCatalogStickers", SendCatalog<"stickers", &WorldCatalogs::stickers>, Catalog},
    {"GetCatalogTextures", SendCatalog<"textures", &WorldCatalogs::textures>, Catalog},
    {"GetCatalogComponent", SendComponents, Catalog},
    {"GetCatalogEmoji", SendCatalog<"objects", &WorldCatalogs::emoji>, Catalog},
    {"GetCatalogAnimations", SendCatalog<"objects", &WorldCatalogs::animations>, Catalog},
    {"GetCatalogZarvelTrack", SendCatalog<"zarvelTrack", &WorldCatalogs::track>, Catalog},
    {"GetCatalogTasks", SendCatalog<"tasks", &WorldCatalogs::tasks>, Catalog},
    {"GetCatalogBankBundle", SendBankCatalog, Download},
    {"GetCatalogBodyParts", SendBodyParts, Catalog},
    {"GetCatalogCraftingFormulas", SendFormulas, Catalog},
    {"GetCatalogDropSystem", SendDrops, Catalog},
    {"GetBagObjects", SendBag<ItemType::OBJECT>, Download},
    {"GetBagStickers", SendBag<ItemType::STICKER>, Download},
    {"GetBagTextures", SendBag<ItemType::TEXTURE>, Download},
    {"GetBagColors", SendBag<ItemType::COLOR>, Download},
    {"GetBagComponent", SendBag<ItemType::COMPONENT>, Download},
    {"GetBagBodyParts", SendBag<ItemType::BODY_PARTS>, Download},
    {"GetBagEmoji", SendBag<ItemType::EMOJI>, Download},
    {"GetBagAnimations", SendBag<ItemType::ANIMATIONS>, Download},
    {"GetBagBankBundle", SendBankBundles, Download},
    {"ConfigWithClient", SendConfiguration, Download},
    {"UserGetSkin", SendSkin, Download},
});
