#pragma once

#include <optional>
#include <string_view>
#include <vector>

// Who asks for rows includes them.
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

// The catalogs that come with the program: for the offline server, and what every login needs of
// them. Each call makes its rows anew; they are the caller's.
struct LocalCatalog {
    // --- Written in the program ---
    static std::vector<ComponentCatalogItem> GetCatalogComponents();
    static std::vector<EmojiCatalogItem> GetCatalogEmoji();
    static std::vector<AnimationCatalogItem> GetCatalogAnimation();
    static std::vector<SecretCodeCatalogItem> GetCatalogSecretCode();
    static std::vector<BankBundleCatalogItem> GetCatalogBankBundle();
    static std::vector<TaskCatalogItem> GetCatalogTasks();
    static std::vector<ColorCatalogItem> GetCatalogColorsLocal(); // the palette: its ids count

    static ConfigWithClient GetConfiguration(); // what energy buys, and what a level takes

    // The types of rooms, with what stands in a new one; objects that the catalog lacks are left
    // out. They have neither owner nor name yet.
    static std::vector<RoomData>
    GetCatalogRoomData(const AbstractCatalog<ObjectCatalogItem>& objects);
    static std::vector<RoomData> GetCatalogRoomData(); // the signed-in player's

    // What each kind of surface accepts.
    static std::vector<SurfaceItem> GetListSurfaceItems();

    // --- From the files in content/catalogs ---
    static constexpr const char *ObjectsFile = "CatalogObjectData1.json",
                                *StickersFile = "StickersCatalog.json",
                                *TexturesFile = "TexturesCatalog.json",
                                *ColorsFile = "ColorCatalog.json",
                                *FormulasFile = "CraftFormulas.json";

    // A file that is missing or broken is logged and gives no rows.
    static std::vector<ObjectCatalogItem> GetCatalogObjects(); // with the three display models
    static std::vector<StickerCatalogItem> GetCatalogStickers();
    static std::vector<TextureCatalogItem> GetCatalogTextures();
    static std::vector<ColorCatalogItem> GetCatalogColors();
    // Needs the catalogs of objects and components.
    static std::vector<CraftFormulaCatalogItem> GetCraftingFormulasForObjects();

    // The objects alone, either as they stand in the catalog's file or with looks, parts and
    // properties as the files of the models have them.
    static std::vector<ObjectCatalogItem> GetObjectsCatalogFromJSON(bool flagUpdateMaterials);

    // Of one model; nothing when there is no such file.
    static std::optional<std::vector<MaterialStructInstance>>
    GetMaterialRoomObject(std::string_view nameObj);
    static std::optional<std::vector<MaterialStructObjCat>>
    GetMaterialStruct(std::string_view nameObj);
    static std::optional<std::vector<ObjectExtraPropsObjCat>>
    GetExraProperties(std::string_view nameObj);
    static std::optional<std::vector<ObjectExtraPropsInstance>>
    GetExraPropertiesInstance(std::string_view nameObj);
};
