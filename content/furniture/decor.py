"""Rugs and ornaments."""

import math

import numpy as np

from fittings import flame, gleam, glint
from lamps import inside
from piece import FLOOR_PATTERN, Piece
from shapes import (Shape, arch, ball, bar, blob, board, box, circle, curve, cylinder, flat, grown, heart, join, post,
                    rectangle, ring, rod, sheet, smooth, star, turned)



def raised(outline, high, edge):
    """A relief that lies on something: it rises over the width of its `edge`."""
    low = board(outline, 0, edge, back=False)
    return Shape(low.points + (low.normals[:, 2:] > 0.5) * (0, 0, high), low.normals, low.triangles, low.uvs)


def panel(width, height):
    """A field on the front of a case."""
    return raised(rectangle(width, height, 0, 1), 0.02, 0.014)


def above(height, shape):
    """What one sees of a shape that is sunk into something up to this height."""
    return shape.only(shape.points[shape.triangles, 1].mean(axis=1) > height)


# --- Rugs ---

SEAM = -0.2  # how far the normals of a seam face down: little light gets there, from whichever side it comes


def laid(relief):
    """Lays a relief on the floor: its y points away from the viewer."""
    relief = relief.turn(x=-90)
    return Shape(relief.points, relief.normals + (0, SEAM, 0), relief.triangles, relief.uvs)


def cloth(outline, y=0.0, high=0.03, edge=0.06):
    """Something soft with this outline. It rises over the width of its `edge`."""
    return laid(raised(outline, high, edge)).at(0, y, 0)


def mat(outline, high=0.03, edge=0.06):
    """The same with an upright rim, which draws a line around it from every side."""
    return laid(board(outline, edge, edge, back=False).size(1, 1, high / edge).at(0, 0, high / 2))


def tuft(outline, y=0.004, high=0.04, ridge=None):
    """A plump stitch, lock or petal: it rises from its outline to its middle, or to the points of a `ridge`."""
    outline = np.array(outline, float)
    ridge = np.array([outline.mean(axis=0)] if ridge is None else ridge)
    near = np.linalg.norm(outline[:, None] - ridge, axis=2).argmin(axis=1)
    out = outline - ridge[near]
    out /= np.linalg.norm(out, axis=1, keepdims=True)
    triangles, first = [], len(ridge)
    for i in range(len(outline)):
        j = (i + 1) % len(outline)
        triangles += [(near[i], first + i, first + j), (near[i], near[j], first + j)]
    return Shape([(x, y + high, -z) for x, z in ridge] + [(x, y, -z) for x, z in outline],
                 [(0, 1, 0)] * first + [(x, SEAM, -z) for x, z in out], triangles)


def bow(outer, inner, x, y, start=0, end=180, high=0.045, low=0.0):
    """A roll that is bent around (x, y): a rainbow's band, or a curl in something soft."""
    steps, middle = math.ceil(smooth(outer, 8) * (end - start) / 360), (outer + inner) / 2
    slope = math.degrees((outer - inner) * 0.45 / middle)
    arc = lambda radius, spare=0: [(x + radius * math.cos(turn), y + radius * math.sin(turn)) for turn in np.radians(np.linspace(start + spare, end - spare, steps + 1))]
    return tuft(arc(outer) + arc(inner)[::-1], low, high, arc(middle, slope))


def hem(outline, count, width):
    """Plump stitches around something, which covers their inner halves."""
    points, stitches = along(outline, count), []
    for i, (x, y) in enumerate(points):
        (a, b), (c, d) = points[i - 1], points[(i + 1) % count]
        out = math.degrees(math.atan2(a - c, d - b))
        stitches.append(tuft(circle(width / 2, 5, x, y, out - 120, out + 120), ridge=[(x, y)]))
    return stitches


def stitches(inner, outer, count, **more):
    """A ring of thick wool, crocheted around the middle."""
    at = lambda radius, step: (radius * math.cos(2 * math.pi * step / count), radius * math.sin(2 * math.pi * step / count))
    return [tuft([at(inner, i), at(outer * 0.96, i), at(outer, i + 0.35), at(outer, i + 0.65), at(outer * 0.96, i + 1), at(inner, i + 1)], **more) for i in range(count)]


def cushions(inner, outer, count):
    """A ring of flatter stitches, which keep light colours clean."""
    corners = [(radius * math.cos(math.pi * side / count), radius * math.sin(math.pi * side / count)) for radius, side in ((inner, -1), (outer, -1), (outer, 1), (inner, 1))]
    return [cloth(corners, 0.014, 0.03, 0.036).turn(y=360 * i / count) for i in range(count)]


def along(outline, count):
    """Points at equal distances on an outline."""
    ends = outline + outline[:1]
    way = [0]
    for a, b in zip(ends, ends[1:]):
        way.append(way[-1] + math.dist(a, b))
    steps = [way[-1] * i / count for i in range(count)]
    return list(zip(*(np.interp(steps, way, [point[i] for point in ends]) for i in (0, 1))))


def rug(key, number, name, size, layers, **more):
    """`layers` from below: (part, outline or list of them, colour). Shapes may stand among the outlines."""
    piece = Piece(key, number, name, (*size, 1), "rug", [11], **more)
    for i, (part, outlines, paint) in enumerate(layers):
        outlines = outlines if isinstance(outlines[0], (list, Shape)) else [outlines]
        piece.part(part, [outline if isinstance(outline, Shape) else layer(outline, i) for outline in outlines], paint, "fabric")
    return piece


