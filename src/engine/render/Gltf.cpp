/*
 * Turns a binary glTF file into a Model. DecodeModel lets tinygltf split the bytes into tables,
 * then a Reader walks the scene depth first and appends nodes, building meshes, materials,
 * pictures and skins when a node first needs them and sharing them by their index; animations
 * follow as clips. Numbers from the file's buffers pass through ReadNumbers, which checks their
 * bounds before anything is read. Errors are thrown through Fail, and ReadModel turns them into a
 * log line and a placeholder model.
 */
#include "engine/core/Log.h"
#include "engine/core/ReadToEnd.h"
#include "engine/render/ImageFile.h"
#include "engine/render/Model.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <fstream>
#include <iterator>
#include <limits>
#include <map>
#include <stdexcept>
#include <tiny_gltf.h>
#include <utility>

namespace engine {

namespace {

// glTF is right-handed, the world left-handed: X is mirrored here and nowhere else.
Vec3 Mirror(const Vec3& v) {
    // Meshes, blend shapes, node positions and position tracks pass through here, so geometry and
    // movement stay on the same side.
    return {-v.x, v.y, v.z};
}
// A rotation axis mirrors the other way round from a point: x stays, y and z change sign. A turn
// about X therefore keeps its direction, while turns about Y and Z reverse.
Quat Mirror(const Quat& q) {
    return {q.w, q.x, -q.y, -q.z};
}
// Gives S * m * S, where S negates X: column 0 and row 0 change sign. m[0][0] is negated twice and
// so keeps its value.
Mat4 Mirror(Mat4 m) {
    for (int i = 0; i < 4; ++i) {
        m[0][i] = -m[0][i];
        m[i][0] = -m[i][0];
    }
    return m;
}

// More than any real model has; keeps forged counts from eating the memory.
constexpr std::size_t kLargestCount = 4'000'000;

// The texts are the end of a sentence, such as "has no scene", because ReadModel puts the model's
// path before them.
[[noreturn]] void Fail(const std::string& what) {
    throw std::runtime_error(what);
}

// Indices from the file go through here before use. glTF tables use -1 for "not given", which
// fails like an index past the end, so optional references must be tested before the call.
template<class T>
const T& At(const std::vector<T>& list, int index, const char* what) {
    if (index < 0 || std::size_t(index) >= list.size())
        Fail(std::string("names a missing ") + what);
    return list[std::size_t(index)];
}

// Reads one model and is then used up, since Read moves the result out. It keeps only references
// to the parsed file and the key, so both must outlive it.
class Reader {
public:
    Reader(const tinygltf::Model& file, const std::string& key)
        : _file(file), _key(key), _taken(file.nodes.size()) {}

    Model Read() {
        // The root must exist before Roots runs, which may place it, and before ReadNode, which
        // hangs the top nodes on index 0.
        _model.nodes.push_back({.name = _key});
        for (const int node : Roots())
            ReadNode(node, 0);
        for (const auto& animation : _file.animations)
            ReadClip(animation);
        return std::move(_model);
    }

private:
    // The nodes to put below the model's root. If the scene has only one node, with the model's
    // name, that is the root, and its children are returned.
    std::vector<int> Roots() {
        if (_file.scenes.empty()) Fail("has no scene");
        // The default scene is -1 when the file names none; the first scene is taken then.
        const auto& scene = At(_file.scenes, std::max(_file.defaultScene, 0), "scene");
        if (scene.nodes.size() == 1) {
            const auto& root = At(_file.nodes, scene.nodes[0], "node");
            if (root.name == _key && root.mesh < 0 && root.children.size() > 0) {
                // Marked as read although ReadNode never sees it, so that a node naming it as a
                // child is refused.
                _taken[std::size_t(scene.nodes[0])] = true;
                PlaceNode(root, _model.nodes[0]);
                return root.children;
            }
        }
        return scene.nodes;
    }

    // --- Numbers ---

    struct Numbers {
        // Points into the parsed file's buffer and owns nothing, so it is valid only as long as
        // that file.
        const unsigned char* data;
        std::size_t count, stride;
        int type;
        bool normalized;

