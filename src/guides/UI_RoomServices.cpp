/*
 * Tells which guide steps are already done in the current room, and makes the objects that carry
 * out the others. IsDone stores nothing: through the helpers it reads the state of the room, its
 * panels and the heart button at the moment of the call. MakeStep builds some steps directly and
 * passes the remaining ids to the Make functions of three step classes. The conditions in IsDone
 * have to match what the steps bring about, since both describe the same goal.
 */
#include "guides/UI_RoomServices.h"

#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "engine/ui/Button.h"
#include "guides/RoomPanels.h"
#include "guides/TutorialMissionGoStepAct.h"
#include "guides/TutorialMissionGoStepClickStarMinigame.h"
#include "guides/TutorialMissionGoStepCollect.h"
#include "guides/TutorialMissionGoStepEdit.h"
#include "guides/TutorialMissionGoStepLeaveRoom.h"
#include "guides/TutorialMissionGoStepOpen.h"
#include "guides/TutorialMissionGoStepRunFirstTask.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/hud/UI_ButtonHeart.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "social/UI_AvatarAnimationManager.h"

#include <algorithm>

ENGINE_COMPONENT(UI_RoomServices);

namespace {

// Needs a current room: the instance is used without a check, and nearly everything below goes
// through here.
CurrentRoom& Room() {
    return *CurrentRoom::Instance();
}

// Looked up anew on each call, so no reference to the button of an earlier room is kept.
const UI_ButtonHeart& Heart() {
    return *Room().GetRoomUIReferences()->iconHeart->GetComponent<UI_ButtonHeart>();
}

bool IsOpen(UI_ElementType panel) {
    return UI_SystemManager::Instance().IsElementOpen(panel);
}
// An open bag counts only in the player's own room. IsBagAt and Selected build on this, so in
// other rooms they give false and null.
bool IsBagOpen() {
    return Room().IsMyRoom() && IsOpen(UI_ElementType::BAG);
}
// The tab is asked for only once the bag is known to be open.
bool IsBagAt(ItemType tab) {
    return IsBagOpen() && RoomPanels::bag().GetTabManager().GetCurrentIndex() == int(tab);
}
bool IsStoreAt(ItemType tab) {
    return IsOpen(UI_ElementType::CATALOG) &&
           RoomPanels::store().GetTabManager().GetCurrentIndex() == int(tab);
}
// True if the store is open on another tab than this one; a closed store gives false. With the
// store on COLOR, for example, OPEN_CATALOG_STEP2 and OPEN_CATALOG_STEP3 are done, as STICKER and
// TEXTURE have been left, but OPEN_CATALOG_STEP4 is not.
bool HasStoreLeft(ItemType tab) {
    return IsOpen(UI_ElementType::CATALOG) && !IsStoreAt(tab);
}

// Null if the bag is closed, the room is not the player's or no object is selected, so callers
// must test the result before using it.
const ObjectCatalogItem* Selected() {
    const ObjectRoomController* object =
        IsBagOpen() ? Room().selectedObject()->GetObjectSelected() : nullptr;
    return object ? object->roomObjectData().objCat : nullptr;
}

} // namespace

UI_CommonReferences* UI_RoomServices::commonReferences() const {
    return Room().GetRoomUIReferences();
}

// Asks only for objects of the types that stand on the floor. IsDone merely checks whether the
// list is empty.
std::vector<ObjectRoomController*> UI_RoomServices::ObjectsForStickers() {
    const auto& types = ObjectCatalogItem::ObjectTypesOnFloor;
    return Room().objectsRoomManager()->GetListOfObjectsWithStickers({types.begin(), types.end()},
                                                                     true);
}

