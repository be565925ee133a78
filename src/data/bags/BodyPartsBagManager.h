#pragma once

#include "data/bags/BagItems.h"
#include "data/bags/ItemBag.h"
#include "data/catalogs/BodyPartsCatalogItem.h"

#include <array>

// The owned body parts of one section.
class BodyPartsBag : public TypedBag<BodyPartsBagItem> {
public:
    explicit BodyPartsBag(BODY_SECTION section)
        : TypedBag(ItemType::BODY_PARTS, "BodyPartsBag"), _section(section) {}

protected:
    bool Accepts(const AbstractBagItem& item) const override;

private:
    BODY_SECTION _section;
};

// The owned body parts, one bag to a section.
class BodyPartsBagManager {
public:
    BodyPartsBagManager();

    bool ready = false;

    void Initialize(const BagItems& items); // files them by section, in reverse order
    void Destroy();

    BodyPartsBag& GetBodyPartBag(BODY_SECTION section);

    // Looks in all sections. Null, without a log line, when none has it.
    std::shared_ptr<BodyPartsBagItem> GetItemById(int idItem) const;
    std::shared_ptr<AbstractBagItem> RemoveItem(std::string_view idForHashTable, int amount);

private:
    std::array<std::unique_ptr<BodyPartsBag>, BodySectionCount> _bags;
};
