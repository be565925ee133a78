/*
 * Checks how an outfit, a list of optional body parts indexed by section, is turned into text and
 * back, priced, and put together by chance. The fixture fills the shared part, colour and sticker
 * catalogues before each test; the tests then change catalogue entries in place or put parts into
 * the player's bag. Several results are compared with the catalogue entries by address, so the
 * functions must hand out the catalogue's own objects and not copies.
 */
#include "Fixture.h"

#include "data/avatars/RandomSkin.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"

using testing::ElementsAre;
using enum BODY_SECTION;

class Skins : public DataTest {
protected:
    // Two parts for every section, one for each sex.
    void SetUp() override {
        std::vector<BodyPartsCatalogItem> parts;
        for (int section = 0; section < BodySectionCount; ++section) {
            for (int i = 0; i < 2; ++i) {
                BodyPartsCatalogItem& part = parts.emplace_back();
                part.bodySection = static_cast<BODY_SECTION>(section);
                // Section 3, for example, gets 1030 and 1031, while the head gets 100 and 103. The
                // first of each pair is male with sexType 1, the second female with sexType 2.
                part.idItem = part.bodySection == HEAD ? 100 + 3 * i : 1000 + 10 * section + i;
                part.namePrefab = i == 0 ? "Male_X" : "Female_X";
                part.sexType = i + 1;
                part.activeInCatalog = true;
                part.bodyPartMaterial = {{.idColor = 4}};
            }
        }
        ASSERT_TRUE(GameData::bodyPartsCatalogManager().Initialize(parts));
        Fill(GameData::colorCatalog(), {4, 5});
        Fill(GameData::stickerCatalog(), {9});
    }
    // Gives the catalogue's own entry, so that a test can change what the code under test will
    // see. The id must be in the catalogue, since the result is dereferenced.
    static BodyPartsCatalogItem& Part(int id) {
        return *GameData::bodyPartsCatalogManager().GetItem(id);
    }
    static void Own(std::initializer_list<int> ids) {
        BagItems items;
        for (int id : ids) {
            items.push_back(std::make_shared<BodyPartsBagItem>(Part(id)));
        }
        GameData::bodyPartsBagManager().Initialize(items);
    }
};

TEST_F(Skins, TravelWithTheirEmptySections) {
    // Section 1 stays empty and must come back as an empty entry, or the part behind it would slip
    // into the wrong section.
    Skin skin(3);
    skin[0].emplace(Part(1000));
    skin[2].emplace(Part(1021), std::vector<BodyPartMaterial>{{5, 9, 4, true}});
    const auto back = SkinFromTrama(SkinToTrama(skin));
    ASSERT_TRUE(back && back->size() == 3);
    EXPECT_FALSE((*back)[1]);
    EXPECT_TRUE((*back)[2]->IsSame(*skin[2]));

    // Having no skin is a valid value and travels without a complaint. An entry without a part, or
    // with the unknown section 77, makes the whole skin fail and leaves a line in the log.
    EXPECT_FALSE(SkinFromTrama(SkinToTrama(std::nullopt)));
    EXPECT_TRUE(log.lines.empty());
    for (const char* broken :
         {R"([{"isNull": false}])",
          R"([{"bodyPartCatalogItem": {"idItem": 1000, "bodySection": 77}}])"}) {
        EXPECT_FALSE(SkinFromTrama(Array(broken)));
        EXPECT_TRUE(log.Has("BodySkinData:ListFromTrama"));
    }
}

TEST_F(Skins, CostWhatThePlayerDoesNotOwn) {
    Own({1030});
    Skin skin(5);
    skin[0].emplace(Part(1000), std::vector<BodyPartMaterial>{{5}}); // the head's colour: free
    // Part 1030 is owned, so only its colours and its sticker have to be bought, and the colour -1
    // adds nothing. Colour 5 is also worn with part 1041 but is listed once.
    skin[3].emplace(Part(1030), std::vector<BodyPartMaterial>{{4}, {5, 9, 4, true}, {-1}});
    skin[4].emplace(Part(1041), std::vector<BodyPartMaterial>{{5}});
    EXPECT_THAT(GetListObjectsToBuyFromSkin(skin),
                ElementsAre(&Part(1000), &Part(1041), GameData::colorCatalog().GetItem(4),
                            GameData::colorCatalog().GetItem(5),
                            GameData::stickerCatalog().GetItem(9)));
}

