/*
 * Turns the server's confirmations of edits and hearts into requests for experience. ReceiveTrama
 * picks a handler, which checks whether the action earns anything and whether it also does a task.
 * Give then either starts SendLater or parks the award in one of two lists. The closing of the
 * prize screen empties one list, the completion of a tutorial step the other, and both pass
 * through SendLater.
 */
#include "tasks/ExperienceManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "protocol/room/ObjectEdits.h"
#include "protocol/room/RoomHearts.h"
#include "rooms/scene/CurrentRoom.h"
#include "tasks/TaskManager.h"
#include "tasks/UI_TaskRewardManager.h"
#include "tutorials/ContextStep.h"
#include "tutorials/TutorialStatusId.h"

ENGINE_COMPONENT(ExperienceManager);

// Seconds to wait after the prize has been shown.
static constexpr float TaskDelay = 2, StepDelay = 1.1f;

// Dereferences both the room and its component, so call it only while a room with a TaskManager
// exists.
static const TaskManager& Tasks() {
    return *CurrentRoom::Instance()->GetComponent<TaskManager>();
}

void ExperienceManager::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this, {IncomingChangeColorObject::Id,
                                               IncomingChangeStickerObject::Id,
                                               IncomingChangeTextureObject::Id,
                                               IncomingAddObject::Id, IncomingRoomHeartModify::Id});
    UI_TaskRewardManager::OnCloseTaskRewardScreen += {this, &ExperienceManager::OnTaskPrizeClosed};
    ContextStep::OnComplete += {this, &ExperienceManager::OnStepComplete};
}

// --- What earns experience ---

void ExperienceManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    using enum ContextTutorialId;
    const CurrentRoom* room = CurrentRoom::Instance();
    if (!room->isReady || trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    // Hearts come before the check for the player's own room, because they count only in other
    // rooms, while the edits below count only at home.
    if (const auto* heart = trama.As<IncomingRoomHeartModify>()) return OnHeart(heart->userId);
    if (!room->IsMyRoom()) return;
    if (const auto* color = trama.As<IncomingChangeColorObject>()) {
        OnPainted(GameData::colorBag(), color->colorId, TaskType::UseNewColor, PLACE_COLOR,
                  "color");
    } else if (const auto* texture = trama.As<IncomingChangeTextureObject>()) {
        OnPainted(GameData::textureBag(), texture->textureId, TaskType::UseNewPattern,
                  PLACE_TEXTURE, "texture");
    } else if (const auto* sticker = trama.As<IncomingChangeStickerObject>()) {
        OnPainted(GameData::stickerBag(), sticker->stickerId, TaskType::UseNewSticker,
                  PLACE_STICKER, "sticker");
    } else if (const auto* added = trama.As<IncomingAddObject>()) {
        if (added->roomObjectData) OnPlaced(*added->roomObjectData);
    }
}

template<class Bag>
void ExperienceManager::OnPainted(const Bag& bag, int id, TaskType task, ContextTutorialId step,
                                  const char* kind) {
    const auto item = bag.GetItemById(id);
    // An item that is missing from the bag, or that has addExperience unset, earns nothing.
    if (!item || !item->addExperience) return;
    const auto& row = *item->objCat;
    Give({{row.GetItemExperience(), 0, row.itemType(), row.idItem}, kind},
         Tasks().CanThisBagItemIdCompleteACurrentTask(id, task), step);
}

void ExperienceManager::OnPlaced(const RoomObjectData& object) {
    if (!object.addExperience) return;
    Give({{object.objCat->GetItemExperience()}, "object"},
         Tasks().CanAddingThisItemCompleteACurrentTask(object), ContextTutorialId::PLACE_AN_ITEM);
}

// Taking a heart back earns experience too.
void ExperienceManager::OnHeart(const std::string& userId) {
    if (!IsPlayer(userId) || CurrentRoom::Instance()->IsMyRoom()) return;
    // A heart has no item to compare, so an open watcher of this kind is enough.
    const bool doesTask = TutorialStatusId::CanRunTaskMissions() &&
                          Tasks().GetTaskControllerByTaskType(TaskType::GiveHeart);
    // The 3 seconds apply only if the award isn't parked. A parked one takes the delay of its list
    // instead: 2 seconds after the prize, 1.1 after the step.
    Give({{.experience = 2, .itemType = ItemType::NONE}, "heart"}, doesTask,
         ContextTutorialId::LOVE_A_ROOM, 3);
}

// --- When it is asked for ---

void ExperienceManager::Give(const Award& award, bool doesTask, ContextTutorialId step,
                             float delay) {
    // The task is tested before the step, so an award that matches both goes into one list only
    // and is sent once.
    if (doesTask) {
        _afterTask.push_back(award);
    } else if (ContextStep::running == step) {
        _afterStep.push_back(award);
    } else {
        StartRoutine(SendLater({award}, delay));
    }
}

void ExperienceManager::OnTaskPrizeClosed(const std::shared_ptr<TaskBagItem>&) {
    // The exchange empties the list before the wait begins, so an award that arrives during the 2
    // seconds stays for the next prize, and none is sent twice.
    StartRoutine(SendLater(std::exchange(_afterTask, {}), TaskDelay));
}

void ExperienceManager::OnStepComplete(ContextTutorialId) {
    // The completion of whichever step releases the whole list. If it is empty, the routine waits
    // and sends nothing.
    StartRoutine(SendLater(std::exchange(_afterStep, {}), StepDelay));
}

// Takes the awards by value, because the routine may go on after the caller's list is gone.
engine::Routine ExperienceManager::SendLater(std::vector<Award> awards, float delay) {
    if (delay > 0) co_await engine::Seconds(delay);
    for (const Award& award : awards) {
        Qelm_Multiuser::Instance().Send(OutputAddExperience(award.asked));
        auto& analytics = Qelm_AnalyticsManager::Instance();
        analytics.CustomEvent("custom_experience_gained");
        analytics.CustomEvent(std::string("custom_experience_gained_") + award.kind);
    }
}
