#pragma once

#include <string>

// Makes ids for objects to which no server has given one. No id comes twice while the program runs.
struct InstanceIdGenerator {
    static int GetInstanceId(); // 1, 2, 3 ...
    static std::string GetInstanceIdText() { return std::to_string(GetInstanceId()); }
};
