/*
 * Expands compact tables into full catalog rows for components, emoji, animations, promotional
 * codes, coin packs, offers, tasks and colours, and fills in the client's configuration. In most
 * catalogs a row's id is its position, taken from the size of the list before the row is added, so
 * the order of a table is part of its data. Tasks are the exception and take their ids from
 * TaskType. Other tables refer to these ids as plain numbers: the tasks name components by id, and
 * the palette's special prices name colours by id. Nothing is cached here, so a caller may change
 * the rows that it gets.
 */
#include "offline/tables/LocalCatalog.h"

#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/ConfigWithClient.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/TaskType.h"
#include "data/rooms/RoomInformation.h"

#include <utility>

// --- Components, emoji, animations ---

std::vector<ComponentCatalogItem> LocalCatalog::GetCatalogComponents() {
    // The position of a row gives its id; `sprite` only picks the picture. Wood has id 0 but
    // sprite 3.
    struct Row {
        const char* name;
        int sprite;
        bool seasonal = false; // collected only in its season, and inactive otherwise
        bool crafting = true;
    };
    static constexpr bool Seasonal = true, OnlyForTraders = false;
    // Add new rows at the end. A row put in the middle would shift the ids after it, while the
    // tasks below refer to components 0 to 10 and the drop events to 11 to 22. The two rows called
    // Candy are different components: 13 is left out of crafting, 14 is not.
    static constexpr Row Rows[] = {
        {"Wood", 3},
        {"Wire", 5},
        {"Bolt", 1},
        {"Nut", 9},
        {"Glass", 6},
        {"Plastic", 4},
        {"Nail", 10},
        {"Tire", 8},
        {"Battery", 0},
        {"Can", 2},
        {"Fabric", 7},
        {"Pumpkin", 11, Seasonal},
        {"Bones", 12, Seasonal},
        {"Candy", 13, Seasonal, OnlyForTraders},
        {"Candy", 14, Seasonal},
        {"Snow", 15, Seasonal},
        {"Cookie", 16, Seasonal, OnlyForTraders},
        {"Heart", 17, Seasonal},
        {"Petal", 18, Seasonal},
        {"GoldHeart", 19, Seasonal, OnlyForTraders},
        {"Choco Bunny", 20, Seasonal},
        {"Choco Egg", 21, Seasonal},
        {"Carrot", 22, Seasonal, OnlyForTraders},
    };
    std::vector<ComponentCatalogItem> items;
    for (const Row& row : Rows) {
        ComponentCatalogItem item;
        // Read before the push, so the first row gets 0.
        item.idItem = static_cast<int>(items.size());
        item.nameItem = row.name;
        // For Wire this gives "Atlas_Components[Atlas_Components_5]": the atlas, then the sprite
        // in it.
        item.namePrefab = "Atlas_Components[Atlas_Components_" + std::to_string(row.sprite) + "]";
        // All seasonal rows share the number 10 and all others 0, so this number alone does not
        // order the rows within a group.
        item.orderInCatalog = row.seasonal ? 10 : 0;
        item.activeInCatalog = !row.seasonal;
        item.isActiveForCrafting = row.crafting;
        items.push_back(std::move(item));
    }
    return items;
}

// Makes free items, with ids from 1.
template<class Item>
static std::vector<Item> ActionBarItems(std::initializer_list<const char*> sprites) {
    // The item type can't be deduced from a list of sprite names, so callers have to name it. It
    // needs the fields idItem, namePrefab and activeInCatalog; everything else, prices included,
    // keeps the default of its class.
    std::vector<Item> items;
    for (const char* sprite : sprites) {
        Item item;
        // The size is read before the push and counts from 0, so the first sprite gets 1 and the
        // seventh 7. Reordering the sprites changes which picture an id stands for.
        item.idItem = static_cast<int>(items.size()) + 1;
        item.namePrefab = sprite;
        item.activeInCatalog = true;
        items.push_back(std::move(item));
    }
    return items;
}

std::vector<EmojiCatalogItem> LocalCatalog::GetCatalogEmoji() {
    return ActionBarItems<EmojiCatalogItem>({"UI_Emojis_01", "UI_Emojis_02", "UI_Emojis_03",
                                             "UI_Emojis_04", "UI_Emojis_05", "UI_Emojis_06",
                                             "UI_Emojis_07"});
}

