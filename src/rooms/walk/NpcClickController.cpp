/*
 * Registers NpcClickController as an engine component; its methods are inline.
 */
#include "rooms/walk/NpcClickController.h"

ENGINE_COMPONENT(NpcClickController);
