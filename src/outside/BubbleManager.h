#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "engine/render/ParticleSystem.h"
#include "outside/AbstractStationManager.h"
#include "outside/BubbleController.h"

struct BubbleObjectPool : Qelm_GenericObjectPool<engine::SceneObject> {
    BubbleObjectPool() : Qelm_GenericObjectPool(10) {}
};
struct SplashObjectPool : Qelm_GenericObjectPool<engine::ParticleSystem> {
    SplashObjectPool() : Qelm_GenericObjectPool(10) {}
};

// The bubbles of the river. The server says where a bubble comes up and who has taken it; everyone
// sees it burst.
class BubbleManager final : public AbstractStationManager, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    void AddBubble(int idBubble, int idInstance); // replaces the spot's current bubble
    void RemoveBubble(int idBubble);
    // Removes the spot's bubble. Shows a splash only if it was this instance, not a newer one.
    void AddSplash(int idBubble, int idInstance);
    // Null if the id is unknown, which is also logged.
    BubbleController* GetBubbleControllerFromId(int idBubble) const;

    // While disabled, new bubbles are ignored for good, and no bubble can be tapped.
    void EnableShowBubble() { SetShowBubble(true); }
    void DisableShowBubble() { SetShowBubble(false); }

    // --- The spot of the tutorials ---
    void AddTutorialBubble();
    void RemoveBubbleTutorial();
    void AddTutorialSplash(const std::vector<StructItemData>& rewards);
    BubbleTutorialController* GetTutorialBubbleController() const {
        return _bubbleTutorialController;
    }

protected:
    void OnCreated() override;

private:
    BubbleController* Find(int idBubble, std::string_view operation) const;
    void SetShowBubble(bool show);
    void Remove(BubbleController& spot);
    void Splash(BubbleController& spot);
    void FlyIntoBag(const BubbleController& spot, const std::vector<StructItemData>& rewards);

    engine::Ref<BubbleObjectPool> _bubbleObjectPool;
    engine::Ref<SplashObjectPool> _splashObjectPool;
    engine::Ref<engine::SceneObject> _spot; // a template: copied into each spot of the model
    engine::Ref<BubbleTutorialController> _bubbleTutorialController;
    std::vector<engine::Ref<BubbleController>> _listBubbleController;
    bool _canShowIncomingBubble = true;
};
