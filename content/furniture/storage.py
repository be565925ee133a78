"""Bookcases, wardrobes, chests of drawers, boxes and stands."""

import numpy as np

from fittings import books, button, feet, fronts, handles, looking_glass
from piece import LAYER, Piece
from shapes import Shape, ball, board, box, circle, curve, join, rectangle, rod, sheet, turned

WOOD, METAL, PLASTIC = 36, 35, 37
SET_BACK = 0.025  # walls lie this far behind the posts between which they stand
ABOVE = 0.003     # strips that only look like relief lie this far before their board


def facets(*faces):
    """Flat faces with sharp edges between them; the corners of each run counter-clockwise."""
    points, normals, triangles = [], [], []
    for face in faces:
        a, b, c = (np.array(face[i], float) for i in (0, 1, 2))
        first = len(points)
        points += face
        normals += [np.cross(b - a, c - b)] * len(face)
        triangles += [(first, first + i, first + i + 1) for i in range(1, len(face) - 1)]
    return Shape(points, normals, triangles)


def stepped(*steps, closed=True):
    """Rectangles (width, height, z) within each other, from the edge of a board or basin to its middle."""
    lines = [[(x * width / 2, y * height / 2, z) for x, y in ((-1, -1), (1, -1), (1, 1), (-1, 1))] for width, height, z in steps]
    return facets(*((a[i], a[i - 3], b[i - 3], b[i]) for a, b in zip(lines, lines[1:]) for i in range(4)), *[lines[-1]] * closed)


def relief(width, height, *steps):
    """A board that stands on y = 0. Each step (inset, z) is a line around it."""
    return stepped(*((width - 2 * inset, height - 2 * inset, z) for inset, z in steps)).at(0, height / 2, 0)


def slopes(width, height, inset):
    """Strips on a board that are lit like slopes: its middle looks sunken, with half the faces."""
    sunken = relief(width, height, (inset, 0), (inset + 0.022, -0.012))
    return Shape(sunken.points * (1, 1, 0) + (0, 0, ABOVE), sunken.normals, sunken.triangles[:-2])


def panel(width, height, frame=0.04, thick=0.035):
    """A door or a drawer's front: a frame around a sunken middle, or only a round edge."""
    if not frame:
        return relief(width, height, (0, 0), (0, thick - 0.008), (0.014, thick))
    return join(relief(width, height, (0, 0), (0.4 * thick, thick)), slopes(width, height, frame).at(0, 0, thick))


def lid(width, height, depth, round=0.022):
    """A top with sharp corners and round upper edges, whose underside stays open."""
    top = relief(width, depth, (0, 0), (0, height - round), (round, height))
    bend = top.normals[:16].copy()
    bend[2::4] = bend[3::4] = 0, 0, 1
    top.normals[16:32] = bend
    return top.at(0, -depth / 2, 0).turn(x=-90)


def seam(length):
    """An upright line between boards, lit like the edge of a groove."""
    line = sheet(0.026, length, z=ABOVE)
    return Shape(line.points, [(0, 0.5, 1)] * 4, line.triangles)


def wall(line, height):
    """Stands on a line of (x, z); its outer side is on the right of the way."""
    return facets(*([(a, 0, z), (b, 0, y), (b, height, y), (a, height, z)] for (a, z), (b, y) in zip(line, line[1:])))


def planking(width, height, boards):
    """A wall of upright boards that faces the viewer."""
    return join(sheet(width, height), *(seam(height).at(i * width / boards - width / 2, 0, 0) for i in range(1, boards)))


def posts(width, depth, height, thick=0.07):
    """A post in each corner. Only its outer edge is round: seen from a corner, the others would be dark specks."""
    x, z = width / 2, depth / 2
    line = [(x - thick, z), (x - 0.024, z), (x, z - 0.024), (x, z - thick), (x - thick, z - thick), (x - thick, z)]
    right = wall(line, height)
    right.normals[4:8] = (0, 0, 1), (1, 0, 0), (1, 0, 0), (0, 0, 1)
    return join(right, right.size(1, 1, -1)).mirrored()


