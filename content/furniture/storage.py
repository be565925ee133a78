"""Bookcases, wardrobes, chests of drawers, boxes and stands."""

from fittings import books, feet, fronts, handles, knobs, looking_glass, plinth
from piece import LAYER, Piece
from shapes import ball, board, box, join, rectangle, rod, sheet, turned

WOOD, METAL, PLASTIC = 36, 35, 37


def case(width, height, depth, columns, shelves, thick=0.045):
    """An open case with its back at -depth / 2: sides, top, bottom, shelves."""
    side = box(thick, height, depth, 0.014, skip="-y")
    parts = [side.copies((-(width - thick) / 2, 0, 0), ((width - thick) / 2, 0, 0)),
             box(width, thick, depth, 0.014).at(0, height - thick, 0),
             rod(width - thick, height - thick / 2, 0.03, skip="-y").at(0, 0, -depth / 2 + 0.015)]
    for i in range(shelves):
        parts.append(rod(width - thick, 0.035, depth - 0.03, skip="-x +x -z").at(0, 0.05 + (height - 0.1) * i / shelves, 0.005))
    for i in range(1, columns):
        parts.append(rod(0.035, height - thick, depth - 0.03, skip="-y +y -z").at(i * width / columns - width / 2, 0, 0.005))
    return parts


def bookcase(key, number, name, size, frame="oak", columns=1, shelves=4, paints=("coral", "teal", "sun"), seed=1, **more):
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.06, min(deep * 0.5 - 0.08, 0.42), high * LAYER - 0.04
    piece = Piece(key, number, name, size, "floor", [8, WOOD], **more)
    piece.part("Case", [part.at(0, 0, 0) for part in case(width, height, depth, columns, shelves)], frame)
    rows = [[], [], []]
    gap = (height - 0.1) / shelves
    for i in range(shelves):
        for j in range(columns):
            place = ((j + 0.5) * width / columns - width / 2, 0.05 + gap * i + 0.035, -0.02)
            for row, some in zip(rows, books(width / columns - 0.1, gap - 0.05, depth * 0.7, seed + i * 7 + j * 3, 0.95)):
                if some is not None:
                    row.append(some.at(*place))
    for name, row, paint in zip(("Books", "More books", "Other books"), rows, paints):
        if row:
            piece.part(name, row, paint, "fabric")
    return piece


def chest(key, number, name, size, body="oak", front="cream", columns=1, rows=3, knob="gold", style="knobs",
          stuff="wood", legs=True, tag=8, **more):
    """A chest of drawers that carries things."""
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.06, deep * 0.5 - 0.08, high * LAYER
    kind = {"wood": WOOD, "metal": METAL, "plastic": PLASTIC}[stuff]
    piece = Piece(key, number, name, size, "table", [tag, kind], **more)
    low = 0.1 if legs else 0.03
    parts = [box(width - 0.03, height - low - 0.03, depth - 0.02, 0.02, skip="+y").at(0, low, -0.01),
             box(width, 0.045, depth + 0.02, 0.016).at(0, height - 0.045, 0)]
    parts.append(feet(width, depth, low + 0.02, 0.035) if legs else plinth(width, depth))
    piece.part("Body", parts, body, stuff)
    boards, middles = fronts(width - 0.07, height - low - 0.08, columns, rows)
    piece.part("Drawers", boards.at(0, low + 0.02, depth / 2 - 0.02), front, stuff)
    grips = knobs(middles) if style == "knobs" else handles(middles)
    return piece.part("Handles", grips.at(0, low + 0.02, depth / 2 - 0.02), knob, "metal")


