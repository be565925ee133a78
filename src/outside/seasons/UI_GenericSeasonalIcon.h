#pragma once

#include "data/ItemType.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"

namespace engine {
class Button;
class Label;
} // namespace engine

// Shows, in the hub and in rooms, how much the player has collected in a season. A tap explains the
// season's event, and the button beside it opens the ranking. Hidden while the event doesn't run,
// and in games.
class UI_GenericSeasonalIcon : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnEnabled() override { UpdateTextAmount(); } // somebody else may have signed in
    void OnStarted() override;

private:
    bool CanBeSeen() const;
    void UpdateTextAmount();
    void OnButtonClick();
    void OnButtonClickOpenRanking();

    SeasonalEventId _seasonalEventId = SeasonalEventId::NONE;
    // If set, the icon shows how many of this component the bag has, not the ranking score.
    int _componentType = -1;
    engine::Ref<engine::Label> _txtAmountRanking;
    engine::Ref<engine::Button> _btnHelp, _btnRanking;
};
