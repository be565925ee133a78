/*
 * Runs the hub from opening to leaving. Open() first diverts a player without a skin, or a
 * newcomer whom the tutorial sends straight to a room; otherwise OnOpen() shows the figure and the
 * buttons, fades the loader out and picks what the player sees first. The button handlers then
 * open a panel over the hub or ask authFlowCallBack to enter a room. When certain panels close,
 * LeadNewcomer() runs again to go on with the guidance. The static flags outlast the screen
 * object, so reopening the hub doesn't repeat its one-time steps.
 */
#include "startup/UI_ZaredoZadedScreen.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/UI_CommonReferences.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarPreview.h"
#include "business/GameSettings.h"
#include "data/GameData.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "outside/games/UI_GameRoomRankingPanel.h"
#include "protocol/avatar/Skin.h"
#include "protocol/bags/BagDownloads.h"
#include "startup/ProviderManager.h"
#include "startup/ScreenTools.h"
#include "startup/UI_AddNewRoomButton.h"
#include "startup/UI_ChooseAreaManager.h"
#include "startup/UI_PopUpSettings.h"
#include "store/offers/UI_LimitedOfferGenericPanelIcon.h"
#include "tasks/UI_TaskManager.h"
#include "tutorials/TutorialMissionGoManager.h"
#include "tutorials/TutorialStatusId.h"
#include "wardrobe/UI_AvatarCustomizationManager.h"

ENGINE_COMPONENT(UI_ZaredoZadedScreen);

using BackButtons = Qelm_AndroidBackButtonManager;
using Panel = UI_ElementType;

bool UI_ZaredoZadedScreen::_isFirstTime = true;
bool UI_ZaredoZadedScreen::_hasShownMinigameTutorial = false;
bool UI_ZaredoZadedScreen::_canPlayMusic = true;
bool UI_ZaredoZadedScreen::_flagParkSecretCodeHasBeenShown = false;
int UI_ZaredoZadedScreen::_zaredoZadedImpresionNumber = 0;

void UI_ZaredoZadedScreen::Fields(engine::FieldList& f) {
    UI_AbstractZaredoZadedScreen::Fields(f);
    f("_avatarPreview", _avatarPreview)("_references", _references);
    f("_btnHome", _btnHome)("_btnNeightbour", _btnNeightbour)("_btnPark", _btnPark);
    f("_btnForest", _btnForest)("_btnPublic", _btnPublic);
    f("_containerNavigationButtons", _containerNavigationButtons);
    f("_btnGameRoom", _btnGameRoom)("_handTutorialMinigame", _handTutorialMinigame);
    f("_btnClothes", _btnClothes)("_btnSettings", _btnSettings)("_corner", _corner);
    f("_seasonal", _seasonal);
    f("_btnAddNewRoom", _btnAddNewRoom)("_connectAccountPanel", _connectAccountPanel);
    f("_btnLimitedOffer", _btnLimitedOffer);
    f("_chooseArea", _chooseArea)("_popUpSettings", _popUpSettings);
}

void UI_ZaredoZadedScreen::OnStarted() {
    using Self = UI_ZaredoZadedScreen;
    BackButtons::Instance().Suscribe(this, BackButtons::LAYER_2);
    _btnHome->Clicked += {this, &Self::OnClickMyAreas};
    _btnNeightbour->Clicked += {this, &Self::OnClickNeightbours};
    _btnPark->Clicked += {this, &Self::OnClickJoinPark};
    _btnForest->Clicked += {this, &Self::OnClickJoinForest};
    _btnPublic->Clicked += {this, &Self::OnClickBoulevard};
    _btnClothes->Clicked += {this, &Self::OnClickChangeSkin};
    _btnGameRoom->Clicked += {this, &Self::OpenGameRoomPanel};
    _btnSettings->Clicked += {this, &Self::OnClickSettings};
    _connectAccountPanel->Clicked += {this, &Self::OnLinkAccount};
    _popUpSettings->OnGoToLogin += {this, &Self::OnGoToLogin};
    _popUpSettings->OnGoToZaredoZaded += {this, &Self::OnGoToZaredoZaded};
    _btnAddNewRoom->OnGoToNewRoom += {this, &Self::OnGoToRoom};
    // This event belongs to the class, not to the _chooseArea object, so it is subscribed to
    // without going through the reference.
    UI_ChooseAreaManager::OnRoomSelected += {this, &Self::OnGoToRoom};
    // The wardrobe gets two handlers: this one brings the figure and the buttons back, and the one
    // from the loop below resumes the guidance.
    SuscribeCloseUIElement({this, &Self::OnAvatarCustomizationClose}, Panel::AVATAR_CUSTOMIZATION);
    Qelm_Multiuser::Instance().Suscribe(IncomingUserChangeSkin::Id, {this, &Self::OnChangeSkin});
    for (const UI_ElementType panel : {Panel::AVATAR_CUSTOMIZATION, Panel::POP_UP_SETTINGS,
                                       Panel::CHOOSE_AREA, Panel::REWARD_PANEL_AURA}) {
        SuscribeCloseUIElement({this,
                                [this](auto&) {
                                    // Close() closes some of these panels itself, and guidance
                                    // must not start in a hub that is being left.
                                    if (isOpen()) LeadNewcomer();
                                }},
                               panel);
    }
}

