#pragma once

#include "services/cloud/Result.h"

#include <memory>
#include <string>
#include <vector>

namespace services {

// The phone's store, which takes money for products. It hands over each paid purchase again at
// every start until Confirm is called, so none is lost when the program ends.
class PhoneStore : public engine::Trackable {
public:
    enum class ProductType { Consumable, NonConsumable, Subscription };
    struct Product {
        std::string key; // the game's name for it
        ProductType type = ProductType::Consumable;
        std::string idApple, idGoogle;
    };
    struct Listed {
        std::string price; // as the store writes it; may be empty
        bool isAvailable = true;
    };
    struct Purchase {
        std::string key;
        std::string id; // different for each payment
    };

    virtual ~PhoneStore() = default;

    // Null: nothing can be bought for money here.
    static PhoneStore* Get();
    static void Install(std::unique_ptr<PhoneStore> store);

    virtual void Start(std::vector<Product> products, Completion<Done> done) = 0;
    virtual const Listed* Find(const std::string& key) const = 0; // null: not sold
    virtual void Buy(const std::string& key) = 0;                 // ends in Paid or Failed
    virtual void Confirm(const std::string& purchaseId) = 0;      // call it after delivering

    // Only Apple's store hands out again what was bought on another device.
    virtual bool canRestore() const { return false; }
    virtual void Restore(Completion<Done>) {}

    engine::Event<const Purchase&> Paid;
    engine::Event<const std::string&, const std::string&> Failed; // the key, and why
};

} // namespace services
