#pragma once

#include "startup/UI_ZaredoZadedScreen.h"

namespace engine {
class Animator;
}

// The hub's widgets, for guided scenes: they hold all buttons and release one at a time. What the
// scene does not have is left out.
class UI_ZaredoZadedReferences : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    using Button = engine::Ref<engine::Button>;

    Button btnMyRooms, btnNeighbours, btnPark, btnForest, btnBoulevard, btnAddRoom, btnChangeAvatar;
    Button btnSettings;
    engine::Ref<UI_ChooseAreaManager> chooseAreaManager;
    engine::Ref<engine::SceneObject> connectPanel; // where guests link their account
    engine::Ref<engine::SceneObject> navigationButtonsParent;
    engine::Ref<engine::Animator> presenterAnimator;

    void DisableButtons();
    void EnableButtons();
    void EnableButton(ZaredoZadedButtons buttonType);

    void SetPresenterAnimation(std::string_view animation);

private:
    void SetAll(bool active);
    engine::Button* Find(ZaredoZadedButtons buttonType) const;
};
