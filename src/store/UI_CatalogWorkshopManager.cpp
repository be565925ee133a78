/*
 * Lists the formulas that match the selected tags and takes a chosen one through crafting.
 * Building the list also writes into the catalog rows whether each object is unlocked and its
 * materials are at hand, and the sorting and the cards rely on that. Buy either explains what is
 * missing, asks which items to use up, or sends the order at once. The answer arrives in
 * ReceiveTrama, which ends the loading state, starts the flight of the materials, and refreshes
 * the list when they have landed.
 */
#include "store/UI_CatalogWorkshopManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AdNetworkManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/players/UserInformation.h"
#include "protocol/store/Purchases.h"
#include "store/UI_CatalogManager.h"
#include "store/UI_CatalogPreviewCraftPanel.h"
#include "store/UI_CatalogPreviewObjectManager.h"
#include "store/UI_CatalogWorkshopComponentsInventoryManager.h"
#include "store/UI_CatalogWorkshopPanelSelectItem.h"

#include <algorithm>
#include <tuple>

ENGINE_COMPONENT(UI_CatalogWorkshopManager);

namespace {

constexpr int TagSeats = 6;
constexpr int FirstChair = 1164, FirstTable = 1333;

} // namespace

void UI_CatalogWorkshopManager::Fields(engine::FieldList& f) {
    UI_AbstractCatalog::Fields(f);
    f("_catalogManager", _catalogManager)("_componentsManager", _componentsManager);
    f("_panelSelectionItems", _panelSelectionItems);
}

void UI_CatalogWorkshopManager::OnCreated() {
    UI_AbstractCatalog::OnCreated();
    Qelm_Multiuser::Instance().Suscribe(this, OutputCraftItem::Id);
    _panelSelectionItems->OnCraft += {this, &UI_CatalogWorkshopManager::Craft};
}

// --- Open and closed ---

void UI_CatalogWorkshopManager::Open() {
    if (isOpen()) return;
    // The workshop needs the catalog around it. If that is closed, the request goes to the catalog
    // with this item type, and the rest of this call is skipped.
    if (!_catalogManager->isOpen()) return _catalogManager->OpenWithParameters(itemType());
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    UI_AbstractCatalog::Open();
}

void UI_CatalogWorkshopManager::OnOpen() {
    _componentsManager->Open();
    UI_AbstractCatalog::OnOpen();
}

void UI_CatalogWorkshopManager::OnClose() {
    _componentsManager->Close();
    _panelSelectionItems->Close();
}

// --- What can be made ---

std::vector<AbstractCatalogItem*> UI_CatalogWorkshopManager::GetListElements() {
    Formulas formulas;
    for (CraftFormulaCatalogItem* formula : GameData::craftFormulaCatalog().rows()) {
        const ObjectCatalogItem& object = *formula->objCat;
        if (formula->activeInCatalog && object.activeInCatalog && HasSelectedTag(object.tags))
            formulas.push_back(formula);
    }
    // Has to come before the sort, whose first two keys are the values written here.
    UpdateWhatCanBeCrafted(formulas);
    std::ranges::sort(formulas, {}, [](const CraftFormulaCatalogItem* formula) {
        const ObjectCatalogItem& object = *formula->objCat;
        // False sorts before true, so the order is unlocked first, then craftable, then by level.
        // An unlocked level 5 object with all materials comes before an unlocked level 1 object
        // that lacks some, and both come before a locked one. The id settles ties, which keeps the
        // order the same from one listing to the next.
        return std::tuple(!object.enable, !formula->hasComponentsToCraft, object.level,
                          object.orderInCatalog, object.idItem);
    });
    // Comes after the sort, which would undo it.
    Promote(formulas);
    return {formulas.begin(), formulas.end()};
}

void UI_CatalogWorkshopManager::UpdateWhatCanBeCrafted(const Formulas& formulas) const {
    for (CraftFormulaCatalogItem* formula : formulas) {
        ObjectCatalogItem& object = *formula->objCat;
        // Stored in the object's own catalog row, so whoever reads that row sees the result, not
        // just this list.
        object.enable = formula->IsUnlocked() && IsUsable(object.idItem);
        formula->hasComponentsToCraft =
            GameData::craftFormulaCatalog().IsItemAvailableToCraft(object.idItem);
    }
}

