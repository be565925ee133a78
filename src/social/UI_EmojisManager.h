#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/RewardType.h"
#include "social/UI_BubbleAvatar.h"

struct UI_BubbleAvatarPool : Qelm_GenericObjectPool<UI_BubbleAvatar> {
    UI_BubbleAvatarPool() : Qelm_GenericObjectPool(3) {}
};

// What everybody in the room says and shows, in bubbles over their heads: phrases, lines, emoji,
// new levels and found coins. Each avatar has one bubble at most.
class UI_EmojisManager : public Qelm_UI_AbstractElement, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::EMOJIS_PANEL; }

    void AddEmojiToUser(std::string_view userId, int idEmoji);
    void AddChatMsg(std::string_view userId, int idChat); // one of the game's ready-made phrases
    void AddOpenChatMsg(std::string_view userId, std::string_view chatMsg);
    void AddLevelUpToUser(std::string_view userId, int level);
    void DropItemCollect(std::string_view userId, RewardType currency, int amountCoins);

    UI_BubbleAvatar* GetBubbleControllerByUserId(std::string_view userId) const; // null: none
    void RemoveBubbleByUser(std::string_view userId);

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnLateUpdate() override;

private:
    using Pool = engine::Ref<UI_BubbleAvatarPool>;

    // Replaces the bubble that the user has. Null when he isn't in the room.
    UI_BubbleAvatar* ShowBubble(const Pool& pool, std::string_view userId);
    void OnBubbleTimeOut(UI_BubbleAvatar& bubble);

    engine::Ref<engine::SceneObject> _bubblesInScreen;
    Pool _emojisCardPool, _chatCardPool, _openChatCardPool, _levelUpCardPool, _goldCardPool,
        _silverCardPool;

    struct Shown {
        engine::Ref<UI_BubbleAvatar> bubble;
        Pool pool; // the pool to which it returns
    };
    std::vector<Shown> _listBubbles;
};
