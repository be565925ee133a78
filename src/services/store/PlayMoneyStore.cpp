#include "services/store/PlayMoneyStore.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "services/cloud/PrivateFile.h"
#include "services/signin/NonceGenerator.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <fstream>

namespace services {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(PhoneStore::Purchase, key, id)

PlayMoneyStore::PlayMoneyStore(std::filesystem::path file) : _file(std::move(file)) {
    if (_file.empty() || !std::filesystem::exists(_file)) return;
    try {
        std::ifstream stream(_file);
        nlohmann::json::parse(stream).get_to(_unconfirmed);
    } catch (const nlohmann::json::exception& error) {
        engine::LogError(_file.string() + ": " + error.what());
    }
}

void PlayMoneyStore::Save() const {
    if (!_file.empty()) WritePrivateFile(_file, nlohmann::json(_unconfirmed).dump(1));
}

void PlayMoneyStore::Start(std::vector<Product> products, Completion<Done> done) {
    _products = std::move(products);
    const engine::Callback<void()> handOver{this, &PlayMoneyStore::HandOver};
    engine::World::Current().Post([=] {
        done({});
        handOver();
    });
}

void PlayMoneyStore::HandOver() {
    const std::vector<Purchase> purchases = _unconfirmed;
    for (const Purchase& each : purchases) {
        Paid.Invoke(each);
    }
}

const PhoneStore::Listed* PlayMoneyStore::Find(const std::string& key) const {
    static const Listed listed;
    return std::ranges::count(_products, key, &Product::key) ? &listed : nullptr;
}

void PlayMoneyStore::Buy(const std::string& key) {
    if (_dialog) return Failed.Invoke(key, "another purchase is under way");
    _wanted = key;
    engine::World& world = engine::World::Current();
    _dialog = &engine::Instantiate(world, "panels/PlayMoneyStore.xml");
    world.KeepAcrossScenes(*_dialog);
    const auto button = [this](const char* name) {
        return _dialog->FindBelow(name)->GetComponent<engine::Button>();
    };
    button("_btnPay")->Clicked += {this, &PlayMoneyStore::Pay};
    button("_btnCancel")->Clicked += {this, &PlayMoneyStore::Cancel};
}

void PlayMoneyStore::Pay() {
    const Purchase purchase{_wanted, NonceGenerator::GenerateRandomString(32)};
    _dialog->Destroy();
    _dialog = nullptr;
    _unconfirmed.push_back(purchase);
    Save();
    Paid.Invoke(purchase);
}

void PlayMoneyStore::Cancel() {
    _dialog->Destroy();
    _dialog = nullptr;
    Failed.Invoke(_wanted, "cancelled");
}

void PlayMoneyStore::Confirm(const std::string& purchaseId) {
    std::erase_if(_unconfirmed, [&](const Purchase& each) { return each.id == purchaseId; });
    Save();
}

} // namespace services
