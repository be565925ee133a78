/*
 * Shows and hides a panel by switching its container, at once or with a fade, and tells
 * subscribers about it. Open and Close do everything within one call; the fades leave their last
 * step, OnOpenEnd or EndClosing, to the moment when the tween completes. Subscriptions sit in two
 * maps from panel id to callbacks, shared by all panels, so they outlast any single one.
 */
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include "engine/core/Log.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Groups.h"

#include <map>

namespace {

using Deliveries =
    std::map<UI_ElementType, engine::WalkableList<Qelm_UI_AbstractElement::ElementCallback>>;

Deliveries openElementDeliveries;
Deliveries closeElementDeliveries;

bool Add(Deliveries& deliveries, Qelm_UI_AbstractElement::ElementCallback callback,
         UI_ElementType type) {
    // An empty callback could not be called later, so it is refused and nothing changes.
    if (!callback) return false;
    auto& callbacks = deliveries[type];
    // Entries that have become empty are swept out at each new subscription, so they don't pile
    // up.
    callbacks.RemoveIf([](const auto& each) { return !each; });
    callbacks.Add(std::move(callback));
    return true;
}

bool Remove(Deliveries& deliveries, const Qelm_UI_AbstractElement::ElementCallback& callback,
            UI_ElementType type) {
    // Unlike operator[], find adds no empty list for an id that nobody has subscribed to.
    const auto found = deliveries.find(type);
    return found != deliveries.end() && found->second.Remove(callback);
}

void Deliver(const Deliveries& deliveries, Qelm_UI_AbstractElement& panel) {
    const auto found = deliveries.find(panel.elementType());
    if (found == deliveries.end()) return;
    const auto callbacks = found->second.Walk();
    for (const auto& callback : *callbacks) {
        callback(panel);
    }
}

} // namespace

void Qelm_UI_AbstractElement::OnCreated() {
    if (container) _canvasGroup = container->GetComponent<engine::OpacityGroup>();
}

void Qelm_UI_AbstractElement::Open() {
    // A closing fade left to run on would end in EndClosing and hide the container again.
    _currentTween.Kill();
    _isOpen = true;
    if (container) container->SetActive(true);
    // An earlier CloseFade may have left the opacity at 0.
    SetAlpha(1);
    OnOpen();
    OnDeliverOpenUIToSuscribers();
}

void Qelm_UI_AbstractElement::OpenWithParameters(std::any parameters) {
    // Stored before Open, so that OnOpen and the subscribers can already read them.
    _objectParameters = std::move(parameters);
    Open();
}

void Qelm_UI_AbstractElement::Close() {
    _currentTween.Kill();
    _isOpen = false;
    if (container) container->SetActive(false);
    OnDeliverCloseUIToSuscribers();
    OnClose();
}

void Qelm_UI_AbstractElement::SetAlpha(float alpha) {
    if (_canvasGroup) _canvasGroup->SetOpacity(alpha);
}

void Qelm_UI_AbstractElement::OpenFade(float time) {
    OnOpenBegin();
    if (container) container->SetActive(true);
    const bool wasOpen = std::exchange(_isOpen, true);
    if (!_canvasGroup) return;
    // Only a panel that was closed starts from 0; one that is open already goes on from its
    // present opacity, without a flash.
    if (!wasOpen) SetAlpha(0);
    FadeTo(1, time, engine::Ease::InQuad, &Qelm_UI_AbstractElement::OnOpenEnd);
}

void Qelm_UI_AbstractElement::CloseFade(float time) {
    // The panel counts as closed from the start of the fade, though its container stays active
    // until EndClosing.
    _isOpen = false;
    if (!_canvasGroup) return EndClosing();
    FadeTo(0, time, engine::Ease::OutQuad, &Qelm_UI_AbstractElement::EndClosing);
}

// Needs _canvasGroup, which both callers check first. `end` runs when the tween completes.
void Qelm_UI_AbstractElement::FadeTo(float alpha, float time, engine::Ease ease,
                                     void (Qelm_UI_AbstractElement::*end)()) {
    _currentTween.Kill();
    _currentTween = engine::FadeTo(*_canvasGroup, alpha, time);
    _currentTween.SetEase(ease).OnComplete({this, end});
}

void Qelm_UI_AbstractElement::EndClosing() {
    if (container) container->SetActive(false);
    OnClose();
}

// --- Subscriptions ---

bool Qelm_UI_AbstractElement::SuscribeOpenUIElement(ElementCallback callback, UI_ElementType type) {
    return Add(openElementDeliveries, std::move(callback), type);
}
bool Qelm_UI_AbstractElement::SuscribeCloseUIElement(ElementCallback callback,
                                                     UI_ElementType type) {
    return Add(closeElementDeliveries, std::move(callback), type);
}
bool Qelm_UI_AbstractElement::UnsuscribeOpenUIElement(const ElementCallback& callback,
                                                      UI_ElementType type) {
    return Remove(openElementDeliveries, callback, type);
}
bool Qelm_UI_AbstractElement::UnsuscribeCloseUIElement(const ElementCallback& callback,
                                                       UI_ElementType type) {
    return Remove(closeElementDeliveries, callback, type);
}

void Qelm_UI_AbstractElement::DeliverOpenUIToSuscribers(Qelm_UI_AbstractElement& panel) {
    Deliver(openElementDeliveries, panel);
}
void Qelm_UI_AbstractElement::DeliverCloseUIToSuscribers(Qelm_UI_AbstractElement& panel) {
    Deliver(closeElementDeliveries, panel);
}

void Qelm_UI_AbstractElement::CleanDeliveries() {
    // These are the numbers of panel ids in the maps, not of callbacks.
    engine::Log("*** _openElementDeliveries:" + std::to_string(openElementDeliveries.size()));
    engine::Log("*** _closeElementDeliveries:" + std::to_string(closeElementDeliveries.size()));
    openElementDeliveries.clear();
    closeElementDeliveries.clear();
}
