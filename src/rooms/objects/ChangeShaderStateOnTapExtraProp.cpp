#include "rooms/objects/ChangeShaderStateOnTapExtraProp.h"

#include "engine/render/MeshRenderer.h"
#include "rooms/objects/ObjectRoomController.h"

void ChangeShaderStateOnTapExtraProp::Show(int state, Entry) {
    for (const auto& part : object().children()) {
        if (part->name() != extraProp().materialLayer) continue;
        auto* renderer = part->GetComponent<engine::MeshRenderer>();
        // Others in the room share what it wears: it needs a material of its own.
        if (const auto material = renderer ? renderer->Own() : nullptr) {
            material->SetInt("_Boolean", state);
        }
    }
}

void ChangeShaderStateOnTapExtraProp::OnPartDressed(engine::SceneObject& part) {
    if (part.name() == extraProp().materialLayer) ShowCurrentState();
}
