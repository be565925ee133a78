/*
 * Picks the cloud by the Firebase key in the settings: without a key a LocalCloud on cloud.json,
 * with one a RestCloud on account.json.
 */
#include "business/MakeCloud.h"

#include "business/GameSettings.h"
#include "services/cloud/RestCloud.h"
#include "services/signin/SignInKits.h"

std::unique_ptr<services::Cloud> MakeCloud(const std::filesystem::path& storage) {
    const GameSettingsSO settings = GameSettings::Read();
    if (settings.firebaseApiKey.empty()) {
        return std::make_unique<services::LocalCloud>(storage / "cloud.json");
    }
    // Sets the kits back to their default value before the RestCloud exists.
    services::SignInKits::Get() = {};
    return std::make_unique<services::RestCloud>(
        services::RestCloud::Options{.apiKey = settings.firebaseApiKey,
                                     .databaseUrl = settings.firebaseUrl,
                                     .file = storage / "account.json"});
}