// Moves the chair or table that newcomers craft first to the front of the list, if it can be made.
void UI_CatalogWorkshopManager::Promote(Formulas& formulas) const {
    const auto toTheFront = [&](int idItem) {
        const auto found = std::ranges::find(formulas, idItem, &CraftFormulaCatalogItem::idItem);
        if (found == formulas.end()) return;
        if ((*found)->objCat->enable && (*found)->hasComponentsToCraft)
            std::iter_swap(found, formulas.begin());
    };
    if (std::ranges::count(_tagsSelected, TagSeats) > 0) toTheFront(FirstChair);
    const auto& onboarding = GameData::userInformation().onboardingStatus;
    if (onboarding.contextTutorialID == ContextTutorialId::COLLECT_BIRD_AND_CRAFT)
        toTheFront(FirstTable);
}

AbstractCatalogItem& UI_CatalogWorkshopManager::Previewed(AbstractCatalogItem& item) const {
    // The preview works with the finished object, while the list and the order work with its
    // formula.
    return *static_cast<CraftFormulaCatalogItem&>(item).objCat;
}

// --- Making it ---

void UI_CatalogWorkshopManager::Buy(AbstractCatalogItem& item) {
    const UI_CatalogPreviewCraftPanel& panel = GetPreviewObjectManager().GetCraftPanel();
    // Relies on the panel having been filled for the current selection, as canCraft returns what
    // it stored then.
    if (!panel.canCraft()) return panel.OpenMissingDetailForCrafting();
    auto& formula = static_cast<CraftFormulaCatalogItem&>(item);
    // With tags in the formula the player first picks the items to use; the selection panel then
    // calls Craft through OnCraft with their instance ids. Without tags the list of ids is empty.
    if (formula.HasTagsInFormula()) return _panelSelectionItems->Open(formula);
    Craft({});
}

void UI_CatalogWorkshopManager::Craft(const std::vector<std::string>& listIdInstances) {
    // Stays on until ReceiveTrama gets the answer to this order.
    SetLoading(true);
    Qelm_Multiuser::Instance().Send(OutputCraftItem({.itemType = ItemType::OBJECT,
                                                     .idItem = selected()->idItem,
                                                     .listIdInstances = listIdInstances}));
}

void UI_CatalogWorkshopManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (trama.TramaID() != OutputCraftItem::Id) return UI_AbstractCatalog::ReceiveTrama(trama);
    // Done before the result is looked at, so the player can go on after a failure as well.
    SetLoading(false);
    _panelSelectionItems->Close();
    const auto* crafted = trama.As<IncomingCraftItem>();
    const bool succeeded = crafted && trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    const auto* formula =
        succeeded ? GameData::craftFormulaCatalog().GetItem(crafted->idItem) : nullptr;
    // Null stands for three failures: an answer of another type, a refused order, or an id that
    // has no formula.
    if (!formula) {
        Qelm_DebugConsole::ErrorLog("UI_CatalogWorkshopManager:ReceiveTrama",
                                    "Problem crafting element", "");
        return;
    }
    if (!isOpen()) return;
    // Starts while the cards of the used materials are still in the row, since their positions are
    // read at once.
    _componentsManager->StartAnimationComponents(*formula);
    GetPreviewObjectManager().UpdatePreviewObject();
    StartRoutine(AfterCraft());
}

engine::Routine UI_CatalogWorkshopManager::AfterCraft() {
    co_await engine::Seconds(UI_CatalogWorkshopComponentsInventoryManager::SecondsOfFlight);
    // The player may have closed the workshop during the flight.
    if (!isOpen()) co_return;
    ShowObjects(_index);
    ShowRefillRewardedVideoPopUp();
}

// Offers a player who is running out of energy a video that gives him some more.
void UI_CatalogWorkshopManager::ShowRefillRewardedVideoPopUp() {
    constexpr int Little = 20, Enough = 70;
    auto* popUp =
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::VIDEO_REWARD_REFILL);
    // Leaves before _canOfferRefill is touched, so an offer is not used up while no video is
    // ready.
    if (!popUp || !Qelm_AdNetworkManager::Instance().IsRewardedVideoReady()) return;
    const int energy = GameData::userInformation().energy;
    const bool isLittle = energy <= Little;
    // At 20 or less the offer is made each time, and above 70 not at all. In between it is made
    // once until energy has been low again: offered at 50, which clears the flag, not at 45,
    // offered at 20, which sets it, and once more at 30.
    if (!isLittle && (energy > Enough || !_canOfferRefill)) return;
    _canOfferRefill = isLittle;
    popUp->Open();
}
