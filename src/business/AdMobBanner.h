#pragma once

#include "engine/core/Component.h"
#include "services/adverts/Adverts.h"

// A banner at the upper edge of the screen as long as this component is there, and an interstitial
// for whoever wants to show it. Every scene may have one; none of the game's has.
class AdMobBanner : public engine::Component {
public:
    void ShowInterstitialAd();

protected:
    void OnStarted() override;
    void OnDestroyed() override { services::Adverts::Get().RemoveBanner(); }

private:
    using Kind = services::Adverts::Kind;
    using Happening = services::Adverts::Happening;

    void Load(Kind kind, const std::string& unitId);
    void OnHappened(Kind kind, Happening happening);
};
