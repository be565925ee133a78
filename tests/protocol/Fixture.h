/*
 * Puts a scripted client in place of the real connection, so that a test can read what the game
 * sends and answer as the server. Sent looks at the way out; Answer and Read respond to a command
 * and step the world once, so that the bus can deliver the message. Connect comes first, because
 * there is no server to talk to until the manager has asked for a client.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/Fixture.h"
#include "data/players/UserInformation.h"
#include "protocol/ScriptedGameServerClient.h"
#include "protocol/SmartfoxManager.h"
#include "support/AnalyticsCapture.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

// The transport, connected to a game server whose part the test plays.
class ProtocolTest : public DataTest {
protected:
    using Lines = std::vector<std::string>;

    ProtocolTest() {
        // The factory keeps the client that it hands out, so server is the same object that the
        // manager talks to.
        SmartfoxManager::SetClientFactory(
            [this] { return server = std::make_shared<services::ScriptedGameServerClient>(); });
        bus.SetInstanceMultiuser(&SmartfoxManager::Instance());
    }

    void Connect() {
        bus.Connect({"server", 9933}, {});
        world.Step(0.02f);
        // Drops the events of connecting, so that a test sees only those it causes itself.
        analytics.events().clear();
    }
    static void EnterRoom() { SmartfoxManager::SetRoom({7, "room"}); }
    static void SignIn(const std::string& userId) { GameData::userInformation().userId = userId; }

    // The request as it reaches the server; nothing if it isn't sent.
    std::optional<services::ScriptedGameServerClient::Request>
    Sent(const Qelm_AbstractTrama& request) {
        // Emptied first, so that the last request can only come from this call.
        server->requests.clear();
        bus.Send(request);
        if (server->requests.empty()) return std::nullopt;
        return server->requests.back();
    }

    // Makes Heard() return the messages with these ids, as "id:state".
    void Listen(std::initializer_list<std::string_view> ids) {
        for (const auto id : ids) {
            bus.Suscribe(&ear, id);
        }
    }
    // Hands over the messages and leaves the list empty, so each call returns only what came since
    // the one before.
    Lines Heard() { return std::exchange(ear.heard, {}); }
    Lines Answer(const std::string& command, std::string_view json) {
        server->Respond(command, Object(json));
        world.Step(0.02f);
        return Heard();
    }

    // The record that the bus delivers for this answer, or nothing.
    template<class Record>
    std::optional<Record> Read(const std::string& command, std::string_view json) {
        std::optional<Record> record;
        // Writes into the local record, so it must be unsubscribed before this method returns. A
        // message of another type leaves the record empty, and of several matching ones the last
        // stays.
        const Qelm_Multiuser::TramaCallback keep{
            &ear, [&record](const Qelm_AbstractIncomingTrama& trama) {
                if (const auto* read = trama.As<Record>()) record.emplace(*read);
            }};
        bus.Suscribe(Record::Id, keep);
        server->Respond(command, Object(json));
        world.Step(0.02f);
        bus.Unsuscribe(Record::Id, keep);
        return record;
    }

    struct Ear : engine::Trackable, IReceiveTrama {
        void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override {
            heard.push_back(std::string(trama.TramaID()) + ":" + std::to_string(trama.state()));
        }
        Lines heard;
    };

    Qelm_Multiuser& bus = Qelm_Multiuser::Instance();
    AnalyticsCapture analytics;
    Ear ear;
    std::shared_ptr<services::ScriptedGameServerClient> server;
};
