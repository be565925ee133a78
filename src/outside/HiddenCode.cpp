/*
 * Draws one configured code into a texture when the object is created, and fits the object's width
 * to it.
 */
#include "outside/HiddenCode.h"

#include "business/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"

ENGINE_COMPONENT(HiddenCode);

void HiddenCode::OnCreated() {
    const auto& codes = GameSettings::Instance().GameSettingsData().parkCodes;
    // A negative index becomes a huge number here, so the single check below hides the object in
    // that case too.
    const auto index = static_cast<std::size_t>(_index);
    if (index >= codes.size()) return object().SetActive(false);

    engine::Inscription::Line line = _writing.Write(codes[index]);
    engine::Vec3 size = object().localScale();
    // The line's height is relative to its width: with a y scale of 2 and a height of 0.25, x
    // becomes 8.
    size.x = size.y / line.height;
    object().SetLocalScale(size);
    const auto material = GetComponent<engine::MeshRenderer>()->Own();
    material->SetTexture("_BaseMap", std::make_shared<engine::Texture>(std::move(line.picture)));
    material->SetVector("_Tiling", {1, line.height, 0, 0});
}
