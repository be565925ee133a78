#pragma once

#include "startup/AbstractConnectionPhase.h"

// The first phase of a process: starts the cloud services, waits for the remote configuration,
// opens what is stored of the game, and installs the transport that the configuration names, the
// built-in server or the real one. It fails without an error when the makers show a message in
// place of the game.
class InitAndConnectionPhase : public AbstractConnectionPhase {
protected:
    engine::Routine Run() override;

private:
    static void CreateMultiuserInstance();
};
