#pragma once

#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "services/adverts/Adverts.h"

#include <array>

namespace services {

// A computer's stand-in for adverts: a screen that counts down, with a button that closes it. A
// video that is closed before its end earns no reward. A banner only says what it is.
class PlayedAdverts : public Adverts {
public:
    static constexpr int Seconds = 5;

    void SetConsent(const std::string&, const std::string&, bool) override {}
    void Start(Completion<std::vector<Mediator>> done) override;
    void Load(Kind kind, const std::string& unitId, Completion<Done> done) override;
    bool CanShow(Kind kind) const override { return _isLoaded[std::size_t(kind)] && !_screen; }
    void Show(Kind kind) override;
    void RemoveBanner() override;

private:
    void CountDown();
    void Close();

    std::array<bool, 3> _isLoaded{}; // by Kind
    engine::Ref<engine::SceneObject> _screen, _banner;
    Kind _shown = Kind::Interstitial;
    int _secondsLeft = 0;
};

} // namespace services
