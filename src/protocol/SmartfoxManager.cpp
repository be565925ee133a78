/*
 * Connects the game to its server: it owns the client, sends commands through it and hands what
 * arrives to the commands' readers. OnUpdate lets the client process its events, which reach the
 * listeners set in CreateSmartfox. Awaited commands and logins leave an entry in _waiting when
 * they are sent; the answer takes it out again, and without an entry an awaited answer isn't read.
 * Disconnect drops the client and the waits together, so a new client starts without old entries.
 * The last functions turn rewards in a payload into messages on the bus.
 */
#include "protocol/SmartfoxManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/bags/BagTramas.h"
#include "engine/core/Log.h"
#include "protocol/Commands.h"
#include "protocol/SharedWait.h"
#include "protocol/connection/ConnectionLost.h"
#include "protocol/user/UserStatistics.h"
#include "services/gameserver/TcpGameServerClient.h"

#include <algorithm>
#include <exception>

using services::DataObject;
using services::GameServerEvent;
using Kind = GameServerEvent::Kind;

ENGINE_COMPONENT(SmartfoxManager);

static SmartfoxManager::MakeClient& ClientFactory() {
    // The TCP client is the default until SetClientFactory replaces it.
    static SmartfoxManager::MakeClient factory = [] {
        return std::make_shared<services::TcpGameServerClient>();
    };
    return factory;
}

void SmartfoxManager::SetClientFactory(MakeClient makeClient) {
    // Takes effect at the next CreateSmartfox; a client that already exists stays in use.
    ClientFactory() = std::move(makeClient);
}

// --- Connection ---

void SmartfoxManager::Initialize() {
    CreateSmartfox();
    // These two calls are made only so that both singletons exist before the first request is
    // sent.
    UserStatisticsManager::Instance();
    SharedWait::Instance();
}

void SmartfoxManager::OnDestroyed() {
    Disconnect();
}

void SmartfoxManager::OnUpdate() {
    const auto client = _sfs; // keeps it alive: a listener may release it
    if (client) client->ProcessEvents();
}

void SmartfoxManager::CreateSmartfox() {
    _sfs = ClientFactory()();
    _sfs->AddListener(Kind::ConnectionLost, {this, &SmartfoxManager::OnConnectionLost});
    _sfs->AddListener(Kind::LoginError, {this, &SmartfoxManager::OnLoginError});
    _sfs->AddListener(Kind::ExtensionResponse, {this, &SmartfoxManager::OnExtensionResponse});
    _sfs->AddListener(Kind::JoinRoom, &SmartfoxManager::OnJoinRoom);
    for (const Kind kind : {Kind::PublicMessage, Kind::UserEnterRoom, Kind::UserExitRoom,
                            Kind::Info, Kind::Warning, Kind::Error}) {
        _sfs->AddListener(kind, &SmartfoxManager::OnLogMessage);
    }
}

void SmartfoxManager::SetInstanceMultiuser(IMultiuser*) {
    // The argument isn't used; the call only resets the state.
    _stateConnection = Qelm_ConnectionState::NONE;
}

void SmartfoxManager::Connect(const Qelm_ConnectMultiuserParams& parameters,
                              ConnectCallback callback) {
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_connect_smartfox");
    // After Disconnect there is no client, so connecting again makes a new one with its listeners.
    if (!_sfs) CreateSmartfox();
    _callbackConnection = std::move(callback);
    const services::GameServerClient::Listener onConnection{this, &SmartfoxManager::OnConnection};
    // Removed before it is added, so that a second Connect before the first has been answered
    // doesn't leave the listener there twice.
    _sfs->RemoveListener(Kind::Connection, onConnection);
    _sfs->AddListener(Kind::Connection, onConnection);
    _sfs->Connect(parameters.ip, parameters.port);
}

void SmartfoxManager::OnConnection(const GameServerEvent& event) {
    // The listener serves one attempt only; the next Connect adds it again.
    _sfs->RemoveListener(Kind::Connection, {this, &SmartfoxManager::OnConnection});
    Qelm_AnalyticsManager::Instance().CustomEvent(event.success ? "custom_connect_smartfox_succeed"
                                                                : "custom_connect_smartfox_failed");
    _callbackConnection(event.success ? Qelm_ConnectionState::CONNECTED
                                      : Qelm_ConnectionState::CONNECTION_LOST);
}

