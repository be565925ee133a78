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

using Self = TutorialMissionGoStepOpen;
using enum UI_ElementType;

std::unique_ptr<TutorialMissionGoAbstractStep> Self::Make(TutorialMissionStepsId step) {
    using enum TutorialMissionStepsId;
    struct Row {
        UI_ElementType ownPanel;
        Begin begin;
    };
    static const std::map<TutorialMissionStepsId, Row> rows = {
        {OPEN_BAG, {BAG, [](Self& s) { s.OpenBag(); }}},
        {SET_BAG_TAB_OBJECT, {BAG, [](Self& s) { s.SelectBagTab(ItemType::OBJECT); }}},
        {SET_BAG_TAB_COMPONENTS, {BAG, [](Self& s) { s.SelectBagTab(ItemType::COMPONENT); }}},
        {SET_BAG_TAB_STICKERS, {BAG, [](Self& s) { s.SelectBagTab(ItemType::STICKER); }}},
        {SET_BAG_TAB_TEXTURES, {BAG, [](Self& s) { s.SelectBagTab(ItemType::TEXTURE); }}},
        {SET_BAG_TAB_COLORS, {BAG, [](Self& s) { s.SelectBagTab(ItemType::COLOR); }}},
        {SET_BAG_TAB_OBJECT_IF_NO_STICKER,
         {BAG, [](Self& s) { s.SelectBagTab(ItemType::OBJECT); }}},

        {OPEN_CATALOG, {CATALOG, [](Self& s) { s.OpenPanel(references().iconCatalog, CATALOG); }}},
        {OPEN_CRAFT_PANEL,
         {CATALOG_WORKSHOP,
          [](Self& s) { s.OpenPanel(references().iconCraft, CATALOG_WORKSHOP); }}},
        {ENABLE_TAB_OBJECT_CATALOG, {CATALOG, [](Self& s) { s.LockStoreToObjects(); }}},
        {SET_CATALOG_TAB_OBJECT, {CATALOG, [](Self& s) { s.SelectStoreTab(ItemType::OBJECT); }}},
        {SET_CATALOG_TAB_WORKSHOP,
         {CATALOG, [](Self& s) { s.SelectStoreTab(ItemType::COMPONENT); }}},
        {SET_CATALOG_TAB_STICKERS, {CATALOG, [](Self& s) { s.SelectStoreTab(ItemType::STICKER); }}},
        {SET_CATALOG_TAB_TEXTURES, {CATALOG, [](Self& s) { s.SelectStoreTab(ItemType::TEXTURE); }}},
        {SET_CATALOG_TAB_COLORS, {CATALOG, [](Self& s) { s.SelectStoreTab(ItemType::COLOR); }}},
        {CLOSE_CATALOG, {NONE, [](Self& s) { s.CloseStore(); }}},
        // These four lead through the tabs of the store, one by one, to the furniture.
        {OPEN_CATALOG_STEP1, {CATALOG, [](Self& s) { s.OpenStoreOnStickers(); }}},
        {OPEN_CATALOG_STEP2, {CATALOG, [](Self& s) { s.SelectStoreTab(ItemType::TEXTURE); }}},
        {OPEN_CATALOG_STEP3, {CATALOG, [](Self& s) { s.SelectStoreTab(ItemType::COLOR); }}},
        {OPEN_CATALOG_STEP4, {CATALOG, [](Self& s) { s.SelectStoreTab(ItemType::OBJECT); }}},

        {OPEN_EMOJI,
         {AVATAR_PANEL,
          [](Self& s) {
              UI_AvatarManager& bar = RoomPanels::actionBar();
              s.OpenFan(bar.GetEmojiIcon(), bar.OnOpenEmojis);
          }}},
        {OPEN_ANIMATIONS,
         {AVATAR_PANEL,
          [](Self& s) {
              UI_AvatarManager& bar = RoomPanels::actionBar();
              s.OpenFan(bar.GetAnimationsIcon(), bar.OnOpenAnimations);
          }}},
        {OPEN_CHAT,
         {AVATAR_PANEL,
          [](Self& s) {
              UI_AvatarManager& bar = RoomPanels::actionBar();
              s.OpenFan(bar.GetChatsIcon(), bar.OnOpenChats);
          }}},
        {OPEN_HEART_PANEL, {AVATAR_PANEL, [](Self& s) { s.LoveRoom(); }}},

        {OPEN_TASK_ONBOARDING_PANEL,
         {TASK_ONBOARDING_PANEL,
          [](Self& s) { s.OpenPanel(references().iconTasks, TASK_ONBOARDING_PANEL); }}},
        {OPEN_TASK_TUTORIAL_MISSIONS,
         {TUTORIAL_MISSIONS,
          [](Self& s) { s.OpenPanel(references().iconTasks, TUTORIAL_MISSIONS); }}},
    };
    const auto row = rows.find(step);
    if (row == rows.end()) return nullptr;
    return std::unique_ptr<Self>(new Self(row->second.ownPanel, row->second.begin));
}

