"""What players build with: blocks, steps, platforms, fences, columns."""

import math

from piece import CELL, LAYER, OBJECT, Piece, STEP, THROUGH
from rooms import steps
from shapes import (Shape, ball, bar, board, box, circle, curve, cylinder, flat, gem, heart, join, post, rectangle, rod,
                    sheet, star, turned, wrapped)
from walls import moulding, pleats

BLOCKS, PLATFORMS, FENCES = 24, 25, 26
SLIT = 0.002  # between blocks that stand side by side


def coffer(width, height, relief=None, rim=0.07, deep=0.03):
    """One side of a block: a frame that slopes to a sunken panel, with a relief in its middle. Its edge is at z = 0."""
    return join(moulding(rectangle(width, height, 0), [(0, 0), (rim, -deep)]),
                sheet(width - 2 * rim, height - 2 * rim, y=rim, z=-deep), relief and relief.at(0, height / 2, -deep))


def lid(width, depth, groove=0.07):
    """A block's top: level, since things stand on it, with a carved line around it."""
    inner = groove + 0.03
    edge = [(0.006, -0.006), (0.02, 0), (groove, 0), (groove + 0.015, -0.018), (inner, 0)]
    return join(moulding(rectangle(width, depth, 0, y=-depth / 2), edge),
                sheet(width - 2 * inner, depth - 2 * inner, y=inner - depth / 2)).turn(x=-90)


def around(width, depth, front, side=None):
    """Sides around a block; a square one has the same on all."""
    side = side or front
    return join(*(shape.at(0, 0, far / 2).turn(y=turn) for shape, far, turn in
                  ((front, depth, 0), (side, width, 90), (front, depth, 180), (side, width, 270))))


def squared(*profile):
    """Like a turned piece, but square: its profile is (half its width, height), from the bottom up."""
    return moulding(rectangle(0.5, 0.5, 0, y=-0.25), [(0.25 - half, y) for half, y in profile]).turn(x=-90)


def diamond(width, height, high=0.024):
    return gem([(-width / 2, 0), (0, -height / 2), (width / 2, 0), (0, height / 2)], high)


def toy(width, depth, height, relief):
    """A toy block with a framed relief on each side; `relief` makes it as wide as it is told."""
    top = sheet(width, depth, y=-depth / 2).turn(x=-90)
    side = lambda wide: coffer(wide, height, relief(wide))
    return join(around(width, depth, side(width), side(depth)), top.at(0, height, 0))


