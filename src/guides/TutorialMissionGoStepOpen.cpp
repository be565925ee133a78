/*
 * Carries out the guide steps in which the player opens or closes a panel or picks a tab. Make
 * looks up the step id in a table and puts a panel and a start function into the new step; OnStart
 * calls that function later. The function usually subscribes to an event, points the hand at a
 * button and returns, and the event's handler then calls Complete. LockStoreToObjects completes at
 * once instead, and LoveRoom may wait, fail or start over. Changes to shared panels and lists are
 * undone through AtEnd or AtEndOfGuide.
 */
#include "guides/TutorialMissionGoStepOpen.h"

#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "data/GameData.h"
#include "data/bags/ObjectsBag.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "guides/Presenter.h"
#include "guides/RoomPanels.h"
#include "rooms/bag/UI_AbstractBagManager.h"
#include "rooms/hud/UI_ButtonBag.h"
#include "rooms/hud/UI_ButtonHeart.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "store/UI_AbstractCatalog.h"

#include <map>

using StepOpen = TutorialMissionGoStepOpen;
using enum UI_ElementType;

// Returns null for an id that is not in the table, so that the caller can go on to ask another
// factory.
std::unique_ptr<TutorialMissionGoAbstractStep> StepOpen::Make(TutorialMissionStepsId step) {
    using enum TutorialMissionStepsId;
    // The two arguments of the private constructor. Begin is a plain function pointer, so the
    // lambdas in the table can't capture anything and get their step as a parameter.
    struct Row {
        UI_ElementType ownPanel;
        Begin begin;
    };
    // Built on the first call and then shared. Ids may share an action:
    // SET_BAG_TAB_OBJECT_IF_NO_STICKER starts just like SET_BAG_TAB_OBJECT, and the two differ
    // only in the condition under which UI_RoomServices::IsDone reports them done.
    static const std::map<TutorialMissionStepsId, Row> rows = {
        {OPEN_BAG, {BAG, [](StepOpen& s) { s.OpenBag(); }}},
        {SET_BAG_TAB_OBJECT, {BAG, [](StepOpen& s) { s.SelectBagTab(ItemType::OBJECT); }}},
        {SET_BAG_TAB_COMPONENTS, {BAG, [](StepOpen& s) { s.SelectBagTab(ItemType::COMPONENT); }}},
        {SET_BAG_TAB_STICKERS, {BAG, [](StepOpen& s) { s.SelectBagTab(ItemType::STICKER); }}},
        {SET_BAG_TAB_TEXTURES, {BAG, [](StepOpen& s) { s.SelectBagTab(ItemType::TEXTURE); }}},
        {SET_BAG_TAB_COLORS, {BAG, [](StepOpen& s) { s.SelectBagTab(ItemType::COLOR); }}},
        {SET_BAG_TAB_OBJECT_IF_NO_STICKER,
         {BAG, [](StepOpen& s) { s.SelectBagTab(ItemType::OBJECT); }}},

        {OPEN_CATALOG,
         {CATALOG, [](StepOpen& s) { s.OpenPanel(references().iconCatalog, CATALOG); }}},
        {OPEN_CRAFT_PANEL,
         {CATALOG_WORKSHOP,
          [](StepOpen& s) { s.OpenPanel(references().iconCraft, CATALOG_WORKSHOP); }}},
        {ENABLE_TAB_OBJECT_CATALOG, {CATALOG, [](StepOpen& s) { s.LockStoreToObjects(); }}},
        {SET_CATALOG_TAB_OBJECT,
         {CATALOG, [](StepOpen& s) { s.SelectStoreTab(ItemType::OBJECT); }}},
        {SET_CATALOG_TAB_WORKSHOP,
         {CATALOG, [](StepOpen& s) { s.SelectStoreTab(ItemType::COMPONENT); }}},
        {SET_CATALOG_TAB_STICKERS,
         {CATALOG, [](StepOpen& s) { s.SelectStoreTab(ItemType::STICKER); }}},
        {SET_CATALOG_TAB_TEXTURES,
         {CATALOG, [](StepOpen& s) { s.SelectStoreTab(ItemType::TEXTURE); }}},
        {SET_CATALOG_TAB_COLORS, {CATALOG, [](StepOpen& s) { s.SelectStoreTab(ItemType::COLOR); }}},
        {CLOSE_CATALOG, {NONE, [](StepOpen& s) { s.CloseStore(); }}},
        // These four lead through the tabs of the store, one by one, to the furniture.
        {OPEN_CATALOG_STEP1, {CATALOG, [](StepOpen& s) { s.OpenStoreOnStickers(); }}},
        {OPEN_CATALOG_STEP2, {CATALOG, [](StepOpen& s) { s.SelectStoreTab(ItemType::TEXTURE); }}},
        {OPEN_CATALOG_STEP3, {CATALOG, [](StepOpen& s) { s.SelectStoreTab(ItemType::COLOR); }}},
        {OPEN_CATALOG_STEP4, {CATALOG, [](StepOpen& s) { s.SelectStoreTab(ItemType::OBJECT); }}},

        {OPEN_EMOJI,
         {AVATAR_PANEL,
          [](StepOpen& s) {
              // Must be a reference: OpenFan has to subscribe to the event of the manager itself,
              // not to that of a copy.
              UI_AvatarManager& bar = RoomPanels::actionBar();
              s.OpenFan(bar.GetEmojiIcon(), bar.OnOpenEmojis);
          }}},
        {OPEN_ANIMATIONS,
         {AVATAR_PANEL,
          [](StepOpen& s) {
              UI_AvatarManager& bar = RoomPanels::actionBar();
              s.OpenFan(bar.GetAnimationsIcon(), bar.OnOpenAnimations);
          }}},
        {OPEN_CHAT,
         {AVATAR_PANEL,
          [](StepOpen& s) {
              UI_AvatarManager& bar = RoomPanels::actionBar();
              s.OpenFan(bar.GetChatsIcon(), bar.OnOpenChats);
          }}},
        {OPEN_HEART_PANEL, {AVATAR_PANEL, [](StepOpen& s) { s.LoveRoom(); }}},

        {OPEN_TASK_ONBOARDING_PANEL,
         {TASK_ONBOARDING_PANEL,
          [](StepOpen& s) { s.OpenPanel(references().iconTasks, TASK_ONBOARDING_PANEL); }}},
        {OPEN_TASK_TUTORIAL_MISSIONS,
         {TUTORIAL_MISSIONS,
          [](StepOpen& s) { s.OpenPanel(references().iconTasks, TUTORIAL_MISSIONS); }}},
    };
    const auto row = rows.find(step);
    if (row == rows.end()) return nullptr;
    // std::make_unique could not reach the private constructor; Make can, being a member.
    return std::unique_ptr<StepOpen>(new StepOpen(row->second.ownPanel, row->second.begin));
}

