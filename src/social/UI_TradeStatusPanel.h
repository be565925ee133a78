#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

namespace engine {
class Button;
class Label;
} // namespace engine

// Asks before trade offers from other players are switched off, or on again.
class UI_TradeStatusPanel : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void Show();
    void Hide() { object().SetActive(false); }

protected:
    void OnCreated() override;

private:
    void OnButtonOkClicked();

    engine::Ref<engine::Label> _txtTitle;
    engine::Ref<engine::Button> _btnOk, _btnCancel;
};
