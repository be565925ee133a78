#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/avatars/AvatarData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "protocol/room/JoinRoom.h"
#include "rooms/scene/PreloadObjectsManager.h"

#include <optional>
#include <vector>

// Leads the player into the room that GameData::roomInformation names, and out of it: loads what
// the room needs, joins it on the server, has CurrentRoom built, and says when it is ready.
// Whatever goes wrong on the way leads back to the hub.
class RoomSceneManager : public engine::Component, public IReceiveTrama {
public:
    // The first is raised one second before the player sees the room, the second half a second
    // after. Everything that works in a room starts at one of these.
    inline static engine::Event<> OnCurrenRoomReadyBefore;
    inline static engine::Event<> OnCurrenRoomReady;
    inline static engine::Event<> OnGoToZaredoZaded; // the room is left for the hub

    void Fields(engine::FieldList& f) override;

    // Both ask the server; the scene changes when it answers, or has been silent for too long.
    void TryGoToZaredoZaded();
    void TryGoToSpecificRoom(const RoomInformation& roomInformation);

    bool canGoToZaredoZaded = true;
    std::optional<RoomInformation> roomInformationToGo;

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnDestroyed() override;

private:
    engine::Routine Join();
    engine::Routine MakeReady();
    engine::Routine LeaveAnyway();
    void AskToLeave();
    void ReceiveJoinRoom(const IncomingJoinRoom* joined);
    void Build(const IncomingJoinRoom& joined);
    void AddAvatar(const AvatarData& avatarData);
    void PlayMusic();
    void Leave(bool mayShowAd);
    void GoToZaredoZaded(bool mayShowAd);

    engine::Ref<Qelm_UI_AbstractElement> avatarPanel; // the buttons for the player's avatar
    PreloadObjectsManager _preloadObjectsManager;
    std::vector<SeatUnit> _listSittables;
    bool _hasAnswer = false; // the server has answered the join
    bool _wantsToLeave = false;
};
