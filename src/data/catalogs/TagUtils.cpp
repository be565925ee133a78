/*
 * Turns fixed lists of tags into rows for the filters, and maps tag ids to icons, names and
 * groups. The rows are built once, on first use, by TagTables, which the current World holds; the
 * seasonal rows therefore reflect the events active at that moment. The other lookups read the
 * constant lists directly and do not depend on which events run. Main rows and sub-tag lists go
 * together by position, so their order must agree.
 */
#include "data/catalogs/TagUtils.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/GameData.h"
#include "data/SeasonalManager.h"
#include "engine/core/World.h"

#include <algorithm>
#include <utility>

namespace {

// Fills the gaps in the shorter lists of sub-tags, so that LastTag stands at index 5 in them as in
// the second and third lists.
constexpr int Filler = -1;
constexpr int LastTag = 1000; // the last entry in every list of sub-tags

// The position of a list is the id of its principal tag, 0 to 4.
const std::vector<std::vector<int>> PrincipalTags{{6, 7, 5, 8, 28, 9},
                                                  {10, 11, 12, 13, 14},
                                                  {15, 16, 17, 18, 19},
                                                  {20, 21, 22, 23},
                                                  {24, 25, 26}};

// Repeats the lists of PrincipalTags in the same order, so a tag added to one belongs in the other
// as well.
const std::vector<std::vector<int>> SubTags{{6, 7, 5, 8, 28, 9, LastTag},
                                            {10, 11, 12, 13, 14, LastTag},
                                            {15, 16, 17, 18, 19, LastTag},
                                            {20, 21, 22, 23, Filler, LastTag},
                                            {24, 25, 26, Filler, Filler, LastTag}};

// GetTagsFromPpalTag tests for the range 41 to 44 in numbers, so a new tag here needs a change
// there too.
constexpr std::pair<SeasonalEventId, int> SeasonalTags[] = {{SeasonalEventId::HALLOWEEN, 41},
                                                            {SeasonalEventId::CHRISTMAS, 42},
                                                            {SeasonalEventId::SAN_VALENTIN, 43},
                                                            {SeasonalEventId::EASTER, 44}};

// The index of each tag's picture in the tag atlas; -1: none.
constexpr int Icons[] = {0,  6,  11, 19, 15, 1,  4,  3,  2,  5,  7,  8,  9,  10, 5,
                         13, 12, 14, 23, 5,  22, 20, 21, 5,  18, 16, 17, -1, 24, 26,
                         25, 27, 29, 28, 30, 35, 34, 36, 32, 31, 33, 37, 38, 39, 40};
// Kept apart because LastTag, 1000, lies far beyond the end of Icons.
constexpr int IconOfLastTag = 38;

// The root tag supplies both the icon and rootTagId; the id is only the row's number.
TagItemData Row(int id, std::vector<int> tags, int root) {
    return {id, std::move(tags), TagUtils::GetTagImageInAtlas(root), root};
}

// Built at the first use, and fixed from then on.
struct TagTables {
    std::vector<TagItemData> principalItems;
    std::vector<std::vector<TagItemData>> subTags;
    std::vector<TagItemData> principalColors;

    explicit TagTables(engine::World&) {
        for (int i = 0; i < static_cast<int>(PrincipalTags.size()); ++i) {
            principalItems.push_back(Row(i, PrincipalTags[i], i));
        }
        for (const auto& [event, tag] : SeasonalTags) {
            if (GameData::seasonalManager().IsThisSeasonalActive(event)) {
                // The main rows have the ids 0 to 4, so a seasonal row gets 5, whichever event it
                // belongs to.
                principalItems.push_back(Row(5, {tag}, tag));
            }
        }
        for (const auto& tags : SubTags) {
            auto& rows = subTags.emplace_back();
            for (int tag : tags) {
                // The id is the position in the list, and gaps count: after 20, 21, 22 and 23 the
                // filler gets 4 and LastTag gets 5.
                const int id = static_cast<int>(rows.size());
                rows.push_back(tag == Filler ? TagItemData{.id = id} : Row(id, {tag}, tag));
            }
        }
        // Seasonal tags have no sub-tags: pads with empty lists.
        subTags.resize(std::max<std::size_t>(6, principalItems.size()));
        for (int i = 0; i < 6; ++i) {
            // A colour row selects the tag with its own number and has no icon.
            principalColors.push_back({i, {i}, {}, i});
        }
    }
};

const TagTables& Tables() {
    return engine::World::Current().System<TagTables>();
}

bool HasItemTags(ItemType itemType) {
    return itemType == ItemType::OBJECT || itemType == ItemType::COMPONENT;
}

} // namespace

// The pointer leads to the shared table, not to a copy. Colours have main rows but no sub-tags, so
// GetSubTagDataByItemType gives null for them.
const std::vector<TagItemData>* TagUtils::GetPrincipalTagDataByItemType(ItemType itemType) {
    if (itemType == ItemType::COLOR) return &Tables().principalColors;
    return HasItemTags(itemType) ? &Tables().principalItems : nullptr;
}

const std::vector<std::vector<TagItemData>>* TagUtils::GetSubTagDataByItemType(ItemType itemType) {
    return HasItemTags(itemType) ? &Tables().subTags : nullptr;
}

// For 0 to 4 the id is an index into PrincipalTags, while a seasonal id stands for itself: 3 gives
// 20 to 23, 42 gives just 42, and 5 gives nothing.
std::vector<int> TagUtils::GetTagsFromPpalTag(int tagId) {
    if (tagId >= 0 && tagId < static_cast<int>(PrincipalTags.size())) return PrincipalTags[tagId];
    const bool seasonal = tagId >= 41 && tagId <= 44;
    return seasonal ? std::vector{tagId} : std::vector<int>();
}

std::vector<int> TagUtils::GetTagsFromSeasonalEvent(SeasonalEventId seasonalEventId) {
    for (const auto& [event, tag] : SeasonalTags) {
        if (event == seasonalEventId) return {tag};
    }
    return {};
}

std::string TagUtils::GetTagImageInAtlas(int tagId) {
    const bool known = tagId >= 0 && tagId < static_cast<int>(std::size(Icons));
    // LastTag is tested before the range check, which would reject it. Tag 6 gives
    // "Tag_Atlas[Tag_Atlas_4]"; tag 27 has -1 in the table and gives an empty string.
    const int icon = tagId == LastTag ? IconOfLastTag : known ? Icons[tagId] : -1;
    return icon < 0 ? std::string() : "Tag_Atlas[Tag_Atlas_" + std::to_string(icon) + "]";
}

std::string TagUtils::GetTagName(int tagId) {
    const std::string key = "tag.label.tag" + Qelm_Utils::GetNumberWithZero(tagId);
    return Qelm_Language::ContainsKey(key) ? Qelm_Language::GetTextByKey(key) : std::string();
}

std::string TagUtils::GetTagNameWithItemWord(int tagId) {
    const std::string key = "tag.label.item.tag" + Qelm_Utils::GetNumberWithZero(tagId);
    // Without a text of its own for this form, the tag falls back to its plain name, which may be
    // empty.
    return Qelm_Language::ContainsKey(key) ? Qelm_Language::GetTextByKey(key) : GetTagName(tagId);
}

// One common tag is enough; if either list is empty, there is no match.
bool TagUtils::HasMatchingTags(std::span<const int> a, std::span<const int> b) {
    return std::ranges::find_first_of(a, b) != a.end();
}

bool TagUtils::IsTagIntermediaryComponent(int tag) {
    return tag == 20 || (tag >= 29 && tag <= 40);
}
