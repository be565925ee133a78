#pragma once

#include "Scripts/Qelm_Framework/UI_CommonReferences.h"
#include "startup/UI_ZaredoZadedScreen.h"

// The hub's widgets, for guided scenes: they hold all buttons and release one at a time. What the
// scene does not have is left out.
class UI_ZaredoZadedReferences : public UI_CommonReferences {
public:
    void Fields(engine::FieldList& f) override;

    using Button = engine::Ref<engine::Button>;

    Button btnMyRooms, btnNeighbours, btnPark, btnForest, btnBoulevard, btnAddRoom, btnChangeAvatar;
    Button btnSettings;
    engine::Ref<UI_ChooseAreaManager> chooseAreaManager;
    engine::Ref<engine::SceneObject> connectPanel; // where guests link their account
    engine::Ref<engine::SceneObject> navigationButtonsParent;

    void DisableButtons();
    void EnableButtons();
    void EnableButton(ZaredoZadedButtons buttonType);

private:
    void SetAll(bool active);
    engine::Button* Find(ZaredoZadedButtons buttonType) const;
};
