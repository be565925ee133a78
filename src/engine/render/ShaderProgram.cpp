/*
 * Builds a program from two shader sources and sets its uniforms by name. The constructor either
 * ends with a linked program or throws with the driver's log, so the destructor always has a
 * finished program to delete. Set writes to whichever program is in use, with locations looked up
 * in this one, so Use must be called first. A graphics context must be current throughout.
 */
#include "engine/render/ShaderProgram.h"

#include <GLES3/gl3.h>
#include <array>
#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>

namespace engine {

// GLSL wants "#version" before anything else, so this text goes in front of each source. Fragment
// shaders have no default precision for float, and sampler2DArray has none in either stage.
static constexpr std::string_view kHeader = "#version 300 es\n"
                                            "precision highp float;\n"
                                            "precision highp int;\n"
                                            "precision highp sampler2D;\n" // for bones and shadows
                                            "precision mediump sampler2DArray;\n";

static unsigned Compile(std::string_view name, GLenum stage, std::string_view source) {
    const unsigned shader = glCreateShader(stage);
    // The lengths are passed along because a string_view need not end in a zero.
    const std::array texts{kHeader.data(), source.data()};
    const std::array lengths{int(kHeader.size()), int(source.size())};
    glShaderSource(shader, int(texts.size()), texts.data(), lengths.data());
    glCompileShader(shader);
    int ok = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &ok);
    if (ok) return shader;

    // Starts zeroed, so it is a valid string even if the driver writes nothing. Longer logs are
    // cut after 2047 characters.
    std::array<char, 2048> log{};
    glGetShaderInfoLog(shader, int(log.size()), nullptr, log.data());
    glDeleteShader(shader);
    throw std::runtime_error("shader " + std::string(name) + ": " + log.data());
}

ShaderProgram::ShaderProgram(std::string_view name, std::string_view vertex,
                             std::string_view fragment) {
    const unsigned vertexShader = Compile(name, GL_VERTEX_SHADER, vertex);
    const unsigned fragmentShader = Compile(name, GL_FRAGMENT_SHADER, fragment);
    _name = glCreateProgram();
    // Deleting an attached shader only marks it; it goes away together with the program, so its
    // name need not be kept.
    for (unsigned shader : {vertexShader, fragmentShader}) {
        glAttachShader(_name, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(_name);
    int ok = 0;
    glGetProgramiv(_name, GL_LINK_STATUS, &ok);
    if (ok) return;

    // A constructor that throws never reaches the destructor, so the program is deleted here,
    // after its log has been read.
    std::array<char, 2048> log{};
    glGetProgramInfoLog(_name, int(log.size()), nullptr, log.data());
    glDeleteProgram(_name);
    throw std::runtime_error("shader " + std::string(name) + ": " + log.data());
}

ShaderProgram::~ShaderProgram() {
    glDeleteProgram(_name);
}

void ShaderProgram::Use() const {
    glUseProgram(_name);
}

// Asks the driver once for each name. A missing uniform is remembered as -1, which the glUniform
// calls silently ignore.
int ShaderProgram::Location(const char* uniform) {
    const auto known = _locations.find(uniform);
    if (known != _locations.end()) return known->second;
    return _locations[uniform] = glGetUniformLocation(_name, uniform);
}

void ShaderProgram::Set(const char* uniform, int value) {
    glUniform1i(Location(uniform), value);
}
void ShaderProgram::Set(const char* uniform, float value) {
    glUniform1f(Location(uniform), value);
}
void ShaderProgram::Set(const char* uniform, Vec2 value) {
    glUniform2f(Location(uniform), value.x, value.y);
}
void ShaderProgram::Set(const char* uniform, Vec3 value) {
    glUniform3f(Location(uniform), value.x, value.y, value.z);
}
void ShaderProgram::Set(const char* uniform, Vec4 value) {
    glUniform4f(Location(uniform), value.x, value.y, value.z, value.w);
}
// GL_FALSE means no transposing: glm stores matrices column by column, as GL expects.
void ShaderProgram::Set(const char* uniform, const Mat4& value) {
    glUniformMatrix4fv(Location(uniform), 1, GL_FALSE, glm::value_ptr(value));
}

} // namespace engine
