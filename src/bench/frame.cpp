/*
 * Measures drawing a heavy scene with a heavy interface on top, without a window. CrowdedPlace
 * builds everything in its constructor and keeps pointers to one label and one picture, which
 * ChangeInterface alters before each frame. The benchmark times the start up to the first finished
 * picture, then whole frames, and then the interface alone. Each measured part ends with glFinish,
 * because GL calls may return before the GPU has done the work.
 */
#include "bench/Bench.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Device.h"
#include "engine/render/Model.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/SceneRenderer.h"
#include "engine/render/Screen.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/Stage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <array>
#include <string>
#include <vector>

using namespace engine;

namespace {

// A crowded place under a crowded interface: 22 x 22 tiles, 200 pieces of 4 parts that all look
// different, 20 dancers, 300 pictures and 100 labels.
class CrowdedPlace {
public:
    explicit CrowdedPlace(World& world) : _world(world), _assets(world.System<Assets>()) {
        auto& camera = world.AddObject("camera").AddComponent<Camera>();
        camera.fieldOfView = 11;
        camera.object().SetPosition(Vec3(0.612f, 0.5f, -0.612f) * 60.0f);
        camera.object().SetLocalEuler({30, -45, 0});
        LayTiles();
        for (int i = 0; i < 200; ++i)
            PutPiece(i);
        for (int i = 0; i < 20; ++i)
            PutDancer(i);
        BuildInterface();
    }

    // Updates a counter and a bar, which change even while nobody touches the screen.
    void ChangeInterface(int frame) {
        // The two pointers are set by BuildInterface, so this may only run once the constructor is
        // through.
        _counter->SetPlainText(std::to_string(frame));
        // The bar runs from 0 to 0.99 and starts again each 100 frames.
        _bar->SetFillAmount(float(frame % 100) / 100);
    }

private:
    // Lays indices out row by row, around the origin. With 22 columns 0.5 apart, the middle is
    // 10.5, so index 0 lands at -5.25, 0, -5.25 and index 483 at 5.25, 0, 5.25. The same middle
    // serves both directions, so a grid with fewer rows than columns, such as the dancers' 4 by 5,
    // lies off centre in z.
    static Vec3 Place(int index, int columns, float distance) {
        const float middle = float(columns - 1) / 2;
        return Vec3(float(index % columns) - middle, 0, float(index / columns) - middle) * distance;
    }
    static Color PaintOf(int index) {
        // The remainder is 0 to 16, so a shade lies between 0.55 and 1. For index 1 and step 3 it
        // is 0.55 + 0.45 * 3 / 16, about 0.63. The colours repeat after 17 indices.
        const auto shade = [index](int step) {
            return 0.55f + 0.45f * float(index * step % 17) / 16;
        };
        return {shade(3), shade(5), shade(7), 1};
    }

    void LayTiles() {
        // All tiles share this one mesh, while each gets its own material below for its own
        // colour.
        const auto tile =
            std::make_shared<Mesh>(BoxMesh(Vec3(-0.25f, -0.3f, -0.25f), Vec3(0.25f, 0, 0.25f)));
        for (int i = 0; i < 22 * 22; ++i) {
            SceneObject& object = _world.AddObject("tile");
            object.SetPosition(Place(i, 22, 0.5f));
            auto& renderer = object.AddComponent<MeshRenderer>();
            renderer.SetMesh(tile);
            auto material = std::make_shared<Material>();
            material->SetColor("_BaseColor", PaintOf(i));
            renderer.SetMaterials({material});
        }
    }

    void PutPiece(int index) {
        static constexpr std::array models{
            "Bike_a",      "Popcorn_a", "Plant_c", "Library_c", "Christmas_armchair",
            "Fireplace_a", "Plant_g",   "Tent_a"};
        const auto model = _assets.Get<Model>(models[std::size_t(index) % models.size()]);
        SceneObject& piece = model->Instantiate(_world);
        piece.SetPosition(Place(index, 14, 0.75f));
        // Each piece starts four numbers after the one before, so pieces of up to four parts never
        // share a part number.
        int part = index * 4;
        for (auto* renderer : piece.GetComponentsBelow<MeshRenderer>()) {
            auto material = std::make_shared<Material>(*Shader::Find("avatar_sticker"));
            // Colour, pattern and sticker repeat after 17, 30 and 4 parts, so the three together
            // repeat only after 1020, more than the 800 parts of 200 pieces.
            material->SetColor("_BaseColor", PaintOf(++part));
            material->SetTexture("_BaseMap",
                                 _assets.Get<Texture>("Pattern_" + std::to_string(part % 30)));
            material->SetTexture("_Sticker",
                                 _assets.Get<Texture>("Stickers_" + std::to_string(part % 4 + 1)));
            material->SetFloat("_HasPin", 1);
            renderer->SetMaterials({material});
        }
    }

