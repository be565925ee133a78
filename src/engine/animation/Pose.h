#pragma once

#include "engine/animation/Clip.h"
#include "engine/core/Trackable.h"

#include <map>
#include <string>
#include <vector>

namespace engine {

class SceneObject;

// Applies clips to the objects below one object, found by name, and blends from one clip to the
// next. What a clip doesn't move returns to its rest pose: the one it had when first bound.
class Pose {
public:
    // Finds the objects again. Those that were bound before keep their rest pose.
    void Bind(const SceneObject& root, const std::vector<ClipRef>& clips);

    // Returns everything to its rest pose.
    void Release();

    void BeginBlend(); // the next blend starts at the current pose

    // No clip: everything goes to its rest pose. `part`: how much of the blend is done, 0..1.
    void Apply(const Clip* clip, float time, float part);

private:
    // One property of one object that clips change.
    struct Channel {
        Ref<SceneObject> object;
        Track::Property property;
        std::string name; // which property of a material
        std::size_t shape = 0;
        Vec4 own{0}, from{0}, goal{0}, now{0};
        bool isMoved = false; // the current clip changes it
        bool isAway = false;  // perhaps not in its rest pose

        Vec4 Read() const;
        void Write(const Vec4& value);
    };
    // The channels of each track of a clip, by index. Most tracks have one; a track of blend shapes
    // has one for each shape. If the object doesn't exist, there is none.
    using Places = std::vector<std::vector<std::size_t>>;

    std::vector<std::size_t> FindChannels(SceneObject& object, const Track& track);
    std::size_t AddChannel(SceneObject& object, Track::Property property, const std::string& name,
                           std::size_t shape = 0);
    void Sample(const Track& track, float time, const std::vector<std::size_t>& channels);

    std::vector<Channel> _channels;
    std::map<const Clip*, Places> _places;
};

} // namespace engine
