/*
 * Signs players in, registers new ones and answers requests about an account: its status, linking,
 * deletion and reports. Login turns away what can't get in, then finds the player by a value made
 * from the password digest, or makes one through Register, and ties player and line to each other.
 * A moderator's report changes the reported player's Judgement, which getUserStatus later tells.
 * The table at the end connects the handlers to their commands when the program starts, and has
 * GiveLostHomes run through the opened hook.
 */
#include "data/RecordKeys.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/core/Log.h"
#include "server/Energy.h"
#include "server/Judgement.h"
#include "server/Neighbours.h"
#include "server/Pace.h"
#include "server/TypedText.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"
#include "services/signin/NonceGenerator.h"

#include <algorithm>
#include <charconv>
#include <set>

using services::DataObject;

// --- Signing in ---

// "1.10" is newer than "1.9".
static bool IsOlder(std::string_view version, std::string_view minimum) {
    // Takes the first number off the text. A part that is missing or no number counts as 0, as
    // from_chars then leaves number alone, so "1.2" equals "1.2.0".
    const auto next = [](std::string_view& rest) {
        int number = 0;
        const auto dot = std::min(rest.find('.'), rest.size());
        std::from_chars(rest.data(), rest.data() + dot, number);
        rest.remove_prefix(std::min(dot + 1, rest.size()));
        return number;
    };
    // Goes on until both are used up: for "1.2" and "1.2.1" the third round compares 0 with 1, so
    // the first is older.
    while (!version.empty() || !minimum.empty()) {
        const int mine = next(version), theirs = next(minimum);
        if (mine != theirs) return mine < theirs;
    }
    return false;
}

// A name is also taken if another one looks like it: one player could pass for the other.
static bool IsTaken(const WorldServer& world, const std::string& nick) {
    const std::string key = TypedText::KeyOf(nick), look = TypedText::LookOf(nick);
    return std::ranges::any_of(world.players(), [&](const auto& each) {
        const std::string& name = each.second->userName;
        return TypedText::KeyOf(name) == key || TypedText::LookOf(name) == look;
    });
}

static bool IsNickFit(const WorldServer& world, const std::string& nick) {
    constexpr std::size_t Shortest = 3, Longest = 30; // characters
    // Counts characters, not bytes: in UTF-8, the further bytes of a character begin with the bits
    // 10. "Zoë" has 4 bytes but 3 characters, and is just long enough.
    const auto length =
        std::size_t(std::ranges::count_if(nick, [](char c) { return (c & 0xC0) != 0x80; }));
    return length >= Shortest && length <= Longest && !TypedText::KeyOf(nick).empty() &&
           TypedText::Decent(nick) == nick && !IsTaken(world, nick);
}

// What everybody begins with. It has a colour of every family, and the colours of these clothes, so
// that the first look costs nothing. The first mission about patterns points at the fourth one.
// Patterns 507 and 512 are on the walls of new homes.
static void GiveBelongings(WorldServer& world, WorldPlayer& player) {
    WorldChanges changes(world, player);
    for (const char* model :
         {"Chair_j", "Chair_j", "Chair_j", "Table_b", "Table_e", "Table_o", "Table_q", "Table_p"}) {
        if (const auto* row = world.catalogs.objects.GetItemByPrefabName(model)) {
            changes.Give(ItemType::OBJECT, row->idItem);
        }
    }
    const std::pair<ItemType, std::vector<int>> First[] = {
        {ItemType::STICKER, {0, 1, 2, 3}},
        {ItemType::TEXTURE, {0, 1, 2, 7, 9, 10, 500, 501, 502, 503, 507, 512}},
        {ItemType::BODY_PARTS, {0,   1,   100, 101, 102, 103, 104, 105, 200, 201, 206,
                                207, 300, 303, 305, 309, 401, 402, 403, 500, 501, 502}},
        {ItemType::COLOR, {6, 19, 32, 37, 45, 55, 64, 79, 96, 110, 130, 165, 170, 175, 181}},
        {ItemType::EMOJI, {1, 2, 3, 4}},
        {ItemType::ANIMATIONS, {1, 2, 3, 4}}};
    for (const auto& [type, ids] : First) {
        for (const int id : ids) {
            changes.Give(type, id);
        }
    }
    for (int component = 0; component <= 10; ++component) {
        changes.Give(ItemType::COMPONENT, component, 10);
    }
}

