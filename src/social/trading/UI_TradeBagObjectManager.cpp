/*
 * Shows the player's object bag during a trade and reports a tap as an event, without changing the
 * trade itself. Whether an object can be chosen is kept in the enable flag of the bag's own item,
 * which EnableItem and DisableItem change from outside.
 */
#include "social/trading/UI_TradeBagObjectManager.h"

#include "data/GameData.h"
#include "data/bags/ObjectsBag.h"
#include "rooms/bag/UI_BagAnimations.h"

ENGINE_COMPONENT(UI_TradeBagObjectManager);

void UI_TradeBagObjectManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_bagAnimations", _bagAnimations)("_objectBagPool", _objectBagPool);
}

void UI_TradeBagObjectManager::Open() {
    // Read before the base class opens the element, so that updating an open list does not play
    // the entry animation again.
    const bool wasOpen = isOpen();
    Qelm_UI_AbstractUIElementWithScroll::Open();
    ResetPosition();
    ShowObjects();
    if (!wasOpen) _bagAnimations->AnimationIn();
}

void UI_TradeBagObjectManager::Close() {
    if (!isOpen()) return;
    Qelm_UI_AbstractUIElementWithScroll::Close();
    _bagAnimations->AnimationOut();
}

void UI_TradeBagObjectManager::CloseWithAnimation() {
    if (!isOpen()) return;
    _dragBagManager->MouseUp();
    CloseFade(0.3f);
    _bagAnimations->AnimationOut();
}

BagItems UI_TradeBagObjectManager::GetListElements() {
    const BagItems& objects = GameData::objectBag().items();
    for (const auto& item : objects) {
        // The flag sits on the shared items and outlasts a trade, so what an earlier trade has
        // disabled is freed here.
        item->enable = true;
    }
    return objects;
}

void UI_TradeBagObjectManager::MouseUpElement(const BagItem& item, Card&) {
    if (item->enable) OnChooseItem.Invoke(*item);
}

void UI_TradeBagObjectManager::SetEnabled(std::string_view idInstanceObject, bool enable) {
    if (const auto item = GameData::objectBag().GetItemById(idInstanceObject))
        item->enable = enable;
}
