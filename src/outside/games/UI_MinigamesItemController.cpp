/*
 * Fills a card with the picture and amount of a won item, and remembers both for the flight into
 * the bag.
 */
#include "outside/games/UI_MinigamesItemController.h"

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "data/GameData.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_MinigamesItemController);
ENGINE_COMPONENT(UI_MinigamesItemControllerPool);

void UI_MinigamesItemController::Fields(engine::FieldList& f) {
    f("_load2dObject", _load2dObject)("_txtAmount", _txtAmount);
}

void UI_MinigamesItemController::SetUp(const ComponentCatalogItem& component, int amount) {
    // Only the address is kept, not a copy of the item.
    _objCat = &component;
    _amount = amount;
    _load2dObject->Load(component.namePrefab);
    _txtAmount->SetText(std::to_string(amount));
}
