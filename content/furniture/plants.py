"""Green things: pots, flowers, trees."""

import math

import numpy as np

from fittings import egg
from lamps import fluted, lined
from piece import Piece
from shapes import Shape, ball, bar, box, curve, grown, join, outside, post, rod, turned
from shapes import leaf as folded_leaf


def pot(radius, height, style="rim"):
    """A flower pot, filled nearly to the top: with a thick rim, round, ribbed, or on legs."""
    mouth = [(radius * 0.86, height), (radius * 0.84, height - 0.05)]
    if style == "rim":
        return join(turned([(radius * 0.68, 0), (radius * 0.89, height - 0.07)], 14), turned([(radius * 1.04, height - 0.085), (radius * 1.06, height)] + mouth, 14, 0))
    if style == "round":
        return turned([(radius * 0.62, 0), (radius * 0.98, height * 0.3), (radius * 1.06, height * 0.56), (radius * 0.96, height), mouth[1]], 14, 0)
    if style == "ribbed":
        return join(fluted([(radius * 0.7, 0), (radius * 1.02, height * 0.5), (radius * 1.02, height - 0.02)], 12, 0.07), turned([(radius * 1.08, height - 0.035), (radius * 1.08, height)] + mouth, 14, 0))
    legs = post(0, radius * 0.75, height * 0.4, 0.026, end=0.018, lean=(0, 0.03)).around(3, 60)
    return join(legs, turned([(0, height * 0.26), (radius * 0.86, height * 0.3), (radius * 1.03, height * 0.42), (radius * 1.03, height)] + mouth, 14, 0))


def plant(key, number, name, size=(1, 1, 3), stands="floor", holder="apricot", radius=0.17, tall=0.26, style="rim", **more):
    piece = Piece(key, number, name, size, stands, [10] + more.pop("tags", []), **more)
    piece.part("Pot", pot(radius, tall, style), holder, "stone")
    return piece.part("Earth", turned([(radius * 0.86, tall - 0.04), (0, tall - 0.015)]), "cocoa")


def leaf(*sizes):
    """A leaf whose lower side has no fold: it spans from edge to edge."""
    whole = folded_leaf(*sizes)
    lower = len(whole.points) // 2
    edges = np.arange(lower, 2 * lower).reshape(-1, 3)[:, ::2]
    below = [face for (a, b), (c, d) in zip(edges, edges[1:]) for face in ((a, b, d), (a, d, c))]
    return Shape(whole.points, whole.normals, [*whole.triangles[whole.triangles.max(axis=1) < lower], *below])


def whorl(count, length, width, rise, droop, y, start=0, steps=3, fold=0.25):
    """Leaves around a stem."""
    return leaf(length, width, rise, droop, steps, fold).around(count, start).at(0, y, 0)


def blade(length, edge, rise, droop, fold=0.3):
    """A leaf with notches, which grows like `leaf`. Each vein of `edge` tells where on the middle it begins and how far
    along the leaf it ends, from 0 to 1, and how far out."""
    points, normals, triangles = [], [], []
    first, bend = math.radians(rise), math.radians(droop)

    def at(t):
        angle = first - bend * t
        return length / bend * np.array([0, math.cos(angle) - math.cos(first), math.sin(first) - math.sin(angle)]), np.array([0, math.cos(angle), -math.sin(angle)])

    for k, (middle, side, out) in enumerate(edge):
        for x in (-1, 0, 1):
            place, up = at(side if x else middle)
            points.append(place + (x * out, 0, 0) + up * abs(x) * out * fold)
            normals.append(up - (x * fold * 1.6, 0, 0))
        if k:
            a = 3 * k - 3
            triangles += [(a, a + 1, a + 4), (a, a + 4, a + 3), (a + 1, a + 2, a + 5), (a + 1, a + 5, a + 4)]
    return join(Shape(points, normals, triangles), Shape(points, -np.array(normals), triangles))


BROAD = (-0.17, 0.98), (0.17, 0.98)  # the end of a petal on small flowers: corners beside its middle, and how far out they are


