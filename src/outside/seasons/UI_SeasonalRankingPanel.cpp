/*
 * Asks the server for a season's ranking each time the panel opens and shows the rows when the
 * answer comes. Open clears the old cards, shows the loader and sends the request; ReceiveTrama
 * sorts and numbers the rows, then has the scroll list build its cards from _listRankingData. The
 * help button doesn't touch the ranking: it fills the shared message panel and shows that.
 */
#include "outside/seasons/UI_SeasonalRankingPanel.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_CommonReferences.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/ui/Button.h"
#include "protocol/dropSystem/Drops.h"

#include <algorithm>

ENGINE_COMPONENT(UI_SeasonalRankingPanel);

void UI_SeasonalRankingPanel::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_elementType", _elementType)("_seasonalEventId", _seasonalEventId)("_help", _help);
    f("_rankingCardPool", _rankingCardPool)("_loader", _loader)("_txtCentralMsg", _txtCentralMsg);
    f("_btnHelp", _btnHelp)("_btnClose", _btnClose);
    f.Optional("_references", _references);
}

void UI_SeasonalRankingPanel::OnStarted() {
    _btnHelp->Clicked += {this, &UI_SeasonalRankingPanel::OnButtonHelpMouseDown};
    _btnClose->Clicked += {this, &UI_SeasonalRankingPanel::Close};
    SuscribeCloseUIElement({this, [this](Qelm_UI_AbstractElement&) { Close(); }},
                           UI_ElementType::ZAREDO_ZADED_CHOOSE_SCENE); // closes with the hub
    Qelm_Multiuser::Instance().Suscribe(this, IncomingDropSystemGetRankings::Id);
}

void UI_SeasonalRankingPanel::Open() {
    // A second call while the panel is open would clear the rows and send another request.
    if (isOpen()) return;
    Qelm_UI_AbstractUIElementWithScroll::Open();
    _loader->SetActive(true);
    _txtCentralMsg->SetActive(false);
    // The cards of the last visit go at once, so they aren't seen under the loader.
    CleanViewportOfSnaphots();
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_halloween_open_rankings_" +
                                                  std::string(engine::EnumName(_seasonalEventId)));
    Qelm_Multiuser::Instance().Send(OutputDropSystemGetRankings({_seasonalEventId}));
}

// The answer names no event: it is for the panel that is open.
void UI_SeasonalRankingPanel::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* ranking = trama.As<IncomingDropSystemGetRankings>();
    // An answer that comes after the panel was closed is dropped; the next Open asks again.
    if (!ranking || !isOpen()) return;
    _listRankingData = ranking->listRankingData;
    // The highest amount comes first. The sort is stable, so players with equal amounts keep the
    // order in which the server sent them.
    std::ranges::stable_sort(_listRankingData, std::ranges::greater(),
                             &DropSystemRankingData::amount);
    // Numbered after the sort, because the card works out its place and background from the index.
    // Equal amounts still get different places: 50, 50 and 30 become 1, 2 and 3.
    for (int index = 0; DropSystemRankingData & row : _listRankingData) {
        row.index = index++;
    }
    _loader->SetActive(false);
    ResetPosition();
    ShowObjects();
    _txtCentralMsg->SetActive(_listRankingData.empty());
}

void UI_SeasonalRankingPanel::OnButtonHelpMouseDown() {
    using Messages = UI_MsgPanelManager;
    // The field is optional, so a layout without these references still shows its help.
    if (_references) _references->SetPresenterAnimation("Hurray");
    Messages::SetCloseTextButtonType(Qelm_Language::GetTextByKey("generic.label.ok"),
                                     Qelm_Language::GetTextByKey(_help),
                                     Messages::AnchorPanel::UPPER_CENTER, true, {});
    Messages::SetRawImageVisible(true);
    UI_SystemManager::Instance().ShowMessage();
}
