/*
 * Loads controllers as assets, finds their states and numbers by name, and connects the states to
 * the clips of a model. Loading parses the text and leaves the clips to TakeClips, which Animator
 * calls before it binds its pose.
 */
#include "engine/animation/AnimatorController.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/ReadToEnd.h"
#include "engine/render/Model.h"

#include <algorithm>
#include <fstream>
#include <iterator>

namespace engine {

static std::shared_ptr<void> ReadController(const std::filesystem::path& file,
                                            const std::string& key) {
    std::ifstream stream(file, std::ios::binary);
    const auto text = ReadToEnd<std::string>(stream);
    return std::make_shared<AnimatorController>(ParseController(text, key));
}
ENGINE_ASSET(AnimatorController, "controller", ReadController);

// Returns the first exact match, so a later item with the same name is never found.
template<class Items>
static std::optional<std::size_t> FindNamed(const Items& items, std::string_view name) {
    for (std::size_t i = 0; i < items.size(); ++i) {
        if (items[i].name == name) return i;
    }
    return std::nullopt;
}

std::optional<std::size_t> AnimatorController::FindState(std::string_view name) const {
    return FindNamed(states, name);
}

std::optional<std::size_t> AnimatorController::FindNumber(std::string_view name) const {
    return FindNamed(numbers, name);
}

void AnimatorController::TakeClips(Assets& assets) {
    // The flag is set before the model is looked up, so a failed lookup isn't tried again.
    if (std::exchange(_hasClips, true)) return;
    const auto source = assets.Get<Model>(model);
    if (!source) return;
    for (State& state : states) {
        if (state.clip || state.clipName.empty()) continue;
        state.clip = source->FindClip(state.clipName);
        if (state.clip) {
            clips.push_back(state.clip);
        } else {
            // The state stays in use without its clip; Animator gives it a length of 0.
            LogError("controller " + key + ": \"" + model + "\" has no clip \"" + state.clipName +
                     "\"");
        }
    }
}

} // namespace engine