def blossom(radius, petals=5, cup=0.3, notch=0.5, back=True, end=((-0.3, 0.88), (0, 1), (0.3, 0.88))):
    """An open flower that faces up, its middle at the origin. `notch`: how far in its petals part."""
    points, normals = [(0, 0, 0)], [(0, 1, 0)]
    for i in range(petals):
        for side, far in ((-0.5, notch), *end):
            angle = 2 * math.pi * (i + side) / petals
            points.append((radius * far * math.sin(angle), radius * far * cup, radius * far * math.cos(angle)))
            normals.append((-cup * math.sin(angle), 0.5 if side == -0.5 else 1, -cup * math.cos(angle)))
    count = len(points) - 1
    triangles = [(0, 1 + i, 1 + (i + 1) % count) for i in range(count)]
    front = Shape(points, normals, triangles)
    return join(front, Shape(points, -np.array(normals), triangles)) if back else front


def tuft(size):
    """A small leaf on something green, seen from its front. It grows out of it, and its tip stands off."""
    return Shape([(0, size * 0.5, size * -0.16), (-size * 0.42, 0, size * 0.08), (size * 0.42, 0, size * 0.08), (0, -size * 0.55, size * 0.2)],
                 [(0, 0.9, 1), (-0.6, 0.2, 1), (0.6, 0.2, 1), (0, 0.3, 1)], [(0, 1, 3), (0, 3, 2)])


def bush(radius, height, count, size, sides=12, rings=6):
    """A ball of leaves."""
    places = [(math.degrees(math.asin(0.96 - 1.4 * i / count)), 137.5 * i) for i in range(count)]
    leaves = [tuft(size).at(0, 0, radius * 0.97).turn(x=-up, y=turn) for up, turn in places]
    return join(egg(2 * radius, height, 2 * radius, 0, height / 2, 0, sides, rings), join(*leaves).size(1, height / 2 / radius, 1).at(0, height / 2, 0))


def free(shape, bushes):
    """What of a shape doesn't lie inside one of these bushes, each of which has its place before its sizes."""
    for place, radius, height, *_ in bushes:
        shape = outside(shape, np.add(place, (0, height / 2, 0)), np.multiply(0.94, (radius, height / 2, radius)))
    return shape


def crown(bushes):
    """Bushes that grow into each other."""
    return join(*(free(bush(*sizes).at(*place), bushes[:i] + bushes[i + 1:]) for i, (place, *sizes) in enumerate(bushes)))


def agave():
    piece = plant("Plant_a", 1156, "Agave", (1, 1, 3), holder="cream", radius=0.175, style="round")
    return piece.part("Leaves", [whorl(8, 0.3, 0.12, 50, 85, 0.23), whorl(7, 0.37, 0.13, 70, 60, 0.24, 25), whorl(4, 0.42, 0.11, 83, 20, 0.24, 50, 2)], "leaf", "green")


def monstera():
    piece = plant("Plant_b", 1157, "Big-leaf plant", (2, 2, 5), holder="white", radius=0.24, tall=0.4, style="legs", level=2)
    edge = [(0, -0.14, 0.08), (0.1, 0.0, 0.18), (0.28, 0.32, 0.215), (0.36, 0.33, 0.12), (0.42, 0.42, 0.205), (0.6, 0.66, 0.165), (0.66, 0.64, 0.09), (0.72, 0.74, 0.14), (1, 1, 0)]
    stems, leaves = [], []
    for turn, high, out, rise in ((20, 1.24, 0.05, 30), (75, 0.78, 0.16, 5), (130, 1.04, 0.1, 15), (185, 0.74, 0.16, 5), (235, 1.12, 0.08, 20), (290, 0.82, 0.16, 5), (345, 0.86, 0.15, 5)):
        stems.append(bar(curve([(0, 0.34, 0), (0, 0.34 + (high - 0.34) * 0.6, out * 0.3), (0, high, out)], 1), 0.016, 3).turn(y=turn))
        leaves.append(blade(0.4, edge, rise, 75, 0.2).at(0, high, out).turn(y=turn))
    piece.part("Stems", stems, "lime", "green")
    return piece.part("Leaves", leaves, "green", "green")