// Which tutorial a new player gets, and its first step.
static OnboardingStatus FirstStep(const WorldServer::Settings& settings) {
    OnboardingStatus status;
    status.tutorialVersion = OnboardingStatus::TUTORIAL_VERSION(settings.tutorialVersion);
    status.tutorialStatus = OnboardingStatus::TUTORIAL_STATUS::CONTEXT_TUTORIAL;
    status.contextTutorialID = ContextTutorialId::PLAY_ANIMATION;
    return status;
}

// GiveLostHomes knows a home by isRoomEnterHome and userId; without the flag, the player would get
// another one at the next opening.
static void GiveHome(WorldServer& world, const WorldPlayer& player) {
    world.AddRoom({.roomType = RoomInformation::Room,
                   .userId = player.userId,
                   .userName = player.userName,
                   .roomIdInstance = world.NewId(),
                   .roomName = player.userName,
                   .isRoomEnterHome = true,
                   .typeScene = TypeScene::PrivateRoom});
}

// Players whose home was lost with a damaged file get an empty one.
static void GiveLostHomes(WorldServer& world) {
    std::set<std::string> housed;
    for (const auto& [id, room] : world.rooms()) {
        if (room->isRoomEnterHome) housed.insert(room->userId);
    }
    for (const auto& [id, player] : world.players()) {
        if (!Neighbours::IsOne(*player) && !housed.contains(id)) GiveHome(world, *player);
    }
}

static WorldPlayer& Register(WorldServer& world, const std::string& account,
                             const std::string& nick, const DataObject& in) {
    // The fields are read before AddPlayer is called, so one of the wrong type throws while there
    // is no player yet. Login catches that and refuses.
    WorldPlayer& player =
        world.AddPlayer({.userId = world.NewId(),
                         .userName = nick,
                         .account = account,
                         .providerType = TypedText::OneLine(in.GetText("providerType")),
                         .email = TypedText::OneLine(in.GetText("email")),
                         .userRaceType = in.GetInt("userRaceType"),
                         .userRaceIndex = in.GetInt("userRaceIndex"),
                         .coins = 200,
                         .silverCoins = 300,
                         .energy = 100,
                         .heartsAvailable = 3,
                         .onboarding = FirstStep(world.settings),
                         .registered = world.now(),
                         .lastSeen = world.date()});
    GiveBelongings(world, player);
    GiveHome(world, player);
    WorldCommands::RunHooks<&WorldHooks::registered>(world, player);
    return player;
}

