/*
 * Checks the furniture's content files against each other, without a world or game data. Small
 * helpers turn catalogs, materials and models into sets and maps of ids and keys; the first test
 * then takes each object row and follows its references to part files, model, materials, colors,
 * patterns and controller. The other two tests start from fixed lists of ids and names and expect
 * the content to have them. Most checks let the test go on, so one run can report many faults; the
 * assertions stand where the next step would fail without them.
 */
#include "data/rooms/Tile.h"
#include "engine/animation/AnimatorController.h"
#include "engine/core/ContentPath.h"
#include "engine/render/Model.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <set>

namespace fs = std::filesystem;
using engine::ContentPath;
using engine::Model;
using nlohmann::json;

// A file that can't be opened fails the test but gives a null value, so the caller can go on: its
// "list" is null as well, and a loop over that does nothing. Text that isn't valid JSON makes
// parse throw instead.
static json Read(const fs::path& file) {
    std::ifstream stream(file);
    EXPECT_TRUE(stream) << file;
    return stream ? json::parse(stream) : json();
}

static json Rows(const char* catalog) {
    return Read(ContentPath("catalogs") / catalog)["list"];
}

// A repeated id disappears in the set, so this can't reveal duplicates; the test of the rows looks
// for those while it inserts.
static std::set<int> Ids(const json& rows) {
    std::set<int> ids;
    for (const json& row : rows)
        ids.insert(row["idItem"].get<int>());
    return ids;
}

static std::set<std::string> MaterialKeys() {
    std::set<std::string> keys;
    for (const auto& file : fs::directory_iterator(ContentPath("materials"))) {
        pugi::xml_document document;
        // Other files, and XML that doesn't load, are passed over without a failure here. The keys
        // in them are then missing, which shows when something refers to them.
        if (file.path().extension() != ".xml" || !document.load_file(file.path().c_str())) continue;
        for (const auto& material : document.child("materials"))
            keys.insert(material.attribute("key").value());
    }
    return keys;
}

static std::map<std::string, fs::path> ModelFiles() {
    std::map<std::string, fs::path> files;
    for (const auto& file : fs::recursive_directory_iterator(ContentPath("models"))) {
        // The key is the bare file name, so a model can move to another subfolder without changing
        // how it is found.
        if (file.path().extension() == ".glb") files[file.path().stem().string()] = file.path();
    }
    return files;
}

static Model Decode(const fs::path& file) {
    // Binary mode keeps the bytes as they are on platforms that would otherwise convert line ends.
    std::ifstream stream(file, std::ios::binary);
    const std::vector<std::uint8_t> bytes{std::istreambuf_iterator<char>(stream), {}};
    return engine::DecodeModel(bytes, file.stem().string());
}

// The root's children, which parts refer to by number and movements by name.
static std::vector<const Model::Node*> Children(const Model& model) {
    std::vector<const Model::Node*> children;
    // Node 0 is the root. The order of the nodes is kept, because a part's id is an index into
    // this list. The pointers lead into the model, so it must outlive the result.
    for (const Model::Node& node : model.nodes) {
        if (node.parent == 0) children.push_back(&node);
    }
    return children;
}

// Looks at direct children of the root only; a node deeper in the tree isn't found.
static bool HasChild(const Model& model, const std::string& name) {
    return std::ranges::any_of(Children(model), [&](auto* child) { return child->name == name; });
}

// Expects that no part of the piece reaches beyond its cells.
static void ExpectInsideItsFootprint(const Model& model, const std::string& tiles) {
    // The cell sizes are the ones the data fixture sets. The slack lets a part pass the border by
    // up to 0.035 on each side.
    constexpr float kCell = 0.5f, kLayer = 0.3f, kSlack = 0.035f;
    // The box starts inside out, so the first tile sets both of its corners. Without any tile it
    // would stay that way and no part could fit.
    engine::Bounds space{engine::Vec3(1000), engine::Vec3(-1000)};
    for (const Tile& tile : Tile::GetTilesFromObjCatString(tiles)) {
        // The axes are swapped: gridy runs along x, gridx along z, and gridz is the height. A cell
        // is centred on its grid point but stands on its layer, so gridx 1, gridy 0, gridz 0
        // reaches from (-0.25, 0, 0.25) to (0.25, 0.3, 0.75).
        const engine::Vec3 low(kCell * (float(tile.gridy) - 0.5f), kLayer * float(tile.gridz),
                               kCell * (float(tile.gridx) - 0.5f));
        space.min = glm::min(space.min, low);
        // One box is drawn around all tiles, so the open corner of an L-shaped piece counts as
        // inside.
        space.max = glm::max(space.max, low + engine::Vec3(kCell, kLayer, kCell));
    }
    for (const auto* part : Children(model)) {
        if (!part->mesh) continue;
        const engine::Bounds& bounds = part->mesh->bounds();
        // A mesh's bounds are relative to its node, so the node's position is added before they
        // are compared with the cells.
        const engine::Vec3 low = part->position + bounds.min, high = part->position + bounds.max;
        EXPECT_TRUE(glm::all(glm::greaterThanEqual(low + kSlack, space.min)) &&
                    glm::all(glm::lessThanEqual(high - kSlack, space.max)))
            << part->name;
    }
}