        // Gives one part of one item as a float, for example part 1 of a position for its y. Whole
        // 32-bit numbers are not handled here but by Index; types without a case give 0.
        float operator()(std::size_t item, std::size_t part) const {
            const unsigned char* p = data + item * stride;
            switch (type) {
            case TINYGLTF_COMPONENT_TYPE_FLOAT:
                return Read<float>(p, part, 1);
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
                return Read<std::uint8_t>(p, part, 255);
            case TINYGLTF_COMPONENT_TYPE_BYTE:
                return Read<std::int8_t>(p, part, 127);
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
                return Read<std::uint16_t>(p, part, 65535);
            case TINYGLTF_COMPONENT_TYPE_SHORT:
                return Read<std::int16_t>(p, part, 32767);
            }
            return 0;
        }
        // Reads 32-bit indices without the detour through float, which holds whole numbers exactly
        // only up to 16777216: 16777217 would come out as its neighbour. Indices of 8 or 16 bits
        // fit a float exactly.
        std::uint32_t Index(std::size_t item) const {
            const unsigned char* p = data + item * stride;
            if (type != TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT)
                return std::uint32_t((*this)(item, 0));
            std::uint32_t value;
            std::memcpy(&value, p, sizeof value);
            return value;
        }
        Vec3 Vector(std::size_t i) const { return {(*this)(i, 0), (*this)(i, 1), (*this)(i, 2)}; }

    private:
        // "one" is the stored number that means 1.0 if the accessor is normalized: an unsigned
        // byte 51 gives 51 / 255 = 0.2, or plain 51 otherwise.
        template<class T>
        float Read(const unsigned char* p, std::size_t part, float one) const {
            T value;
            // Copied rather than read through a cast pointer, since the file may put a value at an
            // address that does not suit its type.
            std::memcpy(&value, p + part * sizeof(T), sizeof(T));
            if constexpr (std::is_same_v<T, float>) {
                // NaN and infinity stop here, before they can spread into normals, weights or key
                // times.
                if (!std::isfinite(value)) Fail("holds a number that is none");
            }
            return normalized ? float(value) / one : float(value);
        }
    };

    // Finds an accessor's bytes and checks that its items lie inside the buffer; Numbers itself
    // checks no index, so callers must stay below count. The width is the least number of parts
    // per item the caller will read; wider items are accepted and their further parts ignored.
    Numbers ReadNumbers(int index, std::size_t width) {
        const auto& accessor = At(_file.accessors, index, "accessor");
        const auto& view = At(_file.bufferViews, accessor.bufferView, "buffer view");
        const auto& buffer = At(_file.buffers, view.buffer, "buffer").data;
        const int part = tinygltf::GetComponentSizeInBytes(std::uint32_t(accessor.componentType));
        const int parts = tinygltf::GetNumComponentsInType(std::uint32_t(accessor.type));
        // The size limit of 4 shuts out doubles, and unknown types come back from tinygltf as
        // negative sizes.
        if (part <= 0 || part > 4 || parts <= 0 || std::size_t(parts) < width)
            Fail("holds numbers of the wrong type");
        if (accessor.sparse.isSparse) Fail("holds sparse numbers, which are not read");

        const std::size_t size = std::size_t(part) * std::size_t(parts);
        // A stride of 0 means that the items follow each other without gaps.
        const std::size_t stride = view.byteStride ? view.byteStride : size;
        const std::size_t count = accessor.count;
        // These limits also keep the product below from overflowing 64 bits. A stride smaller than
        // an item would make items overlap.
        if (count > kLargestCount || stride > 4096 || stride < size) Fail("has impossible counts");
        // The last item needs only its own size, not a whole stride: 3 items of 12 bytes at stride
        // 16 need 2 * 16 + 12 = 44. No items need nothing, and count - 1 is not formed then.
        const std::size_t needed = count ? (count - 1) * stride + size : 0;
        // Both offsets are compared alone first, so that their sum in the next test cannot wrap
        // around.
        if (view.byteOffset > buffer.size() || accessor.byteOffset > buffer.size() ||
            view.byteOffset + accessor.byteOffset + needed > buffer.size())
            Fail("is cut off");
        return {buffer.data() + view.byteOffset + accessor.byteOffset, count, stride,
                accessor.componentType, accessor.normalized};
    }

