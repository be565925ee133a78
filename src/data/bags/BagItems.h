#pragma once

#include "data/bags/AbstractBagItem.h"

#include <string>
#include <utility>
#include <vector>

class AnimationCatalogItem;
class BankBundleCatalogItem;
class BodyPartsCatalogItem;
class ColorCatalogItem;
class EmojiCatalogItem;
class StickerCatalogItem;
class TextureCatalogItem;

// A bag's entry for a row of a catalog. For most kinds, the entry's key is the row's id. Classes
// with more fields are in files of their own. To use an entry, include its row's header too.
template<class Row>
class OwnedItem : public AbstractBagItem {
public:
    using CatalogRow = Row;

    ItemType geItemType() const final { return Row::Kind; }
    Row* getObjCat() const final { return objCat; }
    const std::string& getIdForHashTable() const final { return _id; }

    Row* const objCat; // never null

protected:
    OwnedItem(Row& row, std::string id, int amount, std::int64_t timeStamp)
        : AbstractBagItem(amount, timeStamp), objCat(&row), _id(std::move(id)) {}
    OwnedItem(Row& row, std::int64_t timeStamp)
        : OwnedItem(row, std::to_string(row.idItem), 1, timeStamp) {}

private:
    std::string _id;
};

// An item that a player owns once or not at all.
template<class Row>
class SingleItem final : public OwnedItem<Row> {
public:
    explicit SingleItem(Row& row, std::int64_t timeStamp = 0) : OwnedItem<Row>(row, timeStamp) {}
};
using BodyPartsBagItem = SingleItem<BodyPartsCatalogItem>;
using EmojiBagItem = SingleItem<EmojiCatalogItem>;
using AnimationBagItem = SingleItem<AnimationCatalogItem>;
using BankBundleBagItem = SingleItem<BankBundleCatalogItem>;

// A colour, texture or sticker, for painting objects. With `addExperience` its next use earns
// experience.
template<class Row>
class PaintItem final : public OwnedItem<Row> {
public:
    explicit PaintItem(Row& row, bool addExperience = false, std::int64_t timeStamp = 0)
        : OwnedItem<Row>(row, timeStamp), addExperience(addExperience) {}

    bool addExperience;
};
using ColorBagItem = PaintItem<ColorCatalogItem>;
using TextureBagItem = PaintItem<TextureCatalogItem>;
using StickerBagItem = PaintItem<StickerCatalogItem>;

// Returns one field of the catalog rows, for all entries of class `Item` in a mixed list. The
// pictures of the emojis in a reward, for example:
// RowValues<EmojiBagItem>(items, &EmojiCatalogItem::namePrefab).
template<class Item, class Field>
std::vector<Field> RowValues(const BagItems& items, Field Item::CatalogRow::*field) {
    std::vector<Field> values;
    for (const auto& item : items) {
        if (const auto* owned = dynamic_cast<const Item*>(item.get()))
            values.push_back(owned->objCat->*field);
    }
    return values;
}
