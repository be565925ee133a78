#pragma once

#include "server/WorldServer.h"
#include "services/Digest.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

constexpr std::int64_t Noon = 1'798'027'200'000; // 23 December 2026

// A player without the game around him: asks the world and hears what it tells.
//
//     Visitor ana(world, "Ana");
//     const DataObject bag = ana.Ask("GetBagObjects");
//     ana.Ask("BuyItemFromCatalog", R"({"idItem": 1034, "itemType": 0})");
class Visitor : public WorldLine {
public:
    // Registers the name, or signs in to the account that has it.
    Visitor(WorldServer& world, std::string name) : _world(world), name(std::move(name)) {
        SignIn();
    }
    ~Visitor() override { _world.Leave(*this); }

    void SignIn() {
        const std::string digest = services::Md5(_world.sessionToken() + "sign-in of " + name);
        const auto login = [&](const char* operation) {
            _world.Login(*this, name, digest, "Home",
                         services::DataObject{}
                             .PutText("typeOperation", operation)
                             .PutText("version", "1.0")
                             .PutText("userName", name));
        };
        login("typeOperationLogin");
        if (!player) login("typeOperationRegister");
    }

    // The player's record. What a test changes in it by hand is stored as well.
    WorldPlayer& me() {
        _world.Save(*player);
        return *player;
    }

    // The answer under the command's name; an empty object when nothing was said.
    services::DataObject Ask(const std::string& command, const services::DataObject& in = {}) {
        heard.clear();
        _world.Receive(*this, command, in,
                       player && player->room ? std::optional(player->room->number) : std::nullopt);
        ExpectAllIsStored(command);
        return Heard(command);
    }
    services::DataObject Ask(const std::string& command, const std::string& json) {
        return Ask(command, services::DataObject::FromJson(json));
    }

    std::string Home() {
        return Ask("ChooseAreaGetRooms", R"({"roomsSearchType": 0})")
            .GetArray("roomInformation")
            .GetObject(0)
            .GetText("roomIdInstance");
    }
    services::DataObject Join(const std::string& roomIdInstance) {
        return Ask("JoinRoomRequest",
                   services::DataObject{}.PutText("roomIdInstance", roomIdInstance));
    }

    // The last message of that name since the last question or `heard.clear()`.
    services::DataObject Heard(const std::string& command) const {
        for (auto message = heard.rbegin(); message != heard.rend(); ++message) {
            if (message->command == command) return message->out;
        }
        return {};
    }

    struct Message {
        std::string command;
        services::DataObject out;
        std::optional<int> room;
    };
    std::vector<Message> heard;
    std::optional<int> loginError;
    std::optional<Reason> closed;

private:
    void Send(const std::string& command, const services::DataObject& out,
              std::optional<int> room) override {
        heard.push_back({command, out, room});
    }
    void RefuseLogin(int errorCode) override { loginError = errorCode; }
    void Close(Reason reason) override { closed = reason; }

    // A command must call WorldServer::Save for everybody else whom it changes.
    void ExpectAllIsStored(const std::string& command) {
        if (!_world.isOpen()) return;
        _world.store().Read("player", [&](const std::string& id, const auto& stored) {
            WorldPlayer* each = _world.FindPlayer(id);
            if (each && each->ToFile() == stored) return;
            ADD_FAILURE() << command << " hasn't stored what it has changed of "
                          << (each ? each->userName : "somebody who is gone");
            if (each) _world.Save(*each); // or the next one would be blamed, too
        });
    }

    WorldServer& _world;

public:
    const std::string name;
};
