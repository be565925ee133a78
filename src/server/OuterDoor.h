#pragma once

#include "server/WorldServer.h"

#include <memory>
#include <string>

// Lets many clients into a world over the network. None can disturb the others: whoever breaks the
// protocol or doesn't read is disconnected, and whoever asks for too much has to wait.
class OuterDoor {
public:
    // Port 0 means any free port. Throws std::runtime_error when it can't listen on the port.
    OuterDoor(WorldServer& world, const std::string& address, int port);
    ~OuterDoor();

    int port() const;

    // Runs the world in this thread until Stop or a signal to end, then disconnects everybody.
    void Run();
    void Stop(); // any thread may call it

private:
    class Line;
    struct Side;
    std::unique_ptr<Side> _side;
};
