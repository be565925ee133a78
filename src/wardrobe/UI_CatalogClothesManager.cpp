/*
 * Fills the wardrobe's list with the parts that belong to one tab, and puts a tapped part on the
 * figure or takes it off. SetTab chooses the sections and must run before the list opens, since
 * laying out the cards, listing the parts and finding the worn section all depend on it. IsWorn
 * compares the figure with a card's item and so steers both the card's picture and the effect of a
 * tap. Opening and tapping both end by raising OnSectionSelected.
 */
#include "wardrobe/UI_CatalogClothesManager.h"

#include "data/GameData.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>

ENGINE_COMPONENT(UI_CatalogClothesManager);

using enum BODY_SECTION;

// The position in this table is the tab's index, from 0 to 5. SetTab keeps only a span over the
// chosen row, so the rows must outlive the list, as statics do.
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

void UI_CatalogClothesManager::OnCreated() {
    UI_AbstractCustomizationScroll::OnCreated();
    // Measured before ArrangeCards first changes the grid, so that the enlarged size of the first
    // tab does not become the base for the others.
    _cardSize = container->GetComponentBelow<engine::GridLayout>(true)->cellSize();
}

// On the first tab, puts a body and its heads on each row, and enlarges these few cards to fill the
// panel.
void UI_CatalogClothesManager::ArrangeCards() {
    constexpr int Columns = 4, Rows = 2;
    constexpr float Highest = 1.4f; // a card's height, in card widths
    auto& grid = *container->GetComponentBelow<engine::GridLayout>();
    engine::Vec2 size = _cardSize;
    if (_isFirstTab) {
        const engine::Vec4 padding = grid.padding();
        // Four cards have only three gaps, so one spacing is added to the room and then taken off
        // each share. With 430 of width inside the padding and a spacing of 10, a card gets (430 +
        // 10) / 4 - 10 = 100, and its height is then capped at 140.
        const engine::Vec2 room =
            grid.object().parent()->GetComponent<engine::RectTransform>()->Size() + grid.spacing() -
            engine::Vec2(padding.x + padding.z, padding.y + padding.w);
        size = glm::max(size, room / engine::Vec2(Columns, Rows) - grid.spacing());
        size.y = std::min(size.y, size.x * Highest);
    }
    grid.SetCellSize(size);
    grid.SetColumns(_isFirstTab ? Columns : 0);
}

void UI_CatalogClothesManager::OnOpen() {
    ArrangeCards();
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
        // Stable, so the catalogue's order survives within both groups: if B and D are flagged, A
        // B C D becomes B D A C.
        std::ranges::stable_partition(
            listed, [](const auto* item) { return item->isInInventoryFlagForSorting; });
    }
    return listed;
}

// The head that is worn is shown in its own colours, so that the player finds it.
void UI_CatalogClothesManager::ShowPicture(UI_CustomizationCard& card) {
    auto& part = static_cast<BodyPartsCatalogItem&>(*card.itemData());
    const bool isOwnHead = part.bodySection == HEAD && IsWorn(part);
    static_cast<UI_CatalogClothesCardController&>(card).ShowPicture(
        isOwnHead ? *_avatar->GetBodySkinDataFromSkin(HEAD) : BodySkinData(part),
        _avatar->GetSexType());
}

// Only ids are compared, so a recoloured garment still counts as worn. An empty section matches no
// card.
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
    // The worn colours must leave the old head's card and appear on the new one's, so the pictures
    // are drawn again.
    if (part.bodySection == HEAD) {
        for (UI_CustomizationCard& card : cards()) {
            ShowPicture(card);
        }
    }
    // Also raised after a part was taken off, so listeners must cope with a section where nothing
    // is worn.
    OnSectionSelected.Invoke(part.bodySection);
}
