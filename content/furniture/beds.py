"""Beds, from the cradle to the four-poster."""

import numpy as np

from fittings import feet, fronts, handles
from piece import Piece
from shapes import Shape, ball, bar, blob, board, box, circle, curve, heart, join, post, rod, turned

BED_TAGS = {"wood": 39, "metal": 38, "plastic": 40}


def puffs(grid, thick, soft=2):
    """Quilted cloth over a grid of places (rows of points): plump squares that meet in seams."""
    grid = np.array(grid, float)
    points, normals, triangles = [], [], []
    for corners in zip(*(grid[i:i - 1 or None, j:j - 1 or None].reshape(-1, 3) for i, j in ((0, 0), (0, 1), (1, 1), (1, 0)))):
        middle = sum(corners) / 4
        up = np.cross(corners[2] - corners[0], corners[1] - corners[3])
        up /= np.linalg.norm(up)
        first = len(points)
        points += [*corners, middle + up * thick]
        normals += [up + soft * (corner - middle) / np.linalg.norm(corner - middle) for corner in corners] + [up]
        triangles += [(first + i, first + (i + 1) % 4, first + 4) for i in range(4)]
    return Shape(points, normals, triangles)


def duvet(width, length, high, drop, columns, rows, edge=0.045):
    """A quilted blanket that hangs down by `drop` at its sides and at its front end. Its back end is at z = 0."""
    half, top = width / 2 - edge, high - edge / 2
    across = [(-width / 2, high - drop)] + [(half * (2 * i / columns - 1), top) for i in range(columns + 1)] + [(width / 2, high - drop)]
    along = [((length - edge) * i / rows, top) for i in range(rows + 1)] + [(length, high - drop)]
    return puffs([[(x, min(y, v), z) for x, y in across] for z, v in along], 0.14 / rows)


def pillow(width, depth, thick=0.17):
    """A plump pillow whose corners stick out."""
    rim = [(0.5, 0.5), (0.44, 0), (0.5, -0.5), (0, -0.42), (-0.5, -0.5), (-0.44, 0), (-0.5, 0.5), (0, 0.42)]
    points, normals, triangles = [(0, thick, 0)], [(0, 1, 0)], []
    for corners, middles, high, rise in ((0.9, 0.9, 0, -0.8), (1, 1, 0.42, 0.1), (0.72, 0.85, 0.85, 0.75)):
        for i, (x, z) in enumerate(rim):
            part = middles if i % 2 else corners
            points.append((x * width * part, high * thick, z * depth * part))
            normals.append((x, rise, z))
    for i in range(8):
        j = (i + 1) % 8
        triangles += [t for a in (1, 9) for t in ((a + i, a + j, a + j + 8), (a + i, a + j + 8, a + i + 8))] + [(17 + i, 17 + j, 0)]
    return Shape(points, normals, triangles)


