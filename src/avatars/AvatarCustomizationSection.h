#pragma once

#include "avatars/BodyPartController.h"

namespace engine {
class Animator;
struct Model;
} // namespace engine

// Where one section of an avatar's body hangs. It loads the part that it is told to show; the old
// one stays until the new one is there, and only the last one asked for is shown.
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
    // What is being loaded.
    struct BodyData {
        std::string namePrefab; // empty: nothing
        BodySkinManager::Record bodySkinData;
        int sexBodyType = 0;
    };
    void ReceiveLoadedItem(const std::string& key, const std::shared_ptr<engine::Model>& model);

    BODY_SECTION _bodySection = BODY_SECTION::BODY;
    engine::Ref<engine::SceneObject> _skeleton;
    engine::Ref<BodyPartController> _bodyPartController;
    BodyData _bodyData;
};
