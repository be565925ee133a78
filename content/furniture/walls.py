"""What hangs on walls or stands in them: windows, pictures, mirrors, doors, clocks."""

import math

from fittings import books, looking_glass
from piece import DOOR_TYPE, PICTURE, Piece, WINDOW_TYPE
from shapes import (Shape, arch, ball, bar, blob, board, box, circle, curve, cylinder, heart, join, rectangle, rod, star,
                    turned)

# --- Windows ---


def flat(outline, z, up=0.0):
    """A flat shape on a pane, whose outline must have no deep dents. The more it faces up, the lighter it is."""
    return Shape([(x, y, z) for x, y in outline], [(0, up, 1)] * len(outline), [(0, i, i + 1) for i in range(1, len(outline) - 1)])


def sea(radius, middle):
    """What a porthole shows: waves, darker than the sky since they face down, and a lighter cloud."""
    water = circle(radius, 12, 0, 0, 190, 350)
    crest = [(0.93 * radius * (1 - i / 12), 0.009 * math.sin(i * math.pi / 2) - 0.17 * radius) for i in range(25)]
    cloud = blob([(-0.05, 0, 0.035), (0, 0.01, 0.05), (0.055, 0, 0.035)], 12)
    return join(flat([(0, -radius * 0.98)] + water[7:] + crest + water[:7], 0.061, -0.8),
                flat([(x + radius * 0.35, y + radius * 0.45) for x, y in cloud], 0.061, 3)).at(0, middle, 0)


def boat(x, y):
    return join(*(flat([(x + a, y + b) for a, b in outline], 0.064, 0.5) for outline in
                  ([(-0.05, 0), (0.05, 0), (0.075, 0.035), (-0.075, 0.035)], [(0.006, 0.045), (0.06, 0.045), (0.006, 0.15)], [(-0.05, 0.045), (-0.006, 0.045), (-0.006, 0.12)])))


def window(key, number, name, size, frame="white", sky="ice", shape="square", bars=(1, 1), curtain=None, sill=True,
           shutters=None, **more):
    """`size` is cells wide, layers high. Behind the glass lies a little landscape."""
    wide, high = size
    piece = Piece(key, number, name, (wide, 1, high), "wall", [20], kind=WINDOW_TYPE, **more)
    width, height = wide * 0.5 - (0.12 if not shutters else 0.56), high * 0.3 - 0.1
    low = 0.06
    outline = {"square": lambda w, h: rectangle(w, h, 0.03, 1), "arch": lambda w, h: arch(w, h, 9),
               "round": lambda w, h: circle(w / 2, 22, 0, h / 2)}[shape]
    rim = 0.065
    pane = [(x, y + low + rim) for x, y in outline(width - 2 * rim, height - 2 * rim)]
    back = board([(x, y + low) for x, y in outline(width, height)], 0.05, 0.014).at(0, 0, 0.025)
    # The frame is the bars and the rim in front of the sky.
    edge = [(x, y, 0.05) for x, y in [(x, y + low + rim / 2) for x, y in outline(width - rim, height - rim)]]
    parts = [back, bar(edge + edge[:1], rim * 0.52, 4)]
    middle = low + height / 2
    if bars[0]:
        for i in range(bars[0]):
            x = (i + 1) * width / (bars[0] + 1) - width / 2
            reach = height - rim if shape == "square" else height * (1 - 0.35 * abs(2 * x / width)) - rim
            parts.append(rod(0.035, reach, 0.03, skip="-z").at(x, low + rim / 2, 0.062))
    for i in range(bars[1]):
        parts.append(rod(width - rim, 0.035, 0.03, skip="-z").at(0, low + (i + 1) * height / (bars[1] + 1) - 0.017, 0.062))
    if sill and shape != "round":
        parts.append(box(width + 0.07, 0.05, 0.15, 0.014).at(0, low - 0.03, 0.075))
    view = [board(pane, 0.012, 0.002, back=False).at(0, 0, 0.052)]
    if shape == "round":  # a porthole, with bolts and a boat on the sea
        view.append(sea(width / 2 - rim, middle))
        parts += [ball(0.036, 8, 2, 0.026, lower=False).turn(x=90).at(x, y, 0.074) for x, y in circle(width / 2 - rim / 2, 8, 0, middle, 22.5, 382.5)]
        parts.append(boat(-0.06, middle - 0.2 * width / 2))
    piece.part("Frame", parts, frame)
    piece.part("Sky", view, sky, "glass", source="Mat_plain")
    inner = width - 2 * rim
    if shape != "round":
        hill = [(-inner / 2, 0)] + [(inner / 2, 0)] + [(inner / 2 * k, height * (0.2 + 0.07 * math.sin(k * 3.4 + 0.6))) for k in (1, 0.6, 0.2, -0.2, -0.6, -1)]
        piece.part("Hills", board([(x, y + low + rim) for x, y in hill], 0.008, 0.002, back=False).at(0, 0, 0.06), "lime", "green")
    if curtain:
        fold = lambda x, w: join(*(turned([(0.034, 0), (0.026, height - 0.02)], 5).at(x + (k - (w - 1) / 2) * 0.05, low + 0.02, 0.085) for k in range(w)))
        count = 3 if width < 1.2 else 4
        piece.part("Curtains", [fold(-width / 2 + 0.04, count), fold(width / 2 - 0.04, count),
                                box(width + 0.1, 0.1, 0.13, 0.03).at(0, low + height - 0.07, 0.08)], curtain, "fabric")
    if shutters:
        leaf = box(0.22, height, 0.035, 0.012)
        slats = [rod(0.15, 0.03, 0.012, skip="-z").at(0, 0.06 + k * (height - 0.12) / 6, 0.023) for k in range(7)]
        piece.part("Shutters", join(leaf, *slats).copies((-width / 2 - 0.12, low, 0.03), (width / 2 + 0.12, low, 0.03)), shutters)
    return piece


