/*
 * Converts catalog rows and model records between C++ structs and JSON, with one list of keys per
 * type for both directions. FileRecord<T>::Keys names the fields to a visitor: Reader looks each
 * key up and fills the field, Writer stores the field under the key, and nested records recurse
 * the same way. After reading, Finish derives further fields and may throw, which costs one row in
 * ReadJSONCatalog but the whole list in ReadModelFile. Written records pass through PrintList, and
 * catalogs reach the disk through WriteText. Craft formulas look up their objects in GameData
 * while being read, so the object catalog has to be loaded before them.
 */
#include "offline/files/CatalogFile.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/GameData.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "data/catalogs/DropSystemEventCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TaskCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/catalogs/ZarvelTrackCatalogItem.h"
#include "data/rooms/RoomData.h"
#include "engine/core/ReadToEnd.h"

#include <nlohmann/json.hpp>

#include <charconv>
#include <fstream>
#include <iterator>
#include <stdexcept>

using Json = nlohmann::json;                // reads faster
using OrderedJson = nlohmann::ordered_json; // writes the keys in their order

// --- Keys ---

namespace {

// One list of keys serves reading and writing; Finish runs after reading.
template<class T>
struct FileRecord;

// Key groups used by several kinds of rows. key is a Reader or a Writer, and r is const when
// writing. The order of the calls fixes the order of the keys in the written text, while reading
// finds keys by name and doesn't depend on it.
struct Shared {
    static void Base(auto& key, auto& r) {
        key("activeInCatalog", r.activeInCatalog);
        key("idItem", r.idItem);
        // Reading skips this key, so enable keeps the row type's default whatever the file says.
        key.WriteOnly("enable", r.enable);
        key("orderInCatalog", r.orderInCatalog);
    }
    // For rows that authors don't order: writes the order, but leaves it at 0 when reading.
    static void BaseWithoutOrder(auto& key, auto& r) {
        key("activeInCatalog", r.activeInCatalog);
        key("idItem", r.idItem);
        key.WriteOnly("enable", r.enable);
        key.WriteOnly("orderInCatalog", r.orderInCatalog);
    }
    static void Named(auto& key, auto& r) {
        key("nameItem", r.nameItem);
        key("namePrefab", r.namePrefab);
    }
    static void Priced(auto& key, auto& r) {
        key("price", r.price);
        key("silverPrice", r.silverPrice);
        key("currencyType", r.currencyType);
    }
    static void NamedAndPriced(auto& key, auto& r) {
        Named(key, r);
        Priced(key, r);
        key("level", r.level);
    }
};

template<>
struct FileRecord<StructItemData> {
    static void Keys(auto& key, auto& r) {
        key("itemType", r.itemType);
        key("idItem", r.idItem);
        key("amount", r.amount);
    }
};

template<>
struct FileRecord<MaterialStructObjCat> {
    static void Keys(auto& key, auto& r) {
        key("id", r.id);
        key("inactive", r.inactive);
        key("uneditable", r.uneditable);
        key("surfaceType", r.surfaceType);
        key("materialColor", r.materialColor);
        key("noApplyColor", r.noApplyColor);
    }
};

template<>
struct FileRecord<MaterialStructInstance> {
    static void Keys(auto& key, auto& r) {
        key("id", r.id);
        key("colorId1", r.colorId1);
        key("txtId", r.txtId);
        key("stckId", r.stckId);
    }
};

template<>
struct FileRecord<ObjectExtraPropsObjCatState> {
    static void Keys(auto& key, auto& r) {
        key("sound", r.sound);
        key("tilesString", r.tilesString);
    }
};

template<>
struct FileRecord<ObjectExtraPropsObjCat> {
    static void Keys(auto& key, auto& r) {
        key("type", r.type);
        key("classProperty", r.classProperty);
        key("states", r.states);
        key("materialLayer", r.materialLayer);
    }
};

template<>
struct FileRecord<ObjectExtraPropsInstance> {
    static void Keys(auto& key, auto& r) {
        key("type", r.type);
        key("currentState", r.currentState);
    }
};

template<>
struct FileRecord<ObjectCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        Shared::Named(key, r);
        Shared::Priced(key, r);
        key("tags", r.tags);
        key("objectType", r.objectType);
        key("level", r.level);
        key("tilesString", r.tilesString);
        // The key and the field have different names here: the key belongs to the file format and
        // has to stay, while the field can be renamed freely.
        key("materialObjCat", r.materialStruct);
        key("materialInstance", r.materialInstance);
        key("rareType", r.rareType);
        key("member", r.member);
        key("isExchangeable", r.isExchangeable);
        key("isRemovable", r.isRemovable);
        key("affectSameType", r.affectSameType);
        key("extraProps", r.extraProps);
        key("extraPropsDefault", r.extraPropsDefault);
        key("scaleInCatalog", r.scaleInCatalog);
    }
};

