/*
 * Keeps listeners by event kind and calls those of one kind when an event is raised. Disconnect
 * and Raise share a counter, through which a running Raise notices that a listener has
 * disconnected.
 */
#include "services/gameserver/GameServerClient.h"

#include "engine/core/Log.h"

#include <exception>

namespace services {

void GameServerClient::AddListener(GameServerEvent::Kind kind, Listener listener) {
    _listeners[static_cast<std::size_t>(kind)].Add(std::move(listener));
}

void GameServerClient::RemoveListener(GameServerEvent::Kind kind, const Listener& listener) {
    _listeners[static_cast<std::size_t>(kind)].Remove(listener);
}

void GameServerClient::Disconnect() {
    ++_disconnects;
    for (auto& listeners : _listeners) {
        listeners.Clear();
    }
    Close();
}

void GameServerClient::Raise(const GameServerEvent& event) {
    const auto disconnects = _disconnects;
    const auto listeners = _listeners[static_cast<std::size_t>(event.kind)].Walk();
    for (const Listener& listener : *listeners) {
        // Disconnect has removed the listeners, so the rest of this round must not be called
        // either.
        if (_disconnects != disconnects) return;
        try {
            listener(event);
        } catch (const std::exception& error) {
            engine::LogError("game server: event " + event.command + " failed: " + error.what());
        }
    }
}

} // namespace services
