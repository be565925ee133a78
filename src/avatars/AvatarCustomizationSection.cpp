/*
 * Loads the model for one body section and, once it arrives, swaps the old part for a new one
 * bound to the avatar's skeleton. SwapSection notes the request in _bodyData and ReceiveLoadedItem
 * takes it out again, so that record also tells whether a load is under way. Initialice has to
 * come first, because a model that arrives without a skeleton is ignored.
 */
#include "avatars/AvatarCustomizationSection.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/Model.h"
#include "engine/render/SkinnedMeshRenderer.h"

ENGINE_COMPONENT(AvatarCustomizationSection);

void AvatarCustomizationSection::Initialice(BODY_SECTION section, engine::SceneObject& skeleton) {
    _bodySection = section;
    _skeleton = &skeleton;
}

engine::Animator* AvatarCustomizationSection::animator() const {
    return GetComponent<engine::Animator>();
}

void AvatarCustomizationSection::SwapSection(BodySkinManager::Record record, int sexType) {
    const std::string key = record->bodyPartCatalogItem->GetNamePrefab(sexType);
    _bodyData = {key, std::move(record), sexType};
    world().System<engine::Assets>().Load<engine::Model>(
        key, {this, [this, key](std::shared_ptr<engine::Model> model) {
                  ReceiveLoadedItem(key, model);
              }});
}

void AvatarCustomizationSection::CleanSection() {
    _bodyData = {};
    while (!object().children().empty()) {
        object().children().back()->DestroyNow();
    }
}

void AvatarCustomizationSection::ReceiveLoadedItem(const std::string& key,
                                                   const std::shared_ptr<engine::Model>& model) {
    // A newer request has changed the awaited key, and CleanSection has emptied it, so a model
    // that comes too late is ignored.
    if (key != _bodyData.namePrefab || !_skeleton) return;
    // Taken out before the outcome is known, so that a failed load also ends the loading state.
    const BodyData data = std::exchange(_bodyData, {});
    if (!model) {
        Qelm_DebugConsole::ErrorLog("AvatarCustomizationSection:ReceiveLoadedItem",
                                    "Error loading item", "item:" + key);
        return;
    }
    BodyPartController* part =
        BodyPartController::GetChildBodyPart(data.bodySkinData, data.sexBodyType);
    if (!part) return;
    // The old part goes only now that its successor exists; after a failure above it stays on.
    CleanSection();
    part->object().SetParent(&object());
    part->skinnedMeshRenderer().Bind(*_skeleton);
    _bodyPartController = part;
    if (engine::Animator* face = animator()) face->Rebind();
}
