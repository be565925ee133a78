/*
 * Checks that patterns, stickers and numbered pictures have the files they need. The first test
 * follows each catalog row to its picture, and through its material to a texture, then compares
 * the ids with those that must exist. The second builds picture keys from a number, as the game
 * does, and looks for each of them.
 */
#include "engine/core/ContentPath.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <string>

namespace fs = std::filesystem;

// The names of a folder's files without their extension, which are the keys of the assets.
static std::set<std::string> KeysIn(const char* folder, const char* extension) {
    std::set<std::string> keys;
    for (const auto& file : fs::recursive_directory_iterator(engine::ContentPath(folder))) {
        if (file.path().extension() == extension) keys.insert(file.path().stem().string());
    }
    return keys;
}

// Maps each material's key to the name in its _BaseMap. A key that is met again fails the test,
// and the first entry stays.
static std::map<std::string, std::string> PicturesOfMaterials() {
    std::map<std::string, std::string> pictures;
    for (const auto& file : fs::directory_iterator(engine::ContentPath("materials"))) {
        if (file.path().extension() != ".xml") continue;
        pugi::xml_document document;
        EXPECT_TRUE(document.load_file(file.path().c_str())) << file.path();
        for (const auto& material : document.child("materials").children("material")) {
            const std::string key = material.attribute("key").value();
            EXPECT_TRUE(pictures.emplace(key, material.attribute("_BaseMap").value()).second)
                << key << " stands in two places";
        }
    }
    return pictures;
}

// Both ends belong to a range, so {0, 69} gives 70 ids.
static std::set<int> Range(std::initializer_list<std::pair<int, int>> ranges) {
    std::set<int> ids;
    for (const auto& [first, last] : ranges) {
        for (int id = first; id <= last; ++id)
            ids.insert(id);
    }
    return ids;
}

TEST(LooksContent, EveryPatternAndStickerCanBeWornAndShown) {
    const auto pictures = KeysIn("pictures", ".svg");
    const auto textures = KeysIn("textures", ".png");
    const auto materials = PicturesOfMaterials();
    // The ids that must not disappear: 70 + 112 + 12 = 194 patterns and 128 stickers. A catalog
    // may have more.
    const std::map<std::string, std::set<int>> catalogs{
        {"catalogs/TexturesCatalog.json", Range({{0, 69}, {500, 611}, {1000, 1011}})},
        {"catalogs/StickersCatalog.json", Range({{0, 127}})}};

    for (const auto& [name, expected] : catalogs) {
        const auto rows = nlohmann::json::parse(std::ifstream(engine::ContentPath(name)))["list"];
        std::set<int> ids;
        for (const auto& row : rows) {
            SCOPED_TRACE(name + " " + std::to_string(row["idItem"].get<int>()));
            EXPECT_TRUE(ids.insert(row["idItem"].get<int>()).second);
            EXPECT_TRUE(pictures.contains(row["nameSnaphsot"].get<std::string>()))
                << row["nameSnaphsot"];
            const auto material = materials.find(row["namePrefab"].get<std::string>());
            // The next check reads through this iterator, so the test has to end here if the row's
            // material is unknown.
            ASSERT_NE(material, materials.end());
            EXPECT_TRUE(textures.contains(material->second)) << material->second;
        }
        // The includes algorithm needs both sides sorted, which sets are.
        EXPECT_TRUE(std::ranges::includes(ids, expected)) << name << " lacks what players own";
    }
}

// Keys that the game builds from a number. Missing pictures with fixed keys are noticed where they
// are shown.
TEST(LooksContent, NumberedPictures) {
    const auto pictures = KeysIn("pictures", ".svg");
    // Each family has a start, the first and last number, both included, and an end. The numbers
    // aren't padded, so "UI_Emojis_0" brings its own zero and gives UI_Emojis_01 to UI_Emojis_07.
    const std::tuple<const char*, int, int, const char*> families[]{
        {"Atlas_Components[Atlas_Components_", 0, 22, "]"},
        {"Tag_Atlas[Tag_Atlas_", 0, 40, "]"},
        {"UI_Emojis_0", 1, 7, ""},
        {"UI_Bank_Gold_", 1, 6, ""},
        {"UI_Bank_Silver_", 1, 6, ""},
        {"PackItem_", 0, 11, ""},
        {"UI_SilverCoins_", 0, 5, ""},
    };
    for (const auto& [start, first, last, end] : families) {
        for (int i = first; i <= last; ++i) {
            const std::string key = start + std::to_string(i) + end;
            EXPECT_TRUE(pictures.contains(key)) << key;
        }
    }
}
