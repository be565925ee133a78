/*
 * Turns the XML description of a room into a RoomInformation, an optional owner and a filled
 * RoomLayout. The building's own pieces go into the layout first, then the file's elements follow
 * in order, so that each piece is checked against what already stands there. Bad UTF-8, bad XML or
 * an unknown room type ends the reading with no room. Any other fault costs only the piece,
 * garment or attribute it is in. Both kinds end up in the caller's list of faults, with file name
 * and line.
 */
#include "server/rooms/FurnishedRoom.h"

#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/core/LineOf.h"
#include "engine/core/ReadToEnd.h"
#include "engine/core/Text.h"
#include "engine/core/Unicode.h"
#include "engine/core/UnknownAttribute.h"

#include <pugixml.hpp>

#include <fstream>
#include <tuple>

namespace {

// Serves one file: the text, the list of faults and the counter for ids are shared by all its
// methods.
class Reader {
public:
    // Keeps references to the catalogs and the faults, so both must outlive the reader.
    Reader(std::filesystem::path file, const WorldCatalogs& catalogs,
           std::vector<std::string>& faults)
        : _file(std::move(file)), _catalogs(catalogs), _faults(faults) {}

    std::optional<FurnishedRoom> Read() {
        pugi::xml_document document;
        std::ifstream stream(_file);
        // The text stays in a member because Fail counts lines in it. load_buffer parses a copy,
        // so the offsets it reports still fit this text.
        _text = engine::ReadToEnd<std::string>(stream);
        if (const auto end = engine::EndOfUtf8(_text); end < _text.size())
            return Fail(end, "save the file as UTF-8, this isn't");
        if (const auto result = document.load_buffer(_text.data(), _text.size()); !result)
            return Fail(result.offset, result.description());
        const pugi::xml_node node = document.document_element();
        // Without the -1, a missing type would read as 0 and could pass for a real room type.
        const int type = node.attribute("type").as_int(-1);
        const auto geometry = std::ranges::find(_catalogs.rooms, type, &RoomData::idRoom);
        if (geometry == _catalogs.rooms.end()) return Fail(node, "no such type of room");

        FurnishedRoom furnished{.room = {.roomType = type,
                                         .roomIdInstance = node.attribute("id").value(),
                                         .roomName = node.attribute("name").value(),
                                         .roomHearts = node.attribute("hearts").as_int()},
                                .owner = {},
                                .layout = RoomLayout(*geometry)};
        // Works on copies, since the catalog's geometry is shared by all rooms of this type. With
        // three such pieces the ids are "0" to "2", and the file's first piece gets "3". They must
        // be in place before the elements are read: PaintBuilding looks for them in the layout.
        for (RoomObjectData object : geometry->objects) {
            Name(object);
            furnished.layout.Restore(std::move(object));
        }
        for (const pugi::xml_node each : node.children()) {
            if (each.type() != pugi::node_element) continue;
            if (std::string_view(each.name()) == "owner") {
                // A second owner element would replace the first.
                furnished.owner = ReadOwner(each);
            } else {
                ReadObject(each, furnished.layout);
            }
        }
        // An owner is what makes the room a private home; without one these fields keep their
        // defaults.
        if (furnished.owner) {
            furnished.room.userId = furnished.owner->userId;
            furnished.room.userName = furnished.owner->userName;
            furnished.room.isRoomEnterHome = true;
            furnished.room.typeScene = TypeScene::PrivateRoom;
        }
        return furnished;
    }

private:
    // Returns nullopt so that Read can report and give up in one statement. Callers that carry on
    // just drop the result. An entry looks like "home.xml:12: chair: doesn't fit there".
    std::nullopt_t Fail(std::ptrdiff_t place, const std::string& fault) {
        _faults.push_back(_file.filename().string() + ":" +
                          std::to_string(engine::LineOf(_text, place)) + ": " + fault);
        return std::nullopt;
    }
    // The inner parentheses make a std::string first; name() and ": " alone are two pointers,
    // which can't be added.
    std::nullopt_t Fail(const pugi::xml_node& node, const std::string& fault) {
        return Fail(node.offset_debug(), node.name() + (": " + fault));
    }

    // Gives the object an id that is unique in its room.
    void Name(RoomObjectData& object) { object.idInstance = std::to_string(_named++); }

    // Reads an id for each part; "-" or none leaves the part as it is.
    void ReadPaints(const pugi::xml_node& node, const char* attribute, ItemType type,
                    std::size_t parts, const auto& paint) {
        // With three parts, "12 - 7" gives 12 to part 0, skips part 1 and gives 7 to part 2. A
        // fourth entry is a fault. Reading stops at the first fault, but parts painted before it
        // keep their paint.
        std::size_t part = 0;
        for (const std::string_view text : engine::Split(node.attribute(attribute).value(), ' ')) {
            // Doubled spaces don't count as a part, and a missing attribute, which reads as empty
            // text, paints nothing.
            if (text.empty()) continue;
            const auto id = engine::ParseInt(text);
            if (part >= parts || (!id && text != "-"))
                return void(Fail(node, std::string(attribute) + " don't fit its parts"));
            // Only ids that the catalog knows reach the look.
            if (id && !_catalogs.Find(type, *id))
                return void(
                    Fail(node, std::string(attribute) + ": there is no " + std::to_string(*id)));
            if (id) paint(part, *id);
            ++part;
        }
    }

