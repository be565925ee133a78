#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_AbstractTrama.h"
#include "data/rooms/Matrix.h"
#include "data/rooms/RoomObjectData.h"
#include "rooms/objects/ObjectRoomController.h"

#include <optional>
#include <string_view>
#include <vector>

// A request to place, move, turn or remove an object.
struct PendingEdit {
    RoomObjectData object; // as it will be after the edit
    // The object in the room; null while it is still in the bag.
    engine::Ref<ObjectRoomController> original;
    // What the player sees of it meanwhile; null for a turn, which shows only the original.
    engine::Ref<ObjectRoomController> ghost;
    engine::Vec2 card{0};     // the point of the screen where it was pulled out of the bag
    bool isLeft = false;      // the player has touched something else since
    std::string_view command; // the request's id
};

// The edits that the server has not answered yet. Only its answer changes the room, but the player
// doesn't wait for it: his next edit begins where this one will end.
class PendingEdits {
public:
    // Sends the request. The answer may come before this call returns.
    void Ask(const Qelm_AbstractTrama& request, PendingEdit edit);
    // Removes and returns the edit that `answer` is for; nullopt: somebody else made the change.
    std::optional<PendingEdit> TakeAnswered(const Qelm_AbstractIncomingTrama& answer);

    // Where and how the object will stand.
    const RoomObjectData& Expected(const ObjectRoomController& object) const;
    // The object's newest edit, or null.
    const PendingEdit* Find(std::string_view idInstance) const;
    const PendingEdit* FindGhost(const ObjectRoomController& ghost) const;
    // Call it with the object that the player has just touched, or null. The edits of all other
    // objects are then marked `isLeft`.
    void TurnTo(const ObjectRoomController* touched);

    // While an instance exists, the room's grid is as it will be after all these edits.
    class Grid {
    public:
        Grid(const PendingEdits& edits, Matrix& matrix);

    private:
        Matrix::Trial _trial;
    };

    // The id of the object that was placed, moved, turned or removed; empty for other answers.
    static std::string_view ObjectOf(const Qelm_AbstractIncomingTrama& answer);

private:
    std::vector<PendingEdit> _edits; // the oldest first
};
