#include "startup/AppTrackingTransparencyManager.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"

ENGINE_COMPONENT(AppTrackingTransparencyManager);

// Shows the panel that was loaded instead of the hub: panels are loaded with a hidden container.
static void ShowPanel(const std::string&) {
    const auto* screen = engine::World::Current().Find("Screen");
    auto* container = screen ? screen->FindBelow("container") : nullptr;
    if (container) container->SetActive(true);
}

void AppTrackingTransparencyManager::OnStarted() {
    engine::Log("App Tracking Transparency: not asked for on this platform");
    if (_next.ends_with(".xml")) world().SceneLoaded += &ShowPanel;
    world().LoadScene(_next);
}
