"""Kitchen and bathroom."""

import math

import numpy as np

from fittings import feet, fronts, gleam, handles, knobs, plinth
from piece import LAYER, Piece
from shapes import (Shape, ball, bar, board, box, curve, cushion, cylinder, post, rectangle, ring, rod, sheet, turned,
                    wrapped)

HIGH = 3 * LAYER


def counter(key, number, name, wide=2, front="cream", top="wood", columns=2, kind="doors", stands="table", high=3,
            **more):
    """A kitchen cupboard with a worktop."""
    width, depth = wide * 0.5 - 0.01, 0.43
    piece = Piece(key, number, name, (wide, 1, high), stands, [28], **more)
    piece.part("Worktop", box(width, 0.055, depth + 0.03, 0.016).at(0, HIGH - 0.055, 0), top, "stone")
    piece.part("Body", [box(width - 0.015, HIGH - 0.11, depth - 0.03, 0.012, skip="+y").at(0, 0.07, -0.01), plinth(width, depth, 0.08, 0.05)], front)
    boards, middles = fronts(width - 0.03, HIGH - 0.15, columns, 1 if kind == "doors" else 3, 0.022,
                             heights=None if kind == "doors" else [1.3, 1.3, 1])
    piece.part("Doors", boards.at(0, 0.085, depth / 2 - 0.03), front)
    lift = HIGH / 2 - 0.18 if kind == "doors" else 0.03
    return piece.part("Handles", handles([(x, y + lift, z) for x, y, z in middles], 0.12).at(0, 0.085, depth / 2 - 0.03), "gold", "metal")


def sink():
    piece = counter("Kitchen_b", 1111, "Kitchen sink", 2, "mint", "white", stands="floor", high=4)
    piece.part("Basin", [box(0.52, 0.012, 0.3, 0.005, skip="-y").at(0.08, HIGH - 0.002, 0.03)], "silver", "metal")
    piece.part("Bowl", rod(0.44, 0.004, 0.22, skip="-y").at(0.08, HIGH + 0.01, 0.03), "grey", "metal")
    return piece.part("Tap", [bar(curve([(0, 0, 0), (0, 0.2, 0.01), (0, 0.24, 0.07), (0, 0.18, 0.13)], 2), 0.02, 6).at(0.08, HIGH, -0.16),
                              ball(0.026, 6, 4).copies((-0.04, HIGH, -0.16), (0.2, HIGH, -0.16))], "silver", "metal")


def oven(key, number, name, body="white", **more):
    piece = Piece(key, number, name, (2, 1, 3), "table", [28], **more)
    piece.part("Body", [box(0.93, HIGH - 0.09, 0.42, 0.022).at(0, 0.06, -0.01), plinth(0.93, 0.42, 0.07), box(0.95, 0.045, 0.45, 0.014).at(0, HIGH - 0.047, 0)], body, "metal")
    piece.part("Door", [box(0.8, 0.5, 0.03, 0.014, skip="-z").at(0, 0.11, 0.21), handles([(0, 0.57, 0.225)], 0.62)], "coal", "metal")
    piece.part("Window", box(0.56, 0.28, 0.012, 0.005, skip="-z").at(0, 0.19, 0.23), "apricot", "light")
    piece.part("Knobs", cylinder(0.034, 0.035, 8, 0.01).turn(x=90).copies(*((x * 0.17, 0.74, 0.2) for x in (-2, -1, 1, 2))), "red", "plastic")
    rings = ring(0.075, 0.022, 10, 3, 0.012)
    piece.part("Hob", [rings.copies(*((x, HIGH - 0.004, z) for x in (-0.22, 0.22) for z in (-0.1, 0.1)))], "ink", "metal")
    return piece.switch("Window")


def fridge(key, number, name, paint="sky", wide=2, style="round", **more):
    width = wide * 0.5 - 0.08
    piece = Piece(key, number, name, (wide, 1, 6), "floor", [28], **more)
    soft = style == "round"
    piece.part("Body", [box(width, 1.66, 0.36, 0.07 if soft else 0.025, soft=soft).at(0, 0.07, -0.04), feet(width, 0.36, 0.1, 0.04)], paint, "metal")
    piece.part("Doors", [box(width - 0.02, 1.04, 0.09, 0.045, soft=True).at(0, 0.09, 0.165),
                         box(width - 0.02, 0.54, 0.09, 0.045, soft=True).at(0, 1.16, 0.165)], paint, "metal")
    piece.part("Handles", handles([(-width / 2 + 0.1, 0.85, 0.21), (-width / 2 + 0.1, 1.36, 0.21)], 0.24, True), "silver", "metal")
    return piece.sticker(sheet(0.44, 0.44, 0.05, 0.42, 0.213))


