/*
 * Loads the next scene as soon as its own has started.
 */
#include "startup/StartScene.h"

#include "engine/core/World.h"

ENGINE_COMPONENT(StartScene);

void StartScene::OnStarted() {
    world().LoadScene(_next);
}