// --- Opening ---

void UI_ZaredoZadedScreen::Open() {
    // The pop-up can still be open here, because OnGoToZaredoZaded() leads from it back to this
    // same screen.
    if (_popUpSettings->isOpen()) _popUpSettings->Close();
    // Checked before _isFirstTime is read, so a player who must first create a skin keeps his jump
    // into a room for the next opening.
    if (!GameData::userInformation().skin) return GoScreen(ZaredoZadedScreenType::CREATE_SKIN);
    // The exchange clears the flag even when no jump follows, so later openings stay in the hub
    // until ResetFirstTime() is called.
    if (std::exchange(_isFirstTime, false) && JumpToOtherRoom()) {
        // A jump skips PlayMusic(), which would have reset this flag. Without this line, a false
        // left by the sign-in screen would silence the hub when the player comes back from the
        // room.
        _canPlayMusic = true;
        return;
    }
    UI_AbstractZaredoZadedScreen::Open();
}

// Returns true when the tutorial state names one of these rooms and the player has been sent
// there. With any other answer Open() goes on to show the hub.
bool UI_ZaredoZadedScreen::JumpToOtherRoom() {
    using enum TutorialStatusId::WHERE_TO_GO;
    switch (TutorialStatusId::WhereToGoFromZaredoZaded()) {
    case GO_TO_MY_HOME:
        authFlowCallBack->GoToRoomMyEnterHome();
        return true;
    case GO_TO_FOREST:
        authFlowCallBack->GoToRoomForest();
        return true;
    case GO_TO_PARK:
        authFlowCallBack->GoToRoomPark();
        return true;
    case GO_TO_DISCO:
        authFlowCallBack->GoToRoomDisco();
        return true;
    default:
        return false;
    }
}

void UI_ZaredoZadedScreen::OnOpen() {
    // Asks for the tasks at each opening: the server may have begun a new day.
    Qelm_Multiuser::Instance().Send(OutputGetBagTasks());
    ShowScreen();
    // Comes after ShowScreen(), since it waits for the figure that is created there.
    StartRoutine(BlendIn());
    PlayMusic();
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_screen_zaredo_zaded");
    OpenSomePanelDependingState();
    // Incremented before it is passed, so the first opening reports 1. Openings that Open()
    // diverts to a room or to the creation of a skin are not counted.
    OnZaredoZadedRoomReady.Invoke(++_zaredoZadedImpresionNumber);
}

// Fades the loader out once the player's figure is there, as when he enters a room.
engine::Routine UI_ZaredoZadedScreen::BlendIn() {
    UI_LoaderScreen* loader = UI_LoaderScreen::Instance();
    if (!loader) co_return;
    // Covers the hub if nothing does yet, so that the figure isn't seen while it is being built.
    if (!loader->isOpen()) loader->OpenGreen(false);
    // Limits the wait: if the clock shows 20 here, the loader goes once it has passed 21, even
    // with an incomplete figure.
    const double latest = world().time() + 1;
    co_await engine::Until(
        [this, latest] { return _avatarPreview->IsComplete() || world().time() > latest; });
    if (_collectPendingPrize && _collectPendingPrize->isWaiting()) co_return; // it needs the loader
    loader->CloseFade(0.4f);
}

void UI_ZaredoZadedScreen::ShowScreen() {
    ShowButtons(true);
    _handTutorialMinigame->SetActive(false);
    _avatarPreview->Open();
    _avatarPreview->CreateAvatar(GameData::userInformation().skin);
    // ShowMsgMinigameTutorial() may have set this at an earlier opening. OnOpen() calls
    // ShowScreen() before it picks a panel, so a hint that is due now can still set it again.
    UI_GameRoomRankingPanel::showHandTutorial = false;
}

void UI_ZaredoZadedScreen::HideScreen() {
    ShowButtons(false);
    _avatarPreview->Close();
}

