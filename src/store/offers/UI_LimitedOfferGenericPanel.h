#pragma once

#include "store/offers/UI_AbstractLimitedOfferPanel.h"

// Shows whichever offer it was given before it opened.
class UI_LimitedOfferGenericPanel : public UI_AbstractLimitedOfferPanel {
public:
    static void SetObjCat(BankBundleCatalogItem* objCat) { _currentObjCat = objCat; }

    UI_ElementType elementType() const override { return UI_ElementType::LIMITED_OFFER_GENERIC; }

protected:
    BankBundleCatalogItem* GetObjCat() const override { return _currentObjCat; }
    void OnCompletePurchase(const std::string& iapItemId) override;

private:
    inline static BankBundleCatalogItem* _currentObjCat = nullptr;
};
