#pragma once

#include <array>

// The eight directions in which avatars look, numbered as on the server.
struct AvatarOrientation {
    // Each direction's yaw in degrees: 4 looks along gridx, 5 along gridy.
    static constexpr std::array<float, 8> DEGREES{-45, 135, 45, 225, 0, 90, 180, 270};

    static constexpr bool CheckValidOrientation(int orientation) {
        return orientation >= 0 && orientation < 8;
    }

    // The direction of an avatar that sits on a seat with the orientation `flip` (0 to 3).
    static constexpr int GetAvatarSeatOrientationFromTypeFlip(int flip) {
        constexpr int facings[] = {6, 7, 4, 5};
        return flip >= 0 && flip < 4 ? facings[flip] : 4;
    }
};
