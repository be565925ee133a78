#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

class UI_BankBundleManager;

namespace engine {
class Button;
class Label;
} // namespace engine

// Says that a pack of silver costs more gold than the player has, and leads to the packs of gold.
class UI_BankPanelNoGold : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::PANEL_NO_GOLD; }

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    void ShowGoldPanel();

    engine::Ref<engine::Label> _txtTitle, _txtButton;
    engine::Ref<engine::Button> _btnGetMore, _btnClose;
    engine::Ref<UI_BankBundleManager> _bankBundleManager;
};
