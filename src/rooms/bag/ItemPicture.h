#pragma once

#include "Scripts/Qelm_Framework/Load2DObject.h"

// Shows the picture of anything that players can own, by the key that catalogs and prizes give it.
// Furniture and garments ("snapshotItem_…") are taken of their models, all else is drawn.
// templates/ItemPicture.xml has all that it needs, and may stand wherever a LoadedPicture does.
class ItemPicture : public Load2DObject {
public:
    static bool Exists(std::string_view key);

    void Load(std::string_view key) override;
    void Cancel() override;
};
