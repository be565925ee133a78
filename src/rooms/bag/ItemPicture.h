#pragma once

#include "Scripts/Qelm_Framework/Load2DObject.h"

// Shows the picture of anything that players can own, by the key that catalogs and prizes give it.
// Pictures of furniture and garments ("snapshotItem_…") are rendered from their models, all others
// are image assets. templates/ItemPicture.xml is ready for use, in place of any LoadedPicture.
class ItemPicture : public Load2DObject {
public:
    static bool Exists(std::string_view key);

    void Load(std::string_view key) override;
    void Cancel() override;
};
