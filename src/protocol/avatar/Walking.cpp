/*
 * Translates walking to and from messages. Indoors, request and tick share the command WalkAvatars
 * and the key "walkTiles" but not the format: the request carries one player's path, the tick a
 * list of steps. Outside, one record serves both directions.
 */
#include "protocol/avatar/Walking.h"

#include "protocol/Reading.h"

// Lets Describe<WalkPath> list the nodes like a plain field: the whole path becomes one text.
static void WriteValue(services::DataObject& out, std::string_view key,
                       const std::vector<const Node*>& path) {
    out.PutText(key, Node::getTilesStringFromNodes(path));
}

template<>
struct Describe<WalkPath> {
    static void Keys(auto& key, auto& r) {
        key("userId", r.idUser);
        key("walkTiles", r.nodes);
        key("startPosition", r.startPosition);
        key("finalPosition", r.finalPosition);
    }
};
// Only the conversion to a message is instantiated, as a WalkPath is sent but not read here.
template services::DataObject ToTrama(const WalkPath&);

template<>
struct Describe<WalkTarget> {
    static constexpr RecordInfo Info{"WalkTarget"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.idUser);
        key("positionx", r.positionx);
        key("positiony", r.positiony);
        key("positionz", r.positionz);
    }
};
DEFINE_RECORD(WalkTarget);

static void OnWalkTickAvatars(const services::GameServerEvent& event) {
    Deliver(IncomingWalkAvatars({TileWalk::ListFromString(event.params->GetText("walkTiles"))}));
}

static const bool registeredWalking = Commands::Add({
    {.name = "WalkAvatars",
     .read = OnWalkTickAvatars,
     .to = Command::SentTo::Room,
     .traced = false},
    {.name = "UserWalkOutside",
     .read = Read<IncomingWalkOutside, Rule::None>,
     .to = Command::SentTo::Room},
});
