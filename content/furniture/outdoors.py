"""What stands in the forest and the park, and what lies about there. None of it is for sale."""

import math
import random

import numpy as np

import seasons
from piece import Piece
from shapes import Shape, ball, bar, blob, board, box, circle, curve, cylinder, join, leaf, post, ring, seen_from_afar, star, turned


def thing(key, name):
    """A new piece for outdoors. Its origin is the middle of its foot, and its front faces the viewer."""
    return Piece(key, None, name, None, tiles="0,0,0,2", in_store=False, removable=False)


def lumpy(shape, amount, seed):
    """Pushes points in and out; points at the same place move together."""
    dice = random.Random(seed)
    known, points = {}, []
    for point, normal in zip(shape.points, shape.normals):
        key = tuple((point * 200).round())
        if key not in known:
            known[key] = dice.uniform(-amount, amount)
        points.append(point + normal * known[key])
    return Shape(points, shape.normals, shape.triangles, shape.uvs)


class _Ball:
    def __init__(self, middle, half):
        self.middle, self.half = np.array(middle, float), np.array(half, float)

    def holds(self, points, share=1.0):
        return np.linalg.norm((points - self.middle) / self.half, axis=1) < share

    def shape(self, sides, rings):
        x, y, z = self.middle
        return ball(self.half[0], sides, rings, 2 * self.half[1]).at(x, y - self.half[1], z)


def foliage(balls, count, size, seed=1):
    """A crown of large balls (radius, height, x, y, z of the foot), and on them `count` clumps of leaves of
    about `size`, which break the outline. Triangles inside the crown are left out."""
    dice = np.random.default_rng(seed)
    large = [_Ball((x, y + height / 2, z), (radius, height / 2, radius)) for radius, height, x, y, z in balls]
    places, outwards = [], []
    for one in large:
        way = dice.normal(size=(300, 3))
        way /= np.linalg.norm(way, axis=1, keepdims=True)
        at, out = one.middle + way * one.half, way / one.half
        seen = (way[:, 1] > -0.55) & ~np.any([other.holds(at) for other in large if other is not one], axis=0)
        places += list(at[seen])
        outwards += list(out[seen] / np.linalg.norm(out[seen], axis=1, keepdims=True))
    chosen, far = [], np.full(len(places), 1e9)
    for _ in range(count):  # the farthest from all before is next, so that they spread evenly
        chosen.append(int(far.argmax()))
        far = np.minimum(far, np.linalg.norm(np.array(places) - places[chosen[-1]], axis=1))
    sizes = size * dice.uniform(0.8, 1.2, count)
    clumps = [_Ball(places[i] - outwards[i] * own * 0.6, (own, own, own)) for i, own in zip(chosen, sizes)]

    shapes = [one.shape(11, 6) for one in large]
    for i, clump in zip(chosen, clumps):  # lit nearly like the ball that they are on
        shape = clump.shape(8, 5)
        shapes.append(Shape(shape.points, shape.normals + outwards[i], shape.triangles))
    for own, shape in zip(large + clumps, shapes):
        for other in large + clumps:  # 0.92: a ball drawn with corners holds less than a true one
            if other is not own:
                shape.triangles = shape.triangles[~other.holds(shape.points, 0.92)[shape.triangles].all(axis=1)]
    return join(*shapes)


# --- Trees: a trunk and a crown, which a tap shakes ---


def tree(key, name, trunk, crown, paint, bark="bark", extra=None):
    piece = thing(key, name).part("Trunk", trunk, bark, "wood").part("Crown", crown, paint, "green")
    return piece.part("Blossom", extra[0], extra[1], "green", on="Crown") if extra else piece


def roots(radius, height, top, lean=0.0):
    return turned([(radius * 1.9, -0.25), (radius * 1.7, 0), (radius * 1.05, 0.3), (radius * 0.85, height * 0.6), (top, height)], 8, 0.02).turn(z=lean)


def high_tree():
    crown = foliage([(1.15, 1.9, 0, 2.5, 0), (0.85, 1.4, 0.75, 2.25, 0.25), (0.8, 1.3, -0.78, 2.35, 0.1), (0.8, 1.35, 0.05, 3.55, 0)], 15, 0.56)
    return tree("Tree_high", "Oak", [roots(0.24, 2.7, 0.13), bar([(0, 1.5, 0), (0.7, 2.5, 0.1)], 0.09, 5, 0.05), bar([(0, 1.7, 0), (-0.65, 2.6, 0)], 0.08, 5, 0.05)], crown, "leaf")


def long_tree():
    crown = foliage([(0.72, 3.1, 0, 1.35, 0), (0.5, 1.5, 0.35, 1.35, 0.12), (0.46, 1.4, -0.36, 1.7, 0.05)], 14, 0.42)
    return tree("Tree_long", "Poplar", roots(0.16, 1.9, 0.08), crown, "lime", "tan")


