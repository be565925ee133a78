"""What hangs on walls or stands in them: windows, pictures, mirrors, doors, clocks."""

import math

import numpy as np

from fittings import books, button, looking_glass
from palette import paler
from piece import DOOR_TYPE, PICTURE, Piece, WINDOW_TYPE
from rooms import RAIL
from shapes import (Shape, arch, ball, bar, blob, board, box, circle, curve, cylinder, flat, gem, heart, join,
                    rectangle, rod, sheet, star, turned)

# --- Reliefs ---


def moulding(outline, profile):
    """A frame along an outline (x, y), counter-clockwise. Its profile of (inset, z) goes over the front to what it frames."""
    outline = [np.array(point, float) for i, point in enumerate(outline) if math.dist(point, outline[i - 1]) > 1e-6]
    ways = [after - point for point, after in zip(outline, outline[1:] + outline[:1])]
    outward = [np.array([y, -x]) / math.hypot(x, y) for x, y in ways]
    corner = [(a + b) * 2 / np.dot(a + b, a + b) for a, b in zip(outward[-1:] + outward[:-1], outward)]
    steps = [(b[0] - a[0], b[1] - a[1]) for a, b in zip(profile, profile[1:])]
    # A narrow step between two wide ones is a bevel: it takes its normals from them.
    facing = [max(steps[max(i - 1, 0):i + 1], key=lambda step: math.hypot(*step)) for i in range(len(profile))]
    facing = [np.array(step) / math.hypot(*step) for step in facing]
    points, normals, triangles = [], [], []
    for i, side in enumerate(outward):
        for k in (i, (i + 1) % len(outline)):
            curved = np.dot(outward[k - 1], outward[k]) > 0.7
            out = corner[k] / np.linalg.norm(corner[k]) if curved else side
            for (inset, z), (across, up) in zip(profile, facing):
                points.append((*(outline[k] - corner[k] * inset), z))
                normals.append((*(out * up), across))
        first = 2 * i * len(profile)
        for a in range(first, first + len(steps)):
            b = a + len(profile)
            triangles += [(a, b, b + 1), (a, b + 1, a + 1)]
    return Shape(points, normals, triangles)


def pleats(rows, folds, z=0.0):
    """Cloth in folds. Its rows are (y, left, right), from the top down."""
    count = 2 * folds + 1
    points = [(left + (right - left) * i / (count - 1), y, z + 0.035 * (i % 2)) for y, left, right in rows for i in range(count)]
    normals = [((-1) ** i * 0.7, 0, 1) for _ in rows for i in range(count)]
    corners = [a for row in range(len(rows) - 1) for a in range(row * count, row * count + count - 1)]
    return Shape(points, normals, [half for a in corners for half in ((a, a + 1, a + count + 1), (a, a + count + 1, a + count))])


STEEP = 1.5  # how deep bevels are for their width: at 1, those that face away would be dotted lines beside what has their colour


def steep(width, height, depth, round, skip):
    """A box on a wall, with such bevels."""
    return box(width, height, depth / STEEP, round, skip=skip).size(1, 1, STEEP)


# --- Windows ---


def sea(radius, middle):
    """What a porthole shows: waves, darker than the sky since they face down, and a lighter cloud."""
    water = circle(radius, 12, 0, 0, 190, 350)
    crest = [(0.93 * radius * (1 - i / 12), 0.009 * math.sin(i * math.pi / 2) - 0.17 * radius) for i in range(25)]
    cloud = blob([(-0.05, 0, 0.035), (0, 0.01, 0.05), (0.055, 0, 0.035)], 12)
    return join(flat([(0, -radius * 0.98)] + water[7:] + crest + water[:7], 0.061, -0.8),
                flat([(x + radius * 0.35, y + radius * 0.45) for x, y in cloud], 0.061, 3)).at(0, middle, 0)


def boat(x, y):
    return join(*(flat([(x + a, y + b) for a, b in outline], 0.064, 0.5) for outline in
                  ([(-0.05, 0), (0.05, 0), (0.075, 0.035), (-0.075, 0.035)], [(0.006, 0.045), (0.06, 0.045), (0.006, 0.15)], [(-0.05, 0.045), (-0.006, 0.045), (-0.006, 0.12)])))