void UI_ZaredoZadedScreen::ShowButtons(bool visible) {
    const bool canLink = GameData::userInformation().providerType == ProviderType::GUEST &&
                         ProviderManager::Instance().CanLink();
    // OnClickChangeSkin() hides the hub and relies on the wardrobe's closing to show it again.
    // Without that panel nothing would bring the hub back, so the button isn't offered.
    const bool hasWardrobe =
        UI_SystemManager::Instance().GetElementByElementType(Panel::AVATAR_CUSTOMIZATION);
    _containerNavigationButtons->SetActive(visible);
    // Hidden even when visible is true, unlike the widgets around it.
    _btnAddNewRoom->Hide();
    _corner->SetActive(visible);
    _seasonal->SetActive(visible);
    _connectAccountPanel->object().SetActive(visible && canLink);
    _btnClothes->object().SetActive(visible && hasWardrobe);
    _btnGameRoom->object().SetActive(visible);
}

// If the sign-in screen has been shown, it has started the music already.
void UI_ZaredoZadedScreen::PlayMusic() {
    // The exchange sets the flag back to true, so SetCanPlayMusic(false) silences one opening and
    // not the ones after it.
    if (std::exchange(_canPlayMusic, true)) {
        AudioManager::Instance().FadeOut(AUDIO_CLIPS::INTRO_LOGO_STRINGS, 1, false);
        AudioManager::Instance().Play(AUDIO_CLIPS::MUSIC_ZAREDO_ZADED);
    }
}

void UI_ZaredoZadedScreen::Close() {
    // The screen closes before its panels, so that the handlers which their closing calls, and
    // which test isOpen(), find the hub already closed.
    UI_AbstractZaredoZadedScreen::Close();
    _avatarPreview->Close();
    if (_popUpSettings->isOpen()) _popUpSettings->Close();
    _chooseArea->Close();
    UI_SystemManager::Instance().Close(Panel::TASK_PANEL);
    UI_SystemManager::Instance().Close(Panel::AVATAR_CUSTOMIZATION);
}

// --- What the player sees first ---

void UI_ZaredoZadedScreen::OpenSomePanelDependingState() {
    // The checks below run in order of priority: pending prizes, a leaderboard, the minigame hint,
    // then tasks or rooms. Each of the first three ends the method, so that nothing else is opened
    // over it.
    TutorialMissionGoManager::ChangeScene();
    // Clearing the flag while reading it keeps the next opening from collecting the same prizes
    // again.
    if (std::exchange(GameData::userInformation().hasPendingPrizes, false)) {
        // Kept as a member because BlendIn() asks it later whether it is still waiting, and then
        // leaves the loader up.
        _collectPendingPrize = std::make_unique<CollectPendingPrize>();
        return;
    }
    if (std::exchange(UI_GameRoomRankingPanel::opensNext, false)) {
        OpenGameRoomPanel();
        return LeadNewcomer();
    }
    if (CanShowMinigameTutorial()) return ShowMsgMinigameTutorial();
    if (CanShowTaskPanel()) {
        StartRoutine(OpenTaskPanelLater());
    } else if (TutorialStatusId::CanAutoClickNeighboursInZaredoZaded()) {
        OpenRooms(RoomsSearchType::ALL);
    }
    // Tested apart from the branch above, so the offer may also come up when the task panel has
    // taken the place of the rooms.
    if (TutorialStatusId::CanAutoClickNeighboursInZaredoZaded()) {
        _btnLimitedOffer->TryOpenPanelAutomatically();
    }
    LeadNewcomer();
}

// Guides a newcomer into the rooms, where he learns the rest.
void UI_ZaredoZadedScreen::LeadNewcomer() {
    const ContextTutorialId step = GameData::userInformation().onboardingStatus.contextTutorialID;
    // A mission that is already running takes precedence and is only told of the scene change.
    // Otherwise GO_HOME starts if the player's tutorial step allows it, and failing that he may
    // just get a pointing hand.
    if (TutorialMissionGoManager::IsTutorialMissionGoRunning()) {
        TutorialMissionGoManager::ChangeScene();
    } else if (TutorialStatusId::CanRunContextTutorial(step)) {
        TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::GO_HOME);
    } else {
        TutorialStatusId::CheckShowHandOnFirstTutorialMissions();
    }
    if (TutorialMissionGoManager::IsTutorialMissionGoRunning())
        _handTutorialMinigame->SetActive(false); // one hand at a time
}