def wardrobe(key, number, name, size=(3, 1, 6), body="oak", door="cream", doors=2, drawers=0, top="flat", stuff="wood",
             knob="gold", mirror=False, **more):
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.06, deep * 0.5 - 0.08, high * LAYER - 0.04
    piece = Piece(key, number, name, size, "floor", [8, WOOD if stuff == "wood" else METAL], **more)
    parts = [feet(width, depth, 0.1, 0.045)]
    if top == "arch":
        outline = [(-width / 2, 0)] + [(width / 2, 0)] + [(width / 2 * k, (1 - k * k) * 0.16) for k in (0.99, 0.7, 0.35, 0, -0.35, -0.7, -0.99)]
        parts += [board(outline, depth, 0.02).at(0, height - 0.17, 0), box(width - 0.04, height - 0.26, depth - 0.03, 0.02, skip="+y").at(0, 0.08, 0)]
        height -= 0.16
    else:
        parts += [box(width, 0.07, depth, 0.022).at(0, height - 0.07, 0), box(width - 0.04, height - 0.14, depth - 0.03, 0.02, skip="+y").at(0, 0.08, 0)]
    piece.part("Body", parts, body, stuff)
    low = 0.11
    drawer = 0.24 if drawers else 0
    boards, middles = fronts(width - 0.08, height - 0.2 - drawer, doors, 1)
    grips = []
    for i, (x, y, z) in enumerate(middles):
        side = 1 if i % 2 == 0 else -1
        grips.append(handles([(x + side * (width / doors / 2 - 0.09), y, z)], 0.14, upright=True))
    front = [boards.at(0, low + drawer, 0)]
    if drawers:
        more_boards, middles = fronts(width - 0.08, drawer, drawers, 1)
        front.append(more_boards.at(0, low, 0))
        grips.append(handles([(x, y - drawer, z) for x, y, z in middles], 0.12))
    piece.part("Doors", join(*front).at(0, 0, depth / 2 - 0.02), door, stuff)
    piece.part("Handles", join(*grips).at(0, low + drawer, depth / 2 - 0.02), knob, "metal")
    if mirror:
        pane = looking_glass(rectangle(width / doors - 0.16, height - 0.5 - drawer, 0.01, 1))
        piece.part("Mirror", pane.at(width / 4 - 0.015, low + drawer + 0.13, depth / 2 + 0.012), "ice", "glass", source="Mat_plain")
    return piece


def tv_stand(key, number, name, size, body="oak", door="cream", **more):
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.06, deep * 0.5 - 0.08, high * LAYER
    piece = Piece(key, number, name, size, "table", [8, WOOD], **more)
    third = width / 3
    piece.part("Body", [feet(width, depth, 0.13, 0.036), box(width, 0.05, depth, 0.018).at(0, height - 0.05, 0),
                        box(width, 0.05, depth, 0.018).at(0, 0.11, 0), rod(width - 0.04, height - 0.16, 0.03).at(0, 0.13, -depth / 2 + 0.03),
                        rod(0.04, height - 0.18, depth - 0.02, skip="-y +y").copies(*((x * third / 2, 0.14, 0) for x in (-3 + 0.12, -1, 1, 3 - 0.12)))], body)
    face = box(third - 0.06, height - 0.2, 0.03, 0.012)
    piece.part("Doors", face.copies(*((x * third, 0.155, depth / 2 - 0.03) for x in (-1, 1))), door)
    piece.part("Knobs", ball(0.02, 6, 4).copies(*((x * (third - third / 2 + 0.1), height / 2 + 0.04, depth / 2 - 0.005) for x in (-1, 1))), "gold", "metal")
    return piece.part("Player", box(third - 0.12, 0.07, depth * 0.7, 0.016).at(0, 0.16, 0), "coal", "plastic")


def cubes():
    piece = Piece("Shelf_a", 1100, "Cube shelf", (3, 1, 4), "floor", [8, WOOD], level=2)
    piece.part("Case", case(1.42, 1.16, 0.4, 3, 2, 0.05), "white")
    basket = box(0.38, 0.36, 0.34, 0.03, skip="-y -z")
    piece.part("Baskets", basket.copies((-0.47, 0.09, 0.02), (0.47, 0.09, 0.02)), "sky", "fabric")
    piece.part("Other baskets", basket.copies((0, 0.62, 0.02)), "coral", "fabric")
    return piece.part("Ornaments", [turned([(0.08, 0), (0.11, 0.12), (0.05, 0.2), (0.07, 0.26), (0, 0.25)], 10).at(-0.47, 0.625, 0),
                                    ball(0.11, 8, 6).at(0.47, 0.625, 0)], "sun", "stone")


def toy_chest():
    piece = Piece("Chest_d", 1097, "Treasure chest", (2, 1, 2), "floor", [8, WOOD, 15], level=3)
    lid = board([(-0.19, 0), (0.19, 0)] + [(0.19 * k, 0.17 * (1 - k * k) ** 0.5 + 0.02) for k in (0.98, 0.75, 0.4, 0, -0.4, -0.75, -0.98)], 0.86, 0.02).turn(y=90)
    piece.part("Chest", [box(0.84, 0.3, 0.38, 0.025).at(0, 0.01, 0), lid.at(0, 0.315, 0)], "tan")
    band = lambda x: [rod(0.07, 0.305, 0.4).at(x, 0.008, 0),
                      board([(-0.2, 0), (0.2, 0)] + [(0.205 * k, 0.185 * (1 - k * k) ** 0.5 + 0.02) for k in (0.98, 0.75, 0.4, 0, -0.4, -0.75, -0.98)], 0.07, 0.01).turn(y=90).at(x, 0.315, 0)]
    return piece.part("Bands", band(-0.28) + band(0.28) + [box(0.12, 0.13, 0.035, 0.014).at(0, 0.25, 0.2)], "gold", "metal")


