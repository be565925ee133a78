#pragma once

#include "services/cloud/Result.h"

#include <memory>
#include <string>

namespace services {

// The sheet with which a phone's store asks for a rating, over the game. The game doesn't learn
// whether the player left a rating.
class ReviewSheet {
public:
    virtual ~ReviewSheet() = default;

    static ReviewSheet* Get(); // null: this device has none
    static void Install(std::unique_ptr<ReviewSheet> sheet);

    virtual void RequestTicket(Completion<std::string> done) = 0;
    virtual void Launch(const std::string& ticket, Completion<Done> done) = 0;
};

} // namespace services
