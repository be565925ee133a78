#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <variant>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

// Small values by key that outlive the program, also when it is killed at any moment. A value is an
// int or a text; reading it as the other kind finds nothing.
//
// Reads come from memory, writes go to the file at once, or with the next one if the disk is full.
// A damaged file is put aside, and a new one begins with what could be read. A file that can't be
// opened for writing is read and left alone: changes then last only until the program ends.
class KeyValueStore {
public:
    KeyValueStore(); // in memory only
    explicit KeyValueStore(const std::filesystem::path& file);
    ~KeyValueStore();

    std::optional<int> GetInt(std::string_view key) const;
    std::optional<std::string> GetText(std::string_view key) const;

    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

private:
    using Value = std::variant<int, std::string>;

    int Open(const std::filesystem::path& file, bool readOnly = false); // a result code of SQLite
    int ReadValues(sqlite3_stmt* rows);                                 // likewise
    void Close();
    void Set(std::string_view key, Value value);
    bool Write(const std::string& key); // within a transaction
    std::string Ask(const char* question) const;
    int Sum() const;

    std::map<std::string, Value, std::less<>> _values;
    std::set<std::string> _unstored; // could not be written yet: the next change takes them along
    sqlite3* _database = nullptr;
    sqlite3_stmt* _write = nullptr;
};

} // namespace engine
