/*
 * Finds the room's panels by element type and returns them as their concrete classes. The public
 * functions pair a type with its class, and a shared template does the lookup.
 */
#pragma once

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "rooms/bag/UI_BagManager.h"
#include "social/UI_AvatarManager.h"
#include "store/UI_CatalogManager.h"
#include "store/UI_CatalogWorkshopManager.h"

// The room's panels that guides lead the player through.
struct RoomPanels {
    static UI_BagManager& bag() { return Get<UI_BagManager>(UI_ElementType::BAG); }
    static UI_CatalogManager& store() { return Get<UI_CatalogManager>(UI_ElementType::CATALOG); }
    static UI_CatalogWorkshopManager& workshop() {
        return Get<UI_CatalogWorkshopManager>(UI_ElementType::CATALOG_WORKSHOP);
    }
    static UI_AvatarManager& actionBar() {
        return Get<UI_AvatarManager>(UI_ElementType::AVATAR_PANEL);
    }

private:
    template<class Panel>
    static Panel& Get(UI_ElementType type) {
        // The cast is unchecked: the type must belong to Panel, and the element must exist, since
        // the pointer is dereferenced.
        return static_cast<Panel&>(*UI_SystemManager::Instance().GetElementByElementType(type));
    }
};
