#pragma once

#include "protocol/Message.h"

// The transport's own word that the connection is gone.
using IncomingConnectionLost = Reply<"ConnectionLost">;
