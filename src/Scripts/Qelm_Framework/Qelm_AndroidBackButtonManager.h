#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "engine/core/Callback.h"

#include <array>
#include <concepts>

// Offers the device's back key to the open screens: layer by layer, in the order of subscription,
// until one of them says that it took it.
class Qelm_AndroidBackButtonManager : public Qelm_Singleton<Qelm_AndroidBackButtonManager> {
public:
    // What lies over everything, then the layers from the first to the last.
    enum PRIORITY_LAYER { LAYER_TOP, LAYER_0, LAYER_1, LAYER_2, LAYER_3, LAYER_4 };

    // A subscription ends with its screen. Subscribing twice to a layer counts once.
    template<class T>
    requires std::derived_from<T, IAndroidBackButton> && std::derived_from<T, engine::Trackable>
    void Suscribe(T* suscriber, PRIORITY_LAYER priorityLayer) {
        Add({suscriber, suscriber->life()}, priorityLayer);
    }
    void Unsuscribe(IAndroidBackButton* suscriber, PRIORITY_LAYER priorityLayer);

protected:
    void OnUpdate() override;

private:
    struct Handler {
        IAndroidBackButton* target;
        engine::Life life;
        bool operator==(const Handler& other) const { return target == other.target; }
    };

    void Add(Handler handler, PRIORITY_LAYER layer);

    std::array<engine::WalkableList<Handler>, 6> _layers;
};
