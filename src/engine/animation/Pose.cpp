/*
 * Moves scene objects to the pose that a clip has at a given time. Bind finds the objects of the
 * tracks and gives each animated property an entry in _channels; _places keeps the indices of
 * those entries for each clip and track. Apply works out a goal for each channel, using Sample for
 * the clip's tracks, and writes it, blended from the pose that BeginBlend stored. A clip that
 * wasn't passed to Bind moves nothing and lets everything go to rest.
 */
#include "engine/animation/Pose.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SkinnedMeshRenderer.h"

#include <algorithm>
#include <deque>

namespace engine {

static Vec4 Pack(const Quat& q) {
    return {q.x, q.y, q.z, q.w};
}

// The constructor takes w first, while Pack puts it last.
static Quat Unpack(const Vec4& v) {
    return Quat(v.w, v.x, v.y, v.z);
}

// --- Binding ---

Vec4 Pose::Channel::Read() const {
    switch (property) {
    case Track::Property::Position:
        return Vec4(object->localPosition(), 0);
    case Track::Property::Rotation:
        return Pack(object->localRotation());
    case Track::Property::Scale:
        return Vec4(object->localScale(), 0);
    case Track::Property::Material: {
        const auto* renderer = object->GetComponent<MeshRenderer>();
        const MaterialRef material = renderer ? renderer->material() : nullptr;
        return material ? material->GetVector(name) : Vec4(0);
    }
    default: {
        const auto* renderer = object->GetComponent<SkinnedMeshRenderer>();
        return Vec4(renderer ? renderer->shapeWeight(shape) : 0);
    }
    }
}

void Pose::Channel::Write(const Vec4& value) {
    now = value;
    if (!object) return;
    switch (property) {
    case Track::Property::Position:
        return object->SetLocalPosition(Vec3(value));
    case Track::Property::Rotation:
        return object->SetLocalRotation(Unpack(value));
    case Track::Property::Scale:
        return object->SetLocalScale(Vec3(value));
    case Track::Property::Material: {
        auto* renderer = object->GetComponent<MeshRenderer>();
        const MaterialRef material = renderer ? renderer->Own() : nullptr;
        if (material) material->SetVector(name, value);
        return;
    }
    default:
        if (auto* renderer = object->GetComponent<SkinnedMeshRenderer>()) {
            renderer->SetShapeWeight(shape, value.x);
        }
    }
}

std::size_t Pose::AddChannel(SceneObject& object, Track::Property property, const std::string& name,
                             std::size_t shape) {
    const auto known = std::ranges::find_if(_channels, [&](const Channel& channel) {
        return channel.object.get() == &object && channel.property == property &&
               channel.name == name && channel.shape == shape;
    });
    // Tracks that change the same property share a channel, so the rest pose isn't taken again
    // from an object that is already being moved.
    if (known != _channels.end()) return std::size_t(known - _channels.begin());
    Channel& channel = _channels.emplace_back();
    channel.object = &object;
    channel.property = property;
    channel.name = name;
    channel.shape = shape;
    channel.own = channel.now = channel.Read();
    return _channels.size() - 1;
}

std::vector<std::size_t> Pose::FindChannels(SceneObject& object, const Track& track) {
    if (track.property != Track::Property::Shape &&
        track.property != Track::Property::ShapeWeights) {
        return {AddChannel(object, track.property, track.name)};
    }
    std::vector<std::size_t> channels;
    const auto* renderer = object.GetComponent<SkinnedMeshRenderer>();
    if (!renderer || !renderer->mesh()) return channels;
    const auto& shapes = renderer->mesh()->shapes();
    for (std::size_t shape = 0; shape < shapes.size() && channels.size() < track.width; ++shape) {
        // Both kinds of shape track use channels of kind Shape without a name, so they share them.
        // A ShapeWeights track of width 3 on a mesh with 5 shapes takes shapes 0, 1 and 2.
        if (track.property == Track::Property::ShapeWeights || shapes[shape].name == track.name) {
            channels.push_back(AddChannel(object, Track::Property::Shape, "", shape));
        }
    }
    return channels;
}

void Pose::Bind(const SceneObject& root, const std::vector<ClipRef>& clips) {
    std::map<std::string_view, SceneObject*> objects; // by name; the nearest to the root wins
    std::deque<const SceneObject*> waiting{&root};
    while (!waiting.empty()) {
        for (const auto& child : waiting.front()->children()) {
            // The walk goes level by level and try_emplace keeps the first entry, so a deeper
            // object can't replace one of the same name.
            objects.try_emplace(child->name(), child.get());
            waiting.push_back(child.get());
        }
        waiting.pop_front();
    }
    // Erasing shifts the indices of the channels behind, so _places must be rebuilt from nothing.
    std::erase_if(_channels, [](const Channel& channel) { return !channel.object; });
    _places.clear();
    for (const ClipRef& clip : clips) {
        Places& places = _places[clip.get()];
        for (const Track& track : clip->tracks) {
            const auto object = objects.find(track.target);
            // A missing object still gets an empty entry, because Apply finds the channels by the
            // track's index.
            places.push_back(object == objects.end() ? std::vector<std::size_t>()
                                                     : FindChannels(*object->second, track));
        }
    }
}

void Pose::Release() {
    for (Channel& channel : _channels) {
        if (channel.now != channel.own) channel.Write(channel.own);
    }
    _channels.clear();
    _places.clear();
}

// --- Playing ---

void Pose::BeginBlend() {
    for (Channel& channel : _channels) {
        // `now` can be a half-blended pose, so a blend that interrupts another starts without a
        // jump.
        channel.from = channel.now;
    }
}

void Pose::Sample(const Track& track, float time, const std::vector<std::size_t>& channels) {
    Channel& channel = _channels[channels.front()];
    switch (track.property) {
    case Track::Property::Position:
        // With a rest position of 1 2 0, a relative key of 0 3 0 gives 1 5 0. Scale multiplies
        // instead: a key of 1.5 on a rest scale of 2 gives 3.
        channel.goal = Vec4(track.VectorAt(time), 0) + (track.relative ? channel.own : Vec4(0));
        break;
    case Track::Property::Scale:
        channel.goal = Vec4(track.VectorAt(time), 0) * (track.relative ? channel.own : Vec4(1));
        break;
    case Track::Property::Rotation: {
        const Quat turn = track.RotationAt(time);
        // The turn stands on the right, so it happens about the object's own resting axes.
        channel.goal = Pack(track.relative ? Unpack(channel.own) * turn : turn);
        break;
    }
    case Track::Property::Material:
        track.WeightsAt(time, {&channel.goal.x, 4});
        break;
    default: {
        std::vector<float> weights(track.width);
        track.WeightsAt(time, weights);
        for (std::size_t i = 0; i < channels.size(); ++i) {
            _channels[channels[i]].goal.x = weights[i];
        }
    }
    }
}

void Pose::Apply(const Clip* clip, float time, float part) {
    for (Channel& channel : _channels) {
        // What no track changes keeps this goal, which brings it back to rest.
        channel.goal = channel.own;
        channel.isMoved = false;
    }
    const auto places = _places.find(clip);
    for (std::size_t i = 0; places != _places.end() && i < clip->tracks.size(); ++i) {
        const auto& channels = places->second[i];
        if (channels.empty()) continue;
        Sample(clip->tracks[i], time, channels);
        for (std::size_t channel : channels) {
            _channels[channel].isMoved = true;
        }
    }
    for (Channel& channel : _channels) {
        if (!channel.isMoved && !channel.isAway) continue; // at rest: other code may move it
        // A channel that the clip doesn't move stays away until a blend is complete. That last
        // write puts it at rest, and from the next call on it is left alone.
        channel.isAway = channel.isMoved || part < 1;
        if (part >= 1) {
            channel.Write(channel.goal);
        } else if (channel.property == Track::Property::Rotation) {
            // Mixing the four numbers one by one would not keep the rotation at unit length.
            channel.Write(Pack(glm::slerp(Unpack(channel.from), Unpack(channel.goal), part)));
        } else {
            channel.Write(glm::mix(channel.from, channel.goal, part));
        }
    }
}

} // namespace engine
