/*
 * Registers the bag's tab component, whose methods are defined in the header.
 */
#include "rooms/bag/UI_BagTabController.h"

ENGINE_COMPONENT(UI_BagTabController);
