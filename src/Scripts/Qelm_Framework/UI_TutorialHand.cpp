#include "Scripts/Qelm_Framework/UI_TutorialHand.h"

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "engine/core/Ease.h"
#include "engine/core/IsPartOf.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Picture.h"

#include <cmath>
#include <limits>

ENGINE_COMPONENT(UI_TutorialHand);

using engine::Rect;
using engine::SceneObject;
using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float TIME_POINT = 1; // seconds of one movement
constexpr float Pressed = 0.5f; // the hand's size at the end of a tap
constexpr float Touches = 0.6f; // when in its movement the hand reaches what it taps

// Seconds without a touch after which the player may want to leave a panel.
double PatienceWith(const Qelm_UI_AbstractElement& panel) {
    constexpr double Forever = std::numeric_limits<double>::max();
    if (panel.CameByItself()) return 0;
    switch (panel.elementType()) {
    case UI_ElementType::TRADE_PANEL:  // leaving cancels the other player's trade
    case UI_ElementType::ENERGY_PANEL: // the player gets the missing energy there
    case UI_ElementType::VIDEO_REWARD_REFILL:
        return Forever;
    default:
        return 15;
    }
}

} // namespace

void UI_TutorialHand::Fields(engine::FieldList& f) {
    f("tip", tip)("end", end)("_picture", _picture)("_ring", _ring);
}

// Pointing at the same object again doesn't restart the movement.
void UI_TutorialHand::Begin(const Place& from, const Place& to) {
    if (_from.object.get() != from.object.get()) _since = world().time();
    _from = from;
    _to = to;
}

void UI_TutorialHand::Hide() {
    _from = {};
    Show(false, false);
}

std::optional<Rect> UI_TutorialHand::Find(const Place& place) const {
    const SceneObject* object = place.object;
    if (!object || !object->isActive()) return std::nullopt;
    const auto* button = object->GetComponent<engine::Button>();
    if (button && !button->interactable()) return std::nullopt;
    const Vec2 way = place.way * GetComponent<engine::Canvas>()->scaleFactor();
    if (object->GetComponentInParents<engine::Canvas>()) {
        const auto seen = world().System<engine::Interface>().VisiblePart(*object);
        return seen ? std::optional(Rect{seen->min + way, seen->max + way}) : std::nullopt;
    }
    const engine::Camera* camera = engine::Camera::Main(world());
    if (!camera) return std::nullopt;
    const Vec3 point = camera->WorldToScreen(object->position() + place.offset);
    const Vec2 pixel = Vec2(point) + way;
    const Rect screen{Vec2(0), world().System<engine::Screen>().size()};
    if (point.z <= 0 || !screen.Contains(pixel)) return std::nullopt;
    return Rect{pixel, pixel};
}

// The element over the target at that pixel; null: a finger there reaches the target.
SceneObject* UI_TutorialHand::WhatLiesOver(const SceneObject& target, Vec2 pixel) const {
    SceneObject* element = world().System<engine::Interface>().ElementAt(pixel);
    const bool isFree = !element || IsPartOf(element, target) || IsPartOf(&target, *element);
    return isFree ? nullptr : element;
}

// The close button of the nearest panel around `cover` that has one; none while the player may
// still be using the panel.
std::optional<Rect> UI_TutorialHand::FindWayOut(const SceneObject& cover) const {
    for (const SceneObject* at = &cover; at; at = at->parent()) {
        const auto* panel = at->GetComponent<Qelm_UI_AbstractElement>();
        if (!panel) continue;
        if (world().time() - _restsSince < PatienceWith(*panel)) return std::nullopt;
        for (const char* name : {"_btnClose", "_btnCloseCenter"}) {
            SceneObject* button = panel->object().FindBelow(name);
            const auto place = Find({button});
            if (place && !WhatLiesOver(*button, place->Center())) return place;
        }
    }
    return std::nullopt;
}

void UI_TutorialHand::Show(bool showTip, bool showEnd) {
    tip->object().SetActive(showTip);
    end->object().SetActive(showEnd);
    _picture->object().SetActive(showTip);
}

void UI_TutorialHand::OnLateUpdate() {
    if (!isPointing()) return;
    bool drags = _to.object;
    auto from = Find(_from);
    const SceneObject* cover = from ? WhatLiesOver(*_from.object, from->Center()) : nullptr;
    if (!cover || !world().System<engine::Input>().touches().empty()) _restsSince = world().time();
    if (cover) {
        from = FindWayOut(*cover);
        drags = false;
    }
    const auto to = drags ? Find(_to) : from;
    if (!from || !to) return Show(false, false);
    Show(true, drags);
    Move(*from, *to, drags);
}

void UI_TutorialHand::Move(const Rect& from, const Rect& to, bool drags) {
    const auto& canvas = *GetComponent<engine::Canvas>();
    const Vec2 at = from.Center() / canvas.scaleFactor();
    tip->SetAnchoredPosition(at);
    end->SetAnchoredPosition(to.Center() / canvas.scaleFactor());

    // The finger in the picture points up and to the left. Where the screen has no room for the
    // hand, the picture is mirrored.
    const auto moment = static_cast<float>(std::fmod(world().time() - _since, TIME_POINT));
    const float part = engine::Evaluate(engine::Ease::OutCubic, moment / TIME_POINT);
    const Vec2 room = _picture->Size();
    const Vec2 half = room * 0.5f; // the hand moves at least this far
    const Vec2 side(at.x + room.x + half.x > canvas.size().x ? -1 : 1,
                    at.y < room.y + half.y ? 1 : -1);
    if (drags) {
        _picture->SetAnchoredPosition(at + (end->anchoredPosition() - at) * part);
    } else {
        const Vec2 edge(side.x < 0 ? 0 : canvas.size().x, side.y < 0 ? 0 : canvas.size().y);
        const Vec2 way = glm::min(glm::max(0.6f * from.Size() / canvas.scaleFactor(), half),
                                  glm::abs(edge - at) - room);
        _picture->SetAnchoredPosition(at + side * way * (1 - part));
    }
    const float size = drags ? 1 : 1 + (Pressed - 1) * part;
    _picture->object().SetLocalScale(Vec3(side.x * size, -side.y * size, 1));

    const float spread = std::fmod(moment + TIME_POINT - Touches, TIME_POINT);
    _ring->object().SetLocalScale(Vec3(0.3f + 0.7f * spread));
    _ring->SetOpacity(drags ? 0 : 1 - spread);
}
