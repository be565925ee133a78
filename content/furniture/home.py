"""Kitchen and bathroom."""

import math

import numpy as np

from fittings import button, feet, gleam, handles, plinth
from piece import LAYER, Piece
from shapes import Shape, ball, bar, board, box, curve, cylinder, grown, join, post, rectangle, ring, rod, sheet, turned
from storage import lid, panel, stepped

HIGH = 3 * LAYER


def panels(width, height, columns=1, rows=(1,), gap=0.012):
    """Doors or drawers with sunken middles that fill a rectangle, from the bottom up. Gives them and their middles."""
    boards, middles, y = [], [], 0
    for part in rows:
        w, h = width / columns, height * part / sum(rows)
        for column in range(columns):
            x = (column + 0.5) * w - width / 2
            boards.append(panel(w - gap, h - gap, 0.055, 0.025).at(x, y + gap / 2, 0))
            middles.append((x, y + h / 2, 0.025))
        y += h
    return join(*boards), middles


def clad(width, height, depth, columns=1):
    """A cupboard's body, open above and in front, with panels on its sides and its back."""
    side = panels(depth, height)[0].turn(y=90).at(width / 2 - 0.025, 0, 0)
    return join(box(width - 0.05, height, depth - 0.025, 0, skip="+y -y").at(0, 0, 0.0125), side.mirrored(),
                panels(width, height, columns)[0].turn(y=180).at(0, 0, 0.025 - depth / 2))


def counter(key, number, name, wide=2, front="cream", top="wood", columns=2, kind="doors", stands="table", high=3,
            worktop=None, **more):
    """A kitchen cupboard with a worktop."""
    width, depth = wide * 0.5 - 0.01, 0.43
    piece = Piece(key, number, name, (wide, 1, high), stands, [28], **more)
    piece.part("Worktop", worktop or box(width, 0.065, depth + 0.04, 0.022, skip="-y").at(0, HIGH - 0.065, 0), top, "stone")
    piece.part("Body", [clad(width - 0.015, HIGH - 0.135, depth - 0.03, columns).at(0, 0.07, -0.01), plinth(width, depth, 0.08, 0.05)], front)
    boards, middles = panels(width - 0.03, HIGH - 0.16, columns, (1,) if kind == "doors" else (1.3, 1.3, 1), 0.02)
    piece.part("Doors", boards.at(0, 0.085, depth / 2 - 0.025), front)
    lift = HIGH / 2 - 0.16 if kind == "doors" else 0.012
    return piece.part("Handles", handles([(x, y + lift, z) for x, y, z in middles], 0.14).at(0, 0.085, depth / 2 - 0.025), "gold", "metal")


def sink():
    """The basin is sunk into the worktop."""
    lying = lambda *steps, closed=True: stepped(*steps, closed=closed).turn(x=-90).at(0, HIGH, 0)
    worktop = lying((0.99, 0.47, -0.065), (0.99, 0.47, -0.02), (0.95, 0.43, 0), (0.58, 0.25, 0), closed=False)
    piece = counter("Kitchen_b", 1111, "Kitchen sink", 2, "mint", "white", stands="floor", high=4, worktop=worktop)
    piece.part("Basin", lying((0.68, 0.31, 0), (0.66, 0.29, 0.03), (0.58, 0.21, 0.03), (0.57, 0.2, -0.03), closed=False), "silver", "metal")
    piece.part("Bowl", lying((0.57, 0.2, -0.03), (0.5, 0.16, -0.13)), "grey", "metal")
    return piece.part("Tap", [bar(curve([(0, 0, 0), (0, 0.2, 0.01), (0, 0.24, 0.07), (0, 0.18, 0.13)], 2), 0.025, 5).at(0, HIGH, -0.19),
                              ball(0.032, 6, 3).copies((-0.14, HIGH, -0.19), (0.14, HIGH, -0.19))], "silver", "metal")