def cactus():
    piece = plant("Plant_c", 1158, "Cactus", (1, 1, 3), holder="coral", radius=0.17, tall=0.23)
    arm = lambda way, radius: bar(curve(way, 2), radius, 6)
    piece.part("Cactus", [fluted([(0.1, 0.18), (0.135, 0.36), (0.13, 0.58), (0.09, 0.7), (0, 0.74)], 9, 0.12),
                          arm([(0.09, 0.36, 0), (0.18, 0.37, 0), (0.2, 0.44, 0), (0.2, 0.56, 0)], 0.046), arm([(-0.09, 0.46, 0), (-0.175, 0.47, 0), (-0.195, 0.53, 0), (-0.195, 0.64, 0)], 0.042)], "leaf", "green")
    return piece.part("Flowers", [blossom(0.085, 6, 0.6).at(0, 0.735, 0), blossom(0.06, 5, 0.6).at(0.2, 0.578, 0), blossom(0.05, 5, 0.6).at(-0.195, 0.656, 0)], "rose", "fabric")


def snake_plant():
    piece = plant("Plant_d", 1159, "Snake plant", (1, 1, 4), holder="sun", radius=0.175, tall=0.28, style="ribbed")
    blades = [folded_leaf(high, 0.13, 90 - lean, -lean, 4, 0.8).turn(y=spin).at(0, 0.22, out).turn(y=turn) for turn, high, out, lean, spin in
              ((10, 0.88, 0, 3, 0), (75, 0.68, 0.08, 8, 40), (130, 0.76, 0.07, 6, -30), (185, 0.6, 0.09, 10, 30), (240, 0.72, 0.08, 7, -40), (300, 0.55, 0.1, 11, 20), (350, 0.48, 0.1, 12, -35))]
    return piece.part("Leaves", blades, "teal", "green")


def palm():
    piece = plant("Plant_e", 1160, "Palm", (2, 2, 6), holder="oak", radius=0.24, tall=0.34, style="ribbed", level=2)
    piece.part("Trunk", [turned([(0.075, 0), (0.05, 0.2)], 7).at(0.01 * i * (4 - i), 0.3 + 0.18 * i, 0) for i in range(5)], "tan")
    # Teeth along both edges make feathers of the leaves.
    edge = [(0, 0, 0.02), (0.14, 0.24, 0.1), (0.22, 0.24, 0.04), (0.34, 0.48, 0.125), (0.42, 0.48, 0.05), (0.54, 0.7, 0.11), (0.62, 0.7, 0.045), (0.74, 0.88, 0.07), (1, 1, 0)]
    return piece.part("Leaves", [blade(0.6, edge, 48, 115, 0.2).around(7).at(0, 1.17, 0), blade(0.5, edge[::2], 74, 75, 0.2).around(4, 25).at(0, 1.18, 0)], "leaf", "green")


def bonsai():
    piece = Piece("Plant_f", 1161, "Bonsai", (1, 1, 2), "small", [10], level=3)
    piece.part("Pot", [box(0.38, 0.09, 0.26, 0.02, skip="-y +y").at(0, 0.025, 0), box(0.44, 0.035, 0.32, 0.012, skip="-y").at(0, 0.095, 0), rod(0.06, 0.03, 0.22, skip="-y +y").copies((-0.13, 0, 0), (0.13, 0, 0))], "denim", "stone")
    piece.part("Trunk", [bar(curve([(0.06, 0.1, 0), (-0.05, 0.2, 0), (0.04, 0.31, 0), (-0.02, 0.42, 0)], 2), 0.042, 5, 0.02), bar([(0.0, 0.24, 0), (0.13, 0.31, 0.02)], 0.02, 5)], "walnut")
    moss = ball(0.16, 10, 2, 0.05, lower=False).size(1, 0.7, 0.75).at(0.02, 0.125, 0)
    return piece.part("Leaves", [moss, crown([((-0.03, 0.39, 0), 0.135, 0.15, 13, 0.1, 14, 5), ((0.145, 0.29, 0.02), 0.1, 0.115, 8, 0.09, 11, 4), ((-0.12, 0.26, 0.02), 0.095, 0.105, 8, 0.09, 11, 4)])], "green", "green")


