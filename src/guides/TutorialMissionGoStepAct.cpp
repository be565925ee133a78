/*
 * Builds and runs the steps in which the player does something himself: sending from the avatar's
 * bar, rating the room, buying or crafting. Make looks the step up in a table that pairs its panel
 * with the function that begins it. That function aims the hand and subscribes to the events that
 * tell how the player gets on: server messages, tabs, panels or the chat's result. The handlers
 * then call Complete, Retry or Fail, except that a purchase is completed by other code.
 */
#include "guides/TutorialMissionGoStepAct.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "guides/Presenter.h"
#include "guides/RoomPanels.h"
#include "protocol/avatar/Actions.h"
#include "protocol/store/Purchases.h"
#include "rooms/hud/UI_ButtonHeart.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "social/UI_AvatarAnimationManager.h"
#include "store/UI_CatalogPreviewCraftPanel.h"
#include "store/UI_CatalogPreviewObjectBuyPanel.h"
#include "store/UI_CatalogPreviewObjectManager.h"

#include <algorithm>
#include <map>

using StepAct = TutorialMissionGoStepAct;
using enum UI_ElementType;

std::unique_ptr<TutorialMissionGoAbstractStep> StepAct::Make(TutorialMissionStepsId step) {
    using enum TutorialMissionStepsId;
    struct Row {
        UI_ElementType ownPanel;
        Begin begin;
    };
    // The table is static and shared by all steps, so its functions capture nothing and get the
    // step as their argument.
    static const std::map<TutorialMissionStepsId, Row> rows = {
        {SEND_EMOJI,
         {AVATAR_PANEL,
          [](StepAct& s) {
              s.Send<IncomingUserSetEmoji>(*RoomPanels::actionBar().GetEmojisManager(), 1);
          }}},
        {SEND_ANIMATIONS,
         {AVATAR_PANEL,
          [](StepAct& s) {
              s.Send<IncomingUserPlayAnimation>(*RoomPanels::actionBar().GetAnimationManager(), 1);
          }}},
        {SEND_CHAT,
         {AVATAR_PANEL,
          [](StepAct& s) {
              s.Send<IncomingUserChatMsg>(*RoomPanels::actionBar().GetChatManager(), 2);
          }}},
        {SEND_OPEN_CHAT, {AVATAR_PANEL, [](StepAct& s) { s.Type(); }}},
        {RATE_ROOM,
         {MSG_PANEL,
          [](StepAct& s) {
              // RateRoom fails if the pop-up isn't open, so it is given a moment to appear.
              engine::CallLater(s, 0.5f, {&s, &StepAct::RateRoom});
          }}},
        {BUY_ITEM, {CATALOG, [](StepAct& s) { s.Buy(); }}},
        {CRAFT_ITEM, {CATALOG_WORKSHOP, [](StepAct& s) { s.Craft(); }}},
    };
    const auto row = rows.find(step);
    // A step without a row gives null, so the caller must test the result.
    if (row == rows.end()) return nullptr;
    return std::unique_ptr<StepAct>(new StepAct(row->second.ownPanel, row->second.begin));
}

// --- The avatar ---

// Points at the button with the index `button`. Not every player has all the buttons: if it is
// missing, points at the next one.
template<class Echo>
void StepAct::Send(UI_AvatarAnimationManager& fan, int button) {
    Qelm_Multiuser::Instance().Suscribe(Echo::Id, {this, &StepAct::OnEcho<Echo>});
    const auto& buttons = fan.GetArrayButtons();
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        // Wraps round: with five buttons and a start at 3, the order is 3, 4, 0, 1, 2. Null and
        // inactive buttons are passed over; if no other is left, the hand isn't aimed.
        engine::Button* each = buttons[(i + button) % buttons.size()];
        if (!each || !each->object().activeSelf()) continue;
        return PointAt([this, fan = engine::Ref(&fan), each = engine::Ref(each)]() -> Way {
            // This runs at each turn of Follow, so a fan that closes is noticed soon. There is no
            // return here: a place is still given for this turn.
            if (!fan->IsOpen()) Retry();
            return {{&each->object()}, {}};
        });
    }
}

