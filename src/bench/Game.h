#pragma once

#include "engine/render/RenderTarget.h"

namespace engine {
class World;
}

// The game as the measurements play it.
namespace bench {

// All catalogs, as a download fills them.
void ReadCatalogs();

// A player of the built-in server, with the catalogs and without anything in the bags.
void SignIn();

// Loads a scene and steps until everything in it stands.
void Enter(engine::World& world, const char* scene, float frame);
void EnterHome(engine::World& world, float frame);

// What a player sees, drawn to the end.
class Picture {
public:
    explicit Picture(engine::World& world) : _world(world) {}
    void Draw();

private:
    engine::World& _world;
    engine::RenderTarget _target{1280, 720};
};

} // namespace bench
