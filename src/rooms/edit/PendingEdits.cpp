/*
 * Holds the edits of room objects from the moment their requests are sent until the answers
 * arrive. Ask appends an edit and sends its request, and TakeAnswered takes it out again; between
 * the two, Find and Expected go by an object's newest edit. Grid carries the same expected state
 * over to the room's matrix.
 */
#include "rooms/edit/PendingEdits.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "protocol/room/ObjectEdits.h"

#include <algorithm>

void PendingEdits::Ask(const Qelm_AbstractTrama& request, PendingEdit edit) {
    edit.command = request.TramaID();
    // The edit is stored before the request is sent, so that TakeAnswered finds it even if the
    // answer comes during Send.
    _edits.push_back(std::move(edit));
    Qelm_Multiuser::Instance().Send(request);
}

std::string_view PendingEdits::ObjectOf(const Qelm_AbstractIncomingTrama& answer) {
    if (const auto* added = answer.As<IncomingAddObject>()) return added->idInstance;
    if (const auto* moved = answer.As<IncomingMoveObject>()) return moved->idInstance;
    if (const auto* turned = answer.As<IncomingRotateObject>()) return turned->idInstance;
    if (const auto* removed = answer.As<IncomingRemoveObject>()) return removed->idInstance;
    return {};
}

std::optional<PendingEdit> PendingEdits::TakeAnswered(const Qelm_AbstractIncomingTrama& answer) {
    // The search starts at the oldest edit: if an object was moved twice, the first answer takes
    // the first move.
    const auto found = std::ranges::find_if(_edits, [&](const PendingEdit& edit) {
        return edit.command == answer.TramaID() && edit.object.idInstance == ObjectOf(answer);
    });
    if (found == _edits.end()) return std::nullopt;
    PendingEdit edit = std::move(*found);
    _edits.erase(found);
    return edit;
}

const PendingEdit* PendingEdits::Find(std::string_view idInstance) const {
    const auto newest = std::find_if(_edits.rbegin(), _edits.rend(), [&](const PendingEdit& edit) {
        return edit.object.idInstance == idInstance;
    });
    return newest == _edits.rend() ? nullptr : &*newest;
}

const PendingEdit* PendingEdits::FindGhost(const ObjectRoomController& ghost) const {
    // Addresses are compared, so an edit without a ghost never matches.
    const auto found = std::ranges::find(_edits, &ghost, [](const auto& edit) {
        return static_cast<const ObjectRoomController*>(edit.ghost.get());
    });
    return found == _edits.end() ? nullptr : &*found;
}

const RoomObjectData& PendingEdits::Expected(const ObjectRoomController& object) const {
    const PendingEdit* newest = Find(object.roomObjectData().idInstance);
    return newest ? newest->object : object.roomObjectData();
}

void PendingEdits::TurnTo(const ObjectRoomController* touched) {
    for (PendingEdit& edit : _edits) {
        edit.isLeft = !touched || edit.ghost != touched;
    }
}

// Frees the old cells of all objects first, because two objects may swap positions.
PendingEdits::Grid::Grid(const PendingEdits& edits, Matrix& matrix) : _trial(matrix) {
    for (const PendingEdit& edit : edits._edits) {
        if (!edit.original) continue;
        const RoomObjectData& now = edit.original->roomObjectData();
        matrix.CleanObjectsCells(now, now.GetCurrentTiles());
    }
    for (const PendingEdit& edit : edits._edits) {
        const RoomObjectData& object = edit.object;
        // Only an object's newest edit puts tiles. After two moves the cells of the first stay
        // free, and after a move and a removal nothing is put.
        if (edit.command == OutputRemoveObject::Id || edits.Find(object.idInstance) != &edit)
            continue;
        matrix.PutTiles(object.position, object.flip, object.idInstance, object.GetCurrentTiles());
    }
}
