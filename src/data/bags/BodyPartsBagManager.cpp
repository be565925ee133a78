/*
 * Splits the owned body parts into one bag per section and answers for them as if they were one.
 * Initialize fills the bags through AddItem, while lookups and removals try them in section order
 * until one has the key. Pushes do not pass through the manager: each bag receives them itself and
 * Accepts picks out its section.
 */
#include "data/bags/BodyPartsBagManager.h"

static BODY_SECTION SectionOf(const AbstractBagItem& item) {
    return static_cast<const BodyPartsBagItem&>(item).objCat->bodySection;
}

// The kind is tested first, because SectionOf casts without a check and a push can mix kinds.
bool BodyPartsBag::Accepts(const AbstractBagItem& item) const {
    return TypedBag::Accepts(item) && SectionOf(item) == _section;
}

BodyPartsBagManager::BodyPartsBagManager() {
    for (int i = 0; i < BodySectionCount; ++i) {
        _bags[i] = std::make_unique<BodyPartsBag>(static_cast<BODY_SECTION>(i));
    }
}

// Unlike ItemBag::Initialize, this raises OnAdd for each body part that a bag takes in.
void BodyPartsBagManager::Initialize(const BagItems& items) {
    for (const auto& item : items) {
        if (item->geItemType() == ItemType::BODY_PARTS)
            GetBodyPartBag(SectionOf(*item)).AddItem(item);
    }
    for (const auto& bag : _bags) {
        bag->ready = true;
    }
    ready = true;
}

void BodyPartsBagManager::Destroy() {
    for (const auto& bag : _bags) {
        bag->Destroy();
    }
}

BodyPartsBag& BodyPartsBagManager::GetBodyPartBag(BODY_SECTION section) {
    return *_bags.at(static_cast<std::size_t>(section));
}

std::shared_ptr<BodyPartsBagItem> BodyPartsBagManager::GetItemById(int idItem) const {
    for (const auto& bag : _bags) {
        if (auto item = bag->GetItemById(idItem)) return item;
    }
    return nullptr;
}

std::shared_ptr<AbstractBagItem> BodyPartsBagManager::RemoveItem(std::string_view idForHashTable,
                                                                 int amount) {
    for (const auto& bag : _bags) {
        // The lookup comes first because the bag's own RemoveItem logs an error for a key it
        // lacks.
        if (bag->GetItemById(idForHashTable)) return bag->RemoveItem(idForHashTable, amount);
    }
    return nullptr;
}
