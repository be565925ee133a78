/*
 * Sells products for play money and keeps each payment in a JSON file until it is confirmed. Buy
 * opens a dialog whose buttons lead to Pay or Cancel. Pay stores the purchase before it raises
 * Paid, and Confirm removes it. What is still unconfirmed at the next start is read by the
 * constructor and handed over again after Start.
 */
#include "services/store/PlayMoneyStore.h"

#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "engine/storage/BringBack.h"
#include "engine/storage/SetAside.h"
#include "engine/ui/Button.h"
#include "services/cloud/PrivateFile.h"
#include "services/signin/NonceGenerator.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <fstream>

namespace services {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(PhoneStore::Purchase, key, id)

static std::filesystem::path CopyOf(const std::filesystem::path& file) {
    return file.string() + ".copy";
}

PlayMoneyStore::PlayMoneyStore(std::filesystem::path file) : _file(std::move(file)) {
    const bool wasGone = engine::BringBack(_file);
    if (_file.empty() || !std::filesystem::exists(_file)) return;
    if (Read(_file)) {
        if (wasGone) Save(); // makes a new copy
        return;
    }
    if (engine::SetAside(_file)) {
        Read(CopyOf(_file));
        Save();
    } else {
        _file.clear(); // so that its content isn't overwritten
    }
}

bool PlayMoneyStore::Read(const std::filesystem::path& file) {
    try {
        // A file that can't be opened reads as empty text, which is no valid JSON, so it gives
        // false as well.
        std::ifstream stream(file);
        nlohmann::json::parse(stream).get_to(_unconfirmed);
        return true;
    } catch (const nlohmann::json::exception&) {
        return false;
    }
}

void PlayMoneyStore::Save() const {
    // Also empty after a damaged file could not be set aside; payments then last only as long as
    // the program.
    if (_file.empty()) return;
    const std::string text = nlohmann::json(_unconfirmed).dump(1);
    if (!WritePrivateFile(_file, text)) WritePrivateFile(CopyOf(_file), text);
}

void PlayMoneyStore::Start(std::vector<Product> products, Completion<Done> done) {
    _products = std::move(products);
    const engine::Callback<void()> handOver{this, &PlayMoneyStore::HandOver};
    // The caller learns that the store is ready before the first old purchase arrives.
    engine::World::Current().Post([=] {
        done({});
        handOver();
    });
}

void PlayMoneyStore::HandOver() {
    // A copy, since a listener may call Confirm, which erases from the list during the loop.
    const std::vector<Purchase> purchases = _unconfirmed;
    for (const Purchase& each : purchases) {
        Paid.Invoke(each);
    }
}

const PhoneStore::Listed* PlayMoneyStore::Find(const std::string& key) const {
    // One entry serves all products: no price text, and available.
    static const Listed listed;
    return std::ranges::count(_products, key, &Product::key) ? &listed : nullptr;
}

void PlayMoneyStore::Buy(const std::string& key) {
    // A second purchase would overwrite _wanted, and the open dialog would sell the wrong product.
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
    // With 32 random letters two payments practically never share an id, by which Confirm finds
    // them.
    const Purchase purchase{_wanted, NonceGenerator::GenerateRandomString(32)};
    _dialog->DestroyNow(); // two fingers may press both buttons in one frame
    _unconfirmed.push_back(purchase);
    // Saved before Paid is raised: if the program ends during delivery, the purchase comes again
    // at the next start.
    Save();
    Paid.Invoke(purchase);
}

void PlayMoneyStore::Cancel() {
    _dialog->DestroyNow();
    Failed.Invoke(_wanted, "cancelled");
}

void PlayMoneyStore::Confirm(const std::string& purchaseId) {
    std::erase_if(_unconfirmed, [&](const Purchase& each) { return each.id == purchaseId; });
    Save();
}

} // namespace services
