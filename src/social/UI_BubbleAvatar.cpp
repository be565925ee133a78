#include "social/UI_BubbleAvatar.h"

#include "Scripts/Qelm_Framework/Qelm_RectExtensions.h"
#include "avatars/AbstractAvatarController.h"
#include "data/rooms/Matrix.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "rooms/scene/CurrentRoom.h"

ENGINE_COMPONENT(UI_BubbleAvatar);

using engine::Vec2;
using engine::Vec3;

void UI_BubbleAvatar::Fields(engine::FieldList& f) {
    f("offset", offset)("offsetInCells", offsetInCells)("seconds", seconds);
    f.Optional("_txtMessage", _txtMessage).Optional("_load2dObject", _load2dObject);
}

void UI_BubbleAvatar::Show(AbstractAvatarController& avatar) {
    _avatarController = &avatar;
    _targetTime = seconds;
    object().SetLocalScale(Vec3(0.3f));
    engine::ScaleTo(object(), Vec3(1), 0.5f).SetEase(engine::Ease::OutBounce);
    UpdatePosition();
}

void UI_BubbleAvatar::OnLateUpdate() {
    _targetTime -= world().deltaTime();
    if (_targetTime <= 0 || !_avatarController) return CloseOnTimeOut();
    UpdatePosition();
}

void UI_BubbleAvatar::CloseOnTimeOut() {
    _avatarController = nullptr;
    OnTimeOut.Invoke(*this);
}

void UI_BubbleAvatar::UpdatePosition() {
    const auto* camera = CurrentRoom::Instance()->GetActiveCamera();
    auto* rect = GetComponent<engine::RectTransform>();
    if (!camera || !rect) return;
    const Vec3 cell(Matrix::UNIT_MATRIX_Y, Matrix::UNIT_MATRIX_Z, Matrix::UNIT_MATRIX_X);
    const Vec3 place = _avatarController->object().position() + offset + offsetInCells * cell;
    Qelm_RectExtensions::PlaceAtPixel(*rect, Vec2(camera->WorldToScreen(place)));
}
