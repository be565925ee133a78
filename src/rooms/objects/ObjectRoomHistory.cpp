/*
 * Keeps the looks in one list with an index on the shown one. Undo and redo just move the index,
 * and adding a look cuts off what lies behind it.
 */
#include "rooms/objects/ObjectRoomHistory.h"

void ObjectRoomHistory::AddMaterial(Materials materials) {
    if (_currentIndex >= 0) {
        if (_listMaterials[_currentIndex] == materials) return;
        _undoHasShown = true;
    }
    // With four looks and index 1, two are kept and the new one becomes index 2. At first, index
    // -1 gives size 0.
    _listMaterials.resize(_currentIndex + 1);
    _listMaterials.push_back(std::move(materials));
    _currentIndex = last();
}

const ObjectRoomHistory::Materials* ObjectRoomHistory::Undo() {
    if (_currentIndex <= 0) return nullptr;
    _redoHasShown = true;
    return &_listMaterials[--_currentIndex];
}

const ObjectRoomHistory::Materials* ObjectRoomHistory::Redo() {
    if (_currentIndex >= last()) return nullptr;
    return &_listMaterials[++_currentIndex];
}

static int ButtonState(bool isUseful, bool hasShown) {
    if (isUseful) return 1;
    return hasShown ? -1 : 0;
}

int ObjectRoomHistory::CanShowUndoButton() const {
    return ButtonState(_currentIndex > 0, _undoHasShown);
}

int ObjectRoomHistory::CanShowRedoButton() const {
    return ButtonState(_currentIndex < last(), _redoHasShown);
}
