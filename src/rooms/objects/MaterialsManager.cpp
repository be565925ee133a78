/*
 * Turns a part and its look into a material that equal looks share. RecipeOf resolves the catalog
 * ids into a recipe: its source names the asset to load, its name is the key in the table.
 * GenerateMaterialFromSource returns the entry under that key, or takes the source's material from
 * the loader, paints it and stores it. The loader must have the source by then, so callers first
 * use SendMaterialsToLoad and can ask AreMaterialsLoaded. The table lives in the current world
 * until ClearMaterialsTable empties it.
 */
#include "rooms/objects/MaterialsManager.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "engine/core/World.h"
#include "engine/render/Material.h"

#include <algorithm>
#include <map>
#include <optional>

using engine::Material;
using engine::MaterialRef;

namespace {

struct Table {
    explicit Table(engine::World&) {}
    // The transparent comparison std::less<> lets find and contains take a string_view without
    // building a string.
    std::map<std::string, MaterialRef, std::less<>> materials;
};

// What a look is made of.
struct Recipe {
    std::string source;
    // The key in the table. It must contain everything that makes two materials differ, or one
    // look would get the other's material.
    std::string name;
    const ColorCatalogItem* color = nullptr; // null: keeps the source's colour
    enum class Kind { Color, Texture, Sticker } kind = Kind::Color;
    engine::Vec2 tiling{0}, offset{0};
};

} // namespace

static auto& Materials() {
    return engine::World::Current().System<Table>().materials;
}

// --- Names ---

template<class Row>
static const Row* Find(const AbstractCatalog<Row>& catalog, int id, std::string_view caller,
                       std::string_view message, std::string_view label) {
    const Row* row = catalog.GetItem(id);
    if (!row) {
        Qelm_DebugConsole::ErrorLog("MaterialsManager:" + std::string(caller), message,
                                    std::string(label) + std::to_string(id));
    }
    return row;
}

// On a surface that accepts both textures and stickers, only the texture is used.
static std::optional<Recipe> RecipeOf(const MaterialStructObjCat& part,
                                      const MaterialStructInstance& look) {
    const SurfaceItem* surface = GameData::surfaceManager().GetSurfaceItem(part.surfaceType);
    // The default for a surface that is unknown or allows neither texture nor sticker: the part's
    // own material in a plain colour.
    Recipe recipe{.source = part.materialColor};
    std::string_view caller = "GenerateMaterialOnlyColorFromSource";
    std::string which;
    if (surface && surface->allowTexture) {
        caller = "GenerateMaterialName_Texture";
        const auto* row =
            Find(GameData::textureCatalog(), look.txtId, caller, "invalid texture", "textureId:");
        if (!row) return std::nullopt;
        // Replaces the whole recipe, so the part's own material no longer counts. The name and the
        // colour follow below.
        recipe = {.source = row->namePrefab,
                  .kind = Recipe::Kind::Texture,
                  .tiling = row->tiling,
                  .offset = row->offset};
        which = "_textid" + std::to_string(look.txtId);
    } else if (surface && surface->allowSticker) {
        caller = "GetMaterialSticker";
        const auto* row =
            Find(GameData::stickerCatalog(), look.stckId, caller, "invalid sticke", "stckId:");
        if (!row) return std::nullopt;
        recipe = {.source = row->namePrefab, .kind = Recipe::Kind::Sticker, .offset = row->offset};
        which = "_stckid" + std::to_string(look.stckId);
    }
    // The colour id must be valid even for a part that doesn't apply it; otherwise there is no
    // recipe.
    const ColorCatalogItem* color =
        Find(GameData::colorCatalog(), look.colorId1, caller, "invalid color", "colorId1:");
    if (!color) return std::nullopt;
    // With the source "Mat_wood", texture 3 and colour 5, the name becomes
    // "Mat_wood_textid3_col5".
    recipe.name = recipe.source + which;
    // The flag counts only for plain colours. The name then has no "_col" part, so that all colour
    // ids share the one unpainted material.
    if (recipe.kind == Recipe::Kind::Color && part.noApplyColor) return recipe;
    recipe.color = color;
    recipe.name += "_col" + std::to_string(look.colorId1);
    return recipe;
}

std::string MaterialsManager::GenerateMaterialName(const MaterialStructObjCat& part,
                                                   const MaterialStructInstance& look) {
    const auto recipe = RecipeOf(part, look);
    return recipe ? recipe->name : "";
}

std::string MaterialsManager::GetMaterialName(const MaterialStructObjCat& part,
                                              const MaterialStructInstance& look) {
    const auto recipe = RecipeOf(part, look);
    return recipe ? recipe->source : "";
}

// --- Making them ---

static MaterialRef InstanceMaterial(const std::string& source) {
    const auto* item = Qelm_Loader::Instance().GetItem<Qelm_LoaderItemMaterial>(source);
    MaterialRef material = item ? item->GetMaterial() : nullptr;
    // Covers both an item that the loader doesn't have and one that has no material to give.
    if (!material) {
        Qelm_DebugConsole::ErrorLog("MaterialsManager:InstanceMaterial", "material item not loaded",
                                    "itemName:" + source);
    }
    return material;
}

