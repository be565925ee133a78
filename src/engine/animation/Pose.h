#pragma once

#include "engine/animation/Clip.h"
#include "engine/core/Trackable.h"

#include <map>
#include <string>
#include <vector>

namespace engine {

class SceneObject;

// Puts clips onto the objects below one object, found by name, and leads smoothly from one to the
// next. What a clip does not move returns to where it stood by itself.
class Pose {
public:
    // Finds the objects anew. Those that are known already keep what they had as their own place.
    void Bind(const SceneObject& root, const std::vector<ClipRef>& clips);

    // Everything back to its own place.
    void Release();

    void BeginBlend(); // away from how things stand now

    // `part`: how much of the blend is done, 0..1. Null: nothing moves.
    void Apply(const Clip* clip, float time, float part);

private:
    // One thing that clips change.
    struct Channel {
        Ref<SceneObject> object;
        Track::Property property;
        std::string name; // of a material's property
        std::size_t shape = 0;
        Vec4 own{0}, from{0}, goal{0}, now{0};
        bool isMoved = false; // by the clip that plays
        bool isAway = false;  // from its own place, perhaps

        Vec4 Read() const;
        void Write(const Vec4& value);
    };
    // The channels of each track of a clip: one, or one for each blend shape; none when the object
    // is not there.
    using Places = std::vector<std::vector<std::size_t>>;

    std::vector<std::size_t> FindChannels(SceneObject& object, const Track& track);
    std::size_t AddChannel(SceneObject& object, Track::Property property, const std::string& name,
                           std::size_t shape = 0);
    void Sample(const Track& track, float time, const std::vector<std::size_t>& channels);

    std::vector<Channel> _channels;
    std::map<const Clip*, Places> _places;
};

} // namespace engine
