/*
 * Keeps the id of the chosen offer for the whole class, so that it can be set without a panel at
 * hand. Set it before opening, which reads it at once.
 */
#pragma once

#include "store/offers/UI_AbstractLimitedOfferPanel.h"

// Shows the offer that SetObjCat has chosen.
class UI_LimitedOfferGenericPanel : public UI_AbstractLimitedOfferPanel {
public:
    static void SetObjCat(int idItem) { _currentObjCat = idItem; }

    UI_ElementType elementType() const override { return UI_ElementType::LIMITED_OFFER_GENERIC; }

protected:
    const BankBundleCatalogItem* GetObjCat() const override;

private:
    inline static int _currentObjCat = -1; // -1: none
};
