/*
 * Takes one history through adding, undoing and redoing with three looks that differ only in
 * colorId1.
 */
#include "rooms/objects/ObjectRoomHistory.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using Materials = ObjectRoomHistory::Materials;
using testing::IsNull;
using testing::Pointee;

TEST(ObjectRoomHistory, GoesBackAndForth) {
    const Materials first{{.colorId1 = 1}}, second{{.colorId1 = 2}}, third{{.colorId1 = 3}};
    ObjectRoomHistory history;
    history.AddMaterial(first);
    // The button queries have three answers: 0 at the beginning, 1 when there is a step to take
    // and -1 once the steps are used up.
    EXPECT_EQ(history.CanShowUndoButton(), 0);
    EXPECT_EQ(history.CanShowRedoButton(), 0);

    history.AddMaterial(second);
    // The same look twice makes one entry: the first Undo already returns to the look before it.
    history.AddMaterial(second);
    EXPECT_EQ(history.CanShowUndoButton(), 1);
    EXPECT_THAT(history.Undo(), Pointee(first));
    EXPECT_THAT(history.Undo(), IsNull());
    EXPECT_EQ(history.CanShowUndoButton(), -1);
    EXPECT_EQ(history.CanShowRedoButton(), 1);
    EXPECT_THAT(history.Redo(), Pointee(second));
    EXPECT_THAT(history.Redo(), IsNull());
    EXPECT_EQ(history.CanShowRedoButton(), -1);

    history.Undo();
    history.AddMaterial(third); // what had been undone is gone
    EXPECT_THAT(history.Redo(), IsNull());
    EXPECT_THAT(history.Undo(), Pointee(first));
    history.DeactivateHasShownStates();
    EXPECT_EQ(history.CanShowUndoButton(), 0);
}
