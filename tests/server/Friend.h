#pragma once

#include "services/gameserver/TcpGameServerClient.h"

#include <gtest/gtest.h>

#include <chrono>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <thread>

// A player at the other end of the network, without the game around him: all waits are for what the
// world says, so a busy machine only makes them longer.
class Friend : public engine::Trackable {
public:
    // Registers the name, or comes back to the account that has it.
    Friend(int port, const std::string& name) {
        using services::GameServerEvent;
        _client.AddListener(GameServerEvent::Kind::Connection,
                            {this, [this](const GameServerEvent&) { _heard["connected"]; }});
        for (const auto end :
             {GameServerEvent::Kind::ConnectionLost, GameServerEvent::Kind::LoginError}) {
            _client.AddListener(end, {this, [this](const GameServerEvent&) { isLost = true; }});
        }
        _client.AddListener(GameServerEvent::Kind::ExtensionResponse,
                            {this, [this](const GameServerEvent& event) {
                                 if (event.command == "JoinRoomRequest") _room = event.room;
                                 _heard[event.command].push_back(event.params.value());
                             }});
        _client.Connect("127.0.0.1", port);
        if (!Await([&] { return _heard.contains("connected"); })) return;
        _client.Login(name, "sign-in of " + name, "Home",
                      services::DataObject{}
                          .PutText("typeOperation", "typeOperationRegister")
                          .PutText("userName", name));
        const services::DataObject answer = Hear("RegisterUser");
        isIn = answer.Has("state") && answer.GetInt("state") == 0;
        if (isIn) userId = answer.GetObject("userInformation")->GetText("userId");
    }

    void Say(const std::string& command, const services::DataObject& in = {}) {
        _client.SendExtension(command, in, _room ? &*_room : nullptr);
    }

    // The next message of that name; an empty object when none comes.
    services::DataObject Hear(const std::string& command) {
        auto& heard = _heard[command];
        if (!Await([&] { return !heard.empty(); })) return {};
        services::DataObject out = std::move(heard.front());
        heard.pop_front();
        return out;
    }

    services::DataObject Ask(const std::string& command, const services::DataObject& in = {}) {
        _heard.erase(command);
        Say(command, in);
        return Hear(command);
    }

    template<class Condition>
    bool Await(Condition condition) {
        using namespace std::chrono_literals;
        const auto until = std::chrono::steady_clock::now() + 60s;
        while (!condition()) {
            if (isLost || std::chrono::steady_clock::now() > until) return condition();
            std::this_thread::sleep_for(1ms);
            _client.ProcessEvents();
        }
        return true;
    }

    bool isIn = false, isLost = false;
    std::string userId;

private:
    services::TcpGameServerClient _client;
    std::optional<services::GameServerRoom> _room;
    std::map<std::string, std::deque<services::DataObject>> _heard; // not yet asked for by a test
};