// Completes through OnPanel when a panel of the given type opens, whichever way the player opened
// it. A null button skips only the enabling: the subscription and the call of PointAt still take
// place.
void StepOpen::OpenPanel(engine::Button* button, UI_ElementType panel) {
    Qelm_UI_AbstractElement::SuscribeOpenUIElement({this, &StepOpen::OnPanel}, panel);
    if (button) button->SetInteractable(true);
    PointAt(button);
}

// Done when a tab of the bag shows its cards: the panel itself opens before that.
void StepOpen::OpenBag() {
    // The order of the bag lasts until the end of the guide, not of this step, so the steps that
    // follow still find the stickers first. Clearing the list then gives up that preference.
    GameData::objectBag().PutStickersItemsFirstInBag();
    AtEndOfGuide([] { GameData::objectBag().listItemsToPutFirst.clear(); });
    // Takes the ItemType values from 0 upwards and stops at the first one without a bag, so the
    // values must have no gaps. With each bag subscribed to, it doesn't matter which tab the bag
    // opens on.
    for (int tab = 0; auto* bag = RoomPanels::bag().GetBag(static_cast<ItemType>(tab)); ++tab) {
        bag->OnOpenBag += {this, &StepOpen::OnBag};
    }
    engine::Button* icon = references().iconBag;
    icon->SetInteractable(true);
    PointAt(icon);
    auto* button = icon->GetComponent<UI_ButtonBag>();
    button->EnableTiltingEffect();
    // Keeps an engine::Ref and not the bare pointer, because the button may be gone by the time
    // the step ends.
    AtEnd([button = engine::Ref(button)] {
        if (button) button->DisableTiltingEffect();
    });
}