template<class Echo>
void StepAct::OnEcho(const Qelm_AbstractIncomingTrama& trama) {
    const auto* echo = trama.As<Echo>();
    // Messages about other players must not complete the step, so the user is compared as well as
    // the result.
    const bool isMine = echo && IsPlayer(echo->idUser);
    if (isMine && echo->state() == Qelm_TramaResult::OPERATION_SUCCEED) Complete();
}

// Leads to the chat until a line has been sent: an empty or refused one isn't enough.
void StepAct::Type() {
    UI_AvatarManager::OnChatResult += {this, &StepAct::OnChatResult};
    PointAt([]() -> Way {
        const UI_AvatarManager& bar = RoomPanels::actionBar();
        // Two stages, chosen anew at each turn: the chat icon while the chat is closed, then the
        // button inside. If the player closes the chat, the hand goes back to the icon.
        if (!bar.GetChatManager()->IsOpen()) return {{&bar.GetChatsIcon()->object()}, {}};
        return {{bar.object().FindBelow("_btnOpenChat")}, {}};
    });
}

void StepAct::OnChatResult(UI_AvatarManager::CHAT_RESULT result) {
    if (result != UI_AvatarManager::CHAT_RESULT::SENT) return;
    // Empty braces choose the overload for a button, with null: the loop ends, and the hand gets a
    // place without an object.
    PointAt({});
    engine::CallLater(*this, 0.5f, {this, &StepAct::Complete});
}

// --- The room ---

void StepAct::RateRoom() {
    auto& heart = *references().iconHeart->GetComponent<UI_ButtonHeart>();
    if (!heart.IsPopUpOpen()) return Fail();
    heart.OnSendHeart += {this, &StepAct::Complete};
    // Needs its own subscription, because the base class doesn't watch MSG_PANEL.
    Qelm_UI_AbstractElement::SuscribeCloseUIElement({this, &StepAct::OnMessageClosed}, MSG_PANEL);
    auto* message = UI_SystemManager::Instance().GetElementByElementType(MSG_PANEL);
    // The cast relies on the element registered as MSG_PANEL being a UI_MsgPanelManager.
    PointAt(static_cast<UI_MsgPanelManager*>(message)->GetBtnAgree());
}

// --- The store ---

void StepAct::StayInTab(ItemType tab) {
    // Kept as a number, since the tab manager reports the selected tab as an int for OnTab to
    // compare.
    _tab = static_cast<int>(tab);
    RoomPanels::store().GetTabManager().OnTabSelected += {this, &StepAct::OnTab};
}
void StepAct::OnTab(int tab) {
    if (tab != _tab) Retry();
}

// The hand only points; other code ends the guide when the server has confirmed the purchase. If
// the chosen object is too dear, the hand points at another one, and the panel offers more coins.
void StepAct::Buy() {
    StayInTab(ItemType::OBJECT);
    const engine::Ref preview(&RoomPanels::store().GetPreviewObject());
    // Used both at the start and at the end of the step. By the end the preview may be gone, so
    // the Ref is tested before the flag is changed and the preview updated.
    const auto showGetCredits = [preview](bool shows) {
        if (!preview) return;
        preview->GetBuyPanel().canShowGetCredits = shows;
        preview->UpdatePreviewObject();
    };
    // The old value is captured before the next statement changes the flag. In the other order,
    // the end of the step would always restore true.
    AtEnd([showGetCredits, before = preview->GetBuyPanel().canShowGetCredits] {
        showGetCredits(before);
    });
    showGetCredits(true);
    // The base class already answers a closed store with Retry; this second handler adds the case
    // in which the player isn't led back.
    Qelm_UI_AbstractElement::SuscribeCloseUIElement({this, &StepAct::OnStoreClosed}, CATALOG);
    PointAt([]() -> Way { return {{FindWhatCanBeBought()}, {}}; });
}

