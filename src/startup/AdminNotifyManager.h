#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"

// Takes a player whom a moderator has banned or suspended out of the game, wherever the notice
// arrives. Nothing makes it on demand: the first scene holds it.
class AdminNotifyManager : public Qelm_Singleton<AdminNotifyManager>, public IReceiveTrama {
public:
    void Initialize() override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
};