def oven(key, number, name, body="white", **more):
    piece = Piece(key, number, name, (2, 1, 3), "table", [28], **more)
    piece.part("Body", [clad(0.95, HIGH - 0.12, 0.42).at(0, 0.06, -0.01), plinth(0.93, 0.42, 0.07), box(0.97, 0.06, 0.47, 0.022, skip="-y").at(0, HIGH - 0.062, 0)], body, "metal")
    piece.part("Door", [box(0.82, 0.52, 0.05, 0.02, skip="-z").at(0, 0.1, 0.2), box(0.66, 0.045, 0.04, 0.016, skip="-z -x +x").at(0, 0.54, 0.23)], "coal", "metal")
    piece.part("Window", rod(0.56, 0.28, 0.03, skip="-z").at(0, 0.19, 0.225), "apricot", "light")
    piece.part("Knobs", cylinder(0.046, 0.045, 10, 0, 0.038).turn(x=90).copies(*((x * 0.19, 0.73, 0.19) for x in (-2, -1, 1, 2))), "red", "plastic")
    plate = turned([(0.1, 0), (0.085, 0.012), (0, 0.005)], 12, 0)
    piece.part("Hob", [plate.copies(*((x, HIGH - 0.003, z) for x in (-0.22, 0.22) for z in (-0.105, 0.105)))], "ink", "metal")
    return piece.switch("Window")


def fridge(key, number, name, paint="sky", wide=2, style="round", **more):
    width = wide * 0.5 - 0.08
    piece = Piece(key, number, name, (wide, 1, 6), "floor", [28], **more)
    soft = style == "round"
    # Behind, a grid gives off the warmth.
    grid = [stepped((width - 0.12, 0.9, 0), (width - 0.14, 0.88, 0.02)).turn(y=180).at(0, 0.95, -0.22), *(
        rod(width - 0.2, 0.045, 0.02, skip="+z -y -x +x").at(0, y, -0.248) for y in (0.6, 0.74, 0.88, 1.02, 1.16, 1.3))]
    piece.part("Body", [box(width, 1.66, 0.36, 0.07 if soft else 0.025, soft=soft).at(0, 0.07, -0.04), feet(width, 0.36, 0.1, 0.05), *grid], paint, "metal")
    door = lambda w, high, x, y: box(w - 0.02, high, 0.12, 0.045, soft=True, puff=0.12 * soft, skip="-z").at(x, y, 0.15)
    if soft:
        piece.part("Doors", [door(width, 1.04, 0, 0.09), door(width, 0.54, 0, 1.16)], paint, "metal")
        piece.part("Handles", handles([(-width / 2 + 0.1, 0.85, 0.205), (-width / 2 + 0.1, 1.36, 0.205)], 0.26, True), "silver", "metal")
        return piece.sticker(sheet(0.44, 0.44, 0.05, 0.42, 0.213))
    # Two wide doors with a place for ice cubes stand on a drawer.
    piece.part("Doors", [door(width, 0.42, 0, 0.09), door(width / 2, 1.17, -width / 4, 0.54), door(width / 2, 1.17, width / 4, 0.54)], paint, "metal")
    ice = stepped((0.34, 0.42, 0), (0.32, 0.4, 0.02), (0.25, 0.33, 0.02), (0.22, 0.3, 0.003)).at(-width / 4 - 0.03, 1.2, 0.208)
    piece.part("Handles", [handles([(-0.06, 1.12, 0.205), (0.06, 1.12, 0.205)], 0.6, True), handles([(0, 0.43, 0.205)], 0.7), ice], "coal", "metal")
    return piece.sticker(sheet(0.44, 0.44, width / 4 + 0.03, 0.95, 0.213))


def island(key, number, name, body="cream", top="oak", **more):
    piece = Piece(key, number, name, (4, 2, 3), "table", [28], **more)
    piece.part("Worktop", lid(1.96, 0.08, 0.96, 0.03).at(0, HIGH - 0.08, 0), top)
    legs = turned([(0.035, 0), (0.05, 0.25), (0.035, 0.32), (0.052, HIGH - 0.07)], 6).at(0.86, 0, 0.38).mirrored()
    piece.part("Body", [clad(1.8, HIGH - 0.14, 0.6, 3).at(0, 0.07, -0.12), plinth(1.78, 0.6, 0.08).at(0, 0, -0.12), legs], body)
    boards, middles = panels(1.76, HIGH - 0.18, 3, gap=0.02)
    piece.part("Doors", boards.at(0, 0.09, 0.18), body)
    piece.part("Handles", handles([(x, y + 0.25, z) for x, y, z in middles], 0.16).at(0, 0.09, 0.18), "gold", "metal")
    return piece.part("Rail", bar([(-0.86, 0.7, 0.38), (0.86, 0.7, 0.38)], 0.022, 5), "gold", "metal")


