#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "social/Friendship.h"

namespace engine {
class Label;
}

// The badge with the number of friend requests that wait for the player's answer.
class UI_FriendsNumberCount : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnStarted() override;

private:
    void OnFriendsChanged(const Friendship::User&) { RefreshPendingRequestNumber(); }
    void RefreshPendingRequestNumber();

    engine::Ref<engine::Label> _txtPendingFriendsRequests;
    engine::Ref<engine::SceneObject> _imgBubble;
};
