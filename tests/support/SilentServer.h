#pragma once

#include "Scripts/Qelm_Framework/IMultiuser.h"

// A transport that answers nothing, for tests that play the server's part: they override Send, or
// deliver what it says themselves.
class SilentServer : public IMultiuser {
public:
    void Send(const Qelm_AbstractTrama&) override {}
    void SetInstanceMultiuser(IMultiuser*) override {}
    void Connect(const Qelm_ConnectMultiuserParams&, ConnectCallback) override {}
    bool Disconnect() override { return true; }
    bool ReConnect() override { return true; }
    Qelm_ConnectionState GetConnectionState() const override { return {}; }
    void SetConnectionState(Qelm_ConnectionState) override {}
};
