/*
 * Shows a craft formula on a card: the object's snapshot, its level, its materials and at most one
 * of two marks. The enable and hasComponentsToCraft values must be up to date before Show;
 * UI_CatalogWorkshopManager writes them when it builds its list.
 */
#include "store/UI_CatalogWorkshopCardController.h"

#include "data/GameData.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "engine/ui/Groups.h"
#include "rooms/bag/SnaphotObject.h"
#include "store/UI_CatalogPreviewCraftPanel.h"

ENGINE_COMPONENT(UI_CatalogWorkshopCardController);

void UI_CatalogWorkshopCardController::Fields(engine::FieldList& f) {
    UI_CatalogCardController::Fields(f);
    f("_snapshotObject", _snapshotObject)("_components", _components);
    f("_level", _level);
    f("_imgLock", _imgLock)("_imgCanNotCraft", _imgCanNotCraft)("_canvasGroup", _canvasGroup);
}

void UI_CatalogWorkshopCardController::Show(AbstractCatalogItem& item) {
    // The cast is unchecked, so this card may be given craft formulas only.
    const auto& formula = static_cast<const CraftFormulaCatalogItem&>(item);
    const bool isLocked = !formula.objCat->enable;
    _snapshotObject->SetObjectId(*formula.objCat);
    _imgLock->SetActive(isLocked);
    _level->Show(*formula.objCat);
    // The lock takes precedence: a locked object is dimmed and its missing materials are not
    // marked.
    _imgCanNotCraft->SetActive(!isLocked && !formula.hasComponentsToCraft);
    _canvasGroup->SetOpacity(isLocked ? 0.5f : 1);
    UI_CatalogPreviewCraftPanel::ShowComponents(_components, &formula, !isLocked);
}

void UI_CatalogWorkshopCardController::OnReturnToPool() {
    _snapshotObject->Cancel();
}
