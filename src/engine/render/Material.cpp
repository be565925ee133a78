/*
 * Stores a material's values and textures in two arrays that run parallel to the shader's own
 * lists, so access by name is a search there for an index. A setter that finds its property marks
 * the look as stale, and the next look() has MakeLook work it out anew from the named values.
 */
#include "engine/render/Material.h"

#include <algorithm>

namespace engine {

static std::string_view OneSlot(std::string_view texture) {
    return texture == "_Texture" ? "_BaseMap" : texture;
}

static int IndexOf(std::span<const Shader::Property> properties, std::string_view name) {
    const auto found = std::ranges::find(properties, name, &Shader::Property::name);
    return found == properties.end() ? -1 : int(found - properties.begin());
}

// Only the name asked for goes through OneSlot, so a shader has to list its picture as "_BaseMap"
// to be found by either name.
static int IndexOf(std::span<const std::string_view> textures, std::string_view name) {
    const auto found = std::ranges::find(textures, OneSlot(name));
    return found == textures.end() ? -1 : int(found - textures.begin());
}

// Values start as the shader's defaults and textures as null, one for each entry of the shader's
// lists.
Material::Material(const Shader& shader) : _shader(&shader), _textures(shader.textures.size()) {
    for (const Shader::Property& property : shader.properties) {
        _values.push_back(property.value);
    }
}

bool Material::Has(std::string_view property) const {
    return IndexOf(_shader->properties, property) >= 0 || HasTexture(property);
}

bool Material::HasTexture(std::string_view property) const {
    return IndexOf(_shader->textures, property) >= 0;
}

Vec4 Material::GetVector(std::string_view property) const {
    const int index = IndexOf(_shader->properties, property);
    return index < 0 ? Vec4(0) : _values[std::size_t(index)];
}

Color Material::GetColor(std::string_view property) const {
    const Vec4 v = GetVector(property);
    return {v.x, v.y, v.z, v.w};
}

TextureRef Material::GetTexture(std::string_view property) const {
    const int index = IndexOf(_shader->textures, property);
    return index < 0 ? nullptr : _textures[std::size_t(index)];
}

void Material::SetVector(std::string_view property, const Vec4& value) {
    const int index = IndexOf(_shader->properties, property);
    if (index < 0) return;
    _values[std::size_t(index)] = value;
    _lookStale = true;
}

void Material::SetColor(std::string_view property, const Color& color) {
    SetVector(property, {color.r, color.g, color.b, color.a});
}

void Material::SetTexture(std::string_view property, TextureRef texture) {
    const int index = IndexOf(_shader->textures, property);
    if (index < 0) return;
    _textures[std::size_t(index)] = std::move(texture);
    _lookStale = true;
}

void Material::SetTextureOffset(std::string_view property, const Vec2& offset) {
    SetVector(OneSlot(property) == "_BaseMap2" ? "_Offset2" : "_Offset", {offset, 0, 0});
}

// Writes its cache although it is const, even when nothing has changed, so two threads must not
// call it on one material at once. The reference stays valid as long as the material, but its
// contents change with the first call after a setter.
const Material::Look& Material::look() const {
    if (_lookStale) _look = MakeLook();
    _lookStale = false;
    return _look;
}

// Turns tiling and offset into a scale and an offset of the picture. Materials give them with v up,
// but pictures are stored with v down.
static Vec4 UvFrom(Vec4 tiling, Vec4 offset) {
    // A tiling that is missing reads as 0, which would shrink the picture to a single point; it
    // counts as 1 instead.
    if (tiling.x == 0 && tiling.y == 0) tiling = Vec4(1);
    // With v up the picture is read at t * v + o. Putting 1 - v for v and flipping the result
    // gives t * v + (1 - t - o): tiling 2 and offset 0.25 make -1.25.
    return {tiling.x, tiling.y, offset.x, 1 - tiling.y - offset.y};
}

Material::Look Material::MakeLook() const {
    Look look{.pass = _shader->pass, .color = GetColor("_BaseColor")};
    const auto texture = [this](std::size_t index) {
        return index < _textures.size() ? _textures[index].get() : nullptr;
    };
    look.picture = texture(0);
    if (_shader->second != Shader::Second::None) look.second = texture(1);
    look.cutoff = GetFloat("_Cutoff");
    look.rim = GetFloat("_Rim");
    look.glass = GetFloat("_Edge");
    // "_Boolean" wins over the rest; only a lit shader takes its glow from "_Glow".
    look.glow = GetFloat("_Boolean") != 0 ? 2 : _shader->lit ? GetFloat("_Glow") : 1;
    const Vec4 offset = GetVector("_Offset");

    if (_shader->sheet) {
        // One mesh uv unit covers a quarter of the sheet each way. The offset only changes sign
        // for v down: (0.25, -0.5) starts at a quarter from the left and half from the top.
        look.pictureUv = {0.25f, 0.25f, offset.x, -offset.y};
    } else if (_shader->second == Shader::Second::Blend) {
        look.pictureUv = UvFrom(GetVector("_Tilling"), offset);
        look.secondUv = UvFrom(GetVector("_Tilling2"), GetVector("_Offset2"));
        look.amount = look.second ? GetFloat("_Blend") : 0;
    } else {
        look.pictureUv = UvFrom(GetVector("_Tiling"), offset);
    }
    if (_shader->second == Shader::Second::Over && look.second) {
        look.amount = GetFloat("_HasPin") != 0 ? 1.0f : 0.0f;
        if (GetFloat("_UsePinColor") != 0) look.secondColor = GetColor("_PinColor");
    }
    if (look.pass == Shader::Pass::Solid && look.color.a < 0.99f) {
        look.pass = Shader::Pass::Transparent;
        // Glass has its paint dimmed as much as thinned. It would look smoky, so only the latter
        // stays. The paler it is, the less it hides, and the bluer it is: white glass could not be
        // seen on a white floor.
        if (const float intensity = GetFloat("_Intensity"); intensity > 0) {
            // With intensity 0.5, (0.4, 0.4, 0.4, 0.5) becomes 0.8 in each colour, so `pale` is
            // 0.8. The result is (0.68, 0.76, 0.8) with alpha 0.5 * 0.76 = 0.38.
            auto& [r, g, b, a] = look.color;
            r /= intensity, g /= intensity, b /= intensity;
            const float pale = std::min({r, g, b});
            r -= 0.15f * pale, g -= 0.05f * pale;
            a *= 1 - 0.3f * pale;
        }
    }
    // Has to come last, since the steps above still change the pass, the colour and the amount.
    look.print.Add(_shader, look.pass, look.color, look.pictureUv, look.secondUv, look.secondColor,
                   look.amount, look.cutoff, look.rim, look.glass, look.glow);
    return look;
}

} // namespace engine
