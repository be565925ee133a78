/*
 * Applies spreadsheets saved as text to catalog rows and checks which fields change, which keep
 * their value and what is reported. Most tests build a Sheet from a string and pass it to
 * ApplySheet with rows made by Rows; a line that matches no row goes to the log, while a cell that
 * can't be read throws a SheetError with its position. The tests of whole files go through
 * OE_ReadExcelManager::Import, which reads sheets and catalogs from a folder and answers false
 * when it refuses.
 */
#include "data/GameData.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "offline/files/CatalogFile.h"
#include "offline/tables/LocalCatalog.h"
#include "support/LogCapture.h"
#include "support/OwnFolder.h"
#include "tools/authoring/OE_ReadExcelManager.h"
#include "tools/authoring/RefactorObjectColors.h"
#include "tools/authoring/SheetImporters.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace fs = std::filesystem;
using testing::ElementsAre;
using Kind = OE_ReadExcelManager::Kind;

class Sheets : public testing::Test {
protected:
    engine::World world;
    LogCapture log;
};

// The model's name is made from the id, 999 giving Model_999, because objects are matched by model
// and stickers and colours by id.
template<class Row>
static std::vector<Row> Rows(std::initializer_list<int> ids) {
    std::vector<Row> rows;
    for (int id : ids) {
        rows.emplace_back().idItem = id;
        rows.back().namePrefab = "Model_" + std::to_string(id);
        rows.back().activeInCatalog = true;
    }
    return rows;
}

TEST_F(Sheets, StickersAndColours) {
    auto stickers = Rows<StickerCatalogItem>({1, 2, 3});
    ApplySheet(Sheet("s", "header\nStar,1,m,,,4,30,Silver\r\nMoon,2,m,,,5,7,Bronze\nSun,9,m,,,,,\n"
                          "Last,3,m,,,4,30,Gold"),
               stickers);
    EXPECT_EQ(stickers[0].nameItem, "Star");
    EXPECT_EQ(stickers[0].silverPrice, 30);
    EXPECT_EQ(stickers[0].currencyType, CurrencySilver);
    EXPECT_EQ(stickers[1].level, 5);
    // Moon's level of 5 is taken, but its 7 in Bronze does not become a price.
    EXPECT_EQ(stickers[1].price, 0);
    EXPECT_EQ(stickers[2].nameItem, "Last") << "not every program ends it with a line break";
    EXPECT_TRUE(log.Has("namePrefab not found:m     -   5"));
    EXPECT_TRUE(log.Has("s, cell B4"));

    auto colors = Rows<ColorCatalogItem>({1, 2, 3});
    // The shade's cell is empty in the sheet, so this value has to survive, with a note in the
    // log.
    colors[0].colorString = "BC3640";
    // The sheet gives this colour an empty list, [], which leaves the tags as they are.
    colors[1].tags = {7};
    ApplySheet(
        Sheet("c",
              "header\nRed,Red,,,,,1,90,[3;4],,2,50,Gold\r\nBlue,Blue,,,,,2,80,[],,2,5,Gold\r\n"),
        colors);
    EXPECT_TRUE(log.Has("c, cell C2: the shade stays BC3640"));
    EXPECT_EQ(colors[0].price, 50);
    EXPECT_THAT(*colors[0].tags, ElementsAre(3, 4));
    EXPECT_EQ(colors[0].orderInCatalog, 90);
    EXPECT_THAT(*colors[1].tags, ElementsAre(7));
    EXPECT_EQ(colors[2].orderInCatalog, 3) << "what the sheet does not mention goes by its id";
}

// Columns of the objects' sheet: name, model, tags, three ingredients with amounts, price, level,
// scale and order.
static std::string ObjectLine(const std::string& model, const std::string& slots, int price,
                              const std::string& ending) {
    return "Name," + model + ",,,[1;2]," + slots + ",,,,," + std::to_string(price) + ",,,,,,,,," +
           ending + "\n";
}