bool UI_ZaredoZadedScreen::CanShowMinigameTutorial() {
    // This flag limits the hint to once per process, while the stored value below also counts in
    // later launches.
    if (_hasShownMinigameTutorial) return false;
    if (Qelm_PersistentDataManager::GetBoolean("hasEnterTileMinigame")) return false;
    return (TutorialStatusId::CanRunTaskMissions() || TutorialStatusId::CanRunTutorialMissions()) &&
           !TutorialMissionGoManager::IsTutorialMissionGoRunning();
}

void UI_ZaredoZadedScreen::ShowMsgMinigameTutorial() {
    _hasShownMinigameTutorial = true;
    UI_GameRoomRankingPanel::showHandTutorial = true;
    _handTutorialMinigame->SetActive(true);
    // The result is ignored: however the message is closed, the player goes to his neighbours'
    // rooms, and listeners get the same event as for a press on that button.
    const auto closed = [this](UI_MsgPanelManager::BUTTON_RESULT) { OnClickNeightbours(); };
    Present("Hurray", "label.tutorialMinigame", {this, closed});
}

void UI_ZaredoZadedScreen::Present(std::string_view pose, std::string_view textKey,
                                   UI_MsgPanelManager::ResultCallback closed) {
    using Messages = UI_MsgPanelManager;
    // Callers pass text keys, which are looked up here. The message panel is set up completely
    // before ShowMessage() displays it.
    _references->SetPresenterAnimation(pose);
    Messages::SetCloseTextButtonType(Text("generic.label.ok"), Text(textKey),
                                     Messages::AnchorPanel::UPPER_RIGHT, false, std::move(closed));
    Messages::SetRawImageVisible(true);
    UI_SystemManager::Instance().ShowMessage();
}

engine::Routine UI_ZaredoZadedScreen::PresentLater(float seconds, std::string_view pose,
                                                   std::string_view textKey) {
    // The routine keeps only views of its strings during the wait, so callers must pass text that
    // outlives it, such as the literals used in this class.
    co_await engine::Seconds(seconds);
    Present(pose, textKey);
}

void UI_ZaredoZadedScreen::OpenHalloweenMessage() {
    StartRoutine(PresentLater(0.3f, "Hurray", "seasonal.halloween.pumpkingHelpDescription"));
}

void UI_ZaredoZadedScreen::OpenSecretCodeMsg() {
    // Set at once and not after the delay, so that CanShowParkSecretCode() already says no while
    // the message is pending.
    _flagParkSecretCodeHasBeenShown = true;
    StartRoutine(PresentLater(0.8f, "Idea", "label.findHiddenCodesAtThePark"));
}

bool UI_ZaredoZadedScreen::CanShowParkSecretCode() {
    const auto& codes = GameSettings::Instance().GameSettingsData().parkCodes;
    // Players who have used one of the park codes need no hint, and newcomers don't get it before
    // they can run task missions.
    return !_flagParkSecretCodeHasBeenShown &&
           !GameData::userInformation().userSecretCodes.HasUsedParkCode(codes) &&
           TutorialStatusId::CanRunTaskMissions();
}

bool UI_ZaredoZadedScreen::CanShowTaskPanel() {
    return !UI_TaskManager::flagHasBeenOpened && TutorialStatusId::CanRunTaskMissions();
}

engine::Routine UI_ZaredoZadedScreen::OpenTaskPanelLater() {
    co_await engine::Seconds(0.8f);
    // The player may have gone elsewhere during the delay, and the panel would then appear over
    // another screen.
    if (isOpen()) UI_SystemManager::Instance().Open(Panel::TASK_PANEL);
}

// --- Places ---

void UI_ZaredoZadedScreen::OpenRooms(RoomsSearchType searchType) {
    // Set before the panel opens, so that it starts with the requested kind of rooms and not with
    // those of the last search.
    _chooseArea->SetSearchType(searchType, "");
    UI_SystemManager::Instance().Open(Panel::CHOOSE_AREA);
}

void UI_ZaredoZadedScreen::OnClickMyAreas() {
    OpenRooms(RoomsSearchType::MINE);
    // Raised after the request to open the rooms, so that a guide which reacts to the press
    // doesn't act ahead of it. The other place buttons keep the same order.
    OnZaredoZadedButtonClicked.Invoke(ZaredoZadedButtons::MY_ROOMS);
}

void UI_ZaredoZadedScreen::OnClickNeightbours() {
    OpenRooms(RoomsSearchType::NEIGHBOURS);
    OnZaredoZadedButtonClicked.Invoke(ZaredoZadedButtons::NEIGHBOURS);
}

void UI_ZaredoZadedScreen::OnClickBoulevard() {
    OpenRooms(RoomsSearchType::PUBLIC);
    OnZaredoZadedButtonClicked.Invoke(ZaredoZadedButtons::BOULEVARD);
}