def flower_pot(key, number, name, bloom, paint, heart_paint="sun", holder="white", style="rim", **more):
    piece = plant(key, number, name, (1, 1, 2), "small", holder, 0.14, 0.17, style, **more)
    spots = ((0, 0.45, -0.02, 0), (0.12, 0.37, 0.05, 50), (-0.1, 0.39, 0.07, -40), (0.07, 0.37, -0.12, 150), (-0.1, 0.35, -0.09, 225))
    rise, width = (70, 0.075) if bloom == "tulip" else (45, 0.1)
    piece.part("Stems", [post(x, z, y - 0.13, 0.013, 0.13, sides=3, lean=(-0.7 * x, -0.7 * z)) for x, y, z, _ in spots] + [whorl(6, 0.19, width, rise, 60, 0.14, 20, 2)], "leaf", "green")
    if bloom == "tulip":
        head = lined(*(fluted(line, 4, 0.2, (0, 0.05)) for line in ([(0.025, 0), (0.062, 0.035), (0.052, 0.125)], [(0.025, 0), (0.052, 0.125)])))
        head.normals = head.normals + (0, 0.7, 0)  # light shines through the petals
    elif bloom == "rose":
        head = join(blossom(0.09, 5, 0.35, 0.8, end=BROAD), blossom(0.066, 4, 0.9, 0.85, False, BROAD).turn(y=30), ball(0.034, 6, 4, 0.038, lower=False).at(0, 0.037, 0))
    else:
        head = blossom(0.095, 8, 0.12, end=BROAD)
    lean = dict(tulip=8, rose=30, daisy=38)[bloom]
    place = lambda shape: join(*(shape.turn(x=lean, y=turn).at(x, y - 0.005, z) for x, y, z, turn in spots))
    piece.part("Flowers", place(head), paint, "fabric")
    return piece.part("Hearts", place(ball(0.034, 6, 4, 0.04, lower=False)), heart_paint, "fabric") if bloom == "daisy" else piece


def sunflower():
    piece = plant("Plant_j", 1166, "Sunflower", (1, 1, 4), holder="sky", radius=0.165, tall=0.24)
    face = lambda shape: shape.turn(x=68).at(0, 0.93, 0.05)
    stem = bar(curve([(0, 0.2, 0), (0.03, 0.55, -0.02), (0, 0.9, 0)], 2), 0.022, 5)
    leaves = [leaf(0.25, 0.15, 45, 80).turn(y=turn).at(0.02, y, -0.01) for turn, y in ((75, 0.42), (-80, 0.52), (180, 0.6))]
    piece.part("Stem", [stem, face(turned([(0.02, -0.07), (0.1, -0.02), (0.13, 0.006)], 10))] + leaves, "leaf", "green")
    piece.part("Petals", [face(blossom(0.235, 11, 0.05)), face(blossom(0.2, 11, 0.16, back=False).turn(y=16).at(0, 0.008, 0))], "sun", "fabric")
    return piece.part("Heart", face(ball(0.118, 12, 4, 0.05, lower=False).at(0, 0.028, 0)), "cocoa", "fabric")


def lemon_tree():
    piece = Piece("Tree_a", 1167, "Lemon tree", (2, 2, 6), "floor", [10], level=3)
    piece.part("Trunk", [turned([(0.12, 0), (0.07, 0.12), (0.055, 0.9)], 8), bar([(0, 0.6, 0), (0.2, 0.95, 0)], 0.035, 5, 0.025), bar([(0, 0.7, 0), (-0.2, 0.95, 0)], 0.03, 5, 0.022)], "tan")
    bushes = [((0, 1.02, 0), 0.4, 0.76, 28, 0.17, 16, 7), ((0.19, 0.78, 0.06), 0.27, 0.48, 9, 0.15, 14, 6), ((-0.2, 0.8, -0.04), 0.26, 0.46, 9, 0.15, 14, 6)]
    piece.part("Crown", crown(bushes), "green", "green")
    lemon = egg(0.136, 0.16, 0.136, 0, 0.08, 0, 8)
    spots = ((-30, 1.12, 0.41), (35, 1.2, 0.4), (95, 0.86, 0.425), (150, 1.15, 0.41), (205, 1.28, 0.37), (265, 0.88, 0.425), (0, 0.88, 0.32), (180, 0.92, 0.33), (275, 1.3, 0.37))
    return piece.part("Fruit", [free(lemon.at(0, y, out + 0.005).turn(y=turn), bushes) for turn, y, out in spots], "lemon", "green")


