/*
 * Reads the avatars' garments from an XML file and checks each one strictly before it enters the
 * catalog. Read parses the text and hands each element to ReadGarment, which throws on the first
 * thing that is wrong. Read catches that, logs it with the line in the file and goes on, so one
 * bad garment costs only itself. Colours are checked against the colour catalog, which is loaded
 * at the first lookup. GetCatalogBodyParts reads the program's own file once and then hands out
 * copies.
 */
#include "offline/tables/LocalCatalogBodyParts.h"

#include "data/avatars/BodySectionRules.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "engine/core/ContentPath.h"
#include "engine/core/LineOf.h"
#include "engine/core/Log.h"
#include "engine/core/ReadToEnd.h"
#include "engine/core/Text.h"
#include "engine/core/UnknownAttribute.h"
#include "offline/tables/LocalCatalog.h"

#include <pugixml.hpp>

#include <algorithm>
#include <fstream>
#include <optional>
#include <string>

using enum BODY_SECTION;

// Throws if the text isn't an integer; the XML library would read "1,50" as 1.
static int Number(std::string_view name, std::string_view text) {
    // Tests whether a number was found, not its value, so "0" is accepted.
    if (const auto number = engine::ParseInt(text)) return *number;
    throw std::runtime_error(std::string(name) + " says \"" + std::string(text) +
                             "\", which is no whole number");
}

// An attribute that a row may leave out.
static int Number(const pugi::xml_node& garment, const char* name, int otherwise = 0) {
    // The default is only for an attribute that is absent. One that is present has to hold a whole
    // number, or the garment is refused.
    const pugi::xml_attribute attribute = garment.attribute(name);
    return attribute ? Number(name, attribute.value()) : otherwise;
}

static const ColorCatalogItem& Color(int id) {
    // Loaded once and kept until the program ends, so the returned references stay valid, but
    // later changes to the colour file aren't seen. If that file gave no rows, every garment with
    // slots would be refused.
    static const std::vector<ColorCatalogItem> colors = LocalCatalog::GetCatalogColors();
    const auto color = std::ranges::find(colors, id, &ColorCatalogItem::idItem);
    if (color == colors.end()) throw std::runtime_error("there is no colour " + std::to_string(id));
    return *color;
}

// "32" is painted in colour 32; "32/181" also takes stickers, in colour 181.
static BodyPartMaterial ReadSlot(std::string_view text) {
    const std::size_t slash = text.find('/');
    const bool sticker = slash != text.npos;
    // Looks the colour up although only its id is kept, so that an unknown id throws here and not
    // when the garment is painted.
    const auto color = [](std::string_view id) { return Color(Number("slots", id)).idItem; };
    // Without a slash, `slash` is npos and substr takes the whole text. For "32/181" the slash is
    // at 2, which gives "32" and "181".
    return {.idColor = color(text.substr(0, slash)),
            .idStickerColor = sticker ? color(text.substr(slash + 1)) : 0,
            .allowSticker = sticker};
}

// Without this check a misspelt attribute would pass unnoticed and its default would apply, such
// as a price of 0. An attribute that ReadGarment learns to read has to be added to this list too.
static void RefuseUnknownWords(const pugi::xml_node& garment) {
    if (garment.name() != std::string_view("garment"))
        throw std::runtime_error("<" + std::string(garment.name()) + "> is no garment");
    if (const auto unknown =
            engine::UnknownAttribute(garment, {"id", "section", "model", "price", "silver", "pay",
                                               "slots", "sex", "order", "hidden"}))
        throw std::runtime_error("a garment has no \"" + *unknown + "\"");
}