def breakfast_bar():
    """A counter behind, room for knees in front."""
    piece = Piece("KitchenIsle_b", 1115, "Breakfast bar", (4, 2, 3), "table", [28])
    piece.part("Worktop", lid(1.96, 0.08, 0.96, 0.03).at(0, HIGH - 0.08, 0), "wood")
    piece.part("Body", [clad(1.84, HIGH - 0.07, 0.32, 4).at(0, 0, -0.3), post(0.86, 0.38, HIGH - 0.07, 0.045, sides=8).mirrored()], "mint")
    piece.part("Doors", panels(1.8, HIGH - 0.2, 4, gap=0.03)[0].at(0, 0.1, -0.14), "foam")
    piece.part("Handles", bar([(-0.86, 0.2, 0.38), (0.86, 0.2, 0.38)], 0.026, 6), "gold", "metal")
    return piece.part("Rail", rod(1.78, 0.03, 0.03).at(0, 0.05, -0.13), "gold", "metal")


def small(key, number, name, high=1, tags=(28,), **more):
    return Piece(key, number, name, (1, 1, high), "small", list(tags), **more)


def kettle():
    piece = small("Kettle_a", 1120, "Kettle")
    belly = [(0.163 * math.cos(math.radians(a)), 0.075 + 0.1 * math.sin(math.radians(a))) for a in (-48, -22, 0, 22, 55)]
    belly += [(0.08, 0.165), (0.073, 0.185), (0, 0.2)]
    spout = grown(curve([(-0.1, 0.075, 0), (-0.18, 0.09, 0), (-0.205, 0.15, 0), (-0.235, 0.19, 0)], 2), 0.042, 6, 0.022)
    piece.part("Kettle", [turned(belly, 20, 0), spout], "coral", "metal")
    return piece.part("Handle", [grown(curve([(-0.105, 0.15, 0), (-0.095, 0.25, 0), (0, 0.29, 0), (0.095, 0.25, 0), (0.105, 0.15, 0)], 2), 0.019, 4, tip=False),
                                 ball(0.027, 7, 4).at(0, 0.192, 0)], "cream", "wood")


def toaster():
    piece = small("Toaster_a", 1121, "Toaster")
    piece.part("Toaster", board(rectangle(0.33, 0.165, 0.065, 3), 0.21, 0.025).at(0, 0.02, 0), "mint", "metal")
    crust = [(-0.08, 0), (0.08, 0), (0.08, 0.115), (0.1, 0.135), (0.095, 0.16), (0.07, 0.178), (-0.07, 0.178), (-0.095, 0.16), (-0.1, 0.135), (-0.08, 0.115)]
    piece.part("Toast", board(crust, 0.034, 0.01).copies((0, 0.11, 0.047), (0, 0.11, -0.047)), "tan", "wood")
    slots = rod(0.25, 0.004, 0.052, skip="-y").copies((0, 0.184, 0.047), (0, 0.184, -0.047))
    return piece.part("Lever", [slots, rod(0.22, 0.03, 0.17, skip="-y"), rod(0.006, 0.08, 0.018, skip="+x").at(-0.166, 0.06, 0),
                                rod(0.035, 0.026, 0.065, skip="+x").at(-0.18, 0.115, 0)], "ink", "plastic")


def microwave():
    piece = small("Microwave_a", 1122, "Microwave", level=2)
    vents = rod(0.2, 0.014, 0.012, skip="+z -y -x +x").copies(*((0.04, y, -0.194) for y in (0.1, 0.14, 0.18)))
    door = stepped((0.32, 0.21, -0.03), (0.32, 0.21, 0.005), (0.3, 0.19, 0.02), (0.27, 0.16, 0.02), (0.25, 0.14, 0.008), closed=False).at(-0.06, 0.145, 0.15)
    piece.part("Body", [box(0.46, 0.26, 0.34, 0.04, soft=True).at(0, 0.015, -0.02), rod(0.4, 0.03, 0.04, skip="+y").copies((0, 0, 0.08), (0, 0, -0.12)), vents, door], "white", "metal")
    piece.part("Window", rod(0.26, 0.15, 0.012, skip="-z").at(-0.06, 0.07, 0.156), "walnut", "light")
    return piece.part("Buttons", cylinder(0.03, 0.03, 10, 0, 0.025).turn(x=90).copies((0.155, 0.215, 0.145), (0.155, 0.14, 0.145), (0.155, 0.065, 0.145)), "coral", "plastic").switch("Window", on=False)


