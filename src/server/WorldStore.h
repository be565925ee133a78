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

// The world's file: records by kind and id. What Write has stored survives even if the program
// is killed. At first it is only in the log beside the file, and is lost if the log gets damaged.
//
// While it is open, no other program can open it: each would hold the whole world in memory, and
// write over the other's changes. Each record has a checksum, so that damage is noticed; if you
// change a record by hand, set its sum to NULL.
class WorldStore {
public:
    // Why the file can't be used; what() also names the file.
    struct Fault : std::runtime_error {
        enum Reason {
            InUse,  // another program has it open
            Newer,  // only a newer version of the game can read it
            Full,   // the disk is full
            Locked, // it can't be opened or written
            Damaged,
        };
        Fault(Reason reason, const std::string& what) : runtime_error(what), reason(reason) {}
        Reason reason;
    };

    // With an empty path, nothing is stored. A missing file is replaced by its copy, if there is
    // one. Any function here can throw Fault, except KeepCopy.
    explicit WorldStore(const std::filesystem::path& file);
    ~WorldStore();
    WorldStore(const WorldStore&) = delete;
    WorldStore& operator=(const WorldStore&) = delete;

    struct Record {
        Record(std::string_view kind, std::string id, const services::DataObject& content);

        std::string_view kind;
        std::string id;
        services::Bytes content; // encoded; empty: deletes the record
    };

    // Whether the file already has this record, with the same content.
    bool Has(const Record& record) const;

    // Writes all records or none. `alone`: deletes all other records.
    void Write(const std::vector<Record>& records, bool alone = false);

    // Moves the log's contents into the file. That takes a while, in another thread: only calls
    // that need the file meanwhile wait for it. `beginsLog`: also makes the first write into the
    // empty log, which has to wait for the disk. The next Write is quick then, but a log stays.
    void Settle(bool beginsLog);
    bool isSettling() const;

    // `take` may throw for a record that it can't use. Such records, and those that can't be
    // decoded, are logged and skipped; they stay in the file.
    void Read(std::string_view kind,
              const std::function<void(const std::string& id, services::DataObject)>& take);

    // Kind and id of the records that have turned out to be changed or unreadable.
    const std::set<std::pair<std::string, std::string>>& damaged() const { return _damaged; }
    bool IsEmpty() const;

    // Writes a copy beside the file, unless a record is damaged. Throws nothing.
    void KeepCopy();

private:
    struct Finalize;
    using Statement = std::unique_ptr<struct sqlite3_stmt, Finalize>;

    void Begin();
    void Open();
    void CheckSums();
    Statement Prepare(const char* text) const;
    bool Step(const Statement& statement) const; // false: no more rows
    void Run(const char* statements) const;
    [[noreturn]] void Fail() const;
    [[noreturn]] void Fail(Fault::Reason reason, const std::string& why) const;

    std::filesystem::path _file;
    sqlite3* _database = nullptr;
    bool _hasSettled = true;
    std::future<void> _settling;
    std::set<std::pair<std::string, std::string>> _damaged;
};
