/*
 * Asks the server for a game room's ranking whenever the panel opens, and leads from there into
 * the room. A loader is shown until the answer comes. The answer is sorted, numbered and kept in
 * _listRankingData, from which the scrolling base class gets its elements. The static gameRoomId
 * chooses the room for both the request and the entry, so it must be set before the panel opens.
 */
#include "outside/games/UI_GameRoomRankingPanel.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "data/GameData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "protocol/gameRoom/GameRoom.h"

#include <algorithm>

ENGINE_COMPONENT(UI_GameRoomRankingPanel);

static constexpr std::size_t RowsInSight = 9;

// Reports the event for this game room, and for all game rooms together.
static void ReportOfRoom(const std::string& event) {
    auto& analytics = Qelm_AnalyticsManager::Instance();
    analytics.CustomEvent(event + "_" + std::to_string(UI_GameRoomRankingPanel::gameRoomId));
    analytics.CustomEvent(event);
}

void UI_GameRoomRankingPanel::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_cardPool", _cardPool)("_loader", _loader)("_hand", _hand);
    f("_containerMyRanking", _containerMyRanking);
    f("_txtMyName", _txtMyName)("_txtMyRating", _txtMyRating);
    f("_btnPlay", _btnPlay)("_btnClose", _btnClose);
}

void UI_GameRoomRankingPanel::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this, IncomingGameRoomGetRankings::Id);
    _btnPlay->Clicked += {this, &UI_GameRoomRankingPanel::EnterGameRoom};
    _btnClose->Clicked += {this, &UI_GameRoomRankingPanel::Close};
}

void UI_GameRoomRankingPanel::OnOpen() {
    ReportOfRoom("custom_gameRoom_open_rankings");
    // The exchange clears the flag, so the hand is gone at the next opening unless the flag is set
    // again.
    _hand->SetActive(std::exchange(showHandTutorial, false));
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    _loader->SetActive(true);
    _containerMyRanking->SetActive(false);
    CleanViewportOfSnaphots();
    // Sent last, so that a quick answer isn't undone by the lines above.
    Qelm_Multiuser::Instance().Send(OutputGameRoomGetRankings({gameRoomId}));
}

void UI_GameRoomRankingPanel::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* ranking = trama.As<IncomingGameRoomGetRankings>();
    if (!ranking) return;
    std::vector<UserGameRoomStatistics> players = ranking->listRankingData;
    // The best come first, and players of equal rating keep the order in which the server sent
    // them.
    std::ranges::stable_sort(players, std::greater{}, &UserGameRoomStatistics::rating);
    _listRankingData.clear();
    for (UserGameRoomStatistics& player : players) {
        // The size before the insertion is the place: 0 for the first player, 1 for the second.
        _listRankingData.push_back({std::move(player), static_cast<int>(_listRankingData.size())});
    }
    // If the panel has been closed meanwhile, only the data is kept.
    if (!isOpen()) return;
    _loader->SetActive(false);
    ResetPosition();
    ShowObjects();
    ShowOwnRow(ranking->userGameRoomStatistics);
}

// `RowsInSight` rows fill the list's height. If there are fewer, each is a little taller.
void UI_GameRoomRankingPanel::OnAddCard(Card& card) {
    const float place = _content->parent()->GetComponent<engine::RectTransform>()->Height();
    // With fewer than 7 players the rows grow no further: a height of 630 gives 70 each for 12
    // players, and 90 each for 7 or for 3.
    const std::size_t rows = std::clamp<std::size_t>(_listRankingData.size(), 7, RowsInSight);
    card.GetComponent<engine::RectTransform>()->SetHeight(place / static_cast<float>(rows));
}

// Shows the player's own row below the list, unless his rating puts him among the rows in sight.
void UI_GameRoomRankingPanel::ShowOwnRow(const std::optional<UserGameRoomStatistics>& own) {
    // With 12 players the last row in sight has index 8, and a rating equal to that one hides the
    // own row. An empty list is tested first, because it has no last row to compare with.
    const std::size_t last = std::min(_listRankingData.size(), RowsInSight);
    const bool isShown =
        own && (last == 0 || own->rating < _listRankingData[last - 1].player.rating);
    _containerMyRanking->SetActive(isShown);
    if (!isShown) return;
    _txtMyName->SetPlainText(own->userName);
    _txtMyRating->SetText(std::to_string(own->rating));
}

void UI_GameRoomRankingPanel::EnterGameRoom() {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_gameRoom_open_rankings");
    // This must come before LoadScene, which is given only the scene's name: the room to enter is
    // left in GameData.
    GameData::SetRoomInformation({.roomType = gameRoomId,
                                  .roomIdInstance = "miniGameTile",
                                  .typeScene = TypeScene::GameRoom});
    if (auto* loader = UI_LoaderScreen::Instance())
        loader->OpenGreen(Qelm_Language::GetTextByKey("generic.label.loadingRoom"), true);
    world().LoadScene("RoomScene");
    ReportOfRoom("custom_gameRoom_enter_game");
}
