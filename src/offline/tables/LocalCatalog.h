#pragma once

#include <optional>
#include <string_view>
#include <vector>

// Include the headers of the rows that you ask for.
class AnimationCatalogItem;
class BankBundleCatalogItem;
class ColorCatalogItem;
class ComponentCatalogItem;
class CraftFormulaCatalogItem;
class EmojiCatalogItem;
class ObjectCatalogItem;
class SecretCodeCatalogItem;
class StickerCatalogItem;
class TaskCatalogItem;
class TextureCatalogItem;
struct ConfigWithClient;
struct MaterialStructInstance;
struct MaterialStructObjCat;
struct ObjectExtraPropsInstance;
struct ObjectExtraPropsObjCat;
struct RoomData;
struct SurfaceItem;
template<class Row>
class AbstractCatalog;

// The catalogs that come with the program. The built-in servers use them all, and signing in to any
// server uses some. Each call makes new rows, which belong to the caller.
struct LocalCatalog {
    // --- Written in the program ---
    static std::vector<ComponentCatalogItem> GetCatalogComponents();
    static std::vector<EmojiCatalogItem> GetCatalogEmoji();
    static std::vector<AnimationCatalogItem> GetCatalogAnimation();
    static std::vector<SecretCodeCatalogItem> GetCatalogSecretCode();
    static std::vector<BankBundleCatalogItem> GetCatalogBankBundle();
    static std::vector<TaskCatalogItem> GetCatalogTasks();
    static std::vector<ColorCatalogItem> GetCatalogColorsLocal(); // only its ids are used

    static ConfigWithClient GetConfiguration(); // energy costs, and the experience for a level

    // The types of rooms, with the objects that a new room has. Objects that the catalog lacks are
    // left out; the others have neither owner nor instance id yet.
    static std::vector<RoomData>
    GetCatalogRoomData(const AbstractCatalog<ObjectCatalogItem>& objects);
    // The same with GameData's catalog. Here the objects have instance ids, and belong to the
    // signed-in player.
    static std::vector<RoomData> GetCatalogRoomData();

    // The paints that each type of surface accepts.
    static std::vector<SurfaceItem> GetListSurfaceItems();

    // --- From the files in content/catalogs ---
    static constexpr const char *ObjectsFile = "CatalogObjectData1.json",
                                *StickersFile = "StickersCatalog.json",
                                *TexturesFile = "TexturesCatalog.json",
                                *ColorsFile = "ColorCatalog.json",
                                *FormulasFile = "CraftFormulas.json";

    // A file that is missing or broken is logged and gives no rows.
    static std::vector<ObjectCatalogItem> GetCatalogObjects(); // includes the three display models
    static std::vector<StickerCatalogItem> GetCatalogStickers();
    static std::vector<TextureCatalogItem> GetCatalogTextures();
    static std::vector<ColorCatalogItem> GetCatalogColors();
    // Needs the catalogs of objects and components.
    static std::vector<CraftFormulaCatalogItem> GetCraftingFormulasForObjects();

    // The objects without the display models. Their looks, parts and properties come from the
    // catalog's file or, with `flagUpdateMaterials`, from the files of the models.
    static std::vector<ObjectCatalogItem> GetObjectsCatalogFromJSON(bool flagUpdateMaterials);

    // These read the files of one model. They return nothing when there is no such file.
    static std::optional<std::vector<MaterialStructInstance>>
    GetMaterialRoomObject(std::string_view nameObj);
    static std::optional<std::vector<MaterialStructObjCat>>
    GetMaterialStruct(std::string_view nameObj);
    static std::optional<std::vector<ObjectExtraPropsObjCat>>
    GetExraProperties(std::string_view nameObj);
    static std::optional<std::vector<ObjectExtraPropsInstance>>
    GetExraPropertiesInstance(std::string_view nameObj);
};
