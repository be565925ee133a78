/*
 * Runs a game server inside the client's process and gives the client a connection to it in place
 * of the TCP one. Every connection made while an OwnWorld lives leads to the same server, so the
 * player and his things outlast a restart. Requests pass straight through, while events coming
 * back wait in a queue until they are due.
 */
#include "guides/OwnWorld.h"

#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "engine/core/World.h"
#include "protocol/SmartfoxManager.h"
#include "server/InnerDoor.h"
#include "server/rooms/RoomContents.h"
#include "services/gameserver/TcpGameServerClient.h"

using services::DataObject;
using services::GameServerEvent;

namespace {

// Delays what the world sends by some seconds.
class LongWay final : public services::GameServerClient, public engine::Trackable {
public:
    LongWay(std::shared_ptr<WorldServer> world, const float& seconds)
        : _door(std::move(world), Qelm_TimeUtils::Now), _seconds(seconds) {
        for (std::size_t kind = 0; kind < GameServerEvent::Kinds; ++kind) {
            _door.AddListener(GameServerEvent::Kind(kind),
                              {this, [this](const auto& event) {
                                   // The delay is fixed when the event arrives; changing it later
                                   // affects only the events that follow.
                                   _coming.emplace_back(Now() + _seconds, event);
                               }});
        }
    }

    void Connect(const std::string& host, int port) override { _door.Connect(host, port); }
    void Login(const std::string& userName, const std::string& password, const std::string& zone,
               const DataObject& parameters) override {
        _door.Login(userName, password, zone, parameters);
    }
    void SendExtension(const std::string& command, const DataObject& parameters,
                       const services::GameServerRoom* room) override {
        _door.SendExtension(command, parameters, room);
    }
    void ProcessEvents() override {
        _door.ProcessEvents();
        // Only the front is looked at, which keeps the order: if the delay drops from 0.5 to 0, an
        // event of 10.1 still waits behind one of 10.0 that is due at 10.5.
        while (!_coming.empty() && _coming.front().first <= Now()) {
            // Taken out before it is raised, since a listener may close the connection and so
            // clear the queue.
            const GameServerEvent event = std::move(_coming.front().second);
            _coming.pop_front();
            Raise(event);
        }
    }

private:
    static double Now() { return engine::World::Current().time(); }
    void Close() override {
        _door.Disconnect();
        _coming.clear();
    }

    InnerDoor _door;
    // Refers to the field of OwnWorld, so a test can slow the line down while connected.
    const float& _seconds;
    std::deque<std::pair<double, GameServerEvent>> _coming;
};

// Far from midnight, which brings prizes and new tasks.
std::int64_t Noon() {
    // The clock is set before the server is built with it, so both start from the same time.
    engine::World::Current().SetUtcNow(1'780'315'200);
    return Qelm_TimeUtils::Now();
}

} // namespace

OwnWorld::OwnWorld()
    : _server(std::make_shared<WorldServer>(WorldServer::Settings{.seed = 1}, Noon())) {
    SmartfoxManager::SetClientFactory(
        [this] { return std::make_shared<LongWay>(_server, secondsUntilAnswer); });
}

OwnWorld::~OwnWorld() {
    // The other factory holds a pointer to this object and must not outlive it.
    SmartfoxManager::SetClientFactory(
        [] { return std::make_shared<services::TcpGameServerClient>(); });
}

WorldPlayer& OwnWorld::player() const {
    // Valid only once somebody has registered as Ana.
    return *_server->FindPlayerByName("Ana");
}

const RoomLayout& OwnWorld::home() const {
    return RoomContents::Of(*_server, *player().room);
}

void OwnWorld::SetTutorial(const OnboardingStatus& status) {
    player().onboarding = status;
}

void OwnWorld::SetPurse(int energy, int coins) {
    player().energy = energy;
    player().coins = player().silverCoins = coins;
}

void OwnWorld::Disconnect() {
    _server->Kick(player(), WorldLine::Reason::Unknown);
}
