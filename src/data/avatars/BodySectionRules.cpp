/*
 * Holds the table of dressing rules and the fixed colour palettes. The queries about dependent
 * colours fetch a section's rule through GetBodySectionRule, which takes a row by its position.
 * The palettes are independent of that table: HasSectionFixedColors tells whether a slot has one,
 * and GetListFixedColorsBySection returns it, so a change to one of these two must be matched in
 * the other.
 */
#include "data/avatars/BodySectionRules.h"

#include <algorithm>

using enum BODY_SECTION;

// The rows must stand in the order of the BODY_SECTION values, because the lookup doesn't compare
// bodySection. A new section goes at the position of its value. The table is built on the first
// call and then shared.
static const std::vector<BodySectionRule>& Rules() {
    static const std::vector<BodySectionRule> rules{
        {.bodySection = BODY,
         .isSexMaster = true,
         .dependencyColorSections = {{HEAD, 0, BODY, 0}},
         .defaultPrefabName = "Male_Body"},
        {.bodySection = HEAD, .useChildName = true, .defaultPrefabName = "Male_Head_A"},
        {.bodySection = HAIR,
         .forceDisableBodySections = {HATS, FRANKYE},
         .defaultPrefabName = "Male_Hair_A"},
        {.bodySection = TOP,
         .applySex = true,
         .forceEnableBodySections = {LEGS},
         .forceDisableBodySections = {DRESS},
         .defaultPrefabName = "Hoodie_A"},
        {.bodySection = LEGS,
         .applySex = true,
         .forceEnableBodySections = {TOP},
         .forceDisableBodySections = {DRESS},
         .defaultPrefabName = "Legs_B"},
        {.bodySection = SHOES, .defaultPrefabName = "Feet_A"},
        {.bodySection = GLASSES, .deselectable = true, .defaultPrefabName = "ACC_Eyes_A"},
        {.bodySection = HATS,
         .forceDisableBodySections = {HAIR, FRANKYE},
         .dependencyColorSections = {{HAIR, 0, HATS, 1}},
         .defaultPrefabName = "ACC_Female_Head_Beanie"},
        {.bodySection = DRESS,
         .applySex = true,
         .forceDisableBodySections = {TOP, LEGS},
         .defaultPrefabName = "Onesy_A"},
        {.bodySection = ACC_EARS, .deselectable = true, .defaultPrefabName = "ACC_Ear_A"},
        {.bodySection = FRANKYE,
         .forceDisableBodySections = {HAIR, HATS},
         .dependencyColorSections = {{HAIR, 0, FRANKYE, 0}, {HEAD, 0, FRANKYE, 1}},
         .defaultPrefabName = "ACC_Female_Head_Beanie"},
    };
    return rules;
}

// A value outside the table gets the row of BODY. This covers negative values too, since they turn
// into huge unsigned numbers.
const BodySectionRule& BodySectionRules::GetBodySectionRule(BODY_SECTION section) {
    const auto index = static_cast<std::size_t>(section);
    return Rules()[index < Rules().size() ? index : 0];
}

bool BodySectionRules::IsBodySectionWithDependencyColor(BODY_SECTION section) {
    return !GetBodySectionRule(section).dependencyColorSections.empty();
}

// Compares only indexDestination, which works because each entry's destination section is the
// section of its own row. HATS has {HAIR, 0, HATS, 1}, so its slot 1 gives true and its slot 0
// false.
bool BodySectionRules::IsSectionWithDependencyColor(BODY_SECTION section, int index) {
    return std::ranges::any_of(GetBodySectionRule(section).dependencyColorSections,
                               [&](const auto& each) { return each.indexDestination == index; });
}

// BODY and HAIR have a palette for every slot from 0 up, HEAD only for slots 0 to 2.
bool BodySectionRules::HasSectionFixedColors(BODY_SECTION section, int index) {
    if (index < 0) return false;
    return section == BODY || section == HAIR || (section == HEAD && index <= 2);
}

// BODY and HAIR ignore the slot and the tone; the tone matters only for slot 0 of HEAD. The result
// is empty where there is no palette, as for TOP or for slot 3 of HEAD.
std::vector<int> BodySectionRules::GetListFixedColorsBySection(BODY_SECTION section, int index,
                                                               RandomSkinColor tone) {
    if (section == BODY) {
        return {0,  1,  2,  10, 11, 12, 13, 14, 15, 16, 17, 21, 22, 23, 24,
                25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 35, 36, 37, 38};
    }
    if (section == HAIR) {
        return {171, 173, 175, 177, 179, 58, 57, 55, 54, 38,
                36,  35,  34,  33,  32,  30, 28, 18, 16, 14};
    }
    if (section != HEAD) return {};
    if (index == 0 && tone == RandomSkinColor::DEFAULT) {
        return {1,  2,  10, 11, 12, 15, 16, 17, 21, 22, 23, 24, 25,
                27, 28, 29, 30, 31, 32, 33, 34, 35, 36, 37, 38};
    }
    if (index == 0 && tone == RandomSkinColor::SUPER_LIGHT) return {23, 24};
    if (index == 0 && tone == RandomSkinColor::LIGHT) {
        return {10, 11, 12, 21, 22, 23, 24, 25, 31, 34, 36, 37, 38};
    }
    if (index == 1) {
        return {1, 2, 4, 6, 7, 9, 10, 14, 15, 16, 160, 161, 163, 164, 166, 167, 168, 169};
    }
    if (index == 2) {
        return {172, 176, 109, 110, 60, 62, 64, 87, 88, 89, 90, 91, 93, 95, 96,
                97,  98,  81,  75,  76, 77, 78, 79, 36, 34, 32, 29, 28, 18, 16};
    }
    return {};
}
