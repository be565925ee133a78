#pragma once

#include "services/gameserver/DataObject.h"

namespace services {

// The wrapper of every message: says who handles it and what it is, and holds its payload.
struct Envelope {
    enum Controller { System = 0, Extension = 1 };
    enum Action {
        Handshake = 0,
        Login = 1,
        JoinRoom = 4,
        ExtensionCall = 13,
        UserEntersRoom = 1000,
        UserLeavesRoom = 1004,
        Disconnection = 1005,
    };

    static DataObject Wrap(Controller controller, Action action, DataObject payload);
    static Envelope Open(const DataObject& message);

    // Reads a whole number of any width, since the envelope's fields have different widths.
    static int Number(const DataObject& object, std::string_view key);

    int controller = 0;
    int action = 0;
    DataObject payload;
};

} // namespace services
