#pragma once

#include "engine/core/Callback.h"

#include <any>
#include <string>
#include <vector>

enum class PurchaseItemType { CONSUMABLE, NON_CONSUMABLE, SUBSCRIPTION };

// A product of the phone stores; `name` is the game's key for it.
struct Qelm_IAP_Item {
    std::string name;
    PurchaseItemType itemType = PurchaseItemType::CONSUMABLE;
    std::string idApple, idGoogle, idWebGl;
};

// `eventValue` is "INIT_SUCCESS", "INIT_FAIL", "PURCHASE_COMPLETE", "PURCHASE_FAIL",
// "RESTORE_PURCHASE_COMPLETE" or "RESTORE_PURCHASE_FAIL"; `idItem` is the product's key, if the
// event concerns one. After a purchase `extraParams` holds what it has brought.
using CallBackFunctionIAP =
    engine::Callback<void(const std::string& eventValue, const std::string& idItem,
                          bool isRestorePurchase, const std::any& extraParams)>;

// Sells products for real money.
class IPurchases {
public:
    using Products = std::vector<Qelm_IAP_Item>;

    virtual ~IPurchases() = default;
    virtual void Initialize(const Products& products) = 0;
    virtual void BuyItem(const std::string& idItem) = 0;
    virtual void RestorePurchases() = 0;
    virtual void AddCallBack(CallBackFunctionIAP callback) = 0;
    virtual void DeleteCallBack(const CallBackFunctionIAP& callback) = 0;
    virtual std::string GetPriceByItem(const std::string& idItem) const = 0;
    virtual bool IsInitialized() const = 0;
};
