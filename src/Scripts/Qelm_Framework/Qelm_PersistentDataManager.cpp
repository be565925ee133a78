/*
 * Keeps simple values in one key-value store for the whole process, in memory until Open puts one
 * with a file in its place. The getters write the default back for a missing key, so even a read
 * can change the store. The session number sits beside the store and is replaced with it, so it is
 * worked out again for each store.
 */
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"

#include "engine/storage/KeyValueStore.h"

#include <algorithm>
#include <memory>

namespace {

struct State {
    std::unique_ptr<engine::KeyValueStore> store = std::make_unique<engine::KeyValueStore>();
    // -1: this run has not been counted in the current store.
    int sessionNumber = -1;
};

State& Current() {
    static State state;
    return state;
}

engine::KeyValueStore& Store() {
    return *Current().store;
}

} // namespace

void Qelm_PersistentDataManager::Open(const std::filesystem::path& file) {
    Current() = {std::make_unique<engine::KeyValueStore>(file), -1};
    GetSessionNumber(); // counts this run, even if nobody asks for its number
}

void Qelm_PersistentDataManager::OpenInMemory() {
    Current() = {};
}

int Qelm_PersistentDataManager::GetInteger(std::string_view key, int defaultValue) {
    if (const auto value = Store().GetInt(key)) return *value;
    // The first default stays: a later read with another default gets this stored value.
    SaveInteger(key, defaultValue);
    return defaultValue;
}

std::string Qelm_PersistentDataManager::GetString(std::string_view key,
                                                  std::string_view defaultValue) {
    if (auto value = Store().GetText(key)) return *value;
    SaveString(key, defaultValue);
    return std::string(defaultValue);
}

bool Qelm_PersistentDataManager::GetBoolean(std::string_view key, bool defaultValue) {
    // A stored integer other than 1, such as 2, reads as false.
    return GetInteger(key, defaultValue ? 1 : 0) == 1;
}

void Qelm_PersistentDataManager::SaveInteger(std::string_view key, int value) {
    Store().SetInt(key, value);
}

void Qelm_PersistentDataManager::SaveString(std::string_view key, std::string_view value) {
    Store().SetText(key, value);
}

void Qelm_PersistentDataManager::SaveBoolean(std::string_view key, bool value) {
    SaveInteger(key, value ? 1 : 0);
}

int Qelm_PersistentDataManager::GetSessionNumber() {
    int& number = Current().sessionNumber;
    if (number == -1) {
        // A new store gives -1 and so 0 for the first run; a stored 4 gives 5. The clamp keeps the
        // sum from overflowing: the number stops at 1,000,001, and a stored -7 gives 0.
        number = std::clamp(GetInteger("Qelm_SessionNumber", -1), -1, 1'000'000) + 1;
        SaveInteger("Qelm_SessionNumber", number);
    }
    return number;
}

std::string PersistentDataKeys::GetSocialMediaKey(std::string_view socialMedia) {
    return "socialMediaReward_" + std::string(socialMedia);
}

std::string PersistentDataKeys::GetHasBoughtBundleKey(std::string_view iapItemId) {
    return "hasBoughtLimitedOfferBundle_" + std::string(iapItemId);
}
