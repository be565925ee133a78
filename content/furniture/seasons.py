"""Halloween, Christmas, Valentine's Day and Easter."""

import math

import numpy as np

from building import fence
from decor import rug
from fittings import books, button, feet, flame, glint, inked
from lamps import inside
from piece import LAYER, Piece, SEAT
from seats import armchair
from shapes import (Shape, arch, ball, bar, blob, board, box, circle, curve, cushion, cylinder, domed, flat, gem, grown,
                    heart, join, outside, post, rectangle, ring, rod, star, turned, wrapped)
from walls import window

HALLOWEEN, CHRISTMAS, VALENTINE, EASTER = 41, 42, 43, 44


def seasonal(season, key, number, name, size, stands="floor", tags=(), **more):
    return Piece(key, number, name, size, stands, [*tags, season], season=season, **{"level": 2, **more})


def spooky(*rest, **more):
    return seasonal(HALLOWEEN, *rest, **more)


def festive(*rest, **more):
    return seasonal(CHRISTMAS, *rest, **more)


# --- Halloween ---


def lobed(line, lobes, each=3, hem=0.0):
    """A turned shape with plump lobes. `line` has (radius, height, depth of the grooves), from the bottom up; `hem` lifts
    the grooves' lower ends."""
    radius, height, depth = np.array(line, float).T
    rise, grow = np.gradient(height), np.gradient(radius)
    points, normals, triangles = [], [], []
    sides = lobes * each
    for k in range(len(line)):
        slope = math.hypot(rise[k], grow[k])
        for i in range(sides):
            angle, phase = 2 * math.pi * i / sides, 2 * math.pi * i / each
            groove = (1 + math.cos(phase)) / 2
            out, side = np.array([math.sin(angle), 0, math.cos(angle)]), np.array([math.cos(angle), 0, -math.sin(angle)])
            points.append(out * radius[k] * (1 - depth[k] * groove) + (0, height[k] + hem * groove * (k == 0), 0))
            # Grooves also face down a little: that shades them in every colour.
            normals.append(out * rise[k] / slope - side * 3.5 * depth[k] * math.sin(phase) - (0, grow[k] / slope + 4 * depth[k] * groove, 0))
            if k:
                a, b = (k - 1) * sides + i, (k - 1) * sides + (i + 1) % sides
                triangles += [(a, b, b + sides), (a, b + sides, a + sides)]
    return Shape(points, normals, triangles)


def rim(outline, profile):
    """A strip along an outline; `profile` leads over it from outside, as (distance from the outline, z)."""
    outline = [np.array(point, float) for point in outline]
    if sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(outline, outline[1:] + outline[:1])) < 0:
        outline.reverse()
    ways = [b - a for a, b in zip(outline, outline[1:] + outline[:1])]
    sides = [np.array([y, -x]) / math.hypot(x, y) for x, y in ways]
    corners = [a + b for a, b in zip(sides[-1:] + sides, sides)]
    points, normals, triangles = [], [], []
    for (far, low), (near, high) in zip(profile, profile[1:]):
        for i, side in enumerate(sides):
            for k, d, z in ((i, far, low), (i + 1, far, low), (i + 1, near, high), (i, near, high)):
                corner = corners[k % len(corners)]
                round_ = corner @ corner > 3.4
                points.append((*(outline[k % len(outline)] + corner * d / max(corner @ corner / 2, 0.35)), z))
                normals.append((*((corner / 2 if round_ else side) * (high - low)), far - near))
            n = len(points)
            triangles += [(n - 4, n - 3, n - 2), (n - 4, n - 2, n - 1)]
    return Shape(points, normals, triangles)


def carved(outlines, radius, looks, lip, thick=False):
    """Holes in something round, and the lips of its thick skin around them. Without these lips the holes must be `thick`."""
    holes = [board(outline, 3 * lip, 0, back=False).at(0, 0, -0.8 * lip) if thick else flat(outline).at(0, 0, 0.7 * lip) for outline in outlines]
    lips = [rim(outline, [(lip, -2.5 * lip), (0.6 * lip, 1.2 * lip), (0, 0.7 * lip)]) for outline in outlines]
    return [join(*(wrapped(shape, radius, looks) for shape in shapes)) for shapes in (holes, lips)]


PUMPKIN = [(0.66, 0), (0.94, 0.18), (1, 0.44), (0.9, 0.72), (0.62, 0.92), (0.3, 0.97), (0, 0.86)]


def pumpkin_shape(radius, height):
    return lobed([(r * radius, y * height, 0.13) for r, y in PUMPKIN], 9)


def stalk(height, size):
    return grown(curve([(0, height * 0.86, 0), (0.005, height + size * 0.4, 0), (size * 0.55, height + size, size * 0.1)], 2), size * 0.5, 5, size * 0.26)


def carved_face(radius, height, friendly=False, looks=-40, line=PUMPKIN, thick=False):
    """Shining holes in a round front, turned a little towards the room, and their lips."""
    heights, radii = [y * height for _, y in line[:5]], [r * radius for r, _ in line[:5]]
    eye = [(-0.2, 0), (0.2, -0.04), (0.03, 0.34)]
    mouth = [(-0.13, 0), (0.13, 0), (0.26, 0.13), (0.42, 0.03), (0.66, 0.2), (0.44, -0.15), (0.16, -0.28), (-0.16, -0.28), (-0.44, -0.15), (-0.66, 0.2), (-0.42, 0.03), (-0.26, 0.13)]
    if friendly:
        eye = [(x / radius, 1.35 * y / radius + 0.19) for x, y in circle(0.13 * radius, 8)]
        mouth = [(-0.1, -0.1), (0.1, -0.1), (0.1, 0.01), (0.22, 0.03), (0.54, 0.2), (0.36, -0.14), (0, -0.28), (-0.36, -0.14), (-0.54, 0.2), (-0.22, 0.03), (-0.1, 0.01)]
    hole = lambda points, x, y, way=1: [(radius * (a * way + x), b * radius + y * height) for a, b in points]
    apart = 0.34 if friendly else 0.4
    return carved([hole(eye, -apart, 0.55), hole(eye, apart, 0.55, -1), hole(mouth, 0, 0.4 if friendly else 0.32)], lambda y: np.interp(y, heights, radii), looks, 0.055 * radius, thick)


def face(radius, height, friendly=False, looks=-40):
    return carved_face(radius, height, friendly, looks, thick=True)[0]


def pumpkin(key, number, name, big=False, paint="orange", **more):
    size = (2, 2, 3) if big else (1, 1, 2)
    piece = spooky(key, number, name, size, "floor" if big else "small", tags=[12, 13], **more)
    radius, height = (0.46, 0.68) if big else (0.225, 0.35)
    holes, lips = carved_face(radius, height, not big)
    piece.part("Pumpkin", [pumpkin_shape(radius, height), lips], paint, "green")
    piece.part("Stalk", stalk(height, 0.19 if big else 0.11), "forest", "green")
    return piece.part("Face", holes, "sun", "light").switch("Face")


def skull(size=1.0):
    """Its bone, and its holes."""
    line = [(0.087, 0), (0.092, 0.065), (0.112, 0.095), (0.131, 0.165), (0.11, 0.215), (0.06, 0.247), (0, 0.255)]
    radii, heights = zip(*line[:-1])
    eyes = [[(side * (0.052 + x), 0.13 + 0.9 * y + 0.2 * x) for x, y in circle(0.039, 8)] for side in (-1, 1)]
    holes, lips = carved([*eyes, [(-0.018, 0.064), (0.018, 0.064), (0, 0.098)]], lambda y: np.interp(y, heights, radii), 0, 0.011)
    gaps = rod(0.012, 0.04, 0.012, skip="-y -z").copies(*((x, 0.006, 0.088 - 5 * x * x) for x in (-0.036, 0, 0.036)))
    head = turned(line, 12)
    head.points[:, 2] *= np.where((head.points[:, 1] < 0.1) & (head.points[:, 2] < 0), 0.55, 1)  # the jaw is in front
    return [shape.size(size).turn(y=-40) for shape in (join(head, lips), inked(holes, gaps))]


def skull_candle():
    piece = spooky("Halloween_candle", 1355, "Skull candle", (1, 1, 1), "small", tags=[12])
    bone, holes = skull(0.78)
    piece.part("Skull", bone, "cream", "stone").part("Eyes", holes, "ink", "stone")
    piece.part("Wax", lobed([(0.096, 0.135, 0.25), (0.08, 0.18, 0.12), (0.045, 0.2, 0), (0.042, 0.217, 0), (0, 0.212, 0)], 5, 3, 0.03), "grape")
    return piece.part("Flame", flame(0.085).at(0, 0.213, 0), "sun", "light").switch("Flame")


def ghost():
    piece = spooky("Halloween_ghost", 1349, "Little ghost", (1, 1, 4), tags=[12, 14], level=3)
    sheet_ = lobed([(0.24, 0.09, 0.24), (0.165, 0.37, 0.12), (0.195, 0.61, 0), (0.18, 0.78, 0), (0.105, 0.9, 0), (0, 0.935, 0)], 6, 4, 0.09)
    arm = grown([(0.08, 0.36, 0.02), (0.17, 0.4, 0.07), (0.19, 0.52, 0.1)], 0.055, 6, 0.036)
    piece.part("Ghost", [sheet_, arm.mirrored().turn(y=-30)], "paper", "light")
    return piece.part("Face", inked(dot(0.046, 1).size(1, 1.5, 1).copies((-0.075, 0.66, 0.165), (0.075, 0.66, 0.165)), dot(0.042, 1).size(1, 1.2, 1).at(0, 0.51, 0.165)).turn(y=-30), "ink", "fabric").part(
        "Cloud", [ball(r, 7, 5, 1.5 * r).at(x, 0, z) for x, z, r in ((-0.13, 0.1, 0.115), (0.11, 0.13, 0.1), (0.13, -0.09, 0.115), (-0.1, -0.13, 0.1))], "lilac", "fabric").switch("Ghost")


def grave(key, number, name, shape, **more):
    piece = spooky(key, number, name, (1, 1, 4), tags=[14], **more)
    lean = lambda part: part.turn(x=-4, z=3).at(0, 0.08, -0.1)
    edge = rim(shape, [(-0.024, 0.07), (-0.032, 0.092), (-0.052, 0.092), (-0.06, 0.07)])
    piece.part("Stone", [lean(join(board(shape, 0.15, 0.025), edge)), box(0.48, 0.12, 0.28, 0.03, skip="-y").at(0, 0, -0.1)], "silver", "stone")
    stroke = lambda x, y, width, height: rod(width, height, 0.02, skip="-y -z").at(x, 0.4 + y, 0.083)
    half = join(stroke(0, 0, 0.024, 0.13), stroke(0.03, 0.106, 0.036, 0.024), stroke(0.03, 0.053, 0.036, 0.024), stroke(0.058, 0.06, 0.022, 0.062))  # a P
    piece.part("Letters", lean(inked(half.at(-0.096), rod(0.026, 0.065, 0.02, skip="-y -z").turn(z=24).at(-0.04, 0.4, 0.083), stroke(0.0, 0, 0.026, 0.13), half.at(0.045)).size(5 * shape[1][0], 1, 1)), "coal", "stone")
    blades = [spike((x, 0.03, z), (x * 1.15, h, z + 0.02), 0.022) for x, z, h in
              ((-0.19, 0.08, 0.2), (-0.15, 0.1, 0.25), (-0.11, 0.11, 0.17), (0.2, 0.07, 0.17), (0.16, 0.1, 0.21), (0.03, 0.17, 0.16), (-0.01, 0.17, 0.19))]
    return piece.part("Grass", [ball(0.225, 12, 4, 0.1, lower=False).size(1, 1, 0.7).at(0, 0, 0.085), *blades], "leaf", "green")