def dark_tree():
    tiers = [turned([(r, y), (r * 0.16, y + h), (0, y + h)], 11, 0.05) for r, y, h in ((1.15, 0.75, 1.55), (0.95, 1.6, 1.45), (0.72, 2.45, 1.3), (0.46, 3.2, 1.1))]
    return tree("Tree_dark", "Fir", roots(0.17, 1.4, 0.1), tiers, "forest", "cocoa")


def pink_tree():
    crown = foliage([(0.95, 1.4, 0, 2.0, 0), (0.72, 1.1, 0.72, 1.75, 0.15), (0.68, 1.05, -0.7, 1.85, 0.05), (0.6, 0.95, 0.1, 2.85, 0)], 14, 0.46)
    spots = []
    for a, y in ((-0.5, 2.5), (0.2, 2.95), (0.9, 2.45), (1.7, 2.75), (-1.3, 2.85), (2.6, 2.6)):
        r = 1.05 * math.sqrt(1 - ((y - 2.7) / 0.7) ** 2)
        spots.append(ball(0.1, 6, 3).at(r * math.sin(a), y - 0.1, r * math.cos(a)))
    trunk = [roots(0.19, 1.3, 0.12, 5), bar(curve([(-0.1, 1.15, 0), (0.2, 1.6, 0), (0.6, 2.0, 0.1)], 2), 0.09, 5, 0.05), bar(curve([(-0.1, 1.15, 0), (-0.3, 1.6, 0), (-0.6, 2.1, 0)], 2), 0.085, 5, 0.05)]
    return tree("Tree_pink", "Cherry tree", trunk, crown, "pink", "cocoa", (spots, "blush"))


def small_tree():
    crown = foliage([(0.72, 1.2, 0, 0.95, 0), (0.46, 0.8, 0.45, 0.85, 0.15), (0.42, 0.75, -0.45, 0.95, 0.05)], 11, 0.38)
    return tree("Tree_small", "Apple tree", roots(0.12, 1.15, 0.07), crown, "sage", "tan", ([ball(0.075, 6, 3).at(0.75 * math.sin(a), 1.3 + h, 0.75 * math.cos(a)) for a, h in ((-0.6, 0.0), (0.1, 0.3), (0.7, -0.15), (1.5, 0.2), (-1.5, 0.25))], "red"))


# --- Undergrowth ---


def rock(key, radius, height, seed, moss=False):
    piece = thing(key, "Rock").part("Rock", lumpy(ball(radius, 8, 5, height * 1.35).at(0, -height * 0.35, 0), radius * 0.11, seed), "silver", "stone")
    return piece.part("Moss", ball(radius * 0.72, 8, 6, height * 0.5).at(0, height * 0.62, 0), "sage", "green") if moss else piece


def mushrooms():
    piece = thing("Mushrooms", "Mushrooms")
    places = ((0, 0, 1.0), (0.22, 0.12, 0.62), (-0.18, 0.16, 0.5))
    piece.part("Stems", [turned([(0.06 * s, 0), (0.045 * s, 0.16 * s), (0.04 * s, 0.22 * s)], 7).at(x, 0, z) for x, z, s in places], "cream", "fabric")
    piece.part("Caps", [turned([(0.05 * s, 0.2 * s), (0.17 * s, 0.2 * s), (0.15 * s, 0.29 * s), (0, 0.37 * s)], 9, 0.02).at(x, 0, z) for x, z, s in places], "red", "fabric")
    return piece.part("Dots", [ball(0.03 * s, 5, 2).at(x + 0.1 * s * math.sin(a), (0.275 + 0.03 * (i % 2)) * s, z + 0.1 * s * math.cos(a)) for x, z, s in places for i, a in enumerate((-0.5, 0.7, 2.2, 3.9))], "white", "fabric")


def blossom(size):
    """Five petals around a hollow, open upwards."""
    rim = np.column_stack([np.array(star(size, 5, 0.62)), np.zeros(10)])
    return Shape(np.vstack([rim, (0, 0, -size * 0.2)]), np.vstack([rim * 3 + (0, 0, 1), (0, 0, 1)]), [(i, (i + 1) % 10, 10) for i in range(10)]).turn(x=-70)


def tuft(key, paint, bloom=None):
    piece = thing(key, "Flowers" if bloom else "Grass")
    piece.part("Grass", [leaf(0.26, 0.08, 70, 50, 2, 0.3).around(4), leaf(0.2, 0.07, 50, 60, 2, 0.3).around(3, 30)], paint, "green")
    if not bloom:
        return piece
    spots = ((0, 0.32, 0.03), (0.15, 0.22, 0.08), (-0.14, 0.25, 0.05), (0.03, 0.2, -0.12))
    piece.part("Flowers", [blossom(0.1).at(x, y, z) for x, y, z in spots], bloom, "fabric")
    return piece.part("Hearts", [ball(0.032, 5, 2).at(x, y - 0.025, z + 0.005) for x, y, z in spots], "sun", "fabric")


