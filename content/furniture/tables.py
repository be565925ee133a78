"""Tables, desks and stands: whatever carries other things."""

from fittings import gleam
from piece import LAYER, Piece
from shapes import ball, bar, board, box, cylinder, join, post, rectangle, ring, rod, turned

WOOD_TABLE, METAL_TABLE, PLASTIC_TABLE = 30, 29, 31


def plate(width, depth, top, thick=0.07, round=0.025):
    return box(width, thick, depth, round).at(0, top - thick, 0)


def four(width, depth, make):
    """A leg under each corner; `make(x, z)` builds one, with -1 or 1 for each side."""
    return join(*(make(x, z).at(x * width / 2, 0, z * depth / 2) for x in (-1, 1) for z in (-1, 1)))


def legs(width, depth, top, style="square", thick=0.09):
    height = top - 0.06
    if style == "square":
        return four(width - thick - 0.06, depth - thick - 0.06, lambda x, z: box(thick, height, thick, 0.016, skip="+y"))
    if style == "round":
        return four(width - 0.16, depth - 0.16, lambda x, z: turned([(thick * 0.42, 0), (thick * 0.62, height)], 8))
    if style == "splayed":
        return four(width - 0.2, depth - 0.2,
                    lambda x, z: post(0, 0, height, thick * 0.55, end=thick * 0.34, sides=8, lean=(x * 0.05, z * 0.05)))
    if style == "turned":
        return four(width - 0.17, depth - 0.17, lambda x, z: turned(
            [(0.028, 0), (0.045, height * 0.12), (0.03, height * 0.3), (0.05, height * 0.62),
             (0.032, height * 0.72), (0.05, height * 0.8), (0.05, height)], 7))
    if style == "thin":
        return four(width - 0.12, depth - 0.12, lambda x, z: turned([(0.027, 0), (0.027, height)], 6))
    if style == "panels":
        return box(0.07, height, depth - 0.08, 0.02, skip="+y").copies((-width / 2 + 0.1, 0, 0), (width / 2 - 0.1, 0, 0))
    raise ValueError(f'there is no style "{style}"')


def table(key, number, name, size, top="oak", leg="oak", style="square", stuff="wood", apron=True,
          drawers=0, shelf=False, plated=None, **more):
    """A rectangular table; with drawers it is a desk."""
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.06, deep * 0.5 - 0.06, high * LAYER
    kind = {"wood": WOOD_TABLE, "metal": METAL_TABLE, "plastic": PLASTIC_TABLE}[stuff]
    piece = Piece(key, number, name, size, "table", [5, kind], **more)
    # Leant away from the viewer, as the table stands at first: seen edgeways, glass is white.
    streaks = [gleam(rectangle(width - 0.04, depth - 0.04, 0), (0.2, 0.2, 1)).turn(x=-90).at(0, height + 0.002, depth / 2 - 0.02)] if plated else []
    piece.part("Top", [plate(width, depth, height), *streaks], top, plated or stuff)
    frame = [legs(width, depth, height, style)]
    if apron:
        frame.append(box(width - 0.16, 0.08, depth - 0.16, 0.012, skip="+y").at(0, height - 0.15, 0))
    if shelf:
        frame.append(box(width - 0.12, 0.045, depth - 0.12, 0.014).at(0, height * 0.26, 0))
    piece.part("Legs", frame, leg, stuff)
    if drawers:
        each = (width - 0.2) / drawers
        fronts = [box(each - 0.03, 0.13, 0.03, 0.012).at((i + 0.5) * each - (width - 0.2) / 2, height - 0.21, depth / 2 - 0.055)
                  for i in range(drawers)]
        knobs = [ball(0.02, 6, 4).at((i + 0.5) * each - (width - 0.2) / 2, height - 0.165, depth / 2 - 0.02)
                 for i in range(drawers)]
        piece.part("Drawers", fronts, "cream", "wood").part("Knobs", knobs, "gold", "metal")
    return piece


