#pragma once

#include "data/ItemType.h"

#include <string_view>
#include <vector>

// A colour slot that takes the colour of another section's slot.
struct DependencyColorSection {
    BODY_SECTION bodySectionSource;
    int indexSource;
    BODY_SECTION bodySectionDestination;
    int indexDestination;
};

// The rules for dressing one section of the body.
struct BodySectionRule {
    BODY_SECTION bodySection;
    bool isSexMaster = false; // the part worn here decides the avatar's sex
    bool applySex = false;    // its models come in a male and a female form
    std::vector<BODY_SECTION> forceEnableBodySections;           // filled along with this section
    std::vector<BODY_SECTION> forceDisableBodySections;          // emptied when this one is filled
    std::vector<DependencyColorSection> dependencyColorSections; // slots here that copy a colour
    bool deselectable = false;                                   // the player may take it off
    bool useChildName = false;          // the row's childName is the mesh's name
    std::string_view defaultPrefabName; // the part put on if another section requires one
};

enum class RandomSkinColor { DEFAULT, SUPER_LIGHT, LIGHT };

constexpr int SexMale = 1;
constexpr int SexFemale = 2;

struct BodySectionRules {
    static constexpr std::string_view MALE_PREFIX = "Male";
    static constexpr std::string_view FEMALE_PREFIX = "Female";

    static const BodySectionRule& GetBodySectionRule(BODY_SECTION section);

    static bool IsBodySectionWithDependencyColor(BODY_SECTION section);
    static bool IsSectionWithDependencyColor(BODY_SECTION section, int index);

    // Some slots take their colour from a fixed palette of colour ids.
    static bool HasSectionFixedColors(BODY_SECTION section, int index);
    static std::vector<int> GetListFixedColorsBySection(BODY_SECTION section, int index,
                                                        RandomSkinColor tone);
};
