#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

// A trader in the outside areas. A tap starts a conversation; if he is far away, the avatar walks
// there first.
class GenericNpcController : public engine::Component {
public:
    virtual bool CanTap() const = 0; // the avatar is near, and not yet talking to him
    virtual void OnNPCClicked() = 0;
    virtual engine::Vec3 GetWalkPosition() const = 0;
    virtual void WalkToNpc() = 0; // called when the avatar sets out
    virtual void CancelWalkToNpc() = 0;
};
