#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <vector>

// Shows one avatar after the other, for films. Each plays all its animations, one after the other.
class AfterEffectsAvatarManager : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_avatars", _avatars); }

    void ShowAvatarByIndex(int index); // hides all if there is no such index
    void ChangeAvatar();               // to the next; after the last comes the first

protected:
    void OnStarted() override;

private:
    engine::Routine ShowAnimationsStepByStep();
    engine::Routine PlayToTheEnd(std::string_view trigger);

    std::vector<engine::Ref<engine::SceneObject>> _avatars; // each with an Animator
    int _indexAvatar = 0;
};
