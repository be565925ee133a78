#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "engine/core/Fields.h"
#include "engine/core/Tween.h"
#include "outside/AbstractStationManager.h"

#include <deque>

class BirdController;
class NestController;
struct BirdState;

// The birds of the forest, and what they bring.
class BirdManager final : public AbstractStationManager, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    // Asks the server about the nest's bird, and tells the nest the answer. Questions are sent one
    // at a time, because an answer about a bird at home doesn't say which bird it means.
    enum class Question { WhereIsIt, FlyOut };
    void Ask(NestController& nest, Question question);

    BirdController* GetBirdControllerFromId(int idBird) const; // ids begin with 1
    void SetCanTap(bool canTap);                               // whether nests react to taps
    void ShowAnimatedReward(const BirdController& bird, const std::vector<StructItemData>& reward);

protected:
    void OnCreated() override;

private:
    struct Asked {
        engine::Ref<NestController> nest;
        int idBird;
        Question question;
    };
    void SendFirstQuestion();
    void OnAnswer(Question question, const BirdState& state);
    void OnLateAnswer(const BirdState& state);

    engine::Ref<engine::SceneObject> _bird;      // a template: copied for each bird
    engine::Ref<engine::SceneObject> _birdTimer; // a template: copied for each nest
    engine::Ref<engine::SceneObject> _canvasBird;
    std::vector<engine::Ref<BirdController>> _listBirdController;
    std::deque<Asked> _questions; // the first one has been sent and awaits its answer
};
