#pragma once

#include "engine/ui/Groups.h"
#include "engine/ui/PointerEvents.h"

#include <optional>

namespace engine {

class RectTransform;

// A window onto something larger: it cuts off what reaches beyond it and lets the player move its
// first child by finger and by wheel. The child hangs at the top, or at the left of a horizontal
// area, and has the size of its contents:
//
//     <object name="terms"><RectTransform size="600 400"/><ScrollArea/>
//         <object name="text"><RectTransform anchor="stretchTop"/><ContentFit width="false"/>
//             <Label text="$text"/></object></object>
class ScrollArea : public Mask, public DragEvents, public WheelEvents {
public:
    void Fields(FieldList& f) override;

    // How far the contents have been moved, in canvas units: 0 at the start, range() at the end.
    float offset() const;
    float range() const;

    void SetOffset(float offset); // at once
    void ScrollTo(float offset);  // gliding

    bool CatchesTouch(const Pointer& pointer) override;
    bool TakesDrag(const Pointer& pointer) override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;
    bool OnWheel(float steps) override;

protected:
    void OnUpdate() override;
    void OnDisabled() override;

private:
    RectTransform* Content() const;
    float Window() const; // the length of the visible part
    float Along(Vec2 movement) const;
    float BeyondEnds(float offset) const;
    void Stop();

    bool _horizontal = false;

    bool _held = false;
    float _finger = 0; // the offset that the finger asks for, also beyond the ends
    float _last = 0;   // the offset of the last frame
    float _speed = 0;  // units a second
    std::optional<float> _goal;
};

} // namespace engine
