#include "wardrobe/UI_CatalogClothesManager.h"

#include "data/GameData.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "engine/ui/Layout.h"

#include <algorithm>

ENGINE_COMPONENT(UI_CatalogClothesManager);

using enum BODY_SECTION;

static const std::vector<BODY_SECTION> _bodyTypesForTabs[] = {
    {HEAD, BODY}, {HAIR}, {TOP, DRESS}, {LEGS}, {SHOES}, {GLASSES, HATS, ACC_EARS, FRANKYE}};

void UI_CatalogClothesManager::Fields(engine::FieldList& f) {
    UI_AbstractCustomizationScroll::Fields(f);
    f("_txtCentralMsg", _txtCentralMsg);
}

void UI_CatalogClothesManager::SetTab(int index) {
    _sections = _bodyTypesForTabs[index];
    _isFirstTab = index == 0;
}

void UI_CatalogClothesManager::OnOpen() {
    constexpr int BodyWithItsHeads = 4;
    container->GetComponentBelow<engine::GridLayout>()->SetColumns(_isFirstTab ? BodyWithItsHeads
                                                                               : 0);
    UI_AbstractCustomizationScroll::OnOpen();
    _txtCentralMsg->SetActive(_listObjects.empty());
    const auto worn = std::ranges::find_if(_sections, [this](BODY_SECTION section) {
        return _avatar->GetBodySkinDataFromSkin(section) != nullptr;
    });
    OnSectionSelected.Invoke(worn == _sections.end() ? _sections.front() : *worn);
}

UI_CatalogClothesManager::Items UI_CatalogClothesManager::GetListElements() {
    Items listed;
    for (const BODY_SECTION section : _sections) {
        for (auto* row : GameData::bodyPartsCatalogManager().GetBodyPartCatalog(section).rows()) {
            if (IsListed(*row)) listed.push_back(row);
        }
    }
    if (_isFirstTab) {
        CatalogOrder::SortListElementsCatalog(listed);
    } else if (!HasFigure(avatarCustomizationPanelState)) {
        std::ranges::stable_partition(
            listed, [](const auto* item) { return item->isInInventoryFlagForSorting; });
    }
    return listed;
}

void UI_CatalogClothesManager::ShowPicture(UI_CustomizationCard& card) {
    static_cast<UI_CatalogClothesCardController&>(card).ShowPicture(_avatar->GetSexType());
}

bool UI_CatalogClothesManager::IsWorn(const AbstractCatalogItem& item) const {
    const auto& part = static_cast<const BodyPartsCatalogItem&>(item);
    const auto worn = _avatar->GetBodySkinDataFromSkin(part.bodySection);
    return worn && worn->bodyPartCatalogItem->idItem == part.idItem;
}

void UI_CatalogClothesManager::Wear(AbstractCatalogItem& item) {
    auto& part = static_cast<BodyPartsCatalogItem&>(item);
    const auto& rule = BodySectionRules::GetBodySectionRule(part.bodySection);
    if (rule.deselectable && IsWorn(part)) {
        _avatar->CleanSection(part.bodySection);
    } else {
        _avatar->SwapSection(part, part.bodyPartMaterial);
    }
    OnSectionSelected.Invoke(part.bodySection);
}
