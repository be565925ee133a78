/*
 * Sets up a scene in which an avatar can be dressed from built-in data. On creation it fills the
 * shared GameData, catalogs before bags, then fetches the avatar, gives it the default skin and
 * sets an offline user. On start it hands that avatar to the clothes catalog and makes the
 * buttons. These open the catalog, swap one section of the avatar for the next row of the parts
 * catalog, or lay out the meshes of all tops beside it, which have to pass through the loader
 * first.
 */
#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "avatars/AvatarSkeletonFactory.h"
#include "data/GameData.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/players/UserInformation.h"
#include "engine/core/Log.h"
#include "offline/LocalBag.h"
#include "offline/OfflineUser.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"
#include "tools/scenes/ActionButtons.h"
#include "wardrobe/UI_CatalogClothesManager.h"

#include <algorithm>
#include <map>

using enum BODY_SECTION;
using engine::SceneObject;

namespace {

// Given both to GetNamePrefab and to GetChildBodyPartMesh: the prefab that is loaded and the mesh
// that is then made must be of the same kind.
constexpr int Male = 1;

// An avatar to dress without any server: the game's data are filled from the built-in catalogs.
class TestAvatarManager : public engine::Component {
public:
    void Fields(engine::FieldList& f) override {
        f("_buttons", _buttons)("_catalogClothes", _catalogClothes);
    }

protected:
    void OnCreated() override {
        // Must come before FillBags, which looks its parts up in the catalog that is filled here.
        FillCatalogs();
        FillBags();
        _avatar = &AvatarSkeletonFactory::Instance().GetSkeleton();
        // The avatar becomes a child of this object, as do the parts from CreateTempObjects, so
        // their local positions are measured from the same parent.
        _avatar->object().SetParent(&object());
        _avatar->ApplySkin(GetDefaultSkin());
        MakeUser();
    }
    void OnStarted() override {
        _catalogClothes->SetAvatar(*_avatar);
        _catalogClothes->SetTab(2);
        std::vector<Action> actions{{"OpenCatalog", {this, &TestAvatarManager::OpenCatalog}}};
        static constexpr std::pair<const char*, BODY_SECTION> Swaps[] = {
            {"SwapHair", HAIR}, {"SwapTop", TOP},     {"SwapLegs", LEGS},
            {"SwapBody", BODY}, {"SwapShoes", SHOES}, {"SwapHead", HEAD}};
        for (const auto& [name, section] : Swaps) {
            // The section is copied into the lambda because the button calls it long after this
            // loop has ended.
            actions.push_back({name, {this, [this, section = section] { Swap(section); }}});
        }
        const auto showTops = [this] { StartRoutine(CreateTempObjects(TOP)); };
        actions.push_back({"CreateTempObjects", {this, showTops}});
        AddButtons(*_buttons, actions);
    }

private:
    static BodyPartsCatalogManager& Parts() { return GameData::bodyPartsCatalogManager(); }

    // --- What the game knows ---
    static void FillCatalogs() {
        // The chain stops at the first catalog that fails, so the ones after it aren't initialized
        // here. That is only logged, and the scene goes on with what it has.
        const bool known =
            GameData::colorCatalog().Initialize(LocalCatalog::GetCatalogColors()) &&
            GameData::stickerCatalog().Initialize(LocalCatalog::GetCatalogStickers()) &&
            Parts().Initialize(LocalCatalogBodyParts::GetCatalogBodyParts());
        if (!known) engine::LogError("The built-in catalogs cannot be used");
        LocalCatalogBodyParts::Print();
    }
    static void FillBags() {
        GameData::colorBag().Initialize(LocalBag::GetBagColors());
        GameData::stickerBag().Initialize(LocalBag::GetBagStickers());
        for (const char* part : {"Male_Body", "Female_Body", "Male_Head_C", "Male_Hair_A",
                                 "Jacket_A", "Legs_A", "Feet_A"}) {
            // A name that the catalog doesn't know is skipped. The row's own section picks the
            // bag, so the order of the names doesn't matter.
            if (auto* row = Parts().GetItemByPrefabName(part)) {
                GameData::bodyPartsBagManager()
                    .GetBodyPartBag(row->bodySection)
                    .AddItem(std::make_shared<BodyPartsBagItem>(*row));
            }
        }
    }
    static void MakeUser() {
        UserInformation user = OfflineUser::Make();
        user.userId = "1234";
        user.userName = "Mira";
        GameData::SetUserInformation(std::move(user));
    }

    // --- What the buttons do ---
    void OpenCatalog() { _catalogClothes->Open(); }

    // Puts on the next part of the section; after the last one comes the first.
    void Swap(BODY_SECTION section) {
        // With no rows the remainder below would be a division by zero, hence the early return.
        const auto& rows = Parts().GetBodyPartCatalog(section).rows();
        if (rows.empty()) return;
        // The counter starts at 0 when a section is first used and is raised after use. With 3
        // rows, four presses give rows 0, 1, 2 and 0 again.
        BodyPartsCatalogItem& part = *rows[_next[section]++ % rows.size()];
        _avatar->SwapSection(part, part.bodyPartMaterial);
    }

    // Shows all parts of a section in rows beside the avatar.
    engine::Routine CreateTempObjects(BODY_SECTION section) {
        auto& loader = Qelm_Loader::Instance();
        const auto rows = Parts().GetBodyPartCatalog(section).rows();
        for (const auto* row : rows) {
            // All parts are requested before the wait below, so that one wait covers the whole
            // set.
            loader.LoadItem<Qelm_LoaderItemModel>(row->GetNamePrefab(Male));
        }
        const auto isLoaded = [&](const auto* row) {
            // The loader may have no item for the name yet, which counts as not loaded.
            const auto* item = loader.GetItem(row->GetNamePrefab(Male));
            return item && item->hasSucceeded();
        };
        // The wait comes before the test, so at least one frame ends even if everything is loaded
        // already. An empty section passes the first test.
        do {
            co_await engine::EndOfFrame();
        } while (!std::ranges::all_of(rows, isLoaded));
        int shown = 0;
        for (auto* row : rows) {
            SceneObject* part = BodyPartController::GetChildBodyPartMesh(
                std::make_shared<BodySkinData>(*row), Male);
            // A part without a mesh leaves no gap, since only placed parts are counted in shown.
            if (!part) continue;
            part->SetParent(&object());
            // Five parts to a row, going left, and each further row 0.25 higher. For shown = 7 the
            // column is 2 and the row is 1, which gives x = -0.8 and y = 0.25.
            part->SetLocalPosition({-0.4f - 0.2f * (shown % 5), 0.25f * (shown / 5), 0});
            part->SetLocalEuler({-90, 0, 0});
            part->SetLocalScale(engine::Vec3(0.5f));
            ++shown;
        }
    }

    engine::Ref<SceneObject> _buttons;
    engine::Ref<UI_CatalogClothesManager> _catalogClothes;
    engine::Ref<AvatarCustomizationController> _avatar;
    // How often each section was swapped. The counts go past the number of rows; Swap takes the
    // remainder when it uses them.
    std::map<BODY_SECTION, std::size_t> _next;
};
ENGINE_COMPONENT(TestAvatarManager);

} // namespace
