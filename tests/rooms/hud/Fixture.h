/*
 * Prepares a room with texts, emojis, animations and level limits, and lets tests handle its
 * buttons as a player would. Object finds things by name or path, and the other helpers build on
 * it to read visibility and text or to tap the middle of an element. A wrong name throws, so it is
 * not mistaken for something hidden.
 */
#pragma once

#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "data/ConfigWithClient.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "engine/core/ContentPath.h"
#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "offline/LocalBag.h"
#include "rooms/scene/Fixture.h"
#include "support/Pictures.h"

// A player in his room, with the buttons and counters that lie over it.
class RoomHudTest : public RoomSceneTest {
protected:
    RoomHudTest() {
        InitLanguages::Load(engine::ContentPath("language"));
        Qelm_Language::SetCurrentLanguage("EN");
        EXPECT_TRUE(GameData::emojiCatalog().Initialize(LocalCatalog::GetCatalogEmoji()));
        EXPECT_TRUE(GameData::animationCatalog().Initialize(LocalCatalog::GetCatalogAnimation()));
        GameData::emojiBag().Initialize(LocalBag::GetBagEmoji());
        GameData::animationBag().Initialize(LocalBag::GetBagAnimations());
        // The level is the index into the list: level 1 needs 200 and level 2 needs 300. Level 3
        // lies past the end and keeps the last value.
        GameData::SetConfig({.energyFull = 100, .experiencesToLevelUp = {50, 200, 300}});
    }

    // Finds an object by its name, or by a path such as panel/button.
    engine::SceneObject& Object(std::string_view path) {
        // Without a slash the whole path is the name. "holderEnergy/_bar" is cut at 12, and "_bar"
        // is then looked up below the holder.
        const std::size_t end = std::min(path.find('/'), path.size());
        engine::SceneObject* found = world.Find(path.substr(0, end));
        if (found && end < path.size()) found = found->FindBelow(path.substr(end + 1));
        if (!found) throw std::runtime_error("no object " + std::string(path));
        return *found;
    }
    bool IsShown(const char* path) { return Object(path).isActive(); }
    template<class T>
    T& The(const char* name) {
        return *Object(name).GetComponent<T>();
    }
    std::string TextOf(const char* name) { return The<engine::Label>(name).shownText(); }

    void Tap(const char* name) {
        const auto at = The<engine::RectTransform>(name).ScreenRect().Center();
        auto& input = world.System<engine::Input>();
        input.FeedTouch(0, engine::Touch::Phase::Began, at);
        // Press and release fall in different frames. A tap therefore takes 0.2 s of game time,
        // which counts in tests of running animations.
        Step(0.1f);
        input.FeedTouch(0, engine::Touch::Phase::Ended, at);
        Step(0.1f);
    }

    void Shoot(const std::string& file) { SavePicture(world, file); }
};
