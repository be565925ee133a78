#include "rooms/scene/RoomMood.h"

#include "data/GameData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/core/SceneObject.h"

ENGINE_COMPONENT(RoomMood);

namespace {

struct Mood {
    std::string_view light; // the name of its object in the scene
    bool (RoomInformation::*isIn)() const;
};

constexpr std::array Moods{
    Mood{"disco", &RoomInformation::IsDiscoRoom},
    Mood{"lab", &RoomInformation::IsLabRoom},
    Mood{"fantasyRoom", &RoomInformation::IsFantasyRoom},
    Mood{"pinkRoom", &RoomInformation::IsPinkRoom},
};

} // namespace

void RoomMood::Fields(engine::FieldList& f) {
    static_assert(Moods.size() == std::tuple_size_v<decltype(_moods)>);
    f("daylight", _daylight)("garden", _garden);
    for (std::size_t i = 0; i < Moods.size(); ++i)
        f(Moods[i].light, _moods[i]);
}

void RoomMood::OnCreated() {
    engine::SceneObject* light = _daylight.get();
    const RoomInformation* room = GameData::roomInformation();
    for (std::size_t i = 0; room && i < Moods.size(); ++i) {
        if ((room->*Moods[i].isIn)()) light = _moods[i].get();
    }
    light->SetActive(true);
    _garden->SetActive(room && room->roomType == RoomInformation::Room);
}
