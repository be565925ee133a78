#pragma once

#include "engine/core/Component.h"

// A placeholder for the connection to a game server, which the dashboard will need. It starts the
// cloud services but never connects, so it is never ready.
class OE_SmartfoxConnect : public engine::Component {
public:
    bool ready = false;

protected:
    void OnStarted() override;

private:
    engine::Routine ConnectCourutine();
};

// The developers' dashboard, as far as it goes: it waits for the connection beside it.
class DashboardManager : public engine::Component {
public:
    bool ready() const { return _ready; }

protected:
    void OnStarted() override;

private:
    engine::Routine CheckConnection();

    bool _ready = false;
};
