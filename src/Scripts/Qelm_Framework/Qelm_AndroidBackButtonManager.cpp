/*
 * Keeps subscribers in layers and, when the back key is pressed, asks them in turn until one
 * returns true.
 */
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"

#include "engine/core/World.h"
#include "engine/input/Input.h"

ENGINE_COMPONENT(Qelm_AndroidBackButtonManager);

void Qelm_AndroidBackButtonManager::Add(Handler handler, PRIORITY_LAYER layer) {
    // Ended subscriptions go first: handlers compare by address alone, so a new screen at a dead
    // one's address would be taken for a duplicate.
    _layers[layer].RemoveIf([](const Handler& each) { return !each.life; });
    if (!_layers[layer].Contains(handler)) _layers[layer].Add(std::move(handler));
}

void Qelm_AndroidBackButtonManager::Unsuscribe(IAndroidBackButton* suscriber,
                                               PRIORITY_LAYER priorityLayer) {
    // The life can stay blank, as equality ignores it.
    _layers[priorityLayer].Remove({suscriber, {}});
}

void Qelm_AndroidBackButtonManager::OnUpdate() {
    if (!world().System<engine::Input>().Pressed(engine::Key::Back)) return;
    for (const auto& layer : _layers) {
        const auto handlers = layer.Walk();
        for (const Handler& handler : *handlers) {
            // An earlier handler may have ended this one's screen.
            if (handler.life && handler.target->OnAndroidBackButtonPressed()) return;
        }
    }
}
