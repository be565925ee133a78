/*
 * Shows short-lived bubbles for what users do, one for each user, and stacks those that would
 * overlap. ReceiveTrama sorts the server's messages and passes them to the Add methods, which get
 * their bubble from ShowBubble and fill it. ShowBubble asks the user's old bubble to close, takes
 * a new one from the pool for its kind and records both in _listBubbles. When a bubble's time is
 * out, OnBubbleTimeOut drops the record and hands the bubble back to that pool. OnLateUpdate works
 * out the stacking anew from the recorded bubbles.
 */
#include "social/UI_EmojisManager.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarsManager.h"
#include "engine/ui/Markup.h"
#include "protocol/avatar/Actions.h"
#include "protocol/dropSystem/Drops.h"
#include "protocol/room/RoomUsers.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

ENGINE_COMPONENT(UI_BubbleAvatarPool);
ENGINE_COMPONENT(UI_EmojisManager);

void UI_EmojisManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_bubblesInScreen", _bubblesInScreen);
    f("_emojisCardPool", _emojisCardPool)("_chatCardPool", _chatCardPool);
    f("_openChatCardPool", _openChatCardPool)("_levelUpCardPool", _levelUpCardPool);
    f("_goldCardPool", _goldCardPool)("_silverCardPool", _silverCardPool);
}

void UI_EmojisManager::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingUserSetEmoji::Id, IncomingUserChatMsg::Id, IncomingUserOpenChat::Id,
               IncomingUserLeaveRoom::Id, IncomingUserLevelUp::Id, IncomingDropItemColect::Id});
}

// --- What the server tells ---

void UI_EmojisManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    // New levels and drops are handled before the state is tested, so they show whatever state the
    // message has. The messages further down need OPERATION_SUCCEED.
    if (const auto* reached = trama.As<IncomingUserLevelUp>()) {
        return AddLevelUpToUser(reached->idUser, reached->level);
    }
    if (const auto* drop = trama.As<IncomingDropItemColect>()) {
        const PrizeBundleData& prize = drop->prizeStruct;
        // The amount is read from the first statistic, so a coin prize with an empty list is
        // passed over.
        if (!prize.IsCoinReward() || prize.listUserStatisticInformation.empty()) return;
        return DropItemCollect(drop->idUser, prize.taskRewardType,
                               prize.listUserStatisticInformation[0].userStatisticVariation);
    }
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    if (const auto* emoji = trama.As<IncomingUserSetEmoji>()) {
        AddEmojiToUser(emoji->idUser, emoji->idEmoji);
    } else if (const auto* phrase = trama.As<IncomingUserChatMsg>()) {
        AddChatMsg(phrase->idUser, phrase->idChat);
    } else if (const auto* line = trama.As<IncomingUserOpenChat>()) {
        AddOpenChatMsg(line->idUser, line->chatMessage);
    } else if (const auto* left = trama.As<IncomingUserLeaveRoom>()) {
        RemoveBubbleByUser(left->idUser);
    }
}

// --- Bubbles ---

// Moves `place` up or down until it overlaps none of the others. Gap is larger than Least, so that
// rounding can't make `place` overlap the same rectangle again: the loop passes each one only once.
static engine::Rect Beside(const std::vector<engine::Rect>& others, engine::Rect place, bool up) {
    // Rectangles closer than Least count as overlapping. With another at 100 to 140, a place at
    // 120 to 150 moves up to 146 to 176, and 146 is clear of 140 + 5. Downwards it becomes 64 to
    // 94, and 94 + 5 is still below 100.
    constexpr float Gap = 6, Least = 5;
    const auto covers = [&](const engine::Rect& other) {
        return glm::all(glm::lessThan(place.min, other.max + Least)) &&
               glm::all(glm::lessThan(other.min, place.max + Least));
    };
    // A covered place moves by more than 1 in the chosen direction, so it can't come back to a
    // rectangle it has passed, and one round for each of the others is enough.
    for (std::size_t passed = 0; passed < others.size(); ++passed) {
        const auto other = std::ranges::find_if(others, covers);
        if (other == others.end()) break;
        const float height = place.Size().y;
        place.min.y = up ? other->max.y + Gap : other->min.y - Gap - height;
        place.max.y = place.min.y + height;
    }
    return place;
}