void UI_ZaredoZadedScreen::OnClickJoinPark() {
    authFlowCallBack->GoToRoomPark();
    OnZaredoZadedButtonClicked.Invoke(ZaredoZadedButtons::PARK);
}

void UI_ZaredoZadedScreen::OnClickJoinForest() {
    authFlowCallBack->GoToRoomForest();
    OnZaredoZadedButtonClicked.Invoke(ZaredoZadedButtons::FOREST);
}

// Rooms picked in the chooser and those reported by the new-room button both arrive here.
void UI_ZaredoZadedScreen::OnGoToRoom(const RoomInformation& roomInformation) {
    authFlowCallBack->GoToRoom(roomInformation);
}

// --- Panels ---

void UI_ZaredoZadedScreen::OnClickChangeSkin() {
    // The hub itself stays open beneath the wardrobe, with its figure and navigation hidden until
    // OnAvatarCustomizationClose() shows them again.
    HideScreen();
    UI_AvatarCustomizationManager::SetAvatarCustomizationPanelState(
        AvatarCustomizationPanelState::CHANGE_SKIN);
    UI_SystemManager::Instance().Open(Panel::AVATAR_CUSTOMIZATION);
    OnZaredoZadedButtonClicked.Invoke(ZaredoZadedButtons::CHG_CLOTHES);
}

void UI_ZaredoZadedScreen::OnAvatarCustomizationClose(Qelm_UI_AbstractElement&) {
    // Close() also closes the wardrobe, and the figure must not be rebuilt for a hub that is being
    // left.
    if (isOpen()) ShowScreen();
}

// Updates the hub's figure if the player left the wardrobe before the server answered.
void UI_ZaredoZadedScreen::OnChangeSkin(const Qelm_AbstractIncomingTrama&) {
    // While the wardrobe is open, HideScreen() has closed the preview and nothing happens here.
    // ShowScreen() then reads the current skin when the player returns.
    if (_avatarPreview->isOpen()) _avatarPreview->CreateAvatar(GameData::userInformation().skin);
}

void UI_ZaredoZadedScreen::OnClickSettings() {
    UI_SystemManager::Instance().HideMessage();
    UI_SystemManager::Instance().Close(
        Panel::CHOOSE_AREA); // or the back key would close that first
    // Guidance stops while the settings are open. When they close, the handler from OnStarted()
    // calls LeadNewcomer(), which can start it anew.
    TutorialMissionGoManager::DestroyCurrentMission();
    _popUpSettings->Open();
}

void UI_ZaredoZadedScreen::OnLinkAccount() {
    // Otherwise a message from the hub would remain over the next screen.
    UI_SystemManager::Instance().HideMessage();
    GoScreen(ZaredoZadedScreenType::LINK_PROVIDER);
}

void UI_ZaredoZadedScreen::OpenGameRoomPanel() {
    _handTutorialMinigame->SetActive(false);
    // The panel takes its room from this static field, so it must be set before the panel opens.
    UI_GameRoomRankingPanel::gameRoomId = RoomInformation::TileGameRoom;
    UI_SystemManager::Instance().Open(Panel::GAME_ROOM_RANKING);
}

void UI_ZaredoZadedScreen::OnGoToLogin() {
    GoScreen(ZaredoZadedScreenType::LOGIN);
}

void UI_ZaredoZadedScreen::OnGoToZaredoZaded() {
    GoScreen(ZaredoZadedScreenType::ZAREDO_ZADED);
}

// --- Leaving the game ---

bool UI_ZaredoZadedScreen::OnAndroidBackButtonPressed() {
    using Messages = UI_MsgPanelManager;
    auto& panels = UI_SystemManager::Instance();
    // The back key first dismisses an open message, the exit question included. With no message
    // open, a press asks whether to leave.
    if (panels.IsElementOpen(Panel::MSG_PANEL)) {
        panels.HideMessage();
        return true;
    }
    Messages::SetDualButtonsType(
        Text("generic.label.ok"), Text("generic.label.no"), Text("label.sureWantToExitGame"),
        Messages::AnchorPanel::MIDDLE_CENTER, true, {this, &UI_ZaredoZadedScreen::ExitGame});
    panels.Open(Panel::MSG_PANEL);
    return true;
}

void UI_ZaredoZadedScreen::ExitGame(UI_MsgPanelManager::BUTTON_RESULT result) {
    // Only an explicit agreement quits; with any other result the player stays in the hub.
    if (result == UI_MsgPanelManager::BUTTON_RESULT::AGREE) return world().Quit();
    engine::Log("DISCARD");
}
