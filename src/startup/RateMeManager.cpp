#include "startup/RateMeManager.h"

#include "business/GameSettings.h"
#include "services/device/Links.h"

static const std::string& StorePage() {
    return GameSettings::Instance().GameSettingsData().storeUrl;
}

bool RateMeManager::CanRate() {
    return services::IsWebAddress(StorePage());
}

void RateMeManager::RateGame() {
    services::OpenLink(StorePage());
}
