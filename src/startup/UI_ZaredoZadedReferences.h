#pragma once

#include "Scripts/Qelm_Framework/UI_CommonReferences.h"
#include "startup/UI_ZaredoZadedScreen.h"

#include <vector>

// The hub's widgets, for guides, which disable all buttons and enable one at a time. Widgets that
// the scene doesn't have are null.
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
    std::vector<Button> Buttons() const; // in the order of ZaredoZadedButtons
};