def coffin(key, number, name, open_lid=False, **more):
    outline = [(-0.24, 0), (0.24, 0), (0.42, 1.3), (0.24, 1.78), (-0.24, 1.78), (-0.42, 1.3)]
    half_width = lambda y: np.interp(y, (0, 1.3, 1.78), (0.24, 0.42, 0.24))
    if open_lid:
        piece = spooky(key, number, name, (2, 1, 7), tags=[8], **more)
        walls = rim(outline, [(0, -0.2), (0, 0.16), (-0.018, 0.178), (-0.055, 0.178), (-0.055, -0.1)])
        cross = join(rod(0.08, 1.1, 0.03, skip="+z").at(0, 0.4, -0.22), rod(0.42, 0.08, 0.03, skip="+z").at(0, 1.14, -0.22))
        piece.part("Coffin", [walls, flat(outline).turn(y=180).at(0, 0, -0.2), cross, bat(0.9, back=True).at(0, 1.86, 0.02)], "walnut")
        piece.part("Inside", flat([(x * 0.85, 0.05 + y * 0.945) for x, y in outline]).at(0, 0, -0.08), "ink", "fabric")
        rows, shelves = [[], [], []], []
        for i, y in enumerate((0.05, 0.45, 0.85, 1.25)):
            width = 2 * half_width(y) - 0.11
            shelves.append(rod(width, 0.035, 0.24, skip="-x +x -z").at(0, y, 0.035))
            for row, some in zip(rows, books(min(width, 2 * half_width(y + 0.3) - 0.11) - 0.03, 0.3, 0.17, 20 + i, 0.7)):
                if some is not None:
                    row.append(some.at(0, y + 0.035, 0.03))
        piece.part("Shelves", shelves, "tan")
        for part, row, paint in zip(("Books", "More books", "Other books"), rows, ("grape", "orange", "teal")):
            piece.part(part, row, paint, "fabric")
        return piece
    piece = spooky(key, number, name, (2, 4, 2), "floor", tags=[7], **more)
    lie = lambda shape, y: shape.at(0, -0.89).turn(x=-90).turn(y=180).at(0, y, 0)
    around = lambda size: [(x * size, 0.89 + (y - 0.89) * size) for x, y in outline]
    piece.part("Coffin", [lie(rim(around(0.96), [(0, 0.05), (0, 0.35)]), 0), lie(board(around(1.03), 0.07, 0.02, back=False), 0.035)], "walnut")
    piece.part("Lid", [lie(board(around(1.06), 0.07, 0.025), 0.365), lie(rim(around(0.94), [(0, 0), (-0.06, 0.08), (-0.095, 0.08), (-0.1, 0.055)]), 0.4), lie(board(around(0.94), 0.2, 0.098, back=False), 0.36)], "cocoa")
    cross = lie(join(box(0.1, 1.0, 0.05, 0.015, skip="-z").at(0, 0.42), box(0.42, 0.1, 0.05, 0.015, skip="-z").at(0, 1.08)), 0.48)
    grips = [grown([(half_width(y + dy) * 0.95 + out, y + dy, 0) for dy, out in ((-0.13, 0), (-0.1, 0.05), (0.1, 0.05), (0.13, 0))], 0.022, 4, tip=False) for y in (0.4, 0.95)]
    return piece.part("Fittings", [cross, lie(join(*grips).mirrored(), 0.22)], "gold", "metal")


def cauldron():
    piece = spooky("Halloween_cauldron", 1357, "Witch’s cauldron", (2, 2, 3), tags=[14, 12], level=3)
    piece.part("Cauldron", [turned([(0.12, 0.12), (0.33, 0.26), (0.375, 0.43), (0.29, 0.62), (0.36, 0.665), (0.365, 0.69), (0.28, 0.705)], 16, 0),
                            post(0, 0.24, 0.24, 0.06, end=0.04).around(3), ring(0.075, 0.045, 7, 4).turn(x=90).at(-0.41, 0.5, 0).mirrored()], "coal", "metal")
    drip = lambda down, turn: grown([(0, 0.69, 0.25), (0, 0.695, 0.34), (0, 0.65, 0.38), (0, 0.67 - down, 0.38)], 0.04, 6, 0.062, 0.75).turn(y=turn)
    piece.part("Brew", [cylinder(0.29, 0.02, 16, 0).at(0, 0.69, 0), drip(0.2, -46), drip(0.1, -20),
                        ball(0.04, 7, 4).at(0.06, 0.81, 0.03), *(ball(r, 7, 4, h, lower=False).at(x, 0.7, z) for r, h, x, z in ((0.09, 0.12, -0.1, 0.06), (0.065, 0.09, 0.13, 0.05), (0.05, 0.07, 0.03, -0.15)))], "lime", "light")
    return piece.part("Wood", [cylinder(0.05, 0.46, 6, 0, bottom=True).turn(z=90).at(0.23, 0.05, 0).turn(y=a) for a in (20, 80, 140)], "walnut").switch("Brew")


def web():
    piece = spooky("Halloween_web", 1358, "Spider’s web", (2, 1, 3), "wall", tags=[23])
    spokes = [rod(0.02, 0.44, 0.014, skip="-y +y -z").turn(z=a).at(0, 0.45, 0.03) for a in range(0, 360, 45)]
    rings_ = [rim(star(r, 8, 0.79, 0), [(0.01, 0.024), (0, 0.04), (-0.01, 0.024)]).at(0, 0.45, 0) for r in (0.14, 0.26, 0.39)]
    piece.part("Web", spokes + rings_, "mist", "fabric")
    leg = lambda rise: grown([(0.03, 0.01, 0), (0.11, 0.05 + rise, 0.05), (0.17, rise * 2.2 - 0.02, 0)], 0.012, 3, tip=False)
    return piece.part("Spider", join(ball(0.08, 8, 6, 0.11, lower=False).turn(x=90).at(0, 0.06, -0.03), dot(0.05, 1.6).at(0, -0.05, 0), *(leg(rise).mirrored() for rise in (0.05, 0, -0.06))).at(0.1, 0.52, 0.075), "ink", "fabric")


def dead_tree():
    piece = spooky("Halloween_tree", 1359, "Haunted tree", (2, 2, 7), tags=[10], level=3)
    branch = lambda radius, *way: grown(np.delete(curve(way, 2), (1, -2), 0), radius, 5, radius * 0.25)
    bent = lambda shape: Shape(shape.points + np.array([[0.07 * math.sin(3.2 * y), 0, 0] for _, y, _ in shape.points]), shape.normals, shape.triangles)
    trunk = [(0.47, 0, 0.5), (0.3, 0.12, 0.36), (0.24, 0.34, 0.14), (0.26, 0.7, 0.08), (0.19, 1.02, 0.1), (0.11, 1.3, 0.1)]
    holes = [[(s * x, y) for x, y in ((0.04, 0.76), (0.2, 0.91), (0.2, 0.76), (0.13, 0.69))] for s in (-1, 1)]
    holes.append([(0, 0.52), (0.055, 0.59), (0.11, 0.53), (0.21, 0.6), (0.13, 0.38), (0, 0.33), (-0.13, 0.38), (-0.21, 0.6), (-0.11, 0.53), (-0.055, 0.59)])
    holes, lips = carved(holes, 0.245, -36, 0.02)
    piece.part("Tree", [bent(join(lobed(trunk, 6), lips)), branch(0.1, (-0.05, 1.2, 0), (0.02, 1.5, 0), (0.2, 1.72, 0.02), (0.2, 2.04, 0.03)), branch(0.08, (0, 0.98, 0), (0.24, 1.16, 0.02), (0.42, 1.1, 0.08), (0.46, 1.34, 0.1)),
                        branch(0.085, (-0.06, 1.1, 0), (-0.28, 1.34, 0), (-0.24, 1.6, 0.03), (-0.42, 1.82, 0.05)), branch(0.045, (-0.26, 1.42, 0), (-0.4, 1.44, 0.06), (-0.46, 1.58, 0.08)),
                        branch(0.05, (0.06, 1.56, 0), (-0.04, 1.74, 0.04), (-0.06, 1.98, 0.08)), branch(0.045, (0.18, 1.7, 0.02), (0.34, 1.72, 0.05), (0.44, 1.88, 0.1))], "grape", "wood")
    return piece.part("Eyes", bent(holes), "sun", "light").switch("Eyes")


def pumpkin_chair():
    """A pumpkin whose upper front is missing: the rest of it is the back."""
    piece = spooky("Halloween_chair", 1362, "Pumpkin chair", (3, 2, 4), "seat", seats=(1, 1), tags=[6], level=3)
    line = [(0.34, 0), (0.48, 0.15), (0.49, 0.36), (0.47, 0.38), (0.49, 0.39), (0.495, 0.4), (0.5, 0.62), (0.44, 0.82), (0.31, 0.95), (0.15, 0.98), (0, 0.93)]
    shape = lobed([(r, y, 0.12) for r, y in line], 9)
    for i, (x, y, z) in enumerate(shape.points):
        if y > 0.385:
            shape.points[i, 2] = -0.21 + 0.56 * min(z, 0)
        if y > 0.375 and z > 0:
            shape.normals[i] = (0, 1, 0) if y < 0.395 else (0.3 * x, 0.2, 1)
    # The back's flat front is one board in place of many strips.
    level = (shape.points[shape.triangles] @ (0, 0, 1) == -0.21).all(axis=1)
    edge = shape.points.reshape(-1, 27, 3)[4:, :, :2]
    front = flat([*edge[:, 6], *edge[-2::-1, 21]]).at(0, 0, -0.21)
    front = Shape(front.points, front.normals + front.points * (0.3, 0, 0) + (0, 0.2, 0), front.triangles)
    piece.part("Pumpkin", [shape.only(~level), front], "orange", "fabric")
    pad = ball(0.3, 14, 4, 0.055, lower=False).turn(x=90).size(1.1, 0.72, 1).at(0, 0.66, -0.215)
    return piece.part("Cushion", [turned([(0.27, 0.36), (0.32, 0.41), (0.26, 0.455), (0, 0.46)], 14, 0.02).at(0, 0, 0.12), pad], "leaf", "fabric").part("Stalk", stalk(0.98, 0.15).at(0, 0, -0.33), "forest", "green")


def pumpkin_table():
    piece = spooky("Halloween_table", 1368, "Pumpkin table", (2, 2, 2), "table", tags=[5])
    piece.part("Pumpkin", lobed([(0.48 * r, 0.58 * y, 0.13) for r, y in PUMPKIN[:5]], 9), "orange", "green")
    return piece.part("Top", lobed([(0.36, 0.52, 0.08), (0.44, 0.54, 0.08), (0.45, 0.58, 0.08), (0.42, 0.6, 0.08), (0.34, 0.6, 0), (0, 0.6, 0)], 9), "walnut")


def cat(key, number, name, season, paint, eyes, **more):
    piece = seasonal(season, key, number, name, (1, 1, 2), "small", tags=[13], **more)
    ear = turned([(0.05, 0), (0, 0.12)], 4)
    body = [turned([(0.115, 0), (0.135, 0.06), (0.08, 0.24), (0.05, 0.3)], 10), ball(0.115, 10, 6, 0.19).at(0, 0.24, 0.03), ear.turn(z=14).at(-0.068, 0.385, 0.03).mirrored(), ball(0.034, 6, 3, 0.045).at(0, 0.273, 0.125),
            ball(0.045, 6, 3, 0.07).copies((-0.05, 0, 0.11), (0.05, 0, 0.11)), grown(curve([(0.06, 0.04, -0.08), (0.17, 0.05, -0.05), (0.17, 0.2, -0.04), (0.13, 0.32, -0.04), (0.18, 0.37, -0.03)], 2), 0.032, 5, 0.02)]
    eye = button(0.034, 0.034, 8).size(1, 1.1, 1).turn(z=-12).at(0.05, 0.352, 0.112)
    return piece.part("Cat", join(*body).turn(y=-35), paint, "fabric").part("Eyes", eye.mirrored().turn(y=-35), eyes, "glow").part("Collar", join(ring(0.084, 0.036, 12, 3).at(0, 0.222, 0.005), ball(0.026, 6, 3).at(0, 0.177, 0.108)).turn(y=-35), "orange", "fabric")


def bat(size=1.0, tilt=0, back=False):
    """A plump bat that spreads its wings towards the viewer."""
    wing = [(0.03, 0.04), (0.1, 0.1), (0.17, 0.15), (0.22, 0.12), (0.31, 0.03), (0.235, 0.02), (0.2, -0.07), (0.14, -0.02), (0.09, -0.1), (0.03, -0.05)]
    wings = board(wing, 0.03, 0, back=back)
    wings.points[:, 2] += 0.3 * wings.points[:, 0]
    ear = turned([(0.026, 0), (0, 0.06)], 4).turn(z=16).at(-0.03, 0.05, 0.03)
    body = ball(0.06, 7, 4, 0.16).at(0, -0.09, 0.02) if back else dot(0.06, 1).size(1, 1.33, 1).at(0, -0.01, 0.02)
    return join(wings.mirrored(), body, ear.mirrored()).size(size).turn(z=tilt)


def bats():
    piece = spooky("Halloween_bats", 1370, "Flight of bats", (4, 1, 3), "wall", tags=[23])
    return piece.part("Bats", [bat(1.25, 12).at(-0.56, 0.26, 0.02), bat(1.0, -10).at(0.62, 0.7, 0.02)], "ink", "fabric").part("Other bats", [bat(1.1, -6).at(0.2, 0.4, 0.02), bat(0.75, 8).at(-0.36, 0.74, 0.02)], "grape", "fabric")


def broom():
    piece = spooky("Halloween_broom", 1371, "Witch’s broom", (1, 1, 6), tags=[14])
    piece.part("Handle", [grown([(0, 0.5, 0), (0.04, 0.8, 0), (0.03, 1.0, 0), (-0.04, 1.24, 0.01), (0.02, 1.54, 0), (0.11, 1.72, 0)], 0.034, 6, 0.042), cylinder(0.2, 0.035, 12, 0)], "walnut")
    return piece.part("Twigs", lobed([(0.235, 0.07, 0.28), (0.22, 0.22, 0.24), (0.15, 0.42, 0.18), (0.08, 0.54, 0.1), (0.1, 0.63, 0.3), (0.03, 0.62, 0)], 8, 3, 0.09), "honey").part(
        "Cord", [ring(0.1, 0.055, 10, 3).at(0, 0.5, 0), join(*(ball(0.055, 7, 4, 0.07).size(1.3, 1, 0.7).turn(z=s * 25).at(s * 0.07, 0.49, 0.12) for s in (-1, 1)), ball(0.028, 6, 3).at(0, 0.5, 0.12)).turn(y=-40)], "grape", "fabric")


