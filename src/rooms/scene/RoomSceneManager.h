#pragma once

#include "Scripts/Qelm_Framework/IMultiuser.h"
#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/avatars/AvatarData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "protocol/room/JoinRoom.h"

#include <memory>
#include <optional>
#include <vector>

class PreloadObjectsManager;

// Leads the player into the room that GameData::roomInformation names, and out of it: loads what
// the room needs, joins it on the server, has CurrentRoom built, and says when it is ready.
// Whatever goes wrong on the way leads back to the hub.
class RoomSceneManager : public engine::Component, public IReceiveTrama {
public:
    // Raised one second before the player sees the room, and half a second after. What starts to
    // work in a room starts here.
    static engine::Event<> OnCurrenRoomReadyBefore;
    static engine::Event<> OnCurrenRoomReady;
    static engine::Event<> OnGoToZaredoZaded; // when the way leads to the hub

    RoomSceneManager();
    ~RoomSceneManager() override;

    // Both ask the server; the scene changes when it answers.
    void TryGoToZaredoZaded();
    void TryGoToSpecificRoom(const RoomInformation& roomInformation);

    bool canGoToZaredoZaded = true;
    std::optional<RoomInformation> roomInformationToGo;

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnDestroyed() override;

private:
    engine::Routine JoinRoom();
    engine::Routine MakeReady();
    void ReceiveJoinRoom(const IncomingJoinRoom* joined);
    void AddAvatar(const AvatarData& avatarData);
    void GoToZaredoZaded(bool mayShowAd);
    void GoToRoom(const RoomInformation& roomInformation);

    std::unique_ptr<PreloadObjectsManager> _preloadObjectsManager;
    std::vector<SeatUnit> _listSittables;
};