static void ExpectTapsWork(const json& row, const Model& model) {
    for (const json& property : row["extraProps"]) {
        // This kind of tap changes the material of one part, so it needs only a child with that
        // name and no controller. Every other kind is taken to be a change of state.
        if (property["type"] == "chg_material_state_on_tap") {
            EXPECT_TRUE(HasChild(model, property["materialLayer"]));
            continue;
        }
        const std::string key = row["namePrefab"].get<std::string>() + "_Controller";
        std::ifstream stream(ContentPath("controllers") / (key + ".xml"));
        const std::string text{std::istreambuf_iterator<char>(stream), {}};
        const engine::AnimatorController controller = engine::ParseController(text, key);
        // Each state needs two triggers. With two states these are state_0, state_0_anim, state_1
        // and state_1_anim, and each must lead into some state of the controller.
        for (std::size_t i = 0; i < property["states"].size(); ++i) {
            for (const char* end : {"", "_anim"}) {
                const std::string trigger = "state_" + std::to_string(i) + end;
                EXPECT_TRUE(std::ranges::any_of(controller.states, [&](const auto& state) {
                    return std::ranges::count(state.triggers, trigger) > 0;
                })) << trigger;
            }
        }
        // Tracks find what they move by name, so a renamed child in the model would leave its
        // movement without a target.
        for (const engine::ClipRef& clip : controller.clips) {
            for (const engine::Track& track : clip->tracks)
                EXPECT_TRUE(HasChild(model, track.target)) << track.target;
        }
    }
}

TEST(FurnitureContent, EveryRowFitsItsModelAndPartFiles) {
    // These are collected once, before the loop, because each of them walks a folder or reads a
    // whole catalog.
    const auto materials = MaterialKeys();
    const auto models = ModelFiles();
    const auto colors = Ids(Rows("ColorCatalog.json"));
    const auto patterns = Ids(Rows("TexturesCatalog.json"));
    const fs::path parts = ContentPath("catalogs/JSON_Objects");
    std::set<int> ids;
    std::set<std::string> keys;

    for (const json& row : Rows("CatalogObjectData1.json")) {
        const std::string key = row["namePrefab"];
        SCOPED_TRACE(key);
        // Inserting tells whether the value was new, so this finds both repeated ids and repeated
        // names.
        EXPECT_TRUE(ids.insert(row["idItem"].get<int>()).second && keys.insert(key).second);
        // The part files repeat what the row says and must be equal to it. The order of the parts
        // counts, but the order of the keys within a part doesn't.
        EXPECT_EQ(Read(parts / ("JSON_" + key + ".json"))["parts"], row["materialObjCat"]);
        EXPECT_EQ(Read(parts / ("JSON_" + key + "_Instance.json"))["parts"],
                  row["materialInstance"]);

        // This ends the whole test at the first row without a model, because at() below would
        // throw.
        ASSERT_TRUE(models.contains(key));
        const Model model = Decode(models.at(key));
        const auto children = Children(model);
        // The two lists are walked with one index, so a shorter second list would be read past its
        // end.
        ASSERT_EQ(row["materialObjCat"].size(), row["materialInstance"].size());
        for (std::size_t i = 0; i < row["materialObjCat"].size(); ++i) {
            const json& part = row["materialObjCat"][i];
            const json& look = row["materialInstance"][i];
            // The id is used as an index in the next line, which doesn't check its range itself.
            ASSERT_LT(part["id"].get<std::size_t>(), children.size());
            const Model::Node& child = *children[part["id"].get<std::size_t>()];
            // A part has one material and one look, so its child needs a mesh with exactly one
            // material.
            EXPECT_TRUE(child.mesh && child.materials.size() == 1) << child.name;
            EXPECT_TRUE(materials.contains(part["materialColor"])) << part["materialColor"];
            EXPECT_TRUE(colors.contains(look["colorId1"])) << child.name;
            EXPECT_TRUE(patterns.contains(look["txtId"])) << child.name;
        }

        EXPECT_FALSE(Tile::GetTilesFromObjCatString(row["tilesString"].get<std::string>()).empty());
        // Pieces that can't be removed are left out of this check and may reach beyond their
        // cells.
        if (row["isRemovable"]) ExpectInsideItsFootprint(model, row["tilesString"]);
        ExpectTapsWork(row, model);
    }
}

