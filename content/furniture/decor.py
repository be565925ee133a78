"""Rugs and ornaments."""

import math

from fittings import flame, gleam, glint, looking_glass
from piece import FLOOR_PATTERN, Piece
from shapes import (Shape, arch, ball, bar, blob, board, box, circle, curve, cylinder, heart, join, post, rectangle, ring, rod,
                    sheet, star, turned)

# --- Rugs ---


def flat(outline, y=0.0, thick=0.022, round=0.008):
    """A board of this outline on the ground; the outline's y points away from the viewer."""
    return board(outline, thick, round, back=False).turn(x=-90).at(0, y + thick / 2, 0)


def rug(key, number, name, size, layers, **more):
    """`layers` from below: (part, outline or list of them, colour)."""
    piece = Piece(key, number, name, (*size, 1), "rug", [11], **more)
    for i, (part, outlines, paint) in enumerate(layers):
        outlines = outlines if isinstance(outlines[0], list) else [outlines]
        piece.part(part, [flat(outline, 0.012 * i) for outline in outlines], paint, "fabric")
    return piece


def patch(width, depth, corner=0.06, x=0, z=0, steps=2):
    return rectangle(width, depth, corner, steps, x, z - depth / 2)


def fringe(width, depth):
    count = int(depth / 0.15)
    one = [(0, -0.03), (0.09, -0.015), (0.09, 0.065), (0, 0.08)]
    rows = []
    for i in range(count):
        z = (i + 0.5) * depth / count - depth / 2 - 0.025
        rows += [[(width / 2 + x, z + y) for x, y in one], [(-width / 2 - x, z + y) for x, y in one]]
    return rows


def patterned_rug():
    """Takes the patterns of floors."""
    piece = Piece("Carpet_m", 1186, "Pattern rug", (5, 4, 1), "rug", [11], level=3)
    piece.part("Border", flat(patch(2.42, 1.92, 0.12)), "cream", "fabric")
    middle = flat(patch(2.18, 1.68, 0.06), 0.012)
    middle.uvs = middle.points[:, [0, 2]] / 8
    return piece.part("Middle", middle, "white", "fabric", surface=FLOOR_PATTERN, texture=55, source="Mat_plain")


def sheepskin():
    """The shape of a hide, with locks all over it."""
    half = [(-0.66, 0.0), (-0.62, 0.12), (-0.66, 0.34), (-0.5, 0.44), (-0.4, 0.3), (-0.1, 0.33), (0.2, 0.31), (0.36, 0.45), (0.54, 0.42), (0.5, 0.22), (0.6, 0.12), (0.7, 0.06)]
    outline = half + [(x, -y) for x, y in half[:0:-1]]
    piece = Piece("Carpet_l", 1185, "Sheepskin", (3, 2, 1), "rug", [11], level=2)
    edge = [tuple(point[:2]) for point in curve([(x, y, 0) for x, y in outline + outline[:1]], 2)][:-1]
    locks = []
    for i, (x, y) in enumerate((x * 0.18, y * 0.16) for x in range(-3, 4) for y in (-1.5, -0.5, 0.5, 1.5)):
        locks.append(ball(0.115, 6, 4, 0.055, lower=False).size(1.2, 1, 0.85).turn(y=37 * i).at(x + 0.03 * (i % 3 - 1), 0.012, y + 0.03 * (i % 2)))
    return piece.part("Fur", [flat(edge), *locks], "paper", "fabric")


def flower(radius, petals=8, steps=48):
    """Round petals around a middle."""
    ring = [(radius * 0.68 * math.cos(2 * math.pi * i / petals), radius * 0.68 * math.sin(2 * math.pi * i / petals), radius * 0.32)
            for i in range(petals)]
    return blob(ring + [(0, 0, radius * 0.72)], steps)


def cloud(width):
    return blob([(width * x, width * y, width * r) for x, y, r in
                 ((-0.32, -0.06, 0.17), (-0.13, 0.05, 0.21), (0.12, 0.07, 0.19), (0.33, -0.05, 0.165), (0.15, -0.08, 0.18), (-0.1, -0.08, 0.18))], 44)


