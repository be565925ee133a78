/*
 * Watches for the moment when a task of the player is done and then calls TaskComplete. GetFactory
 * picks the controller by the task's type: three tables cover tasks settled by a server message,
 * by a change to an object at home or by the kind of room, and two further classes cover
 * components found outdoors and minigames. Each controller starts its watch in its constructor.
 * The checks draw on the current room, the player's bags and the task's parameterId and time
 * stamp.
 */
#include "tasks/AbstractTaskController.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TagUtils.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/rooms/Matrix.h"
#include "engine/core/Tween.h"
#include "outside/games/UI_MinigamesManager.h"
#include "protocol/avatar/Actions.h"
#include "protocol/outside/Stations.h"
#include "protocol/room/ObjectEdits.h"
#include "protocol/room/RoomHearts.h"
#include "protocol/store/Purchases.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

namespace {

using Trama = Qelm_AbstractIncomingTrama;
using enum TaskType;
using enum TYPE_OBJECT_OPERATIONS;

// --- Where the player is ---

const CurrentRoom* ReadyRoom() {
    const CurrentRoom* room = CurrentRoom::Instance();
    // A room that is still loading counts as no room, so the checks below do not judge a place too
    // early.
    return room && room->isReady ? room : nullptr;
}
bool IsInRoom(const TaskBagItem&) {
    return ReadyRoom();
}
bool IsAtHome() {
    const CurrentRoom* room = ReadyRoom();
    return room && room->IsMyRoom();
}
bool IsAtNeighbour(const TaskBagItem&) {
    const CurrentRoom* room = ReadyRoom();
    return room && room->IsNeighBour();
}
bool IsOutside() {
    return ReadyRoom() && CurrentRoom::IsOutside();
}
bool IsInItsArea(const TaskBagItem& task) {
    // IsOutside comes first because it also ensures that ReadyRoom is not null. The task's
    // parameterId is the id of the area here, but a tag, a component or a game in other tasks.
    return IsOutside() && ReadyRoom()->roomData().idRoom == task.parameterId;
}
bool IsInDisco(const TaskBagItem&) {
    return ReadyRoom() && CurrentRoom::IsDiscoRoom();
}
bool IsInLab(const TaskBagItem&) {
    return ReadyRoom() && CurrentRoom::IsLabRoom();
}

// --- Tasks that a message from the server completes ---

template<class T>
const T* Succeeded(const Trama& trama) {
    const T* told = trama.As<T>();
    // Null stands both for a message of another type and for an operation that did not succeed.
    return told && told->state() == Qelm_TramaResult::OPERATION_SUCCEED ? told : nullptr;
}

// The place is a template argument, so that each combination becomes a plain function that fits
// into the table. The user is compared because the message may tell of somebody else.
template<class T, bool (*IsRightPlace)(const TaskBagItem&)>
bool HasDone(const TaskBagItem& task, const Trama& trama) {
    const T* told = Succeeded<T>(trama);
    return told && IsPlayer(told->idUser) && IsRightPlace(task);
}

// The task is done even if the server has refused the line.
bool HasTyped(const TaskBagItem&, const Trama& trama) {
    const auto* line = trama.As<IncomingUserOpenChat>();
    return line && IsPlayer(line->idUser) && ReadyRoom();
}

bool HasLoved(const TaskBagItem&, const Trama& trama) {
    const auto* heart = Succeeded<IncomingRoomHeartModify>(trama);
    // Taking a heart back sends the same message without the flag and does not count.
    return heart && IsPlayer(heart->userId) && heart->flagIncreaseRoomHearts;
}

bool HasBought(const TaskBagItem&, const Trama& trama) {
    // No cast is needed: the state is in the base class, and the table has already matched the
    // message id.
    return trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
}

bool HasSwitched(const TaskBagItem&, const Trama& trama) {
    return Succeeded<IncomingChangeExtraPropObject>(trama) && IsAtHome();
}

const ObjectCatalogItem* Crafted(const Trama& trama) {
    const auto* made = Succeeded<IncomingCraftItem>(trama);
    // Crafting something other than an object does not count for either crafting task.
    if (!made || made->itemType != ItemType::OBJECT) return nullptr;
    const auto* row = GameData::objectCatalog().GetItem(made->idItem);
    // An id without a catalog row is logged, and the null returned leaves the task open.
    if (!row) {
        Qelm_DebugConsole::ErrorLog("TaskControllerCraftItem:OnCraftItem",
                                    "item not found, idItem:" + std::to_string(made->idItem));
    }
    return row;
}
bool HasCrafted(const TaskBagItem&, const Trama& trama) {
    return Crafted(trama);
}
bool HasCraftedItsTag(const TaskBagItem& task, const Trama& trama) {
    const auto* row = Crafted(trama);
    return row && row->HasTag(task.parameterId);
}

// Whether the player got the paint after he was given the task.
template<class Bag>
bool IsNewIn(const Bag& bag, int id, const TaskBagItem& task) {
    const auto item = bag.GetItemById(id);
    // Paint that is not in the bag is not new, nor is paint with the same time stamp as the task.
    return item && item->timeStamp() > task.timeStamp();
}
bool IsNewPaint(const TaskBagItem& task, int id) {
    // The three kinds of paint have bags of their own, so the task's type decides where the id is
    // looked up. Other types give false, which lets IsValidToCompleteTask ask for any task of the
    // table.
    switch (TypeOf(*task.objCat)) {
    case UseNewColor:
        return IsNewIn(GameData::colorBag(), id, task);
    case UseNewPattern:
        return IsNewIn(GameData::textureBag(), id, task);
    case UseNewSticker:
        return IsNewIn(GameData::stickerBag(), id, task);
    default:
        return false;
    }
}
// Paint points to the member that holds the id in the message, such as PartColor::colorId, so one
// function serves colours, patterns and stickers.
template<class T, auto Paint>
bool HasPainted(const TaskBagItem& task, const Trama& trama) {
    const T* told = Succeeded<T>(trama);
    return told && IsAtHome() && IsNewPaint(task, told->*Paint);
}

struct ToldTask {
    TaskType type; // several rows can have the same type
    std::string_view tramaId;
    bool (*isDone)(const TaskBagItem&, const Trama&);
};
// Joins a task type to a message and the check that it must pass. The order of the rows does not
// matter, since any match will do. SaySomething has two rows, so either a chat message or an open
// chat line completes it.
constexpr ToldTask ToldTasks[] = {
    {CraftOfKind, IncomingCraftItem::Id, HasCraftedItsTag},
    {UseNewColor, IncomingChangeColorObject::Id,
     HasPainted<IncomingChangeColorObject, &PartColor::colorId>},
    {UseNewPattern, IncomingChangeTextureObject::Id,
     HasPainted<IncomingChangeTextureObject, &PartTexture::textureId>},
    {UseNewSticker, IncomingChangeStickerObject::Id,
     HasPainted<IncomingChangeStickerObject, &PartSticker::stickerId>},
    {EmojiAtNeighbour, IncomingUserSetEmoji::Id, HasDone<IncomingUserSetEmoji, IsAtNeighbour>},
    {EmojiOutside, IncomingUserSetEmoji::Id, HasDone<IncomingUserSetEmoji, IsInItsArea>},
    {DanceAtNeighbour, IncomingUserPlayAnimation::Id,
     HasDone<IncomingUserPlayAnimation, IsAtNeighbour>},
    {DanceOutside, IncomingUserPlayAnimation::Id, HasDone<IncomingUserPlayAnimation, IsInItsArea>},
    {BuySomething, OutputCatalogBuyItem::Id, HasBought},
    {CraftItem, IncomingCraftItem::Id, HasCrafted},
    {TapItem, IncomingChangeExtraPropObject::Id, HasSwitched},
    {SendEmoji, IncomingUserSetEmoji::Id, HasDone<IncomingUserSetEmoji, IsInRoom>},
    {Dance, IncomingUserPlayAnimation::Id, HasDone<IncomingUserPlayAnimation, IsInRoom>},
    {SaySomething, IncomingUserChatMsg::Id, HasDone<IncomingUserChatMsg, IsInRoom>},
    {SaySomething, IncomingUserOpenChat::Id, HasTyped},
    {GiveHeart, IncomingRoomHeartModify::Id, HasLoved},
};

class TaskControllerTold final : public AbstractTaskController, public IReceiveTrama {
public:
    TaskControllerTold(Task task, Report report)
        : AbstractTaskController(std::move(task), std::move(report)) {
        // Subscribes for each row of the type, so SaySomething listens to two messages.
        for (const ToldTask& each : ToldTasks) {
            if (each.type == taskType()) Qelm_Multiuser::Instance().Suscribe(this, each.tramaId);
        }
    }

