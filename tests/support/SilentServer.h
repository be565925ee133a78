#pragma once

#include "Scripts/Qelm_Framework/IMultiuser.h"

// A transport that answers nothing. Tests that play the server's part override Send, or deliver
// what it says themselves.
class SilentServer : public IMultiuser {
public:
    void Send(const Qelm_AbstractTrama&) override {}
    void SetInstanceMultiuser(IMultiuser*) override {}
    void Connect(const Qelm_ConnectMultiuserParams&, ConnectCallback) override {}
    bool Disconnect() override { return true; }
    bool ReConnect() override { return true; }
    Qelm_ConnectionState GetConnectionState() const override { return state; }
    void SetConnectionState(Qelm_ConnectionState now) override { state = now; }

    Qelm_ConnectionState state{};
};
