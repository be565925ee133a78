#pragma once

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "engine/core/World.h"
#include "engine/render/ImageFile.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "support/Graphics.h"

#include <string>

// Pictures for people to look at. A test draws its pictures only when its environment variable
// names a folder.

// What the screen shows now.
inline void SavePicture(engine::World& world, const std::string& file) {
    auto& screen = world.System<engine::Screen>();
    engine::RenderTarget target(int(screen.size().x), int(screen.size().y));
    target.Clear(1, 1, 1, 1);
    screen.Draw(target);
    target.Resolve();
    engine::SavePng(target.Read(), file);
}

// The screens that players have: a tablet, a phone, and a long phone with a notch.
struct ScreenShape {
    const char* name;
    engine::Vec2 size;
    float notch;
    const char* language;

    void Apply(engine::World& world) const {
        Qelm_Language::SetCurrentLanguage(language);
        world.System<engine::Screen>().SetSize(size, {{notch, 0}, size});
    }
};
inline const ScreenShape ScreenShapes[] = {
    {"4x3", {1280, 960}, 0, "DE"}, {"16x9", {1280, 720}, 0, "EN"}, {"20x9", {1600, 720}, 80, "DE"}};
