"""Tables, desks and stands: whatever carries other things."""

import math

import numpy as np

from fittings import gleam
from piece import LAYER, Piece
from shapes import Shape, bar, board, box, circle, curve, cylinder, grown, heart, join, post, rectangle, ring, rod, sheet, turned, wrapped
from storage import ABOVE, carcass, grips, lid, panel, planking, posts, slopes, wall

WOOD_TABLE, METAL_TABLE, PLASTIC_TABLE = 30, 29, 31
KINDS = {"wood": WOOD_TABLE, "metal": METAL_TABLE, "plastic": PLASTIC_TABLE}


def groove(length):
    """An upright line between planks. Its edges are lit like slopes that face each other: one of them is always dark."""
    line = sheet(0.032, length, z=ABOVE)
    left, right = (1, 0, 0.8), (-1, 0, 0.8)
    return Shape(line.points, (left, right, right, left), line.triangles)


def inlay(outline, top, high=0.012):
    """Lies on a table's top, with round edges."""
    lying = board(outline, 2 * high, high, back=False)
    edge = (lying.points[lying.triangles, 2] > 0.5 * high).any(axis=1)
    return lying.only(edge).turn(x=-90).at(0, top - high, 0)


def plate(outline, top, planks=1, thick=0.08, round=0.022):
    """A table's top of any outline around (0, 0). One that is the same on all sides can have lines between planks."""
    parts, deep = [board(outline, thick, round, back=False)], max(y for _, y in outline)
    edge = sorted((y, x) for x, y in outline if x > 0 and y >= 0)
    for i in range(1, planks):
        y = (2 * i / planks - 1) * deep
        end = np.interp(abs(y) + 0.03, *zip(*edge)) - round
        parts.append(groove(2 * end).turn(z=90).at(end, y, thick / 2))
    return join(*parts).turn(x=-90).at(0, top - thick / 2, 0)


def band(outline, top, thick=0.085, wide=0.06):
    """The rim of a table's top whose middle lies below another one."""
    rim = board(outline, 2 * wide, wide, back=False)
    rim = rim.only((rim.points[rim.triangles, 2] < wide - 1e-6).any(axis=1))
    rim.points[:, 2] = np.interp(rim.points[:, 2], (-wide, 0, wide), (-thick, -0.02, 0))
    return rim.turn(x=-90).at(0, top, 0)


def oblong(width, depth, corner=0.05):
    return rectangle(width, depth, corner, 2, 0, -depth / 2)


def scalloped(radius, waves, steps=4, deep=0.08):
    """The outline of a blossom."""
    turns = [(math.radians(360 * i / waves / steps), radius * (1 - deep * (1 - math.sin(math.pi * (i % steps) / steps)))) for i in range(waves * steps)]
    return [(far * math.cos(turn), far * math.sin(turn)) for turn, far in turns]


def inlaid(width, depth, top, thick=0.08, border=0.05):
    """A square-edged top with a sunken middle."""
    return join(lid(width, thick, depth).at(0, top - thick, 0), slopes(width, depth, border).at(0, -depth / 2, 0).turn(x=-90).at(0, top, 0))


def four(width, depth, make):
    """A leg under each corner; `make(x, z)` builds one, with -1 or 1 for each side."""
    return join(*(make(x, z).at(x * width / 2, 0, z * depth / 2) for x in (-1, 1) for z in (-1, 1)))