// An answer holds only for the moment: OPEN_BAG is done while the bag is open and no longer done
// once the player closes it.
bool UI_RoomServices::IsDone(TutorialMissionStepsId step) const {
    using enum TutorialMissionStepsId;
    using Panel = UI_ElementType;
    switch (step) {
    case GO_HOME:
        return Room().IsMyRoom();
    case GO_NEIGHBOUR:
        // A room that has the player's heart already is no use to the guide. A status that is
        // still LOADING passes this test; StepOpen::LoveRoom waits for the real one and starts
        // over if the heart turns out to be there.
        return (Room().IsNeighBour() || CurrentRoom::IsPublicRoom()) &&
               Heart().GetHeartStatus() != UI_ButtonHeart::HEART_STATUS::HAS_MY_HEART;
    case GO_TO_FOREST:
        return CurrentRoom::IsForest();
    case GO_TO_PARK:
        return CurrentRoom::IsPark();
    case GO_TO_ANY_ROOM:
        // This class works inside a room, so the player is in one already.
        return true;

    case OPEN_BAG:
        return IsBagOpen();
    case SET_BAG_TAB_OBJECT:
        return IsBagAt(ItemType::OBJECT);
    case SET_BAG_TAB_COMPONENTS:
        return IsBagAt(ItemType::COMPONENT);
    case SET_BAG_TAB_STICKERS:
        return IsBagAt(ItemType::STICKER);
    case SET_BAG_TAB_TEXTURES:
        return IsBagAt(ItemType::TEXTURE);
    case SET_BAG_TAB_COLORS:
        return IsBagAt(ItemType::COLOR);

    case OPEN_CATALOG:
    case OPEN_CATALOG_STEP1:
        // Asks for no particular tab. If the store is already open on OBJECT, this step and the
        // three after it are all done, since the furniture is what they lead to.
        return IsOpen(Panel::CATALOG);
    case OPEN_CATALOG_STEP2:
        return HasStoreLeft(ItemType::STICKER);
    case OPEN_CATALOG_STEP3:
        return HasStoreLeft(ItemType::TEXTURE);
    case OPEN_CATALOG_STEP4:
        return HasStoreLeft(ItemType::COLOR);
    case SET_CATALOG_TAB_OBJECT:
        return IsStoreAt(ItemType::OBJECT);
    case SET_CATALOG_TAB_WORKSHOP:
        return IsStoreAt(ItemType::COMPONENT);
    case SET_CATALOG_TAB_STICKERS:
        return IsStoreAt(ItemType::STICKER);
    case SET_CATALOG_TAB_TEXTURES:
        return IsStoreAt(ItemType::TEXTURE);
    case SET_CATALOG_TAB_COLORS:
        return IsStoreAt(ItemType::COLOR);
    case ENABLE_TAB_OBJECT_CATALOG:
        // An open store is not enough: OBJECT must be the only enabled tab, which is the state
        // that StepOpen::LockStoreToObjects leaves behind.
        return IsOpen(Panel::CATALOG) &&
               RoomPanels::store().GetTabManager().IsOnlyThisTabEnable(int(ItemType::OBJECT));
    case CLOSE_CATALOG:
        return !IsOpen(Panel::CATALOG);
    case OPEN_CRAFT_PANEL:
        return IsOpen(Panel::CATALOG_WORKSHOP);

    case SELECT_ITEM_IN_ROOM:
        // The pointer is tested first in these three cases, because Selected() may be null.
        return Selected() && Selected()->isRemovable;
    case SELECT_FLOOR:
        return Selected() && Selected()->IsFloor();
    case SELECT_STICKER_ITEM_IN_ROOM:
        return Selected() && Selected()->isRemovable && Selected()->AllowStickers();
    case CHECK_STICKER_ITEM_IN_ROOM:
    case DRAG_ONE_ITEM_IF_NO_STICKER:
        // Once the room has such an object, the player need not drag another one in.
        return !ObjectsForStickers().empty();
    case SET_BAG_TAB_OBJECT_IF_NO_STICKER:
        // Done in either of two ways: a suitable object exists, so the tab isn't needed, or the
        // tab is already open. With no such object and the bag on STICKER, the step is still to be
        // done.
        return !ObjectsForStickers().empty() || IsBagAt(ItemType::OBJECT);

    case OPEN_EMOJI:
        return RoomPanels::actionBar().GetEmojisManager()->IsOpen();
    case OPEN_ANIMATIONS:
        return RoomPanels::actionBar().GetAnimationManager()->IsOpen();
    case OPEN_CHAT:
        return RoomPanels::actionBar().GetChatManager()->IsOpen();
    case OPEN_HEART_PANEL:
        return Heart().IsPopUpOpen();
    case OPEN_TASK_ONBOARDING_PANEL:
        return IsOpen(Panel::TASK_ONBOARDING_PANEL);
    case OPEN_TASK_TUTORIAL_MISSIONS:
        return IsOpen(Panel::TUTORIAL_MISSIONS);
    default:
        return false; // other steps are done anew each time
    }
}

std::unique_ptr<TutorialMissionGoAbstractStep>
UI_RoomServices::MakeStep(TutorialMissionStepsId step) {
    using enum TutorialMissionStepsId;
    using LeaveRoom = TutorialMissionGoStepLeaveRoom;
    switch (step) {
    case GO_HOME:
    case GO_NEIGHBOUR:
    case GO_TO_FOREST:
    case GO_TO_PARK:
        return std::make_unique<LeaveRoom>(nullptr);
    // Unlike the four ids above, GO_TO_DISCO and GO_TO_LAB have no case in IsDone, which therefore
    // gives false for them even in such a room. The step gets the test for the room instead.
    case GO_TO_DISCO:
        return std::make_unique<LeaveRoom>(&CurrentRoom::IsDiscoRoom);
    case GO_TO_LAB:
        return std::make_unique<LeaveRoom>(&CurrentRoom::IsLabRoom);
    case COLLECT_WOOD:
    case COLLECT_RIVER:
    case COLLECT_BIRD:
        return std::make_unique<TutorialMissionGoStepCollect>(step);
    case CLICK_STAR_MINIGAME:
        return std::make_unique<TutorialMissionGoStepClickStarMinigame>();
    case RUN_FIRST_TUTORIAL_MISSIONS_TASK:
    case COLLECT_FIRST_TUTORIAL_MISSIONS_TASK:
        return std::make_unique<TutorialMissionGoStepRunFirstTask>(
            UI_ElementType::TUTORIAL_MISSIONS);
    // Running and collecting share one class, which looks at the card itself and picks the collect
    // button if that is active, otherwise the go button.
    case RUN_FIRST_ONBOARDING_TASK:
    case COLLECT_FIRST_ONBOARDING_TASK:
        return std::make_unique<TutorialMissionGoStepRunFirstTask>(
            UI_ElementType::TASK_ONBOARDING_PANEL);
    default:
        break;
    }
    // The first factory that returns a step wins, so an id known to two of them would go to the
    // earlier one. Null means that the factory doesn't know the id.
    for (const auto make : {&TutorialMissionGoStepOpen::Make, &TutorialMissionGoStepEdit::Make,
                            &TutorialMissionGoStepAct::Make}) {
        if (auto made = make(step)) return made;
    }
    return nullptr;
}