# --- Pictures ---


def frame(key, number, name, size, paint="gold", picture=1000, shape="square", width=None, **more):
    """Its picture is a pattern that players choose."""
    wide, high = size
    piece = Piece(key, number, name, (wide, 1, high), "wall", [21], **more)
    w, h = width or wide * 0.5 - 0.1, high * 0.3 - 0.08
    if shape == "round":
        w = h = min(w, h)
    outline = {"square": lambda w, h: rectangle(w, h, 0.02, 1), "round": lambda w, h: circle(w / 2, 20, 0, h / 2),
               "arch": lambda w, h: arch(w, h, 8)}[shape]
    rim = 0.06
    edge = [(x, y + rim / 2 + 0.04, 0.045) for x, y in outline(w - rim, h - rim)]
    piece.part("Frame", [board([(x, y + 0.04) for x, y in outline(w, h)], 0.045, 0.012).at(0, 0, 0.022), bar(edge + edge[:1], rim * 0.5, 4)], paint)
    canvas = board([(x, y + rim + 0.04) for x, y in outline(w - 2 * rim, h - 2 * rim)], 0.01, 0.002, back=False).at(0, 0, 0.052)
    return piece.part("Picture", canvas, "white", "fabric", surface=PICTURE, texture=picture, source="Mat_plain")


def mirror(key, number, name, size, paint="gold", shape="round", rays=0, **more):
    wide, high = size
    piece = Piece(key, number, name, (wide, 1, high), "wall", [21], **more)
    w, h = wide * 0.5 - 0.1, high * 0.3 - 0.08
    if shape == "round":
        w = h = min(w, h) * (0.62 if rays else 1)
    lift = (high * 0.3 - h) / 2
    outline = {"square": lambda w, h: rectangle(w, h, 0.08, 2), "round": lambda w, h: circle(w / 2, 22, 0, h / 2),
               "arch": lambda w, h: arch(w, h, 9), "oval": lambda w, h: [(x * w / h, y) for x, y in circle(h / 2, 22, 0, h / 2)]}[shape]
    rim = 0.055
    parts = [board([(x, y + lift) for x, y in outline(w, h)], 0.06, 0.02).at(0, 0, 0.03)]
    if rays:
        ray = board([(-0.035, 0), (0.035, 0), (0, w * 0.3)], 0.025, 0.006)
        for i in range(rays):
            angle = 360 * i / rays
            parts.append(ray.size(1, 1 if i % 2 else 0.65, 1).at(0, w / 2 - 0.01).turn(z=angle).at(0, high * 0.15, 0.045))
    piece.part("Frame", parts, paint, "metal")
    pane = [(x, y + lift + rim) for x, y in outline(w - 2 * rim, h - 2 * rim)]
    return piece.part("Mirror", looking_glass(pane).at(0, 0, 0.064), "ice", "glass", source="Mat_plain")


