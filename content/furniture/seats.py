"""Chairs, stools, benches, armchairs and sofas. Every seat is 0.45 high, so that avatars fit."""

import math

import numpy as np

from palette import paler
from piece import Piece, SEAT
from shapes import Shape, ball, bar, board, box, circle, curve, cushion, join, post, rectangle, ring, rod, turned

CHAIR_TAGS = {"wood": 33, "metal": 32, "plastic": 34}
CORNERS = [(x, z) for x in (-1, 1) for z in (-1, 1)]


# --- What seats are made of ---


def skin(place, across, up, thick=0.0):
    """A smooth surface through place(u, v): u runs to the right and v up, both from 0 to 1. With `thick` it is a bent board."""
    step, wide = 1e-4, across + 1
    points, normals = [], []
    for u, v in ((i / across, j / up) for j in range(up + 1) for i in range(wide)):
        at = lambda du, dv: np.array(place(u + du, v + dv), float)
        normal = np.cross(at(step, 0) - at(-step, 0), at(0, step) - at(0, -step))
        points.append(at(0, 0))
        normals.append(normal / np.linalg.norm(normal))
    points, normals = np.array(points), np.array(normals)
    triangles = [(a, a + b, a + c) for a in (j * wide + i for j in range(up) for i in range(across)) for b, c in ((1, wide + 1), (wide + 1, wide))]
    front = Shape(points, normals, triangles)
    if not thick:
        return front
    last = up * wide  # from here on: the rear, and the rim between both
    edge = [*range(across), *range(across, last + across, wide), *range(last + across, last, -1), *range(last, 0, -wide)]
    rim = points[edge]
    away = np.cross(np.roll(rim, -1, 0) - np.roll(rim, 1, 0), normals[edge])
    count = len(edge)
    strip = [(i, (i + k) % count + m, (i + l) % count + count) for i in range(count) for k, m, l in ((1, 0, 1), (1, count, 0))]
    rear = points - normals * thick
    return join(front, Shape(rear, -normals, triangles), Shape([*rim, *rear[edge]], [*away, *away], strip))


def quilt(width, height, depth, columns, rows, corner=0.0):
    """A stuffed surface that faces the viewer, sewn into columns and rows. `corner` draws in its upper and lower edge."""
    plump = lambda t, count: min(1, 20 * max(min(t, 1 - t), 0)) * (0.5 + 0.5 * abs(math.sin(math.pi * t * count)) ** 0.7)
    return skin(lambda u, v: ((u - 0.5) * (width - 2 * corner * abs(2 * v - 1) ** 5), v * height, depth * plump(u, columns) * plump(v, rows)),
                columns * 3, rows * 3)


def roll(length, radius, foot):
    """A stuffed roll that stands on the origin and has a round upper end."""
    return turned([(foot, 0), (radius, length - radius), (radius * 0.87, length - radius * 0.5),
                   (radius * 0.5, length - radius * 0.13), (0, length)], 6)


def buttons(*places, radius=0.034):
    """Buttons that face the viewer."""
    return turned([(radius, 0), (0, radius * 0.6)], 7).turn(x=90).copies(*places)


def crown(width, height, corner):
    """The outline of a board with round upper corners."""
    half = [(width / 2, 0), *circle(corner, 2, width / 2 - corner, height - corner, 0, 90)]
    return half + [(-x, y) for x, y in half[::-1]]


def plate(outline, thick=0.055, round=0.018):
    """A seat of any outline; its y becomes the way from the front edge to the back."""
    return board(outline, thick, round, back=False).turn(x=-90).at(0, SEAT - thick / 2, 0.22)


def legs(x=0.16, z=0.16, lean=0.0, radius=0.034, end=0.022, sides=6, top=SEAT - 0.05, middle=0.02):
    """Four legs; `lean` spreads their feet."""
    return join(*(post(a * x, middle + b * z, top, radius, end=end, sides=sides, lean=(a * lean, b * lean)) for a, b in CORNERS))


