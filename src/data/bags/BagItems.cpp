/*
 * Turns server records into bag entries. The Readers table ties each item kind to a function that
 * finds the catalog row by "idItem" and builds the entry from row and record. Mixed lists pick the
 * reader from each record's "itemType", while downloaded bags get one kind from the caller. Both
 * go through ReadGuarded, so a bad record costs only its own entry. The file also holds the
 * arithmetic on amounts and the check for an object's original look.
 */
#include "data/bags/BagItems.h"

#include "data/GameData.h"
#include "data/RecordKeys.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectBagItem.h"
#include "data/bags/TaskBagItem.h"
#include "data/bags/ZarvelTrackBagItem.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/rooms/CompleteFrom.h"

#include <algorithm>

// Stops at 0: taking 8 from 5 leaves 0. A value of 0 or less changes nothing, so this can't be
// used to add.
void AbstractBagItem::SubAmount(int value) {
    if (value > 0) _amount = std::max(0, _amount - value);
}

void AbstractBagItem::SetAmount(int value) {
    if (value >= 0) _amount = value;
}

// Compares slot by slot in order, and only colorId1, stckId and txtId; other fields may differ. A
// different number of slots gives false.
bool ObjectBagItem::HasDefaultMaterial() const {
    return std::ranges::equal(materialInstance, objCat->materialInstance,
                              [](const MaterialStructInstance& a, const MaterialStructInstance& b) {
                                  return a.colorId1 == b.colorId1 && a.stckId == b.stckId &&
                                         a.txtId == b.txtId;
                              });
}

namespace {

using services::DataObject;

// --- One entry of each kind, from its row and its record ---

template<class Row>
std::shared_ptr<AbstractBagItem> Make(Row& row, const DataObject& in) {
    return std::make_shared<SingleItem<Row>>(row, in.GetLong("timeStamp"));
}

template<class Row>
std::shared_ptr<AbstractBagItem> MakePaint(Row& row, const DataObject& in) {
    return std::make_shared<PaintItem<Row>>(row, in.GetBool("addExperience"),
                                            in.GetLong("timeStamp"));
}

// The amount comes from the record, as a component is held in numbers.
std::shared_ptr<AbstractBagItem> MakeComponent(ComponentCatalogItem& row, const DataObject& in) {
    return std::make_shared<ComponentBagItem>(row, in.GetInt("amount"), in.GetLong("timeStamp"));
}

std::shared_ptr<AbstractBagItem> MakeObject(ObjectCatalogItem& row, const DataObject& in) {
    auto look = ReadInnerRecords<MaterialStructInstance>(in.GetArray("materialInstance"));
    // Fills up the look from the row's own materials. This must happen before the move below,
    // after which `look` no longer has a known content.
    CompleteFrom(row.materialInstance, look);
    return std::make_shared<ObjectBagItem>(
        row, in.GetText("idInstance"), std::move(look),
        ReadInnerRecords<ObjectExtraPropsInstance>(in.GetArray("extraProps")),
        in.GetBool("addExperience"), in.GetLong("timeStamp"));
}

std::shared_ptr<AbstractBagItem> MakeTask(TaskCatalogItem& row, const DataObject& in) {
    auto task =
        std::make_shared<TaskBagItem>(row, in.GetText("idInstance"), in.GetLong("timeStamp"));
    // The task's state isn't part of the constructor, so it is set here before the entry is handed
    // out.
    task->complete = in.GetBool("complete");
    task->rellorable = in.GetBool("rellorable");
    task->taskToCollect = in.GetBool("taskToCollect");
    task->parameterId = in.GetInt("parameterId");
    return task;
}

// The rewards of the step come from the record, not from the catalog row.
std::shared_ptr<AbstractBagItem> MakeStep(ZarvelTrackCatalogItem& row, const DataObject& in) {
    return std::make_shared<ZarvelTrackBagItem>(
        row, static_cast<ZarvelTrackStatus>(in.GetInt("zarvelTrackStatus")),
        ReadInnerRecords<StructItemData>(in.GetArray("structItemData")), in.GetLong("timeStamp"));
}

// --- The kinds ---

template<auto Catalog, auto MakeItem>
std::shared_ptr<AbstractBagItem> Read(const DataObject& in) {
    // The catalog and the maker are template arguments, so each pair yields a plain function of
    // the same signature that fits into the table. An unknown id gives null here without a log
    // entry; the list readers log it.
    auto* row = Catalog().GetItem(in.GetInt("idItem"));
    return row ? MakeItem(*row, in) : nullptr;
}

// className is used only for the error logs.
struct KindReader {
    ItemType kind;
    std::string_view className;
    std::shared_ptr<AbstractBagItem> (*read)(const DataObject& in);
    // False bars the kind from GetBagItemFromTrama, while ListFromTrama can still read it.
    bool inMixedLists = true;
};

// One row for each kind, since FindReader takes the first match. A new kind needs a row here, or
// its entries are dropped.
constexpr KindReader Readers[] = {
    {ItemType::OBJECT, "ObjectBagItem", Read<GameData::objectCatalog, MakeObject>},
    {ItemType::COMPONENT, "ComponentBagItem", Read<GameData::componentCatalog, MakeComponent>},
    {ItemType::COLOR, "ColorBagItem", Read<GameData::colorCatalog, MakePaint<ColorCatalogItem>>},
    {ItemType::TEXTURE, "TextureBagItem",
     Read<GameData::textureCatalog, MakePaint<TextureCatalogItem>>},
    {ItemType::STICKER, "StickerBagItem",
     Read<GameData::stickerCatalog, MakePaint<StickerCatalogItem>>},
    {ItemType::BODY_PARTS, "BodyPartsBagItem",
     Read<GameData::bodyPartsCatalogManager, Make<BodyPartsCatalogItem>>},
    {ItemType::EMOJI, "EmojiBagItem", Read<GameData::emojiCatalog, Make<EmojiCatalogItem>>},
    {ItemType::ANIMATIONS, "AnimationBagItem",
     Read<GameData::animationCatalog, Make<AnimationCatalogItem>>},
    {ItemType::TASK, "TaskBagItem", Read<GameData::taskCatalog, MakeTask>, false},
    {ItemType::BANK_BUNDLE, "BankBundleBagItem",
     Read<GameData::bankBundleCatalog, Make<BankBundleCatalogItem>>, false},
    {ItemType::ZARVEL_TRACK, "ZarvelTrackBagItem", Read<GameData::zarvelTrackCatalog, MakeStep>,
     false},
};

// Null for a kind without a row, so callers must check unless they ask for one that the table
// surely has.
const KindReader* FindReader(ItemType kind) {
    const auto* found = std::ranges::find(Readers, kind, &KindReader::kind);
    return found == std::end(Readers) ? nullptr : found;
}

// Null if the record cannot be read, which is logged, or if its row is unknown.
std::shared_ptr<AbstractBagItem> ReadGuarded(const KindReader& reader, const DataObject& in) {
    try {
        return reader.read(in);
    } catch (const std::exception&) {
        Qelm_DebugConsole::ErrorLog(std::string(reader.className) + ":FromTrama");
        return nullptr;
    }
}

} // namespace

