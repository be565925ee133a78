// Takes pictures of models, seen from where the player sees them:
//
//     look MODEL... --out FILE.png [--turn DEGREES] [--clip FILE/CLIP]... [--frames N] [--size
//     PIXELS] [--columns N] [--stickers] [--cutout]
//
// MODEL is a model's key or a .glb file. Several joined by "+" come into one picture; skinned ones
// use the skeleton that is named before them. KEY@X,Z,YAW,SCALE puts a model elsewhere. --clip
// shows an animation from a model's or a controller's file, at six moments unless --frames says
// otherwise. --stickers puts a dot wherever a garment takes a sticker. --cutout leaves out the
// floor and the background, and lights the models as in the game's panels.
//
//     look --scene FILE.xml --out FILE.png [--after SECONDS] [--size PIXELS]
//
// draws the object of a file such as those in tests/gallery, as the player would see it after
// SECONDS.
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Pose.h"
#include "engine/assets/Assets.h"
#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Device.h"
#include "engine/render/ImageFile.h"
#include "engine/render/Light.h"
#include "engine/render/Model.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/SceneFile.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iostream>
#include <sstream>

using namespace engine;

namespace {

// What the command line asks for. Each entry of groups becomes one picture, or one for each frame
// if there are clips. Zero columns lets Sheet choose the number.
struct Options {
    std::vector<std::string> groups, clips;
    std::string out = "look.png", scene;
    float after = 0.1f;
    float turn = 0;
    int size = 320, frames = 6, columns = 0;
    bool stickers = false, cutout = false;
};

Options ReadOptions(int argc, char** argv) {
    Options options;
    for (int i = 1; i < argc; ++i) {
        const std::string word = argv[i];
        // Takes the word after the option and moves i onto it, so that the loop doesn't read it
        // again as a model. After the last word it gives an empty text.
        const auto value = [&] { return ++i < argc ? std::string(argv[i]) : std::string(); };
        if (word == "--out")
            options.out = value();
        else if (word == "--clip")
            options.clips.push_back(value());
        else if (word == "--scene")
            options.scene = value();
        else if (word == "--after")
            options.after = std::stof(value());
        else if (word == "--turn")
            options.turn = std::stof(value());
        else if (word == "--stickers")
            options.stickers = true;
        else if (word == "--cutout")
            options.cutout = true;
        else if (word == "--size")
            options.size = std::clamp(std::stoi(value()), 32, 2048);
        else if (word == "--columns")
            options.columns = std::clamp(std::stoi(value()), 1, 60);
        else if (word == "--frames")
            options.frames = std::clamp(std::stoi(value()), 1, 60);
        else
            options.groups.push_back(word);
    }
    return options;
}

// A .glb file is read straight from its path, anew at each call, and named after its stem.
// Anything else is a key for Assets. Callers check the result for null.
std::shared_ptr<Model> Find(World& world, const std::string& key) {
    const std::filesystem::path file = key;
    if (file.extension() == ".glb")
        return std::make_shared<Model>(ReadModel(file, file.stem().string()));
    return world.System<Assets>().Get<Model>(key);
}

// Finds a clip by "MODEL/CLIP" or "CONTROLLER/CLIP".
ClipRef FindClip(World& world, const std::string& path) {
    if (path.empty()) return nullptr;
    // "cat/Walk" has its slash at 3, which gives the key "cat" and the name "Walk".
    const auto slash = std::min(path.find('/'), path.size() - 1);
    const std::string key = path.substr(0, slash), name = path.substr(slash + 1);
    auto& assets = world.System<Assets>();
    // A controller goes before a model with the same key: if there is one, the model isn't
    // searched, even when the controller lacks the clip.
    if (assets.Exists<AnimatorController>(key)) {
        for (const ClipRef& clip : assets.Get<AnimatorController>(key)->clips)
            if (clip->name == name) return clip;
    } else if (const auto model = Find(world, key)) {
        if (const ClipRef clip = model->FindClip(name)) return clip;
    }
    LogError("there is no clip " + path);
    return nullptr;
}

// Takes pictures of everything below its stage, on a floor.
class Booth {
public:
    // Builds what all pictures share: the stage, a floor of one unit that Frame moves and scales,
    // and the camera. The turn is applied to the stage, so models placed on it later turn with it
    // while the camera keeps its direction.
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
        // So narrow an angle puts the camera far away, which keeps the perspective weak.
        _camera->fieldOfView = 8;
        _camera->clear = CameraClear::Color;
        _camera->background = {0.93f, 0.88f, 0.82f, 1};
        // From here on only for a cutout: no floor, a background with zero alpha, and the stage as
        // the camera's subject.
        if (!options.cutout) return;
        _floor->SetActive(false);
        _camera->background = {0, 0, 0, 0};
        _camera->subject = &_stage;
    }

