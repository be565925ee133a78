/*
 * Shows what a finished minigame has won and lets the items fly into the bag. Opening tells the
 * server which game it was and shows a loader; the answer either closes the panel or fills it with
 * pooled cards and the collect button. Collecting starts the flight and closes the panel after it.
 * The cards stay in _rewardedItemsArray until the next opening, where they go back to the pool.
 */
#include "outside/games/UI_MinigamesManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/RewardType.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "outside/games/MinigameManager.h"
#include "outside/games/UI_MinigamesItemController.h"
#include "protocol/outside/Stations.h"

#include <algorithm>

ENGINE_COMPONENT(UI_MinigamesManager);

static constexpr int IconsOfAKind = 10;                           // for each kind of component
static constexpr float SecondsToFly = 1, SecondsForTheBag = 0.5f; // items fly, the bag's icon grows

void UI_MinigamesManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_loadingPanel", _loadingPanel)("_containerComponets", _containerComponets);
    f("_itemControllerPool", _itemControllerPool)("_btnCollect", _btnCollect);
    f("_btnClose", _btnClose)("_txtTitlePanel", _txtTitlePanel)("_txtDescPanel", _txtDescPanel);
}

void UI_MinigamesManager::OnStarted() {
    _btnCollect->Clicked += {this, &UI_MinigamesManager::Collect};
    _btnClose->Clicked += {this, [this] { CloseFade(0.25f); }};
    Qelm_Multiuser::Instance().Suscribe(this, IncomingOnMiniGameComplete::Id);
    using BackKey = Qelm_AndroidBackButtonManager;
    BackKey::Instance().Suscribe(this, BackKey::LAYER_0);
}

void UI_MinigamesManager::OnOpen() {
    // An earlier CloseFade may have left the panel transparent.
    SetAlpha(1);
    _loadingPanel->SetActive(true);
    _btnCollect->object().SetActive(false);
    _btnClose->object().SetActive(false);
    // Without this the cards of the last game would stand beside the new ones.
    ReturnItems();
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    _txtTitlePanel->SetText(
        Qelm_Language::GetTextByKey("minigames.instructions.label.minigameComplete"));
    _txtDescPanel->SetText(
        Qelm_Language::GetTextByKey("minigames.instructions.label.minigameComingSoon"));
    OnOpenPanel.Invoke();
    // Sent last, since the answer may come at once.
    const int game = static_cast<int>(MinigameManager::Instance().GetMinigameType());
    Qelm_Multiuser::Instance().Send(OutputOnMiniGameComplete({game}));
}

void UI_MinigamesManager::ReturnItems() {
    for (const auto& item : _rewardedItemsArray) {
        if (item) _itemControllerPool->ReturnToPool(*item);
    }
    _rewardedItemsArray.clear();
}

void UI_MinigamesManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    _loadingPanel->SetActive(false);
    const auto* reward = trama.As<IncomingOnMiniGameComplete>();
    // A missing or failed result closes the panel at once, with no analytics event, no items and
    // no OnMinigameComplete.
    if (!reward || reward->state() != Qelm_TramaResult::OPERATION_SUCCEED) return Close();
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_minigame_complete",
                                                  {{"idGame", reward->idGame}});
    ShowItems(reward->listStructItemData);
    OnMinigameComplete.Invoke();
}

void UI_MinigamesManager::ShowItems(const std::vector<StructItemData>& items) {
    // This doesn't depend on the items, so a panel with an empty reward can be left as well.
    _btnCollect->object().SetActive(true);
    for (const StructItemData& item : items) {
        const auto* component = GameData::componentCatalog().GetItem(item.idItem);
        // An id that the catalog doesn't know gets no card, and so doesn't fly either.
        if (!component) continue;
        UI_MinigamesItemController& card = _itemControllerPool->Get();
        card.object().SetParent(_containerComponets);
        card.object().SetActive(true);
        card.SetUp(*component, item.amount);
        _rewardedItemsArray.emplace_back(&card);
    }
}

void UI_MinigamesManager::Collect() {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    // Hiding the button prevents a second collection, and tells OnAndroidBackButtonPressed that
    // the flight has begun.
    _btnCollect->object().SetActive(false);
    auto* flight = dynamic_cast<UI_AnimationRewardManager*>(
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::ANIMATION_REWARD));
    // Without the animation there is nothing to wait for. The reward doesn't depend on it, as this
    // method sends nothing to the server.
    if (!flight) return CloseFade(0.25f);

    UI_AnimationRewardManager::Items items;
    for (const auto& card : _rewardedItemsArray) {
        const auto place = card->GetComponent<engine::RectTransform>()->ScreenRect().Center();
        // An amount of 37 flies as 10 icons, one of 4 as 4; the card's text keeps the full number.
        items.push_back(
            {card->objCat()->namePrefab, place, std::min(card->amount(), IconsOfAKind)});
    }
    flight->ResetValues();
    const float total = flight->GetTotalTime(items, SecondsToFly);
    flight->StartAnimation(static_cast<int>(RewardType::COMPONENTS), *flight->GetIconBag(), items,
                           {.soundDelay = 0.6f, .time = SecondsToFly});
    flight->ShowIconBagWithScale(SecondsForTheBag);
    flight->HideIconBagWithScale(total, SecondsForTheBag);
    // The panel has to outlast the flight: with a total of 2 seconds, the fade starts at 2.25 and
    // ends at 2.5.
    engine::CallLater(*this, total + 0.25f, {this, [this] { CloseFade(0.25f); }});
}

bool UI_MinigamesManager::OnAndroidBackButtonPressed() {
    // While the loader is shown there is nothing to collect yet, so the key is left alone until
    // the server has answered.
    if (!isOpen() || _loadingPanel->activeSelf()) return false;
    if (_btnCollect->object().isActive()) Collect(); // otherwise the items are flying already
    return true;
}

void UI_MinigamesManager::CloseFade(float time) {
    Qelm_UI_AbstractElement::CloseFade(time);
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    // Listeners are told as the fade starts, not when it has ended.
    OnClosePanel.Invoke();
}
