#pragma once

#include "startup/AbstractConnectionPhase.h"

// The first phase of a process: starts the cloud services, waits for the remote configuration,
// opens the player's stored data, and installs the transport for the configured "multiplayerMode":
// LocalMultiuser or SmartfoxManager. If the configuration has an offline message to show, the phase
// fails with ErrorID::NONE.
class InitAndConnectionPhase : public AbstractConnectionPhase {
protected:
    engine::Routine Run() override;

private:
    static void CreateMultiuserInstance();
};
