#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneFile.h"

#include <algorithm>
#include <deque>
#include <stdexcept>

// Switches an object off and ends every tween on it, its components and what is below it.
void Qelm_PutToRest(engine::SceneObject& object);

// Ready-made, inactive copies of one template: list cards, reward icons, effects. T is a component,
// or engine::SceneObject for bare objects.
//
//     struct UI_TaskCardPool : Qelm_GenericObjectPool<UI_TaskCardController> {
//         UI_TaskCardPool() : Qelm_GenericObjectPool(3) {} // copies made before the first frame
//     };
template<class T>
class Qelm_GenericObjectPool : public engine::Component {
public:
    explicit Qelm_GenericObjectPool(int prewarm = 0) : _prewarm(prewarm) {}

    // The pool made last for this T.
    static Qelm_GenericObjectPool* Instance() { return Slot(); }

    void Fields(engine::FieldList& f) override {
        f("template", _template);
        f("container", _container);
    }
    void SetTemplate(T* original, engine::SceneObject* container = nullptr) {
        _template = original;
        _container = container;
    }

    // The object that has rested longest, or a new one. It is still inactive and under the
    // container: activate it, give it a parent and fill it.
    T& Get() {
        while (true) {
            if (_objects.empty()) AddObjects(1);
            engine::Ref<T> next = std::move(_objects.front());
            _objects.pop_front();
            if (next) return *next; // else it was destroyed with the list that held it
        }
    }

    // Returning an object twice does no harm.
    void ReturnToPool(T& returned) {
        if (std::ranges::find(_objects, &returned, &engine::Ref<T>::get) != _objects.end()) return;
        engine::SceneObject& host = HostOf(returned);
        Qelm_PutToRest(host);
        if (_container) host.SetParent(_container);
        _objects.push_back(&returned);
    }

    void AddObjects(int count) {
        if (!_template) throw std::logic_error("a pool without a template");
        for (int i = 0; i < count; ++i) {
            engine::SceneObject& copy = engine::Clone(HostOf(*_template), _container);
            copy.SetActive(false);
            _objects.push_back(ComponentIn(copy));
        }
    }

protected:
    void OnCreated() override { Slot() = this; }
    void OnStarted() override { AddObjects(_prewarm); }

private:
    static engine::Ref<Qelm_GenericObjectPool>& Slot() {
        static engine::Ref<Qelm_GenericObjectPool> slot;
        return slot;
    }
    static engine::SceneObject& HostOf(T& pooled) {
        if constexpr (std::is_same_v<T, engine::SceneObject>) {
            return pooled;
        } else {
            return pooled.object();
        }
    }
    static T* ComponentIn(engine::SceneObject& copy) { return engine::ComponentOrObject<T>(copy); }

    engine::Ref<T> _template;
    engine::Ref<engine::SceneObject> _container;
    std::deque<engine::Ref<T>> _objects;
    int _prewarm;
};
