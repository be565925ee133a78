#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "engine/core/Routine.h"

class BankBundleCatalogItem;
class OfferContents;

namespace engine {
class Button;
class Label;
} // namespace engine

// A pack that is sold for a limited time: what is in it, its price and a clock. Once it has been
// paid for, the prize screen shows what was in it.
class UI_AbstractLimitedOfferPanel : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    // Whether an offer has been seen in this run.
    static bool HasShownPanelInSession() { return _hasShownLimitedOffer; }
    static void ForgetSession() { _hasShownLimitedOffer = false; }

    void Fields(engine::FieldList& f) override;
    void Close() override;
    bool OnAndroidBackButtonPressed() override; // closes it even during a payment

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnUpdate() override;

    virtual const BankBundleCatalogItem* GetObjCat() const = 0; // the offer to show; null: none

private:
    void OnBuyButtonMouseDown();
    engine::Routine RegisterForPurchases();
    void CallBackFunctionIAP(const std::string& eventValue, const std::string& idItem,
                             bool isRestorePurchase, const std::any& extraParams);
    void ShowError();

    engine::Ref<engine::Label> _txtTitle, _txtPrice, _txtTimer;
    engine::Ref<engine::Button> _btnBuy, _btnClose;
    engine::Ref<OfferContents> _contents;

    inline static bool _hasShownLimitedOffer = false;
};
