#pragma once

#include "services/gameserver/DataObject.h"

#include <filesystem>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;

// The world's file: records by kind and id. What Write has returned from is there after a kill.
class WorldStore {
public:
    // Comes from a newer game, which alone can read it.
    struct Newer : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    // Without a file it keeps nothing. Throws std::runtime_error when the file cannot be used.
    explicit WorldStore(const std::filesystem::path& file);
    ~WorldStore();
    WorldStore(const WorldStore&) = delete;
    WorldStore& operator=(const WorldStore&) = delete;

    struct Record {
        std::string_view kind;
        std::string id;
        services::DataObject content; // empty: it is gone
    };

    // All or nothing; throws std::runtime_error.
    void Write(const std::vector<Record>& records);

    void Read(std::string_view kind,
              const std::function<void(const std::string& id, services::DataObject)>& take) const;

private:
    void Run(const char* statement) const;

    sqlite3* _database = nullptr;
};