def island(key, number, name, body="cream", top="oak", **more):
    piece = Piece(key, number, name, (4, 2, 3), "table", [28], **more)
    piece.part("Worktop", box(1.96, 0.07, 0.96, 0.022).at(0, HIGH - 0.07, 0), top)
    piece.part("Body", [box(1.78, HIGH - 0.13, 0.6, 0.02, skip="+y").at(0, 0.07, -0.12), plinth(1.78, 0.6, 0.08).at(0, 0, -0.12)], body)
    boards, middles = fronts(1.72, HIGH - 0.18, 3, 1)
    piece.part("Doors", boards.at(0, 0.09, 0.17), body)
    piece.part("Handles", handles([(x, y + 0.26, z) for x, y, z in middles], 0.13).at(0, 0.09, 0.17), "gold", "metal")
    return piece.part("Rail", [bar([(-0.84, 0.72, 0.4), (0.84, 0.72, 0.4)], 0.016, 5), rod(0.03, 0.03, 0.2).copies((-0.8, 0.705, 0.3), (0.8, 0.705, 0.3))], "gold", "metal")


def breakfast_bar():
    """A counter behind, room for knees in front."""
    piece = Piece("KitchenIsle_b", 1115, "Breakfast bar", (4, 2, 3), "table", [28])
    piece.part("Worktop", box(1.96, 0.07, 0.96, 0.022).at(0, HIGH - 0.07, 0), "wood")
    piece.part("Body", [box(1.84, HIGH - 0.06, 0.3, 0.02, skip="+y").at(0, 0, -0.3), post(0.86, 0.38, HIGH - 0.06, 0.035).mirrored()], "mint")
    piece.part("Doors", box(0.4, HIGH - 0.24, 0.03, 0.011).copies(*((x * 0.45, 0.1, -0.15) for x in (-1.5, -0.5, 0.5, 1.5))), "foam")
    piece.part("Handles", bar([(-0.86, 0.2, 0.38), (0.86, 0.2, 0.38)], 0.02, 6), "gold", "metal")
    return piece.part("Rail", rod(1.84, 0.02, 0.02).at(0, 0.06, -0.14), "gold", "metal")


def small(key, number, name, high=1, tags=(28,), **more):
    return Piece(key, number, name, (1, 1, high), "small", list(tags), **more)


def kettle():
    piece = small("Kettle_a", 1120, "Kettle")
    belly = [(0.1, 0), (0.128, 0.012), (0.142, 0.045), (0.136, 0.09), (0.108, 0.134), (0.07, 0.158)]
    spout = bar([(-0.1, 0.06, 0), (-0.155, 0.075, 0), (-0.19, 0.12, 0), (-0.215, 0.175, 0)], 0.036, 6, 0.018)
    piece.part("Kettle", [turned(belly, 16), turned([(0.075, 0.15), (0.072, 0.166), (0, 0.184)], 10, 0.004), spout], "coral", "metal")
    return piece.part("Handle", [bar(curve([(-0.09, 0.14, 0), (-0.07, 0.252, 0), (0.07, 0.252, 0), (0.09, 0.14, 0)], 2), 0.015, 5),
                                 ball(0.021, 6, 4).at(0, 0.178, 0)], "cream", "wood")


def toaster():
    piece = small("Toaster_a", 1121, "Toaster")
    piece.part("Toaster", board(rectangle(0.33, 0.19, 0.07, 3), 0.21, 0.025).at(0, 0.02, 0), "mint", "metal")
    crust = [(-0.085, 0), (0.085, 0), (0.085, 0.105), (0.105, 0.135), (0.08, 0.168), (0, 0.172), (-0.08, 0.168), (-0.105, 0.135), (-0.085, 0.105)]
    piece.part("Toast", board(crust, 0.034, 0.01).copies((0, 0.11, 0.047), (0, 0.11, -0.047)), "tan", "wood")
    slots = rod(0.25, 0.004, 0.052, skip="-y").copies((0, 0.209, 0.047), (0, 0.209, -0.047))
    return piece.part("Lever", [slots, rod(0.22, 0.03, 0.17, skip="-y"), rod(0.006, 0.1, 0.018, skip="+x").at(-0.166, 0.07, 0),
                                box(0.035, 0.026, 0.065, 0.01, skip="+x").at(-0.18, 0.135, 0)], "ink", "plastic")