def reeds():
    """At the water's edge."""
    piece = thing("Reeds", "Reeds").part("Leaves", [leaf(1.0, 0.11, 84, 40, 2, 0.3).around(4), leaf(0.7, 0.1, 74, 50, 2, 0.3).around(3, 30)], "green", "green")
    stalks = ((0.02, 1.02, 0.04), (0.17, 0.84, -0.05), (-0.14, 0.72, 0.08))
    return piece.part("Stalks", [bar([(x * 0.4, 0, z * 0.4), (x, y, z)], 0.016, 3) for x, y, z in stalks] + [turned([(0.045, 0), (0.045, 0.18), (0, 0.22)], 6, 0).at(x, y - 0.02, z) for x, y, z in stalks], "bark", "green")


def lilies():
    """They float, so the origin is the water's surface."""
    pad = lambda r, turn: Shape([(0, 0.012, 0)] + [(r * math.cos(math.radians(a)), 0.02, r * math.sin(math.radians(a))) for a in range(15, 346, 30)], [(0, 1, 0)] * 13, [(0, i + 1, i) for i in range(1, 12)]).turn(y=turn)
    piece = thing("Lilies", "Water lilies").part("Pads", [pad(0.42, 20).at(0, 0, 0), pad(0.3, 140).at(0.62, 0, 0.2), pad(0.26, 250).at(-0.14, 0, 0.66)], "leaf", "green")
    petals = lambda count, length, rise, start: leaf(length, 0.13, rise, -30, 2, 0.4).around(count, start)
    return piece.part("Petals", [petals(6, 0.24, 25, 0).at(0.03, 0.03, 0), petals(5, 0.18, 60, 30).at(0.03, 0.04, 0)], "blush", "fabric")


def campfire():
    piece = thing("Campfire", "Campfire").part("Stones", [lumpy(ball(0.15, 6, 3, 0.24), 0.015, i).at(0.42, -0.06, 0).turn(y=i * 45) for i in range(8)], "silver", "stone")
    piece.part("Wood", [bar([(0.3, 0.04, 0), (-0.06, 0.3, 0)], 0.05, 6).turn(y=20 + i * 72) for i in range(5)], "bark")
    flame = lambda r, h: turned([(r * 0.7, 0), (r, h * 0.24), (r * 0.5, h * 0.62), (0, h)], 8, 0)
    return piece.part("Flames", [flame(0.17, 0.62).at(0, 0.12, 0), flame(0.1, 0.4).at(0.13, 0.1, 0.05), flame(0.09, 0.36).at(-0.1, 0.1, 0.09)], "orange", "glow").part("Heart", flame(0.1, 0.36).at(0.07, 0.12, 0.12), "lemon", "glow")


def bush():
    piece = thing("Bush", "Bush").part("Leaves", [ball(0.5, 9, 5, 0.62).at(0, -0.06, 0), ball(0.36, 8, 5, 0.5).at(0.42, -0.05, 0.08), ball(0.34, 8, 5, 0.46).at(-0.4, -0.05, 0.1)], "green", "green")
    return piece.part("Berries", [ball(0.045, 5, 3).at(0.42 * math.sin(a), h, 0.42 * math.cos(a)) for a, h in ((-0.4, 0.38), (0.3, 0.32), (1.0, 0.36), (-1.1, 0.32))], "coral", "green")


def stump():
    piece = thing("Stump", "Stump").part("Bark", turned([(0.42, -0.1), (0.36, 0.04), (0.28, 0.16), (0.27, 0.36), (0.24, 0.38)], 10, 0.015), "bark")
    return piece.part("Wood", cylinder(0.25, 0.03, 10, 0.01).at(0, 0.36, 0), "birch")


def log():
    trunk = cylinder(0.2, 1.7, 9, 0.03, 0.17, bottom=True).turn(z=90).at(0.85, 0.18, 0)
    piece = thing("Log", "Log").part("Bark", [trunk, bar([(0.25, 0.3, 0), (0.4, 0.6, 0.05)], 0.06, 5, 0.04)], "cocoa")
    piece.part("Moss", [ball(r, 8, 3, 0.09, lower=False).size(1.5, 1, 1).at(x, y, z) for x, y, z, r in ((-0.42, 0.33, 0.03, 0.17), (-0.1, 0.33, -0.05, 0.12))], "leaf", "green")
    return piece.part("Wood", [cylinder(r, 0.02, 9, 0.005).turn(z=turn).at(x, 0.18, 0) for r, turn, x in ((0.135, 90, -0.845), (0.16, -90, 0.845))], "birch")