def haunted_window():
    piece = window("Halloween_window", 1372, "Haunted window", (3, 5), "grape", "plum", "arch", (1, 1), season=HALLOWEEN, level=3)
    piece.tags.append(HALLOWEEN)
    frame, sky = piece.parts = [part for part in piece.parts if part.name != "Hills"]
    plank = lambda x, y, turn: box(0.86, 0.13, 0.04, 0.014, skip="-z").at(0, -0.065, 0).turn(z=turn).at(x, y, 0.11)
    frame.shape = join(frame.shape, plank(-0.2, 0.24, -7), plank(0.18, 0.46, 11))
    piece.part("Moon", board(circle(0.22, 16, 0.27, 1.0), 0.02, 0, back=False).at(0, 0, 0.07), "lemon", "light")
    outline = [(-0.2, 0), (0.2, 0), (0.19, 0.2), (0.31, 0.36), (0.27, 0.44), (0.17, 0.38)] + circle(0.17, 8, 0, 0.5, 0, 180) + [(-0.17, 0.38), (-0.27, 0.44), (-0.31, 0.36), (-0.19, 0.2)]
    ghost_ = board(outline, 0.03, 0.012, back=False).at(-0.26, 0.32, 0.085)
    hole = lambda x, y, size: flat([(a, 1.4 * b) for a, b in circle(size, 8)]).at(x - 0.26, y + 0.32, 0.105)
    sky.shape = join(sky.shape, hole(-0.065, 0.53, 0.034), hole(0.065, 0.53, 0.034), hole(0, 0.41, 0.036), bat(0.5, 8).at(0.3, 1.02, 0.07))
    return piece.part("Ghost", ghost_, "mist", "glow").switch("Moon")


def potions(key, number, name, **more):
    piece = spooky(key, number, name, (1, 1, 1), "small", tags=[13], **more)
    neck = lambda y, top: turned([(0.027, y), (0.027, top - 0.025), (0.042, top), (0, top)], 7, 0)
    piece.part("Green", join(turned([(0.065, 0), (0.1, 0.03), (0.112, 0.07), (0.1, 0.11), (0.06, 0.145), (0.024, 0.165)], 12), neck(0.16, 0.23)).at(-0.11, 0, 0.05), "lime", "glow")
    piece.part("Purple", join(turned([(0.09, 0), (0.094, 0.02), (0.024, 0.12)], 10, 0.006), neck(0.11, 0.17)).at(0.11, 0, 0.11), "lilac", "glow")
    piece.part("Red", join(turned([(0.06, 0), (0.088, 0.05), (0.07, 0.15), (0.022, 0.185)], 6, 0.008), neck(0.175, 0.235)).at(0.09, 0, -0.12), "coral", "glow")
    return piece.part("Corks", cylinder(0.03, 0.045, 6, 0).copies((-0.11, 0.225, 0.05), (0.11, 0.165, 0.11), (0.09, 0.23, -0.12)), "tan")


def lantern_post():
    piece = spooky("Halloween_post", 1378, "Graveyard lantern", (1, 1, 6), tags=[12, 26])
    stones = [box(width, 0.285, width, 0.035, skip=skip).turn(y=turn).at(0, 0.12 + 0.29 * i, 0) for i, (width, turn, skip) in enumerate(((0.36, 2, "-y"), (0.33, -5, "-y"), (0.3, 3, "-y +y")))]
    piece.part("Pillar", [box(0.46, 0.14, 0.46, 0.03, skip="-y"), *stones, box(0.44, 0.1, 0.44, 0.03).at(0, 0.98, 0)], "grey", "stone")
    piece.part("Frame", [rod(0.035, 0.4, 0.035, skip="-y +y").copies(*((x * 0.15, 1.07, z * 0.15) for x in (-1, 1) for z in (-1, 1))), rod(0.38, 0.04, 0.38, skip="-y").at(0, 1.07, 0),
                         turned([(0.33, 0), (0.3, 0.035), (0.15, 0.12), (0.06, 0.25), (0, 0.32)], 4, 0.01).size(0.98, 1, 0.98).at(0, 1.45, 0)], "ink", "metal")
    return piece.part("Light", box(0.25, 0.36, 0.25, 0.03, skip="-y +y").at(0, 1.1, 0), "orange", "light").switch("Light")


def scarecrow():
    piece = spooky("Halloween_scarecrow", 1379, "Scarecrow", (2, 1, 7), tags=[14], level=3)
    piece.part("Pole", [rod(0.08, 1.2, 0.08, skip="-y"), rod(0.94, 0.07, 0.07).at(0, 1.07, 0)], "tan")
    half = [(0, 0.48), (0.15, 0.48), (0.27, 0.52), (0.25, 0.7), (0.19, 0.93), (0.4, 0.98), (0.44, 1.1), (0.4, 1.22), (0.12, 1.32)]
    patch = rod(0.13, 0.13, 0.03, skip="-z").turn(x=14, z=12).at(0.07, 0.58, 0.125)
    piece.part("Shirt", [puffy(half + [(-x, y) for x, y in half[:0:-1]], 0.36, (0, 1.04)), patch], "brick", "fabric")
    piece.part("Head", turned([(0.081, 1.286), (0.162, 1.348), (0.2, 1.44), (0.183, 1.537), (0.118, 1.614)]).at(0, 0, 0.03), "straw", "fabric")
    smile = grown(curve([(-0.1, 1.42, 0.188), (0, 1.37, 0.205), (0.1, 1.42, 0.188)], 2), 0.016, 4, tip=False)
    piece.part("Face", inked(dot(0.036, 1).copies((-0.072, 1.496, 0.195), (0.072, 1.496, 0.195)), smile).turn(y=-32), "ink", "fabric")
    hat = join(turned([(0.25, 0), (0.24, 0.03), (0.155, 0.05), (0.12, 0.17)], 12, 0), grown([(0, 0.15, 0), (0, 0.27, 0), (0.04, 0.37, 0), (0.12, 0.42, 0)], 0.125, 8, 0.02))
    piece.part("Hat", hat.turn(x=-13).turn(y=-32).at(0, 1.58, 0.01), "grape", "fabric")
    hand = join(*(spike((0.39, 1.1, 0), (0.49, 1.1 + 0.1 * math.sin(a), 0.1 * math.cos(a)), 0.04) for a in range(6)))
    hem = join(*(spike((x, 0.6, z), (x * 1.1, 0.35, z * 1.8), 0.055) for x in (-0.2, -0.1, 0, 0.1, 0.2) for z in (-0.05, 0.05)))
    return piece.part("Straw", [hand.mirrored(), hem, turned([(0.245, 0), (0.255, 0.045), (0.19, 0.06)], 12, 0).size(1, 1, 0.85).at(0, 0.79, 0)], "honey", "fabric")


def spider():
    piece = spooky("Halloween_spider", 1380, "Friendly spider", (1, 1, 1), "small", tags=[15])
    leg = lambda k: grown([(0.04, 0.12, 0.05 - k * 0.035), (0.15, 0.21 - 0.01 * k, 0.1 - k * 0.065), (0.21, 0.02, 0.14 - k * 0.1)], 0.022, 4, 0.028, tip=False)
    piece.part("Spider", [ball(0.125, 12, 6, 0.22).at(0, 0.04, -0.07), ball(0.09, 9, 5, 0.16).at(0, 0.04, 0.1), *(leg(k).mirrored() for k in range(4))], "ink", "fabric")
    return piece.part("Eyes", ball(0.043, 8, 5).copies((-0.043, 0.133, 0.135), (0.043, 0.133, 0.135)), "paper", "plastic").part("Pupils", inked(dot(0.024, 0.9).turn(x=-12).copies((-0.038, 0.184, 0.164), (0.037, 0.184, 0.164))), "black", "plastic")


def bone_shape(height, radius, upper=4):
    """An upright bone; `upper` are the rings of its upper knobs, or none."""
    knobs = lambda rings, y: ball(radius * 1.7, 6, rings).at(radius * 1.15, y, 0).mirrored()
    return join(post(0, 0, height - (2.1 if upper else 1) * radius, radius, radius, sides=6), knobs(3, 0), knobs(upper, height - 3.4 * radius) if upper else None)


def bone_chair():
    """Ribs between two long bones, and a skull that looks to the front and to the back."""
    piece = spooky("Halloween_bone_chair", 1382, "Bone chair", (1, 1, 4), "seat", tags=[6], level=3)
    face = lambda shape: shape.only(shape.points[shape.triangles, 2].max(axis=1) > 0)
    bone, holes = [face(shape.turn(y=40)).size(1, 1, 0.5).around(2).at(0, 0.56, -0.175) for shape in skull(1.05)]
    ribs = bar([(-0.15, 0, -0.165), (-0.06, 0.025, -0.175), (0.06, 0.025, -0.175), (0.15, 0, -0.165)], 0.024, 4).copies(*((0, y, 0) for y in (0.53, 0.86, 0.98)))
    legs = [bone_shape(1.14, 0.034).at(0.15, 0, -0.165), bone_shape(SEAT - 0.03, 0.034, 0).at(0.15, 0, 0.16)]
    piece.part("Bones", [join(*legs).mirrored(), ribs, bone], "cream", "stone")
    return piece.part("Seat", cushion(0.45, 0.11, 0.38).at(0, SEAT - 0.09, 0.05), "grape", "fabric").part("Eyes", holes, "ink", "stone")


def bone_table():
    """Its top lies between the heads of four bones."""
    piece = spooky("Halloween_bone_table", 1383, "Bone table", (2, 2, 2), "table", tags=[5], level=3)
    piece.part("Bones", bone_shape(0.595, 0.05, 5).at(0, 0, 0.5).around(4, 45), "cream", "stone")
    outline = [point for turn in range(0, 360, 90) for point in circle(0.135, 5, *(0.36 * 2 ** 0.5 * f(math.radians(turn + 45)) for f in (math.cos, math.sin)), turn + 310, turn + 140)]
    return piece.part("Top", board(outline, 0.08, 0.02, back=False).turn(x=-90).at(0, 0.56, 0), "grape", "stone")


def jar():
    piece = spooky("Halloween_jar", 1384, "Jar of eyes", (1, 1, 2), "small", tags=[13])
    spots = [(-0.07, 0.02, 0.045), (0.05, 0.03, 0.065), (-0.02, 0.13, 0.06), (0.075, 0.13, -0.03), (-0.07, 0.13, -0.045), (0.0, 0.03, -0.075)]
    piece.part("Eyes", ball(0.058, 7, 6).copies(*spots), "paper", "stone")
    piece.part("Pupils", [inked(flat(circle(0.028, 8)), down=0.3).at(0, 0, 0.059).turn(y=math.degrees(math.atan2(x, z))).at(x, y + 0.058, z) for x, y, z in spots], "teal", "stone")
    return piece.part("Lid", turned([(0.13, 0.3), (0.13, 0.35), (0, 0.36)], 12), "ink", "metal").part("Glass", [turned([(0.13, 0), (0.15, 0.03), (0.15, 0.24), (0.11, 0.3)], 12), glint(0.15, 0.17, 0)], "lime", "glass")


def crystal_ball():
    piece = spooky("Halloween_crystal", 1385, "Crystal ball", (1, 1, 2), "small", tags=[12, 13], level=3)
    piece.part("Foot", turned([(0.155, 0), (0.155, 0.035), (0.1, 0.055), (0.07, 0.09), (0.085, 0.13), (0.145, 0.19), (0.12, 0.2)], 12), "gold", "metal")
    return piece.part("Ball", ball(0.17, 12, 6).at(0, 0.12, 0), "lilac", "light").part("Stars", [domed(gem(star(1.2 * size), 0.4 * size).at(0, 0, -0.004), 0.17).turn(x=x, y=y).at(0, 0.29, 0) for size, x, y in ((0.055, -12, -40), (0.036, 12, 0), (0.036, -42, -75), (0.05, -20, 55), (0.045, -15, 150), (0.03, 0, 215))], "lemon", "glow").switch("Ball")


def spell_book():
    piece = spooky("Halloween_book", 1386, "Spell book", (1, 1, 1), "small", tags=[13])
    page = board([(0, 0), (0.205, 0), (0.205, 0.05), (0.16, 0.075), (0.08, 0.08), (0, 0.045)], 0.31, 0)
    piece.part("Pages", page.mirrored().at(0, 0.03, 0), "cream", "fabric")
    piece.part("Cover", [box(0.23, 0.035, 0.37, 0.012, skip="-y").at(0.12, 0, 0).mirrored(), rod(0.05, 0.03, 0.37, skip="-x +x -y")], "grape", "fabric")
    sign = lambda outline, x, z=0: board(outline, 0.02, 0, back=False).turn(x=-90).at(x, 0.112, z)
    moon = circle(0.06, 8, 0, 0, 50, 310) + circle(0.05, 6, 0.035, 0, 285, 75)
    lines = rod(0.11, 0.012, 0.018, skip="-y").copies((0.115, 0.108, 0.075), (0.115, 0.108, 0.11), (-0.115, 0.108, 0.075), (-0.115, 0.108, 0.11))
    return piece.part("Signs", [sign(star(0.075, 5, 0.45), 0.115, -0.04), sign(moon, -0.115, -0.04), lines], "coral", "fabric")


