#include "progression/TaskFactory.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/GameData.h"
#include "data/catalogs/TagUtils.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr int TagIcon = 1, ComponentIcon = 12;

std::string PlaceKey(int idRoom) {
    if (idRoom == RoomInformation::Forest) return "generic.label.forest";
    if (idRoom == RoomInformation::Park) return "generic.label.park";
    return {};
}

} // namespace

std::string TaskFactory::GetDescriptionFromTaskId(const TaskBagItem& task) {
    const int type = task.objCat->idItem, parameter = task.parameterId;
    const auto number = Qelm_Utils::GetNumberWithZero;
    std::string text = Qelm_Language::GetTextByKey("tasks.description.task" + number(type));
    const auto fill = [&text](const std::string& value) { text = Qelm_Format(text, {value}); };

    if (task.objCat->iconType == TagIcon) fill(TagUtils::GetTagNameWithItemWord(parameter));
    if (type == 14 || type == 16) {
        if (const std::string key = PlaceKey(parameter); !key.empty())
            fill(Qelm_Language::GetTextByKey(key));
    }
    if (type == 12)
        fill(Qelm_Language::GetTextByKey("component.label.component" + number(parameter)));
    return text;
}

std::string TaskFactory::GetTaskIcon(const TaskBagItem& task) {
    return GetTaskIcon(task.objCat->iconType, task.parameterId);
}

std::string TaskFactory::GetTaskIcon(int iconType, int parameterId) {
    static constexpr const char* Icons[] = {"",
                                            "", // TagIcon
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
                                            "", // ComponentIcon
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
    if (iconType == TagIcon) return TagUtils::GetTagImageInAtlas(parameterId);
    if (iconType == ComponentIcon) {
        const auto* component = GameData::componentCatalog().GetItem(parameterId);
        return component ? component->namePrefab : std::string();
    }
    const bool isKnown = iconType >= 0 && iconType < static_cast<int>(std::size(Icons));
    return isKnown ? Icons[iconType] : "";
}

float TaskFactory::GetTimeToOpenPanel(int taskType) {
    static constexpr float OfMissions[] = {0.2f, 0.2f, 0.2f, 1.5f, 2.5f, 0.2f, 0.2f,
                                           0.0f, 0.2f, 1.0f, 2.5f, 1.0f, 1.0f, 0.2f,
                                           0.0f, 1.0f, 0.0f, 2.0f, 2.0f, 2.0f};
    if (taskType == 0) return 1.75f;
    if (taskType >= 13 && taskType <= 16) return 1.5f;
    const int mission = taskType - 100;
    const bool isMission = mission >= 0 && mission < static_cast<int>(std::size(OfMissions));
    return isMission ? OfMissions[mission] : 0;
}

float TaskFactory::GetTimeToOpenPanelWithCurrentDelay(int taskType, float secondsPassed) {
    return std::max(0.0f, GetTimeToOpenPanel(taskType) - secondsPassed);
}