def headboard(style, width, high):
    """Stands behind the pillows; it looks as good from behind."""
    if style == "panels":
        corner = circle(0.14, 4, width / 2 - 0.14, high - 0.14, 0, 90)
        raised = box(width / 2 - 0.13, high * 0.5, 0.12, 0.022).copies(*((x * (width / 4 - 0.02), high * 0.38, 0) for x in (-1, 1)))
        return join(board([(-width / 2 + 0.05, 0.08), (width / 2 - 0.05, 0.08), (width / 2, 0.13), *corner, *((-x, y) for x, y in corner[::-1]), (-width / 2, 0.13)], 0.08, 0.025), raised)
    if style == "planks":
        top = lambda x: high - 0.28 * high * (2 * x / width) ** 2
        each = width / 5
        half = each / 2 - 0.012
        return join(*(board([(x - half, 0.08), (x + half, 0.08), *((x + k * half, top(x) - 0.08 + 0.6 * half * (1 - k * k) ** 0.5) for k in (1, 0.8, 0.35, -0.35, -0.8, -1))], 0.09, 0.024)
                      for x in (each * i for i in range(-2, 3))))
    if style == "arch":
        outline = lambda w, h, y: [(-w / 2, y), (w / 2, y)] + [(w / 2 * k, y + h * (0.62 + 0.38 * (1 - k * k) ** 0.5))
                                                               for k in (1, 0.95, 0.8, 0.55, 0.2, -0.2, -0.55, -0.8, -0.95, -1)]
        return join(board(outline(width, high - 0.09, 0.08), 0.08, 0.025), board(outline(width - 0.36, high * 0.72, 0.12), 0.13, 0.03))
    if style == "bars":
        hoop = bar([(-width / 2 + 0.03, 0.02, 0), (-width / 2 + 0.03, high - 0.09, 0), (-width / 2 + 0.1, high - 0.04, 0),
                    (width / 2 - 0.1, high - 0.04, 0), (width / 2 - 0.03, high - 0.09, 0), (width / 2 - 0.03, 0.02, 0)], 0.035, 6)
        count = int(width / 0.2)
        return join(hoop, *(post((i + 0.5) * (width - 0.1) / count - (width - 0.1) / 2, 0, high * 0.94 - 0.3, 0.018, 0.3, sides=5)
                            for i in range(count)))
    if style == "shelf":
        return join(box(width, high - 0.12, 0.08, 0.02, skip="-y").at(0, 0.08, 0), box(width + 0.04, 0.06, 0.16, 0.02).at(0, high - 0.06, 0.02),
                    *(rod(width / 2 - 0.1, 0.5, 0.12).at(x * (width / 4 - 0.015), 0.2, 0) for x in (-1, 1)))
    if style == "cloud":
        lobes = [(0, 0.24, 0.38), (-0.4, 0.12, 0.31), (0.42, 0.08, 0.34), (-0.66, -0.2, 0.29), (0.68, -0.2, 0.28),
                 (-0.7, -0.45, 0.25), (0.71, -0.45, 0.25), (0, -0.3, 0.5)]
        return board([(x * width / 1.92, high - 0.62 + max(y, -0.45)) for x, y in blob(lobes, 30)], 0.16, 0.05)
    raise ValueError(f'there is no style "{style}"')


def footboard(width):
    panel = rod(width / 2 - 0.1, 0.19, 0.025, skip="-z")
    return join(box(width, 0.33, 0.08, 0.03, skip="-y"), panel.copies(*((x * (width / 4 - 0.015), 0.065, 0.045) for x in (-1, 1))))


def bed(key, number, name, size=(4, 5, 3), frame="oak", cover="sky", head="panels", stuff="wood", foot=True, drawers=0,
        quilt=(4, 4), tags=(), **more):
    """A bed whose head end is at the back, against the wall. `quilt`: how many squares its blanket has."""
    wide, deep, high = size
    width, length, top = wide * 0.5 - 0.08, deep * 0.5 - 0.1, high * 0.3 - 0.03
    piece = Piece(key, number, name, size, "bed", [7, BED_TAGS[stuff], *tags], **more)
    back = -deep / 4 + 0.09
    parts = [headboard(head, width, top).at(0, 0, back), rod(width - 0.02, 0.16, length - 0.06, skip="-y").at(0, 0.1, 0.01),
             feet(width, length, 0.12, 0.06, 0.06)]
    if foot:
        parts.append(footboard(width).at(0, 0.08, deep / 4 - 0.07))
    piece.part("Frame", parts, frame, stuff)
    piece.part("Mattress", box(width - 0.07, 0.16, length - 0.24, 0.045, skip="-y").at(0, 0.24, -0.04), "white", "fabric")
    hangs = 0.14 if drawers else 0.24
    begins = -length * 0.14
    piece.part("Blanket", duvet(width + 0.05, deep / 4 - (0.11 if foot else 0.03) - begins, 0.45, hangs, *quilt).at(0, 0, begins), cover, "fabric")
    piece.part("Turn-down", box(width + 0.06, hangs + 0.02, 0.26, 0.06, soft=True, skip="-y").at(0, 0.45 - hangs, begins), "cream", "fabric")
    count = 2 if wide > 3 else 1
    each = (width - 0.08) / count
    piece.part("Pillows", [pillow(min(each, 0.9) - 0.04, 0.46).turn(x=22).at((i + 0.5) * each - (width - 0.08) / 2, 0.45, back + 0.3)
                           for i in range(count)], "white", "fabric")
    if drawers:
        boards, middles = fronts(length - 0.2, 0.22, drawers, 1)
        piece.part("Drawers", join(boards, handles(middles, 0.2)).turn(y=90).at(width / 2 - 0.015, 0.07, 0.02).mirrored(), "cream")
    return piece