def block(key, number, name, size, paint, stuff="wood", shape="star", **more):
    """Fills its cells exactly, so that blocks join without gaps."""
    wide, deep, high = size
    width, depth, height = wide * CELL - SLIT, deep * CELL - SLIT, high * LAYER
    piece = Piece(key, number, name, size, "block", [BLOCKS], **more)
    if shape in ("star", "diamond", "heart"):
        relief = {"star": lambda wide: gem(star(0.17, 5, 0.45), 0.024), "diamond": lambda wide: diamond(wide - 0.2, 0.13),
                  "heart": lambda wide: gem([(x, y - 0.17) for x, y in heart(0.34, 4)], 0.029)}[shape]
        seam = 0.018  # shows where each ends when their tops form a floor
        return piece.part("Block", toy(width - seam, depth - seam, height, relief), paint, stuff)
    if shape == "glass":
        # Its edges and the light on it are white: their normals lie across the way one looks.
        edge = moulding(rectangle(width, height, 0), [(0, 0), (0.035, 0)])
        edge = Shape(edge.points, [(0, -1.1, 1)] * len(edge.points), edge.triangles)
        shine = [flat([(x, 0.1), (x + far, 0.1), (x + far + 0.22, 0.5), (x + 0.22, 0.5)], 0, -1.1) for x, far in ((-0.19, 0.07), (-0.09, 0.025))]
        return piece.part("Block", [around(width, depth, join(edge.turn(y=180), edge, *shine)), rod(width - 0.004, height, depth - 0.004, skip="-y")], paint, stuff)
    if shape == "round":
        r, waist = width / 2, width / 2 - 0.026
        drum = turned([(r, 0), (waist, 0.1), (waist, height - 0.105), (r, height - 0.07), (r, height), (0, height)], 18, 0)
        return piece.part("Block", [drum, wrapped(diamond(0.15, 0.34).at(0, height / 2, 0), waist).around(8)], paint, stuff)
    if shape == "wedge":
        run, rise, rows = depth - 0.05, height - 0.06, 3
        back = 0.025 - depth / 2  # planks stand there, under the ridge
        wedge = board([(back, 0), (depth / 2, 0), (depth / 2, 0.02), (depth / 2 - 0.05, 0.03), (-depth / 2, 0.03 + rise), (-depth / 2, rise - 0.05), (back, rise - 0.05)], width, 0).turn(y=-90)
        planks = rod(width / 4 - 0.025, rise - 0.05, 0.02, skip="+z -y +y").copies(*(((i - 1.5) * width / 4, 0, back - 0.01) for i in range(4)))
        slope = math.hypot(run, rise) - 0.035
        tiles = []
        for j in range(rows):
            for i in range(3 + j % 2):
                left, right = max((i - 0.5 * (j % 2)) * width / 3, 0), min((i + 1 - 0.5 * (j % 2)) * width / 3, width)
                tiles.append(rod(right - left - 0.016, slope / rows + 0.01, 0.03, skip="-z +y").turn(x=-7).at((left + right) / 2 - width / 2, j * slope / rows, 0.018))
        return piece.part("Roof", [wedge, planks, join(*tiles).turn(x=-math.degrees(math.atan2(run, rise))).at(0, 0.03, depth / 2 - 0.05)], paint, stuff)
    if shape == "arch":
        arc = lambda radius: [(-radius * math.cos(math.pi * i / 6), radius * math.sin(math.pi * i / 6)) for i in range(7)]
        body = board([(-width / 2, 0)] + arc(width / 2 - 0.08)[::2] + [(width / 2, 0), (width / 2, height), (-width / 2, height)], depth - 0.08, 0)
        band = board(arc(width / 2 - 0.13) + arc(width / 2 - 0.03)[::-1], depth - 0.02, 0)
        key = board([(-0.06, height - 0.3), (0.06, height - 0.3), (0.1, height - 0.03), (-0.1, height - 0.03)], depth, 0)
        return piece.part("Arch", [body, band, key, rod(width, 0.07, depth).at(0, height - 0.07, 0)], paint, stuff)
    if shape == "bricks":
        piece.part("Mortar", rod(width - 0.03, height - 0.01, depth - 0.03, skip="-y"), "sand", "stone")
        rows = []
        for j in range(2 * high):
            y = j * LAYER / 2
            for i in range(4):
                left, right = max((i - 0.5 * (j % 2)) * wide * CELL / 3, 0), min((i + 1 - 0.5 * (j % 2)) * wide * CELL / 3, wide * CELL)
                if right - left > 0.02:
                    rows.append(rod(right - left - 0.02, LAYER / 2 - 0.028, depth, skip="-y").at((left + right) / 2 - width / 2, y + 0.021, 0))
        return piece.part("Bricks", rows, paint, "stone")
    if shape == "crate":
        piece.part("Panels", rod(width - 0.07, height - 0.02, depth - 0.07, skip="-y"), "birch")
        frame = moulding(rectangle(width, height, 0), [(0.01, -0.01), (0.06, 0), (0.075, -0.036)])
        across, up = width - 0.13, height - 0.13  # from corner to corner of what the frame leaves open
        long = math.hypot(across, up)
        brace = join(moulding(rectangle(0.12, long, 0), [(0, -0.036), (0.025, -0.006)]), sheet(0.07, long - 0.05, y=0.025, z=-0.006))
        top = moulding(rectangle(width, depth, 0, y=-depth / 2), [(0.01, -0.01), (0.06, 0), (0.075, -0.02)]).turn(x=-90)
        return piece.part("Frame", [around(width, depth, join(frame, brace.turn(z=math.degrees(math.atan2(across, up))).at(across / 2, 0.065, 0))), top.at(0, height, 0)], paint)
    raise ValueError(f'there is no shape "{shape}"')


