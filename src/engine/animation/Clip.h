#pragma once

#include "engine/core/Math.h"

#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine {

// The movement of one property of one named object.
struct Track {
    // ShapeWeights changes all blend shapes, Shape only one. Material changes one property of the
    // material (4 numbers).
    enum class Property : std::uint8_t { Position, Rotation, Scale, ShapeWeights, Shape, Material };
    enum class Between : std::uint8_t { Step, Linear };

    std::string target; // the object's name
    Property property = Property::Position;
    std::string name;      // which blend shape, or which property of the material
    bool relative = false; // the values are relative to the object's rest pose
    Between between = Between::Linear;
    std::uint32_t width = 3;   // numbers per key: 3 for a position, 4 for a rotation, 1 per shape
    std::vector<float> times;  // seconds, rising
    std::vector<float> values; // `width` numbers for each time

    // The value at a time. It is constant before the first key and after the last.
    Vec3 VectorAt(float time) const;
    Quat RotationAt(float time) const;
    void WeightsAt(float time, std::span<float> weights) const;

private:
    struct Place {
        std::size_t from, to;
        float part;
    };
    Place Find(float time) const;
};

// A movement of several objects, which are found by name.
struct Clip {
    std::string name;
    float length = 0;     // seconds
    float frameRate = 30; // frames a second in the tool that made it
    std::vector<Track> tracks;
};

using ClipRef = std::shared_ptr<const Clip>;

} // namespace engine
