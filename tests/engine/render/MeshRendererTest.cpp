/*
 * Renders one-pixel pictures of tiny scenes and judges a mesh renderer's switches by a single
 * byte. Cover and FrontInShade each build a world of their own, aim a camera with a very narrow
 * view at the spot in question and return one channel of its Snapshot. The tests call TestDevice()
 * beforehand, because Snapshot draws.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneFile.h"
#include "support/Graphics.h"

#include <gtest/gtest.h>

using namespace engine;

// How opaque two half-transparent sheets in one mesh are, one behind the other: 0..255.
static int Cover(bool isSolid) {
    World world;
    MeshData sheets = QuadMesh(Vec2(1));
    const auto count = std::uint32_t(sheets.vertices.size());
    // Loops over a copy, since push_back may move the vector that is being read. The new indices
    // are shifted by count to reach the second sheet's vertices, which are added below.
    for (const std::uint32_t index : std::vector(sheets.indices))
        sheets.indices.push_back(index + count);
    for (Vertex vertex : std::vector(sheets.vertices)) {
        // The second sheet lies nearer to the eye above and comes later in the index order, so the
        // far one is drawn first and would show through.
        vertex.position.y += 1;
        sheets.vertices.push_back(vertex);
    }
    auto& renderer = world.AddObject("sheets").AddComponent<MeshRenderer>();
    renderer.SetMesh(std::make_shared<Mesh>(std::move(sheets)));
    renderer.SetMaterial(std::make_shared<Material>());
    renderer.material()->SetColor("_BaseColor", {1, 1, 1, 0.5f});
    renderer.isSolid = isSolid;

    SceneObject& eye = world.AddObject("eye");
    eye.SetPosition({0, 5, 0});
    eye.SetLocalEuler({90, 0, 0});
    auto& camera = eye.AddComponent<Camera>();
    camera.fieldOfView = 5;
    camera.clear = CameraClear::Color;
    return camera.Snapshot(1, 1).pixels[3];
}

TEST(MeshRenderer, WhatIsSolidHidesItsFarSideAlsoWhenItFades) {
    TestDevice();
    // One layer of 0.5 covers 0.5 * 255, about 128. Two layers leave 0.5 * 0.5 of the background,
    // so they cover 0.75 * 255, about 191.
    EXPECT_NEAR(Cover(true), 128, 2);
    EXPECT_NEAR(Cover(false), 191, 2) << "glass";
}

// How bright the front of a white block is that stands in the middle of a soft shade: 0..255.
static int FrontInShade(bool hidesShades) {
    World world;
    SceneObject& block = InstantiateText(
        world, "<object><MeshRenderer mesh='box'/><GroundShade radius='2'/></object>");
    block.GetComponent<MeshRenderer>()->hidesShades = hidesShades;
    SceneObject& eye = world.AddObject("eye");
    eye.SetLocalEuler({30, 0, 0});
    // Needs the rotation set before, as forward() follows from it. The eye looks at a point 0.02
    // above the ground on the block's front; 0.1 degrees at a distance of 5 span about 0.009, so
    // the pixel takes in no ground.
    eye.SetPosition(Vec3(0, 0.02f, -0.5f) - 5.0f * eye.forward());
    eye.AddComponent<Camera>().fieldOfView = 0.1f;
    return eye.GetComponent<Camera>()->Snapshot(1, 1).pixels[0];
}

TEST(MeshRenderer, StandsOnAShadeWithoutADarkFoot) {
    TestDevice();
    EXPECT_GT(FrontInShade(true), FrontInShade(false) + 10);
}
