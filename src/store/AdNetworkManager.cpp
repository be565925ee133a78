/*
 * Makes AdNetworkManager known to the engine as a component.
 */
#include "store/AdNetworkManager.h"

ENGINE_COMPONENT(AdNetworkManager);
