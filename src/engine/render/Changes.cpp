/*
 * Compares what is about to be drawn with what was drawn last time, and returns the rectangles
 * that differ. The Add methods turn each drawn thing into a fingerprint and a place, and put
 * whatever affects the whole picture into one common fingerprint. FindStale matches this list with
 * the previous one, then makes it the previous one. Keep must follow the drawing, or the next
 * comparison can't rely on the target.
 */
#include "engine/render/Changes.h"

#include "engine/render/RenderTarget.h"
#include "engine/render/SceneDrawList.h"
#include "engine/ui/DrawList.h"

#include <algorithm>
#include <span>
#include <utility>

namespace engine {

// How far ahead in the last frame's list a thing is looked for.
static constexpr std::ptrdiff_t kReach = 100;
// Pixels drawn around a changed part: antialiasing an edge changes the pixels beside it, too.
static constexpr float kChangeMargin = 3;
// What each further part costs, as a fraction of the picture: all vertices are processed again.
static constexpr float kPartCost = 0.1f;

// The version is included because a texture can get new pixels under the same id.
static void AddTexture(Fingerprint& look, const Texture* texture) {
    if (texture) look.Add(texture->id(), texture->version());
}

static void AddMaterial(Fingerprint& print, const Material& material) {
    const Material::Look& look = material.look();
    print.Add(look.print);
    AddTexture(print, look.picture);
    AddTexture(print, look.second);
}

// --- What is to be seen ---

// The part of the picture that a box covers; all of it if a corner of the box is behind the eye.
static Rect PlaceOf(const Bounds& bounds, const Mat4& viewProjection) {
    // Starts inside out, so that the first corner replaces it. A box beyond the right edge, at x
    // from 2 to 3, ends up as 1 to 3, which has no width once Compare cuts it to the picture.
    Rect place{Vec2(1), Vec2(0)};
    for (int corner = 0; corner < 8; ++corner) {
        const Vec4 p = viewProjection * Vec4(corner & 1 ? bounds.max.x : bounds.min.x,
                                             corner & 2 ? bounds.max.y : bounds.min.y,
                                             corner & 4 ? bounds.max.z : bounds.min.z, 1);
        // Dividing by such a w would give a meaningless place, so the whole picture is assumed.
        if (p.w <= 0) return {Vec2(0), Vec2(1)};
        const Vec2 at = Vec2(0.5f) + Vec2(p.x, -p.y) / p.w * 0.5f;
        place = {glm::min(place.min, at), glm::max(place.max, at)};
    }
    return place;
}

static Fingerprint LookOf(const SceneDrawList::Item& item, const SceneDrawList& list) {
    Fingerprint look;
    look.Add(item.mesh->id(), item.part, item.place);
    AddMaterial(look, *item.material);
    if (item.firstBone >= 0) {
        const auto bones = std::span(list.bones).subspan(std::size_t(item.firstBone));
        for (const Mat4& bone : bones.first(std::min(item.mesh->bones().size(), bones.size())))
            look.Add(bone);
    }
    for (std::size_t i = 0; item.shapes >= 0 && i < item.mesh->shapes().size(); ++i)
        look.Add(list.shapeWeights[std::size_t(item.shapes) + i]);
    return look;
}

void Changes::Add(const SceneDrawList& list) {
    const Mat4 viewProjection = list.view.projection * list.view.view;
    const auto add = [&](const Fingerprint& look, const Vec3& center, const Vec3& reach) {
        _things.push_back({look, PlaceOf({center - reach, center + reach}, viewProjection)});
    };
    const auto& light = list.lighting;
    _all.Add(list.view.view, list.view.projection, light.key.direction, light.key.color,
             light.fill.direction, light.fill.color, light.fromAbove, light.fromBelow, light.shadow,
             light.farShadow, list.shadows.version, list.background.clear, list.background.color);
    if (const Material* sky = list.background.sky)
        for (const char* property : {"_Top", "_Horizon", "_Ground", "_Glow"})
            _all.Add(sky->GetVector(property));

    for (const SceneDrawList::Item& item : list.items) {
        // A thing that has gone out of view is missing from the new list, so Compare redraws the
        // place where it was.
        if (!item.inView) continue;
        Thing thing{LookOf(item, list), PlaceOf(item.bounds, viewProjection)};
        if (item.outlined) {
            thing.look.Add(list.outline.color, list.outline.width);
            // The outline lies outside the item's bounds. Its reach is a fraction of the height,
            // and less in x on a wide picture: with an aspect of 2 and a width of 3.6 it is 0.01
            // in y and 0.005 in x.
            const float aspect = list.view.projection[1][1] / list.view.projection[0][0];
            const Vec2 reach = Vec2(1 / aspect, 1) * (list.outline.width / 360);
            thing.place = {thing.place.min - reach, thing.place.max + reach};
        }
        _things.push_back(thing);
    }
    for (const SceneDrawList::Shade& shade : list.shades)
        add(Fingerprint().Add(shade.place, shade.radius), shade.place, Vec3(shade.radius));
    for (const SceneDrawList::Sprites& group : list.particles) {
        for (const auto& sprite : std::span(list.sprites).subspan(group.first, group.count)) {
            Fingerprint look;
            look.Add(sprite.position, sprite.size, sprite.angle, sprite.color);
            AddTexture(look, group.picture);
            add(look, sprite.position, Vec3(sprite.size)); // large enough at any angle
        }
    }
}

void Changes::Add(const DrawList& list) {
    _all.Add(list.size);
    for (const DrawQuad& quad : list.quads) {
        const DrawClip& clip = list.clips[quad.clip];
        Fingerprint look;
        look.Add(quad.kind, quad.origin, quad.right, quad.up, quad.texels, quad.top, quad.bottom,
                 quad.border, quad.shadow, quad.corners, quad.detail, clip);
        if (quad.kind != DrawQuad::Kind::Shape) AddTexture(look, list.textures[quad.texture].get());
        const Rect bounds = quad.Area();
        const Vec2 from = glm::max(bounds.min, clip.area.min) / list.size;
        const Vec2 to = glm::min(bounds.max, clip.area.max) / list.size;
        // Turns y around. In a list 100 high, a quad from y 10 to 30 covers 0.7 to 0.9 from the
        // top.
        _things.push_back({look, {{from.x, 1 - to.y}, {to.x, 1 - from.y}}});
    }
}

// --- What is stale ---

static float AreaOf(const Rect& part) {
    return part.Size().x * part.Size().y;
}

// Joins the part with others, as long as that costs less than drawing both.
static void AddPart(std::vector<Rect>& parts, const Rect& part) {
    for (auto other = parts.begin(); other != parts.end(); ++other) {
        const Rect both{glm::min(part.min, other->min), glm::max(part.max, other->max)};
        // Two squares with sides of 0.2 have an area of 0.04 each. If a box of 0.6 by 0.2 encloses
        // both, 0.12 is less than 0.18 and they are joined; in opposite corners the box has an
        // area of 1 and they stay apart.
        if (AreaOf(both) > AreaOf(part) + AreaOf(*other) + kPartCost) continue;
        parts.erase(other);
        // The larger part may now be worth joining with one that was passed over, so the search
        // starts again. It ends because each round has one part fewer.
        return AddPart(parts, both);
    }
    parts.push_back(part);
}

// Walks through both lists once, in order. If A, B, C were drawn before and A, X, C now, then A
// matches, X is stale where it is now, and finding C shows that B is stale where it was. Things
// that swap places in the order don't both match, so they are drawn again.
std::vector<Rect> Changes::Compare() const {
    std::vector<Rect> parts;
    const auto add = [&parts](const Thing& thing) {
        const Rect seen{glm::max(thing.place.min, Vec2(0)), glm::min(thing.place.max, Vec2(1))};
        if (seen.min.x < seen.max.x && seen.min.y < seen.max.y) AddPart(parts, seen);
    };
    auto next = _before.begin(); // the things before it have been matched
    for (const Thing& thing : _things) {
        // Limits the search for new things in long lists. A match farther ahead is missed, which
        // only means more drawing.
        const auto end = next + std::min(kReach, _before.end() - next);
        const auto same = std::ranges::find(next, end, thing.look, &Thing::look);
        if (same == end) {
            add(thing);
            continue;
        }
        std::for_each(next, same, add);
        next = same + 1;
    }
    std::for_each(next, _before.end(), add);
    return parts;
}

std::vector<Rect> Changes::FindStale(const RenderTarget& target) {
    const Texture& picture = *target.texture();
    // The old pixels can be reused only if the target holds the same picture as at the last Keep,
    // unchanged since, and nothing that affects all of it differs.
    const bool isKept =
        _target == picture.id() && _version == picture.version() && _all == _allBefore;
    std::vector<Rect> parts = isKept ? Compare() : std::vector{Rect{Vec2(0), Vec2(1)}};
    const Vec2 size(target.width(), target.height());
    for (Rect& part : parts)
        part = {glm::max(glm::floor(part.min * size) - kChangeMargin, Vec2(0)),
                glm::min(glm::ceil(part.max * size) + kChangeMargin, size)};
    // Swapping lets both lists keep their memory from frame to frame.
    std::swap(_before, _things);
    _things.clear();
    // The fingerprint must start empty again, or the next list would be added on top of this one.
    _allBefore = std::exchange(_all, {});
    return parts;
}

void Changes::Keep(const RenderTarget& target) {
    _target = target.texture()->id();
    _version = target.texture()->version();
}

} // namespace engine