std::vector<AnimationCatalogItem> LocalCatalog::GetCatalogAnimation() {
    return ActionBarItems<AnimationCatalogItem>({"UI_AnimationIconGuitar", "UI_AnimationIconWave",
                                                 "UI_AnimationIconSmile", "UI_AnimationIconClap",
                                                 "UI_AnimationIconDance1", "UI_AnimationIconDance2",
                                                 "UI_AnimationIconDance3"});
}

// --- Promotional codes ---

std::vector<SecretCodeCatalogItem> LocalCatalog::GetCatalogSecretCode() {
    // A row that gives no `amountCodes` gets -1. Only one row sets a number of its own, 1000.
    struct Row {
        const char* code;
        int coins;
        int amountCodes = -1;
    };
    static constexpr Row SocialMedia[] = {{"instagram", 10}, {"facebook", 10}, {"tiktok", 10},
                                          {"twitter", 10},   {"discord", 10},  {"youtube", 10}};
    static constexpr Row Temple[] = {
        {"R1v3rM0ss7", 10}, {"firstmoon", 100, 1000}, {"P4p3rK1t3s2!", 30}, {"Bu1ld&Gr0w!!", 15},
        {"S0ngOfW1nd", 15}, {"Sn0wP34k5?", 10},       {"Dr4wY0urW4y!", 15}};
    std::vector<SecretCodeCatalogItem> items;
    // Both tables go through this one function, so their ids run on: the six rows of SocialMedia
    // get 0 to 5, the seven of Temple 6 to 12. A new row in SocialMedia would shift the ids of all
    // temple codes.
    const auto add = [&](const char* location, const Row& row, bool silver) {
        SecretCodeCatalogItem item;
        item.idItem = static_cast<int>(items.size());
        item.location = location;
        item.code = row.code;
        item.amountCodes = row.amountCodes;
        // The reward type, the currency and the price field filled below all follow from `silver`
        // and have to agree. A social media row with 10 coins gets SILVER, CurrencySilver and a
        // silverPrice of 10, and its `price` keeps the default; a temple row gets the gold
        // counterparts.
        item.taskRewardType = silver ? RewardType::SILVER : RewardType::GOLD;
        item.currencyType = silver ? CurrencySilver : CurrencyGold;
        (silver ? item.silverPrice : item.price) = row.coins;
        item.activeInCatalog = true;
        items.push_back(std::move(item));
    };
    for (const Row& row : SocialMedia) {
        add("socialMedia", row, true);
    }
    for (const Row& row : Temple) {
        add("templeCode", row, false);
    }
    return items;
}

// --- Coin packs and offers ---

static BankBundleCatalogItem BankBundle(int id, std::string name, int type, int amount, int price,
                                        const char* priceString) {
    // Fills what coin packs and limited offers have in common. The prefab and the fields for
    // in-app purchase are left to the caller, which knows the kind of bundle.
    BankBundleCatalogItem item;
    item.idItem = id;
    item.nameItem = std::move(name);
    item.bundleType = type;
    item.amount = amount;
    item.price = price;
    item.priceString = priceString;
    item.activeInCatalog = true;
    // The time of this call, not of a later use: rows that are kept for long hold an old time.
    item.timeNow = Qelm_TimeUtils::Now();
    return item;
}