def candy_bucket():
    piece = spooky("Halloween_bucket", 1387, "Candy bucket", (1, 1, 2), "small", tags=[15])
    line = [(0.13, 0), (0.185, 0.09), (0.19, 0.15), (0.165, 0.25)]
    holes, lips = carved_face(0.19, 0.26, line=[(r / 0.19, y / 0.26) for r, y in line])
    piece.part("Bucket", [turned([*line, (0.175, 0.27), (0.15, 0.27), (0.14, 0.2), (0, 0.18)], 12, 0), grown(curve([(-0.17, 0.24, 0), (-0.14, 0.4, 0), (0, 0.47, 0), (0.14, 0.4, 0), (0.17, 0.24, 0)], 2), 0.016, 4, tip=False), lips], "orange", "plastic")
    piece.part("Face", inked(holes), "ink", "plastic")
    wrapper = board([(0.03, 0.045), (0.085, 0.015), (0.085, 0.075)], 0.024, 0).mirrored()
    sweet = lambda x, z, y: join(ball(0.048, 7, 4), wrapper).turn(y=math.degrees(math.atan2(x, z))).at(x, y, z)
    return piece.part("Sweets", [sweet(-0.065, 0.045, 0.21), sweet(0.05, -0.04, 0.24)], "rose", "fabric").part("Other sweets", [sweet(0.065, 0.065, 0.2), sweet(-0.05, -0.07, 0.21)], "mint", "fabric")


def moon_lamp():
    piece = spooky("Halloween_moon", 1388, "Haunted moon", (2, 1, 3), "wall", tags=[12, 23])
    crescent = circle(0.43, 16, 0, 0.45, 48, 312) + circle(0.335, 12, 0.167, 0.45, 287, 73)
    piece.part("Moon", board(crescent, 0.1, 0.018, back=False).at(0, 0, 0.03), "lemon", "light")
    return piece.part("Bat", [bat(0.8, 10).at(0.16, 0.52, 0.08), bat(0.5, -12).at(-0.2, 0.2, 0.08)], "ink", "fabric").switch("Moon")


def haunted_house():
    piece = spooky("Halloween_house", 1392, "Haunted house", (2, 2, 5), tags=[15, 12], level=4)
    # Each opening: its outline, and where it is.
    opening = lambda w, h, *place, turn=0: (arch(w, h, 5), place, turn)
    windows = [opening(0.14, 0.2, -0.25, 0.36, 0.2), opening(0.13, 0.22, 0.24, 0.74, 0.25), opening(0.13, 0.2, 0.24, 0.36, 0.25), opening(0.13, 0.22, 0.09, 0.78, 0.1, turn=-90),
               opening(0.15, 0.22, -0.38, 0.34, -0.05, turn=-90), opening(0.15, 0.22, -0.08, 0.34, -0.3, turn=180), opening(0.13, 0.22, 0.39, 0.74, 0.1, turn=90), (circle(0.065, 8, 0, 0.065), (-0.09, 0.71, 0.18), 0)]
    door = opening(0.17, 0.28, -0.04, 0.05, 0.2)
    put = lambda shape, place, turn: shape.turn(y=turn).at(*place)
    frames = [put(rim(outline, [(0.022, 0), (0.016, 0.025), (0, 0.016)]), place, turn) for outline, place, turn in [*windows, door]]
    panes = [put(flat(outline).at(0, 0, 0.008), place, turn) for outline, place, turn in windows]
    piece.part("Walls", [box(0.6, 0.62, 0.5, 0.016, skip="-y").at(-0.08, 0.05, -0.05), box(0.3, 1.0, 0.3, 0.016, skip="-y +y").at(0.24, 0.05, 0.1), board([(-0.3, 0), (0.3, 0), (0, 0.32)], 0.46, 0).at(-0.08, 0.67, -0.05),
                         rod(0.1, 0.36, 0.1, skip="-y").turn(z=7).at(-0.24, 0.78, -0.14), *frames], "grape")
    gable = [(-0.42, -0.06), (-0.24, 0.09), (0, 0.38), (0.24, 0.09), (0.42, -0.06), (0.42, 0.01), (0.27, 0.15), (0, 0.48), (-0.27, 0.15), (-0.42, 0.01)]
    piece.part("Roofs", [turned([(0.28, -0.03), (0.28, 0), (0.13, 0.12), (0.05, 0.33), (0, 0.44)], 4, 0.01).at(0.24, 1.04, 0.1), board(gable, 0.58, 0.012).at(-0.08, 0.65, -0.05), rod(0.94, 0.05, 0.92, skip="-y")], "ink")
    return piece.part("Windows", panes, "sun", "light").part("Door", put(flat(door[0]).at(0, 0, 0.01), *door[1:]), "orange").switch("Windows")


def spider_rug():
    """The rug is cut out like the web on it."""
    edge = [((0.97, 0.88, 0.84, 0.88)[i % 4] * math.cos(math.pi * i / 16), (0.97, 0.88, 0.84, 0.88)[i % 4] * math.sin(math.pi * i / 16)) for i in range(32)]
    turn = lambda points, a: [(x * math.cos(a) - y * math.sin(a), x * math.sin(a) + y * math.cos(a)) for x, y in points]
    spokes = [turn([(-0.015, -0.93), (0.015, -0.93), (0.015, 0.93), (-0.015, 0.93)], math.pi * i / 4) for i in range(4)]
    rungs = [rim([(r * x, r * y) for x, y in star(1, 4, 1)], [(0.032, -0.011), (0.032, 0.011), (0, 0.011), (0, -0.011)]) for r in (0.3, 0.54, 0.78)]
    piece = rug("Halloween_rug", 1389, "Spider rug", (4, 4), [("Rug", edge, "grape"), ("Web", spokes, "lilac")], season=HALLOWEEN, level=2)
    piece.parts[1].shape = join(*(board(line, 0.022, 0, back=False) for line in spokes), *rungs).turn(x=-90).at(0, 0.023, 0)
    piece.tags.append(HALLOWEEN)
    return piece


def skull_ornament():
    piece = spooky("Halloween_skull", 1348, "Skull", (1, 1, 1), "small", tags=[13])
    bone, holes = skull(1.14)
    rose = join(lobed([(0.03, 0, 0.2), (0.065, 0.02, 0.2), (0.055, 0.04, 0.2), (0.025, 0.032, 0)], 5, 4), ball(0.034, 6, 4, 0.026, lower=False).at(0, 0.036, 0)).turn(x=42, y=-5).at(0, 0.232, 0.09)
    return piece.part("Skull", bone, "cream", "stone").part("Eyes", holes, "ink", "stone").part("Rose", rose, "red", "fabric")


def cemetery_fence():
    piece = fence("Halloween_fence", 1377, "Cemetery fence", 2, "railing", "ink", 4, season=HALLOWEEN)
    piece.tags.append(HALLOWEEN)
    places = [((x - 2) * 0.2, (0.98, 1.05, 1.09, 1.05, 0.98)[x] - 0.11, 0) for x in range(5)]
    tip = turned([(0.022, 0), (0.05, 0.035), (0, 0.14)], 4, 0)
    piece.parts[1].colour = piece.parts[0].colour
    piece.parts[1].shape = join(rod(0.99, 0.05, 0.05).copies((0, 0.8, 0), (0, 0.14, 0)))
    piece.parts[0].shape = join(*(post(x, z, y + 0.02, 0.024, sides=4) for x, y, z in places), tip.copies(*places))
    return piece


# --- Christmas ---


def skin(rings):
    """A smooth surface through rings that have the same number of points. A ring may shrink to one point; one that is
    given twice makes a sharp edge."""
    rings = np.array(rings, float)
    count, sides = rings.shape[:2]
    a = np.arange((count - 1) * sides)
    b = a // sides * sides + (a + 1) % sides
    triangles = np.vstack([np.column_stack([a, b, b + sides]), np.column_stack([a, b + sides, a + sides])])
    points = rings.reshape(-1, 3)
    corners = points[triangles]
    facing = np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])
    normals = np.zeros_like(points)
    for i in range(3):
        np.add.at(normals, triangles[:, i], facing)
    normals = normals.reshape(rings.shape)
    for ring_, normal in zip(rings, normals):
        if np.ptp(ring_, axis=0).max() < 1e-6:
            normal[:] = normal.sum(axis=0)
    outwards = np.sign((facing * (corners.mean(axis=1) - points.mean(axis=0))).sum())
    return Shape(points, normals.reshape(-1, 3) * outwards, triangles)


def body(way, radii, sides=8, flat=1.0):
    """Something soft along a line of points, as thick as `radii` say at each of them."""
    rings = bar(way, 1, sides, flat=flat).points[:-2].reshape(-1, sides, 3)
    middles = rings.mean(axis=1, keepdims=True)
    return skin(middles + (rings - middles) * np.reshape(radii, (-1, 1, 1)))


def dot(radius, high=0.8):
    """Half a ball that faces the viewer: an eye, a button, a berry."""
    return button(radius, radius * high)


def puffy(outline, thick, middle=(0, 0), back=True):
    """A board that swells like a pillow. One must see all of its outline from `middle`."""
    outline, middle = np.array(outline), np.array(middle)
    swell = [(1, 0), (0.8, 0.74), (0, 1)]
    return skin([np.column_stack([middle + (outline - middle) * size, np.full(len(outline), thick / 2 * z)])
                 for size, z in ([(size, -z) for size, z in swell[:0:-1]] if back else []) + swell])


def plump_heart(size, thick, back=True):
    return puffy(heart(size, 6), thick, (0, 0.55 * size), back)


def bow(size, tails=True):
    """Two plump loops and a knot, and the ends of the ribbon."""
    loop_ = body([(0.05, 0, 0), (0.4, 0, 0), (0.78, 0, 0), (1, 0, 0), (1.04, 0, 0)], [0.1, 0.3, 0.34, 0.2, 0], 6, 0.6)
    tail = board([(-0.12, 0), (0.12, 0), (0.24, -0.8), (0, -0.66), (-0.24, -0.8)], 0.14, 0.03, back=False)
    return join(loop_.turn(z=20).mirrored(), ball(0.19, 6, 3).at(0, -0.19, 0.04), *([tail.turn(z=28).mirrored()] if tails else [])).size(size)


def folds(outline, count, *rings):
    """A cloth that hangs in folds. `outline` lies around the middle; each ring tells its height, how far outside it
    runs, and how deep the folds are there."""
    way = np.array([*outline, outline[0]])
    far = np.append(0, np.cumsum(np.linalg.norm(np.diff(way, axis=0), axis=1)))
    edge = np.column_stack([np.interp(np.arange(count) / count * far[-1], far, way[:, i]) for i in (0, 1)])
    half, sway = np.abs(edge).max(axis=0), (-1) ** np.arange(count)[:, None]
    return skin([np.insert(edge * (1 + (out + deep * sway) / half), 1, y, axis=1) for y, out, deep in rings])


def fir_tiers(height, radius, tiers=3):
    """(radius, height of its edge, rise) of each tier."""
    y = height * 0.14
    for i in range(tiers):
        tall = (height - y) * (0.52 if i < tiers - 1 else 1.0)
        yield radius * (1 - i * 0.62 / (tiers - 0.3)), y, tall
        y += tall * 0.62


def fir(height, radius, tips=8, tiers=3, snow=False):
    """Tiers of boughs that hang down in round tips, or only the snow that lies on them."""
    shapes = []
    for n, (r, y, tall) in enumerate(fir_tiers(height, radius, tiers)):
        angle = (np.arange(3 * tips) + 1.5 * n) * math.tau / 3 / tips
        wave = np.tile((-1, 1, 1), tips)
        at = lambda size, sway, up, drop=0: np.column_stack([r * (size + sway * wave) * np.sin(angle), y + up - drop * r * wave, r * (size + sway * wave) * np.cos(angle)])
        top = lambda neck, up: [at(neck, 0, tall + up), at(0, 0, tall * 1.04 + up)] if n == tiers - 1 else [at(0, 0, tall * 1.37 + up)]  # it ends inside the next tier
        if snow:
            shapes.append(skin([at(0.73, 0.07, tall * 0.2, 0.08), at(0.57, 0.02, tall * 0.42), *top(0.14, 0.02)]))
        else:
            shapes.append(skin([at(0, 0, 0.16 * r), at(0.92, 0.08, 0, 0.05), at(0.92, 0.08, 0, 0.05), at(0.55, 0.03, tall * 0.34), *top(0.08, 0)]))
    return join(*shapes)


def both_sides(relief):
    """Something that can be seen from behind too, and is the same there."""
    return join(relief, relief.turn(y=180))


