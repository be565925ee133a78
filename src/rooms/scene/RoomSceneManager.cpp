/*
 * Runs a visit to a room from the request to join until the next scene is loaded. Join preloads
 * and sends the request; the answer arrives through ReceiveTrama, builds the room at once and
 * starts MakeReady, which lifts the loading screen. Two flags link these paths: _hasAnswer tells
 * the waiting Join that it need not give up, and _wantsToLeave keeps a wish to leave until the
 * server has answered. The ways out meet in GoToZaredoZaded, or in Leave if another room is the
 * target.
 */
#include "rooms/scene/RoomSceneManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarSkeletonFactory.h"
#include "avatars/AvatarsManager.h"
#include "business/AdNetworkManager.h"
#include "business/InterstitialManager.h"
#include "data/GameData.h"
#include "data/rooms/Matrix.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "protocol/connection/ConnectionLost.h"
#include "protocol/room/RoomUsers.h"
#include "rooms/objects/MaterialsManager.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSnapshotAvatarManager.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "tutorials/TutorialMissionGoManager.h"

#include <algorithm>

ENGINE_COMPONENT(RoomSceneManager);

using engine::EndOfFrame;
using engine::Routine;
using engine::Seconds;

namespace {

// How long the player waits for the server before he is taken back to the hub.
constexpr float SecondsForAnAnswer = 20;

constexpr float SecondsToFade = 0.5f;

void OpenLoader(std::string_view textKey) {
    if (auto* loader = UI_LoaderScreen::Instance())
        loader->OpenGreen(Qelm_Language::GetTextByKey(textKey), true);
}

// Reports the room in GameData. When the player changes rooms, that is already the next room.
void ReportLevel(void (Qelm_AnalyticsManager::*event)(const std::string&,
                                                      const Qelm_AnalyticsParameters&)) {
    const RoomInformation* room = GameData::roomInformation();
    if (!room) return;
    (Qelm_AnalyticsManager::Instance().*event)(std::to_string(room->roomType),
                                               {{"typeScene", room->typeScene}});
}

} // namespace

void RoomSceneManager::Fields(engine::FieldList& f) {
    f.Optional("avatarPanel", avatarPanel);
}

void RoomSceneManager::OnStarted() {
    CurrentRoom::Instance()->isReady = false;
    // The answer to the join is not among these; Join subscribes to it just before it sends the
    // request.
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingUserEnterRoom::Id, IncomingUserLeaveRoom::Id, IncomingConnectionLost::Id});
    OpenLoader("generic.label.loadingRoom");
    StartRoutine(Join());
}

void RoomSceneManager::OnDestroyed() {
    ReportLevel(&Qelm_AnalyticsManager::EventLevelEnd);
    if (CurrentRoom* room = CurrentRoom::Instance()) room->isReady = false;
    // Not before: the music may begin in the very frame in which the player leaves.
    if (auto* audio = AudioManager::InstanceIfAny())
        audio->FadeOut(AUDIO_CLIPS::MUSIC_ROOM_LOOP, SecondsToFade, true);
}

// --- Into the room ---

Routine RoomSceneManager::Join() {
    // The connection may have been lost on the way here, during an advert.
    const bool isLost =
        Qelm_Multiuser::Instance().GetConnectionState() == Qelm_ConnectionState::CONNECTION_LOST;
    // Without room information there is nothing to join, so the player goes back just as after a
    // lost connection.
    if (isLost || !GameData::roomInformation()) {
        GoToZaredoZaded(false);
        co_return;
    }
    // A copy, because the routine pauses below and GameData may name another room by the time it
    // goes on.
    const RoomInformation room = *GameData::roomInformation();
    engine::Log("-------- RoomIdInstance:<" + room.roomIdInstance + ">");
    // For a type that the catalog does not know, nothing is preloaded and the wait below ends at
    // once.
    if (const RoomData* data = GameData::roomDataCatalog().GetItem(room.roomType)) {
        _preloadObjectsManager.PreloadObjects(*data);
    }
    // This wait comes before the request, so slow loading does not use up the time allowed for the
    // answer.
    while (!_preloadObjectsManager.AreAllItemsLoaded()) {
        co_await EndOfFrame();
    }
    Qelm_Multiuser::Instance().Suscribe(this, IncomingJoinRoom::Id);
    Qelm_Multiuser::Instance().Send(
        OutputJoinRoomRequest({room.roomIdInstance, room.roomType, room.typeScene}));

    // From here on the routine is only a timer. If the answer comes after 3 seconds, the room is
    // built then, and the check after 20 seconds finds _hasAnswer set and ends.
    co_await Seconds(SecondsForAnAnswer);
    if (_hasAnswer) co_return;
    engine::LogWarning("The room does not answer");
    // Disconnects, because the server may have let the player in after all: a new connection is
    // sure to undo that.
    Qelm_Multiuser::Instance().Disconnect();
    Qelm_Multiuser::Instance().SetConnectionState(Qelm_ConnectionState::CONNECTION_LOST);
    GoToZaredoZaded(false);
}

