/*
 * Dresses one avatar from catalogs filled in SetUp and checks which models, colours and stickers
 * end up on it. Putting on a part only starts its loading; the model appears after Load, so what
 * is asserted before and after that call differs on purpose. Colours are coded so that a test can
 * read an id back from a material. The last test needs no avatar and checks the rules for a whole
 * skin.
 */
#include "data/Fixture.h"

#include "avatars/AvatarSkeletonFactory.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "offline/tables/LocalCatalogBodyParts.h"

using enum BODY_SECTION;

class BodyAssembly : public DataTest {
protected:
    void SetUp() override {
        auto parts = LocalCatalogBodyParts::GetCatalogBodyParts();
        // A catalog row for which no model exists, to make a load fail.
        BodyPartsCatalogItem& unmade = parts.emplace_back();
        unmade.idItem = 399;
        unmade.bodySection = TOP;
        unmade.namePrefab = "Nobody_has_made_it";
        ASSERT_TRUE(GameData::bodyPartsCatalogManager().Initialize(parts));
        std::vector<ColorCatalogItem> colors(186);
        for (int id = 0; id < 186; ++id) {
            colors[id].idItem = id;
            // Puts the id into the red channel, from which ColorOf reads it back: 24 becomes 0.12,
            // and times 200 gives 24 again. The highest id, 185, stays below 1.
            colors[id].color.r = float(id) / 200;
        }
        ASSERT_TRUE(GameData::colorCatalog().Initialize(colors));
        StickerCatalogItem sticker;
        sticker.idItem = 3;
        sticker.nameSnaphsot = "Stickers_1[Stickers_1_3]";
        ASSERT_TRUE(GameData::stickerCatalog().Initialize({sticker}));
    }

    static BodyPartsCatalogItem& Part(std::string_view name) {
        return *GameData::bodyPartsCatalogManager().GetItemByPrefabName(name);
    }
    void PutOn(std::string_view name) {
        avatar.SwapSection(Part(name), Part(name).bodyPartMaterial);
    }
    // Waiting gets the assets in, and the step after it lets the avatar put them on.
    void Load() {
        world.System<engine::Assets>().Wait();
        world.Step(0.1f);
    }
    BodyPartController* Shown(BODY_SECTION section) {
        return avatar.GetSectionByAvatarSection(section)->bodyPartController();
    }
    std::string ModelIn(BODY_SECTION section) {
        return Shown(section) ? Shown(section)->object().name() : "";
    }
    // The id of the colour that is seen.
    int ColorOf(BODY_SECTION section, int slot = 0) {
        // Rounds, because the float may come out slightly below the whole number and a plain cast
        // would then give the id before it.
        const auto material = Shown(section)->skinnedMeshRenderer().material(slot);
        return static_cast<int>(std::lround(material->GetColor("_BaseColor").r * 200));
    }
    bool IsDressed(BODY_SECTION section) { return bool(avatar.GetBodySkinDataFromSkin(section)); }

    AvatarCustomizationController& avatar = AvatarSkeletonFactory::Instance().GetSkeleton();
};

TEST_F(BodyAssembly, DressesADefaultFigureThatMoves) {
    avatar.ApplySkin(std::nullopt);
    // Without a skin the avatar logs this line and wears the default one.
    EXPECT_TRUE(log.Has("Null Skin"));
    EXPECT_FALSE(avatar.IsAvatarFullLoaded());
    Load();
    EXPECT_TRUE(avatar.IsAvatarFullLoaded());
    EXPECT_EQ(ModelIn(TOP), "Male_Hoodie_A");
    EXPECT_EQ(ColorOf(BODY), 24) << "the body wears the colour of the head's skin";

    const engine::SceneObject* hand = avatar.object().FindBelow("Hand_R");
    const auto& bones = Shown(TOP)->skinnedMeshRenderer().bones();
    // The clothes must hang on the skeleton's own bones, not on copies, or they would stay behind
    // when the hand moves.
    EXPECT_TRUE(std::ranges::any_of(bones, [&](const auto& bone) { return bone.get() == hand; }));

    const float low = hand->position().y;
    avatar.GetComponent<engine::Animator>()->SetTrigger("Wave");
    world.Step(0.6f);
    EXPECT_GT(hand->position().y, low + 0.2f);

    auto& face = Shown(HEAD)->skinnedMeshRenderer();
    avatar.GetHeadAnimator()->SetTrigger("Laugh");
    world.Step(0.5f);
    float moved = 0;
    for (std::size_t i = 0; i < face.shapeCount(); ++i)
        moved += face.shapeWeight(i);
    EXPECT_GT(moved, 0.1f) << "the face's animator finds each new head";
}

