/*
 * Fixes the pool's constructor argument at 5, so that AddComponent can create it without
 * arguments.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "outside/seasons/GenericDropSystemController.h"

// The drops of one kind.
struct DropSystemGenericPool : Qelm_GenericObjectPool<GenericDropSystemController> {
    DropSystemGenericPool() : Qelm_GenericObjectPool(5) {}
};
