#pragma once

#include "data/rooms/ObjectLook.h"

#include <vector>

// The looks that an object has had, for undoing and redoing.
class ObjectRoomHistory {
public:
    using Materials = std::vector<MaterialStructInstance>;

    // A new look drops what had been undone. The look that is shown already is not added again.
    void AddMaterial(Materials materials);

    const Materials& Current() const { return _listMaterials[_currentIndex]; } // there is one

    // The look to show now; null when there is none.
    const Materials* Undo();
    const Materials* Redo();

    // 1: shown, 0: hidden, -1: shown but of no use, since it has been of use before.
    int CanShowUndoButton() const;
    int CanShowRedoButton() const;
    void DeactivateHasShownStates() { _undoHasShown = _redoHasShown = false; }

private:
    int last() const { return static_cast<int>(_listMaterials.size()) - 1; }

    std::vector<Materials> _listMaterials; // the oldest first
    int _currentIndex = -1;                // of the look that is shown
    bool _undoHasShown = false;
    bool _redoHasShown = false;
};