# --- Built by hand ---


def bridge(length=7.0, width=2.2):
    """Along x, its middle at the height of both banks."""
    rise = lambda x: 0.55 * math.cos(math.pi * x / length)
    piece, count = thing("Bridge", "Bridge"), int(length / 0.34)
    planks = [box(length / count - 0.03, 0.09, width, 0.018, skip="-y").turn(z=math.degrees(math.atan(-0.55 * math.pi / length * math.sin(math.pi * x / length)))).at(x, rise(x) - 0.05, 0)
              for x in ((i + 0.5) * length / count - length / 2 for i in range(count))]
    way = [(x * length / 2, rise(x * length / 2), 0) for x in (-1, -0.66, -0.33, 0, 0.33, 0.66, 1)]
    rails = [bar([(x, y + 0.85, z * (width / 2 - 0.06)) for x, y, _ in way], 0.055, 6) for z in (-1, 1)]
    posts = [post(x, z * (width / 2 - 0.06), 1.1, 0.055, y - 0.25) for x, y, _ in way for z in (-1, 1)]
    beams = [bar([(x, y - 0.14, z * width * 0.36) for x, y, _ in way], 0.1, 5) for z in (-1, 1)]
    return piece.part("Planks", planks, "oak").part("Rails", rails + posts + beams, "bark")


def fence():
    """Two metres of it, along x."""
    return thing("Wood_fence", "Fence").part("Fence", [cylinder(0.065, 0.85, 6).at(x, -0.1, 0) for x in (-1, 0)] + [bar([(-1, y, 0), (1, y + 0.01, 0)], 0.045, 5) for y in (0.36, 0.62)], "tan")


def lantern():
    piece = thing("Park_lantern", "Lantern")
    piece.part("Post", [turned([(0.14, 0), (0.13, 0.12), (0.055, 0.2), (0.045, 1.9), (0.1, 1.98), (0.11, 2.04)], 8), turned([(0.2, 2.42), (0.05, 2.54), (0, 2.6)], 8)], "pine", "metal")
    return piece.part("Light", turned([(0.11, 2.04), (0.16, 2.42), (0, 2.42)], 8), "lemon", "glow")


def signpost():
    piece = thing("Signpost", "Signpost").part("Post", cylinder(0.06, 1.7, 6).at(0, -0.1, 0), "bark")
    arrow = [(-0.5, 0), (0.42, 0), (0.58, 0.12), (0.42, 0.24), (-0.5, 0.24)]
    piece.part("Boards", [board(arrow, 0.06, 0.015).at(0.1, 1.3, 0.07), board([(-x, y) for x, y in reversed(arrow)], 0.06, 0.015).at(-0.1, 0.98, 0.07)], "sand")
    # The signs point to the trees, and to what people have built.
    fir = [(-0.025, 0.03), (0.025, 0.03), (0.025, 0.07), (0.085, 0.07), (0, 0.21), (-0.085, 0.07), (-0.025, 0.07)]
    house = [(-0.075, 0.03), (0.075, 0.03), (0.075, 0.12), (0.1, 0.12), (0, 0.21), (-0.1, 0.12), (-0.075, 0.12)]
    return piece.part("Signs", [board(fir, 0.02, 0.004).at(x, 1.3, 0.11) for x in (-0.1, 0.12, 0.34)] + [board(house, 0.02, 0.004).at(x, 0.98, 0.11) for x in (-0.34, -0.06)], "pine")


