/*
 * Fills the bag's object list and turns a press on a card into a drag of its object into the room.
 * GetListElements builds the list and leaves out what is in the room or on its way there. A press
 * stores the object in _held and the finger in _finger; from then on OnUpdate runs PullOut in each
 * frame, until the press is dropped or handed to the room's InputBuildManager. Server messages and
 * new card limits only cause the list to be built anew.
 */
#include "rooms/bag/UI_BagObjectManager.h"

#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/bags/ObjectsBag.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "protocol/room/ObjectEdits.h"
#include "rooms/edit/InputBuildManager.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

ENGINE_COMPONENT(UI_BagObjectManager);

void UI_BagObjectManager::Fields(engine::FieldList& f) {
    UI_AbstractBagManager::Fields(f);
    f("_toleranceToDeselectOutsideObjectByDragging", _toleranceToDeselectOutsideObjectByDragging);
}

void UI_BagObjectManager::OnCreated() {
    UI_AbstractBagManager::OnCreated();
    auto& server = Qelm_Multiuser::Instance();
    // The sending of an add counts too, not just the answer, because IsInRoom already hides an
    // object whose add is pending.
    server.SuscribeSendTrama(this, OutputAddObject::Id);
    server.Suscribe(this, {IncomingAddObject::Id, IncomingRemoveObject::Id});
}

// Refreshes the row at once: a card that is pressed in the next frame would delay the refresh.
void UI_BagObjectManager::SendTramaCallback(const Qelm_AbstractTrama&) {
    ListAnew();
    ListIfStale();
}

void UI_BagObjectManager::OnClose() {
    UI_AbstractBagManager::OnClose();
    _held = nullptr;
}

// --- What is shown ---

void UI_BagObjectManager::ControlEnableCard(std::optional<std::vector<int>> idItems) {
    _listEnableCardsIdItems = std::move(idItems);
    ListAnew();
}

void UI_BagObjectManager::ControlEnableCardByIdInstance(
    std::optional<std::vector<std::string>> idInstances) {
    _listEnableCardsIdInstance = std::move(idInstances);
    ListAnew();
}

bool UI_BagObjectManager::IsUsable(const ObjectBagItem& item) const {
    // nullopt lets every id through, but an empty list lets none through. Both lists must agree,
    // and outside the player's own room no card is usable.
    const auto allows = [](const auto& list, const auto& id) {
        return !list || std::ranges::find(*list, id) != list->end();
    };
    const CurrentRoom* room = CurrentRoom::Instance();
    return room && room->IsMyRoom() && allows(_listEnableCardsIdItems, item.objCat->idItem) &&
           allows(_listEnableCardsIdInstance, item.idInstance());
}

// Asks the room, because the bag itself changes a little before or after it.
static bool IsInRoom(const ObjectBagItem& item) {
    const CurrentRoom* room = CurrentRoom::Instance();
    if (!room || !room->objectsRoomManager()) return false;
    const PendingEdit* edit = room->GetInputBuildManager()->pendingEdits().Find(item.idInstance());
    // Only a pending add counts here. With another kind of pending edit, the room's own list of
    // objects decides.
    const bool isOnItsWay = edit && edit->command == OutputAddObject::Id;
    return isOnItsWay || room->objectsRoomManager()->GetObject(item.idInstance());
}

BagItems UI_BagObjectManager::GetListElements() {
    ObjectsBag& bag = GameData::objectBag();
    BagItems shown;
    for (const auto& item : bag.GetListOfObjects()) {
        if (!HasSelectedTag(item->objCat->tags) || IsInRoom(*item)) continue;
        // Written to the bag's shared item, where OnClickCard reads it on a press.
        item->enable = IsUsable(*item);
        shown.push_back(item);
    }
    // Brings the listed items to the front in their listed order and keeps the order of the rest.
    // With A B C D shown and D B listed, the first rotation gives D A B C, the second D B A C. The
    // search starts at front, so an item that is filtered out or listed twice is skipped.
    auto front = shown.begin();
    for (const auto& item : bag.listItemsToPutFirst) {
        const auto found = std::find(front, shown.end(), item);
        if (found == shown.end()) continue;
        std::rotate(front, found, found + 1);
        ++front;
    }
    return shown;
}

// --- Out of the bag ---

void UI_BagObjectManager::OnClickCard(Card::EventType event, const BagItem& item, Card& card) {
    UI_AbstractBagManager::OnClickCard(event, item, card);
    const auto object = std::static_pointer_cast<ObjectBagItem>(item);
    // Asks IsInRoom again, since the card may still be on screen after its object went into the
    // room. Any event other than MouseDown clears _held.
    const bool isHeld = event == Card::EventType::MouseDown && item->enable && !IsInRoom(*object);
    _held = isHeld ? object : nullptr;
    _finger = world().System<engine::Input>().finger();
}

void UI_BagObjectManager::OnUpdate() {
    UI_AbstractBagManager::OnUpdate();
    if (_held) PullOut();
}

void UI_BagObjectManager::PullOut() {
    const engine::Touch* finger = world().System<engine::Input>().Find(_finger);
    const bool isDown = finger && finger->phase < engine::Touch::Phase::Ended;
    const float scale = _content->GetComponentInParents<engine::Canvas>()->scaleFactor();
    // Divided by the canvas scale to be comparable with _widthCard: at tolerance 1.5 and a card
    // width of 100, the press is dropped beyond 150 units, which is 300 at scale 2.
    const float strayed = std::abs(_dragBagManager->GetDelta()) / scale;
    if (!isDown || strayed > _widthCard * _toleranceToDeselectOutsideObjectByDragging) {
        _held = nullptr;
        return;
    }
    const auto& window = *_dragBagManager->GetComponent<engine::RectTransform>();
    if (finger->position.y < window.ScreenRect().max.y) return;
    // While the object's model is loading, tries again in every frame.
    const auto* model = Qelm_Loader::Instance().GetItem(_held->objCat->namePrefab);
    if (!model || !model->hasSucceeded()) return;
    // Empties _held before the hand-over, so the next frame can't pull the same object out again,
    // while item keeps it alive for the call below.
    const auto item = std::exchange(_held, nullptr);
    _dragBagManager->LetGo();
    CurrentRoom::Instance()->GetInputBuildManager()->StartDraggingBagObject(*item, scale, *finger);
}