def layer(outline, i):
    """The lowest layer is a thick mat; the others lie on it. What is narrow gets narrow edges."""
    ends = outline[1:] + outline[:1]
    area = abs(sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(outline, ends))) / 2
    edge = min(0.06, 0.7 * area / sum(map(math.dist, outline, ends)))
    return cloth(outline, 0.02 + 0.01 * i, 0.011, edge) if i else mat(outline, edge=edge)


def patch(width, depth, corner=0.06, x=0, z=0, steps=2):
    return rectangle(width, depth, corner, steps, x, z - depth / 2)


def stripe(x):
    """A long cushion. Its top has fewer corners than its outline."""
    top = [(x - 0.025, -0.59), (x + 0.025, -0.59), (x + 0.025, 0.59), (x - 0.025, 0.59)]
    edge = tuft(patch(0.27, 1.4, 0.1, x, steps=1), 0, 0.03, top)
    return Shape(edge.points, edge.normals, [*edge.triangles, (0, 1, 2), (0, 2, 3)])


def oval(x, y, width, height=None):
    return [(x + a * width / 2, y + b * (height or width) / 2) for a, b in circle(1, 7)]


def diamond(x, y, width, height):
    return [(x - width / 2, y), (x, y - height / 2), (x + width / 2, y), (x, y + height / 2)]


def fringe(width, depth):
    """Tassels at both ends."""
    count = int(depth / 0.15)
    one = [(-0.02, -0.03), (0.12, -0.055), (0.16, 0), (0.12, 0.055), (-0.02, 0.03)]
    return [tuft([(side * (width / 2 + x), y + (i + 0.5) * depth / count - depth / 2) for x, y in one], high=0.028) for i in range(count) for side in (-1, 1)]


def patterned_rug():
    """Takes the patterns of floors."""
    piece = Piece("Carpet_m", 1186, "Pattern rug", (5, 4, 1), "rug", [11], level=3)
    piece.part("Border", [mat(patch(2.3, 1.8, 0.1, steps=1)), *hem(patch(2.3, 1.8, 0.1), 28, 0.2)], "cream", "fabric")
    middle = cloth(patch(2.14, 1.64, 0), 0.029, 0.014)
    middle.uvs = middle.points[:, [0, 2]] / 8
    return piece.part("Middle", middle, "white", "fabric", surface=FLOOR_PATTERN, texture=55, source="Mat_plain")


def sheepskin():
    """The shape of a hide, with curls all over it."""
    half = [(-0.66, 0.0), (-0.62, 0.12), (-0.66, 0.34), (-0.5, 0.44), (-0.4, 0.3), (-0.1, 0.33), (0.2, 0.31), (0.36, 0.45), (0.54, 0.42), (0.5, 0.22), (0.6, 0.12), (0.7, 0.06)]
    outline = half + [(x, -y) for x, y in half[:0:-1]]
    curls = [bow(0.13, 0.04, x, y, turn, turn + 220, 0.016, 0.039) for x, y, turn in
             ((-0.46, 0.16, 20), (-0.42, -0.17, 160), (-0.17, 0.02, 250), (0.02, 0.18, 60), (0.14, -0.14, 190), (0.38, 0.06, 300))]
    edge = [tuft(oval(0.92 * x, 0.88 * y, 0.2)) for x, y in along(outline, 23)]
    return Piece("Carpet_l", 1185, "Sheepskin", (3, 2, 1), "rug", [11], level=2).part("Fur", [cloth(outline, high=0.04), *edge, *curls], "paper", "fabric")


def petals(radius, count, wide, shape=tuft, **more):
    """Round petals around a middle."""
    half = [(0.12, -0.05), (0.5, -wide * 0.93), (0.72, -wide * 1.08), (0.88, -wide * 0.85), (0.97, -wide * 0.45)]
    outline = [(radius * x, radius * y) for x, y in half + [(1, 0)] + [(x, -y) for x, y in half[::-1]]]
    return [shape(outline, **more).turn(y=360 * i / count) for i in range(count)]


def cloud(width):
    circles = (-0.32, -0.06, 0.17), (-0.13, 0.05, 0.21), (0.12, 0.07, 0.19), (0.33, -0.05, 0.165), (0.15, -0.08, 0.18), (-0.1, -0.08, 0.18)
    return along(blob([(width * x, width * y, width * r) for x, y, r in circles], 120), 36)


def round_star(radius):
    """A star with soft tips."""
    points, outline = star(radius, 5, 0.6, -90), []
    for i in range(0, 10, 2):
        tip, before, after = np.array((points[i], points[i - 1], points[i + 1]))
        outline += [tuple(tip * size + (end - tip) * part) for end, part, size in ((before, 0.34, 1), (before, 0.13, 0.94), (after, 0.13, 0.94), (after, 0.34, 1))] + [points[i + 1]]
    return outline


def paw(x, y):
    return [tuft(oval(x + a, y + b, width, depth), 0.033, 0.018) for a, b, width, depth in
            ((0, -0.03, 0.14, 0.12), (-0.08, 0.06, 0.06, 0.08), (0, 0.1, 0.06, 0.08), (0.08, 0.06, 0.06, 0.08))]