def carcass(width, depth, low, high, boards=3, thick=0.07):
    """Four posts that end in feet; between them walls of boards and a plain front."""
    tall = high - low
    side = planking(depth - thick, tall, 1 if depth < 0.3 else 2).turn(y=90).at(width / 2 - SET_BACK, low, 0)
    return [posts(width, depth, high, thick),
            planking(width - thick, tall, boards).turn(y=180).at(0, low, SET_BACK - depth / 2), side.mirrored(),
            sheet(width - thick, tall, 0, low, depth / 2 - 0.03)]


def case(width, height, depth, columns, shelves, boards=3, thick=0.06):
    """An open case: posts, walls of boards behind and beside them, a top that stands out, and shelves."""
    inner, tall = width - thick, height - 0.05
    parts = [posts(width, depth, tall, thick),
             rod(thick - 2 * SET_BACK, tall, depth - thick, skip="-y +y -z +z").copies((-inner / 2, 0, 0), (inner / 2, 0, 0)),
             planking(inner, tall, boards).turn(y=180).at(0, 0, SET_BACK - depth / 2), sheet(inner, tall, 0, 0, 0.06 - depth / 2),
             lid(width + 0.05, 0.07, depth + 0.05, 0.025).at(0, height - 0.07, 0)]
    for i in range(shelves):
        parts.append(rod(inner, 0.04, depth - 0.07, skip="-x +x -z -y").at(0, 0.05 + (height - 0.1) * i / shelves, 0.025))
    for i in range(1, columns):
        parts.append(rod(0.04, tall, depth - 0.07, skip="-y +y -z").at(i * width / columns - width / 2, 0, 0.025))
    return parts


def bookcase(key, number, name, size, frame="oak", columns=1, shelves=4, paints=("coral", "teal", "sun"), seed=1, crown=None, **more):
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.08, min(deep * 0.5 - 0.08, 0.42), high * LAYER - 0.04
    piece = Piece(key, number, name, size, "floor", [8, WOOD], **more)
    rows, top = [[], [], []], []
    if crown == "roof":  # a little house
        height -= 0.2
        top = [board([(-0.24, 0), (0.24, 0), (0, 0.2)], depth + 0.04, 0.012).at(0, height - 0.005, 0)]
    elif crown == "arch":
        height -= 0.18
        top = [board([(-width / 2, 0), (width / 2, 0)] + arc(width, 0.18), depth, 0).at(0, height - 0.005, 0)]
    elif crown == "books":  # some lie on its top
        height -= 0.17
        for row, tall, turn, y in zip(rows, (0.05, 0.06, 0.045), (6, -9, 14), (0, 0.05, 0.11)):
            row.append(rod(0.32 - y / 2, tall, 0.23, skip="-y").turn(y=turn).at(-width / 4, height + y, 0))
    piece.part("Case", case(width, height, depth, columns, shelves, 2 * wide - 1) + top, frame)
    gap = (height - 0.1) / shelves
    for i in range(shelves):
        for j in range(columns):
            place = ((j + 0.5) * width / columns - width / 2, 0.05 + gap * i + 0.035, 0)
            for row, some in zip(rows, books(width / columns - 0.1, gap - 0.05, depth * 0.7, seed + i * 7 + j * 3, 0.95)):
                if some is not None:
                    row.append(some.at(*place))
    for name, row, paint in zip(("Books", "More books", "Other books"), rows, paints):
        if row:
            piece.part(name, row, paint, "fabric")
    return piece


def arc(width, rise, steps=10):
    """The upper edge of something vaulted, from right to left."""
    return [(width / 2 * k, (1 - k * k) * rise) for k in (1 - 2 * i / steps for i in range(1, steps))]


def grips(middles, apart=0.0, radius=0.034):
    """Half round knobs on drawers, two on each that are `apart`."""
    knob = button(radius, 0.045, 5)
    return join(*(knob.at(x + side * apart / 2, y, z - 0.005) for x, y, z in middles for side in ((-1, 1) if apart else (0,))))


