#pragma once

#include "engine/core/SceneObject.h"
#include "services/store/PhoneStore.h"

#include <filesystem>

namespace services {

// The store of a computer: it asks like a phone's, and takes play money.
class PlayMoneyStore : public PhoneStore {
public:
    // Without a file it forgets at its end what has been paid for. A copy beside it takes the place
    // of one that is damaged or gone.
    explicit PlayMoneyStore(std::filesystem::path file = {});

    void Start(std::vector<Product> products, Completion<Done> done) override;
    const Listed* Find(const std::string& key) const override;
    void Buy(const std::string& key) override;
    void Confirm(const std::string& purchaseId) override;

private:
    void HandOver();
    void Pay();
    void Cancel();
    bool Read(const std::filesystem::path& file);
    void Save() const;

    std::filesystem::path _file;
    std::vector<Product> _products;
    std::vector<Purchase> _unconfirmed;
    std::string _wanted;                      // while it asks
    engine::Ref<engine::SceneObject> _dialog; // that asks
};

} // namespace services
