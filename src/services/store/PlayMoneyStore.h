#pragma once

#include "engine/core/SceneObject.h"
#include "services/store/PhoneStore.h"

#include <filesystem>

namespace services {

// A computer's stand-in for a phone's store: it asks for payment too, but takes play money.
class PlayMoneyStore : public PhoneStore {
public:
    // Without a file, payments are forgotten at the program's end. If the file is damaged or gone,
    // a copy beside it takes its place.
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
    std::string _wanted;                      // the product that the dialog sells
    engine::Ref<engine::SceneObject> _dialog; // asks the player to pay
};

} // namespace services
