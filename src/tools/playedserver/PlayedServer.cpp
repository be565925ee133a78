#include "tools/playedserver/PlayedServer.h"

#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/players/UserInformation.h"
#include "data/players/UserStatisticInformation.h"
#include "data/rooms/RoomInformation.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"
#include "offline/tables/LocalCatalogDropSystem.h"
#include "offline/tables/LocalCatalogZarvelTrack.h"
#include "protocol/avatar/Skin.h"
#include "services/Digest.h"
#include "services/gameserver/DataValue.h"
#include "services/gameserver/Envelope.h"

#include <algorithm>

using services::Bytes;
using services::DataObject;
using services::LoopbackGameServer;

namespace {

constexpr const char* PlayerId = "player"; // of whoever is connected

// Everybody owns the first rows of each kind.
template<class Row>
services::DataArray SomeOf(const std::vector<Row>& rows, std::size_t most = 20) {
    services::DataArray owned;
    for (std::size_t i = 0; i < std::min(rows.size(), most); ++i) {
        owned.AddObject(DataObject{}
                            .PutInt("idItem", rows[i].idItem)
                            .PutText("idInstance", "instance" + std::to_string(i))
                            .PutInt("amount", 1));
    }
    return owned;
}

Bytes Frame(const std::string& command, const DataObject& answer) {
    using services::Envelope;
    return services::EncodeFrame(Envelope::Wrap(
        Envelope::Extension, Envelope::ExtensionCall,
        DataObject{}.Put("c", {services::ShortText{command}}).PutObject("p", answer)));
}

} // namespace

PlayedServer::PlayedServer()
    : _answers(MakeAnswers()), _network([this](Network& network, const Network::Request& request) {
          Answer(network, request);
      }) {}

PlayedServer::Answers PlayedServer::MakeAnswers() {
    Answers answers;
    answers["ConfigWithClient"] = DataObject{}.PutObject(
        "configWithClient",
        ToTrama(ConfigWithClient{.energyFull = 100, .experiencesToLevelUp = {50}}));
    const RoomInformation home{.roomType = RoomInformation::Loft,
                               .userName = FirstNick,
                               .roomIdInstance = "home",
                               .roomName = "Ana's home",
                               .isRoomEnterHome = true,
                               .typeScene = TypeScene::PrivateRoom};
    answers["ChooseAreaGetRooms"] =
        DataObject{}.PutArray("roomInformation", ListToTrama(std::vector{home}));
    answers["getUserStatus"] = DataObject{}.PutText("userStatus", "active");
    const UserStatisticInformation coins{
        .userId = PlayerId, .userStatisticValue = 500, .userStatisticVariation = 500};
    answers["LinkAccount"] =
        DataObject{}.PutArray("userStatistics", ListToTrama(std::vector{coins}));
    for (const char* command : {"friendlistGetFriendList", "GetRankingStats",
                                "GetSecretCodesStatus", "GetHasPendingPrizes"}) {
        answers[command] = {};
    }
    const auto add = [&](const char* kind, const char* key, const char* bagKey, const auto& rows) {
        answers["GetCatalog" + std::string(kind)] = DataObject{}.PutArray(key, ListToTrama(rows));
        answers["GetBag" + std::string(kind)] = DataObject{}.PutArray(bagKey, SomeOf(rows));
    };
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
    // A figure needs more than a few.
    answers["GetBagBodyParts"] = DataObject{}.PutArray(
        "bodyParts", SomeOf(LocalCatalogBodyParts::GetCatalogBodyParts(), 100));
    answers["GetCatalogDropSystem"] = DataObject{}.PutArray(
        "dropSystem", ListToTrama(LocalCatalogDropSystem::GetCatalogDropSystem()));
    answers["GetBagTutorialMissions"] = DataObject{}.PutArray("tutorialMissions", SomeOf(tasks));

    if (GameData::bodyPartsCatalogManager().Initialize(
            LocalCatalogBodyParts::GetCatalogBodyParts())) {
        answers["UserGetSkin"] = ToTrama(WornSkin{GetDefaultSkin()});
    }
    // The formulas are read against the catalogs of what they are about.
    if (GameData::objectCatalog().Initialize(objects) &&
        GameData::componentCatalog().Initialize(components)) {
        answers["GetCatalogCraftingFormulas"] = DataObject{}.PutArray(
            "objects", ListToTrama(LocalCatalog::GetCraftingFormulasForObjects()));
    }
    GameData::ReInitialize();
    return answers;
}