    // --- Meshes ---

    void AddPrimitive(const tinygltf::Primitive& primitive, MeshData& mesh) {
        // A mode of -1 means none was set, and glTF then assumes triangles.
        if (primitive.mode != TINYGLTF_MODE_TRIANGLES && primitive.mode != -1)
            Fail("has a mesh that is not made of triangles");
        const auto attribute = [&](const char* name) {
            const auto found = primitive.attributes.find(name);
            return found == primitive.attributes.end() ? -1 : found->second;
        };
        // Positions are the one attribute a mesh cannot lack: a missing name gives -1, which
        // ReadNumbers refuses. Their count sets the vertex count that the other attributes must
        // match.
        const Numbers positions = ReadNumbers(attribute("POSITION"), 3);
        // A mesh's primitives share one vertex list, so this one's vertices begin at "first" and
        // its indices are shifted by as much.
        const std::size_t first = mesh.vertices.size(), count = positions.count;
        for (std::size_t i = 0; i < count; ++i)
            mesh.vertices.push_back({.position = Mirror(positions.Vector(i))});

        // Hands each item of an optional attribute to "take", with its number in the file and its
        // place in the mesh. Returns false, and calls nothing, if the primitive has no such
        // attribute.
        const auto read = [&](const char* name, std::size_t width, auto&& take) {
            const int index = attribute(name);
            if (index < 0) return false;
            const Numbers numbers = ReadNumbers(index, width);
            if (numbers.count != count) Fail("has a mesh with unequal counts");
            for (std::size_t i = 0; i < count; ++i)
                take(numbers, i, first + i);
            return true;
        };
        const bool hasNormals =
            read("NORMAL", 3, [&](const Numbers& n, std::size_t i, std::size_t v) {
                mesh.vertices[v].normal = Mirror(n.Vector(i));
            });
        read("TEXCOORD_0", 2, [&](const Numbers& n, std::size_t i, std::size_t v) {
            mesh.vertices[v].uv = {n(i, 0), n(i, 1)};
        });
        // The order matters from here: weights and shapes are sized by the vertices pushed above,
        // and MakeNormals needs the triangles and the part that ReadIndices appends.
        ReadWeights(read, mesh);
        ReadShapes(primitive, first, count, mesh);
        ReadIndices(primitive, first, count, mesh);
        if (!hasNormals) MakeNormals(mesh, first);
    }

    // Keeps mesh.weights either empty or as long as the vertex list. Once one primitive has bones,
    // entries are made for the vertices of those without, before and after it.
    template<class ReadAttribute>
    void ReadWeights(ReadAttribute& read, MeshData& mesh) {
        std::vector<BoneWeights> weights(mesh.vertices.size());
        std::ranges::copy(mesh.weights, weights.begin());
        const bool hasBones =
            read("JOINTS_0", 4, [&](const Numbers& n, std::size_t i, std::size_t v) {
                for (std::size_t k = 0; k < 4; ++k) {
                    const float bone = n(i, k);
                    // Bone numbers are stored in one byte, which is also why MakeSkin takes at
                    // most 256 bones.
                    if (bone > 255) Fail("has a mesh with too many bones");
                    weights[v].bones[k] = std::uint8_t(bone);
                }
            });
        if (!hasBones && mesh.weights.empty()) return;
        read("WEIGHTS_0", 4, [&](const Numbers& n, std::size_t i, std::size_t v) {
            std::array<float, 4> w{};
            float sum = 0;
            for (std::size_t k = 0; k < 4; ++k)
                sum += w[k] = std::clamp(n(i, k), 0.0f, 1.0f);
            // The first weight gets what the others leave, so the four bytes sum to exactly 255
            // despite rounding. Weights 0.5, 0.25, 0.25, 0 give 64, 64 and 0 for the last three
            // and 255 - 128 = 127 for the first. If the sum is 0, the first bone gets the full
            // 255.
            int left = 255;
            for (std::size_t k = 1; k < 4; ++k) {
                const int part = sum > 0 ? int(std::lround(w[k] / sum * 255)) : 0;
                // Limited to what is left, since rounding up several parts could otherwise take
                // more than 255 and wrap the first weight.
                weights[v].weights[k] = std::uint8_t(std::min(part, left));
                left -= weights[v].weights[k];
            }
            weights[v].weights[0] = std::uint8_t(left);
        });
        mesh.weights = std::move(weights);
    }