def microwave():
    piece = small("Microwave_a", 1122, "Microwave", tags=(28,), level=2)
    piece.size = (1, 1, 1)
    piece.part("Body", [box(0.46, 0.26, 0.34, 0.025).at(0, 0.015, -0.02), feet(0.46, 0.34, 0.02, 0.02, 0.05)], "white", "metal")
    piece.part("Window", box(0.29, 0.19, 0.014, 0.006, skip="-z").at(-0.06, 0.05, 0.155), "coal", "light")
    return piece.part("Buttons", cylinder(0.028, 0.02, 8, 0.006).turn(x=90).copies((0.155, 0.2, 0.145), (0.155, 0.13, 0.145), (0.155, 0.06, 0.145)), "coral", "plastic").switch("Window", on=False)


def fruit():
    piece = small("Fruit_a", 1123, "Fruit bowl")
    piece.part("Bowl", turned([(0.07, 0), (0.1, 0.02), (0.2, 0.1), (0.19, 0.11), (0.1, 0.05), (0, 0.045)], 14, 0.006), "cream", "stone")
    piece.part("Apples", ball(0.062, 8, 5).copies((-0.07, 0.06, 0.05), (0.03, 0.07, 0.08), (0.0, 0.13, 0.0)), "red", "green")
    piece.part("Pears", ball(0.058, 7, 5, 0.13).copies((0.08, 0.06, -0.02), (-0.05, 0.06, -0.07)), "lime", "green")
    return piece.part("Banana", bar(curve([(-0.13, 0.15, -0.03), (-0.05, 0.11, -0.1), (0.06, 0.12, -0.1), (0.12, 0.17, -0.05)], 2), 0.027, 6), "lemon", "green")


def cake():
    piece = small("Cake_a", 1124, "Birthday cake", tags=(28, 13), level=2)
    piece.part("Plate", turned([(0.08, 0), (0.05, 0.02), (0.2, 0.035), (0.2, 0.045), (0, 0.045)], 14, 0.006), "white", "stone")
    piece.part("Sponge", cylinder(0.16, 0.12, 16, 0.02).at(0, 0.04, 0), "apricot", "wood")
    drips = ball(0.028, 5, 3, 0.07).at(0, 0.095, 0.15).around(7)
    piece.part("Icing", [cylinder(0.165, 0.035, 16, 0.014).at(0, 0.145, 0), drips], "rose", "wood")
    return piece.part("Candles", [post(0.07 * x, 0.07 * z, 0.07, 0.011, 0.18, sides=5) for x, z in ((1, 0), (-0.5, 0.87), (-0.5, -0.87))] +
                      [ball(0.014, 5, 4, 0.035).at(0.07 * x, 0.242, 0.07 * z) for x, z in ((1, 0), (-0.5, 0.87), (-0.5, -0.87))], "sun", "glow")


def coffee():
    piece = small("Coffee_a", 1125, "Coffee machine", 2, level=2)
    piece.part("Machine", [box(0.32, 0.38, 0.14, 0.03).at(0, 0.02, -0.09), box(0.32, 0.12, 0.32, 0.035, soft=True).at(0, 0.28, 0), box(0.32, 0.04, 0.32, 0.015).at(0, 0, 0)], "red", "metal")
    piece.part("Spout", [cylinder(0.04, 0.05, 10, 0.01, bottom=True).at(0, 0.235, 0.05), handles([(0, 0.34, 0.155)], 0.16)], "silver", "metal")
    return piece.part("Cup", [turned([(0.035, 0), (0.05, 0.08), (0.042, 0.08), (0.035, 0.03), (0, 0.03)], 10, 0.005).at(0, 0.04, 0.06), ring(0.022, 0.012, 8, 4).turn(x=90).at(0.055, 0.08, 0.06)], "cream", "stone")


def hood():
    piece = Piece("Hood_a", 1119, "Cooker hood", (2, 1, 3), "wall", [28], level=2)
    shade = board([(-0.46, 0), (0.46, 0), (0.46, 0.07), (0.16, 0.34), (-0.16, 0.34), (-0.46, 0.07)], 0.36, 0.014).at(0, 0.01, 0.18)
    return piece.part("Hood", shade, "silver", "metal").part("Pipe", box(0.28, 0.52, 0.24, 0.02, skip="-y").at(0, 0.34, 0.12), "silver", "metal")