// Expects to be called with an empty list if the ids are to start at 0. Gold packs then get 0 to 5
// and silver packs 6 to 11.
static void AddCoinPacks(std::vector<BankBundleCatalogItem>& items) {
    struct Row {
        int amount;
        int price;
        const char* priceString;
    };
    // `price` is a whole number and `priceString` is the text for it, so the two have to be
    // changed together. The first pack has 1 and "US$ 0,99".
    static constexpr Row Gold[] = {{200, 1, "US$ 0,99"},     {1200, 5, "US$ 4,99"},
                                   {2800, 10, "US$ 9,99"},   {6500, 20, "US$ 19,99"},
                                   {18000, 50, "US$ 49,99"}, {40000, 100, "US$ 99,99"}};
    static constexpr Row Silver[] = {{200, 100, "100"},  {450, 200, "200"},  {1000, 400, "400"},
                                     {1600, 600, "600"}, {2300, 800, "800"}, {3000, 1000, "1,000"}};
    const auto add = [&](const Row& row, int tier, bool silver) {
        const std::string number = std::to_string(tier);
        // `silver` is also passed as the bundle type, where it becomes 0 for gold and 1 for
        // silver; limited offers use 2. The third silver row, for example, becomes id 8,
        // SILVER_COINS_TIER_3, type 1, with 1000 coins at a price of 400.
        auto item = BankBundle(static_cast<int>(items.size()),
                               (silver ? "SILVER_COINS_TIER_" : "GOLD_COINS_TIER_") + number,
                               silver, row.amount, row.price, row.priceString);
        item.namePrefab = (silver ? "UI_Bank_Silver_" : "UI_Bank_Gold_") + number;
        // Only gold packs go through in-app purchase, so only they get a shop id, such as
        // BANK_GOLD_TIER_3 for the third.
        item.iapIntegration = !silver;
        if (!silver) item.iapItemId = "BANK_GOLD_TIER_" + number;
        items.push_back(std::move(item));
    };
    // The 6 is the length of both tables. A seventh row would be ignored until the bound of its
    // loop is raised too.
    for (int i = 0; i < 6; ++i) {
        add(Gold[i], i + 1, false);
    }
    for (int i = 0; i < 6; ++i) {
        add(Silver[i], i + 1, true);
    }
}

// Objects come first, then body parts, with an amount of 1 each. An id that is listed twice gives
// two entries, as 1355 does in the first Halloween offer.
static std::vector<StructItemData> Things(std::initializer_list<int> objects,
                                          std::initializer_list<int> bodyParts = {}) {
    std::vector<StructItemData> items;
    for (int id : objects) {
        items.push_back({ItemType::OBJECT, id, 1});
    }
    for (int id : bodyParts) {
        items.push_back({ItemType::BODY_PARTS, id, 1});
    }
    return items;
}

// Runs after AddCoinPacks, whose twelve rows make the ids of the four offers 12 to 15. The pack
// indexes 8 to 11 are a numbering of their own, given by hand.
static void AddLimitedOffers(std::vector<BankBundleCatalogItem>& items) {
    const auto add = [&](const char* name, int amount, int packIndex, std::int64_t end, bool active,
                         std::vector<StructItemData> things) {
        // All offers have type 2 and the same price; only the coins, the things, the end and the
        // state differ.
        auto item = BankBundle(static_cast<int>(items.size()), name, 2, amount, 2, "1,99");
        // One string serves as name, prefab and shop id, so renaming an offer changes all three.
        item.namePrefab = item.iapItemId = name;
        item.iapIntegration = true;
        // Overrides the `true` that BankBundle has set. Of the offers below, only the last is
        // active.
        item.activeInCatalog = active;
        item.packIndex = packIndex;
        item.timeStampEnd = end;
        item.listStructItemData = std::move(things);
        items.push_back(std::move(item));
    };
    constexpr auto end = Qelm_TimeUtils::CalculateTimeEnd;
    add("LIMITED_OFFER_HALLOWEEN_1", 500, 8, end(2024, 10, 28, 7, 0, 0), false,
        Things({1347, 1352, 1353, 1355, 1355, 1358, 1357, 1362, 1368, 1370, 1371, 1392},
               {703, 702}));
    add("LIMITED_OFFER_HALLOWEEN_2", 1000, 9, end(2024, 11, 1, 18, 0, 0), false,
        Things({1345, 1348, 1349, 1350, 1358, 1357, 1359, 1369, 1372, 1374, 1384, 1385,
                1386, 1387, 1388, 1389, 1378, 1379, 1380, 1381, 1382, 1383, 1377},
               {1000}));
    add("LIMITED_OFFER_CHRISTMAS_1", 2500, 10, end(2024, 12, 21, 18, 0, 0), false,
        Things({1398, 1401, 1403, 1405, 1406, 1409, 1410, 1399, 1415, 1418, 1421, 1422}));
    add("LIMITED_OFFER_CHRISTMAS_2", 2500, 11, end(2024, 12, 28, 18, 0, 0), true,
        Things({1400, 1402, 1404, 1407, 1412, 1411, 1413, 1414, 1420, 1423, 1424, 1425}));
}