# --- Doors ---


def door(key, number, name, paint="teal", frame_paint="white", style="panels", wide=2, knob="gold", **more):
    """Swings open when it is tapped."""
    piece = Piece(key, number, name, (wide, 1, 7), "door", [22], kind=DOOR_TYPE, **more)
    width, height = wide * 0.5 - 0.06, 2.04
    top = arch if style == "arch" else lambda w, h, *_: rectangle(w, h, 0.012, 1)
    piece.part("Frame", [box(0.08, height - (width / 2 if style == "arch" else 0), 0.1, 0.018).copies((-width / 2 + 0.04, 0, 0.05), (width / 2 - 0.04, 0, 0.05)),
                         box(width, 0.09, 0.12, 0.018).at(0, height - 0.09, 0.06) if style != "arch" else
                         bar([(x, y, 0.05) for x, y in circle(width / 2 - 0.04, 10, 0, height - width / 2, 0, 180)], 0.05, 5)], frame_paint)
    inner = width - 0.16
    leaf_outline = top(inner, height - 0.09, 8)
    piece.part("Passage", board(top(width - 0.1, height - 0.04, 8), 0.012, 0.002, back=False).at(0, 0, 0.028), "coal", "fabric")
    hinge = (-inner / 2, 0, 0.05)
    leaf = [board(leaf_outline, 0.05, 0.012).at(0, 0.01, 0.06)]
    piece.part("Door", leaf, paint, pivot=hinge)
    z = 0.09
    boxes = {
        "panels": [(inner - 0.24, 0.62, 0.2), (inner - 0.24, 0.72, 1.02)],
        "arch": [(0.04, 1.5, 0.1)],
        "glass": [(inner - 0.24, 0.5, 0.2)],
        "barn": [(inner - 0.1, 0.1, 0.15), (inner - 0.1, 0.1, 1.75)],
        "heart": [(inner - 0.24, 0.55, 0.25)],
    }[style]
    trims = [box(w, h, 0.03, 0.012, skip="-z").at(0, y, z) for w, h, y in boxes]
    if style == "arch":
        trims = [box(inner - 0.06, 0.07, 0.03, 0.012, skip="-z").at(0, y, z) for y in (0.35, 1.25)] + [
            rod(0.014, 1.6, 0.012, skip="-z").at(x, 0.06, z - 0.002) for x in (-inner / 6, inner / 6)]
    if style == "barn":
        trims.append(box(0.1, math.hypot(inner - 0.2, 1.5), 0.03, 0.012, skip="-z").turn(z=math.degrees(math.atan2(inner - 0.2, 1.5))).at(inner / 2 - 0.1, 0.25, z))
    trim_paint = {"panels": paint, "glass": paint, "heart": paint}.get(style, "cream")
    piece.part("Trim", trims, trim_paint if trim_paint != paint else _paler(paint), pivot=hinge)
    if style == "glass":
        piece.part("Window", box(inner - 0.24, 0.95, 0.02, 0.006, skip="-z").at(0, 0.86, z), "ice", "glass", source="Mat_plain", pivot=hinge)
    if style == "heart":
        piece.part("Heart", board([(x, y) for x, y in heart(0.36)], 0.02, 0.006, back=False).at(0, 1.2, z), "coral", pivot=hinge)
    piece.part("Knob", ball(0.04, 8, 5).at(inner / 2 - 0.08, 0.92, 0.12), knob, "metal", pivot=hinge)
    return piece.opens(72, *(part.name for part in piece.parts if part.pivot))


def _paler(paint):
    from palette import COLOURS, colour
    number = colour(paint)
    return number + 1 if number < 185 and COLOURS[number + 1][1] == COLOURS[number][1] else number


# --- Other things for walls ---


def hung(key, number, name, size, tags=(23,), **more):
    return Piece(key, number, name, (size[0], 1, size[1]), "wall", list(tags), **more)