static BodyPartsCatalogItem ReadGarment(const pugi::xml_node& garment) {
    RefuseUnknownWords(garment);
    const auto section = engine::EnumValue<BODY_SECTION>(garment.attribute("section").as_string());
    if (!section) throw std::runtime_error("there is no such section");
    BodyPartsCatalogItem item;
    // The default of -1 makes a missing id fail the check below, as a negative one does.
    item.idItem = Number(garment, "id", -1);
    item.nameItem = item.namePrefab = item.childName = garment.attribute("model").as_string();
    if (item.idItem < 0 || item.namePrefab.empty())
        throw std::runtime_error("it needs an id and a model");
    // All heads share this child name, while their prefabs still differ.
    if (*section == HEAD) item.childName = "HEAD";
    item.bodySection = *section;
    item.orderInCatalog = Number(garment, "order");
    item.activeInCatalog = !garment.attribute("hidden").as_bool();
    item.sexType = Number(garment, "sex");
    if (garment.attribute("pay").as_string() == std::string_view("silver"))
        item.currencyType = CurrencySilver;
    item.price = Number(garment, "price");
    item.silverPrice = Number(garment, "silver");
    // Has to follow the currency and both prices, since it asks the finished item what it costs.
    if (item.GetCurrentPrice() < 0) throw std::runtime_error("its price is below zero");
    // The position of a slot in this list is the slot number that BodySectionRules gets later.
    // Extra spaces give empty pieces, which are skipped and don't count as slots.
    for (const std::string_view slot : engine::Split(garment.attribute("slots").as_string(), ' ')) {
        if (!slot.empty()) item.bodyPartMaterial.push_back(ReadSlot(slot));
    }
    // Both sexes are checked, whatever the garment's own `sex` says.
    for (const int sex : {SexMale, SexFemale}) {
        const std::string model = item.GetNamePrefab(sex);
        if (!exists(engine::ContentPath("models/avatars/" + model + ".glb")))
            throw std::runtime_error("there is no model " + model);
    }
    return item;
}

// The id of a default colour that players can't buy before a later level, if there is one.
static std::optional<int> ColorThatWaits(const BodyPartsCatalogItem& item) {
    const auto waits = [](int id) { return Color(id).level > 1; };
    // Starts at -1 because it is raised at the top of the loop, before `continue` can skip a slot;
    // this way skipped slots are counted too.
    int slot = -1;
    for (const BodyPartMaterial& material : item.bodyPartMaterial) {
        ++slot;
        if (BodySectionRules::HasSectionFixedColors(item.bodySection, slot) ||
            BodySectionRules::IsSectionWithDependencyColor(item.bodySection, slot))
            continue; // players needn't buy these colours
        if (waits(material.idColor)) return material.idColor;
        // Without stickers the sticker colour is only a filler of 0, which must not be looked up.
        if (material.allowSticker && waits(material.idStickerColor)) return material.idStickerColor;
    }
    return std::nullopt;
}

std::vector<BodyPartsCatalogItem> LocalCatalogBodyParts::Read(const std::filesystem::path& file) {
    std::ifstream stream(file);
    // Kept whole because the XML library reports places as offsets into the text, which `complain`
    // turns into line numbers.
    const auto text = engine::ReadToEnd<std::string>(stream);
    const auto complain = [&](std::ptrdiff_t place, const std::string& what) {
        const auto line = std::to_string(engine::LineOf(text, place));
        engine::LogError(file.string() + ":" + line + ": " + what);
    };
    pugi::xml_document document;
    // Doesn't return after an error: the garments that were parsed before that place are still
    // read.
    if (const auto read = document.load_buffer(text.data(), text.size()); !read)
        complain(read.offset, read.description() + std::string("; all from here on is missing"));
    std::vector<BodyPartsCatalogItem> items;
    for (const pugi::xml_node garment : document.child("garments").children()) {
        // Stray text between the garments is a node as well, and would otherwise be reported as no
        // garment.
        if (garment.type() != pugi::node_element) continue;
        try {
            BodyPartsCatalogItem item = ReadGarment(garment);
            // The first garment with an id wins. One that was refused isn't in the list, so its id
            // is still free.
            if (std::ranges::count(items, item.idItem, &BodyPartsCatalogItem::idItem) > 0)
                throw std::runtime_error("another garment has this id, this one is left out");
            // Only a warning: the garment is added all the same.
            if (const auto color = ColorThatWaits(item))
                complain(garment.offset_debug(), "colour " + std::to_string(*color) +
                                                     " waits for a level; who hasn't reached it "
                                                     "can't buy this");
            items.push_back(std::move(item));
        } catch (const std::exception& error) {
            complain(garment.offset_debug(), error.what());
        }
    }
    return items;
}

std::vector<BodyPartsCatalogItem> LocalCatalogBodyParts::GetCatalogBodyParts() {
    static const std::vector<BodyPartsCatalogItem> items =
        Read(engine::ContentPath("avatars/garments.xml"));
    return items;
}

void LocalCatalogBodyParts::Print() {
    std::string text;
    const auto items = GetCatalogBodyParts();
    // Garments of a section that isn't named here are not printed.
    for (BODY_SECTION section : {BODY, HEAD, HAIR, TOP, LEGS, SHOES, GLASSES}) {
        text += "-------" + engine::EnumName(section) + "------\n";
        for (const BodyPartsCatalogItem& item : items) {
            if (item.bodySection == section) text += "item:" + item.namePrefab + "\n";
        }
    }
    engine::Log(text);
}
