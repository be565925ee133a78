/*
 * Switches on one light for the room named in GameData, with daylight as the fallback. Under
 * daylight, room types with an entry in the garden table also get a garden, which hangs below the
 * light and appears once its model has loaded. The choice is made once, on creation, so GameData
 * must name the room by then.
 */
#include "rooms/scene/RoomMood.h"

#include "data/GameData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Model.h"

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
    std::string_view model;
    engine::Vec3 position{0};
    float scale = 1;
};

// One for each `roomType` that homes can have.
constexpr std::array Gardens{
    Garden{"Garden"},
    Garden{"Garden", {1.03f, -0.195f, 0.385f}, 1.65f},
    Garden{"Garden", {0.4f, -0.06f, 2.15f}, 1.2f},
    Garden{"Garden"},
    Garden{"Garden", {1.4f, -0.135f, -0.475f}, 1.45f},
    Garden{"Large_garden"},
};

} // namespace

void RoomMood::Fields(engine::FieldList& f) {
    // Moods and _moods share their indices, so a new row needs a longer array in the header.
    static_assert(Moods.size() == std::tuple_size_v<decltype(_moods)>);
    f("daylight", _daylight);
    for (std::size_t i = 0; i < Moods.size(); ++i)
        f(Moods[i].light, _moods[i]);
}

void RoomMood::OnCreated() {
    engine::SceneObject* light = _daylight.get();
    const RoomInformation* room = GameData::roomInformation();
    for (std::size_t i = 0; room && i < Moods.size(); ++i) {
        // The loop does not stop at a match: if several kinds apply, the last row wins.
        if ((room->*Moods[i].isIn)()) light = _moods[i].get();
    }
    light->SetActive(true);
    if (!room || light != _daylight.get()) return;
    const auto type = static_cast<std::size_t>(room->roomType);
    // Type 2 takes the third garden, at scale 1.2. Types from 6 up have none, nor do negative
    // ones, which the cast turns into huge numbers.
    if (type >= Gardens.size()) return;
    const Garden& garden = Gardens[type];
    // The callback may run after this function has returned. It can still refer to garden, because
    // that lies in the constant table.
    world().System<engine::Assets>().Load<engine::Model>(
        garden.model, {light, [light, &garden](const std::shared_ptr<engine::Model>& model) {
                           // Without a model the room keeps its daylight and simply has no garden.
                           if (!model) return;
                           engine::SceneObject& object = model->Instantiate(light->world(), light);
                           object.SetLocalPosition(garden.position);
                           object.SetLocalScale(engine::Vec3(garden.scale));
                       }});
}
