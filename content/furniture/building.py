"""What players build with: blocks, steps, platforms, fences, columns."""

from piece import CELL, LAYER, OBJECT, Piece, STEP, THROUGH
from rooms import steps
from shapes import ball, bar, board, box, circle, curve, cylinder, heart, join, post, rod, turned

BLOCKS, PLATFORMS, FENCES = 24, 25, 26
SLIT = 0.004  # between blocks that stand side by side


def block(key, number, name, size, paint, stuff="wood", shape="box", **more):
    """Fills its cells exactly, so that blocks join without gaps."""
    wide, deep, high = size
    width, depth, height = wide * CELL - SLIT, deep * CELL - SLIT, high * LAYER
    piece = Piece(key, number, name, size, "block", [BLOCKS], **more)
    if shape == "box":
        return piece.part("Block", box(width, height, depth, 0.022), paint, stuff)
    if shape == "glass":
        inner = box(width - 0.09, height - 0.09, depth - 0.09, 0.04).at(0, 0.045, 0)
        return piece.part("Block", [box(width, height, depth, 0.03), inner], paint, stuff)
    if shape == "studs":
        piece.part("Block", box(width, height - 0.001, depth, 0.022), paint, stuff)
        return piece
    if shape == "round":
        return piece.part("Block", cylinder(width / 2, height, 18, 0.022, bottom=True), paint, stuff)
    if shape == "wedge":
        wedge = board([(-depth / 2, 0), (depth / 2, 0), (depth / 2, 0.03), (-depth / 2, height)], width, 0.018).turn(y=-90)
        return piece.part("Roof", wedge, paint, stuff)
    if shape == "arch":
        opening = [(x, y) for x, y in circle(width / 2 - 0.12, 8, 0, 0, 180, 0)]
        outline = [(-width / 2, 0)] + opening + [(width / 2, 0), (width / 2, height), (-width / 2, height)]
        return piece.part("Arch", board(outline, depth, 0.02), paint, stuff)
    if shape == "bricks":
        piece.part("Mortar", box(width - 0.03, height - 0.01, depth - 0.02, 0.006), "sand", "stone")
        rows = []
        for j in range(2 * high):
            y = j * LAYER / 2
            for i in range(2 * wide + 1):
                left, right = max((i - 0.5 * (j % 2)) * CELL / 2, 0), min((i + 1 - 0.5 * (j % 2)) * CELL / 2, wide * CELL)
                if right - left > 0.02:
                    rows.append(box(right - left - 0.014, LAYER / 2 - 0.026, depth, 0.012, skip="-y").at((left + right) / 2 - width / 2, y + 0.019, 0))
        return piece.part("Bricks", rows, paint, "stone")
    if shape == "crate":
        piece.part("Panels", box(width - 0.04, height - 0.02, depth - 0.04, 0.008).at(0, 0.01, 0), "birch")
        edge = 0.055
        sides = [rod(width, edge, edge).copies(*((0, y, z) for y in (0, height - edge) for z in (-depth / 2 + edge / 2, depth / 2 - edge / 2))),
                 rod(edge, edge, depth).copies(*((x, y, 0) for y in (0, height - edge) for x in (-width / 2 + edge / 2, width / 2 - edge / 2))),
                 rod(edge, height, edge).copies(*((x, 0, z) for x in (-width / 2 + edge / 2, width / 2 - edge / 2) for z in (-depth / 2 + edge / 2, depth / 2 - edge / 2)))]
        return piece.part("Frame", sides, paint)
    raise ValueError(f'there is no shape "{shape}"')


def hay():
    piece = block("Block_h", 1035, "Hay bale", (2, 1, 2), "straw", "fabric", level=2)
    strap = rod(0.05, 0.602, 0.502)
    return piece.part("Straps", strap.copies((-0.25, 0, 0), (0.25, 0, 0)), "coral", "fabric")


def stairs(key, number, name, wide, count, paint, stuff="wood", rail=False, **more):
    """Steps that rise away from the viewer, a layer each."""
    piece = Piece(key, number, name, (wide, count, count + (3 if rail else 0)), "floor", [PLATFORMS],
                  tiles=f"0,{wide - 1},0,{count - 1},0,0,107", **more)
    width = wide * CELL
    flight, solid = steps(-width / 2, width / 2, 0, count - 1, 0)
    back = -(count - 1) / 2 * CELL
    piece.part("Steps", flight.at(0, 0, back), paint, stuff)
    runner = [box(width * 0.6, 0.014, CELL - 0.04, 0.005, skip="-y").at(0, 0.13 + LAYER * i, (count - 1 - i) * CELL + back) for i in range(count)]
    runner += [rod(width * 0.6, 0.14 if i == 0 else LAYER, 0.012, skip="-y -z").at(0, 0.144 + LAYER * i - (0.14 if i == 0 else LAYER), (count - 0.5 - i) * CELL + back + 0.004) for i in range(count)]
    piece.part("Runner", runner, "cream" if paint != "cream" else "coral", "fabric")
    return piece.solid(solid.at(0, 0, back))