def landscape(width, height):
    """What a window shows: (clouds, hills). Near things are darker, since they face down."""
    puff = blob([(-0.07, 0, 0.045), (0.01, 0.015, 0.07), (0.08, 0, 0.04)], 12)
    clouds = [flat([(x + a * width, y + b * height) for x, y in puff], 0.032, 3) for a, b in ((-0.22, 0.8), (0.25, 0.64))]
    ridge = lambda far, z, up: flat([(0, 0), (width / 2, 0)] + [(width / 2 * k, height * far(k)) for k in (1, 0.6, 0.2, -0.2, -0.6, -1)] + [(-width / 2, 0)], z, up)
    trees = [flat(circle(size, 9, width * a, height * b), 0.044, -0.2) for a, b, size in ((-0.33, 0.2, 0.09), (-0.19, 0.15, 0.07), (0.3, 0.22, 0.08))]
    return join(*clouds), join(ridge(lambda k: 0.34 + 0.09 * math.sin(k * 4 + 2.5), 0.032, 0.9), ridge(lambda k: 0.19 + 0.06 * math.sin(k * 3.4 + 0.6), 0.038, 0), *trees)


SASH = [(0, 0), (0, 0.07), (0.018, 0.09), (0.055, 0.09), (0.07, 0.07), (0.075, 0.024)]  # a window's frame, which stands out from its pane


def window(key, number, name, size, frame="white", sky="ice", shape="square", bars=(1, 1), curtain=None, extra=None, shutters=None, **more):
    """`size` is cells wide, layers high. Behind the glass lies a little landscape. `extra`: what stands in front of it."""
    wide, high = size
    piece = Piece(key, number, name, (wide, 1, high), "wall", [20], kind=WINDOW_TYPE, **more)
    width, height = wide * 0.5 - (0.12 if not shutters else 0.56), high * 0.3 - 0.12
    low, rim = 0.07, 0.07
    outline = {"square": lambda w, h: rectangle(w, h, 0), "arch": lambda w, h: arch(w, h, 9), "round": lambda w, h: circle(w / 2, 22, 0, h / 2)}[shape]
    edge, pane = [(x, y + low) for x, y in outline(width, height)], [(x, y + low + rim) for x, y in outline(width - 2 * rim, height - 2 * rim)]
    middle, top = low + height / 2, low + height
    parts = [moulding(edge, SASH), flat(edge, 0).turn(y=180)]
    if shape == "round":  # a porthole, with bolts and a boat on the sea
        bolt = button(0.04, 0.03, 8, 2).at(0, width / 2 - 0.036, 0.086)
        parts += [bolt.turn(z=45 * i + 22.5).at(0, middle, 0) for i in range(8)]
        parts.append(boat(-0.06, middle - 0.2 * width / 2).at(0, 0, -0.02))
        return piece.part("Frame", parts, frame).part("Sky", [flat(pane, 0.026), sea(width / 2 - rim, middle).at(0, 0, -0.02)], sky, "glass", source="Mat_plain")
    spring = top - width / 2 if shape == "arch" else top
    parts += [rod(0.04, spring - low - rim, 0.04, skip="-z -y").at((i + 1) * width / (bars[0] + 1) - width / 2, low + rim / 2, 0.06) for i in range(bars[0])]
    parts += [rod(width - rim, 0.04, 0.035, skip="-z -x +x").at(0, low + (i + 1) * (spring - low) / (bars[1] + (shape != "arch")) - 0.02, 0.058) for i in range(bars[1])]
    parts.append(box(width + 0.1, 0.055, 0.19, 0.016, skip="-z -y").at(0, low - 0.035, 0.095))
    if shape == "arch":  # rays above, and a keystone
        parts += [rod(0.035, width / 2 - rim / 2, 0.04, skip="-z -y +y").turn(z=a).at(0, spring, 0.059) for a in (-56, 0, 56)]
        parts.append(board([(-0.05, top - 0.1), (0.05, top - 0.1), (0.08, top + 0.03), (-0.08, top + 0.03)], 0.12, 0.016, back=False).at(0, 0, 0.06))
    elif not curtain:
        parts.append(box(width + 0.07, 0.08, 0.13, 0.018, skip="-z -y").at(0, top - 0.04, 0.065))
    clouds, hills = landscape(width - 2 * rim, height - 2 * rim)
    hills = [hills.at(0, low + rim, 0)]
    if extra == "pot":
        parts.append(turned([(0.05, 0), (0.075, 0.1), (0, 0.1)], 8).at(0.2, low + 0.015, 0.13))
        hills.append(ball(0.09, 7, 4, 0.16).at(0.2, low + 0.09, 0.13))
    if extra == "flowers":  # a box of them, which bloom in the frame's colour
        parts.append(box(width - 0.04, 0.15, 0.17, 0.025, skip="-z").at(0, low - 0.03, 0.17))
        places = [((i - 2) * width * 0.19, 0.02 * (i % 2)) for i in range(5)]
        hills += [ball(0.14, 7, 4, 0.22).at(x, low + 0.05 + y, 0.17) for x, y in places]
        parts += [gem(star(0.075, 5, 0.7), 0.035).turn(x=-55).at(x, low + 0.26 + y, 0.25) for x, y in places]
    if extra == "balcony":
        parts += [box(width + 0.1, 0.05, 0.06, 0.016).at(0, low + 0.5, 0.23), box(width + 0.1, 0.055, 0.27, 0.016, skip="-z -y").at(0, low - 0.04, 0.135)]
        parts += [rod(0.03, 0.5, 0.03, skip="-y +y").at(i * (width + 0.02) / 6, low, 0.23) for i in range(-3, 4)]
        parts += [rod(0.03, 0.04, 0.23, skip="-z +z").at(width / 2 + 0.01, low + 0.5, 0.115).mirrored()]
    piece.part("Frame", parts, frame)
    piece.part("Sky", [flat(pane, 0.026), clouds.at(0, low + rim, 0)], sky, "glass", source="Mat_plain")
    piece.part("Hills", hills, "lime", "green")
    if curtain:
        # A band holds each side back.
        side, tie = width / 2 + 0.04, low + height * 0.36
        cloth = [pleats([(top, -side, -side + width * 0.3), (tie + 0.25, -side, -side + width * 0.22), (tie, -side, -side + 0.17), (low + 0.03, -side, -side + width * 0.2)], 3, 0.1),
                 box(0.2, 0.05, 0.08, 0.016, skip="-z -y").at(-side + 0.085, tie - 0.025, 0.115)]
        over = [pleats([(top + 0.02, -side, side), (top - 0.16, -side - 0.01, side + 0.01)], 9, 0.14), box(width + 0.1, 0.05, 0.2, 0.016, skip="-z -y").at(0, top - 0.01, 0.1)]
        pole = [bar([(-side - 0.01, top, 0.13), (side + 0.01, top, 0.13)], 0.026, 6), ball(0.045, 7, 4).at(side - 0.02, top - 0.045, 0.13).mirrored()]
        piece.part("Curtains", [join(*cloth).mirrored()] + (over if extra == "ruffle" else pole), curtain, "fabric")
    if shutters:
        leaf = [moulding(rectangle(0.24, height, 0), [(0, 0), (0, 0.045), (0.012, 0.06), (0.035, 0.06), (0.045, 0.03)]), sheet(0.16, height - 0.08, y=0.04, z=RAIL + 0.006), sheet(0.24, height).turn(y=180)]
        leaf += [rod(0.155, height / 10, 0.014, skip="-z -x +x").turn(x=-12).at(0, 0.05 + k * (height - 0.1) / 7, 0.055) for k in range(7)]
        piece.part("Shutters", join(*leaf).at(width / 2 + 0.13, low, 0).mirrored(), shutters)
    return piece


