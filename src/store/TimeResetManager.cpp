#include "store/TimeResetManager.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "engine/core/World.h"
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
    _timeStartMilliseconds = world().time() * 1000;
}

std::int64_t TimeResetManager::GetTimeSpanToResetTime() const {
    const double passed = world().time() * 1000 - _timeStartMilliseconds;
    return _timeToResetTime - static_cast<std::int64_t>(passed);
}