std::shared_ptr<AbstractBagItem> AbstractBagItem::GetBagItemFromTrama(const DataObject& object) {
    // This guard is for reading "itemType", which happens before ReadGuarded and its own guard.
    try {
        const KindReader* reader = FindReader(static_cast<ItemType>(object.GetInt("itemType")));
        return reader && reader->inMixedLists ? ReadGuarded(*reader, object) : nullptr;
    } catch (const std::exception&) {
        Qelm_DebugConsole::ErrorLog("AbstractBagItem:GetBagItemFromTrama");
        return nullptr;
    }
}

// Entries that give null are logged and left out, so the result can be shorter than the array and
// its indices need not match.
BagItems AbstractBagItem::GetBagsItemFromTrama(const services::DataArray& array) {
    BagItems items;
    for (std::size_t i = 0; i < array.size(); ++i) {
        const DataObject* object = ObjectAt(array, i);
        if (auto item = object ? GetBagItemFromTrama(*object) : nullptr) {
            items.push_back(std::move(item));
        } else {
            Qelm_DebugConsole::ErrorLog("AbstractBagItem:GetBagsItemFromTrama", "bagItem == null");
        }
    }
    return items;
}

// The kind comes from the caller: "itemType" isn't read and inMixedLists plays no part, which is
// how tasks, bank bundles and track steps are loaded. A kind without a reader gives an empty list.
BagItems AbstractBagItem::ListFromTrama(ItemType kind, const services::DataArray& array) {
    BagItems items;
    const KindReader* reader = FindReader(kind);
    if (!reader) return items;
    for (std::size_t i = 0; i < array.size(); ++i) {
        const DataObject* object = ObjectAt(array, i);
        if (auto item = object ? ReadGuarded(*reader, *object) : nullptr) {
            items.push_back(std::move(item));
        } else {
            LogInvalidElement(RecordInfo{reader->className}, array, i);
        }
    }
    return items;
}

std::shared_ptr<TaskBagItem> TaskBagItemFromTrama(const DataObject& object) {
    // The static cast is valid because the TASK row reads with MakeTask, which creates a
    // TaskBagItem. That row must stay in the table, as the pointer isn't checked. An unreadable
    // task passes through as null.
    return std::static_pointer_cast<TaskBagItem>(ReadGuarded(*FindReader(ItemType::TASK), object));
}

// Replaces the field's former content, also when no entry could be read.
void ReadValue(const DataObject& in, std::string_view key, BagItems& items) {
    items = AbstractBagItem::GetBagsItemFromTrama(in.GetArray(key));
}
