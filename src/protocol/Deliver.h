#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"

// For who plays the server's part: brings a record to the bus.
inline void Deliver(const Qelm_AbstractIncomingTrama& trama) {
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(trama);
}
