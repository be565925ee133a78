#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/bags/TaskBagItem.h"
#include "data/catalogs/TaskType.h"
#include "data/players/OnboardingStatus.h"
#include "engine/core/Component.h"
#include "protocol/user/Prizes.h"

#include <string>
#include <vector>

struct RoomObjectData;

// Asks the server for experience when the player furnishes his home or gives a heart to a room that
// isn't his. If that also completed a task or a step of the tutorial, the prize for it comes first,
// then the experience, and perhaps a new level. Requests that still wait when he leaves the room
// are dropped: the server makes up for them later.
class ExperienceManager : public engine::Component, public IReceiveTrama {
public:
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;

private:
    struct Award {
        ExperienceToAdd asked;
        const char* kind; // for analytics
    };

    template<class Bag>
    void OnPainted(const Bag& bag, int id, TaskType task, ContextTutorialId step, const char* kind);
    void OnPlaced(const RoomObjectData& object);
    void OnHeart(const std::string& userId);

    void Give(const Award& award, bool doesTask, ContextTutorialId step, float delay = 0);
    void OnTaskPrizeClosed(const std::shared_ptr<TaskBagItem>&);
    void OnStepComplete(ContextTutorialId);
    engine::Routine SendLater(std::vector<Award> awards, float delay);

    std::vector<Award> _afterTask, _afterStep;
};