def legs(width, depth, height, style):
    if style == "splayed":
        return four(width - 0.16, depth - 0.16, lambda x, z: post(0, 0, height, 0.056, end=0.034, sides=8, lean=(x * 0.045, z * 0.045)))
    if style == "turned":
        return four(width - 0.17, depth - 0.17, lambda x, z: turned(
            [(0.034, 0), (0.052, height * 0.1), (0.03, height * 0.24), (0.068, height * 0.55), (0.036, height * 0.74), (0.062, height * 0.82), (0.062, height)], 7))
    if style == "curved":  # out at the knee, in at the ankle
        bends = (0.01, height), (0.028, height * 0.76), (-0.016, height * 0.26), (0.03, 0.02)
        return four(width - 0.17, depth - 0.17, lambda x, z: grown(
            curve([(x * out, y, z * out) for out, y in bends], 3), min(0.066, width * 0.12), 5, 0.026))
    if style == "crossed":
        side = join(*(post(0, z * depth * 0.3, height, 0.05, lean=(0, -z * depth * 0.64)) for z in (-1, 1)))
        return join(side.copies((0.24 - width / 2, 0, 0), (width / 2 - 0.24, 0, 0)), rod(width - 0.5, 0.07, 0.07, skip="-x +x").at(0, height * 0.46, 0))
    if style == "arched":  # boards with a gate in them
        gate = circle(depth * 0.2, 4, 0, 0, 180, 0)
        side = board([*gate, (depth * 0.44, 0), (depth * 0.4, height), (-depth * 0.4, height), (-depth * 0.44, 0)], 0.08, 0.02)
        return side.turn(y=90).copies((0.17 - width / 2, 0, 0), (width / 2 - 0.17, 0, 0))
    raise ValueError(f'there is no style "{style}"')


def slatted(width, depth, y, count):
    """A shelf of slats."""
    each = depth / count
    return rod(width, 0.035, each - 0.03, skip="-y").copies(*((0, y, (i + 0.5) * each - depth / 2) for i in range(count)))


def table(key, number, name, size, top="oak", leg="oak", style="splayed", planks=1, corner=0.05, shelf=0, rim=False, apron=0.07, drawers=0, **more):
    """A rectangular table. `shelf` counts the slats below, `rim` puts an edge in the legs' colour around the top."""
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.06, deep * 0.5 - 0.06, high * LAYER
    piece = Piece(key, number, name, size, "table", [5, WOOD_TABLE], **more)
    under = height - 0.07
    if rim:
        piece.part("Top", inlay(oblong(width - 0.09, depth - 0.09, corner), height), top)
        frame = [plate(oblong(width, depth, corner), height - 0.012, thick=0.085)]
    else:
        piece.part("Top", inlaid(width, depth, height) if planks == 0 else plate(oblong(width, depth, corner), height, planks), top)
        frame = []
    frame.append(legs(width, depth, under, style))
    if apron:
        frame.append(rod(width - 0.1, apron, depth - 0.1, skip="+y -y").at(0, under - apron, 0))
    if shelf:
        frame.append(slatted(width - (0.34 if style == "arched" else 0.16), depth - 0.08, height * 0.26, shelf))
    piece.part("Legs", frame, leg)
    if drawers:
        each = (width - 0.3) / drawers
        middles = [((i + 0.5) * each - (width - 0.3) / 2, under - apron / 2, 0.03) for i in range(drawers)]
        front = panel(each - 0.03, apron - 0.02, 0.03, 0.04)
        piece.part("Drawers", front.copies(*((x, under - apron, depth / 2 - 0.055) for x, _, _ in middles)), "cream")
        piece.part("Knobs", grips(middles).at(0, 0, depth / 2 - 0.055), "gold", "metal")
    return piece


