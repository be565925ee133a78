/*
 * Runs the screen of the progression track, which opens and is refilled behind a curtain of
 * leaves. When it opens for a new level, the presentation passes from hand to hand:
 * OpenWithParameters marks the step, its card opens the lock and calls ShowReward, and GoOn starts
 * EndLevelUp, which ticks the card, moves the list on and ends in a message or in Leave.
 * _tramaAddExperience holds the prize until someone takes it, and the player's controls are held
 * meanwhile.
 */
#include "progression/track/UI_ZarvelTrackManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/bags/ZarvelTrackBag.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Button.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "progression/track/UI_LeavesEffectManager.h"
#include "progression/track/UI_ZarvelTrackCardController.h"
#include "protocol/user/GivePrize.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"

ENGINE_COMPONENT(UI_ZarvelTrackManager);

using Message = UI_MsgPanelManager;

namespace {

// The text that explains what the step unlocks; empty if there is none, as for most steps that
// unlock a level of the store.
std::string MessageFor(const ZarvelTrackCatalogItem& step) {
    constexpr std::pair<ZarvelTrackType, std::string_view> Rights[] = {
        {ZarvelTrackType::UNLOCK_WALLS_COLORS_PARTS, "label.wallColorPartsUnlocked"},
        {ZarvelTrackType::UNLOCK_WALL_SOCLES, "label.wallSoclesUnlocked"},
        {ZarvelTrackType::UNLOCK_WALL_STICKERS, "label.wallStickersUnlocked"},
        {ZarvelTrackType::UNLOCK_WALL_STICKERS_PARTS, "label.wallStickersPartsUnlocked"},
    };
    struct StoreLevel {
        RewardType reward;
        int level;
        std::string_view text;
    };
    constexpr StoreLevel StoreLevels[] = {
        {RewardType::OBJECT_LEVEL, 2, "label.unlockedLevelForItems"},
        {RewardType::COLOR_LEVEL, 2, "label.unlockedLevelForColors"},
        {RewardType::STICKER_LEVEL, 2, "label.unlockedLevelForStickers"},
        {RewardType::TEXTURE_LEVEL, 2, "label.unlockedLevelForPatterns"},
        {RewardType::TEXTURE_LEVEL, 4, "label.msgYouCanCustomizePaintings"},
    };
    // These steps are recognised by their type alone, whatever their reward or level.
    for (const auto& [type, text] : Rights) {
        if (type == step.zarvelTrackType) return Qelm_Language::GetTextByKey(text);
    }
    // Here reward and level must both match. TEXTURE_LEVEL has a text for level 2 and another for
    // level 4; level 3 falls through to the empty string.
    for (const auto& [reward, level, text] : StoreLevels) {
        if (reward == step.rewardType && level == step.levelToUnlock)
            return Qelm_Format(Qelm_Language::GetTextByKey(text), {std::to_string(level)});
    }
    return {};
}

// A player who has all that the step gives gets coins instead.
RewardType RewardOf(const ZarvelTrackCatalogItem& step, const PrizeBundleData& prize) {
    // Coins count as the replacement only if the prize has no bag items. An item that comes with
    // coins keeps the step's own reward type.
    const auto brings = [&prize](UserStatistic coins) {
        const auto& numbers = prize.listUserStatisticInformation;
        return prize.listBagItems.empty() &&
               UserStatisticInformation::GetVariationById(coins, numbers) > 0;
    };
    if (brings(UserStatistic::COINS)) return RewardType::GOLD;
    if (brings(UserStatistic::SILVER_COINS)) return RewardType::SILVER;
    return step.rewardType;
}

void ShowPresenter(std::string_view pose) {
    // There may be no room, or one without its references; the picture is made visible all the
    // same.
    const CurrentRoom* room = CurrentRoom::Instance();
    if (room && room->GetRoomUIReferences())
        room->GetRoomUIReferences()->SetPresenterAnimation(pose);
    Message::SetRawImageVisible(true);
}

} // namespace

void UI_ZarvelTrackManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_btnClose", _btnClose)("_btnHelp", _btnHelp);
    f("_leavesEffectManager", _leavesEffectManager)("_zarvelTrackCardPool", _zarvelTrackCardPool);
}

void UI_ZarvelTrackManager::OnCreated() {
    Qelm_UI_AbstractUIElementWithScroll::OnCreated();
    Qelm_AndroidBackButtonManager::Instance().Suscribe(this,
                                                       Qelm_AndroidBackButtonManager::LAYER_0);
    _leavesEffectManager->OnEffectInComplete += {this, &UI_ZarvelTrackManager::OnEffectInComplete};
    _leavesEffectManager->OnEffectOutComplete +=
        {this, &UI_ZarvelTrackManager::OnEffectOutComplete};
    _btnClose->Clicked += {this, &UI_ZarvelTrackManager::Close};
    _btnHelp->Clicked += {this, &UI_ZarvelTrackManager::OnBtnHelpPressed};
}

