/*
 * Ties an image to the open and close events of the bag, found by element type and not by
 * reference.
 */
#include "rooms/bag/Ui_BagAuraController.h"

ENGINE_COMPONENT(Ui_BagAuraController);

void Ui_BagAuraController::OnStarted() {
    // Hidden until the first open event arrives.
    _auraImage->SetActive(false);
    Qelm_UI_AbstractElement::SuscribeOpenUIElement({this, &Ui_BagAuraController::OnOpen},
                                                   UI_ElementType::BAG);
    Qelm_UI_AbstractElement::SuscribeCloseUIElement({this, &Ui_BagAuraController::OnClose},
                                                    UI_ElementType::BAG);
}
