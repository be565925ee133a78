#pragma once

#include "data/ItemType.h"

#include <span>
#include <string>
#include <vector>

// One row of a tag filter.
struct TagItemData {
    int id = 0;
    std::vector<int> tags;     // the tags that the row selects
    std::string imageIconName; // empty for none
    int rootTagId = -1;        // the tag it stands for; -1: none, the row only fills a gap
};

// The tags of objects, components and colours: filter tabs, ingredients by tag, names and icons.
struct TagUtils {
    // The main tags for a kind of item, and the sub-tags of each; null for kinds that have none.
    // The seasonal tags are those of the events that ran when the table was first asked for.
    static const std::vector<TagItemData>* GetPrincipalTagDataByItemType(ItemType itemType);
    static const std::vector<std::vector<TagItemData>>* GetSubTagDataByItemType(ItemType itemType);

    static std::vector<int> GetTagsFromPpalTag(int tagId); // empty: not a principal tag
    static std::vector<int> GetTagsFromSeasonalEvent(SeasonalEventId seasonalEventId);

    static std::string GetTagImageInAtlas(int tagId); // empty for none
    static std::string GetTagName(int tagId);         // empty when the texts have none
    static std::string GetTagNameWithItemWord(int tagId);

    static bool HasMatchingTags(std::span<const int> a, std::span<const int> b);

    // Whether the tag is for furniture that is itself an ingredient.
    static bool IsTagIntermediaryComponent(int tag);
};
