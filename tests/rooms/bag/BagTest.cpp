#include "rooms/scene/Fixture.h"

#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/core/ContentPath.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/ImageFile.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/ui/RectTransform.h"
#include "offline/LocalBag.h"
#include "rooms/bag/UI_AbstractBagManager.h"
#include "rooms/bag/UI_BagManager.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "support/Graphics.h"

#include <cstdlib>

using namespace engine;

class BagTest : public RoomSceneTest {
protected:
    BagTest() {
        EXPECT_TRUE(GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()));
        GameData::objectBag().Initialize(LocalBag::GetBagObjects());
        GameData::colorBag().Initialize(LocalBag::GetBagColors());
        GameData::textureBag().Initialize(LocalBag::GetBagTextures());
        GameData::stickerBag().Initialize(LocalBag::GetBagStickers());
        GameData::componentBag().Initialize(LocalBag::GetBagComponents());
    }

    UI_BagManager& Open() {
        auto* panel = UI_SystemManager::Instance().Open(UI_ElementType::BAG);
        Step(1);
        return *dynamic_cast<UI_BagManager*>(panel);
    }
    // Shows a tab and gives its list.
    UI_AbstractBagManager& Show(UI_BagManager& bag, ItemType itemType) {
        bag.GetTabManager().SetTab(static_cast<int>(itemType));
        Step(0.3f);
        return *bag.GetBag(itemType);
    }
    // Places an object into the room and selects it.
    ObjectRoomController& Put(const char* model, const Tile& cell) {
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName(model);
        RoomObjectData data = RoomObjectData::OfNewObject(row, row.materialInstance);
        data.idInstance = model;
        data.position = cell;
        ObjectRoomController* object = room().objectsRoomManager()->AddObject(std::move(data));
        if (!object) throw std::runtime_error(std::string(model) + " does not fit there");
        Step(0.3f);
        return *object;
    }
    void Select(ObjectRoomController& object) {
        room().selectedObject()->SetObjectSelected(object);
        Step(0.5f);
    }

    void Shoot(const std::string& file, int width = 1280, int height = 720) {
        RenderTarget target(width, height);
        target.Clear(1, 1, 1, 1);
        world.System<engine::Screen>().Draw(target);
        target.Resolve();
        SavePng(target.Read(), file);
    }
};

// BAG_PICTURES=/tmp/bag draws the tabs, in German and on three shapes of screen.
TEST_F(BagTest, Pictures) {
    const char* folder = std::getenv("BAG_PICTURES");
    if (!folder) GTEST_SKIP();
    TestDevice();
    InitLanguages::Load(ContentPath("language"));
    Qelm_Language::SetCurrentLanguage("DE");
    for (const auto& [shape, width, height] :
         {std::tuple("4x3", 1024, 768), {"16x9", 1280, 720}, {"20x9", 1600, 720}}) {
        world.System<engine::Screen>().SetSize({width, height});
        Enter(0);
        BagItems all;
        for (auto* row : GameData::colorCatalog().rows())
            all.push_back(std::make_shared<ColorBagItem>(*row));
        GameData::colorBag().Initialize(all);
        UI_BagManager& bag = Open();
        const auto shoot = [&](const std::string& name) {
            Shoot(std::string(folder) + "/" + shape + "-" + name + ".png", width, height);
        };
        shoot("objects");
        for (const ItemType tab :
             {ItemType::COMPONENT, ItemType::COLOR, ItemType::TEXTURE, ItemType::STICKER}) {
            Show(bag, tab);
            shoot(EnumName(tab));
        }
        Put("Table_b", Tile(6, 6, 2));
        Select(Put("Chair_j", Tile(9, 5, 2)));
        Show(bag, ItemType::COLOR);
        shoot("selected");
        Show(bag, ItemType::OBJECT);
        shoot("selected-objects");
        Select(*room().objectsRoomManager()->GetObjectsSameType(ObjectTypes::WALL).front());
        Show(bag, ItemType::COLOR);
        shoot("wall");
    }
}
