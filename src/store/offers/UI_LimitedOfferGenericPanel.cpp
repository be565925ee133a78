#include "store/offers/UI_LimitedOfferGenericPanel.h"

#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"

ENGINE_COMPONENT(UI_LimitedOfferGenericPanel);

void UI_LimitedOfferGenericPanel::OnCompletePurchase(const std::string& iapItemId) {
    Qelm_PersistentDataManager::SaveBoolean(PersistentDataKeys::GetHasBoughtBundleKey(iapItemId),
                                            true);
}
