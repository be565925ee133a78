#include "protocol/user/GetConfig.h"

#include "protocol/Reading.h"

// The server's "state" is ignored here; a configuration that cannot be read is a failure.
static void OnGetConfig(const services::GameServerEvent& event) {
    auto config = FromTrama<ConfigWithClient>(event.params->GetObject("configWithClient"));
    Deliver(config ? IncomingGetConfig({std::move(*config)}) : IncomingGetConfig::Failed());
}

static const bool registeredGetConfig = Commands::Add({
    {.name = "ConfigWithClient", .read = OnGetConfig, .awaited = true},
});
