/*
 * Shows, hides and locks the widgets that lie over a room. Fields binds them to objects in the
 * scene, and the methods then work on those references. Hiding acts on scene objects, while
 * locking leaves buttons in sight and changes whether they react. SetRoomUI does the locking: it
 * runs when canUse changes, and EnableRoomUI calls it as well.
 */
#include "rooms/scene/UI_RoomReferences.h"

#include "Scripts/Qelm_Framework/UI_EffectButton.h"
#include "Scripts/Qelm_Framework/UI_RoomMessage.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/core/IsPartOf.h"
#include "engine/ui/Button.h"
#include "tutorials/TutorialStatusId.h"

ENGINE_COMPONENT(UI_RoomReferences);

using engine::SceneObject;

static void SetVisible(SceneObject* object, bool visible) {
    if (object) object->SetActive(visible);
}
static void SetVisible(engine::Button* button, bool visible) {
    if (button) button->object().SetActive(visible);
}

void UI_RoomReferences::Fields(engine::FieldList& f) {
    UI_CommonReferences::Fields(f);
    f("canvas", canvas).InScene("RoomHud", roomHud);
    f.InScene("iconBag", iconBag).InScene("iconCatalog", iconCatalog);
    f.InScene("iconCraft", iconCraft).InScene("iconHeart", iconHeart);
    f.InScene("iconRotate", iconRotate).InScene("iconTasks", iconTasks);
    f.InScene("iconZaredoZaded", iconZaredoZaded).InScene("tradeButton", tradeButton);
    f.InScene("buttonContextualTutorial", buttonContextualTutorial);
    f.InScene("openChatContainer", openChatContainer);
    f.InScene("openChatInputField", openChatInputField);
    f.InScene("roomMessage", roomMessage);
}

void UI_RoomReferences::SetIconTaskState() {
    // The tutorial button wins if it exists, no tutorial missions can run and the tutorial at the
    // player's current step can. If the scene lacks the button, showsTutorial is false, so
    // iconTasks still appears.
    const ContextTutorialId step = GameData::userInformation().onboardingStatus.contextTutorialID;
    const bool showsTutorial = buttonContextualTutorial &&
                               !TutorialStatusId::CanRunTutorialMissions() &&
                               TutorialStatusId::CanRunContextTutorial(step);
    SetVisible(buttonContextualTutorial, showsTutorial);
    SetVisible(iconTasks, !showsTutorial);
}

// Walks down from `object` towards `kept`. A child that contains `kept` must stay active, since
// switching it off would hide `kept` too, so its own children are sorted out instead. With a bar
// that holds the kept button and a bag button, the bar stays and the bag goes.
static void HideAllBut(const SceneObject& kept, const SceneObject& object) {
    for (const auto& child : object.children()) {
        if (child.get() == &kept) continue;
        IsPartOf(&kept, *child) ? HideAllBut(kept, *child) : child->SetActive(false);
    }
}

void UI_RoomReferences::SetGameRoomUI() {
    if (roomHud && iconZaredoZaded) HideAllBut(iconZaredoZaded->object(), *roomHud);
    SetVisible(tradeButton, false);
}

void UI_RoomReferences::SetRoomUI(bool active) {
    if (!roomHud) return;
    for (engine::Button* button : roomHud->GetComponentsBelow<engine::Button>(true)) {
        button->SetInteractable(active);
    }
}

void UI_RoomReferences::EnableRoomUI() {
    if (canUse) SetRoomUI(true);
}

static UI_EffectButton* EffectOf(const engine::Ref<engine::Button>& button) {
    return button ? button->GetComponent<UI_EffectButton>() : nullptr;
}

void UI_RoomReferences::ActivateEffectZaredoZadedIcon() {
    if (UI_EffectButton* effect = EffectOf(iconZaredoZaded)) effect->Activate();
}

void UI_RoomReferences::DeactivateEffectZaredoZadedIcon() {
    if (UI_EffectButton* effect = EffectOf(iconZaredoZaded)) effect->Deactivate();
}

void UI_RoomReferences::HideCanvasUI() {
    canvas->SetActive(false);
}

void UI_RoomReferences::ShowCanvasUI() {
    // Comes before the canvas is switched on, so that the text field doesn't show up with it.
    SetVisible(openChatInputField, false);
    canvas->SetActive(true);
}
