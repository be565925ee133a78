/*
 * Ties what avatars say and do to the keys of its messages. Each Describe names the keys of one
 * record, and the table at the end gives the reader for each command. Open chat uses two records
 * under one command: ChatLine goes out with both the typed and the filtered text, while
 * HeardChatLine takes in just the sender and the typed text and shortens it.
 */
#include "protocol/avatar/Actions.h"

#include "protocol/Reading.h"

#include <algorithm>

template<>
struct Describe<ChatPhrase> {
    static constexpr RecordInfo Info{"ChatPhrase"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.idUser);
        key("idChat", r.idChat);
    }
};
DEFINE_RECORD(ChatPhrase);

template<>
struct Describe<ChatLine> {
    static constexpr RecordInfo Info{"OutputUserOpenChat"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.idUser);
        key("userName", r.userName);
        key("chatMessage", r.chatMessage);
        key("chatMessageFiltered", r.chatMessageFilter);
    }
};
DEFINE_RECORD(ChatLine);

template<>
struct Describe<HeardChatLine> {
    static constexpr RecordInfo Info{"IncomingUserOpenChat"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.idUser);
        key("chatMessage", r.chatMessage);
    }
    // Cuts the text to MaxCharacters characters, counted in UTF-8 rather than in bytes, so that a
    // character of several bytes is never split.
    static void Finish(HeardChatLine& r) {
        std::string& text = r.chatMessage;
        int characters = 0;
        const auto end = std::ranges::find_if(text, [&](unsigned char byte) {
            // Continuation bytes (binary 10xxxxxx) fail the first test and are not counted. With
            // 71 characters, the first byte of the last one raises the count to 71, which is over
            // 70, and the cut starts there. With 70 or fewer, the search ends at end() and nothing
            // is erased.
            return (byte & 0xC0) != 0x80 && ++characters > HeardChatLine::MaxCharacters;
        });
        text.erase(end, text.end());
    }
};
DEFINE_RECORD(HeardChatLine);

template<>
struct Describe<AvatarAnimation> {
    static constexpr RecordInfo Info{"AvatarAnimation"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.idUser);
        key("idAnimation", r.idAnimation);
    }
};
DEFINE_RECORD(AvatarAnimation);

template<>
struct Describe<AvatarEmoji> {
    static constexpr RecordInfo Info{"AvatarEmoji"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.idUser);
        key("idEmoji", r.idEmoji);
    }
};
DEFINE_RECORD(AvatarEmoji);

template<>
struct Describe<ReachedLevel> {
    static constexpr RecordInfo Info{"IncomingUserLevelUp"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.idUser);
        key("level", r.level);
    }
};
DEFINE_RECORD(ReachedLevel);

static const bool registeredActions = [] {
    using enum Command::SentTo;
    return Commands::Add({
        {.name = "UserSetChatMsg", .read = Read<IncomingUserChatMsg, Rule::None>, .to = Room},
        {.name = "UserOpenChat", .read = Read<IncomingUserOpenChat, Rule::None>, .to = Room},
        {.name = "UserPlayAnimation",
         .read = Read<IncomingUserPlayAnimation, Rule::None>,
         .to = Room},
        {.name = "UserSetEmoji", .read = Read<IncomingUserSetEmoji, Rule::None>, .to = Room},
        {.name = "UserLevelUp", .read = Read<IncomingUserLevelUp, Rule::None>},
    });
}();
