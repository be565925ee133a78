#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// What this device remembers from run to run, whoever signs in. A read of a missing key stores and
// returns the default. Booleans are stored as 1 and 0.
class Qelm_PersistentDataManager {
public:
    // Until the program names a file, values last as long as the process.
    static void Open(const std::filesystem::path& file);
    static void OpenInMemory();

    static int GetInteger(std::string_view key, int defaultValue = 0);
    static std::string GetString(std::string_view key, std::string_view defaultValue = {});
    static bool GetBoolean(std::string_view key, bool defaultValue = false);

    static void SaveInteger(std::string_view key, int value);
    static void SaveString(std::string_view key, std::string_view value);
    static void SaveBoolean(std::string_view key, bool value);

    // The number of this run on this device: 0 for the first.
    static int GetSessionNumber();
};

// Keys with a variable part.
struct PersistentDataKeys {
    static std::string GetSocialMediaKey(std::string_view socialMedia);
    static std::string GetHasBoughtBundleKey(std::string_view iapItemId);
};
