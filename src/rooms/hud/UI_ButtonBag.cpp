/*
 * Keeps the bag button's pictures in step with the bag panel. The panel's open and close notices
 * and the button's own tap all end in UpdateStatus, which asks the UI system for the state and
 * stores none, so it can be repeated freely.
 */
#include "rooms/hud/UI_ButtonBag.h"

#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "rooms/bag/UI_BagManager.h"

ENGINE_COMPONENT(UI_ButtonBag);

void UI_ButtonBag::Fields(engine::FieldList& f) {
    f("_imgIconBagClose", _imgIconBagClose)("_imgIconBagOpen", _imgIconBagOpen);
    f("_imgIconBagEffect", _imgIconBagEffect);
}

void UI_ButtonBag::OnStarted() {
    UI_RoomButton::OnStarted();
    using Panel = Qelm_UI_AbstractElement;
    Panel::SuscribeOpenUIElement({this, &UI_ButtonBag::OnPanelChanged}, UI_ElementType::BAG);
    Panel::SuscribeCloseUIElement({this, &UI_ButtonBag::OnPanelChanged}, UI_ElementType::BAG);
    UpdateStatus();
    // The cast gives null when the reward element is absent or of another type, and then no icon
    // is handed over.
    if (auto* rewards = dynamic_cast<UI_AnimationRewardManager*>(
            UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::ANIMATION_REWARD)))
        rewards->SetRoomIconBag(&object());
}

void UI_ButtonBag::UpdateStatus() {
    const bool open = UI_SystemManager::Instance().IsElementOpen(UI_ElementType::BAG);
    _imgIconBagClose->SetActive(!open);
    _imgIconBagOpen->SetActive(open);
    _imgIconBagEffect->SetActive(open);
    // Opening the bag ends the tilting, but closing it does not start it again.
    if (open) DisableTiltingEffect();
}

void UI_ButtonBag::OnClick() {
    auto& panels = UI_SystemManager::Instance();
    const auto* bag =
        dynamic_cast<UI_BagManager*>(panels.GetElementByElementType(UI_ElementType::BAG));
    // A tap during the slide is dropped before Switch, so it cannot reverse the panel halfway.
    if (bag && bag->IsSliding()) return; // most likely the second half of a double tap
    panels.Switch(UI_ElementType::BAG);
    UpdateStatus();
}