template<>
struct FileRecord<ComponentCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        Shared::Named(key, r);
        key("level", r.level);
        key("rareType", r.rareType);
        key("member", r.member);
        key("isExchangeable", r.isExchangeable);
        key("isActiveForCrafting", r.isActiveForCrafting);
    }
};

template<>
struct FileRecord<ColorCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        Shared::NamedAndPriced(key, r);
        key("colorString", r.colorString);
        key("tags", r.tags);
    }
    // color isn't among the keys; it is worked out from colorString after reading. Text that
    // HexToColor can't convert throws, which makes ReadJSONCatalog leave out this colour.
    static void Finish(ColorCatalogItem& r) {
        const auto color = Qelm_Utils::HexToColor(r.colorString);
        if (!color) throw std::invalid_argument("not a colour");
        r.color = *color;
    }
};

template<>
struct FileRecord<TextureCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::BaseWithoutOrder(key, r);
        Shared::Named(key, r);
        // This spelling is the key in the file. Correcting it here would make the reader miss the
        // value, without an error, in files that use it.
        key("nameSnaphsot", r.nameSnaphsot);
        Shared::Priced(key, r);
        key("level", r.level);
        key("tilingx", r.tiling.x);
        key("tilingy", r.tiling.y);
        key("offsetx", r.offset.x);
        key("offsety", r.offset.y);
    }
};

template<>
struct FileRecord<StickerCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::BaseWithoutOrder(key, r);
        Shared::Named(key, r);
        key("nameSnaphsot", r.nameSnaphsot);
        Shared::Priced(key, r);
        key("level", r.level);
        key("offsetx", r.offset.x);
        key("offsety", r.offset.y);
        key("scaleHolderx", r.scaleHolderx);
        key("scaleHoldery", r.scaleHoldery);
    }
};

template<>
struct FileRecord<EmojiCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        Shared::NamedAndPriced(key, r);
    }
};

// Inheriting works because Keys accepts any row type: it is compiled again for
// AnimationCatalogItem with the same keys.
template<>
struct FileRecord<AnimationCatalogItem> : FileRecord<EmojiCatalogItem> {};

template<>
struct FileRecord<BankBundleCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        Shared::Named(key, r);
        key("amount", r.amount);
        key("bundleType", r.bundleType);
        key("priceString", r.priceString);
        key("price", r.price);
        key("iapIntegration", r.iapIntegration);
        key("iapItemId", r.iapItemId);
        key("listStructItemData", r.listStructItemData);
        key("packIndex", r.packIndex);
        key("timeStampEnd", r.timeStampEnd);
        key("timeStampLeft", r.timeStampLeft);
    }
    static void Finish(BankBundleCatalogItem& r) { r.timeNow = Qelm_TimeUtils::Now(); }
};

template<>
struct FileRecord<BodyPartMaterial> {
    static void Keys(auto& key, auto& r) {
        key("colorId", r.idColor);
        key("stckId", r.idSticker);
        key("stckColor", r.idStickerColor);
        key("allowSticker", r.allowSticker);
    }
};

template<>
struct FileRecord<BodyPartsCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        Shared::Named(key, r);
        key("childName", r.childName);
        key("bodySection", r.bodySection);
        key("sexType", r.sexType);
        key("bodyPartMaterial", r.bodyPartMaterial);
        // The price keys are spelled out because currencyType comes before the prices here,
        // whereas Shared::Priced writes it after them.
        key("currencyType", r.currencyType);
        key("price", r.price);
        key("silverPrice", r.silverPrice);
        key("level", r.level);
    }
};

