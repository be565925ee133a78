#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include <cstdint>

// When the player gets new energy. The server tells it now and then; in between the time runs here,
// also while the device sleeps.
// It listens from the start of the program on.
class TimeResetManager final : public Qelm_Singleton<TimeResetManager>, public IReceiveTrama {
public:
    void Initialize() override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    // Milliseconds. Negative once it has passed, and before the server has told anything.
    std::int64_t GetTimeSpanToResetTime() const;

private:
    std::int64_t _timeToResetTime = 0;
    std::int64_t _timeStartMilliseconds = 0;
};
