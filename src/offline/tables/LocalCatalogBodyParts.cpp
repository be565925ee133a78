#include "offline/tables/LocalCatalogBodyParts.h"

#include "data/avatars/BodySectionRules.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "engine/core/ContentPath.h"
#include "engine/core/LineOf.h"
#include "engine/core/Log.h"
#include "engine/core/ReadToEnd.h"
#include "engine/core/Text.h"
#include "offline/tables/LocalCatalog.h"

#include <pugixml.hpp>

#include <algorithm>
#include <fstream>
#include <optional>
#include <string>

using enum BODY_SECTION;

// "32" is painted; "32/181" takes stickers too, in that colour.
static BodyPartMaterial ReadSlot(std::string_view text) {
    const std::size_t slash = text.find('/');
    const bool sticker = slash != text.npos;
    return {.idColor = std::stoi(std::string(text.substr(0, slash))),
            .idStickerColor = sticker ? std::stoi(std::string(text.substr(slash + 1))) : 0,
            .allowSticker = sticker};
}

static BodyPartsCatalogItem ReadGarment(const pugi::xml_node& garment) {
    const auto section = engine::EnumValue<BODY_SECTION>(garment.attribute("section").as_string());
    if (!section) throw std::runtime_error("there is no such section");
    BodyPartsCatalogItem item;
    item.idItem = garment.attribute("id").as_int(-1);
    item.nameItem = item.namePrefab = item.childName = garment.attribute("model").as_string();
    if (item.idItem < 0 || item.namePrefab.empty())
        throw std::runtime_error("it needs an id and a model");
    if (*section == HEAD) item.childName = "HEAD";
    item.bodySection = *section;
    item.orderInCatalog = garment.attribute("order").as_int();
    item.activeInCatalog = !garment.attribute("hidden").as_bool();
    item.sexType = garment.attribute("sex").as_int();
    if (garment.attribute("pay").as_string() == std::string_view("silver"))
        item.currencyType = CurrencySilver;
    item.price = garment.attribute("price").as_int();
    item.silverPrice = garment.attribute("silver").as_int();
    if (item.GetCurrentPrice() < 0) throw std::runtime_error("its price is below zero");
    for (const std::string_view slot : engine::Split(garment.attribute("slots").as_string(), ' ')) {
        if (!slot.empty()) item.bodyPartMaterial.push_back(ReadSlot(slot));
    }
    return item;
}

// One of the colours that it comes in may wait for a level: its id.
static std::optional<int> ColorThatWaits(const BodyPartsCatalogItem& item) {
    static const std::vector<ColorCatalogItem> colors = LocalCatalog::GetCatalogColors();
    const auto waits = [](int id) {
        const auto color = std::ranges::find(colors, id, &ColorCatalogItem::idItem);
        return color != colors.end() && color->level > 1;
    };
    int slot = -1;
    for (const BodyPartMaterial& material : item.bodyPartMaterial) {
        ++slot;
        if (BodySectionRules::HasSectionFixedColors(item.bodySection, slot) ||
            BodySectionRules::IsSectionWithDependencyColor(item.bodySection, slot))
            continue; // these are free
        if (waits(material.idColor)) return material.idColor;
        if (material.allowSticker && waits(material.idStickerColor)) return material.idStickerColor;
    }
    return std::nullopt;
}

std::vector<BodyPartsCatalogItem> LocalCatalogBodyParts::Read(const std::filesystem::path& file) {
    std::ifstream stream(file);
    const auto text = engine::ReadToEnd<std::string>(stream);
    const auto complain = [&](std::ptrdiff_t place, const std::string& what) {
        const auto line = std::to_string(engine::LineOf(text, place));
        engine::LogError(file.string() + ":" + line + ": " + what);
    };
    pugi::xml_document document;
    if (const auto read = document.load_buffer(text.data(), text.size()); !read)
        complain(read.offset, read.description() + std::string("; all from here on is missing"));
    std::vector<BodyPartsCatalogItem> items;
    for (const pugi::xml_node garment : document.child("garments").children("garment")) {
        try {
            BodyPartsCatalogItem item = ReadGarment(garment);
            if (std::ranges::count(items, item.idItem, &BodyPartsCatalogItem::idItem) > 0)
                throw std::runtime_error("another garment has this id, this one is left out");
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
    for (BODY_SECTION section : {BODY, HEAD, HAIR, TOP, LEGS, SHOES, GLASSES}) {
        text += "-------" + engine::EnumName(section) + "------\n";
        for (const BodyPartsCatalogItem& item : items) {
            if (item.bodySection == section) text += "item:" + item.namePrefab + "\n";
        }
    }
    engine::Log(text);
}
