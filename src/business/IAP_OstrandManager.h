#pragma once

#include "Scripts/Qelm_Framework/IPurchases.h"
#include "engine/core/Routine.h"
#include "engine/core/Tween.h"
#include "services/store/PhoneStore.h"

class Qelm_AbstractIncomingTrama;

// Sells in the phone's store what the game server then credits. The `extraParams` of
// "PURCHASE_COMPLETE" hold the server's CreditedPurchase, which the player gets right after it.
//
// Nobody pays for nothing: the store is asked only after the server has said that it would credit
// the product, and a payment is confirmed there only after it has been credited. Until then it is
// brought to the server again at every sign-in, also by later runs; the server credits it once.
// However long that takes, a payment fails only when the server says so: a player who reads of a
// failure pays again.
class IAP_OstrandManager : public IPurchases, public engine::Trackable {
public:
    // If the server doesn't answer within this time, the player isn't asked to pay.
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
        bool isRestored = false; // true: not bought with this run's BuyItem
        bool isRefused = false;  // the server's last answer was a refusal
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
    std::string _currentItemIdInProccess; // the product of the last BuyItem
    bool _isBuying = false;               // the last BuyItem hasn't ended yet
    engine::Tween _askingServer;          // gives up the purchase if the server doesn't answer
    std::vector<Unconfirmed> _unconfirmed;
    std::vector<std::string> _confirmed; // purchases of this run: the store may report them again
};
