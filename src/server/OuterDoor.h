#pragma once

#include "server/WorldServer.h"

#include <memory>
#include <string>

// The way into a world over the network, for many clients. Whatever one of them sends, the others
// never notice: who breaks the protocol, asks for too much or doesn't listen is shut out.
class OuterDoor {
public:
    // Port 0 is any that is free. Throws std::runtime_error when it can't listen there.
    OuterDoor(WorldServer& world, const std::string& address, int port);
    ~OuterDoor();

    int port() const;

    // Plays the world in this thread until Stop or a signal to end, then tells everybody.
    void Run();
    void Stop(); // from any thread

private:
    class Line;
    struct Side;
    std::unique_ptr<Side> _side;
};