def bunk():
    piece = Piece("Bed_c", 1085, "Bunk bed", (3, 5, 6), "bed", [7, 39], level=3, needs={39: 2, "wood": 4, "nail": 4})
    posts = box(0.1, 1.74, 0.1, 0.03, skip="-y").copies(*((x * 0.66, 0, z * 1.15) for x in (-1, 1) for z in (-1, 1)))
    rails = [rod(0.05, 0.14, 2.26, skip='-z +z').copies((-0.66, y, 0), (0.66, y, 0)) for y in (0.2, 1.0)]
    ends = [rod(1.3, high, 0.05, skip='-x +x').copies(*((0, y, z) for z in (-1.15, 1.15))) for y, high in ((0.2, 0.42), (1.0, 0.42), (1.5, 0.1))]
    guard = join(rod(0.05, 0.09, 1.5).at(-0.66, 1.4, -0.38), rod(0.05, 0.32, 0.06).at(-0.66, 1.1, 0.34), rod(0.05, 0.09, 2.24, skip="-z +z").at(0.66, 1.4, 0))
    ladder = [rod(0.05, 1.3, 0.06, skip="-y").at(-0.7, 0, z) for z in (0.6, 1.0)]
    rungs = [rod(0.04, 0.06, 0.36, skip="-z +z").at(-0.7, y, 0.8) for y in (0.25, 0.5, 0.75, 1.0)]
    piece.part("Frame", [posts, *rails, *ends, guard], "birch")
    piece.part("Ladder", ladder + rungs, "coral")
    mattress = box(1.24, 0.15, 2.12, 0.04, skip="-y")
    piece.part("Mattresses", mattress.copies((0, 0.26, -0.03), (0, 1.06, -0.03)), "white", "fabric")
    piece.part("Blankets", duvet(1.3, 1.52, 0.13, 0.12, 3, 4).copies((0, 0.35, -0.4), (0, 1.15, -0.4)), "mint", "fabric")
    return piece.part("Pillows", pillow(0.9, 0.44).turn(x=14).copies((0, 0.42, -0.84), (0, 1.22, -0.84)), "sun", "fabric")


def swag(width, drop):
    """Cloth that hangs in a bow between two points; one sees both of its sides."""
    rim = [(-0.5, 0), (0.5, 0), (0.44, -0.55), (0.18, -1), (-0.18, -1), (-0.44, -0.55)]
    points = [(x * width, y * drop, 0) for x, y in rim]
    sides = [Shape(points, [(x * 2, y + 0.5, z) for x, y in rim], [(0, 1, 2), (0, 2, 5), (2, 3, 5), (3, 4, 5)]) for z in (1, -1)]
    return join(*sides)


