#include "rooms/scene/RoomMood.h"

#include "data/GameData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Model.h"

#include <algorithm>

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

struct Garden {
    int roomType;
    std::string_view model;
    engine::Vec3 position{0};
    float scale = 1;
};

constexpr std::array Gardens{
    Garden{RoomInformation::Room, "Garden"},
    Garden{RoomInformation::Loft, "Garden", {1.03f, -0.195f, 0.385f}, 1.65f},
    Garden{RoomInformation::NewBigRoom, "Large_garden"},
};

} // namespace

void RoomMood::Fields(engine::FieldList& f) {
    static_assert(Moods.size() == std::tuple_size_v<decltype(_moods)>);
    f("daylight", _daylight);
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
    if (!room || light != _daylight.get()) return;
    const auto garden = std::ranges::find(Gardens, room->roomType, &Garden::roomType);
    if (garden == Gardens.end()) return;
    world().System<engine::Assets>().Load<engine::Model>(
        garden->model, {light, [light, garden](const std::shared_ptr<engine::Model>& model) {
                            if (!model) return;
                            engine::SceneObject& object = model->Instantiate(light->world(), light);
                            object.SetLocalPosition(garden->position);
                            object.SetLocalScale(engine::Vec3(garden->scale));
                        }});
}