    // Keeps one offset per vertex in each shape of the mesh, also where primitives have different
    // numbers of shapes: vertices that a shape does not mention get zero and stay in place.
    void ReadShapes(const tinygltf::Primitive& primitive, std::size_t first, std::size_t count,
                    MeshData& mesh) {
        if (primitive.targets.size() > 64) Fail("has too many blend shapes");
        if (mesh.shapes.size() < primitive.targets.size())
            mesh.shapes.resize(primitive.targets.size());
        // Runs over the shapes of earlier primitives too, so that they grow along even if this
        // primitive has no targets.
        for (BlendShape& shape : mesh.shapes)
            shape.offsets.resize(mesh.vertices.size(), Vec3(0));
        for (std::size_t s = 0; s < primitive.targets.size(); ++s) {
            const auto position = primitive.targets[s].find("POSITION");
            if (position == primitive.targets[s].end()) continue;
            // In glTF an accessor without a buffer view stands for zeros, which the offsets
            // already are; ReadNumbers would refuse it.
            if (At(_file.accessors, position->second, "accessor").bufferView < 0) continue;
            const Numbers numbers = ReadNumbers(position->second, 3);
            if (numbers.count != count) Fail("has a blend shape of another size");
            for (std::size_t i = 0; i < count; ++i)
                mesh.shapes[s].offsets[first + i] = Mirror(numbers.Vector(i));
        }
    }

    // Swaps the last two corners of each triangle, since mirroring turns it inside out.
    void ReadIndices(const tinygltf::Primitive& primitive, std::size_t first, std::size_t count,
                     MeshData& mesh) {
        // Taken before anything is appended, as the start of this primitive's part.
        const auto begin = std::uint32_t(mesh.indices.size());
        const bool indexed = primitive.indices >= 0;
        const Numbers numbers = indexed ? ReadNumbers(primitive.indices, 1) : Numbers{};
        // Without indices, each three vertices in a row make a triangle. One or two numbers left
        // over at the end are dropped by the division.
        std::vector<std::array<std::uint32_t, 3>> triangles((indexed ? numbers.count : count) / 3);
        for (std::size_t i = 0; i < triangles.size(); ++i) {
            for (std::size_t corner = 0; corner < 3; ++corner) {
                const std::size_t index = indexed ? numbers.Index(i * 3 + corner) : i * 3 + corner;
                // Compared with this primitive's own count, before the shift: with first = 100 and
                // count = 50, index 49 becomes 149 and index 50 is refused.
                if (index >= count) Fail("has a triangle that names a missing vertex");
                triangles[i][corner] = std::uint32_t(first + index);
            }
            std::swap(triangles[i][1], triangles[i][2]);
        }
        // Puts triangles that share vertices together: graphics chips cache the last few vertices.
        std::ranges::stable_sort(triangles, {},
                                 [](const auto& triangle) { return std::ranges::min(triangle); });
        for (const auto& triangle : triangles)
            mesh.indices.insert(mesh.indices.end(), triangle.begin(), triangle.end());
        // Adds exactly one part per primitive, even an empty one, so the parts stay in step with
        // the materials that ReadNode lists by primitive.
        mesh.parts.push_back({begin, std::uint32_t(triangles.size() * 3)});
    }