def hay():
    """Its two slices are of different sizes."""
    piece = Piece("Block_h", 1035, "Hay bale", (2, 1, 2), "block", [BLOCKS], level=2)
    length, cut = 2 * CELL - SLIT, 0.42
    profile = [(0.022, 0), (0.012, 0.03), (0.012, cut - 0.03), (0.03, cut), (0.012, cut + 0.03), (0.012, length - 0.03), (0.022, length)]
    bale = moulding(rectangle(CELL - SLIT, 2 * LAYER, 0), profile)
    caps = flat(rectangle(CELL - SLIT - 0.044, 2 * LAYER - 0.044, 0, y=0.022), CELL - SLIT / 2)
    piece.part("Block", [bale.at(0, 0, SLIT / 2 - CELL).turn(y=90), caps.turn(y=90), caps.turn(y=-90)], "straw", "fabric")
    strap = moulding(rectangle(CELL, 2 * LAYER, 0), [(0.02, -0.04), (0, 0), (0.02, 0.04)]).turn(y=90)
    return piece.part("Straps", strap.copies((-0.25, 0, 0), (0.25, 0, 0)), "coral", "fabric")


def stairs(key, number, name, wide, count, paint, stuff="wood", rail=False, **more):
    """Steps that rise away from the viewer, a layer each."""
    piece = Piece(key, number, name, (wide, count, count + (3 if rail else 0)), "floor", [PLATFORMS],
                  tiles=f"0,{wide - 1},0,{count - 1},0,0,107", **more)
    width = wide * CELL
    _, solid = steps(-width / 2, width / 2, 0, count - 1, 0)
    back = -(count - 1) / 2 * CELL
    flight, runner = [], []
    for i in range(count):
        top, front = 0.13 + LAYER * i, (count - 0.5 - i) * CELL + back
        low = top - (LAYER if i else 0.13)
        deep = front + count * CELL / 2  # to the back of the flight
        tread = CELL + 0.04 if i < count - 1 else deep  # it reaches under the next one
        flight += [box(width, 0.05, tread, 0.016, skip="-y").at(0, top - 0.05, front - tread / 2),
                   box(width - 0.03, top - 0.05 - max(low - 0.05, 0), deep - 0.035, 0.01, skip="-y +y").at(0, max(low - 0.05, 0), front - 0.035 - (deep - 0.035) / 2)]
        # The carpet lies on the step and hangs down over its edge.
        hangs = LAYER - 0.01 if i else 0.06
        runner += [box(width * 0.6, 0.02, CELL - 0.02, 0.008, skip="-y").at(0, top, front - CELL / 2 + 0.02), rod(width * 0.6, hangs, 0.02, skip="-y -z").at(0, top - hangs, front),
                   rod(0.03, 0.012, CELL - 0.04, skip="-y").at(width * 0.25, top + 0.02, front - CELL / 2 + 0.02).mirrored()]
    fringe = gem([(-width * 0.06, 0.02), (0, -0.045), (width * 0.06, 0.02)], 0.02)
    runner.append(fringe.copies(*((width * 0.12 * i, 0.05, count * CELL / 2 - 0.01) for i in range(-2, 3))))
    piece.part("Steps", flight, paint, stuff)
    piece.part("Runner", runner, "cream" if paint != "cream" else "coral", "fabric")
    return piece.solid(solid.at(0, 0, back))