TEST(FurnitureContent, OffersRewardsAndRecipesNameWhatExists) {
    const auto ids = Ids(Rows("CatalogObjectData1.json"));
    // Ids that must stay in the object catalog. Taking one of these rows out fails the test and
    // prints the id.
    const int named[]{1034, 1036, 1039, 1043, 1047, 1053, 1058, 1061, 1062, 1063, 1064, 1066, 1070,
                      1072, 1076, 1078, 1082, 1084, 1085, 1089, 1091, 1096, 1097, 1100, 1102, 1103,
                      1111, 1116, 1119, 1120, 1121, 1126, 1127, 1130, 1135, 1136, 1138, 1144, 1145,
                      1146, 1147, 1149, 1160, 1164, 1176, 1177, 1178, 1187, 1197, 1212, 1214, 1217,
                      1218, 1219, 1229, 1245, 1251, 1252, 1257, 1258, 1279, 1280, 1313, 1322, 1331,
                      1333, 1341, 1345, 1347, 1348, 1349, 1350, 1352, 1353, 1355, 1357, 1358, 1359,
                      1362, 1368, 1369, 1370, 1371, 1372, 1374, 1377, 1378, 1379, 1380, 1381, 1382,
                      1383, 1384, 1385, 1386, 1387, 1388, 1389, 1392, 1398, 1399, 1400, 1401, 1402,
                      1403, 1404, 1405, 1406, 1407, 1409, 1410, 1411, 1412, 1413, 1414, 1415, 1418,
                      1420, 1421, 1422, 1423, 1424, 1425};
    for (const int id : named)
        EXPECT_TRUE(ids.contains(id)) << id;
    // Each formula's idItem is looked up among the objects, so a recipe can't be for an object
    // that has no row.
    for (const int id : Ids(Rows("CraftFormulas.json")))
        EXPECT_TRUE(ids.contains(id)) << id;
    // The check is turned round here: these ids must not be in the file.
    for (const int builtIn : {6, 499, 507})
        EXPECT_FALSE(ids.contains(builtIn)) << "the program brings this one itself";
}

// The game asks for these by name: for new players' rooms, bags and gift packs, and as placeholders
// while something is loading.
TEST(FurnitureContent, HasWhatTheGameNames) {
    std::set<std::string> rows;
    for (const json& row : Rows("CatalogObjectData1.json"))
        rows.insert(row["namePrefab"].get<std::string>());
    // Upper and lower case count: "Wall_floor_g_1" and "Wall_Floor_H_pb" are both spelled as the
    // rows must have them.
    for (const char* key :
         {"Bed_a",      "Bed_e",          "Bed_table_a",    "Biombo_a",        "Carpet_d",
          "Chair_a",    "Chair_h",        "Chair_j",        "Couch_a",         "Couch_b",
          "Couch_c",    "Couch_i",        "Fireplace_a",    "Frame_b",         "Frame_c",
          "Fridge_a",   "Guitar1",        "KitchenIsle_b",  "Kitchen_b",       "Kitchen_c",
          "Lamp_a",     "Library_b",      "Library_c",      "Mirror_c",        "Mirror_d",
          "Oven_a",     "Piano_master",   "Small_Table_g",  "Small_bench_a",   "SoundPanel",
          "Speakers_c", "TV_a",           "Table_a",        "Table_b",         "Table_e",
          "Table_g",    "Table_j",        "Table_o",        "Table_p",         "Table_q",
          "Tvset_a",    "Tvset_b",        "Wardrobe_c",     "Window_a",        "Window_g",
          "Window_h",   "Window_k",       "Floor_a",        "Floor_e",         "Floor_g_a1",
          "Floor_g_a3", "Floor_g_top",    "Floor_f_a1",     "Floor_f_a2",      "Floor_f_a3",
          "Floor_H_pb", "Wall_floor_a_3", "Wall_floor_g_1", "Wall_Floor_H_pb", "Stair"})
        EXPECT_TRUE(rows.contains(key)) << key;

    const auto models = ModelFiles();
    // These are looked up among the model files, not among the rows.
    for (const char* key : {"Block_2x2", "DisplayCube", "DisplayFloor", "DisplayWall",
                            "Outside_1000", "Outside_1001", "Avatar_skeleton", "goldChestPrefab",
                            "silverChestPrefab", "candyChristmnasDropSystemPrefab"})
        EXPECT_TRUE(models.contains(key)) << key;

    const auto materials = MaterialKeys();
    // The part before the slash belongs to the key attribute in the XML. It isn't a folder, as
    // only the top level of the materials folder is read.
    for (const char* key :
         {"Mat_InvalidMaterial", "Mat_GameRoomTile", "Mat_rim2",
          "WallEffect/Material_FloorTapiz_Anim", "WallEffect/Material_Tapiz_Anim"})
        EXPECT_TRUE(materials.contains(key)) << key;
}