    // Sums the normals of the triangles around each vertex, then scales the sum to length 1. The
    // cross product's length is twice the triangle's area, so large triangles count for more. It
    // relies on ReadIndices having swapped the corners; with the file's order, mirrored triangles
    // would give normals that point inwards.
    static void MakeNormals(MeshData& mesh, std::size_t first) {
        for (std::size_t v = first; v < mesh.vertices.size(); ++v)
            mesh.vertices[v].normal = Vec3(0);
        // The last part is the one just added and reaches to the end of the indices, so earlier
        // primitives keep their normals.
        for (std::size_t i = mesh.parts.back().firstIndex; i + 2 < mesh.indices.size(); i += 3) {
            Vertex& a = mesh.vertices[mesh.indices[i]];
            Vertex& b = mesh.vertices[mesh.indices[i + 1]];
            Vertex& c = mesh.vertices[mesh.indices[i + 2]];
            const Vec3 normal = glm::cross(b.position - a.position, c.position - a.position);
            for (Vertex* each : {&a, &b, &c})
                each->normal += normal;
        }
        for (std::size_t v = first; v < mesh.vertices.size(); ++v) {
            Vec3& normal = mesh.vertices[v].normal;
            const float length = glm::length(normal);
            // A vertex with no triangle, or only triangles without area, has a sum of zero; it
            // gets an upward normal instead of a division by zero.
            normal = length > 0 ? normal / length : Vec3(0, 1, 0);
        }
    }

    // Nodes that name the same mesh share one object. Its primitives become parts of that single
    // mesh.
    MeshRef ReadMesh(int index) {
        if (const auto known = _meshes.find(index); known != _meshes.end()) return known->second;
        const auto& mesh = At(_file.meshes, index, "mesh");
        MeshData data;
        for (const auto& primitive : mesh.primitives)
            AddPrimitive(primitive, data);
        const auto& extras = mesh.extras;
        // glTF itself has no names for blend shapes; exporters commonly list them here, in the
        // order of the targets. Missing entries and those that are not text are passed over.
        if (extras.IsObject() && extras.Has("targetNames")) {
            const auto& names = extras.Get("targetNames");
            for (std::size_t i = 0; names.IsArray() && i < data.shapes.size(); ++i)
                if (i < names.ArrayLen() && names.Get(int(i)).IsString())
                    data.shapes[i].name = names.Get(int(i)).Get<std::string>();
        }
        return _meshes[index] = std::make_shared<Mesh>(std::move(data));
    }

    // --- Materials ---

    TextureRef ReadTexture(int index) {
        // A material without a picture has index -1 and gets a null texture.
        if (index < 0) return nullptr;
        // Remembered by picture rather than by texture entry, so two entries that show the same
        // picture share one Texture.
        const int source = At(_file.textures, index, "texture").source;
        if (const auto known = _textures.find(source); known != _textures.end())
            return known->second;
        const auto& image = At(_file.images, source, "picture");
        // Only pictures stored inside the file are read; one named by an outside path has no
        // buffer view and fails here.
        const auto& view = At(_file.bufferViews, image.bufferView, "buffer view");
        const auto& buffer = At(_file.buffers, view.buffer, "buffer").data;
        // The subtraction cannot go below zero, because the first test has already compared the
        // offset.
        if (view.byteOffset > buffer.size() || view.byteLength > buffer.size() - view.byteOffset)
            Fail("has a picture that is cut off");
        auto read = DecodeImage({buffer.data() + view.byteOffset, view.byteLength},
                                _key + "/" + image.name);
        // A picture that cannot be decoded costs only itself: the placeholder takes its place and
        // the model still loads.
        return _textures[source] =
                   std::make_shared<Texture>(read ? std::move(*read) : PlaceholderImage());
    }

