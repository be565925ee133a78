/*
 * Stores records in an SQLite file and notices when one has changed since it was written. The
 * constructor makes or brings back a missing file, then checks its version, its structure and the
 * stored checksums, and upgrades older tables. Write commits to the log beside the file; Settle
 * moves the log into the file on another thread. That thread uses the same connection, so Prepare
 * waits for it, and code that calls Run after opening has to call Prepare first. A null _database
 * means that nothing is stored.
 */
#include "server/WorldStore.h"

#include "engine/core/Log.h"
#include "engine/storage/BringBack.h"

#include <sqlite3.h>
#include <zlib.h>

#include <cerrno>
#include <chrono>
#include <fcntl.h>
#include <memory>
#include <unistd.h>

namespace fs = std::filesystem;
using namespace std::chrono_literals;
using enum WorldStore::Fault::Reason;

namespace {

// Tables and AddSums write this number into the file too, so the three have to change together.
constexpr int Version = 2; // the version of the tables
constexpr const char* Tables =
    "BEGIN IMMEDIATE; PRAGMA user_version = 2;"
    "CREATE TABLE records (kind TEXT, id TEXT, content BLOB, sum INTEGER, "
    "PRIMARY KEY (kind, id)) WITHOUT ROWID; COMMIT";

// SQLITE_TRANSIENT makes SQLite copy the text at once, so a caller may pass a temporary string, as
// KeepCopy does.
void Bind(sqlite3_stmt* statement, int index, std::string_view text) {
    sqlite3_bind_text(statement, index, text.data(), int(text.size()), SQLITE_TRANSIENT);
}

std::string Text(sqlite3_stmt* row, int column) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
    return {text ? text : "", std::size_t(sqlite3_column_bytes(row, column))};
}

// The span points into SQLite's own memory: it has to be used before the statement's next step,
// reset or end.
std::span<const std::uint8_t> Blob(sqlite3_stmt* row, int column) {
    const auto* bytes = static_cast<const std::uint8_t*>(sqlite3_column_blob(row, column));
    return {bytes, std::size_t(sqlite3_column_bytes(row, column))};
}

// The checksum runs on over kind, id and content, so content that has ended up under another id is
// noticed as well.
std::int64_t Sum(std::string_view kind, std::string_view id,
                 std::span<const std::uint8_t> content) {
    uLong sum = 0;
    const auto add = [&](const void* bytes, std::size_t size) {
        sum = crc32_z(sum, static_cast<const Bytef*>(bytes), size);
    };
    add(kind.data(), kind.size());
    add(id.data(), id.size());
    // Given a null pointer, crc32_z would restart the checksum.
    if (!content.empty()) add(content.data(), content.size());
    return std::int64_t(sum);
}

// Empty content leaves parameters 3 and 4 alone: the DELETE in Write has only two, and in Has they
// stay NULL.
void Bind(sqlite3_stmt* statement, const WorldStore::Record& record) {
    Bind(statement, 1, record.kind);
    Bind(statement, 2, record.id);
    const services::Bytes& content = record.content;
    if (content.empty()) return;
    sqlite3_bind_blob(statement, 3, content.data(), int(content.size()), SQLITE_TRANSIENT);
    sqlite3_bind_int64(statement, 4, Sum(record.kind, record.id, content));
}

// Creates the file so that only its owner can read it: it holds players' e-mail addresses.
void MakePrivate(const fs::path& draft) {
    std::error_code ignored;
    fs::remove(draft, ignored); // left by a program that was killed while it wrote
    const int made = open(draft.c_str(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (made >= 0) close(made);
}

} // namespace

// --- Statements ---

struct WorldStore::Finalize {
    void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
};

WorldStore::Statement WorldStore::Prepare(const char* text) const {
    if (_settling.valid()) _settling.wait();
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(_database, text, -1, &statement, nullptr) != SQLITE_OK) Fail();
    return Statement(statement);
}

bool WorldStore::Step(const Statement& statement) const {
    const int result = sqlite3_step(statement.get());
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail();
    return result == SQLITE_ROW;
}

void WorldStore::Run(const char* statements) const {
    if (sqlite3_exec(_database, statements, nullptr, nullptr, nullptr) != SQLITE_OK) Fail();
}

