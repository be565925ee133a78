/*
 * Looks up the chosen row afresh on each call, so that no pointer to a row is kept.
 */
#include "store/offers/UI_LimitedOfferGenericPanel.h"

#include "data/GameData.h"
#include "data/catalogs/BankBundleCatalogItem.h"

ENGINE_COMPONENT(UI_LimitedOfferGenericPanel);

const BankBundleCatalogItem* UI_LimitedOfferGenericPanel::GetObjCat() const {
    return GameData::bankBundleCatalog().GetItem(_currentObjCat);
}