    bool IsValidToCompleteTask(int idItem) const override {
        return IsNewPaint(*taskBagItem(), idItem);
    }

    void ReceiveTrama(const Trama& trama) override {
        // The message id is compared before isDone runs, as HasBought relies on it. However many
        // rows match, a message leads to one report.
        const bool isDone = std::ranges::any_of(ToldTasks, [&](const ToldTask& each) {
            return each.type == taskType() && each.tramaId == trama.TramaID() &&
                   each.isDone(*taskBagItem(), trama);
        });
        if (isDone) TaskComplete();
    }
};

// --- Tasks about the objects in the player's home ---

bool HangsOnWall(const TaskBagItem&, const RoomObjectData& object) {
    constexpr int OnWalls = 3; // the principal tag
    // The principal tag stands for a group of tags, and having one of them is enough.
    return std::ranges::any_of(TagUtils::GetTagsFromPpalTag(OnWalls),
                               [&object](int tag) { return object.objCat->HasTag(tag); });
}
bool LiesOnAnother(const TaskBagItem&, const RoomObjectData& object) {
    // Without a room or its matrix, there is no way to tell what lies below, and the answer is
    // false.
    const CurrentRoom* room = CurrentRoom::Instance();
    return room && room->matrix() &&
           room->matrix()->HasObjectAnotherObjectBelow(object.position, *object.objCat, object.flip,
                                                       object.idInstance);
}
bool HasItsTag(const TaskBagItem& task, const RoomObjectData& object) {
    return object.objCat->HasTag(task.parameterId);
}

struct ObjectTask {
    TaskType type;
    // Either operation counts. A task with a single operation names it twice, so no empty value is
    // needed.
    TYPE_OBJECT_OPERATIONS operation, orAlso;
    bool (*isRight)(const TaskBagItem&,
                    const RoomObjectData&) = nullptr; // null: any object will do, even an old one
};
// HangOnWall and PutOnAnother accept a move as well, because an object can be brought to the right
// spot without being added anew.
constexpr ObjectTask ObjectTasks[] = {
    {HangOnWall, ADD, MOVE, HangsOnWall},
    {PutOnAnother, ADD, MOVE, LiesOnAnother},
    {PlaceOfKind, ADD, ADD, HasItsTag},
    {PlaceWindow, ADD, ADD, HasItsTag},
    {PlaceItem, ADD, ADD},
    {MoveItem, MOVE, MOVE},
    {TurnItem, ROTATE, ROTATE},
    {ChangePattern, CHANGE_TEXTURE, CHANGE_TEXTURE},
    {UseSticker, CHANGE_STICKER, CHANGE_STICKER},
    {ChangeColor, CHANGE_COLOR, CHANGE_COLOR},
    {PutAway, REMOVE, REMOVE},
};

class TaskControllerObject final : public AbstractTaskController {
public:
    // The row is looked up without a check for a miss, so the type must be in ObjectTasks.
    // GetFactory makes sure of that before it creates this class.
    TaskControllerObject(Task task, Report report)
        : AbstractTaskController(std::move(task), std::move(report)),
          _kind(*std::ranges::find(ObjectTasks, taskType(), &ObjectTask::type)) {
        ObjectsRoomManager::OnObjectHasChanged += {this, &TaskControllerObject::OnObjectChanged};
    }