# --- Pictures ---


def frame(key, number, name, size, paint="gold", picture=1000, style="plain", **more):
    """Its picture is a pattern that players choose."""
    wide, high = size
    piece = Piece(key, number, name, (wide, 1, high), "wall", [21], **more)
    w, h, low, rim = wide * 0.5 - 0.1, high * 0.3 - 0.08, 0.04, 0.09 if style == "plain" else 0.125
    if style == "poster":  # held by two rails, and hung on a cord
        h -= 0.14
        rail = box(w + 0.04, 0.075, 0.07, 0.026)
        cord = bar([(-w * 0.36, low + h, 0.04), (0, low + h + 0.14, 0.04), (w * 0.36, low + h, 0.04)], 0.012, 4)
        parts = [rail.copies((0, low, 0.045), (0, low + h - 0.075, 0.045)), cord, ball(0.03, 7, 4).at(0, low + h + 0.11, 0.04), box(w - 0.03, h - 0.06, 0.03, 0.004, skip="-y +y").at(0, low + 0.03, 0.025)]
        return piece.part("Frame", parts, paint).part("Picture", sheet(w - 0.07, h - 0.14, y=low + 0.07, z=0.046), "white", "fabric", surface=PICTURE, texture=picture, source="Mat_plain")
    if style == "round":  # an embroidery hoop, with the screw that holds it together
        w = h = min(w, h) - 0.04
        edge = [(x, y + low) for x, y in circle(w / 2, 20, 0, h / 2)]
        parts = [moulding(edge, [(0, 0), (0, 0.07), (0.035, 0.075), (0.04, 0.045)]), moulding(edge, [(0.04, 0.045), (0.07, 0.06), (0.075, 0.02)]), flat(edge, 0).turn(y=180),
                 box(0.06, 0.09, 0.07, 0.014).at(0.042, low + h - 0.03, 0.045).mirrored(), bar([(-0.13, low + h + 0.02, 0.045), (0.13, low + h + 0.02, 0.045)], 0.018, 5)]
        cloth = board([(x, y + low + 0.07) for x, y in circle(w / 2 - 0.07, 20, 0, h / 2 - 0.07)], 0.01, 0.002, back=False).at(0, 0, 0.025)
        return piece.part("Frame", parts, paint).part("Picture", cloth, "white", "fabric", surface=PICTURE, texture=picture, source="Mat_plain")
    if style != "plain":
        h -= 0.1
    edge = rectangle(w, h, 0, y=low)
    parts = [moulding(edge, [(0, 0), (0, 0.07), (0.018, 0.09), (rim * 0.5, 0.09), (rim * 0.62, 0.055), (rim * 0.85, 0.05), (rim, 0.03)]), flat(edge, 0).turn(y=180)]
    if style == "ornate":  # with rosettes at its corners and a shell above
        parts += [gem(star(0.1, 8, 0.86), 0.045).at(x * (w / 2 - 0.06), low + h / 2 + y * (h / 2 - 0.06), 0.085) for x in (-1, 1) for y in (-1, 1)]
        shell = [(r * math.cos(math.pi * i / 12), r * math.sin(math.pi * i / 12)) for i in range(13) for r in (0.2 if i % 2 else 0.17,)]
        parts.append(gem([(0, -0.08), *shell], 0.05).at(0, low + h - 0.07, 0.085))
    if style == "lamp":  # a picture lamp on two arms
        parts += [bar([(0.16, low + h - 0.02, 0.05), (0.16, low + h + 0.08, 0.06), (0.16, low + h + 0.08, 0.13)], 0.016, 4).mirrored(),
                  cylinder(0.045, 0.7, 8, bottom=True).turn(z=90).at(0.35, low + h + 0.07, 0.14)]
    return piece.part("Frame", parts, paint).part("Picture", sheet(w - 2 * rim + 0.01, h - 2 * rim + 0.01, y=low + rim - 0.005, z=RAIL + 0.01), "white", "fabric", surface=PICTURE, texture=picture, source="Mat_plain")