def fruit():
    piece = small("Fruit_a", 1123, "Fruit bowl")
    piece.part("Bowl", turned([(0.09, 0), (0.1, 0.025), (0.18, 0.07), (0.225, 0.13), (0.205, 0.13), (0, 0.07)], 14, 0), "cream", "stone")
    apple = ball(0.072, 8, 5)
    apple.points[apple.points[:, 1] > 0.14, 1] -= 0.03  # where its stalk was
    piece.part("Apples", apple.copies((-0.04, 0.09, 0.03), (0.09, 0.08, 0.05), (0, 0.18, -0.03)), "red", "green")
    pear = ball(0.068, 8, 5, 0.17)
    pear.points[pear.points[:, 1] > 0.09] *= (0.62, 1, 0.62)
    piece.part("Pears", pear.copies((-0.1, 0.08, -0.07), (0.09, 0.07, -0.1)), "lime", "green")
    banana = bar(curve([(-0.19, 0.15, -0.03), (-0.16, 0.135, 0.07), (-0.08, 0.13, 0.14), (0.03, 0.16, 0.18)], 2), 0.033, 6, 0.022)
    return piece.part("Banana", banana, "lemon", "green")


def cake():
    piece = small("Cake_a", 1124, "Birthday cake", tags=(28, 13), level=2)
    piece.part("Plate", turned([(0.11, 0), (0.22, 0.032), (0.22, 0.046), (0, 0.04)], 14, 0), "white", "stone")
    piece.part("Sponge", turned([(0.17, 0.04), (0.17, 0.15)], 16), "apricot", "wood")
    # The icing runs down in drops.
    icing = turned([(0.172, 0.105), (0.184, 0.135), (0.178, 0.18), (0.145, 0.2), (0, 0.2)], 24)
    low = icing.points[:, 1] < 0.11
    icing.points[low, 1] += 0.03 * np.sin(np.arctan2(icing.points[low, 0], icing.points[low, 2]) * 6)
    cream = turned([(0.038, 0), (0.027, 0.026), (0, 0.045)], 6).at(0, 0.194, 0.13).around(7)
    piece.part("Icing", [icing, cream], "rose", "wood")
    return piece.part("Candles", [cylinder(0.014, 0.07, 5, 0).at(0.06 * x, 0.195, 0.06 * z) for x, z in ((1, 0), (-0.5, 0.87), (-0.5, -0.87))] +
                      [ball(0.018, 5, 3, 0.045).at(0.06 * x, 0.26, 0.06 * z) for x, z in ((1, 0), (-0.5, 0.87), (-0.5, -0.87))], "sun", "glow")


def coffee():
    piece = small("Coffee_a", 1125, "Coffee machine", 2, level=2)
    tank = stepped((0.24, 0.26, -0.06), (0.24, 0.26, 0.01), (0.2, 0.22, 0.03), (0.15, 0.17, 0.03), (0.13, 0.15, 0.018)).turn(y=180).at(0, 0.19, -0.15)
    tray = stepped((0.36, 0.34, 0), (0.36, 0.34, 0.035), (0.32, 0.3, 0.055), (0.26, 0.24, 0.055), (0.24, 0.22, 0.04)).turn(x=-90).at(0, 0, 0.01)
    piece.part("Machine", [box(0.3, 0.3, 0.15, 0.05, skip="-y +y").at(0, 0.04, -0.08), box(0.36, 0.15, 0.34, 0.055, soft=True).at(0, 0.28, 0.005), tray, tank], "red", "metal")
    piece.part("Spout", [turned([(0.05, 0.235), (0.05, 0.29)], 10).at(0, 0, 0.05), handles([(0, 0.355, 0.165)], 0.16),
                         stepped((0.28, 0.24, 0), (0.26, 0.22, 0.02), (0.23, 0.19, 0.02), (0.22, 0.18, 0.008)).turn(x=-90).at(0, 0.428, 0)], "silver", "metal")
    return piece.part("Cup", [turned([(0.04, 0), (0.058, 0.09), (0.048, 0.09), (0.04, 0.05), (0, 0.05)], 10, 0).at(0, 0.04, 0.06), ring(0.026, 0.016, 8, 3).turn(x=90).at(0.075, 0.088, 0.06)], "cream", "stone")


