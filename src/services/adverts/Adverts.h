#pragma once

#include "engine/core/Callback.h"
#include "services/cloud/Result.h"

#include <memory>
#include <string>
#include <vector>

namespace services {

// The kit that brings adverts, from one network or several. It holds one of each kind: those that
// cover the screen until they are shown, a banner in its place at the upper edge.
class Adverts : public engine::Trackable {
public:
    enum class Kind { Interstitial, RewardedVideo, Banner };
    enum class Happening { Paid, Seen, Clicked, Opened, Closed, FailedToOpen };
    static const char* Describe(Happening happening); // " was clicked."

    // A network behind the kit.
    struct Mediator {
        std::string name, description;
        bool isReady = false;
    };
    struct Reward {
        std::string type;
        double amount = 0;
    };

    virtual ~Adverts() = default;

    // The one in use; a computer's, unless another has been installed.
    static Adverts& Get();
    static void Install(std::unique_ptr<Adverts> kit); // null: the computer's again

    virtual void SetConsent(const std::string& network, const std::string& key, bool value) = 0;
    virtual void Start(Completion<std::vector<Mediator>> done) = 0;

    // In place of the one that it holds. A banner is to be seen from then on.
    virtual void Load(Kind kind, const std::string& unitId, Completion<Done> done) = 0;
    virtual bool CanShow(Kind kind) const = 0;
    virtual void Show(Kind kind) = 0;
    virtual void RemoveBanner() = 0;

    engine::Event<Kind, Happening> Happened;
    engine::Event<const Reward&> Earned; // by watching a video to its end
};

} // namespace services
