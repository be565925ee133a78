#pragma once

#include "engine/core/Callback.h"

#include <memory>
#include <vector>

// Whether the player may do something: he may unless somebody holds it.
//
//     _hold = camera.canMoveCamera.Hold(); // for as long as _hold lives
//
// Several objects may hold the same permission: it is free again when the last hold ends.
// Keep the hold as a member, so that it ends with its owner and cannot be forgotten.
class Permission : public engine::Trackable {
public:
    using Holding = std::shared_ptr<const void>;

    Permission() = default;
    Permission(const Permission&) = delete;
    Permission& operator=(const Permission&) = delete;

    operator bool() const { return _holds == 0; }
    engine::Event<bool /* free */> Changed;

    [[nodiscard]] Holding Hold() {
        if (++_holds == 1) Changed.Invoke(false);
        return {this, [life = life()](const Permission* held) {
                    auto* self = const_cast<Permission*>(held);
                    if (life && --self->_holds == 0) self->Changed.Invoke(true);
                }};
    }

private:
    int _holds = 0;
};

// Holds on several things at once.
using RoomHold = std::vector<Permission::Holding>;