HEART = [(x, y - 0.58) for x, y in heart(1.24, 7)]
RUGS = [
    rug("Carpet_a", 1174, "Round rug", (4, 4), [("Border", stitches(0.71, 0.97, 20), "teal"), ("Middle", cushions(0.54, 0.78, 15) + cushions(0.32, 0.57, 10), "cream"),
                                                ("Heart", stitches(0.12, 0.38, 9, y=0.018) + [tuft(oval(0, 0, 0.28), 0.022)], "coral")]),
    rug("Carpet_b", 1175, "Striped rug", (4, 3), [("Rug", [stripe(x) for x in (-0.84, -0.42, 0, 0.42, 0.84)], "cream"),
                                               ("Stripes", [stripe(x) for x in (-0.63, -0.21, 0.21, 0.63)], "sky")]),
    rug("Carpet_c", 1176, "Runner", (6, 2), [("Fringe", fringe(2.64, 0.8), "cream"),
                                             ("Rug", [mat(patch(2.66, 0.84, 0), 0.041), *(cloth(diamond(x, 0, 0.36, 0.32), 0.05, 0.011, 0.04) for x in (-0.9, 0, 0.9))], "red"),
                                             ("Diamonds", [diamond(x, 0, 0.66, 0.6) for x in (-0.9, 0, 0.9)] + [diamond(x, y, 0.2, 0.18) for x in (-0.45, 0.45) for y in (-0.2, 0.2)], "sun")], level=2),
    rug("Carpet_d", 1177, "Fringed rug", (6, 4), [("Fringe", fringe(2.64, 1.8), "cream"), ("Rug", [mat(patch(2.66, 1.86, 0), 0.041)], "denim"),
                                                  ("Frame", patch(2.4, 1.58, 0), "cream"), ("Middle", patch(2.24, 1.42, 0), "sky"),
                                                  ("Medallion", [*(petal.size(1.5, 1, 1) for petal in petals(0.48, 6, 0.36, cloth, y=0.058, high=0.02, edge=0.04)),
                                                                 *(tuft(oval(x, y, 0.34, 0.24), 0.058, 0.02) for x in (-0.88, 0.88) for y in (-0.46, 0.46))], "cream")]),
    rug("Carpet_e", 1178, "Heart rug", (3, 3), [("Border", hem(HEART, 20, 0.25), "berry"), ("Middle", [cloth(HEART, 0.01, 0.045, 0.14)], "rose")], level=3),
    rug("Carpet_f", 1179, "Star rug", (4, 4), [("Rug", [cloth(round_star(0.98), high=0.035), bow(0.15, 0.08, 0, -0.1, 180, 360, 0.01, 0.054),
                                                        *(tuft(oval(x, 0.02, 0.12, 0.17), 0.054, 0.01) for x in (-0.2, 0.2))], "sun"),
                                               ("Middle", [cloth(round_star(0.76), 0.03, 0.025, 0.1)], "lemon")], level=2),
    rug("Carpet_g", 1180, "Flower rug", (4, 4), [("Petals", petals(0.97, 8, 0.3), "lilac"), ("Heart", stitches(0.14, 0.38, 10, y=0.03) + [tuft(oval(0, 0, 0.34), 0.035)], "sun")]),
    rug("Carpet_h", 1181, "Cloud rug", (5, 3), [("Cloud", [mat(cloud(2.4), 0.05, 0.14), *(
        bow(r, r - 0.1, x, y, start, start + 150, 0.016, 0.049) for x, y, r, start in ((-0.32, 0.1, 0.34, 20), (0.33, 0.1, 0.3, 0), (0, -0.14, 0.26, 190)))], "ice")], level=2),
    rug("Carpet_i", 1182, "Rainbow mat", (4, 2), [
        ("Red", [bow(0.88, 0.66, 0, -0.42)], "coral"), ("Yellow", [bow(0.68, 0.46, 0, -0.42)], "sun"), ("Blue", [bow(0.48, 0.26, 0, -0.42)], "sky"),
        ("White", [cloth(arch(0.56, 0.29, 8, 0, -0.43), high=0.04), *(  # and a cloud at each end
            tuft(circle(width / 2, 9, side * x, y), 0.02, high) for side in (-1, 1)
            for x, y, width, high in ((0.82, -0.31, 0.34, 0.05), (0.54, -0.33, 0.3, 0.05), (0.69, -0.25, 0.42, 0.06)))], "white")], level=3),
    rug("Carpet_j", 1183, "Doormat", (2, 1), [("Mat", [mat(patch(0.94, 0.46, 0.1, steps=3), 0.035, 0.04)], "teal"),
                                              ("Border", [cloth([(x, y - 0.14) for x, y in heart(0.28, 4)], 0.033, 0.022, 0.06), *paw(-0.29, -0.03), *paw(0.29, -0.03)], "cream")]),
    rug("Carpet_k", 1184, "Checked rug", (4, 4), [(part, [
        cloth(patch(0.49, 0.49, 0, (i - 1.5) * 0.48, (j - 1.5) * 0.48, 1), edge=0.1) for i in range(4) for j in range(4) if (i + j) % 2 == odd], paint)
        for part, odd, paint in (("Rug", 0, "cream"), ("Checks", 1, "mint"))], level=2),
    sheepskin(),
    patterned_rug(),
]

# --- Ornaments ---


def small(key, number, name, high=1, tags=(13,), **more):
    return Piece(key, number, name, (1, 1, high), "small", list(tags), **more)


def pleated(shape, count, deep=0.1):
    """Folds something round, which has two sides a fold, into plump ribs with shade between them."""
    points, normals = shape.points.copy(), shape.normals.copy()
    for i, (x, _, z) in enumerate(shape.points):
        if math.sin(count * math.atan2(x, z)) < 0:
            points[i] *= 1 - deep, 1, 1 - deep
            normals[i] += 0, -0.7 * (normals[i][1] < 0.7), 0
    return Shape(points, normals, shape.triangles)


def vase(key, number, name, shape, paint, top=0, blossom=None, dried="cream", **more):
    """`top` is the height of its mouth, from which dried blossoms rise."""
    piece = small(key, number, name, 2, **more).part("Vase", shape, paint, "stone")
    if blossom:
        stalks = [(-0.1, 0.17, 0.03), (0.0, 0.22, 0.0), (0.1, 0.15, 0.05), (0.03, 0.12, -0.1)]
        piece.part("Stalks", [grown([(0, top - 0.04, 0), (x, top + y, z)], 0.01, 3, tip=False) for x, y, z in stalks], "tan", "green")
        piece.part("Blossoms", [blossom.at(x, top + y - 0.03, z) for x, y, z in stalks], dried, "green")
    return piece