void SmartfoxManager::OnConnectionLost(const GameServerEvent&) {
    // Set before the message goes out, so subscribers are called with the new state in place.
    _stateConnection = Qelm_ConnectionState::CONNECTION_LOST;
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(IncomingConnectionLost());
}

bool SmartfoxManager::Disconnect() {
    // _sfs is emptied before the client disconnects, so whatever that triggers already finds no
    // client, and a read loop in OnExtensionResponse stops. A second call finds null and skips
    // this step.
    if (const auto client = std::exchange(_sfs, nullptr)) client->Disconnect();
    _waiting.clear();
    // These waits end without a refusal. Whoever wants the screens to be told must deliver the
    // refusals first, as SharedWait does when the connection is lost.
    SharedWait::Forget();
    return true;
}

bool SmartfoxManager::ReConnect() {
    Disconnect();
    CreateSmartfox();
    _stateConnection = Qelm_ConnectionState::NONE;
    return true;
}

// --- Requests ---

bool SmartfoxManager::isConnected() {
    // True as long as a client exists, which is from CreateSmartfox until Disconnect.
    // InstanceIfAny keeps the question from creating the manager.
    const SmartfoxManager* self = InstanceIfAny();
    return self && self->_sfs;
}

bool SmartfoxManager::hasRoom() {
    const SmartfoxManager* self = InstanceIfAny();
    return self && self->_room;
}

void SmartfoxManager::Send(const Qelm_AbstractTrama& trama) {
    if (Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE::TRAMA_OUT)) {
        Qelm_DebugConsole::TraceLog(LOG_TYPE::TRAMA_OUT, trama.TramaID());
    }
    trama.Send();
}

static int MatchIn(const Command& command, const DataObject& payload) {
    // Without a `matches` key the result is 0 for request and answer alike, so an answer fits
    // every waiting request of its command.
    return command.matches.empty() ? 0 : payload.GetInt(command.matches);
}

void SmartfoxManager::SendExtension(const Command& command, const DataObject& payload,
                                    bool toRoom) {
    SmartfoxManager& self = Instance();
    // Noted before sending, so the entry is there when the answer comes. The caller must have
    // checked isConnected, since _sfs is used without a test.
    if (command.awaited) self._waiting.push_back({&command, MatchIn(command, payload)});
    self._sfs->SendExtension(std::string(command.name), payload,
                             toRoom && self._room ? &*self._room : nullptr);
}

void SmartfoxManager::Forget(const Command& command) {
    SmartfoxManager* self = InstanceIfAny();
    if (!self) return;
    // SharedWait refuses one request at a time, so one entry goes with it. If it was the last for
    // an awaited command, a late answer finds none and is dropped. Comparing addresses is enough,
    // as each command has one place in the table.
    const auto oldest = std::ranges::find(self->_waiting, &command, &Waiting::command);
    if (oldest != self->_waiting.end()) self->_waiting.erase(oldest);
}

void SmartfoxManager::Login(const Command& command, const std::string& userName,
                            const std::string& userIdFirebase, const std::string& zone,
                            const DataObject& payload) {
    SmartfoxManager& self = Instance();
    // A login is noted even if its command isn't awaited, because OnLoginError finds the commands
    // to answer by isLogin.
    self._waiting.push_back({.command = &command, .match = 0, .isLogin = true});
    self._sfs->Login(userName, userIdFirebase, zone, payload);
}

// --- What arrives ---

static void ReadGuarded(const Command& command, const GameServerEvent& event) {
    // A reader that throws on a malformed message is logged under its command's name, and the
    // caller goes on with its next read.
    try {
        command.read(event);
    } catch (const std::exception& error) {
        Qelm_DebugConsole::ErrorLog("SmartfoxManager:" + std::string(command.name), "",
                                    error.what());
    }
}

int SmartfoxManager::TakeWaiting(const Command& command, const DataObject& answer) {
    const int match = MatchIn(command, answer);
    // Takes out all matching entries at once and returns how many there were. With two requests
    // waiting for match 7, the first answer with 7 gives 2 and is read twice; a second one gives 0
    // and is dropped.
    return static_cast<int>(std::erase_if(_waiting, [&](const Waiting& each) {
        return each.command == &command && each.match == match;
    }));
}

