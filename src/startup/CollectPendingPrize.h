#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"

// Fetches the prizes that the server has kept for the player, once, and shows them: also when they
// come after the player has gone on without.
class CollectPendingPrize : public engine::Trackable, public IReceiveTrama {
public:
    CollectPendingPrize();
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
    bool isWaiting() const { return _isWaiting; } // behind the loading screen

private:
    bool _isWaiting = true;
};
