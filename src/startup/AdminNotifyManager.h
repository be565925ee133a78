#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"

// Ends the game for a player whom a moderator has banned or suspended, wherever he is when the
// notice arrives. The first scene contains it, since nothing else would create it.
class AdminNotifyManager : public Qelm_Singleton<AdminNotifyManager>, public IReceiveTrama {
public:
    void Initialize() override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
};