void WorldServer::Login(WorldLine& line, const std::string& userName,
                        const std::string& passwordDigest, const std::string& zone,
                        const DataObject& in) {
    constexpr int WrongZone = 1, ServerIsFull = 5;
    // A line that has signed in already keeps its player; a second login on it gets no answer.
    if (line.player) return;
    std::string operation, version;
    try {
        // Read first: if the version then has the wrong type, the operation is kept, and the
        // version stays empty, which IsOlder takes for 0.
        operation = in.GetText("typeOperation");
        version = in.GetText("version");
    } catch (const services::DataTypeError&) {
    }
    if (zone != "Home" || passwordDigest.empty() || operation.empty()) {
        return line.RefuseLogin(WrongZone);
    }
    const bool registers = operation == "typeOperationRegister";
    const std::string command = registers ? "RegisterUser" : "LoginSmartfox";
    const auto refuse = [&](const char* errorCode) {
        line.Send(command, DataObject{}.PutInt("state", 2).PutText("errorCode", errorCode), {});
    };
    // If the world isn't open yet, a sign-in opens it, before _players is searched. As long as
    // isOpen() stays false, the next sign-in tries again.
    if (!isOpen()) {
        try {
            Open(date());
        } catch (const std::exception& error) {
            engine::LogError(error.what());
            return refuse("DatabaseNotReady");
        }
    }
    if (IsOlder(version, settings.minimumVersion)) return refuse("InvalidVersion");

    // This value alone decides who signs in; userName only matters as the nick of a new player. So
    // registering with a known digest signs that player in.
    const std::string account =
        services::NonceGenerator::GenerateSHA256NonceFromRawNonce(passwordDigest);
    const auto known = std::ranges::find_if(
        _players, [&](const auto& each) { return each.second->account == account; });
    WorldPlayer* player = known == _players.end() ? nullptr : known->second.get();
    // A player who is online gets in even when the server is full, since the old line ends below:
    // with 20 of 20 lines taken, the count doesn't grow.
    if (int(_lines.size()) >= settings.mostPlayers && !(player && player->isOnline())) {
        return line.RefuseLogin(ServerIsFull);
    }
    if (!player && !registers) return refuse("UserNotRegisteredTryToRegister");
    if (player) {
        // Has to come before the new line is set below, or it would end that one.
        Kick(*player, WorldLine::Reason::Kick); // a new sign-in ends the old one
        WorldCommands::RunHooks<&WorldHooks::signedIn>(*this, *player);
        player->lastSeen = date();
        Save(*player);
    } else {
        try {
            const std::string& typed = in.GetText("userName");
            const std::string nick = TypedText::OneLine(typed.empty() ? userName : typed);
            if (!IsNickFit(*this, nick)) return refuse("DuplicateNick");
            if (!line.MayRegister()) return refuse("ServerIsFull");
            player = &Register(*this, account, nick, in);
        } catch (const services::DataTypeError&) {
            return line.RefuseLogin(WrongZone);
        }
    }
    // Set in both directions before Send: the player leads to the line, and the line to the
    // player.
    player->line = &line;
    line.player = player;
    _lines.insert(&line);
    Send(*player, command,
         DataObject{}
             .PutInt("state", 0)
             .PutObject("userInformation", player->Tell(WorldPlayer::For::Himself, false)));
    CommitSoon();
}

// --- The account ---

template<>
struct Describe<Judgement> {
    static constexpr RecordInfo Info{"Judgement"};
    static void Keys(auto& key, auto& r) {
        key("times", r.times);
        key("suspendedUntil", r.suspendedUntil);
        key("isBanned", r.isBanned);
    }
};
DEFINE_RECORD(Judgement);

