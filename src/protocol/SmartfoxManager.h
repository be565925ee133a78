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

// The transport to the real game server. Requests leave through their own Send, which uses the
// connection held here; everything that arrives becomes records on the bus, inside this component's
// update. A lost connection is told once, as "ConnectionLost"; nothing reconnects by itself.
class SmartfoxManager : public Qelm_Singleton<SmartfoxManager>, public IMultiuser {
public:
    static constexpr const char* SMARTFOX_ZONE = "Home";

    void Initialize() override;

    void SetInstanceMultiuser(IMultiuser* multiuserInstance) override;
    void Send(const Qelm_AbstractTrama& trama) override;
    void Connect(const Qelm_ConnectMultiuserParams& parameters, ConnectCallback callback) override;
    bool Disconnect() override; // forgets every request that still waits for its answer
    bool ReConnect() override;  // a new client, not connected yet
    Qelm_ConnectionState GetConnectionState() const override { return _stateConnection; }
    void SetConnectionState(Qelm_ConnectionState state) override { _stateConnection = state; }

    // --- For requests ---
    static bool isConnected(); // there is a client to send with
    static bool hasRoom();

    static void SendExtension(const Command& command, const services::DataObject& payload,
                              bool toRoom);
    // The answer comes as an awaited command of that name.
    static void Login(const Command& command, const std::string& userName,
                      const std::string& userIdFirebase, const std::string& zone,
                      const services::DataObject& payload);

    // The oldest request of this kind gets no answer any more. One that comes yet is dropped, or
    // taken for that of the next.
    static void Forget(const Command& command);

    // The room that the player joined last. Nothing ever clears it.
    static void SetRoom(const services::GameServerRoom& room) { Instance()._room = room; }

    // Every change of the player's own numbers, once it has been made.
    static inline engine::Event<const UserStatisticInformation&> OnStatisticUpdate;

    // --- What rewards bring, for readers: it is delivered on the bus ---
    static void OnUserStatisticsInfo(const services::DataObject& payload);
    static void OnUserStatisticsInfoNoAuto(const services::DataObject& payload);
    static void AddItemToBag(const services::DataObject* object);
    static void RemoveItemFromBag(const services::DataObject* object);
    static void AddItemsToBag(const services::DataObject& payload);

    // The list under "userStatistics"; without it an error line and an empty one.
    static std::vector<UserStatisticInformation>
    getListUserStatisticInformationFromTrama(const services::DataObject& payload);

    // What connects. Tests put one in that they script; it serves from the next ReConnect on.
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
