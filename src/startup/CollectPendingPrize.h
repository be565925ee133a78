#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"

// Fetches the prizes that the server has kept for the player, and shows them even if the answer
// comes after the time-out.
class CollectPendingPrize : public engine::Trackable, public IReceiveTrama {
public:
    CollectPendingPrize();
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
    bool isWaiting() const { return _isWaiting; } // the loading screen is open until the answer

private:
    bool _isWaiting = true;
};