// --- Open and closed ---

void UI_ZarvelTrackManager::OpenWithParameters(std::any parameters) {
    // This has to come first: it takes the previous prize out of _tramaAddExperience, which is
    // overwritten below.
    EndLevelBefore();
    const int level = GameData::userInformation().level;
    // The pointer form of any_cast gives null, and doesn't throw, when the parameters are empty or
    // of another type. The screen then opens as a plain list.
    const auto* added = std::any_cast<IncomingAddExperience>(&parameters);
    const Step reached = added ? GameData::zarvelTrackBag().GetElementByLevel(level) : nullptr;
    // Stays -1 if no level was reached; OnClose passes it on to the listeners.
    _idReached = -1;
    // The unlock animation of an earlier level may have been cut short.
    for (const Step& step : GetListElements()) {
        ZarvelTrackStatus& status = step->zarvelTrackStatus;
        if (status == ZarvelTrackStatus::SELECTED) status = ZarvelTrackStatus::UNLOCKED;
    }
    if (reached) {
        _tramaAddExperience = *added;
        _idReached = reached->objCat->idItem;
        reached->zarvelTrackStatus = ZarvelTrackStatus::SELECTED;
    }
    // The player can't close or drag the list during the presentation. EndLevelUp and Leave give
    // the controls back.
    HoldPlayer(reached != nullptr);
    UI_RewardPanelAuraManager::StopAnimations();
    _leavesEffectManager->Open();
    _leavesEffectManager->StartEffectIn();
}

void UI_ZarvelTrackManager::OnEffectInComplete() {
    // The leaves cover the screen now, so the change behind them isn't seen. A screen that is
    // already open is just filled again.
    isOpen() ? OnOpen() : Qelm_UI_AbstractUIElementWithScroll::Open();
    _leavesEffectManager->StartEffectOut();
}

void UI_ZarvelTrackManager::OnEffectOutComplete() {
    _leavesEffectManager->Close();
}

void UI_ZarvelTrackManager::OnOpen() {
    CurrentRoom::ShowRoom(false);
    ResetPosition();
    // At level 5 this is 4, or 3 while a prize is waiting. That starts one step earlier, and
    // EndLevelUp later moves the list on by one card.
    ShowObjects(GameData::userInformation().level - (_tramaAddExperience ? 2 : 1));
    _dragBagManager->ResetDirectionRight(); // adds the earlier steps at the left
}

void UI_ZarvelTrackManager::OnClose() {
    CurrentRoom::ShowRoom(true);
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    OnZarvelTrackClose.Invoke(_idReached);
}

bool UI_ZarvelTrackManager::OnAndroidBackButtonPressed() {
    // Read before Close can change it. While the controls are held, the key is still taken but
    // closes nothing.
    const bool coversRoom = isOpen() || _leavesEffectManager->isOpen(); // then the key is handled
    if (isOpen() && _btnClose->interactable()) Close();
    return coversRoom;
}

void UI_ZarvelTrackManager::HoldPlayer(bool hold) {
    _btnClose->SetInteractable(!hold);
    _btnHelp->SetInteractable(!hold);
    _dragBagManager->SetEnable(!hold);
}

// --- The list ---

std::vector<UI_ZarvelTrackManager::Step> UI_ZarvelTrackManager::GetListElements() {
    std::vector<Step> steps;
    for (const auto& item : GameData::zarvelTrackBag().items()) {
        // The cast isn't checked, so the bag must hold only ZarvelTrackBagItem. The pointers are
        // shared with the bag, so a status set through this list changes the player's own step.
        steps.push_back(std::static_pointer_cast<ZarvelTrackBagItem>(item));
    }
    return steps;
}

UI_ZarvelTrackManager::Card& UI_ZarvelTrackManager::GetNewCard() {
    UI_ZarvelTrackCardController& card = _zarvelTrackCardPool->Get();
    card.SetZarvelTrackManager(*this);
    return card;
}

UI_ZarvelTrackCardController* UI_ZarvelTrackManager::GetCardSelected() const {
    for (Card& card : cards()) {
        // The flag is asked and not the status, which Unlock has already changed to UNLOCKED.
        if (card.IsUnlockCard()) return &card;
    }
    return nullptr;
}

// --- A new level ---

// Stops presenting the previous level, if that is still going on. If its reward has not been shown
// yet, the counters run up without that.
void UI_ZarvelTrackManager::EndLevelBefore() {
    // The ending, the opening locks and the closing of the reward panel can each carry the old
    // presentation on. If one were left running, it could take the prize of the next level.
    StopRoutine(_ending);
    for (Card& card : cards()) {
        card.StopUnlocking();
    }
    UnsuscribeCloseUIElement({this, &UI_ZarvelTrackManager::OnRewardPanelClose},
                             UI_ElementType::REWARD_PANEL_AURA);
    // Taking the prize also empties the member, so its numbers are shown once. If ShowReward has
    // had it already, nothing happens here.
    if (const auto unseen = std::exchange(_tramaAddExperience, {}))
        ShowNumbers(unseen->listUserStatisticInformation);
}