def platform(key, number, name, size, top, side, stuff="wood", shape="panels", **more):
    """Avatars can stand on it."""
    wide, deep, high = size
    width, depth, height = wide * CELL, deep * CELL, high * LAYER
    piece = Piece(key, number, name, size, "floor", [PLATFORMS], tiles=f"0,{wide - 1},0,{deep - 1},0,{high - 1},{STEP}", **more)
    if shape == "lights":  # a stage, with cloth in pleats around it
        cloth = pleats([(height - 0.04, 0.045 - width / 2, width / 2 - 0.045), (0, 0.045 - width / 2, width / 2 - 0.045)], 9, -0.035)
        piece.part("Sides", around(width - 0.09, depth - 0.09, cloth), side, stuff)
    else:
        piece.part("Sides", around(width - 0.03, depth - 0.03, *(coffer(count * CELL - 0.03, height - 0.04, rim=0.05) for count in (wide, deep))), side, stuff)
    if shape == "planks":
        count = deep * 2
        planks = [box(width, 0.045, depth / count - 0.022, 0.012, skip="-y").at(0, height - 0.045, (i + 0.5) * depth / count - depth / 2) for i in range(count)]
        return piece.part("Planks", planks, top, stuff)
    tile = 1 if shape == "panels" else wide
    tiles = lid(tile * CELL, tile * CELL, 0.05 * tile).copies(*(((i + 0.5) * tile * CELL - width / 2, height, (j + 0.5) * tile * CELL - depth / 2) for i in range(wide // tile) for j in range(deep // tile)))
    piece.part("Top", [box(width, 0.04, depth, 0.01, skip="-y").at(0, height - 0.05, 0), tiles], top, stuff)
    if shape == "lights":
        bulbs = [ball(0.06, 6, 3).at((i + 0.5) * 0.4 - width / 2, height - 0.22, depth / 2 - 0.06) for i in range(int(wide / 0.8))]
        piece.part("Lights", bulbs, "lemon", "light").switch("Lights")
    return piece


def fence(key, number, name, wide, style, paint, high=3, **more):
    piece = Piece(key, number, name, (wide, 1, high), "floor", [FENCES], **more)
    width, top = wide * CELL, high * LAYER - 0.05
    if style == "picket":
        count = wide * 3
        one = [(-0.05, 0), (0.05, 0), (0.05, top - 0.06), (0, top), (-0.05, top - 0.06)]
        pickets = board(one, 0.03, 0).copies(*(((i + 0.5) * width / count - width / 2, 0, 0.03) for i in range(count)))
        return piece.part("Pickets", pickets, paint).part("Rails", rod(width - 0.01, 0.06, 0.03).copies((0, top * 0.25, 0), (0, top * 0.68, 0)), paint)
    if style == "rail":
        piece.part("Posts", join(box(0.1, top, 0.1, 0.02, skip="-y +y"), box(0.14, 0.05, 0.14, 0.016, skip="-y").at(0, top - 0.01, 0)).copies((-width / 2 + 0.07, 0, 0), (width / 2 - 0.07, 0, 0)), paint)
        return piece.part("Rails", box(width - 0.16, 0.1, 0.05, 0.016, skip="-x +x -y").copies(*((0, top * k, 0) for k in (0.2, 0.48, 0.76))), "oak")
    if style == "rope":
        piece.part("Posts", join(cylinder(0.1, 0.03, 12, 0.01), post(0, 0, top - 0.06, 0.024), ball(0.05, 8, 5).at(0, top - 0.09, 0)).copies((-width / 2 + 0.1, 0, 0), (width / 2 - 0.1, 0, 0)), paint, "metal")
        return piece.part("Rope", bar(curve([(-width / 2 + 0.1, top - 0.14, 0), (-width / 4, top - 0.3, 0), (0, top - 0.35, 0), (width / 4, top - 0.3, 0), (width / 2 - 0.1, top - 0.14, 0)], 2), 0.03, 6), "red", "fabric")
    if style == "railing":
        baluster = turned([(0.018, 0.05), (0.018, 0.26), (0.046, 0.42), (0.018, 0.58), (0.018, top - 0.04)], 5)
        bars = [baluster.at((i + 0.5) * width / 5 - width / 2, 0, 0) for i in range(5)]
        return piece.part("Bars", bars, paint, "metal").part("Rails", [box(width - 0.01, 0.07, 0.12, 0.025, skip="-y").at(0, top - 0.06, 0), box(width - 0.01, 0.08, 0.08, 0.016, skip="-y")], "cream" if paint != "cream" else "oak", "metal")
    raise ValueError(f'there is no style "{style}"')


def gate():
    """When it is open, one can walk through."""
    piece = Piece("Gate_a", 1319, "Garden gate", (3, 1, 4), "floor", [FENCES, 22], level=3)
    post_ = squared((0.065, 0), (0.065, 1.02), (0.095, 1.04), (0.095, 1.08), (0, 1.17))
    piece.part("Posts", post_.copies((-0.66, 0, 0), (0.66, 0, 0)), "white")
    hinge = (-0.58, 0, 0)
    tops = [0.95 - 0.16 * abs(i - 3) ** 1.5 / 5.2 for i in range(7)]
    pickets = [board([(-0.05, 0), (0.05, 0), (0.05, h - 0.06), (0, h), (-0.05, h - 0.06)], 0.035, 0).at((i - 3) * 0.163, 0.06, 0.02) for i, h in enumerate(tops)]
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
        rim = lambda y: turned([(0.16, 0), (0.2, 0.045), (0.16, 0.09)], 12).at(0, y, 0)
        flutes = moulding([(r * x, r * y) for i, (x, y) in enumerate(circle(1, 24)) for r in (0.165 if i % 2 else 0.135,)], [(0, 0.12), (0.02, top - 0.07)]).turn(x=-90)
        volutes = cylinder(0.08, 0.4, 7, 0.014, bottom=True).turn(x=90).at(0, top - 0.15, -0.2).copies((-0.14, 0, 0), (0.14, 0, 0))
        between = rod(0.28, 0.08, 0.36, skip="-y +y").at(0, top - 0.15, 0)
        piece.part("Column", [flutes, rim(0.07), rim(top - 0.3), volutes, between], paint, "stone")
        return piece.part("Slabs", box(0.46, 0.08, 0.46, 0.018, skip="-y").copies((0, 0, 0), (0, top - 0.08, 0)), paint, "stone")
    shaft = squared((0.17, 0), (0.17, 0.26), (0.12, 0.34), (0.12, top - 0.34), (0.17, top - 0.26), (0.17, top - 0.02))
    carved = diamond(0.12, top / 2 - 0.72, 0.03).at(0, 0, 0.12)
    piece.part("Column", [shaft, join(*(carved.turn(y=90 * i) for i in range(4))).copies((0, top * 0.33, 0), (0, top * 0.67, 0))], paint)
    band = squared((0.12, 0), (0.17, 0.03), (0.17, 0.11), (0.12, 0.14))
    foot = squared((0.22, 0), (0.22, 0.07), (0.17, 0.1))
    return piece.part("Bands", [foot, band.at(0, top / 2 - 0.07, 0), squared((0.17, 0), (0.22, 0.04), (0.22, 0.1), (0.2, 0.12), (0, 0.12)).at(0, top - 0.12, 0)], "oak")


def garden_arch():
    piece = Piece("Arch_a", 1320, "Rose arch", (4, 1, 8), "floor", [FENCES, 10], tiles=f"0,0,0,0,0,7,{OBJECT};3,3,0,0,0,7,{OBJECT};1,2,0,0,7,7,{OBJECT}", level=4)
    over = [(0.84 * math.cos(math.pi * i / 12), 1.38 + 0.84 * math.sin(math.pi * i / 12)) for i in range(13)]
    rail = bar([(x, y, 0) for x, y in [(0.84, 0.02), *over[::2], (-0.84, 0.02)]], 0.03, 4)
    rungs = [rod(0.03, 0.03, 0.3, skip="-z +z").at(0.84, y, 0).mirrored() for y in (0.4, 0.75, 1.1)]
    piece.part("Arch", [rail.copies((0, 0, -0.15), (0, 0, 0.15)), *rungs], "white", "metal")
    # Ivy climbs from both feet to the top, with roses at its front and its back by turns. One sees all of them from both sides.
    places = [(side * 0.84, 0.22 + 0.34 * i, 0) for i in range(4) for side in (-1, 1)] + [(*over[k], 15 * k) for k in range(1, 12, 2)]
    sprig = gem(star(0.235, 5, 0.64), 0.14).size(0.66, 1.1, 1)
    bunch = join(sprig, sprig.turn(y=180))
    piece.part("Leaves", [bunch.turn(z=lean + 20 * (-1) ** (i // 2)).at(x, y, 0) for i, (x, y, lean) in enumerate(places)], "leaf", "green")
    petals = gem(star(0.13, 5, 0.72), 0.07)
    rose = join(petals, petals.turn(y=180)).at(0, 0, 0.16)
    return piece.part("Roses", [rose.turn(y=180 * (i // 2 % 2)).at(x * 0.97, y, 0) for i, (x, y, _) in enumerate(places)], "rose", "fabric")


PIECES = [
    block("Block_a", 1034, "Cube", (1, 1, 2), "coral"),
    hay(),
    block("Block_b", 1036, "Long block", (2, 1, 1), "sky", shape="diamond"),
    block("Block_c", 1038, "Round block", (1, 1, 2), "sun", shape="round"),
    block("Block_d", 1056, "Roof block", (2, 1, 2), "brick", shape="wedge"),
    block("Block_e", 1058, "Arch block", (3, 1, 3), "cream", shape="arch", level=2),
    block("Block_f", 1059, "Brick wall", (2, 1, 2), "peach", shape="bricks", level=2),
    block("Block_g", 1083, "Strong crate", (1, 1, 2), "tan", shape="crate"),
    block("Block_i", 1084, "Glass block", (1, 1, 2), "sky", "glass", "glass", level=3),
    block("Block_j", 1133, "Big block", (2, 2, 2), "mint", shape="heart"),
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
