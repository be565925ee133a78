#pragma once

#include "data/catalogs/BodyPartsCatalogItem.h"

#include <filesystem>
#include <vector>

// The avatars' body parts and clothes that come with the program: content/avatars/garments.xml.
struct LocalCatalogBodyParts {
    static std::vector<BodyPartsCatalogItem> GetCatalogBodyParts(); // section by section

    // Such a file; what is wrong in it is logged.
    static std::vector<BodyPartsCatalogItem> Read(const std::filesystem::path& file);

    // A list of the bodies, heads, hair, clothes and glasses, for developers.
    static void Print();
};
