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

// One player's side of a trade: who it is, what is offered, and the two steps. The player's own
// side also asks the server for what is tapped there.
class UI_UserTradeSection : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void SetUpSection(std::shared_ptr<TradeController> trade);
    void Refresh();  // the trade has changed
    void AskAgain(); // the server has refused the last step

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
    bool _isMainPanel = false;                                     // the player's own

    std::shared_ptr<TradeController> _trade;
    int _stepsSent = 0; // the server has been asked for these
};
