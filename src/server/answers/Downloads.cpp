// What a client downloads when it starts: the catalogs, which are the same for all and written
// once, and what the player owns.
#include "server/Seasons.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"

#include <algorithm>

using services::DataArray;
using services::DataObject;

namespace {

struct Catalogs {
    std::map<std::string_view, DataObject> answers;
    std::vector<SeasonalEventId> season; // for which they were written
};

template<class Rows>
DataArray Write(const Rows& rows) {
    DataArray array;
    for (const auto* row : rows) {
        array.AddObject(ToTrama(*row));
    }
    return array;
}

// What is collected in a season is active while it lasts; the client drops all else from the bag.
DataArray WriteComponents(const WorldCatalogs& catalogs,
                          const std::vector<SeasonalEventId>& season) {
    DataArray array;
    for (const ComponentCatalogItem* each : catalogs.components.rows()) {
        ComponentCatalogItem row = *each;
        row.activeInCatalog |= IsComponentOfSeason(row.idItem, season);
        array.AddObject(ToTrama(row));
    }
    return array;
}

DataArray WriteDrops(const WorldCatalogs& catalogs, const std::vector<SeasonalEventId>& season) {
    DataArray array;
    for (const DropSystemEventCatalogItem* each : catalogs.drops.rows()) {
        DropSystemEventCatalogItem row = *each;
        row.activeInCatalog |= std::ranges::count(season, SeasonalEventId(row.idItem)) > 0;
        array.AddObject(ToTrama(row));
    }
    return array;
}

DataArray WriteFormulas(const WorldCatalogs& catalogs) {
    DataArray array;
    for (const auto& [idItem, formula] : catalogs.formulas) {
        array.AddObject(DataObject{}
                            .PutInt("idItem", idItem)
                            .PutBool("activeInCatalog", formula.isActive)
                            .PutArray("craftFormula", ListToTrama(formula.ingredients)));
    }
    return array;
}

void WriteAll(const WorldCatalogs& rows, Catalogs& catalogs) {
    const auto add = [&](const char* command, const char* key, DataArray array) {
        catalogs.answers[command] = DataObject{}.PutInt("state", 0).PutArray(key, std::move(array));
    };
    add("GetCatalogObjects", "objects", Write(rows.objects.rows()));
    add("GetCatalogColors", "colors", Write(rows.colors.rows()));
    add("GetCatalogStickers", "stickers", Write(rows.stickers.rows()));
    add("GetCatalogTextures", "textures", Write(rows.textures.rows()));
    add("GetCatalogComponent", "components", WriteComponents(rows, catalogs.season));
    add("GetCatalogEmoji", "objects", Write(rows.emoji.rows()));
    add("GetCatalogAnimations", "objects", Write(rows.animations.rows()));
    add("GetCatalogZarvelTrack", "zarvelTrack", Write(rows.track.rows()));
    add("GetCatalogTasks", "tasks", Write(rows.tasks.rows()));
    add("GetCatalogBodyParts", "bodyParts", Write(rows.bodyParts.GetAllBodyParts()));
    add("GetCatalogCraftingFormulas", "objects", WriteFormulas(rows));
    add("GetCatalogDropSystem", "dropSystem", WriteDrops(rows, catalogs.season));
}

void SendCatalog(const WorldRequest& r) {
    auto& catalogs = r.world.Of<Catalogs>();
    const auto season = SeasonAt(r.world.now());
    if (catalogs.answers.empty() || catalogs.season != season) {
        catalogs.season = season;
        WriteAll(r.world.catalogs, catalogs);
    }
    r.Answer(catalogs.answers.at(r.command));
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
    {"GetCatalogObjects", SendCatalog, WorldCommand::Light},
    {"GetCatalogColors", SendCatalog, WorldCommand::Light},
    {"GetCatalogStickers", SendCatalog, WorldCommand::Light},
    {"GetCatalogTextures", SendCatalog, WorldCommand::Light},
    {"GetCatalogComponent", SendCatalog, WorldCommand::Light},
    {"GetCatalogEmoji", SendCatalog, WorldCommand::Light},
    {"GetCatalogAnimations", SendCatalog, WorldCommand::Light},
    {"GetCatalogZarvelTrack", SendCatalog, WorldCommand::Light},
    {"GetCatalogTasks", SendCatalog, WorldCommand::Light},
    {"GetCatalogBankBundle", SendBankCatalog, WorldCommand::Light},
    {"GetCatalogBodyParts", SendCatalog, WorldCommand::Light},
    {"GetCatalogCraftingFormulas", SendCatalog, WorldCommand::Light},
    {"GetCatalogDropSystem", SendCatalog, WorldCommand::Light},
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
