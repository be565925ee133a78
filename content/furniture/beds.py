"""Beds, from the cradle to the four-poster."""

from fittings import feet, fronts, knobs, pillow
from piece import Piece
from shapes import ball, bar, board, box, curve, cushion, heart, join, post, rectangle, rod, turned

BED_TAGS = {"wood": 39, "metal": 38, "plastic": 40}


def headboard(style, width, high):
    """Stands behind the pillows, its foot on the ground."""
    if style == "board":
        return board(rectangle(width, high, 0.1, 3), 0.07, 0.02)
    if style == "arch":
        return board([(-width / 2, 0), (width / 2, 0), (width / 2, high * 0.7)] +
                     [(width / 2 * k, high * (0.7 + 0.3 * (1 - k * k) ** 0.5)) for k in (0.8, 0.5, 0.2, -0.2, -0.5, -0.8)] +
                     [(-width / 2, high * 0.7)], 0.07, 0.02)
    if style == "bars":
        hoop = bar([(-width / 2 + 0.03, 0, 0), (-width / 2 + 0.03, high - 0.08, 0), (-width / 2 + 0.1, high - 0.03, 0),
                    (width / 2 - 0.1, high - 0.03, 0), (width / 2 - 0.03, high - 0.08, 0), (width / 2 - 0.03, 0, 0)], 0.026, 6)
        count = int(width / 0.16)
        return join(hoop, *(post((i + 0.5) * (width - 0.1) / count - (width - 0.1) / 2, 0, high * 0.94 - 0.3, 0.014, 0.3, sides=5)
                            for i in range(count)))
    if style == "heart":
        return join(board(rectangle(width, high * 0.55, 0.06, 2), 0.07, 0.02), board(heart(high * 0.62), 0.06, 0.02).at(0, high * 0.38, 0.01))
    if style == "soft":
        each = width / 3
        return join(*(cushion(each - 0.01, high - 0.1, 0.12).at((i - 1) * each, 0.08, 0) for i in range(3)))
    raise ValueError(f'there is no style "{style}"')


def bed(key, number, name, size=(4, 5, 3), frame="oak", cover="sky", head="board", stuff="wood", foot=True, drawers=0,
        tags=(), **more):
    """A bed whose head end is at the back, against the wall."""
    wide, deep, high = size
    width, length, top = wide * 0.5 - 0.08, deep * 0.5 - 0.1, high * 0.3 - 0.03
    piece = Piece(key, number, name, size, "bed", [7, BED_TAGS[stuff], *tags], **more)
    back = -deep / 4 + 0.09
    parts = [headboard(head, width, top).at(0, 0, back),
             box(width - 0.02, 0.16, length - 0.06, 0.025).at(0, 0.1, 0.01)]
    if foot:
        parts.append(box(width, 0.38, 0.06, 0.022).at(0, 0, deep / 4 - 0.07))
    else:
        parts.append(feet(width, length, 0.12, 0.045, 0.08))
    piece.part("Frame", parts, frame, stuff)
    piece.part("Mattress", box(width - 0.07, 0.16, length - 0.16, 0.05, soft=True, skip="-y").at(0, 0.24, 0.0), "white", "fabric")
    blanket = [box(width - 0.02, 0.15, length * 0.6, 0.06, soft=True, puff=0.12, skip="-y").at(0, 0.28, length * 0.18)]
    piece.part("Blanket", blanket, cover, "fabric")
    piece.part("Turn-down", box(width - 0.01, 0.05, 0.2, 0.024, skip="-y").at(0, 0.4, -length * 0.12), "cream", "fabric")
    count = 2 if wide > 3 else 1
    each = (width - 0.12) / count
    pillows = [pillow(min(each, 0.75) - 0.05, 0.36).turn(x=14).at((i + 0.5) * each - (width - 0.12) / 2, 0.38, back + 0.29)
               for i in range(count)]
    piece.part("Pillows", pillows, "white", "fabric")
    if drawers:
        boards, middles = fronts(length - 0.3, 0.17, drawers, 1)
        piece.part("Drawers", join(boards, knobs(middles)).turn(y=-90).at(-width / 2 + 0.024, 0.07, 0.03), "cream")
    return piece


