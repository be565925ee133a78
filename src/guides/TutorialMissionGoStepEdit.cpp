/*
 * Runs the guide steps in which the player edits or uses the objects of his room. Make looks up a
 * step's row in a table and builds a step from its panel and its Begin function, which OnStart
 * calls. Begin takes one of three paths: WithSelected works on the selected object or asks for a
 * selection, WithFirst glides to an object within reach, and PlaceFromBag shows a drag out of the
 * bag. The paths share _object, the target of the hand, and _tab, the bag's tab that must stay
 * open. If a path finds nothing to work with, Refuse explains why and ends the guide.
 */
#include "guides/TutorialMissionGoStepEdit.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "data/GameData.h"
#include "data/bags/BagTramas.h"
#include "data/bags/ObjectsBag.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"
#include "guides/RoomAim.h"
#include "guides/RoomPanels.h"
#include "guides/UI_RoomServices.h"
#include "protocol/room/ObjectEdits.h"
#include "rooms/bag/UI_AbstractBagManager.h"
#include "rooms/edit/InputBuildManager.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "tutorials/TutorialMissionGoManager.h"

#include <algorithm>
#include <map>

using StepEdit = TutorialMissionGoStepEdit;
using engine::Vec2;
using engine::Vec3;

static constexpr std::string_view NoItems = "tutorialGo.errorMsg.noItemsInRooms";
static constexpr std::string_view NoItemsForStickers =
    "tutorialGo.errorMsg.noItemsWithStickersInRooms";