// The order of the two calls decides the ids: with the offers first, every coin pack would move up
// by four.
std::vector<BankBundleCatalogItem> LocalCatalog::GetCatalogBankBundle() {
    std::vector<BankBundleCatalogItem> items;
    AddCoinPacks(items);
    AddLimitedOffers(items);
    return items;
}

// --- Tasks and tutorial missions ---

std::vector<TaskCatalogItem> LocalCatalog::GetCatalogTasks() {
    using enum TaskType;
    using Ids = std::vector<int>;
    // `parameters` may be absent, which is not the same as an empty list. What the numbers mean
    // depends on the type: component ids for FindWood and FindComponent, room types for the tasks
    // done outside.
    struct Task {
        TaskType type;
        int star;
        int icon;
        std::optional<Ids> parameters;
    };
    const Ids tags{5, 6, 7, 8, 10, 11, 12, 13, 15, 16, 17, 18, 20, 21, 22, 24, 25, 26};
    const Ids outside{RoomInformation::Park, RoomInformation::Forest};
    const std::nullopt_t none = std::nullopt;
    // FindComponent lists ids 1 to 10 of GetCatalogComponents, from Wire to Fabric. Wood, id 0,
    // has a task of its own, and the seasonal components from 11 on are in neither.
    const Task tasks[] = {
        {CraftOfKind, 1, 1, tags},      {HangOnWall, 1, 1, Ids{3}},
        {PutOnAnother, 1, 3, none},     {PlaceOfKind, 1, 1, tags},
        {UseNewColor, 1, 2, none},      {UseNewPattern, 1, 4, none},
        {UseNewSticker, 1, 5, none},    {PlaceWindow, 1, 1, Ids{20}},
        {EmojiAtNeighbour, 0, 7, none}, {EmojiOutside, 0, 7, outside},
        {DanceAtNeighbour, 0, 8, none}, {DanceOutside, 0, 8, outside},
        {FindWood, 1, 12, Ids{0}},      {FindComponent, 1, 12, Ids{1, 2, 3, 4, 5, 6, 7, 8, 9, 10}},
    };
    struct Mission {
        TaskType type;
        int icon;
    };
    // One row for each tab of the missions screen, in the order in which it shows them.
    static constexpr Mission Tabs[2][9] = {
        {{ChangeColor, 2},
         {ChangePattern, 4},
         {MoveItem, 14},
         {UseSticker, 5},
         {GiveHeart, 20},
         {CollectWood, 12},
         {SaySomething, 19},
         {SendEmoji, 7},
         {CraftItem, 17}},
        {{BuySomething, 16},
         {TurnItem, 15},
         {TapItem, 18},
         {PutAway, 21},
         {VisitDisco, 23},
         {VisitLab, 24},
         {CollectRiver, 26},
         {Dance, 8},
         {SendBird, 27}},
    };

    std::vector<TaskCatalogItem> items;
    // The reference points into `items` and holds only until the next call, which may move the
    // rows. Callers therefore finish one row before they add another.
    const auto add = [&](TaskType type, int icon) -> TaskCatalogItem& {
        TaskCatalogItem& item = items.emplace_back();
        // The id is the value of the type and not the position, so rows may be reordered freely.
        // In return a type may stand in only one row of all these tables, or two tasks would share
        // an id.
        item.idItem = int(type);
        item.iconType = icon;
        item.activeInCatalog = true;
        return item;
    };
    for (const Task& task : tasks) {
        TaskCatalogItem& item = add(task.type, task.icon);
        item.rewardStarType = task.star;
        item.parameters = task.parameters;
    }
    // Passes on the reference from `add`, so that a caller can still change the mission. Its place
    // on the screen is the pair of tab and order, both counted from 0.
    const auto addMission = [&](const Mission& mission, int tab, int order) -> TaskCatalogItem& {
        TaskCatalogItem& item = add(mission.type, mission.icon);
        item.isTutorialMission = true;
        item.tag = tab;
        item.orderInCatalog = order;
        if (mission.type == CollectWood) item.parameters = Ids{0}; // the component to collect: wood
        return item;
    };
    // Two inactive missions, which no screen lists.
    addMission({PlaceItem, 13}, 0, 0).activeInCatalog = false;
    // This is also the place of CollectWood, the sixth row of the first tab, just as PlaceItem has
    // the place of ChangeColor. Making either mission active would put two missions in one place.
    addMission({PlayMinigame, 22}, 0, 5).activeInCatalog = false;
    // The bounds match the size of Tabs and have to change with it. TurnItem, for example, gets
    // tab 1 and order 1.
    for (int tab = 0; tab < 2; ++tab) {
        for (int order = 0; order < 9; ++order) {
            addMission(Tabs[tab][order], tab, order);
        }
    }
    return items;
}