template<>
struct FileRecord<ZarvelTrackCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        key("zarvelTrackType", r.zarvelTrackType);
        key("rewardType", r.rewardType);
        key("structItemData", r.structItemData);
        key("levelToUnlock", r.levelToUnlock);
        Shared::NamedAndPriced(key, r);
    }
};

template<>
struct FileRecord<SecretCodeCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        Shared::NamedAndPriced(key, r);
        key("location", r.location);
        key("code", r.code);
        key("amountCodes", r.amountCodes);
        key("taskRewardType", r.taskRewardType);
        key("structItemData", r.structItemData);
    }
};

template<>
struct FileRecord<DropSystemValidRoom> {
    static void Keys(auto& key, auto& r) {
        key("roomType", r.roomType);
        key("typeScene", r.typeScene);
        key("firstIndex", r.firstIndex);
        key("lastIndex", r.lastIndex);
        key("minUsersInRoom", r.minUsersInRoom);
        key("simultaneousAmountDrops", r.simultaneousAmountDrops);
        key("replaceSimultaneousDrop", r.replaceSimultaneousDrop);
        key("intervalMilliseconds", r.intervalMilliseconds);
        key("randomPercentageInterval", r.randomPercentageInterval);
        key("activeInCatalog", r.activeInCatalog);
    }
};

template<>
struct FileRecord<PrizeStructData> {
    static void Keys(auto& key, auto& r) {
        key("idItem", r.idItem);
        key("taskRewardType", r.taskRewardType);
        key("structItemData", r.structItemData);
        key("currencyType", r.currencyType);
        key("amountCoins", r.amountCoins);
        key("percentage", r.percentage);
    }
};

template<>
struct FileRecord<DropSystemDropItemData> {
    static void Keys(auto& key, auto& r) {
        key("idEventItem", r.idEventItem);
        key("idItem", r.idItem);
        key("namePrefab", r.namePrefab);
        key("percentage", r.percentage);
        key("prefix", r.prefix);
        key("energy", r.energy);
        key("formulaRewardType", r.formulaRewardType);
        key("listPrizeStructData", r.listPrizeStructData);
    }
};

template<>
struct FileRecord<DropSystemEventCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        Shared::NamedAndPriced(key, r);
        key("dropSystemTypeEvent", r.dropSystemTypeEvent);
        key("validRooms", r.validRooms);
        key("dropItems", r.dropItems);
        key("npcTradingItems", r.npcTradingItems);
    }
};

template<>
struct FileRecord<TaskCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        key("rewardStarType", r.rewardStarType);
        key("parameters", r.parameters);
        key("iconType", r.iconType);
        key("isTutorialMission", r.isTutorialMission);
        key("tag", r.tag);
    }
};

template<>
struct FileRecord<CraftFormulaUnit> {
    static void Keys(auto& key, auto& r) {
        key("idItem", r.idItem);
        key("itemType", r.itemType);
        key("amount", r.amount);
    }
    // A tag component keeps objCat as it is. Other units must be found by type and id. The
    // exception passes through the list and the formula that hold the unit, so one unknown
    // ingredient costs the whole formula.
    static void Finish(CraftFormulaUnit& r) {
        if (r.IsTagComponent()) return;
        r.objCat = AbstractCatalogItem::GetItemFactory(r.itemType, r.idItem);
        if (!r.objCat) throw std::invalid_argument("unknown ingredient");
    }
};

template<>
struct FileRecord<CraftFormulaCatalogItem> {
    static void Keys(auto& key, auto& r) {
        Shared::Base(key, r);
        key("listCraftFormula", r.listCraftFormula);
    }
    // Runs after the ingredients have been finished, since they are read as part of the keys. A
    // formula whose idItem isn't in the object catalog is rejected.
    static void Finish(CraftFormulaCatalogItem& r) {
        r.objCat = GameData::objectCatalog().GetItem(r.idItem);
        if (!r.objCat) throw std::invalid_argument("unknown object");
    }
};

