#pragma once

#include "engine/core/Component.h"
#include "services/adverts/Adverts.h"

// Shows a banner at the upper edge of the screen as long as this component exists, and an
// interstitial on request. Any scene may contain this component; none of the game's scenes does.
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