def wall_clock():
    piece = hung("Wall_clock_a", 1245, "Wall clock", (1, 2), level=3)
    piece.part("Case", cylinder(0.22, 0.06, 20, 0.02, bottom=True).turn(x=90).at(0, 0.28, 0), "coral", "plastic")
    piece.part("Face", cylinder(0.18, 0.012, 20, 0.004).turn(x=90).at(0, 0.28, 0.058), "paper", "plastic")
    ticks = [rod(0.014, 0.03, 0.006, skip="-z").at(0, 0.13, 0).turn(z=30 * i).at(0, 0.28, 0.07) for i in range(12)]
    return piece.part("Hands", ticks + [rod(0.022, 0.09, 0.008).turn(z=52).at(0, 0.28, 0.075), rod(0.016, 0.13, 0.008).turn(z=-62).at(0, 0.28, 0.078), ball(0.018, 6, 4).at(0, 0.262, 0.075)], "ink", "metal")


def cuckoo():
    piece = hung("Wall_clock_b", 1246, "Cuckoo clock", (1, 3), level=4)
    piece.part("House", [box(0.3, 0.3, 0.16, 0.014).at(0, 0.36, 0.08)], "walnut")
    piece.part("Roof", [board([(-0.24, 0.62), (0, 0.85), (0.24, 0.62), (0.2, 0.585), (0, 0.775), (-0.2, 0.585)], 0.2, 0.01).at(0, 0, 0.1), board([(-0.16, 0.65), (0.16, 0.65), (0, 0.79)], 0.16, 0.003).at(0, 0, 0.08)], "red")
    piece.part("Face", [cylinder(0.09, 0.015, 14, 0.005).turn(x=90).at(0, 0.48, 0.158), ball(0.04, 7, 5).at(0, 0.65, 0.17)], "cream")
    return piece.part("Weights", [rod(0.012, 0.26, 0.012).copies((-0.06, 0.12, 0.08), (0.06, 0.18, 0.08)), turned([(0.02, 0), (0.03, 0.03), (0.02, 0.1), (0, 0.12)], 7).copies((-0.06, 0.04, 0.08), (0.06, 0.1, 0.08)),
                                  rod(0.012, 0.06, 0.01).turn(z=30).at(0, 0.48, 0.175), rod(0.01, 0.075, 0.01).turn(z=-80).at(0, 0.48, 0.175)], "gold", "metal")


def wall_shelf():
    piece = hung("Wall_shelf_a", 1247, "Wall shelf", (3, 2), tags=(23, 8))
    piece.part("Shelf", [box(1.4, 0.05, 0.3, 0.014).at(0, 0.14, 0.15), *(board([(0, 0), (0.2, 0.13), (0, 0.13)], 0.04, 0.01).turn(y=-90).at(x, 0.012, 0.0) for x in (-0.5, 0.5))], "oak")
    rows = books(0.6, 0.34, 0.2, 11, 0.9, skip="-y")
    for name, row, paint in zip(("Books", "More books", "Other books"), rows, ("coral", "teal", "cream")):
        if row:
            piece.part(name, row.at(-0.36, 0.19, 0.13), paint, "fabric")
    return piece.part("Pot", [turned([(0.06, 0), (0.085, 0.11), (0.07, 0.11), (0, 0.09)], 10, 0.006).at(0.42, 0.19, 0.15)], "sun", "stone").part("Plant", ball(0.1, 8, 5, 0.15).at(0.42, 0.27, 0.15), "leaf", "green")


def bunting():
    piece = hung("Bunting_a", 1248, "Bunting", (4, 2))
    way = curve([(-0.95, 0.52, 0.03), (-0.5, 0.4, 0.03), (0, 0.36, 0.03), (0.5, 0.4, 0.03), (0.95, 0.52, 0.03)], 3)
    piece.part("Cord", bar(way, 0.012, 4), "cream", "fabric")
    flag = board([(-0.11, 0), (0, -0.24), (0.11, 0)], 0.016, 0.004)
    flags = [flag.at(-0.84 + i * 0.28, 0.36 + 0.145 * (abs(-0.84 + i * 0.28) / 0.95) ** 1.7, 0.035) for i in range(7)]
    return piece.part("Red flags", flags[0::3], "coral", "fabric").part("Yellow flags", flags[1::3], "sun", "fabric").part("Blue flags", flags[2::3], "sky", "fabric")