def crate():
    piece = Piece("Crate_a", 1101, "Wooden crate", (1, 1, 1), "small", [8, WOOD])
    side = lambda z: [rod(0.42, 0.075, 0.025).at(0, y, z) for y in (0.015, 0.105, 0.195)]
    ends = rod(0.025, 0.075, 0.37)
    piece.part("Planks", side(0.185) + side(-0.185) + [ends.copies(*((x, y, 0) for x in (-0.2, 0.2) for y in (0.015, 0.105, 0.195))), rod(0.4, 0.02, 0.36).at(0, 0.01, 0)], "birch")
    return piece.part("Posts", rod(0.04, 0.262, 0.04).copies(*((x, 0, z) for x in (-0.175, 0.175) for z in (-0.155, 0.155))), "tan")


def lockers():
    piece = Piece("Locker_a", 1102, "Lockers", (3, 1, 6), "floor", [8, METAL], level=3)
    piece.part("Body", [box(1.42, 1.68, 0.4, 0.025, skip="-y").at(0, 0.06, 0), plinth(1.42, 0.4, 0.07)], "denim", "metal")
    boards, middles = fronts(1.38, 1.6, 3, 1, 0.03, 0.025)
    piece.part("Doors", boards.at(0, 0.1, 0.195), "sky", "metal")
    slots = [rod(0.2, 0.02, 0.01, skip="-z").at(x, 1.4 + k * 0.05, 0.224) for x, _, _ in middles for k in range(3)]
    return piece.part("Handles", [handles([(x + 0.14, y, z) for x, y, z in middles], 0.12, True).at(0, 0.1, 0.195)] + slots, "ink", "metal").sticker(sheet(0.36, 0.36, 0, 0.35, 0.224))


PIECES = [
    bookcase("Library_a", 1093, "Bookcase", (2, 1, 6), "oak"),
    bookcase("Library_b", 1094, "Low bookcase", (3, 1, 4), "cream", 2, 3, ("sky", "rose", "lemon"), 5),
    bookcase("Library_c", 1095, "Grand bookcase", (4, 1, 7), "walnut", 2, 4, ("red", "forest", "honey"), 9, level=2),
    bookcase("Library_d", 1096, "Slim bookcase", (1, 1, 6), "birch", 1, 5, ("lilac", "teal", "cream"), 3),
    toy_chest(),
    chest("Chest_a", 1098, "Chest of drawers", (3, 1, 3), "oak", "oak", 1, 3),
    chest("Chest_b", 1099, "Colorful drawers", (2, 1, 4), "white", "mint", 1, 4, "white", "handles", "plastic", level=2),
    cubes(), crate(), lockers(),
    chest("Chest_c", 1103, "Dresser", (4, 1, 3), "cream", "cream", 2, 3, "gold", "knobs", level=4),
    wardrobe("Wardrobe_a", 1104, "Wardrobe", (3, 1, 7), "oak", "oak").sticker(sheet(0.46, 0.46, -0.33, 1.2, 0.224)),
    wardrobe("Wardrobe_b", 1105, "Country wardrobe", (3, 1, 7), "cream", "sage", 2, 2, "arch", level=2).sticker(sheet(0.46, 0.46, -0.33, 1.2, 0.224)),
    wardrobe("Wardrobe_c", 1106, "Studio wardrobe", (3, 1, 6), "coal", "white", 3, 0, knob="coral").sticker(sheet(0.38, 0.38, 0, 1.1, 0.224)),
    wardrobe("Wardrobe_d", 1107, "Mirror wardrobe", (3, 1, 7), "birch", "white", 2, 0, mirror=True, level=3),
    tv_stand("Tvset_a", 1108, "Television stand", (4, 1, 2), "oak", "cream"),
    tv_stand("Tvset_b", 1109, "Long media stand", (5, 1, 2), "walnut", "white"),
]
