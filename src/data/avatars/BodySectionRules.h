#pragma once

#include "data/ItemType.h"

#include <string_view>
#include <vector>

// A colour slot that wears the colour of another section's slot.
struct DependencyColorSection {
    BODY_SECTION bodySectionSource;
    int indexSource;
    BODY_SECTION bodySectionDestination;
    int indexDestination;
};

// How a section of the body gets on with the others.
struct BodySectionRule {
    BODY_SECTION bodySection;
    bool isSexMaster = false; // its part decides the avatar's sex
    bool applySex = false;    // its models come in a male and a female form
    std::vector<BODY_SECTION> forceEnableBodySections;           // must not stay empty beside it
    std::vector<BODY_SECTION> forceDisableBodySections;          // are emptied when it is put on
    std::vector<DependencyColorSection> dependencyColorSections; // with this section as destination
    bool deselectable = false;                                   // may be empty
    bool useChildName = false;          // the mesh goes by the row's childName
    std::string_view defaultPrefabName; // what fills it when another section calls for it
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
