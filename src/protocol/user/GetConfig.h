/*
 * Declares the request for the client's configuration, which carries no data, and its reply.
 */
#pragma once

#include "data/ConfigWithClient.h"
#include "protocol/Message.h"

struct ClientConfiguration {
    ConfigWithClient configWithClient;
};
using OutputGetConfig = Request<"ConfigWithClient">;
using IncomingGetConfig = Reply<"ConfigWithClient", ClientConfiguration>;