def round_table(key, number, name, size, top="oak", leg="oak", style="claws", stuff="wood", planks=1, **more):
    """A round table on one foot, or on three legs."""
    wide, deep, high = size
    radius, height = min(wide, deep) * 0.25 - 0.02, high * LAYER
    piece = Piece(key, number, name, size, "table", [5, KINDS[stuff]], **more)
    under = height - 0.075
    outline, thick, cover = circle(radius, 20), 0.08, None
    if style == "claws":  # a turned column on curved feet
        claw = bar(curve([(0, under * 0.4, 0.03), (0, under * 0.34, radius * 0.34), (0, 0.04, radius * 0.7)], 2), 0.07, 6, 0.045)
        foot = [claw.around(4, 45), turned([(0.07, under * 0.2), (0.115, under * 0.42), (0.065, under * 0.58), (0.11, under)], 10)]
    elif style == "tulip":
        outline = scalloped(radius + 0.02, 6, 5, 0.09)
        foot = turned([(radius * 0.68, 0), (radius * 0.62, 0.03), (0.2, 0.105), (0.08, 0.26), (0.06, under)], 14)
    elif style == "iron":  # three bars that bend like an S
        way = curve([(0, under, 0.24), (0, under * 0.84, 0.1), (0, under * 0.5, 0.045), (0, under * 0.16, 0.1), (0, 0.022, radius * 0.78)], 2)
        foot = [grown(way, 0.028, 4).around(3), ring(0.075, 0.03, 10, 3).at(0, under * 0.48, 0), band(outline, height - 0.012, 0.06)]
        cover = inlay(circle(radius - 0.04, 20), height, 0.02)  # a white top in an iron band
    else:
        outline, thick = scalloped(radius + 0.015, 8, 3, 0.1), 0.06
        foot = [post(0, radius * 0.5, under, 0.042, end=0.03, lean=(0, radius * 0.32), sides=7).around(3), cylinder(radius * 0.62, 0.035, 10, 0).at(0, under * 0.36, 0)]
    return piece.part("Top", cover or plate(outline, height, planks, thick), top, stuff).part("Foot", foot, leg, stuff)


def glass_table():
    """A pane on a frame of thick tubes."""
    piece = Piece("Table_f", 1045, "Glass table", (3, 2, 2), "table", [5, METAL_TABLE], level=3)
    # Leant away from the viewer, as the table stands at first: seen edgeways, glass is white.
    streaks = gleam(rectangle(1.36, 0.86, 0), (0.2, 0.2, 1)).turn(x=-90).at(0, 0.602, 0.43)
    piece.part("Top", [plate(oblong(1.44, 0.94), 0.6, thick=0.05, round=0.015), streaks], "ice", "glass")
    hoop = bar([(0, 0.52, 0.36), (0, 0.1, 0.4), (0, 0.03, 0.33), (0, 0.03, -0.33), (0, 0.1, -0.4), (0, 0.52, -0.36)], 0.034, 4)
    rail = grown([(-0.54, 0.51, 0), (0.54, 0.51, 0)], 0.03, 4, tip=False)
    return piece.part("Legs", [hoop.copies((-0.54, 0, 0), (0.54, 0, 0)), rail.copies((0, 0, -0.36), (0, 0, 0.36))], "silver", "metal")


def desk():
    """A chest of drawers on the left carries it, and two legs with a wall behind one's knees."""
    piece = Piece("Table_h", 1333, "Desk with drawers", (3, 1, 3), "table", [5, WOOD_TABLE], needs={"wood": 3, "nail": 2})
    piece.part("Top", plate(oblong(1.44, 0.46), 0.9), "birch")
    leg = box(0.08, 0.83, 0.08, 0.025, skip="-y +y").copies((0.64, 0, -0.15), (0.64, 0, 0.15))
    knees = planking(0.86, 0.42, 4).turn(y=180).at(0.2, 0.41, -0.16)
    piece.part("Body", [*(part.at(-0.42, 0, 0) for part in carcass(0.52, 0.4, 0.1, 0.83, 2)), leg, knees, rod(0.86, 0.42, 0.02).at(0.2, 0.41, -0.13)], "cream")
    piece.part("Drawers", panel(0.37, 0.205, 0.03, 0.04).copies(*((-0.42, 0.16 + i * 0.22, 0.17) for i in range(3))), "birch")
    return piece.part("Knobs", grips([(-0.42, 0.2625 + i * 0.22, 0.2) for i in range(3)]), "gold", "metal")