def hood():
    """A bell with a rail, from which a ladle, a pan and a turner hang."""
    piece = Piece("Hood_a", 1119, "Cooker hood", (2, 1, 3), "wall", [28], level=2)
    bell = stepped((0.88, 0.76, 0.2), (0.94, 0.82, 0.2), (0.96, 0.84, 0.22), (0.96, 0.84, 0.31), (0.94, 0.82, 0.33), (0.88, 0.76, 0.33), (0.82, 0.7, 0.37),
                   (0.68, 0.62, 0.43), (0.52, 0.54, 0.52), (0.42, 0.48, 0.63)).turn(x=-90)
    # The wall cuts it in two: what would be behind lies flat on the wall.
    piece.part("Hood", Shape(np.maximum(bell.points, (-1, 0, 0)), bell.normals, bell.triangles), "silver", "metal")
    hang = lambda x, low: bar([(x, 0.25, 0.435), (x, low, 0.435)], 0.015, 4)
    tools = [hang(-0.27, 0.1), ball(0.05, 8, 4, 0.07).at(-0.27, 0.04, 0.435), hang(0, 0.17), cylinder(0.085, 0.03, 14, 0, bottom=True).turn(x=90).at(0, 0.09, 0.42),
             hang(0.27, 0.12), rod(0.1, 0.12, 0.02).at(0.27, 0.01, 0.435)]
    rings = box(0.36, 0.05, 0.25, 0.018, skip="-z").copies((0, 0.62, 0.125), (0, 0.83, 0.125))
    return piece.part("Pipe", [box(0.3, 0.26, 0.22, 0.03, skip="-y").at(0, 0.62, 0.11), rings, bar([(-0.4, 0.265, 0.43), (0.4, 0.265, 0.43)], 0.018, 6), *tools], "gold", "metal")


# --- Bathroom ---


def bath():
    """A round tub, pulled long, that rises towards the head end."""
    piece = Piece("Bath_a", 1126, "Bathtub", (4, 2, 2), "floor", [28], level=2)

    def long(shape, rise=0.2):
        x, y, z = shape.points.T
        return Shape(np.stack([x + 0.5 * np.sign(x), y * (1 + rise * np.maximum(-x, 0)), z], 1), shape.normals, shape.triangles)

    piece.part("Tub", long(turned([(0.28, 0.09), (0.35, 0.15), (0.395, 0.3), (0.42, 0.47)], 16)), "white", "stone")
    piece.part("Rim", long(turned([(0.462, 0.455), (0.448, 0.487), (0.412, 0.508), (0.375, 0.4)], 16, 0)), "white", "stone")
    piece.part("Water", long(turned([(0.38, 0.43), (0, 0.43)], 16), 0), "ice", "glass", source="Mat_plain")
    foam = [ball(r, 7, 4, lower=False, height=r * 0.7).at(x, 0.42, z) for x, z, r in
            ((-0.5, 0.05, 0.17), (-0.28, -0.14, 0.14), (-0.3, 0.16, 0.11), (-0.66, -0.14, 0.12))]
    piece.part("Foam", foam, "paper", "fabric")
    feet_ = post(0, 0, 0.17, 0.1, end=0.045).copies(*((x * 0.6, 0, z * 0.25) for x in (-1, 1) for z in (-1, 1)))
    return piece.part("Taps", [feet_, bar(curve([(0.9, 0.44, 0), (0.9, 0.56, 0), (0.82, 0.585, 0), (0.74, 0.53, 0)], 2), 0.024, 5),
                               ball(0.035, 6, 3).copies((0.86, 0.5, -0.13), (0.86, 0.5, 0.13))], "gold", "metal")


