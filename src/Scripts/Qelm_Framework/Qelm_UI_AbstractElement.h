#pragma once

#include "Scripts/Qelm_Framework/UI_ElementType.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Tween.h"

#include <any>

namespace engine {
class OpacityGroup;
}

// Base of every screen, pop-up and overlay: a container with everything visible, and an id. Derive
// from it, return the id in elementType, and fill the contents in OnOpen.
//
// Opening and closing switch only the container. If that is a child of the panel's object, the
// panel keeps running while it is closed. It can fade if the container has an OpacityGroup.
class Qelm_UI_AbstractElement : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("container", container); }

    virtual UI_ElementType elementType() const = 0;

    bool isOpen() const { return _isOpen; }

    // Open and Close do all their work even if the panel is open or closed already. Open calls
    // OnOpen before the subscribers, Close calls OnClose after them.
    virtual void Open();
    virtual void Close();
    virtual void OpenWithParameters(std::any parameters);
    const std::any& objectParameters() const { return _objectParameters; } // the last ones given

    // These call neither OnOpen nor the subscribers. CloseFade calls OnClose at its end.
    virtual void OpenFade(float time);
    virtual void CloseFade(float time);
    virtual void SetAlpha(float alpha);

    // Whether UI_SystemManager closes this panel when it opens another one.
    virtual bool ForceClose() const { return false; }

    // Whether the panel opens by itself, not at the player's request. Guides then help to close it.
    virtual bool CameByItself() const { return false; }

    // --- Subscriptions, by the panels' id; they last for the whole process ---
    using ElementCallback = engine::Callback<void(Qelm_UI_AbstractElement&)>;

    // Whoever subscribes twice is called twice; unsubscribing removes both. All return whether
    // anything changed.
    static bool SuscribeOpenUIElement(ElementCallback callback, UI_ElementType elementType);
    static bool SuscribeCloseUIElement(ElementCallback callback, UI_ElementType elementType);
    static bool UnsuscribeOpenUIElement(const ElementCallback& callback,
                                        UI_ElementType elementType);
    static bool UnsuscribeCloseUIElement(const ElementCallback& callback,
                                         UI_ElementType elementType);

    // For panels that call their subscribers themselves, at another moment.
    static void DeliverOpenUIToSuscribers(Qelm_UI_AbstractElement& panel);
    static void DeliverCloseUIToSuscribers(Qelm_UI_AbstractElement& panel);

    static void CleanDeliveries(); // removes every subscription

protected:
    void OnCreated() override;

    virtual void OnOpen() {}
    virtual void OnClose() {}
    virtual void OnOpenBegin() {} // called when a fade starts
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