namespace {

// A ban goes before a suspension. The hours are rounded up, so that a suspended player is never
// told 0: with an hour and a half left, adding an hour less 1 and dividing by an hour gives 2,
// while exactly one hour gives 1.
DataObject Tell(const Judgement& judgement, std::int64_t now) {
    const std::int64_t left = judgement.suspendedUntil - now;
    const bool isSuspended = left > 0;
    return DataObject{}
        .PutText("userStatus", judgement.isBanned ? "ban"
                               : isSuspended      ? "suspended"
                                                  : "active")
        .PutText("reportMsg", "")
        .PutInt("reportType", 0)
        .PutInt("hours",
                isSuspended ? std::int32_t((left + WorldRules::Hour - 1) / WorldRules::Hour) : 0);
}

void TellStatus(const WorldRequest& r) {
    const DataObject status = Tell(r.player.Of<Judgement>(), r.world.now());
    r.Answer(status);
    if (status.GetText("userStatus") == "active") Energy::TellTime(r.world, r.player);
}

// Whatever isn't in the list makes a guest, an empty text too. The comparison is exact, so
// LinkAccount turns the name into lower case first.
bool IsGuest(const std::string& provider) {
    static constexpr std::string_view Accounts[] = {"google", "facebook", "apple", "email"};
    return !std::ranges::count(Accounts, provider);
}

void LinkAccount(const WorldRequest& r) {
    std::string provider = r.in.GetText("providerType");
    std::ranges::transform(provider, provider.begin(),
                           [](unsigned char c) { return std::tolower(c); });
    if (IsGuest(provider)) return r.Refuse();
    // Has to be asked before the provider is replaced below. Only the step from guest to account
    // earns the 100 coins; linking again just changes the e-mail address and provider.
    const bool isFirst = IsGuest(r.player.providerType);
    r.player.email = TypedText::OneLine(r.in.GetText("email"));
    r.player.providerType = provider;
    WorldChanges changes(r.world, r.player);
    if (isFirst) changes.Add(UserStatistic::COINS, 100);
    r.Answer(changes.Tell());
}

void DeleteAccount(const WorldRequest& r) {
    // Comes first, as there is no player to answer once RemovePlayer has run.
    r.Answer();
    const std::string userId = r.player.userId;
    WorldServer& world = r.world;
    WorldCommands::RunHooks<&WorldHooks::deleted>(world, r.player);
    // Only ids are gathered here: removing a room within the loop would change the collection that
    // it goes through. RemovePlayer has to leave the rooms in place, as each id is looked up again
    // after it.
    std::vector<std::string> rooms;
    for (const auto& [id, room] : world.rooms()) {
        if (room->userId == userId) rooms.push_back(id);
    }
    world.RemovePlayer(r.player);
    for (const std::string& id : rooms) {
        world.RemoveRoom(*world.FindRoom(id));
    }
}

struct Reports {
    Pace pace;
};

// A moderator's report suspends the player at once: for a day, then for three, then for good.
void Report(const WorldRequest& r) {
    WorldPlayer* reported = r.world.FindPlayer(r.in.GetText("reportUserId"));
    if (!reported || reported == &r.player) return;
    if (!r.player.Of<Reports>().pace.Allows(5, 60'000, r.world.now())) return;
    // A report by any player is written down, but only a moderator's goes on to a penalty. The
    // room is taken for granted here, hence InRoom in the table below.
    r.world.Write("report", DataObject{}
                                .PutText("userId", r.player.userId)
                                .PutText("userName", r.player.userName)
                                .PutText("reportUserId", reported->userId)
                                .PutText("reportUserName", reported->userName)
                                .PutInt("reportType", r.in.GetInt("reportType"))
                                .PutText("reportMsg", TypedText::OneLine(r.in.GetText("reportMsg")))
                                .PutText("room", r.room->roomIdInstance)
                                .PutLong("timeStamp", r.world.now()));
    engine::Log(r.player.userName + " reports " + reported->userName); // for the host of a world
    if (!r.player.moderator) return;
    Judgement& judgement = reported->Of<Judgement>();
    // Indexed by the penalties so far: 0 gives 24 hours, 1 gives 72, and from 2 on it is a ban.
    // The 2 below has to stay the array's size.
    constexpr int Hours[] = {24, 72};
    if (judgement.times < 2) {
        // Counted from now, not from the end of a running suspension: a second report one hour
        // after the first leaves 72 hours, not 95.
        judgement.suspendedUntil = r.world.now() + Hours[judgement.times] * WorldRules::Hour;
    } else {
        judgement.isBanned = true;
    }
    ++judgement.times;
    r.world.Save(*reported);
    r.world.Send(*reported, judgement.isBanned ? "banUser" : "suspendUser",
                 Tell(judgement, r.world.now()).PutInt("state", 0));
    r.world.LeaveRoom(*reported);
    // Closes the connection only later: otherwise "connection lost" could replace the notice.
    r.world.After(10'000, [&world = r.world, id = reported->userId] {
        // Looks the player up by id, since the account may have been deleted meanwhile, and a kept
        // pointer would then lead nowhere.
        if (WorldPlayer* player = world.FindPlayer(id)) world.Kick(*player, WorldLine::Reason::Ban);
    });
}

} // namespace

// The initializer runs when the program starts, so nothing has to call it. The hook is added only
// if the first Add returned true.
static const bool registered =
    WorldCommands::Add({
        {"getUserStatus", TellStatus, WorldCommand::Light | WorldCommand::AtStart},
        {"LinkAccount", LinkAccount},
        {"deleteAccount", DeleteAccount},
        {"reportUser", Report, WorldCommand::InRoom | WorldCommand::Silent},
    }) &&
    WorldCommands::Add(WorldHooks{.opened = GiveLostHomes});
