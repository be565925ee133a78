#pragma once

#include "business/EventPhaseResult.h"

#include <string_view>

// Keeps the state of each start-up step by its key, so that other code can wait for the step. When
// a step runs again, a new record replaces the old one; a late answer to the earlier run then
// changes the new record.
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
