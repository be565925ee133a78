#include "business/AdNetworkManager.h"

ENGINE_COMPONENT(AdNetworkManager);
