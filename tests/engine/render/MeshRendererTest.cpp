#include "engine/render/MeshRenderer.h"

#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "support/Graphics.h"

#include <gtest/gtest.h>

using namespace engine;

// How opaque two half-transparent sheets in one mesh are, one behind the other: 0..255.
static int Cover(bool isSolid) {
    World world;
    MeshData sheets = QuadMesh(Vec2(1));
    const auto count = std::uint32_t(sheets.vertices.size());
    for (const std::uint32_t index : std::vector(sheets.indices))
        sheets.indices.push_back(index + count);
    for (Vertex vertex : std::vector(sheets.vertices)) {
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
    EXPECT_NEAR(Cover(true), 128, 2);
    EXPECT_NEAR(Cover(false), 191, 2) << "glass";
}
