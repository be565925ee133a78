/*
 * Furnishes a room through the touch screen while the server answers late, and checks that the
 * client ends with what the server holds. The constructor fills the server's bag, restarts the
 * client on it and walks home; own is that server and secondsUntilAnswer its delay. One test puts
 * known pieces on known tiles, the other does random deeds. ExpectSameAsServer makes sense only
 * when no answer is under way, so each call follows a Play that is longer than the delay.
 */
#include "guides/Newcomer.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/bags/ObjectsBag.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/rooms/Matrix.h"
#include "engine/core/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "rooms/bag/UI_BagObjectManager.h"
#include "rooms/edit/InputBuildManager.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CameraSystem.h"
#include "server/WorldPlayer.h"
#include "server/rooms/RoomLayout.h"
#include "tutorials/TutorialMissionGoManager.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <set>

using engine::Touch;
using engine::Vec2;

// At home, with a server so slow that the player is busy with something else when it answers.
class DecoratorTest : public Newcomer {
protected:
    DecoratorTest() : Newcomer(OnboardingStatus{}) {
        // A fixed seed makes the random deeds the same in each run, so a failure can be played
        // again.
        engine::SeedRandom(1);
        // His items earn no experience, because a new level would close the bag.
        auto& items = own.player().items;
        // Takes out the furniture he starts with, so the bag holds just the pieces listed below.
        std::erase_if(items,
                      [](const WorldItem& item) { return item.itemType == ItemType::OBJECT; });
        for (WorldItem& item : items) {
            item.addExperience = false;
        }
        for (const char* model :
             {"Chair_j", "Plant_f", "Lamp_b", "Lamp_a", "Carpet_e", "Carpet_a", "Table_b",
              "Plant_a", "Wall_clock_a", "Wall_clock_b", "Couch_a", "Table_a", "Gate_a"}) {
            const ObjectCatalogItem* row = GameData::objectCatalog().GetItemByPrefabName(model);
            // An ASSERT cannot be used in a constructor, as it returns a value; throwing stops the
            // test before it plays with a piece short.
            if (!row) throw std::runtime_error(model);
            // The model's name serves as the instance id, which lets the tests find a piece by
            // name. Each model may therefore be listed only once.
            items.push_back({.idItem = row->idItem,
                             .idInstance = model,
                             .materialInstance = row->materialInstance,
                             .extraProps = row->extraPropsDefault});
        }
        // The changes were made to the server's player, so the client has to start again to
        // receive them.
        Restart();
        TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::GO_HOME);
        PlayUntil([&] {
            DoWhatTheHandShows();
            return CurrentRoom::Instance() && CurrentRoom::Instance()->isReady;
        });
        // The guide has done its part once the room is ready. It is stopped before the bag opens,
        // so that it does not lead on during the tests.
        TutorialMissionGoManager::StopMission();
        Play(1);
        UI_SystemManager::Instance().Open(UI_ElementType::BAG);
        Play(1);
    }

    static CurrentRoom& room() { return *CurrentRoom::Instance(); }
    // Keeps to y 230 and above, clear of the bottom of the screen, where a dropped piece goes back
    // into the bag.
    static Vec2 Anywhere() {
        return {engine::RandomBetween(100, 1180), engine::RandomBetween(230, 680)};
    }

    // From (640, 80) to (640, 400) the finger passes y 120, 220 and 240. It rests on the goal for
    // one move before it lifts, so the piece is there when it is let go.
    void Drag(Vec2 from, Vec2 to) {
        Touch(Touch::Phase::Began, from);
        Touch(Touch::Phase::Moved, from + Vec2(0, 40)); // pulls the card out of the bag
        Touch(Touch::Phase::Moved, from + Vec2(0, 140));
        Touch(Touch::Phase::Moved, (from + to) * 0.5f);
        Touch(Touch::Phase::Moved, to);
        Touch(Touch::Phase::Ended, to);
    }

    static Vec2 On(const Tile& cell) {
        return Vec2(room().GetActiveCamera()->WorldToScreen(Matrix::GetVector3FromTile(cell)));
    }
    // Aims at the middle of what is drawn, not at the tile below it, so that the finger meets the
    // piece itself.
    static Vec2 On(const ObjectRoomController& object) {
        const engine::Vec3 middle = engine::BoundsBelow(object.object()).Center();
        return Vec2(room().GetActiveCamera()->WorldToScreen(middle));
    }

    void DoSomething() {
        auto& objects = *room().objectsRoomManager();
        const auto standing =
            objects.GetListOfObjectsByType({ObjectCatalogItem::ObjectTypesOnFloor.begin(),
                                            ObjectCatalogItem::ObjectTypesOnFloor.end()},
                                           true);
        const auto& bag = *In<UI_BagObjectManager>("_bagObjectManager");
        // A random index needs at least one piece to choose from, so an empty floor gives null and
        // the deeds below pass over it.
        ObjectRoomController* any =
            standing.empty() ? nullptr : standing[engine::RandomIndex(int(standing.size()))];
        // Of twelve numbers, 0 to 3 take a card from the bag, 4 to 6 move a piece, 7 puts one
        // away, 8 rotates, and 9 to 11 undo a colour once in three times or else choose one. With
        // nothing standing, 4 to 7 rotate as well.
        const int deed = engine::RandomIndex(12);
        if (deed < 4) {
            const auto* card = bag.GetCardByIndex(engine::RandomIndex(7));
            // Fewer than seven cards may be left, in which case this deed does nothing.
            if (!card) return;
            const Vec2 from = card->GetComponent<engine::RectTransform>()->ScreenRect().Center();
            Drag(from, Anywhere());
        } else if (any && deed < 7) {
            Drag(On(*any), Anywhere());
        } else if (any && deed < 8) {
            // A drop at y 60, over the bag, puts the piece away.
            Drag(On(*any), {engine::RandomBetween(300, 900), 60});
        } else if (deed < 9) {
            // Up to three turns follow each other without a pause, so later ones are made before
            // the first is answered. None at all is possible too.
            for (int times = engine::RandomIndex(4); times > 0; --times) {
                room().RotateObject();
            }
        } else if (engine::RandomIndex(3) == 0) {
            room().selectedObject()->Undo(ItemType::COLOR);
        } else {
            const auto& colors = GameData::colorBag();
            room().selectedObject()->OnMouseDownChangeLayer(
                ItemType::COLOR, colors.GetRandomItem()->getObjCat()->idItem);
        }
    }

    void ExpectSameAsServer() {
        const RoomLayout& home = own.home();
        std::set<std::string> inBag, ownedThere;
        for (const auto& [id, told] : home.objects()) {
            const auto* object = room().objectsRoomManager()->GetObject(id);
            // Leaves only this method, so a caller that should stop has to ask HasFailure.
            ASSERT_TRUE(object) << id;
            const RoomObjectData& shown = object->roomObjectData();
            EXPECT_TRUE(object->object().isActive()) << object->LogName();
            EXPECT_TRUE(shown.position.EqualTo(told.position)) << object->LogName();
            EXPECT_EQ(shown.flip, told.flip) << object->LogName();
            EXPECT_EQ(shown.materialInstance, told.materialInstance) << object->LogName();
        }
        // The loop above finds pieces that the client lacks; the count finds those it has too
        // many, such as one left behind by a removal.
        EXPECT_EQ(world.Find("objectsContainer")->children().size(), home.objects().size());
        for (int x = 0; x < home.grid.maxx(); ++x) {
            for (int y = 0; y < home.grid.maxy(); ++y) {
                for (int z = 0; z < home.grid.maxz(); ++z) {
                    const Node &mine = *room().matrix()->GetNode(x, y, z),
                               &theirs = *home.grid.GetNode(x, y, z);
                    // Compares type and carpet for each cell, since a wrong one would let or
                    // forbid the next piece there. The ids are only printed, to show whose cell it
                    // is, and the first difference ends the comparison.
                    ASSERT_TRUE(mine.type() == theirs.type() && mine.isCarpet == theirs.isCarpet)
                        << mine.tile.ToString() << mine._idInstanceObject << ", "
                        << theirs._idInstanceObject;
                }
            }
        }
        // Sets leave the order out, as the two sides need not list the bag alike.
        for (const auto& item : GameData::objectBag().items()) {
            inBag.insert(item->getIdForHashTable());
        }
        for (const WorldItem& item : own.player().items) {
            if (item.itemType == ItemType::OBJECT) ownedThere.insert(item.idInstance);
        }
        EXPECT_EQ(inBag, ownedThere);
        // The bag shows no more than 20 cards at once: 13 pieces give 13 cards, 25 would give 20.
        EXPECT_EQ(In<UI_BagObjectManager>("_bagObjectManager")->GetAmountElements(),
                  std::min(20, int(inBag.size())))
            << "cards";
        EXPECT_TRUE(room().GetCameraSystem()->canMoveCamera);
    }
};

