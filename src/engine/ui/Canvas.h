#pragma once

#include "engine/core/Math.h"
#include "engine/ui/CanvasPart.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/RectTransform.h"

#include <cstdint>
#include <optional>
#include <utility>
#include <vector>

namespace engine {

class Interface;
class Painter;

// A screenful of interface: everything below its object is laid out and drawn. Lengths are canvas
// units; an area of `referenceSize` units always fits the screen.
class Canvas : public CanvasPart {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts&) override {}

    Vec2 size() const { return _spot.size; }           // size of the screen in canvas units
    float scaleFactor() const { return _scaleFactor; } // pixels per canvas unit
    const Spot& spot() const { return _spot; }

    // Higher layers lie over lower ones. In one layer, canvases lie over those before them in the
    // tree.
    int layer() const { return _layer; }

    // Lays out at once instead of at the end of the frame, for code that needs the sizes that
    // layouts give.
    void Refresh();

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Interface;

    // One object of the canvas, with the results of the last drawing. Elements are in tree order.
    struct Element {
        SceneObject* object = nullptr;
        int parent = -1;
        int end = 0; // index after the last element below it
        std::vector<CanvasPart*> all;
        CanvasParts parts;
        Vec3 scale{1};
        Quat rotation{1, 0, 0, 0};

        Spot spot;
        Spot touchSpot; // a pressed button looks smaller, but takes touches as before
        Color tint;     // its alpha is the opacity
        std::uint16_t clip = 0, clipInside = 0;
        bool touchable = true;

        bool TakeChanged();
        bool TakeTurned(); // or scaled
    };
    class Children;

    void FitScreen();

    // Lays out what has changed. True: the canvas has to be drawn anew.
    bool TakeAnyChange();
    int AddElements(SceneObject& object, int parent, int index);
    const Element* Find(const SceneObject& object) const; // null: not on this canvas
    Vec2 Measure(int index, Vec2 parent, float width);
    void Arrange(int index, Vec2 size);

    void Draw(Painter& painter, DrawList& list);
    void PlaceElement(Element& element, std::uint16_t screenClip);
    static void PressIn(Element& element, const Button& button);

    Rect VisibleRect(const Spot& spot, const Element& element) const;
    std::optional<Rect> VisiblePart(const SceneObject& object) const;
    std::vector<std::pair<const SceneObject*, Rect>> FindButtons(const Rect& area) const;
    // Looks at all elements, or only at those from `first` on.
    SceneObject* FindTouched(Vec2 pixel, int first = 0) const;

    Vec2 _referenceSize{1280, 720};
    int _layer = 0;

    Vec2 _pixels{0};
    float _scaleFactor = 1;
    Spot _spot;
    std::uint64_t _treeVersion = 0;
    std::vector<Element> _elements;
    std::vector<DrawClip> _clips; // the last drawing's clips
};

} // namespace engine
