/*
 * Turns a task into what the player sees: a sentence, a picture key and the wait before the prize
 * appears. The sentence starts from a language text chosen by task type, into which the task's
 * parameter is filled as a tag, a place or a component. The picture follows the catalog's icon
 * type, mostly through a table, and the wait depends on the task type alone. Nothing is stored
 * between calls.
 */
#include "progression/TaskFactory.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/GameData.h"
#include "data/bags/TaskBagItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/TagUtils.h"
#include "data/catalogs/TaskType.h"
#include "data/rooms/RoomInformation.h"

#include <algorithm>
#include <iterator>

using enum TaskType;

namespace {

// These two icon types have no fixed picture; theirs depends on the task's parameter. The numbers
// must match the empty entries in Icons.
constexpr int TagIcon = 1, ComponentIcon = 12;

// Empty for any other room, which tells the caller to fill in no place.
std::string PlaceKey(int idRoom) {
    if (idRoom == RoomInformation::Forest) return "generic.label.forest";
    if (idRoom == RoomInformation::Park) return "generic.label.park";
    return {};
}

} // namespace

// What parameterId means depends on the task: a tag, a room or a component. The task's objCat is
// read without a test, so it must be set.
std::string TaskFactory::GetDescriptionFromTaskId(const TaskBagItem& task) {
    const TaskType type = TypeOf(*task.objCat);
    const int parameter = task.parameterId;
    const auto number = Qelm_Utils::GetNumberWithZero;
    std::string text = Qelm_Language::GetTextByKey("tasks.description.task" + number(int(type)));
    // Each call formats the result of the one before, so the order of the steps below decides
    // which value goes in first.
    const auto fill = [&text](const std::string& value) { text = Qelm_Format(text, {value}); };

    if (task.objCat->iconType == TagIcon) fill(TagUtils::GetTagNameWithItemWord(parameter));
    if (type == EmojiOutside || type == DanceOutside) {
        // For a room without a place name the text stays as the language table gave it.
        if (const std::string key = PlaceKey(parameter); !key.empty())
            fill(Qelm_Language::GetTextByKey(key));
    }
    if (type == FindComponent)
        fill(Qelm_Language::GetTextByKey("component.label.component" + number(parameter)));
    return text;
}

std::string TaskFactory::GetTaskIcon(const TaskBagItem& task) {
    return GetTaskIcon(task.objCat->iconType, task.parameterId);
}

// The position in the table is the icon type, so entries can't be reordered or taken out without
// shifting the others: 14 gives "TaskIcon_MoveItem". New types go at the end.
std::string TaskFactory::GetTaskIcon(int iconType, int parameterId) {
    static constexpr const char* Icons[] = {"",
                                            "", // TagIcon: see below
                                            "Bag_Icon_Colors",
                                            "TaskIcon_ItemOverOther",
                                            "Bag_Icon_Textures",
                                            "Bag_Icon_Stickers",
                                            "TaskIcon_Neighbour",
                                            "TaskIcon_Emoji",
                                            "TaskIcon_Animations",
                                            "TaskIcon_GameForest",
                                            "TaskIcon_GameMoline",
                                            "TaskIcon_GameTreeOfLife",
                                            "", // ComponentIcon: see below
                                            "Tag_Atlas[Tag_Atlas_4]",
                                            "TaskIcon_MoveItem",
                                            "TaskIcon_RotateItem",
                                            "iconStore",
                                            "Bag_Icon_Workshop",
                                            "TaskIcon_InteractWithItem",
                                            "iconChat",
                                            "UI_HeartIcon",
                                            "TaskIcon_RemoveItem",
                                            "TaskIcon_PlayMinigame",
                                            "TaskIcon_Disco",
                                            "TaskIcon_Lab",
                                            "iconCollectWood",
                                            "TaskIcon_CollectRiver",
                                            "TaskIcon_CollectBird"};
    // Both special types must be handled before the table is read, as their entries there are
    // empty.
    if (iconType == TagIcon) return TagUtils::GetTagImageInAtlas(parameterId);
    if (iconType == ComponentIcon) {
        const auto* component = GameData::componentCatalog().GetItem(parameterId);
        // A component that the catalog doesn't know gives an empty key, the same as no picture.
        return component ? component->namePrefab : std::string();
    }
    // The table ends at 27, so 28 or a negative number gives an empty key instead of a read
    // outside the array.
    const bool isKnown = iconType >= 0 && iconType < static_cast<int>(std::size(Icons));
    return isKnown ? Icons[iconType] : "";
}

float TaskFactory::GetTimeToOpenPanel(TaskType type) {
    static constexpr std::pair<TaskType, float> Waits[] = {
        {CraftOfKind, 1.75f}, {EmojiAtNeighbour, 1.5f},
        {EmojiOutside, 1.5f}, {DanceAtNeighbour, 1.5f},
        {DanceOutside, 1.5f},

        {PlaceItem, 0.2f},    {MoveItem, 0.2f},
        {TurnItem, 0.2f},     {BuySomething, 1.5f},
        {CraftItem, 2.5f},    {ChangePattern, 0.2f},
        {UseSticker, 0.2f},   {ChangeColor, 0.2f},
        {SendEmoji, 1},       {Dance, 2.5f},
        {SaySomething, 1},    {GiveHeart, 1},
        {PutAway, 0.2f},      {VisitDisco, 1},
        {CollectWood, 2},     {CollectRiver, 2},
        {SendBird, 2},
    };
    // A type that isn't in the list waits 0 seconds, so its prize may appear at once. A new task
    // whose action takes time to watch needs an entry.
    const auto* wait = std::ranges::find(Waits, type, &std::pair<TaskType, float>::first);
    return wait == std::end(Waits) ? 0 : wait->second;
}

// For EmojiOutside, which waits 1.5 seconds, 0.4 seconds passed leave 1.1; after 2 seconds the
// difference is negative and becomes 0.
float TaskFactory::GetTimeToOpenPanelWithCurrentDelay(TaskType type, float secondsPassed) {
    return std::max(0.0f, GetTimeToOpenPanel(type) - secondsPassed);
}