RUGS = [
    rug("Carpet_a", 1174, "Round rug", (4, 4), [("Border", circle(0.97, 26), "teal"), ("Middle", circle(0.82, 24), "cream"), ("Heart", circle(0.4, 18), "coral")]),
    rug("Carpet_b", 1175, "Striped rug", (4, 3), [("Rug", patch(1.9, 1.4, 0.04), "cream"),
                                               ("Stripes", [patch(0.2, 1.36, 0.02, x) for x in (-0.72, -0.24, 0.24, 0.72)], "sky")]),
    rug("Carpet_c", 1176, "Runner", (6, 2), [("Fringe", fringe(2.72, 0.8), "cream"), ("Rug", patch(2.74, 0.84, 0.03), "red"),
                                              ("Diamonds", [[(x - 0.3, 0), (x, -0.28), (x + 0.3, 0), (x, 0.28)] for x in (-0.9, 0, 0.9)], "sun")], level=2),
    rug("Carpet_d", 1177, "Fringed rug", (6, 4), [("Fringe", fringe(2.72, 1.8), "cream"), ("Rug", patch(2.74, 1.86, 0.03), "denim"),
                                                   ("Frame", patch(2.44, 1.56, 0.03), "cream"), ("Middle", patch(2.3, 1.42, 0.03), "sky"),
                                                   ("Medallion", [(-0.6, 0), (0, -0.42), (0.6, 0), (0, 0.42)], "cream")]),
    rug("Carpet_e", 1178, "Heart rug", (3, 3), [("Border", [(x, y - 0.64) for x, y in heart(1.4, 7)], "berry"), ("Middle", [(x, y - 0.53) for x, y in heart(1.16, 7)], "rose")], level=3),
    rug("Carpet_f", 1179, "Star rug", (4, 4), [("Rug", star(0.98, 5, 0.56, -90), "sun"), ("Middle", star(0.7, 5, 0.56, -90), "lemon")], level=2),
    rug("Carpet_g", 1180, "Flower rug", (4, 4), [("Petals", flower(0.96), "lilac"), ("Heart", circle(0.36, 16), "sun")]),
    rug("Carpet_h", 1181, "Cloud rug", (5, 3), [("Cloud", cloud(2.4), "ice")], level=2),
    rug("Carpet_i", 1182, "Rainbow mat", (4, 2), [("Red", arch(1.84, 0.93, 12, 0, -0.46), "coral"), ("Yellow", arch(1.44, 0.73, 12, 0, -0.45), "sun"),
                                                   ("Blue", arch(1.04, 0.53, 10, 0, -0.44), "sky"), ("White", arch(0.6, 0.31, 8, 0, -0.43), "white")], level=3),
    rug("Carpet_j", 1183, "Doormat", (2, 1), [("Mat", patch(0.92, 0.46, 0.05), "teal"), ("Border", [
        *(patch(0.8, 0.022, 0.01, 0, z, 1) for z in (-0.175, 0.175)), [(x, y - 0.115) for x, y in heart(0.26, 4)],
        *([(x + 0.075, 0), (x, 0.075), (x - 0.075, 0), (x, -0.075)] for x in (-0.28, 0.28))], "cream")]),
    rug("Carpet_k", 1184, "Checked rug", (4, 4), [("Rug", patch(1.92, 1.92, 0.05), "cream"),
                                                   ("Checks", [patch(0.46, 0.46, 0.01, (i - 1.5) * 0.47, (j - 1.5) * 0.47, 1) for i in range(4) for j in range(4) if (i + j) % 2], "mint")], level=2),
    sheepskin(),
    patterned_rug(),
]
# --- Ornaments ---


def small(key, number, name, high=1, tags=(13,), **more):
    return Piece(key, number, name, (1, 1, high), "small", list(tags), **more)


