/*
 * Holds the scene's GLSL sources, tied to the C++ side by numbers that must agree: surface
 * attributes 0 to 4 come from the mesh, 5 to 12 from SceneRenderer::Instance, and the bone and
 * shape textures are 1024 texels wide. The surface sources expect their #define lines in front,
 * and kScreenVertex a constant u_depth. The shadow source writes distances, the blur turns them
 * into means and variances, and Shade estimates from these how much light is blocked. Vertex
 * colours are multiplied by their alpha, as the renderer's blending expects.
 */
#pragma once

#include <string_view>

namespace engine::shaders {

// Solid and transparent surfaces. Definitions before the source switch on SKIN (bones and blend
// shapes), PICTURE, BLEND or OVER (a second picture) and CUTOUT; or FLAT, one colour all over.
//
// Light is computed for each vertex: the meshes are fine enough, and pixels stay cheap.
inline constexpr std::string_view kSurfaceVertex = R"(
layout(location = 0) in vec3 a_position;
layout(location = 1) in vec3 a_normal;
layout(location = 2) in vec2 a_uv;
layout(location = 3) in vec4 a_bones;
layout(location = 4) in vec4 a_weights;
layout(location = 5) in vec4 i_place0;  // rows of the matrix; with SKIN instead: the first bone,
layout(location = 6) in vec4 i_place1;  // the indices of four shapes,
layout(location = 7) in vec4 i_place2;  // and the weights of these
layout(location = 8) in vec4 i_color;
layout(location = 9) in vec4 i_uv;
layout(location = 10) in vec4 i_values; // layer, second layer, its amount (or without one: glass),
                                        // rim (or the glow negated)
layout(location = 11) in vec4 i_uv2;
layout(location = 12) in vec4 i_color2;

uniform mat4 u_viewProjection;

#ifdef SKIN
uniform sampler2D u_bones;
uniform sampler2D u_shapes;
uniform float u_shapeStride; // 0: the mesh has no shapes

vec4 BoneRow(float bone, int row) {
    int at = int(bone) * 3 + row;
    return texelFetch(u_bones, ivec2(at % 1024, at / 1024), 0);
}
vec3 ShapeOffset(float shape) {
    int at = int(shape * u_shapeStride) + gl_VertexID;
    return texelFetch(u_shapes, ivec2(at % 1024, at / 1024), 0).xyz;
}
#endif

void Place(out vec3 place, out vec3 normal) {
    vec4 position = vec4(a_position, 1.0);
    vec4 row0 = i_place0, row1 = i_place1, row2 = i_place2;
#ifdef SKIN
    if (u_shapeStride > 0.0) {
        for (int i = 0; i < 4; ++i)
            position.xyz += ShapeOffset(i_place1[i]) * i_place2[i];
    }
    row0 = row1 = row2 = vec4(0.0);
    for (int i = 0; i < 4; ++i) {
        float bone = i_place0.x + a_bones[i];
        row0 += BoneRow(bone, 0) * a_weights[i];
        row1 += BoneRow(bone, 1) * a_weights[i];
        row2 += BoneRow(bone, 2) * a_weights[i];
    }
#endif
    place = vec3(dot(row0, position), dot(row1, position), dot(row2, position));
    normal = vec3(dot(row0.xyz, a_normal), dot(row1.xyz, a_normal), dot(row2.xyz, a_normal));
}

#ifdef FLAT
uniform vec2 u_aside; // the shift; 2 is the picture's whole width or height
uniform vec3 u_toEye;
uniform float u_nearer;
void main() {
    vec3 place, normal;
    Place(place, normal);
    gl_Position = u_viewProjection * vec4(place, 1.0);
    vec4 nearer = u_viewProjection * vec4(place + u_toEye * u_nearer, 1.0);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
    gl_Position.xy += u_aside * gl_Position.w;
}
#else
uniform vec3 u_keyDirection, u_keyColor, u_fillDirection, u_fillColor;
uniform vec3 u_fromAbove, u_fromBelow, u_toEye;

uniform mat4 u_toShadows;

// centroid: multisampling would else take values from beyond a triangle's edge, seen as dots there.
centroid out vec4 v_color;
centroid out vec4 v_shade; // position in the shadow map, and how much the shadow darkens
out vec3 v_uv;
out vec4 v_second; // BLEND: uv, layer, amount; OVER: colour, layer

void main() {
    vec3 place, normal;
    Place(place, normal);
    gl_Position = u_viewProjection * vec4(place, 1.0);
    normal = normalize(normal);

    vec3 light = mix(u_fromBelow, u_fromAbove, normal.y * 0.5 + 0.5);
    light += u_keyColor * max(dot(normal, -u_keyDirection), 0.0);
    light += u_fillColor * max(dot(normal, -u_fillDirection), 0.0);
    float rim = i_values.w, alpha = i_color.a, facing = dot(normal, u_toEye);
    vec3 paint = i_color.rgb;
    if (rim > 0.0)
        light += 0.5 * pow(1.0 - clamp(facing, 0.0, 1.0), rim);
#if !defined(BLEND) && !defined(OVER)
    if (i_values.z > 0.0) { // glass: clear where it faces the eye, white where it is seen edgeways
        float edge = pow(1.0 - min(abs(facing), 1.0), i_values.z);
        paint += 0.6 * edge;
        alpha = min(alpha * (0.5 + 1.4 * edge), 1.0);
    }
#endif
    if (rim < 0.0) light = rim > -1.0 ? max(light, vec3(-rim)) : vec3(1.0);
    if (rim < -1.5) { // a lamp shines through its shade most where it faces the eye
        float through = max(facing, 0.0);
        light = vec3(1.3, 1.2, 0.98) * (0.62 + 0.66 * through);
        paint = mix(paint, vec3(1.0, 0.88, 0.6), 0.3 * pow(through, 4.0));
    }

    // What is dark gleams a little: one would see only the outline of black furniture.
    float dark = 1.0 - max(max(paint.r, paint.g), paint.b);
    vec3 lit = paint * light + 0.22 * dark * dark * max(light - 0.62, 0.0);
#ifndef PICTURE
    // Dims what is too bright, instead of cutting it off, so that it keeps its hue.
    lit *= min(1.0, 0.3 + 0.66 / max(max(lit.r, lit.g), max(lit.b, 0.01)));
#endif
    v_color = vec4(lit * alpha, alpha);
    v_shade.xyz = (u_toShadows * vec4(place + normal * 0.04, 1.0)).xyz;
    // What faces away gets no key light, so no shadow may darken it.
    v_shade.w = rim <= -1.0 ? 0.0 : clamp(0.5 - 2.5 * dot(normal, u_keyDirection), 0.0, 1.0);
    v_uv = vec3(a_uv * i_uv.xy + i_uv.zw, i_values.x);
#ifdef BLEND
    v_second = vec4(a_uv * i_uv2.xy + i_uv2.zw, i_values.yz);
#endif
#ifdef OVER
    v_second = vec4(i_color2.rgb * light, i_values.y);
#endif
}
#endif
)";

