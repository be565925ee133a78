#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"
#include "engine/ui/Visual.h"

#include <random>
#include <string_view>
#include <vector>

namespace engine {

struct SceneDrawList;

// From a number to a number; each particle gets its own. In files "0.5 1", or "1" for always 1.
struct Span {
    float low = 0, high = 0;
};
bool ReadField(std::string_view text, Span& span);

// Many small pictures that fly apart: dust, leaves, snow, confetti.
//
//     <ParticleSystem picture="Effect_Dust" burst="8" lifetime="0.4 0.7" speed="1 2" size="0.2"/>
//
// In the world they leave along the object's forward direction and stay behind when it moves; the
// object's scale counts for their size and speed. On a canvas lengths are canvas units, and they
// leave upwards.
class ParticleSystem : public Visual {
public:
    ParticleSystem() : Visual(false) {}
    void Fields(FieldList& f) override;

    TextureRef picture;
    std::vector<Color> colors; // one of them for each; none: white

    // How many: at once, and then each second for `duration` seconds, over and over with `loop`.
    int burst = 0;
    float rate = 0;
    float duration = 1;
    bool loop = false;
    bool playOnAwake = false;

    // How each one sets out ...
    Vec3 box{0};       // the space that they come from, around the object
    float spread = 25; // degrees to all sides of the direction
    Span speed{1, 1};
    Span size{0.1f, 0.1f};
    Span lifetime{1, 1}; // seconds

    // ... and goes on.
    Vec3 gravity{0};
    float drag = 0;    // the part of the speed that is lost in a second, about
    Span spin;         // degrees a second
    float growth = 1;  // its size at the end, as a factor
    float fade = 0.3f; // the part of its life in which it vanishes

    void Play(); // from the start; what is flying flies on
    void Stop(); // lets no more out
    void Clear();
    bool isPlaying() const { return _playing || !_flying.empty(); }

    // Over all the colours.
    Color color() const override { return _color; }
    void SetColor(Color color) override { Change(_color, color); }

    void Collect(SceneDrawList& list) const;
    void Draw(Painter& painter, const Rect& rect) const override;

protected:
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;

private:
    struct Particle {
        Vec3 place, velocity;
        float size, angle, spin;
        float age, lifetime;
        Color color;
    };

    float Pick(const Span& span);
    void LetOut(int count);
    Particle Make();
    void Fly(float seconds);
    Particle Look(const Particle& particle) const; // with the size and colour of its age

    Color _color;
    bool _onCanvas = false;
    bool _playing = false;
    float _time = 0, _due = 0; // seconds since the start; particles that are still to come
    std::vector<Particle> _flying;
    std::minstd_rand _random;
};

} // namespace engine
