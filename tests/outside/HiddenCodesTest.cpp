/*
 * Checks the secret codes of the park from two sides: that they are large enough and turned far
 * enough towards the camera to be read, and that those in the game settings belong to the temple
 * in the local catalogue. The base class enters the forest first, and the fixture then moves on to
 * the park.
 */
#include "outside/Fixture.h"

#include "business/GameSettings.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "engine/render/Camera.h"
#include "offline/tables/LocalCatalog.h"
#include "rooms/scene/CameraSystem.h"

using engine::Vec3;

class HiddenCodesTest : public ForestTest {
protected:
    HiddenCodesTest() {
        // Done before the park is entered, so that the settings are there when it is built.
        GameSettings::Instance().Set(GameSettings::Read());
        Enter(RoomInformation::Park, TypeScene::Outside);
        Step(0.1f);
    }
};

// Players who walk in the park can read the codes.
TEST_F(HiddenCodesTest, StandInThePark) {
    for (const char* name : {"pondCode", "stageCode", "kiteCode"}) {
        SCOPED_TRACE(name);
        const engine::SceneObject* code = world.Find(name);
        ASSERT_TRUE(code && code->isActive());
        room().GetCameraSystem()->SetDirectPosition(code->position());
        Step(1);
        TakePicture(name);
        const engine::Camera& camera = *room().GetActiveCamera();
        const Vec3 top = code->position() + code->up() * code->localScale().y * 0.5f;
        // Middle to top edge is half the height, so the whole code takes up about 36 pixels or
        // more.
        EXPECT_GT(camera.WorldToScreen(top).y - camera.WorldToScreen(code->position()).y, 18);
        // -1 is seen straight on and 0 edge-on; -0.5 allows a turn of up to 60 degrees.
        EXPECT_LT(glm::dot(code->forward(), camera.object().forward()), -0.5f)
            << "seen from the side";
    }
}

TEST_F(HiddenCodesTest, OpenTheTemple) {
    const auto known = LocalCatalog::GetCatalogSecretCode();
    for (const std::string& code : GameSettings::Instance().GameSettingsData().parkCodes) {
        const auto row = std::ranges::find(known, code, &SecretCodeCatalogItem::code);
        ASSERT_NE(row, known.end()) << code;
        EXPECT_EQ(row->location, "templeCode") << code;
    }
}