def four_poster():
    piece = bed("Bed_d", 1086, "Four-poster bed", (5, 5, 7), "cream", "rose", "arch", quilt=(5, 4), level=10, price=585)
    corners = [(x * 1.16, 0, z * 1.16) for x in (-1, 1) for z in (-1, 1)]
    # The tall space is for the posts: the headboard keeps an ordinary height.
    piece.parts[0].shape = join(headboard("arch", 2.3, 1.2).at(0, 0, -1.16), rod(2.36, 0.16, 2.32, skip="-y").at(0, 0.1, 0),
                                footboard(2.3).at(0, 0.08, 1.17), post(0, 0, 1.95, 0.05, end=0.065).copies(*corners),
                                ball(0.075, 7, 4, 0.1, lower=False).at(0, 1.95, 0).copies(*corners),
                                box(2.26, 0.08, 0.08, 0.025, skip="-x +x").copies((0, 1.88, -1.16), (0, 1.88, 1.16)),
                                box(0.08, 0.08, 2.26, 0.025, skip="-z +z").copies((-1.16, 1.88, 0), (1.16, 1.88, 0)))
    # The curtains are tied to the posts, below a frill.
    drape = turned([(0.14, 0.28), (0.065, 0.85), (0.13, 1.3), (0.15, 1.88)], 6)
    frill = swag(0.57, 0.25).copies(*((x * 0.57, 1.9, 1.16) for x in (-1.5, -0.5, 0.5, 1.5))).around(4)
    return piece.part("Curtains", [drape.copies(*((x * 0.93, 0, z * 0.83) for x, _, z in corners)), frill], "blush", "fabric")


def plump_heart(size):
    """Lies on a board that faces the viewer."""
    rim = heart(size, 3)
    points = [(x, y, 0) for x, y in rim] + [(0, 0.6 * size, 0.2 * size)]
    return Shape(points, [(x, y - 0.6 * size, 0.25 * size) for x, y in rim] + [(0, 0, 1)], [(i, (i + 1) % len(rim), len(rim)) for i in range(len(rim))])


def cradle():
    piece = Piece("Bed_f", 1088, "Cradle", (2, 3, 3), "bed", [7, 39], level=2)
    half = (0.32, 0.29), (0.42, 0.68), (0.4, 0.8), (0.33, 0.9), (0.22, 0.965), (0.08, 1)
    end = lambda high: board([(side * x, y * high) for side in (1, -1) for x, y in half[::side]], 0.08, 0.025)
    rocker = bar([(-0.46, 0.15, 0), (-0.25, 0.06, 0), (0, 0.035, 0), (0.25, 0.06, 0), (0.46, 0.15, 0)], 0.04, 6)
    bars = [post(0.4, z * 0.19, 0.36, 0.026, 0.24, sides=5, lean=(-0.08, 0)) for z in range(-2, 3)]
    rail = bar([(0.4, 0.62, -0.6), (0.4, 0.62, 0.6)], 0.045, 6)
    hearts = [plump_heart(0.26).at(0, 0.32, 0.64), plump_heart(0.32).turn(y=180).at(0, 0.38, -0.64)]
    piece.part("Frame", [end(0.68).at(0, 0, 0.6), end(0.88).at(0, 0, -0.6), *hearts, join(*bars, rail).mirrored(), rod(0.68, 0.08, 1.16).at(0, 0.2, 0),
                         rocker.copies((0, 0, 0.52), (0, 0, -0.52)),
                         rod(0.07, 0.2, 0.06, skip="-y +y").copies(*((x, 0.05, z) for x in (-0.24, 0.24) for z in (-0.52, 0.52)))], "birch")
    piece.part("Blanket", duvet(0.7, 0.82, 0.5, 0.2, 3, 3).at(0, 0, -0.27), "lemon", "fabric")
    return piece.part("Pillow", pillow(0.62, 0.36, 0.15).turn(x=14).at(0, 0.38, -0.37), "white", "fabric")


