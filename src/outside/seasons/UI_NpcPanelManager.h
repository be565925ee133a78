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

// What the panel is opened with.
struct UI_NpcPanelParameters {
    SeasonalEventId seasonalEventId = SeasonalEventId::NONE;
    int stationId = 0; // which of the event's offers; all but the first are special ones
    engine::Callback<void()> callBackClose;
};

// What a season's trader offers: a prize for so many of the things that are collected. Who has too
// few is told so. The trader himself hears the server's answer, and closes the panel in the end.
class UI_NpcPanelManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::NPC_PANEL; }

    void OnButtonMouseDown(); // the trade
    void HideLoader();
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnClose() override;

private:
    struct Offer;

    std::string Text(const char* end) const;                            // of this event
    const std::vector<StructItemData>* Price(const char* caller) const; // null, and a log line
    void CanNotMakeDeal();
    void ShowLoader(bool shown);

    engine::Ref<engine::Label> _txtDescription, _txtBtnAction;
    engine::Ref<engine::Button> _button, _closeButton;
    engine::Ref<engine::SceneObject> _loader;
    UI_NpcPanelParameters _npcPanelParameters;
    const Offer* _offer = nullptr; // null: the event has no trader
};
