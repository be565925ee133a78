/*
 * Builds a nest, a bird and a timer for each set of scene parts, and passes messages between them
 * and the server. Questions wait in a queue whose front is the one already sent; its answer
 * removes it, sends the next and goes to the nest or the bird. Answers that don't fit the front
 * leave the queue alone and only update the bird they name. Rewards bypass the queue, because
 * their message carries the bird's id.
 */
#include "outside/BirdManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_BirdTimer.h"
#include "data/GameData.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneFile.h"
#include "outside/BirdController.h"
#include "outside/NestController.h"
#include "protocol/outside/Stations.h"

#include <algorithm>

ENGINE_COMPONENT(BirdManager);

using engine::SceneObject;

void BirdManager::Fields(engine::FieldList& f) {
    f("_bird", _bird)("_birdTimer", _birdTimer)("_canvasBird", _canvasBird);
}

void BirdManager::OnCreated() {
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingBirdGetStatus::Id, IncomingBirdFlyOut::Id, IncomingBirdCollectReward::Id});
    // Stops at the first number that lacks a place, body or gift. If parts 0 to 2 are complete and
    // 3 has no gift, there are three birds with the ids 1 to 3, even if part 4 exists.
    for (int i = 0;; ++i) {
        SceneObject* place = Part("Ground/Nests", "Nest", i);
        SceneObject* body = Part("Birds", "Bird", i);
        SceneObject* gift = Part("Birds", "Gift", i);
        if (!place || !body || !gift) break;
        auto& nest = place->AddComponent<NestController>();
        place->AddComponent<engine::BoxCollider>().SetBox({0, 1.4f, 0}, {1.2f, 2.8f, 1.2f});
        auto* bird = engine::Clone(*_bird, &object()).GetComponent<BirdController>();
        auto* timer = engine::Clone(*_birdTimer, _canvasBird).GetComponent<UI_BirdTimer>();
        bird->Settle(nest, *body, *gift, *timer);
        _listBirdController.push_back(bird);
        // Has to come before Ask, which reads the nest's id. The bird is settled by then too, as
        // the answer will move it.
        nest.SetBird(i + 1, *bird, *this);
        Ask(nest, Question::WhereIsIt);
    }
}

// --- Questions ---

void BirdManager::Ask(NestController& nest, Question question) {
    _questions.push_back({&nest, nest.GetId(), question});
    // A size of 1 means that nothing was waiting. Otherwise an earlier question is still open, and
    // OnAnswer sends this one when its turn comes.
    if (_questions.size() == 1) SendFirstQuestion();
}

void BirdManager::SendFirstQuestion() {
    const auto [nest, idBird, question] = _questions.front();
    auto& server = Qelm_Multiuser::Instance();
    if (question == Question::WhereIsIt) return server.Send(OutputBirdGetStatus({idBird}));
    server.Send(OutputBirdFlyOut(
        {.idBird = idBird, .birdHappiness = 21, .birdVelocity = 32, .birdStrength = 43}));
}

void BirdManager::OnAnswer(Question question, const BirdState& state) {
    if (_questions.empty()) return OnLateAnswer(state);
    const Asked asked = _questions.front();
    // Without a status there is no id to compare, so the answer counts for the front if the kind
    // of question fits. If bird 2 is asked about and a status for bird 3 comes, the front stays.
    const bool isAnother = state.birdStatus && state.birdStatus->idBird != asked.idBird;
    if (asked.question != question || isAnother) return OnLateAnswer(state);
    // The queue moves on before the nest hears the answer, so a nest that asks again at once lines
    // up behind a question already sent, or is sent itself.
    _questions.pop_front();
    if (!_questions.empty()) SendFirstQuestion();
    if (!asked.nest) return;
    if (question == Question::FlyOut) return asked.nest->OnFlight(state);
    asked.nest->GetBirdController()->Initialize(state.birdStatus);
}

// Shows where the bird is, although its nest has given up waiting for this answer.
void BirdManager::OnLateAnswer(const BirdState& state) {
    if (!state.birdStatus) return;
    if (auto* bird = GetBirdControllerFromId(state.birdStatus->idBird))
        bird->Initialize(state.birdStatus);
}

BirdController* BirdManager::GetBirdControllerFromId(int idBird) const {
    const auto found = std::ranges::find_if(_listBirdController, [idBird](const auto& bird) {
        return bird && bird->GetNestController()->GetId() == idBird;
    });
    return found == _listBirdController.end() ? nullptr : found->get();
}

void BirdManager::SetCanTap(bool canTap) {
    for (const auto& bird : _listBirdController) {
        if (bird) bird->GetNestController()->canTap = canTap;
    }
}

void BirdManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    // Answers to questions are passed on whatever their result, so a refusal also frees the queue.
    // Only a reward must have succeeded.
    if (const auto* where = trama.As<IncomingBirdGetStatus>())
        return OnAnswer(Question::WhereIsIt, *where);
    if (const auto* flight = trama.As<IncomingBirdFlyOut>())
        return OnAnswer(Question::FlyOut, *flight);
    const auto* reward = trama.As<IncomingBirdCollectReward>();
    if (!reward || trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    BirdController* bird = GetBirdControllerFromId(reward->idBird);
    if (!bird || !IsPlayer(reward->idUser)) return;
    // Puts the bird back on its perch, which is also where the reward's animation then starts.
    bird->SetStateIdle();
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_bird_component_collection",
                                                  {{"idBird", reward->idBird}});
    ShowAnimatedReward(*bird, reward->listStructItemData);
}

void BirdManager::ShowAnimatedReward(const BirdController& bird,
                                     const std::vector<StructItemData>& reward) {
    StartComponentsAnimation(nullptr, bird.object().position(), reward, 0);
}
