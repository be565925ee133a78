#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "engine/render/Changes.h"
#include "engine/render/RenderTarget.h"

namespace engine {

class World;

// The picture that the player sees: how large it is, and what is drawn into it in which order. It
// exists even if nothing is drawn, so that screens can be laid out and tested without a graphics
// context.
//
// Reach it by `world.System<Screen>()`.
class Screen : public Trackable {
public:
    explicit Screen(World&) {}

    // In pixels, y up. The safe area is what no notch or rounded corner covers.
    Vec2 size() const { return _size; }
    Rect safeArea() const { return _safeArea; }
    void SetSize(Vec2 size) { SetSize(size, {Vec2(0), size}); }
    void SetSize(Vec2 size, Rect safeArea) {
        _size = size;
        _safeArea = safeArea;
        Resized.Invoke();
    }
    Event<> Resized;

    // Frames a second.
    int frameRate() const { return _frameRate; }
    void SetFrameRate(int rate) { _frameRate = rate > 0 ? rate : 60; }

    // Draws what the player sees, from back to front: the scene, then the interface. Only the parts
    // that have changed since the last time are drawn.
    void Draw(RenderTarget& target) {
        Listing.Invoke(_changes);
        for (const Rect& part : _changes.FindStale(target)) {
            target.DrawOnly(part);
            DrawScene.Invoke(target);
            DrawInterface.Invoke(target);
        }
        target.DrawAll();
        _changes.Keep(target);
    }
    Event<Changes&> Listing; // handlers add all that will be drawn, from back to front
    Event<RenderTarget&> DrawScene;
    Event<RenderTarget&> DrawInterface;

private:
    Changes _changes;
    int _frameRate = 60;
    Vec2 _size{1280, 720};
    Rect _safeArea{{0, 0}, {1280, 720}};
};

} // namespace engine