    bool IsValidToCompleteTask(const RoomObjectData& object) const override {
        // Only tasks that adding an object can complete say yes. MoveItem or TurnItem say no to
        // every object, while PlaceItem says yes to every one.
        return _kind.operation == ADD && IsRight(object);
    }

private:
    bool IsRight(const RoomObjectData& object) const {
        if (!_kind.isRight) return true;
        // The object must be the player's own and newer than the task, so furniture from before
        // the task does not complete it.
        return IsPlayer(object.userId) && object.timeStamp > taskBagItem()->timeStamp() &&
               _kind.isRight(*taskBagItem(), object);
    }

    void OnObjectChanged(const std::string& idInstance, TYPE_OBJECT_OPERATIONS operation) {
        // The cheap comparison comes first, as this is called for changes of every kind.
        if (operation != _kind.operation && operation != _kind.orAlso) return;
        if (!IsAtHome()) return;
        // The object is looked up only for tasks that have a check. PutAway has none, so it does
        // not depend on finding an object that has just been removed.
        if (_kind.isRight) {
            // IsAtHome has just shown that there is a room, but its object manager can still be
            // null.
            const auto* objects = CurrentRoom::Instance()->objectsRoomManager();
            const auto* object = objects ? objects->GetObject(idInstance) : nullptr;
            if (!object || !IsRight(object->roomObjectData())) return;
        }
        TaskComplete();
    }

