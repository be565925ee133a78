#pragma once

#include "engine/core/Component.h"

// Leads from the scene that holds the managers of the process to the hub.
class StartScene : public engine::Component {
protected:
    void OnStarted() override;
};