def bow():
    """A ribbon's bow around (0, 0)."""
    loop = ball(0.075, 7, 4, 0.13).at(0, -0.065, 0).size(1, 1, 0.5).turn(z=65).at(0.085, 0.02, 0)
    tail = board([(-0.02, 0), (0.025, 0), (0.05, -0.13), (0.0, -0.11), (-0.03, -0.13)], 0.03, 0.008, back=False).turn(z=22).at(0.02, 0, -0.01)
    return join(join(loop, tail).mirrored(), ball(0.035, 7, 4).at(0, -0.03, 0.02))


def mirror(key, number, name, size, paint="gold", shape="round", **more):
    wide, high = size
    piece = Piece(key, number, name, (wide, 1, high), "wall", [21], **more)
    w, h, low, rim = wide * 0.5 - 0.1, high * 0.3 - 0.08, 0.04, 0.075
    parts = []
    if shape == "round":  # it hangs by a strap from a peg
        w = h = h - 0.12
        parts = [bar([(0, 0.85, 0.035), (w * 0.4, low + h * 0.78, 0.035)], 0.02, 4).mirrored(), cylinder(0.045, 0.1, 8, bottom=True).turn(x=90).at(0, 0.83, 0)]
    if shape == "sun":
        w = h = min(w, h) * 0.62
        low = high * 0.15 - h / 2
        ray = lambda long, half: gem([(-half, 0), (0, -0.08), (half, 0), (0, long)], 0.04).at(0, w / 2 + 0.01, 0.03)
        parts = [(ray(0.24, 0.085) if i % 2 else ray(0.14, 0.06)).turn(z=22.5 * i).at(0, high * 0.15, 0) for i in range(16)]
    if shape == "arch":  # with a little shelf, and a ball on top
        h, low = h - 0.1, 0.07
        parts = [box(w + 0.08, 0.05, 0.2, 0.016, skip="-z -y").at(0, low - 0.03, 0.1), ball(0.05, 8, 4).at(0, low + h - 0.01, 0.05)]
    if shape == "oval":
        h -= 0.08
        parts = [bow().size(1.35).at(0, low + h - 0.03, 0.08)]
    outline = {"arch": lambda w, h: arch(w, h, 9), "oval": lambda w, h: [(x * w / h, y) for x, y in circle(h / 2, 22, 0, h / 2)]}.get(shape, lambda w, h: circle(w / 2, 22, 0, h / 2))
    edge = [(x, y + low) for x, y in outline(w, h)]
    parts += [moulding(edge, [(0, 0), (0, 0.06), (0.02, 0.085), (0.05, 0.085), (rim, 0.03)]), flat(edge, 0).turn(y=180)]
    piece.part("Frame", parts, paint, "metal")
    pane = [(x, y + low + rim - 0.008) for x, y in outline(w - 2 * rim + 0.016, h - 2 * rim + 0.016)]
    return piece.part("Mirror", looking_glass(pane).at(0, 0, 0.03), "ice", "glass", source="Mat_plain")


