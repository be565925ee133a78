#pragma once

#include "services/StorageState.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <functional>

namespace services {

// Keeps who is signed in on this device, as JSON. A guest would lose his home without it, so it is
// written twice, each time with a checksum: the copy replaces a file that is damaged or gone. A
// file that can't be opened is left alone, and nothing is written until it can.
class AccountFile {
public:
    // Whether the content has the form that the file's owner writes.
    using Check = std::function<bool(const nlohmann::json& content)>;
    AccountFile(std::filesystem::path file, Check isSound); // no path: it keeps nothing

    nlohmann::json content = nlohmann::json::object();

    bool Save();
    void Remove();

    // Returns the file's state, after trying again what has failed. A loss is reported only once.
    StorageState Open();

private:
    void Read();
    nlohmann::json ReadWhole(const std::filesystem::path& file) const; // null: it is damaged

    std::filesystem::path _file, _copy;
    Check _isSound;
    bool _isRead = false;
    bool _isLost = false; // the account was lost, and nobody has been told yet
    StorageState _state = StorageState::Kept;
};

} // namespace services
