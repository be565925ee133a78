#pragma once

#include "Scripts/Qelm_Framework/UI_ElementType.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Tween.h"

#include <any>

namespace engine {
class OpacityGroup;
}

// Base of every screen, pop-up and overlay: a container with what is to be seen, and one id.
// Derive, name the id, fill the contents in OnOpen.
//
// Opening and closing switch only the container. As an object below the panel's own it leaves the
// panel running while it is closed. With an OpacityGroup on it the panel can fade.
class Qelm_UI_AbstractElement : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("container", container); }

    virtual UI_ElementType elementType() const = 0;

    bool isOpen() const { return _isOpen; }

    // Both run in full also when the panel is open or closed already. Opening calls OnOpen before
    // the subscribers, closing calls OnClose after them.
    virtual void Open();
    virtual void Close();
    virtual void OpenWithParameters(std::any parameters);
    const std::any& objectParameters() const { return _objectParameters; } // of the last such call

    // Without OnOpen and without telling the subscribers.
    virtual void OpenFade(float time);
    virtual void CloseFade(float time);
    virtual void SetAlpha(float alpha);

    // Whether the registry closes this panel when it opens another one.
    virtual bool ForceClose() const { return false; }

    // Whether it opened without being asked for: then guides help the player out of it.
    virtual bool CameByItself() const { return false; }

    // --- Who wants to know of panels, by their id; for the whole process ---
    using ElementCallback = engine::Callback<void(Qelm_UI_AbstractElement&)>;

    // Who subscribes twice is called twice; unsubscribing removes both. All answer whether anything
    // changed.
    static bool SuscribeOpenUIElement(ElementCallback callback, UI_ElementType elementType);
    static bool SuscribeCloseUIElement(ElementCallback callback, UI_ElementType elementType);
    static bool UnsuscribeOpenUIElement(const ElementCallback& callback,
                                        UI_ElementType elementType);
    static bool UnsuscribeCloseUIElement(const ElementCallback& callback,
                                         UI_ElementType elementType);

    // For panels with an Open or Close of their own.
    static void DeliverOpenUIToSuscribers(Qelm_UI_AbstractElement& panel);
    static void DeliverCloseUIToSuscribers(Qelm_UI_AbstractElement& panel);

    static void CleanDeliveries(); // nobody is subscribed any more

protected:
    void OnCreated() override;

    virtual void OnOpen() {}
    virtual void OnClose() {}
    virtual void OnOpenBegin() {} // of a fade
    virtual void OnOpenEnd() {}
    virtual void OnDeliverOpenUIToSuscribers() { DeliverOpenUIToSuscribers(*this); }
    virtual void OnDeliverCloseUIToSuscribers() { DeliverCloseUIToSuscribers(*this); }

    engine::Ref<engine::SceneObject> container;

private:
    void FadeTo(float alpha, float time, engine::Ease ease, void (Qelm_UI_AbstractElement::*end)());
    void EndClosing();

    engine::Tween _currentTween;
    engine::Ref<engine::OpacityGroup> _canvasGroup;
    bool _isOpen = false;
    std::any _objectParameters;
};
