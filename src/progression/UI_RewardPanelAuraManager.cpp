#include "progression/UI_RewardPanelAuraManager.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/bags/BagTramas.h"

void UI_RewardPanelAuraManager::OpenFromPrizeBundleData(const std::vector<PrizeBundleData>& prizes,
                                                        const std::string&) {
    for (const PrizeBundleData& prize : prizes) {
        Qelm_Multiuser::Instance().DeliverTramaToSuscribers(
            IncomingAddItemsToBag(prize.listBagItems));
    }
}