TEST_F(BodyAssembly, SectionsMakeRoomForEachOther) {
    avatar.ApplySkin(GetDefaultSkin());
    Load();
    PutOn("ACC_Head_Beanie");
    EXPECT_FALSE(IsDressed(HAIR));
    Load();
    // The beanie has taken the place of the hair, so its second slot has to carry the colour on.
    // The cap then gets it from the beanie, as no hair is left to ask.
    EXPECT_EQ(ColorOf(HATS, 1), 32) << "the hair under the hat keeps its colour";
    PutOn("ACC_Head_Cap_A");
    Load();
    EXPECT_EQ(ColorOf(HATS, 1), 32);

    PutOn("Dress_A");
    Load();
    // A dress replaces both top and legs. The hoodie put on next removes the dress, and the legs
    // then have to be filled with a default.
    EXPECT_EQ(ModelIn(TOP) + ModelIn(LEGS), "");
    PutOn("Hoodie_A");
    Load();
    EXPECT_FALSE(IsDressed(DRESS));
    EXPECT_EQ(ModelIn(LEGS), "Male_Legs_B") << "nobody goes without trousers";

    PutOn("Female_Body");
    Load();
    // Changing the body to the other sex also reloads the clothes in their matching model.
    EXPECT_EQ(ModelIn(TOP), "Female_Hoodie_A");
}

TEST_F(BodyAssembly, ShowsTheLastPartAskedFor) {
    avatar.ApplySkin(GetDefaultSkin());
    // No Load in between: all three are requested while the earlier ones are pending. A hair model
    // that arrives late must not appear under the cap.
    PutOn("Female_Hair_A");
    PutOn("Male_Hair_A");
    PutOn("ACC_Head_Cap_A"); // replaces the hair while that is still loading
    Load();
    EXPECT_EQ(ModelIn(HAIR), "");
    EXPECT_EQ(ModelIn(HATS), "ACC_Head_Cap_A");

    PutOn("Nobody_has_made_it");
    Load();
    EXPECT_TRUE(log.Has("Error loading item"));
    // A part that cannot be loaded leaves the model worn before in place.
    EXPECT_EQ(ModelIn(TOP), "Male_Hoodie_A");
}

TEST_F(BodyAssembly, ColorsAndStickersReachTheirSlots) {
    avatar.ApplySkin(GetDefaultSkin());
    Load();
    avatar.SetColor(HEAD, 0, 9);
    EXPECT_EQ(ColorOf(HEAD), 9);
    // A new skin colour on the head goes to the body as well, and at once, without a Load.
    EXPECT_EQ(ColorOf(BODY), 9);
    avatar.SetColor(HEAD, 7, 9);
    EXPECT_TRUE(log.Has("Index Out of range in bodyPartMaterial"));

    const auto cloth = [&] { return Shown(TOP)->skinnedMeshRenderer().material(0); };
    avatar.SetSticker(TOP, 0, *GameData::stickerCatalog().GetItem(3));
    Load();
    EXPECT_EQ(cloth()->GetFloat("_HasPin"), 1);
    ASSERT_TRUE(cloth()->GetTexture("_Sticker"));
    EXPECT_LT(cloth()->GetTexture("_Sticker")->width(), 300) << "one sticker, not all";
    // The pin takes colour 181, although the test names none.
    EXPECT_NEAR(cloth()->GetColor("_PinColor").r, 181 / 200.0f, 0.001f);
    avatar.SetSticker(TOP, 0, {});
    EXPECT_EQ(cloth()->GetFloat("_HasPin"), 0);
}

TEST_F(BodyAssembly, RefusesSkinsThatNobodyCanWear) {
    const auto with = [](std::initializer_list<std::pair<int, const char*>> parts, int size) {
        Skin skin(size);
        for (const auto& [index, name] : parts)
            skin[index].emplace(Part(name));
        return skin;
    };
    const std::tuple<Skin, bool, const char*> cases[]{
        {with({{0, "Male_Body"}, {1, "Male_Head_A"}}, 2), false, "Not enough Sections"},
        {with({{0, "Male_Body"}, {1, "Male_Head_A"}}, 12), false, "More sections than local"},
        {with({{0, "Male_Body"}, {1, "Male_Head_A"}}, 11), false, ""},
        {with({{0, "Male_Body"}, {1, "Male_Head_A"}, {7, "ACC_Head_Beanie"}}, 11), true, ""},
        {with({{0, "Male_Body"}, {1, "Male_Head_A"}, {2, "Male_Hair_A"}, {4, "Hoodie_A"}}, 11),
         false, "bodysection:3 i:4"}};
    for (const auto& [skin, isValid, line] : cases) {
        log.lines.clear();
        EXPECT_EQ(BodySkinManager(11).VerifySkinIntegrity(skin), isValid);
        // A line is expected exactly when the case names one, and the check below then compares
        // its text.
        EXPECT_EQ(log.lines.empty(), std::string_view(line).empty());
        EXPECT_TRUE(log.Has(line) || log.lines.empty()) << line;
    }
}