# --- Bathroom ---


def bath():
    piece = Piece("Bath_a", 1126, "Bathtub", (4, 2, 2), "floor", [28], level=2)
    hull = board(rectangle(1.78, 0.78, 0.36, 3), 0.42, 0.05).at(0, -0.39, 0).turn(x=-90).at(0, 0.3, 0)
    piece.part("Tub", [hull], "white", "stone")
    edge = rectangle(1.72, 0.72, 0.33, 3)
    way = [(x, 0.51, -(y - 0.36)) for x, y in edge]
    piece.part("Rim", bar(way + way[:1], 0.045, 4), "white", "stone")
    water = board(rectangle(1.7, 0.7, 0.32, 3), 0.02, 0.004).at(0, -0.35, 0).turn(x=-90).at(0, 0.515, 0)
    piece.part("Water", water, "ice", "glass", source="Mat_plain")
    foam = [ball(r, 7, 4, lower=False, height=r * 0.5).at(x, 0.515, z) for x, z, r in
            ((-0.5, 0.05, 0.15), (-0.3, -0.12, 0.12), (-0.35, 0.14, 0.09), (-0.62, -0.1, 0.1))]
    piece.part("Foam", foam, "paper", "fabric")
    feet_ = ball(0.065, 6, 3, 0.12).copies(*((x * 0.62, 0, z * 0.24) for x in (-1, 1) for z in (-1, 1)))
    return piece.part("Taps", [feet_, bar(curve([(0.8, 0.47, 0), (0.8, 0.58, 0), (0.74, 0.59, 0), (0.67, 0.55, 0)], 2), 0.018, 6)], "gold", "metal")


def toilet():
    piece = Piece("Toilet_a", 1127, "Toilet", (1, 1, 3), "seat", [28])
    piece.part("Bowl", [turned([(0.11, 0), (0.1, 0.12), (0.17, 0.38), (0.14, 0.4)], 14).size(1, 1, 1.1).at(0, 0, 0.05),
                        box(0.4, 0.34, 0.13, 0.035, soft=True).at(0, 0.42, -0.17), box(0.2, 0.42, 0.14, 0.03).at(0, 0, -0.14)], "white", "stone")
    piece.part("Seat", [cylinder(0.185, 0.045, 16, 0.018, bottom=True).size(1, 1, 1.08).at(0, 0.4, 0.045)], "sky", "plastic")
    return piece.part("Button", cylinder(0.035, 0.015, 10, 0.006).at(0, 0.758, -0.17), "silver", "metal")


def basin():
    piece = Piece("Basin_a", 1128, "Washbasin", (2, 1, 3), "floor", [28])
    piece.part("Cabinet", [box(0.8, 0.56, 0.36, 0.025).at(0, 0.1, -0.02), feet(0.8, 0.36, 0.12, 0.035)], "teal")
    boards, middles = fronts(0.76, 0.5, 2, 1)
    piece.part("Doors", boards.at(0, 0.13, 0.155), "teal")
    piece.part("Knobs", knobs([(x * 0.25, y + 0.1, z) for x, y, z in middles]).at(0, 0.13, 0.155), "gold", "metal")
    piece.part("Basin", [box(0.88, 0.06, 0.43, 0.02).at(0, 0.66, 0), ring(0.2, 0.05, 16, 5, 0.06).size(1.3, 1, 0.75).at(0, 0.7, 0.03)], "white", "stone")
    piece.part("Water", cylinder(0.19, 0.03, 16, 0.004).size(1.3, 1, 0.75).at(0, 0.7, 0.03), "ice", "glass", source="Mat_plain")
    return piece.part("Tap", bar(curve([(0, 0.7, -0.17), (0, 0.85, -0.17), (0, 0.86, -0.1), (0, 0.82, -0.05)], 2), 0.018, 6), "gold", "metal")


