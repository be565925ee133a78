#pragma once

#include "engine/core/Component.h"

namespace engine {

// Keeps its object's rectangle, which stretches over the canvas, clear of notches and rounded
// corners. Backgrounds stay outside of it, everything to read or to tap belongs inside.
class SafeArea : public Component {
protected:
    void OnEnabled() override { Fit(); }
    void OnLateUpdate() override { Fit(); }

private:
    void Fit();
};

} // namespace engine
