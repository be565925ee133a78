#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/core/Tween.h"

namespace engine {

// Brings a panel onto the screen each time its object is switched on. Without `from` it pops up;
// with `from` it slides in from that offset.
//
//     <Entrance/>    <Entrance from="0 -720"/>
class Entrance : public Component {
public:
    static constexpr float SecondsToSlide = 0.4f;

    void Fields(FieldList& f) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override { _tween.Complete(); }

private:
    Vec2 _from{0}; // where it slides in from, as an offset; 0: it pops up
    Tween _tween;
};

} // namespace engine