def round_table(key, number, name, size, top="oak", leg="oak", style="column", stuff="wood", **more):
    """A round table on a column, or on three legs."""
    wide, deep, high = size
    radius, height = min(wide, deep) * 0.25 - 0.02, high * LAYER
    kind = {"wood": WOOD_TABLE, "metal": METAL_TABLE, "plastic": PLASTIC_TABLE, "stone": WOOD_TABLE}[stuff]
    piece = Piece(key, number, name, size, "table", [5, kind], **more)
    piece.part("Top", cylinder(radius, 0.07, 20, 0.022, bottom=True).at(0, height - 0.07, 0), top, stuff)
    under = height - 0.065
    if style == "column":
        foot = turned([(radius * 0.62, 0), (radius * 0.6, 0.04), (0.06, 0.1), (0.045, under * 0.5), (0.08, under)], 14)
    elif style == "tulip":
        foot = turned([(radius * 0.6, 0), (radius * 0.5, 0.03), (radius * 0.2, 0.1), (0.04, under * 0.4),
                       (0.05, under * 0.7), (radius * 0.3, under)], 14)
    elif style == "drum":
        foot = turned([(radius * 0.72, 0), (radius * 0.86, under * 0.5), (radius * 0.72, under)], 16, 0.01)
    else:
        foot = post(0, radius * 0.5, under, 0.035, end=0.024, lean=(0, radius * 0.32)).around(3 if style == "tripod" else 4)
    return piece.part("Foot", foot, leg, stuff)


def desk(key, number, name, size=(3, 1, 3), top="birch", body="cream", side="left", **more):
    """A desk with a chest of drawers on one side."""
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.06, deep * 0.5 - 0.06, high * LAYER
    sign = -1 if side == "left" else 1
    piece = Piece(key, number, name, size, "table", [5, WOOD_TABLE], **more)
    chest = sign * (width / 2 - 0.27)
    piece.part("Top", plate(width, depth, height), top)
    piece.part("Body", [box(0.46, height - 0.1, depth - 0.06, 0.02, skip="+y").at(chest, 0.04, -0.01),
                        box(0.06, height - 0.06, depth - 0.06, 0.016, skip="+y").at(-sign * (width / 2 - 0.07), 0, -0.01)], body)
    third = (height - 0.16) / 3
    fronts = [box(0.38, third - 0.03, 0.025, 0.01).at(chest, 0.07 + i * third, depth / 2 - 0.035) for i in range(3)]
    piece.part("Drawers", fronts, top)
    return piece.part("Knobs", [ball(0.02, 6, 4).at(chest, 0.05 + (i + 0.5) * third - 0.01, depth / 2 - 0.012)
                                for i in range(3)], "gold", "metal")


def cable_drum():
    piece = Piece("Table_q", 1055, "Cable drum table", (2, 2, 2), "table", [5, WOOD_TABLE])
    disc = cylinder(0.47, 0.07, 20, 0.02, bottom=True)
    piece.part("Discs", [disc.at(0, 0.53, 0), disc], "oak")
    piece.part("Core", turned([(0.24, 0.05), (0.22, 0.3), (0.24, 0.55)], 14, 0.01), "tan")
    return piece.part("Bolts", cylinder(0.022, 0.014, 6, 0.005).at(0, 0, 0.16).around(5).at(0, 0.597, 0), "grey", "metal")


def crate_table():
    piece = Piece("Table_p", 1054, "Crate table", (2, 1, 2), "table", [5, WOOD_TABLE])
    plank = rod(0.84, 0.125, 0.37)
    piece.part("Planks", plank.copies(*((0, y, 0) for y in (0.03, 0.18, 0.33, 0.48))), "birch")
    posts = box(0.07, 0.54, 0.07, 0.012, skip="-y +y").copies((-0.41, 0, 0.175), (0.41, 0, 0.175), (-0.41, 0, -0.175), (0.41, 0, -0.175))
    brace = rod(0.91, 0.075, 0.4).at(0, -0.037, 0).turn(z=32).at(0, 0.29, 0)
    piece.part("Posts", [posts, brace], "tan")
    return piece.part("Top", box(0.96, 0.06, 0.142, 0.016).copies(*((0, 0.54, z) for z in (-0.158, 0, 0.158))), "oak")


