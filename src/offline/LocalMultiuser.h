#pragma once

#include "Scripts/Qelm_Framework/IMultiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "data/rooms/Tile.h"

#include <deque>
#include <map>
#include <string>

// The server of the mode "local", for tests and tools: a transport that needs no network. Players
// never meet it: their built-in world is src/server. It answers inside the send call, from the
// catalogs that come with the program (Answers.h says how); the player's own records in GameData
// are its memory. It leaves unknown requests unanswered.
//
// It survives a change of scene, and so does its clock: avatars walk one cell per tick.
class LocalMultiuser : public Qelm_Singleton<LocalMultiuser>, public IMultiuser {
public:
    static constexpr float SecondsPerStep = 0.3f;

    void Initialize() override;

    void SetInstanceMultiuser(IMultiuser* multiuserInstance) override;
    void Send(const Qelm_AbstractTrama& trama) override;
    void Connect(const Qelm_ConnectMultiuserParams&, ConnectCallback) override {} // never answers
    bool Disconnect() override { return true; }
    bool ReConnect() override { return true; }
    Qelm_ConnectionState GetConnectionState() const override { return _stateConnection; }
    void SetConnectionState(Qelm_ConnectionState state) override { _stateConnection = state; }

    // The steps that are still to be walked.
    void CleanArrayTileWalk() { _listTileWalk.clear(); }
    void AddTileWalk(TileWalk step) { _listTileWalk.push_back(std::move(step)); }

    // The objects that the player has placed since he joined the room: idItem by instance id.
    std::map<std::string, int> placedObjects;

private:
    engine::Routine LoopTickWalkServer();

    std::deque<TileWalk> _listTileWalk;
    Qelm_ConnectionState _stateConnection = Qelm_ConnectionState::NONE;
    engine::RoutineHandle _tick;
};
