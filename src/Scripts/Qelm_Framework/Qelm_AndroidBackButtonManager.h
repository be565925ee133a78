#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "engine/core/Callback.h"

#include <array>
#include <concepts>

// Offers the device's back key to the open screens: layer by layer, in the order of subscription,
// until one of them uses it.
class Qelm_AndroidBackButtonManager : public Qelm_Singleton<Qelm_AndroidBackButtonManager> {
public:
    // The layers are asked in this order. LAYER_TOP is for panels that cover everything.
    enum PRIORITY_LAYER { LAYER_TOP, LAYER_0, LAYER_1, LAYER_2, LAYER_3, LAYER_4 };

    // A subscription ends with its screen. A second one to the same layer is ignored.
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
