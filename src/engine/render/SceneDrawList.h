#pragma once

#include "engine/core/Math.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

#include <cstdint>
#include <vector>

namespace engine {

// What a camera sees, as plain data: the scene fills it, the renderer draws it, tests read it.
// It names meshes and materials of the scene and is good until the scene changes.
struct SceneDrawList {
    struct View {
        Mat4 view{1};       // world to camera, z forward
        Mat4 projection{1}; // y up
        Vec3 eye{0};
        Vec3 forward{0, 0, 1};
    };
    struct Light {
        Vec3 direction{0, -1, 0}; // where it shines to
        Vec3 color{0};
    };
    struct Lighting {
        Light key, fill;
        Vec3 fromAbove{0.5f}, fromBelow{0.4f}; // light without direction
        float shadow = 0.45f;                  // how much the shade takes away
        float farShadow = 0.45f;               // the part of it that reaches far down
    };
    // Where the key light does not reach, as a ShadowMap has it.
    struct Shadows {
        Mat4 fromWorld{0}; // to its texels (x, y) and distances (z), each 0..1
        float end = 1;     // of its texels
        float depth = 1;   // of all distances, in world units
        unsigned texture = 0;
        std::uint64_t version = 0; // grows when they are drawn anew
    };
    // One part of a mesh with its material.
    struct Item {
        const Mesh* mesh = nullptr;
        const Material* material = nullptr;
        std::uint32_t part = 0;
        Mat4 place{1};
        const Mat4* shadowPlace = nullptr; // where its shadow falls from; null: from its place
        std::int32_t firstBone = -1;       // in `bones`; -1: not skinned
        std::int32_t shapes = -1;          // in `shapeWeights`: a weight for each shape of the mesh
        Bounds bounds;                     // in the world
        float distance = 0;                // from the camera, along its view
        bool inView = true;                // false: only its shadow may be
        bool castsShadow = true;
        bool isSolid = false; // as its renderer says
        bool outlined = false;
    };
    // The soft shade under a figure or a post, on whatever it stands on.
    struct Shade {
        Vec3 place{0}; // at its foot
        float radius = 0;
    };
    // A small picture that faces the camera.
    struct Sprite {
        Vec3 position{0};
        float size = 1;
        float angle = 0; // radians
        Color color;
    };
    struct Sprites {
        const Texture* picture = nullptr;   // null: white
        std::uint32_t first = 0, count = 0; // in `sprites`
    };
    struct Outline {
        Color color;
        float width = 0; // 0: none; 1: a fine line
        bool hangs = false;
    };
    struct Background {
        bool clear = true; // false: over what is there
        Color color{0, 0, 0, 0};
        const Material* sky = nullptr; // in place of the colour
    };

    View view;
    Lighting lighting;
    Shadows shadows; // added by the renderer
    Background background;
    Outline outline;
    std::vector<Item> items;
    std::vector<Shade> shades;
    std::vector<Mat4> bones; // from the bound mesh to the world
    std::vector<float> shapeWeights;
    std::vector<Sprites> particles;
    std::vector<Sprite> sprites;
};

} // namespace engine
