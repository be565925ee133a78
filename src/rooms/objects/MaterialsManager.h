#pragma once

#include "data/catalogs/ObjectCatalogItem.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Material;
class Texture;
struct Color;
} // namespace engine

// The materials of the room's objects: one for each look, made when first asked for and shared by
// all parts that look so. Nothing changes one afterwards: a part that is painted takes another.
//
// A look is a colour on the part's own material, on a texture or on a sticker, as the part's
// surface allows. What it is made of must have been loaded (SendMaterialsToLoad).
class MaterialsManager {
public:
    using Parts = std::vector<MaterialStructObjCat>;
    using Looks = std::vector<MaterialStructInstance>;

    // Names of the look, and of the asset that it is made from; empty, with one line in the log,
    // when the catalogs do not have what it names.
    static std::string GenerateMaterialName(const MaterialStructObjCat& part,
                                            const MaterialStructInstance& look);
    static std::string GetMaterialName(const MaterialStructObjCat& part,
                                       const MaterialStructInstance& look);

    // Null when it has not been made, or cannot be.
    static std::shared_ptr<engine::Material> GetMaterialFromName(std::string_view key);
    static std::shared_ptr<engine::Material>
    GenerateMaterialFromSource(const MaterialStructObjCat& part,
                               const MaterialStructInstance& look);

    // An asset as it is, under its own key: how the room gets its invalid look.
    static std::shared_ptr<engine::Material> GenerateMaterialFromName(std::string_view key);

    // The picture that a pattern shows in that colour: some are covered by paint.
    static std::shared_ptr<engine::Texture> GetPattern(const engine::Material& source,
                                                       const engine::Color& color);

    // When the room is left.
    static void ClearMaterialsTable();

    static void SendMaterialToLoad(const std::string& source);
    static void SendMaterialsToLoad(const Parts& parts, const Looks& looks);
    static bool AreMaterialsLoaded(const Parts& parts, const Looks& looks);
};