    SceneObject& stage() { return _stage; }

    // Aims the camera at what is on the stage and puts the floor under it. It measures the models
    // as they are now, so it has to run after they are placed and before the first Shoot.
    void Frame() {
        const Bounds bounds = BoundsBelow(_stage);
        // This is about one unit long, so it can be multiplied by the distance as it stands. Its
        // height of 0.5 makes the camera look down at about 30 degrees.
        const Vec3 direction(0.612f, 0.5f, -0.612f);
        const Quat view = glm::quatLookAtLH(glm::normalize(-direction), Vec3(0, 1, 0));
        Vec3 half(0.05f); // half the size, along the camera's axes
        // The three bits of the number choose the signs of a corner: 5 is binary 101 and gives (1,
        // -1, 1). Each corner is turned into the camera's axes, and the largest extent along each
        // axis is kept. The start value of 0.05 stops the camera from coming too close to
        // something tiny.
        for (int corner = 0; corner < 8; ++corner) {
            const Vec3 side(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
            half = glm::max(half, glm::abs(glm::inverse(view) * (side * bounds.Size() / 2.0f)));
        }
        const float radius = std::max(half.x, half.y);
        // The distance at which a sphere of this radius just fits the angle of view, with 6
        // percent to spare. For a radius of 1 and half an angle of 4 degrees it is 1.06 / 0.0698,
        // about 15.2.
        const float distance = radius * 1.06f / std::sin(glm::radians(_camera->fieldOfView / 2));
        _camera->object().SetPosition(bounds.Center() + direction * distance);
        _camera->object().SetRotation(view);
        // Grows with the models, so that the floor behind them isn't cut off: about 50 for a
        // radius of 1.
        _camera->farPlane = distance * 2 + radius * 20;
        // The floor lies at the lowest point of the bounds, so models stand on it wherever their
        // origin is.
        _floor->SetPosition({bounds.Center().x, bounds.min.y, bounds.Center().z});
        _floor->SetLocalScale(Vec3(radius * 8));
    }

    Image Shoot() { return _camera->Snapshot(_options.size, _options.size); }

private:
    // A reference, so the options have to outlive the booth.
    const Options& _options;
    SceneObject& _stage;
    SceneObject* _floor;
    Camera* _camera;
};

// Empty words between two separators are kept, but none follows a separator at the end: "a++b"
// gives "a", "" and "b", while "a+" gives just "a".
std::vector<std::string> Split(const std::string& text, char separator) {
    std::vector<std::string> words;
    std::istringstream in(text);
    for (std::string word; std::getline(in, word, separator);)
        words.push_back(word);
    return words;
}

// Puts a model on the stage. `text` is "KEY" or "KEY@X,Z,YAW,SCALE".
SceneObject* Place(World& world, const std::string& text, SceneObject& stage) {
    // Without an "@" this is the length of the text, so the key is the whole of it and the model
    // stays where it was instantiated.
    const auto at = std::min(text.find('@'), text.size());
    const std::string key = text.substr(0, at);
    const auto model = Find(world, key);
    if (!model) return nullptr;
    // Three indices make a triangle. A mesh that two nodes use counts twice, as it is drawn twice.
    std::size_t triangles = 0;
    for (const Model::Node& node : model->nodes)
        if (node.mesh) triangles += node.mesh->indices().size() / 3;
    std::cout << key << ": " << triangles << " triangles\n";

    SceneObject& object = model->Instantiate(world, &stage);
    if (at == text.size()) return &object;
    std::vector<std::string> place = Split(text.substr(at + 1), ',');
    place.resize(4, "0");
    // The place is on the ground, so the height stays 0. "KEY@1,2,90,1" stands at x 1 and z 2,
    // turned by 90 degrees about the vertical axis, in its own size.
    object.SetLocalPosition({std::stof(place[0]), 0, std::stof(place[1])});
    object.SetLocalEuler({0, std::stof(place[2]), 0});
    object.SetLocalScale(Vec3(std::stof(place[3])));
    return &object;
}

// Puts a large dot on each part of a garment that takes a sticker, in one of two colours.
void LayStickers(SkinnedMeshRenderer& renderer) {
    constexpr int size = 64;
    // Drawn at the first call and then shared by all garments.
    static const auto dot = [] {
        Image image{size, size, Image::Format::Rgba, {}};
        // i runs through the image row by row, so i % size is the column and i / size the row.
        // Pixels less than 31 from the centre at 31.5 get 255 in all four channels, the others 0,
        // which makes a white disc on a transparent ground.
        for (int i = 0; i < size * size; ++i) {
            const Vec2 at = Vec2(i % size, i / size) - Vec2(size / 2 - 0.5f);
            image.pixels.insert(image.pixels.end(), 4, glm::length(at) < size / 2 - 1 ? 255 : 0);
        }
        return std::make_shared<Texture>(std::move(image));
    }();
    constexpr std::array colors{Color{0.9f, 0.1f, 0.3f, 1}, Color{0.1f, 0.3f, 0.9f, 1}};
    for (std::size_t i = 0; i < renderer.materials().size(); ++i) {
        if (!renderer.materials()[i]->Has("_Sticker")) continue;
        const MaterialRef material = renderer.Own(i);
        material->SetTexture("_Sticker", dot);
        material->SetFloat("_HasPin", 1);
        material->SetFloat("_UsePinColor", 1);
        material->SetColor("_PinColor", colors[i % colors.size()]);
    }
}

// Takes all the pictures of one group: it places and binds the models, frames them, poses them for
// each moment, and then clears the stage for the next group.
std::vector<Image> Shoot(World& world, Booth& booth, const std::string& group,
                         const Options& options) {
    SceneObject* skeleton = nullptr;
    for (const std::string& text : Split(group, '+')) {
        SceneObject* object = Place(world, text, booth.stage());
        if (!object) continue;
        const auto skinned = object->GetComponentsBelow<SkinnedMeshRenderer>();
        // A model with nothing to draw counts as a skeleton and serves the skinned ones after it,
        // until another skeleton comes. In "rig+shirt+shoes", both garments are bound to the rig,
        // which is why it has to be named first.
        if (skinned.empty() && !object->GetComponentBelow<MeshRenderer>()) skeleton = object;
        for (auto* renderer : skinned) {
            if (skeleton) renderer->Bind(*skeleton);
            if (options.stickers) LayStickers(*renderer);
        }
    }
    // Framed once, before any animation, so that the camera stands still through all the frames of
    // a clip.
    booth.Frame();
    std::vector<ClipRef> clips;
    for (const std::string& path : options.clips)
        if (ClipRef clip = FindClip(world, path)) clips.push_back(std::move(clip));
    // Each figure gets a pose of its own for each clip.
    std::vector<std::pair<ClipRef, Pose>> poses;
    for (const auto& object : booth.stage().children()) {
        // Two figures and three clips make six poses. They are bound once here and then applied at
        // every frame.
        for (const ClipRef& clip : clips)
            poses.emplace_back(clip, Pose()).second.Bind(*object, {clip});
    }

    std::vector<Image> pictures;
    // Without clips nothing moves, so one picture is enough whatever --frames says.
    for (int frame = 0; frame < (clips.empty() ? 1 : options.frames); ++frame) {
        // The moments begin at 0 and stop short of the end: six frames show 0, 1/6 and so on to
        // 5/6. A clip that loops thus doesn't show its first pose twice.
        const float part = float(frame) / float(options.frames);
        for (auto& [clip, pose] : poses)
            pose.Apply(clip.get(), clip->length * part, 1);
        pictures.push_back(booth.Shoot());
    }
    // Removed at once, as the next group is measured by everything that is on the stage.
    while (booth.stage().child(0))
        booth.stage().child(0)->DestroyNow();
    return pictures;
}

// The size is the width here, and the height follows as 9/16 of it: 320 gives 320 by 180. The
// screen gets this size before the object exists, so that the object is never laid out for another
// one.
Image ShootScene(World& world, const Options& options) {
    RenderTarget target(options.size, options.size * 9 / 16);
    world.System<Screen>().SetSize({target.width(), target.height()});
    // Instantiate names files from the content folder, while the option holds an ordinary path.
    Instantiate(world, std::filesystem::relative(options.scene, ContentPath()).string());
    // Runs the world in steps of 1/30 second until the time is reached: 0.05 seconds take two
    // steps, and 0 takes none.
    for (float time = 0; time < options.after; time += 1 / 30.0f)
        world.Step(1 / 30.0f);
    world.System<Screen>().Draw(target);
    return target.Read();
}

// Lays square pictures side by side, row after row. It needs at least one, which main ensures: it
// comes here only with a group, and each group gives a picture or more.
Image Sheet(const std::vector<Image>& pictures, const Options& options) {
    const int count = int(pictures.size());
    const int size = options.size;
    // Aims at a sheet about one and a half times as wide as high: 6 pictures give the root of 9,
    // so 3 columns and 2 rows.
    const int columns = options.columns
                            ? options.columns
                            : std::clamp(int(std::ceil(std::sqrt(count * 1.5))), 1, count);
    // Rounds up, so that a last row that isn't full still gets its place.
    const int rows = (count + columns - 1) / columns;
    Image sheet{columns * size, rows * size, Image::Format::Rgba, {}};
    // Cells without a picture stay opaque white, such as the sixth when 5 pictures lie in 3
    // columns.
    sheet.pixels.assign(std::size_t(sheet.width) * sheet.height * 4, 255);
    for (int i = 0; i < count; ++i) {
        for (int y = 0; y < size; ++y) {
            const auto* from = &pictures[std::size_t(i)].pixels[std::size_t(y) * size * 4];
            // The first byte of this line in the sheet. With 3 columns of size 320, picture 4 lies
            // in row 1 and column 1, so its top left pixel is at (320, 320).
            const std::size_t to =
                (std::size_t(i / columns * size + y) * sheet.width + i % columns * size) * 4;
            std::copy_n(from, size * 4, &sheet.pixels[to]);
        }
    }
    return sheet;
}

} // namespace

int main(int argc, char** argv) {
    const Options options = ReadOptions(argc, argv);
    if (options.groups.empty() && options.scene.empty()) {
        std::cout << "look MODEL... --out FILE.png [--turn DEGREES] [--clip FILE/CLIP]... "
                     "[--frames N] [--size PIXELS] [--columns N] [--stickers] "
                     "[--cutout]\n"
                     "look --scene FILE.xml --out FILE.png [--after SECONDS] [--size PIXELS]\n";
        return 1;
    }
    // Declared before the world, so that it is destroyed after it and outlives everything the
    // world draws with.
    Device device({.title = "look", .window = false});
    World world;
    std::cout << options.out << '\n';
    // A scene goes before models: groups named beside it are ignored.
    if (!options.scene.empty()) return SavePng(ShootScene(world, options), options.out) ? 0 : 1;
    Booth booth(world, options);
    std::vector<Image> pictures;
    for (const std::string& group : options.groups)
        for (Image& picture : Shoot(world, booth, group, options))
            pictures.push_back(std::move(picture));
    return SavePng(Sheet(pictures, options), options.out) ? 0 : 1;
}
