#pragma once

#include "data/catalogs/BodyPartsCatalogItem.h"

#include <vector>

// The avatars' body parts and clothes that come with the program: content/avatars/garments.xml.
struct LocalCatalogBodyParts {
    static std::vector<BodyPartsCatalogItem> GetCatalogBodyParts(); // section by section

    // A list of the bodies, heads, hair, clothes and glasses, for developers.
    static void Print();
};
