/*
 * Opens the store page named in the game settings; CanRate() tells beforehand whether that is a
 * web address.
 */
#include "store/RateMeManager.h"

#include "services/device/Links.h"
#include "startup/GameSettings.h"

static const std::string& StorePage() {
    return GameSettings::Instance().GameSettingsData().storeUrl;
}

bool RateMeManager::CanRate() {
    return services::IsWebAddress(StorePage());
}

void RateMeManager::RateGame() {
    services::OpenLink(StorePage());
}