void SmartfoxManager::OnExtensionResponse(const GameServerEvent& event) {
    const Command* command = Commands::Find(event.command);
    // An unknown command has no `traced` flag and is logged too.
    if ((!command || command->traced) && Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE::TRAMA_IN)) {
        Qelm_DebugConsole::TraceLog(LOG_TYPE::TRAMA_IN, event.command);
    }
    if (!command || !command->read || !event.params) return;
    const auto client = _sfs; // a reader may disconnect: then the rest is dropped
    // The entries are gone before the reader runs, so a request that it sends waits for its own
    // answer. A command that isn't awaited is read once, whoever asked.
    int times = command->awaited ? TakeWaiting(*command, *event.params) : 1;
    while (times-- > 0 && _sfs == client) {
        ReadGuarded(*command, event);
    }
}

void SmartfoxManager::OnJoinRoom(const GameServerEvent& event) {
    // From now on, requests for the room are addressed to this one.
    SetRoom(*event.room);
}

// The zone has refused a login. The commands that wait for it read this event as their answer.
void SmartfoxManager::OnLoginError(const GameServerEvent& event) {
    // Collected and removed before any reader runs: a reader may log in again, and that new entry
    // must not be taken for a refused one.
    std::vector<Waiting> refused;
    std::ranges::copy_if(_waiting, std::back_inserter(refused), &Waiting::isLogin);
    std::erase_if(_waiting, [](const Waiting& each) { return each.isLogin; });
    for (const Waiting& each : refused) {
        ReadGuarded(*each.command, event);
    }
}

void SmartfoxManager::OnLogMessage(const GameServerEvent& event) {
    const std::string params = event.params ? event.params->ToLogText() : "";
    switch (event.kind) {
    case Kind::UserEnterRoom:
        return engine::Log("OnUserEnterRoom:" + params);
    case Kind::UserExitRoom:
        return engine::Log("OnUserExitRoom:" + params);
    case Kind::PublicMessage:
        return engine::Log("[" + (event.room ? event.room->name : "") + "]: " + event.message);
    case Kind::Info:
        return engine::Log("[SFS > INFO] " + event.message);
    case Kind::Warning:
        return engine::Log("[SFS > WARN] " + event.message);
    // Of the kinds registered in CreateSmartfox, only Error gets here.
    default:
        return engine::Log("[SFS > ERROR] " + event.message);
    }
}

// --- Rewards ---

std::vector<UserStatisticInformation>
SmartfoxManager::getListUserStatisticInformationFromTrama(const DataObject& payload) {
    // A missing list is logged, but the read still goes on.
    if (!payload.Has("userStatistics")) {
        Qelm_DebugConsole::ErrorLog("SmartfoxManager:OnUserStatisticsInfo",
                                    "listUserStatistics == null");
    }
    return ListFromTrama<UserStatisticInformation>(payload.GetArray("userStatistics"));
}

void SmartfoxManager::OnUserStatisticsInfo(const DataObject& payload) {
    // ReadAfterStatistics calls this before it delivers its own reply, so the numbers arrive
    // first.
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(
        IncomingChangeAvatarStatistic({getListUserStatisticInformationFromTrama(payload)}));
}

void SmartfoxManager::OnUserStatisticsInfoNoAuto(const DataObject& payload) {
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(
        IncomingChangeAvatarStatisticNoAuto({getListUserStatisticInformationFromTrama(payload)}));
}

template<class Trama>
static void DeliverBagItem(const DataObject* object, std::string_view from) {
    // A missing object and one that gives no item end the same way: an error under the caller's
    // name, and no message.
    const auto item = object ? AbstractBagItem::GetBagItemFromTrama(*object) : nullptr;
    if (!item) return Qelm_DebugConsole::ErrorLog(from, "bagItem == null");
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(Trama(item));
}

void SmartfoxManager::AddItemToBag(const DataObject* object) {
    DeliverBagItem<IncomingAddItemToBag>(object, "SmartfoxManager:AddItemToBag");
}

void SmartfoxManager::RemoveItemFromBag(const DataObject* object) {
    DeliverBagItem<IncomingRemoveItemFromBag>(object, "SmartfoxManager:RemoveItemFromBag");
}

void SmartfoxManager::AddItemsToBag(const DataObject& payload) {
    // Unlike missing statistics, a missing list ends the call here, and nothing is delivered.
    if (!payload.Has("objects")) {
        return Qelm_DebugConsole::ErrorLog("SmartfoxManager:AddItemsToBag", "bagItems == null");
    }
    // The whole list goes out as one message, not one for each item.
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(
        IncomingAddItemsToBag(AbstractBagItem::GetBagsItemFromTrama(payload.GetArray("objects"))));
}
