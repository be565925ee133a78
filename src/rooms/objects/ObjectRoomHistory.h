#pragma once

#include "data/rooms/ObjectLook.h"

#include <vector>

// The looks that an object has had, for undoing and redoing.
class ObjectRoomHistory {
public:
    using Materials = std::vector<MaterialStructInstance>;

    // Adds a new look, and forgets those that have been undone. Does nothing if that look is shown
    // already.
    void AddMaterial(Materials materials);

    const Materials& Current() const { return _listMaterials[_currentIndex]; } // there must be one

    // The look to show now; null when there is none.
    const Materials* Undo();
    const Materials* Redo();

    // 1: active, 0: hidden, -1: greyed out, because it has been active before.
    int CanShowUndoButton() const;
    int CanShowRedoButton() const;
    void DeactivateHasShownStates() { _undoHasShown = _redoHasShown = false; }

private:
    int last() const { return static_cast<int>(_listMaterials.size()) - 1; }

    std::vector<Materials> _listMaterials; // the oldest first
    int _currentIndex = -1;                // the look that is shown
    bool _undoHasShown = false;
    bool _redoHasShown = false;
};
