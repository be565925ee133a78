#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/PointerEvents.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace engine {

class Canvas;
class CanvasRenderer;
class Changes;
class RenderTarget;
class SceneObject;
class TextEntry;
class World;
struct Touch;

// The canvases on the screen: lays them out and draws them at the end of a frame, and brings
// touches to the elements under them.
//
// Reach it by `world.System<Interface>()`.
class Interface : public Trackable {
public:
    explicit Interface(World& world);
    ~Interface();

    // --- Drawing ---
    // Lays out and draws what has changed, if anything. Called automatically at the end of every
    // frame, before end-of-frame routines.
    void Refresh();
    const DrawList& drawList() const { return _drawList; }
    int drawCalls() const; // in the last drawing

    // The visible part of an element in pixels, without what is cut off, transparent or off the
    // screen, but including what other elements cover. If the element has no size, the rectangle
    // encloses its children's visible parts.
    std::optional<Rect> VisiblePart(const SceneObject& element);

    // --- Touches ---
    // The element that a press there would reach first; null: the world behind the interface. A
    // press beside a button, where nothing else is, is meant for the button: thumbs are thick.
    SceneObject* ElementAt(Vec2 pixel);
    bool IsOver(Vec2 pixel) { return ElementAt(pixel) != nullptr; }
    // Whether the finger came down on an element and has not been lifted since, wherever it is now.
    // The world behind the interface then ignores it.
    bool Holds(int finger) { return FindPress(finger) != nullptr; }
    // The element that covers the object at that pixel, and would take its press; null: none.
    SceneObject* FindCover(const SceneObject& object, Vec2 pixel);

    // Raised with the sound's name when a button that has one is pressed: the game plays it.
    Event<const std::string&> SoundWanted;

    // The text entry that takes what is typed.
    TextEntry* typing() const { return _typing; }

private:
    friend class Canvas;
    friend class TextEntry;
    struct Press {
        Pointer pointer;
        Ref<SceneObject> hit;     // the element under the finger when it came down
        Ref<SceneObject> pressed; // the object that listens to the press
        Ref<SceneObject> dragged; // the object that listens to the drag
        bool isDrag = false;      // a listener has taken it as a drag
    };

    // A press that a second one may follow, out of habit.
    struct Tap {
        Vec2 place{0};
        double time = 0;
        bool isOnWorld = false;
        Ref<SceneObject> element; // what took it, unless it was the world
    };

    void OnTouched(const Touch& touch);
    void OnWheeled(float steps);
    void Begin(const Touch& touch);
    void Move(Press& press);
    void End(Press press, bool cancelled);
    Press* FindPress(int id);
    bool IsMeantForFormer(Vec2 pixel);
    void SortCanvases();
    SceneObject* FindTouched(Vec2 pixel) const;
    SceneObject* FindMissed(Vec2 pixel) const;

    void OnResized();
    void OnListing(Changes& changes);
    void OnDraw(RenderTarget& target);

    World& _world;
    std::unique_ptr<CanvasRenderer> _renderer; // made when first drawn
    std::vector<Canvas*> _canvases;            // those that are on, from the lowest up
    bool _canvasesChanged = false;
    std::uint64_t _sortedTree = 0; // the version of the tree whose order they have
    DrawList _drawList;
    std::vector<Press> _presses;
    std::optional<Tap> _lastTap;
    Ref<TextEntry> _typing;
};

} // namespace engine
