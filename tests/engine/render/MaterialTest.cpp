/*
 * Loads materials through Assets and checks what comes out: the real content without a word in the
 * log, a folder of faulty files with one line for each fault, and the picture placement a material
 * works out from its properties. The first two go from a manifest to Get and then to the captured
 * log, while the last sets properties on a material directly.
 */
#include "engine/render/Material.h"

#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "support/LogCapture.h"
#include "support/OwnFolder.h"

#include <gtest/gtest.h>

#include <fstream>

using namespace engine;
namespace fs = std::filesystem;

TEST(Material, EveryOneInTheContentLoadsWithItsPictures) {
    World world;
    LogCapture log;
    auto& assets = world.System<Assets>();
    for (const std::string& key : assets.Keys<Material>())
        EXPECT_TRUE(assets.Get<Material>(key)) << key;
    EXPECT_EQ(log.lines, std::vector<std::string>{});
    // Equal handles mean that the material holds the very texture that Assets gives out under that
    // key.
    EXPECT_EQ(assets.Get<Material>("Mat_Pattern_1")->GetTexture("_Texture"),
              assets.Get<Texture>("Pattern_1"));
    EXPECT_EQ(assets.Get<Material>("Mat_Pattern_1")->GetVector("_Tiling"), Vec4(8, 8, 0, 0));
}

TEST(Material, WhatIsWrongInAFileIsNamed) {
    const OwnFolder folder;
    // The stream is a temporary, so the file is closed and complete at the end of the statement,
    // before Assets reads it.
    std::ofstream(folder / "manifest.xml")
        << R"(<manifest><assets kind="material" folder="." extension=".mat"/></manifest>)";
    std::ofstream(folder / "all.mat") << R"(<materials>
        <material key="shader" shader="velvet"/>
        <material key="name" shader="part" _Shine="1"/>
        <material key="value" shader="part" _BaseColor="#12"/>
        <material key="picture" shader="part" _BaseMap="gone"/></materials>)";
    std::ofstream(folder / "cut.mat") << "<materials><material";
    World world;
    LogCapture log;
    Assets assets(world, folder / "manifest.xml");
    const std::pair<const char*, const char*> cases[]{{"shader", "no shader \"velvet\""},
                                                      {"name", "its shader has no _Shine"},
                                                      {"value", "_BaseColor cannot be \"#12\""}};
    for (const auto& [key, line] : cases) {
        EXPECT_FALSE(assets.Get<Material>(key));
        EXPECT_TRUE(log.Has(line)) << line;
    }
    EXPECT_TRUE(log.Has("cut.mat")) << "a file that cannot be read at all";
    EXPECT_TRUE(assets.Get<Material>("picture")->GetTexture("_BaseMap")) << "a placeholder";
    // One line each for the shader, the name, the value, the missing picture and cut.mat; the
    // count also shows that asking for a material adds no second line.
    EXPECT_EQ(log.lines.size(), 5u);
}

// Offsets and repeats count upwards, pictures' rows downwards.
TEST(Material, PicturesLieWhereTheirPropertiesSay) {
    struct Case {
        const char *shader, *property;
        Vec4 value, uv;
    };
    // The expected uv is the repeat in x and y, then the offset. A tiling of 4 turns the row v
    // into 1 - 4 * (1 - v) = 4v - 3, hence the -3; an offset of 0.2 upwards becomes -0.2
    // downwards.
    for (const Case& each :
         {Case{"sticker", "_Offset", {0.25f, -0.5f, 0, 0}, {0.25f, 0.25f, 0.25f, 0.5f}},
          Case{"texture", "_Tiling", {8, 4, 0, 0}, {8, 4, 0, -3}},
          Case{"texture", "_Offset", {0.1f, 0.2f, 0, 0}, {1, 1, 0.1f, -0.2f}}}) {
        Material material(*Shader::Find(each.shader));
        material.SetVector(each.property, each.value);
        EXPECT_EQ(material.look().pictureUv, each.uv) << each.shader << " " << each.property;
    }
}
