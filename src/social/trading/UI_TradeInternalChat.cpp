/*
 * Sends what the player types and lists the lines that arrive. These are separate paths:
 * SendInternalChat empties the field and passes the text to the server, while AddChatMessage is
 * called from outside for a line to show. The cards are borrowed from a pool and remembered in
 * _lines so that Reset can give them back. Reset must run before the player writes in a new trade,
 * since it sets the id that goes out with each line.
 */
#include "social/trading/UI_TradeInternalChat.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "business/RemoteConfigManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollArea.h"
#include "protocol/trading/Trading.h"

ENGINE_COMPONENT(UI_TradeInternalChat);

void UI_TradeInternalChat::Fields(engine::FieldList& f) {
    f("_inputField", _inputField)("_btnSend", _btnSend)("_scroll", _scroll);
    f("_chatScrollContainer", _chatScrollContainer)("_txtTitleScrollChat", _txtTitleScrollChat);
    f("_charCardPool", _charCardPool);
}

void UI_TradeInternalChat::OnCreated() {
    _btnSend->Clicked += {this, &UI_TradeInternalChat::SendInternalChat};
    _inputField->KeyboardChanged += {this, &UI_TradeInternalChat::ProcessDonePressed};
}

void UI_TradeInternalChat::Reset(int tradeIdInstance) {
    _tradeIdInstance = tradeIdInstance;
    _inputField->SetPlaceholder(Qelm_Language::GetTextByKey("label.enterText"));
    _inputField->SetText("");
    SetInteractable(true);
    _txtTitleScrollChat->SetActive(true);
    // The exchange empties _lines before the loop starts, so no card is still listed here once the
    // pool has it back and may hand it out again.
    for (const auto& line : std::exchange(_lines, {})) {
        line->OnReturnToPool();
        _charCardPool->ReturnToPool(*line);
    }
    _openChatHistoryColorManager = {};
}

void UI_TradeInternalChat::SetInteractable(bool interactable) {
    _inputField->SetInteractable(interactable);
    _btnSend->SetInteractable(interactable);
}

void UI_TradeInternalChat::ProcessDonePressed(engine::KeyboardStatus status) {
    if (status == engine::KeyboardStatus::Done) SendInternalChat();
}

void UI_TradeInternalChat::SendInternalChat() {
    const std::string text = _inputField->text();
    // The text is copied before the field is cleared. An empty one ends at the next line and is
    // neither counted nor sent.
    _inputField->SetText("");
    if (text.empty()) return;
    if (!_wordFilter) {
        // Built from the remote configuration once and kept across trades; Reset does not touch
        // it.
        _wordFilter.emplace(RemoteConfigManager::Instance().GetData("wordFilter"));
    }
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_trading_chat_msg");
    // The server gets both the text as typed and its filtered form.
    Qelm_Multiuser::Instance().Send(OutputTradingsInternalChat(
        {_tradeIdInstance, text, _wordFilter->FilterPhrase(text).finalPhrase}));
}

void UI_TradeInternalChat::AddChatMessage(const UserInformation& speaker,
                                          const std::string& chatMessage) {
    UI_ChatHistoryCardController& line = _charCardPool->Get();
    line.object().SetParent(_chatScrollContainer);
    line.object().SetActive(true);
    line.SetOpenChatHistoryColorManager(&_openChatHistoryColorManager);
    line.SetUpCard(OpenChatHistoryData::From(speaker, chatMessage), {});
    _lines.push_back(&line);
    _txtTitleScrollChat->SetActive(false);
    StartRoutine(ScrollToEnd());
}

// Waits until the new line has been laid out, then scrolls down to it.
engine::Routine UI_TradeInternalChat::ScrollToEnd() {
    co_await engine::EndOfFrame();
    _scroll->ScrollTo(_scroll->range());
}
