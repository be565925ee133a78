#include "startup/NewZaredoZadedManager.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarCustomizationController.h"
#include "business/AdNetworkManager.h"
#include "business/InterstitialManager.h"
#include "business/StoredGame.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/Model.h"
#include "engine/render/Screen.h"
#include "startup/UI_LostConnectionScreen.h"

ENGINE_COMPONENT(NewZaredoZadedManager);

using enum ZaredoZadedScreenType;

NewZaredoZadedManager::STATE_AUTH_FLOW NewZaredoZadedManager::stateAuthFlow =
    STATE_AUTH_FLOW::FIRST_TIME;

namespace {

constexpr int FrameRate = 30;
constexpr std::int64_t Minute = 60'000, Day = 24 * 60 * Minute;

const RoomInformation Forest{.roomType = RoomInformation::Forest,
                             .userName = "Tollivar",
                             .roomIdInstance = "Forest",
                             .typeScene = TypeScene::Outside};
const RoomInformation Park{.roomType = RoomInformation::Park,
                           .userName = "Tollivar",
                           .roomIdInstance = "Park",
                           .typeScene = TypeScene::Outside};
const RoomInformation Disco{.roomIdInstance = "-M_hWKvmqFu2Lv5qlGnN",
                            .typeScene = TypeScene::PublicRoom};

// Whether a new day has begun since the sign-in. Waits ten minutes, since the server's clock may be
// slow.
bool HasDayPassed() {
    const std::int64_t signedIn = GameData::configWithClient().timeNow;
    const std::int64_t now = Qelm_TimeUtils::Now();
    const auto isSameDay = [&](std::int64_t time) { return time / Day == signedIn / Day; };
    return signedIn > 0 && !isSameDay(now) && !isSameDay(now - 10 * Minute);
}

} // namespace

void NewZaredoZadedManager::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe("ConnectionLost",
                                        {this, &NewZaredoZadedManager::ConnectionLost});
    world().System<engine::Screen>().SetFrameRate(FrameRate);
    // Loads the avatars' skeleton in the background, so that the first figure appears at once.
    world().System<engine::Assets>().Load<engine::Model>(
        AvatarCustomizationController::SKELETON_PREFAB, {});
    for (const auto& screen : _listScreens) {
        if (screen) screen->authFlowCallBack = this;
    }
    DecideWhereToGo();
}

void NewZaredoZadedManager::DecideWhereToGo() {
    switch (stateAuthFlow) {
    case STATE_AUTH_FLOW::FIRST_TIME:
        stateAuthFlow = STATE_AUTH_FLOW::DEFAULT_SCREEN;
        return GoScreen(INITIALIZE);
    case STATE_AUTH_FLOW::DEFAULT_SCREEN:
        if (Qelm_Multiuser::Instance().GetConnectionState() ==
            Qelm_ConnectionState::CONNECTION_LOST) {
            return GoLostConnection(ErrorID::LOST_CONNECTION);
        }
        return HasDayPassed() ? SignInAnew() : GoScreen(ZAREDO_ZADED);
    case STATE_AUTH_FLOW::LINK_PROVIDER:
        stateAuthFlow = STATE_AUTH_FLOW::DEFAULT_SCREEN;
        return GoScreen(LINK_PROVIDER);
    case STATE_AUTH_FLOW::CONNECTION_LOST:
        return GoScreen(CONNECTION_LOST);
    }
}

// --- A new day ---

// The new day's prizes, offers and season come with the sign-in.
void NewZaredoZadedManager::SignInAnew() {
    GameData::ReInitialize();
    Qelm_Multiuser::Instance().ReConnect();
    GoScreen(LOGIN);
}

void NewZaredoZadedManager::OnUpdate() {
    if (HasDayPassed() && IsHubIdle()) SignInAnew();
}

