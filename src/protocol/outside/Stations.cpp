/*
 * Handles the things in the outside areas that a player can use: birds, bubbles, trees, the
 * temple's eyes and minigames. The Describe records give the keys of the requests and replies. The
 * four kinds of reward share ReadReward(), which looks at the fields of the reply type to decide
 * whether there is something to give and whether it is for this player. Replies can concern other
 * players in the area, so several handlers compare the user's id with the player's before they
 * act.
 */
#include "protocol/outside/Stations.h"

#include "protocol/Reading.h"

using services::DataObject;
using services::GameServerEvent;

template<>
struct Describe<BirdId> {
    static constexpr RecordInfo Info{"OutputBirdGetStatus"};
    static void Keys(auto& key, auto& r) { key("birdId", r.idBird); }
};
DEFINE_RECORD(BirdId);

template<>
struct Describe<BirdState> {
    static constexpr RecordInfo Info{"BirdState"};
    static void Keys(auto& key, auto& r) { key.Leniently("birdStatus", r.birdStatus); }
};
DEFINE_RECORD(BirdState);

template<>
struct Describe<BirdFlight> {
    static constexpr RecordInfo Info{"OutputBirdFlyOut"};
    static void Keys(auto& key, auto& r) {
        key("birdId", r.idBird);
        key("birdHappiness", r.birdHappiness);
        key("birdVelocity", r.birdVelocity);
        key("birdStrength", r.birdStrength);
    }
};
DEFINE_RECORD(BirdFlight);

template<>
struct Describe<ReturnedBird> {
    static constexpr RecordInfo Info{"OutputBirdCollectReward"};
    static void Keys(auto& key, auto& r) {
        key("birdId", r.idBird);
        key("idInstance", r.idInstance);
    }
};
DEFINE_RECORD(ReturnedBird);

template<>
struct Describe<BirdReward> {
    static constexpr RecordInfo Info{"IncomingBirdCollectReward"};
    static void Keys(auto& key, auto& r) {
        key("birdId", r.idBird);
        // The key is the same as in ReturnedBird, though the field has another name there.
        key("idInstance", r.idInstanceBird);
        // ReadReward() finds this field by its name, idUser. If it were renamed, the code would
        // still compile, but each bird's reward would count as the player's own.
        key("userId", r.idUser);
        key.Leniently("structItemData", r.listStructItemData);
    }
};
DEFINE_RECORD(BirdReward);

template<>
struct Describe<BubbleSpot> {
    static constexpr RecordInfo Info{"BubbleSpot"};
    static void Keys(auto& key, auto& r) {
        key("bubbleId", r.bubbleId);
        key("bubbleIdInstance", r.bubbleIdInstance);
    }
};
DEFINE_RECORD(BubbleSpot);

template<>
struct Describe<BubbleReward> {
    static constexpr RecordInfo Info{"IncomingBubbleComponentCollection"};
    static void Keys(auto& key, auto& r) {
        key("bubbleId", r.idBubble);
        key("bubbleIdInstance", r.idBubbleInstance);
        key("userId", r.idUser);
        key.Leniently("structItemData", r.listStructItemData);
    }
};
DEFINE_RECORD(BubbleReward);

template<>
struct Describe<ShakenTree> {
    static constexpr RecordInfo Info{"OutputTreeComponentCollection"};
    static void Keys(auto& key, auto& r) { key("treeId", r.treeId); }
};
DEFINE_RECORD(ShakenTree);

template<>
struct Describe<TreeReward> {
    static constexpr RecordInfo Info{"IncomingTreeComponentCollection"};
    static void Keys(auto& key, auto& r) {
        key("treeId", r.idTree);
        key("userId", r.idUser);
        key("treeResult", r.treeResult);
        // treeResult has to be read before this line, since it decides whether the list is looked
        // at. A tree that gives nothing leaves the list empty.
        if (r.treeResult) key.Leniently("structItemData", r.listStructItemData);
    }
};
DEFINE_RECORD(TreeReward);

template<>
struct Describe<OwnTempleEyes> {
    static constexpr RecordInfo Info{"OutputTempleEyesStatus"};
    static void Keys(auto& key, auto& r) { key("templeEyesStatus", r.eyesStatus); }
};
DEFINE_RECORD(OwnTempleEyes);

template<>
struct Describe<OthersTempleEyes> {
    static constexpr RecordInfo Info{"IncomingTempleEyesStatus"};
    static void Keys(auto& key, auto& r) {
        // Takes over the key of the player's own record and adds whose eyes they are, so both
        // directions keep the same form.
        Describe<OwnTempleEyes>::Keys(key, r);
        key("userId", r.userId);
    }
};
DEFINE_RECORD(OthersTempleEyes);

template<>
struct Describe<PlayedGame> {
    static constexpr RecordInfo Info{"OutputOnMiniGameComplete"};
    static void Keys(auto& key, auto& r) { key("gameId", r.idGame); }
};
DEFINE_RECORD(PlayedGame);

template<>
struct Describe<MiniGameReward> {
    // This record has no idUser, so ReadReward() takes each of these rewards as the player's own.
    static constexpr RecordInfo Info{"IncomingOnMiniGameComplete"};
    static void Keys(auto& key, auto& r) {
        key("gameId", r.idGame);
        key.Leniently("structItemData", r.listStructItemData);
    }
};
DEFINE_RECORD(MiniGameReward);

