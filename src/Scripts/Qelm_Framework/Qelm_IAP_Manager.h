#pragma once

#include "Scripts/Qelm_Framework/IPurchases.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include <memory>

// Purchases for real money. Without a back-end nothing happens. A screen registers its callback
// once purchases are possible:
//
//     co_await engine::Until([] { return Qelm_IAP_Manager::Instance().IsInitialized(); });
//     Qelm_IAP_Manager::Instance().AddCallBack({this, &Bank::CallBackFunctionIAP});
class Qelm_IAP_Manager : public Qelm_Singleton<Qelm_IAP_Manager> {
public:
    void Initialize() override {}
    void Initialize(std::unique_ptr<IPurchases> instance, const IPurchases::Products& products);

    void BuyItem(const std::string& idItem);
    void RestorePurchases();
    void AddCallBack(CallBackFunctionIAP callback);
    void DeleteCallBack(const CallBackFunctionIAP& callback);
    std::string GetPriceByItem(const std::string& idItem) const;
    bool IsInitialized() const { return _instance && _instance->IsInitialized(); }

private:
    std::unique_ptr<IPurchases> _instance;
};
