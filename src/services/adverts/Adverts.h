#pragma once

#include "engine/core/Callback.h"
#include "services/cloud/Result.h"

#include <memory>
#include <string>
#include <vector>

namespace services {

// The SDK that loads adverts, from one network or several. It holds one advert of each kind: those
// that cover the screen wait for Show; a banner is seen at once, at the upper edge.
class Adverts : public engine::Trackable {
public:
    enum class Kind { Interstitial, RewardedVideo, Banner };
    enum class Happening { Paid, Seen, Clicked, Opened, Closed, FailedToOpen };
    static const char* Describe(Happening happening); // " was clicked."

    // A network from which the SDK gets adverts.
    struct Mediator {
        std::string name, description;
        bool isReady = false;
    };
    struct Reward {
        std::string type;
        double amount = 0;
    };

    virtual ~Adverts() = default;

    // The SDK in use: PlayedAdverts, unless another has been installed.
    static Adverts& Get();
    static void Install(std::unique_ptr<Adverts> kit); // null: PlayedAdverts again

    virtual void SetConsent(const std::string& network, const std::string& key, bool value) = 0;
    virtual void Start(Completion<std::vector<Mediator>> done) = 0;

    // Replaces the advert of that kind. A banner is seen from then on.
    virtual void Load(Kind kind, const std::string& unitId, Completion<Done> done) = 0;
    virtual bool CanShow(Kind kind) const = 0;
    virtual void Show(Kind kind) = 0;
    virtual void RemoveBanner() = 0;

    engine::Event<Kind, Happening> Happened;
    engine::Event<const Reward&> Earned; // raised when a video has been watched to its end
};

} // namespace services
