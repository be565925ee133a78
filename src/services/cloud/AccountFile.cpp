/*
 * Reads the account into content and writes it back to a file and its copy. The constructor reads
 * at once; after that the owner changes content and calls Save. Until a read has succeeded,
 * _isRead is false and Save refuses to write, so an account that couldn't be read isn't
 * overwritten. Open repeats whichever step failed.
 */
#include "services/cloud/AccountFile.h"

#include "engine/core/Log.h"
#include "engine/storage/BringBack.h"
#include "engine/storage/SetAside.h"
#include "services/Digest.h"
#include "services/cloud/PrivateFile.h"

#include <fstream>
#include <utility>

namespace services {

using nlohmann::json;

AccountFile::AccountFile(std::filesystem::path file, Check isSound)
    : _file(std::move(file)), _copy(_file.string() + ".copy"), _isSound(std::move(isSound)) {
    Read();
}

json AccountFile::ReadWhole(const std::filesystem::path& file) const {
    std::ifstream stream(file);
    json read = json::parse(stream, nullptr, false);
    if (!read.is_object()) return {};
    const json sum = read.value("sum", json()); // older files have none
    read.erase("sum");
    // The checksum covers the compact text without "sum". Keys are kept sorted, so parsing and
    // dumping again gives the same text, whatever the indentation in the file.
    const bool isWhole = (sum.is_null() || sum == Md5(read.dump())) && _isSound(read);
    return isWhole ? read : json();
}

void AccountFile::Read() {
    const bool wasGone = engine::BringBack(_file);
    std::error_code error;
    const auto kind = std::filesystem::status(_file, error).type();
    _isRead = _file.empty() || kind == std::filesystem::file_type::not_found;
    // Locked is assumed until the end of Read, so both early returns below leave it so.
    _state = _isRead ? StorageState::Kept : StorageState::Locked;
    if (_isRead) return;
    if (!std::ifstream(_file)) return engine::LogError(_file.string() + ": can't be opened");

    json read = ReadWhole(_file);
    const bool isWhole = !read.is_null();
    if (!isWhole) {
        // If the damaged file can't be put aside, it stays unread, and Save can't write over it.
        if (!engine::SetAside(_file)) return;
        read = ReadWhole(_copy);
        _isLost = read.is_null();
    }
    content = _isLost ? json::object() : std::move(read);
    _state = StorageState::Kept;
    _isRead = true;
    // Writes both files anew after a repair, so the next start finds them whole.
    if (!isWhole || wasGone) Save();
}

bool AccountFile::Save() {
    // Without a path this returns true, as Read has set _isRead; for a locked file it returns
    // false.
    if (_file.empty() || !_isRead) return _isRead;
    json sealed = content;
    sealed["sum"] = Md5(content.dump());
    const std::string text = sealed.dump(1);
    const std::error_code error = WritePrivateFile(_file, text);
    // The copy follows only a successful write, so a failed one leaves the older copy to fall back
    // on.
    if (!error) WritePrivateFile(_copy, text);
    const bool isForbidden = error == std::errc::permission_denied ||
                             error == std::errc::operation_not_permitted ||
                             error == std::errc::read_only_file_system;
    _state = !error ? StorageState::Kept : isForbidden ? StorageState::Locked : StorageState::Full;
    return !error;
}

void AccountFile::Remove() {
    content = json::object();
    if (_file.empty() || !_isRead) return;
    std::error_code ignored;
    std::filesystem::remove(_copy, ignored); // first: a copy left alone would restore the account
    std::filesystem::remove(_file, ignored);
}

StorageState AccountFile::Open() {
    if (!_isRead) {
        Read();
    } else if (_state != StorageState::Kept) {
        Save();
    }
    // The loss is held back while the state is Full or Locked, and told once writing works.
    const bool isNews = _state == StorageState::Kept && std::exchange(_isLost, false);
    return isNews ? StorageState::Lost : _state;
}

} // namespace services
