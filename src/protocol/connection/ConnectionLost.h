#pragma once

#include "protocol/Message.h"

// Delivered when the connection is gone. The server never sends it.
using IncomingConnectionLost = Reply<"ConnectionLost">;
