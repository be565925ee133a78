/*
 * Shows a text at a point of the world, lets it grow and hides it when the tween ends.
 */
#include "Scripts/Qelm_Framework/UI_RoomMessage.h"

#include "Scripts/Qelm_Framework/Qelm_RectExtensions.h"
#include "engine/core/Fields.h"
#include "engine/render/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"

ENGINE_COMPONENT(UI_RoomMessage);

void UI_RoomMessage::Fields(engine::FieldList& f) {
    f("_txtMessage", _txtMessage);
}

void UI_RoomMessage::ShowMessageFromScreenPosition(engine::Vec3 worldPosition,
                                                   std::string_view text) {
    _grow.Kill(); // the last message's tween would hide this one when it ends
    object().SetActive(true);
    _txtMessage->SetText(text);
    // Placed once, so the text doesn't follow a camera that moves later; without a main camera it
    // stays where it was.
    if (const auto* camera = engine::Camera::Main(world())) {
        Qelm_RectExtensions::PlaceAtPixel(*GetComponent<engine::RectTransform>(),
                                          engine::Vec2(camera->WorldToScreen(worldPosition)));
    }
    object().SetLocalScale(engine::Vec3(0.7f));
    // OutExpo grows fastest at the start, so the text is near full size for most of the 1.5
    // seconds.
    _grow = engine::ScaleTo(object(), engine::Vec3(1), 1.5f);
    _grow.SetEase(engine::Ease::OutExpo).OnComplete({this, &UI_RoomMessage::Hide});
}

void UI_RoomMessage::Hide() {
    object().SetActive(false);
}