def chest(key, number, name, size, body="oak", front="cream", columns=1, rows=3, knob="gold", style="frames", stuff="wood", tag=8, **more):
    """A chest of drawers that carries things. Its drawers have frames, or are plump."""
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.08, deep * 0.5 - 0.08, high * LAYER
    kind = {"wood": WOOD, "metal": METAL, "plastic": PLASTIC}[stuff]
    piece = Piece(key, number, name, size, "table", [tag, kind], **more)
    low = 0.1
    top = lid(width + 0.06, 0.07, depth + 0.06, 0.028).at(0, height - 0.07, 0)
    parts = carcass(width, depth, low, height - 0.05, 2 * wide - 1) + [top]
    if columns > 1:  # a long one has a curved board between its feet
        end = width / 2 - 0.05
        valance = [(end, low - 0.03), (-end, low - 0.03), (-end, 0)] + [(-x, y) for x, y in arc(2 * end, 0.055)] + [(end, 0)]
        parts.append(board(valance, 0.03, 0.008, back=False).at(0, 0.03, depth / 2 - 0.03))
    piece.part("Body", parts, body, stuff)
    _, middles = fronts(width - 0.14, height - low - 0.12, columns, rows)
    across, tall = (width - 0.14) / columns - 0.03, (height - low - 0.12) / rows - 0.03
    one = panel(across, tall, 0.035) if style == "frames" else box(across, tall, 0.045, 0.03, puff=0.25, skip="-z").at(0, 0, 0.0225)
    piece.part("Drawers", join(*(one.at(x, y - tall / 2, 0) for x, y, _ in middles)).at(0, low + 0.055, depth / 2 - 0.03), front, stuff)
    pulls = grips(middles, across * 0.5) if style == "frames" else handles(middles, 0.2).at(0, 0, 0.013)
    return piece.part("Handles", pulls.at(0, low + 0.055, depth / 2 - 0.03), knob, "metal")


def wardrobe(key, number, name, size=(3, 1, 6), body="oak", door="cream", doors=2, drawers=0, top="flat", stuff="wood",
             knob="gold", mirror=False, frame=0.04, grip=0.2, **more):
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.08, deep * 0.5 - 0.08, high * LAYER - 0.04
    piece = Piece(key, number, name, size, "floor", [8, WOOD if stuff == "wood" else METAL], **more)
    parts = []
    if top == "arch":
        height -= 0.17
        parts.append(board([(-width / 2, 0), (width / 2, 0)] + arc(width, 0.17), depth, 0).at(0, height - 0.002, 0))
    elif top == "crest":  # a curved board that stands on its front edge
        height -= 0.19
        half = curve([(width / 2, 0.05), (width * 0.36, 0.07), (width * 0.2, 0.16), (0, 0.2)], 3)
        crest = [(width / 2, 0), *half, *((-x, y) for x, y in half[-2::-1]), (-width / 2, 0)]
        parts.append(board(crest, 0.09, 0).at(0, height - 0.01, depth / 2 - 0.03))
    parts += [lid(width + 0.05, 0.07, depth + 0.05).at(0, height - 0.07, 0), *carcass(width, depth, 0.1, height - 0.06, 5)]
    piece.part("Body", parts, body, stuff)
    low, across, drawer = 0.16, (width - 0.14) / doors, 0.25 if drawers else 0
    tall = height - 0.08 - low - drawer
    foot = 0 if drawers or mirror else 0.45  # a door's lower panel
    gap = 0.005 if frame else 0.02
    front, pulls = [], []  # doors open in pairs
    for i in range(doors):
        x = (i - (doors - 1) / 2) * across
        front.append(panel(across - gap, tall - foot, frame).at(x, low + drawer + foot, 0))
        if foot:
            front.append(panel(across - gap, foot - gap, frame).at(x, low, 0))
        pulls.append((x + (across / 2 - 0.045) * (1 if i % 2 == 0 else -1), low + drawer + tall * 0.5, 0.025))
    bars = [handles(pulls, grip, upright=True)]
    if drawers:
        each = (width - 0.14) / drawers
        middles = [((i - (drawers - 1) / 2) * each, low, 0) for i in range(drawers)]
        front.append(panel(each - gap, drawer - gap).copies(*middles))
        bars.append(handles(middles, 0.16).at(0, drawer / 2, 0.026))
    piece.part("Doors", join(*front).at(0, 0, depth / 2 - 0.03), door, stuff)
    piece.part("Handles", join(*bars).at(0, 0, depth / 2 - 0.03), knob, "metal")
    if mirror:
        pane = looking_glass(rectangle(across - 0.15, tall - 0.13, 0.01, 1))
        piece.part("Mirror", pane.at(across / 2, low + 0.065, depth / 2 + 0.006), "ice", "glass", source="Mat_plain")
    return piece