def platform(key, number, name, size, top, side, stuff="wood", shape="box", **more):
    """Avatars can stand on it."""
    wide, deep, high = size
    width, depth, height = wide * CELL, deep * CELL, high * LAYER
    piece = Piece(key, number, name, size, "floor", [PLATFORMS], tiles=f"0,{wide - 1},0,{deep - 1},0,{high - 1},{STEP}", **more)
    piece.part("Sides", box(width - 0.03, height - 0.04, depth - 0.03, 0.012, skip="+y"), side, stuff)
    if shape == "planks":
        count = deep * 2
        planks = [box(width, 0.045, depth / count - 0.012, 0.01).at(0, height - 0.045, (i + 0.5) * depth / count - depth / 2) for i in range(count)]
        return piece.part("Planks", planks, top, stuff)
    piece.part("Top", box(width, 0.05, depth, 0.018).at(0, height - 0.05, 0), top, stuff)
    if shape == "lights":
        bulbs = [ball(0.05, 6, 4).at((i + 0.5) * 0.4 - width / 2, height / 2 - 0.05, depth / 2 - 0.04) for i in range(int(wide / 0.8))]
        piece.part("Lights", bulbs, "lemon", "light").switch("Lights")
    return piece


def fence(key, number, name, wide, style, paint, high=3, stuff="wood", **more):
    piece = Piece(key, number, name, (wide, 1, high), "floor", [FENCES], **more)
    width, top = wide * CELL, high * LAYER - 0.05
    if style == "picket":
        count = wide * 3
        one = [(-0.05, 0), (0.05, 0), (0.05, top - 0.06), (0, top), (-0.05, top - 0.06)]
        pickets = board(one, 0.03, 0.009).copies(*(((i + 0.5) * width / count - width / 2, 0, 0.03) for i in range(count)))
        return piece.part("Pickets", pickets, paint).part("Rails", rod(width - 0.01, 0.06, 0.03).copies((0, top * 0.25, 0), (0, top * 0.68, 0)), paint)
    if style == "rail":
        piece.part("Posts", join(box(0.09, top, 0.09, 0.02), box(0.12, 0.04, 0.12, 0.012).at(0, top - 0.01, 0)).copies((-width / 2 + 0.07, 0, 0), (width / 2 - 0.07, 0, 0)), paint)
        return piece.part("Rails", box(width - 0.16, 0.09, 0.04, 0.014).copies(*((0, top * k, 0) for k in (0.2, 0.48, 0.76))), "oak")
    if style == "rope":
        piece.part("Posts", join(cylinder(0.1, 0.03, 12, 0.01), post(0, 0, top - 0.06, 0.024), ball(0.045, 8, 5).at(0, top - 0.08, 0)).copies((-width / 2 + 0.1, 0, 0), (width / 2 - 0.1, 0, 0)), paint, "metal")
        return piece.part("Rope", bar(curve([(-width / 2 + 0.1, top - 0.14, 0), (-width / 4, top - 0.3, 0), (0, top - 0.35, 0), (width / 4, top - 0.3, 0), (width / 2 - 0.1, top - 0.14, 0)], 2), 0.03, 6), "red", "fabric")
    if style == "railing":
        bars = [post(x * 0.14, 0, top - 0.02, 0.016, sides=5) for x in range(int(-width / 0.28) + 1, int(width / 0.28))]
        return piece.part("Bars", bars, paint, "metal").part("Rails", [box(width - 0.01, 0.05, 0.06, 0.016).at(0, top - 0.05, 0), rod(width - 0.01, 0.03, 0.04).at(0, 0.05, 0)], "cream" if paint != "cream" else "oak", "metal")
    raise ValueError(f'there is no style "{style}"')


def gate():
    """When it is open, one can walk through."""
    piece = Piece("Gate_a", 1319, "Garden gate", (3, 1, 4), "floor", [FENCES, 22], level=3)
    post_ = join(box(0.12, 1.08, 0.12, 0.022), ball(0.075, 8, 5).at(0, 1.04, 0))
    piece.part("Posts", post_.copies((-0.66, 0, 0), (0.66, 0, 0)), "white")
    hinge = (-0.58, 0, 0)
    tops = [0.95 - 0.16 * abs(i - 3) ** 1.5 / 5.2 for i in range(7)]
    pickets = [board([(-0.05, 0), (0.05, 0), (0.05, h - 0.06), (0, h), (-0.05, h - 0.06)], 0.035, 0.01).at((i - 3) * 0.163, 0.06, 0.02) for i, h in enumerate(tops)]
    piece.part("Gate", pickets + [rod(1.1, 0.07, 0.03).copies((0, 0.22, -0.01), (0, 0.62, -0.01))], "white", pivot=hinge)
    piece.part("Latch", [board(heart(0.16), 0.02, 0.005, back=False).at(0, 0.55, 0.05)], "coral", pivot=hinge)
    closed = f"0,2,0,0,0,3,{OBJECT}"
    opened = f"0,0,0,0,0,3,{OBJECT};2,2,0,0,0,3,{OBJECT};1,1,0,0,0,3,{THROUGH}"
    piece.tiles = closed
    return piece.opens(80, "Gate", "Latch", tiles=[closed, opened])


