/*
 * Places a card over an avatar in each late update and closes it when its time runs out or the
 * avatar is gone. Show resets the state, UpdatePosition projects the avatar's position to the
 * screen, and KeepInPicture corrects the result at the edges. It also records the place without
 * the rise, which other code can use to choose a value for Rise; OnLateUpdate then eases towards
 * that value.
 */
#include "social/UI_BubbleAvatar.h"

#include "Scripts/Qelm_Framework/Qelm_RectExtensions.h"
#include "avatars/AbstractAvatarController.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

ENGINE_COMPONENT(UI_BubbleAvatar);

using engine::Vec2;
using engine::Vec3;

static constexpr float RisePerSecond = 12; // as a multiple of the distance that is left

void UI_BubbleAvatar::Fields(engine::FieldList& f) {
    f("offset", offset)("seconds", seconds);
    f.Optional("plate", plate).Optional("_txtMessage", _txtMessage);
    f.Optional("_load2dObject", _load2dObject);
}

void UI_BubbleAvatar::Show(AbstractAvatarController& avatar) {
    _avatarController = &avatar;
    _targetTime = seconds;
    _place = {};
    // A bubble that is used again must not start at the height it had before.
    _rise = _risen = 0;
    object().SetLocalScale(Vec3(0.3f));
    engine::ScaleTo(object(), Vec3(1), 0.5f).SetEase(engine::Ease::OutBounce);
    UpdatePosition();
}

void UI_BubbleAvatar::OnLateUpdate() {
    _targetTime -= world().deltaTime();
    if (_targetTime <= 0 || !_avatarController) return CloseOnTimeOut();
    // At 60 frames a second, each frame covers 12/60, or a fifth, of what is left. The cap of 1
    // prevents overshooting in frames longer than 1/12 second.
    _risen += (_rise - _risen) * std::min(1.0f, RisePerSecond * world().deltaTime());
    UpdatePosition();
}

void UI_BubbleAvatar::CloseOnTimeOut() {
    // Cleared before the event, so listeners already find the bubble closed.
    _avatarController = nullptr;
    OnTimeOut.Invoke(*this);
}

void UI_BubbleAvatar::UpdatePosition() {
    const auto* camera = CurrentRoom::Instance()->GetActiveCamera();
    auto* rect = GetComponent<engine::RectTransform>();
    if (!camera || !rect) return;
    const Vec3 figure = _avatarController->FigurePosition();
    const Vec2 pixel(camera->WorldToScreen(figure + offset));
    Qelm_RectExtensions::PlaceAtPixel(*rect, pixel);
    if (!plate) return;
    const Vec2 feet(camera->WorldToScreen(figure));
    // Divided by the canvas scale, because the height is measured in pixels but used in canvas
    // units.
    KeepInPicture(*rect, (pixel.y - feet.y) /
                             object().GetComponentInParents<engine::Canvas>()->scaleFactor());
}

// Keeps the bubble inside the screen's edges, until the avatar is out of view, feet and all.
void UI_BubbleAvatar::KeepInPicture(engine::RectTransform& rect, float figure) {
    constexpr float tail = 36;
    const auto* picture = object().parent()->GetComponent<engine::RectTransform>();
    if (!picture) return;
    const Vec2 size = plate->Size(), end = picture->Size(), at = rect.PivotIn(end);
    // Limits the shift so that the tail stays under the plate. With a width of 200, `slide` is 64:
    // in a parent 1000 wide, a bubble at x = 40 shifts its plate by 60 to reach 100, but one at x
    // = 10 shifts by 64, not 90.
    const float side = size.x / 2, slide = std::max(size.x / 2 - tail, 0.0f);
    // The inner max keeps the range valid when the plate is wider than the parent.
    const float inside = glm::clamp(at.x, side, std::max(end.x - side, side));
    plate->SetAnchoredPosition(
        {glm::clamp(inside - at.x, -slide, slide), plate->anchoredPosition().y});

    const float height = plate->anchoredPosition().y + size.y;
    // How far the top sticks out, and so how far to push down. The upper limit is reached when the
    // feet are at the top edge; beyond it the bubble leaves together with the avatar.
    const float above = glm::clamp(at.y + height - end.y, 0.0f, height + figure);
    const Vec2 corner = at + plate->anchoredPosition() - Vec2(side, above);
    // Leaves out _risen, so that a bubble's rise doesn't feed back into the place it is computed
    // from.
    _place = {corner, corner + size};
    rect.SetAnchoredPosition(rect.anchoredPosition() + Vec2(0, _risen - above));
}