TEST_F(Sheets, ObjectsAndRecipes) {
    const std::string none = ",,,,,,,,,,";
    // The quotation marks keep 0,8 in one cell, and its comma is read as a decimal point, giving
    // 0.8.
    const Sheet sheet("o", "header\n" + ObjectLine("Model_999", none, 50, "3,\"0,8\",4") +
                               ObjectLine("Model_1000", "Nail,,2,,Screw,,1,,Light,,", 0, ",,,45") +
                               ObjectLine("Model_7", none, 1, ",,") + "\n");
    auto objects = Rows<ObjectCatalogItem>({999, 1000, 1001});
    // Both start at 6 to show that empty cells differ: an empty level keeps the 6, an empty order
    // sets it to 0.
    objects[1].level = 6;
    objects[1].orderInCatalog = 6;
    ApplySheet(sheet, objects);
    EXPECT_FALSE(objects[0].activeInCatalog);
    EXPECT_EQ(objects[0].price, 50);
    EXPECT_EQ(objects[0].level, 3);
    EXPECT_EQ(objects[0].scaleInCatalog, 0.8f);
    EXPECT_EQ(objects[0].orderInCatalog, 4);
    EXPECT_TRUE(objects[1].activeInCatalog);
    // The sheet's price is 0, which becomes 200. The 45 in the column after the order is what he
    // pays now, in silver.
    EXPECT_EQ(objects[1].price, 200) << "nothing is free";
    EXPECT_EQ(objects[1].level, 6);
    EXPECT_EQ(objects[1].GetCurrentPrice(), 45);
    EXPECT_EQ(objects[1].currencyType, CurrencySilver);
    EXPECT_EQ(objects[1].orderInCatalog, 0);
    // No line of the sheet mentions this object, yet it gets a scale.
    EXPECT_EQ(objects[2].scaleInCatalog, 1.2f);
    // The heading names the side that lacks the model: Model_7 is only in the sheet, Model_1001
    // only in the catalog.
    EXPECT_TRUE(log.Has("IN CATALOG \nNamePrefab:Model_7\n"));
    EXPECT_TRUE(log.Has("IN EXCEL \nNamePrefab:Model_1001\n"));

    // The recipes refer to objects and components of the global catalogs, so these are filled
    // before FormulasFromSheet runs.
    ASSERT_TRUE(GameData::objectCatalog().Initialize(objects));
    ASSERT_TRUE(GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()));
    const auto formulas = FormulasFromSheet(sheet);
    // Two of the three lines have no ingredients and give no recipe.
    ASSERT_EQ(formulas.size(), 1u);
    const auto& units = formulas[0].listCraftFormula;
    ASSERT_EQ(units.size(), 2u);
    EXPECT_EQ(units[0].idItem, 6);
    // Two nails and one screw make 3 of the same component, and doubled that is 6.
    EXPECT_EQ(units[0].amount, 6) << "nails and screws are one, and count double";
    EXPECT_TRUE(units[1].IsTagComponent());
    // Light has no amount in the sheet. That is logged, and the unit still ends up with 2.
    EXPECT_EQ(units[1].amount, 2);
    EXPECT_TRUE(log.Has("amount==null:Light"));
}

// One row, as spreadsheet programs of several makers and countries write it.
TEST_F(Sheets, AreTakenAsProgramsSaveThem) {
    // The first text has a bare comma in the name, so red slides into the id's column. The others
    // keep the name whole by quoting it or by separating with semicolons or tabs; they also bring
    // a line of empty cells, a byte order mark, blanks around values and bare carriage returns.
    for (const char* text :
         {"Name,Id,,,,Level,Price,Currency\nStar, red,1,m,,,4,30,Silver",
          "Name,Id,,,,Level,Price,Currency\r\n\"Star, red\",1,m,,,4,30,Silver\r\n,,,,,,,\r\n",
          "\xEF\xBB\xBFName;Id;;;;Level;Price;Currency\nStar, red;\"1\";m;;;4;30;Silver\n",
          "Name\tId\t\t\t\tLevel\tPrice\tCurrency\rStar, red\t1 \tm\t\t\t4\t30\tSilver \r"}) {
        auto stickers = Rows<StickerCatalogItem>({1});
        try {
            ApplySheet(Sheet("s", text), stickers);
            EXPECT_EQ(stickers[0].nameItem, "Star, red") << text;
            EXPECT_EQ(stickers[0].silverPrice, 30) << text;
        } catch (const SheetError& error) {
            // A text may be refused only with this message, which points to the cell where the
            // torn name went on.
            EXPECT_STREQ(error.what(), "s, cell B2: \"red\" is no whole number") << text;
        }
    }
}

TEST_F(Sheets, NameTheCellThatIsWrong) {
    // In the second case the byte E9 stands alone, which UTF-8 doesn't allow. In the last one an
    // extra column has pushed Level from F to G, and reading on would take each number from its
    // neighbour. A header of just h passes, as the errors further down show.
    const std::pair<const char*, const char*> cases[] = {
        {"h\nStar,1,m,,,4,-70,Gold\n", "s, cell G2: \"-70\" is below zero"},
        {"h\nStar,1,m,,,4,30,Gold\nCaf\xE9,2,m,,,4,30,Gold\n",
         "s, cell A3: save the sheet as UTF-8, this isn't"},
        {"h\nStar,1,\"m,,,4,30,Gold\nMoon,2,m,,,4,30,Gold\n",
         "s, cell C2: a line ends in it, or a quotation mark is missing"},
        {"h\nStar,1,m,,,4,30,Gold\nMoon,1,m,,,4,30,Gold\n", "s, cell B3: \"1\" has a line already"},
        {"Name,Id,Picture,,,My notes,Level,Price,Currency\nStar,1,m,,,shiny,4,30,Gold\n",
         "s, cell G1: \"Level\" belongs in column F"},
    };
    for (const auto& [text, why] : cases) {
        auto stickers = Rows<StickerCatalogItem>({1, 2});
        try {
            ApplySheet(Sheet("s", text), stickers);
            // Reached when nothing was thrown, which would otherwise pass unnoticed.
            ADD_FAILURE() << why;
        } catch (const SheetError& error) {
            EXPECT_STREQ(error.what(), why);
        }
    }
}