# --- Doors ---


def panel(width, height):
    """A raised field within a moulding."""
    return join(moulding(rectangle(width, height, 0), [(0, 0), (0.012, 0.035), (0.035, 0.035), (0.05, 0.006), (0.09, 0.024)]), sheet(width - 0.18, height - 0.18, y=0.09, z=0.024))


def door(key, number, name, paint="teal", frame_paint="white", style="panels", wide=2, knob="gold", **more):
    """Swings open when it is tapped."""
    piece = Piece(key, number, name, (wide, 1, 7), "door", [22], kind=DOOR_TYPE, **more)
    width, height = wide * 0.5 - 0.06, 2.04
    top = arch if style == "arch" else lambda w, h, *_: rectangle(w, h, 0.012, 1)
    jamb = height - (width / 2 if style == "arch" else 0)
    posts = [steep(0.085, jamb, 0.12, 0.02, skip="-z -y").at(width / 2 - 0.04, 0, 0.06), steep(0.1, 0.2, 0.15, 0.02, skip="-z -y").at(width / 2 - 0.035, 0, 0.075)]
    if style == "arch":  # a ring of stones
        stone = steep(0.12, width * 0.21, 0.13, 0.025, skip="-z").at(width / 2 - 0.05, -width * 0.105, 0.065)
        head = [stone.turn(z=a).at(0, jamb, 0) for a in range(13, 180, 22)]
    else:
        head = [box(width, 0.09, 0.13, 0.018, skip="-z -y").at(0, height - 0.09, 0.065), box(width + 0.05, 0.055, 0.19, 0.02, skip="-z -y").at(0, height - 0.005, 0.095)]
    piece.part("Frame", [join(*posts).mirrored(), *head], frame_paint)
    inner = width - 0.16
    leaf_outline = top(inner, height - 0.09, 8)
    piece.part("Passage", board(top(width - 0.1, height - 0.04, 8), 0.012, 0.002, back=False).at(0, 0, 0.028), "coal", "fabric")
    hinge = (-inner / 2, 0, 0.05)
    z, field = 0.084, inner - 0.14
    leaf = [board(leaf_outline, 0.05, 0.012).at(0, 0.01, 0.06)]
    if style == "barn":
        leaf += [rod(inner / 5 - 0.024, height - 0.14, 0.016, skip="-z").at((i - 2) * inner / 5, 0.03, z + 0.004) for i in range(5)]
    if style == "arch":
        leaf += [rod(inner / 5 - 0.024, jamb + 0.75 * math.sqrt((inner / 2) ** 2 - ((abs(i - 2) + 0.5) * inner / 5 * 0.98) ** 2), 0.016, skip="-z").at((i - 2) * inner / 5, 0.03, z + 0.004) for i in range(5)]
    piece.part("Door", leaf, paint, pivot=hinge)
    metal = [ball(0.045, 8, 5).at(inner / 2 - 0.08, 0.92, 0.125), box(0.07, 0.18, 0.02, 0.008, skip="-z -y").at(inner / 2 - 0.08, 0.87, z + 0.01)]
    if style == "panels":
        half = field / 2 - 0.02
        trims = [panel(half, tall).at(half / 2 + 0.02, y, z).mirrored() for tall, y in ((0.62, 0.16), (0.72, 1.14))]
        metal += [steep(0.24, 0.09, 0.024, 0.01, skip="-z -y").at(0, 0.92, z + 0.012)]  # the letter box
    elif style == "arch":  # straps that end in points
        strap = [(0, 0), (inner * 0.66, 0.015), (inner * 0.7, -0.03), (inner * 0.82, 0.045), (inner * 0.7, 0.12), (inner * 0.66, 0.075), (0, 0.09)]
        trims = [board(strap, 0.03, 0.01, back=False).at(-inner / 2, y, z + 0.025) for y in (0.32, 1.22)]
    elif style == "barn":
        brace = box(0.12, math.hypot(inner - 0.2, 1.5), 0.03, 0.012, skip="-z").turn(z=math.degrees(math.atan2(inner - 0.2, 1.5))).at(inner / 2 - 0.1, 0.25, z + 0.02)
        trims = [brace, box(inner - 0.08, 0.13, 0.03, 0.012, skip="-z").copies((0, 0.14, z + 0.02), (0, 1.7, z + 0.02))]
    else:
        trims = [panel(field, 0.55).at(0, 0.14, z)]
    if style == "glass":
        trims += [moulding(rectangle(field, 1.04, 0, y=0.84), [(0, z), (0.012, z + 0.035), (0.04, z + 0.035), (0.05, z + 0.01)]),
                  rod(0.035, 0.98, 0.03, skip="-z").at(0, 0.87, z + 0.015), rod(field - 0.06, 0.035, 0.03, skip="-z").copies((0, 1.17, z + 0.015), (0, 1.5, z + 0.015))]
    trim_paint = {"panels": paint, "glass": paint, "heart": paint}.get(style, "cream")
    piece.part("Trim", trims, trim_paint if trim_paint != paint else paler(paint), pivot=hinge)
    if style == "glass":
        back = sheet(field / 2 - 0.055, 0.285).turn(y=180).copies(*((x * (field / 4 - 0.01), y, 0.032) for x in (-1, 1) for y in (0.88, 1.21, 1.54)))
        piece.part("Window", [box(field - 0.07, 0.97, 0.02, 0.006, skip="-z").at(0, 0.875, z), back], "ice", "glass", source="Mat_plain", pivot=hinge)
    if style == "heart":
        piece.part("Heart", [board(heart(0.46), 0.03, 0.012, back=False).at(0, 1.18, z + 0.015), gem([(x, y - 0.18) for x, y in heart(0.34, 3)], 0.04).at(0, 1.41, z + 0.03)], "coral", pivot=hinge)
    piece.part("Knob", metal, knob, "metal", pivot=hinge)
    return piece.opens(72, *(part.name for part in piece.parts if part.pivot))