// Returns null for a step that has no row here. The table is built once, but the rows ask for the
// room's objects only when a step begins, so each start sees the room as it is then.
std::unique_ptr<TutorialMissionGoAbstractStep> StepEdit::Make(TutorialMissionStepsId step) {
    using enum TutorialMissionStepsId;
    constexpr auto BAG = UI_ElementType::BAG;
    struct Row {
        UI_ElementType ownPanel;
        Begin begin;
    };
    const auto surfaces = [](std::vector<ObjectTypes> types) {
        return room().objectsRoomManager()->GetListOfObjectsByType(types, false);
    };
    // Static, because the rows' lambdas become plain function pointers and therefore can't capture
    // anything.
    static const auto floors = [surfaces] { return surfaces({ObjectTypes::FLOOR}); };
    static const auto floorsAndWalls = [surfaces] {
        return surfaces({ObjectTypes::FLOOR, ObjectTypes::WALL});
    };
    static const std::map<TutorialMissionStepsId, Row> rows = {
        {CHANGE_COLOR,
         {BAG,
          [](StepEdit& s) {
              // StayInTab must come first, since WithSelected reads the _tab that it sets.
              s.StayInTab(ItemType::COLOR);
              s.WithSelected(OnFloor(), NoItems, &StepEdit::ChangeColor);
          }}},
        {CHANGE_TEXTURE,
         {BAG,
          [](StepEdit& s) {
              s.StayInTab(ItemType::TEXTURE);
              s.WithSelected(floorsAndWalls(), NoItems, &StepEdit::ChangeTexture);
          }}},
        {CHANGE_STICKER,
         {BAG,
          [](StepEdit& s) {
              s.StayInTab(ItemType::STICKER);
              // Set before WithSelected, which may refuse at once and then shows its message at
              // this anchor.
              s._refusesAt = Presenter::Anchor::UPPER_RIGHT;
              s.WithSelected(UI_RoomServices::ObjectsForStickers(), NoItemsForStickers,
                             &StepEdit::ChangeSticker);
          }}},
        {ROTATE_ITEM,
         {BAG,
          [](StepEdit& s) {
              s.StayInTab(ItemType::OBJECT);
              s.WithSelected(Loose(), NoItems, &StepEdit::Turn);
          }}},
        {SELECT_ITEM_IN_ROOM,
         {BAG, [](StepEdit& s) { s.WithSelected(OnFloor(), NoItems, &StepEdit::Complete); }}},
        {SELECT_FLOOR,
         {BAG, [](StepEdit& s) { s.WithSelected(floors(), NoItems, &StepEdit::Complete); }}},
        {SELECT_STICKER_ITEM_IN_ROOM,
         {BAG,
          [](StepEdit& s) {
              s.WithSelected(UI_RoomServices::ObjectsForStickers(), NoItemsForStickers,
                             &StepEdit::Complete);
          }}},
        // Runs only when no object takes a sticker.
        {CHECK_STICKER_ITEM_IN_ROOM,
         {UI_ElementType::NONE, [](StepEdit& s) { s.Refuse(NoItemsForStickers); }}},

        {MOVE_ITEM,
         {BAG, [](StepEdit& s) { s.WithFirst(Loose(), NoItems, &StepEdit::MoveObject); }}},
        {REMOVE_ITEM,
         {BAG,
          [](StepEdit& s) {
              s.StayInTab(ItemType::OBJECT);
              // Tells OnRemoved that the removal of the object is the goal here and not a
              // disturbance.
              s._isRemoving = true;
              s.WithFirst(Loose(), NoItems, &StepEdit::RemoveObject);
          }}},
        {INTERACT_WITH_ITEM,
         {UI_ElementType::AVATAR_PANEL,
          [](StepEdit& s) {
              s._refusesAt = Presenter::Anchor::UPPER_RIGHT;
              s.WithFirst(room().objectsRoomManager()->GetListOfInteractiveObjects(),
                          "tutorialGo.errorMsg.noInteractiveItemItemInRoom",
                          &StepEdit::PointAtObject);
          }}},

        {DRAG_ITEM_FROM_BAG,
         {BAG,
          [](StepEdit& s) {
              // The step completes on this message; the hand itself only shows the drag.
              Qelm_Multiuser::Instance().Suscribe("RemoveItemFromBag", {&s, &StepEdit::OnDone});
              s.PlaceFromBag();
          }}},
        {DRAG_ONE_ITEM, {BAG, [](StepEdit& s) { s.PlaceFromBag(); }}},
        {DRAG_ONE_ITEM_IF_NO_STICKER,
         {BAG,
          [](StepEdit& s) {
              // An added object restarts the step instead of completing it, so the hand goes on to
              // the next drag.
              Qelm_Multiuser::Instance().Suscribe(IncomingAddObject::Id, {&s, &StepEdit::OnAdded});
              s.PlaceFromBag();
          }}},
    };
    const auto row = rows.find(step);
    if (row == rows.end()) return nullptr;
    // The constructor is private, so std::make_unique couldn't call it.
    return std::unique_ptr<StepEdit>(new StepEdit(row->second.ownPanel, row->second.begin));
}

void StepEdit::OnStart() {
    // Every step listens for removals, because the object that the hand points at can disappear
    // during any of them. Subscribes before _begin, which may already end the step.
    Qelm_Multiuser::Instance().Suscribe(IncomingRemoveObject::Id, {this, &StepEdit::OnRemoved});
    _begin(*this);
}

StepEdit::Objects StepEdit::OnFloor() {
    const auto& types = ObjectCatalogItem::ObjectTypesOnFloor;
    return room().objectsRoomManager()->GetListOfObjectsByType({types.begin(), types.end()}, false);
}

StepEdit::Objects StepEdit::Loose() {
    Objects objects = OnFloor();
    std::erase_if(objects, [](const ObjectRoomController* each) {
        return room().GetInputBuildManager()->CarriesAnother(*each);
    });
    return objects;
}

// Runs the guide for placing an item and, only if that one is completed, the given guide again.
// With any other result the chain stops there.
static void PlaceFirst(TutotialMissionGoId guide) {
    using Guides = TutorialMissionGoManager;
    Guides::RunTutorialGo(TutotialMissionGoId::PLACE_ITEM,
                          {CurrentRoom::Instance(), [guide](TutotialMissionGoId, StepResult end) {
                               if (end == StepResult::STEP_COMPLETED) Guides::RunTutorialGo(guide);
                           }});
}