def pad(width, depth, high=0.075, corner=0.036):
    """A flat cushion that lies on something. Its upper edge is one soft step."""
    outline = rectangle(width, depth, corner, 2, 0, -depth / 2)
    inner = rectangle(width - 2 * corner, depth - 2 * corner, 0, 1, 0, corner - depth / 2)[::2]
    points = [(x, y, -z) for y, line in ((0, outline), (high - 0.6 * corner, outline), (high, inner)) for x, z in line]
    normals = [(x / width, up, z / depth) for (x, _, z), up in zip(points, [0] * 12 + [0.2] * 12 + [1.4] * 4)]
    triangles = [(24, 25, 26), (24, 26, 27)]
    for i in range(12):
        j, top = (i + 1) % 12, 24 + i // 3
        triangles += [(i, j, 12 + j), (i, 12 + j, 12 + i), (12 + i, 12 + j, top)] + [(12 + j, top, 24 + j // 3)] * (i % 3 == 2)
    return Shape(points, normals, triangles)


def seat_pad():
    return pad(0.41, 0.39).at(0, SEAT - 0.06, 0.025)


def round_seat(radius, low, bevel):
    return turned([(radius - 0.012, low), (radius, SEAT - 0.005), (0, SEAT)], 16, bevel).at(0, 0, 0.02)


# --- Chairs ---
# Each gives the shapes of its frame and those of its seat. Backrests stand behind z = -0.12; tall ones end at -0.2, so that
# long hair falls over them.


def ladder_back():
    """Three wide, bent slats between knobbed posts."""
    slats = [bar([(-0.17, y, -0.19), (-0.07, y + 0.014, -0.22), (0.07, y + 0.014, -0.22), (0.17, y, -0.19)], 0.015, 6, flat=tall / 0.03)
             for y, tall in ((0.535, 0.07), (0.65, 0.07), (0.775, 0.1))]
    posts = join(post(0.18, -0.195, 0.83, 0.027, end=0.022), ball(0.037, 6, 3).at(0.18, 0.815, -0.195), post(0.17, 0.17, 0.4, 0.036, end=0.026),
                 rod(0.028, 0.028, 0.36, skip="-z +z").at(0.175, 0.13, -0.01)).mirrored()
    rungs = rod(0.34, 0.05, 0.028, skip="-x +x").at(0, 0.2, 0.17)
    return [*slats, posts, rungs], [plate([(x * (1.04 - 0.3 * y), y) for x, y in rectangle(0.43, 0.4, 0.05, 2)])]


def comb_back():
    """Spindles that fan out under a bent comb, and turned legs."""
    comb = bar(curve([(-0.21, 0.785, -0.17), (0, 0.84, -0.215), (0.21, 0.785, -0.17)], 2), 0.019, 6, flat=2.5)
    spindles = [post(x, -0.215 + x * x, 0.4, 0.013, SEAT - 0.03, end=0.018, sides=4, lean=(-0.3 * x, 0.05 - x * x)) for x in (-0.18, -0.09, 0, 0.09, 0.18)]
    leg = turned([(0.016, -0.41), (0.035, -0.26), (0.02, -0.18), (0.034, 0)], 6)
    feet = [leg.turn(x=-7 * b, z=7 * a).at(a * 0.12, SEAT - 0.04, 0.02 + b * 0.12) for a, b in CORNERS]
    rungs = [rod(0.024, 0.024, 0.27, skip="-z +z").at(0.148, 0.16, 0.02).mirrored(), rod(0.29, 0.024, 0.024, skip="-x +x").at(0, 0.16, 0.02)]
    return [comb, *spindles, *feet, *rungs], [plate(rectangle(0.44, 0.4, 0.11, 3), 0.06, 0.024)]


def fan_back():
    """Plump velvet rolls that open like a fan."""
    rolls = [roll(tall, 0.053, 0.03).size(1, 1, 0.8).turn(z=-6.5 * i).at(i * 0.056, SEAT - 0.06, -0.198)
             for i, tall in zip(range(-2, 3), (0.38, 0.45, 0.475, 0.45, 0.38))]
    return [legs(0.11, 0.11, 0.06, 0.032, 0.016)], [*rolls, round_seat(0.207, 0.35, 0.035)]


def office():
    """Padding in three waves in a shell, on wheels."""
    foot = join(post(0, 0, 0.19, 0.018, end=0.026, sides=4).turn(x=100).at(0, 0.08, 0), ball(0.034, 5, 3).at(0, 0, 0.19))
    shell = board(rectangle(0.4, 0.42, 0.11, 3), 0.03).at(0, 0.46, -0.218)
    spine = bar([(0, 0.35, 0), (0, 0.35, -0.19), (0, 0.6, -0.225)], 0.028, 4)
    return ([foot.around(5), post(0, 0, 0.3, 0.026, 0.08, end=0.036, sides=7), rod(0.36, 0.035, 0.36, skip="-y +y").at(0, 0.355, 0.02), spine, shell],
            [quilt(0.36, 0.385, 0.05, 1, 3, 0.07).at(0, 0.477, -0.204), seat_pad()])


def moulded_shell():
    """Seat and back are one bent shell, on crossed sticks."""
    line = curve([(0.25, 0.4), (0.2, 0.444), (0.04, 0.44), (-0.12, 0.45), (-0.185, 0.53), (-0.205, 0.7), (-0.224, 0.92)], 4)

    def place(u, v):
        z, y = (np.interp(1 + v * (len(line) - 3), range(len(line)), line[:, i]) for i in (0, 1))
        side, back = 2 * u - 1, min(max((v - 0.35) / 0.3, 0), 1)  # how far the seat has become the back
        x = side * 0.213 * (1 - max(0.86 * (v - 0.6) / 0.4, 0.6 * (0.2 - v) / 0.2, 0) ** 2.6) ** 0.5
        curl = abs(x / 0.213) ** 3
        return x, y + 0.03 * curl * (1 - back) - 0.12 * side * side * max(v - 0.5, 0) ** 2, z + 0.05 * curl * back

    sticks = bar([(-0.16, 0.13, -0.14), (0.12, 0.36, 0.14)], 0.013, 4).mirrored()
    return [legs(0.11, 0.11, 0.07, 0.026, 0.018, top=0.42), sticks], [skin(place, 6, 8, 0.024)]


def bentwood():
    """A hoop in a hoop, round seat, ring between the legs."""
    half = [(0.165, 0.4, -0.17), (0.2, 0.65, -0.2), (0.12, 0.835, -0.215)]
    outer = [(0.2, 0, -0.2), *curve([*half, *((-x, y, z) for x, y, z in half[::-1])], 3), (-0.2, 0, -0.2)]
    inner = [(0.08, 0.42, -0.155), (0.115, 0.6, -0.19), (0.06, 0.72, -0.208)]
    inner = curve([*inner, *((-x, y, z) for x, y, z in inner[::-1])], 2)
    front = post(0.12, 0.15, 0.42, 0.02, sides=5, lean=(0.05, 0.04)).mirrored()
    return [bar(outer, 0.021, 4), bar(inner, 0.018, 3), front, ring(0.16, 0.022, 14, 3).at(0, 0.2, 0)], [round_seat(0.205, 0.4, 0.016)]


def folding():
    """Crossed legs and slats, to be folded up for the winter."""
    side = join(bar([(0.18, 0.015, 0.215), (0.18, 0.43, -0.15), (0.18, 0.86, -0.215)], 0.014, 4, flat=1.6),
                bar([(0.155, 0.015, -0.215), (0.155, 0.41, 0.17)], 0.014, 4, flat=1.6)).mirrored()
    rungs = [rod(0.34, 0.024, 0.024, skip="-x +x").at(0, 0.07, z) for z in (-0.16, 0.16)]
    slats = [rod(0.44, 0.032, 0.064, skip="-y").at(0, SEAT - 0.032, 0.19 - 0.085 * i) for i in range(5)]
    rests = [box(0.44, tall, 0.028, 0.011).at(0, y, z) for y, tall, z in ((0.56, 0.09, -0.163), (0.69, 0.15, -0.18))]
    return [side, *rungs], [*slats, *rests]


def piano_lid():
    """A grand piano's lid with a quaver on it, which also shows at its back."""
    lid = board([(-0.2, -0.06), (0.2, -0.06),
                 *curve([(0.205, 0.16), (0.18, 0.24), (0.07, 0.31), (-0.04, 0.41), (-0.12, 0.45), (-0.185, 0.41), (-0.205, 0.3)], 2)], 0.045, 0.014)
    note = [ball(0.05, 8, 4).at(0, -0.05, 0).size(1.25, 0.95, 0.85).turn(z=20).at(-0.085, 0.15, 0), box(0.03, 0.23, 0.08, 0.008, skip="-y").at(-0.045, 0.13, 0),
            board([(-0.06, 0.36), (-0.06, 0.29), (0.03, 0.2), (0.06, 0.23), (0.03, 0.29)], 0.08, 0.01)]
    return ([lid.at(0, 0.42, -0.2), legs(0.155, 0.155, 0, 0.046, 0.024, 4), rod(0.38, 0.05, 0.4, skip="-y +y").at(0, 0.345, 0.01)],
            [join(*note).at(0, 0.42, -0.2), seat_pad()])


def school():
    """One bent tube, plastic shells and a shelf for books."""
    half = [(0.17, 0.41, 0.15), (0.19, 0.02, 0.2), (0.19, 0.02, -0.19), (0.18, 0.45, -0.2),
            (0.175, 0.73, -0.215), (0.167, 0.785, -0.218), (0.14, 0.83, -0.22), (0.095, 0.85, -0.222)]
    tube = bar([*half, *((-x, y, z) for x, y, z in half[::-1])], 0.021, 4)
    shelf = [rod(0.36, 0.02, 0.02, skip="-x +x").copies((0, 0.24, 0.172), (0, 0.24, -0.194)),
             rod(0.02, 0.02, 0.37, skip="-z +z").copies(*((x, 0.24, -0.011) for x in (-0.09, 0, 0.09)))]
    rest = board(rectangle(0.36, 0.25, 0.09, 3), 0.045, 0.016).at(0, 0.525, -0.2)
    return [tube, *shelf], [rest, plate(rectangle(0.43, 0.4, 0.05, 2), 0.065, 0.026)]


def bear():
    """A bear looks over the shoulder of whoever sits there."""
    y, z = 0.635, -0.205
    half = circle(0.195, 5, 0, 0, -90, 27) + circle(0.07, 5, 0.145, 0.15, -45, 157) + circle(0.195, 1, 0, 0, 72, 90)[:1]
    head = board([*half, *((-x, up) for x, up in half[:0:-1])], 0.05, 0.016).at(0, y, z)
    muzzle = turned([(0.085, 0), (0.062, 0.02), (0, 0.028)], 8).turn(x=90).size(1, 0.75, 1).at(0, y - 0.065, z + 0.025)
    spots = buttons((0.147, y + 0.152, z + 0.022), radius=0.04), buttons((0.085, y + 0.03, z + 0.022), radius=0.03)
    nose = buttons((0, y - 0.05, z + 0.046), radius=0.036)
    belly = board([*circle(0.135, 6, 0, 0.135, 180, 360), (0.135, 0.2), (-0.135, 0.2)], 0.036, 0).at(0, 0.32, z)
    return ([legs(0.12, 0.12, 0.05, 0.042, 0.03), head, muzzle, belly, rod(0.36, 0.04, 0.37, skip="-y +y").at(0, 0.36, 0.02)],
            [nose, join(*spots).mirrored(), seat_pad(), ball(0.05, 7, 4, 0.03, lower=False).turn(x=-90).at(0, 0.42, -0.222)])


def medallion():
    """An oval, padded on both sides, in a frame of its own."""
    oval = lambda shape: shape.turn(x=90).size(1, 1.38, 1).at(0, 0.895, -0.172)
    frame = oval(ring(0.175, 0.044, 20, 3).at(0, -0.021, 0))
    pad = oval(turned([(0, -0.025), (0.175, 0), (0.1, 0.03), (0, 0.036)], 18))
    stays = bar([(0.15, 0.38, -0.18), (0.12, 0.55, -0.19), (0.09, 0.69, -0.172)], 0.022, 4).mirrored()
    return ([frame, stays, legs(0.165, 0.16, 0, 0.04, 0.016, top=0.36), rod(0.38, 0.05, 0.38, skip="-y +y").at(0, 0.345, 0.02)],
            [pad, seat_pad()])


def tall_panel():
    """A tall, buttoned panel under a crest, between turned posts."""
    front = turned([(0.022, 0), (0.036, 0.1), (0.024, 0.16), (0.036, 0.4)], 6).at(0.17, 0, 0.17)
    posts = join(post(0.19, -0.17, 1.06, 0.027, lean=(0, -0.04)), ball(0.043, 7, 3, 0.1).at(0.19, 1.03, -0.17), front).mirrored()
    crest = board([(x, 1.0 + 0.8 * y) for x, y in circle(0.19, 8, 0, 0, 0, 180)], 0.045)
    panel = rod(0.375, 0.53, 0.03, skip="-x +x").at(0, 0.5, -0.184)
    return ([posts, crest.at(0, 0, -0.175), panel, rod(0.38, 0.05, 0.4, skip="-y +y").at(0, 0.345, 0.01)],
            [quilt(0.32, 0.48, 0.045, 2, 3).at(0, 0.52, -0.167), seat_pad()])


def chair(key, number, name, shape, frame="oak", cover=None, stuff="wood", high=3, **more):
    """`cover` is the colour of a cushion; without one the seat is of the frame's stuff."""
    piece = Piece(key, number, name, (1, 1, high), "seat", [6, CHAIR_TAGS[stuff]], **more)
    body, seat = shape()
    piece.part("Frame", body, frame, stuff)
    return piece.part("Cushion" if cover else "Seat", seat, cover or frame, "fabric" if cover else stuff)


# --- Stools ---


def stool(key, number, name, frame="oak", cover="cream"):
    piece = Piece(key, number, name, (1, 1, 2), "seat", [6, CHAIR_TAGS["wood"]])
    rung = rod(0.27, 0.026, 0.026, skip="-x +x").at(0, 0.15, 0.142).around(4)
    piece.part("Frame", [legs(0.11, 0.11, 0.05, 0.036, 0.024, top=SEAT - 0.06, middle=0), rung, turned([(0.205, 0), (0.203, 0.02), (0.185, 0.043)], 16).at(0, SEAT - 0.09, 0)], frame)
    return piece.part("Seat", round_seat(0.197, SEAT - 0.055, 0.022).at(0, 0, -0.02), cover, "fabric")


def pouffe():
    """All cushion, sewn from eight pieces with a cord on each seam."""
    def place(u, v, out=0.0):
        angle, rise = 2 * math.pi * u, math.pi * (0.2 + 0.77 * v)
        wide = 0.238 * (0.8 + 0.2 * abs(math.sin(4 * angle))) * math.sin(rise) ** 0.55 + out
        return wide * math.sin(angle), SEAT * (0.5 - 0.5 * math.copysign(abs(math.cos(rise)) ** 0.8, math.cos(rise))) - 0.035 + out / 2, wide * math.cos(angle)

    piece = Piece("Stool_b", 1072, "Pouffe stool", (1, 1, 2), "seat", [6, CHAIR_TAGS["metal"]], level=2)
    cord = skin(lambda u, v: np.add(place(0, v, 0.009 - 0.013 * v ** 8), ((u - 0.5) * 0.022, 0, 0)), 1, 7)
    piece.part("Frame", [cord.around(8), turned([(0.092, SEAT - 0.045), (0.06, SEAT - 0.008), (0, SEAT)], 10)], "violet", "fabric")
    return piece.part("Seat", skin(place, 24, 7), "lilac", "fabric")


# --- Armchairs and sofas ---
# Each gives the shapes of its body and of the cushions at its back, for these middles and this width of the places on it.


def piping(x, high, z):
    """Two cords that run down a back, for whoever sees it from behind."""
    return rod(0.028, high - 0.17, 0.024, skip="+z").at(x, 0.17, z).mirrored()


def leaning(places, each, top):
    """Cushions that lean at the back, with two buttons each."""
    tilt = lambda shape: shape.turn(x=-8).copies(*((x, SEAT, -0.11) for x in places))
    tall, far = top - 0.52, each * 0.2
    return tilt(buttons((-far, tall * 0.55, 0.117), (far, tall * 0.55, 0.117))), tilt(cushion(each - 0.03, tall, 0.24, skip="-y -z"))


def square_sofa(width, top, arm, places, each):
    """Arms with a round nose; its back is sewn from one panel for each place."""
    side = board([(-0.41, 0), (0.43, 0), *circle(0.17, 4, 0.26, 0.31, 0, 90), (-0.41, 0.48)], arm, 0.045).turn(y=-90).at((width - arm) / 2, 0.1, 0)
    panel = width / len(places)
    backs = [box(panel - 0.008, top - 0.1, 0.22, 0.075, soft=True, skip="-y").at((i + 0.5) * panel - width / 2, 0.1, -0.34) for i in range(len(places))]
    knobs, soft = leaning(places, each, top)
    return [side.mirrored(), *backs, knobs], [soft]


def round_sofa(width, top, arm, places, each):
    """Rolled arms and a round back."""
    x = (width - arm * 1.15) / 2
    tube = bar([(x, 0.53, -0.22), (x, 0.53, 0.42)], arm * 0.56, 10)
    side = box(arm * 0.8, 0.42, 0.69, 0.03, skip="-y +y").at((width - arm) / 2, 0.1, 0.085)
    knobs, soft = leaning(places, each, top)
    back = board(crown(width - 0.08, top - 0.1, 0.16), 0.2, 0.05).at(0, 0.1, -0.33)
    ends = buttons((x, 0.53, 0.444), radius=0.05).mirrored()
    return [tube.mirrored(), side.mirrored(), back, knobs], [soft, ends, piping(width * 0.2, top - 0.07, -0.43)]


def cloud_sofa(width, top, arm, places, each):
    """A cloud to sink into."""
    half = [(0.92, 0), *circle(0.33, 5, 0.6, 0.3, 0, 135), *circle(0.36, 3, 0, 0.4, 21, 90)]
    cloud = board([*half, *((-x, y) for x, y in half[-2::-1])], 0.26, 0.08).at(0, 0.1, -0.33)
    side = cushion(0.25, 0.46, 0.82, 0.11).at((width - 0.25) / 2, 0.1, 0.05).mirrored()
    pillow = cushion(0.52, 0.32, 0.22).turn(x=-14)
    return [cloud, side], [pillow.copies(*((x, SEAT - 0.01, -0.1) for x in places))]


def wing_chair(width, top, arm, places, each):
    """Wings that sweep down into the arms."""
    line = [(0.2, 0.46), (0.06, 0.52), (-0.04, 0.64), (-0.11, top - 0.32), (-0.2, top - 0.23), (-0.36, top - 0.22)]
    wing = board([(-0.36, 0), (0.42, 0), (0.44, 0.34), (0.4, 0.43), *line], arm, 0.05).turn(y=-90).at((width - arm) / 2, 0.1, 0)
    back = board(crown(width - 0.04, top - 0.1, 0.18), 0.18, 0.05)
    knobs, soft = leaning(places, each, top - 0.03)
    return [wing.mirrored(), back.at(0, 0.1, -0.37), knobs], [soft, piping(width * 0.2, top - 0.07, -0.46)]


def rolled_sofa(width, top, arm, places, each):
    """A grand one: a thick roll runs around it, and its back is sewn into pipes."""
    high, x, inner = top - 0.1, width / 2 - 0.1, width - 2 * arm
    back = bar([(-x, high, -0.36), (x, high, -0.36)], 0.1, 10)
    side = bar([(x, high - 0.12, -0.36), (x, high - 0.12, 0.42)], 0.1, 10)
    walls = [box(arm, high - 0.2, 0.8, 0.03, skip="-y +y -z").at(width / 2 - arm / 2 - 0.02, 0.1, 0.02).mirrored(),
             box(width - 0.02, high - 0.1, 0.16, 0.03, skip="-y").at(0, 0.1, -0.37)]
    pipes = quilt(inner, 0.42, 0.13, 3 * len(places), 1).at(0, SEAT - 0.1, -0.28)
    ends = buttons((x, high - 0.12, 0.446), radius=0.06).mirrored()
    return [back, side.mirrored(), *walls], [pipes, ends, piping(width / 6, high - 0.05, -0.45)]


def day_bed(width, top, arm, places, each):
    """Its back sweeps down from one side to the other, without arms in the way."""
    left, right = -width / 2 + 0.02, width / 2
    line = [(right, 0.36), (right - 0.06, 0.43), (0.5, 0.44), (-0.1, 0.55), (-0.5, 0.67), (left + 0.06, 0.69)]
    end = [(0, 0.28), (-0.05, 0.45), (-0.13, 0.65), (-0.2, 0.73), (-0.28, 0.75), (-0.36, 0.72), (-0.42, 0.58)]
    wing = board([(-0.42, 0), (0, 0), *end], 0.12, 0.04).turn(y=-90).at(left + 0.06, 0.1, 0)
    pillows = [cushion(wide, tall, 0.18, skip=skip).turn(x=-12).at(x, SEAT - 0.01, -0.08)
               for x, wide, tall, skip in ((-0.56, 0.5, 0.36, "-y -z"), (-0.04, 0.46, 0.3, "-y"), (0.42, 0.4, 0.24, "-y"))]
    knobs = buttons((0, 0, 0), radius=0.04).turn(x=-90).copies(*((x, SEAT + 0.008, 0.18) for x in places))
    return [board([(left + 0.06, 0), (right, 0), *line], 0.24, 0.04).at(0, 0.1, -0.28), wing, knobs], pillows


def armchair(key, number, name, cover="coral", legs="oak", shape="square", wide=2, high=3, cushions=None, **more):
    """An armchair or a sofa, `wide` cells wide and two deep. Nobody sits on the arms; the one seat of an
    armchair is the middle of three cells."""
    cells = max(wide, 3)
    piece = Piece(key, number, name, (cells, 2, high), "seat", [6], seats=None if shape == "low" else (1, cells - 2), **more)
    width, top = wide * 0.5 - 0.06, high * 0.3 - 0.04
    arm = 0.02 if shape == "low" else 0.15 if wide > 2 else 0.17
    inner = width - 2 * arm
    count = cushions or max(1, wide - 1 if wide < 4 else wide // 2)
    each = inner / count
    places = [(i + 0.5) * each - inner / 2 for i in range(count)]
    body, soft = SOFAS[shape](width, top, arm, places, each)
    piece.part("Body", [rod(width - max(arm, 0.06), 0.2, 0.8, skip="-y -z").at(0, 0.09, 0.01), *body], cover, "fabric")
    seats = cushion(each - 0.015, 0.18, 0.62, skip="-y -z").copies(*((x, SEAT - 0.17, 0.13) for x in places))
    piece.part("Cushions", [seats, *soft], paler(cover), "fabric")
    feet = post(0, 0, 0.12, 0.045, end=0.028, sides=5)
    return piece.part("Feet", feet.copies(*((x * (width / 2 - 0.12), 0, z) for x in (-1, 1) for z in (-0.34, 0.36))), legs)


SOFAS = dict(square=square_sofa, round=round_sofa, cloud=cloud_sofa, wing=wing_chair, rolled=rolled_sofa, low=day_bed)


# --- Benches ---


def piano_bench():
    """Turned legs under a buttoned seat."""
    piece = Piece("Small_bench_a", 1079, "Piano bench", (2, 1, 2), "seat", [6, 33])
    leg = turned([(0.02, 0), (0.042, 0.1), (0.026, 0.15), (0.046, 0.3)], 6).copies(*((x * 0.39, 0, z * 0.13) for x, z in CORNERS))
    knobs = buttons((0, 0, 0), radius=0.028).turn(x=-90).copies(*((x, SEAT + 0.008, z) for x in (-0.3, -0.1, 0.1, 0.3) for z in (-0.08, 0.08)))
    piece.part("Frame", [leg, box(0.88, 0.09, 0.36, 0.014, skip="-y +y").at(0, 0.28, 0), rod(0.94, 0.035, 0.42).at(0, 0.36, 0), knobs], "walnut")
    return piece.part("Cushion", pad(0.92, 0.4, 0.08).at(0, SEAT - 0.07, 0), "red", "fabric")


def garden_bench():
    """Pickets under an arched rail."""
    piece = Piece("Bench_a", 1080, "Garden bench", (4, 1, 3), "seat", [6, 33], level=2, needs={33: 2, "wood": 4})
    arch_at = lambda x: 0.84 - 0.2 * (x / 0.92) ** 2
    rail = bar([(x, arch_at(x), -0.2) for x in np.linspace(-0.95, 0.95, 8)], 0.024, 6, flat=1.7)
    pickets = [box(0.075, arch_at(x) - 0.5, 0.022, 0, skip="-y +y").at(x, 0.5, -0.2) for x in np.linspace(-0.72, 0.72, 9)]
    posts = join(box(0.06, arch_at(0.88) - 0.01, 0.06, 0.014, skip="+y -y").at(0.88, 0, -0.2), rod(0.035, 0.06, 0.34, skip="-z +z").at(0.88, 0.34, -0.01),
                 box(0.065, SEAT - 0.05, 0.065, 0.014, skip="+y -y").at(0.88, 0, 0.17)).mirrored()
    seat = [box(1.92, 0.05, 0.115, 0.016, skip="-y").at(0, SEAT - 0.05, z) for z in (-0.1, 0.035, 0.17)]
    rails = [rod(1.72, 0.06, 0.035, skip="-x +x").at(0, 0.48, -0.2), rod(1.72, 0.07, 0.03, skip="-x +x").at(0, 0.33, 0.17)]
    return piece.part("Frame", [rail, *pickets, posts, *seat, *rails], "tan")


def hall_bench():
    """Three soft boxes for shoes and scarves stand under the seat."""
    piece = Piece("Bench_b", 1081, "Hall bench", (3, 1, 2), "seat", [6, 33])
    walls = [box(0.045, 0.3, 0.36, 0.012, skip="-y +y").at(x, 0.06, 0) for x in (-0.67, -0.223, 0.223, 0.67)]
    knobs = buttons(*((x, 0.23, 0.183) for x in (-0.447, 0, 0.447)))
    piece.part("Frame", [*walls, knobs, rod(1.45, 0.045, 0.42).at(0, 0.05, 0), rod(1.47, 0.045, 0.44).at(0, 0.345, 0),
                         rod(0.08, 0.05, 0.34, skip="-y +y").at(0.6, 0, 0).mirrored()], "oak")
    boxes = [rod(0.375, 0.25, 0.37, skip="-y +y").at(x, 0.095, 0) for x in (-0.447, 0, 0.447)]
    return piece.part("Cushion", [pad(0.465, 0.39).copies(*((x * 0.47, SEAT - 0.065, 0) for x in (-1, 0, 1))), *boxes], "sky", "fabric")


PIECES = [
    chair("Chair_a", 1164, "Kitchen chair", ladder_back, needs=dict(wood=2, nail=1)),
    chair("Chair_b", 1060, "Country chair", comb_back, "cream"),
    chair("Chair_c", 1061, "Velvet chair", fan_back, "oak", "teal", level=3),
    chair("Chair_d", 1062, "Office chair", office, "coal", "sky", "metal", level=3),
    chair("Chair_e", 1063, "Shell chair", moulded_shell, "white", stuff="plastic", level=2),
    chair("Chair_f", 1064, "Café chair", bentwood, "coal", stuff="metal", level=2),
    chair("Chair_g", 1065, "Garden chair", folding, "mint", stuff="metal"),
    chair("Chair_h", 1066, "Music chair", piano_lid, "walnut", "red", level=2),
    chair("Chair_i", 1067, "School chair", school, "sun", stuff="plastic"),
    chair("Chair_j", 1068, "Friendly chair", bear, "oak", "coral"),
    chair("Chair_k", 1069, "Dining chair", medallion, "cream", "sage", level=2, high=4),
    chair("Chair_l", 1070, "High-back chair", tall_panel, "walnut", "cream", level=3, high=4),
    stool("Stool_a", 1071, "Round stool"),
    pouffe(),
    armchair("Couch_a", 1073, "Two-seater sofa", "sky", wide=4),
    armchair("Couch_b", 1074, "Soft sofa", "sage", shape="cloud", wide=4, level=2),
    armchair("Couch_c", 1075, "Wing chair", "red", "walnut", "wing", level=2, high=4),
    armchair("Couch_d", 1076, "Big sofa", "lilac", shape="rolled", wide=6, level=6, price=265),
    armchair("Couch_e", 1077, "Armchair", "sun", shape="round"),
    armchair("Couch_i", 1078, "Daybed sofa", "cream", "oak", "low", wide=4, cushions=2, level=2),
    piano_bench(),
    garden_bench(),
    hall_bench(),
]