# --- Other things for walls ---


def hung(key, number, name, size, tags=(23,), **more):
    return Piece(key, number, name, (size[0], 1, size[1]), "wall", list(tags), **more)


def wall_clock():
    piece = hung("Wall_clock_a", 1245, "Wall clock", (1, 2), level=3)
    edge = circle(0.225, 20, 0, 0.28)
    piece.part("Case", [moulding(edge, [(0, 0), (0, 0.06), (0.018, 0.08), (0.035, 0.08), (0.05, 0.045)]), flat(edge, 0).turn(y=180)], "coral", "plastic")
    piece.part("Face", flat(circle(0.178, 20, 0, 0.28), 0.048), "paper", "plastic")
    ticks = [rod(0.014 if i % 3 else 0.022, 0.022 if i % 3 else 0.035, 0.01, skip="-z").at(0, 0.125 if i % 3 else 0.112, 0).turn(z=30 * i).at(0, 0.28, 0.052) for i in range(12)]
    return piece.part("Hands", ticks + [rod(0.026, 0.08, 0.02).turn(z=52).at(0, 0.28, 0.06), rod(0.02, 0.12, 0.016).turn(z=-62).at(0, 0.28, 0.068), ball(0.024, 6, 4).at(0, 0.256, 0.062)], "ink", "metal")


