#pragma once

#include "avatars/BodyPartController.h"

namespace engine {
class Animator;
struct Model;
} // namespace engine

// Holds the part of one section of an avatar's body. The old part stays until the new one has been
// loaded. A new request replaces one that is still loading.
class AvatarCustomizationSection : public engine::Component {
public:
    void Initialice(BODY_SECTION section, engine::SceneObject& skeleton);

    void SwapSection(BodySkinManager::Record record, int sexType);
    void CleanSection();

    BODY_SECTION bodySection() const { return _bodySection; }
    bool isLoading() const { return !_bodyData.namePrefab.empty(); }
    BodyPartController* bodyPartController() const { return _bodyPartController.get(); }
    engine::Animator* animator() const;

private:
    // The part that is being loaded.
    struct BodyData {
        std::string namePrefab; // empty: nothing is being loaded
        BodySkinManager::Record bodySkinData;
        int sexBodyType = 0;
    };
    void ReceiveLoadedItem(const std::string& key, const std::shared_ptr<engine::Model>& model);

    BODY_SECTION _bodySection = BODY_SECTION::BODY;
    engine::Ref<engine::SceneObject> _skeleton;
    engine::Ref<BodyPartController> _bodyPartController;
    BodyData _bodyData;
};
