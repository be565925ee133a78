#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <array>

// Lights the room: some rooms have lights of their own, all others have daylight. Homes stand in a
// garden.
class RoomMood : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::SceneObject> _daylight;
    std::array<engine::Ref<engine::SceneObject>, 4> _moods; // in the order of Moods in the .cpp
};
