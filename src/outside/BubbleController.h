#pragma once

#include "avatars/AbstractStationController.h"
#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"

// A spot in the river where bubbles come up. The avatar takes a bubble from the river's bank, which
// costs energy.
class BubbleController : public AbstractStationController {
public:
    enum class STATE_BUBBLE { NONE, BUBBLE, SPLASH };
    static constexpr int NoInstance = -1;

    void Fields(engine::FieldList& f) override {
        f.Optional("_destinationPosition", _destinationPosition);
    }

    StationType stationType() const override { return StationType::BUBBLE; }
    float minDistance() const override { return 2; }
    engine::Vec3 GetDestinationPoint() const override;
    int GetId() const override { return _idBubble; }
    void OnTap() override;

    // `idBubble`: the spot's number. `bank`: where the avatar stands to take the bubble.
    void SetSpot(int idBubble, engine::SceneObject& bank);

    // A new bubble grows to its full size. Bubbles and splashes belong to the manager's pools.
    void SetBubble(engine::SceneObject& bubble, int idInstance);
    void SetSplash(engine::SceneObject& splash);
    void Clear();

    STATE_BUBBLE state() const { return _stateBubble; }
    int idInstance() const { return _idInstance; } // the current bubble's id; NoInstance: none
    engine::SceneObject* bubble() const { return _bubble; }

private:
    void Attach(engine::SceneObject& shown);

    engine::Ref<engine::SceneObject> _destinationPosition;
    engine::Ref<engine::SceneObject> _bubble;
    int _idBubble = 0;
    int _idInstance = NoInstance;
    STATE_BUBBLE _stateBubble = STATE_BUBBLE::NONE;
};

// A bubble spot for tutorials: a tap only raises OnTapStationBefore, and collects nothing.
class BubbleTutorialController final : public BubbleController {
public:
    static constexpr int BUBBLE_TUTORIAL_ID = 1000;

    int GetId() const override { return BUBBLE_TUTORIAL_ID; }
    void OnTap() override { OnTapStationBefore.Invoke(*this); }
};
