#pragma once

#include "engine/core/Enum.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Visual.h"

namespace engine {

class Camera;

// The side from which a picture fills up; `clock` does it clockwise, `none` shows all of it.
NAMED_ENUM(FillFrom, none, left, right, bottom, top, clock);

// A sprite, tinted. A sprite with a border is stretched between its corners; any other keeps its
// proportions inside the rectangle, unless told to stretch. Without a sprite nothing is shown.
class Picture : public Visual {
public:
    Picture() : Visual(true) {}
    void Fields(FieldList& f) override;

    const SpriteRef& sprite() const { return _sprite; }
    void SetSprite(SpriteRef sprite) { Change(_sprite, sprite); }
    void SetSprite(std::string_view key);

    Color color() const override { return _color; }
    void SetColor(Color color) override { Change(_color, color); }

    // How much of a picture that fills up is shown, 0..1.
    void SetFillAmount(float amount) { Change(_fillAmount, amount); }
    void SetFillFrom(FillFrom from) { Change(_fillFrom, from); }

    void Draw(Painter& painter, const Rect& rect) const override;
    Vec2 PreferredSize(float width) const override;

private:
    void DrawSliced(Painter& painter, const Rect& rect) const;

    SpriteRef _sprite;
    Color _color;
    bool _stretch = false;
    FillFrom _fillFrom = FillFrom::none;
    float _fillAmount = 1;
};

// Shows what a camera sees, as sharp as the screen allows, or a texture that was made while the
// program runs.
//
//     <CameraPicture camera="figureCamera"/>
//
// Each CameraPicture needs a camera of its own.
class CameraPicture : public Visual {
public:
    CameraPicture() : Visual(false) {}
    void Fields(FieldList& f) override;

    void SetTexture(TextureRef texture) { Change(_texture, texture); }

    Color color() const override { return _color; }
    void SetColor(Color color) override { Change(_color, color); }

    void Draw(Painter& painter, const Rect& rect) const override;

protected:
    void OnCreated() override;
    void OnDisabled() override;

private:
    Ref<Camera> _camera;
    TextureRef _texture;
    Color _color;
};

} // namespace engine