def temple():
    """An old stone face, whose part `Eyes` changes colour. Stairs lead into its mouth."""
    piece = thing("Temple", "Temple")
    steps = [box(8.4 - i * 0.9, 0.32, 5.4 - i * 0.8, 0.05, skip="-y").at(0, i * 0.32, -i * 0.3) for i in range(3)]
    courses = [box(5.3 - i * 0.12, 0.87, 3.2 - i * 0.08, 0.1, skip="-y").at(0, 0.94 + i * 0.86, -0.7) for i in range(4)]
    roof = [box(5.8, 0.5, 3.7, 0.14).at(0, 4.35, -0.7), box(4.1, 0.62, 2.8, 0.14, skip="-y").at(0, 4.83, -0.7), box(2.4, 0.6, 1.9, 0.14, skip="-y").at(0, 5.42, -0.7)]
    pillars = [join(box(1.0, 0.35, 1.0, 0.06).at(0, 0.9, 0), turned([(0.4, 1.25), (0.36, 2.5), (0.4, 2.7)], 10), turned([(0.4, 2.7), (0.58, 3.05), (0.58, 3.2), (0.4, 3.2), (0, 3.12)], 10)).at(x, 0, 1.0) for x in (-3.2, 3.2)]
    piece.part("Stone", steps + courses + roof + pillars, "stone", "stone")

    brow = board([(-0.95, 0), (0.72, -0.2), (0.9, 0.08), (-0.9, 0.4)], 0.4, 0.05)
    nose = board([(-0.34, 0), (0.34, 0), (0.2, 0.95), (-0.2, 0.95)], 0.5, 0.06)
    lips = [box(0.3, 1.15, 0.4, 0.06).at(x, 0.94, 0.92) for x in (-1.15, 1.15)] + [box(2.7, 0.32, 0.46, 0.07).at(0, 2.05, 0.92)]
    teeth = [box(0.36, 0.42, 0.2, 0.05).at(x, 1.72, 1.0) for x in (-0.5, 0.5)]
    stairs = [box(2.3, 0.16, 0.34, 0.04, skip="-y").at(0, i * 0.32, 2.86 - i * 0.7) for i in range(3)]
    proud = [box(0.12, 0.66, wide, 0.04).at(2.66 - i * 0.06, 1.04 + i * 0.86, z) for i, z, wide in ((0, 0.1, 0.9), (1, -1.5, 0.8), (2, -0.3, 1.0), (3, -1.6, 0.7), (0, -1.7, 0.7))]
    sockets = [ring(0.52, 0.16, 14, 4).turn(x=90).at(x, 3.05, 0.86) for x in (-1.2, 1.2)]
    piece.part("Face", [brow.at(-1.2, 3.66, 0.9), brow.size(-1, 1, 1).at(1.2, 3.66, 0.9), nose.at(0, 2.36, 0.88)] + lips + teeth + stairs + proud + sockets, "cream", "stone")
    pupils = [board(circle(0.15, 10), 0.06, 0.01, back=False).at(x, 2.99, 1.0) for x in (-1.2, 1.2)]
    piece.part("Mouth", [box(2.1, 1.15, 0.1, 0.02).at(0, 0.94, 0.9)] + pupils, "coal", "stone")
    piece.part("Eyes", [board(circle(0.45, 14), 0.2, 0.05, back=False).at(x, 3.05, 0.86) for x in (-1.2, 1.2)], "sky", "glow")
    piece.part("Fire", [turned([(0.2, 0), (0.3, 0.2), (0.16, 0.52), (0, 0.86)], 8, 0).at(x, 3.12, 1.0) for x in (-3.2, 3.2)], "orange", "glow")

    hang = lambda x, y, long, z: [ball(0.2 - 0.03 * i, 7, 3, 0.34).size(1, 1, 0.55).at(x + 0.07 * (-1) ** i, y - long * i / 3, z) for i in range(4)]
    cushion = lambda x, y, z, r: [ball(r, 8, 4, r * 0.9, lower=False).at(x, y, z), ball(r * 0.68, 8, 4, r * 0.62, lower=False).at(x + r * 0.95, y, z + r * 0.25)]
    moss = [cushion(*at) for at in ((-2.5, 4.83, 0.75, 0.4), (1.9, 4.83, 0.75, 0.36), (1.2, 5.42, 0.3, 0.32), (-3.4, 0.6, 1.75, 0.36), (3.3, 0.0, 2.75, 0.42), (4.1, 0.0, 0.6, 0.46), (-3.6, 0.0, 2.7, 0.4), (2.5, 4.83, -1.6, 0.36))]
    vines = hang(-2.5, 4.5, 1.1, 1.14) + hang(2.35, 4.5, 0.75, 1.14) + [shape.turn(y=90).at(0, 0, -0.7) for shape in hang(1.0, 4.5, 1.0, 2.88)]
    return piece.part("Plants", sum(moss, []) + vines, "leaf", "green")


def temple_circle():
    stones = [box(0.66, 0.11, 0.4, 0.05, skip="-y").at(0, 0, 1.56).turn(y=i * 30) for i in range(12)]
    piece = thing("Temple_circle", "Stone circle").part("Stones", stones, "silver", "stone")
    return piece.part("Disc", cylinder(1.3, 0.035, 24, 0.01), "mist", "stone").part("Sign", [ring(0.95, 0.1, 24, 4, 0.03).at(0, 0.03, 0), board(star(0.78, 8, 0.5), 0.012, 0.003).at(0, 0, 0).turn(x=-90).at(0, 0.045, 0)], "sky", "glow")


