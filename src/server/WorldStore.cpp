#include "server/WorldStore.h"

#include "services/gameserver/Codec.h"

#include <sqlite3.h>

#include <fcntl.h>
#include <memory>
#include <stdexcept>
#include <unistd.h>

namespace {

constexpr int Version = 1; // of the tables

struct Finalize {
    void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
};
using Statement = std::unique_ptr<sqlite3_stmt, Finalize>;

Statement Prepare(sqlite3* database, const char* text) {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(database, text, -1, &statement, nullptr) != SQLITE_OK) {
        throw std::runtime_error(std::string("the world's file: ") + sqlite3_errmsg(database));
    }
    return Statement(statement);
}

void Bind(sqlite3_stmt* statement, int index, std::string_view text) {
    sqlite3_bind_text(statement, index, text.data(), int(text.size()), SQLITE_TRANSIENT);
}

} // namespace

WorldStore::WorldStore(const std::filesystem::path& file) {
    if (file.empty()) return;
    // Players' e-mail addresses are nobody else's business.
    const int descriptor = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (descriptor >= 0) close(descriptor);
    if (sqlite3_open(file.c_str(), &_database) != SQLITE_OK) {
        const std::string reason = sqlite3_errmsg(_database);
        sqlite3_close(_database);
        throw std::runtime_error(file.string() + ": " + reason);
    }
    try {
        sqlite3_busy_timeout(_database, 2000);
        Statement version = Prepare(_database, "PRAGMA user_version");
        sqlite3_step(version.get());
        const int written = sqlite3_column_int(version.get(), 0);
        version.reset();
        if (written > Version) {
            throw Newer(file.string() + " belongs to a newer version of the game");
        }
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
        Run("CREATE TABLE IF NOT EXISTS records (kind TEXT, id TEXT, content BLOB, "
            "PRIMARY KEY (kind, id)) WITHOUT ROWID");
        Run(("PRAGMA user_version = " + std::to_string(Version)).c_str());
    } catch (...) {
        sqlite3_close(_database);
        throw;
    }
}

WorldStore::~WorldStore() {
    sqlite3_close(_database);
}

void WorldStore::Run(const char* statement) const {
    if (sqlite3_exec(_database, statement, nullptr, nullptr, nullptr) != SQLITE_OK) {
        throw std::runtime_error(std::string("the world's file: ") + sqlite3_errmsg(_database));
    }
}

void WorldStore::Write(const std::vector<Record>& records) {
    if (!_database || records.empty()) return;
    const Statement replace = Prepare(_database, "REPLACE INTO records VALUES (?, ?, ?)");
    const Statement remove = Prepare(_database, "DELETE FROM records WHERE kind = ? AND id = ?");
    Run("BEGIN IMMEDIATE");
    try {
        for (const Record& record : records) {
            sqlite3_stmt* statement = record.content.empty() ? remove.get() : replace.get();
            const services::Bytes bytes =
                record.content.empty() ? services::Bytes() : EncodeBody(record.content);
            Bind(statement, 1, record.kind);
            Bind(statement, 2, record.id);
            if (!bytes.empty()) {
                sqlite3_bind_blob(statement, 3, bytes.data(), int(bytes.size()), SQLITE_TRANSIENT);
            }
            if (sqlite3_step(statement) != SQLITE_DONE) {
                throw std::runtime_error(std::string("the world's file: ") +
                                         sqlite3_errmsg(_database));
            }
            sqlite3_reset(statement);
        }
        Run("COMMIT");
    } catch (...) {
        sqlite3_exec(_database, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

void WorldStore::Read(
    std::string_view kind,
    const std::function<void(const std::string&, services::DataObject)>& take) const {
    if (!_database) return;
    const Statement read =
        Prepare(_database, "SELECT id, content FROM records WHERE kind = ? ORDER BY id");
    Bind(read.get(), 1, kind);
    while (sqlite3_step(read.get()) == SQLITE_ROW) {
        const auto* id = reinterpret_cast<const char*>(sqlite3_column_text(read.get(), 0));
        const auto* bytes = static_cast<const std::uint8_t*>(sqlite3_column_blob(read.get(), 1));
        const auto size = std::size_t(sqlite3_column_bytes(read.get(), 1));
        take(id, services::DecodeBody({bytes, size}));
    }
}