def bunk():
    piece = Piece("Bed_c", 1085, "Bunk bed", (3, 5, 6), "bed", [7, 39], level=3, needs={39: 2, "wood": 4, "nail": 4})
    posts = box(0.08, 1.72, 0.08, 0.018, skip="-y").copies(*((x * 0.66, 0, z * 1.15) for x in (-1, 1) for z in (-1, 1)))
    rails = [box(0.05, 0.12, 2.26, 0.014, skip='-z +z').copies((-0.66, y, 0), (0.66, y, 0)) for y in (0.22, 1.02)]
    ends = [rod(1.3, 0.1, 0.05, skip='-x +x').copies(*((0, y, z) for z in (-1.15, 1.15))) for y in (0.5, 1.06, 1.5)]
    guard = join(box(0.04, 0.07, 1.5, 0.014).at(-0.66, 1.42, -0.38), rod(0.04, 0.32, 0.05).at(-0.66, 1.12, 0.34))
    ladder = [rod(0.05, 1.2, 0.05, skip="-y").at(-0.7, 0, z) for z in (0.62, 0.98)]
    rungs = [rod(0.035, 0.045, 0.36).at(-0.7, y, 0.8) for y in (0.25, 0.5, 0.75, 1.0)]
    piece.part("Frame", [posts, *rails, *ends, guard], "birch")
    piece.part("Ladder", ladder + rungs, "coral")
    mattress = box(1.26, 0.15, 2.2, 0.04, skip="-y")
    piece.part("Mattresses", mattress.copies((0, 0.26, 0), (0, 1.06, 0)), "white", "fabric")
    piece.part("Blankets", box(1.28, 0.08, 1.35, 0.035, puff=0.15, skip="-y").copies((0, 0.37, 0.42), (0, 1.17, 0.42)), "mint", "fabric")
    return piece.part("Pillows", pillow(0.75, 0.34).copies((0, 0.4, -0.86), (0, 1.2, -0.86)), "sun", "fabric")


def four_poster():
    piece = bed("Bed_d", 1086, "Four-poster bed", (5, 5, 7), "cream", "rose", "arch", level=10, price=585)
    frame = piece.parts[0]
    # The tall space is for the posts: the headboard keeps an ordinary height.
    frame.shape = join(headboard("arch", 2.36, 1.1).at(0, 0, -1.16), box(2.36, 0.16, 2.32, 0.025).at(0, 0.1, 0),
                       turned([(0.05, 0), (0.06, 0.4), (0.035, 0.5), (0.035, 2.0)], 6).copies(
                           *((x * 1.16, 0, z * 1.16) for x in (-1, 1) for z in (-1, 1))),
                       box(2.4, 0.07, 0.06, 0.018).copies((0, 1.97, -1.16), (0, 1.97, 1.16)),
                       box(0.06, 0.07, 2.36, 0.018).copies((-1.16, 1.97, 0), (1.16, 1.97, 0)))
    drape = lambda x, z: turned([(0.1, 0.1), (0.07, 0.75), (0.05, 1.0), (0.1, 1.95), (0, 1.95)], 6).at(x, 0, z)
    return piece.part("Curtains", [drape(x * 1.1, -1.05) for x in (-1, 1)] + [drape(1.1, 1.05)], "blush", "fabric")


def cradle():
    piece = Piece("Bed_f", 1088, "Cradle", (2, 3, 3), "bed", [7, 39], level=2)
    side = board([(-0.6, 0.26), (0.6, 0.26), (0.6, 0.66), (0.3, 0.56), (-0.2, 0.56), (-0.6, 0.8)], 0.045, 0.014).turn(y=-90)
    end = board([(-0.34, 0.26), (0.34, 0.26), (0.4, 0.66), (-0.4, 0.66)], 0.05, 0.014)
    head = board([(-0.34, 0.26), (0.34, 0.26), (0.4, 0.8), (0.2, 0.86), (-0.2, 0.86), (-0.4, 0.8)], 0.05, 0.014)
    rocker = bar(curve([(-0.42, 0.12, 0), (-0.2, 0.04, 0), (0, 0.025, 0), (0.2, 0.04, 0), (0.42, 0.12, 0)], 2), 0.026, 6)
    piece.part("Frame", [side.copies((-0.36, 0, 0), (0.36, 0, 0)), end.at(0, 0, 0.6), head.at(0, 0, -0.6),
                         rocker.copies((0, 0, 0.52), (0, 0, -0.52)),
                         rod(0.05, 0.24, 0.05).copies(*((x, 0.04, z) for x in (-0.26, 0.26) for z in (-0.52, 0.52)))], "birch")
    piece.part("Blanket", cushion(0.66, 0.2, 0.8).at(0, 0.32, 0.18), "lemon", "fabric")
    return piece.part("Pillow", pillow(0.5, 0.3).at(0, 0.36, -0.38), "white", "fabric")


