#pragma once

#include <string>

// Names what this device makes up itself: the objects of rooms and bags that no server has named.
// One series for as long as the program runs.
struct InstanceIdGenerator {
    static int GetInstanceId(); // 1, 2, 3 ...
    static std::string GetInstanceIdText() { return std::to_string(GetInstanceId()); }
};
