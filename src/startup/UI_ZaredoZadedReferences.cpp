/*
 * Looks up the hub's widgets in the scene by name and switches them together or singly.
 * DisableButtons() and EnableButtons() share SetAll(), while EnableButton() touches one navigation
 * button, so a guide calls it after disabling the rest.
 */
#include "startup/UI_ZaredoZadedReferences.h"

#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "startup/ProviderManager.h"
#include "startup/UI_ChooseAreaManager.h"

ENGINE_COMPONENT(UI_ZaredoZadedReferences);

void UI_ZaredoZadedReferences::Fields(engine::FieldList& f) {
    UI_CommonReferences::Fields(f);
    f.InScene("btnMyRooms", btnMyRooms).InScene("btnNeighbours", btnNeighbours);
    f.InScene("btnPark", btnPark).InScene("btnForest", btnForest);
    f.InScene("btnBoulevard", btnBoulevard).InScene("btnAddRoom", btnAddRoom);
    f.InScene("btnChangeAvatar", btnChangeAvatar).InScene("btnSettings", btnSettings);
    f.InScene("chooseAreaManager", chooseAreaManager).InScene("connectPanel", connectPanel);
    f.InScene("navigationButtonsParent", navigationButtonsParent);
}

std::vector<UI_ZaredoZadedReferences::Button> UI_ZaredoZadedReferences::Buttons() const {
    // EnableButton() uses the enum value as an index here: PARK, the third value, must find
    // btnPark in third place. A new value needs its entry at the same position.
    return {btnMyRooms,   btnNeighbours, btnPark,        btnForest,
            btnBoulevard, btnAddRoom,    btnChangeAvatar};
}

void UI_ZaredoZadedReferences::SetAll(bool active) {
    for (const Button& button : Buttons()) {
        if (button) button->SetInteractable(active);
    }
    // Settings is hidden altogether, whereas the buttons above stay visible but don't react.
    if (btnSettings) btnSettings->object().SetActive(active);
    const bool canConnect = GameData::userInformation().providerType == ProviderType::GUEST &&
                            ProviderManager::Instance().CanLink();
    // Enabling everything must not show this panel to players who have no account left to link.
    if (connectPanel) connectPanel->SetActive(active && canConnect);
}

void UI_ZaredoZadedReferences::DisableButtons() {
    SetAll(false);
}

void UI_ZaredoZadedReferences::EnableButtons() {
    SetAll(true);
}

void UI_ZaredoZadedReferences::EnableButton(ZaredoZadedButtons buttonType) {
    const Button button = Buttons()[static_cast<std::size_t>(buttonType)];
    if (button) button->SetInteractable(true);
}
