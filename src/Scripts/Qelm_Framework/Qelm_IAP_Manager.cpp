/*
 * Forwards purchase calls to the one back-end that it owns. Until Initialize hands one over, calls
 * do nothing and a price is an empty string.
 */
#include "Scripts/Qelm_Framework/Qelm_IAP_Manager.h"

ENGINE_COMPONENT(Qelm_IAP_Manager);

void Qelm_IAP_Manager::Initialize(std::unique_ptr<IPurchases> instance,
                                  const IPurchases::Products& products) {
    // A second call destroys the earlier back-end. The new one must not be null.
    _instance = std::move(instance);
    _instance->Initialize(products);
}

void Qelm_IAP_Manager::BuyItem(const std::string& idItem) {
    if (_instance) _instance->BuyItem(idItem);
}

void Qelm_IAP_Manager::RestorePurchases() {
    if (_instance) _instance->RestorePurchases();
}

// A callback given before there is a back-end is dropped, not kept for later.
void Qelm_IAP_Manager::AddCallBack(CallBackFunctionIAP callback) {
    if (_instance) _instance->AddCallBack(std::move(callback));
}

void Qelm_IAP_Manager::DeleteCallBack(const CallBackFunctionIAP& callback) {
    if (_instance) _instance->DeleteCallBack(callback);
}

std::string Qelm_IAP_Manager::GetPriceByItem(const std::string& idItem) const {
    return _instance ? _instance->GetPriceByItem(idItem) : "";
}
