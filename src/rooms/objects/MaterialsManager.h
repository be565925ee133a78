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
// all parts with that look. None changes afterwards: a part that is painted takes another one.
//
// A look is a colour on the part's own material, on a texture or on a sticker, as the part's
// surface allows. The asset that it is made from must have been loaded (SendMaterialsToLoad).
class MaterialsManager {
public:
    using Parts = std::vector<MaterialStructObjCat>;
    using Looks = std::vector<MaterialStructInstance>;

    // The first returns the name of the look, the second that of the asset that it is made from.
    // Both return "", with one line in the log, if the look has an id that no catalog knows.
    static std::string GenerateMaterialName(const MaterialStructObjCat& part,
                                            const MaterialStructInstance& look);
    static std::string GetMaterialName(const MaterialStructObjCat& part,
                                       const MaterialStructInstance& look);

    // Null when it has not been made, or cannot be.
    static std::shared_ptr<engine::Material> GetMaterialFromName(std::string_view key);
    static std::shared_ptr<engine::Material>
    GenerateMaterialFromSource(const MaterialStructObjCat& part,
                               const MaterialStructInstance& look);

    // Adds an asset's material unpainted, under the asset's name (for objects that can't be
    // placed). Null if it was added before or isn't loaded.
    static std::shared_ptr<engine::Material> GenerateMaterialFromName(std::string_view key);

    // The picture of a pattern. Some patterns have two: one for white, one for all other colours.
    static std::shared_ptr<engine::Texture> GetPattern(const engine::Material& source,
                                                       const engine::Color& color);

    // Call it when the room is left.
    static void ClearMaterialsTable();

    static void SendMaterialToLoad(const std::string& source);
    static void SendMaterialsToLoad(const Parts& parts, const Looks& looks);
    static bool AreMaterialsLoaded(const Parts& parts, const Looks& looks);
};