def nest():
    """A forked stump with a nest, in which the bird sits with the gift beside it."""
    piece = thing("Nest", "Nest").part("Perch", [roots(0.2, 1.2, 0.16), *(bar(curve([(0, 0.95, 0), (0, 1.2, 0.2), (0, 1.52, 0.42)], 2), 0.1, 6, 0.06).turn(y=a) for a in (-30, 90, 210))], "bark")
    angle = np.arange(16) * math.tau / 16
    woven = [(r + bump * (-1) ** (np.arange(16) + row), y + bump * (-1) ** (np.arange(16) + row)) for row, (r, y, bump) in enumerate(((0.3, 1.42, 0), (0.47, 1.48, 0.02), (0.55, 1.56, 0.025), (0.58, 1.65, 0.025), (0.5, 1.71, 0.025), (0.41, 1.66, 0.02), (0.3, 1.56, 0), (0, 1.55, 0)))]
    twig = lambda a: bar([(-0.32, 1.6 + 0.1 * math.sin(a), 0.52), (0, 1.66, 0.6), (0.32, 1.62 + 0.1 * math.cos(a), 0.54)], 0.03, 3, 0.015).turn(y=a)
    piece.part("Nest", [seasons.skin([np.column_stack([r * np.sin(angle), y, r * np.cos(angle)]) for r, y in woven]), *(twig(i * 60) for i in range(6))], "straw")
    return piece.part("Leaves", [leaf(0.34, 0.18, 30, 70).at(0, 1.52, 0.5).turn(y=a) for a in (20, 60, 130, 190, 250, 300)], "leaf", "green")


def gift():
    box_, ribbon = (shape.turn(y=40) for shape in seasons.gift(0.36, 0.33, -40))
    return thing("Bird_gift", "Gift").part("Box", box_, "coral", "fabric").part("Ribbon", ribbon, "sun", "fabric")


def bubble():
    piece = thing("Bubble", "Bubble").part("Bubble", ball(0.42, 14, 9), "ice", source="Mat_glass")
    return piece.part("Shine", [ball(0.07, 8, 4).size(1, 1.3, 0.5).at(-0.16, 0.52, 0.3), ball(0.035, 8, 4).at(-0.02, 0.66, 0.27)], "white", "glow")


# --- What the seasons drop ---


def chest(key, metal):
    piece = thing(key, "Chest")
    hinge = dict(pivot=(0, 0.26, -0.19))  # DropChest_Controller opens it
    staves = lambda x, wide, high, deep, skip="": [box(wide, high, deep, 0.012, skip=skip).at(x, 0.155, 0).turn(x=a).at(0, 0.265, 0) for a in (-72, -36, 0, 36, 72)]
    ends = board([(0.17 * math.cos(math.radians(a)), 0.17 * math.sin(math.radians(a))) for a in range(0, 181, 36)], 0.56, 0.002).turn(y=90).at(0, 0.262, 0)
    coin = lambda x, z: cylinder(0.052, 0.025, 8, 0).turn(x=400 * z, z=-157 * x).at(x, 0.372 - 1.27 * x * x - 3.6 * z * z, z)  # it lies on the heap
    piece.part("Wood", box(0.58, 0.125, 0.38, 0.016).copies((0, 0, 0), (0, 0.125, 0)), "oak")
    piece.part("Metal", [box(0.075, 0.25, 0.41, 0.012, skip="-y +y").at(x, 0, 0) for x in (-0.2, 0.2)] + [box(0.61, 0.045, 0.41, 0.012).at(0, 0.215, 0), ball(0.24, 9, 4, 0.26, lower=False).size(1, 0.5, 0.6).at(0, 0.25, 0), *(coin(*at) for at in ((-0.14, 0.05), (0, 0.085), (0.14, 0.05), (-0.05, -0.01), (0.07, -0.03), (-0.17, -0.05)))], metal, "metal")
    keyhole = [board(circle(0.022, 8), 0.012, 0.003, back=False).at(0, 0.255, 0.236), board([(-0.018, 0), (0.018, 0), (0.008, 0.05), (-0.008, 0.05)], 0.012, 0.003, back=False).at(0, 0.2, 0.236)]
    piece.part("Lid", [ends, *staves(0, 0.58, 0.04, 0.122), *keyhole], "oak", **hinge)
    return piece.part("Bands", staves(-0.2, 0.075, 0.058, 0.132, "-y") + staves(0.2, 0.075, 0.058, 0.132, "-y") + [box(0.15, 0.17, 0.05, 0.02).at(0, 0.155, 0.205)], metal, "metal", on="Lid", **hinge)


def drop(key, name, *parts):
    """Turned to the viewer, who sees the areas across their corners."""
    piece = thing(key, name)
    for title, shape, paint, stuff in parts:
        piece.part(title, shape, paint, stuff)
    for part in piece.parts:
        part.shape = part.shape.turn(y=-45)
    return piece


