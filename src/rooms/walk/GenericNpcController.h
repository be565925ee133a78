#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

// A trader in the outside areas. One talks to him near by; from afar the avatar comes first.
class GenericNpcController : public engine::Component {
public:
    virtual bool CanTap() const = 0; // the avatar is near, and nobody talks
    virtual void OnNPCClicked() = 0;
    virtual engine::Vec3 GetWalkPosition() const = 0;
    virtual void WalkToNpc() = 0; // the avatar is on its way
    virtual void CancelWalkToNpc() = 0;
};