// The three fans differ only in their icon and their event, so the caller passes both.
void StepOpen::OpenFan(engine::Button* icon, engine::Event<>& opened) {
    opened += {this, &StepOpen::OnFan};
    PointAt(icon);
}

// Waits until the fan's buttons have slid out.
void StepOpen::OnFan() {
    // The icon has been pressed by now, so the hand gets an empty target for the half second until
    // Complete.
    PointAt({});
    engine::CallLater(*this, 0.5f, {this, &StepOpen::Complete});
}

// --- The store ---

void StepOpen::OpenStoreOnStickers() {
    // Has to come before the store is opened, as it chooses the tab to open on. From there,
    // OPEN_CATALOG_STEP2 to OPEN_CATALOG_STEP4 lead on to textures, colors and objects. The index
    // is static and would outlast this step, so AtEnd sets it back to 0.
    UI_CatalogManager::SetOpenTabIndex(static_cast<int>(ItemType::STICKER));
    AtEnd([] { UI_CatalogManager::SetOpenTabIndex(0); });
    OpenPanel(references().iconCatalog, CATALOG);
}

void StepOpen::CloseStore() {
    // OnPanel doesn't look at what happened to the panel, so the same handler serves for closing
    // as for opening.
    Qelm_UI_AbstractElement::SuscribeCloseUIElement({this, &StepOpen::OnPanel}, CATALOG);
    PointAt(&RoomPanels::store().GetCatalog(ItemType::OBJECT)->GetButtonClose());
}

void StepOpen::LockStoreToObjects() {
    Qelm_TabManager& tabs = RoomPanels::store().GetTabManager();
    // All tabs go off first and then one goes on; the other way round, the OBJECT tab would end up
    // disabled too.
    tabs.DisableAllTabs();
    tabs.EnableTab(static_cast<int>(ItemType::OBJECT));
    // The lock holds for the rest of the guide, so that later steps can rely on it. The store may
    // be gone by then, hence the Ref and the check.
    AtEndOfGuide([tabs = engine::Ref(&tabs)] {
        if (tabs) tabs->EnableAllTabs();
    });
    // There is nothing for the player to do here, so the step ends within its own start.
    Complete();
}

// If the room has the player's heart already, starts over: the guide then leads to another room.
void StepOpen::LoveRoom() {
    using Status = UI_ButtonHeart::HEART_STATUS;
    engine::Button& icon = *references().iconHeart;
    const Status status = icon.GetComponent<UI_ButtonHeart>()->GetHeartStatus();
    // Comes first because, until the status has loaded, nobody can tell whether the room has the
    // heart. The method calls itself again every 0.1 seconds until then.
    if (status == Status::LOADING) {
        engine::CallLater(*this, 0.1f, {this, &StepOpen::LoveRoom});
    } else if (GameData::userInformation().heartsAvailable <= 0) {
        // Tested before HAS_MY_HEART, so a player with 0 hearts left fails even in a room that has
        // his heart already. Starting over would only lead him to another room where he has no
        // heart to give.
        Presenter::Note("heartPanel.label.noHeartsAvailable", {}, Presenter::Anchor::UPPER_RIGHT);
        Fail();
    } else if (status == Status::HAS_MY_HEART) {
        Retry();
    } else {
        PointAt(&icon);
    }
}

// --- Tabs ---

void StepOpen::SelectTab(Qelm_TabManager& tabs, ItemType tab) {
    // Stored before subscribing, because OnTab compares with it.
    _tab = static_cast<int>(tab);
    tabs.OnTabSelected += {this, &StepOpen::OnTab};
    PointAt({&tabs.GetTabByIndex(_tab)->object()});
}

// Choosing another tab is no failure. If _tab is 2 and the player picks 1, nothing happens and the
// step goes on waiting for 2.
void StepOpen::OnTab(int tab) {
    if (tab == _tab) Complete();
}

void StepOpen::SelectBagTab(ItemType tab) {
    OpenAllBagTabs();
    SelectTab(RoomPanels::bag().GetTabManager(), tab);
}

void StepOpen::SelectStoreTab(ItemType tab) {
    SelectTab(RoomPanels::store().GetTabManager(), tab);
}
