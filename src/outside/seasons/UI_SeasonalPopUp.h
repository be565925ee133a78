/*
 * Declares a help panel that takes its element type and its analytics event from fields, so that a
 * further season needs another layout but no further class.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string>

namespace engine {
class Button;
}

// Explains a season's event. Each event has its own panel, in
// content/panels/outside/SeasonalHelp.xml.
class UI_SeasonalPopUp final : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return _elementType; }
    bool ForceClose() const override { return true; }

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    UI_ElementType _elementType = UI_ElementType::NONE;
    std::string _analyticsEvent;
    engine::Ref<engine::Button> _btnClose;
};