def washer():
    piece = Piece("Washer_a", 1129, "Washing machine", (1, 1, 3), "table", [28], level=2)
    piece.part("Body", [box(0.45, 0.89, 0.42, 0.03).at(0, 0.01, -0.01)], "white", "metal")
    piece.part("Door", ring(0.135, 0.045, 16, 6, 0.05).turn(x=90).at(0, 0.42, 0.185), "silver", "metal")
    piece.part("Window", cylinder(0.13, 0.03, 16, 0.012).turn(x=90).at(0, 0.42, 0.19), "sky", "light")
    return piece.part("Buttons", [cylinder(0.03, 0.025, 8, 0.008).turn(x=90).at(0.13, 0.78, 0.195), box(0.17, 0.06, 0.02, 0.008).at(-0.08, 0.75, 0.2)], "coral", "plastic").switch("Window", on=False)


def shower():
    piece = Piece("Shower_a", 1130, "Shower", (2, 2, 7), "floor", [28], level=4)
    piece.part("Tray", box(0.94, 0.09, 0.94, 0.03), "white", "stone")
    piece.part("Frame", [rod(0.035, 1.94, 0.035).copies((-0.45, 0.08, 0.45), (0.45, 0.08, -0.45), (-0.45, 0.08, -0.45), (0.45, 0.08, 0.45)),
                         rod(0.035, 0.035, 0.9).copies((-0.45, 1.99, 0), (0.45, 1.99, 0)), rod(0.9, 0.035, 0.035).copies((0, 1.99, -0.45), (0, 1.99, 0.45)),
                         bar(curve([(0, 0.9, -0.43), (0, 1.85, -0.43), (0, 1.92, -0.3), (0, 1.86, -0.15)], 2), 0.018, 6),
                         turned([(0.12, 0), (0.1, 0.03), (0.02, 0.07)], 12).at(0, 1.8, -0.14), rod(0.16, 0.08, 0.05).at(0, 0.95, -0.42)], "silver", "metal")
    streaks = gleam(rectangle(0.87, 1.9, 0)).at(0, 0.09, 0.46)
    return piece.part("Glass", [rod(0.015, 1.9, 0.87).at(-0.45, 0.09, 0), rod(0.87, 1.9, 0.015).at(0, 0.09, 0.45), streaks, streaks.turn(y=-90)], "ice", "glass")


def basket():
    piece = Piece("Basket_a", 1131, "Laundry basket", (1, 1, 2), "floor", [28, 8])
    wicker = turned([(0.15 + 0.012 * k / 2, 0.045 * k) for k in range(9)], 22)
    turn = np.arctan2(wicker.points[:, 0], wicker.points[:, 2])
    strands = (-1.0) ** (np.round(turn / math.pi * 11 - 0.5) + np.round(wicker.points[:, 1] / 0.045))
    wicker.points[:, [0, 2]] *= (1 + 0.022 * strands)[:, None]
    wicker = Shape(wicker.points, wicker.normals + np.outer(0.6 * strands, (0, 1, 0)), wicker.triangles)  # woven: every other strand catches the light
    handle = bar(curve([(0.19, 0.33, -0.07), (0.235, 0.37, -0.05), (0.235, 0.37, 0.05), (0.19, 0.33, 0.07)], 1), 0.014, 4)
    piece.part("Basket", [wicker, ring(0.203, 0.034, 18, 5).at(0, 0.345, 0), handle.mirrored()], "oak", "wood")
    towel = wrapped(box(0.17, 0.27, 0.03, 0.012).at(0, 0.14, 0), lambda y: 0.175 + 0.12 * y, -38)
    over = rod(0.165, 0.024, 0.1, skip="-y").at(0, 0.386, 0.18).turn(y=-38)
    rolls = [bar([(x, y, z - 0.1), (x, y, z + 0.1)], 0.058, 8).turn(y=turn) for x, y, z, turn in ((0.07, 0.4, -0.01, 15), (-0.06, 0.405, 0, 15), (0.01, 0.49, 0, 24))]
    return piece.part("Laundry", [towel, over, ball(0.175, 12, 4, 0.07, lower=False).at(0, 0.32, 0), *rolls], "sky", "fabric")


def towels():
    piece = Piece("Towels_a", 1132, "Towel rail", (2, 1, 2), "wall", [28, 23])
    piece.part("Rail", [bar([(-0.4, 0.5, 0.1), (0.4, 0.5, 0.1)], 0.018, 6), rod(0.04, 0.04, 0.1).copies((-0.36, 0.48, 0.05), (0.36, 0.48, 0.05))], "gold", "metal")
    towel = lambda x, w, h: box(w, h, 0.06, 0.028, soft=True).at(x, 0.53 - h, 0.1)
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
