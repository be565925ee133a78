#include "Scripts/Qelm_Framework/UI_BlockerPanel.h"

ENGINE_COMPONENT(UI_BlockerPanel);
