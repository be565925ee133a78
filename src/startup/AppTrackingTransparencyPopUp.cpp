/*
 * Makes the consent pop-up known to the engine as a component.
 */
#include "startup/AppTrackingTransparencyPopUp.h"

ENGINE_COMPONENT(AppTrackingTransparencyPopUp);
