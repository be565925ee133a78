// The materials of content/materials, and their pictures:
//
//     <material key="Mat_tiles" shader="texture" _BaseColor="#FFFFFF" _Tiling="8,8"
//     _BaseMap="Tiles"/>
//
// The other attributes set the shader's properties: colours, numbers, vectors, pictures by key.
#include "engine/assets/Assets.h"
#include "engine/core/Fields.h"
#include "engine/render/ImageFile.h"
#include "engine/render/Material.h"

#include <pugixml.hpp>

#include <algorithm>
#include <stdexcept>

namespace engine {

namespace {

// Remembers the keys of its pictures, and fetches the pictures at the end, on the main thread: no
// other thread may ask for assets.
struct MaterialFromFile : Material {
    using Material::Material;

    // Takes the list out before the loop, so a second call finds nothing to do. A picture that
    // cannot be had is replaced by the placeholder, and SetTexture makes the look stale again.
    void TakePictures(Assets& assets) {
        for (const auto& [property, key] : std::exchange(pictures, {})) {
            TextureRef texture = assets.Get<Texture>(key);
            if (!texture) texture = std::make_shared<Texture>(PlaceholderImage());
            SetTexture(property, std::move(texture));
        }
    }

    std::vector<std::pair<std::string, std::string>> pictures; // property and key
};

} // namespace

// The node returned is only a handle into `document`, which must therefore outlive it. Both
// failures throw, so callers get a usable node or none at all.
static pugi::xml_node Parse(pugi::xml_document& document, const pugi::xml_parse_result& result) {
    if (!result) throw std::runtime_error(result.description());
    const pugi::xml_node materials = document.child("materials");
    if (!materials) throw std::runtime_error("holds no <materials>");
    return materials;
}

// Reads "#rrggbb", "0.5" or "8,8,0,0".
static bool ReadValue(std::string text, Vec4& value) {
    // A leading # settles that it must be a colour: if it cannot be read as one, no other form is
    // tried.
    if (Color color; text.starts_with('#')) {
        if (!ReadField(text, color)) return false;
        value = {color.r, color.g, color.b, color.a};
        return true;
    }
    // A single number fills all four parts, so "0.5" reads as 0.5 both as a float and as a vector.
    // This counts on ReadField refusing "8,8" as a number.
    if (float number = 0; ReadField(text, number)) {
        value = Vec4(number);
        return true;
    }
    // The vector is read with spaces between its numbers: "8,8,0,0" becomes "8 8 0 0". `text` is a
    // copy, so the caller's string keeps its commas for the error message.
    std::ranges::replace(text, ',', ' ');
    return ReadField(text, value);
}

static std::shared_ptr<MaterialFromFile> ReadMaterial(const pugi::xml_node& node) {
    const std::string key = node.attribute("key").value(),
                      shader = node.attribute("shader").value();
    // Throws in every case, so the code after a call to it can rely on what was checked, such as
    // `found` not being null.
    const auto fail = [&key](const std::string& what) {
        throw std::runtime_error("material " + key + ": " + what);
    };
    const Shader* found = Shader::Find(shader);
    if (!found) fail("there is no shader \"" + shader + "\"");
    auto material = std::make_shared<MaterialFromFile>(*found);
    material->SetName(key);
    for (const pugi::xml_attribute& each : node.attributes()) {
        const std::string name = each.name(), text = each.value();
        if (name == "key" || name == "shader") continue;
        // Material's setters would silently ignore an unknown name. Failing here brings a misspelt
        // attribute to light.
        if (!material->Has(name)) fail("its shader has no " + name);
        // Textures must be sorted out before ReadValue, which would refuse a picture's key or take
        // one like "12" for a number.
        if (material->HasTexture(name)) {
            material->pictures.push_back({name, text});
            continue;
        }
        Vec4 value{0};
        if (!ReadValue(text, value)) fail(name + " cannot be \"" + text + "\"");
        material->SetVector(name, value);
    }
    return material;
}

// If several materials have the same key, the first in the file is used.
static std::shared_ptr<MaterialFromFile> FindMaterial(const pugi::xml_node& materials,
                                                      std::string_view key) {
    const auto node =
        materials.find_child_by_attribute("material", "key", std::string(key).c_str());
    if (!node) throw std::runtime_error("holds no material \"" + std::string(key) + "\"");
    return ReadMaterial(node);
}

// Reads keys without building materials, so one with an unknown shader is listed too and fails
// only when it is read.
static std::vector<std::string> KeysIn(const std::filesystem::path& file) {
    pugi::xml_document document;
    std::vector<std::string> keys;
    for (const auto& node : Parse(document, document.load_file(file.c_str())).children("material"))
        keys.emplace_back(node.attribute("key").value());
    return keys;
}

// The pointer passes through shared_ptr<Material> on its way to void, and `complete` goes back by
// the same steps, so the address is always taken as a Material first. The cast down to
// MaterialFromFile holds only for assets that `read` made.
ENGINE_ASSET(
    Material, .name = "material",
    .read = [](const std::filesystem::path& file, const std::string& key) -> std::shared_ptr<void> {
        pugi::xml_document document;
        const auto result = document.load_file(file.c_str());
        return std::shared_ptr<Material>(FindMaterial(Parse(document, result), key));
    },
    .keysIn = KeysIn,
    .complete =
        [](Assets& assets, void* asset) {
            static_cast<MaterialFromFile*>(static_cast<Material*>(asset))->TakePictures(assets);
        });

// A broken picture still yields a texture, the placeholder, so reading it doesn't fail for whoever
// asked.
ENGINE_ASSET(Texture, "texture",
             [](const std::filesystem::path& file, const std::string&) -> std::shared_ptr<void> {
                 auto image = ReadImage(file);
                 return std::make_shared<Texture>(image ? std::move(*image) : PlaceholderImage());
             });

} // namespace engine