def land(*outline):
    """A continent on the globe: it follows the ball, whose radius is 0.165. Its outline tells (east, north) in degrees."""
    middle, count = np.mean(outline, axis=0), len(outline)
    on_ball = lambda east, north: np.array((math.cos(north) * math.sin(east), math.sin(north), math.cos(north) * math.cos(east)))
    points, normals = [], []
    for part, radius, slope in ((1, 0.163, 0.95), (0.86, 0.177, 0.3), (0.45, 0.178, 0)):
        for place in np.radians(middle + part * (np.array(outline) - middle)):
            points.append(radius * on_ball(*place))
            normals.append(on_ball(*place) - slope * on_ball(*np.radians(middle)))
    sides = [(ring + i, ring + (i + 1) % count) for ring in (0, count) for i in range(count)]
    triangles = [triangle for a, b in sides for triangle in ((a, b, b + count), (a, b + count, a + count))]
    triangles += [(2 * count, 2 * count + i, 2 * count + i + 1) for i in range(1, count - 1)]
    return Shape(points, normals, triangles)


def globe():
    piece = small("Globe_a", 1190, "Globe", 2, level=2)
    piece.part("Stand", [turned([(0.13, 0), (0.12, 0.03), (0, 0.063)], 12), post(0, 0, 0.1, 0.013, end=0.035), bar([(0.195 * math.sin(math.radians(a)), 0.3 - 0.195 * math.cos(math.radians(a)), 0) for a in range(-20, 189, 26)], 0.017, 4)], "gold", "metal")
    piece.part("Sea", ball(0.165, 14, 8).at(0, 0.135, 0), "sky", "plastic")
    lands = [land((-135, 62), (-100, 70), (-62, 58), (-60, 46), (-82, 28), (-95, 14), (-112, 26), (-125, 42)), land((-80, 6), (-60, 10), (-36, -6), (-42, -22), (-62, -44), (-70, -54), (-75, -20)),
             land((-16, 14), (-8, 33), (30, 31), (48, 11), (38, -14), (24, -34), (13, -20), (8, 4)), land((-8, 40), (-4, 56), (24, 70), (70, 70), (76, 42), (56, 24), (36, 36)),
             land((68, 70), (130, 70), (146, 56), (120, 34), (108, 14), (92, 22), (78, 10), (66, 26)), land((114, -22), (134, -12), (146, -16), (152, -30), (138, -38), (116, -34))]
    return piece.part("Land", join(*lands).turn(y=20).at(0, 0.3, 0), "leaf", "plastic")


def clock():
    """Its hood is round like a loaf, with a knob on top; mouldings part it from the waist and the foot."""
    piece = Piece("Clock_a", 1191, "Grandfather clock", (1, 1, 7), "floor", [13], level=3)
    foot, waist = box(0.4, 0.32, 0.34, 0.02, skip="-y +y").at(0, 0.08, -0.03), box(0.32, 0.82, 0.28, 0.02, skip="-y +y").at(0, 0.46, -0.04)
    mouldings = [box(0.48, high, 0.42, 0.02, skip="-y").at(0, y, -0.03) for y, high in ((0, 0.09), (0.39, 0.07), (1.26, 0.07))]
    hood = board([(-0.21, 0), (0.21, 0), (0.21, 0.36)] + circle(0.21, 8, 0, 0.4, 0, 180) + [(-0.21, 0.36)], 0.34, 0.025).at(0, 1.32, -0.03)
    panels = [panel(0.2, 0.6).turn(y=side * 90).at(side * 0.16, 0.57, -0.04) for side in (-1, 1)] + [panel(0.28, 0.2).at(0, 0.14, 0.14)]
    piece.part("Case", [foot, waist, hood, *mouldings, *panels, above(0.01, ring(0.175, 0.05, 14, 4, 0.06)).turn(x=90).at(0, 1.7, 0.125), ball(0.05, 7, 4).at(0, 1.93, -0.03)], "walnut")
    piece.part("Face", [turned([(0.17, 0), (0, 0.002)], 16).turn(x=90).at(0, 1.7, 0.15), raised(arch(0.2, 0.68, 6), 0.018, 0.006).at(0, 0.52, 0.1)], "cream", "stone")
    hands = [rod(0.028, 0.1, 0.01, skip="-z").at(0, 1.7, 0.155), rod(0.022, 0.13, 0.01, skip="-z").turn(z=-110).at(0, 1.7, 0.155),
             *(rod(0.018, 0.03, 0.008, skip="-z").at(0, 0.105, 0).turn(z=turn).at(0, 1.7, 0.153) for turn in (0, 90, 180, 270))]
    pendulum = [rod(0.024, 0.4, 0.01).at(0, 0.7, 0.125), cylinder(0.07, 0.02, 14, 0).turn(x=90).at(0, 0.66, 0.12)]
    return piece.part("Hands", hands + pendulum, "gold", "metal")


