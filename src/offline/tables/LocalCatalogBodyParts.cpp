#include "offline/tables/LocalCatalogBodyParts.h"

#include "engine/core/Log.h"

#include <string_view>

using enum BODY_SECTION;

namespace {

// A slot takes a colour; with the colour of a sticker, it takes stickers too.
struct Slot {
    int color = 0;
    int stickerColor = -1;
};

struct Row {
    BODY_SECTION section;
    const char* name;
    int price;
    int silverPrice;
    std::vector<Slot> slots;
    bool hidden = false;
};

constexpr bool Hidden = true; // never in the store: a season's, or still to come

const std::vector<Row>& Rows() {
    static const std::vector<Row> rows{
        {BODY, "Male_Body", 100, 100, {{38}}},
        {BODY, "Female_Body", 100, 100, {{38}}},
        {HEAD, "Male_Head_A", 80, 100, {{24}, {10}, {90}}},
        {HEAD, "Male_Head_B", 100, 150, {{29}, {10}, {18}}},
        {HEAD, "Male_Head_C", 90, 100, {{25}, {9}, {172}}},
        {HEAD, "Female_Head_A", 80, 100, {{24}, {10}, {90}}},
        {HEAD, "Female_Head_B", 100, 150, {{29}, {10}, {18}}},
        {HEAD, "Female_Head_C", 90, 100, {{25}, {9}, {172}}},
        {HAIR, "Male_Hair_A", 100, 100, {{32}}},
        {HAIR, "Male_Hair_B", 100, 100, {{32}}},
        {HAIR, "Male_Hair_C", 100, 100, {{32}}},
        {HAIR, "Male_Hair_F", 100, 100, {{32}}},
        {HAIR, "Male_Hair_G", 100, 100, {{32}}},
        {HAIR, "Male_Hair_H", 150, 100, {{32}}},
        {HAIR, "Female_Hair_A", 100, 100, {{32}}},
        {HAIR, "Female_Hair_B", 100, 100, {{32}}},
        {HAIR, "Female_Hair_C", 150, 100, {{32}}},
        {HAIR, "Female_Hair_F", 100, 100, {{32}}},
        {HAIR, "Female_Hair_G", 100, 100, {{32}}},
        {HAIR, "Female_Hair_H", 100, 100, {{32}}},
        {HAIR, "Female_Hair_I", 100, 100, {{32}}},
        {TOP, "Hoodie_A", 100, 100, {{19, 181}}},
        {TOP, "Jacket_A", 150, 100, {{32, 181}, {181, 175}}},
        {TOP, "Jacket_B", 100, 100, {{181, 175}, {96, 181}}},
        {TOP, "Polar_A", 150, 100, {{6, 181}}},
        {TOP, "Polar_B", 150, 100, {{165, 181}}},
        {TOP, "Shirt_A", 100, 100, {{181, 175}}},
        {TOP, "Shirt_B", 150, 100, {{37, 181}, {181, 175}}},
        {TOP, "Shirt_C", 150, 100, {{165, 181}}},
        {TOP, "Suit_A", 100, 100, {{175, 181}, {181, 6}}},
        {TOP, "Top_A", 100, 100, {{181, 6}}},
        {TOP, "Hoodie_B", 100, 100, {{19, 181}, {181, 6}}, Hidden},
        {LEGS, "Legs_A", 100, 100, {{96}}},
        {LEGS, "Legs_B", 100, 100, {{96}}},
        {LEGS, "Legs_C", 100, 100, {{37}}},
        {LEGS, "Legs_D", 100, 100, {{19, 6}}},
        {LEGS, "Legs_E", 200, 100, {{175, 6}}},
        {LEGS, "Legs_F", 200, 100, {{175}, {181, 6}}},
        {SHOES, "Feet_A", 100, 100, {{96}}},
        {SHOES, "Feet_B", 100, 100, {{175}}},
        {SHOES, "Feet_C", 150, 100, {{6}}},
        {SHOES, "Feet_D", 200, 100, {{37}}},
        {SHOES, "Feet_E", 200, 100, {{165}}, Hidden},
        {GLASSES, "ACC_Eyes_A", 150, 100, {{170}, {175}}},
        {GLASSES, "ACC_Eyes_B", 150, 100, {{45}, {171}}, Hidden},
        {GLASSES, "ACC_Eyes_C", 100, 200, {{64}}},
        {GLASSES, "ACC_Eyes_D", 250, 100, {{165}, {181}}},
        {HATS, "ACC_Head_Beanie", 200, 100, {{165}, {165}}},
        {HATS, "ACC_Head_Cap_A", 200, 100, {{55}, {21}}},
        {HATS, "Halloween_hat_1_fem", 250, 100, {{55}, {21}, {165}}, Hidden},
        {HATS, "Halloween_hat_1_male", 250, 100, {{55}, {21}, {165}}, Hidden},
        {DRESS, "Onesy_A", 250, 100, {{96, 181}, {181}}},
        {DRESS, "Dress_A", 250, 100, {{165, 181}, {6}}},
        {ACC_EARS, "ACC_Ear_A", 200, 100, {{45}}},
        {ACC_EARS, "ACC_Ear_B", 200, 100, {{45}}},
        {ACC_EARS, "ACC_Ear_C", 200, 100, {{45}}},
        {ACC_EARS, "ACC_Ear_D", 200, 100, {{45}}},
        {ACC_EARS, "ACC_Ear_E", 200, 100, {{45}, {175}}},
        {ACC_EARS, "ACC_Headphone_A", 200, 100, {{175}, {6}}, Hidden},
        {FRANKYE, "Halloween_hat_2", 250, 100, {{55}, {21}, {180}}, Hidden},
    };
    return rows;
}

// New players choose among bodies and heads in this order, highest first.
int OrderOf(std::string_view name) {
    static constexpr std::pair<std::string_view, int> Orders[] = {
        {"Male_Body", 1100},    {"Male_Head_A", 1090}, {"Male_Head_B", 1080},
        {"Male_Head_C", 1070},  {"Female_Body", 500},  {"Female_Head_A", 490},
        {"Female_Head_B", 480}, {"Female_Head_C", 470}};
    for (const auto& [each, order] : Orders) {
        if (each == name) return order;
    }
    return 0;
}

BodyPartMaterial MaterialOf(const Slot& slot) {
    const bool sticker = slot.stickerColor >= 0;
    return {.idColor = slot.color,
            .idStickerColor = sticker ? slot.stickerColor : 0,
            .allowSticker = sticker};
}

} // namespace

std::vector<BodyPartsCatalogItem> LocalCatalogBodyParts::GetCatalogBodyParts() {
    std::vector<BodyPartsCatalogItem> items;
    for (const Row& row : Rows()) {
        const bool first = items.empty() || items.back().bodySection != row.section;
        const std::string_view name = row.name;
        BodyPartsCatalogItem item;
        item.idItem = first ? 100 * static_cast<int>(row.section) : items.back().idItem + 1;
        item.nameItem = item.namePrefab = item.childName = name;
        if (row.section == HEAD) item.childName = "HEAD";
        item.bodySection = row.section;
        item.orderInCatalog = OrderOf(name);
        item.activeInCatalog = !row.hidden;
        item.sexType = name == "Male_Body" ? 1 : name == "Female_Body" ? 2 : 0;
        if (name == "Male_Head_B" || name == "Female_Head_B") item.currencyType = CurrencySilver;
        item.price = row.price;
        item.silverPrice = row.silverPrice;
        for (const Slot& slot : row.slots) {
            item.bodyPartMaterial.push_back(MaterialOf(slot));
        }
        items.push_back(std::move(item));
    }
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
