#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "startup/CollectPendingPrize.h"
#include "startup/UI_AbstractZaredoZadedScreen.h"

#include <memory>

namespace engine {
class Button;
} // namespace engine
class AvatarPreview;
class Qelm_AbstractIncomingTrama;
class UI_AddNewRoomButton;
class UI_LimitedOfferGenericPanelIcon;
class UI_ChooseAreaManager;
class UI_CommonReferences;
enum class RoomsSearchType;
class UI_PopUpSettings;

// What the player has pressed in the hub.
NAMED_ENUM(ZaredoZadedButtons, MY_ROOMS, NEIGHBOURS, PARK, FOREST, BOULEVARD, ADD_ROOM,
           CHG_CLOTHES);

// The hub: the player's figure and the places to go to. Each time it opens it looks for what the
// player should see first (prizes, a leaderboard, tasks, rooms), and opens one of them.
class UI_ZaredoZadedScreen : public UI_AbstractZaredoZadedScreen, public IAndroidBackButton {
public:
    inline static engine::Event<ZaredoZadedButtons> OnZaredoZadedButtonClicked;
    // Raised at the end of every opening, with the number of openings in this process.
    inline static engine::Event<int> OnZaredoZadedRoomReady;

    // Lets the next opening send a new player straight into a room.
    static void ResetFirstTime() { _isFirstTime = true; }
    static void SetCanPlayMusic(bool canPlayMusic) { _canPlayMusic = canPlayMusic; }

    // Hints that tutorials may show; the hub itself never does.
    void OpenHalloweenMessage();
    void OpenSecretCodeMsg(); // tells the player to look for codes in the park
    static bool CanShowParkSecretCode();

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override {
        return UI_ElementType::ZAREDO_ZADED_CHOOSE_SCENE;
    }
    ZaredoZadedScreenType screenType() const override {
        return ZaredoZadedScreenType::ZAREDO_ZADED;
    }
    bool CanManageLostConnection() const override { return true; }
    bool OnAndroidBackButtonPressed() override;

    void Open() override;
    void Close() override;

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    bool JumpToOtherRoom();
    void ShowScreen();
    void HideScreen();
    void ShowButtons(bool visible);
    void PlayMusic();

    void OpenSomePanelDependingState();
    void LeadNewcomer();
    static bool CanShowMinigameTutorial();
    static bool CanShowTaskPanel();
    void ShowMsgMinigameTutorial();
    void Present(std::string_view pose, std::string_view textKey,
                 UI_MsgPanelManager::ResultCallback closed = {});
    engine::Routine PresentLater(float seconds, std::string_view pose, std::string_view textKey);
    engine::Routine OpenTaskPanelLater();
    engine::Routine BlendIn();

    void OpenRooms(RoomsSearchType searchType);
    void OnClickMyAreas();
    void OnClickNeightbours();
    void OnClickJoinPark();
    void OnClickJoinForest();
    void OnClickBoulevard();
    void OnClickChangeSkin();
    void OnClickSettings();
    void OnLinkAccount();
    void OpenGameRoomPanel();
    void OnAvatarCustomizationClose(Qelm_UI_AbstractElement&);
    void OnChangeSkin(const Qelm_AbstractIncomingTrama&);
    void OnGoToLogin();
    void OnGoToZaredoZaded();
    void OnGoToRoom(const RoomInformation& roomInformation);
    void ExitGame(UI_MsgPanelManager::BUTTON_RESULT result);

    static bool _isFirstTime, _hasShownMinigameTutorial, _canPlayMusic,
        _flagParkSecretCodeHasBeenShown;
    static int _zaredoZadedImpresionNumber;

    std::unique_ptr<CollectPendingPrize> _collectPendingPrize;

    engine::Ref<AvatarPreview> _avatarPreview;
    engine::Ref<UI_CommonReferences> _references;
    engine::Ref<engine::Button> _btnHome, _btnNeightbour, _btnPark, _btnForest, _btnPublic;
    engine::Ref<engine::SceneObject> _containerNavigationButtons, _corner, _seasonal;
    engine::Ref<engine::Button> _btnClothes, _btnSettings, _btnGameRoom;
    engine::Ref<engine::SceneObject> _handTutorialMinigame;
    engine::Ref<engine::Button> _connectAccountPanel; // invites guests to link an account
    engine::Ref<UI_AddNewRoomButton> _btnAddNewRoom;
    engine::Ref<UI_LimitedOfferGenericPanelIcon> _btnLimitedOffer;
    engine::Ref<UI_ChooseAreaManager> _chooseArea;
    engine::Ref<UI_PopUpSettings> _popUpSettings;
};