// In the shadow map, x and y are the near mean and variance, z and w the wider ones. Light falls
// as a point lies further behind the mean: 0.01 behind at the least variance gives 0.00002 /
// 0.00012, about 0.17. That least variance also prevents a division by zero. The height is the
// blocker's distance: if half the surroundings are blocked 0.1 above, the mean is 0.05 behind, the
// variance 0.0025, and (0.0025 + 0.0025) / 0.05 gives 0.1 again. In world units, u_farShade starts
// to act at 0.8 and acts fully at 3.
inline constexpr std::string_view kSurfaceFragment = R"(
#ifdef FLAT
uniform vec4 u_color;
out vec4 color;
void main() { color = vec4(u_color.rgb * u_color.a, u_color.a); }
#else
centroid in vec4 v_color;
centroid in vec4 v_shade;
uniform sampler2D u_shadows;
uniform float u_shadowEnd;   // where the used part of the map ends, 0..1
uniform float u_shadowDepth; // world units from the map's nearest to its farthest distance
uniform vec3 u_shade;
uniform float u_farShade;    // a factor on shadows from far above
in vec3 v_uv;
in vec4 v_second;
uniform sampler2DArray u_picture, u_second;
out vec4 color;

// How much of the light is blocked, 0..1. It is computed from the mean and the variance of the
// distances around the position, once for its near surroundings and once for wider ones.
float Shade() {
    vec4 seen = texture(u_shadows, min(v_shade.xy, u_shadowEnd)); // the map's edges hold no shadow
    vec2 behind = max(min(v_shade.z, 1.0) - 0.5 - seen.xz, 0.0);
    vec2 variance = max(seen.yw, 0.00002);
    vec2 light = variance / (variance + behind * behind);
    // What is far above, like a storey or a tree, lets light in from the sides.
    float height = (variance.y + behind.y * behind.y) / max(behind.y, 0.0001) * u_shadowDepth;
    return (1.0 - light.x * light.y) * mix(1.0, u_farShade, smoothstep(0.8, 3.0, height));
}

void main() {
    color = v_color;
#ifdef PICTURE
    vec4 picture = texture(u_picture, v_uv);
#ifdef BLEND
    picture = mix(picture, texture(u_second, v_second.xyz), v_second.w);
#endif
    color *= picture;
#endif
#ifdef OVER
    vec2 inside = step(vec2(0.0), v_uv.xy) * step(v_uv.xy, vec2(1.0));
    vec4 over = texture(u_second, vec3(v_uv.xy, v_second.w)) * (inside.x * inside.y);
    color.rgb = color.rgb * (1.0 - over.a) + v_second.rgb * over.rgb;
#endif
#ifdef CUTOUT
    if (color.a < 0.5) discard;
#endif
    color.rgb *= 1.0 - u_shade * (Shade() * v_shade.w);
}
#endif
)";

