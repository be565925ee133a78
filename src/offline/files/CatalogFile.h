#pragma once

#include <nlohmann/json_fwd.hpp>

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// Catalogs outside the program: the files that authors and importers edit, and what is published
// for the game server. A row is a record whose keys are the names of its fields; a file is
// {"list": [ … ]} with one line for each row, so that changes are easy to review.
//
// RecordOf accepts a row of any catalog, or a RoomData. Only objects, colours, textures, stickers
// and formulas can also be read from and saved to files.

// A row that cannot be read is logged and left out. Returns nothing when there is no such file, or
// when it is no catalog. Formulas need GameData's catalogs of objects and ingredients.
template<class Row>
std::optional<std::vector<Row>> ReadJSONCatalog(const std::filesystem::path& file);

// If the file cannot be written, this logs an error and returns false; the old file stays.
template<class Row>
bool SaveJSONFromList(const std::filesystem::path& file, const std::vector<Row>& rows);

template<class Row>
nlohmann::ordered_json RecordOf(const Row& row);

// The file of a model has one list of records: {"parts": [ … ]} or {"properties": [ … ]}.
template<class Record>
std::optional<std::vector<Record>> ReadModelFile(const std::string& text, const char* member);
template<class Record>
std::string WriteModelFile(const std::vector<Record>& records, const char* member);

// Replaces the whole file or leaves it as it was.
bool WriteText(const std::filesystem::path& file, const std::string& text);
std::optional<std::string> ReadText(const std::filesystem::path& file);