    // A material names its shader in its extras ("shader": "avatar").
    MaterialRef ReadMaterial(int index) {
        if (const auto known = _materials.find(index); known != _materials.end())
            return known->second;
        // A primitive without a material has index -1; such primitives share one default material,
        // remembered under that index.
        if (index < 0) return _materials[index] = std::make_shared<Material>();
        const auto& source = At(_file.materials, index, "material");
        const Shader* shader = &Shader::Part();
        if (source.extras.IsObject() && source.extras.Has("shader")) {
            const auto& name = source.extras.Get("shader");
            // A name that is not text counts as unknown and is refused, rather than falling back
            // to the default shader.
            shader = name.IsString() ? Shader::Find(name.Get<std::string>()) : nullptr;
            if (!shader) Fail("has a material with an unknown shader");
        }
        auto material = std::make_shared<Material>(*shader);
        material->SetName(source.name);
        const auto& surface = source.pbrMetallicRoughness;
        const auto& color = surface.baseColorFactor;
        if (color.size() == 4) {
            // Files hold linear colours, materials sRGB.
            const auto seen = [](double c) {
                // The sRGB curve, with its straight piece near black: linear 0.5 becomes about
                // 0.735. Alpha is not a colour and is passed on unchanged below.
                return float(c <= 0.0031308 ? 12.92 * c : 1.055 * std::pow(c, 1 / 2.4) - 0.055);
            };
            material->SetColor("_BaseColor",
                               {seen(color[0]), seen(color[1]), seen(color[2]), float(color[3])});
        }
        material->SetTexture("_BaseMap", ReadTexture(surface.baseColorTexture.index));
        // Only masked materials set a cutoff; the others keep what the shader gave them.
        if (source.alphaMode == "MASK") material->SetFloat("_Cutoff", float(source.alphaCutoff));
        return _materials[index] = material;
    }

    // --- Nodes ---

    static void PlaceNode(const tinygltf::Node& from, Model::Node& node) {
        const auto number = [](double value) {
            if (!std::isfinite(value)) Fail("holds a number that is none");
            return float(value);
        };
        if (from.matrix.size() == 16) Fail("places a node by a matrix, which is not read");
        if (const auto& t = from.translation; t.size() == 3)
            node.position = Mirror(Vec3(number(t[0]), number(t[1]), number(t[2])));
        if (const auto& r = from.rotation; r.size() == 4) {
            // The file stores x, y, z, w, while this constructor takes w first.
            const Quat rotation(number(r[3]), number(r[0]), number(r[1]), number(r[2]));
            // A rotation of length zero has no direction to normalize, so the default stays.
            if (glm::dot(rotation, rotation) > 0) node.rotation = Mirror(glm::normalize(rotation));
        }
        if (const auto& s = from.scale; s.size() == 3)
            node.scale = {number(s[0]), number(s[1]), number(s[2])};
    }

    // Appends the node and then its children, so a parent always stands before its children in the
    // list and its index is known when they are read.
    void ReadNode(int index, int parent) {
        const auto& from = At(_file.nodes, index, "node");
        // Also ends loops: a node that is its own descendant is met a second time here.
        if (_taken[std::size_t(index)]) Fail("has a node with two parents");
        _taken[std::size_t(index)] = true;

        Model::Node node{.name = from.name, .parent = parent};
        PlaceNode(from, node);
        const auto& extras = from.extras;
        if (extras.IsObject() && extras.Has("inactive")) {
            const auto& inactive = extras.Get("inactive");
            // True or a number other than 0 switches the node off; a value of another kind leaves
            // it on.
            node.active = inactive.IsBool()     ? !inactive.Get<bool>()
                          : inactive.IsNumber() ? inactive.GetNumberAsInt() == 0
                                                : true;
        }
        if (extras.IsObject() && extras.Has("shade") && extras.Get("shade").IsNumber())
            node.shade = float(extras.Get("shade").GetNumberAsDouble());
        if (from.mesh >= 0) {
            node.mesh = ReadMesh(from.mesh);
            // Indexed without a check because ReadMesh has already refused a bad mesh index.
            for (const auto& primitive : _file.meshes[std::size_t(from.mesh)].primitives)
                node.materials.push_back(ReadMaterial(primitive.material));
            node.shapeWeights.resize(node.mesh->shapes().size());
            const auto& weights = _file.meshes[std::size_t(from.mesh)].weights;
            for (std::size_t i = 0; i < weights.size() && i < node.shapeWeights.size(); ++i)
                node.shapeWeights[i] = float(weights[i]);
            // A skin is of use only to a mesh whose vertices have bone weights.
            if (from.skin >= 0 && !node.mesh->weights().empty())
                node.skin = ReadSkin(from.skin, *node.mesh);
        }
        // An index and not a reference, since reading the children grows the list and may move its
        // nodes.
        const int place = int(_model.nodes.size());
        _model.nodes.push_back(std::move(node));
        // The limit is enough for any skeleton, and keeps the stack from overflowing.
        if (++_depth > 200) Fail("nests its nodes too deeply");
        for (const int child : from.children)
            ReadNode(child, place);
        --_depth;
    }