TEST_F(DecoratorTest, PutsEveryPieceWhereHeWantsItHoweverLateTheServerAnswers) {
    struct Piece {
        const char* id;
        Tile first, then;
    };
    const Piece pieces[] = {{"Chair_j", {14, 6, 2}, {11, 6, 2}},
                            {"Plant_f", {14, 9, 2}, {11, 9, 2}},
                            {"Lamp_b", {17, 6, 2}, {17, 3, 2}},
                            {"Lamp_a", {17, 9, 2}, {14, 4, 2}}};
    // Looks at the server's room, not the client's, so a piece that is merely shown in its place
    // does not pass.
    const auto stands = [&](const char* id) {
        const RoomObjectData* object = own.home().Find(id);
        return object ? object->position.ToString() : "in the bag";
    };
    for (const float seconds : {0.0f, 0.3f, 1.0f, 2.0f}) {
        SCOPED_TRACE(seconds);
        own.secondsUntilAnswer = seconds;
        for (const Piece& piece : pieces) {
            for (const auto& card : In<UI_BagObjectManager>("_bagObjectManager")->cards()) {
                if (card.itemData()->getIdForHashTable() != piece.id) continue;
                // The piece floats above the finger while it is dragged out of the bag, so the
                // finger aims that much lower for the piece to meet its tile.
                Drag(card.GetComponent<engine::RectTransform>()->ScreenRect().Center(),
                     On(piece.first) - Vec2(0, InputBuildManager::BagGhostAboveFinger));
                // The drag can change the list of cards that is being walked, so the loop must end
                // here. Each piece looks its card up anew for the same reason.
                break;
            }
            Play(0.1f);
        }
        // Longer than the longest delay of 2 seconds, so all answers are in.
        Play(2.5f);
        for (const Piece& piece : pieces) {
            EXPECT_EQ(stands(piece.id), piece.first.ToString()) << piece.id;
        }
        const auto drag = [&](const Piece& piece, Vec2 way) {
            const auto* object = room().objectsRoomManager()->GetObject(piece.id);
            ASSERT_TRUE(object);
            Drag(On(*object), On(*object) + way);
            Play(0.1f);
        };
        for (const Piece& piece : pieces) {
            // The finger holds the middle of the piece, not its tile, so it moves by the distance
            // between the two tiles on the screen.
            drag(piece, On(piece.then) - On(piece.first));
        }
        Play(2.5f);
        for (const Piece& piece : pieces) {
            EXPECT_EQ(stands(piece.id), piece.then.ToString()) << piece.id;
        }
        for (const Piece& piece : pieces) {
            // The sum comes to minus the tile's height on the screen: with the tile at y 300 and
            // the middle of the piece at 330, the finger ends at 30, over the bag. The next round
            // takes the pieces out again.
            drag(piece, Vec2(0, 60) - Vec2(0, On(piece.then).y + 60));
        }
        Play(2.5f);
        ExpectSameAsServer();
    }
}

