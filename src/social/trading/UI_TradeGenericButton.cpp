/*
 * Draws one trade step in the look its owner chooses and reports a press. Show sets everything
 * that differs between the looks, so they may follow each other in any order, and OnUpdate adds
 * only the blinking. A press moves the button to the waiting look, and the owner must call Show to
 * bring it out again.
 */
#include "social/trading/UI_TradeGenericButton.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Shape.h"

#include <cmath>

ENGINE_COMPONENT(UI_TradeGenericButton);

void UI_TradeGenericButton::Fields(engine::FieldList& f) {
    f("_button", _button)("_imgBackground", _imgBackground)("_imgIcon", _imgIcon);
    f("_txtTitle", _txtTitle)("_title", _title);
    f("_sprStep", _sprStep)("_sprTimer", _sprTimer)("_sprCancel", _sprCancel);
}

void UI_TradeGenericButton::OnCreated() {
    _button->Clicked += {this, &UI_TradeGenericButton::OnClick};
}

void UI_TradeGenericButton::OnClick() {
    // Waiting comes before the event: the button can no longer be pressed when listeners run, and
    // a look that a listener chooses is not overwritten.
    Show(Look::WAITING);
    OnButtonClick.Invoke();
}

void UI_TradeGenericButton::Show(Look look) {
    const auto styleOf = [](Look look) {
        switch (look) {
        case Look::READY:
            return "buttonConfirm";
        case Look::WAITING:
            return "tradeWaiting";
        case Look::CONFIRMED:
            return "tradeConfirmed";
        case Look::CANCELLED:
            break;
        }
        return "tradeCancelled";
    };
    const bool isCancelled = look == Look::CANCELLED;
    object().SetActive(true);
    _button->SetInteractable(look == Look::READY);
    _imgBackground->SetStyle(styleOf(look));
    _isTimer = look == Look::WAITING;
    _imgIcon->SetSprite(_isTimer ? _sprTimer : isCancelled ? _sprCancel : _sprStep);
    // The blinking may have left the icon hidden, and outside the waiting look OnUpdate would not
    // bring it back.
    _imgIcon->object().SetActive(true);
    _txtTitle->SetStyle(isCancelled ? "badge" : "buttonSmall"); // badge: white on red
    Qelm_Language::SetTextByKey(*_txtTitle, isCancelled ? "label.cancel" : _title);
}

void UI_TradeGenericButton::OnUpdate() {
    if (!_isTimer) return;
    constexpr float Period = 0.83f, Shown = 0.47f;
    // The remainder keeps the time below 0.83: 0.80 plus a frame of 0.05 gives 0.85 and wraps to
    // 0.02, which is below 0.47, so the icon comes on again.
    _blink = std::fmod(_blink + world().deltaTime(), Period);
    _imgIcon->object().SetActive(_blink < Shown);
}
