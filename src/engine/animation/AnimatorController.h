#pragma once

#include "engine/animation/Clip.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Assets;

// The clips, states and transitions of an animated object, from content/controllers/KEY.xml. The
// format is described in docs/engine.md.
struct AnimatorController {
    struct State {
        std::string name;
        std::string clipName; // empty: everything is in its rest pose
        ClipRef clip;
        std::vector<std::string> triggers;
        std::optional<std::size_t> next; // the state that follows when the clip has ended
        float fade = 0.15f;              // seconds of the blend into this state
        float speed = 1;
        bool loop = false;
        bool restart = true; // whether its trigger restarts it while it plays
        bool fromEnd = false;
    };
    struct Transition {
        std::optional<std::size_t> from; // none: any state
        std::size_t to = 0;
        std::size_t number = 0;
        bool above = true;
        float limit = 0;
    };
    struct Number {
        std::string name;
        float value = 0; // the initial value
    };

    std::string key;
    std::string model; // key of the model whose clips are used; may be empty
    std::vector<ClipRef> clips;
    std::vector<State> states; // the first is the initial one
    std::vector<Number> numbers;
    std::vector<Transition> transitions;

    std::optional<std::size_t> FindState(std::string_view name) const;
    std::optional<std::size_t> FindNumber(std::string_view name) const;

    // Fetches the states' clips from the model. Main thread only; the second call does nothing.
    void TakeClips(Assets& assets);

private:
    bool _hasClips = false;
};

// Throws std::runtime_error, which names the faulty line.
AnimatorController ParseController(std::string_view xml, const std::string& key);

} // namespace engine
