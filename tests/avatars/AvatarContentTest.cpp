/*
 * Checks the avatar content itself: models, materials and animations against the tables and names
 * that the code uses. Each body part in the local catalog is loaded for both sexes, bound to the
 * skeleton and examined slot by slot. The second test sends the animator one trigger after another
 * and watches which clip plays. Both end by requiring an empty log, so a complaint during loading
 * fails them too.
 */
#include "data/Fixture.h"

#include "avatars/AvatarSkeletonFactory.h"
#include "engine/animation/Animator.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "offline/tables/LocalCatalogBodyParts.h"

class AvatarContent : public DataTest {
protected:
    AvatarCustomizationController& avatar = AvatarSkeletonFactory::Instance().GetSkeleton();
};

// Whether the middle of a sticker's picture lies anywhere on the cloth.
static bool HasPlaceForSticker(const engine::Mesh& mesh, std::size_t slot) {
    constexpr engine::Vec2 middle(0.48f, 0.47f); // a little off 0.5, to miss the seams
    const auto corner = [&](std::uint32_t index) {
        return mesh.vertices()[mesh.indices()[index]].uv - middle;
    };
    // The cross product. Its sign tells on which side of the edge from a to b the origin lies, and
    // corner has moved the sought point to the origin.
    const auto turn = [](const engine::Vec2& a, const engine::Vec2& b) {
        return a.x * b.y - a.y * b.x;
    };
    const auto& part = mesh.parts().at(slot);
    for (auto i = part.firstIndex; i < part.firstIndex + part.indexCount; i += 3) {
        const auto a = corner(i), b = corner(i + 1), c = corner(i + 2);
        const auto [least, most] = std::minmax({turn(a, b), turn(b, c), turn(c, a)});
        // The point is inside if all three signs agree, whichever way round the triangle is wound.
        // A zero, from a point on an edge or a triangle without area, does not count.
        if (least > 0 || most < 0) return true;
    }
    return false;
}

TEST_F(AvatarContent, EveryPartFitsTheSkeletonAndTakesItsColorsAndStickers) {
    AbstractCatalog<BodyPartsCatalogItem> catalog;
    ASSERT_TRUE(catalog.Initialize(LocalCatalogBodyParts::GetCatalogBodyParts()));
    for (BodyPartsCatalogItem* item : catalog.rows()) {
        BodyPartsCatalogItem& row = *item;
        for (const int sex : {SexMale, SexFemale}) {
            SCOPED_TRACE(row.GetNamePrefab(sex));
            auto* part =
                BodyPartController::GetChildBodyPart(std::make_shared<BodySkinData>(row), sex);
            ASSERT_TRUE(part);
            auto& mesh = part->skinnedMeshRenderer();
            // Has to come before the checks of root bone and bones, which look at what it found in
            // the skeleton.
            mesh.Bind(avatar.object());
            EXPECT_TRUE(mesh.rootBone());
            EXPECT_TRUE(std::ranges::all_of(mesh.bones(), [](const auto& bone) { return bone; }));
            for (std::size_t slot = 0; slot < row.bodyPartMaterial.size(); ++slot) {
                ASSERT_TRUE(mesh.material(slot));
                // Works both ways: a slot that allows stickers needs the property, and one that
                // does not must lack it.
                EXPECT_EQ(mesh.material(slot)->Has("_Sticker"),
                          row.bodyPartMaterial[slot].allowSticker)
                    << slot;
                if (!row.bodyPartMaterial[slot].allowSticker) continue;
                EXPECT_TRUE(HasPlaceForSticker(*mesh.mesh(), slot)) << slot;
            }
        }
    }
    EXPECT_TRUE(log.lines.empty());
}

TEST_F(AvatarContent, MovesAndReturnsToIdleInTime) {
    struct Movement {
        const char* trigger;
        const char* clip;
        float seconds; // until it is idle again; 0: it goes on
    };
    const Movement movements[]{
        {"Clap", "TK_clap", 1.9f},
        {"Wave", "TK_wave", 1.4f},
        {"Laugh", "TK_laugh", 1.2f},
        {"PlayGuitar", "Guitar_play", 6.23f},
        {"DanceMacarena", "Macarena_dance", 7},
        {"DanceFlair", "Flair", 3.5f},
        {"DanceSilly", "Mayo_dance", 3.833f},
        {"Talk", "TK_talk1", 2.4f},
        {"Shake", "TK_shake", 0.96f},
        {"Jump", "TK_jump", 1},
        {"Idea", "Idea", 2.2f},
        {"Walk", "TK_walk1", 0},
        {"Idle", "TK_idle2", 0},
        {"DanceLoop_1", "Dance_loop1", 0},
        {"DanceLoop_2", "Dance_loop2", 0},
        {"DanceLoop_3", "Dance_loop3", 0},
        {"Victory", "TK_victory", 0},
        {"FreeFall", "TK_fall", 0},
        {"SitDown", "TK_sit", 0},
    };
    const auto* animator = avatar.GetComponent<engine::Animator>();
    for (const auto& [trigger, clip, seconds] : movements) {
        SCOPED_TRACE(trigger);
        avatar.GetComponent<engine::Animator>()->SetTrigger(trigger);
        EXPECT_EQ(animator->clipName(), clip);
        // Looks 0.05 seconds before the end and, after the next step, 0.05 after it: Clap at 1.85
        // and 1.95. Movements that go on are only looked at after 0.6.
        world.Step(seconds > 0 ? seconds - 0.05f : 0.6f);
        EXPECT_EQ(animator->clipName(), clip);
        world.Step(0.1f);
        EXPECT_TRUE(seconds == 0 || animator->clipName() == "TK_idle2");
    }
    // Relies on SitDown being the last row: its clip gives way to the seated one.
    world.Step(1);
    EXPECT_EQ(animator->clipName(), "TK_seated");
    EXPECT_TRUE(log.lines.empty());
}
