#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"

// Fetches the prizes that the server has kept for the player, once, and shows them.
class CollectPendingPrize : public engine::Trackable, public IReceiveTrama {
public:
    CollectPendingPrize();
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
};
