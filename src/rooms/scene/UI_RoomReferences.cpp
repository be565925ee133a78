#include "rooms/scene/UI_RoomReferences.h"

#include "Scripts/Qelm_Framework/UI_EffectButton.h"
#include "Scripts/Qelm_Framework/UI_RoomMessage.h"
#include "data/GameData.h"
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

static void SetInteractable(engine::Button* button, bool interactable) {
    if (button) button->SetInteractable(interactable);
}
static void SetInteractable(SceneObject* holder, bool interactable) {
    if (!holder) return;
    for (engine::Button* button : holder->GetComponentsBelow<engine::Button>(true)) {
        button->SetInteractable(interactable);
    }
}

void UI_RoomReferences::Fields(engine::FieldList& f) {
    UI_CommonReferences::Fields(f);
    f("canvas", canvas);
    f.Optional("iconBag", iconBag).Optional("iconCatalog", iconCatalog);
    f.Optional("iconCraft", iconCraft).Optional("iconHeart", iconHeart);
    f.Optional("iconRotate", iconRotate)
        .Optional("iconTasks", iconTasks)
        .Optional("openChatBtn", openChatBtn);
    f.Optional("iconZaredoZaded", iconZaredoZaded).Optional("tradeButton", tradeButton);
    f.Optional("buttonContextualTutorial", buttonContextualTutorial);
    f.Optional("_holderGoldCoins", _holderGoldCoins);
    f.Optional("_holderSilverCoins", _holderSilverCoins);
    f.Optional("holderEnergy", holderEnergy).Optional("holderExperience", holderExperience);
    f.Optional("openChatContainer", openChatContainer);
    f.Optional("openChatInputField", openChatInputField);
    f.Optional("roomMessage", roomMessage);
}

void UI_RoomReferences::SetIconTaskState() {
    const ContextTutorialId step = GameData::userInformation().onboardingStatus.contextTutorialID;
    const bool showsTutorial = buttonContextualTutorial &&
                               !TutorialStatusId::CanRunTutorialMissions() &&
                               TutorialStatusId::CanRunContextTutorial(step);
    SetVisible(buttonContextualTutorial, showsTutorial);
    SetVisible(iconTasks, !showsTutorial);
}

void UI_RoomReferences::SetGameRoomUI() {
    for (SceneObject* holder :
         {_holderGoldCoins.get(), _holderSilverCoins.get(), holderEnergy.get(),
          holderExperience.get(), openChatContainer.get()})
        SetVisible(holder, false);
    for (engine::Button* button :
         {buttonContextualTutorial.get(), iconTasks.get(), iconBag.get(), iconCatalog.get(),
          iconCraft.get(), iconHeart.get(), tradeButton.get()})
        SetVisible(button, false);
}

void UI_RoomReferences::SetRoomUI(bool active) {
    for (engine::Button* button :
         {iconBag.get(), iconCatalog.get(), iconCraft.get(), iconHeart.get(), iconTasks.get(),
          openChatBtn.get(), iconZaredoZaded.get(), buttonContextualTutorial.get()})
        SetInteractable(button, active);
    for (SceneObject* holder : {_holderGoldCoins.get(), _holderSilverCoins.get(),
                                holderEnergy.get(), holderExperience.get()})
        SetInteractable(holder, active);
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
    SetVisible(openChatInputField, false);
    canvas->SetActive(true);
}
