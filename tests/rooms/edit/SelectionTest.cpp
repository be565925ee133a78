/*
 * Checks which parts of a wall the next paint will change, and how painting and undo reach walls
 * other than the selected one. Tests select a wall, press parts in the panel and read the choice
 * back through Chosen. Parts start out locked and painted as a group; filling the track catalog
 * and bag lets them be chosen one by one.
 */
#include "rooms/edit/Fixture.h"

#include "data/bags/ZarvelTrackBag.h"
#include "offline/LocalBag.h"
#include "offline/tables/LocalCatalogZarvelTrack.h"

// The indexes of the parts that the next paint of this kind will change.
static std::vector<int> Chosen(const SelectedObjectManager& selection, ItemType paint) {
    std::vector<int> chosen;
    for (const auto& layer : selection.GetLayersSelected(paint)) {
        chosen.push_back(layer.indexInPanel);
    }
    return chosen;
}
using Parts = std::vector<int>;

TEST_F(EditingTest, PaintsWallsAsAWholeUntilTheirPartsAreUnlocked) {
    const auto walls = room().objectsRoomManager()->GetObjectsSameType(ObjectTypes::WALL);
    selection().SetObjectSelected(*walls[0]);
    ASSERT_EQ(selection().listEditableLayers().size(), 8u);
    EXPECT_EQ(Chosen(selection(), ItemType::COLOR), (Parts{0, 1, 2}));
    EXPECT_EQ(Chosen(selection(), ItemType::STICKER), Parts{});
    // Pressing any of these must leave the choice as it was.
    for (int part : {1, 4, 6}) { // one of a group, and two that are still locked
        selection().OnMouseDownLayer(ItemType::COLOR, part);
        EXPECT_EQ(Chosen(selection(), ItemType::COLOR), (Parts{0, 1, 2})) << part;
    }
    server.commands.clear();
    selection().OnMouseDownChangeLayer(ItemType::COLOR, 5);
    selection().OnMouseDownChangeLayer(ItemType::STICKER, 5);
    // The color goes out once for each of the parts 0, 1 and 2. The sticker has no chosen part and
    // adds no command.
    EXPECT_EQ(server.commands, std::vector<std::string>(3, "ChangeColorObject"));
    EXPECT_EQ(walls[1]->roomObjectData().materialInstance[2].colorId1, 5) << "all walls alike";
}

TEST_F(EditingTest, PaintsTheChosenPartsOfWhatIsUnlocked) {
    // This setup is what differs from the test above and makes single parts selectable.
    EXPECT_TRUE(GameData::zarvelTrackCatalog().Initialize(
        LocalCatalogZarvelTrack::GetCatalogZarvelTrack()));
    GameData::zarvelTrackBag().Initialize(LocalBag::GetBagZarvelTrack(1000));
    const auto walls = room().objectsRoomManager()->GetObjectsSameType(ObjectTypes::WALL);
    selection().SetObjectSelected(*walls[0]);

    // Pressing a chosen part takes it out, so {0, 1, 2} becomes {0, 2}. Pressing part 4, outside
    // that group, replaces the whole choice.
    selection().OnMouseDownLayer(ItemType::COLOR, 1); // the others stay chosen
    EXPECT_EQ(Chosen(selection(), ItemType::COLOR), (Parts{0, 2}));
    EXPECT_EQ(Chosen(selection(), ItemType::TEXTURE), (Parts{0, 2})) << "all paints go there";
    selection().OnMouseDownLayer(ItemType::COLOR, 4); // only this one
    EXPECT_EQ(Chosen(selection(), ItemType::COLOR), Parts{4});
    selection().OnMouseDownLayer(ItemType::COLOR, 4); // there is always one
    EXPECT_EQ(Chosen(selection(), ItemType::COLOR), Parts{4});
    // With eight parts the last index is 7, so 8 is the first one that has to be rejected.
    selection().OnMouseDownLayer(ItemType::COLOR, 8);
    EXPECT_TRUE(log.Has("invalid index:8"));
}

TEST_F(EditingTest, UndoesWhatWasPaintedElsewhere) {
    const auto walls = room().objectsRoomManager()->GetObjectsSameType(ObjectTypes::WALL);
    // Reads the second wall anew at each call, so it also shows paint applied while the first wall
    // was selected.
    const auto color = [&] { return walls[1]->roomObjectData().materialInstance[0].colorId1; };
    const int first = color();
    selection().SetObjectSelected(*walls[0]);
    selection().OnMouseDownChangeLayer(ItemType::COLOR, 5);
    selection().SetObjectSelected(*walls[1]);
    selection().OnMouseDownChangeLayer(ItemType::COLOR, 6);
    // The steps are 5 with the first wall selected, then 6 with the second. Undo walks back
    // through both, to 5 and then to the first color, although the selection has changed in
    // between.
    selection().Undo(ItemType::COLOR);
    EXPECT_EQ(color(), 5);
    selection().Undo(ItemType::COLOR);
    EXPECT_EQ(color(), first);
}
