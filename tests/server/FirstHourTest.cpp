// A new player who is alone does everything that the game leads him to.
#include "data/avatars/BodySkinData.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/core/World.h"
#include "server/Visitor.h"
#include "support/OwnFolder.h"

#include <algorithm>

using services::DataObject;

namespace {

// One player in a world of her own, with helpers that turn a wish into the request for it. The
// folder is declared before the world and the world before Ana, so she is gone before the world
// closes and the world before its folder.
class FirstHourTest : public testing::Test {
protected:
    static DataObject Instance(const std::string& id) {
        return DataObject{}.PutText("idInstance", id);
    }

    // The clothes that he has, in the colours that they come with.
    services::DataArray FirstLook() {
        Skin skin(BodySectionCount);
        for (const WorldItem& item : ana.me().items) {
            if (item.itemType != ItemType::BODY_PARTS) continue;
            auto* row = world.catalogs.bodyParts.GetItem(item.idItem);
            auto& section = skin[std::size_t(row->bodySection)];
            // The first garment found for a section wins. Sections without a garment stay empty.
            if (!section) section.emplace(*row);
        }
        return SkinToTrama(skin);
    }

    bool Add(const std::string& instance, const Tile& cell, int flip = 0) {
        const DataObject object =
            DataObject{}.PutText("position", cell.getTramaWithTile()).PutInt("flip", flip);
        // State 0 means that the server has taken the object. Other states mean that it has been
        // refused.
        return ana.Ask("AddObject", Instance(instance).PutObject("object", object))
                   .GetInt("state") == 0;
    }
    // Places the object wherever there is room, on the floor or at a wall.
    bool Place(const std::string& instance) {
        // Cells are numbered row by row. The search starts at 3 * 18 = 54, which is row 3 and
        // column 0, and ends at 323, which is row 17 and column 17.
        constexpr int Side = 18, Wall = 3; // the room begins at row `Wall`
        for (int flip = 0; flip < 4; ++flip) {
            for (int z = 2; z < 7; ++z) {
                for (int cell = Wall * Side; cell < Side * Side; ++cell) {
                    // The server decides what fits, so the helper needs no rules of its own. It
                    // tries each cell at one height, then the next height, then the next
                    // direction, and stops at the first success.
                    if (Add(instance, Tile(cell / Side, cell % Side, z), flip)) return true;
                }
            }
        }
        return false;
    }
    std::vector<std::string> Bag() {
        // The ids are copied, so a caller can walk through the list while placing objects changes
        // the items of the player.
        std::vector<std::string> instances;
        for (const WorldItem& item : ana.me().items) {
            if (item.itemType == ItemType::OBJECT) instances.push_back(item.idInstance);
        }
        return instances;
    }
    void EarnExperience(ItemType type, int idItem = -1) {
        ana.Ask("AddExperience",
                DataObject{}.PutInt("itemType", int(type)).PutInt("idItem", idItem));
    }

    engine::World engine; // Qelm_TimeUtils::Now reads its clock
    const OwnFolder folder;
    WorldServer world{{.file = folder / "world.sqlite", .seed = 7}, Noon};
    Visitor ana{world, "Ana"};
};

constexpr int Lamp = 1053, KitchenChair = 1164;

} // namespace