    // Refers to a row of the constant table, which outlives every controller.
    const ObjectTask& _kind;
};

// --- Visits ---

struct VisitTask {
    TaskType type;
    bool (*isThere)(const TaskBagItem&);
};
constexpr VisitTask VisitTasks[] = {
    {VisitNeighbour, IsAtNeighbour}, {VisitDisco, IsInDisco}, {VisitLab, IsInLab}};

// Reports a visit only after a moment, so that the player first sees where he is.
class TaskControllerVisit final : public AbstractTaskController {
public:
    TaskControllerVisit(Task task, Report report)
        : AbstractTaskController(std::move(task), std::move(report)) {
        // The first delay. With the second one in Look, a visit is reported after at least 1 + 1.
        engine::CallLater(*this, 1, {this, &TaskControllerVisit::Look});
    }

private:
    void Look() {
        if (!ReadyRoom()) {
            // Tries again at short intervals for as long as the room is loading.
            engine::CallLater(*this, 0.1f, {this, &TaskControllerVisit::Look});
            return;
        }
        const auto& kind = *std::ranges::find(VisitTasks, taskType(), &VisitTask::type);
        // Looks at one ready room only: if it is of another kind, nothing more is scheduled by
        // this controller.
        if (kind.isThere(*taskBagItem()))
            engine::CallLater(*this, 1, {this, &TaskControllerVisit::TaskComplete});
    }
};

// --- Outside ---

// Reports a component found outdoors when the player has seen it fly into his bag.
class TaskControllerGetComponent final : public AbstractTaskController {
public:
    TaskControllerGetComponent(Task task, Report report)
        : AbstractTaskController(std::move(task), std::move(report)) {
        // Listens to the bag and not to a server message, so any way of getting the component
        // counts, provided that the player is outside.
        ItemBag::OnAdd(ItemType::COMPONENT) += {this, &TaskControllerGetComponent::OnAdd};
    }

private:
    void OnAdd(const std::shared_ptr<AbstractBagItem>& item) {
        if (!IsOutside() || item->getObjCat()->idItem != taskBagItem()->parameterId) return;
        // While a report is waiting, further components are absorbed: two that arrive within the
        // delay lead to one report.
        if (std::exchange(_flagReceiveComponent, true)) return;
        engine::CallLater(*this, 2, {this, &TaskControllerGetComponent::HasSeen});
    }

    // Clears the flag first, so that the next component is reported as well: the server may refuse
    // this report.
    void HasSeen() {
        _flagReceiveComponent = false;
        TaskComplete();
    }

    bool _flagReceiveComponent = false;
};

// Reports a minigame when the player has closed its result.
class TaskControllerPlayMinigame final : public AbstractTaskController, public IReceiveTrama {
public:
    TaskControllerPlayMinigame(Task task, Report report)
        : AbstractTaskController(std::move(task), std::move(report)) {
        Qelm_Multiuser::Instance().Suscribe(this, IncomingOnMiniGameComplete::Id);
        // The two events work as a pair: the message notes that a game was completed, and closing
        // the panel reports it.
        UI_MinigamesManager::OnClosePanel += {this, &TaskControllerPlayMinigame::OnClosePanel};
    }

    void ReceiveTrama(const Trama& trama) override {
        const auto* game = Succeeded<IncomingOnMiniGameComplete>(trama);
        if (game && IsOutside())
            _hasPlayed |= taskType() == PlayMinigame || game->idGame == taskBagItem()->parameterId;
    }

private:
    void OnClosePanel() {
        // Resets the flag along with reading it, so that closing the panel again without a new
        // game reports nothing.
        if (std::exchange(_hasPlayed, false)) TaskComplete();
    }

    bool _hasPlayed = false;
};

// Gives every class a creator with the same signature, so that GetFactory can choose among them
// with one expression.
template<class T>
std::unique_ptr<AbstractTaskController> Make(AbstractTaskController::Task task,
                                             AbstractTaskController::Report report) {
    return std::make_unique<T>(std::move(task), std::move(report));
}

} // namespace

std::unique_ptr<AbstractTaskController> AbstractTaskController::GetFactory(Task task,
                                                                           Report report) {
    // Read before the task is moved into the controller below.
    const TaskType type = TypeOf(*task->objCat);
    const auto isIn = [type](const auto& table) {
        return std::ranges::any_of(table, [type](const auto& each) { return each.type == type; });
    };
    const auto isOneOf = [type](std::initializer_list<TaskType> types) {
        return std::ranges::count(types, type) > 0;
    };
    // The first match wins, and no type is in more than one of the tables. A new type that fits a
    // table needs just a row there; otherwise it has to be added to this chain.
    const auto make = isIn(ToldTasks)                      ? Make<TaskControllerTold>
                      : isIn(ObjectTasks)                  ? Make<TaskControllerObject>
                      : isIn(VisitTasks)                   ? Make<TaskControllerVisit>
                      : isOneOf({FindWood, FindComponent}) ? Make<TaskControllerGetComponent>
                      : isOneOf({PlayTheForest, PlayTheWindmill, PlayTheTreeOfLife, PlayMinigame})
                          ? Make<TaskControllerPlayMinigame>
                          : nullptr;
    // Null means that no controller handles this type, so the caller must check the result.
    return make ? make(std::move(task), std::move(report)) : nullptr;
}
