#pragma once

#include "engine/core/Callback.h"
#include "engine/render/SceneDrawList.h"

#include <memory>
#include <vector>

namespace engine {

class Camera;
class Changes;
class DirectionalLight;
class GroundShade;
struct Image;
class MeshRenderer;
class Outline;
class ParticleSystem;
class RenderTarget;
class SceneObject;
class SceneRenderer;
class Sky;
class VirtualCamera;
class World;

// Everything in a world that cameras can see. Components enlist while they are active.
//
// Reach it by `world.System<Stage>()`; from then on the world's cameras draw to its Screen.
class Stage : public Trackable {
public:
    explicit Stage(World& world);
    ~Stage();

    std::vector<MeshRenderer*> renderers;
    std::vector<DirectionalLight*> lights; // the first is the key light, the second the fill light
    std::vector<ParticleSystem*> particles;
    std::vector<Outline*> outlines; // from the oldest to the newest, also those that are off
    std::vector<GroundShade*> shades;
    std::vector<Camera*> cameras;
    std::vector<VirtualCamera*> virtualCameras;
    std::vector<Sky*> skies; // the last one is used

    // What the camera sees. aspect: the picture's width / height.
    SceneDrawList Collect(const Camera& camera, float aspect) const;

    void Draw(const Camera& camera, RenderTarget& target);
    Image Snapshot(const Camera& camera, int width, int height); // with smooth edges

    SceneRenderer& renderer();

private:
    SceneDrawList See(const Camera& camera, int width, int height);
    void OnListing(Changes& changes);
    void OnDraw(RenderTarget& target);

    World& _world;
    std::unique_ptr<SceneRenderer> _renderer;
    std::vector<SceneDrawList> _seen;     // what the player sees, from back to front
    std::unique_ptr<RenderTarget> _rough; // what the cameras draw, before its edges are smoothed
    std::unique_ptr<RenderTarget> _snapshot;
    int _snapshotFrames = 0; // frames since the last snapshot
};

} // namespace engine
