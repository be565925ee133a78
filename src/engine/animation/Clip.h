#pragma once

#include "engine/core/Math.h"

#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine {

// The movement of one property of one named object.
struct Track {
    // Shape and Material are a single one, with its name; a material's value has 4 numbers.
    enum class Property : std::uint8_t { Position, Rotation, Scale, ShapeWeights, Shape, Material };
    enum class Between : std::uint8_t { Step, Linear };

    std::string target; // the object's name
    Property property = Property::Position;
    std::string name;      // of the blend shape or the material's property
    bool relative = false; // to where the object stands by itself
    Between between = Between::Linear;
    std::uint32_t width = 3;   // numbers per key: 3, 4 for a rotation, one for each blend shape
    std::vector<float> times;  // rising, from 0
    std::vector<float> values; // width for each time

    // The value at a time; before the first key and after the last it holds still.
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

// A movement of many objects that belong together, by name.
struct Clip {
    std::string name;
    float length = 0; // seconds
    float frameRate = 30; // what its makers call a frame
    std::vector<Track> tracks;
};

using ClipRef = std::shared_ptr<const Clip>;

} // namespace engine