void Self::OpenPanel(engine::Button* button, UI_ElementType panel) {
    Qelm_UI_AbstractElement::SuscribeOpenUIElement({this, &Self::OnPanel}, panel);
    if (button) button->SetInteractable(true);
    PointAt(button);
}

// Done when a tab of the bag shows its cards: the panel itself opens before that.
void Self::OpenBag() {
    GameData::objectBag().PutStickersItemsFirstInBag();
    AtEndOfGuide([] { GameData::objectBag().listItemsToPutFirst.clear(); });
    for (int tab = 0; auto* bag = RoomPanels::bag().GetBag(static_cast<ItemType>(tab)); ++tab) {
        bag->OnOpenBag += {this, &Self::OnBag};
    }
    engine::Button* icon = references().iconBag;
    icon->SetInteractable(true);
    PointAt(icon);
    auto* button = icon->GetComponent<UI_ButtonBag>();
    button->EnableTiltingEffect();
    AtEnd([button = engine::Ref(button)] {
        if (button) button->DisableTiltingEffect();
    });
}

void Self::OpenFan(engine::Button* icon, engine::Event<>& opened) {
    opened += {this, &Self::OnFan};
    PointAt(icon);
}

// Waits until the fan's buttons have slid out.
void Self::OnFan() {
    PointAt({});
    engine::CallLater(*this, 0.5f, {this, &Self::Complete});
}

// --- The store ---

void Self::OpenStoreOnStickers() {
    UI_CatalogManager::SetOpenTabIndex(static_cast<int>(ItemType::STICKER));
    AtEnd([] { UI_CatalogManager::SetOpenTabIndex(0); });
    OpenPanel(references().iconCatalog, CATALOG);
}

void Self::CloseStore() {
    Qelm_UI_AbstractElement::SuscribeCloseUIElement({this, &Self::OnPanel}, CATALOG);
    PointAt(&RoomPanels::store().GetCatalog(ItemType::OBJECT)->GetButtonClose());
}

void Self::LockStoreToObjects() {
    Qelm_TabManager& tabs = RoomPanels::store().GetTabManager();
    tabs.DisableAllTabs();
    tabs.EnableTab(static_cast<int>(ItemType::OBJECT));
    AtEndOfGuide([tabs = engine::Ref(&tabs)] {
        if (tabs) tabs->EnableAllTabs();
    });
    Complete();
}

// If the room has the player's heart already, starts over: the guide then leads to another room.
void Self::LoveRoom() {
    using Status = UI_ButtonHeart::HEART_STATUS;
    engine::Button& icon = *references().iconHeart;
    const Status status = icon.GetComponent<UI_ButtonHeart>()->GetHeartStatus();
    if (status == Status::LOADING) {
        engine::CallLater(*this, 0.1f, {this, &Self::LoveRoom});
    } else if (GameData::userInformation().heartsAvailable <= 0) {
        Presenter::Note("heartPanel.label.noHeartsAvailable", {}, Presenter::Anchor::UPPER_RIGHT);
        Fail();
    } else if (status == Status::HAS_MY_HEART) {
        Retry();
    } else {
        PointAt(&icon);
    }
}

// --- Tabs ---

void Self::SelectTab(Qelm_TabManager& tabs, ItemType tab) {
    _tab = static_cast<int>(tab);
    tabs.OnTabSelected += {this, &Self::OnTab};
    PointAt({&tabs.GetTabByIndex(_tab)->object()});
}

void Self::OnTab(int tab) {
    if (tab == _tab) Complete();
}

void Self::SelectBagTab(ItemType tab) {
    OpenAllBagTabs();
    SelectTab(RoomPanels::bag().GetTabManager(), tab);
}

void Self::SelectStoreTab(ItemType tab) {
    SelectTab(RoomPanels::store().GetTabManager(), tab);
}
