#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"
#include "engine/ui/Visual.h"

#include <functional>
#include <random>
#include <string_view>
#include <vector>

namespace engine {

struct SceneDrawList;

// A range from which each particle gets a random number. In files "0.5 1", or "1" for always 1.
struct Span {
    float low = 0, high = 0;
};
bool ReadField(std::string_view text, Span& span);

// Many small pictures that fly apart: dust, leaves, snow, confetti.
//
//     <ParticleSystem picture="Effect_Dust" burst="8" lifetime="0.4 0.7" speed="1 2" size="0.2"/>
//
// In the world they fly along the object's forward direction, and don't follow when it moves. The
// object's scale applies to their size and speed. On a canvas they fly upwards, and lengths are
// canvas units.
class ParticleSystem : public Visual {
public:
    ParticleSystem() : Visual(false) {}
    void Fields(FieldList& f) override;

    TextureRef picture;
    std::vector<Color> colors; // each particle gets one of them; none: white

    // `burst` particles start at once, then `rate` a second for `duration` seconds. With `loop`
    // this is repeated.
    int burst = 0;
    float rate = 0;
    float duration = 1;
    bool loop = false;
    bool playOnAwake = false;

    // How each particle starts.
    Vec3 box{0};       // size of the space around the object where it starts
    float spread = 25; // its largest angle to the direction, in degrees
    Span speed{1, 1};
    Span size{0.1f, 0.1f};
    Span lifetime{1, 1}; // seconds

    // How each particle changes in flight.
    Vec3 gravity{0};
    float drag = 0;    // decay of the speed, per second
    Span spin;         // degrees a second
    float growth = 1;  // its size at the end, as a factor
    float fade = 0.3f; // the fraction of its life, at the end, in which it fades out

    void Play(); // from the start; particles in flight remain
    void Stop(); // no more particles start
    void Clear();
    bool isPlaying() const { return _playing || !_flying.empty(); }

    // Tints all particles.
    Color color() const override { return _color; }
    void SetColor(Color color) override { Change(_color, color); }

    // Adds the particles that can be seen.
    void Collect(SceneDrawList& list, const std::function<bool(const Bounds&)>& isInView) const;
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
    Particle Look(const Particle& particle) const; // a copy with the size and colour for its age

    Color _color;
    bool _onCanvas = false;
    bool _playing = false;
    // Seconds since the start, and the fraction of the next particle that is due.
    float _time = 0, _due = 0;
    std::vector<Particle> _flying;
    std::minstd_rand _random;
};

} // namespace engine
