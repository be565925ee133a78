#pragma once

#include "engine/core/Component.h"

#include <vector>

namespace engine {

class Button;
class Mask;
class ContentFit;
class Layout;
class LayoutItem;
class OpacityGroup;
class RectTransform;
class Visual;

// The parts that one object of a canvas is made of.
struct CanvasParts {
    RectTransform* rect = nullptr;
    std::vector<Visual*> visuals; // drawn in this order
    Mask* clip = nullptr;
    OpacityGroup* group = nullptr;
    Button* button = nullptr;
    Layout* layout = nullptr;
    LayoutItem* item = nullptr;
    ContentFit* fit = nullptr;
};

// Base of the components that a canvas lays out or draws.
class CanvasPart : public Component {
public:
    // Enters itself in `parts`, the parts of its object.
    virtual void Join(CanvasParts& parts) = 0;

    // True once after every change.
    bool TakeChanged() {
        const bool changed = _changed;
        _changed = false;
        return changed;
    }

protected:
    // Makes the canvas lay out and draw anew.
    void Changed() { _changed = true; }

    template<class T>
    void Change(T& field, const T& value) {
        if (field == value) return;
        field = value;
        _changed = true;
    }

private:
    bool _changed = true;
};

} // namespace engine