def tv_stand(key, number, name, size, body="oak", door="cream", slats=False, **more):
    """A low cupboard for a television: on feet with framed doors, or on runners with doors of slats."""
    wide, deep, high = size
    width, depth, height = wide * 0.5 - 0.06, deep * 0.5 - 0.08, high * LAYER
    piece = Piece(key, number, name, size, "table", [8, WOOD], **more)
    third, tall = width / 3, height - 0.21
    runner = rod(0.1, 0.12, depth - 0.04, skip="-y +y")
    base = runner.copies((0.3 - width / 2, 0, 0), (width / 2 - 0.3, 0, 0)) if slats else feet(width, depth, 0.13, 0.045)
    back = planking(width - 0.1, tall, 3 * (wide - 2)).turn(y=180).at(0, 0, 0.01 + SET_BACK - depth / 2)
    side = planking(depth - 0.1, tall, 1).turn(y=90).at(width / 2 - 0.01 - SET_BACK, 0, 0)
    niche = [rod(0.05, tall, depth - 0.08, skip="-y +y -z").at(third / 2, 0, 0.03).mirrored(), sheet(third, tall, 0, 0, 0.07 - depth / 2)]
    walls = join(back, side.mirrored(), posts(width - 0.02, depth - 0.02, tall), *niche).at(0, 0.15, 0)
    piece.part("Body", [base, box(width, 0.05, depth, 0.018, skip="-y").at(0, 0.11, 0), walls,
                        box(width, 0.07, depth + 0.04, 0.025, skip="-y").at(0, height - 0.07, 0)], body)
    across, tall = third - 0.07, tall - 0.04
    face = panel(across, tall)
    if slats:
        face = join(box(across, tall, 0.035, 0.01, skip="-z +z").at(0, 0, 0.0175), planking(across, tall, 7).at(0, 0, 0.035))
    piece.part("Doors", face.copies(*((x * third, 0.17, depth / 2 - 0.035) for x in (-1, 1))), door)
    knobs = grips([(x * (third / 2 + 0.07), 0.17 + tall / 2, 0.035) for x in (-1, 1)], radius=0.03)
    piece.part("Knobs", knobs.at(0, 0, depth / 2 - 0.035), "gold", "metal")
    return piece.part("Player", box(third - 0.12, 0.07, depth * 0.7, 0.016).at(0, 0.16, 0), "coal", "plastic")


def cubes():
    piece = Piece("Shelf_a", 1100, "Cube shelf", (3, 1, 4), "floor", [8, WOOD], level=2)
    piece.part("Case", case(1.42, 1.16, 0.4, 3, 2), "white")
    basket = join(box(0.36, 0.36, 0.34, 0.04, puff=0.2, skip="-y -z"), rod(0.16, 0.05, 0.04, skip="-z").at(0, 0.22, 0.18))
    piece.part("Baskets", basket.copies((-0.455, 0.09, 0.01), (0.455, 0.09, 0.01)), "sky", "fabric")
    piece.part("Other baskets", basket.copies((0, 0.62, 0.01)), "coral", "fabric")
    return piece.part("Ornaments", [turned([(0.08, 0), (0.115, 0.13), (0.05, 0.22), (0.08, 0.3), (0, 0.26)], 10, 0).at(-0.455, 0.625, 0),
                                    ball(0.13, 10, 6).at(0.455, 0.625, 0)], "sun", "stone")


def toy_chest():
    piece = Piece("Chest_d", 1097, "Treasure chest", (2, 1, 2), "floor", [8, WOOD, 15], level=3)
    vault = lambda half, high, long, round: board([(-half, 0), (half, 0), *((x, y * high / half + 0.02) for x, y in circle(half, 9, 0, 0, 8, 172))],
                                                  long, round).turn(y=90)
    piece.part("Chest", [box(0.84, 0.3, 0.38, 0.025).at(0, 0.01, 0), vault(0.19, 0.17, 0.86, 0.02).at(0, 0.315, 0)], "tan")
    band = lambda x: [rod(0.07, 0.305, 0.4).at(x, 0.008, 0), vault(0.203, 0.185, 0.07, 0).at(x, 0.315, 0)]
    return piece.part("Bands", band(-0.28) + band(0.28) + [box(0.12, 0.13, 0.035, 0.014).at(0, 0.25, 0.2)], "gold", "metal")