TEST_F(FirstHourTest, GivesWhatTheGameIsBalancedWith) {
    // A reference into the world, so the amounts read below are the current ones after each
    // request.
    const WorldPlayer& me = ana.me();
    // The tutorial is set to where its steps begin, since the requests below report those steps.
    ana.me().onboarding.tutorialStatus = OnboardingStatus::TUTORIAL_STATUS::CONTEXT_TUTORIAL;
    ana.me().onboarding.contextTutorialID = ContextTutorialId::PLAY_ANIMATION;

    EXPECT_EQ(ana.Ask("UserChangeSkin", DataObject{}.PutArray("skin", FirstLook())).GetInt("state"),
              0);
    // Putting on the clothes that she already has costs nothing.
    EXPECT_EQ(me.coins, 200);
    EXPECT_EQ(me.silverCoins, 300);

    // Four steps, the third with a pack of seven objects.
    for (int step = 1; step <= 4; ++step) {
        const DataObject in = DataObject{}.PutInt("contextTutorialId", step).PutInt("packIndex", 3);
        const DataObject answer = ana.Ask("ContextTutorialStepComplete", in);
        // Each step names the next one, so 1, 2 and 3 answer 2, 3 and 4. The last answers 1000.
        EXPECT_EQ(answer.GetInt("contextTutorialId"), step < 4 ? step + 1 : 1000);
        const DataObject& prize = answer.GetArray("prizeBundleData").GetObject(0);
        EXPECT_EQ(prize.GetArray("objects").size(), step == 3 ? 7u : 0u);
        // A step that is reported twice counts once.
        EXPECT_EQ(ana.Ask("ContextTutorialStepComplete", in).GetInt("state"), 2);
    }

    // The missions. Each is something that he can do now.
    const std::string home = ana.Home();
    // Runs a search and returns the id of the room on the given card, counted from 0. The two
    // searches used below give public rooms and a neighbour's room.
    const auto room = [&](int search, int card) {
        return ana.Ask("ChooseAreaGetRooms", DataObject{}.PutInt("roomsSearchType", search))
            .GetArray("roomInformation")
            .GetObject(std::size_t(card))
            .GetText("roomIdInstance");
    };
    const std::string disco = room(2, 0), lab = room(2, 2), neighbour = room(1, 0);
    ana.Join(home);
    // The ids are taken while both objects are still in the bag, because the missions go on using
    // them after they have been placed.
    const std::string lamp = ana.me().Find(ItemType::OBJECT, Lamp)->idInstance;
    const std::string moved = Bag().front();
    EXPECT_TRUE(Add(lamp, Tile(6, 9, 2)));
    EXPECT_TRUE(Add(moved, Tile(9, 5, 2)));
    // He buys what the store shows first.
    const ObjectCatalogItem& bought = **std::ranges::max_element(
        world.catalogs.objects.rows(), {}, [](const ObjectCatalogItem* row) {
            // Pairs compare their first part first, so a row that isn't active loses to an active
            // one however high its order is.
            return std::pair(row->activeInCatalog, row->orderInCatalog);
        });
    // The sum of silver below subtracts the silver price, which holds just if he pays in silver.
    ASSERT_EQ(bought.currencyType, CurrencySilver);
    const auto collect = [](int kind) {
        return DataObject{}.PutInt("typeComponentCollection", kind);
    };
    struct Mission {
        int id;
        std::string where;
        const char* command;
        DataObject in;
    };
    // The order matters. The object that is moved is turned at 9,5, then moved to 12,9, and then
    // removed, so each of these needs the one before it. The lamp stays in place for its four
    // changes.
    const Mission missions[] = {
        {108, home, "ChangeColorObject",
         Instance(lamp).PutInt("layerId", 0).PutInt("colorId1", 45)},
        {105, home, "ChangeTextureObject",
         Instance(lamp).PutInt("layerId", 0).PutInt("txtId", 501)},
        {106, home, "ChangeStickerObject", Instance(lamp).PutInt("layerId", 2).PutInt("stckId", 1)},
        {107, home, "ChangeExtraPropObject",
         Instance(lamp).PutText("type", "chg_material_state_on_tap").PutInt("extraPropState", 0)},
        {102, home, "RotateObject",
         Instance(moved).PutText("position", "9,5,2,0").PutInt("flip", 1)},
        {101, home, "MoveObject", Instance(moved).PutText("position", "12,9,2,0")},
        {113, home, "RemoveObject", Instance(moved)},
        {109, home, "UserSetEmoji", DataObject{}.PutInt("idEmoji", 1)},
        {110, home, "UserPlayAnimation", DataObject{}.PutInt("idAnimation", 1)},
        {111, home, "UserOpenChat", DataObject{}.PutText("chatMessage", "Hello")},
        {112, neighbour, "RoomHeartModify", DataObject{}.PutBool("flagIncreaseRoomHearts", true)},
        {115, disco, "getUserStatus", {}},
        {116, lab, "getUserStatus", {}},
        {117, "Forest", "ComponentCollectionTutorial", collect(0)},
        {118, "Forest", "ComponentCollectionTutorial", collect(1)},
        {119, "Forest", "ComponentCollectionTutorial", collect(2)},
        {104, home, "CraftItem", DataObject{}.PutInt("idItem", KitchenChair)},
        {103, home, "BuyItemFromCatalog",
         DataObject{}.PutInt("itemType", 0).PutInt("idItem", bought.idItem)},
    };
    for (const Mission& mission : missions) {
        // He joins the room of each mission anew, even if he is there already, and that has to
        // succeed as well.
        EXPECT_EQ(ana.Join(mission.where).GetInt("state"), 0) << mission.id;
        const DataObject answer = ana.Ask(mission.command, mission.in);
        // An empty answer would read as state 0, so it is ruled out on its own.
        EXPECT_TRUE(!answer.empty() && answer.GetInt("state") == 0) << mission.id;
        const DataObject in = Instance(std::to_string(mission.id));
        // Completing is refused with 2 until the mission has been collected, and collecting works
        // once. After that completing answers with the tutorial status, which is 2 while missions
        // are left and 3 after the last in the table.
        EXPECT_EQ(ana.Ask("TutorialMissionComplete", in).GetInt("state"), 2);
        EXPECT_EQ(ana.Ask("TutorialMissionToCollect", in).GetInt("state"), 0);
        EXPECT_EQ(ana.Ask("TutorialMissionToCollect", in).GetInt("state"), 2);
        EXPECT_EQ(ana.Ask("TutorialMissionComplete", in).GetInt("tutorialStatus"),
                  &mission == std::end(missions) - 1 ? 3 : 2);
    }
    EXPECT_EQ(me.energy, 100 - 26);
    // He had 300 before the steps and missions, so these have brought 940 in all, before the price
    // of what he bought.
    EXPECT_EQ(me.silverCoins, 1240 - bought.silverPrice);
    const int silver = me.silverCoins;

    // The first task of all asks for a chair. It is paid once.
    const DataObject tasks = ana.Ask("GetBagTasks");
    ASSERT_EQ(tasks.GetArray("tasks").size(), 3u);
    // The task for the chair is the last of the three, though it is the first to be done. Its ids
    // are checked so that a change in the tasks is noticed here and not in the payment.
    const DataObject chair = tasks.GetArray("tasks").GetObject(2);
    EXPECT_EQ(chair.GetInt("idItem"), 4);
    EXPECT_EQ(chair.GetInt("parameterId"), 6);
    const DataObject done = Instance(chair.GetText("idInstance"));
    EXPECT_EQ(ana.Ask("TaskComplete", done).GetInt("state"), 0);
    // The 300 are measured against the amount noted before, so the price of the purchase plays no
    // part.
    EXPECT_EQ(me.silverCoins, silver + 300);
    EXPECT_EQ(ana.Ask("TaskComplete", done).GetInt("state"), 2);

    // He furnishes: the next level comes before he has placed all, and a neighbour likes it.
    EarnExperience(ItemType::COLOR, 45);
    EarnExperience(ItemType::TEXTURE, 501);
    EarnExperience(ItemType::STICKER, 1);
    EarnExperience(ItemType::OBJECT);
    EarnExperience(ItemType::OBJECT);
    EXPECT_EQ(me.level, 1);
    std::size_t left = 0;
    for (const std::string& instance : Bag()) {
        // The message is built just when placing fails, so the object is still in the bag for the
        // lookup.
        EXPECT_TRUE(Place(instance)) << ana.me().FindObject(instance)->idItem;
        EarnExperience(ItemType::OBJECT);
        // Noted while he is still at level 1, as the number that remains after the next object.
        // With 5 in the bag it is 4, and if the next object brings level 2, those 4 are what he
        // has left to place.
        if (me.level == 1) left = Bag().size() - 1;
    }
    EXPECT_EQ(me.level, 3);
    EXPECT_GT(left, 0u);
    EXPECT_EQ(world.FindRoom(home)->roomHearts, 2);
}

// A price below zero must not pay the buyer.
TEST_F(FirstHourTest, NobodyEarnsByBuying) {
    // The look is read before the clothes are taken away, so it asks for garments that she no
    // longer has and would have to buy.
    const services::DataArray look = FirstLook();
    std::erase_if(ana.me().items, [&](const WorldItem& item) {
        if (item.itemType != ItemType::BODY_PARTS) return false;
        auto* garment = world.catalogs.bodyParts.GetItem(item.idItem);
        // Both prices are set, so the test holds whichever currency an item is sold in.
        garment->price = garment->silverPrice = -70;
        return true;
    });
    auto* lamp = world.catalogs.objects.GetItem(Lamp);
    lamp->price = lamp->silverPrice = -70;

    // Noted after the prices have changed and before the two requests. Neither amount may move in
    // either direction.
    const int gold = ana.me().coins, silver = ana.me().silverCoins;
    ana.Ask("BuyItemFromCatalog", DataObject{}.PutInt("itemType", 0).PutInt("idItem", Lamp));
    ana.Ask("UserChangeSkin", DataObject{}.PutArray("skin", look));
    EXPECT_EQ(ana.me().coins, gold);
    EXPECT_EQ(ana.me().silverCoins, silver);
}
