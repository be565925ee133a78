/*
 * Connects a card to its button and runs its fades, in which scale and opacity change together as
 * two tweens. Both fades set their starting values and then hand over to FadeTo, which replaces
 * any tweens still running.
 */
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"

#include "engine/ui/Button.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Groups.h"

using engine::OpacityGroup;

void Qelm_UI_Card::Fields(engine::FieldList& f) {
    f.Optional("button", button);
}

void Qelm_UI_Card::OnCreated() {
    if (!button) button = GetComponent<engine::Button>();
    // A card without a button gets no presses, but can still fade.
    if (!button) return;
    button->Pressed += {this, &Qelm_UI_Card::MouseDown};
    button->Released += {this, &Qelm_UI_Card::MouseUp};
}

void Qelm_UI_Card::KillFadeTweens() {
    _tweenerScale.Kill();
    _tweenerAlpha.Kill();
}

void Qelm_UI_Card::ShowWhole() {
    // Tweens left running would go on changing the values set below.
    KillFadeTweens();
    object().SetLocalScale(engine::Vec3(1));
    if (auto* group = GetComponent<OpacityGroup>()) group->SetOpacity(1);
}

void Qelm_UI_Card::FadeIn(float delay, float time) {
    // Set at once, not by the tween, so that the card stays hidden during the delay.
    object().SetLocalScale(engine::Vec3(0));
    if (auto* group = GetComponent<OpacityGroup>()) group->SetOpacity(0);
    FadeTo(1, delay, time, engine::Ease::OutBack);
}

void Qelm_UI_Card::FadeOut(float time) {
    object().SetLocalScale(engine::Vec3(1));
    if (auto* group = GetComponent<OpacityGroup>()) group->SetOpacity(1);
    FadeTo(0, 0, time, engine::Ease::OutCubic);
}

void Qelm_UI_Card::FadeTo(float value, float delay, float time, engine::Ease ease) {
    KillFadeTweens();
    _tweenerScale = engine::ScaleTo(object(), engine::Vec3(value), time);
    _tweenerScale.SetEase(ease).SetDelay(delay);
    auto* group = GetComponent<OpacityGroup>();
    // Without a group only the size changes.
    if (!group) return;
    _tweenerAlpha = engine::FadeTo(*group, value, time);
    _tweenerAlpha.SetEase(ease).SetDelay(delay);
}