// An object in a new room; nobody owns it yet.
template<>
struct FileRecord<RoomObjectData> {
    // Can be written but not read: Writer takes const references, which accept the temporary
    // strings here, while Reader needs a field it can assign to and wouldn't compile. objCat must
    // be set, as the item id comes from it.
    static void Keys(auto& key, auto& r) {
        key("userId", std::string());
        key("roomIdInstance", std::string());
        key("idItem", r.objCat->idItem);
        key("idInstance", r.idInstance);
        key("positionString", r.position.getTramaWithTile());
        key("flip", r.flip);
        key("materialInstance", r.materialInstance);
        key("extraProps", r.extraProps);
    }
};

template<>
struct FileRecord<RoomData> {
    static void Keys(auto& key, auto& r) {
        key("id", r.idRoom);
        key("maxUsers", r.maxUsers);
        key("maxx", r.maxx);
        key("maxy", r.maxy);
        key("maxz", r.maxz);
        key("unitMatrixz", r.unitMatrixz);
        key("initx", r.initialPosition.gridx);
        key("inity", r.initialPosition.gridy);
        key("initz", r.initialPosition.gridz);
        key("initialOrientation", r.initialOrientation);
        Vector(key, "camera", r.cameraPosition);
        key("cameraSize", r.cameraSize);
        Vector(key, "initialPositionOutside", r.initialPositionOutside);
        key("startZoom", r.startZoom);
        key("minZoom", r.minZoom);
        key("maxZoom", r.maxZoom);
        Vector(key, "limitDragPositionMin", r.limitDragPositionMin);
        Vector(key, "limitDragPositionMax", r.limitDragPositionMax);
        key("objects", r.objects);
    }

private:
    // Spreads a vector over three keys: camera becomes camerax, cameray and cameraz. Each joined
    // string lives until its call returns, long enough for c_str().
    static void Vector(auto& key, const std::string& name, auto& vector) {
        key((name + "x").c_str(), vector.x);
        key((name + "y").c_str(), vector.y);
        key((name + "z").c_str(), vector.z);
    }
};

// --- Values ---

template<class T>
constexpr bool IsPlain = std::is_arithmetic_v<T> || std::is_same_v<T, std::string>;

struct Reader {
    const Json& in;

    template<class T>
    void operator()(const char* name, T& value) {
        // A missing key and a null are treated alike: the field keeps the value it had, which for
        // a new row is its type's default.
        const auto found = in.find(name);
        if (found != in.end() && !found->is_null()) Read(*found, value);
    }
    template<class T>
    void WriteOnly(const char*, T&) {}

    // Turns one JSON value into a T; the overloads for optional and vector are more specialised
    // and win for those types. Nested records come back here through their own Keys.
    template<class T>
    static void Read(const Json& from, T& value) {
        if constexpr (IsPlain<T>) {
            value = from.get<T>();
        } else if constexpr (std::is_enum_v<T>) {
            // Files hold the enumerator's number, so inserting or reordering enumerators changes
            // what stored rows mean.
            value = static_cast<T>(from.get<int>());
        } else {
            if (!from.is_object()) throw std::invalid_argument("not a record");
            Reader reader{from};
            FileRecord<T>::Keys(reader, value);
            // Finish is optional: the requires check skips it for records that don't declare one.
            // It comes last because it works with the fields just read, and nested records have
            // already been finished by then.
            if constexpr (requires { FileRecord<T>::Finish(value); }) FileRecord<T>::Finish(value);
        }
    }
    template<class T>
    static void Read(const Json& from, std::optional<T>& value) {
        Read(from, value.emplace());
    }
    template<class T>
    static void Read(const Json& from, std::vector<T>& values) {
        if (!from.is_array()) throw std::invalid_argument("not a list");
        // A list in the file replaces the old contents instead of adding to them. Each element is
        // created first and filled in place, so missing keys leave its defaults.
        values.clear();
        for (const Json& each : from) {
            Read(each, values.emplace_back());
        }
    }
};

struct Writer {
    OrderedJson& out;

    template<class T>
    void operator()(const char* name, const T& value) {
        out[name] = Write(value);
    }
    template<class T>
    void WriteOnly(const char* name, const T& value) {
        (*this)(name, value);
    }

