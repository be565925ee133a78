/*
 * Keeps settings in memory, backed by an SQLite file. Opening reads all rows into a map, and
 * lookups use only this map. Set changes the map first, then stores every value still waiting,
 * together with a checksum of the whole map, in one transaction. When the file can't be written,
 * the write statement is null and changes stay in memory. A damaged file is replaced by a new one
 * with the values that could still be read, provided that it could be set aside.
 */
#include "engine/storage/KeyValueStore.h"

#include "engine/core/Log.h"
#include "engine/storage/SetAside.h"

#include <sqlite3.h>
#include <zlib.h>

#include <algorithm>
#include <utility>

namespace engine {

KeyValueStore::KeyValueStore() = default;

KeyValueStore::KeyValueStore(const std::filesystem::path& file) {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    const int result = Open(file);
    if (result == SQLITE_DONE) return;
    // Other errors, such as a missing permission, don't mean damage. The file stays as it is, and
    // a second, read-only attempt at least fetches its values.
    if (result != SQLITE_CORRUPT && result != SQLITE_NOTADB) {
        LogError(file.string() + ": " + sqlite3_errstr(result) + "; what is set will not be kept");
        Open(file, true);
        return;
    }

    // Holds the rows read before the damage was met, and leaves the map empty for the next Open.
    // The damaged file is removed only if SetAside succeeded.
    const auto rescued = std::exchange(_values, {});
    if (SetAside(file)) std::filesystem::remove(file, ignored);
    if (Open(file) != SQLITE_DONE)
        LogError(file.string() + " cannot be written: nothing will be kept");
    // Set stores them in the new file, or only in memory if that couldn't be opened.
    for (const auto& [key, value] : rescued) {
        Set(key, value);
    }
}

KeyValueStore::~KeyValueStore() {
    Close();
}

void KeyValueStore::Close() {
    // The statement goes first, because sqlite3_close refuses to close a connection with open
    // statements. Both calls accept null, so Close may be repeated.
    sqlite3_finalize(std::exchange(_write, nullptr));
    sqlite3_close(std::exchange(_database, nullptr));
}

// Escapes the characters that have a special meaning in a "file:" address.
static std::string Escape(const std::string& path) {
    std::string escaped;
    for (const char letter : path) {
        // The percent sign is escaped too, or a name that contains "%3f" would be read as a
        // question mark. "50%?" becomes "50%25%3f".
        escaped += letter == '%'   ? "%25"
                   : letter == '?' ? "%3f"
                   : letter == '#' ? "%23"
                                   : std::string(1, letter);
    }
    return escaped;
}

// Returns SQLITE_DONE if all rows were read and the check passed, otherwise the error. After an
// error or a read-only opening the connection is closed again; the values read so far stay in the
// map.
int KeyValueStore::Open(const std::filesystem::path& file, bool readOnly) {
    // With a write-ahead log a commit needs no flush to survive the end of the program.
    static constexpr const char* Prepare =
        "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
        "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, value) WITHOUT ROWID;";
    sqlite3_stmt* read = nullptr;
    // With "immutable", reading works even where SQLite can't create its own files beside this one.
    const std::string address = "file:" + Escape(file.string()) + "?immutable=1";
    int result = readOnly ? sqlite3_open_v2(address.c_str(), &_database,
                                            SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr)
                          : sqlite3_open(file.c_str(), &_database);
    if (result == SQLITE_OK && !readOnly) {
        // Waits up to a second for another program's lock before giving up.
        sqlite3_busy_timeout(_database, 1000);
        result = sqlite3_exec(_database, Prepare, nullptr, nullptr, nullptr);
    }
    if (result == SQLITE_OK) {
        result =
            sqlite3_prepare_v2(_database, "SELECT key, value FROM settings", -1, &read, nullptr);
    }
    if (result == SQLITE_OK && !readOnly) {
        result = sqlite3_prepare_v2(_database, "REPLACE INTO settings VALUES (?, ?)", -1, &_write,
                                    nullptr);
    }
    if (result == SQLITE_OK) result = ReadValues(read);
    sqlite3_finalize(read);
    // Finds damage that reading the rows didn't meet. No answer at all also counts as damage.
    if (result == SQLITE_DONE && Ask("PRAGMA quick_check(1)") != "ok") result = SQLITE_CORRUPT;
    if (result == SQLITE_DONE) {
        const std::string sum = Ask("PRAGMA user_version");
        // A file without a checksum has 0 here. A wrong sum is only logged, and the values are
        // used all the same.
        if (sum != "0" && sum != std::to_string(Sum())) {
            LogError(file.string() + " has been changed: some settings may be others now");
        }
    }
    if (result != SQLITE_DONE || readOnly) Close();
    return result;
}

int KeyValueStore::ReadValues(sqlite3_stmt* rows) {
    const auto text = [&](int column) {
        // The text must be fetched before its length, since fetching may convert the value and
        // change the number of bytes.
        const auto* bytes = reinterpret_cast<const char*>(sqlite3_column_text(rows, column));
        return std::string(bytes ? bytes : "", sqlite3_column_bytes(rows, column));
    };
    int result = sqlite3_step(rows);
    for (; result == SQLITE_ROW; result = sqlite3_step(rows)) {
        if (sqlite3_column_type(rows, 0) == SQLITE_NULL) continue; // the page is damaged
        if (sqlite3_column_type(rows, 1) == SQLITE_INTEGER) {
            _values[text(0)] = sqlite3_column_int(rows, 1);
        } else {
            _values[text(0)] = text(1);
        }
    }
    return result;
}

std::string KeyValueStore::Ask(const char* question) const {
    sqlite3_stmt* ask = nullptr;
    std::string answer;
    if (sqlite3_prepare_v2(_database, question, -1, &ask, nullptr) == SQLITE_OK &&
        sqlite3_step(ask) == SQLITE_ROW) {
        answer = reinterpret_cast<const char*>(sqlite3_column_text(ask, 0));
    }
    sqlite3_finalize(ask);
    return answer;
}

// The checksum of all values, which the file keeps as its "user_version".
int KeyValueStore::Sum() const {
    uLong sum = 0;
    const auto add = [&](std::string_view text) {
        sum = crc32_z(sum, reinterpret_cast<const Bytef*>(text.data()), text.size());
    };
    for (const auto& [key, value] : _values) {
        const int* number = std::get_if<int>(&value);
        add(key);
        add(number ? std::to_string(*number) : std::get<std::string>(value));
    }
    // Dropping the lowest bit makes the 32-bit sum fit a positive int: 4294967295 becomes
    // 2147483647. Sums of 0 and 1 would both give 0 and are raised to 1.
    return std::max(1, int(sum >> 1)); // 0 means that the file has no checksum
}

std::optional<int> KeyValueStore::GetInt(std::string_view key) const {
    const auto found = _values.find(key);
    // Nothing is converted: a value stored as text gives no number, even if it looks like one.
    const int* value = found == _values.end() ? nullptr : std::get_if<int>(&found->second);
    return value ? std::optional(*value) : std::nullopt;
}

std::optional<std::string> KeyValueStore::GetText(std::string_view key) const {
    const auto found = _values.find(key);
    const auto* value = found == _values.end() ? nullptr : std::get_if<std::string>(&found->second);
    return value ? std::optional(*value) : std::nullopt;
}

void KeyValueStore::Set(std::string_view key, Value value) {
    auto found = _values.find(key);
    if (found == _values.end()) found = _values.try_emplace(std::string(key)).first;
    found->second = std::move(value);
    if (!_write) return;

    // Keys of earlier failed attempts are still in this set, so each new Set tries to store them
    // again.
    _unstored.insert(found->first);
    const auto run = [this](const std::string& statement) {
        return sqlite3_exec(_database, statement.c_str(), nullptr, nullptr, nullptr) == SQLITE_OK;
    };
    // IMMEDIATE takes the write lock at once, so a busy file is noticed before anything is
    // written. The first step that fails skips the rest and leads to the rollback.
    if (run("BEGIN IMMEDIATE") &&
        std::ranges::all_of(_unstored, [this](const auto& each) { return Write(each); }) &&
        run("PRAGMA user_version = " + std::to_string(Sum())) && run("COMMIT")) {
        return _unstored.clear();
    }
    // Read before the rollback, which would replace the message.
    LogError(std::string("a setting was not stored: ") + sqlite3_errmsg(_database));
    run("ROLLBACK");
}

bool KeyValueStore::Write(const std::string& key) {
    const Value& value = _values.at(key);
    sqlite3_bind_text(_write, 1, key.data(), static_cast<int>(key.size()), SQLITE_TRANSIENT);
    if (const int* number = std::get_if<int>(&value)) {
        sqlite3_bind_int(_write, 2, *number);
    } else {
        const auto& text = std::get<std::string>(value);
        sqlite3_bind_text(_write, 2, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
    }
    sqlite3_step(_write);
    // sqlite3_reset returns the error of the step before it, so that result needn't be checked
    // separately. It also readies the statement for the next key.
    return sqlite3_reset(_write) == SQLITE_OK;
}

} // namespace engine
