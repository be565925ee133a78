// Small components of the scene tools/Shading, to try out colours and light.

#include "engine/core/Component.h"
#include "engine/core/Ease.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/Random.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/Label.h"
#include "tools/scenes/ActionButtons.h"

#include <algorithm>
#include <cmath>

namespace {

// Gives a cube's material a random colour. It changes for all objects that share the material.
class CubeController : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_buttons", _buttons); }

protected:
    void OnStarted() override {
        AddButtons(*_buttons, {{"GenerateColor", {this, &CubeController::GenerateColor}},
                               {"Reset", {this, &CubeController::Reset}}});
        GenerateColor();
    }

private:
    void GenerateColor() {
        // The hue is measured in sixths of the colour circle: 0 is red, 2 is green, 4 is blue, and
        // 6 is red again.
        const float hue = engine::RandomBetween(0, 6), saturation = engine::RandomBetween(0, 1);
        const float value = engine::RandomBetween(0, 1);
        // Turns hue, saturation and value into one channel; the offset tells which. For hue 0 with
        // saturation and value 1, offset 5 gives min(5, -1), clamped to 0, so red is 1. Offsets 3
        // and 1 both give 1, so green and blue are 0. With a saturation of 0 all three equal the
        // value, which is a grey.
        const auto channel = [&](float offset) {
            const float part = std::fmod(offset + hue, 6.0f);
            return value - value * saturation * std::clamp(std::min(part, 4 - part), 0.0f, 1.0f);
        };
        SetColor({channel(5), channel(3), channel(1), 1});
    }
    void Reset() { SetColor({1, 1, 1, 1}); }
    void SetColor(const engine::Color& color) {
        GetComponent<engine::MeshRenderer>()->material()->SetColor("_BaseColor", color);
    }

    engine::Ref<engine::SceneObject> _buttons;
};
ENGINE_COMPONENT(CubeController);

// Moves its object up and down along a curve, once a second.
class CurveMover : public engine::Component {
public:
    void Fields(engine::FieldList& f) override {
        f("DirectionCurve", DirectionCurve)("Scale", Scale);
    }

protected:
    void OnUpdate() override {
        // Keeps the fraction of the running time, so the curve is read from 0 up to 1 and starts
        // again each second: at 12.25 s the part is 0.25.
        const auto part = float(std::fmod(world().time(), 1.0));
        engine::Vec3 position = object().position();
        // Sets the height instead of adding to it, so the height the object had in the scene is
        // lost; x and z stay.
        position.y = DirectionCurve.At(part) * Scale;
        object().SetPosition(position);
        engine::Log("y=" + std::to_string(position.y));
    }

private:
    engine::Curve DirectionCurve;
    float Scale = 1;
};
ENGINE_COMPONENT(CurveMover);

// Makes the rim light stronger the brighter the material's colour is.
class TestAutoRimFromColor : public engine::Component {
protected:
    // OnUpdate uses this material each time, so it has to be fetched before the first update.
    void OnStarted() override { _material = GetComponent<engine::MeshRenderer>()->Own(); }
    void OnUpdate() override {
        const engine::Color color = _material->GetColor("_BaseColor");
        // Takes the strongest channel, not the average, so pure red counts as much as white. The
        // clamp keeps the rim between MinRim and MaxRim even for colours brighter than 1. A
        // strongest channel of 0.5 gives 2 + 0.5 * 4 = 4.
        const float luminance = std::clamp(std::max({color.r, color.g, color.b}), 0.0f, 1.0f);
        const float rim = MinRim + luminance * (MaxRim - MinRim);
        _material->SetFloat("_Rim", rim);

        const std::string red = std::to_string(color.r), green = std::to_string(color.g);
        const std::string blue = std::to_string(color.b);
        engine::Log("----------------------------");
        engine::Log("currentColor: (" + red + ", " + green + ", " + blue + "), RED: " + red +
                    " BLUE:: " + blue + " GREEN:  " + green);
        // White gives 768 here, as each channel counts for up to 256.
        engine::Log("sumColor: " + std::to_string((color.r + color.g + color.b) * 256));
        engine::Log("newRim: " + std::to_string(rim));
    }

private:
    static constexpr float MinRim = 2, MaxRim = 6;
    engine::MaterialRef _material;
};
ENGINE_COMPONENT(TestAutoRimFromColor);

// Shows two fonts and two colours in one text.
class TempManager : public engine::Component {
protected:
    void OnStarted() override {
        // The second colour and font have no closing tags, as they are meant to hold to the end of
        // the text.
        GetComponent<engine::Label>()->SetText(
            "<font=\"NunitoSans-ExtraBold SDF\"><color=#FF0000>Ana</color><color=#00FF00>"
            "<font=\"NunitoSans-Regular SDF\"> Hola");
    }
};
ENGINE_COMPONENT(TempManager);

} // namespace