    template<class T>
    static OrderedJson Write(const T& value) {
        // float has its own branch and comes first, since IsPlain holds for it as well and would
        // store the widened value with its rounding error.
        if constexpr (std::is_same_v<T, float>) {
            return Shortest(value);
        } else if constexpr (IsPlain<T>) {
            return value;
        } else if constexpr (std::is_enum_v<T>) {
            return static_cast<int>(value);
        } else {
            // Starting from object() makes a record without keys print as empty braces; a
            // default-constructed value would be null.
            OrderedJson record = OrderedJson::object();
            Writer writer{record};
            FileRecord<T>::Keys(writer, value);
            return record;
        }
    }
    template<class T>
    static OrderedJson Write(const std::optional<T>& value) {
        return value ? Write(*value) : OrderedJson::array();
    }
    template<class T>
    static OrderedJson Write(const std::vector<T>& values) {
        OrderedJson list = OrderedJson::array();
        for (const T& value : values) {
            list.push_back(Write(value));
        }
        return list;
    }

private:
    // Writes 0.3 as 0.3, without the rounding error of a float.
    static double Shortest(float value) {
        // to_chars gives the fewest digits that still identify the float, and these are then read
        // as a double. Widening 0.3f directly would put 0.30000001192092896 in the file. The 32
        // characters are enough for any float in this form.
        char digits[32];
        const auto end = std::to_chars(digits, std::end(digits), value).ptr;
        double result = value;
        std::from_chars(digits, end, result);
        return result;
    }
};

// On one line, with a space after commas and colons.
void Print(const OrderedJson& value, std::string& out) {
    if (!value.is_structured()) {
        out += value.dump();
        return;
    }
    out += value.is_object() ? '{' : '[';
    bool first = true;
    // For an array, items() gives the index as the name, which is why the name is printed for
    // objects alone.
    for (const auto& [name, each] : value.items()) {
        // exchange returns the old value, so the first pass prints no comma and later passes do:
        // three numbers come out as [1, 2, 3].
        if (!std::exchange(first, false)) out += ", ";
        if (value.is_object()) out += OrderedJson(name).dump() + ": ";
        Print(each, out);
    }
    out += value.is_object() ? '}' : ']';
}

// Puts each record on a line of its own, indented by two spaces. An empty list gives the two
// brackets right after each other. member goes in as it is, so it must be a name that needs no
// escaping.
std::string PrintList(const char* member, const OrderedJson& records) {
    std::string text = "{\"" + std::string(member) + "\": [";
    for (const OrderedJson& record : records) {
        // Comparing addresses finds the first record, which needs a line break but no comma before
        // it. This relies on the loop variable being a reference.
        text += &record == &records.front() ? "\n" : ",\n";
        text += "  ";
        Print(record, text);
    }
    if (!records.empty()) text += '\n';
    return text + "]}\n";
}

} // namespace

// --- Files ---

std::optional<std::string> ReadText(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) return std::nullopt;
    return engine::ReadToEnd<std::string>(stream);
}

bool WriteText(const std::filesystem::path& file, const std::string& text) {
    // The text goes to a draft beside the target, such as rows.json.new for rows.json, and takes
    // its place by renaming. If writing fails, the old file is still whole.
    const std::filesystem::path draft = file.string() + ".new";
    std::error_code error;
    // This error isn't tested here: without the directory the draft can't be opened, and the
    // stream reports that. A later successful rename clears error.
    std::filesystem::create_directories(file.parent_path(), error);
    std::ofstream stream(draft, std::ios::binary);
    stream << text;
    // Closing writes out what is still buffered, so the stream's state is final only after it. The
    // file also has to be closed before Windows lets it be renamed.
    stream.close();
    if (stream) std::filesystem::rename(draft, file, error);
    if (stream && !error) return true;
    std::filesystem::remove(draft, error);
    Qelm_DebugConsole::ErrorLog("OE_AbstractReadExcel:WriteText", "cannot write:" + file.string());
    return false;
}