// A null joined, from a message that could not be read as a join, is treated like a refusal.
void RoomSceneManager::ReceiveJoinRoom(const IncomingJoinRoom* joined) {
    Qelm_Multiuser::Instance().Unsuscribe(this, IncomingJoinRoom::Id);
    // Set for refusals too, so that the timer in Join does not disconnect a server that has
    // answered.
    _hasAnswer = true;
    if (!joined || joined->state() != Qelm_TramaResult::OPERATION_SUCCEED) {
        return GoToZaredoZaded(false);
    }
    // The player asked to leave while the join was pending. With _hasAnswer now true, this second
    // call does send the request, and the room is never built.
    if (_wantsToLeave) return AskToLeave();
    Build(*joined);
    StartRoutine(MakeReady());
}

void RoomSceneManager::Build(const IncomingJoinRoom& joined) {
    CurrentRoom& room = *CurrentRoom::Instance();
    MaterialsManager::GenerateMaterialFromName("Mat_InvalidMaterial");
    // Creates the matrix and the managers, so it must come before the objects and avatars;
    // AddAvatar would silently do nothing without them.
    room.Initialice(joined.userId, joined.roomData, joined.roomHearts);

    // Adds the objects from the floor up, since some stand on others.
    std::vector<RoomObjectData> objects = joined.listObjects;
    // Objects at the same height keep the server's order: heights 1, 0, 1 become 0, 1, 1, with the
    // two at 1 in their old sequence.
    std::ranges::stable_sort(objects, {},
                             [](const RoomObjectData& object) { return object.position.gridz; });
    for (RoomObjectData& object : objects) {
        room.objectsRoomManager()->AddObject(std::move(object));
    }
    room.KeepFloorInView();
    for (const AvatarData& avatar : joined.listAvatars) {
        AddAvatar(avatar);
    }
    // Only stored here; MakeReady assigns the seats some frames later, when the avatars have been
    // added.
    _listSittables = joined.listSeatUnit;

    if (avatarPanel) avatarPanel->Open();
    UI_SystemManager::Instance().Open(UI_ElementType::EMOJIS_PANEL);
    if (CurrentRoom::IsOutside()) room.AlignCameraWithAvatar();
    // Comes after the objects, as CreateGameRoom requires. The pointer may be null, and then no
    // game is played.
    room.CreateGameRoom(joined.gameRoomParameters.get());
}

void RoomSceneManager::AddAvatar(const AvatarData& avatarData) {
    CurrentRoom& room = *CurrentRoom::Instance();
    if (!room.avatarsManager()) return; // not joined yet: the answer will contain this avatar

    const std::string& idUser = avatarData.userInformation.userId;
    room.roomSnapshotAvatarManager()->Forget(idUser); // an old portrait may show other clothes
    AvatarCustomizationController& skeleton = AvatarSkeletonFactory::Instance().GetSkeleton();
    skeleton.ApplySkin(avatarData.userInformation.skin);
    skeleton.object().SetLocalScale(engine::Vec3(AvatarsManager::AvatarScale));
    room.avatarsManager()->AddAvatar(avatarData, skeleton, !room.matrix()->IsMatrixZero(),
                                     room.roomData().idRoom, IsPlayer(idUser));
}

// Finishes the room behind the loading screen. After the first two frames it takes about one
// second until isReady is set, and half a second more until OnCurrenRoomReady.
Routine RoomSceneManager::MakeReady() {
    CurrentRoom& room = *CurrentRoom::Instance();
    co_await EndOfFrame();
    if (CurrentRoom::IsGameRoom()) {
        room.GetRoomUIReferences()->SetGameRoomUI();
    } else {
        room.GetRoomUIReferences()->SetIconTaskState();
    }
    co_await EndOfFrame();
    for (const SeatUnit& seat : _listSittables) {
        const auto* avatar = room.avatarsManager()->GetAvatar(seat.userId);
        // Messages are handled between the frames, so somebody on the list may have left or begun
        // to walk. Only avatars that are present and idle are seated.
        const bool stillSits = avatar && avatar->state() == AbstractAvatarController::State::IDLE;
        if (stillSits) room.avatarsManager()->SetSeat(seat.userId, seat.idInstance, 0);
    }
    TutorialMissionGoManager::ChangeScene();
    // Subscribers run while the loading screen still covers the room and isReady is false.
    OnCurrenRoomReadyBefore.Invoke();
    co_await Seconds(0.5f);
    PlayMusic();
    co_await Seconds(0.5f);
    if (_wantsToLeave) co_return; // he has turned back: the loading screen stays
    if (auto* loader = UI_LoaderScreen::Instance()) loader->CloseFade(SecondsToFade);
    room.isReady = true;
    ReportLevel(&Qelm_AnalyticsManager::EventLevelStart);
    // As long as SecondsToFade, so that the subscribers below begin when the loading screen has
    // faded out.
    co_await Seconds(0.5f);
    OnCurrenRoomReady.Invoke();
}