// --- Palette ---

std::vector<ColorCatalogItem> LocalCatalog::GetCatalogColorsLocal() {
    // The shades are one string with a single space between them. Where a family takes two
    // literals, the first ends in a space, because the loop below counts on steps of exactly seven
    // characters.
    struct Family {
        const char* name;
        std::string_view shades; // six digits each
    };
    // Ids run on through all families: Red has 13 shades and gets 0 to 12, Orange 13 to 25, and
    // Brown starts at 26. A shade added anywhere but at the end shifts the ids after it, and
    // PricedApart would then price other colours.
    static constexpr Family Families[] = {
        {"Red", "4F211C 74322A 96352F BC3640 DC4650 F0605A FF7F6B F8907C F6A08C F5AF9B "
                "F6BFAC F8CFBF FADFD3"},
        {"Orange", "5B2B16 78391C 954A22 B25D2A CC6F31 E5823A F7954A F9AA68 F0B085 F4C09A "
                   "F8D0AF FADCC2 FCE8D5"},
        {"Brown", "2F1E17 40291D 523524 65432D 795037 8D6042 A1704E B2805A C0906A CDA37C "
                  "DCB893 E8CDAF F3E2CC"},
        {"Yellow", "5C4615 80621B A47D20 C49625 E0AC2E F2BB3D FCC959 FFD778 FFE398 FFEDB8 "
                   "7A5F38 947544 AF8C52 C4A263 D5B575 E3C789 EDD69E F4E2B5 F9ECCB FCF5E2"},
        {"Green", "1F3B2C 2A503A 346347 3F7653 4C885B 599A63 66AB6C 7ABA76 8FC984 A6D696 "
                  "BDE2AF D2ECC6 E5F5DC"},
        {"Turkey", "123F3F 185150 1E6460 247770 2B897F 339B8E 3FAC9A 4CBBA4 5EC6A6 71D1AB "
                   "86D9B8 9CE1C6 B3E9D4 C8F0E1 DDF6EC"},
        {"BlueSky", "123A57 17496D 1D5883 256898 2E78AC 3A86BD 4693CD 549FDB 60AAE6 6BB3EF "
                    "7BBEF3 8EC8F5 A3D3F8 B8DEFA CCE7FB DFF0FD"},
        {"Blue", "1B2450 233067 2B3C7E 344994 3E56A9 4A62BA 566FC9 657DD6 758CDF 879BE6 "
                 "9AABEB ADBBF0 C2CCF5 D6DDF9"},
        {"Violet", "2B1B4D 3A2869 493583 58439D 6953B1 7A64C4 8975D1 9884DD A791E7 B6A3EC "
                   "C5B5F1 D3C7F5 E1D8F9 EEE8FC 43204F 562A68 693680 7C4494 8E54A5 A065B6 "
                   "AE76C3 BD89CF C99BD9 D4AEE1 DFC1E9 E9D2F0 F2E4F6"},
        {"Pink", "4F1B40 692454 832D68 9D397C B4478E C8589F D66CAE E280BC EA96C8 F0ABD4 "
                 "F5BFDF F8D1E8 FBE3F1 6B1F35 882A44 A33755 BE4566 D3587A E36B8C EE7C9D "
                 "F28EAE F5A1BD F8B4CA FAC7D7 FCD8E4 FDE8EF"},
        {"Black", "1F1B29"},
        {"Gray", "2F2B3B 433F50 585466 6E6A7C 858193 9C99A9 B4B1BF CAC8D2 DEDCE4 EFEEF3"},
        {"White", "FFFFFF"},
        {"Gray", "D8CDBF E8DDCE F4EADC FFFBF5"},
    };
    struct Price {
        int idItem;
        int price;
        int silverPrice;
        int currencyType;
    };
    // By the order of the families these are Red_0 and Red_1, then Brown_0, Brown_1 and Brown_2.
    static constexpr Price PricedApart[] = {{0, 20, 25, CurrencySilver},
                                            {1, 30, 35, CurrencySilver},
                                            {26, 2000, 3000, CurrencySilver},
                                            {27, 2100, 3100, CurrencyGold},
                                            {28, 50, 50, CurrencySilver}};

    std::vector<ColorCatalogItem> items;
    // Runs on from the first Gray family, Gray_0 to Gray_9, to the second, Gray_10 to Gray_13, so
    // that no name occurs twice.
    int greys = 0;
    for (const Family& family : Families) {
        // Six characters are one shade without a space. Such a family, Black or White, keeps its
        // bare name.
        const bool single = family.shades.size() == 6;
        // `name` is a plain C string, so one side has to be a string_view; otherwise the addresses
        // would be compared, not the letters.
        const bool grey = family.name == std::string_view("Gray"); // two families, numbered as one
        // Six digits and a space make seven. The 13 shades of Red take 90 characters: the last
        // starts at 84, and the next step, 91, ends the loop although no space follows the last
        // shade.
        for (std::size_t i = 0; i < family.shades.size(); i += 7) {
            ColorCatalogItem item;
            item.idItem = item.orderInCatalog = static_cast<int>(items.size());
            item.namePrefab = item.nameItem = family.name;
            // Only the item's name gets the number; the prefab stays that of the family. The
            // fourth red is "Red_3" with prefab "Red". `greys` goes up only for grey shades, since
            // the other branch isn't evaluated.
            if (!single) item.nameItem += "_" + std::to_string(grey ? greys++ : int(i / 7));
            item.colorString = family.shades.substr(i, 6);
            item.color = Qelm_Utils::HexToColor(item.colorString).value();
            // The usual price in either currency; the loop over PricedApart replaces it for a few.
            item.price = item.silverPrice = 50;
            item.activeInCatalog = true;
            item.tags.emplace();
            items.push_back(std::move(item));
        }
    }
    // Has to come after the palette is complete. Here an id serves as an index, which works
    // because each id is the position of its colour; it isn't checked against the size.
    for (const Price& price : PricedApart) {
        ColorCatalogItem& item = items[price.idItem];
        item.price = price.price;
        item.silverPrice = price.silverPrice;
        item.currencyType = price.currencyType;
    }
    return items;
}

ConfigWithClient LocalCatalog::GetConfiguration() {
    // Designated initializers have to keep the order in which ConfigWithClient declares its
    // fields. Fields not named here keep their defaults.
    ConfigWithClient config{.ready = true,
                            .energyFull = 100,
                            .energyRequiredForMinigameTheForest = 20,
                            .energyRequiredForMinigameWatermill = 20,
                            .energyRequiredForMinigameSecretTemple = 20,
                            .energyRequiredForMinigameBirdWhisperer = 30,
                            .energyRequiredForMinigameTreeOfLife = 30,
                            .energyRequiredForMinigameLakeFishing = 20,
                            .energyRequiredForComponentCollectionTree = 2,
                            .energyRequiredForComponentCollectionRiver = 2,
                            .energyRequiredForComponentCollectionBird = 2,
                            .videoAdRefillEnergy = 30,
                            .experiencesToLevelUp = {50}};
    // Builds on the 50 given above; without that first entry back() would have nothing to read.
    // The step grows by one each time: 50, 53, 57, 62 and so on, up to 543 as the thirtieth and
    // last entry.
    for (int level = 1; level < 30; ++level) {
        config.experiencesToLevelUp.push_back(config.experiencesToLevelUp.back() + level + 2);
    }
    return config;
}