// Shows a message and ends the guide. If the bag has objects, the player is then led to place one,
// and after that through this guide again.
void StepEdit::Refuse(std::string_view key) {
    Presenter::Answered answered;
    if (GameData::objectBag().GetAmountItems() > 0) {
        // Read now, because Fail ends the guide below while the player's answer comes later.
        const auto guide = TutorialMissionGoManager::GetTutorialMissionGoId();
        answered = {&room(), [guide](UI_MsgPanelManager::BUTTON_RESULT) { PlaceFirst(guide); }};
    }
    Presenter::Note(key, std::move(answered), _refusesAt);
    Fail();
}

// Scrolls the list back to its start. If the player leaves the tab, the step starts over.
void StepEdit::StayInTab(ItemType tab) {
    UI_AbstractBagManager& list = *RoomPanels::bag().GetBag(tab);
    list.ResetPosition();
    list.ShowObjects();
    OpenAllBagTabs();
    _tab = static_cast<int>(tab);
    RoomPanels::bag().GetTabManager().OnTabSelected += {this, &StepEdit::OnTab};
}
void StepEdit::OnTab(int tab) {
    // Selecting the current tab once more changes nothing.
    if (tab != _tab) Retry();
}

void StepEdit::CloseBagAtEnd() {
    // Bound to the end of the guide, not of the step, so that the bag stays open for the steps
    // that follow.
    AtEndOfGuide([bag = engine::Ref(&RoomPanels::bag())] {
        if (bag && bag->isOpen()) bag->Close();
    });
}

// --- With a selected object ---

void StepEdit::WithSelected(const Objects& objects, std::string_view keyForNone,
                            void (StepEdit::*then)()) {
    CloseBagAtEnd();
    ObjectRoomController* selected = room().selectedObject()->GetObjectSelected();
    // In the colour tab whatever is selected will do, even an object that isn't in the list. In
    // the other tabs, and with _tab at -1, the selected object must be one of `objects`.
    const bool anyWillDo = _tab == static_cast<int>(ItemType::COLOR);
    if (selected && (anyWillDo || std::ranges::count(objects, selected) > 0)) {
        _object = selected;
        return (this->*then)();
    }
    // Keeps ids instead of pointers, since the selection may come much later, when some of these
    // objects no longer exist.
    for (const ObjectRoomController* object : objects) {
        _idInstances.push_back(object->roomObjectData().idInstance);
    }
    // Set before the subscription and the glide, because both callbacks take a non-null
    // _whenSelected to mean that the selection is still awaited.
    _whenSelected = then;
    SelectedObjectManager::OnObjectSelected += {this, &StepEdit::OnObjectSelected};
    // Puts a suggested object into _object for the hand; OnObjectSelected replaces it with the one
    // that the player really selects.
    WithFirst(objects, keyForNone, &StepEdit::PointAtUnselected);
}

// Does nothing if the player selected an object while the view was still moving.
void StepEdit::PointAtUnselected() {
    if (_whenSelected) PointAtObject();
}

void StepEdit::OnObjectSelected(ObjectRoomController& object) {
    // Only the first fitting selection counts. _whenSelected is cleared before the continuation
    // runs, so later selections end here and a glide that is still under way no longer sets the
    // hand on the suggested object.
    if (!_whenSelected ||
        std::ranges::count(_idInstances, object.roomObjectData().idInstance) == 0) {
        return;
    }
    _object = &object;
    (this->*std::exchange(_whenSelected, nullptr))();
}