def vase(key, number, name, profile, paint, dried=None, high=2, **more):
    piece = small(key, number, name, high, **more)
    piece.part("Vase", turned(profile, 14, 0.01), paint, "stone")
    if dried:
        top = profile[-2][1]
        stalks = [(-0.08, 0.2, 0.03), (0.0, 0.24, 0.0), (0.08, 0.18, 0.05), (0.03, 0.16, -0.07)]
        piece.part("Stalks", [bar([(0, top - 0.04, 0), (x, top + y, z)], 0.008, 3) for x, y, z in stalks], "tan", "green")
        piece.part("Blossoms", [ball(0.03, 5, 4, 0.1).at(x, top + y - 0.04, z) for x, y, z in stalks], dried, "green")
    return piece


def globe():
    piece = small("Globe_a", 1190, "Globe", 2, level=2)
    piece.part("Stand", [turned([(0.11, 0), (0.1, 0.025), (0.02, 0.05), (0.02, 0.1)], 12), bar([(0.19 * math.sin(math.radians(a)), 0.29 - 0.19 * math.cos(math.radians(a)), 0) for a in range(-20, 175, 24)], 0.014, 5)], "gold", "metal")
    piece.part("Sea", ball(0.165, 12, 8).at(0, 0.125, 0), "sky", "plastic")
    land = [(20, 20, 0.09), (-30, 35, 0.07), (-15, -18, 0.075), (75, 5, 0.09), (130, 25, 0.1), (200, -10, 0.08), (-65, 0, 0.08)]
    lands = [ball(size, 8, 3, 0.03).at(0, 0.146, 0).turn(x=90 - up).turn(y=turn).at(0, 0.29, 0) for turn, up, size in land]
    return piece.part("Land", lands, "leaf", "plastic")


def clock():
    piece = Piece("Clock_a", 1191, "Grandfather clock", (1, 1, 7), "floor", [13], level=3)
    piece.part("Case", [box(0.44, 0.36, 0.36, 0.02).at(0, 0, -0.03), box(0.34, 0.95, 0.3, 0.02).at(0, 0.34, -0.04), box(0.46, 0.5, 0.36, 0.02).at(0, 1.28, -0.03),
                        board([(-0.24, 0), (0.24, 0), (0.24, 0.05), (0, 0.24), (-0.24, 0.05)], 0.37, 0.02).at(0, 1.78, -0.03)], "walnut")
    piece.part("Face", [cylinder(0.17, 0.02, 18, 0.008).turn(x=90).at(0, 1.53, 0.145), box(0.2, 0.72, 0.012, 0.005, skip="-z").at(0, 0.44, 0.112)], "cream", "stone")
    hands = [rod(0.022, 0.11, 0.008, skip="-z").at(0, 1.53, 0.17), rod(0.016, 0.14, 0.008, skip="-z").turn(z=-110).at(0, 1.53, 0.17)]
    pendulum = [rod(0.02, 0.42, 0.01).at(0, 0.68, 0.125), cylinder(0.07, 0.015, 14, 0.005).turn(x=90).at(0, 0.66, 0.12)]
    return piece.part("Hands", hands + pendulum, "gold", "metal")


def screen():
    piece = Piece("Biombo_a", 1192, "Folding screen", (4, 1, 6), "floor", [14, 9])
    width, top = 0.48, 1.7
    frames, panels = [], []
    for i in range(4):
        x, tilt = (i - 1.5) * 0.46, 28 * (-1) ** i
        frame = join(box(0.045, top, 0.04, 0.012, skip="-y").copies((-width / 2 + 0.02, 0, 0), (width / 2 - 0.02, 0, 0)),
                     *(rod(width - 0.08, 0.05, 0.035, skip="-x +x").at(0, y, 0) for y in (0.1, 0.62, 1.14, top - 0.06)))
        frames.append(frame.turn(y=tilt).at(x, 0, 0))
        panels.append(rod(width - 0.06, top - 0.17, 0.015, skip="-x +x -y +y").at(0, 0.13, 0).turn(y=tilt).at(x, 0, 0))
    return piece.part("Frame", frames, "walnut").part("Paper", panels, "blush", "fabric")