def screen():
    """Four leaves with round tops. The paper faces down a little, to be darker than a frame of its colour."""
    piece = Piece("Biombo_a", 1192, "Folding screen", (4, 1, 6), "floor", [14, 9])
    frames, panels = [], []
    for i in range(4):
        place = lambda shape: shape.turn(y=28 * (-1) ** i).at((i - 1.5) * 0.46, 0, 0)
        top = grown([(x, 1.48 + 0.22 * math.cos(x * 7), 0) for x in (-0.2, -0.1, 0, 0.1, 0.2)], 0.035, 4, tip=False)
        frames.append(place(join(rod(0.055, 1.56, 0.055, skip="-y").copies((-0.215, 0, 0), (0.215, 0, 0)), top,
                                 rod(0.39, 0.06, 0.045, skip="-x +x").copies((0, 0.1, 0), (0, 0.56, 0)), board(diamond(0, 0.36, 0.2, 0.26), 0.045, 0.012))))
        paper = flat([(-0.2, 0.14), (0.2, 0.14), (0.2, 1.5), (0.1, 1.65), (0, 1.7), (-0.1, 1.65), (-0.2, 1.5)], up=-0.12).at(0, 0, 0.005)
        panels.append(place(join(paper, paper.turn(y=180))))
    return piece.part("Frame", frames, "walnut").part("Paper", panels, "blush", "fabric")


def fireplace():
    """A stone arch with a keystone, between two pillars."""
    piece = Piece("Fireplace_a", 1193, "Fireplace", (3, 1, 4), "table", [14, 9])
    gate = circle(0.38, 8, 0, 0.46, 0, 180)
    front = board([(0.38, 0.04), (0.66, 0.04), (0.66, 1.06), (-0.66, 1.06), (-0.66, 0.04), (-0.38, 0.04)] + gate[::-1], 0.34, 0.02, back=False).at(0, 0, -0.03)
    stone = lambda turn, long: raised([(-0.076, 0.365), (0.076, 0.365), (0.1, 0.365 + long), (-0.1, 0.365 + long)], 0.045, 0.016).turn(z=turn).at(0, 0.46, 0.14)
    pillar = join(box(0.2, 0.82, 0.08, 0.025, skip="-z -y +y").at(0, 0.14, 0.17), box(0.26, 0.12, 0.14, 0.025, skip="-z -y").at(0, 0.05, 0.17), box(0.26, 0.1, 0.14, 0.03, skip="-z").at(0, 0.95, 0.17))
    piece.part("Mantel", [box(1.48, 0.12, 0.48, 0.035).at(0, 1.08, 0), box(1.48, 0.07, 0.48, 0.02, skip="-y"), front, pillar.copies((-0.56, 0, -0.02), (0.56, 0, -0.02)), rod(1.32, 1.02, 0.02, skip="+y -y").at(0, 0.05, -0.19),
                          stone(0, 0.2), *(stone(turn, 0.13) for turn in (-75, -50, -25, 25, 50, 75))], "cream", "stone")
    piece.part("Hearth", rod(0.8, 0.84, 0.03, skip="-z").at(0, 0.05, -0.165), "coal", "stone")
    logs = [bar([(-a, y, z), (a, y, z + tilt)], 0.065, 7) for a, y, z, tilt in ((0.25, 0.18, -0.06, 0), (0.25, 0.18, 0.09, 0), (0.22, 0.28, -0.02, 0.08))]
    piece.part("Logs", logs, "walnut")
    piece.part("Fire", [flame(h).at(x, 0.2, z) for x, z, h in ((-0.15, 0.04, 0.32), (0, 0.06, 0.46), (0.15, 0.04, 0.34), (0.05, -0.05, 0.4))], "orange", "light")
    return piece.switch("Fire")


def aquarium():
    """Open at the top; a castle of sand stands on its ground."""
    piece = Piece("Aquarium_a", 1194, "Aquarium", (2, 1, 2), "small", [13, 9], level=3)
    rim = join(box(0.94, 0.05, 0.045, 0.014, skip="-y").copies((0, 0, -0.2), (0, 0, 0.2)), box(0.045, 0.05, 0.384, 0.014, skip="-y -z +z").copies((-0.447, 0, 0), (0.447, 0, 0)))
    piece.part("Frame", [box(0.94, 0.07, 0.45, 0.02, skip="-y"), rim.at(0, 0.51, 0), rod(0.03, 0.46, 0.03, skip="-y +y").copies(*((x, 0.06, z) for x in (-0.44, 0.44) for z in (-0.195, 0.195)))], "ink", "metal")
    tower = lambda radius, high: join(post(0, 0, high, radius, sides=7), turned([(radius * 1.35, high), (0, high + radius * 2)], 7))
    piece.part("Sand", [rod(0.86, 0.06, 0.38, skip="-y").at(0, 0.06, 0), tower(0.045, 0.14).at(-0.06, 0.11, -0.08), tower(0.035, 0.08).at(0.04, 0.11, -0.04)], "straw", "stone")
    tail = flat([(0.15, 0.07), (0.17, 0.15), (0.06, 0.07), (0.17, -0.01)])
    fish = join(ball(0.07, 10, 5).size(1.4, 1, 0.65), tail, tail.size(1, 1, -1))
    piece.part("Fish", [fish.copies((-0.24, 0.28, 0.08), (0.18, 0.17, 0.1)), fish.turn(y=180).at(0.14, 0.34, -0.07)], "orange", "plastic")
    weed = lambda x, z, h: grown(curve([(x, 0.08, z), (x + 0.04, 0.08 + h * 0.4, z), (x - 0.03, 0.08 + h * 0.7, z), (x + 0.02, 0.08 + h, z)], 1), 0.026, 4, end=0.01)
    piece.part("Weed", [weed(-0.36, -0.1, 0.36), weed(-0.28, -0.04, 0.22), weed(0.36, -0.09, 0.32)], "leaf", "green")
    return piece.part("Water", [inside(rod(0.86, 0.42, 0.38)).at(0, 0.08, 0), gleam(rectangle(0.86, 0.42, 0)).at(0, 0.08, -0.187)], "sky", "glass")


