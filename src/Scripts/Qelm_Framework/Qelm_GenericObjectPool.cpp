/*
 * Walks an object's whole subtree to end its tweens, then deactivates the object itself.
 */
#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"

// Recursive: the object, its components, then each child in the same way.
static void KillTweensBelow(engine::SceneObject& object) {
    engine::KillTweens(object);
    for (const auto& component : object.components()) {
        engine::KillTweens(*component);
    }
    for (const auto& child : object.children()) {
        KillTweensBelow(*child);
    }
}

void Qelm_PutToRest(engine::SceneObject& object) {
    KillTweensBelow(object);
    object.SetActive(false);
}
