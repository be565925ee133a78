#pragma once

#include "Scripts/Qelm_Framework/IMultiuser.h"
#include "business/EventConnectionState.h"
#include "engine/core/Routine.h"

#include <string>

class Qelm_AbstractIncomingTrama;

// One phase on the way from launch to the hub. It runs its steps one after the other, then calls
// back once with the result. A screen makes a new one for each run and keeps it: whatever a phase
// has begun ends when it is destroyed.
class AbstractConnectionPhase : public engine::Trackable {
public:
    using Callback = engine::Callback<void(const EventPhaseResult&)>;

    virtual ~AbstractConnectionPhase() = default;

    void StartPhase(Callback callback);

protected:
    virtual engine::Routine Run() = 0;

    // Call this last: the callback may destroy the phase.
    void Complete(const EventPhaseResult& result) const { _callback(result); }

    // --- Steps: start one, then `co_await StepEnded()` and look at step() ---
    // Records this login in the cloud's database, where the game server looks for it.
    void GenerateHashForUserConnected();
    // Connects to the game server, with a client that knows nothing of earlier connections.
    void ConnectSmartfox();

    // Begins a step whose record is kept under the key. Without an answer it fails with `error`
    // after `timeOut` seconds.
    void BeginStep(std::string key, float timeOut, ErrorID error);
    EventPhaseResult& step() const { return *EventConnectionState::GetEventState(_step); }
    auto StepEnded() {
        return engine::Until([this] { return HasStepEnded(); });
    }

    // Called when an answer comes; late ones change nothing.
    void SucceedStep(std::string_view key);
    void FailStep(std::string_view key, ErrorID error);

private:
    bool HasStepEnded();
    bool IsAwaited(std::string_view key) const;
    void HashGenerated(const Qelm_AbstractIncomingTrama& trama);
    void Connected(Qelm_ConnectionState state);

    Callback _callback;
    std::string _step;
    ErrorID _timeOutError = ErrorID::NONE;
    double _timeOutAt = 0;
};
