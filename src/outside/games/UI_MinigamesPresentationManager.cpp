/*
 * Fills the panel that offers one minigame and leads on from it. OnOpen reads the chosen type from
 * MinigameManager and sets what stays the same while the panel is open; ShowEnergy then compares
 * the player's energy with the cost and decides which buttons are shown. OnUpdate repeats that
 * comparison, so the panel follows a change of energy without an event. Playing and watching a
 * video both leave through Close, as the close button does.
 */
#include "outside/games/UI_MinigamesPresentationManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AdNetworkManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "business/AdNetworkManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "outside/games/MinigameManager.h"
#include "store/TimeResetManager.h"

ENGINE_COMPONENT(UI_MinigamesPresentationManager);

// Indexed by MINIGAMES_TYPE.
static constexpr struct {
    // The name completes a text key and the icon a sprite name: theForest leads to
    // minigames.gameName.theForest and TaskIcon_GameForest.
    const char *name, *icon;
} Games[] = {{"theForest", "GameForest"},      {"theWindmill", "GameMoline"},
             {"secretTemple", "GameTemple"},   {"birdWhisperer", "CollectBird"},
             {"treeOfLife", "GameTreeOfLife"}, {"lakeFishing", "GameFishing"}};

static std::string Text(const std::string& key) {
    return Qelm_Language::GetTextByKey("minigames." + key);
}

void UI_MinigamesPresentationManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_btnPlay", _btnPlay)("_btnPlayDisable", _btnPlayDisable)("_btnWatchAd", _btnWatchAd);
    f("_btnClose", _btnClose)("_txtTitle", _txtTitle)("_txtDesc", _txtDesc);
    f("_txtAmountEnergy", _txtAmountEnergy)("_txtPlayDisable", _txtPlayDisable);
    f("_txtWatchAd", _txtWatchAd)("_imageIconGame", _imageIconGame);
}

void UI_MinigamesPresentationManager::OnStarted() {
    _btnPlay->Clicked += {this, &UI_MinigamesPresentationManager::PlayMinigame};
    _btnWatchAd->Clicked += {this, &UI_MinigamesPresentationManager::ShowVideoReward};
    _btnClose->Clicked += {this, &UI_MinigamesPresentationManager::Close};
    // Whether a video is ready isn't polled in OnUpdate as the energy is, so this event keeps the
    // button up to date while the panel is open.
    AdNetworkManager::Instance().OnAdNetworkResponse +=
        {this, &UI_MinigamesPresentationManager::OnAdNetworkResponse};
}

void UI_MinigamesPresentationManager::OnAdNetworkResponse(const std::string& event,
                                                          const std::string&,
                                                          const Qelm_AdNetworkCallbackParams&) {
    // The event only says that something changed. The state itself comes from
    // Qelm_AdNetworkManager, which OnOpen and ShowVideoReward ask too.
    if (event == "VIDEO_AD_AVAILABILITY_CHANGED")
        _btnWatchAd->SetInteractable(Qelm_AdNetworkManager::Instance().IsRewardedVideoReady());
}

void UI_MinigamesPresentationManager::OnOpen() {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    OnOpenPanel.Invoke();

    const MINIGAMES_TYPE type = MinigameManager::Instance().GetMinigameType();
    // The enum's value is the index, so a new MINIGAMES_TYPE needs its row at the same position in
    // Games.
    const auto& game = Games[static_cast<int>(type)];
    const int cost = MinigameManager::GetEnergyFromGameId(type);
    _imageIconGame->SetSprite(std::string("TaskIcon_") + game.icon);
    _txtTitle->SetText(Text("gameName." + std::string(game.name)));
    _txtAmountEnergy->SetText(std::to_string(cost));
    _txtPlayDisable->SetText(std::to_string(cost));
    _txtWatchAd->SetText(AdNetworkManager::TextOfVideoButton());
    _btnWatchAd->SetInteractable(Qelm_AdNetworkManager::Instance().IsRewardedVideoReady());
    // HideCloseButton may have hidden it during an earlier opening, and nothing else here shows it
    // again.
    _btnClose->object().SetActive(true);
    ShowEnergy();
}

// The energy may be refilled while the panel is open, and the time until then runs on.
void UI_MinigamesPresentationManager::OnUpdate() {
    if (isOpen()) ShowEnergy();
}

void UI_MinigamesPresentationManager::ShowEnergy() {
    const int cost =
        MinigameManager::GetEnergyFromGameId(MinigameManager::Instance().GetMinigameType());
    // Energy equal to the cost is enough: at a cost of 10, a player with 10 gets _btnPlay, and one
    // with 9 gets _btnPlayDisable and the video button.
    const bool isEnough = GameData::userInformation().energy >= cost;
    _txtDesc->SetText(isEnough ? Text("instructions.label.letsPlay") : NotEnoughEnergy());
    _btnPlay->object().SetActive(isEnough);
    _btnPlayDisable->SetActive(!isEnough);
    _btnWatchAd->object().SetActive(!isEnough);
}

// Puts the time until the reset below the message, after a blank line. If the time comes back as
// an empty string, a text that promises the refill soon takes its place.
std::string UI_MinigamesPresentationManager::NotEnoughEnergy() {
    const std::string refill = "instructions.timeToRefillEnergy";
    const std::string time = Qelm_Utils::InsertRemainingTimeString(
        {Text(refill + "Hour"), Text(refill + "Hours"), Text(refill + "Minute"),
         Text(refill + "Minutes")},
        TimeResetManager::Instance().GetTimeSpanToResetTime());
    return Text("instructions.notEnoughEnergy") + "\n\n" +
           (time.empty() ? Text("instructions.refillEnergySoon") : time);
}

// OnClosePanel is invoked after the base class has been told to close, whichever button led here.
void UI_MinigamesPresentationManager::Close() {
    Qelm_UI_AbstractElement::Close();
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    OnClosePanel.Invoke();
}

void UI_MinigamesPresentationManager::ShowVideoReward() {
    // The video may have become unavailable since the button was last set. The panel then stays
    // open.
    if (!Qelm_AdNetworkManager::Instance().IsRewardedVideoReady()) return;
    // Keeps a second tap from asking for another video. OnOpen or the next change of availability
    // sets the button again.
    _btnWatchAd->SetInteractable(false);
    AdNetworkManager::Instance().ShowVideoReward("MINIGAME_PANEL");
    Close();
}

// Closes first, so OnClosePanel has been invoked before the next panel opens. The energy isn't
// compared here: ShowEnergy hides _btnPlay while there is too little.
void UI_MinigamesPresentationManager::PlayMinigame() {
    Close();
    UI_SystemManager::Instance().Open(UI_ElementType::MINI_GAMES_PANEL);
}

void UI_MinigamesPresentationManager::HideCloseButton() {
    _btnClose->object().SetActive(false);
}
