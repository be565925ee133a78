// What players say and do for everybody in the room to see.
#include "server/Noise.h"
#include "server/Pace.h"
#include "server/TypedText.h"
#include "server/WorldServer.h"
#include "server/rooms/WorldAvatar.h"

using services::DataObject;

namespace {

struct Talk {
    Pace pace;
};

void Say(const WorldRequest& r) {
    const std::string line = TypedText::Decent(r.in.GetText("chatMessage"), 70);
    // Lines that are empty or only spaces are dropped first, so they don't count towards the
    // player's pace.
    if (line.find_first_not_of(' ') == line.npos || !Noise::IsBearable(r)) return;
    r.All(DataObject{}.PutText("userId", r.player.userId).PutText("chatMessage", line));
}

// Passes on an id from `first` to `last`, both included, under the same key it came with. Others
// are dropped without an answer.
template<const char* key, int first, int last>
void Show(const WorldRequest& r) {
    const int id = r.in.GetInt(key);
    if (id < first || id > last || !Noise::IsBearable(r)) return;
    r.All(DataObject{}.PutText("userId", r.player.userId).PutInt(key, id));
}

// Named arrays, because a string literal can't be a template argument for `key`.
constexpr char Phrase[] = "idChat", Emoji[] = "idEmoji", Animation[] = "idAnimation";

void Animate(const WorldRequest& r) {
    r.player.Of<WorldAvatar>().seat.clear(); // he stands up for it
    Show<Animation, 0, 6>(r);
}

} // namespace

bool Noise::IsBearable(const WorldRequest& r) {
    // One pace per player covers lines, phrases, emojis and animations together, so switching
    // between them doesn't allow more.
    return r.player.Of<Talk>().pace.Allows(5, 1000, r.world.now());
}

static constexpr int Flags = WorldCommand::InRoom | WorldCommand::Silent | WorldCommand::Light;
static const bool registered = WorldCommands::Add({
    {"UserOpenChat", Say, Flags},
    {"UserSetChatMsg", Show<Phrase, 1, 7>, Flags},
    {"UserSetEmoji", Show<Emoji, 1, 7>, Flags},
    {"UserPlayAnimation", Animate, Flags},
});
