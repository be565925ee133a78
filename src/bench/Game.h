#pragma once

#include "engine/render/RenderTarget.h"

namespace engine {
class World;
}

// The game as the measurements play it.
namespace bench {

// Fills the catalogs that rooms and avatars need, as a download does.
void ReadCatalogs();

// Signs in a player on the built-in server. The catalogs are filled, the bags are empty.
void SignIn();

// Loads a scene and steps for 5 seconds, so that everything in it has loaded.
void Enter(engine::World& world, const char* scene, float frame);
void EnterHome(engine::World& world, float frame);

// What a player sees. Draw returns when the GPU has finished.
class Picture {
public:
    explicit Picture(engine::World& world) : _world(world) {}
    void Draw();

private:
    engine::World& _world;
    engine::RenderTarget _target{1280, 720};
};

} // namespace bench
