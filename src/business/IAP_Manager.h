#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include <any>

// Opens the phone's store once the game server is connected, and remembers that the player has
// paid: he then sees fewer adverts.
class IAP_Manager : public Qelm_Singleton<IAP_Manager> {
public:
    static constexpr const char* PayingUser = "Qelm_PayingUser"; // stored on this device

    void Initialize() override { StartRoutine(OpenStore()); }

private:
    engine::Routine OpenStore();
    void CallBackFunction(const std::string& eventValue, const std::string& idItem,
                          bool isRestorePurchase, const std::any& extraParams);
};
