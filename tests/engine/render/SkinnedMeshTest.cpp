/*
 * Draws a skinned box that also has a blend shape and expects it in the very first picture. The
 * mesh, the skin and the bone object have to be in place before Bind, which ties the skin's bone
 * name to the child of that name.
 */
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "support/Graphics.h"

#include <algorithm>
#include <gtest/gtest.h>

using namespace engine;

// The first frame uploads the blend shapes while the bones are already bound for drawing.
TEST(SkinnedMesh, WithBlendShapesIsSeenFromTheFirstPictureOn) {
    TestDevice();
    World world;
    MeshData box = BoxMesh(Vec3(-1), Vec3(1));
    // One entry for each vertex, as in the shape below; both sizes are taken before the box is
    // moved into the mesh.
    box.weights.resize(box.vertices.size());
    box.shapes = {{"taller", std::vector<Vec3>(box.vertices.size(), Vec3(0, 1, 0))}};
    SceneObject& object = world.AddObject("box");
    object.AddChild("bone");
    auto& renderer = object.AddComponent<SkinnedMeshRenderer>();
    renderer.SetMesh(std::make_shared<Mesh>(std::move(box)));
    renderer.SetSkin(std::make_shared<Skin>(Skin{{"bone"}, {Mat4(1)}, "bone"}));
    ASSERT_TRUE(renderer.Bind(object));

    SceneObject& eye = world.AddObject("camera");
    eye.SetPosition({0, 0, -5});
    auto& camera = eye.AddComponent<Camera>();
    camera.clear = CameraClear::Color;
    // Must stay the first picture taken: a second one would find the blend shapes uploaded
    // already.
    const Image picture = camera.Snapshot(16, 16);
    EXPECT_TRUE(std::ranges::any_of(picture.pixels, [](int value) { return value > 0; }));
}