void UI_ZarvelTrackManager::ShowReward(const ZarvelTrackBagItem& step) {
    // Needs a waiting prize. OpenWithParameters stores it together with the SELECTED status, and
    // only a card with that status runs the Unlock that leads here.
    PrizeBundleData prize = *std::exchange(_tramaAddExperience, {});
    prize.taskRewardType = RewardOf(*step.objCat, prize);
    auto page = UI_RewardPanelAuraParameters::Of(prize, {});
    // Without anything to show on the panel, the counters run up at once and the ending starts
    // directly.
    if (!page) {
        ShowNumbers(prize.listUserStatisticInformation);
        return GoOn();
    }
    page->title = std::exchange(page->amount, {}); // the text goes above the picture
    page->newLevel = step.objCat->level;
    page->showClaimButton = true;
    // Subscribed before the panel opens, so that its closing can't be missed.
    SuscribeCloseUIElement({this, &UI_ZarvelTrackManager::OnRewardPanelClose},
                           UI_ElementType::REWARD_PANEL_AURA);
    UI_SystemManager::Instance().OpenWithParameters(
        UI_ElementType::REWARD_PANEL_AURA, std::vector<UI_RewardPanelAuraParameters>{*page});
}

void UI_ZarvelTrackManager::GoOn() {
    // Otherwise a later closing of the reward panel would call the handler again.
    UnsuscribeCloseUIElement({this, &UI_ZarvelTrackManager::OnRewardPanelClose},
                             UI_ElementType::REWARD_PANEL_AURA);
    _ending = StartRoutine(EndLevelUp());
}

engine::Routine UI_ZarvelTrackManager::EndLevelUp() {
    co_await engine::Seconds(1);
    // Looked up after the wait, because the cards may have changed. Without the card there is
    // nothing to tick, and Leave also releases the controls.
    UI_ZarvelTrackCardController* const card = GetCardSelected();
    if (!card) co_return Leave();
    // Copied before the list moves, since the card could then be given another step, and the
    // message below is about this one.
    const Step step = card->itemData();
    card->ShowCheckAnimation();
    co_await engine::Seconds(1);
    AudioManager::Instance().Play(AUDIO_CLIPS::ZARVEL_TRACK_SWAP);
    DragOneCardLeft();
    // The list must have come to rest before a message goes over it.
    co_await engine::Until([this] { return !_dragBagManager->GetFlagControlElasticity(); });
    co_await engine::Seconds(0.2f);

    const std::string message = MessageFor(*step->objCat);
    // Below level 3 the introduction replaces the step's own message. A step that opens
    // OBJECT_LEVEL 2 at level 2 shows the level-up text, then the help, and then leaves.
    if (GameData::userInformation().level < 3) {
        ShowMessageFirstLevelUp();
    } else if (message.empty()) {
        Leave();
    } else {
        ShowMessage(message, {this, &UI_ZarvelTrackManager::Leave});
    }
    HoldPlayer(false);
}

void UI_ZarvelTrackManager::Leave(Answer) {
    constexpr float TimeCloseFade = 0.8f;
    HoldPlayer(false);
    // The controls are released while a message is still up, so the screen may have been closed
    // before its answer arrives.
    if (!isOpen()) return;
    // The room has to be visible before the fade, as it shows through while the screen disappears.
    CurrentRoom::ShowRoom(true);
    CloseFade(TimeCloseFade);
}

// --- Messages ---

void UI_ZarvelTrackManager::ShowMessage(const std::string& text, Message::ResultCallback whenRead) {
    Message::SetCloseTextButtonType(Qelm_Language::GetTextByKey("generic.label.ok"), text,
                                    Message::AnchorPanel::MIDDLE_CENTER, true, whenRead);
    ShowPresenter("Hurray");
    UI_SystemManager::Instance().ShowMessage();
}

void UI_ZarvelTrackManager::ShowMessageHelp(Message::ResultCallback whenRead) {
    ShowMessage(Qelm_Language::GetTextByKey("zarvelTrack.help"), whenRead);
}

void UI_ZarvelTrackManager::ShowMessageFirstLevelUp() {
    Message::SetNextButtonType(Qelm_Language::GetTextByKey("zarvelTrack.levelUp"), true,
                               Message::AnchorPanel::MIDDLE_CENTER,
                               {this, &UI_ZarvelTrackManager::OnFirstMessageRead});
    ShowPresenter("Presenting");
    UI_SystemManager::Instance().ShowMessage();
}

void UI_ZarvelTrackManager::OnFirstMessageRead(Answer) {
    // Second of the two introductory messages; reading it leads to Leave.
    ShowMessageHelp({this, &UI_ZarvelTrackManager::Leave});
}
