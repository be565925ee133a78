#pragma once

#include "data/catalogs/BodyPartsCatalogItem.h"

#include <filesystem>
#include <vector>

// The avatars' body parts and clothes that come with the program: content/avatars/garments.xml.
struct LocalCatalogBodyParts {
    static std::vector<BodyPartsCatalogItem> GetCatalogBodyParts(); // section by section

    // Reads such a file, and logs what is wrong in it.
    static std::vector<BodyPartsCatalogItem> Read(const std::filesystem::path& file);

    // A list of the bodies, heads, hair, clothes and glasses, for developers.
    static void Print();
};
