#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include <cstdint>

// The time until the player gets new energy. The server sends it now and then; in between it is
// counted down here, also while the device sleeps. Created when the program starts, so that it
// misses no message.
class TimeResetManager final : public Qelm_Singleton<TimeResetManager>, public IReceiveTrama {
public:
    void Initialize() override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    // Milliseconds. Negative once it has passed, and before the server has sent it.
    std::int64_t GetTimeSpanToResetTime() const;

private:
    std::int64_t _timeToResetTime = 0;
    std::int64_t _timeStartMilliseconds = 0;
};