def workbench():
    """A vice holds on to one end of it; a box of tools stands below."""
    piece = Piece("Table_m", 1051, "Workbench", (4, 1, 3), "table", [5, WOOD_TABLE], level=3)
    jaw = box(0.07, 0.2, 0.36, 0.025).at(0.87, 0.7, 0)
    piece.part("Top", [plate(oblong(1.78, 0.46, 0.03), 0.9, 2, 0.1).at(-0.08, 0, 0), jaw], "birch")
    screw = bar([(0.78, 0.77, 0), (0.96, 0.77, 0)], 0.035, 6)
    handle = bar([(0.955, 0.72, 0.14), (0.955, 0.82, -0.14)], 0.02, 5)
    tools = [lid(0.46, 0.16, 0.24).at(-0.3, 0.25, 0), grown([(-0.47, 0.39, 0), (-0.42, 0.5, 0), (-0.18, 0.5, 0), (-0.13, 0.39, 0)], 0.02, 4, tip=False)]
    frame = posts(1.7, 0.42, 0.82, 0.12).at(-0.08, 0, 0)
    rail = box(1.6, 0.1, 0.36, 0.012, skip="+y -y").at(-0.08, 0.71, 0)
    return piece.part("Legs", [frame, rail, slatted(1.56, 0.38, 0.21, 3).at(-0.08, 0, 0), screw, handle, *tools], "denim")


def nightstand():
    """A small cupboard on splayed legs, with a drawer above and room for a book below."""
    piece = Piece("Bed_table_a", 1037, "Nightstand", (1, 1, 2), "table", [5, WOOD_TABLE])
    piece.part("Top", plate(oblong(0.46, 0.46), 0.6, thick=0.07), "oak")
    sides = box(0.04, 0.39, 0.38, 0.014, skip="-y +y").copies((-0.18, 0.15, 0), (0.18, 0.15, 0))
    back = planking(0.34, 0.38, 2).turn(y=180).at(0, 0.15, -0.17)
    shelves = rod(0.34, 0.035, 0.3, skip="-x +x -z").copies((0, 0.15, 0.02), (0, 0.35, 0.02))
    foot = four(0.26, 0.26, lambda x, z: post(0, 0, 0.16, 0.04, end=0.026, lean=(x * 0.045, z * 0.045)))
    piece.part("Legs", [sides, back, rod(0.34, 0.38, 0.02, skip="-z -x +x -y +y").at(0, 0.15, -0.14), shelves, foot], "oak")
    piece.part("Drawers", panel(0.31, 0.15, 0.028, 0.04).at(0, 0.378, 0.16), "cream")
    return piece.part("Knobs", grips([(0, 0.453, 0.19)], radius=0.03), "gold", "metal")


def cable_drum():
    piece = Piece("Table_q", 1055, "Cable drum table", (2, 2, 2), "table", [5, WOOD_TABLE])
    disc = circle(0.47, 20)
    piece.part("Discs", [plate(disc, 0.597, 4), plate(disc, 0.08, 4)], "oak")
    staves = [wall([(-0.087, 0), (0.087, 0)], 0.48), groove(0.48).at(0.087, 0, 0)]
    piece.part("Core", wrapped(join(*staves), 0.25).around(9).at(0, 0.06, 0), "tan")
    return piece.part("Bolts", cylinder(0.035, 0.016, 6, 0).at(0, 0, 0.2).around(4, 45).at(0, 0.594, 0), "grey", "metal")


def crate_table():
    piece = Piece("Table_p", 1054, "Crate table", (2, 1, 2), "table", [5, WOOD_TABLE])
    plank = rod(0.84, 0.115, 0.37, skip="-y")
    piece.part("Planks", plank.copies(*((0, y, 0) for y in (0.03, 0.165, 0.3, 0.435))), "birch")
    brace = rod(0.91, 0.075, 0.4).at(0, -0.037, 0).turn(z=32).at(0, 0.29, 0)
    piece.part("Posts", [posts(0.89, 0.42, 0.54), brace], "tan")
    return piece.part("Top", plate(oblong(0.96, 0.47), 0.6, 3), "oak")


