/*
 * Shows what it takes to craft the selected object and explains why crafting is impossible.
 * OnSelectObject must run first: it stores the item that EnergyRequired and
 * OpenMissingDetailForCrafting read later, and works out _canCraft, which colours the button. The
 * explanation checks the item, energy and ingredients again, so it goes by the state at the time
 * of the call.
 */
#include "store/UI_CatalogPreviewCraftPanel.h"

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Notice.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/TagUtils.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "store/UI_EnergyManager.h"

ENGINE_COMPONENT(UI_CatalogPreviewObjectComponentCard);
ENGINE_COMPONENT(UI_CatalogPreviewCraftPanel);

// --- An ingredient ---

void UI_CatalogPreviewObjectComponentCard::Fields(engine::FieldList& f) {
    f("_load2dObject", _load2dObject)("_txtAmount", _txtAmount);
    f("_holderHaveComponents", _holderHaveComponents)("_holderNoComponents", _holderNoComponents);
}

// The number is the amount that the formula needs, not what is lacking. Without marksMissing, each
// ingredient is drawn as if the player had it.
void UI_CatalogPreviewObjectComponentCard::SetComponentData(const CraftFormulaUnit& unit,
                                                            bool marksMissing) {
    const bool isMissing = marksMissing && !unit.HasInventoryInBag();
    _load2dObject->Load(unit.GetIconName());
    _txtAmount->SetText(std::to_string(unit.amount));
    _holderHaveComponents->SetActive(!isMissing);
    _holderNoComponents->SetActive(isMissing);
}

// --- The panel ---

void UI_CatalogPreviewCraftPanel::Fields(engine::FieldList& f) {
    f("_buttonBuy", _buttonBuy)("_spriteGreen", _spriteGreen)("_spriteRed", _spriteRed);
    f("_txtAction", _txtAction)("_loader", _loader);
    f("_txtItemName", _txtItemName)("_txtEnergy", _txtEnergy)("_components", _components);
}

// Needs a selected item, and it must be an ObjectCatalogItem, since the cast is unchecked.
int UI_CatalogPreviewCraftPanel::EnergyRequired() const {
    const auto& object = static_cast<const ObjectCatalogItem&>(*_catalogItemSelected);
    return GameData::configWithClient().GetEnergyRequiredToCraftItem(object);
}

void UI_CatalogPreviewCraftPanel::OnSelectObject(const AbstractCatalogItem& item) {
    // Stored before anything else because EnergyRequired reads it. Only the address is kept, so
    // the item must outlive its selection.
    _catalogItemSelected = &item;
    const int energy = EnergyRequired();
    const CraftFormulaCatalogItem* formula = GameData::craftFormulaCatalog().GetItem(item.idItem);
    // All three conditions must hold: the item is enabled, there is enough energy and the catalog
    // says it can be crafted. Energy equal to the cost is enough: 5 of 5 passes, 4 of 5 doesn't.
    _canCraft = item.enable && GameData::userInformation().energy >= energy &&
                GameData::craftFormulaCatalog().IsItemAvailableToCraft(item.idItem);
    ShowComponents(_components, formula);

    _txtItemName->SetText(item.nameItem);
    _txtEnergy->SetText(std::to_string(energy));
    _spriteGreen->SetActive(_canCraft);
    _spriteRed->SetActive(!_canCraft);
}

// The number of cards is fixed, so the spare ones are hidden: with four cards and two ingredients,
// cards 0 and 1 are filled and 2 and 3 go. A null formula hides them all. Ingredients beyond the
// last card aren't shown.
void UI_CatalogPreviewCraftPanel::ShowComponents(const Components& cards,
                                                 const CraftFormulaCatalogItem* formula,
                                                 bool marksMissing) {
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const bool isUsed = formula && i < formula->listCraftFormula.size();
        cards[i]->object().SetActive(isUsed);
        if (isUsed) cards[i]->SetComponentData(formula->listCraftFormula[i], marksMissing);
    }
}

void UI_CatalogPreviewCraftPanel::SetLoading(bool loading) {
    _loader->SetActive(loading);
    _txtAction->SetActive(!loading);
}

// --- What is missing ---

static std::string ListOfMissing(const CraftFormulaCatalogItem& formula, bool tags) {
    std::string list;
    for (const CraftFormulaUnit& unit : formula.listCraftFormula) {
        // One call lists one kind only, tags or components, and skips what the player already has.
        // The kind also decides whether idItem is read as a tag or as a component number.
        if (unit.IsTagComponent() != tags || unit.HasInventoryInBag()) continue;
        const std::string name =
            tags ? TagUtils::GetTagNameWithItemWord(unit.idItem)
                 : Qelm_Language::GetTextByKey("component.label.component" +
                                               Qelm_Utils::GetNumberWithZero(unit.idItem));
        // Furniture has an article in some texts: 2 × a lamp.
        list += std::to_string(unit.GetMissingAmount()) + (tags ? " × " : " ") + name + "\n";
    }
    // Each entry ends with a line break: three missing components give "3 name", two missing
    // pieces of a tag "2 × name". Empty if nothing of this kind is missing.
    return list;
}

// Only the first cause that applies is told, in the order lock, energy, ingredients. Without a
// formula, the notice holds just the general sentence.
void UI_CatalogPreviewCraftPanel::OpenMissingDetailForCrafting() const {
    std::string message = Qelm_Language::GetTextByKey("label.canNotCraftThisItem") + "\n";
    const auto* formula = GameData::craftFormulaCatalog().GetItem(_catalogItemSelected->idItem);
    if (formula && !_catalogItemSelected->enable) {
        message += "\n" + Qelm_Language::GetTextByKey("label.itemIsLockedKeepPlaying") + "\n";
    } else if (formula && GameData::userInformation().energy < EnergyRequired()) {
        // Lack of energy opens the energy panel in place of the notice, and the message begun
        // above is dropped. The flag is set before the panel opens.
        UI_EnergyManager::SetCanNotPerformActionFlag(true);
        UI_SystemManager::Instance().Open(UI_ElementType::ENERGY_PANEL);
        return;
    } else if (formula) {
        // Components go first: a player who lacks both components and furniture is told of the
        // components, and of the furniture only once no component is missing.
        const bool isTag = !formula->HasMissingComponents();
        const std::string list = ListOfMissing(*formula, isTag);
        const char* key = isTag ? "label.msgMissingItems" : "label.msgMissingComponents";
        if (!list.empty()) message += "\n" + Qelm_Format(Qelm_Language::GetTextByKey(key), {list});
    }
    Notice(std::move(message));
}