// Draws distances from the light, minus a half: 16-bit floats are most exact near 0.
inline constexpr std::string_view kShadowVertex = R"(
layout(location = 0) in vec3 a_position;
layout(location = 5) in vec4 i_place0;
layout(location = 6) in vec4 i_place1;
layout(location = 7) in vec4 i_place2;
uniform mat4 u_fromWorld;
uniform float u_part; // the fraction of the target's width, and of its height, that is in use
out float v_distance;
void main() {
    vec4 position = vec4(a_position, 1.0);
    vec3 place = vec3(dot(i_place0, position), dot(i_place1, position), dot(i_place2, position));
    vec3 seen = (u_fromWorld * vec4(place, 1.0)).xyz;
    gl_Position = vec4(vec3(seen.xy / u_part, seen.z) * 2.0 - 1.0, 1.0);
    v_distance = seen.z;
}
)";
// A distance of 0.7 is stored as 0.2, and Shade takes off the same half before it compares; the
// two must change together. The second channel is the variance, which is 0 for a single distance.
// kBlurFragment adds the variance it reads to the spread it finds among its nine texels, so it can
// be run on its own result, first along one axis and then along the other, without losing the
// first spread.
inline constexpr std::string_view kShadowFragment = R"(
in float v_distance;
out vec4 color;
void main() { color = vec4(v_distance - 0.5, 0.0, 0.0, 1.0); }
)";

// Blurs nine texels, u_step apart, into their mean distance and its variance. The usual formula for
// the variance, a difference of squares, would lose it to rounding in large places.
inline constexpr std::string_view kBlurFragment = R"(
in vec2 v_uv;
uniform sampler2D u_picture;
uniform vec2 u_step;
uniform float u_part, u_end;
out vec4 color;
void main() {
    const float weights[9] = float[](0.028, 0.066, 0.124, 0.180, 0.204, 0.180, 0.124, 0.066, 0.028);
    vec2 seen[9];
    float mean = 0.0, variance = 0.0;
    for (int i = 0; i < 9; ++i) {
        seen[i] = texture(u_picture, min(v_uv * u_part + u_step * float(i - 4), u_end)).rg;
        mean += seen[i].r * weights[i];
    }
    for (int i = 0; i < 9; ++i) {
        float aside = seen[i].r - mean;
        variance += (seen[i].g + aside * aside) * weights[i];
    }
    color = vec2(mean, variance).rgrg;
}
)";

// A triangle that covers the whole target.
inline constexpr std::string_view kScreenVertex = R"(
out vec2 v_uv;
void main() {
    v_uv = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
    gl_Position = vec4(v_uv * 2.0 - 1.0, u_depth, 1.0);
}
)";

// Smooths edges: where brightness jumps, neighbours along the edge are mixed in. A single pixel
// that differs from all around it is a remnant of a line too fine to be drawn, and is removed.
inline constexpr std::string_view kSmoothFragment = R"(
uniform sampler2D u_picture;
out vec4 color;

vec3 At(int x, int y) { return texelFetch(u_picture, ivec2(x, y), 0).rgb; }
float Brightness(vec3 color) { return dot(color, vec3(0.30, 0.59, 0.11)); }

void main() {
    ivec2 here = ivec2(gl_FragCoord.xy);
    ivec2 low = max(here - 1, 0), high = min(here + 1, textureSize(u_picture, 0) - 1);
    vec3 upLeft = At(low.x, low.y), up = At(here.x, low.y), upRight = At(high.x, low.y);
    vec3 left = At(low.x, here.y), middle = At(here.x, here.y), right = At(high.x, here.y);
    vec3 downLeft = At(low.x, high.y), down = At(here.x, high.y), downRight = At(high.x, high.y);
    vec4 corners = vec4(Brightness(upLeft), Brightness(upRight), Brightness(downLeft),
                        Brightness(downRight));
    vec4 sides = vec4(Brightness(left), Brightness(right), Brightness(up), Brightness(down));

    vec2 along = vec2(corners.z + corners.w - corners.x - corners.y,
                      corners.x + corners.z - corners.y - corners.w);
    float contrast = max(abs(along.x), abs(along.y));
    along = clamp(along * 0.3 / (min(abs(along.x), abs(along.y)) + 0.06), -1.0, 1.0);
    along *= smoothstep(0.06, 0.16, contrast);
    // The mean of the points at `along` and at its opposite, each interpolated.
    vec2 aside = abs(along), rest = 1.0 - aside;
    vec3 diagonal = along.x * along.y > 0.0 ? upLeft + downRight : upRight + downLeft;
    vec3 mixed = middle * (rest.x * rest.y) + 0.5 * ((left + right) * (aside.x * rest.y) +
                 (up + down) * (rest.x * aside.y) + diagonal * (aside.x * aside.y));

    float own = Brightness(middle);
    vec4 least = min(corners, sides), most = max(corners, sides);
    float apart = max(min(min(least.x, least.y), min(least.z, least.w)) - own,
                      own - max(max(most.x, most.y), max(most.z, most.w)));
    vec3 around = (upLeft + upRight + downLeft + downRight) * 0.25;
    color = vec4(mix(mixed, around, smoothstep(0.01, 0.05, apart)), 1.0);
}
)";

