/*
 * Keeps a table of the scene's panels, filled once at creation, and remembers which one is
 * current. Open and OpenWithParameters both end in OpenInternal, which clears the way before it
 * opens the new panel. The message and admin panels have calls of their own that go straight to
 * the table and don't touch the current panel.
 */
#include "Scripts/Qelm_Framework/UI_SystemManager.h"

#include "engine/core/World.h"

ENGINE_COMPONENT(UI_SystemManager);

void UI_SystemManager::OnCreated() {
    for (const auto& root : world().roots()) {
        for (auto* element : root->GetComponentsBelow<Qelm_UI_AbstractElement>(true)) {
            // The first panel of a type wins; a second one with the same id can't be reached
            // through the table, not even by CloseAll.
            _tableUiElements.try_emplace(element->elementType(), element);
        }
    }
}

Qelm_UI_AbstractElement* UI_SystemManager::OpenInternal(UI_ElementType type, std::any parameters) {
    Qelm_UI_AbstractElement* element = GetElementByElementType(type);
    if (!element) return nullptr;
    // Leaves before the steps below, so the panel under the message stays open and current.
    // Parameters are ignored here.
    if (type == UI_ElementType::MSG_PANEL) {
        ShowMessage();
        return element;
    }
    HideMessage();
    if (_currentElement && _currentElement->isOpen() && _currentElement->ForceClose()) {
        _currentElement->Close();
    }
    // Set before opening, so that code run by the panel's Open already finds it as the current
    // one.
    _currentElement = element;
    if (parameters.has_value()) {
        element->OpenWithParameters(std::move(parameters));
    } else {
        element->Open();
    }
    // Not `element`: if opening it led to another panel being opened here, that one is returned.
    return _currentElement;
}

void UI_SystemManager::Close(UI_ElementType type) {
    if (!IsCurrentAndOpen(type)) return;
    _currentElement->Close();
    _currentElement = nullptr;
}

void UI_SystemManager::Switch(UI_ElementType type) {
    if (IsCurrentAndOpen(type)) {
        Close(type);
    } else {
        Open(type);
    }
}

void UI_SystemManager::CloseAll(const Qelm_UI_AbstractElement& but) {
    const auto elements = _tableUiElements;
    for (const auto& [type, element] : elements) {
        if (element && element != &but && element->isOpen()) element->Close();
    }
    // Also when `but` was the current panel: it stays open, but Close(type) no longer acts on it.
    _currentElement = nullptr;
}

bool UI_SystemManager::IsCurrentAndOpen(UI_ElementType type) const {
    const Qelm_UI_AbstractElement* element = GetElementByElementType(type);
    // A panel that was closed directly is still remembered as current, so isOpen has to be asked
    // too.
    return element && element == _currentElement && element->isOpen();
}

bool UI_SystemManager::IsElementOpen(UI_ElementType type) const {
    const Qelm_UI_AbstractElement* element = GetElementByElementType(type);
    return element && element->isOpen();
}

Qelm_UI_AbstractElement* UI_SystemManager::GetElementByElementType(UI_ElementType type) const {
    const auto found = _tableUiElements.find(type);
    return found == _tableUiElements.end() ? nullptr : found->second.get();
}

void UI_SystemManager::ShowMessage() {
    if (auto* panel = GetElementByElementType(UI_ElementType::MSG_PANEL)) panel->Open();
}

void UI_SystemManager::HideMessage() {
    if (auto* panel = GetElementByElementType(UI_ElementType::MSG_PANEL)) panel->Close();
}

void UI_SystemManager::ShowAdminPanel(std::any parameters) {
    auto* panel = GetElementByElementType(UI_ElementType::ADMIN_PANEL);
    if (panel) panel->OpenWithParameters(std::move(parameters));
}
