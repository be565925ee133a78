/*
 * Plays adverts with the game's own scene objects. Load only marks a kind as ready, or puts up the
 * banner; Show opens a screen on which CountDown calls itself once a second, and Close takes it
 * away. One screen, one kind and one counter are shared, so a second Show must wait until CanShow
 * allows it.
 */
#include "services/adverts/PlayedAdverts.h"

#include "engine/core/Tween.h"
#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace services {

void PlayedAdverts::Start(Completion<std::vector<Mediator>> done) {
    engine::World::Current().Post([done = std::move(done)] { done({}); });
}

void PlayedAdverts::Load(Kind kind, const std::string&, Completion<Done> done) {
    _isLoaded[std::size_t(kind)] = true;
    engine::World& world = engine::World::Current();
    if (kind == Kind::Banner) {
        RemoveBanner();
        _banner = &engine::Instantiate(world, "panels/PlayedBanner.xml");
        world.KeepAcrossScenes(*_banner);
    }
    world.Post([done = std::move(done)] { done({}); });
}

void PlayedAdverts::RemoveBanner() {
    if (_banner) _banner->Destroy();
}

void PlayedAdverts::Show(Kind kind) {
    // An advert is used up by showing it: the kind must be loaded again before CanShow agrees.
    _isLoaded[std::size_t(kind)] = false;
    _shown = kind;
    engine::World& world = engine::World::Current();
    _screen = &engine::Instantiate(world, "panels/PlayedAdvert.xml");
    world.KeepAcrossScenes(*_screen);
    _screen->FindBelow("_btnClose")->GetComponent<engine::Button>()->Clicked +=
        {this, &PlayedAdverts::Close};
    // One more, since CountDown subtracts before it writes: the label begins with 5, and the
    // reward comes five seconds later, when 0 is reached.
    _secondsLeft = Seconds + 1;
    CountDown();
    Happened.Invoke(kind, Happening::Opened);
}

void PlayedAdverts::CountDown() {
    // The screen may have been closed since the last call; the count then ends without a reward.
    if (!_screen) return;
    --_secondsLeft;
    auto* label = _screen->FindBelow("_txtSeconds")->GetComponent<engine::Label>();
    label->SetText(_secondsLeft > 0 ? std::to_string(_secondsLeft) : "");
    if (_secondsLeft > 0) {
        engine::CallLater(*label, 1, {this, &PlayedAdverts::CountDown});
    } else if (_shown == Kind::RewardedVideo) {
        Earned.Invoke({.type = "energy", .amount = 1});
    }
}

void PlayedAdverts::Close() {
    _screen->DestroyNow(); // the cross and the back key may be pressed in one frame
    Happened.Invoke(_shown, Happening::Closed);
}

} // namespace services