// Three colours from the picture's top to its bottom. The scenes' cameras have a narrow view, and
// would see only one colour of a spherical sky. GLOW draws glowing lines across the colours.
inline constexpr std::string_view kSkyFragment = R"(
in vec2 v_uv;
uniform vec4 u_top, u_horizon, u_ground;
#ifdef GLOW
uniform vec4 u_glow;
uniform float u_aspect;
#endif
out vec4 color;
void main() {
    vec3 above = mix(u_top.rgb, u_horizon.rgb, smoothstep(0.0, 0.55, v_uv.y));
    color = vec4(mix(above, u_ground.rgb, smoothstep(0.45, 1.0, v_uv.y)), 1.0);
#ifdef GLOW
    vec2 place = vec2(v_uv.x * u_aspect * 0.5, v_uv.y) * 5.0;
    vec2 lines = abs(fract(vec2(place.x + place.y, place.x - place.y)) - 0.5) * 2.0;
    vec2 glow = pow(lines, vec2(60.0)) + 0.25 * pow(lines, vec2(8.0));
    color.rgb += u_glow.rgb * (u_glow.a * (glow.x + glow.y));
#endif
}
)";

// Soft shade under figures: a disc on the ground, drawn as if it lay somewhat nearer to the eye, so
// that rugs do not hide it.
inline constexpr std::string_view kShadeVertex = R"(
layout(location = 0) in vec4 i_place; // position and radius
uniform mat4 u_viewProjection;
uniform vec3 u_toEye;
out vec2 v_aside;
void main() {
    v_aside = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    vec3 place = i_place.xyz + vec3(v_aside.x, 0.0, v_aside.y) * i_place.w;
    gl_Position = u_viewProjection * vec4(place, 1.0);
    vec4 nearer = u_viewProjection * vec4(place + u_toEye * 0.12, 1.0);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
)";
// The output is a factor for the picture beneath, not a colour. Up to 0.15 of the radius the shade
// is full: a shadow of 0.45 leaves 0.577 of the red. At 0.575, halfway along the fade, it leaves
// about 0.79. From the radius outwards the factor is 1, so the corners of the square change
// nothing and need no discard. The alpha of 1 keeps the target's alpha under the renderer's
// multiplying blend.
inline constexpr std::string_view kShadeFragment = R"(
in vec2 v_aside;
uniform vec3 u_shade;
out vec4 color;
void main() {
    float dark = 1.0 - smoothstep(0.15, 1.0, length(v_aside));
    color = vec4(1.0 - u_shade * dark, 1.0);
}
)";

// Small pictures that face the camera, one instance each.
inline constexpr std::string_view kSpriteVertex = R"(
layout(location = 0) in vec4 i_place; // position and size
layout(location = 1) in vec4 i_color;
layout(location = 2) in vec2 i_turn;  // cosine and sine
uniform mat4 u_viewProjection;
uniform vec3 u_right, u_up;
uniform float u_layer;
out vec4 v_color;
out vec3 v_uv;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) - 0.5;
    vec2 turned = vec2(corner.x * i_turn.x - corner.y * i_turn.y,
                       corner.x * i_turn.y + corner.y * i_turn.x) * i_place.w;
    gl_Position = u_viewProjection * vec4(i_place.xyz + u_right * turned.x + u_up * turned.y, 1.0);
    v_color = vec4(i_color.rgb * i_color.a, i_color.a);
    v_uv = vec3(corner.x + 0.5, 0.5 - corner.y, u_layer);
}
)";

// The vertex shader has already multiplied the colour by its alpha. The product suits the
// renderer's blending if the picture's colours are multiplied by their alpha too; otherwise its
// soft edges would come out too bright. The third texture coordinate is the layer on the bound
// page. It is the same for a whole group, which is why sprites with different pictures need
// separate calls.
inline constexpr std::string_view kSpriteFragment = R"(
in vec4 v_color;
in vec3 v_uv;
uniform sampler2DArray u_picture;
out vec4 color;
void main() { color = texture(u_picture, v_uv) * v_color; }
)";

} // namespace engine::shaders
