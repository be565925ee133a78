#pragma once

#include "data/players/UserInformation.h"
#include "engine/core/Math.h"

#include <optional>

namespace services {
class DataObject;
}

// A user in a room, and his position there: a cell indoors, a point in the outside areas.
struct AvatarData {
    UserInformation userInformation;
    int gridx = 0;
    int gridy = 0;
    int gridz = 0;
    int orientation = DefaultOrientation; // 0 to 7
    engine::Vec3 positionOutside{0};

    static constexpr int DefaultOrientation = 5;

    // If the object cannot be read, this logs an error and returns nothing.
    static std::optional<AvatarData> FromTrama(const services::DataObject* object);
};
