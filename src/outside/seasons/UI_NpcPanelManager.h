#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/ItemType.h"
#include "data/StructItemData.h"

#include <string>
#include <vector>

namespace engine {
class Button;
class Label;
} // namespace engine

struct UI_NpcPanelParameters {
    SeasonalEventId seasonalEventId = SeasonalEventId::NONE;
    int stationId = 0; // index of the event's offer; all but 0 are premium offers
    engine::Callback<void()> callBackClose;
};

// Shows what a season's trader offers: a prize for a number of collected items. A player who has
// too few is told so. SeasonalNpcController gets the server's answer, and closes the panel.
class UI_NpcPanelManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::NPC_PANEL; }

    void OnButtonMouseDown(); // asks the server for the trade
    void HideLoader();
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnClose() override;

private:
    struct Offer;

    // The event's text whose key ends with `end`.
    std::string Text(const char* end) const;
    // What the offer costs. Null if that is unknown, which is logged with the caller's name.
    const std::vector<StructItemData>* Price(const char* caller) const;
    void CanNotMakeDeal();
    void ShowLoader(bool shown);

    engine::Ref<engine::Label> _txtDescription, _txtBtnAction;
    engine::Ref<engine::Button> _button, _closeButton;
    engine::Ref<engine::SceneObject> _loader;
    UI_NpcPanelParameters _npcPanelParameters;
    const Offer* _offer = nullptr; // null: the event has no trader
};