    // Skins are shared by index, but the bone numbers are checked for each mesh, as a shared skin
    // may fit one mesh and not another. With 20 bones, number 20 is refused, even where its weight
    // is 0.
    std::shared_ptr<const Skin> ReadSkin(int index, const Mesh& mesh) {
        auto& known = _skins[index];
        if (!known) known = MakeSkin(At(_file.skins, index, "skin"));
        for (const BoneWeights& each : mesh.weights()) {
            if (std::ranges::max(each.bones) >= known->bones.size())
                Fail("hangs a vertex on a missing bone");
        }
        return known;
    }

    // Bones are kept by name, not by node index, and their order is the one that the vertices'
    // bone numbers refer to. Without a named skeleton the first joint serves as root bone.
    std::shared_ptr<const Skin> MakeSkin(const tinygltf::Skin& from) {
        auto skin = std::make_shared<Skin>();
        if (from.joints.empty() || from.joints.size() > 256) Fail("has an impossible skin");
        for (const int joint : from.joints)
            skin->bones.push_back(At(_file.nodes, joint, "bone").name);
        skin->rootBone =
            from.skeleton >= 0 ? At(_file.nodes, from.skeleton, "bone").name : skin->bones.front();
        // Identity matrices stand in when the file gives none, as glTF prescribes.
        skin->inverseBind.resize(skin->bones.size(), Mat4(1));
        if (from.inverseBindMatrices < 0) return skin;
        const Numbers numbers = ReadNumbers(from.inverseBindMatrices, 16);
        if (numbers.count < skin->bones.size()) Fail("has a skin that is cut off");
        for (std::size_t bone = 0; bone < skin->bones.size(); ++bone) {
            Mat4 matrix;
            for (std::size_t i = 0; i < 16; ++i)
                matrix[int(i / 4)][int(i % 4)] = numbers(bone, i);
            skin->inverseBind[bone] = Mirror(matrix);
        }
        return skin;
    }

    // --- Movements ---

    void ReadClip(const tinygltf::Animation& from) {
        auto clip = std::make_shared<Clip>();
        clip->name = from.name;
        for (const auto& channel : from.channels) {
            if (channel.target_node < 0) continue;
            const auto& node = At(_file.nodes, channel.target_node, "node");
            const auto& sampler = At(from.samplers, channel.sampler, "movement");
            Track track{.target = node.name};
            if (ReadTrack(channel.target_path, sampler, track)) {
                // back() is valid because ReadTrack returns true only with at least one key; times
                // rise strictly, so the last is the largest.
                clip->length = std::max(clip->length, track.times.back());
                clip->tracks.push_back(std::move(track));
            }
        }
        _model.clips.push_back(std::move(clip));
    }

    // Returns false for a channel to be passed over: an unknown property or no keys. Damaged data
    // throws instead.
    bool ReadTrack(const std::string& path, const tinygltf::AnimationSampler& sampler,
                   Track& track) {
        static const std::map<std::string, std::pair<Track::Property, std::uint32_t>> properties{
            {"translation", {Track::Property::Position, 3}},
            {"rotation", {Track::Property::Rotation, 4}},
            {"scale", {Track::Property::Scale, 3}},
            {"weights", {Track::Property::ShapeWeights, 1}}};
        const auto property = properties.find(path);
        if (property == properties.end()) return false;
        std::tie(track.property, track.width) = property->second;

        const Numbers times = ReadNumbers(sampler.input, 1);
        if (times.count == 0) return false;
        for (std::size_t i = 0; i < times.count; ++i) {
            track.times.push_back(times(i, 0));
            // Equal times are refused as well, so the gap between two neighbouring keys is never
            // zero.
            if (i > 0 && track.times[i] <= track.times[i - 1]) Fail("has a movement out of order");
        }
        // A cubic spline stores a slope before and after each value. Only the values are read,
        // which is close enough.
        const bool smooth = sampler.interpolation == "CUBICSPLINE";
        if (sampler.interpolation == "STEP") track.between = Track::Between::Step;
        const Numbers values = ReadNumbers(sampler.output, track.width);
        // Ten keys with 50 numbers give 5 per key, hence 5 blend shapes; a cubic spline needs 150
        // for the same. For other properties this only proves that each key has a value.
        const std::size_t perKey = values.count / times.count / (smooth ? 3 : 1);
        if (perKey == 0) Fail("has a movement that is cut off");
        if (track.property == Track::Property::ShapeWeights) track.width = std::uint32_t(perKey);
        for (std::size_t key = 0; key < times.count; ++key)
            AddKey(track, values, smooth ? key * 3 + 1 : key);
        return true;
    }