TEST_F(Skins, ByChanceFitTogether) {
    // The fixed seeds make a failure repeatable, and fifty of them are tried because a single draw
    // could match by luck.
    for (std::uint32_t seed = 0; seed < 50; ++seed) {
        engine::SeedRandom(seed);
        const Skin skin = GetRandomSkin(true, std::nullopt, RandomSkinColor::DEFAULT);
        const int sex = skin[0]->bodyPartCatalogItem->sexType;
        EXPECT_EQ(skin[1]->bodyPartCatalogItem->sexType, sex);
        EXPECT_EQ(skin[2]->bodyPartCatalogItem->sexType, sex);
    }
}

TEST_F(Skins, ByChanceLeaveNobodyBare) {
    Fill(GameData::colorCatalog(), {5, 6, 7, 8, 23, 24});
    // Colours 23 and 24 get a pale tone like that of skin. Clothes in such a colour would look
    // like bare skin, so sections 3 and 4 may only draw from 5 to 8.
    for (const int skinTone : {23, 24}) {
        GameData::colorCatalog().GetItem(skinTone)->color = {0.98f, 0.86f, 0.76f};
    }
    for (std::uint32_t seed = 0; seed < 50; ++seed) {
        engine::SeedRandom(seed);
        const Skin skin = GetRandomSkin(true, std::nullopt, RandomSkinColor::SUPER_LIGHT);
        EXPECT_LE(skin[3]->bodyPartMaterial[0].idColor, 8);
        EXPECT_LE(skin[4]->bodyPartMaterial[0].idColor, 8);
    }
}

TEST_F(Skins, ByChanceHaveOnlyWhatIsForSaleOrOwned) {
    Part(1030).activeInCatalog = Part(1040).activeInCatalog = false;
    GameData::colorCatalog().GetItem(5)->activeInCatalog = false;
    Own({1040});
    // Part 1040 is not for sale but owned, so it has to turn up in at least one of the draws. Part
    // 1030 is neither and may never appear.
    bool hasOwned = false;
    for (std::uint32_t seed = 0; seed < 50; ++seed) {
        engine::SeedRandom(seed);
        const Skin skin = GetRandomSkin(true, std::nullopt, RandomSkinColor::DEFAULT);
        EXPECT_NE(skin[3]->bodyPartCatalogItem.get(), &Part(1030));
        EXPECT_NE(skin[3]->bodyPartMaterial[0].idColor, 5);
        hasOwned |= skin[4]->bodyPartCatalogItem.get() == &Part(1040);
    }
    EXPECT_TRUE(hasOwned);
}

TEST_F(Skins, ByChanceEndWhenNothingIsOwned) {
    // With false as the first argument only owned parts count. The bag is empty here, so the
    // search for a part has to give up instead of drawing forever.
    const Skin skin = GetRandomSkin(false, std::nullopt, RandomSkinColor::DEFAULT);
    EXPECT_EQ(std::ranges::count_if(skin, [](const auto& dressed) { return dressed.has_value(); }),
              0);
    // The two parts are for different sexes, 1021 for women and 1030 for men, and still 1030 is
    // chosen.
    Own({1021, 1030});
    const Skin hair = GetRandomSkin(false, std::nullopt, RandomSkinColor::DEFAULT);
    EXPECT_EQ(hair[3]->bodyPartCatalogItem.get(), &Part(1030));
}

TEST_F(Skins, ModelsBySex) {
    // A name without a sex gets one in front, Male for 1 and Female for 0. A name that already has
    // one, like Male_X, keeps it even when 2 is asked for.
    Part(1030).namePrefab = "Hoodie";
    EXPECT_EQ(Part(1030).GetSnapshotName(1), "snapshotItem_Male_Hoodie");
    EXPECT_EQ(Part(1030).GetNamePrefab(0), "Female_Hoodie");
    EXPECT_EQ(Part(1050).GetNamePrefab(2), "Male_X");
}
