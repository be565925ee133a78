#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <string_view>
#include <vector>

class UI_AvatarManager;
class UI_BagLayerManager;
class UI_BagManager;

namespace engine {
class Animator;
class Button;
} // namespace engine

// The room's widgets, for code that reaches into another screen, and the switches that hold or
// release them in groups. What the scene does not have (yet) is left out.
class UI_RoomReferences : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    engine::Ref<engine::SceneObject> canvas; // of everything that lies over the room
    engine::Ref<UI_BagManager> bagManager;
    engine::Ref<UI_BagLayerManager> bagLayerManager;
    engine::Ref<UI_AvatarManager> avatarManager;
    engine::Ref<engine::Button> iconBag, iconTasks, iconCatalog, iconZaredoZaded, iconHeart;
    engine::Ref<engine::Button> iconRotate, iconCraft, openChatBtn, tradeButton;
    engine::Ref<engine::Button> buttonContextualTutorial;
    engine::Ref<engine::SceneObject> _holderGoldCoins, _holderSilverCoins, holderEnergy,
        holderExperience;
    engine::Ref<engine::SceneObject> openChatContainer, openChatInputField;
    engine::Ref<engine::Animator> presenterAnimator;

    void SetPresenterAnimation(std::string_view animation);

    void SetIconTaskState(); // shows either the tasks or the tutorial that fits the moment
    void SetGameRoomUI();    // in games there is only the way back

    // Holding a button keeps it in sight.
    void DisableRoomUI();
    void EnableRoomUI();
    void DeactivateLeftButtons();
    void ActivateLeftButtons();
    void DeactivateZaredoZadedIcon();
    void ActivateZaredoZadedIcon();
    void ActivateEffectZaredoZadedIcon(); // it asks for attention
    void DeactivateEffectZaredoZadedIcon();
    void DeactivateBankButtons();
    void ActivateBankButtons();

    void HideCanvasUI();
    void ShowCanvasUI();
};
