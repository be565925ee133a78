#pragma once

#include "services/StorageState.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <functional>

namespace services {

// Who is signed in on this device, as JSON. Nothing else leads to a guest's home, so it is written
// twice, each time with a sum: the copy takes the place of a file that is damaged or gone. One that
// can't be opened is left alone, and nothing is written until it can.
class AccountFile {
public:
    // Whether that is what its owner has written.
    using Check = std::function<bool(const nlohmann::json& content)>;
    AccountFile(std::filesystem::path file, Check isSound); // no path: it keeps nothing

    nlohmann::json content = nlohmann::json::object();

    bool Save();
    void Remove();

    // How it stands. What has failed is tried again; a loss is told once.
    StorageState Open();

private:
    void Read();
    nlohmann::json ReadWhole(const std::filesystem::path& file) const; // null: it is damaged

    std::filesystem::path _file, _copy;
    Check _isSound;
    bool _isRead = false;
    bool _isLost = false; // and nobody has been told
    StorageState _state = StorageState::Kept;
};

} // namespace services