// Returns nullopt when the file can't be read or has no list; an empty vector means that there was
// a list but it gave no rows. Callers can thus tell the two apart.
template<class Row>
std::optional<std::vector<Row>> ReadJSONCatalog(const std::filesystem::path& file) {
    constexpr std::string_view Tag = "OE_AbstractReadExcel:ReadJSONCatalog";
    const auto text = ReadText(file);
    if (!text) {
        Qelm_DebugConsole::ErrorLog(Tag, "JSON not found", "file:" + file.string());
        return std::nullopt;
    }
    // The false turns off exceptions: broken JSON gives a discarded value, which is_object rejects
    // in the next line.
    const Json json = Json::parse(*text, nullptr, false);
    // The order of these tests matters: json is const, and using [] on a const object needs the
    // key to exist.
    if (!json.is_object() || !json.contains("list") || !json["list"].is_array()) {
        Qelm_DebugConsole::ErrorLog(Tag, "Error Parsing", "file:" + file.string());
        return std::nullopt;
    }
    std::vector<Row> rows;
    rows.reserve(json["list"].size());
    for (const Json& record : json["list"]) {
        // The try stands inside the loop so that a bad record costs that row alone. A row is added
        // after it was read completely, so half-filled rows don't get into the list.
        try {
            Row row;
            Reader::Read(record, row);
            rows.push_back(std::move(row));
        } catch (const std::exception& error) {
            // value throws on anything but an object, and an exception inside this handler would
            // leave the function. So a record that isn't an object is logged with a null id.
            const Json id = record.is_object() ? record.value("idItem", Json()) : Json();
            Qelm_DebugConsole::ErrorLog(Tag, "item null, idItem:" + id.dump(), error.what());
        }
    }
    return rows;
}

// The member name has to match the one ReadJSONCatalog looks for.
template<class Row>
bool SaveJSONFromList(const std::filesystem::path& file, const std::vector<Row>& rows) {
    return WriteText(file, PrintList("list", Writer::Write(rows)));
}

template<class Row>
OrderedJson RecordOf(const Row& row) {
    return Writer::Write(row);
}

// Stricter than ReadJSONCatalog: one bad record rejects the whole text, and nothing is logged. A
// member that isn't a list ends the same way, because Read throws for it.
template<class Record>
std::optional<std::vector<Record>> ReadModelFile(const std::string& text, const char* member) {
    const Json json = Json::parse(text, nullptr, false);
    if (!json.is_object() || !json.contains(member)) return std::nullopt;
    try {
        std::vector<Record> records;
        Reader::Read(json[member], records);
        return records;
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

template<class Record>
std::string WriteModelFile(const std::vector<Record>& records, const char* member) {
    return PrintList(member, Writer::Write(records));
}

// The template bodies are in this source file, so callers elsewhere can link just against the
// types instantiated here. A new row type needs its FileRecord and a line below; this macro covers
// reading, writing and RecordOf.
#define CATALOG_FILE(Row)                                                                          \
    template std::optional<std::vector<Row>> ReadJSONCatalog(const std::filesystem::path&);        \
    template bool SaveJSONFromList(const std::filesystem::path&, const std::vector<Row>&);         \
    template OrderedJson RecordOf(const Row&)
CATALOG_FILE(ObjectCatalogItem);
CATALOG_FILE(ColorCatalogItem);
CATALOG_FILE(TextureCatalogItem);
CATALOG_FILE(StickerCatalogItem);
CATALOG_FILE(CraftFormulaCatalogItem);

// Provides RecordOf without the file functions. RoomData has to stay in this group, because
// instantiating Reader for its objects wouldn't compile.
#define PUBLISHED_ONLY(Row) template OrderedJson RecordOf(const Row&)
PUBLISHED_ONLY(ComponentCatalogItem);
PUBLISHED_ONLY(EmojiCatalogItem);
PUBLISHED_ONLY(AnimationCatalogItem);
PUBLISHED_ONLY(BankBundleCatalogItem);
PUBLISHED_ONLY(BodyPartsCatalogItem);
PUBLISHED_ONLY(ZarvelTrackCatalogItem);
PUBLISHED_ONLY(SecretCodeCatalogItem);
PUBLISHED_ONLY(DropSystemEventCatalogItem);
PUBLISHED_ONLY(TaskCatalogItem);
PUBLISHED_ONLY(RoomData);

#define MODEL_FILE(Record)                                                                         \
    template std::optional<std::vector<Record>> ReadModelFile(const std::string&, const char*);    \
    template std::string WriteModelFile(const std::vector<Record>&, const char*)
MODEL_FILE(MaterialStructObjCat);
MODEL_FILE(MaterialStructInstance);
MODEL_FILE(ObjectExtraPropsObjCat);
MODEL_FILE(ObjectExtraPropsInstance);