def cuckoo():
    """The bird looks out of its door, above a little balcony."""
    piece = hung("Wall_clock_b", 1246, "Cuckoo clock", (1, 3), level=4)
    opening = moulding(arch(0.13, 0.15, 5, 0, 0.565), [(0, 0.15), (0, 0.185), (0.022, 0.185), (0.024, 0.15)])
    leaves = gem([(-0.09, 0), (0, -0.035), (0.09, 0), (0, 0.035)], 0.03).turn(z=-35).at(0.1, 0.335, 0.165).mirrored()
    piece.part("House", [box(0.32, 0.32, 0.16, 0.014, skip="+y").at(0, 0.34, 0.08), board([(-0.16, 0.65), (0.16, 0.65), (0, 0.79)], 0.16, 0.003).at(0, 0, 0.08), opening, leaves,
                         box(0.18, 0.025, 0.07, 0.01, skip="-z").at(0, 0.55, 0.19), box(0.36, 0.04, 0.2, 0.014, skip="-z").at(0, 0.32, 0.1)], "walnut")
    piece.part("Roof", [board([(-0.245, 0.61), (0, 0.85), (0.245, 0.61), (0.2, 0.56), (0, 0.755), (-0.2, 0.56)], 0.24, 0.014).at(0, 0, 0.12),
                        box(0.07, 0.11, 0.07, 0.012, skip="-y").at(0.13, 0.71, 0.09)], "red")
    piece.part("Face", [cylinder(0.085, 0.02, 14, 0.006).turn(x=90).at(0, 0.445, 0.158), ball(0.042, 7, 5).at(0, 0.585, 0.2), gem(circle(0.016, 4), 0.035).at(0, 0.625, 0.238)], "cream")
    return piece.part("Weights", [rod(0.014, 0.26, 0.014).copies((-0.07, 0.1, 0.09), (0.07, 0.16, 0.09)), turned([(0.02, 0), (0.036, 0.035), (0.024, 0.1), (0, 0.13)], 7).copies((-0.07, 0.01, 0.09), (0.07, 0.07, 0.09)),
                                  rod(0.016, 0.06, 0.01).turn(z=30).at(0, 0.445, 0.183), rod(0.014, 0.075, 0.01).turn(z=-80).at(0, 0.445, 0.183)], "gold", "metal")


def wall_shelf():
    piece = hung("Wall_shelf_a", 1247, "Wall shelf", (3, 2), tags=(23, 8))
    back = board([(-0.66, 0.18), (0.66, 0.18), (0.66, 0.27), (0.42, 0.3), (0.2, 0.42), (-0.06, 0.42), (-0.3, 0.3), (-0.66, 0.27)], 0.04, 0.012, back=False).at(0, 0, 0.02)
    carved = gem([(x, y - 0.08) for x, y in heart(0.16, 3)], 0.03).at(0.07, 0.31, 0.04)
    piece.part("Shelf", [back, carved, box(1.4, 0.06, 0.32, 0.018).at(0, 0.13, 0.16), *(board([(0, 0), (0.2, 0.13), (0, 0.13)], 0.04, 0.01).turn(y=-90).at(x, 0.012, 0.0) for x in (-0.5, 0.5))], "oak")
    rows = books(0.6, 0.34, 0.2, 11, 0.9, skip="-y")
    for name, row, paint in zip(("Books", "More books", "Other books"), rows, ("coral", "teal", "cream")):
        if row:
            piece.part(name, row.at(-0.36, 0.19, 0.13), paint, "fabric")
    return piece.part("Pot", [turned([(0.06, 0), (0.085, 0.11), (0.07, 0.11), (0, 0.09)], 10, 0.006).at(0.42, 0.19, 0.15)], "sun", "stone").part("Plant", ball(0.1, 8, 5, 0.15).at(0.42, 0.27, 0.15), "leaf", "green")


def bunting():
    piece = hung("Bunting_a", 1248, "Bunting", (4, 2))
    way = curve([(-0.95, 0.52, 0.03), (-0.5, 0.4, 0.03), (0, 0.36, 0.03), (0.5, 0.4, 0.03), (0.95, 0.52, 0.03)], 3)
    piece.part("Cord", bar(way, 0.012, 4), "cream", "fabric")
    flag = board([(-0.11, 0), (0, -0.24), (0.11, 0)], 0.016, 0.004)
    flags = [flag.at(-0.84 + i * 0.28, 0.36 + 0.145 * (abs(-0.84 + i * 0.28) / 0.95) ** 1.7, 0.035) for i in range(7)]
    return piece.part("Red flags", flags[0::3], "coral", "fabric").part("Yellow flags", flags[1::3], "sun", "fabric").part("Blue flags", flags[2::3], "sky", "fabric")