    void ReadLook(const pugi::xml_node& node, RoomLayout::Look& look) {
        // Ties each attribute to the catalog that its ids must be in and to the field that takes
        // them. A further kind of paint needs only a row here.
        static constexpr std::tuple<const char*, ItemType, int MaterialStructInstance::*> Paints[] =
            {{"colors", ItemType::COLOR, &MaterialStructInstance::colorId1},
             {"textures", ItemType::TEXTURE, &MaterialStructInstance::txtId},
             {"stickers", ItemType::STICKER, &MaterialStructInstance::stckId}};
        for (const auto& [attribute, type, field] : Paints) {
            ReadPaints(node, attribute, type, look.size(),
                       [&](std::size_t part, int id) { look[part].*field = id; });
        }
    }

    // A piece without a position ("at") is part of the building, and is only painted.
    void ReadObject(const pugi::xml_node& node, RoomLayout& layout) {
        ObjectCatalogItem* row = _catalogs.objects.GetItemByPrefabName(node.name());
        if (!row) return void(Fail(node, "no such piece"));
        // Only reported: the piece is still read with the attributes that are known.
        if (const auto unknown = engine::UnknownAttribute(
                node, {"at", "turn", "colors", "textures", "stickers", "state"}))
            Fail(node, "a piece has no \"" + *unknown + "\"");
        const pugi::xml_attribute at = node.attribute("at");
        if (!at) return PaintBuilding(node, *row, layout);
        const auto cell = ReadCell(at.value());
        const int turn = node.attribute("turn").as_int();
        // Turns aren't wrapped round: 360 or -90 is refused. A valid one becomes a number of
        // quarter turns, so 270 gives 3.
        if (!cell || turn < 0 || turn > 270 || turn % 90 != 0)
            return void(Fail(node, "needs a cell like \"12 5 2\" and a turn of 0, 90, 180 or 270"));

        // Starts with the look and properties of the catalog row, so whatever the file doesn't
        // mention stays at its default.
        RoomObjectData object{.objCat = row,
                              .position = *cell,
                              .flip = FlipUtils::FromInt(turn / 90),
                              .materialInstance = row->materialInstance,
                              .extraProps = row->extraPropsDefault};
        // The id must be set before Add, which enters the piece in both grid and map under it. A
        // piece that doesn't fit uses up its number all the same.
        Name(object);
        ReadLook(node, object.materialInstance);
        // One "state" applies to all properties of the piece; without it each keeps its own
        // default. This comes before Add because the footprint can depend on the state.
        for (auto& property : object.extraProps) {
            property.currentState = node.attribute("state").as_int(property.currentState);
        }
        if (!layout.Add(std::move(object))) Fail(node, "doesn't fit there");
    }

    void PaintBuilding(const pugi::xml_node& node, const ObjectCatalogItem& row,
                       RoomLayout& layout) {
        // Takes the first piece of this kind and leaves the rest to Paint, which may extend the
        // look to others of the same type. The callback then runs once for each of them, so a
        // fault in the colors is reported as often.
        for (const auto& [id, object] : layout.objects()) {
            if (object.objCat != &row) continue;
            layout.Paint(id, [&](RoomLayout::Look& look) { ReadLook(node, look); });
            return;
        }
        Fail(node, "isn't part of this building, and has no place");
    }

    // "12 5 2" becomes gridx 12, gridy 5, gridz 2. Unlike in ReadPaints, empty fields aren't
    // skipped: there must be exactly three numbers with single spaces between them.
    static std::optional<Tile> ReadCell(std::string_view text) {
        const auto fields = engine::Split(text, ' ');
        if (fields.size() != 3) return std::nullopt;
        const auto x = engine::ParseInt(fields[0]), y = engine::ParseInt(fields[1]),
                   z = engine::ParseInt(fields[2]);
        if (!x || !y || !z) return std::nullopt;
        return Tile{*x, *y, *z};
    }

    FurnishedRoom::Neighbour ReadOwner(const pugi::xml_node& node) {
        // The skin starts with an empty slot for each body section; sections without a garment in
        // the file stay empty.
        FurnishedRoom::Neighbour owner{.userId = node.attribute("id").value(),
                                       .userName = node.attribute("name").value(),
                                       .level = node.attribute("level").as_int(1),
                                       .skin = Skin(BodySectionCount)};
        for (const pugi::xml_node each : node.children()) {
            if (each.type() != pugi::node_element) continue;
            BodyPartsCatalogItem* part = _catalogs.bodyParts.GetItemByPrefabName(each.name());
            if (!part) {
                Fail(each, "no such garment");
                continue;
            }
            // The garment starts as the catalog has it, then takes its colors. A later garment for
            // the same body section replaces this one, colors included.
            BodySkinData& dressed = owner.skin[static_cast<int>(part->bodySection)].emplace(*part);
            ReadPaints(
                each, "colors", ItemType::COLOR, dressed.bodyPartMaterial.size(),
                [&](std::size_t slot, int id) { dressed.bodyPartMaterial[slot].idColor = id; });
        }
        return owner;
    }

    const std::filesystem::path _file;
    std::string _text;
    const WorldCatalogs& _catalogs;
    std::vector<std::string>& _faults;
    // The next free id. Building and furniture share it, so their ids can't clash.
    int _named = 0;
};

} // namespace

// Each call has its own Reader, so ids start at "0" again: they are unique within a room, not
// across rooms.
std::optional<FurnishedRoom> FurnishedRoom::Read(const std::filesystem::path& file,
                                                 const WorldCatalogs& catalogs,
                                                 std::vector<std::string>& faults) {
    return Reader(file, catalogs, faults).Read();
}
