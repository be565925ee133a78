#pragma once

#include "engine/core/Component.h"

// What works in an area of the outside, beside its model: content/panels/outside/MODEL.xml.
class AbstractOutsideController : public engine::Component {
public:
    virtual void Init() {} // the area stands
};

class ParkController final : public AbstractOutsideController {};
