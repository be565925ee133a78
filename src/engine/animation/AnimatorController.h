#pragma once

#include "engine/animation/Clip.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Assets;

// What an animated object can do, and what makes it change: content/controllers/KEY.xml. The format
// is described in docs/engine.md.
struct AnimatorController {
    struct State {
        std::string name;
        std::string clipName; // empty: everything stands by itself
        ClipRef clip;
        std::vector<std::string> triggers;
        std::optional<std::size_t> next; // when the clip has ended
        float fade = 0.15f;              // seconds
        float speed = 1;
        bool loop = false;
        bool restart = true; // by its own trigger
        bool fromEnd = false;
    };
    struct Transition {
        std::optional<std::size_t> from; // nothing: any state
        std::size_t to = 0;
        std::size_t number = 0;
        bool above = true;
        float limit = 0;
    };
    struct Number {
        std::string name;
        float value = 0; // at the start
    };

    std::string key;
    std::string model; // whose clips it uses; may be empty
    std::vector<ClipRef> clips;
    std::vector<State> states; // the first is the start
    std::vector<Number> numbers;
    std::vector<Transition> transitions;

    std::optional<std::size_t> FindState(std::string_view name) const;
    std::optional<std::size_t> FindNumber(std::string_view name) const;

    // Gives the states the clips of the model. Main thread only; the second time it does nothing.
    void TakeClips(Assets& assets);

private:
    bool _hasClips = false;
};

// Throws std::runtime_error with the line of what is wrong.
AnimatorController ParseController(std::string_view xml, const std::string& key);

} // namespace engine
