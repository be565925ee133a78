#pragma once

#include "Scripts/Qelm_Framework/IPurchases.h"
#include "engine/core/Routine.h"
#include "engine/core/Tween.h"
#include "services/store/PhoneStore.h"

class Qelm_AbstractIncomingTrama;

// Sells in the phone's store what the game server then credits. "PURCHASE_COMPLETE" brings the
// server's CreditedPurchase among its extra parameters; the player has it already.
//
// Nobody pays for nothing: the store is asked only after the server has said that it would credit
// the product, and a payment is confirmed there only after it has been credited. Until then it is
// brought to the server again at every sign-in, also by later runs; the server credits it once.
// However long that takes, a payment fails only by the server's word: who reads of a failure pays
// again.
class IAP_OstrandManager : public IPurchases, public engine::Trackable {
public:
    // Without an answer after this time nobody is asked to pay.
    static constexpr float SecondsOfPatience = 10;

    void Initialize(const Products& products) override;
    void BuyItem(const std::string& idItem) override;
    void RestorePurchases() override;
    void AddCallBack(CallBackFunctionIAP callback) override { OnCallBackFunction += callback; }
    void DeleteCallBack(const CallBackFunctionIAP& callback) override {
        OnCallBackFunction -= callback;
    }
    std::string GetPriceByItem(const std::string& idItem) const override;
    bool IsInitialized() const override { return _isInitialized; }

private:
    using Purchase = services::PhoneStore::Purchase;
    struct Unconfirmed : Purchase {
        bool isRestored = false; // it doesn't come from the BuyItem of this run
        bool isRefused = false;  // by the server, this time
    };

    void OnInitialized(const services::Result<services::Done>& result);
    void OnRestored(const services::Result<services::Done>& result);
    void ProcessPurchase(const Purchase& purchase);
    void OnPurchaseFailed(const std::string& idItem, const std::string& reason);

    engine::Routine CreditAtEverySignIn();
    void Credit(const Purchase& purchase);
    bool IsBeingCredited(const std::string& idItem) const;
    void OnCreditPurchase(const Qelm_AbstractIncomingTrama& trama);
    void OnMayBuy(bool wouldBeCredited);

    void Raise(const char* eventValue, const std::string& idItem = {}, bool isRestored = false,
               const std::any& extraParams = {});

    engine::Event<const std::string&, const std::string&, bool, const std::any&> OnCallBackFunction;
    Products _items;
    bool _isInitialized = false;
    std::string _currentItemIdInProccess; // of the last BuyItem
    bool _isBuying = false;               // it has not come to an end
    engine::Tween _askingServer;          // its beginning: would it be credited?
    std::vector<Unconfirmed> _unconfirmed;
    std::vector<std::string> _confirmed; // in this run, by id: a store may not have heard it
};
