#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <string_view>

class ComponentCollectionAnimation;
class UI_AvatarManager;
class UI_RoomMessage;

namespace engine {
class Animator;
class Button;
} // namespace engine

// The widgets that lie over the room, for code that reaches into another screen, and the switches
// that hold or release them in groups. What the scene does not have is left out.
class UI_RoomReferences : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    using Object = engine::Ref<engine::SceneObject>;
    using Button = engine::Ref<engine::Button>;

    Object canvas; // of everything that lies over the room
    Button iconBag, iconCatalog, iconCraft, iconHeart, iconTasks, openChatBtn;
    Button iconZaredoZaded, tradeButton, buttonContextualTutorial;
    Object _holderGoldCoins, _holderSilverCoins, holderEnergy, holderExperience;
    Object openChatContainer, openChatInputField;
    engine::Ref<engine::Animator> presenterAnimator;
    engine::Ref<UI_AvatarManager> avatarManager; // what the player's avatar can do
    engine::Ref<UI_RoomMessage> roomMessage;
    engine::Ref<ComponentCollectionAnimation> componentCollectionAnimation;

    void SetPresenterAnimation(std::string_view animation);

    void SetIconTaskState(); // shows either the tasks or the tutorial that fits the moment
    void SetGameRoomUI();    // in games there is little more than the way back

    // What is held stays in sight and does not react.
    void DisableRoomUI() { SetRoomUI(false); }
    void EnableRoomUI() { SetRoomUI(true); }
    void DeactivateLeftButtons() { SetLeftButtons(false); }
    void ActivateLeftButtons() { SetLeftButtons(true); }
    void DeactivateZaredoZadedIcon() { SetZaredoZadedIcon(false); }
    void ActivateZaredoZadedIcon() { SetZaredoZadedIcon(true); }
    void DeactivateBankButtons() { SetBankButtons(false); }
    void ActivateBankButtons() { SetBankButtons(true); }

    // The way back asks for attention.
    void ActivateEffectZaredoZadedIcon();
    void DeactivateEffectZaredoZadedIcon();

    void HideCanvasUI();
    void ShowCanvasUI(); // without the chat's text field

private:
    void SetRoomUI(bool active);
    void SetLeftButtons(bool active);
    void SetZaredoZadedIcon(bool active);
    void SetBankButtons(bool active);
};
