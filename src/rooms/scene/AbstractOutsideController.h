#pragma once

#include "engine/core/Component.h"

// Base of the component that runs an outside area. It is on the root object of
// content/panels/outside/MODEL.xml.
class AbstractOutsideController : public engine::Component {
public:
    virtual void Init() {} // called when the area has been built
};

class ParkController final : public AbstractOutsideController {};
