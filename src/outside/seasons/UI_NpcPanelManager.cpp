/*
 * Runs a trade with a season's character, from the offer to the request. OnOpen takes the
 * parameters, looks up the event's row in a small table and keeps it in _offer, on which the
 * texts, the action button and the analytics name all depend. A tap checks the price against the
 * bag and then either sends the request behind the loader or tells the player that the items don't
 * suffice. Closing runs the callback that came with the parameters.
 */
#include "outside/seasons/UI_NpcPanelManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/GameData.h"
#include "data/catalogs/DropSystemEventCatalogItem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "protocol/SharedWait.h"
#include "protocol/dropSystem/Drops.h"

#include <algorithm>
#include <utility>

ENGINE_COMPONENT(UI_NpcPanelManager);

// Ties an event to the names used in its text keys and its analytics. The two can differ:
// "sanvalentin" in texts is "san_valentin" in analytics.
struct UI_NpcPanelManager::Offer {
    SeasonalEventId event;
    const char* texts;
    const char* analytics;
};

void UI_NpcPanelManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_txtDescription", _txtDescription)("_txtBtnAction", _txtBtnAction);
    f("_button", _button)("_closeButton", _closeButton)("_loader", _loader);
}

void UI_NpcPanelManager::OnStarted() {
    _button->Clicked += {this, &UI_NpcPanelManager::OnButtonMouseDown};
    _closeButton->Clicked += {this, &UI_NpcPanelManager::Close};
    Qelm_AndroidBackButtonManager::Instance().Suscribe(this,
                                                       Qelm_AndroidBackButtonManager::LAYER_0);
}

// Needs an _offer. For Halloween, "Description" gives the key "seasonal.halloween.npcDescription".
std::string UI_NpcPanelManager::Text(const char* end) const {
    return Qelm_Language::GetTextByKey("seasonal." + std::string(_offer->texts) + ".npc" + end);
}

void UI_NpcPanelManager::OnOpen() {
    using enum SeasonalEventId;
    // Static, because _offer keeps pointing at a row after OnOpen has returned.
    static constexpr Offer Offers[] = {{HALLOWEEN_CANDY, "halloween", "halloween"},
                                       {CHRISTMAS_SANTA, "christmas", "christmas"},
                                       {SAN_VALENTIN_NPC, "sanvalentin", "san_valentin"},
                                       {EASTER_NPC, "easter", "easter"}};
    // The pointer form of any_cast gives null for missing parameters or another type. The defaults
    // then name the event NONE, which has no row.
    const auto* parameters = std::any_cast<UI_NpcPanelParameters>(&objectParameters());
    _npcPanelParameters = parameters ? *parameters : UI_NpcPanelParameters();
    const auto* offer =
        std::ranges::find(Offers, _npcPanelParameters.seasonalEventId, &Offer::event);
    _offer = offer == std::end(Offers) ? nullptr : offer;

    // Goes on waiting if the player closed the panel and came back before the server answered.
    ShowLoader(SharedWait::IsWaitingFor(OutputDropSystemNpcReward::Id));
    _txtDescription->SetText("");
    if (!_offer) return;
    _txtDescription->SetText(
        Text(_npcPanelParameters.stationId ? "DescriptionPremium" : "Description"));
    // The button names only the amount of the first item in the price, while the check in
    // OnButtonMouseDown covers the whole list.
    if (const auto* price = Price("UpdateTexts"))
        _txtBtnAction->SetText(
            Qelm_Format(Text("ButtonAction"), {std::to_string(price->front().amount)}));
}

const std::vector<StructItemData>* UI_NpcPanelManager::Price(const char* caller) const {
    const auto [event, station, callback] = _npcPanelParameters;
    const auto* row = GameData::dropSystemCatalog().GetItem(static_cast<int>(event));
    // A negative station turns into a huge index here, so the single upper bound below rejects it
    // too.
    const auto index = static_cast<std::size_t>(station);
    if (row && index < row->npcTradingItems.size() && !row->npcTradingItems[index].empty())
        return &row->npcTradingItems[index];
    Qelm_DebugConsole::ErrorLog("UI_NpcPanelManager:" + std::string(caller),
                                "seasonalEventId: " + std::string(engine::EnumName(event)) +
                                    " stationId: " + std::to_string(station));
    return nullptr;
}

void UI_NpcPanelManager::OnButtonMouseDown() {
    if (!_offer) return;
    const auto* price = Price("CanMakeTrade");
    // An unknown price is treated like one the player can't pay: no request goes out.
    if (!price || !ItemBag::CheckItemsAreAvailable(*price)) return CanNotMakeDeal();
    // Hides both buttons, so a second tap can't send the request again during the wait.
    ShowLoader(true);
    Qelm_Multiuser::Instance().Send(OutputDropSystemNpcReward(
        {_npcPanelParameters.seasonalEventId, _npcPanelParameters.stationId}));
}

void UI_NpcPanelManager::CanNotMakeDeal() {
    _txtDescription->SetText(Text("NoComponents"));
    _button->object().SetActive(false);
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_" + std::string(_offer->analytics) +
                                                  "_npc_trade_not_enough");
}

// Shows the loader in place of the buttons.
void UI_NpcPanelManager::ShowLoader(bool shown) {
    _loader->SetActive(shown);
    _button->object().SetActive(!shown && _offer);
    _closeButton->object().SetActive(!shown);
}

void UI_NpcPanelManager::HideLoader() {
    _loader->SetActive(false);
}

// The only way out while the player waits for the server: the buttons are hidden.
bool UI_NpcPanelManager::OnAndroidBackButtonPressed() {
    if (!_loader->isActive()) return false;
    Close();
    return true;
}

// The callback is taken out of the parameters before it is called. It therefore runs once for each
// opening, and if it opens this panel again, the new parameters aren't wiped afterwards.
void UI_NpcPanelManager::OnClose() {
    const auto closed = std::exchange(_npcPanelParameters.callBackClose, {});
    if (closed) closed();
}
