#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

// Marks a canvas that exists once per process: the first survives all scenes, others are destroyed.
class UI_CanvasSingleton : public Qelm_Singleton<UI_CanvasSingleton> {};
