/*
 * Stores the records in one map that is created at its first use.
 */
#include "business/EventConnectionState.h"

#include <map>

static auto& States() {
    static std::map<std::string, EventPhaseResult, std::less<>> states;
    return states;
}

void EventConnectionState::PutEventState(std::string_view keyEvent, EventPhaseResult stateEvent) {
    States()[std::string(keyEvent)] = std::move(stateEvent);
}

// The pointer stays valid while other steps are added, because std::map doesn't move its elements.
EventPhaseResult* EventConnectionState::GetEventState(std::string_view keyEvent) {
    const auto found = States().find(keyEvent);
    return found == States().end() ? nullptr : &found->second;
}