std::map<std::string, PlayedServer::Player> PlayedServer::FirstPlayer() const {
    const std::string digest = services::Md5(std::string(Network::SessionToken) + FirstSignInId);
    return {{digest, {FirstNick, _answers.at("UserGetSkin")}}};
}

void PlayedServer::RefuseNext(std::string errorCode) {
    const std::lock_guard lock(_refusing);
    _refusal = std::move(errorCode);
}

static bool Registers(const LoopbackGameServer::Request& request) {
    return request.parameters.GetText("typeOperation") == "typeOperationRegister";
}

void PlayedServer::Answer(Network& network, const Network::Request& request) {
    const bool enters = request.command.empty();
    const std::string command = !enters              ? request.command
                                : Registers(request) ? "RegisterUser"
                                                     : "LoginSmartfox";
    const auto answer = enters ? std::optional(Enter(request)) : Find(request);
    if (!answer) return;
    const Failure failure = _failure.exchange(Failure::None);
    if (failure == Failure::None) return network.Respond(command, *answer);
    Fail(network, failure, Frame(command, *answer));
}

std::optional<DataObject> PlayedServer::Find(const Network::Request& request) {
    if (_player && request.command == "UserGetSkin") return _player->skin;
    if (_player && request.command == "UserChangeSkin") {
        _player->skin = request.parameters;
        return DataObject(request.parameters)
            .PutArray("userStatistics", {})
            .PutArray("objects", {});
    }
    const auto found = _answers.find(request.command);
    if (found == _answers.end()) return std::nullopt;
    DataObject answer = found->second;
    // A search is told which one it was.
    const char* search = "roomsSearchType";
    if (request.parameters.Has(search)) answer.PutInt(search, request.parameters.GetInt(search));
    return answer;
}

// Lets a player in who is known or registers.
DataObject PlayedServer::Enter(const Network::Request& request) {
    const auto refuse = [](std::string errorCode) {
        return DataObject{}.PutInt("state", 2).PutText("errorCode", std::move(errorCode));
    };
    {
        const std::lock_guard lock(_refusing);
        if (!_refusal.empty()) return refuse(std::exchange(_refusal, {}));
    }
    if (Registers(request)) {
        const std::string& nick = request.parameters.GetText("userName");
        const auto hasNick = [&](const auto& player) { return player.second.nick == nick; };
        if (std::ranges::any_of(_players, hasNick)) return refuse("DuplicateNick");
        _players[request.passwordDigest].nick = nick;
    }
    const auto player = _players.find(request.passwordDigest);
    if (player == _players.end()) return refuse("UserNotRegisteredTryToRegister");
    _player = &player->second;
    return DataObject{}.PutObject(
        "userInformation", ToTrama(UserInformation{.userId = PlayerId, .userName = _player->nick}));
}

void PlayedServer::Fail(Network& network, Failure failure, const Bytes& answer) {
    const auto middle = answer.begin() + static_cast<std::ptrdiff_t>(answer.size() / 2);
    switch (failure) {
    case Failure::Killed:
        return network.CloseConnection();
    case Failure::Garbage:
        return network.SendBytes({'H', 'T', 'T', 'P', '/', '1', '.', '1', ' ', '5', '0', '0'});
    case Failure::HalfFrame:
        network.SendBytes({answer.begin(), middle});
        return network.CloseConnection();
    case Failure::SlowFrame:
        network.SendBytes({answer.begin(), middle});
        return network.SendBytes({middle, answer.end()});
    default:
        return; // it stalls
    }
}