void RoomSceneManager::PlayMusic() {
    AudioManager::Instance().FadeOut(AUDIO_CLIPS::MUSIC_ZAREDO_ZADED, SecondsToFade, true);
    bool playsRoomMusic = true;
    // Subscribers get the flag by reference, before anything is played. If one sets it to false,
    // the old music still fades out, but the room's intro does not start.
    CurrentRoom::Instance()->OnMusic.Invoke(playsRoomMusic);
    if (playsRoomMusic) AudioManager::Instance().Play(AUDIO_CLIPS::MUSIC_ROOM_INTRO);
}

// --- What the server tells ---

void RoomSceneManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    // Compares the id instead of converting first, so that an unreadable answer also reaches
    // ReceiveJoinRoom and ends the wait at once.
    if (trama.TramaID() == IncomingJoinRoom::Id) {
        ReceiveJoinRoom(trama.As<IncomingJoinRoom>());
    } else if (const auto* entered = trama.As<IncomingUserEnterRoom>()) {
        AddAvatar(entered->avatarData);
    } else if (const auto* left = trama.As<IncomingUserLeaveRoom>()) {
        // The player's own departure is what completes AskToLeave. Only this way out may show an
        // advert.
        if (IsPlayer(left->idUser)) return Leave(true);
        const CurrentRoom& room = *CurrentRoom::Instance();
        // Before the join there are no managers, and the message can be ignored.
        if (auto* avatars = room.avatarsManager()) avatars->RemoveAvatar(left->idUser);
        if (auto* portraits = room.roomSnapshotAvatarManager()) portraits->Forget(left->idUser);
    } else if (trama.TramaID() == IncomingConnectionLost::Id) {
        GoToZaredoZaded(false);
    }
}

// --- Out of the room ---

void RoomSceneManager::TryGoToZaredoZaded() {
    if (!canGoToZaredoZaded) return;
    OpenLoader("generic.label.zaredoZaded");
    AskToLeave();
}

void RoomSceneManager::TryGoToSpecificRoom(const RoomInformation& roomInformation) {
    if (!canGoToZaredoZaded) return;
    // Kept until Leave, which goes to the hub if no room is stored here.
    roomInformationToGo = roomInformation;
    AskToLeave();
}

// The back key works while the room is still loading. The request then waits for the join, because
// the server lets nobody leave before that.
void RoomSceneManager::AskToLeave() {
    // Read by ReceiveJoinRoom, which then does not build the room, and by MakeReady, which then
    // stops before showing it.
    _wantsToLeave = true;
    if (!_hasAnswer) return;
    StartRoutine(LeaveAnyway());
    Qelm_Multiuser::Instance().Send(OutputUserLeaveRoom({GameData::userInformation().userId}));
}

// Covers the case that the server never confirms the departure: after 20 seconds the player leaves
// all the same, without an advert.
Routine RoomSceneManager::LeaveAnyway() {
    co_await Seconds(SecondsForAnAnswer);
    Leave(false);
}

void RoomSceneManager::Leave(bool mayShowAd) {
    if (!roomInformationToGo) return GoToZaredoZaded(mayShowAd);
    // Must happen before the scene is loaded, because Join in the new scene takes its room from
    // GameData.
    GameData::SetRoomInformation(*roomInformationToGo);
    world().LoadScene("RoomScene");
}

// Goes to the hub, directly or by way of an advert. mayShowAd is tested first, so that exits after
// a failure or timeout do not reach the check that counts.
void RoomSceneManager::GoToZaredoZaded(bool mayShowAd) {
    OnGoToZaredoZaded.Invoke();
    // The check itself counts the exits: an advert comes only after some of them.
    if (mayShowAd && AdNetworkManager::Instance().CanShowInterstitialToUserExitRoom()) {
        // The advert's scene replaces this one, so the destination after it has to be stored
        // beforehand.
        InterstitialManager::SetPlaceToGo(InterstitialManager::PLACE_TO_GO::ZAREDO_ZADED);
        return world().LoadScene("InterstitalScene");
    }
    world().LoadScene("ZaredoZaded");
}
