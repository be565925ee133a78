#pragma once

#include "data/ItemType.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"

namespace engine {
class Button;
class Label;
} // namespace engine

// How much the player has of what a season brings, over the hub and the rooms. A tap tells what it
// is good for, the button beside it shows who has most. It stays away while the event doesn't run,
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
    int _componentType = -1; // counts this component of the bag in place of the event's ranking
    engine::Ref<engine::Label> _txtAmountRanking;
    engine::Ref<engine::Button> _btnHelp, _btnRanking;
};