def picnic_table():
    """Its top stands on crossed legs that carry the benches too."""
    piece = Piece("Table_k", 1049, "Picnic table", (4, 2, 3), "table", [5, WOOD_TABLE], level=2)
    planks = box(1.9, 0.06, 0.145, 0.016)
    piece.part("Top", [planks.copies(*((0, 0.84, (i - 1.5) * 0.155) for i in range(4))),
                       planks.copies((0, 0.42, -0.41), (0, 0.42, 0.41))], "oak")
    side = join(*(bar([(0, 0.84, s * 0.16), (0, 0.02, -s * 0.42)], 0.04, 4) for s in (-1, 1)),
                box(0.06, 0.07, 0.94, 0.012).at(0, 0.35, 0), box(0.06, 0.06, 0.56, 0.012).at(0, 0.78, 0))
    return piece.part("Legs", side.copies((-0.66, 0, 0), (0.66, 0, 0)), "tan")


def tea_table():
    """A brass tray on three crossed legs."""
    piece = Piece("Table_j", 1048, "Tea table", (2, 2, 2), "table", [5, WOOD_TABLE])
    piece.part("Top", [cylinder(0.45, 0.03, 22, 0.01, bottom=True).at(0, 0.565, 0), ring(0.45, 0.025, 22, 5, 0.03).at(0, 0.575, 0)],
               "sun", "metal")
    leg = bar([(0, 0.57, -0.24), (0, 0.02, 0.33)], 0.022, 5)
    return piece.part("Foot", [leg.around(3), ring(0.1, 0.03, 10, 5).at(0, 0.3, 0)], "walnut")


def heart_table():
    from shapes import heart
    piece = Piece("Table_heart", 1310, "Heart table", (2, 2, 2), "table", [5, 31, 43], level=3, season="hearts")
    top = board(heart(0.92), 0.08, 0.02).at(0, -0.46, 0.04).turn(x=-90).at(0, 0.52, 0)
    piece.part("Top", top, "rose", "plastic")
    return piece.part("Foot", turned([(0.26, 0), (0.24, 0.03), (0.05, 0.08), (0.045, 0.4), (0.12, 0.53)], 12), "white", "plastic")


PIECES = [
    table("Table_a", 1040, "Low table", (3, 2, 2), "oak", "oak", "square", shelf=True),
    round_table("Table_b", 1041, "Round side table", (1, 1, 2), "cream", "oak", "tripod"),
    table("Table_c", 1042, "Dining table", (4, 2, 3), "oak", "cream", "turned", level=2),
    round_table("Table_d", 1043, "Round dining table", (3, 3, 3), "birch", "birch", "column", level=2),
    table("Table_e", 1044, "Kitchen table", (3, 2, 3), "birch", "white", "square", apron=True),
    table("Table_f", 1045, "Glass table", (3, 2, 2), "ice", "silver", "thin", "metal", apron=False, plated="glass", level=3),
    table("Table_g", 1046, "Sofa table", (3, 1, 2), "walnut", "cream", "square", shelf=True),
    desk("Table_h", 1333, "Desk with drawers", needs={"wood": 3, "nail": 2}),
    table("Table_i", 1047, "Console table", (2, 1, 3), "cream", "cream", "turned", drawers=1, level=2),
    tea_table(),
    picnic_table(),
    round_table("Table_l", 1050, "Bistro table", (2, 2, 3), "white", "coal", "column", "metal", level=2),
    table("Table_m", 1051, "Workbench", (4, 1, 3), "birch", "denim", "square", "wood", shelf=True, level=3),
    round_table("Table_n", 1052, "Tulip table", (3, 3, 3), "white", "white", "tulip", "plastic", level=4),
    table("Table_o", 1057, "Writing desk", (3, 1, 3), "oak", "oak", "splayed", drawers=2, apron=False),
    crate_table(),
    cable_drum(),
    table("Small_Table_g", 1039, "Piano stand table", (1, 1, 2), "walnut", "walnut", "turned"),
    table("Bed_table_a", 1037, "Nightstand", (1, 1, 2), "oak", "oak", "splayed", drawers=1, apron=False),
    heart_table(),
]
