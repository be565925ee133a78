/*
 * Shows the cost of a look on the confirm button, or a plain label to go on when there is nothing
 * to pay.
 */
#include "wardrobe/UI_AvatarCustomizationBtnConfirm.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_AvatarCustomizationBtnConfirm);

void UI_AvatarCustomizationBtnConfirm::Fields(engine::FieldList& f) {
    f("_txtConfirm", _txtConfirm)("_priceContainer", _priceContainer);
    f("_goldContainer", _goldContainer)("_txtGoldCoins", _txtGoldCoins);
    f("_silverContainer", _silverContainer)("_txtSilverCoins", _txtSilverCoins);
    f("_txtYouCanChangeItLater", _txtYouCanChangeItLater);
}

void UI_AvatarCustomizationBtnConfirm::ShowPrice(int goldPrice, int silverPrice,
                                                 bool showTextChangeItLater) {
    // One currency is enough to make it a purchase: 0 gold and 30 silver gives the buy label and
    // the price container with only its silver part.
    const bool costs = goldPrice > 0 || silverPrice > 0;
    _txtConfirm->SetText(
        Qelm_Language::GetTextByKey(costs ? "generic.label.buy" : "label.goUppercase"));
    _priceContainer->SetActive(costs);
    _goldContainer->SetActive(goldPrice > 0);
    _silverContainer->SetActive(silverPrice > 0);
    // Both amounts are written even when zero; a zero isn't seen, because its container has just
    // been switched off.
    _txtGoldCoins->SetText(Qelm_Utils::GetNumberWithGroups(goldPrice));
    _txtSilverCoins->SetText(Qelm_Utils::GetNumberWithGroups(silverPrice));
    _txtYouCanChangeItLater->SetActive(showTextChangeItLater);
}
