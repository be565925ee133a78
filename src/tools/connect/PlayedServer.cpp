/*
 * Answers a game client from a table of ready-made replies, built once from the local catalogs
 * before the network starts. Each request is looked up by its command and gets the stored reply,
 * unless a failure was ordered, which then spoils that one reply. The table doesn't change
 * afterwards, so the network's thread can read it without a lock; the ordered failure is atomic
 * because another thread sets it.
 */
#include "tools/connect/PlayedServer.h"

#include "data/GameData.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"
#include "offline/tables/LocalCatalogDropSystem.h"
#include "offline/tables/LocalCatalogZarvelTrack.h"
#include "services/gameserver/DataValue.h"
#include "services/gameserver/Envelope.h"

#include <algorithm>

using services::Bytes;
using services::DataObject;

namespace {

// The player owns the first rows of each kind.
template<class Row>
services::DataArray SomeOf(const std::vector<Row>& rows) {
    constexpr std::size_t Most = 20;
    services::DataArray owned;
    // A catalog with fewer than 20 rows is owned whole, and an empty one gives an empty bag.
    for (std::size_t i = 0; i < std::min(rows.size(), Most); ++i) {
        // Instance ids count from 0 within each kind, so instance0 occurs in several bags.
        owned.AddObject(DataObject{}
                            .PutInt("idItem", rows[i].idItem)
                            .PutText("idInstance", "instance" + std::to_string(i))
                            .PutInt("amount", 1));
    }
    return owned;
}

// Builds the encoded bytes of an answer, which Fail needs in order to cut one in the middle.
// Ordinary answers go through Network::Respond instead.
Bytes Frame(const std::string& command, const DataObject& answer) {
    using services::Envelope;
    return services::EncodeFrame(Envelope::Wrap(
        Envelope::Extension, Envelope::ExtensionCall,
        DataObject{}.Put("c", {services::ShortText{command}}).PutObject("p", answer)));
}

} // namespace

// The network is the last member, so the answers and the failure exist before it can call back,
// and it is destroyed before them.
PlayedServer::PlayedServer()
    : _answers(MakeAnswers()), _network([this](Network& network, const Network::Request& request) {
          Answer(network, request);
      }) {}

PlayedServer::Answers PlayedServer::MakeAnswers() {
    Answers answers;
    answers["LoginSmartfox"] = DataObject{}.PutObject(
        "userInformation", ToTrama(UserInformation{.userId = "player", .userName = "Ana"}));
    // Fills two answers from one list of rows. For "Component", GetCatalogComponent has all rows
    // under "components", and GetBagComponent has the first 20 under "objects".
    const auto add = [&](const char* kind, const char* key, const char* bagKey, const auto& rows) {
        answers["GetCatalog" + std::string(kind)] = DataObject{}.PutArray(key, ListToTrama(rows));
        answers["GetBag" + std::string(kind)] = DataObject{}.PutArray(bagKey, SomeOf(rows));
    };
    // These three are kept because they are needed again below, for the formulas and the tutorial
    // missions.
    const auto objects = LocalCatalog::GetCatalogObjects();
    const auto components = LocalCatalog::GetCatalogComponents();
    const auto tasks = LocalCatalog::GetCatalogTasks();
    add("Objects", "objects", "objects", objects);
    add("Colors", "colors", "objects", LocalCatalog::GetCatalogColors());
    add("Stickers", "stickers", "objects", LocalCatalog::GetCatalogStickers());
    add("Textures", "textures", "objects", LocalCatalog::GetCatalogTextures());
    add("Component", "components", "objects", components);
    add("Tasks", "tasks", "tasks", tasks);
    add("BankBundle", "bankBundle", "bankBundle", LocalCatalog::GetCatalogBankBundle());
    add("BodyParts", "bodyParts", "bodyParts", LocalCatalogBodyParts::GetCatalogBodyParts());
    add("ZarvelTrack", "zarvelTrack", "objects", LocalCatalogZarvelTrack::GetCatalogZarvelTrack());
    add("Emoji", "objects", "objects", LocalCatalog::GetCatalogEmoji());
    add("Animations", "objects", "objects", LocalCatalog::GetCatalogAnimation());
    answers["GetCatalogDropSystem"] = DataObject{}.PutArray(
        "dropSystem", ListToTrama(LocalCatalogDropSystem::GetCatalogDropSystem()));
    answers["GetBagTutorialMissions"] = DataObject{}.PutArray("tutorialMissions", SomeOf(tasks));

    // The formulas are read against the catalogs of what they are about.
    if (GameData::objectCatalog().Initialize(objects) &&
        GameData::componentCatalog().Initialize(components)) {
        answers["GetCatalogCraftingFormulas"] = DataObject{}.PutArray(
            "objects", ListToTrama(LocalCatalog::GetCraftingFormulasForObjects()));
    }
    // GameData is shared with a client in the same program, so it is reinitialised once the
    // formulas have been turned into their answer, and also if a catalog was refused.
    GameData::ReInitialize();
    return answers;
}

void PlayedServer::Answer(Network& network, const Network::Request& request) {
    // A request without a command is taken as the sign-in.
    const std::string command = request.command.empty() ? "LoginSmartfox" : request.command;
    const auto found = _answers.find(command);
    // An unknown command gets no answer, and a failure that was ordered stays pending for the next
    // known one.
    if (found == _answers.end()) return;
    // Reads and clears the order in one step, so it spoils a single answer and an order from the
    // other thread can't get lost in between.
    const Failure failure = _failure.exchange(Failure::None);
    if (failure == Failure::None) return network.Respond(command, found->second);
    Fail(network, failure, Frame(command, found->second));
}

void PlayedServer::Fail(Network& network, Failure failure, const Bytes& answer) {
    // Rounds down: 101 bytes are cut into 50 and 51.
    const auto middle = answer.begin() + static_cast<std::ptrdiff_t>(answer.size() / 2);
    switch (failure) {
    case Failure::Killed:
        return network.CloseConnection();
    case Failure::Garbage:
        // Sends the start of an HTTP reply where the client expects a frame, and leaves the
        // connection open.
        return network.SendBytes({'H', 'T', 'T', 'P', '/', '1', '.', '1', ' ', '5', '0', '0'});
    case Failure::HalfFrame:
        network.SendBytes({answer.begin(), middle});
        return network.CloseConnection();
    case Failure::SlowFrame:
        network.SendBytes({answer.begin(), middle});
        // Nothing is missing here, but the client has to join two pieces into one frame.
        return network.SendBytes({middle, answer.end()});
    default:
        // The connection stays open without an answer, so the client must give up by itself.
        return; // it stalls
    }
}
