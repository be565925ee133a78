// Pictures of models, from where the player sees them:
//
//     look KEY... --out FILE.png [--turn DEGREES] [--together] [--clip FILE/CLIP] [--size PIXELS]
//
// KEY is a model's key or a .glb file. --together puts all of them into one picture and hangs what
// has bones on the first. --clip shows six moments of a movement from a model's or
// a controller's file.
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Pose.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Device.h"
#include "engine/render/ImageFile.h"
#include "engine/render/Light.h"
#include "engine/render/Model.h"
#include "engine/render/SkinnedMeshRenderer.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iostream>
#include <malloc.h>

using namespace engine;

namespace {

struct Options {
    std::vector<std::string> keys;
    std::string out = "look.png", clip;
    float turn = 0;
    bool together = false;
    int size = 320;
};

Options ReadOptions(int argc, char** argv) {
    Options options;
    for (int i = 1; i < argc; ++i) {
        const std::string word = argv[i];
        const auto value = [&] { return ++i < argc ? std::string(argv[i]) : std::string(); };
        if (word == "--out")
            options.out = value();
        else if (word == "--clip")
            options.clip = value();
        else if (word == "--turn")
            options.turn = std::stof(value());
        else if (word == "--size")
            options.size = std::clamp(std::stoi(value()), 32, 2048);
        else if (word == "--together")
            options.together = true;
        else
            options.keys.push_back(word);
    }
    return options;
}

std::shared_ptr<Model> Find(World& world, const std::string& key) {
    const std::filesystem::path file = key;
    if (file.extension() == ".glb")
        return std::make_shared<Model>(ReadModel(file, file.stem().string()));
    return world.System<Assets>().Get<Model>(key);
}

// "MODEL/CLIP" or "CONTROLLER/CLIP".
ClipRef FindClip(World& world, const std::string& path) {
    if (path.empty()) return nullptr;
    const auto slash = std::min(path.find('/'), path.size() - 1);
    const std::string key = path.substr(0, slash), name = path.substr(slash + 1);
    auto& assets = world.System<Assets>();
    if (assets.Exists<AnimatorController>(key)) {
        for (const ClipRef& clip : assets.Get<AnimatorController>(key)->clips)
            if (clip->name == name) return clip;
    } else if (const auto model = Find(world, key)) {
        if (const ClipRef clip = model->FindClip(name)) return clip;
    }
    LogError("there is no clip " + path);
    return nullptr;
}

// One picture: what stands below the stage, framed, on a floor.
class Booth {
public:
    Booth(World& world, const Options& options)
        : _options(options), _stage(world.AddObject("stage")) {
        _stage.SetLocalEuler({0, options.turn, 0});
        _floor = &world.AddObject("floor");
        auto material = std::make_shared<Material>();
        material->SetColor("_BaseColor", {0.93f, 0.88f, 0.82f, 1});
        auto& renderer = _floor->AddComponent<MeshRenderer>();
        renderer.SetMesh(std::make_shared<Mesh>(QuadMesh(Vec2(1))));
        renderer.SetMaterials({material});
        _camera = &world.AddObject("camera").AddComponent<Camera>();
        _camera->fieldOfView = 8;
        _camera->clear = CameraClear::Color;
        _camera->background = {0.93f, 0.88f, 0.82f, 1};
    }

    SceneObject& stage() { return _stage; }

    void Frame() {
        const Bounds bounds = BoundsBelow(_stage);
        const float radius = std::max(glm::length(bounds.Size()) / 2, 0.05f);
        const float distance = radius * 1.08f / std::sin(glm::radians(_camera->fieldOfView / 2));
        const Vec3 direction(0.612f, 0.5f, -0.612f);
        _camera->object().SetPosition(bounds.Center() + direction * distance);
        _camera->object().SetRotation(glm::quatLookAtLH(glm::normalize(-direction), Vec3(0, 1, 0)));
        _camera->farPlane = distance * 2 + radius * 20;
        _floor->SetPosition({bounds.Center().x, bounds.min.y, bounds.Center().z});
        _floor->SetLocalScale(Vec3(radius * 30));
    }

    Image Shoot() { return _camera->Snapshot(_options.size, _options.size); }

private:
    const Options& _options;
    SceneObject& _stage;
    SceneObject* _floor;
    Camera* _camera;
};

std::vector<Image> Shoot(World& world, Booth& booth, const std::vector<std::string>& keys,
                         const std::string& clipPath) {
    SceneObject* first = nullptr;
    for (const std::string& key : keys) {
        const auto model = Find(world, key);
        if (!model) continue;
        SceneObject& object = model->Instantiate(world, &booth.stage());
        if (!first) first = &object;
        for (auto* skinned : object.GetComponentsBelow<SkinnedMeshRenderer>())
            if (first != &object) skinned->Bind(*first);
        std::size_t triangles = 0;
        for (const Model::Node& node : model->nodes)
            if (node.mesh) triangles += node.mesh->indices().size() / 3;
        std::cout << key << ": " << triangles << " triangles\n";
    }
    booth.Frame();
    std::vector<Image> pictures;
    const ClipRef clip = FindClip(world, clipPath);
    Pose pose;
    if (clip) pose.Bind(booth.stage(), {clip});
    for (int i = 0; clip && i < 6; ++i) {
        pose.Apply(clip.get(), clip->length * float(i) / 6, 1);
        pictures.push_back(booth.Shoot());
    }
    if (pictures.empty()) pictures.push_back(booth.Shoot());
    while (booth.stage().child(0))
        booth.stage().child(0)->DestroyNow();
    return pictures;
}

Image Sheet(const std::vector<Image>& pictures, int size) {
    const int count = int(pictures.size());
    const int columns = std::clamp(int(std::ceil(std::sqrt(count * 1.5))), 1, count);
    const int rows = (count + columns - 1) / columns;
    Image sheet{columns * size, rows * size, Image::Format::Rgba, {}};
    sheet.pixels.assign(std::size_t(sheet.width) * sheet.height * 4, 255);
    for (int i = 0; i < count; ++i) {
        for (int y = 0; y < size; ++y) {
            const auto* from = &pictures[std::size_t(i)].pixels[std::size_t(y) * size * 4];
            const std::size_t to =
                (std::size_t(i / columns * size + y) * sheet.width + i % columns * size) * 4;
            std::copy_n(from, size * 4, &sheet.pixels[to]);
        }
    }
    return sheet;
}

} // namespace

int main(int argc, char** argv) {
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    const Options options = ReadOptions(argc, argv);
    if (options.keys.empty()) {
        std::cout << "look KEY... --out FILE.png [--turn DEGREES] [--together] [--clip FILE/CLIP] "
                     "[--size PIXELS]\n";
        return 1;
    }
    Device device({.title = "look", .window = false});
    World world;
    Booth booth(world, options);
    std::vector<Image> pictures;
    std::vector<std::vector<std::string>> groups;
    if (options.together)
        groups.push_back(options.keys);
    else
        for (const std::string& key : options.keys)
            groups.push_back({key});
    for (const auto& group : groups)
        for (Image& picture : Shoot(world, booth, group, options.clip))
            pictures.push_back(std::move(picture));
    return SavePng(Sheet(pictures, options.size), options.out) ? 0 : 1;
}
