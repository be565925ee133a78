#pragma once

#include "business/EventPhaseResult.h"

#include <string_view>

// The steps of the start-up by key, for whoever waits for one. A newer run of a step replaces its
// record; a late answer of an earlier run then writes into the newer one.
class EventConnectionState {
public:
    static void PutEventState(std::string_view keyEvent, EventPhaseResult stateEvent);

    // Null when the step has not begun: keep waiting.
    static EventPhaseResult* GetEventState(std::string_view keyEvent);

    static bool HasEnded(std::string_view keyEvent) {
        const EventPhaseResult* result = GetEventState(keyEvent);
        return result && result->eventState != EventState::START;
    }
};