def drops():
    lying = lambda shape: shape.turn(x=-20)
    bone = join(bar([(-0.15, 0.3, 0), (0.15, 0.3, 0)], 0.052, 8), *(ball(0.082, 8, 5).at(x, 0.218 + y, 0) for x in (-0.18, 0.18) for y in (-0.062, 0.062)))
    wrapper = seasons.lobed([(0.035, 0, 0), (0.1, 0.07, 0.16), (0.135, 0.13, 0.22), (0.135, 0.13, 0.22), (0, 0.05, 0)], 7).turn(z=-90).at(0.11, 0.26, 0).mirrored()
    cane, stripes = (shape.at(-0.02, 0.03, 0).turn(z=-8) for shape in seasons.cane(0.52, 0.09, 0.048))
    biscuit = turned([(0, 0), (0.17, 0), (0.205, 0.03), (0.19, 0.065), (0.12, 0.085), (0, 0.09)], 20, 0.01)
    chips = [ball(0.036, 8, 4, 0.05).at(0.15 * r * math.sin(a), 0.08 - 0.025 * r ** 4, 0.15 * r * math.cos(a)) for a, r in ((0, 0.9), (1.3, 0.8), (2.5, 0.95), (3.8, 0.8), (5.1, 0.9), (0.5, 0.1))]
    biscuit, chips = (lying(shape.turn(x=90).at(0, 0.25, -0.04)) for shape in (biscuit, join(*chips)))
    def cup(radius, y, high, turn):
        """A ring of five petals around a rose's middle."""
        angle, tips = np.radians(np.arange(15) * 24 + turn), np.tile((0.86, 1.05, 1.05), 5)
        edge = lambda r, up: np.column_stack([r * tips * np.sin(angle), y + up * tips, r * tips * np.cos(angle)])
        return seasons.skin([edge(radius * 0.55, 0), edge(radius, high), edge(radius, high), edge(radius * 0.2, high * 0.6)]).turn(x=14)
    rabbit, bow, face = (part.shape.turn(y=30).size(0.66) for part in seasons.chocolate_bunny().parts)
    carrot, green = (part.shape.size(0.5).at(0, -0.015, 0).turn(z=10) for part in seasons.carrot().parts[:2])
    egg, chocolate = lambda y: seasons.egg_radius(0.18, 0.42, y), seasons.egg_shape(0.18, 0.42)
    chocolate = chocolate.only((chocolate.points[chocolate.triangles, 1] > 0.2).any(axis=1))  # the foil hides the rest
    foil = turned([(egg(y) + 0.008, y) for y in (0.01, 0.04, 0.09, 0.15, 0.21)], 20)
    return [
        chest("goldChestPrefab", "sun"), chest("silverChestPrefab", "mist"),
        drop("pumpkinDropSystemPrefab", "Pumpkin", ("Pumpkin", seasons.pumpkin_shape(0.24, 0.32), "orange", "green"), ("Stalk", seasons.stalk(0.32, 0.11), "forest", "green")),
        drop("boneDropSystemPrefab", "Bone", ("Bone", bone.turn(z=35).at(0.17, 0, 0), "paper", "stone")),
        drop("candyDropSystemPrefab", "Sweet", ("Sweet", join(ball(0.14, 10, 6).at(0, 0.12, 0), wrapper), "lilac", "fabric"), ("Stripe", ring(0.122, 0.03, 12, 4).at(0, -0.015, 0).turn(z=90).copies((-0.055, 0.26, 0), (0.055, 0.26, 0)), "orange", "fabric")),
        drop("candyChristmnasDropSystemPrefab", "Candy cane", ("Cane", cane, "white", "plastic"), ("Stripes", stripes, "red", "plastic")),
        drop("snowDropSystemPrefab", "Snowballs", ("Snow", [ball(0.135, 12, 7).at(*at) for at in ((-0.13, 0, -0.07), (0.12, 0, -0.07), (0, 0.2, -0.01))], "white", "stone"), ("Ice", ball(0.135, 12, 7).at(0, 0, 0.13), "ice", "stone")),
        drop("cookieDropSystemPrefab", "Biscuit", ("Biscuit", biscuit, "tan", "wood"), ("Chocolate", chips, "walnut", "wood")),
        drop("heartDropSystemPrefab", "Heart", ("Heart", lying(seasons.plump_heart(0.46, 0.22).at(0, 0.04, 0)), "red", "plastic")),
        drop("petalDropSystemPrefab", "Petals", ("Petals", [cup(0.24, 0.02, 0.12, 0), cup(0.12, 0.12, 0.13, 0)], "berry", "fabric"), ("Other petals", [cup(0.18, 0.07, 0.13, 36), ball(0.07, 8, 4, 0.12).at(0, 0.17, 0.05)], "rose", "fabric")),
        drop("goldHeartDropSystemPrefab", "Golden heart", ("Heart", lying(seasons.plump_heart(0.46, 0.22).at(0, 0.04, 0)), "sun", "metal")),
        drop("chocoBunnyDropSystemPrefab", "Chocolate rabbit", ("Rabbit", rabbit, "walnut", "wood"), ("Bow", [bow, face], "rose", "fabric"), ("Eyes", seasons.dot(0.024, 1.1).at(0.043, 0.327, 0.099).mirrored(), "ink", "plastic")),
        drop("chocoEggDropSystemPrefab", "Chocolate egg", ("Egg", chocolate, "walnut", "wood"), ("Foil", foil, "sun", "fabric"), ("Ribbon", seasons.band(egg, 0.21, 0.055, [-0.025, 0.025] * 8), "rose", "fabric")),
        drop("carrotDropSystemPrefab", "Carrot", ("Carrot", carrot, "orange", "green"), ("Green", green, "leaf", "green")),
    ]


