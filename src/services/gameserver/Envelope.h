#pragma once

#include "services/gameserver/DataObject.h"

namespace services {

// What every message is wrapped in: who handles it, what it is, and its payload.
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

    // A whole number of any width, of which the envelope has several.
    static int Number(const DataObject& object, std::string_view key);

    int controller = 0;
    int action = 0;
    DataObject payload;
};

} // namespace services
