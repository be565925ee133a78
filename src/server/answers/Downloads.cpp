// What a client downloads when it starts: the catalogs, which are the same for all, and what the
// player owns.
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

// As an argument of a template.
struct Key {
    char text[16]{};
    consteval Key(const char* from) {
        std::copy_n(from, std::char_traits<char>::length(from), text);
    }
};

// Written anew for each who asks: all together take as much memory as their rows.
template<Key key, auto catalog>
void SendCatalog(const WorldRequest& r) {
    r.Answer(Write(key.text, (r.world.catalogs.*catalog).rows()));
}

void SendBodyParts(const WorldRequest& r) {
    r.Answer(Write("bodyParts", r.world.catalogs.bodyParts.GetAllBodyParts()));
}

// What is collected in a season is active while it lasts; the client drops all else from the bag.
void SendComponents(const WorldRequest& r) {
    const auto season = SeasonAt(r.world.now());
    DataArray array;
    for (const ComponentCatalogItem* each : r.world.catalogs.components.rows()) {
        ComponentCatalogItem row = *each;
        row.activeInCatalog |= IsComponentOfSeason(row.idItem, season);
        array.AddObject(ToTrama(row));
    }
    r.Answer(DataObject{}.PutArray("components", std::move(array)));
}

void SendDrops(const WorldRequest& r) {
    const auto season = SeasonAt(r.world.now());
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

// An offer's clock runs at the client from here on. It costs money, and that only a world with play
// money takes.
void SendBankCatalog(const WorldRequest& r) {
    DataArray array;
    for (const BankBundleCatalogItem* each : r.world.catalogs.bank.rows()) {
        BankBundleCatalogItem row = *each;
        if (r.world.settings.playMoney) {
            row.timeStampLeft = std::max<std::int64_t>(0, row.timeStampEnd - r.world.now());
        }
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

// What is on sale. Gold costs money, and that only a world with play money takes.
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
    config.activeSeasonalEvents = SeasonAt(r.world.now());
    r.Answer(DataObject{}.PutObject("configWithClient", ToTrama(config)));
}

void SendSkin(const WorldRequest& r) {
    r.Answer(DataObject{}.PutArray("skin", r.player.skin));
}

} // namespace

static const bool registered = WorldCommands::Add({
    {"GetCatalogObjects", SendCatalog<"objects", &WorldCatalogs::objects>, WorldCommand::Light},
    {"GetCatalogColors", SendCatalog<"colors", &WorldCatalogs::colors>, WorldCommand::Light},
    {"GetCatalogStickers", SendCatalog<"stickers", &WorldCatalogs::stickers>, WorldCommand::Light},
    {"GetCatalogTextures", SendCatalog<"textures", &WorldCatalogs::textures>, WorldCommand::Light},
    {"GetCatalogComponent", SendComponents, WorldCommand::Light},
    {"GetCatalogEmoji", SendCatalog<"objects", &WorldCatalogs::emoji>, WorldCommand::Light},
    {"GetCatalogAnimations", SendCatalog<"objects", &WorldCatalogs::animations>,
     WorldCommand::Light},
    {"GetCatalogZarvelTrack", SendCatalog<"zarvelTrack", &WorldCatalogs::track>,
     WorldCommand::Light},
    {"GetCatalogTasks", SendCatalog<"tasks", &WorldCatalogs::tasks>, WorldCommand::Light},
    {"GetCatalogBankBundle", SendBankCatalog, WorldCommand::Light},
    {"GetCatalogBodyParts", SendBodyParts, WorldCommand::Light},
    {"GetCatalogCraftingFormulas", SendFormulas, WorldCommand::Light},
    {"GetCatalogDropSystem", SendDrops, WorldCommand::Light},
    {"GetBagObjects", SendBag<ItemType::OBJECT>, WorldCommand::Light},
    {"GetBagStickers", SendBag<ItemType::STICKER>, WorldCommand::Light},
    {"GetBagTextures", SendBag<ItemType::TEXTURE>, WorldCommand::Light},
    {"GetBagColors", SendBag<ItemType::COLOR>, WorldCommand::Light},
    {"GetBagComponent", SendBag<ItemType::COMPONENT>, WorldCommand::Light},
    {"GetBagBodyParts", SendBag<ItemType::BODY_PARTS>, WorldCommand::Light},
    {"GetBagEmoji", SendBag<ItemType::EMOJI>, WorldCommand::Light},
    {"GetBagAnimations", SendBag<ItemType::ANIMATIONS>, WorldCommand::Light},
    {"GetBagBankBundle", SendBankBundles, WorldCommand::Light},
    {"ConfigWithClient", SendConfiguration, WorldCommand::Light},
    {"UserGetSkin", SendSkin, WorldCommand::Light},
});