def car_bed():
    piece = Piece("Bed_g", 1089, "Racing car bed", (3, 5, 3), "bed", [7, 40], level=3)
    outline = [(-1.2, 0.12), (1.18, 0.12), (1.2, 0.34), (0.9, 0.44), (0.3, 0.46), (-0.3, 0.52), (-0.95, 0.56), (-1.0, 0.8), (-1.2, 0.8)]
    side = board(outline, 0.12, 0.035).turn(y=-90)
    piece.part("Body", [side.copies((-0.58, 0, 0), (0.58, 0, 0)), box(1.1, 0.3, 0.2, 0.06, soft=True).at(0, 0.12, 1.08),
                        box(1.3, 0.08, 0.26, 0.03).at(0, 0.78, -1.08), box(1.1, 0.5, 0.1, 0.03).at(0, 0.12, -1.13)], "red", "plastic")
    wheel = turned([(0.2, 0), (0.2, 0.1), (0.12, 0.1), (0, 0.06)], 12, 0.02).turn(z=90)
    piece.part("Wheels", wheel.copies(*((-0.62, 0.2, z) for z in (-0.72, 0.72))).mirrored(), "ink", "plastic")
    piece.part("Mattress", box(1.04, 0.2, 1.95, 0.05, skip="-y").at(0, 0.2, -0.02), "white", "fabric")
    piece.part("Blanket", box(1.06, 0.1, 1.15, 0.045, puff=0.2, skip="-y").at(0, 0.34, 0.34), "sky", "fabric")
    piece.part("Pillow", pillow(0.8, 0.36).at(0, 0.37, -0.75), "white", "fabric")
    return piece.part("Lights", ball(0.07, 8, 5).copies((-0.36, 0.2, 1.15), (0.36, 0.2, 1.15)), "lemon", "glow")


def hammock():
    piece = Piece("Hammock_a", 1090, "Hammock", (2, 5, 4), "bed", [7, 39], level=4)
    piece.part("Frame", [bar(curve([(0, 1.0, z * 1.17), (0, 0.45, z * 1.1), (0, 0.1, z * 0.7), (0, 0.05, 0)], 2), 0.045, 7) for z in (-1, 1)] +
               [box(0.85, 0.06, 0.08, 0.02).copies((0, 0, -0.62), (0, 0, 0.62))], "oak")
    cloth = curve([(0, 0.82, -0.85), (0, 0.5, -0.45), (0, 0.4, 0), (0, 0.5, 0.45), (0, 0.82, 0.85)], 2)
    piece.part("Cloth", bar(cloth, 0.4, 8, flat=0.12), "coral", "fabric")
    strings = [bar([(x, 0.8, z * 0.84), (0, 1.02, z * 1.15)], 0.01, 4) for x in (-0.3, -0.1, 0.1, 0.3) for z in (-1, 1)]
    piece.part("Ropes", strings, "cream", "fabric")
    return piece.part("Pillow", pillow(0.5, 0.28).turn(x=28).at(0, 0.58, -0.56), "lemon", "fabric")


PIECES = [
    bed("Bed_a", 1082, "Double bed", (4, 5, 3), "oak", "sky", "board"),
    bed("Bed_b", 1212, "Single bed", (3, 5, 3), "cream", "coral", "arch"),
    bunk(), four_poster(),
    bed("Bed_e", 1087, "Studio bed", (3, 5, 3), "coal", "violet", "bars", "metal", foot=False),
    cradle(), car_bed(), hammock(),
    bed("Bed_h", 1091, "Captain's bed", (3, 5, 3), "white", "blue", "board", drawers=3, level=8, price=295),
    bed("Bed_i", 1092, "Cloud bed", (4, 5, 4), "lilac", "paper", "soft", foot=False, level=9, price=370),
]