def toilet():
    piece = Piece("Toilet_a", 1127, "Toilet", (1, 1, 3), "seat", [28])
    piece.part("Bowl", [turned([(0.14, 0), (0.13, 0.05), (0.1, 0.16), (0.15, 0.29), (0.185, 0.39)], 14).size(1, 1, 1.1).at(0, 0, 0.04),
                        box(0.2, 0.42, 0.2, 0.04, skip="-y +y").at(0, 0, -0.12), box(0.4, 0.36, 0.13, 0.04, skip="+y").at(0, 0.37, -0.17),
                        box(0.45, 0.05, 0.155, 0.02).at(0, 0.705, -0.172)], "white", "stone")
    piece.part("Seat", [cylinder(0.2, 0.065, 16, 0.02).size(1, 1, 1.04).at(0, 0.38, 0.035)], "sky", "plastic")
    return piece.part("Button", cylinder(0.04, 0.02, 10, 0).at(0, 0.75, -0.172), "silver", "metal")


def basin():
    piece = Piece("Basin_a", 1128, "Washbasin", (2, 1, 3), "floor", [28])
    piece.part("Cabinet", [clad(0.84, 0.56, 0.37).at(0, 0.11, -0.02), rod(0.84, 0.02, 0.37).at(0, 0.1, -0.02), feet(0.84, 0.36, 0.12, 0.045)], "teal")
    boards, middles = panels(0.8, 0.52, 2)
    piece.part("Doors", boards.at(0, 0.13, 0.165), "teal")
    piece.part("Knobs", ball(0.03, 6, 3).copies(*((x * 0.2, y + 0.07, z + 0.018) for x, y, z in middles)).at(0, 0.13, 0.165), "gold", "metal")
    piece.part("Basin", [box(0.94, 0.06, 0.47, 0.025).at(0, 0.66, 0), ring(0.2, 0.06, 16, 4, 0.1).size(1.3, 1, 0.75).at(0, 0.68, 0.03)], "white", "stone")
    piece.part("Water", turned([(0.19, 0.025), (0, 0.025)], 16).size(1.3, 1, 0.75).at(0, 0.71, 0.03), "ice", "glass", source="Mat_plain")
    return piece.part("Tap", bar(curve([(0, 0.7, -0.18), (0, 0.86, -0.18), (0, 0.875, -0.1), (0, 0.82, -0.05)], 2), 0.024, 5), "gold", "metal")


def washer():
    piece = Piece("Washer_a", 1129, "Washing machine", (1, 1, 3), "table", [28], level=2)
    piece.part("Body", [clad(0.47, 0.75, 0.42).at(0, 0.05, -0.01), rod(0.4, 0.06, 0.34, skip="-y +y").at(0, 0, -0.01), stepped((0.46, 0.64, -0.01), (0.44, 0.62, 0.02)).at(0, 0.37, 0.19),
                        box(0.48, 0.05, 0.46, 0.02, skip="-y").at(0, HIGH - 0.05, 0), box(0.48, 0.15, 0.43, 0.02, skip="-y +y").at(0, 0.7, 0)], "white", "metal")
    piece.part("Door", ring(0.155, 0.058, 16, 4, 0.064).turn(x=90).at(0, 0.38, 0.185), "silver", "metal")
    piece.part("Window", button(0.14, 0.04, 12).at(0, 0.38, 0.205), "sky", "light")
    return piece.part("Buttons", [cylinder(0.044, 0.035, 12, 0, 0.038).turn(x=90).at(0.14, 0.775, 0.21), rod(0.19, 0.07, 0.03, skip="-z").at(-0.1, 0.74, 0.22)], "coral", "plastic").switch("Window", on=False)


def shower():
    piece = Piece("Shower_a", 1130, "Shower", (2, 2, 7), "floor", [28], level=4)
    piece.part("Tray", stepped((0.98, 0.98, 0), (0.98, 0.98, 0.08), (0.95, 0.95, 0.1), (0.82, 0.82, 0.1), (0.74, 0.74, 0.05)).turn(x=-90), "white", "stone")
    piece.part("Frame", [rod(0.045, 1.96, 0.045).copies((-0.45, 0.08, 0.45), (0.45, 0.08, -0.45), (-0.45, 0.08, -0.45), (0.45, 0.08, 0.45)),
                         rod(0.035, 0.035, 0.9).copies((-0.45, 1.99, 0), (0.45, 1.99, 0)), rod(0.9, 0.035, 0.035).copies((0, 1.99, -0.45), (0, 1.99, 0.45)),
                         bar(curve([(0, 0.9, -0.43), (0, 1.85, -0.43), (0, 1.92, -0.3), (0, 1.86, -0.15)], 2), 0.019, 4),
                         turned([(0, 0), (0.16, 0), (0.13, 0.03), (0.01, 0.07)], 12, 0).at(0, 1.79, -0.12), rod(0.16, 0.08, 0.05).at(0, 0.95, -0.42)], "silver", "metal")
    streaks = gleam(rectangle(0.87, 1.9, 0)).at(0, 0.09, 0.46)
    return piece.part("Glass", [rod(0.015, 1.9, 0.87).at(-0.45, 0.09, 0), rod(0.87, 1.9, 0.015).at(0, 0.09, 0.45), streaks, streaks.turn(y=-90)], "ice", "glass")


