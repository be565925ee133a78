#pragma once

#include "engine/core/Math.h"

#include <string>
#include <string_view>
#include <unordered_map>

namespace engine {

// A vertex and a fragment shader, linked. The sources start after the "#version" line, which is
// added here together with the default precision.
class ShaderProgram {
public:
    // Throws std::runtime_error with the compiler's message.
    ShaderProgram(std::string_view name, std::string_view vertex, std::string_view fragment);
    ~ShaderProgram();
    ShaderProgram(const ShaderProgram&) = delete;
    ShaderProgram& operator=(const ShaderProgram&) = delete;

    void Use() const;

    // Uniforms of the program in use. A name that the shader does not have is ignored.
    void Set(const char* uniform, int value);
    void Set(const char* uniform, float value);
    void Set(const char* uniform, Vec2 value);
    void Set(const char* uniform, Vec3 value);
    void Set(const char* uniform, Vec4 value);
    void Set(const char* uniform, const Mat4& value);

private:
    int Location(const char* uniform);

    unsigned _name = 0;
    std::unordered_map<std::string, int> _locations;
};

} // namespace engine
