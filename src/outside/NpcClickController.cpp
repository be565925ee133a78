/*
 * Makes NpcClickController known to the engine as a component.
 */
#include "outside/NpcClickController.h"

ENGINE_COMPONENT(NpcClickController);
