/*
 * Keeps an open list of chat lines in step with the room's ChatHistoryManager. While the panel is
 * open it listens for new lines: if the player is at the end, ShowLastObjects moves on to the
 * newest, otherwise RefreshObjects is called and the scroll position isn't set here. The lines are
 * read from the store through GetListElements, and outside a room the list is empty.
 */
#include "social/UI_ChatHistoryManager.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "rooms/scene/CurrentRoom.h"
#include "social/ChatHistoryManager.h"

#include <algorithm>

ENGINE_COMPONENT(UI_ChatHistoryManager);

using engine::RectTransform;

static ChatHistoryManager* Store() {
    const CurrentRoom* room = CurrentRoom::Instance();
    return room ? room->GetComponent<ChatHistoryManager>() : nullptr;
}

void UI_ChatHistoryManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_chatHistoryPool", _chatHistoryPool)("_txtCentralMsg", _txtCentralMsg);
}

void UI_ChatHistoryManager::OnOpen() {
    _dragBagManager->SetPixelsElasticity(3);
    if (auto* store = Store())
        store->OnAddOpenChat += {this, &UI_ChatHistoryManager::OnAddOpenChat};
    ShowLastObjects(false);
}

void UI_ChatHistoryManager::OnClose() {
    if (auto* store = Store())
        store->OnAddOpenChat -= {this, &UI_ChatHistoryManager::OnAddOpenChat};
}

// IsAtEnd has to be asked before the list is rebuilt, because it judges where the player was when
// the line came in.
void UI_ChatHistoryManager::OnAddOpenChat(const OpenChatHistoryData&) {
    if (IsAtEnd()) return ShowLastObjects(true);
    RefreshObjects();
}

// --- The end of the list ---

static float EndOf(const RectTransform& content, const RectTransform& window) {
    return std::max(0.0f, content.Height() - window.Height());
}

bool UI_ChatHistoryManager::IsAtEnd() const {
    // The last line isn't among the cards shown, so the scroll position needn't be measured.
    if (_index + GetAmountElements() < static_cast<int>(_listObjects.size())) return false;
    const auto& content = *_content->GetComponent<RectTransform>();
    const auto& window = *_dragBagManager->GetComponent<RectTransform>();
    // With a content of 1000 and a window of 600 the end is at 400. At y = 320, 80 are left, less
    // than a tenth of 1000, which counts as the end; at y = 250, 150 are left, which doesn't.
    const float left = EndOf(content, window) - content.anchoredPosition().y;
    return _listObjects.empty() || left < 0.1f * content.Height();
}

// With `glide` the last line slides in from below; otherwise it is shown at once.
void UI_ChatHistoryManager::ShowLastObjects(bool glide) {
    // Starts so that the newest lines fill the cards: 50 lines and a _maxCards of 12 give index
    // 38.
    ShowObjects(static_cast<int>(GetListElements().size()) - _maxCards);
    CheckCentralMessage();
    if (auto* canvas = _content->GetComponentInParents<engine::Canvas>()) canvas->Refresh();
    auto& content = *_content->GetComponent<RectTransform>();
    const float end = EndOf(content, *_dragBagManager->GetComponent<RectTransform>());
    // With an end of 400 and a card height of 60 the glide runs from 340 to 400.
    const float start = glide ? std::max(0.0f, end - _heightCard) : end;
    content.SetAnchoredPosition({content.anchoredPosition().x, start});
    _dragBagManager->ForceUpdateFinalPosition({0, end});
}

void UI_ChatHistoryManager::CheckCentralMessage() {
    _txtCentralMsg->SetActive(_listObjects.empty());
}

// --- For the list ---

std::vector<OpenChatHistoryData> UI_ChatHistoryManager::GetListElements() {
    const ChatHistoryManager* store = Store();
    return store ? store->GetChatList() : std::vector<OpenChatHistoryData>();
}

UI_ChatHistoryManager::Card& UI_ChatHistoryManager::GetNewCard() {
    UI_ChatHistoryCardController& card = _chatHistoryPool->Get();
    card.SetOpenChatHistoryColorManager(&_openChatHistoryColorManager);
    return card;
}
