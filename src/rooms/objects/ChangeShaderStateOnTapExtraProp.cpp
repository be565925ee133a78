#include "rooms/objects/ChangeShaderStateOnTapExtraProp.h"

#include "engine/render/MeshRenderer.h"
#include "rooms/objects/LampGlow.h"
#include "rooms/objects/ObjectRoomController.h"

void ChangeShaderStateOnTapExtraProp::Show(int state, Entry) {
    const engine::SceneObject* part = object().FindPath(extraProp().materialLayer);
    auto* renderer = part ? part->GetComponent<engine::MeshRenderer>() : nullptr;
    // Gives the part its own copy of the material, which other objects share.
    const auto material = renderer ? renderer->Own() : nullptr;
    if (!material) return;
    material->SetInt("_Boolean", state);
    constexpr int Lamps = 12; // the store's tag for lamps
    if (objectRoomController().roomObjectData().objCat->HasTag(Lamps))
        LampGlow::Show(object(), *renderer, state != 0);
}

void ChangeShaderStateOnTapExtraProp::OnPartDressed(engine::SceneObject& part) {
    if (part.name() == extraProp().materialLayer) ShowCurrentState();
}