def fireplace():
    piece = Piece("Fireplace_a", 1193, "Fireplace", (3, 1, 4), "table", [14, 9])
    piece.part("Mantel", [box(1.46, 0.1, 0.46, 0.025).at(0, 1.1, 0), box(0.3, 1.12, 0.4, 0.025, skip="+y").copies((-0.54, 0, -0.01), (0.54, 0, -0.01)),
                          box(0.82, 0.36, 0.38, 0.02).at(0, 0.76, -0.02), box(1.44, 0.06, 0.45, 0.018).at(0, 0, 0)], "cream", "stone")
    piece.part("Hearth", rod(0.82, 0.72, 0.04).at(0, 0.05, -0.17), "coal", "stone")
    logs = [cylinder(0.055, 0.5, 8, 0.01, bottom=True).turn(z=90).at(0.25, 0.12, z) for z in (-0.06, 0.08)] + [cylinder(0.05, 0.44, 8, 0.01, bottom=True).turn(z=90, y=12).at(0.22, 0.21, 0.04)]
    piece.part("Logs", logs, "walnut")
    piece.part("Fire", [flame(h).at(x, 0.2, z) for x, z, h in ((-0.16, 0.02, 0.3), (0, 0.05, 0.42), (0.15, 0.01, 0.32), (0.07, -0.05, 0.34), (-0.08, -0.04, 0.36))], "orange", "light")
    return piece.switch("Fire")


def aquarium():
    piece = Piece("Aquarium_a", 1194, "Aquarium", (2, 1, 2), "small", [13, 9], level=3)
    piece.part("Frame", [box(0.9, 0.06, 0.42, 0.015), box(0.9, 0.05, 0.42, 0.015).at(0, 0.5, 0)], "ink", "metal")
    piece.part("Sand", box(0.84, 0.06, 0.37, 0.01, skip="-y").at(0, 0.05, 0), "straw", "stone")
    fish = lambda: join(ball(0.055, 8, 5).size(1.4, 0.9, 0.6), board([(0.05, 0.05), (0.14, 0.0), (0.14, 0.1)], 0.02, 0.005)).size(1.3)
    piece.part("Fish", [fish().copies((-0.22, 0.3, 0.05), (0.15, 0.18, 0.08)), fish().turn(y=180).at(0.1, 0.36, -0.04)], "orange", "plastic")
    weed = lambda x, z, h: bar(curve([(x, 0.08, z), (x + 0.03, 0.08 + h * 0.4, z), (x - 0.02, 0.08 + h * 0.7, z), (x + 0.02, 0.08 + h, z)], 2), 0.02, 4, 0.008)
    piece.part("Weed", [weed(-0.34, -0.08, 0.32), weed(-0.28, -0.02, 0.2), weed(0.33, -0.07, 0.28)], "leaf", "green")
    return piece.part("Water", [rod(0.85, 0.42, 0.38).at(0, 0.08, 0), gleam(rectangle(0.85, 0.42, 0)).at(0, 0.08, 0.193)], "sky", "glass")


