#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "data/players/UserStatisticInformation.h"
#include "services/gameserver/GameServerClient.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct Command;

// The transport that talks to a game server through a client: over the network, or inside this
// program (SetClientFactory). Requests send themselves through the connection held here; whatever
// arrives is read and delivered on the bus, inside this component's update. A lost connection is
// reported once, as "ConnectionLost"; nothing reconnects by itself.
class SmartfoxManager : public Qelm_Singleton<SmartfoxManager>, public IMultiuser {
public:
    static constexpr const char* SMARTFOX_ZONE = "Home";

    void Initialize() override;

    void SetInstanceMultiuser(IMultiuser* multiuserInstance) override;
    void Send(const Qelm_AbstractTrama& trama) override;
    void Connect(const Qelm_ConnectMultiuserParams& parameters, ConnectCallback callback) override;
    bool Disconnect() override; // forgets every request that still waits for its answer
    bool ReConnect() override;  // makes a new client, which is not connected yet
    Qelm_ConnectionState GetConnectionState() const override { return _stateConnection; }
    void SetConnectionState(Qelm_ConnectionState state) override { _stateConnection = state; }

    // --- For requests ---
    static bool isConnected(); // there is a client to send with
    static bool hasRoom();

    static void SendExtension(const Command& command, const services::DataObject& payload,
                              bool toRoom);
    // The answer arrives under the command's name; the command must be `awaited`.
    static void Login(const Command& command, const std::string& userName,
                      const std::string& userIdFirebase, const std::string& zone,
                      const services::DataObject& payload);

    // Stops waiting for the answer to the oldest request of this kind. If that answer still comes,
    // it is dropped, or taken for the answer to the next request.
    static void Forget(const Command& command);

    // The room that the player joined last. Nothing ever clears it.
    static void SetRoom(const services::GameServerRoom& room) { Instance()._room = room; }

    // Raised when one of the player's own numbers has changed and may be shown.
    static inline engine::Event<const UserStatisticInformation&> OnStatisticUpdate;

    // --- For functions that read replies: these deliver the contents of rewards on the bus ---
    static void OnUserStatisticsInfo(const services::DataObject& payload);
    static void OnUserStatisticsInfoNoAuto(const services::DataObject& payload);
    static void AddItemToBag(const services::DataObject* object);
    static void RemoveItemFromBag(const services::DataObject* object);
    static void AddItemsToBag(const services::DataObject& payload);

    // The list under "userStatistics". If there is none, logs an error and returns an empty one.
    static std::vector<UserStatisticInformation>
    getListUserStatisticInformationFromTrama(const services::DataObject& payload);

    // Makes the client that connects, by default one for TCP. A change applies to later clients.
    using MakeClient = std::function<std::shared_ptr<services::GameServerClient>()>;
    static void SetClientFactory(MakeClient makeClient);

protected:
    void OnUpdate() override;
    void OnDestroyed() override;

private:
    // A request that waits for its answer.
    struct Waiting {
        const Command* command;
        int match; // the int that the answer must repeat, where the command asks for one
        bool isLogin = false;
    };

    void CreateSmartfox();
    void OnConnection(const services::GameServerEvent& event);
    void OnConnectionLost(const services::GameServerEvent& event);
    void OnLoginError(const services::GameServerEvent& event);
    void OnExtensionResponse(const services::GameServerEvent& event);
    static void OnJoinRoom(const services::GameServerEvent& event);
    static void OnLogMessage(const services::GameServerEvent& event);

    int TakeWaiting(const Command& command, const services::DataObject& answer);

    std::shared_ptr<services::GameServerClient> _sfs;
    std::optional<services::GameServerRoom> _room;
    std::vector<Waiting> _waiting;
    ConnectCallback _callbackConnection;
    Qelm_ConnectionState _stateConnection = Qelm_ConnectionState::NONE;
};