def fountain():
    """Its jets rise and fall when it is switched on."""
    piece = Piece("Fountain_a", 1195, "Fountain", (3, 3, 5), "floor", [14], level=9, price=300)
    piece.part("Basin", [turned([(0.68, 0), (0.72, 0.24), (0.62, 0.24), (0.6, 0.12)], 16, 0.02), turned([(0.16, 0.1), (0.08, 0.25), (0.1, 0.62)]), turned([(0.1, 0.6), (0.36, 0.72), (0.33, 0.73), (0.18, 0.698)], 12, 0),
                         turned([(0.05, 0.64), (0.05, 0.92), (0.17, 1.0), (0, 0.97)], 10, 0)], "stone", "stone")
    piece.part("Water", [turned([(0.62, 0.18), (0, 0.19)], 18), turned([(0.33, 0.705), (0, 0.715)], 14)], "sky", "light")
    jet = grown([(0, 0.98, 0.02), (0, 1.13, 0.07), (0, 1.13, 0.14), (0, 1.0, 0.2), (0, 0.71, 0.25)], 0.014, 3, end=0.034, tip=False)
    fall = grown([(0, 0.72, 0.33), (0, 0.7, 0.41), (0, 0.55, 0.47), (0, 0.18, 0.52)], 0.02, 3, end=0.05, tip=False)
    splash = ball(0.085, 7, 2, 0.035, lower=False).at(0, 0.19, 0.52)
    piece.part("Jets", [jet.around(5), join(fall, splash).around(6, 30)], "ice", "glass", pivot=(0, 0.72, 0))
    return piece.moves({"loop": True, ("Jets", "scale"): "0: 1 1 1, 0.7: 0.97 0.9 0.97, 1.4: 1 1 1"}, {("Jets", "scale"): "0: 1 1 1, 0.5: 0.02 0.02 0.02"}, sounds=("FOUNTAIN_ON", "FOUNTAIN_OFF"))


def easel():
    piece = Piece("Easel_a", 1196, "Easel", (2, 1, 6), "floor", [14, 9], level=2)
    piece.part("Easel", [bar([(0, 1.68, -0.1), (0, 0.02, -0.21)], 0.03, 5), bar([(0.06, 1.7, -0.06), (0.34, 0.02, 0.1)], 0.03, 5).mirrored(),
                         box(0.72, 0.05, 0.13, 0.014).at(0, 0.62, 0.11)], "oak")
    canvas = lambda shape: shape.turn(x=-8).at(0, 0.67, 0.13)
    piece.part("Canvas", [canvas(box(0.72, 0.62, 0.035, 0.01)), canvas(rod(0.66, 0.05, 0.02, skip="+z").copies((0, 0.04, -0.026), (0, 0.53, -0.026)))], "paper", "fabric")
    piece.part("Hills", canvas(raised([(-0.32, 0.04), (0.32, 0.04), (0.32, 0.2), (0.15, 0.3), (0, 0.22), (-0.16, 0.33), (-0.32, 0.22)], 0.01, 0.01).at(0, 0, 0.017)), "leaf", "fabric")
    piece.part("Sun", canvas(raised(circle(0.08, 12, 0.12, 0.45), 0.01, 0.01).at(0, 0, 0.017)), "sun", "fabric")
    return piece.sticker(canvas(sheet(0.5, 0.5, 0, 0.06, 0.034)))


def standing_mirror():
    """An oval that swings between two posts."""
    piece = Piece("Mirror_a", 1197, "Standing mirror", (1, 1, 6), "floor", [14, 9], level=4)
    egg = lambda width, height: [(x * width / 2, y * height / 2) for x, y in circle(1, 16)]
    tilt = lambda shape: shape.turn(x=-7).at(0, 0.98, 0)
    hoop = board(egg(0.4, 1.44), 0.06, 0.04)
    hoop = hoop.only(hoop.normals[hoop.triangles, 2].min(axis=1) < 0.99)  # the mirror covers its front
    leg = join(post(0, 0, 1.0, 0.022), ball(0.036, 6, 3).at(0, 0.96, 0), bar([(0, 0.03, -0.2), (0, 0.09, 0), (0, 0.03, 0.2)], 0.028, 5)).at(0.215, 0, 0).mirrored()
    piece.part("Frame", [tilt(hoop), tilt(raised(egg(0.26, 1.2)[::2], 0.025, 0.012).turn(y=180).at(0, 0, -0.03)), leg, rod(0.42, 0.045, 0.03, skip="-x +x").at(0, 0.14, 0), tilt(ball(0.04, 6, 4).at(0, 0.7, 0))], "gold", "metal")
    return piece.part("Mirror", tilt(join(flat(egg(0.33, 1.37), up=-0.3), gleam(egg(0.32, 1.34)).at(0, 0, 0.004)).at(0, 0, 0.03)), "ice", "glass", source="Mat_plain")


