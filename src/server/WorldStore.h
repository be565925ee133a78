#pragma once

#include "services/gameserver/Codec.h"

#include <filesystem>
#include <functional>
#include <future>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct sqlite3;

// The world's file: records by kind and id. What Write has returned from is there after a kill: at
// first in the log beside the file, which nothing protects from damage.
//
// It is this program's alone while it is open: whoever plays a world holds all of it in memory, and
// two would write over each other's. Each record has a sum, so that one whose bytes have changed is
// noticed; who changes a record by hand sets its sum to NULL.
class WorldStore {
public:
    // Why the file can't be used; what() names it.
    struct Fault : std::runtime_error {
        enum Reason {
            InUse,  // another program has it open
            Newer,  // it comes from a newer game, which alone can read it
            Full,   // there is no room left
            Locked, // it can't be opened or written
            Damaged,
        };
        Fault(Reason reason, const std::string& what) : runtime_error(what), reason(reason) {}
        Reason reason;
    };

    // Without a file it keeps nothing. One that is gone goes on as its copy, if it has one.
    // Everything here throws Fault.
    explicit WorldStore(const std::filesystem::path& file);
    ~WorldStore();
    WorldStore(const WorldStore&) = delete;
    WorldStore& operator=(const WorldStore&) = delete;

    struct Record {
        Record(std::string_view kind, std::string id, const services::DataObject& content);

        std::string_view kind;
        std::string id;
        services::Bytes content; // encoded; empty: it is gone
    };

    // Whether it is there as it would be written.
    bool Has(const Record& record) const;

    // All or nothing. `alone`: whatever else there was is gone.
    void Write(const std::vector<Record>& records, bool alone = false);

    // Brings what has been written out of the log into the file. The disk takes its time for that:
    // nobody waits, but for whoever needs the file meanwhile.
    void Settle();

    // `take` may throw for what it can't use. That, and what can't be decoded, is logged, left out
    // and stays in the file.
    void Read(std::string_view kind,
              const std::function<void(const std::string& id, services::DataObject)>& take);

    // Kind and id of what isn't as it was written, or is unreadable, as far as that is known.
    const std::set<std::pair<std::string, std::string>>& damaged() const { return _damaged; }
    bool IsEmpty() const;

    // Beside the file, when everything is whole. Throws nothing.
    void KeepCopy();

private:
    struct Finalize;
    using Statement = std::unique_ptr<struct sqlite3_stmt, Finalize>;

    void Begin();
    void Open();
    void CheckSums();
    Statement Prepare(const char* text) const;
    bool Step(const Statement& statement) const; // false: at the end
    void Run(const char* statements) const;
    [[noreturn]] void Fail() const;
    [[noreturn]] void Fail(Fault::Reason reason, const std::string& why) const;

    std::filesystem::path _file;
    sqlite3* _database = nullptr;
    bool _hasSettled = true;
    std::future<void> _settling;
    std::set<std::pair<std::string, std::string>> _damaged;
};
