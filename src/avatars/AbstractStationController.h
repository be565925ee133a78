#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <string_view>

// A tree, a nest or a bubble outdoors, which gives components to an avatar that comes to it.
class AbstractStationController : public engine::Component {
public:
    enum class StationType { NEST, TREE, BUBBLE };

    virtual StationType stationType() const = 0;
    virtual float minDistance() const = 0; // an avatar nearer than this can reach it
    virtual engine::Vec3 GetDestinationPoint() const = 0;
    virtual int GetId() const = 0;
    virtual void OnTap() = 0;                               // called when the avatar has arrived
    virtual std::string_view gesture() const { return {}; } // the avatar's animation trigger

    bool canTap = true;

    engine::Event<AbstractStationController&> OnTapStationBefore;
    engine::Event<AbstractStationController&> OnCommitTapStation; // raised once the request is sent
};
