/*
 * Registers the forest and park controllers and requests the bubbles' status when the forest
 * initialises.
 */
#include "outside/ForestController.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "protocol/outside/Stations.h"

ENGINE_COMPONENT(ForestController);
ENGINE_COMPONENT(ParkController);

void ForestController::Init() {
    Qelm_Multiuser::Instance().Send(OutputGetBubbleStatus());
}