def statue():
    piece = Piece("Statue_a", 1198, "Cat statue", (1, 1, 5), "floor", [14], level=3)
    piece.part("Plinth", [box(0.46, 0.1, 0.46, 0.025, skip="-y"), box(0.34, 0.4, 0.34, 0.02, skip="-y +y").at(0, 0.09, 0), box(0.46, 0.09, 0.46, 0.03).at(0, 0.48, 0), panel(0.24, 0.28).at(0, 0.15, 0.17).around(4)], "stone", "stone")
    ear = turned([(0.07, 0), (0.045, 0.07), (0, 0.13)], 6).turn(z=-18).at(0.09, 0.55, 0.03)
    # Its eyes and nose are hollows: they face down, so little light gets there.
    face = [flat(oval(0, 0, 0.045, 0.07), up=-4).turn(y=24).at(0.07, 0.475, 0.202).mirrored(), flat([(0, -0.014), (0.022, 0.012), (-0.022, 0.012)], up=-4).at(0, 0.435, 0.226)]
    cat = [turned([(0.15, 0), (0.175, 0.07), (0.15, 0.2), (0.09, 0.33), (0, 0.4)], 10), above(0.02, ball(0.165, 14, 7, 0.29)).at(0, 0.32, 0.05), ear.mirrored(), ball(0.05, 7, 4, 0.07).at(0, 0.385, 0.18), *face,
           grown([(0.05, 0.24, 0.07), (0.055, 0.03, 0.16)], 0.04, 6).mirrored(), bar(curve([(0.08, 0.04, -0.14), (0.19, 0.05, -0.08), (0.2, 0.06, 0.05), (0.13, 0.05, 0.16)], 2), 0.035, 5)]
    return piece.part("Cat", join(*cat).at(0, 0.57, -0.02), "white", "stone")


def trophy():
    piece = small("Trophy_a", 1199, "Trophy", 2, level=3)
    piece.part("Foot", [box(0.24, 0.05, 0.24, 0.014, skip="-y"), box(0.19, 0.08, 0.19, 0.014, skip="-y").at(0, 0.05, 0)], "walnut")
    return piece.part("Cup", [turned([(0.08, 0.13), (0.022, 0.18), (0.024, 0.22), (0.1, 0.29), (0.14, 0.45), (0.13, 0.45), (0.08, 0.32), (0, 0.3)], 12, 0),
                              board(star(0.062, 5, 0.5), 0.04, 0.014, back=False).turn(x=14).at(0, 0.375, 0.125), rod(0.11, 0.04, 0.01, skip="-z").at(0, 0.07, 0.097),
                              grown(curve([(0.143, 0.42, 0), (0.215, 0.41, 0), (0.2, 0.32, 0), (0.115, 0.295, 0)], 2), 0.018, 5, tip=False).mirrored()], "sun", "metal")


def snow_globe():
    """A house and a fir under snow."""
    piece = small("Globe_b", 1200, "Snow globe", 2, level=2)
    piece.part("Base", turned([(0.17, 0), (0.165, 0.045), (0.13, 0.09)], 14), "red")
    roof = board([(-0.075, 0), (0, 0.065), (0.075, 0), (0.075, 0.025), (0, 0.095), (-0.075, 0.025)], 0.12, 0.006).at(-0.035, 0.195, 0)
    fir = join(turned([(0.05, 0), (0, 0.09)], 7), turned([(0.04, 0.05), (0, 0.12)], 7)).at(0.075, 0.13, 0.03)
    piece.part("Snow", [ball(0.135, 14, 4, 0.05, lower=False).at(0, 0.09, 0), roof, fir, *(ball(0.014, 5, 3).at(x, y, z) for x, y, z in ((0.08, 0.29, 0), (-0.09, 0.3, 0.04), (0, 0.35, 0.02)))], "white", "stone")
    piece.part("House", [rod(0.11, 0.1, 0.09, skip="-y +y").at(-0.035, 0.12, 0), board([(-0.055, 0), (0.055, 0), (0, 0.05)], 0.09, 0.004).at(-0.035, 0.213, 0)], "coral")
    return piece.part("Glass", [inside(above(0.01, ball(0.165, 14, 7))).at(0, 0.075, 0), glint(0.165, 0.24)], "ice", "glass")


def book_pile():
    piece = small("Books_a", 1201, "Pile of books", 1)

    def book(width, height, depth):
        """Two covers and a round back, with pages that are lighter than both."""
        pages = rod(width - 0.03, height - 0.032, depth - 0.03, skip="-y +y").at(0, 0.016, -0.01)
        pages = Shape(pages.points, pages.normals * 0.2 + (0, 1, 0), pages.triangles)
        back = bar([(-width / 2 + 0.004, height / 2, depth / 2), (width / 2 - 0.004, height / 2, depth / 2)], height / 2 + 0.003, 6, flat=0.55)
        return join(pages, back, rod(width, 0.016, depth, skip="-y"), rod(width, 0.016, depth).at(0, height - 0.016, 0))

    piece.part("Large book", book(0.36, 0.09, 0.27).turn(y=6), "teal", "fabric")
    piece.part("Book", book(0.31, 0.08, 0.23).turn(y=-98).at(0, 0.09, 0), "coral", "fabric")
    return piece.part("Small book", join(book(0.27, 0.07, 0.2), mat([(x, y - 0.05) for x, y in heart(0.11, 4)], 0.016, 0.02).at(0, 0.069, 0)).turn(y=16).at(0.01, 0.17, 0), "sun", "fabric")


def balloons():
    """A heart above two round ones."""
    piece = Piece("Balloons_a", 1202, "Balloons", (1, 1, 6), "floor", [14], level=2)
    string = lambda *end: grown([(0, 0.1, 0), end], 0.008, 3, tip=False)
    piece.part("Weight", [board(heart(0.2, 3), 0.1, 0.03), string(0, 1.41, -0.035), string(-0.1, 0.98, 0.07), string(0.1, 0.86, 0.07)], "gold", "metal")
    one = join(turned([(0.03, 0), (0.012, 0.03)], 6), turned([(0.014, 0.025), (0.07, 0.08), (0.125, 0.17), (0.135, 0.25), (0.09, 0.35), (0, 0.385)], 10))
    return piece.part("Red", board(heart(0.4), 0.17, 0.07).at(0, 1.36, -0.04), "coral", "plastic").part("Yellow", one.at(-0.11, 0.96, 0.08), "sun", "plastic").part("Blue", one.at(0.11, 0.84, 0.07), "sky", "plastic")