// Sets the width of the lit rim that "Mat_rim…" materials have: narrower for lighter colours.
static void SetRim(Material& material, const engine::Color& color) {
    // The brightness of the colour, in which green weighs most and blue least. Black gives a
    // "_Rim" of 2 and white one of 5. The clamp is needed because an intensity above 1 can push
    // the colour past white.
    const float light = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b;
    material.SetFloat("_Rim", 2 + 3 * std::clamp(light, 0.0f, 1.0f));
}

std::shared_ptr<engine::Texture> MaterialsManager::GetPattern(const Material& source,
                                                              const engine::Color& color) {
    // White means that no channel is below 1. For other colours a source without a "_PaintedMap"
    // falls back on its "_BaseMap".
    const bool isWhite = std::min({color.r, color.g, color.b}) >= 1;
    const engine::TextureRef covered = isWhite ? nullptr : source.GetTexture("_PaintedMap");
    return covered ? covered : source.GetTexture("_BaseMap");
}

static void Paint(Material& material, const Recipe& recipe) {
    if (!recipe.color) return;
    engine::Color color = recipe.color->color;
    const engine::Vec4 offset(recipe.offset, 0, 0);
    switch (recipe.kind) {
    case Recipe::Kind::Color:
        // An intensity of 2 turns (0.4, 0.2, 0) into (0.8, 0.4, 0); alpha is scaled as well. Zero
        // or less leaves the colour alone. The rim is worked out from the scaled colour, so this
        // must come first.
        if (const float intensity = material.GetFloat("_Intensity"); intensity > 0) {
            color = {color.r * intensity, color.g * intensity, color.b * intensity,
                     color.a * intensity};
        }
        if (recipe.source.find("Mat_rim") != std::string::npos) SetRim(material, color);
        break;
    case Recipe::Kind::Texture:
        // Without values of its own, a texture keeps those of its source.
        if (recipe.tiling != engine::Vec2(0)) {
            material.SetVector("_Tiling", {recipe.tiling, 0, 0});
        }
        if (recipe.offset != engine::Vec2(0)) material.SetVector("_Offset", offset);
        // For white this sets the picture that the material already has; for other colours it can
        // swap in the painted one.
        material.SetTexture("_BaseMap", MaterialsManager::GetPattern(material, color));
        break;
    case Recipe::Kind::Sticker:
        material.SetVector("_Offset", offset); // selects the sticker in its sheet
        break;
    }
    material.SetColor("_BaseColor", color);
}

MaterialRef MaterialsManager::GetMaterialFromName(std::string_view key) {
    const auto found = Materials().find(key);
    return found == Materials().end() ? nullptr : found->second;
}

MaterialRef MaterialsManager::GenerateMaterialFromSource(const MaterialStructObjCat& part,
                                                         const MaterialStructInstance& look) {
    const auto recipe = RecipeOf(part, look);
    if (!recipe) return nullptr;
    // Looks here before asking the loader, so a look that was made once no longer needs its
    // source.
    if (MaterialRef made = GetMaterialFromName(recipe->name)) return made;
    MaterialRef material = InstanceMaterial(recipe->source);
    if (!material) return nullptr;
    Paint(*material, *recipe);
    material->SetName(recipe->name);
    // Stored only when painted and named. From here on parts share it, so a change to it would
    // show on all of them.
    return Materials()[recipe->name] = material;
}

MaterialRef MaterialsManager::GenerateMaterialFromName(std::string_view key) {
    // The key has no suffix, just like the name of a noApplyColor look on the same source. Both
    // are unpainted, so they can share one entry.
    if (Materials().contains(key)) return nullptr;
    MaterialRef material = InstanceMaterial(std::string(key));
    if (material) Materials().emplace(key, material);
    return material;
}

void MaterialsManager::ClearMaterialsTable() {
    // Drops only the table's own references. A material lives on while something else holds its
    // pointer, but the next request for that look makes a new one.
    Materials().clear();
}

// --- Loading what they are made of ---

void MaterialsManager::SendMaterialToLoad(const std::string& source) {
    auto& loader = Qelm_Loader::Instance();
    // The source is empty for a look with an invalid id. An item that the loader already has, in
    // whatever state, isn't requested again.
    if (!source.empty() && !loader.GetItem(source)) {
        loader.LoadItem<Qelm_LoaderItemMaterial>(source);
    }
}

void MaterialsManager::SendMaterialsToLoad(const Parts& parts, const Looks& looks) {
    // Parts and looks belong together by index, so lists of different lengths can't be paired and
    // nothing is loaded.
    if (parts.size() != looks.size()) return;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        SendMaterialToLoad(GetMaterialName(parts[i], looks[i]));
    }
}

bool MaterialsManager::AreMaterialsLoaded(const Parts& parts, const Looks& looks) {
    // Lists of different lengths count as not loaded, two empty ones as loaded.
    return std::ranges::equal(parts, looks, [](const auto& part, const auto& look) {
        const auto* item = Qelm_Loader::Instance().GetItem(GetMaterialName(part, look));
        return item && item->hasSucceeded();
    });
}