def car_bed():
    piece = Piece("Bed_g", 1089, "Racing car bed", (3, 5, 3), "bed", [7, 40], level=3)
    # The sides rise over the wheels, and behind into fins.
    outline = [(-1.2, 0.12), (1.08, 0.12), (1.16, 0.17), (1.19, 0.26), (1.16, 0.36), (1.06, 0.45), (0.78, 0.52), (0.5, 0.47), (0.2, 0.4),
               (-0.2, 0.44), (-0.5, 0.58), (-0.85, 0.64), (-1.08, 0.84), (-1.22, 0.84)]
    side = board(outline, 0.12, 0.04).turn(y=-90)
    piece.part("Body", [side.copies((-0.58, 0, 0), (0.58, 0, 0)), box(1.12, 0.34, 0.4, 0.12, soft=True, skip="-y").at(0, 0.12, 1.0),
                        box(1.42, 0.08, 0.3, 0.03).at(0, 0.81, -1.08), box(1.2, 0.5, 0.12, 0.03, skip="-x +x -y").at(0, 0.12, -1.135)], "red", "plastic")
    wheel = turned([(0.23, 0), (0.22, 0.11), (0, 0.04)], 12, 0.035).turn(z=90)
    grille = box(0.5, 0.08, 0.04, 0.015, skip="-z").at(0, 0.19, 1.2)
    piece.part("Wheels", [wheel.copies(*((-0.62, 0.23, z) for z in (-0.74, 0.74))).mirrored(), grille], "ink", "plastic")
    piece.part("Mattress", rod(1.04, 0.2, 1.8, skip="-x +x -y -z +z").at(0, 0.2, -0.18), "white", "fabric")
    piece.part("Blanket", duvet(1.08, 1.16, 0.47, 0.1, 3, 4).at(0, 0, -0.36), "sky", "fabric")
    piece.part("Pillow", pillow(0.9, 0.46).turn(x=18).at(0, 0.4, -0.75), "white", "fabric")
    return piece.part("Lights", turned([(0.1, 0), (0.065, 0.04), (0, 0.06)], 12).turn(x=90).copies((-0.4, 0.28, 1.18), (0.4, 0.28, 1.18)), "lemon", "glow")


def hammock():
    piece = Piece("Hammock_a", 1090, "Hammock", (2, 5, 4), "bed", [7, 39], level=4)
    piece.part("Frame", [bar(curve([(0, 1.0, z * 1.17), (0, 0.45, z * 1.1), (0, 0.1, z * 0.7), (0, 0.05, 0)], 2), 0.05, 6) for z in (-1, 1)] +
               [box(0.85, 0.06, 0.08, 0.02).copies((0, 0, -0.62), (0, 0, 0.62))], "oak")
    # The cloth is quilted above and below, and gathered at both ends.
    above = [[(x * half, y + 0.06 * x * x, z) for x in (-1, -0.35, 0.35, 1)] for half, y, z in
             ((0.26, 0.86, -0.9), (0.4, 0.66, -0.68), (0.43, 0.47, -0.36), (0.43, 0.41, 0), (0.43, 0.47, 0.36), (0.4, 0.66, 0.68), (0.26, 0.86, 0.9))]
    piece.part("Cloth", join(puffs(above, 0.03), puffs(above[::-1], 0.03)), "coral", "fabric")
    strings = [bar([(x, 0.8, z * 0.84), (0, 1.02, z * 1.15)], 0.012, 3) for x in (-0.3, -0.1, 0.1, 0.3) for z in (-1, 1)]
    piece.part("Ropes", strings, "cream", "fabric")
    return piece.part("Pillow", pillow(0.5, 0.28).turn(x=28).at(0, 0.58, -0.56), "lemon", "fabric")


PIECES = [
    bed("Bed_a", 1082, "Double bed", (4, 5, 3), "oak", "sky", "panels"),
    bed("Bed_b", 1212, "Single bed", (3, 5, 3), "cream", "coral", "planks", quilt=(3, 4)),
    bunk(), four_poster(),
    bed("Bed_e", 1087, "Studio bed", (3, 5, 3), "coal", "violet", "bars", "metal", foot=False, quilt=(1, 7)),
    cradle(), car_bed(), hammock(),
    bed("Bed_h", 1091, "Captain’s bed", (3, 5, 3), "white", "blue", "shelf", drawers=2, quilt=(3, 4), level=8, price=295),
    bed("Bed_i", 1092, "Cloud bed", (4, 5, 4), "lilac", "paper", "cloud", foot=False, quilt=(3, 3), level=9, price=370),
]
