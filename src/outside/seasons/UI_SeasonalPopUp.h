#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string>

namespace engine {
class Button;
}

// What a season's event is about. Each event has one, which differs in what the file says.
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