def crate():
    piece = Piece("Crate_a", 1101, "Wooden crate", (1, 1, 1), "small", [8, WOOD])
    side = lambda z: [rod(0.42, 0.075, 0.025).at(0, y, z) for y in (0.015, 0.105, 0.195)]
    ends = rod(0.025, 0.075, 0.37, skip="-z +z")
    piece.part("Planks", side(0.185) + side(-0.185) + [ends.copies(*((x, y, 0) for x in (-0.2, 0.2) for y in (0.015, 0.105, 0.195))), rod(0.4, 0.02, 0.36, skip="-x +x -y -z +z").at(0, 0.01, 0)], "birch")
    return piece.part("Posts", rod(0.04, 0.262, 0.04, skip="-y").copies(*((x, 0, z) for x in (-0.175, 0.175) for z in (-0.155, 0.155))), "tan")


def lockers():
    piece = Piece("Locker_a", 1102, "Lockers", (3, 1, 6), "floor", [8, METAL], level=3)
    piece.part("Body", carcass(1.42, 0.4, 0.08, 1.7, 6, 0.05) + [box(1.46, 0.06, 0.44, 0.02, skip="-y").at(0, 1.69, 0)], "denim", "metal")
    boards, middles = fronts(1.33, 1.53, 3, 1, 0.03, 0.04)
    piece.part("Doors", boards.at(0, 0.14, 0.17), "sky", "metal")
    slots = [rod(0.2, 0.02, 0.01, skip="-x +x -y -z").at(x, 1.4 + k * 0.05, 0.214) for x, _, _ in middles for k in range(3)]
    return piece.part("Handles", [handles([(x + 0.14, y, z) for x, y, z in middles], 0.12, True).at(0, 0.14, 0.17)] + slots, "ink", "metal").sticker(sheet(0.36, 0.36, 0, 0.35, 0.214))


PIECES = [
    bookcase("Library_a", 1093, "Bookcase", (2, 1, 6), "oak", crown="arch"),
    bookcase("Library_b", 1094, "Low bookcase", (3, 1, 4), "cream", 2, 3, ("sky", "rose", "lemon"), 5, "books"),
    bookcase("Library_c", 1095, "Grand bookcase", (4, 1, 7), "walnut", 2, 4, ("red", "forest", "honey"), 9, "arch", level=2),
    bookcase("Library_d", 1096, "Slim bookcase", (1, 1, 6), "birch", 1, 5, ("lilac", "teal", "cream"), 3, "roof"),
    toy_chest(),
    chest("Chest_a", 1098, "Chest of drawers", (3, 1, 3), "oak", "oak", 1, 3),
    chest("Chest_b", 1099, "Colorful drawers", (2, 1, 4), "white", "mint", 1, 4, "white", "plump", "plastic", level=2),
    cubes(), crate(), lockers(),
    chest("Chest_c", 1103, "Dresser", (4, 1, 3), "cream", "cream", 2, 3, level=4),
    wardrobe("Wardrobe_a", 1104, "Wardrobe", (3, 1, 7), "oak", "oak", top="crest").sticker(sheet(0.46, 0.46, -0.32, 1.2, 0.219)),
    wardrobe("Wardrobe_b", 1105, "Country wardrobe", (3, 1, 7), "cream", "sage", 2, 2, "arch", level=2).sticker(sheet(0.46, 0.46, -0.32, 1.1, 0.219)),
    wardrobe("Wardrobe_c", 1106, "Studio wardrobe", (3, 1, 6), "coal", "white", 3, knob="coral", frame=0, grip=0.6).sticker(sheet(0.36, 0.36, 0, 1.25, 0.219)),
    wardrobe("Wardrobe_d", 1107, "Mirror wardrobe", (3, 1, 7), "birch", "white", 2, 0, mirror=True, level=3),
    tv_stand("Tvset_a", 1108, "Television stand", (4, 1, 2), "oak", "cream"),
    tv_stand("Tvset_b", 1109, "Long media stand", (5, 1, 2), "walnut", "white", slats=True),
]