// Sorts SQLite's latest error into a Fault. The connection keeps only the error of its last call,
// so this has to follow the failed call directly.
void WorldStore::Fail() const {
    const int result = sqlite3_extended_errcode(_database);
    const int cause = sqlite3_system_errno(_database);
    const std::string why = sqlite3_errmsg(_database);
    const bool cannotBeRead = result == SQLITE_IOERR_READ || result == SQLITE_IOERR_SHORT_READ ||
                              result == SQLITE_IOERR_CORRUPTFS;
    // A used-up quota, too, can show as a failed write.
    const bool isFull = result == SQLITE_IOERR_WRITE || cause == ENOSPC || cause == EDQUOT;
    // The low byte is the general code: a failed read is 266, and 266 & 0xff is 10, SQLITE_IOERR,
    // which would end as Locked. So failed reads and full disks are picked out before that.
    switch (cannotBeRead ? SQLITE_CORRUPT : isFull ? SQLITE_FULL : result & 0xff) {
    case SQLITE_BUSY:
    case SQLITE_LOCKED:
        Fail(InUse, "is open already in another program");
    case SQLITE_FULL:
        Fail(Full, "has no room left: " + why);
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
    case SQLITE_ERROR: // its tables aren't ours
        Fail(Damaged, "is damaged: " + why);
    default:
        Fail(Locked, "can't be opened or written: " + why);
    }
}

void WorldStore::Fail(Fault::Reason reason, const std::string& why) const {
    throw Fault(reason, "the world " + _file.string() + " " + why);
}

// --- Opening ---

WorldStore::WorldStore(const fs::path& file) : _file(file) {
    if (file.empty()) return;
    try {
        std::error_code ignored;
        if (!fs::exists(file, ignored)) {
            fs::remove(file.string() + "-wal", ignored); // SQLite would apply it to the next file
            if (!engine::BringBack(file)) Begin();
        }
        Open();
    } catch (...) {
        // The destructor doesn't run when a constructor throws, so the connection is closed here.
        // Closing a null one does nothing.
        sqlite3_close(_database);
        throw;
    }
}

// Writes the new file under another name first. Otherwise, a program that is killed meanwhile would
// leave half a file, which would later be taken for a damaged one.
void WorldStore::Begin() {
    const fs::path draft = _file.string() + ".new";
    MakePrivate(draft);
    if (sqlite3_open(draft.c_str(), &_database) != SQLITE_OK) Fail();
    Run(Tables);
    sqlite3_close(std::exchange(_database, nullptr));
    std::error_code error;
    fs::create_hard_link(draft, _file, error); // fails if another program has made the file
    // A file system without hard links gets a rename instead, which would replace an existing
    // file, hence the check.
    if (error && !fs::exists(_file, error)) fs::rename(draft, _file, error);
    fs::remove(draft, error);
}

void WorldStore::Open() {
    std::error_code error;
    // SQLite takes an empty file for a new database: its version would be 0, and a lost world
    // would silently begin again with new tables.
    if (fs::file_size(_file, error) == 0 && !error) {
        Fail(Damaged, "is damaged: nothing is left of it");
    }
    if (sqlite3_open(_file.c_str(), &_database) != SQLITE_OK) Fail();
    sqlite3_extended_result_codes(_database, 1);
    sqlite3_busy_timeout(_database, 2000); // another program may be about to close it
    Run("PRAGMA locking_mode = EXCLUSIVE");
    const Statement version = Prepare("PRAGMA user_version");
    Step(version);
    const int written = sqlite3_column_int(version.get(), 0);
    // An unfinished statement would keep SQLite from changing to WAL below. The column is read
    // before this, as a reset drops the row.
    sqlite3_reset(version.get());
    constexpr int MostVersions = 100; // a higher number is damage
    // With Version 2, a file with 3 to 99 is Newer; 100 and above, or below 0, falls through to
    // Damaged.
    if (written > Version && written < MostVersions) {
        Fail(Newer, "belongs to a newer version of the game");
    }
    if (written > Version || written < 0) Fail(Damaged, "is damaged: it has no version");
    const Statement check = Prepare("PRAGMA quick_check(1)");
    Step(check);
    if (const std::string found = Text(check.get(), 0); found != "ok") {
        Fail(Damaged, "is damaged: " + found);
    }
    sqlite3_reset(check.get());
    if (sqlite3_db_readonly(_database, "main") == 1) {
        // SQLite can't write. If the system would allow it, a damaged byte in the file's header is
        // to blame.
        Fail(access(_file.c_str(), W_OK) == 0 ? Damaged : Locked, "can't be written");
    }

    // With NORMAL, a commit doesn't wait for the disk. A killed program loses nothing by that,
    // while a power failure can take the last commits, though it leaves the file whole.
    Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
    static constexpr const char* AddSums = "BEGIN IMMEDIATE; PRAGMA user_version = 2;"
                                           "ALTER TABLE records ADD COLUMN sum INTEGER; COMMIT";
    // Version 0 has no tables yet; version 1 only lacks the sums. Its records get NULL there, so
    // CheckSums passes over them until they are next written.
    if (written < Version) Run(written == 0 ? Tables : AddSums);
    CheckSums();
}

WorldStore::~WorldStore() {
    // The future would wait in its own destructor too, but that runs after this body, when the
    // thread's connection would be closed already.
    if (_settling.valid()) _settling.wait();
    sqlite3_close(_database);
}