def column(key, number, name, paint, style="plain", high=8, **more):
    piece = Piece(key, number, name, (1, 1, high), "floor", [FENCES], **more)
    top = high * LAYER - 0.01
    if style == "plain":
        profile = [(0.2, 0), (0.2, 0.08), (0.15, 0.14), (0.13, 0.2), (0.12, top * 0.6), (0.11, top - 0.2), (0.14, top - 0.13), (0.2, top - 0.08), (0.2, top - 0.02), (0, top - 0.02)]
        return piece.part("Column", turned(profile, 12, 0.012), paint, "stone").part("Slabs", box(0.46, 0.07, 0.46, 0.016).copies((0, 0, 0), (0, top - 0.07, 0)), paint, "stone")
    piece.part("Column", [box(0.26, top - 0.02, 0.26, 0.025)], paint).part("Bands", box(0.34, 0.1, 0.34, 0.022).copies((0, 0, 0), (0, top - 0.1, 0), (0, top * 0.5, 0)), "oak")
    return piece


def garden_arch():
    piece = Piece("Arch_a", 1320, "Rose arch", (4, 1, 8), "floor", [FENCES, 10], tiles=f"0,0,0,0,0,7,{OBJECT};3,3,0,0,0,7,{OBJECT};1,2,0,0,7,7,{OBJECT}", level=4)
    rail = lambda z: bar([(x, y, z) for x, y in [(-0.84, 0.02), (-0.84, 0.7)] + circle(0.84, 8, 0, 1.42, 180, 0) + [(0.84, 0.7), (0.84, 0.02)]], 0.026, 5)
    rungs = [rod(0.025, 0.025, 0.36, skip='-z +z').at(0.84 * s, y, 0) for s in (-1, 1) for y in (0.3, 0.65, 1.0, 1.35)]
    piece.part("Arch", [rail(-0.18), rail(0.18)] + rungs, "white", "metal")
    places = [(s * 0.84, 0.25 + i * 0.26, 0.1 * (-1) ** i) for i in range(5) for s in (-1, 1)] + [(x, y, 0.08) for x, y in circle(0.84, 5, 0, 1.42, 25, 155)]
    piece.part("Leaves", [ball(0.13, 5, 3, 0.22).at(x * 0.98, y - 0.08, z * 0.6) for x, y, z in places], "leaf", "green")
    return piece.part("Roses", [ball(0.055, 5, 3).at(x * 0.96 - 0.05, y + 0.03 * (-1) ** i, z * 0.6 + 0.11) for i, (x, y, z) in enumerate(places)], "rose", "fabric")


PIECES = [
    block("Block_a", 1034, "Cube", (1, 1, 2), "coral"),
    hay(),
    block("Block_b", 1036, "Long block", (2, 1, 1), "sky"),
    block("Block_c", 1038, "Round block", (1, 1, 2), "sun", shape="round"),
    block("Block_d", 1056, "Roof block", (2, 1, 2), "brick", shape="wedge"),
    block("Block_e", 1058, "Arch block", (3, 1, 3), "cream", shape="arch", level=2),
    block("Block_f", 1059, "Brick wall", (2, 1, 2), "peach", shape="bricks", level=2),
    block("Block_g", 1083, "Strong crate", (1, 1, 2), "tan", shape="crate"),
    block("Block_i", 1084, "Glass block", (1, 1, 2), "sky", "glass", "glass", level=3),
    block("Block_j", 1133, "Big block", (2, 2, 2), "mint"),
    stairs("Stairs_a", 1311, "Step", 2, 1, "oak"),
    stairs("Stairs_b", 1312, "Stairs", 2, 3, "oak", level=2),
    stairs("Stairs_c", 1313, "Wide stairs", 3, 2, "cream", level=3),
    platform("Platform_a", 1314, "Platform", (2, 2, 1), "birch", "oak"),
    platform("Platform_b", 1315, "Wooden deck", (4, 3, 1), "tan", "walnut", shape="planks", level=2),
    platform("Platform_c", 1316, "Stage", (4, 4, 2), "walnut", "red", shape="lights", level=7, price=290),
    fence("Fence_a", 1317, "Picket fence", 2, "picket", "white"),
    fence("Fence_b", 1318, "Ranch fence", 3, "rail", "tan"),
    gate(), garden_arch(),
    fence("Fence_c", 1321, "Velvet rope", 3, "rope", "sun", level=3),
    fence("Fence_d", 1322, "Railing", 2, "railing", "ink", level=2),
    column("Column_a", 1323, "Marble column", "paper", level=2),
    column("Column_b", 1324, "Wooden post", "birch", "square"),
]
