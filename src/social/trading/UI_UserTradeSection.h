#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "social/trading/TradeController.h"

#include <vector>

class ObjectBagItem;
class UI_AvatarSnapshot;
class UI_TradeCard;
class UI_TradeGenericButton;

namespace engine {
class Label;
}

// One player's side of a trade: who it is, what is offered, and the two steps. On the player's own
// side, taps become requests to the server.
class UI_UserTradeSection : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void SetUpSection(std::shared_ptr<TradeController> trade);
    void Refresh();  // call it after each change of the trade
    void AskAgain(); // lets the player repeat a step that was refused

protected:
    void OnCreated() override;

private:
    const UserTradeController& side() const;
    void RefreshButton(int step);

    void DeleteItem(const ObjectBagItem& item);
    void ConfirmOffer() { ConfirmStep(0); }
    void AcceptTrade() { ConfirmStep(1); }
    void ConfirmStep(int step);

    engine::Ref<UI_AvatarSnapshot> _avatarSnapshot;
    engine::Ref<engine::Label> _txtName;
    std::vector<engine::Ref<UI_TradeCard>> _listTradeCards;
    std::vector<engine::Ref<UI_TradeGenericButton>> _buttonsTrade; // one for each step
    bool _isMainPanel = false;                                     // true: the player's own side

    std::shared_ptr<TradeController> _trade;
    int _stepsSent = 0;
};
