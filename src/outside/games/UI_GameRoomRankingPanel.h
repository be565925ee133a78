#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "outside/games/UI_GameRoomRankingCard.h"

namespace engine {
class Button;
class Label;
} // namespace engine

// Lists the best players of a game room, and has the button that leads into the room.
class UI_GameRoomRankingPanel : public Qelm_UI_AbstractUIElementWithScroll<UI_GameRoomRankingCard>,
                                public IReceiveTrama {
public:
    inline static int gameRoomId = 0;            // the room whose ranking is loaded on opening
    inline static bool opensNext = false;        // true after a game: the hub then opens this panel
    inline static bool showHandTutorial = false; // true: a hand will point at the play button

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::GAME_ROOM_RANKING; }

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
    void EnterGameRoom();

protected:
    void OnStarted() override;
    void OnOpen() override;

    std::vector<GameRoomRank> GetListElements() override { return _listRankingData; }
    Pool& cardPool() override { return *_cardPool; }
    void OnAddCard(Card& card) override;

private:
    void ShowOwnRow(const std::optional<UserGameRoomStatistics>& own);

    std::vector<GameRoomRank> _listRankingData; // the best first
    engine::Ref<UI_GameRoomRankingCardPool> _cardPool;
    engine::Ref<engine::SceneObject> _loader, _hand, _containerMyRanking;
    engine::Ref<engine::Label> _txtMyName, _txtMyRating;
    engine::Ref<engine::Button> _btnPlay, _btnClose;
};
