#pragma once

#include "Scripts/Qelm_Framework/UI_CommonReferences.h"
#include "rooms/scene/Permission.h"

class UI_RoomMessage;

namespace engine {
class Button;
}

// The widgets that lie over the room, for code that reaches into another screen, and the switches
// that hold or release them in groups. What the scene does not have is left out.
class UI_RoomReferences : public UI_CommonReferences {
public:
    void Fields(engine::FieldList& f) override;

    using Object = engine::Ref<engine::SceneObject>;
    using Button = engine::Ref<engine::Button>;

    Object canvas;  // of everything that lies over the room
    Object roomHud; // what is there all the time, at its edges
    Button iconBag, iconCatalog, iconCraft, iconHeart, iconTasks, iconRotate;
    Button iconZaredoZaded, tradeButton, buttonContextualTutorial;
    Object openChatContainer, openChatInputField;
    engine::Ref<UI_RoomMessage> roomMessage;

    void SetIconTaskState(); // shows either the tasks or the tutorial that fits the moment
    void SetGameRoomUI();    // in games there is nothing but the way back

    // Every button of the RoomHud, and what else reacts in a room. What is held stays in sight and
    // does not react.
    Permission canUse;
    void EnableRoomUI(); // what has been switched off by itself, unless somebody holds it all

    // The way back asks for attention.
    void ActivateEffectZaredoZadedIcon();
    void DeactivateEffectZaredoZadedIcon();

    void HideCanvasUI();
    void ShowCanvasUI(); // without the chat's text field

protected:
    void OnCreated() override { canUse.Changed += {this, &UI_RoomReferences::SetRoomUI}; }

private:
    void SetRoomUI(bool active);
};
