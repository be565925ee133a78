#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <vector>

// Shows avatars one after the other, and on each all that avatars can do, for films. It goes on
// when a movement has ended.
class AfterEffectsAvatarManager : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_avatars", _avatars); }

    void ShowAvatarByIndex(int index); // none for an index that there isn't
    void ChangeAvatar();               // to the next; after the last comes the first

protected:
    void OnStarted() override;

private:
    engine::Routine ShowAnimationsStepByStep();
    engine::Routine PlayToTheEnd(std::string_view trigger);

    std::vector<engine::Ref<engine::SceneObject>> _avatars; // each with an Animator
    int _indexAvatar = 0;
};
