#pragma once

#include "engine/core/Fingerprint.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What a surface looks like: a shader and the values of its properties, by name. Materials are
// shared by reference: a change shows on every surface that has the material.
//
// A property that the shader doesn't have reads as 0, and setting it does nothing. "_Texture" is
// another name of "_BaseMap". A colour in a file or in code is how the surface looks in full light.
class Material {
public:
    explicit Material(const Shader& shader = Shader::Part());

    std::shared_ptr<Material> Clone() const { return std::make_shared<Material>(*this); }

    const Shader& shader() const { return *_shader; }
    const std::string& name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }

    bool Has(std::string_view property) const; // a property or a texture
    bool HasTexture(std::string_view property) const;

    Color GetColor(std::string_view property) const;
    Vec4 GetVector(std::string_view property) const;
    float GetFloat(std::string_view property) const { return GetVector(property).x; }
    int GetInt(std::string_view property) const { return int(GetFloat(property)); }
    TextureRef GetTexture(std::string_view property) const;

    void SetColor(std::string_view property, const Color& color);
    void SetVector(std::string_view property, const Vec4& value);
    void SetFloat(std::string_view property, float value) { SetVector(property, Vec4(value)); }
    void SetInt(std::string_view property, int value) { SetFloat(property, float(value)); }
    void SetTexture(std::string_view property, TextureRef texture);

    // Moves the picture over the surface: the same as "_Offset" of that picture.
    void SetTextureOffset(std::string_view property, const Vec2& offset);

    // The properties as the renderer needs them, worked out after each change.
    struct Look {
        Shader::Pass pass;
        Color color;
        Texture* picture = nullptr;
        Vec4 pictureUv{1, 1, 0, 0}; // scale and offset, v down
        Texture* second = nullptr;
        Vec4 secondUv{1, 1, 0, 0};
        Color secondColor;
        float amount = 0; // how strongly the second picture shows
        float cutoff = 0; // above 0: pixels less than half opaque aren't drawn
        float rim = 0;    // light at the edges, the higher the thinner
        float glass = 0;  // above 0: glass, white at the edges, the higher the thinner
        // Below 1: it gets at least this much light, except in shadows. 1: its plain colour,
        // without light or shadow. 2: it shines like a lamp.
        float glow = 0;
        Fingerprint print; // of the shader and all values above except the pictures
    };
    const Look& look() const;

private:
    Look MakeLook() const;

    const Shader* _shader;
    std::string _name;
    std::vector<Vec4> _values;         // in the order of the shader's properties
    std::vector<TextureRef> _textures; // in the order of the shader's textures
    mutable Look _look;
    mutable bool _lookStale = true;
};

using MaterialRef = std::shared_ptr<Material>;

} // namespace engine