TEST_F(Sheets, NothingIsWrittenWhenOneCannotBeRead) {
    const OwnFolder folder;
    WriteText(folder / LocalCatalog::StickersFile, R"({"list": [{"idItem": 1}]})");
    WriteText(folder / LocalCatalog::ColorsFile,
              R"({"list": [{"idItem": 1, "colorString": "000000"}]})");
    WriteText(folder / "sheets/Tollivar - Data - Stickers_05.csv", "h\nStar,1,m,,,4,30,Silver\n");
    const auto colors = folder / "sheets/Tollivar - Data - Colors_06.csv";
    WriteText(colors, "h\nRed,Red,,,,,1,x,[3;4],,2,50,Gold\n");

    // The stickers are fine and come first, but the colours have an x for their order. The
    // stickers' file must stay as it was, so files are written only after the sheets have been
    // read.
    EXPECT_FALSE(OE_ReadExcelManager::Import(folder, {Kind::Stickers, Kind::Colors}));
    EXPECT_TRUE(log.Has("Colors_06.csv, cell H2: \"x\" is no whole number"));
    EXPECT_EQ(ReadText(folder / LocalCatalog::StickersFile), R"({"list": [{"idItem": 1}]})");

    // With a 5 in that cell the same import goes through, so the x alone had stopped it.
    WriteText(colors, "h\nRed,Red,,,,,1,5,[3;4],,2,50,Gold\n");
    EXPECT_TRUE(OE_ReadExcelManager::Import(folder, {Kind::Stickers, Kind::Colors}));
    EXPECT_EQ(
        (*ReadJSONCatalog<StickerCatalogItem>(folder / LocalCatalog::StickersFile))[0].nameItem,
        "Star");
}

// Somebody who changes one price must not change anything else with it.
TEST_F(Sheets, UntouchedOnesChangeNoCatalog) {
    const OwnFolder folder;
    // Import writes into the folder it is given, so it gets a copy and the content itself stays
    // untouched.
    fs::copy(engine::ContentPath("catalogs"), folder, fs::copy_options::recursive);
    ASSERT_TRUE(OE_ReadExcelManager::Import(
        folder, {Kind::Textures, Kind::Stickers, Kind::Colors, Kind::Formulas, Kind::Objects}));
    for (const char* file :
         {LocalCatalog::TexturesFile, LocalCatalog::StickersFile, LocalCatalog::ColorsFile,
          LocalCatalog::FormulasFile, LocalCatalog::ObjectsFile}) {
        // Compares parsed rows, so spacing and the order of keys in the file don't matter. A
        // missing file throws at value().
        const auto rows = [&](const fs::path& catalogs) {
            return nlohmann::json::parse(ReadText(catalogs / file).value())["list"];
        };
        const auto before = rows(engine::ContentPath("catalogs")), after = rows(folder);
        // Stops the test on different sizes, because the loop uses one index for both lists.
        ASSERT_EQ(before.size(), after.size()) << file;
        for (std::size_t i = 0; i < before.size(); ++i)
            EXPECT_EQ(before[i], after[i]) << file;
    }

    const auto recipes = ReadText(folder / LocalCatalog::FormulasFile);
    // A header without lines would leave no recipes, so Import refuses it and keeps the file.
    WriteText(folder / "sheets/Tollivar15.csv", "Name,Model\n");
    EXPECT_FALSE(OE_ReadExcelManager::Import(folder, {Kind::Formulas}));
    EXPECT_EQ(ReadText(folder / LocalCatalog::FormulasFile), recipes) << "a sheet cut short";
}

TEST_F(Sheets, OldColours) {
    EXPECT_EQ(RefactorObjectColors::NewColor(0), 38);
    EXPECT_EQ(RefactorObjectColors::NewColor(5), 6);
    EXPECT_EQ(RefactorObjectColors::NewColor(13), 4);
    // 36 still gets a new number, while 37 comes back as it is.
    EXPECT_EQ(RefactorObjectColors::NewColor(36), 167);
    EXPECT_EQ(RefactorObjectColors::NewColor(37), 37);
}