def tapestry():
    piece = hung("Tapestry_a", 1249, "Wall hanging", (2, 4), level=2)
    piece.part("Rod", [bar([(-0.42, 1.1, 0.05), (0.42, 1.1, 0.05)], 0.02, 6), ball(0.034, 6, 4).copies((-0.43, 1.075, 0.05), (0.43, 1.075, 0.05))], "oak")
    piece.part("Cloth", [board([(-0.36, 1.1), (-0.36, 0.34), (0, 0.18), (0.36, 0.34), (0.36, 1.1)], 0.03, 0.008).at(0, 0, 0.04)], "cream", "fabric")
    piece.part("Sun", [gem(star(0.23, 10, 0.75), 0.05).at(0, 0.77, 0.056), cylinder(0.1, 0.05, 14).turn(x=90).at(0, 0.77, 0.056)], "coral", "fabric")
    zigzag = [(0.11 * i - 0.33, 0.05 * (i % 2)) for i in range(7)]
    waves = [board(zigzag + [(x, y + 0.06) for x, y in zigzag[::-1]], 0.024, 0.008, back=False).at(0, y, 0.066) for y in (0.35, 0.46)]
    return piece.part("Stripes", waves, "teal", "fabric").part("Tassels", [rod(0.03, 0.14, 0.02).at(x, 0.36 - (0.36 - abs(x)) * 0.44 - 0.16, 0.04) for x in (-0.34, -0.2, -0.07, 0.07, 0.2, 0.34)], "sun", "fabric")


def moon_and_stars():
    piece = hung("Wall_star_a", 1250, "Moon and stars", (2, 3), level=2)
    moon = circle(0.26, 14, -0.12, 0.46, 50, 310) + circle(0.2, 9, -0.02, 0.46, 290, 70)
    piece.part("Moon", board(moon, 0.07, 0.014).at(0, 0, 0.035), "lemon")
    # The moon sleeps.
    lid = bar([(x, y, 0.072) for x, y in circle(0.05, 4, -0.29, 0.5, 200, 340)], 0.014, 4)
    stars = [gem(star(r, 5, 0.52), 0.05).at(x, y, 0.03) for x, y, r in ((0.24, 0.66, 0.15), (0.36, 0.36, 0.11), (0.16, 0.17, 0.09))]
    return piece.part("Stars", [lid, *stars], "sky")


PIECES = [
    window("Window_a", 1206, "Kitchen window", (3, 4), "white", curtain="coral", extra="ruffle"),
    window("Window_b", 1207, "Small window", (2, 3), "white", extra="pot"),
    window("Window_c", 1208, "Wide window", (5, 4), "white", bars=(2, 0), level=2),
    window("Window_d", 1209, "Porthole", (2, 3), "gold", "sky", "round", bars=(0, 0), level=2),
    window("Window_e", 1210, "Tall window", (2, 6), "oak", bars=(1, 2), extra="balcony", level=2),
    window("Window_g", 1211, "Arched window", (3, 5), "oak", shape="arch"),
    window("Window_h", 1213, "Living room window", (4, 4), "white", curtain="sage", bars=(1, 0)),
    window("Window_k", 1214, "Shutter window", (4, 4), "cream", shutters="teal"),
    window("Window_l", 1215, "Cottage window", (3, 4), "coral", bars=(2, 2), extra="flowers", level=3),
    frame("Frame_a", 1216, "Small picture", (2, 3), "oak", 1001),
    frame("Frame_b", 1217, "Poster", (2, 4), "coal", 1002, "poster", level=2),
    frame("Frame_c", 1218, "Gold-framed picture", (3, 4), "gold", 1003, "ornate"),
    frame("Frame_d", 1219, "Round picture", (2, 3), "white", 1004, "round", level=3),
    frame("Frame_e", 1220, "Large picture", (4, 5), "walnut", 1005, "lamp", level=3),
    mirror("Mirror_b", 1221, "Round mirror", (2, 3), "oak"),
    mirror("Mirror_c", 1222, "Arched mirror", (2, 4), "gold", "arch"),
    mirror("Mirror_d", 1223, "Sun mirror", (3, 5), "gold", "sun"),
    mirror("Mirror_e", 1224, "Oval mirror", (2, 4), "rose", "oval", level=2),
    door("Door_a", 1225, "Front door", "teal"),
    door("Door_b", 1226, "Arched door", "oak", "cream", "arch", 3, level=3),
    door("Door_c", 1227, "Glass door", "white", "white", "glass", level=2),
    door("Door_d", 1228, "Barn door", "red", "cream", "barn", 3, level=4),
    door("Door_e", 1229, "Sweetheart door", "rose", "white", "heart", level=4),
    wall_clock(), cuckoo(), wall_shelf(), bunting(), tapestry(), moon_and_stars(),
]