// Piles up bubbles that would overlap; those of avatars farther back come on top. A pile that would
// leave the screen is pushed down.
void UI_EmojisManager::OnLateUpdate() {
    const float end = _bubblesInScreen->GetComponent<engine::RectTransform>()->Size().y;
    std::vector<UI_BubbleAvatar*> bubbles;
    for (const Shown& shown : _listBubbles) {
        // A bubble whose place is still the default rectangle takes no part, or it would push
        // others away from a spot where nothing is drawn.
        if (shown.bubble && shown.bubble->place() != engine::Rect())
            bubbles.push_back(shown.bubble);
    }
    std::ranges::stable_sort(bubbles, {}, [](const UI_BubbleAvatar* each) {
        // A risen bubble at 198 sorts as 208 and so stays above an unrisen one at 200. The two
        // change order only once it drops below 190.
        constexpr float Steady = 10; // keeps two bubbles at the same height from swapping
        return each->place().min.y + (each->hasRisen() ? Steady : 0);
    });
    std::vector<engine::Rect> piled, taken;
    // First pass, from the lowest bubble up: each is lifted clear of those already piled, without
    // regard to the top of the screen.
    for (const UI_BubbleAvatar* bubble : bubbles) {
        piled.push_back(Beside(piled, bubble->place(), true));
    }
    // Second pass, from the top down. `piled` has the same order as `bubbles`, so its last entry
    // belongs to the bubble at hand.
    for (auto bubble = bubbles.rbegin(); bubble != bubbles.rend(); ++bubble) {
        engine::Rect place = piled.back();
        piled.pop_back();
        // With an end of 1000, a piled top of 1030 is lowered by 30. If the bubble's own place
        // already reaches 1010, it is lowered by 20 only, so this step never puts it below its own
        // place.
        const float above = std::max(place.max.y - std::max(end, (*bubble)->place().max.y), 0.0f);
        place.min.y -= above;
        place.max.y -= above;
        // A bubble that was lowered may now cover the next one, which Beside moves farther down.
        // The distance given to Rise is then negative if it ends below its own place.
        taken.push_back(Beside(taken, place, false));
        (*bubble)->Rise(taken.back().min.y - (*bubble)->place().min.y);
    }
}

// The 0 is a fixed part of the name and no padding: 7 gives UI_Emojis_07, and 12 gives
// UI_Emojis_012.
void UI_EmojisManager::AddEmojiToUser(std::string_view userId, int idEmoji) {
    if (auto* bubble = ShowBubble(_emojisCardPool, userId))
        bubble->picture().Load("UI_Emojis_0" + std::to_string(idEmoji));
}

void UI_EmojisManager::AddChatMsg(std::string_view userId, int idChat) {
    const std::string key = "chat.msg.id" + std::to_string(idChat);
    // Tested before ShowBubble, so a phrase without a text leaves the user's present bubble alone.
    if (!Qelm_Language::ContainsKey(key)) return;
    if (auto* bubble = ShowBubble(_chatCardPool, userId))
        bubble->text().SetText(Qelm_Language::GetTextByKey(key));
}

void UI_EmojisManager::AddOpenChatMsg(std::string_view userId, std::string_view chatMsg) {
    UI_BubbleAvatar* bubble = ShowBubble(_openChatCardPool, userId);
    if (!bubble) return;
    const std::string& name = bubble->avatar()->userInformation().userName;
    bubble->text().SetText("<b>" + engine::EscapeMarkup(name) +
                           "</b>: " + engine::EscapeMarkup(chatMsg));
}

void UI_EmojisManager::AddLevelUpToUser(std::string_view userId, int level) {
    if (auto* bubble = ShowBubble(_levelUpCardPool, userId))
        bubble->text().SetText(std::to_string(level));
}

void UI_EmojisManager::DropItemCollect(std::string_view userId, RewardType currency,
                                       int amountCoins) {
    // Any currency other than GOLD takes its bubble from the silver pool.
    const Pool& pool = currency == RewardType::GOLD ? _goldCardPool : _silverCardPool;
    if (auto* bubble = ShowBubble(pool, userId))
        bubble->text().SetText(std::to_string(amountCoins));
}

UI_BubbleAvatar* UI_EmojisManager::ShowBubble(const Pool& pool, std::string_view userId) {
    // The old bubble is asked to close before the avatar is looked up, so it goes even when no new
    // one can be shown.
    RemoveBubbleByUser(userId);
    const CurrentRoom* room = CurrentRoom::Instance();
    const AvatarsManager* avatars = room ? room->avatarsManager() : nullptr;
    AbstractAvatarController* avatar = avatars ? avatars->GetAvatar(userId) : nullptr;
    if (!avatar) return nullptr;

    UI_BubbleAvatar& bubble = pool->Get();
    bubble.object().SetParent(_bubblesInScreen);
    bubble.object().SetActive(true);
    bubble.Show(*avatar);
    // Subscribed at each showing, because OnBubbleTimeOut unsubscribes. A pooled bubble that kept
    // its handler would call it twice after its next use.
    bubble.OnTimeOut += {this, &UI_EmojisManager::OnBubbleTimeOut};
    _listBubbles.push_back({&bubble, pool});
    return &bubble;
}

UI_BubbleAvatar* UI_EmojisManager::GetBubbleControllerByUserId(std::string_view userId) const {
    for (const Shown& shown : _listBubbles) {
        const auto* avatar = shown.bubble ? shown.bubble->avatar() : nullptr;
        if (avatar && avatar->userId() == userId) return shown.bubble;
    }
    return nullptr;
}

void UI_EmojisManager::RemoveBubbleByUser(std::string_view userId) {
    if (auto* bubble = GetBubbleControllerByUserId(userId)) bubble->CloseOnTimeOut();
}

void UI_EmojisManager::OnBubbleTimeOut(UI_BubbleAvatar& bubble) {
    bubble.OnTimeOut -= {this, &UI_EmojisManager::OnBubbleTimeOut};
    const auto shown = std::ranges::find(_listBubbles, &bubble,
                                         [](const Shown& each) { return each.bubble.get(); });
    if (shown == _listBubbles.end()) return;
    // Copied before the erase, which destroys the record that `shown` points to.
    const Pool pool = shown->pool;
    _listBubbles.erase(shown);
    pool->ReturnToPool(bubble);
}
