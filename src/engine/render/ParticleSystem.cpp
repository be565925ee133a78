/*
 * Moves small pictures step by step and hands them over for drawing. Each update first flies the
 * particles that exist, then lets out those that are due, so a new one is first shown where it
 * starts. On a canvas particles stay in the object's own space and Draw paints them; in the world
 * Make converts them to world space at the start, and Collect adds them to the draw list. Both
 * show the copy that Look returns, so drawing doesn't change the flight.
 */
#include "engine/render/ParticleSystem.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/render/RenderFields.h"
#include "engine/render/SceneDrawList.h"
#include "engine/render/Stage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Painter.h"

#include <algorithm>
#include <cmath>

namespace engine {

ENGINE_COMPONENT(ParticleSystem);

static constexpr std::size_t kMostAtOnce = 2000;

bool ReadField(std::string_view text, Span& span) {
    if (Vec2 both; ReadField(text, both)) {
        span = {both.x, both.y};
        return true;
    }
    if (!ReadField(text, span.low)) return false;
    span.high = span.low;
    return true;
}

void ParticleSystem::Fields(FieldList& f) {
    Visual::Fields(f);
    f("picture", picture)("color", _color)("colors", colors);
    f("burst", burst)("rate", rate)("duration", duration)("loop", loop)("playOnAwake", playOnAwake);
    f("box", box)("spread", spread)("speed", speed)("size", size)("lifetime", lifetime);
    f("gravity", gravity)("drag", drag)("spin", spin)("growth", growth)("fade", fade);
}

void ParticleSystem::OnEnabled() {
    _onCanvas = object().GetComponentInParents<Canvas>() != nullptr;
    // The seed depends on the place among the siblings alone, so enabling again repeats the same
    // random sequence. minstd_rand treats the seed 0 like 1; without the + 1, the indices 0 and 1
    // would give equal sequences.
    _random.seed(unsigned(object().siblingIndex()) + 1);
    world().System<Stage>().particles.push_back(this);
    if (playOnAwake) Play();
}

void ParticleSystem::OnDisabled() {
    std::erase(world().System<Stage>().particles, this);
    Stop();
    Clear();
}

void ParticleSystem::Play() {
    _playing = true;
    _time = _due = 0;
    LetOut(burst);
}

void ParticleSystem::Stop() {
    _playing = false;
}

void ParticleSystem::Clear() {
    _flying.clear();
    Changed();
}

void ParticleSystem::OnUpdate() {
    if (!isPlaying()) return;
    const float seconds = world().deltaTime();
    Fly(seconds);
    if (_playing) {
        const float before = _time;
        _time += seconds;
        // Only time before `duration` counts. At a rate of 10 and a duration of 1, a step from
        // 0.95 to 1.05 adds 10 * (1 - 0.95) = 0.5 particles.
        _due += rate * (std::min(_time, duration) - std::min(before, duration));
        // At 2.9995 three particles start, and -0.0005 is carried over to the next update.
        const int count = int(_due + 0.001f); // rounding may leave the sum slightly short
        LetOut(count);
        _due -= float(count);
        // Play sets the time back to 0 and lets out the burst again; the time beyond `duration` is
        // dropped.
        if (_time >= duration) loop ? Play() : Stop();
    }
    Changed();
}

// --- One particle ---

float ParticleSystem::Pick(const Span& span) {
    // The distribution needs an upper end that isn't below the lower one. A reversed span such as
    // {2, 1} gives 2.
    return std::uniform_real_distribution(span.low, std::max(span.low, span.high))(_random);
}

void ParticleSystem::LetOut(int count) {
    // Particles beyond the limit are dropped, not made up for later, because OnUpdate subtracts
    // the whole count from `_due`.
    for (; count > 0 && _flying.size() < kMostAtOnce; --count)
        _flying.push_back(Make());
}

ParticleSystem::Particle ParticleSystem::Make() {
    const Span around{-0.5f, 0.5f};
    // One after the other: compilers differ in the order in which they work out arguments.
    const float z = Pick(around), y = Pick(around), x = Pick(around);
    const Vec3 start = box * Vec3(x, y, z);
    // `away` is the tilt from the direction of flight, `about` the angle around it.
    const float away = glm::radians(Pick({0, spread})), about = Pick({0, 6.2832f});
    // Initializers in braces are worked out from left to right, so these picks keep their order
    // too.
    Particle made{.place = start,
                  .velocity = {0, 0, 0},
                  .size = Pick(size),
                  .angle = spin.high != 0 ? Pick({0, 6.2832f}) : 0,
                  .spin = glm::radians(Pick(spin)),
                  .age = 0,
                  .lifetime = std::max(Pick(lifetime), 0.01f)};
    // With three colours a pick of 2.4 gives the index 2. Rounding can yield the upper end itself,
    // 3.0, which the minimum brings back to 2.
    made.color =
        colors.empty()
            ? Color()
            : colors[std::min(std::size_t(Pick({0, float(colors.size())})), colors.size() - 1)];
    const float pace = Pick(speed);
    if (_onCanvas) {
        // In the plane a tilt has just two sides, so `about` only decides between them.
        const float side = about < 3.1416f ? away : -away;
        made.velocity = Vec3(std::sin(side), std::cos(side), 0) * pace;
        return made;
    }
    // The mean scale of the three axes: scales of 1, 2 and 4 have the determinant 8 and give 2. A
    // mirrored object has a negative determinant, hence the absolute value.
    const float scale = std::cbrt(std::abs(glm::determinant(glm::mat3(object().worldMatrix()))));
    const Vec3 direction(std::sin(away) * std::cos(about), std::sin(away) * std::sin(about),
                         std::cos(away));
    made.place = object().TransformPoint(start);
    made.velocity = object().rotation() * direction * pace * scale;
    made.size *= scale;
    return made;
}

void ParticleSystem::Fly(float seconds) {
    // The exponential makes the decay independent of the frame rate: two steps of half the length
    // keep as much speed as one whole step.
    const float kept = std::exp(-drag * seconds);
    for (Particle& each : _flying) {
        each.age += seconds;
        each.velocity = each.velocity * kept + gravity * seconds;
        each.place += each.velocity * seconds;
        each.angle += each.spin * seconds;
    }
    std::erase_if(_flying, [](const Particle& each) { return each.age >= each.lifetime; });
}

ParticleSystem::Particle ParticleSystem::Look(const Particle& particle) const {
    Particle look = particle;
    // Stays below 1, because Fly erases what has reached its lifetime. Make keeps lifetimes at
    // 0.01 or more, so this doesn't divide by zero.
    const float part = particle.age / particle.lifetime;
    look.size *= std::lerp(1.0f, growth, part);
    const Color& own = particle.color;
    look.color = {own.r * _color.r, own.g * _color.g, own.b * _color.b,
                  own.a * _color.a * opacity()};
    // With a `fade` of 0.3 the alpha is full until 0.7 of the life; at 0.85 it is (1 - 0.85) / 0.3
    // = half.
    if (fade > 0) look.color.a *= std::min((1 - part) / fade, 1.0f);
    return look;
}

// --- Drawing ---

void ParticleSystem::Collect(SceneDrawList& list,
                             const std::function<bool(const Bounds&)>& isInView) const {
    // Systems on a canvas are in the Stage's list as well, but Draw shows them.
    if (_onCanvas) return;
    // The sprites of one system lie next to each other in the list, so a start and a count
    // describe them all.
    const std::size_t first = list.sprites.size();
    for (const Particle& each : _flying) {
        const Particle look = Look(each);
        if (isInView({look.place - look.size, look.place + look.size}))
            list.sprites.push_back({look.place, look.size, look.angle, look.color});
    }
    const std::size_t count = list.sprites.size() - first;
    if (count > 0)
        list.particles.push_back({picture.get(), std::uint32_t(first), std::uint32_t(count)});
}

void ParticleSystem::Draw(Painter& painter, const Rect&) const {
    if (!picture) return;
    const Affine place = painter.state.place;
    for (const Particle& each : _flying) {
        const Particle look = Look(each);
        const Vec2 turn(std::cos(look.angle), std::sin(look.angle));
        // A particle is turned, then moved to its place, and then goes through the transform the
        // painter came with, which is put back after the loop.
        painter.state.place = place * Affine{turn, {-turn.y, turn.x}, {look.place.x, look.place.y}};
        const Vec2 half(look.size / 2);
        painter.Picture({-half, half}, picture, {0, 0, 1, 1}, look.color);
    }
    painter.state.place = place;
}

} // namespace engine