def blossom_tree():
    """Some of its petals lie on the ground."""
    piece = Piece("Tree_b", 1168, "Blossom tree", (3, 3, 7), "floor", [10], level=4)
    limb = lambda x, y, z: grown(curve([(0, 0.55, 0), (x * 0.4, 0.85, z * 0.4), (x, y, z)], 1), 0.06, 5, 0.035)
    piece.part("Trunk", [turned([(0.16, 0), (0.09, 0.14), (0.07, 0.7)], 8), limb(0.36, 1.2, 0.05), limb(-0.34, 1.15, 0.12), limb(0.02, 1.2, -0.3)], "walnut")
    bushes = [((0, 1.28, -0.02), 0.5, 0.8, 24, 0.22, 16, 7), ((0.35, 1.0, 0.1), 0.36, 0.56, 11, 0.2, 14, 6), ((-0.35, 1.04, 0.12), 0.36, 0.56, 11, 0.2, 14, 6), ((0, 1.02, -0.38), 0.33, 0.5, 10, 0.2, 14, 6)]
    fallen = [tuft(0.13).turn(x=-72).at(0.24 + 0.1 * (i % 4), 0.006, 0).turn(y=i * 67) for i in range(11)]
    return piece.part("Crown", [crown(bushes), *fallen], "pink", "green")


def fir():
    piece = Piece("Tree_c", 1169, "Little fir", (2, 2, 5), "floor", [10], level=2)
    piece.part("Trunk", turned([(0.12, 0), (0.08, 0.4)], 8), "tan")
    tiers = ((0.46, 0.2, 0.4), (0.38, 0.47, 0.36), (0.29, 0.74, 0.34), (0.19, 1.0, 0.45))
    return piece.part("Crown", [fluted([(r, y), (r * 0.62, y + tall * 0.45), (0, y + tall)], 10 - i, 0.16, (0.07, 0), 1).turn(y=17 * i) for i, (r, y, tall) in enumerate(tiers)], "forest", "green")


def hedge():
    piece = Piece("Hedge_a", 1170, "Hedge", (3, 1, 3), "floor", [10, 26])
    piece.part("Trough", [rod(1.42, 0.2, 0.4, skip="-y +y"), rod(1.47, 0.045, 0.45).at(0, 0.18, 0), rod(0.05, 0.18, 0.43, skip="-y +y").copies((-0.69, 0, 0), (-0.23, 0, 0), (0.23, 0, 0), (0.69, 0, 0))], "oak")
    side = join(*(tuft(0.22).at(-0.6 + 0.2 * i + 0.1 * (row % 2), 0.29 + 0.13 * row, 0.16) for row in range(3) for i in range(7 - row % 2)))
    end = tuft(0.22).turn(y=90).copies((0.66, 0.29, -0.09), (0.66, 0.29, 0.09), (0.66, 0.42, 0), (0.66, 0.55, -0.07), (0.66, 0.55, 0.07))
    top = bush(0.175, 0.33, 8, 0.15, 14, 6)
    top = top.only((top.points[top.triangles, 1] >= 0.09).any(axis=1))  # its foot is in the hedge
    return piece.part("Leaves", [box(1.36, 0.42, 0.36, 0.09, soft=True, puff=0.2, skip="-y").at(0, 0.2, 0), join(side, end).around(2), top.copies((-0.46, 0.53, 0), (0, 0.53, 0), (0.46, 0.53, 0))], "green", "green")