void WorldStore::CheckSums() {
    _damaged.clear();
    const Statement read =
        Prepare("SELECT kind, id, content, sum FROM records WHERE sum IS NOT NULL");
    while (Step(read)) {
        const std::string kind = Text(read.get(), 0), id = Text(read.get(), 1);
        if (Sum(kind, id, Blob(read.get(), 2)) == sqlite3_column_int64(read.get(), 3)) continue;
        engine::LogError("the world " + _file.string() + ": the " + kind + " " + id +
                         " isn't as it was written");
        _damaged.emplace(kind, id);
    }
}

bool WorldStore::IsEmpty() const {
    return !_database || !Step(Prepare("SELECT 1 FROM records LIMIT 1"));
}

// --- Records ---

WorldStore::Record::Record(std::string_view kind, std::string id,
                           const services::DataObject& content)
    : kind(kind), id(std::move(id)),
      content(content.empty() ? services::Bytes() : services::EncodeBody(content)) {}

// A record whose stored sum is NULL or wrong never matches, nor does one with empty content, as
// NULL equals nothing in SQL.
bool WorldStore::Has(const Record& record) const {
    if (!_database) return false;
    const Statement find = Prepare("SELECT 1 FROM records "
                                   "WHERE kind = ? AND id = ? AND content = ? AND sum = ?");
    Bind(find.get(), record);
    return Step(find);
}

void WorldStore::Write(const std::vector<Record>& records, bool alone) {
    if (!_database || records.empty()) return;
    // Prepared before BEGIN: this waits for Settle's thread, and a failure here leaves no
    // transaction open.
    const Statement replace = Prepare("REPLACE INTO records VALUES (?, ?, ?, ?)");
    const Statement remove = Prepare("DELETE FROM records WHERE kind = ? AND id = ?");
    Run("BEGIN IMMEDIATE");
    try {
        if (alone) Run("DELETE FROM records");
        for (const Record& record : records) {
            const Statement& statement = record.content.empty() ? remove : replace;
            Bind(statement.get(), record);
            Step(statement);
            // Parameters can't be bound again before a reset. If a kind and id occur twice, the
            // later record wins.
            sqlite3_reset(statement.get());
        }
        Run("COMMIT");
        _hasSettled = false;
    } catch (...) {
        // Not through Run: SQLite may have rolled back by itself, as after a full disk, and the
        // error from a second ROLLBACK would replace the real one.
        sqlite3_exec(_database, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

void WorldStore::Settle(bool beginsLog) {
    // Without a Write since the last time there is nothing to move. After one, the earlier thread
    // is done, as Write has waited for it in Prepare, so two never overlap.
    if (std::exchange(_hasSettled, true)) return;
    // If this fails, everything is still in the log. TRUNCATE empties the log: if a full one stayed
    // and its end got damaged, the older pages before that would hide the file's newer ones.
    _settling = std::async(std::launch::async, [database = _database, beginsLog] {
        sqlite3_wal_checkpoint_v2(database, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
        if (beginsLog)
            sqlite3_exec(database, "PRAGMA application_id = 0", nullptr, nullptr, nullptr);
    });
}

bool WorldStore::isSettling() const {
    return _settling.valid() && _settling.wait_for(0s) != std::future_status::ready;
}

void WorldStore::Read(std::string_view kind,
                      const std::function<void(const std::string&, services::DataObject)>& take) {
    if (!_database) return;
    const Statement read = Prepare("SELECT id, content FROM records WHERE kind = ? ORDER BY id");
    Bind(read.get(), 1, kind);
    while (Step(read)) {
        const std::string id = Text(read.get(), 0);
        // Errors of one record end here, but a failed Step is outside and ends the whole reading
        // with a Fault.
        try {
            take(id, services::DecodeBody(Blob(read.get(), 1)));
        } catch (const std::exception& error) {
            engine::LogError("the world " + _file.string() + ": the " + std::string(kind) + " " +
                             id + " is unreadable: " + error.what());
            _damaged.emplace(kind, id);
        }
    }
}

void WorldStore::KeepCopy() {
    if (!_database) return;
    const fs::path copy = _file.string() + ".copy", draft = copy.string() + ".new";
    try {
        CheckSums();
        if (!_damaged.empty()) return;
        MakePrivate(draft);
        // Writes what is still in the log as well, so the copy is complete without it. SQLite
        // accepts the draft because it is empty.
        const Statement write = Prepare("VACUUM INTO ?");
        Bind(write.get(), 1, draft.string());
        Step(write);
        // Replaces the old copy in one step, so a program killed before this leaves that one
        // untouched.
        fs::rename(draft, copy);
    } catch (const std::exception& error) { // only the copy has failed
        engine::LogError(copy.string() + ": " + error.what());
        std::error_code ignored;
        fs::remove(draft, ignored);
    }
}