def basket():
    piece = Piece("Basket_a", 1131, "Laundry basket", (1, 1, 2), "floor", [28, 8])
    wicker = turned([(0.15 + 0.008 * k, 0.06 * k) for k in range(7)], 22)
    turn = np.arctan2(wicker.points[:, 0], wicker.points[:, 2])
    strands = (-1.0) ** (np.round(turn / math.pi * 11 - 0.5) + np.round(wicker.points[:, 1] / 0.06))
    wicker.points[:, [0, 2]] *= (1 + 0.022 * strands)[:, None]
    wicker = Shape(wicker.points, wicker.normals + np.outer(0.6 * strands, (0, 1, 0)), wicker.triangles)  # woven: every other strand catches the light
    handle = bar(curve([(0.19, 0.33, -0.07), (0.235, 0.37, -0.05), (0.235, 0.37, 0.05), (0.19, 0.33, 0.07)], 1), 0.014, 4)
    piece.part("Basket", [wicker, ring(0.203, 0.036, 18, 4).at(0, 0.345, 0), handle.mirrored()], "oak", "wood")
    # One towel hangs over the rim.
    towel = bar([(0, 0.13, 0.215), (0, 0.34, 0.243), (0, 0.39, 0.225), (0, 0.4, 0.18), (0, 0.36, 0.13)], 0.09, 6, flat=0.2)
    rolls = [bar([(x, y, z - 0.1), (x, y, z + 0.1)], 0.058, 8).turn(y=turn) for x, y, z, turn in ((0.07, 0.4, -0.01, 15), (-0.06, 0.405, 0, 15), (0.01, 0.49, 0, 24))]
    return piece.part("Laundry", [towel.turn(y=-38), ball(0.195, 12, 4, 0.05, lower=False).at(0, 0.355, 0), *rolls], "sky", "fabric")


def towels():
    piece = Piece("Towels_a", 1132, "Towel rail", (2, 1, 2), "wall", [28, 23])
    piece.part("Rail", [bar([(-0.4, 0.5, 0.1), (0.4, 0.5, 0.1)], 0.018, 6), rod(0.04, 0.04, 0.1).copies((-0.36, 0.48, 0.05), (0.36, 0.48, 0.05))], "gold", "metal")
    towel = lambda x, w, h: join(box(w, h, 0.07, 0.032, soft=True).at(x, 0.53 - h, 0.1),
                                 *(rod(w - 0.05, high, 0.06, skip="-z").at(x, 0.53 - h + y, 0.117) for y, high in ((0.055, 0.05), (0.125, 0.02))))
    return piece.part("Towel", towel(-0.14, 0.34, 0.48), "coral", "fabric").part("Small towel", towel(0.2, 0.24, 0.34), "cream", "fabric")


PIECES = [
    counter("Kitchen_a", 1110, "Kitchen cupboard", 2, "mint", "white"),
    sink(),
    counter("Kitchen_c", 1112, "Kitchen drawers", 2, "mint", "white", 1, "drawers"),
    counter("Kitchen_d", 1113, "Small cupboard", 1, "mint", "white", 1),
    island("KitchenIsle_a", 1114, "Kitchen island", "white", "oak", level=3),
    breakfast_bar(),
    oven("Oven_a", 1116, "Oven", "white"),
    fridge("Fridge_a", 1117, "Fridge", "sky"),
    fridge("Fridge_b", 1118, "Big steel fridge", "silver", 3, "square", level=4),
    hood(), kettle(), toaster(), microwave(), fruit(), cake(), coffee(),
    bath(), toilet(), basin(), washer(), shower(), basket(), towels(),
]
