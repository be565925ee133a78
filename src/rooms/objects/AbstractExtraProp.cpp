/*
 * Carries a tap to the server and the server's answer back to the object. OnObjectSelected only
 * sends a request; the record changes in ChangeState, which ReceiveTrama calls when a message
 * reports success and names this object and this property. ChangeState then tells the room about
 * changed tiles, and has the subclass show the state. Initialice must run first, because the other
 * methods use the pointers and the property that it stores.
 */
#include "rooms/objects/AbstractExtraProp.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/World.h"
#include "protocol/room/ObjectEdits.h"
#include "rooms/objects/ExtraPropsManager.h"
#include "rooms/objects/ObjectsRoomManager.h"

#include <algorithm>

void AbstractExtraProp::Initialice(ExtraPropsManager& manager, ObjectRoomController& object,
                                   ObjectExtraPropsObjCat property) {
    _extraPropsManager = &manager;
    _objectRoomController = &object;
    _extraProp = std::move(property);
    if (!Instance()) {
        Qelm_DebugConsole::ErrorLog("AbstractExtraProp:GetExtraPropInstance",
                                    "ExtraPropInstance do not found",
                                    object.LogName() + " type:" + _extraProp.type);
    }
    // Loads the sounds ahead of time, without a callback, because PlaySound fetches them with Get
    // at the moment of the change.
    for (const ObjectExtraPropsObjCatState& state : _extraProp.states) {
        if (!state.sound.empty()) {
            world().System<engine::Assets>().Load<engine::AudioClip>(state.sound, {});
        }
    }
    object.OnPartDressed += {this, &AbstractExtraProp::OnPartDressed};
    Qelm_Multiuser::Instance().Suscribe(this, IncomingChangeExtraPropObject::Id);
}

ObjectExtraPropsInstance* AbstractExtraProp::Instance() const {
    auto& states = _objectRoomController->roomObjectData().extraProps;
    const auto found = std::ranges::find(states, _extraProp.type, &ObjectExtraPropsInstance::type);
    return found == states.end() ? nullptr : &*found;
}

void AbstractExtraProp::ShowCurrentState() {
    const auto* instance = Instance();
    if (instance && IsState(instance->currentState) && IsReady()) {
        Show(instance->currentState, Entry::Quiet);
    }
}

void AbstractExtraProp::OnObjectSelected() {
    const auto* instance = Instance();
    if (!instance || _waitingServer || !IsReady()) return;
    _waitingServer = true; // before the request: the answer may come at once
    // The states form a ring: with three of them, 0 leads to 1, 1 to 2, and 2 back to 0, since
    // IsState(3) is false.
    const int next = IsState(instance->currentState + 1) ? instance->currentState + 1 : 0;
    Qelm_Multiuser::Instance().Send(OutputChangeExtraPropObject(
        {.idInstance = _objectRoomController->roomObjectData().idInstance,
         .typeExtraProp = _extraProp.type,
         .newState = next}));
}

void AbstractExtraProp::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    // Comes before the checks, so that a refused request ends the wait, too, and the next tap is
    // sent.
    _waitingServer = false;
    const auto* echo = trama.As<IncomingChangeExtraPropObject>();
    if (echo && echo->state() == Qelm_TramaResult::OPERATION_SUCCEED &&
        echo->typeExtraProp == _extraProp.type &&
        echo->idInstance == _objectRoomController->roomObjectData().idInstance) {
        ChangeState(echo->newState);
    }
}

void AbstractExtraProp::ChangeState(int state) {
    auto* instance = Instance();
    if (!instance || !IsState(state)) return;
    const RoomObjectData& data = _objectRoomController->roomObjectData();
    // The tiles can depend on the state, so they are read once before it is written and once
    // after. The room hears of it only if they differ.
    const auto former = data.GetCurrentTiles();
    instance->currentState = state;
    const auto current = data.GetCurrentTiles();
    ObjectsRoomManager* room = _objectRoomController->objectsRoomManager;
    if (room && former != current) room->ChangeObjectTiles(data.idInstance, former, current);

    // The record and the tiles are up to date by now; a subclass that isn't ready misses only the
    // animation and the sound.
    if (!IsReady()) return; // ShowCurrentState does it later
    Show(state, Entry::Played);
    _extraPropsManager->PlaySound(_extraProp.states[state].sound);
}