// Points at the card with the index `card`, or at the next one whose paint isn't `worn`. In a
// shorter list, points at the last card.
void StepEdit::PaintSelected(ItemType paint, int card, int worn) {
    PointAt([paint, card, worn]() -> Way {
        // Counts down afresh on each call. With card = 2, the cards 0 and 1 are passed while
        // `before` goes from 2 to 0, and card 2 is taken. If card 2 is the worn one, the search
        // goes on to card 3. With only two cards nothing matches and `last` is card 1; with an
        // empty list it stays null.
        int before = card;
        engine::SceneObject* last = nullptr;
        FindCard(*RoomPanels::bag().GetBag(paint), [&](const UI_BagCardController& each) {
            last = &each.object();
            return before-- <= 0 && each.itemData()->getObjCat()->idItem != worn;
        });
        return {{last}, {}};
    });
}

// While the player paints, he can't select another object, nor drop this one into the bag.
void StepEdit::HoldSelection() {
    room().selectedObject()->flagSelectObjectActive = false;
    room().GetInputBuildManager()->flagRemoveObject = false;
    // The room's managers may be gone when the step ends, hence the Refs and the checks.
    AtEnd([selection = engine::Ref(room().selectedObject()),
           input = engine::Ref(room().GetInputBuildManager())] {
        if (selection) selection->flagSelectObjectActive = true;
        if (input) input->flagRemoveObject = true;
    });
}

// Points at a texture that the object doesn't have yet.
void StepEdit::ChangeTexture() {
    HoldSelection();
    const RoomObjectData& data = _object->roomObjectData();
    // Looks for the first part of the object that allows a texture and has one. If part 0 allows
    // none and part 1 wears texture 12, worn becomes 12, and the hand skips that card. If no part
    // qualifies, worn stays -1. Relies on materialInstance having an entry for each entry of
    // materialStruct.
    int worn = -1;
    for (std::size_t i = 0; i < data.objCat->materialStruct.size() && worn < 0; ++i) {
        const auto* surface =
            GameData::surfaceManager().GetSurfaceItem(data.objCat->materialStruct[i].surfaceType);
        if (surface && surface->allowTexture) worn = data.materialInstance[i].txtId;
    }
    PaintSelected(ItemType::TEXTURE, 2, worn);
}

void StepEdit::ChangeSticker() {
    HoldSelection();
    // Passes no worn sticker, so the hand goes to card 3 whatever the object already wears.
    PaintSelected(ItemType::STICKER, 3);
}

void StepEdit::Turn() {
    PointAt([this]() -> Way {
        // Compared on every call, so the step starts over as soon as the player selects another
        // object or none. Nothing here completes the step.
        if (room().selectedObject()->GetObjectSelected() != _object) Retry();
        return {{&references().iconRotate->object()}, {}};
    });
}

// --- With the first object that a finger can reach ---

void StepEdit::WithFirst(const Objects& objects, std::string_view keyForNone,
                         void (StepEdit::*then)()) {
    // Past this line the list has at least one element, which front() below needs.
    if (objects.empty()) return Refuse(keyForNone);
    // If no object is within reach, takes the first of the list; the view glides to it all the
    // same.
    const auto seen = std::ranges::find_if(
        objects, [](ObjectRoomController* each) { return RoomAim::CanReach(*each); });
    _object = seen == objects.end() ? objects.front() : *seen;
    Hold(room().HoldCamera());
    // The position of floors and walls is a corner of the room: looks at their middle instead.
    const engine::SceneObject& object = _object->object();
    // An object that can't be removed is taken to be a floor or a wall.
    const bool isSurface = !_object->roomObjectData().objCat->isRemovable;
    const Vec3 place = isSurface ? engine::BoundsBelow(object).Center() : object.position();
    // Aims one unit lower than the place: for (3, 1, 2) the view goes to (3, 0, 2). `then` runs
    // only after the glide, so the hand isn't set on a moving view.
    room().AlignCameraToPosition(place - Vec3(0, 1, 0), {this, then});
}

void StepEdit::PointAtObject() {
    // Captures the Ref by value and tests it on each call, since the object can vanish while the
    // hand points at it.
    PointAt([object = _object]() -> Way {
        return {object ? RoomAim::At(*object) : UI_TutorialHand::Place(), {}};
    });
}