// Whether leaving the hub now wouldn't interrupt the player.
bool NewZaredoZadedManager::IsHubIdle() const {
    using enum UI_ElementType;
    if (!_currentScreen || !_currentScreen->isOpen() ||
        _currentScreen->screenType() != ZAREDO_ZADED) {
        return false;
    }
    const auto& panels = UI_SystemManager::Instance();
    for (const UI_ElementType panel : {MSG_PANEL, POP_UP_SETTINGS, AVATAR_CUSTOMIZATION}) {
        if (panels.IsElementOpen(panel)) return false;
    }
    const Qelm_UI_AbstractElement* panel = panels.GetCurrentElement();
    return !panel || !panel->isOpen() || panel->elementType() == CHOOSE_AREA ||
           panel->elementType() == TASK_PANEL;
}

// --- Screens ---

UI_AbstractZaredoZadedScreen*
NewZaredoZadedManager::GetScreen(ZaredoZadedScreenType screenType) const {
    for (const auto& screen : _listScreens) {
        if (screen && screen->screenType() == screenType) return screen;
    }
    return nullptr;
}

void NewZaredoZadedManager::GoScreen(ZaredoZadedScreenType screenType) {
    UI_AbstractZaredoZadedScreen* next = GetScreen(screenType);
    if (!next) return;
    if (screenType == ZAREDO_ZADED) {
        // On a new day the scene loads again: the hub looks only once for what the season brings.
        const std::int64_t today = GameData::configWithClient().timeNow / Day;
        if (_hubDay > 0 && _hubDay != today) return world().LoadScene("ZaredoZaded");
        _hubDay = today;
    }
    if (_currentScreen) _currentScreen->Close();
    // Set before it opens, since a screen may go on to another one while it opens.
    _currentScreen = next;
    next->Open();
}

void NewZaredoZadedManager::GoErrorScreen(const EventPhaseResult& eventPhaseResult) {
    if (eventPhaseResult.errorId == ErrorID::INVALID_VERSION) return GoScreen(UPDATE_GAME);
    GoLostConnection(eventPhaseResult.errorId);
}

void NewZaredoZadedManager::GoLostConnection(ErrorID error) {
    // The world inside the game disconnects when it can't store a change: that is then the reason.
    const ErrorID trouble = StoredGame::Open();
    UI_LostConnectionScreen::SetErrorState(trouble == ErrorID::NONE ? error : trouble);
    GoScreen(CONNECTION_LOST);
}

void NewZaredoZadedManager::ConnectionLost(const Qelm_AbstractIncomingTrama&) {
    // The scene is about to load again and to say why the player has been sent away.
    if (stateAuthFlow == STATE_AUTH_FLOW::CONNECTION_LOST) return;
    if (!_currentScreen || !_currentScreen->CanManageLostConnection()) return;
    GoLostConnection(ErrorID::LOST_CONNECTION);
}

// --- Rooms ---

void NewZaredoZadedManager::GoToRoomForest() {
    GoToRoom(Forest);
}

void NewZaredoZadedManager::GoToRoomPark() {
    GoToRoom(Park);
}

void NewZaredoZadedManager::GoToRoomDisco() {
    GoToRoom(Disco);
}

void NewZaredoZadedManager::GoToRoomMyEnterHome() {
    if (const auto* home = GameData::myRoomToEnterMyHome()) GoToRoom(*home);
}

void NewZaredoZadedManager::GoToRoom(const RoomInformation& roomInformation) {
    GameData::SetRoomInformation(roomInformation);
    ChangeScene();
}

void NewZaredoZadedManager::ChangeScene() {
    if (auto* loader = UI_LoaderScreen::Instance()) {
        loader->OpenGreen(Qelm_Language::GetTextByKey("generic.label.loadingRoom"), true);
    }
    // Asked only once for each room: the question itself counts as an entry.
    if (!AdNetworkManager::Instance().CanShowInterstitialToUserEnterRoom()) {
        return world().LoadScene("RoomScene");
    }
    InterstitialManager::SetPlaceToGo(InterstitialManager::PLACE_TO_GO::ROOM);
    world().LoadScene("InterstitalScene");
}
