/*
 * Keeps a season's counter up to date and leads from it to the season's two panels. On start it
 * tests once whether the icon may be seen; if so, it listens to the seasonal manager and the
 * component bag, and each of their events reads the amount afresh. Both buttons ask the seasonal
 * manager which panel belongs to _seasonalEventId, so the same code serves different seasons.
 */
#include "outside/seasons/UI_GenericSeasonalIcon.h"

#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/SeasonalManager.h"
#include "data/bags/ComponentBagItem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rooms/scene/CurrentRoom.h"

ENGINE_COMPONENT(UI_GenericSeasonalIcon);

void UI_GenericSeasonalIcon::Fields(engine::FieldList& f) {
    f("_seasonalEventId", _seasonalEventId)("_componentType", _componentType);
    f("_txtAmountRanking", _txtAmountRanking);
    f("_btnHelp", _btnHelp)("_btnRanking", _btnRanking);
}

bool UI_GenericSeasonalIcon::CanBeSeen() const {
    const bool isInGame = CurrentRoom::Instance() && CurrentRoom::IsGameRoom();
    return GameData::seasonalManager().IsThisSeasonalActive(_seasonalEventId) && !isInGame;
}

void UI_GenericSeasonalIcon::OnStarted() {
    // An icon that may not be seen stops here, before it listens to anything, so this test has to
    // stay first.
    if (!CanBeSeen()) return object().SetActive(false);
    const auto update = [this](const auto&...) { UpdateTextAmount(); };
    GameData::seasonalManager().OnCollectItem += {this, update};
    ItemBag::OnAdd(ItemType::COMPONENT) += {this, update};
    ItemBag::OnRemove(ItemType::COMPONENT) += {this, update};

    _btnHelp->Clicked += {this, &UI_GenericSeasonalIcon::OnButtonClick};
    _btnRanking->Clicked += {this, &UI_GenericSeasonalIcon::OnButtonClickOpenRanking};
    const auto ranking = GameData::seasonalManager().GetRankingUiElementType(_seasonalEventId);
    // The ranking button shows only if the UI system has an element of the type that this season
    // uses for its ranking.
    _btnRanking->object().SetActive(UI_SystemManager::Instance().GetElementByElementType(ranking));
}

void UI_GenericSeasonalIcon::UpdateTextAmount() {
    int amount = GameData::seasonalManager().GetRankingAmount(_seasonalEventId);
    // The test is >= 0, so 0 is a component id as well. A component that the bag doesn't hold
    // counts as 0.
    if (_componentType >= 0) {
        const auto owned = GameData::componentBag().GetItemById(_componentType);
        amount = owned ? owned->amount() : 0;
    }
    _txtAmountRanking->SetText(std::to_string(amount));
}

void UI_GenericSeasonalIcon::OnButtonClick() {
    UI_SystemManager::Instance().Open(
        GameData::seasonalManager().GetUiElementType(_seasonalEventId));
}

void UI_GenericSeasonalIcon::OnButtonClickOpenRanking() {
    Qelm_PersistentDataManager::SaveBoolean(
        "hasShownSeasonalHelp" + std::string(engine::EnumName(_seasonalEventId)), true);
    UI_SystemManager::Instance().Open(
        GameData::seasonalManager().GetRankingUiElementType(_seasonalEventId));
}
