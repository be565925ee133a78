#pragma once

#include "engine/core/Math.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

#include <cstdint>
#include <vector>

namespace engine {

// What a camera sees, as plain data: the scene fills it, the renderer draws it, tests read it.
// It points to meshes and materials of the scene, and so is valid only until the scene changes.
struct SceneDrawList {
    struct View {
        Mat4 view{1};       // world to camera, z forward
        Mat4 projection{1}; // y up
        Vec3 eye{0};
        Vec3 forward{0, 0, 1};
    };
    struct Light {
        Vec3 direction{0, -1, 0}; // the direction of its rays
        Vec3 color{0};
    };
    struct Lighting {
        Light key, fill;
        Vec3 fromAbove{0.5f}, fromBelow{0.4f}; // light without direction
        float shadow = 0.45f;                  // how much light a shadow takes away
        float farShadow = 0.45f;               // a factor on `shadow` for shadows from far above
    };
    // The key light's shadows, as ShadowMap draws them.
    struct Shadows {
        Mat4 fromWorld{0}; // turns positions into texels (x, y) and distances (z) of the map, 0..1
        float end = 1;     // where the used part of the map ends, 0..1
        float depth = 1;   // world units between the distances 0 and 1
        unsigned texture = 0;
        std::uint64_t version = 0; // grows when they are drawn anew
    };
    // One part of a mesh with its material.
    struct Item {
        const Mesh* mesh = nullptr;
        const Material* material = nullptr;
        std::uint32_t part = 0;
        Mat4 place{1};
        const Mat4* shadowPlace = nullptr; // the matrix of its shadow; null: `place`
        std::int32_t firstBone = -1;       // index in `bones`; -1: not skinned
        std::int32_t shapes = -1;          // index in `shapeWeights` of its first weight; -1: none
        Bounds bounds;                     // in the world
        float distance = 0;                // from the camera, along its view
        bool inView = true;                // false: at most its shadow is in view
        bool inPart = true;                // of the picture that is drawn now
        bool castsShadow = true;
        bool isSolid = false, hidesShades = false; // see MeshRenderer
        bool outlined = false;
    };
    // The soft shade under a figure or a post, on whatever it stands on.
    struct Shade {
        Vec3 place{0}; // its centre, on the ground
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
        std::uint32_t first = 0, count = 0; // which of `sprites` belong to it
    };
    struct Outline {
        Color color;
        float width = 0; // 0: none; 1: a fine line
        bool hangs = false;
    };
    struct Background {
        bool clear = true; // false: draws over the existing picture
        Color color{0, 0, 0, 0};
        const Material* sky = nullptr; // if given, replaces the colour
    };

    View view;
    Lighting lighting;
    Shadows shadows; // added by the renderer
    Background background;
    Outline outline;
    std::vector<Item> items;
    std::vector<Shade> shades;
    std::vector<Mat4> bones; // matrices from the bound mesh to the world
    std::vector<float> shapeWeights;
    std::vector<Sprites> particles;
    std::vector<Sprite> sprites;
};

} // namespace engine
