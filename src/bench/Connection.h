/*
 * Connects the game's message bus to a loopback server and counts the successful move messages
 * that arrive. The constructor returns only once the connection stands, so a measurement can send
 * at once.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "engine/core/World.h"
#include "protocol/SmartfoxManager.h"
#include "protocol/room/ObjectEdits.h"
#include "services/gameserver/LoopbackGameServer.h"

#include <cstdlib>
#include <utility>

namespace bench {

// The real transport, connected to a server on this machine, and a subscriber that counts moved
// objects.
class Connection : public engine::Trackable {
public:
    // The server member is built before this body runs, so its port is known when the bus
    // connects.
    explicit Connection(services::LoopbackGameServer::Script script = {})
        : server(std::move(script)) {
        bool answered = false;
        bus.SetInstanceMultiuser(&SmartfoxManager::Instance());
        bus.Connect({"127.0.0.1", server.port()}, {this, [&](Qelm_ConnectionState state) {
                                                       // Without a connection there is nothing to measure,
                                                       // so any other state ends the program.
                                                       if (state != Qelm_ConnectionState::CONNECTED)
                                                           std::abort();
                                                       answered = true;
                                                   }});
        // Steps of zero seconds let the answer arrive without advancing game time.
        while (!answered) {
            world.Step(0);
        }
        SmartfoxManager::SetRoom({1, "room"});
        bus.Suscribe(IncomingMoveObject::Id, {this, &Connection::Count});
    }

    engine::World world;
    Qelm_Multiuser& bus = Qelm_Multiuser::Instance();
    services::LoopbackGameServer server;
    int moved = 0;

private:
    // Adds 1 for state 0 and nothing otherwise: states 0, 0 and 3 give 2.
    void Count(const Qelm_AbstractIncomingTrama& trama) { moved += trama.state() == 0; }
};

} // namespace bench