def picnic_table():
    """Its top stands on crossed legs that carry the benches too."""
    piece = Piece("Table_k", 1049, "Picnic table", (4, 2, 3), "table", [5, WOOD_TABLE], level=2)
    planks = box(1.9, 0.06, 0.145, 0.016)
    piece.part("Top", [planks.copies(*((0, 0.84, (i - 1.5) * 0.155) for i in range(4))),
                       planks.copies((0, 0.42, -0.41), (0, 0.42, 0.41))], "oak")
    side = join(*(bar([(0, 0.84, s * 0.16), (0, 0.02, -s * 0.42)], 0.04, 4) for s in (-1, 1)),
                rod(0.06, 0.07, 0.94).at(0, 0.35, 0), rod(0.06, 0.06, 0.56).at(0, 0.78, 0))
    return piece.part("Legs", side.copies((-0.66, 0, 0), (0.66, 0, 0)), "tan")


def tea_table():
    """A brass tray on three crossed legs."""
    piece = Piece("Table_j", 1048, "Tea table", (2, 2, 2), "table", [5, WOOD_TABLE])
    piece.part("Top", [plate(scalloped(0.475, 12, 3, 0.06), 0.588, thick=0.05, round=0.016), inlay(circle(0.37, 20), 0.6)], "sun", "metal")
    leg = bar([(0, 0.57, -0.26), (0, 0.02, 0.34)], 0.034, 6)
    return piece.part("Foot", [leg.around(3), ring(0.11, 0.045, 10, 3).at(0, 0.29, 0)], "walnut")


def heart_table():
    """A heart with a white border."""
    piece = Piece("Table_heart", 1310, "Heart table", (2, 2, 2), "table", [5, 31, 43], level=3, season="hearts")

    def top(size, y, make, *how):
        """Fuller than other hearts: things stand beside its tip, too."""
        lobes = [(x, z) for x, z in heart(size) if z > 0.65 * size]
        side = [(size * x, size * z) for x, z in ((0.03, 0.02), (0.1, 0.06), (0.23, 0.17), (0.35, 0.3), (0.44, 0.45), (0.49, 0.6))]
        return make([(x, z + y) for x, z in side + lobes + [(-x, z) for x, z in side[::-1]]], *how)

    piece.part("Top", top(0.82, -0.42, inlay, 0.6, 0.015), "rose", "plastic")
    foot = turned([(0.28, 0.005), (0.11, 0.07), (0.06, 0.143), (0.055, 0.53)], 12)
    return piece.part("Foot", [top(0.96, -0.49, plate, 0.585, 1, 0.07), foot], "white", "plastic")


PIECES = [
    table("Table_a", 1040, "Low table", (3, 2, 2), "oak", "oak", "splayed", planks=3, shelf=4),
    round_table("Table_b", 1041, "Round side table", (1, 1, 2), "cream", "oak", "three"),
    table("Table_c", 1042, "Dining table", (4, 2, 3), "oak", "cream", "turned", planks=4, apron=0.12, level=2),
    round_table("Table_d", 1043, "Round dining table", (3, 3, 3), "birch", "birch", planks=3, level=2),
    table("Table_e", 1044, "Kitchen table", (3, 2, 3), "birch", "white", "crossed", rim=True),
    glass_table(),
    table("Table_g", 1046, "Sofa table", (3, 1, 2), "walnut", "cream", "arched", corner=0.2, shelf=2, apron=0),
    desk(),
    table("Table_i", 1047, "Console table", (2, 1, 3), "cream", "cream", "curved", corner=0.07, apron=0.17, drawers=1, level=2),
    tea_table(),
    picnic_table(),
    round_table("Table_l", 1050, "Bistro table", (2, 2, 3), "white", "coal", "iron", "metal", level=2),
    workbench(),
    round_table("Table_n", 1052, "Tulip table", (3, 3, 3), "white", "white", "tulip", "plastic", level=4),
    table("Table_o", 1057, "Writing desk", (3, 1, 3), "oak", "oak", "splayed", planks=0, apron=0.17, drawers=2),
    crate_table(),
    cable_drum(),
    table("Small_Table_g", 1039, "Piano stand table", (1, 1, 2), "walnut", "walnut", "curved", planks=0, apron=0.08),
    nightstand(),
    heart_table(),
]