def umbrella_stand():
    piece = Piece("Umbrellas_a", 1203, "Umbrella stand", (1, 1, 3), "floor", [14, 9])
    piece.part("Stand", [pleated(turned([(0.15, 0), (0.19, 0.4)], 20), 10, 0.08), turned([(0.17, 0.4), (0.13, 0.1)], 14), above(0.01, ring(0.18, 0.045, 14, 4, 0.05)).at(0, 0.385, 0)], "tan", "wood")
    umbrella = lambda x, tilt: join(pleated(turned([(0.03, 0.1), (0.075, 0.5), (0.05, 0.56), (0.02, 0.64)], 12), 6, 0.35),
                                    grown(curve([(0, 0.6, 0), (0, 0.74, 0), (0.05, 0.81, 0), (0.1, 0.74, 0)], 2), 0.02, 5)).turn(z=tilt).at(x, 0, 0)
    return piece.part("Umbrella", umbrella(-0.06, 7), "red", "fabric").part("Other umbrella", umbrella(0.07, -5).at(0, 0, -0.05), "sky", "fabric")


def coat_rack():
    piece = Piece("Coats_a", 1204, "Coat stand", (1, 1, 6), "floor", [9])
    hook = grown([(0, 1.45, 0.02), (0, 1.48, 0.12), (0, 1.58, 0.15)], 0.02, 4)
    piece.part("Stand", [post(0, 0, 1.62, 0.028), grown([(0, 0.22, 0.02), (0, 0.02, 0.2)], 0.024, 5).around(4), hook.around(4), ball(0.045, 7, 4).at(0, 1.61, 0)], "oak")
    folds = turned([(0.14, 0), (0.1, 0.5), (0.085, 0.58), (0.03, 0.66)], 16, 0.002)
    for i, (x, y, z) in enumerate(folds.points):
        deep = 1 + 0.14 * (1 - y / 0.66) * (-1) ** round(math.atan2(z, x) / math.pi * 8)
        folds.points[i] = x * deep * 1.15, y, z * deep * 0.72
    sleeve = bar([(0.09, 0.58, 0), (0.145, 0.4, 0.01), (0.15, 0.14, 0.03)], 0.042, 5, 0.045)
    coat = [folds, sleeve.mirrored(), above(0.01, ring(0.05, 0.04, 8, 4, 0.06)).at(0, 0.61, 0)]
    piece.part("Coat", join(*coat).turn(y=-40).at(-0.05, 0.8, 0.05), "sun", "fabric")
    return piece.part("Hat", turned([(0.14, 0), (0.14, 0.015), (0.075, 0.025), (0.07, 0.1), (0, 0.11)], 12, 0).turn(z=-20).at(0.1, 1.56, 0.03), "coral", "fabric")


def photo():
    piece = small("Photo_a", 1205, "Photo", 1)
    lean = lambda shape: shape.turn(x=-14).at(0, 0.005, 0.02)
    frame = [grown([(x, y, 0), (a, b, 0)], 0.026, 6, tip=False) for (x, y), (a, b) in (((-0.11, 0.03), (0.11, 0.03)), ((-0.11, 0.25), (0.11, 0.25)), ((-0.11, 0.03), (-0.11, 0.25)), ((0.11, 0.03), (0.11, 0.25)))]
    piece.part("Frame", [lean(join(*frame, rod(0.22, 0.22, 0.02).at(0, 0.03, -0.01), ball(0.034, 6, 3).copies(*((x, y - 0.034, 0) for x in (-0.11, 0.11) for y in (0.03, 0.25))))), rod(0.04, 0.2, 0.014).turn(x=24).at(0, 0, -0.1)], "gold", "metal")
    return piece.part("Picture", lean(rod(0.2, 0.2, 0.008, skip="-z").at(0, 0.04, 0.004)), "sky", "fabric").part("Heart", lean(raised(heart(0.13), 0.026, 0.02).at(0, 0.075, 0.009)), "coral", "fabric")


PIECES = RUGS + [
    vase("Vase_a", 1187, "Vase", [turned([(0.07, 0), (0.127, 0.07), (0.135, 0.13), (0.11, 0.19), (0.05, 0.25), (0.07, 0.3), (0, 0.25)], 14, 0),
                                  grown(curve([(0.05, 0.275, 0), (0.13, 0.29, 0), (0.16, 0.235, 0), (0.115, 0.17, 0)], 2), 0.017, 4, tip=False).mirrored()], "sky", 0.3, ball(0.045, 6, 4, 0.085), level=4),
    vase("Vase_b", 1188, "Round vase", pleated(turned([(0.08, 0), (0.14, 0.035), (0.165, 0.1), (0.14, 0.165), (0.05, 0.225), (0.07, 0.26), (0, 0.225)], 16, 0.016), 8, 0.13), "coral", 0.255,
         turned([(0.02, 0), (0.042, 0.04), (0.036, 0.09), (0, 0.15)], 5), "straw"),
    vase("Vase_c", 1189, "Tall vase", turned([(0.1, 0), (0.145, 0.04), (0.16, 0.09), (0.15, 0.145), (0.09, 0.205), (0.12, 0.25), (0.126, 0.3), (0.103, 0.36), (0.056, 0.42), (0.05, 0.48), (0.09, 0.56), (0.07, 0.56), (0, 0.48)], 14, 0), "teal", level=2),
    globe(), clock(), screen(), fireplace(), aquarium(), fountain(), easel(), standing_mirror(), statue(), trophy(), snow_globe(),
    book_pile(), balloons(), umbrella_stand(), coat_rack(), photo(),
]