def fountain():
    """Its jets rise and fall when it is switched on."""
    piece = Piece("Fountain_a", 1195, "Fountain", (3, 3, 5), "floor", [14], level=9, price=300)
    piece.part("Basin", [turned([(0.68, 0), (0.72, 0.24), (0.62, 0.24), (0.6, 0.12)], 16, 0.02), turned([(0.16, 0.1), (0.08, 0.25), (0.1, 0.6), (0.36, 0.72), (0.33, 0.73), (0, 0.66)], 12, 0.006),
                         turned([(0.05, 0.64), (0.05, 0.92), (0.17, 1.0), (0, 0.97)], 10, 0.006)], "stone", "stone")
    piece.part("Water", [cylinder(0.62, 0.02, 18, 0.005).at(0, 0.17, 0), cylinder(0.33, 0.015, 14, 0.005).at(0, 0.7, 0)], "sky", "light")
    jet = bar([(0, 0.98, 0.02), (0, 1.13, 0.07), (0, 1.13, 0.14), (0, 1.0, 0.2), (0, 0.71, 0.25)], 0.014, 3, 0.034)
    fall = bar([(0, 0.72, 0.33), (0, 0.7, 0.41), (0, 0.55, 0.47), (0, 0.18, 0.52)], 0.02, 3, 0.05)
    splash = ball(0.085, 7, 2, 0.035, lower=False).at(0, 0.19, 0.52)
    piece.part("Jets", [jet.around(5), join(fall, splash).around(6, 30)], "ice", "glass", pivot=(0, 0.72, 0))
    return piece.moves({"loop": True, ("Jets", "scale"): "0: 1 1 1, 0.7: 0.97 0.9 0.97, 1.4: 1 1 1"}, {("Jets", "scale"): "0: 1 1 1, 0.5: 0.02 0.02 0.02"}, sounds=("FOUNTAIN_ON", "FOUNTAIN_OFF"))


def easel():
    piece = Piece("Easel_a", 1196, "Easel", (2, 1, 6), "floor", [14, 9], level=2)
    piece.part("Easel", [bar([(0, 1.68, -0.05), (0, 0.02, -0.2)], 0.024, 5), bar([(-0.06, 1.7, 0), (-0.34, 0.02, 0.16)], 0.024, 5), bar([(0.06, 1.7, 0), (0.34, 0.02, 0.16)], 0.024, 5),
                         box(0.72, 0.05, 0.09, 0.014).at(0, 0.62, 0.13)], "oak")
    canvas = lambda shape: shape.turn(x=-8).at(0, 0.67, 0.13)
    piece.part("Canvas", canvas(box(0.72, 0.62, 0.035, 0.01)), "paper", "fabric")
    piece.part("Hills", canvas(board([(-0.32, 0.04), (0.32, 0.04), (0.32, 0.2), (0.15, 0.3), (0, 0.22), (-0.16, 0.33), (-0.32, 0.22)], 0.012, 0.003).at(0, 0, 0.02)), "leaf", "fabric")
    piece.part("Sun", canvas(board(circle(0.07, 12, 0.12, 0.45), 0.012, 0.003).at(0, 0, 0.02)), "sun", "fabric")
    return piece.sticker(canvas(sheet(0.5, 0.5, 0, 0.06, 0.034)))


def standing_mirror():
    piece = Piece("Mirror_a", 1197, "Standing mirror", (1, 1, 6), "floor", [14, 9], level=4)
    tilt = lambda shape: shape.turn(x=-6).at(0, 0.1, 0.05)
    piece.part("Frame", [tilt(board(arch(0.45, 1.56, 8), 0.05, 0.016)), bar([(0, 1.2, -0.08), (0, 0.02, -0.2)], 0.02, 5), rod(0.06, 0.12, 0.06).copies((-0.16, 0, 0.05), (0.16, 0, 0.05))], "gold", "metal")
    return piece.part("Mirror", tilt(looking_glass(arch(0.37, 1.46, 8)).at(0, 0.05, 0.03)), "ice", "glass", source="Mat_plain")


def statue():
    piece = Piece("Statue_a", 1198, "Cat statue", (1, 1, 5), "floor", [14], level=3)
    piece.part("Plinth", [box(0.42, 0.1, 0.42, 0.02), box(0.34, 0.48, 0.34, 0.02).at(0, 0.09, 0), box(0.42, 0.07, 0.42, 0.02).at(0, 0.56, 0)], "stone", "stone")
    cat = [turned([(0.13, 0), (0.15, 0.08), (0.09, 0.32), (0, 0.4)], 10).size(1, 1, 1.15), ball(0.115, 10, 7).at(0, 0.34, 0.05),
           turned([(0.045, 0), (0, 0.1)], 4).copies((-0.065, 0.52, 0.04), (0.065, 0.52, 0.04)), ball(0.045, 6, 4).copies((-0.06, 0, 0.13), (0.06, 0, 0.13)),
           bar(curve([(0.1, 0.03, -0.08), (0.19, 0.05, -0.02), (0.17, 0.06, 0.1)], 2), 0.026, 5)]
    return piece.part("Cat", join(*cat).at(0, 0.63, -0.02), "white", "stone")