    void PutDancer(int index) {
        SceneObject& figure = _assets.Get<Model>("Avatar_skeleton")->Instantiate(_world);
        figure.SetPosition(Place(index, 5, 2) + Vec3(0.3f, 0, 0.3f));
        figure.SetLocalScale(Vec3(1.9f));
        for (const char* part : {"Male_Body", "Male_Head_A", "Male_Hair_A", "Male_Hoodie_A",
                                 "Male_Legs_B", "Feet_B"}) {
            // Each garment is a model of its own, placed below the figure. Its skinned renderers
            // are bound to the figure, which carries the one animator, so body and clothes follow
            // the same dance.
            SceneObject& clothes = _assets.Get<Model>(part)->Instantiate(_world, &figure);
            for (auto* skinned : clothes.GetComponentsBelow<SkinnedMeshRenderer>())
                skinned->Bind(figure);
        }
        auto& animator = figure.AddComponent<Animator>();
        animator.SetController(_assets.Get<AnimatorController>("Avatar_body_Controller"));
        animator.Play("DanceLoop_" + std::to_string(index % 3 + 1));
    }

    RectTransform& AddElement(SceneObject& canvas, Vec2 place, Vec2 size) {
        auto& rect = canvas.AddChild("element").AddComponent<RectTransform>();
        rect.SetAnchoredPosition(place);
        rect.SetSize(size);
        return rect;
    }

    void BuildInterface() {
        SceneObject& canvas = _world.AddObject("canvas");
        canvas.AddComponent<Canvas>();
        const std::vector<std::string> sprites = _assets.Keys<Sprite>();
        for (int i = 0; i < 300; ++i) {
            // 25 columns and 12 rows: x runs from -600 to 600 and y from -308 to 308. `i / 25`
            // divides integers on purpose, as it gives the row.
            auto& rect = AddElement(canvas, {(i % 25 - 12) * 50, (i / 25 - 5.5f) * 56}, {44, 44});
            // Overwritten in each round, so the last picture stays as the bar. The same happens to
            // `_counter` and the last label.
            _bar = &rect.object().AddComponent<Picture>();
            // Steps of 7 through the keys put different sprites next to each other.
            _bar->SetSprite(sprites[std::size_t(i) * 7 % sprites.size()]);
        }
        _bar->SetFillFrom(FillFrom::left);
        for (int i = 0; i < 100; ++i) {
            auto& rect =
                AddElement(canvas, {(i % 10 - 4.5f) * 120, (i / 10 - 4.5f) * 68}, {110, 30});
            _counter = &rect.object().AddComponent<Label>();
            _counter->SetPlainText("Label " + std::to_string(i));
        }
    }

    World& _world;
    Assets& _assets;
    Picture* _bar = nullptr;
    Label* _counter = nullptr;
};

// Takes a copy, because nth_element reorders the values. For an even number it gives the upper of
// the two middle ones: of 200 values, the one at index 100. There must be at least one value.
double MedianOf(std::vector<double> values) {
    std::ranges::nth_element(values, values.begin() + std::ptrdiff_t(values.size() / 2));
    return values[values.size() / 2];
}

} // namespace

BENCH(frame) {
    // Pointers, because the first measurement has to include the making of all four. They are
    // destroyed in reverse order: the place before the target and the world that it refers to, and
    // the device, which the GL objects need, last.
    std::unique_ptr<Device> device;
    std::unique_ptr<World> world;
    std::unique_ptr<RenderTarget> target;
    std::unique_ptr<CrowdedPlace> place;
    int frame = 0;
    const auto draw = [&] {
        place->ChangeInterface(++frame);
        world->Step(1 / 60.0f);
        target->Clear(0, 0, 0, 1); // everything has to be drawn again after this
        world->System<Screen>().Draw(*target);
        target->Resolve();
        glFinish();
    };
    // Covers everything from the device to the first finished picture, with the loading of models
    // and textures that happens on the way.
    const double start = bench::SecondsOf([&] {
        device = std::make_unique<Device>(Device::Options{.title = "bench", .window = false});
        world = std::make_unique<World>();
        target = std::make_unique<RenderTarget>(1280, 720);
        place = std::make_unique<CrowdedPlace>(*world);
        draw();
    });
    // These frames aren't measured, so what happens only in the first frames after the start
    // doesn't reach the median.
    for (int i = 0; i < 10; ++i)
        draw();

    std::vector<double> frames, interfaces;
    for (int i = 0; i < 200; ++i)
        frames.push_back(bench::SecondsOf(draw));
    Interface& interface = world->System<Interface>();
    for (int i = 0; i < 100; ++i) {
        // The scene is stepped, drawn and finished before the clock starts, so none of its GPU
        // work is left to run into the interface's time.
        world->Step(1 / 60.0f);
        world->System<Screen>().Draw(*target);
        glFinish();
        // Changed only after the step and the drawing, so that the timed Refresh finds a new text
        // and a new fill amount.
        place->ChangeInterface(++frame);
        interfaces.push_back(bench::SecondsOf([&] {
            interface.Refresh();
            world->System<Screen>().DrawInterface.Invoke(*target);
            glFinish();
        }));
    }
    const auto& scene = world->System<Stage>().renderer().statistics();
    bench::Report("frame_ms", MedianOf(frames) * 1e3);
    // The interface counts quads, and each is two triangles.
    bench::Report("triangles", double(scene.triangles + interface.drawList().quads.size() * 2));
    bench::Report("draw_calls", double(scene.drawCalls) + interface.drawCalls());
    bench::Report("interface_ms", MedianOf(interfaces) * 1e3);
    bench::Report("first_picture_s", start);
}
