#pragma once

#include "data/bags/BagItems.h"
#include "data/catalogs/ObjectCatalogItem.h"

// One object, with the look it was given; found by its instance id.
class ObjectBagItem final : public OwnedItem<ObjectCatalogItem> {
public:
    ObjectBagItem(ObjectCatalogItem& row, std::string idInstance,
                  std::vector<MaterialStructInstance> look,
                  std::vector<ObjectExtraPropsInstance> states, bool addExperience = false,
                  std::int64_t timeStamp = 0)
        : OwnedItem(row, std::move(idInstance), 1, timeStamp), materialInstance(std::move(look)),
          extraProps(std::move(states)), addExperience(addExperience) {}

    const std::string& idInstance() const { return getIdForHashTable(); }
    bool HasDefaultMaterial() const;

    std::vector<MaterialStructInstance> materialInstance;
    std::vector<ObjectExtraPropsInstance> extraProps;
    bool addExperience;                        // placing it earns experience
    std::shared_ptr<engine::Texture> snapshot; // its preview, once rendered
};