def tapestry():
    piece = hung("Tapestry_a", 1249, "Wall hanging", (2, 4), level=2)
    piece.part("Rod", [bar([(-0.42, 1.1, 0.05), (0.42, 1.1, 0.05)], 0.02, 6), ball(0.034, 6, 4).copies((-0.43, 1.075, 0.05), (0.43, 1.075, 0.05))], "oak")
    piece.part("Cloth", [board([(-0.36, 1.1), (-0.36, 0.34), (0, 0.18), (0.36, 0.34), (0.36, 1.1)], 0.03, 0.008).at(0, 0, 0.04)], "cream", "fabric")
    piece.part("Sun", board(circle(0.17, 16, 0, 0.72), 0.012, 0.003, back=False).at(0, 0, 0.058), "coral", "fabric")
    waves = [board([(-0.33, y), (0.33, y), (0.33, y + 0.05), (-0.33, y + 0.05)], 0.01, 0.002, back=False).at(0, 0, 0.058) for y in (0.36, 0.45)]
    return piece.part("Stripes", waves, "teal", "fabric").part("Tassels", [rod(0.03, 0.14, 0.02).at(x, 0.36 - (0.36 - abs(x)) * 0.44 - 0.16, 0.04) for x in (-0.34, -0.2, -0.07, 0.07, 0.2, 0.34)], "sun", "fabric")


def moon_and_stars():
    piece = hung("Wall_star_a", 1250, "Moon and stars", (2, 3), level=2)
    moon = circle(0.26, 14, -0.12, 0.46, 50, 310) + circle(0.2, 9, -0.02, 0.46, 290, 70)
    piece.part("Moon", board(moon, 0.05, 0.014).at(0, 0, 0.025), "lemon")
    return piece.part("Stars", [board([(x + a, y + b) for a, b in star(r, 5, 0.5)], 0.04, 0.01).at(0, 0, 0.02) for x, y, r in ((0.16, 0.62, 0.12), (0.3, 0.36, 0.09), (0.1, 0.2, 0.07))], "sky")


PIECES = [
    window("Window_a", 1206, "Kitchen window", (3, 4), "white", curtain="coral"),
    window("Window_b", 1207, "Small window", (2, 3), "white"),
    window("Window_c", 1208, "Wide window", (5, 4), "white", bars=(2, 0), level=2),
    window("Window_d", 1209, "Porthole", (2, 3), "gold", "sky", "round", bars=(0, 0), level=2),
    window("Window_e", 1210, "Tall window", (2, 6), "oak", bars=(1, 2), level=2),
    window("Window_g", 1211, "Arched window", (3, 5), "oak", shape="arch"),
    window("Window_h", 1213, "Living room window", (4, 4), "white", curtain="sage", bars=(1, 0)),
    window("Window_k", 1214, "Shutter window", (4, 4), "cream", shutters="teal"),
    window("Window_l", 1215, "Cottage window", (3, 4), "coral", bars=(2, 2), level=3),
    frame("Frame_a", 1216, "Small picture", (2, 3), "oak", 1001),
    frame("Frame_b", 1217, "Poster", (2, 4), "coal", 1002, level=2),
    frame("Frame_c", 1218, "Gold-framed picture", (3, 4), "gold", 1003),
    frame("Frame_d", 1219, "Round picture", (2, 3), "white", 1004, "round", level=3),
    frame("Frame_e", 1220, "Large picture", (4, 5), "walnut", 1005, level=3),
    mirror("Mirror_b", 1221, "Round mirror", (2, 3), "oak"),
    mirror("Mirror_c", 1222, "Arched mirror", (2, 4), "gold", "arch"),
    mirror("Mirror_d", 1223, "Sun mirror", (3, 5), "gold", "round", 16),
    mirror("Mirror_e", 1224, "Oval mirror", (2, 4), "rose", "oval", level=2),
    door("Door_a", 1225, "Front door", "teal"),
    door("Door_b", 1226, "Arched door", "oak", "cream", "arch", 3, level=3),
    door("Door_c", 1227, "Glass door", "white", "white", "glass", level=2),
    door("Door_d", 1228, "Barn door", "red", "cream", "barn", 3, level=4),
    door("Door_e", 1229, "Sweetheart door", "rose", "white", "heart", level=4),
    wall_clock(), cuckoo(), wall_shelf(), bunting(), tapestry(), moon_and_stars(),
]