void StepEdit::MoveObject() {
    CloseBagAtEnd();
    Qelm_Multiuser::Instance().Suscribe(IncomingMoveObject::Id, {this, &StepEdit::OnMoved});
    PointAt([object = _object]() -> Way {
        if (!object) return {};
        const auto from = RoomAim::At(*object);
        // Searched anew on each call, so the end of the drag moves elsewhere if the spot gets
        // occupied.
        auto to = RoomAim::RoomFor(object->roomObjectData());
        // Shifts the end of the drag by as much as its start. If the hand holds the object 0.5
        // above its origin, it also ends 0.5 above the free spot, and the movement shown matches
        // that of the object.
        to.offset += from.offset;
        return {from, to};
    });
}

void StepEdit::RemoveObject() {
    CloseBagAtEnd();
    InputBuildManager& input = *room().GetInputBuildManager();
    // Both settings belong to the room's shared input, so they must be put back at the end, or
    // they would still apply to normal editing after the guide.
    input.forceMoveIdInstance = _object->roomObjectData().idInstance;
    input.flagMoveObjectOnRelease = false;
    AtEnd([input = engine::Ref(&input)] {
        if (!input) return;
        input->forceMoveIdInstance.clear();
        input->flagMoveObjectOnRelease = true;
    });
    PointAt([object = _object]() -> Way {
        if (!object) return {};
        return {RoomAim::At(*object), {&RoomPanels::bag().GetBag(ItemType::OBJECT)->object()}};
    });
}

void StepEdit::OnRemoved(const Qelm_AbstractIncomingTrama& trama) {
    const auto* removed = trama.As<IncomingRemoveObject>();
    // Removals of other objects don't concern the step. Neither do those that arrive before an
    // object has been chosen.
    if (!removed || !_object || removed->idInstance != _object->roomObjectData().idInstance) return;
    // A removing step is done with this message, whatever its state. In the other steps only a
    // successful removal matters, because then the target is gone and a new one must be found.
    if (_isRemoving) {
        Complete();
    } else if (removed->state() == Qelm_TramaResult::OPERATION_SUCCEED) {
        Retry();
    }
}

// --- Out of the bag ---

void StepEdit::PlaceFromBag() {
    StayInTab(ItemType::OBJECT);
    if (!RoomPanels::bag().GetBag(ItemType::OBJECT)->HasElements())
        return Refuse("tutorialGo.errorMsg.noItemsInBag");
    PointAt([this] {
        // Ten calls take a second. Fails only after that, since the view may still be moving.
        constexpr int OneSecond = 10;
        Way way = OutOfBag();
        // A single call that finds a card sets the count back to 0. Without one, the count reaches
        // 10 at the tenth call in a row, which is still accepted, and the eleventh fails the step.
        _timesFull = way.from.object ? 0 : _timesFull + 1;
        if (_timesFull > OneSecond) Fail();
        return way;
    });
}

// Shows a drag from the first card whose object fits somewhere in the room. The drag ends below
// that spot, since the dragged object floats above the finger.
StepEdit::Way StepEdit::OutOfBag() {
    RoomAim::Place to;
    // Besides answering, this stores the spot in `to`. The search ends at the first card that
    // fits, so `to` then belongs to the card returned.
    const auto hasRoom = [&](const UI_BagCardController& card) {
        // The cast relies on the OBJECT tab holding nothing but ObjectBagItem entries.
        const auto& item = static_cast<const ObjectBagItem&>(*card.itemData());
        to = RoomAim::RoomFor(RoomObjectData::OfNewObject(*item.objCat, item.materialInstance),
                              card.GetComponent<engine::RectTransform>()->ScreenRect().Center());
        return bool(to.object);
    };
    engine::SceneObject* card = FindCard(*RoomPanels::bag().GetBag(ItemType::OBJECT), hasRoom);
    // PlaceFromBag counts this empty way as a failed attempt.
    if (!card) return {};
    to.way = Vec2(0, -InputBuildManager::BagGhostAboveFinger);
    return {{card}, to};
}
