/*
 * Registers the component; its behaviour comes from the Qelm_Singleton base.
 */
#include "Scripts/Qelm_Framework/UI_CanvasSingleton.h"

ENGINE_COMPONENT(UI_CanvasSingleton);
