/*
 * Stores the server's remaining time with the local clock at its arrival, and subtracts the
 * elapsed time whenever asked, so no timer has to run.
 */
#include "store/TimeResetManager.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "protocol/tasks/Tasks.h"

#include <algorithm>

ENGINE_COMPONENT(TimeResetManager);

void TimeResetManager::Initialize() {
    Qelm_Multiuser::Instance().Suscribe(this, IncomingSetTimeReset::Id);
}

void TimeResetManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* reset = trama.As<IncomingSetTimeReset>();
    if (!reset) return;
    _timeToResetTime = std::max<std::int64_t>(0, reset->timeToResetTime);
    _timeStartMilliseconds = Qelm_TimeUtils::Now();
}

// With 60000 received, the result is 45000 after 15 seconds and -10000 after 70.
std::int64_t TimeResetManager::GetTimeSpanToResetTime() const {
    // Never counts a negative time, as the clock may have been set back.
    return _timeToResetTime -
           std::max<std::int64_t>(0, Qelm_TimeUtils::Now() - _timeStartMilliseconds);
}
