#pragma once

#include "Scripts/Qelm_Framework/UI_CommonReferences.h"
#include "rooms/scene/Permission.h"

class UI_RoomMessage;

namespace engine {
class Button;
}

// The widgets that lie over the room, for use by other screens, and the switches that hold or
// release them in groups. Widgets that the scene doesn't have are null.
class UI_RoomReferences : public UI_CommonReferences {
public:
    void Fields(engine::FieldList& f) override;

    using Object = engine::Ref<engine::SceneObject>;
    using Button = engine::Ref<engine::Button>;

    Object canvas;  // everything that lies over the room
    Object roomHud; // the part that is always shown, at the screen's edges
    Button iconBag, iconCatalog, iconCraft, iconHeart, iconTasks, iconRotate;
    Button iconZaredoZaded, tradeButton, buttonContextualTutorial;
    Object openChatContainer, openChatInputField;
    engine::Ref<UI_RoomMessage> roomMessage;

    void SetIconTaskState(); // shows either iconTasks or buttonContextualTutorial
    void SetGameRoomUI();    // for games: hides all but the button to the hub

    // Whether the buttons of the RoomHud, and all else that reacts in a room, can be used. While it
    // is held they stay in sight and do not react.
    Permission canUse;
    void EnableRoomUI(); // switches all buttons on, unless `canUse` is held

    // Makes the button that leads back to the hub ask for attention, or stop asking.
    void ActivateEffectZaredoZadedIcon();
    void DeactivateEffectZaredoZadedIcon();

    void HideCanvasUI();
    void ShowCanvasUI(); // without the chat's text field

protected:
    void OnCreated() override { canUse.Changed += {this, &UI_RoomReferences::SetRoomUI}; }

private:
    void SetRoomUI(bool active);
};
