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

    // The nest hears the answer. The server is asked about one bird at a time, since what it says
    // of one that is at home doesn't name it.
    enum class Question { WhereIsIt, FlyOut };
    void Ask(NestController& nest, Question question);

    BirdController* GetBirdControllerFromId(int idBird) const; // they are counted from 1
    void SetCanTap(bool canTap);                               // the nests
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

    engine::Ref<engine::SceneObject> _bird;      // what each bird of the model gets
    engine::Ref<engine::SceneObject> _birdTimer; // and what is shown at its nest
    engine::Ref<engine::SceneObject> _canvasBird;
    std::vector<engine::Ref<BirdController>> _listBirdController;
    std::deque<Asked> _questions; // the first one waits for its answer
};
