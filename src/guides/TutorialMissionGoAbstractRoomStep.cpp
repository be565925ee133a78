/*
 * Does what steps in a room have in common: it waits for the room, watches panels and moves the
 * hand. Start polls until the room is ready, then subscribes, registers the cleanup and calls the
 * derived OnStart last. From then on the step aims the hand through PointAt, either once or with a
 * function that Follow calls repeatedly. That function also serves as the sign that the loop is
 * running: clearing it ends the loop.
 */
#include "guides/TutorialMissionGoAbstractRoomStep.h"

#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "engine/core/Tween.h"
#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"
#include "guides/RoomPanels.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "tutorials/UI_GenericServices.h"

using enum UI_ElementType;

// Needs a current room: the instance is dereferenced without a check.
CurrentRoom& TutorialMissionGoAbstractRoomStep::room() {
    return *CurrentRoom::Instance();
}
UI_RoomReferences& TutorialMissionGoAbstractRoomStep::references() {
    return *room().GetRoomUIReferences();
}

void TutorialMissionGoAbstractRoomStep::Start() {
    using Self = TutorialMissionGoAbstractRoomStep;
    using Panel = Qelm_UI_AbstractElement;
    // Nothing has been set up before this return, so the repeated calls don't subscribe twice.
    if (!room().isReady) {
        engine::CallLater(*this, 0.1f, {this, &Self::Start});
        return;
    }
    if (_ownPanel == AVATAR_PANEL) {
        UI_SystemManager::Instance().Close(BAG);
        UI_SystemManager::Instance().Close(CATALOG);
    }
    if (_ownPanel != NONE) {
        // AVATAR_PANEL and MSG_PANEL aren't listed, so a step that owns one of them gets no Retry
        // from here when it closes.
        for (const UI_ElementType panel :
             {BAG, CATALOG, CATALOG_WORKSHOP, BANK_PANEL, ENERGY_PANEL, TASK_ONBOARDING_PANEL,
              TUTORIAL_MISSIONS, FRIENDLIST_AND_OPEN_CHAT}) {
            Panel::SuscribeOpenUIElement({this, &Self::OnOpenPanel}, panel);
            Panel::SuscribeCloseUIElement({this, &Self::OnClosePanel}, panel);
        }
    }
    // Registered before OnStart, so the hand is hidden even if the step ends in there. The
    // services may be gone by then, hence the tested Ref.
    AtEnd([services = engine::Ref(UI_GenericServices::Current())] {
        if (services) services->HideHand();
    });
    OnStart();
}

// For a step in the workshop, the store is its own panel too: the workshop is one of its tabs.
bool TutorialMissionGoAbstractRoomStep::IsOwn(const Qelm_UI_AbstractElement& panel) const {
    return panel.elementType() == _ownPanel ||
           (panel.elementType() == CATALOG && _ownPanel == CATALOG_WORKSHOP);
}

// Other panels end the guide, except the missions: the player may look at these at any time.
void TutorialMissionGoAbstractRoomStep::OnOpenPanel(Qelm_UI_AbstractElement& panel) {
    if (!IsOwn(panel) && panel.elementType() != TUTORIAL_MISSIONS) Fail();
}

void TutorialMissionGoAbstractRoomStep::OnClosePanel(Qelm_UI_AbstractElement& panel) {
    // Closing any other panel changes nothing.
    if (IsOwn(panel)) Retry();
}

void TutorialMissionGoAbstractRoomStep::PointAt(const UI_TutorialHand::Place& target,
                                                const UI_TutorialHand::Place& to) {
    // Without this, the next turn of Follow would move the hand back to the old target.
    _find = nullptr;
    UI_GenericServices::Current()->ShowHand(target, to);
}
void TutorialMissionGoAbstractRoomStep::PointAt(engine::Button* button) {
    PointAt({button ? &button->object() : nullptr});
}

void TutorialMissionGoAbstractRoomStep::PointAt(FindWay find) {
    // Read before the new function is stored. A running loop picks that up at its next turn;
    // another call of Follow would start a second loop.
    const bool isFollowing = _find != nullptr;
    _find = std::move(find);
    if (!isFollowing) Follow();
}

void TutorialMissionGoAbstractRoomStep::Follow() {
    // The function may have been cleared since this call was scheduled.
    if (!_find) return;
    const Way way = _find();
    UI_GenericServices::Current()->ShowHand(way.from, way.to);
    engine::CallLater(*this, 0.1f, {this, &TutorialMissionGoAbstractRoomStep::Follow});
}

bool TutorialMissionGoAbstractRoomStep::IsInSight(const engine::SceneObject& card) {
    const auto seen = card.world().System<engine::Interface>().VisiblePart(card);
    // The centre has to be visible: a card of which just an edge shows isn't pointed at.
    return seen &&
           seen->Contains(card.GetComponent<engine::RectTransform>()->ScreenRect().Center());
}

void TutorialMissionGoAbstractRoomStep::OpenAllBagTabs() {
    UI_BagManager& bag = RoomPanels::bag();
    bag.flagControlTabsEnableDependingItem = false;
    bag.GetTabManager().EnableAllTabs();
    // Sets the flag to true whatever it was before, unless the bag is gone.
    AtEnd([bag = engine::Ref(&bag)] {
        if (bag) bag->flagControlTabsEnableDependingItem = true;
    });
}