static bool CanPay(const AbstractCatalogItem* item) {
    // Coins are counted in the item's own currency, and the exact price is enough: 50 coins pay
    // for an item at 50.
    const int coins = GameData::userInformation().GetCoinsByCurrency(item->currencyType);
    return item->activeInCatalog && item->enable && coins >= item->GetCurrentPrice();
}

// If the player can't afford anything, he isn't led back: other missions bring coins. Only objects
// for silver are considered, since those for gold are too far down the list.
void StepAct::OnStoreClosed(Qelm_UI_AbstractElement&) {
    const auto isForHim = [](const AbstractCatalogItem* item) {
        return item->currencyType == CurrencySilver && CanPay(item);
    };
    if (std::ranges::none_of(GameData::objectCatalog().rows(), isForHim)) Fail();
}

engine::SceneObject* StepAct::FindWhatCanBeBought() {
    const auto& store = RoomPanels::store();
    const engine::Button& buy = store.GetPreviewObject().GetBuyPanel().GetButtonBuy();
    // As long as the buy button can be pressed, it comes before any card. Otherwise the first
    // affordable card in view is taken, or null if there is none.
    if (buy.object().isActive() && buy.interactable()) return &buy.object();
    return FindCard(*store.GetCatalog(ItemType::OBJECT),
                    [](const UI_CatalogCardController& card) { return CanPay(card.itemData()); });
}

void StepAct::Craft() {
    StayInTab(ItemType::COMPONENT);
    Qelm_Multiuser::Instance().Suscribe(IncomingCraftItem::Id, {this, &StepAct::OnCrafted});
    PointAt([]() -> Way { return {{FindWhatCanBeCrafted()}, {}}; });
    // Checked once, not at each turn as the hand's target is.
    engine::CallLater(*this, 0.8f, {this, &StepAct::ControlCraft});
}

// If the player can't make what he has chosen, points at the first thing that he can make.
engine::SceneObject* StepAct::FindWhatCanBeCrafted() {
    const UI_CatalogPreviewCraftPanel& preview =
        RoomPanels::store().GetPreviewObject().GetCraftPanel();
    // The preview's button comes first if the chosen item can be made; cards are searched only
    // when it can't.
    if (preview.canCraft()) return &preview.GetButtonBuy().object();
    return FindCard(RoomPanels::workshop(), [](const UI_CatalogCardController& card) {
        // The cast relies on the workshop's cards holding formulas. `enable` is asked of the
        // object to be made, not of the formula.
        const auto& formula = static_cast<const CraftFormulaCatalogItem&>(*card.itemData());
        return formula.objCat->enable && formula.hasComponentsToCraft;
    });
}

void StepAct::OnCrafted(const Qelm_AbstractIncomingTrama& trama) {
    // Any successful craft completes the step, whichever item the hand was pointing at.
    if (trama.state() == Qelm_TramaResult::OPERATION_SUCCEED) Complete();
}

// Without energy the player is shown how to get some, which ends the guide.
void StepAct::ControlCraft() {
    const CraftFormulaCatalogItem* formula = RoomPanels::workshop().GetCraftFormulaCatalogItem();
    const auto& energyFor = GameData::configWithClient();
    // Without a chosen formula, energy isn't checked. Having just enough passes: 10 for a cost of
    // 10.
    if (formula && GameData::userInformation().energy <
                       energyFor.GetEnergyRequiredToCraftItem(*formula->objCat)) {
        UI_SystemManager::Instance().Open(ENERGY_PANEL);
        return;
    }
    // Something can still be made, so the guide goes on and the hand keeps looking for it.
    if (GameData::craftFormulaCatalog().IsAnyItemAvailableToCraft()) return;
    // Fail comes before the store is closed, since closing the step's own panel would otherwise
    // call Retry. What follows uses only static functions, not the step.
    Fail();
    RoomPanels::store().Close();
    Presenter::Note("tutorialGo.errorMsg.notEnoughComonentsToCraft", {},
                    Presenter::Anchor::UPPER_LEFT);
}
