#include "store/offers/UI_LimitedOfferGenericPanel.h"

#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "data/GameData.h"

ENGINE_COMPONENT(UI_LimitedOfferGenericPanel);

const BankBundleCatalogItem* UI_LimitedOfferGenericPanel::GetObjCat() const {
    return GameData::bankBundleCatalog().GetItem(_currentObjCat);
}

void UI_LimitedOfferGenericPanel::OnCompletePurchase(const std::string& iapItemId) {
    Qelm_PersistentDataManager::SaveBoolean(PersistentDataKeys::GetHasBoughtBundleKey(iapItemId),
                                            true);
}