def trophy():
    piece = small("Trophy_a", 1199, "Trophy", 2, level=3)
    piece.part("Foot", box(0.2, 0.1, 0.2, 0.016), "walnut")
    return piece.part("Cup", [turned([(0.08, 0.1), (0.02, 0.15), (0.022, 0.2), (0.1, 0.28), (0.13, 0.42), (0.12, 0.42), (0.08, 0.3), (0, 0.28)], 12, 0.006),
                              bar(curve([(0.12, 0.39, 0), (0.2, 0.37, 0), (0.18, 0.28, 0), (0.09, 0.26, 0)], 2), 0.013, 5).mirrored()], "sun", "metal")


def snow_globe():
    piece = small("Globe_b", 1200, "Snow globe", 2, level=2)
    piece.part("Base", turned([(0.15, 0), (0.13, 0.08), (0, 0.08)], 14), "red")
    piece.part("Snow", [ball(0.13, 10, 4, 0.06, lower=False).at(0, 0.08, 0)], "white", "stone")
    piece.part("House", [box(0.09, 0.08, 0.08, 0.006).at(0, 0.12, 0), board([(-0.065, 0), (0.065, 0), (0, 0.06)], 0.1, 0.005).at(0, 0.2, 0)], "coral")
    return piece.part("Glass", [ball(0.165, 12, 8).at(0, 0.07, 0), glint(0.165, 0.235)], "ice", "glass")


def book_pile():
    piece = small("Books_a", 1201, "Pile of books", 1)

    def book(width, height, depth):
        """Two covers and a round back, with pages that are lighter than both."""
        pages = rod(width - 0.03, height - 0.024, depth - 0.02, skip="-y +y").at(0, 0.012, -0.005)
        pages = Shape(pages.points, pages.normals * 0.2 + (0, 1, 0), pages.triangles)
        back = bar([(-width / 2 + 0.004, height / 2, depth / 2), (width / 2 - 0.004, height / 2, depth / 2)], height / 2 + 0.003, 6, flat=0.55)
        return join(pages, back, rod(width, 0.012, depth, skip="-y"), rod(width, 0.012, depth).at(0, height - 0.012, 0))

    piece.part("Large book", book(0.35, 0.07, 0.25).turn(y=6), "teal", "fabric")
    piece.part("Book", book(0.29, 0.06, 0.21).turn(y=-98).at(0, 0.07, 0), "coral", "fabric")
    return piece.part("Small book", book(0.25, 0.05, 0.17).turn(y=16).at(0.01, 0.13, 0), "sun", "fabric")


def balloons():
    piece = Piece("Balloons_a", 1202, "Balloons", (1, 1, 6), "floor", [14], level=2)
    piece.part("Weight", [board(heart(0.16), 0.08, 0.02).at(0, 0, 0), bar([(0, 0.1, 0), (0, 1.3, 0)], 0.007, 3), bar([(0, 0.1, 0), (-0.09, 1.05, 0.06)], 0.007, 3), bar([(0, 0.1, 0), (0.09, 1.0, 0.05)], 0.007, 3)], "gold", "metal")
    one = turned([(0.014, 0), (0.04, 0.05), (0.125, 0.17), (0.13, 0.25), (0.08, 0.34), (0, 0.37)], 10)
    return piece.part("Red", one.at(0, 1.3, -0.03), "coral", "plastic").part("Yellow", one.at(-0.1, 1.02, 0.08), "sun", "plastic").part("Blue", one.at(0.1, 0.96, 0.07), "sky", "plastic")


