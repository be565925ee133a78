#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "social/trading/TradeManager.h"

class UI_TradeBagObjectManager;
class UI_TradeInternalChat;
class UI_UserTradeSection;

namespace engine {
class Button;
}

// The player's trade with another player: what both offer, the player's bag to choose from, and a
// chat. It opens by itself when a trade begins; closing it cancels the trade.
class UI_TradingPanel : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::TRADE_PANEL; }
    bool ForceClose() const override { return true; }
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnCreated() override;
    void OnOpen() override;
    void OnClose() override;

private:
    using Trade = TradeManager::Trade;

    void OnCurrenRoomReady();
    void OnOpenTradePanel(const Trade& trade);
    void OnErrorAskingNewTrade(int errorId);
    void OnAddTradeItem(const OfferedItem& added);
    void OnDeleteTradeItem(const WithdrawnItem& removed);
    void OnStepConfirmation(const ConfirmedStep& step);
    void OnStepRefused();
    void OnAddInternalChat(const HeardTradeChatLine& line);
    void OnCancelTrade(int tradeIdInstance);
    void OnTradeComplete(const CompletedTrade& complete);

    void AddItemFromBag(const AbstractBagItem& item);
    void Refresh();
    bool Shows(int tradeIdInstance) const {
        return _tradeController && _tradeController->tradeIdInstance == tradeIdInstance;
    }
    engine::Routine EndTrade(BagItems received);

    engine::Ref<UI_UserTradeSection> _userTradeSection1, _userTradeSection2; // 1: the player's own
    engine::Ref<UI_TradeBagObjectManager> _tradeBagObjectManager;
    engine::Ref<UI_TradeInternalChat> _tradeInternalChat;
    engine::Ref<engine::Button> _btnClose;

    Trade _tradeController; // null while closed
    engine::RoutineHandle _ending;
};