// DECORATOR_STEPS=5000 plays for longer.
TEST_F(DecoratorTest, EndsWithTheServersRoomHoweverLateItAnswers) {
    struct : engine::Trackable {
        std::vector<std::string> commands;
    } refused;
    for (const std::string_view command :
         {"AddObject", "MoveObject", "RotateObject", "RemoveObject", "ChangeColorObject",
          "ChangeMaterialObject"}) {
        Qelm_Multiuser::Instance().Suscribe(
            command, {&refused, [&](const Qelm_AbstractIncomingTrama& trama) {
                          // Any state but 0 counts as a refusal. The client shows beforehand what
                          // fits, so the server should have none of these to give, however late it
                          // is.
                          if (trama.state() != 0) refused.commands.emplace_back(trama.TramaID());
                      }});
    }
    const char* wished = std::getenv("DECORATOR_STEPS");
    // Text that is not a number gives 0, and then no step is played.
    const int steps = wished ? std::atoi(wished) : 120;
    for (int step = 1; step <= steps; ++step) {
        // Steps 1, 11, 21 and so on draw a new delay, so answers to earlier deeds may still be
        // coming under the old one. The camera goes back to its start, lest its shifts add up over
        // a long run.
        if (step % 10 == 1) {
            own.secondsUntilAnswer = engine::RandomBetween(0, 2.5f);
            room().GetCameraSystem()->SetDirectPosition(room().roomData().cameraPosition);
        }
        DoSomething();
        // Often shorter than the delay, so deeds pile up on others that are not yet answered.
        Play(engine::RandomBetween(0, 0.4f));
        // The usual 120 steps are compared after 40, 80 and 120. The pause of 3.5 seconds outlasts
        // the longest delay of 2.5, so both sides have settled.
        if (step % 40 != 0) continue;
        Play(3.5f);
        ExpectSameAsServer();
        // Stops at the first difference and names the step, as later ones would only follow from
        // it.
        if (HasFailure()) FAIL() << "after " << step << " steps";
    }
    EXPECT_THAT(refused.commands, testing::IsEmpty()) << "it had been shown to fit";
}