def tree(key, number, name, size, **more):
    piece = festive(key, number, name, size, "floor" if size[2] > 2 else "small", tags=[10, 12], **more)
    reach = min(size[0], size[1]) * 0.25 - 0.04
    point = 0.06 + reach * 0.16  # the star's size
    top = size[2] * LAYER - 1.75 * point
    tips, tiers = (8, 4) if reach > 0.3 else (6, 3)
    piece.part("Tree", fir(top, reach, tips, tiers), "pine", "green")
    piece.part("Pot", post(0, 0, top * 0.15, reach * 0.78, end=reach * 0.68, sides=12), "red", "stone")
    balls, others = [], []
    bauble = (ball(0.07, 6, 3) if tips > 6 else ball(0.037, 7, 3)).at(0, -0.04, 0)
    for tier, (r, y, tall) in enumerate(fir_tiers(top, reach, tiers)):
        for i in range(tips // 2):
            angle = 360 / tips * (2 * i + tier / 2 + 0.5)
            balls.append(bauble.at(0, y + 0.02 * r, r * 0.92).turn(y=angle))
            if tier < tiers // 2:
                others.append(bauble.at(0, y + tall * 0.27, r * 0.6).turn(y=angle + 360 / tips))
    piece.part("Baubles", balls, "sun", "light").part("Other baubles", others, "coral", "glow")
    return piece.part("Star", both_sides(gem(star(point, 5, 0.52), point * 0.42)).turn(y=-40).at(0, top + 0.5 * point, 0), "lemon", "glow").switch("Baubles")


def snowman():
    piece = festive("Christmas_snowman", 1400, "Snowman", (2, 2, 5), tags=[14])
    look = lambda *shapes: join(*shapes).turn(y=-35)
    piece.part("Snow", [outside(ball(0.37, 13, 6, 0.62), (0, 0.68, 0), (0.28, 0.24, 0.28)), outside(ball(0.28, 14, 6, 0.48).at(0, 0.44, 0), (0, 0.31, 0), (0.37, 0.31, 0.37)), outside(ball(0.215, 14, 6, 0.4).at(0, 0.8, 0), (0, 0.68, 0), (0.28, 0.24, 0.28))], "white", "stone")
    smile = bar([(x, 0.905 + 3.2 * x * x, 0.206 - 2 * x * x) for x in (-0.09, -0.045, 0, 0.045, 0.09)], 0.014, 4)
    hat = turned([(0.25, 0), (0.24, 0.035), (0.155, 0.04), (0.17, 0.25), (0, 0.26)], 14, 0).turn(z=-9).at(0.02, 1.14, 0)
    piece.part("Hat", look(hat, smile, dot(0.032).copies((-0.075, 1.05, 0.185), (0.075, 1.05, 0.185)), dot(0.036).copies((0, 0.6, 0.255), (0, 0.73, 0.262))), "ink", "fabric")
    end = box(0.11, 0.3, 0.05, 0.02, skip="-z")
    piece.part("Scarf", look(outside(ring(0.185, 0.1, 14, 5, 0.11), 0, (0.185, 9, 0.185)).at(0, 0.79, 0), end.turn(x=-5, z=10).at(0.14, 0.53, 0.235), end.size(1, 0.75, 1).turn(x=-5, z=-14).at(0.1, 0.61, 0.235)), "red", "fabric")
    return piece.part("Nose", look(turned([(0.04, 0), (0, 0.19)], 7).turn(x=84).at(0, 0.985, 0.19)), "orange", "green").part(
        "Arms", look(*(bar(way, r, 5) for s in (-1, 1) for r, way in ((0.024, [(s * 0.22, 0.68, 0), (s * 0.36, 0.8, 0.03), (s * 0.43, 0.97, 0.05)]), (0.018, [(s * 0.36, 0.8, 0.03), (s * 0.44, 0.83, 0.08)])))), "walnut")


def gift(width, height, turn=0):
    """A present: its box with a lid, and ribbon and bow."""
    lid, wide = height * 0.27, width + 0.035
    ribbon = 0.06 * (width / 0.3) ** 0.5
    around = [rod(ribbon, height - lid, width + 0.014, skip="-y +y"), rod(ribbon, lid + 0.008, wide + 0.014, skip="-y").at(0, height - lid, 0)]
    around += [strip.turn(y=90) for strip in around]
    return join(box(width, height - lid, width, 0.014, skip="-y +y"), box(wide, lid, wide, 0.016, skip="-y").at(0, height - lid, 0)).turn(y=turn), join(
        *around, bow(width * 0.42, tails=False).turn(x=-25).turn(y=-40 - turn).at(0, height + width * 0.06, 0)).turn(y=turn)


def presents(key, number, name, size, gifts, **more):
    piece = festive(key, number, name, size, "small" if size[2] < 3 else "floor", tags=[14], **more)
    ribbons = []
    for i, (width, height, x, y, z, turn, paint) in enumerate(gifts):
        body, ribbon = gift(width, height, turn)
        piece.part(("Present", "Second present", "Third present", "Fourth present")[i], body.at(x, y, z), paint, "fabric")
        ribbons.append(ribbon.at(x, y, z))
    return piece.part("Ribbons", ribbons, "sun", "fabric")


def stocking():
    piece = festive("Christmas_stocking", 1403, "Christmas stocking", (1, 1, 2), "wall", tags=[23])
    piece.part("Stocking", bar([(-0.05, 0.46, 0.09), (-0.055, 0.24, 0.09), (-0.044, 0.165, 0.09), (-0.01, 0.125, 0.09), (0.04, 0.11, 0.09), (0.1, 0.11, 0.09)], 0.093, 9, 0.098), "red", "fabric")
    piece.part("Fur", [outside(ring(0.075, 0.1, 12, 5, 0.12), 0, 0.085).at(-0.05, 0.4, 0.1), body([(x, 0.11, 0.09) for x in (0.08, 0.085, 0.15, 0.2, 0.217)], [0.09, 0.107, 0.1, 0.06, 0], 9)], "white", "fabric")
    return piece.part("Sweets", [bar(curve([(-0.09, 0.46, 0.09), (-0.09, 0.53, 0.09), (-0.05, 0.57, 0.09), (-0.015, 0.54, 0.09)], 2), 0.022, 5), ball(0.052, 7, 3).at(0.01, 0.45, 0.12)], "leaf", "plastic")


def spike(start, tip, radius):
    """Three faces that meet in the tip."""
    start, tip = np.array(start, float), np.array(tip, float)
    along = (tip - start) / np.linalg.norm(tip - start)
    side = np.cross(along, (0.3, 0.2, 1))
    side /= np.linalg.norm(side)
    out = [side * math.cos(a) + np.cross(along, side) * math.sin(a) for a in (0, 2.1, 4.2)]
    return Shape([*(start + way * radius for way in out), tip], [*out, along], [(0, 1, 3), (1, 2, 3), (2, 0, 3)])


def boughs(way, radius, sides=10):
    """Fir twigs bound along a line of points: tufts that overlap, with a ragged edge."""
    tufts = []
    for n, (a, b) in enumerate(zip(way, way[1:])):
        along = (b - a) / np.linalg.norm(b - a)
        side = np.cross(along, (0, 0, 1))
        out = np.array([side * math.cos(t) + np.array((0, 0, 1)) * math.sin(t) for t in (np.arange(sides) + n % 2) * 2 * math.pi / sides])
        tips = np.arange(sides)[:, None] % 2
        rim = a + out * radius * (0.74 + 0.26 * tips) - along * radius * 0.35 * tips
        neck = b + out * radius * 0.6 + along * radius * 0.4
        i, k = np.arange(sides), (np.arange(sides) + 1) % sides
        tufts.append(Shape([*rim, *neck], [*(out + along * 0.3), *out], [*zip(i, k, k + sides), *zip(i, k + sides, i + sides)]))
        tufts.append(Shape([*rim, a], [*(out * 0.4 - along), -along], [*zip(i, k, np.full(sides, sides))]))
    return join(*tufts)


def wreath():
    piece = festive("Christmas_wreath", 1404, "Christmas wreath", (2, 1, 3), "wall", tags=[23, 10])
    way = np.array([(0.28 * math.cos(a), 0.48 + 0.28 * math.sin(a), 0.11) for a in [math.pi * i / 7 for i in range(15)]])
    piece.part("Green", boughs(way, 0.13, 8), "forest", "green")
    berries = [dot(0.046, 1.2).at(0.28 * math.cos(a) + x, 0.48 + 0.28 * math.sin(a) + y, 0.2) for a in np.radians((-15, 38, 90, 142, 195)) for x, y in ((-0.035, 0), (0.035, 0.02))]
    return piece.part("Berries", berries, "coral", "green").part("Bow", bow(0.21).at(0, 0.2, 0.24), "red", "fabric")


def cane(height, reach, radius):
    """A stick with a hook, whose two colours wind around each other."""
    hook = circle(reach, 9, 0, height - reach - radius, 180, -15)
    way = [(-reach, y) for y in np.linspace(0, hook[0][1], round(hook[0][1] / (reach * 0.54)))[:-1]] + hook
    rings = bar([(x, y, 0) for x, y in way], radius, 8).points[:-2].reshape(-1, 8, 3)
    middles = rings.mean(axis=1, keepdims=True)
    rings = [middle + (np.roll(ring_, -i, axis=0) - middle) * np.where(np.arange(8) % 2, 1.1, 0.92)[:, None] for i, (ring_, middle) in enumerate(zip(rings, middles))]
    stick = skin([*rings, np.repeat(middles[-1] + (0, -radius * 0.4, 0), 8, axis=0)])
    return [stick.only((stick.triangles % 4 == colour_).any(axis=1)) for colour_ in (3, 1)]


def canes():
    piece = festive("Christmas_cane", 1405, "Candy cane", (1, 1, 4), tags=[14])
    stick, stripes = (shape.turn(z=-4, y=-30).at(-0.02, 0.04, 0) for shape in cane(1.1, 0.13, 0.062))
    return piece.part("Cane", stick, "white", "plastic").part("Stripes", stripes, "red", "plastic").part("Snow", [ball(0.18, 14, 4, 0.11, lower=False).at(-0.06, 0, 0), ball(0.1, 10, 4, 0.07, lower=False).at(0.11, 0, 0.08)], "paper", "stone")


def gingerbread_house():
    piece = festive("Christmas_gingerbread", 1406, "Gingerbread house", (1, 1, 2), "small", tags=[13, 28], level=3)
    piece.part("Gingerbread", [box(0.3, 0.2, 0.28, 0.012).at(0, 0.03, 0), board([(-0.15, 0.23), (0.15, 0.23), (0, 0.41)], 0.27, 0.004)], "tan")
    piece.part("Icing", [board([(-0.21, 0.19), (0, 0.42), (0.21, 0.19), (0.21, 0.225), (0, 0.475), (-0.21, 0.225)], 0.34, 0.01), cylinder(0.23, 0.03, 14, 0.012), box(0.055, 0.13, 0.055, 0.01, skip="-y").at(0, 0.42, -0.05)], "white", "stone")
    piece.part("Sweets", [ball(0.033, 6, 4, 0.04, lower=False).turn(z=-48).at(0.052 + k * 0.06, 0.411 - k * 0.0665, z).mirrored() for k in range(3) for z in ((-0.1, 0, 0.1) if k % 2 == 0 else (-0.05, 0.05))], "coral", "plastic")
    return piece.part("Door", [board(arch(0.08, 0.13, 5), 0.012, 0.003, back=False).at(0, 0.03, 0.145), board(heart(0.07), 0.012, 0.003, back=False).at(0, 0.25, 0.14)], "mint", "plastic")


def sleigh():
    piece = festive("Christmas_sleigh", 1407, "Sleigh", (3, 3, 4), "seat", seats=(1, 1), tags=[6, 14], level=4)
    side = [(0.44, 0.24), (0.6, 0.3), (0.7, 0.42), (0.72, 0.56), (0.67, 0.65), (0.59, 0.61), (0.5, 0.54), (0.41, 0.58), (0.34, 0.72), (0.28, 0.92), (0.18, 1.04), (0.06, 1.03), (-0.02, 0.92), (-0.1, 0.77),
            (-0.24, 0.67), (-0.42, 0.69), (-0.55, 0.82), (-0.66, 0.84), (-0.71, 0.73), (-0.69, 0.5), (-0.6, 0.33), (-0.44, 0.24)]
    piece.part("Sleigh", [board(side, 0.07, 0.022).turn(y=-90).copies((-0.55, 0, 0), (0.55, 0, 0)), box(1.1, 0.08, 1.15, 0.03, skip="-x +x").at(0, 0.3, 0.025), box(1.1, 0.66, 0.08, 0.025, skip="-x +x").turn(x=-14).at(0, 0.36, 0.2), box(1.1, 0.39, 0.06, 0.02, skip="-x +x").turn(x=-12).at(0, 0.33, -0.57)], "red")
    runner = bar([(0, 0.06, -0.68), (0, 0.045, 0.4), (0, 0.09, 0.58), (0, 0.2, 0.67), (0, 0.31, 0.68), (0, 0.37, 0.62)], 0.036, 5)
    piece.part("Runners", [runner.copies((-0.45, 0, 0), (0.45, 0, 0)), rod(0.05, 0.27, 0.05, skip="-y +y").copies(*((x, 0.05, z) for x in (-0.45, 0.45) for z in (-0.4, 0.25)))], "sun", "metal")
    sack = turned([(0.2, 0), (0.27, 0.14), (0.22, 0.38), (0.07, 0.52), (0.13, 0.62), (0, 0.58)], 10, 0).at(0.12, 0.37, -0.27)
    return piece.part("Cushion", [cushion(1.0, 0.14, 0.42).at(0, SEAT - 0.12, 0.5), cushion(1.0, 0.4, 0.14, skip="-y -z").turn(x=-14).at(0, SEAT, 0.27), sack], "cream", "fabric")


def nutcracker():
    piece = festive("Christmas_nutcracker", 1409, "Nutcracker", (1, 1, 5), tags=[14], level=3)
    look = lambda *shapes: join(*shapes).turn(y=-25)
    both = lambda shape, x, y=0, z=0: shape.at(x, y, z).mirrored()
    piece.part("Uniform", look(turned([(0.155, 0.38), (0.125, 0.52), (0.155, 0.76), (0.1, 0.8)], 12, 0), both(box(0.08, 0.3, 0.1, 0.025, skip="-y +y"), 0.19, 0.47)), "red")
    piece.part("Trousers", look(both(post(0, 0, 0.3, 0.066, sides=8), 0.07, 0.13)), "white")
    piece.part("Boots and hat", [cylinder(0.225, 0.06, 14, 0.016), look(both(box(0.115, 0.13, 0.18, 0.03, skip="-y"), 0.07, 0.05, 0.02), turned([(0.15, 1.05), (0.178, 1.38), (0, 1.41)], 12), both(dot(0.03), 0.058, 0.965, 0.117),
                                                                        box(0.2, 0.03, 0.12, 0.012).turn(x=12).at(0, 1.05, 0.11))], "ink")
    piece.part("Face", look(post(0, 0, 0.28, 0.135, 0.79, sides=12), dot(0.036, 1.2).at(0, 0.925, 0.128), both(ball(0.052, 6, 3), 0.19, 0.39)), "apricot")
    piece.part("Gold", look(*(rod(w, 0.034, 0.03, skip="-z").at(0, y, z) for w, y, z in ((0.14, 0.57, 0.13), (0.17, 0.68, 0.138))), both(ball(0.066, 8, 4, 0.06, lower=False), 0.19, 0.765), turned([(0.16, 1.075), (0.166, 1.13), (0.14, 1.14)], 12, 0),
                            ball(0.042, 6, 3).at(0, 1.4, 0), dot(0.045).at(0, 1.25, 0.155)), "sun", "metal")
    moustache = body([(0, 0.905, 0.135), (0.05, 0.885, 0.14), (0.105, 0.92, 0.115)], [0.02, 0.03, 0], 5)
    return piece.part("Beard", look(moustache.mirrored(), turned([(0, 0), (0.085, 0.12), (0.06, 0.15)], 7).size(1, 1, 0.5).at(0, 0.72, 0.125)), "paper", "fabric")


def reindeer():
    piece = festive("Christmas_reindeer", 1410, "Reindeer", (1, 2, 5), tags=[14], level=3)
    look = lambda *shapes: join(*shapes).turn(y=-28).at(0, 0, 0.16)  # the head looks at the viewer
    trunk = body([(0, 0.5, z) for z in (-0.43, -0.4, -0.26, 0, 0.14, 0.25, 0.27)], [0, 0.12, 0.21, 0.205, 0.2, 0.11, 0], 10)
    neck = body([(0, 0.45, 0.06), (0, 0.65, 0.13), (0, 0.9, 0.16)], [0.17, 0.14, 0.09], 8)
    ear = body([(0.1, 1.0, -0.03), (0.19, 1.06, -0.03), (0.25, 1.07, -0.02)], [0.03, 0.05, 0], 5)
    piece.part("Fur", [trunk, neck, post(0, 0, 0.44, 0.075, end=0.05, sides=7).copies(*((x * 0.115, 0, z) for x in (-1, 1) for z in (-0.25, 0.09))), ball(0.06, 6, 3).at(0, 0.56, -0.43),
                       look(body([(0, y, z) for y, z in ((0.99, -0.15), (0.985, -0.11), (0.965, 0), (0.93, 0.1), (0.89, 0.19), (0.885, 0.235))], [0, 0.11, 0.165, 0.15, 0.1, 0], 10), ear.mirrored())], "tan", "fabric")
    antler = join(bar(curve([(0.06, 1.08, -0.02), (0.13, 1.2, -0.04), (0.14, 1.33, -0.02), (0.1, 1.45, 0.01)], 1), 0.03, 5, 0.02), bar([(0.125, 1.18, -0.03), (0.21, 1.25, 0), (0.22, 1.34, 0.02)], 0.026, 5, 0.018))
    piece.part("Antlers", look(antler.mirrored()), "birch").part("Nose", look(ball(0.056, 8, 4).at(0, 0.86, 0.22)), "red", "light")
    return piece.part("Scarf", [outside(ring(0.12, 0.09, 12, 5, 0.11), 0, (0.12, 9, 0.12)).turn(x=10).at(0, 0.69, 0.14), box(0.1, 0.24, 0.05, 0.02).turn(x=-6, z=8).at(-0.09, 0.47, 0.29)], "leaf", "fabric").part(
        "Eyes", inked(look(dot(0.032, 0.8).turn(x=-25, y=38).at(0.092, 1.004, 0.156).mirrored())), "ink", "plastic").switch("Nose")


def snowflake():
    arm = join(rod(0.035, 0.38, 0.03, skip="-y -z"), *(rod(0.028, 0.12, 0.03, skip="-y -z").turn(z=s * 52).at(0, y, 0) for s in (-1, 1) for y in (0.17, 0.27)))
    arm = Shape(arm.points, arm.normals + (0, 0, 0.8), arm.triangles)  # what faces the room shines brightest
    piece = festive("Christmas_snowflake", 1411, "Snowflake light", (2, 1, 3), "wall", tags=[12, 23])
    return piece.part("Snowflake", [arm.turn(z=a).at(0, 0.45, 0.04) for a in range(0, 360, 60)], "blue", "light").part("Middle", [cylinder(0.07, 0.05, 6, 0.012, bottom=True).turn(x=90).at(0, 0.45, 0.02)], "white", "plastic").switch("Snowflake")


def bells():
    piece = festive("Christmas_bells", 1412, "Golden bells", (2, 1, 2), "wall", tags=[23])
    bell = join(turned([(0.165, 0), (0.165, 0.03), (0.115, 0.09), (0.095, 0.2), (0.05, 0.258), (0, 0.28)], 12, 0.012), ball(0.05, 7, 3).at(0, -0.04, 0))
    return piece.part("Bells", [bell.turn(z=-20).at(-0.17, 0.12, 0.18), bell.turn(z=20).at(0.17, 0.12, 0.18)], "sun", "metal").part("Bow", bow(0.21).at(0, 0.42, 0.26), "red", "fabric")


def garland():
    piece = festive("Christmas_garland", 1413, "Fir garland", (4, 1, 2), "wall", tags=[23, 12])
    way = curve([(-0.88, 0.42, 0.08), (-0.45, 0.22, 0.08), (0, 0.38, 0.08), (0.45, 0.22, 0.08), (0.88, 0.42, 0.08)], 5)
    piece.part("Green", [boughs(way[:11], 0.11, 8), boughs(way[:9:-1], 0.11, 8)], "forest", "green")  # from both ends to the middle
    return piece.part("Lights", [dot(0.046, 1.2).at(x, y + 0.02, z + 0.09) for x, y, z in way[1::4]], "lemon", "light").part("Baubles", [dot(0.066, 1.1).at(x, y - 0.07, z + 0.07) for x, y, z in way[3::4]], "coral", "plastic").switch("Lights")


def igloo():
    piece = festive("Christmas_igloo", 1414, "Igloo", (4, 4, 4), tags=[15], level=5)
    piece.part("Snow", [ball(0.82, 18, 10, 1.08, lower=False).at(0, 0, -0.12), board(arch(0.86, 0.72, 8), 0.4, 0.05).at(0, 0, 0.74)], "paper", "stone")
    dome = lambda y: 0.82 * math.sqrt(1 - (y / 1.08) ** 2) + 0.007
    courses = (0, 0.3, 0.6, 0.92)
    lines = [turned([(dome(y - 0.012), y - 0.012), (dome(y + 0.012), y + 0.012)], 22) for y in courses[1:]]
    for n, (y, top) in enumerate(zip(courses, courses[1:])):  # the blocks of a course stand on the gaps below
        way = [(x, up, dome(up)) for up in (y, (y + top) / 2, top) for x in (-0.015, 0.015)]
        lines.append(Shape(way, np.multiply(way, (0, 0.6, 1)), [(0, 1, 3), (0, 3, 2), (2, 3, 5), (2, 5, 4)]).around(8 - n, 20 + 14 * n))
    return piece.part("Joints", inked(*lines, down=0.8).at(0, 0, -0.12), "ice", "stone").part("Entrance", inked(board(arch(0.6, 0.56, 8), 0.012, 0.002, back=False).at(0, 0, 0.945)), "navy", "stone")


def festive_table():
    piece = festive("Christmas_table", 1418, "Festive table", (4, 2, 3), "table", tags=[5, 30], level=3)
    edge = rectangle(1.74, 0.76, 0.05, 1, 0, -0.38)
    piece.part("Cloth", [box(1.92, 0.05, 0.93, 0.02).at(0, 0.85, 0), folds(edge, 34, (0.87, 0.03, 0), (0.56, 0.075, 0.025))], "red", "fabric")
    end = board([(-0.25, 0.2), (-0.25, 0.06), (0, -0.06), (0.25, 0.06), (0.25, 0.2)], 0.02, 0.004)
    fur = folds(edge, 34, (0.57, 0.075, 0.025), (0.56, 0.09, 0.025), (0.48, 0.085, 0.025))
    piece.part("Runner", [rod(0.5, 0.006, 0.975).at(0, 0.897, 0), end.copies((0, 0.7, 0.478), (0, 0.7, -0.478)), fur], "white", "fabric")
    return piece.part("Legs", post(0, 0, 0.7, 0.07, end=0.045, sides=8).copies(*((x * 0.8, 0, z * 0.32) for x in (-1, 1) for z in (-1, 1))), "walnut")


def cane_lamp():
    piece = festive("Christmas_lamp", 1420, "Candy cane lamp", (1, 1, 5), tags=[12])
    stick, stripes = (shape.turn(y=-30).at(-0.02, 0.04, 0) for shape in cane(1.42, 0.125, 0.052))
    piece.part("Cane", [stick, ball(0.2, 12, 4, 0.12, lower=False).at(-0.05, 0, 0)], "white", "plastic")
    hang = lambda shape: shape.at(0.105, 0, 0).turn(y=-30).at(-0.02, 0, 0)
    piece.part("Stripes", [stripes, hang(cylinder(0.055, 0.06, 8, 0.012).at(0, 1.15, 0))], "red", "plastic")
    return piece.part("Light", hang(ball(0.125, 14, 6, 0.27).at(0, 0.9, 0)), "lemon", "light").switch("Light")


def gingerbread_man():
    piece = festive("Christmas_biscuit", 1421, "Gingerbread friend", (1, 1, 2), "small", tags=[15])
    outline = blob([(0, 0.155, 0.12), (0, 0, 0.1), (-0.14, 0.045, 0.058), (0.14, 0.045, 0.058), (-0.085, -0.165, 0.065), (0.085, -0.165, 0.065), (-0.05, -0.08, 0.075), (0.05, -0.08, 0.075), (-0.07, 0.02, 0.06), (0.07, 0.02, 0.06)], 36)
    stand = lambda *shapes: join(*shapes).turn(x=-8).turn(y=-35).at(0, 0.235, 0)
    line = lambda *points: bar(points, 0.013, 4)
    piece.part("Biscuit", stand(puffy(outline, 0.11, (0, 0))), "tan")
    cuffs = [line((s * 0.127, 0.088, 0.03), (s * 0.12, 0.05, 0.05), (s * 0.137, 0.008, 0.043)) for s in (-1, 1)] + [line((s * 0.125, -0.146, 0.034), (s * 0.085, -0.13, 0.05), (s * 0.035, -0.16, 0.047)) for s in (-1, 1)]
    piece.part("Icing", stand(dot(0.023).copies((-0.045, 0.18, 0.04), (0.045, 0.18, 0.04)), line((-0.055, 0.13, 0.048), (-0.025, 0.105, 0.05), (0.025, 0.105, 0.05), (0.055, 0.13, 0.048)), *cuffs), "white", "stone")
    return piece.part("Buttons", stand(dot(0.025).copies((0, -0.01, 0.052), (0, -0.08, 0.05)), bow(0.07, tails=False).at(0, 0.045, 0.06)), "coral", "plastic")


def snowy_fir():
    piece = festive("Christmas_fir", 1422, "Snowy fir", (2, 2, 6), tags=[10])
    up = lambda shape: shape.at(0, 0.1, 0)
    return piece.part("Fir", up(fir(1.62, 0.45, 7)), "forest", "green").part("Snow", [up(fir(1.62, 0.45, 7, snow=True)), ball(0.4, 14, 4, 0.09, lower=False), ball(0.14, 8, 4, 0.11, lower=False).at(-0.24, 0, 0.26)], "paper", "stone").part(
        "Trunk", post(0, 0, 0.4, 0.09, sides=8), "walnut")


def cocoa():
    piece = festive("Christmas_cocoa", 1423, "Hot chocolate", (1, 1, 1), "small", tags=[28, 13])
    piece.part("Mug", [turned([(0.092, 0.01), (0.115, 0.045), (0.12, 0.12), (0.113, 0.19), (0.104, 0.204), (0.094, 0.15)], 14, 0.008), outside(ring(0.052, 0.03, 10, 5).turn(x=90).at(0.128, 0.11, 0), 0, (0.12, 9, 0.12))], "red", "stone")
    biscuit = board(heart(0.15, 6), 0.03, 0.01).at(0, 0.03, 0.16).turn(x=-12).turn(y=-62)
    return piece.part("Cocoa", [turned([(0.1, 0.17), (0, 0.17)], 14), biscuit], "walnut", "wood").part("Marshmallows", cylinder(0.034, 0.046, 8, 0.012).copies((-0.042, 0.16, 0.03), (0.042, 0.16, 0.02), (0, 0.165, -0.045)), "paper", "fabric").part(
        "Saucer", turned([(0.12, 0), (0.235, 0.035), (0.085, 0.012)], 16, 0), "white", "stone")


def star_lantern():
    piece = festive("Christmas_star", 1425, "Star lantern", (1, 1, 3), tags=[12])
    outline = star(0.235)
    frame = [bar([(*a, 0), (*b, 0)], 0.013, 4) for a, b in zip(outline, outline[1:] + outline[:1])]
    place = lambda shape: shape.turn(y=-40).at(0, 0.57, 0)
    return piece.part("Star", place(both_sides(gem(outline, 0.1))), "lemon", "light").part(
        "Stand", [cylinder(0.13, 0.03, 12, 0.01), post(0, 0, 0.47, 0.02), place(join(*frame))], "walnut").switch("Star")


def christmas_rug():
    snow = [[(x + a, z + b) for a, b in star(0.2, 6, 0.42)] for x, z in ((-0.62, 0.36), (0.62, 0.36), (-0.62, -0.36), (0.62, -0.36))]
    tree_ = [(0.08, -0.6), (0.08, -0.42), (0.44, -0.42), (0.24, -0.12), (0.34, -0.12), (0.16, 0.16), (0.25, 0.16), (0, 0.58)]
    piece = rug("Christmas_rug", 1424, "Christmas rug", (4, 3), [("Border", rectangle(1.96, 1.46, 0.2, 3, 0, -0.73), "white"), ("Rug", rectangle(1.76, 1.26, 0.14, 3, 0, -0.63), "red"),
                                                               ("Snowflakes", snow, "white"), ("Tree", tree_ + [(-x, y) for x, y in tree_[-2::-1]], "leaf")], season=CHRISTMAS)
    piece.tags.append(CHRISTMAS)
    return piece


def santa_chair():
    piece = armchair("Christmas_armchair", 1415, "Santa’s armchair", "red", "gold", "round", high=4, season=CHRISTMAS, level=4)
    piece.tags.append(CHRISTMAS)
    back = [(-0.43, 0.6, -0.345), *curve([(-0.43, 0.95, -0.345), (-0.34, 1.1, -0.345), (0, 1.125, -0.345), (0.34, 1.1, -0.345), (0.43, 0.95, -0.345)], 2), (0.43, 0.6, -0.345)]
    return piece.part("Fur", [bar(back, 0.085, 6), bar([(-0.44, 0.12, 0.4), (0.44, 0.12, 0.4)], 0.07, 6), *(ball(0.125, 10, 4, 0.15).turn(x=90).at(x, 0.53, 0.335) for x in (-0.38, 0.38))], "white", "fabric")


# --- Valentine's Day ---


def love(*rest, **more):
    return seasonal(VALENTINE, *rest, **more)


def love_seat():
    piece = love("Valentine_couch", 1300, "Love seat", (4, 2, 4), "seat", tags=[6], level=4)
    piece.part("Back", [plump_heart(1.02, 0.27).at(-0.46, 0.22, -0.33), plump_heart(1.02, 0.27).at(0.46, 0.22, -0.33), box(1.5, 0.52, 0.14, 0.05).at(0, 0.28, -0.36), box(1.9, 0.2, 0.86, 0.06, soft=True).at(0, 0.1, 0.03)], "red", "fabric")
    buttons = [dot(0.035).at(x, 0.78, -0.2) for x in (-0.46, 0.46)]
    return piece.part("Cushions", [cushion(0.92, 0.19, 0.66).copies((-0.465, SEAT - 0.18, 0.12), (0.465, SEAT - 0.18, 0.12)), *buttons], "blush", "fabric").part("Feet", feet(1.8, 0.8, 0.12, 0.055), "sun", "metal")


def rose():
    """A bud in a cup of petals."""
    six = np.arange(6) * math.tau / 6
    return skin([[(r * math.sin(a + turn), y, r * math.cos(a + turn)) for a in six] for r, y, turn in ((0.4, 0, 0), (1, 0.75, 0.2), (1, 0.75, 0.2), (0.6, 0.6, 0.5), (0.6, 1.05, 0.8), (0, 1.25, 0.8))])


def roses():
    piece = love("Valentine_roses", 1301, "Dozen roses", (1, 1, 2), "small", tags=[10, 13])
    piece.part("Vase", turned([(0.088, 0), (0.125, 0.06), (0.12, 0.12), (0.07, 0.2), (0.1, 0.25), (0, 0.22)], 12, 0.008), "white", "stone")
    heads = []
    for i in range(12):
        out = ((i + 0.1) / 11) ** 0.5
        heads.append(rose().size(0.068).turn(x=52 * out).at(0, 0.45 - 0.11 * out * out, 0.135 * out).turn(y=i * 137.5))
    leaves = body([(0, 0.3, 0.06), (0, 0.32, 0.14), (0, 0.28, 0.22)], [0.04, 0.06, 0], 5, 0.4).around(5)
    return piece.part("Roses", heads, "red", "fabric").part("Leaves", [turned([(0.06, 0.22), (0.14, 0.36), (0, 0.42)], 9, 0), leaves], "forest", "green")


def heart_lamp():
    piece = love("Valentine_lamp", 1302, "Heart lamp", (1, 1, 2), "small", tags=[12])
    look = lambda *shapes: join(*shapes).turn(y=-35)
    feather = board([(-0.02, 0), (0.045, 0.03), (0.045, 0.1), (0, 0.07), (-0.045, 0.1), (-0.045, 0.03)], 0.03, 0.008)
    arrow = join(bar([(0, -0.21, 0), (0, 0.2, 0)], 0.014, 5), turned([(0.055, 0.19), (0, 0.29)], 6), feather.at(0, -0.29, 0)).turn(z=-66).at(0, 0.36, 0)
    piece.part("Foot", [turned([(0.13, 0), (0.13, 0.03), (0.04, 0.06), (0.03, 0.2)], 12, 0.012), look(arrow)], "sun", "stone")
    return piece.part("Heart", look(plump_heart(0.42, 0.22).at(0, 0.14, 0)), "berry", "light").switch("Heart")


def chocolates():
    piece = love("Valentine_chocolates", 1303, "Box of chocolates", (1, 1, 1), "small", tags=[13, 28])
    lie = lambda outline, thick, y: board(outline, thick, 0.012, back=False).at(0, -0.235, 0).turn(x=-90).turn(y=-40).at(0, y, 0)
    piece.part("Box", [lie(heart(0.46, 6), 0.1, 0.05)], "red", "fabric")
    places = [(x, z, n) for n, (x, z) in enumerate(((-0.13, -0.1), (0, -0.045), (0.13, -0.1), (-0.07, 0.035), (0.07, 0.035), (0, 0.14)))]
    swirls = [ball(0.024, 6, 4, 0.028, lower=False).at(x, 0.157, z) for x, z, n in places if n % 2 == 0]
    piece.part("Paper", [lie([(x * 0.87, 0.027 + y * 0.87) for x, y in heart(0.46, 6)], 0.03, 0.094), join(*swirls).turn(y=-40)], "cream", "fabric")
    return piece.part("Chocolates", join(*(box(0.085, 0.06, 0.085, 0.02).at(x, 0.1, z) if n % 2 else ball(0.052, 8, 4, 0.06, lower=False).at(x, 0.105, z) for x, z, n in places)).turn(y=-40), "walnut", "wood")


def heart_pouffe():
    piece = love("Valentine_pouffe", 1304, "Heart pouffe", (3, 2, 2), "seat", seats=(1, 1), tags=[6])
    outline = [(-x * 1.34, 0.45 - y * 1.06) for x, y in heart(0.9)]  # broad in front, where somebody sits
    frill = folds([(x, -y) for x, y in outline], 52, (0.3, -0.01, 0), (0.02, 0.012, 0.022))
    buttons = dot(0.04).turn(x=-90).copies((-0.27, 0.425, 0.14), (0.27, 0.425, 0.14), (0, 0.43, -0.15))
    return piece.part("Pouffe", [frill, buttons], "blush", "fabric").part("Top", puffy(outline, 0.3, (0, -0.08)).size(1.03, 1.03, 1).turn(x=-90).at(0, 0.3, 0), "red", "fabric")


def letter_box():
    piece = love("Valentine_letters", 1305, "Love letter box", (1, 1, 5), tags=[14])
    piece.part("Box", [board(arch(0.38, 0.42, 8), 0.42, 0.03).at(0, 0.92, -0.01), board(arch(0.31, 0.35, 8), 0.04, 0.014, back=False).at(0, 0.95, 0.21)], "rose", "metal")
    piece.part("Post", [turned([(0.2, 0), (0.19, 0.05), (0.05, 0.105)], 10, 0.016), turned([(0.065, 0.09), (0.05, 0.2), (0.05, 0.8), (0.11, 0.92)], 10)], "white")
    side = plump_heart(0.22, 0.08, back=False)
    return piece.part("Heart", [side.at(0, 0.97, 0.215), side.turn(y=-90).at(-0.185, 0.97, -0.08), side.turn(y=90).at(0.185, 0.97, 0)], "red", "metal").part(
        "Flag", [rod(0.025, 0.3, 0.035).at(-0.205, 1.08, 0.12), box(0.03, 0.1, 0.15, 0.01).at(-0.205, 1.3, 0.065)], "sun", "metal")


def cupid():
    piece = love("Valentine_cupid", 1306, "Cupid’s bow", (2, 1, 3), "wall", tags=[23])
    limb = body(curve([(0, 0.5, 0.06), (0.14, 0.57, 0.06), (0.31, 0.46, 0.06), (0.39, 0.26, 0.06), (0.45, 0.25, 0.06)], 2), [0.055, 0.062, 0.066, 0.066, 0.06, 0.052, 0.045, 0.04, 0], 6)
    piece.part("Bow", [limb.mirrored(), bar([(-0.4, 0.27, 0.06), (0, 0.12, 0.08), (0.4, 0.27, 0.06)], 0.014, 4)], "sun", "metal")
    feather = board([(0, 0), (0.13, -0.08), (0.13, 0.08), (0, 0.18)], 0.03, 0.008).mirrored()
    return piece.part("Arrow", [bar([(0, 0.08, 0.13), (0, 0.5, 0.13)], 0.03, 6), feather.copies((0, 0.09, 0.13))], "white").part("Heart", plump_heart(0.46, 0.2).at(0, 0.42, 0.15), "red", "fabric")


# --- Easter ---


def spring(*rest, **more):
    return seasonal(EASTER, *rest, **more)


def egg_line(radius, height):
    steps = (0.15, 0.28, 0.4, 0.53, 0.66, 0.78, 0.88, 0.96) if radius > 0.1 else (0.16, 0.4, 0.66, 0.88)
    return [(radius * math.sin(math.pi * t) ** 0.85 * (1.08 - 0.22 * t), height * (1 - math.cos(math.pi * t)) / 2) for t in steps]


def egg_radius(radius, height, y):
    line = [(0, 0), *egg_line(radius, height), (0, height)]
    return np.interp(y, [y for _, y in line], [r for r, _ in line])


def egg_shape(radius, height):
    line = [(0, 0), *egg_line(radius, height), (0, height)]
    return body([(0, y, 0) for _, y in line], [r for r, _ in line], 22 if radius > 0.1 else 7)


def band(radius, y, width, wave):
    """A stripe around something round, which goes up and down as `wave` says. `radius` gives its radius at a height."""
    angle, wave = np.arange(len(wave)) * math.tau / len(wave), np.array(wave)
    edges = [(radius(y + wave + side * width / 2) + out, y + wave + side * width / 2) for side, out in ((-1, -0.01), (-1, 0.017), (1, 0.017), (1, -0.01))]
    return skin([np.column_stack([r * np.sin(angle), up, r * np.cos(angle)]) for r, up in edges])


def big_egg(key, number, name, paint, stripe, other, flowers=False, **more):
    piece = spring(key, number, name, (2, 2, 4), tags=[14], **more)
    up = lambda *shapes: join(*shapes).at(0, 0.06, 0)
    wave = np.tile(0.03 * np.cos(np.arange(5) * math.tau / 5), 4) if flowers else np.tile((-0.04, 0.04), 10)
    piece.part("Egg", up(outside(egg_shape(0.43, 1.08), 0, 0.26)), paint, "stone").part("Bands", up(*(band(lambda y: egg_radius(0.43, 1.08, y), y, 0.1, wave) for y in (0.3, 0.76))), stripe, "stone")
    petals = puffy([(r * math.cos(a), r * math.sin(a)) for a, r in zip(np.arange(15) * math.tau / 15, (0.06, 0.1, 0.1) * 5)], 0.07, back=False) if flowers else dot(0.07, 0.55)
    piece.part("Spots", up(wrapped(petals, 0.4).at(0, 0.53).around(5 if flowers else 6, -35)), other, "stone")
    blades = [spike((0.4 * math.sin(a), 0.03, 0.4 * math.cos(a)), ((0.42 + 0.04 * (i % 2)) * math.sin(a + 0.1), 0.14 + 0.05 * (i % 3), (0.42 + 0.04 * (i % 2)) * math.cos(a + 0.1)), 0.045) for i, a in enumerate(np.arange(26) * math.tau / 26)]
    return piece.part("Grass", [ball(0.44, 14, 2, 0.1, lower=False), *blades], "leaf", "green")


def egg_basket():
    piece = spring("Easter_basket", 1326, "Easter basket", (1, 1, 2), "small", tags=[13])
    angle = np.arange(20) * math.tau / 20
    woven = [(0.13 + 0.06 * row / 4 + 0.011 * (-1) ** (np.arange(20) + row), 0.04 * row) for row in range(5)]
    piece.part("Basket", [skin([np.column_stack([r * np.sin(angle), np.full(20, y), r * np.cos(angle)]) for r, y in woven]), turned([(0.18, 0.16), (0, 0.16)], 14), ring(0.195, 0.042, 14, 4).at(0, 0.145, 0),
                          bar([(x, y * 1.5 + 0.13, 0) for x, y in circle(0.19, 8, 0, 0, 0, 180)], 0.024, 5)], "oak")
    eggs = [egg_shape(0.088, 0.2).turn(x=tilt, z=z).at(x, 0.12, y) for x, y, z, tilt in ((-0.085, 0.02, 14, 4), (0.085, 0.03, -16, 4), (0.01, -0.09, 4, -12), (0, 0.09, 4, 18))]
    return piece.part("Egg", eggs[0], "sky", "stone").part("Second egg", eggs[1], "rose", "stone").part("Third egg", join(*eggs[2:]), "sun", "stone")


def chocolate_bunny():
    piece = spring("Easter_bunny", 1341, "Chocolate bunny", (1, 1, 3), tags=[14], level=2)
    look = lambda *shapes: join(*shapes).turn(y=-30)
    ear = lambda size, out: body([(0.045, 0.53, out), (0.07, 0.66, out), (0.09, 0.79, out), (0.1, 0.855, out), (0.102, 0.88, out)], np.array([0.035, 0.055, 0.058, 0.038, 0]) * size, 7, 0.6)
    shapes = [body([(0, y, 0) for y in (0, 0.07, 0.17, 0.3, 0.4)], [0.17, 0.205, 0.19, 0.145, 0.08], 12), ball(0.15, 14, 6, 0.27).at(0, 0.32, 0.03), ear(1, 0.01).mirrored(), ball(0.065, 7, 3, 0.09).at(0.09, 0, 0.16).mirrored(), ball(0.07, 7, 4).at(0, 0.05, -0.17),
              body([(0.12, 0.27, 0.03), (0.14, 0.25, 0.08), (0.1, 0.2, 0.16), (0.07, 0.2, 0.2)], [0, 0.045, 0.045, 0], 6).mirrored()]
    return piece.part("Chocolate", look(*shapes), "walnut", "wood").part("Bow", look(ring(0.126, 0.05, 12, 4).at(0, 0.318, 0.005), bow(0.15, tails=False).at(0, 0.315, 0.185)), "sun", "fabric").part(
        "Face", look(dot(0.03, 1).at(0.065, 0.495, 0.15).mirrored(), dot(0.02, 1.4).at(0, 0.455, 0.172), bar([(0, 0.435, 0.178), (0.025, 0.415, 0.175), (0.052, 0.43, 0.165)], 0.009, 4).mirrored(), ear(0.62, 0.03).at(0, -0.02).mirrored()), "cream", "stone")


def carrot():
    piece = spring("Easter_carrot", 1328, "Giant carrot", (1, 1, 4), tags=[14, 10])
    line = [(0.05, 0.04), (0.12, 0.2), (0.22, 0.55), (0.23, 0.64), (0.205, 0.72), (0.13, 0.775), (0, 0.79)]
    crease = lambda y, turn: bar([(np.interp(y, [y for _, y in line], [r for r, _ in line]) * math.sin(a), y, np.interp(y, [y for _, y in line], [r for r, _ in line]) * math.cos(a)) for a in (-0.5, 0, 0.5)], 0.014, 3).turn(y=turn)
    piece.part("Carrot", [turned(line, 12, 0.01), *(crease(0.17 + 0.085 * i, 137 * i - 30) for i in range(6))], "orange", "green")
    frond = body([(0, 0.74, 0.02), (0, 0.85, 0.08), (0, 0.96, 0.16), (0, 1.0, 0.235)], [0.035, 0.075, 0.085, 0], 6, 0.6)
    return piece.part("Green", [frond.around(5, 20), body([(0, 0.75, 0), (0, 0.92, 0), (0, 1.08, 0), (0, 1.19, 0)], [0.04, 0.075, 0.085, 0], 7)], "leaf", "green").part("Earth", ball(0.22, 12, 4, 0.13, lower=False), "cocoa", "stone")


def egg_chair():
    """An egg in its cup; something has hatched from it, so that one can sit in it."""
    piece = spring("Easter_chair", 1329, "Egg chair", (3, 2, 5), "seat", seats=(1, 1), tags=[6], level=4)
    angle = np.arange(22) * math.tau / 22
    edge = 0.34 + 1.0 * ((1 - np.cos(angle)) / 2) ** 1.3 + 0.045 * (-1) ** np.arange(22)
    def at(part, below=0.0):
        y = 0.02 + (edge - 0.02) * part
        r = egg_radius(0.49, 1.5, y) - below
        return np.column_stack([r * np.sin(angle), y + 0.05, r * np.cos(angle)])
    parts = (0, 0.12, 0.3, 0.53, 0.77, 1)
    piece.part("Shell", skin([*map(at, parts), at(1), at(1, 0.035)]), "white", "plastic")
    lining = skin([at(part, 0.035) for part in parts[1:]])
    piece.part("Lining", [outside(inside(lining), 0, (9, 0.4, 9)), skin([at(0.54, -0.012), at(0.7, -0.006)])], "mint", "fabric")
    spots = [dot(0.065, 0.5).turn(y=math.degrees(angle[i])).at(*at(0.86, 0.01)[i]) for i in range(6, 17, 2)]
    piece.part("Cushion", [turned([(0.37, SEAT - 0.08), (0.395, SEAT - 0.04), (0.34, SEAT), (0, SEAT)], 14, 0.02), *spots], "sun", "fabric")
    return piece.part("Foot", turned([(0.34, 0), (0.26, 0.08), (0.4, 0.21), (0.3, 0.2)], 18, 0), "sky", "metal")


def chick():
    piece = spring("Easter_chick", 1330, "Chick", (1, 1, 1), "small", tags=[15])
    look = lambda *shapes: join(*shapes).turn(y=-35)
    plump = body([(0, y, z) for y, z in ((0.01, 0), (0.03, 0), (0.08, -0.01), (0.13, 0), (0.175, 0.015), (0.215, 0.02), (0.247, 0.02), (0.268, 0.02), (0.276, 0.02))], [0.05, 0.1, 0.128, 0.112, 0.095, 0.091, 0.07, 0.038, 0], 14)
    wing = body([(0.055, 0.155, 0.02), (0.1, 0.137, 0.01), (0.135, 0.103, -0.012), (0.155, 0.074, -0.035), (0.163, 0.06, -0.046)], [0.03, 0.05, 0.05, 0.031, 0], 7)
    tuft = [spike((0, 0.255, 0.02), (x, 0.3, z), 0.02) for x, z in ((-0.025, 0.03), (0.02, 0.035), (0, -0.01))]
    piece.part("Chick", look(plump, wing.mirrored(), body([(0, 0.08, -0.08), (0, 0.11, -0.14), (0, 0.15, -0.18)], [0.06, 0.045, 0], 6), *tuft), "lemon", "fabric")
    toes = board([(-0.05, 0.0), (0.05, 0), (0.06, 0.1), (0.025, 0.07), (0, 0.11), (-0.025, 0.07), (-0.06, 0.1)], 0.02, 0.005, back=False).turn(x=-90).size(0.8, 1, -1).at(0.055, 0.01, 0.02)
    return piece.part("Beak", look(turned([(0.032, 0), (0, 0.06)], 5).size(1.1, 1, 0.8).turn(x=95).at(0, 0.2, 0.095), toes.mirrored()), "orange", "plastic").part("Eyes", inked(look(dot(0.02, 0.7).turn(y=25).at(0.041, 0.213, 0.09).mirrored())), "ink", "plastic")


def egg_tree():
    piece = spring("Easter_tree", 1331, "Easter egg tree", (1, 1, 5), tags=[10, 14], level=3)
    piece.part("Branches", post(0, 0, 0.7, 0.04, 0.2), "birch")
    piece.part("Pot", [post(0, 0, 0.21, 0.18, end=0.13, sides=12), turned([(0.205, 0.2), (0.205, 0.26), (0, 0.25)], 12, 0.01)], "foam", "stone")
    # Eggs of two colours all around a crown that is an egg itself; `up` is how far up they lie.
    egg = lambda up: dot(0.082, 0.6).size(1, 1.35, 1).turn(x=-0.6 * up).at(0, 1.03 + 0.42 * math.sin(math.radians(up)), 0.178 * math.cos(math.radians(up)))
    eggs = [egg(up).around(count, turn) for up, count, turn in ((-32, 4, 0), (2, 4, 45), (36, 4, 0))]
    return piece.part("Eggs", eggs[0::2], "rose", "stone").part("Other eggs", eggs[1::2], "sky", "stone").part("Buds", ball(0.205, 12, 8, 0.84).at(0, 0.61, 0), "leaf", "green")


PIECES = [
    pumpkin("Halloween_pumpkin_a", 1345, "Pumpkin lantern"), pumpkin("Halloween_pumpkin_b", 1347, "Giant pumpkin lantern", True, level=3),
    skull_ornament(), ghost(),
    grave("Halloween_grave_a", 1350, "Round gravestone", arch(0.4, 0.72, 8)),
    grave("Halloween_grave_b", 1352, "Cross gravestone", [(-0.15, 0), (0.15, 0), (0.15, 0.56), (0.21, 0.56), (0.21, 0.72), (0.08, 0.72), (0.08, 0.9), (-0.08, 0.9), (-0.08, 0.72), (-0.21, 0.72), (-0.21, 0.56), (-0.15, 0.56)]),
    coffin("Halloween_coffin_a", 1353, "Coffin bookcase", True, level=3), skull_candle(), cauldron(), web(), dead_tree(), pumpkin_chair(), pumpkin_table(),
    cat("Halloween_cat", 1369, "Black cat", HALLOWEEN, "ink", "sun"), bats(), broom(), haunted_window(), potions("Halloween_potions", 1374, "Potions"),
    cemetery_fence(), lantern_post(), scarecrow(), spider(), coffin("Halloween_coffin_b", 1381, "Coffin", level=3), bone_chair(), bone_table(),
    jar(), crystal_ball(), spell_book(), candy_bucket(), moon_lamp(), spider_rug(), haunted_house(),

    tree("Christmas_tree_a", 1398, "Christmas tree", (3, 3, 7), level=3), tree("Christmas_tree_b", 1399, "Little Christmas tree", (1, 1, 2)), snowman(),
    presents("Christmas_gift_a", 1401, "Present", (1, 1, 2), [(0.36, 0.34, 0, 0, 0, 12, "mint")]),
    presents("Christmas_gift_b", 1402, "Pile of presents", (2, 2, 3), [(0.42, 0.34, -0.2, 0, 0.12, 10, "coral"), (0.36, 0.26, 0.245, 0, -0.08, -20, "sky"), (0.28, 0.24, -0.16, 0.42, 0.08, 30, "lilac")]),
    stocking(), wreath(), canes(), gingerbread_house(), sleigh(), nutcracker(), reindeer(), snowflake(), bells(), garland(), igloo(), santa_chair(), festive_table(),
    cane_lamp(), gingerbread_man(), snowy_fir(), cocoa(), christmas_rug(), star_lantern(),

    love_seat(), roses(), heart_lamp(), chocolates(), heart_pouffe(), letter_box(), cupid(),

    big_egg("Easter_egg_a", 1325, "Painted egg", "sky", "white", "sun"), egg_basket(), big_egg("Easter_egg_b", 1327, "Pink painted egg", "rose", "cream", "mint", flowers=True),
    carrot(), egg_chair(), chick(), egg_tree(), chocolate_bunny(),
]