def hanging():
    piece = Piece("Plant_k", 1171, "Hanging plant", (1, 1, 3), "wall", [10, 23], level=2)
    hang = lambda shape: shape.at(0, 0, 0.22)
    piece.part("Basket", [hang(turned([(0.05, 0.36), (0.14, 0.43), (0.165, 0.54), (0.14, 0.54), (0, 0.52)], 12, 0)),
                          bar([(0, 0.86, 0), (0, 0.86, 0.22)], 0.018, 4), hang(bar([(0, 0.54, 0.15), (0, 0.86, 0)], 0.008, 3).around(3))], "oak")
    tails = ((-95, 0.16), (-45, 0.02), (5, 0.2), (50, 0.06), (95, 0.24))
    vines = [bar([(0, 0.54, 0.1), (0, 0.55, 0.17), (0, low + 0.06, 0.19)], 0.011, 3).turn(y=turn) for turn, low in tails]
    leaves = [leaf(0.13, 0.125, -25, 45, 3, 0.15).turn(y=35 * (-1) ** k).at(0, 0.53 - (0.4 - low) * k / 3, 0.16).turn(y=turn) for turn, low in tails for k in range(4)]
    return piece.part("Leaves", [hang(join(*vines, *leaves)), hang(whorl(7, 0.17, 0.12, 55, 70, 0.52, 10, 2))], "lime", "green")


def flower_box():
    piece = Piece("Plant_l", 1172, "Flower box", (2, 1, 2), "wall", [10, 23])
    piece.part("Box", [box(0.84, 0.2, 0.26, 0.02).at(0, 0.03, 0.14), rod(0.92, 0.05, 0.31).at(0, 0.19, 0.155), rod(0.23, 0.1, 0.02, skip="-z").copies((-0.27, 0.06, 0.275), (0, 0.06, 0.275), (0.27, 0.06, 0.275))], "white")
    # Some leaves hang over its front.
    trailing = [leaf(0.14, 0.12, 20, 120, 3).turn(y=12 * (-1) ** i).at(-0.37 + 0.148 * i, 0.25, 0.24 - 0.02 * (i % 2)) for i in range(6)]
    piece.part("Leaves", [box(0.84, 0.17, 0.24, 0.08, soft=True, puff=0.2, skip="-y").at(0, 0.22, 0.15), tuft(0.13).turn(x=-60).copies(*((-0.34 + 0.115 * i, 0.385, 0.1 + 0.07 * (i % 2)) for i in range(7)))] + trailing, "leaf", "green")
    bloom = lambda places: join(*(join(blossom(0.082, 5, 0.25, back=False), ball(0.024, 5, 3, lower=False)).turn(x=50, y=-8).at(x, y, z) for x, y, z in places))
    piece.part("Flowers", bloom([(-0.36, 0.36, 0.27), (-0.12, 0.42, 0.19), (0.1, 0.34, 0.29), (0.34, 0.42, 0.19)]), "coral", "fabric")
    return piece.part("Other flowers", bloom([(-0.25, 0.43, 0.17), (-0.12, 0.32, 0.29), (0.12, 0.44, 0.17), (0.32, 0.33, 0.29)]), "lemon", "fabric")


def succulents():
    piece = Piece("Plant_m", 1173, "Succulents", (1, 1, 1), "small", [10])
    piece.part("Bowl", turned([(0.12, 0), (0.195, 0.06), (0.205, 0.12), (0.175, 0.12), (0, 0.1)], 12, 0), "stone", "stone")
    rosette = lambda size: join(leaf(size, size * 0.75, 18, -35, 2, 0.4).around(7), leaf(size * 0.75, size * 0.6, 48, -30, 2, 0.4).around(5, 30))
    piece.part("Green", rosette(0.15).at(-0.07, 0.115, 0.055), "foam", "green")
    piece.part("Pink", rosette(0.12).at(0.105, 0.115, 0.03), "rose", "green")
    cactus = fluted([(0.05, 0), (0.078, 0.05), (0.06, 0.105), (0, 0.125)], 7, 0.16)
    return piece.part("Round", [cactus.size(1.15).at(0.02, 0.1, -0.09), cactus.size(0.75).at(-0.1, 0.1, -0.085)], "leaf", "green")


PIECES = [
    agave(), monstera(), cactus(), snake_plant(), palm(), bonsai(),
    flower_pot("Plant_g", 1162, "Tulips", "tulip", "red"),
    flower_pot("Plant_h", 1163, "Daisies", "daisy", "white", holder="sky", style="round"),
    flower_pot("Plant_i", 1165, "Roses", "rose", "rose", holder="mint", style="ribbed", level=2),
    sunflower(), lemon_tree(), blossom_tree(), fir(), hedge(), hanging(), flower_box(), succulents(),
]
