/*
 * Checks how JSON catalogs are read and written: a file that is read and saved again keeps its
 * text, rows that cannot be used are dropped with a log line, and records and object rows carry
 * the expected values. The fixture fills the object and component catalogs of GameData first, then
 * the tests send rows through ReadJSONCatalog and SaveJSONFromList by way of one scratch file.
 * Messages are part of the result, so several tests look at the captured log as well as at the
 * rows.
 */
#include "offline/Fixture.h"

#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/rooms/ObjectLook.h"
#include "data/rooms/RoomData.h"
#include "engine/core/ContentPath.h"
#include "offline/files/CatalogFile.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogDropSystem.h"
#include "support/OwnFolder.h"

#include <nlohmann/json.hpp>

namespace fs = std::filesystem;

class CatalogFile : public OfflineTest {
protected:
    CatalogFile() {
        EXPECT_TRUE(GameData::objectCatalog().Initialize(LocalCatalog::GetCatalogObjects()));
        EXPECT_TRUE(GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()));
    }

    template<class Row>
    void ExpectSameAfterSaving(const char* name) {
        // ASSERT leaves only this helper, not the calling test, so the remaining files are still
        // compared after one of them fails.
        const fs::path original = engine::ContentPath("catalogs") / name;
        const auto rows = ReadJSONCatalog<Row>(original);
        ASSERT_TRUE(rows);
        ASSERT_TRUE(SaveJSONFromList(file, *rows));
        // The texts are compared inside EXPECT_TRUE, so a failure prints the name and not two
        // whole catalogs.
        EXPECT_TRUE(ReadText(file) == ReadText(original)) << name;
    }

    const OwnFolder folder;
    // Built from folder, so it has to be declared after it: members are initialised in the order
    // of their declaration.
    const fs::path file = folder / "catalog.json";
};

// Authors edit these files by hand, through spreadsheets and with the tool for models. None of
// these may rewrite the others' lines.
TEST_F(CatalogFile, SavesWhatItRead) {
    ExpectSameAfterSaving<ObjectCatalogItem>(LocalCatalog::ObjectsFile);
    ExpectSameAfterSaving<ColorCatalogItem>(LocalCatalog::ColorsFile);
    ExpectSameAfterSaving<TextureCatalogItem>(LocalCatalog::TexturesFile);
    ExpectSameAfterSaving<StickerCatalogItem>(LocalCatalog::StickersFile);
    ExpectSameAfterSaving<CraftFormulaCatalogItem>(LocalCatalog::FormulasFile);
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

TEST_F(CatalogFile, LeavesOutWhatCannotBeRead) {
    // Five entries go in and only 1034 comes out. 1035 and 77 are reported by their id, while the
    // bare 5 and the text id must not end the reading of the list.
    WriteText(file,
              R"({"list": [{"idItem": 1034, "listCraftFormula": [{"idItem": 15, "itemType": 101}]},
        {"idItem": 1035, "listCraftFormula": [{"idItem": 99, "itemType": 1}]}, {"idItem": 77}, 5,
        {"idItem": "x"}]})");
    const auto formulas = ReadJSONCatalog<CraftFormulaCatalogItem>(file);
    ASSERT_EQ(formulas->size(), 1u);
    EXPECT_TRUE((*formulas)[0].HasTagsInFormula());
    EXPECT_TRUE(log.Has("item null, idItem:1035"));
    EXPECT_TRUE(log.Has("item null, idItem:77"));

    // The same key has a different effect per type: a colour takes orderInCatalog from the file,
    // here 7, but a sticker stays at 0.
    WriteText(file, R"({"list": [{"idItem": 4, "colorString": "010203", "orderInCatalog": 7}]})");
    const auto colors = ReadJSONCatalog<ColorCatalogItem>(file);
    EXPECT_EQ((*colors)[0].orderInCatalog, 7);
    WriteText(file, R"({"list": [{"idItem": 4, "orderInCatalog": 7}]})");
    EXPECT_EQ((*ReadJSONCatalog<StickerCatalogItem>(file))[0].orderInCatalog, 0);

    // Broken JSON and a missing file both give no list at all, which differs from a list without
    // rows.
    WriteText(file, "{");
    EXPECT_FALSE(ReadJSONCatalog<ColorCatalogItem>(file));
    EXPECT_FALSE(ReadJSONCatalog<ColorCatalogItem>("missing.json"));
    ASSERT_TRUE(SaveJSONFromList<ColorCatalogItem>(file, {}));
    EXPECT_EQ(ReadText(file), "{\"list\": []}\n");
}

TEST_F(CatalogFile, RecordsTellAllThatIsPublished) {
    const auto event = RecordOf(LocalCatalogDropSystem::GetCatalogDropSystem()[2]);
    EXPECT_EQ(event["npcTradingItems"][1][0].dump(), R"({"itemType":1,"idItem":13,"amount":20})");
    // Comparing the dumped text also checks how the number is written: a float widened to double
    // would come out as 0.2 with a tail of further digits.
    EXPECT_EQ(event["validRooms"][0]["randomPercentageInterval"].dump(), "0.2");
    const auto room = RecordOf(LocalCatalog::GetCatalogRoomData()[1]);
    EXPECT_EQ(room["limitDragPositionMinz"], -10);
    EXPECT_EQ(room["objects"][6]["positionString"], "14,18,2,0");
}

TEST_F(CatalogFile, ObjectsComeWithTheirModelsFiles) {
    const auto items = LocalCatalog::GetCatalogObjects();
    EXPECT_EQ(items[0].idItem, 6);
    EXPECT_EQ(items[1].idItem, 499);
    EXPECT_EQ(items[2].idItem, 507);
    EXPECT_FALSE(items[1].materialInstance.empty());
    EXPECT_TRUE(std::ranges::any_of(items, [](auto& item) { return !item.extraProps.empty(); }));
    // A name with path parts is turned down as a name, whereas a plain unknown one gets as far as
    // the lookup. The two messages tell these cases apart.
    EXPECT_FALSE(LocalCatalog::GetMaterialRoomObject("../JSON_Objects/JSON_Chair_j"));
    EXPECT_TRUE(log.Has("Invalid name"));
    EXPECT_FALSE(LocalCatalog::GetMaterialRoomObject("Unknown"));
    EXPECT_TRUE(log.Has("JSON not found"));
}