# --- The bird that keeps the nests; it faces as avatars do ---


def bird():
    """Every part turns about its own joint and is carried by another: Bird_Controller moves them."""
    piece, ahead = thing("Bird", "Bird"), lambda shape: shape.turn(y=90)
    place = lambda *at: tuple(ahead(Shape([at], [(0, 1, 0)], [])).points[0])
    toes = lambda x: [bar([(x, 0.02, 0.01), (x + side, 0.015, 0.1)], 0.018, 4) for side in (-0.05, 0, 0.05)]
    piece.part("Feet", ahead(join(*(shape for x in (-0.09, 0.09) for shape in [bar([(x, 0.14, 0), (x, 0.02, 0.01)], 0.022, 5), *toes(x)]))), "orange", "plastic")
    piece.part("Body", ahead(ball(0.26, 12, 8, 0.56).at(0, 0.1, 0)), "sky", "fabric", pivot=(0, 0.12, 0), on="Feet")
    piece.part("Belly", ahead(ball(0.2, 14, 8, 0.46).at(0, 0.15, 0.09)), "cream", "fabric", pivot=(0, 0.12, 0), on="Body")
    crest = [bar(curve([(0, 0.98, 0), (x, 1.08, -0.03), (x * 1.8, 1.13, -0.1)], 2), 0.03, 5, 0.012) for x in (-0.035, 0.035)]
    neck = (0, 0.62, 0)
    piece.part("Head", ahead(join(ball(0.23, 12, 8, 0.42).at(0, 0.58, 0.03), *crest)), "sky", "fabric", pivot=neck, on="Body")
    piece.part("Beak", ahead(turned([(0.075, 0), (0.05, 0.07), (0, 0.15)], 7, 0.01).turn(x=98).at(0, 0.76, 0.23)), "orange", "plastic", pivot=neck, on="Head")
    piece.part("Eyes", ahead(join(*(ball(0.045, 10, 6).size(1, 1.25, 0.5).at(x, 0.775, 0.225) for x in (-0.095, 0.095)))), "ink", "plastic", pivot=neck, on="Head")
    piece.part("Shine", ahead(join(*(ball(0.015, 5, 3).at(x + 0.014, 0.845, 0.24) for x in (-0.095, 0.095)))), "white", "plastic", pivot=neck, on="Head")
    wing = seasons.body([(0, 0.12, 0), (0, 0.09, 0), (0, 0.02, 0), (0.01, -0.1, 0), (0.035, -0.22, 0), (0.08, -0.36, 0)], [0, 0.07, 0.115, 0.125, 0.085, 0], 10, 0.4)
    for name, side in (("Wing_L", 1), ("Wing_R", -1)):
        at = (side * 0.235, 0.54, 0)
        piece.part(name, ahead(wing.turn(y=90).turn(z=side * 10).at(*at)), "blue", "fabric", pivot=place(*at), on="Body")
    tail = board(blob([(0, 0, 0.06), (0, 0.16, 0.09)], 14), 0.05, 0.015).turn(x=-70).at(0, 0.24, -0.2)
    return piece.part("Tail", ahead(tail), "blue", "fabric", pivot=place(0, 0.24, -0.2), on="Body")


with seen_from_afar():
    PIECES = [
        high_tree(), long_tree(), dark_tree(), pink_tree(), small_tree(),
        rock("Rock_a", 0.6, 0.62, 3, moss=True), rock("Rock_b", 0.36, 0.32, 8), rock("Rock_c", 1.1, 1.3, 5, moss=True), mushrooms(), tuft("Grass_tuft", "lime"), tuft("Flowers_white", "leaf", "white"), tuft("Flowers_pink", "leaf", "rose"), tuft("Flowers_blue", "leaf", "lilac"),
        bush(), stump(), log(), reeds(), lilies(), campfire(), bridge(), fence(), lantern(), signpost(), temple(), temple_circle(),
    ]
PIECES += [nest(), gift(), bubble(), bird(), *drops()]  # players see them from near