// --- Rewards ---

// Delivers a station's reward, after putting it into the player's bags and wallet. A reward without
// items is an error, whoever it is for.
template<class Reply>
static void ReadReward(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<Reply, Rule::Map>(in)) return;
    const auto reply = ReadReply<Reply>(in);

    bool gives = true;
    // Only a reply type with a treeResult can say that there is nothing to give; for the others
    // gives stays true. A tree with treeResult false skips the check for items and the bags, but
    // its reply is still delivered.
    if constexpr (requires { reply.treeResult; }) gives = reply.treeResult;
    // The test looks at the raw message, not at the list in the reply. If it fails, the error is
    // logged and no reply is delivered.
    if (gives && !in.Has("objects")) {
        return Qelm_DebugConsole::ErrorLog("SmartfoxManager:On" + event.command, "objects == null");
    }
    bool isOwn = true;
    // A type without idUser keeps isOwn true. With one, a reward that names somebody else changes
    // nothing in this player's bags.
    if constexpr (requires { reply.idUser; }) isOwn = IsPlayer(reply.idUser);
    if (gives && isOwn) {
        // Both calls come before Deliver(), so whoever hears the reply finds the items already in
        // the bag.
        SmartfoxManager::AddItemsToBag(in);
        SmartfoxManager::OnUserStatisticsInfo(in);
    }
    // Rewards of other players are delivered as well, so a receiver that cares has to check idUser
    // itself.
    Deliver(reply);
}

static void OnBirdFlyOut(const GameServerEvent& event) {
    // The reply goes out before the statistics are handled, the reverse of ReadReward(). A
    // receiver should not count on new statistics yet.
    Deliver(IncomingBirdFlyOut(ReadRecord<BirdState>(*event.params)));
    SmartfoxManager::OnUserStatisticsInfo(*event.params);
}

static void OnGetBubbleStatus(const GameServerEvent& event) {
    if (event.params->GetInt("state") != 0) return;
    // One message becomes one IncomingShowBubble for each bubble, the same reply that the
    // "ShowBubble" command gives. A list of three delivers three replies, an empty list none.
    for (const auto& bubble : ListFromTrama<BubbleData>(event.params->GetArray("listBubbles"))) {
        Deliver(IncomingShowBubble({bubble.id, bubble.idInstance}));
    }
}

static void OnTempleEyesStatus(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingTempleEyesStatus, Rule::Drop>(in)) return;
    auto eyes = ReadRecord<OthersTempleEyes>(in);
    // The player's own eyes are dropped here, so receivers hear only about those of others.
    if (!IsPlayer(eyes.userId)) Deliver(IncomingTempleEyesStatus(std::move(eyes)));
}

// Everyone in the area gets these replies. A failure names nobody, and goes only to the player.
static bool IsOwnTree(const Qelm_AbstractIncomingTrama& heard, const Qelm_AbstractIncomingTrama&) {
    // As<>() gives null for a reply of another type, which then does not count as the answer. If
    // another player shakes a tree while this one waits, the id differs and the request stays
    // open.
    const auto* reward = heard.As<IncomingTreeComponentCollection>();
    return reward && (reward->idUser.empty() || IsPlayer(reward->idUser));
}

// "TreeComponentCollection" is the one entry with an answers test, because a reply to somebody
// else's request can arrive under the same command. "ShowBubble" and "MiniGameComplete" name no
// target, while the other entries use RoomIfAny.
static const bool registeredStations = [] {
    using enum Command::SentTo;
    return Commands::Add({
        {.name = "BirdGetStatus",
         .read = Read<IncomingBirdGetStatus, Rule::None>,
         .awaited = true,
         .to = RoomIfAny,
         .refuse = Refuse<IncomingBirdGetStatus>,
         .refused = Command::Refused::Unanswered},
        {.name = "BirdFlyOut",
         .read = OnBirdFlyOut,
         .to = RoomIfAny,
         .refuse = Refuse<IncomingBirdFlyOut>,
         .refused = Command::Refused::Unanswered},
        {.name = "BirdCollectReward",
         .read = ReadReward<IncomingBirdCollectReward>,
         .to = RoomIfAny},
        {.name = "GetBubbleStatus", .read = OnGetBubbleStatus, .to = RoomIfAny},
        {.name = "ShowBubble", .read = Read<IncomingShowBubble, Rule::None>},
        {.name = "BubbleComponentCollection",
         .read = ReadReward<IncomingBubbleComponentCollection>,
         .to = RoomIfAny},
        {.name = "TreeComponentCollection",
         .read = ReadReward<IncomingTreeComponentCollection>,
         .to = RoomIfAny,
         .refuse = Refuse<IncomingTreeComponentCollection>,
         .refused = Command::Refused::Unanswered,
         .answers = IsOwnTree},
        {.name = "templeEyesStatus", .read = OnTempleEyesStatus, .to = RoomIfAny},
        {.name = "MiniGameComplete",
         .read = ReadReward<IncomingOnMiniGameComplete>,
         .refuse = Refuse<IncomingOnMiniGameComplete>,
         .refused = Command::Refused::Unanswered},
    });
}();
