#include "offline/tables/LocalCatalogBodyParts.h"

#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <pugixml.hpp>

#include <algorithm>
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

static std::vector<BodyPartsCatalogItem> ReadGarments() {
    const auto file = engine::ContentPath("avatars/garments.xml");
    pugi::xml_document document;
    if (const auto read = document.load_file(file.c_str()); !read)
        engine::LogError(file.string() + ": " + read.description());
    std::vector<BodyPartsCatalogItem> items;
    for (const pugi::xml_node garment : document.child("garments").children("garment")) {
        try {
            BodyPartsCatalogItem item = ReadGarment(garment);
            if (std::ranges::count(items, item.idItem, &BodyPartsCatalogItem::idItem) > 0)
                throw std::runtime_error("another garment has this id, this one is left out");
            items.push_back(std::move(item));
        } catch (const std::exception& error) {
            engine::LogError(file.string() + ": garment " + garment.attribute("id").as_string() +
                             ": " + error.what());
        }
    }
    return items;
}

std::vector<BodyPartsCatalogItem> LocalCatalogBodyParts::GetCatalogBodyParts() {
    static const std::vector<BodyPartsCatalogItem> items = ReadGarments();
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