def umbrella_stand():
    piece = Piece("Umbrellas_a", 1203, "Umbrella stand", (1, 1, 3), "floor", [14, 9])
    piece.part("Stand", turned([(0.15, 0), (0.18, 0.42), (0.16, 0.42), (0.14, 0.1)], 12), "tan", "wood")
    umbrella = lambda x, tilt: join(turned([(0.02, 0.08), (0.05, 0.45), (0.02, 0.62)], 7), bar(curve([(0, 0.6, 0), (0, 0.74, 0), (0.05, 0.8, 0), (0.09, 0.74, 0)], 2), 0.014, 5)).turn(z=tilt).at(x, 0, 0)
    return piece.part("Umbrella", umbrella(-0.05, 7), "red", "fabric").part("Other umbrella", umbrella(0.06, -6).at(0, 0, -0.04), "sky", "fabric")


def coat_rack():
    piece = Piece("Coats_a", 1204, "Coat stand", (1, 1, 6), "floor", [9])
    hook = bar(curve([(0, 1.45, 0.02), (0, 1.48, 0.12), (0, 1.58, 0.15)], 2), 0.018, 5)
    piece.part("Stand", [post(0, 0, 1.62, 0.028), bar([(0, 0.22, 0.02), (0, 0.02, 0.2)], 0.024, 5).around(4), hook.around(4), ball(0.04, 8, 5).at(0, 1.61, 0)], "oak")
    folds = turned([(0.14, 0), (0.1, 0.5), (0.085, 0.58), (0.03, 0.66)], 16, 0.002)
    for i, (x, y, z) in enumerate(folds.points):
        deep = 1 + 0.14 * (1 - y / 0.66) * (-1) ** round(math.atan2(z, x) / math.pi * 8)
        folds.points[i] = x * deep * 1.15, y, z * deep * 0.72
    sleeve = bar(curve([(0.09, 0.58, 0), (0.145, 0.4, 0.01), (0.15, 0.14, 0.03)], 1), 0.042, 5, 0.045)
    coat = [folds, sleeve.mirrored(), ring(0.05, 0.04, 9, 5, 0.06).at(0, 0.61, 0)]
    piece.part("Coat", join(*coat).turn(y=-40).at(-0.05, 0.8, 0.05), "sun", "fabric")
    return piece.part("Hat", turned([(0.14, 0), (0.14, 0.015), (0.075, 0.025), (0.07, 0.1), (0, 0.11)], 12, 0.006).turn(z=-20).at(0.1, 1.56, 0.03), "coral", "fabric")


def photo():
    piece = small("Photo_a", 1205, "Photo", 1)
    lean = lambda shape: shape.turn(x=-14).at(0, 0.005, 0.02)
    piece.part("Frame", [lean(box(0.24, 0.28, 0.03, 0.01)), rod(0.03, 0.2, 0.012).turn(x=24).at(0, 0, -0.1)], "gold", "metal")
    return piece.part("Picture", lean(box(0.18, 0.22, 0.012, 0.003, skip="-z").at(0, 0.03, 0.013)), "sky", "fabric").part("Heart", lean(board(heart(0.11), 0.01, 0.003, back=False).at(0, 0.08, 0.023)), "coral", "fabric")


PIECES = RUGS + [
    vase("Vase_a", 1187, "Vase", [(0.07, 0), (0.12, 0.1), (0.1, 0.2), (0.045, 0.27), (0.06, 0.3), (0, 0.29)], "sky", "cream", level=4),
    vase("Vase_b", 1188, "Round vase", [(0.06, 0), (0.1, 0.015), (0.135, 0.05), (0.15, 0.1), (0.136, 0.154), (0.1, 0.198), (0.052, 0.225), (0.062, 0.262), (0.046, 0.255), (0, 0.235)], "coral", "straw"),
    vase("Vase_c", 1189, "Tall vase", [(0.1, 0), (0.13, 0.35), (0.09, 0.5), (0.11, 0.56), (0, 0.55)], "teal", level=2),
    globe(), clock(), screen(), fireplace(), aquarium(), fountain(), easel(), standing_mirror(), statue(), trophy(), snow_globe(),
    book_pile(), balloons(), umbrella_stand(), coat_rack(), photo(),
]
