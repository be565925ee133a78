#include "store/RateMeManager.h"

#include "services/device/Links.h"
#include "startup/GameSettings.h"

void RateMeManager::RateGame() {
    services::OpenLink(GameSettings::Instance().GameSettingsData().storeUrl);
}