    // Appends track.width numbers for one key, so key k starts at k * width in track.values.
    // Positions and rotations are mirrored like the nodes they will replace; scales are not.
    static void AddKey(Track& track, const Numbers& values, std::size_t item) {
        if (track.property == Track::Property::ShapeWeights) { // one number for each shape
            // An item is a group of width numbers here: with 5 shapes, item 7 covers numbers 35 to
            // 39.
            for (std::size_t shape = 0; shape < track.width; ++shape)
                track.values.push_back(values(item * track.width + shape, 0));
        } else if (track.property == Track::Property::Rotation) {
            const Quat q = Mirror(glm::normalize(
                Quat(values(item, 3), values(item, 0), values(item, 1), values(item, 2))));
            track.values.insert(track.values.end(), {q.x, q.y, q.z, q.w});
        } else {
            Vec3 v = values.Vector(item);
            if (track.property == Track::Property::Position) v = Mirror(v);
            track.values.insert(track.values.end(), {v.x, v.y, v.z});
        }
    }

    const tinygltf::Model& _file;
    const std::string& _key;
    Model _model;
    // Sized once from the file's node count, so it can be indexed by any node number that At has
    // accepted.
    std::vector<bool> _taken; // the nodes that have been read
    int _depth = 0;
    std::map<int, MeshRef> _meshes;
    std::map<int, MaterialRef> _materials;
    std::map<int, TextureRef> _textures;
    std::map<int, std::shared_ptr<const Skin>> _skins;
};

} // namespace

// Throws std::runtime_error if the bytes are no usable model; the key becomes the root's name and
// the start of the pictures' names.
Model DecodeModel(std::span<const std::uint8_t> bytes, const std::string& key) {
    // Checked here because the parser trusts the lengths in the header.
    if (bytes.size() < 20 || bytes.size() > std::numeric_limits<std::uint32_t>::max() / 2)
        Fail("is no model file");
    tinygltf::TinyGLTF parser;
    // Stands in for tinygltf's own decoding and reports success without touching the picture.
    // ReadTexture decodes the bytes from the buffer later, and only for pictures a material uses.
    parser.SetImageLoader([](tinygltf::Image*, const int, std::string*, std::string*, int, int,
                             const unsigned char*, int, void*) { return true; },
                          nullptr);
    tinygltf::Model file;
    std::string error, warning;
    if (!parser.LoadBinaryFromMemory(&file, &error, &warning, bytes.data(),
                                     std::uint32_t(bytes.size())))
        Fail(error.empty() ? "is no model file" : error.substr(0, error.find('\n')));
    return Reader(file, key).Read();
}

// Does not pass on errors from opening, reading or decoding: they are logged with the path, and
// the caller gets a placeholder under the same key.
Model ReadModel(const std::filesystem::path& file, const std::string& key) {
    try {
        std::ifstream stream(file, std::ios::binary);
        if (!stream) Fail("cannot be opened");
        const auto bytes = ReadToEnd<std::vector<std::uint8_t>>(stream);
        return DecodeModel(bytes, key);
    } catch (const std::exception& error) {
        LogError("model " + file.string() + ": " + error.what());
        return PlaceholderModel(key);
    }
}

} // namespace engine
