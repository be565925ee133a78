#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_AbstractTrama.h"
#include "data/rooms/Matrix.h"
#include "data/rooms/RoomObjectData.h"
#include "rooms/objects/ObjectRoomController.h"

#include <optional>
#include <string_view>
#include <vector>

// An object that is to come, move, turn or go.
struct PendingEdit {
    RoomObjectData object; // as it will stand
    // Where it stands now; null: still in the bag.
    engine::Ref<ObjectRoomController> original;
    // What the player sees of it meanwhile; null: only the original, which is to be turned.
    engine::Ref<ObjectRoomController> ghost;
    engine::Vec2 card{0};     // the point of the screen where it was pulled out of the bag
    bool isLeft = false;      // the player has turned to something else since
    std::string_view command; // that has been sent
};

// What the player has asked of the server in this room and it has not answered yet. Only the answer
// changes the room, but he doesn't wait for it: his next edit begins where this one will end.
class PendingEdits {
public:
    // The answer may come before it returns.
    void Ask(const Qelm_AbstractTrama& request, PendingEdit edit);
    // What that answers, which is pending no more. Nothing: somebody else's edit.
    std::optional<PendingEdit> TakeAnswered(const Qelm_AbstractIncomingTrama& answer);

    // Where and how the object will stand.
    const RoomObjectData& Expected(const ObjectRoomController& object) const;
    // The newest of that object, or null.
    const PendingEdit* Find(std::string_view idInstance) const;
    const PendingEdit* FindGhost(const ObjectRoomController& ghost) const;
    // The player touches that, or nothing: he has left all others.
    void TurnTo(const ObjectRoomController* touched);

    // The room's grid as it will be, for as long as this lives.
    class Grid {
    public:
        Grid(const PendingEdits& edits, Matrix& matrix);

    private:
        Matrix::Trial _trial;
    };

    // The object that an answer about placing, moving, turning or removing names; else empty.
    static std::string_view ObjectOf(const Qelm_AbstractIncomingTrama& answer);

private:
    std::vector<PendingEdit> _edits; // the oldest first
};
