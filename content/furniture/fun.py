"""Toys, music, screens and sports."""

import math
import random

from fittings import feet
from piece import LAYER, Piece, SEAT
from shapes import (Shape, arch, ball, bar, blob, board, box, circle, curve, cushion, cylinder, join, post, rectangle,
                    ring, rod, sheet, star, turned)

TOY, MUSIC, SCREEN, SPORT, OTHER = 15, 16, 17, 18, 19


def small(key, number, name, tag, high=1, **more):
    return Piece(key, number, name, (1, 1, high), "small", [tag], **more)


def stood(key, number, name, tag, size, stands="floor", **more):
    return Piece(key, number, name, size, stands, [tag], **more)


# --- Toys ---


def teddy(key, number, name, paint, muzzle="cream", ears="round", big=False, **more):
    piece = stood(key, number, name, TOY, (2, 2, 4), **more) if big else small(key, number, name, TOY, 2, **more)
    k = 1.9 if big else 1
    body = [ball(0.12, 9, 6, 0.23).at(0, 0.01, 0), ball(0.11, 10, 7, 0.2).at(0, 0.22, 0.01), ball(0.05, 7, 4, 0.16).turn(x=78).at(-0.08, 0.05, 0.03),
            ball(0.05, 7, 4, 0.16).turn(x=78).at(0.08, 0.05, 0.03), ball(0.042, 6, 4, 0.15).turn(z=140).at(-0.09, 0.21, 0.03), ball(0.042, 6, 4, 0.15).turn(z=-140).at(0.09, 0.21, 0.03)]
    if ears == "round":
        body.append(ball(0.042, 7, 4).copies((-0.08, 0.375, 0), (0.08, 0.375, 0)))
    else:
        body.append(ball(0.034, 6, 4, 0.2).copies((-0.05, 0.36, 0), (0.05, 0.36, 0)))
    feet_ = ball(0.052, 7, 4).size(1, 1, 0.7).copies((-0.08, 0.0, 0.165), (0.08, 0.0, 0.165))
    piece.part("Fur", join(*body, feet_).size(k), paint, "fabric")
    piece.part("Muzzle", join(ball(0.05, 8, 4, 0.08).at(0, 0.255, 0.085), ball(0.075, 8, 4, 0.14).at(0, 0.05, 0.06)).size(k), muzzle, "fabric")
    return piece.part("Eyes", join(ball(0.015, 5, 3).copies((-0.042, 0.335, 0.1), (0.042, 0.335, 0.1)), ball(0.02, 6, 4).at(0, 0.295, 0.128)).size(k), "ink", "plastic")


def rocking_horse():
    piece = stood("Horse_a", 1252, "Rocking horse", TOY, (1, 2, 3), level=3)
    rocker = bar(curve([(0, 0.16, -0.45), (0, 0.05, -0.25), (0, 0.03, 0), (0, 0.05, 0.25), (0, 0.16, 0.45)], 2), 0.026, 5)
    piece.part("Rockers", [rocker.copies((-0.14, 0, 0), (0.14, 0, 0)), rod(0.3, 0.03, 0.05).copies((0, 0.05, -0.22), (0, 0.05, 0.22))], "coral")
    outline = [(-0.26, 0.32), (0.2, 0.32), (0.3, 0.5), (0.42, 0.5), (0.46, 0.58), (0.34, 0.76), (0.24, 0.8), (0.12, 0.58), (-0.26, 0.54), (-0.32, 0.44)]
    leg = bar([(0, 0.36, 0), (0, 0.08, 0)], 0.036, 6)
    piece.part("Horse", [board(outline, 0.2, 0.05).turn(y=-90), *(leg.turn(x=x * 12).at(s * 0.11, 0, x * -0.17) for x in (-1, 1) for s in (-1, 1))], "birch")
    piece.part("Mane", [board([(0.06, 0.62), (0.2, 0.85), (0.28, 0.84), (0.14, 0.6)], 0.06, 0.012).turn(y=-90), bar(curve([(0, 0.5, -0.3), (0, 0.48, -0.4), (0, 0.3, -0.43)], 2), 0.035, 5, 0.015)], "cream", "fabric")
    return piece.part("Saddle", cushion(0.24, 0.07, 0.24).at(0, 0.52, -0.08), "red", "fabric")


def blocks():
    piece = small("Toy_blocks_a", 1253, "Building bricks", TOY)
    place = lambda shape: shape.turn(y=-8).at(0.02, 0, -0.07)
    gate = [(-0.17, 0)] + [(x, y) for x, y in circle(0.075, 4, 0, 0, 180, 0)] + [(0.17, 0), (0.17, 0.1), (-0.17, 0.1)]
    piece.part("Red brick", place(board(gate, 0.12, 0.01).at(0, 0.11, 0)), "coral").part("Blue brick", place(box(0.11, 0.11, 0.12, 0.012).at(-0.115, 0, 0)), "sky")
    roof = place(board([(-0.11, 0), (0.11, 0), (0, 0.085)], 0.12, 0.01).at(0, 0.21, 0))
    log = cylinder(0.055, 0.13, 12, 0, bottom=True).turn(z=90).at(0.065, 0.055, 0).turn(y=28).at(-0.06, 0, 0.13)
    return piece.part("Yellow brick", [roof, log], "sun").part("Green brick", place(box(0.11, 0.11, 0.12, 0.012).at(0.115, 0, 0)), "leaf")


def train():
    piece = Piece("Train_a", 1254, "Toy train", (2, 1, 1), "small", [TOY], level=2)
    piece.part("Engine", [box(0.26, 0.07, 0.16, 0.015).at(-0.26, 0.04, 0), cylinder(0.06, 0.17, 10, 0.012, bottom=True).turn(z=90).at(-0.22, 0.16, 0), box(0.1, 0.16, 0.15, 0.015).at(-0.18, 0.1, 0),
                          turned([(0.022, 0), (0.034, 0.07), (0, 0.07)], 8).at(-0.34, 0.2, 0)], "red")
    piece.part("Wagon", box(0.24, 0.12, 0.16, 0.015).at(0.08, 0.05, 0), "sky")
    piece.part("Last wagon", box(0.2, 0.12, 0.16, 0.015).at(0.35, 0.05, 0), "sun")
    wheel = cylinder(0.042, 0.025, 8, 0, bottom=True).turn(x=90)
    wheels = wheel.copies(*((x, 0.04, 0.075) for x in (-0.34, -0.2, 0.0, 0.16, 0.29, 0.41)))
    piece.part("Wheels", [wheels, wheels.size(1, 1, -1), rod(0.72, 0.02, 0.03).at(0.05, 0.055, 0)], "ink")
    return piece.part("Load", ball(0.055, 6, 4).copies((0.03, 0.14, 0.01), (0.12, 0.14, -0.01), (0.34, 0.14, 0)), "leaf")


def doll_house():
    piece = stood("Doll_house_a", 1255, "Doll's house", TOY, (2, 1, 3), level=3)
    piece.part("Walls", [box(0.82, 0.52, 0.36, 0.014).at(0, 0.02, -0.01), board([(-0.41, 0.54), (0.41, 0.54), (0, 0.82)], 0.34, 0.005).at(0, 0, -0.01)], "cream")
    roof = [board([(-0.47, 0.5), (0, 0.83), (0.47, 0.5), (0.47, 0.55), (0, 0.885), (-0.47, 0.55)], 0.42, 0.01).at(0, 0, 0), box(0.09, 0.2, 0.09, 0.01).at(0.25, 0.66, -0.04)]
    piece.part("Roof", roof, "coral")
    pane = box(0.13, 0.13, 0.02, 0.006, skip="-z")
    piece.part("Windows", [pane.copies((-0.25, 0.12, 0.18), (0.25, 0.12, 0.18), (-0.25, 0.35, 0.18), (0, 0.35, 0.18), (0.25, 0.35, 0.18)), board(circle(0.055, 12, 0, 0.62), 0.02, 0.004, back=False).at(0, 0, 0.17)], "lemon", "light")
    piece.part("Door", [box(0.14, 0.24, 0.02, 0.006, skip="-z").at(0, 0.02, 0.18), box(0.9, 0.025, 0.44, 0.008)], "teal")
    return piece.switch("Windows", on=False)


def robot():
    piece = small("Robot_a", 1256, "Tin robot", TOY, 2, level=3)
    piece.part("Robot", [box(0.2, 0.18, 0.14, 0.02).at(0, 0.12, 0), box(0.18, 0.13, 0.13, 0.025).at(0, 0.32, 0), rod(0.05, 0.04, 0.05).at(0, 0.29, 0)], "foam", "metal")
    piece.part("Limbs", [box(0.07, 0.13, 0.1, 0.012).copies((-0.055, 0, 0.01), (0.055, 0, 0.01)), box(0.045, 0.15, 0.06, 0.012).copies((-0.13, 0.14, 0.01), (0.13, 0.14, 0.01)), post(0, 0, 0.06, 0.008, 0.45, sides=4), ball(0.02, 6, 4).at(0, 0.5, 0)], "coral", "metal")
    return piece.part("Lights", [ball(0.024, 7, 4).copies((-0.045, 0.365, 0.06), (0.045, 0.365, 0.06)), box(0.1, 0.06, 0.02, 0.005, skip="-z").at(0, 0.19, 0.07)], "sun", "light").switch("Lights")


def duck():
    piece = small("Duck_a", 1257, "Rubber duck", TOY, level=2)
    piece.part("Duck", [ball(0.13, 10, 7, 0.17).size(1, 1, 1.25), ball(0.075, 9, 6).at(0, 0.125, 0.07), turned([(0.05, 0), (0, 0.09)], 6).turn(x=-50).at(0, 0.1, -0.12)], "sun", "plastic")
    return piece.part("Beak", board([(-0.035, 0), (0.035, 0), (0.028, 0.05), (-0.028, 0.05)], 0.022, 0.008).turn(x=90).at(0, 0.185, 0.125), "orange", "plastic").part(
        "Eyes", ball(0.013, 5, 4).copies((-0.035, 0.21, 0.125), (0.035, 0.21, 0.125)), "ink", "plastic")


def tent():
    piece = stood("Tent_a", 1258, "Play tent", TOY, (3, 3, 6), level=4)
    poles = [bar([(x * 0.64, 0.02, z * 0.64), (-x * 0.06, 1.7, -z * 0.06)], 0.024, 5) for x in (-1, 1) for z in (-1, 1)]
    piece.part("Poles", poles, "oak")
    a, top = 0.62, 1.52
    side = board([(-a, 0), (a, 0), (0.05, top), (-0.05, top)], 0.02, 0.004).turn(x=-22.3).at(0, 0, a)
    front = [board([(-a, 0), (-0.16, 0), (0.0, top * 0.72), (-0.05, top), (-0.08, top)], 0.02, 0.004).turn(x=-22.3).at(0, 0, a), board([(a, 0), (0.16, 0), (0.0, top * 0.72), (0.05, top), (0.08, top)], 0.02, 0.004).turn(x=-22.3).at(0, 0, a)]
    piece.part("Cloth", front + [side.turn(y=90), side.turn(y=180), side.turn(y=270)], "cream", "fabric")
    piece.part("Stars", [board(star(0.09, 5, 0.5), 0.012, 0.003).at(x, y).turn(x=-22.3).at(0, 0, a + 0.014).turn(y=-90) for x, y in ((0, 0.4), (-0.25, 0.25), (0.24, 0.7), (-0.1, 0.9))], "coral", "fabric")
    return piece.part("Cushion", cushion(0.6, 0.14, 0.6).at(0, 0, 0.1), "sky", "fabric")


def slide():
    piece = stood("Slide_a", 1259, "Slide", TOY, (1, 4, 4), level=3)
    piece.part("Steps", [box(0.05, 1.1, 0.05, 0.012).copies((-0.19, 0, -0.88), (0.19, 0, -0.88), (-0.19, 0, -0.45), (0.19, 0, -0.45)), box(0.4, 0.05, 0.46, 0.014).at(0, 0.78, -0.66),
                         *(rod(0.36, 0.04, 0.06).at(0, y, -0.89) for y in (0.18, 0.38, 0.58)), bar([(0, 1.08, -0.9), (0, 1.08, -0.44)], 0.025, 5).copies((-0.19, 0, 0), (0.19, 0, 0))], "sky")
    way = [(-0.45, 0.82), (-0.1, 0.6), (0.35, 0.24), (0.65, 0.1), (0.93, 0.08)]
    floor = [(x, y - 0.035) for x, y in way]
    wall = [(x, y + 0.11) for x, y in way]
    return piece.part("Slide", [board(way + floor[::-1], 0.38, 0.01).turn(y=-90), *(board(wall + floor[::-1], 0.04, 0.012).turn(y=-90).at(x, 0, 0) for x in (-0.19, 0.19)), rod(0.3, 0.05, 0.05).at(0, 0, 0.86)], "coral", "plastic")


def kite():
    piece = Piece("Kite_a", 1260, "Kite", (2, 1, 4), "wall", [TOY, 23], level=2)
    shape = lambda points: board(points, 0.02, 0.005).at(0, 0.38, 0.03)
    piece.part("Kite", [shape([(0, 0), (0.3, 0.46), (0, 0.74)])], "coral", "fabric").part("Other half", shape([(0, 0), (0, 0.74), (-0.3, 0.46)]), "sun", "fabric")
    bows = [board([(-0.07, -0.035), (0, 0), (-0.07, 0.035)], 0.014, 0.003).copies((0, 0)).at(x, y, 0.03) for x, y in ((0.02, 0.3), (-0.03, 0.2), (0.03, 0.1))]
    return piece.part("Tail", [bar(curve([(0, 0.38, 0.03), (0.03, 0.28, 0.03), (-0.04, 0.18, 0.03), (0.05, 0.03, 0.03)], 2), 0.01, 4)] + bows + [bow.size(-1, 1, 1) for bow in bows], "sky", "fabric")


# --- Music ---


def piano():
    piece = stood("Piano_master", 1261, "Grand piano", MUSIC, (4, 4, 6), level=2)
    outline = [(-0.92, 0.6), (0.92, 0.6), (0.92, -0.1), (0.86, -0.35), (0.6, -0.45), (0.32, -0.55), (0.2, -0.8), (0, -0.92), (-0.5, -0.95), (-0.92, -0.8)]
    lie = lambda points, thick, y: board([(x, -z) for x, z in points], thick, 0.025).turn(x=-90).at(0, y, 0)
    piece.part("Case", [lie(outline, 0.24, 0.62), lie([(x * 0.98, z) for x, z in outline[:2]] + [(0.9, 0.92), (-0.9, 0.92)], 0.07, 0.54),
                        box(0.08, 0.22, 0.34, 0.02).copies((-0.88, 0.5, 0.75), (0.88, 0.5, 0.75)), turned([(0.035, 0), (0.045, 0.06), (0.065, 0.5)], 8).copies((-0.78, 0, 0.62), (0.78, 0, 0.62), (-0.45, 0, -0.72)),
                        rod(0.1, 0.4, 0.05).at(0, 0.1, 0.42), rod(0.26, 0.04, 0.1).at(0, 0.06, 0.44)], "ink")
    lid = [(-0.92, 0.25)] + [(0.92, 0.25)] + outline[2:]
    piece.part("Lid", [board([(x + 0.92, -z) for x, z in lid], 0.035, 0.01).turn(x=-90).turn(z=27).at(-0.92, 0.77, 0), bar([(0.55, 0.72, -0.1), (0.42, 1.42, -0.1)], 0.012, 4)], "ink")
    piece.part("White keys", [box(1.66, 0.04, 0.2, 0.008).at(0, 0.575, 0.77)], "paper", "plastic")
    black = [rod(0.04, 0.03, 0.12, skip="-y").at((i - 12) * 0.066 + 0.033, 0.614, 0.735) for i in range(25) if i % 7 not in (2, 6)]
    piece.part("Black keys", black, "black", "plastic")
    return piece.part("Strings", [lie([(x * 0.9, z * 0.9) for x, z in lid], 0.02, 0.742), rod(0.6, 0.2, 0.02).turn(x=-12).at(0, 0.75, 0.4)], "gold", "metal")


def guitar(key, number, name, paint, electric=False, **more):
    piece = stood(key, number, name, MUSIC, (1, 1, 4), **more)
    lean = lambda shape: shape.turn(x=-9).at(0, 0.06, 0.06)
    if electric:
        body = [(-0.12, 0.02), (0.1, 0), (0.185, 0.09), (0.16, 0.2), (0.18, 0.36), (0.12, 0.4), (0.06, 0.3), (-0.06, 0.3), (-0.13, 0.44), (-0.19, 0.38), (-0.15, 0.2), (-0.19, 0.1)]
    else:
        body = blob([(0, -0.06, 0.19), (0, 0.15, 0.14)], 26)
        body = [(x, y + 0.25) for x, y in body]
    piece.part("Body", lean(board(body, 0.09, 0.02)), paint)
    low = 0.27 if electric else 0.36  # where the neck meets the body
    piece.part("Neck", [lean(join(box(0.05, 0.98 - low, 0.035, 0.008).at(0, low, 0.045), board([(-0.035, 0), (0.035, 0), (0.05, 0.14), (-0.05, 0.14)], 0.03, 0.008).at(0, 0.96, 0.045),
                                  rod(0.12, 0.03, 0.02, skip="-z").at(0, 0.13, 0.05)))], "walnut")
    if not electric:
        piece.part("Sound hole", lean(board(circle(0.055, 14, 0, 0.3), 0.01, 0.002, back=False).at(0, 0, 0.048)), "bark")
    pegs = [ball(0.014, 5, 3).copies(*((s * 0.056, 0.985 + k * 0.035, 0.045) for s in (-1, 1) for k in range(3)))]
    return piece.part("Stand", [bar([(0, 0.4, -0.11), (0, 0.015, -0.2)], 0.016, 5), bar([(0, 0.4, -0.11), (-0.14, 0.015, 0.12)], 0.016, 5), bar([(0, 0.4, -0.11), (0.14, 0.015, 0.12)], 0.016, 5)] + [lean(join(*pegs))], "silver", "metal")


def speaker(key, number, name, size, paint, cones=2, **more):
    piece = stood(key, number, name, MUSIC, size, "table", **more)
    width, height = size[0] * 0.5 - 0.08, size[2] * LAYER
    piece.part("Box", box(width, height, 0.4, 0.03), paint, "wood")
    each = (height - 0.1) / cones
    rings, middles = [], []
    for i in range(cones):
        r = min(width * 0.4, each * 0.44) * (1 if i == 0 else 0.72)
        y = 0.05 + each * (i + 0.5)
        rings.append(ring(r, 0.035, 14, 4, 0.03).turn(x=90).at(0, y, 0.195))
        middles += [cylinder(r, 0.02, 14, 0.006).turn(x=90).at(0, y, 0.192), ball(r * 0.36, 8, 4, lower=False, height=0.03).turn(x=90).at(0, y, 0.21)]
    return piece.part("Cones", middles, "coal", "plastic").part("Rings", rings, "sun", "metal")


def mixer():
    piece = stood("SoundPanel", 1266, "Sound wall panel", MUSIC, (2, 1, 3), "wall")
    piece.tags = [MUSIC, 23]
    piece.part("Board", box(0.92, 0.84, 0.05, 0.015).at(0, 0.03, 0.025), "violet", "fabric")
    wedge = box(0.26, 0.24, 0.09, 0.035, soft=True, skip="-z")
    spots = [((i - 1) * 0.295, 0.065 + j * 0.265, 0.08) for i in range(3) for j in range(3)]
    piece.part("Foam", wedge.copies(*spots[0::2]), "lilac", "fabric")
    return piece.part("Other foam", wedge.copies(*spots[1::2]), "indigo", "fabric")


def drums():
    piece = stood("Drums_a", 1267, "Drum kit", MUSIC, (3, 3, 4), level=3)
    shell = lambda r, h: cylinder(r, h, 12, 0.01)
    piece.part("Shells", [cylinder(0.27, 0.3, 14, 0.012, bottom=True).turn(x=90).at(0, 0.29, 0.14), shell(0.14, 0.16).turn(x=18).at(-0.15, 0.54, 0.22), shell(0.14, 0.16).turn(x=18).at(0.15, 0.54, 0.22), shell(0.18, 0.5).at(0.46, 0, -0.14), shell(0.16, 0.13).at(-0.44, 0.42, -0.14)], "red")
    skin = lambda r: cylinder(r, 0.014, 12, 0.005)
    piece.part("Skins", [skin(0.25).turn(x=90).at(0, 0.29, 0.44), skin(0.13).at(0, 0.158, 0).turn(x=18).at(-0.15, 0.54, 0.22), skin(0.13).at(0, 0.158, 0).turn(x=18).at(0.15, 0.54, 0.22), skin(0.17).at(0.46, 0.498, -0.14), skin(0.15).at(-0.44, 0.548, -0.14)], "paper", "fabric")
    piece.part("Cymbals", [cylinder(0.2, 0.014, 12, 0.004, bottom=True).turn(x=14, z=8).at(-0.5, 0.98, 0.16), cylinder(0.2, 0.014, 12, 0.004, bottom=True).turn(x=14, z=-8).at(0.5, 1.05, 0.16)], "sun", "metal")
    return piece.part("Stands", [post(x, z, h, 0.014, sides=4) for x, z, h in ((-0.5, 0.16, 0.98), (0.5, 0.16, 1.05), (-0.44, -0.14, 0.42))] +
                      [bar([(0, 0.12, 0), (0, 0.015, 0.16)], 0.012, 3).around(3).at(x, 0, z) for x, z in ((-0.5, 0.16), (0.5, 0.16), (-0.44, -0.14))], "silver", "metal").sticker(sheet(0.32, 0.32, 0, 0.13, 0.458))


def microphone():
    piece = stood("Microphone_a", 1268, "Microphone", MUSIC, (1, 1, 5), level=2)
    piece.part("Stand", [cylinder(0.15, 0.03, 14, 0.01), post(0, 0, 1.18, 0.016), ball(0.028, 6, 4).at(0, 0.8, 0)], "ink", "metal")
    return piece.part("Microphone", join(turned([(0.02, 0), (0.03, 0.13), (0, 0.13)], 9), ball(0.048, 9, 6).at(0, 0.11, 0)).turn(x=28).at(0, 1.16, 0), "silver", "metal")


def turntable():
    piece = Piece("Record_player_a", 1269, "Record player", (1, 1, 1), "small", [MUSIC], level=2)
    piece.part("Case", [box(0.44, 0.11, 0.38, 0.022).at(0, 0.01, 0)], "oak")
    piece.part("Record", cylinder(0.15, 0.014, 18, 0.004).at(-0.04, 0.122, 0), "ink", "plastic")
    piece.part("Label", cylinder(0.05, 0.008, 12, 0.003).at(-0.04, 0.135, 0), "coral", "fabric")
    return piece.part("Arm", [cylinder(0.03, 0.04, 8, 0.008).at(0.16, 0.12, -0.12), bar([(0.16, 0.165, -0.12), (0.16, 0.165, 0.04), (0.07, 0.15, 0.09)], 0.011, 4)], "silver", "metal")


def jukebox():
    piece = stood("Jukebox_a", 1270, "Jukebox", MUSIC, (2, 1, 5), level=7, price=200)
    piece.part("Case", [board(arch(0.86, 1.42, 10), 0.36, 0.03).at(0, 0.02, -0.02)], "red")
    tube = lambda r: [(x, y, 0.17) for x, y in [(r, 0.1)] + circle(r, 8, 0, 1.01, 0, 180) + [(-r, 0.1)]]
    piece.part("Lights", [bar(tube(0.37), 0.034, 5)], "sun", "light")
    piece.part("Inner lights", [bar(tube(0.29), 0.026, 5)], "foam", "glow")
    piece.part("Window", board([(-0.22, 0.78), (0.22, 0.78)] + circle(0.22, 8, 0, 1.0, 0, 180), 0.02, 0.005, back=False).at(0, 0, 0.165), "ice", "glass", source="Mat_plain")
    return piece.part("Front", [box(0.46, 0.4, 0.03, 0.012, skip="-z").at(0, 0.14, 0.165), box(0.46, 0.1, 0.06, 0.016, skip="-z").at(0, 0.62, 0.175)], "cream", "metal").switch("Lights").sticker(sheet(0.34, 0.34, 0, 0.17, 0.184))


def keyboard():
    piece = stood("Keyboard_a", 1271, "Keyboard", MUSIC, (3, 1, 3), level=2)
    piece.part("Keyboard", [box(1.36, 0.1, 0.36, 0.025).at(0, 0.72, 0)], "coral", "plastic")
    piece.part("White keys", box(1.2, 0.03, 0.2, 0.006).at(0, 0.81, 0.05), "paper", "plastic")
    piece.part("Black keys", [rod(0.04, 0.022, 0.12, skip="-y").at((i - 8.5) * 0.066, 0.838, 0.015) for i in range(18) if i % 7 not in (2, 6)], "black", "plastic")
    cross = bar([(-0.42, 0.02, 0), (0.42, 0.72, 0)], 0.02, 5)
    return piece.part("Stand", [cross, cross.size(-1, 1, 1), rod(0.05, 0.04, 0.34).copies((-0.42, 0, 0), (0.42, 0, 0))], "ink", "metal")


def boombox():
    piece = Piece("Boombox_a", 1272, "Boombox", (1, 1, 1), "small", [MUSIC], level=2)
    piece.size = (1, 1, 1)
    piece.part("Case", [box(0.46, 0.21, 0.14, 0.025).at(0, 0.005, 0), bar([(-0.16, 0.2, 0), (-0.16, 0.275, 0), (0.16, 0.275, 0), (0.16, 0.2, 0)], 0.014, 5)], "mint", "plastic")
    piece.part("Speakers", [cylinder(0.07, 0.014, 12, 0.005).turn(x=90).copies((-0.145, 0.1, 0.068), (0.145, 0.1, 0.068)), rod(0.13, 0.07, 0.01, skip="-z").at(0, 0.05, 0.073)], "ink", "plastic")
    return piece.part("Buttons", [rod(0.022, 0.02, 0.012, skip="-z").at((i - 2) * 0.03, 0.15, 0.072) for i in range(5)], "sun", "plastic")


# --- Screens and games ---


def picture(width, height, place, corner=0.01):
    """What a screen shows: a little land in evening light, cut off at its lower corners."""
    thin = lambda points: place(board(points, 0.008, 0.001, back=False))
    ridge = [(corner - width / 2, 0), (width / 2 - corner, 0), (width / 2, corner), (width / 2, height * 0.42), (width * 0.22, height * 0.56), (width * 0.02, height * 0.34), (-width * 0.2, height * 0.5), (-width / 2, height * 0.3), (-width / 2, corner)]
    return thin(ridge), thin(circle(height * 0.16, 12, width * 0.2, height * 0.74))


def television(key, number, name, size, stands="small", body="ink", style="flat", **more):
    wide, high = size
    piece = Piece(key, number, name, (wide, 1, high), stands, [SCREEN], **more)
    width, height = wide * 0.5 - 0.08, high * LAYER - (0.13 if style == "flat" else 0.2)
    if style == "flat":
        low, z = 0.1, 0.0
        piece.part("Case", [box(width, height, 0.06, 0.018).at(0, low, 0), box(0.1, 0.1, 0.06, 0.01).at(0, 0.02, -0.01), box(width * 0.4, 0.025, 0.24, 0.01)], body, "plastic")
        face, w, h, bottom = 0.031, width - 0.06, height - 0.06, low + 0.03
    else:
        piece.part("Case", [box(width, height, 0.36, 0.045, soft=True).at(0, 0.06, -0.02), feet(width, 0.34, 0.08, 0.03)], body, "wood")
        face, w, h, bottom = 0.165, width * 0.64, height * 0.72, 0.06 + height * 0.14
    x, corner = (0, 0.02) if style == "flat" else (-width * 0.12, 0.07)
    piece.part("Screen", board(rectangle(w, h, corner, 2, x, bottom), 0.012, 0.003, back=False).at(0, 0, face), "sky", "light")
    hills, sun = picture(w + 0.004, h - 0.02, lambda shape: shape.at(x, bottom, face + 0.006), corner * 0.6)
    piece.part("Hills", hills, "violet", "glow").part("Sun", sun, "sun", "glow")
    if style != "flat":
        piece.part("Knobs", [cylinder(0.03, 0.03, 8, 0.008).turn(x=90).copies((width * 0.36, 0.06 + height * 0.7, 0.155), (width * 0.36, 0.06 + height * 0.5, 0.155)),
                             bar([(0, 0.05 + height, 0), (-0.13, height + 0.18, 0)], 0.008, 4), bar([(0, 0.05 + height, 0), (0.13, height + 0.18, 0)], 0.008, 4)], "gold", "metal")
    return piece.switch("Screen")


def arcade(key, number, name, paint, trim, **more):
    piece = stood(key, number, name, SCREEN, (2, 2, 6), **more)
    profile = [(-0.36, 0), (0.3, 0), (0.32, 0.72), (0.46, 0.8), (0.44, 0.9), (0.14, 1.02), (0.06, 1.42), (0.26, 1.5), (0.26, 1.72), (-0.36, 1.72)]
    piece.part("Cabinet", [board(profile, 0.06, 0.014).turn(y=-90).copies((-0.37, 0, 0), (0.37, 0, 0))], paint)
    inner = [(x - 0.025 if x > 0 else x + 0.02, y) for x, y in profile]
    piece.part("Inside", board(inner, 0.7, 0.01).turn(y=-90), "ink")
    lean = lambda shape: shape.turn(x=-11.5).at(0, 1.03, 0.13)
    piece.part("Screen", lean(box(0.58, 0.36, 0.02, 0.006, skip="-z").at(0, 0.02, 0)), "indigo", "light")
    bugs = [lean(rod(0.05, 0.04, 0.012, skip="-z").at(x * 0.11, y, 0.014)) for x, y in ((-2, 0.3), (-1, 0.3), (0, 0.3), (1, 0.3), (2, 0.3), (-1.5, 0.23), (-0.5, 0.23), (0.5, 0.23), (1.5, 0.23), (0.3, 0.06))]
    piece.part("Picture", bugs, "lime", "glow")
    piece.part("Sign", box(0.66, 0.17, 0.03, 0.01, skip="-z").at(0, 1.525, 0.245), trim, "glow")
    lie = lambda shape, x: shape.turn(x=21).at(x, 0.955, 0.31)
    return piece.part("Buttons", [lie(join(post(0, 0, 0.08, 0.01, sides=5), ball(0.03, 7, 5).at(0, 0.07, 0)), -0.16)] + [lie(cylinder(0.028, 0.02, 8, 0.007), x) for x in (0.05, 0.14, 0.23)], "red", "plastic").switch("Screen").sticker(sheet(0.46, 0.46, 0, 0.14, 0.293))


def computer():
    piece = Piece("Computer_a", 1276, "Computer", (1, 1, 2), "small", [SCREEN], level=2)
    piece.part("Case", [box(0.44, 0.32, 0.035, 0.012).at(0, 0.15, -0.08), rod(0.05, 0.16, 0.03).at(0, 0.01, -0.1), box(0.2, 0.015, 0.14, 0.006).at(0, 0, -0.09)], "white", "plastic")
    piece.part("Screen", box(0.4, 0.26, 0.01, 0.003, skip="-z").at(0, 0.18, -0.06), "sky", "light")
    piece.part("Windows", [rod(0.18, 0.12, 0.008, skip="-z").at(-0.07, 0.26, -0.052), rod(0.12, 0.08, 0.008, skip="-z").at(0.1, 0.22, -0.05)], "paper", "glow")
    return piece.part("Keys", [box(0.34, 0.02, 0.12, 0.007).at(-0.03, 0, 0.12), ball(0.03, 7, 4, 0.025).at(0.19, 0, 0.12)], "silver", "plastic").switch("Screen")


def console():
    piece = Piece("Console_a", 1277, "Game console", (1, 1, 1), "small", [SCREEN])
    piece.part("Console", [box(0.4, 0.05, 0.25, 0.014, skip="-y").at(0, 0, -0.095), box(0.32, 0.035, 0.17, 0.014, skip="-y").at(0, 0.05, -0.12)], "violet", "plastic")
    pad = blob([(-0.085, -0.012, 0.055), (0.085, -0.012, 0.055), (0, 0.012, 0.052)], 24)
    game = box(0.17, 0.1, 0.035, 0.01, skip="-y").at(0, 0.085, -0.12)
    piece.part("Gamepad", [board(pad, 0.04, 0.012, back=False).turn(x=-90).at(0.02, 0.02, 0.15), game, bar(curve([(0.02, 0.012, 0.1), (0.06, 0.008, 0.06), (0.12, 0.012, 0.02)], 1), 0.007, 3)], "mist", "plastic")
    button = lambda x, z: ball(0.017, 6, 2, 0.014, lower=False).at(x, 0.038, z)
    return piece.part("Buttons", [button(0.088, 0.165), button(0.118, 0.14), rod(0.05, 0.009, 0.017, skip="-y").at(-0.065, 0.038, 0.155), rod(0.017, 0.009, 0.05, skip="-y").at(-0.065, 0.038, 0.155),
                                  rod(0.13, 0.062, 0.004, skip="-z").at(0, 0.105, -0.101), rod(0.05, 0.016, 0.006, skip="-z").at(-0.13, 0.018, 0.03), rod(0.05, 0.016, 0.006, skip="-z").at(0.13, 0.018, 0.03)], "coral", "plastic")


def projector():
    piece = Piece("Cinema_a", 1278, "Cinema screen", (5, 1, 6), "wall", [SCREEN, 23], level=6, price=260)
    piece.part("Roll", [bar([(-1.16, 1.66, 0.06), (1.16, 1.66, 0.06)], 0.05, 7), rod(2.2, 0.04, 0.03).at(0, 0.24, 0.05)], "coal", "metal")
    piece.part("Screen", box(2.16, 1.36, 0.02, 0.004).at(0, 0.28, 0.05), "ice", "light")
    hills, sun = picture(2.18, 1.3, lambda shape: shape.at(0, 0.28, 0.064))
    return piece.part("Hills", hills, "teal", "glow").part("Sun", sun, "coral", "glow").switch("Screen").sticker(sheet(1, 1, -0.35, 0.46, 0.08))


def pinball():
    piece = stood("Pinball_a", 1279, "Pinball machine", SCREEN, (1, 2, 5), level=8, price=200)
    piece.part("Case", [box(0.46, 0.2, 0.86, 0.025).turn(x=5).at(0, 0.52, 0.03), box(0.48, 0.62, 0.14, 0.025).at(0, 0.72, -0.36)], "berry")
    piece.part("Legs", post(0, 0, 0.56, 0.024, sides=5).copies((-0.19, 0, 0.4), (0.19, 0, 0.4), (-0.19, 0, -0.36), (0.19, 0, -0.36)), "silver", "metal")
    lie = lambda shape: shape.at(0, 0.2, 0).turn(x=5).at(0, 0.525, 0.03)
    piece.part("Field", lie(rod(0.4, 0.012, 0.72).at(0, 0, 0.05)), "navy", "light")
    piece.part("Bumpers", [lie(cylinder(0.05, 0.05, 9, 0.012).copies((-0.08, 0.01, -0.12), (0.09, 0.01, -0.05), (0, 0.01, 0.06))), lie(rod(0.1, 0.02, 0.03).copies((-0.07, 0.01, 0.32), (0.07, 0.01, 0.32)))], "sun", "plastic")
    return piece.part("Sign", [box(0.4, 0.36, 0.015, 0.005, skip="-z").at(0, 0.91, -0.285)], "sky", "glow").part("Star", board(star(0.14, 5, 0.5), 0.012, 0.003, back=False).at(0, 1.08, -0.272), "lemon", "glow").switch("Field")


# --- Sports ---


def striped_ball(key, number, name, paint, other, **more):
    piece = small(key, number, name, SPORT, **more)
    piece.part("Ball", ball(0.14, 12, 8), paint, "plastic")
    if other == "football":
        spot = board(circle(0.046, 5), 0.012, 0.003, back=False).at(0, 0, 0.136)
        spots = [spot.turn(x=x, y=y) for x, y in [(-26.6, 72 * i) for i in range(5)] + [(26.6, 36 + 72 * i) for i in range(5)] + [(-90, 0)]]
        return piece.part("Spots", [spot.at(0, 0.14, 0) for spot in spots], "ink", "plastic")
    hoops = [ring(0.14, 0.012, 16, 4), ring(0.14, 0.012, 16, 4).at(0, -0.006, 0).turn(x=90), ring(0.14, 0.012, 16, 4).at(0, -0.006, 0).turn(z=90)]
    return piece.part("Lines", [hoops[0].at(0, 0.134, 0), hoops[1].at(0, 0.14, 0), hoops[2].at(0, 0.14, 0)], other, "plastic")


def hoop():
    piece = stood("Hoop_a", 1282, "Basketball hoop", SPORT, (2, 2, 7), level=3)
    piece.part("Stand", [box(0.6, 0.14, 0.4, 0.04, soft=True).at(0, 0, -0.26), cylinder(0.045, 1.7, 6).at(0, 0.1, -0.3), rod(0.07, 0.07, 0.2).at(0, 1.6, -0.22)], "ink", "metal")
    piece.part("Board", box(0.86, 0.58, 0.04, 0.014).at(0, 1.46, -0.1), "white", "plastic")
    piece.part("Lines", [rod(0.3, 0.025, 0.01, skip="-z").copies((0, 1.62, -0.078), (0, 1.82, -0.078)), rod(0.025, 0.2, 0.01, skip="-z").copies((-0.14, 1.63, -0.078), (0.14, 1.63, -0.078))], "red", "plastic")
    piece.part("Ring", ring(0.17, 0.028, 14, 5).at(0, 1.58, 0.1), "orange", "metal")
    strings = [bar([(0, 1.58, 0.17), (0.05 * s, 1.34, 0.1)], 0.007, 3) for s in (-1, 1)]
    return piece.part("Net", join(*strings).around(7).at(0, 0, 0.1), "white", "fabric")


def skateboard():
    piece = small("Skateboard_a", 1283, "Skateboard", SPORT, level=2)
    piece.part("Deck", board([(x, y) for x, y in rectangle(0.16, 0.46, 0.08, 3)], 0.025, 0.008).turn(x=-90).at(0, 0.085, 0.23).turn(y=35), "mint")
    wheels = join(cylinder(0.03, 0.03, 8, 0.008, bottom=True).turn(z=90).copies(*((x, 0.03, z) for x in (-0.05, 0.08) for z in (-0.13, 0.13))), rod(0.12, 0.02, 0.03).copies((0, 0.045, -0.13), (0, 0.045, 0.13)))
    return piece.part("Wheels", wheels.turn(y=35), "coral", "plastic")


def weights():
    piece = small("Weights_a", 1284, "Dumb-bells", SPORT)
    one = join(bar([(-0.14, 0.06, 0), (0.14, 0.06, 0)], 0.016, 5), cylinder(0.06, 0.06, 8, 0.014, bottom=True).turn(z=90).copies((-0.08, 0.06, 0), (0.14, 0.06, 0)))
    return piece.part("Weights", one.turn(y=12).at(0, 0, -0.09), "sky", "metal").part("Other weights", one.turn(y=-14).at(0, 0, 0.1), "coral", "metal")


def trampoline():
    piece = stood("Trampoline_a", 1285, "Trampoline", SPORT, (4, 4, 2), level=4)
    piece.part("Frame", [ring(0.88, 0.06, 20, 5).turn(y=9).at(0, 0.4, 0), bar([(0, 0.42, 0.88), (0, 0.02, 0.9), (0.22, 0.02, 0.87), (0.22, 0.4, 0.85)], 0.024, 4).around(4, 45)], "silver", "metal")
    piece.part("Pad", turned([(0.9, 0.44), (0.9, 0.47), (0.68, 0.47), (0.68, 0.44)], 20, 0.01), "sky", "fabric")
    return piece.part("Mat", cylinder(0.69, 0.02, 20, 0.004).at(0, 0.435, 0), "ink", "fabric")


def ping_pong():
    piece = stood("Ping_pong_a", 1286, "Table tennis", SPORT, (5, 3, 3), level=10, price=285)
    top = 0.8
    piece.part("Table", [box(2.36, 0.05, 1.34, 0.014).at(0, top - 0.05, 0)], "teal")
    piece.part("Lines", [rod(2.34, 0.004, 0.03, skip="-y").copies((0, top, 0), (0, top, 0.64), (0, top, -0.64)), rod(0.03, 0.004, 1.3, skip="-y").copies((-1.15, top, 0), (1.15, top, 0))], "white", "plastic")
    piece.part("Net", [rod(0.012, 0.08, 1.4).at(0, top, 0), rod(0.03, 0.095, 0.03).copies((0, top, 0.69), (0, top, -0.69))], "paper", "fabric")
    piece.part("Legs", [rod(0.05, top - 0.04, 0.05, skip="+y").copies(*((x, 0, z) for x in (-0.8, 0.8) for z in (-0.5, 0.5))), rod(0.04, 0.04, 1.0).copies((-0.8, 0.2, 0), (0.8, 0.2, 0))], "ink", "metal")
    bat = join(cylinder(0.08, 0.018, 12, 0.006).at(0, 0, 0), rod(0.03, 0.018, 0.1).at(0, 0, 0.11))
    return piece.part("Bats", [bat.turn(y=60).at(-0.7, top, 0.3), bat.turn(y=-110).at(0.75, top, -0.25), ball(0.025, 6, 4).at(-0.45, top, 0.1)], "red", "plastic")


def goal():
    piece = stood("Goal_a", 1287, "Football goal", SPORT, (4, 2, 4), level=2)
    piece.part("Posts", [bar([(-0.92, 0.02, 0.4), (-0.92, 1.1, 0.4), (0.92, 1.1, 0.4), (0.92, 0.02, 0.4)], 0.035, 6), bar([(-0.92, 1.1, 0.4), (-0.92, 0.03, -0.42), (0.92, 0.03, -0.42), (0.92, 1.1, 0.4)], 0.024, 5)], "white", "metal")
    net = [bar([(x * 0.23, 1.1, 0.4), (x * 0.23, 0.03, -0.42)], 0.007, 3) for x in range(-3, 4)]
    net += [bar([(-0.92, 1.1 - 1.07 * k, 0.4 - 0.82 * k), (0.92, 1.1 - 1.07 * k, 0.4 - 0.82 * k)], 0.007, 3) for k in (0.2, 0.4, 0.6, 0.8)]
    return piece.part("Net", net, "silver", "fabric")


def surfboard():
    piece = stood("Surfboard_a", 1288, "Surfboard", SPORT, (1, 1, 7), level=2)
    shape = lambda w, h: [(w * math.sin(math.pi * t) ** 0.75 * (1 - 0.25 * t) * s, h * t) for s, ts in ((1, [i / 9 for i in range(10)]), (-1, [i / 9 for i in range(8, 0, -1)])) for t in ts]
    lean = lambda thing: thing.turn(x=-3).at(0, 0.05, 0.03)
    piece.part("Board", lean(board(shape(0.24, 1.94), 0.06, 0.02)), "sky", "plastic")
    piece.part("Stripe", lean(board(shape(0.08, 1.7), 0.01, 0.002, back=False).at(0, 0.12, 0.033)), "coral", "plastic")
    return piece.part("Foot", box(0.42, 0.09, 0.34, 0.02), "oak").sticker(lean(sheet(0.26, 0.26, 0, 0.7, 0.042)))


def bike():
    piece = stood("Bike_a", 1289, "Bicycle", SPORT, (1, 4, 3), level=3)
    wheel = ring(0.25, 0.036, 18, 5).at(0, -0.018, 0).turn(z=90)
    piece.part("Wheels", wheel.copies((0, 0.27, -0.5), (0, 0.27, 0.5)), "ink", "plastic")
    line = lambda *points: bar([(0, y, z) for y, z in points], 0.022, 5)
    piece.part("Frame", [line((0.27, -0.5), (0.29, -0.06), (0.64, -0.2), (0.27, -0.5)), line((0.29, -0.06), (0.64, 0.34)), line((0.62, -0.19), (0.66, 0.34)), line((0.82, 0.31), (0.27, 0.5)), line((0.6, -0.18), (0.74, -0.23))], "coral", "metal")
    spokes = [rod(0.008, 0.48, 0.008).at(0, -0.24, 0).turn(x=a).at(0, 0.27, z) for z in (-0.5, 0.5) for a in (0, 45, 90, 135)]
    piece.part("Handlebar", [bar([(-0.2, 0.8, 0.22), (-0.16, 0.82, 0.31), (0.16, 0.82, 0.31), (0.2, 0.8, 0.22)], 0.018, 5), ring(0.06, 0.02, 10, 4).at(0, -0.01, 0).turn(z=90).at(0.04, 0.29, -0.06), rod(0.06, 0.02, 0.08).copies((0.09, 0.18, -0.06), (-0.09, 0.38, -0.06)),
                                  bar([(0.07, 0.19, -0.06), (0.05, 0.29, -0.06), (-0.05, 0.29, -0.06), (-0.07, 0.39, -0.06)], 0.012, 3)] + spokes, "silver", "metal")
    return piece.part("Saddle", [cushion(0.14, 0.06, 0.24).at(0, 0.73, -0.24), box(0.26, 0.16, 0.16, 0.03).at(0, 0.58, 0.46)], "tan", "fabric")


def boxing():
    piece = stood("Punch_bag_a", 1290, "Punch ball", SPORT, (1, 1, 5), level=2)
    piece.part("Foot", [turned([(0.2, 0), (0.17, 0.09), (0.05, 0.14), (0, 0.14)], 14), post(0, 0, 0.9, 0.024, 0.1)], "ink", "metal")
    return piece.part("Ball", [turned([(0.03, 0.9), (0.13, 1.0), (0.17, 1.18), (0.12, 1.36), (0, 1.42)], 12)], "red", "fabric").part("Band", turned([(0.155, 1.125), (0.178, 1.14), (0.178, 1.21), (0.15, 1.235)], 12, 0.004), "cream", "fabric")


# --- Other fun ---


def popcorn():
    piece = stood("Popcorn_a", 1291, "Popcorn cart", OTHER, (2, 2, 6), level=4)
    piece.part("Cart", [box(0.78, 0.46, 0.6, 0.025).at(0, 0.3, 0), box(0.74, 0.08, 0.56, 0.015).at(0, 1.24, 0), board([(-0.42, 0), (0.42, 0), (0.3, 0.16), (-0.3, 0.16)], 0.64, 0.02).at(0, 1.32, 0)], "red")
    wheel = join(ring(0.2, 0.035, 14, 4).at(0, -0.018, 0).turn(z=90), *(rod(0.02, 0.38, 0.025).at(0, -0.19, 0).turn(x=a) for a in (0, 60, 120)))
    piece.part("Wheels", [wheel.copies((-0.42, 0.22, -0.06), (0.42, 0.22, -0.06)), rod(0.05, 0.3, 0.05).copies((-0.3, 0, 0.24), (0.3, 0, 0.24)), bar([(-0.3, 0.72, 0.3), (-0.3, 0.76, 0.44), (0.3, 0.76, 0.44), (0.3, 0.72, 0.3)], 0.018, 5), rod(0.03, 0.5, 0.03).copies(*((x, 0.75, z) for x in (-0.35, 0.35) for z in (-0.26, 0.26)))], "sun", "metal")
    corn = [ball(0.3, 10, 4, 0.24, lower=False).size(1, 1, 0.8).at(0, 0.76, 0)] + [ball(0.05, 5, 3).at(0.22 * math.sin(i * 2.4) * (0.4 + i / 12), 0.82 + 0.06 * ((i * 7) % 3), 0.2 * math.cos(i * 2.4)) for i in range(10)]
    piece.part("Popcorn", corn, "lemon", "wood")
    return piece.part("Glass", rod(0.68, 0.5, 0.5).at(0, 0.75, 0), "white", "glass").sticker(sheet(0.36, 0.36, 0, 0.31, 0.304))


def telescope():
    piece = stood("Telescope_a", 1292, "Telescope", OTHER, (1, 1, 5), level=3)
    piece.part("Tripod", [bar([(0, 0.92, 0.02), (0, 0.02, 0.2)], 0.022, 5).around(3, 60), cylinder(0.05, 0.08, 8, 0.01, bottom=True).at(0, 0.88, 0)], "oak")
    return piece.part("Telescope", [turned([(0, 0), (0.03, 0), (0.034, 0.14), (0.045, 0.14), (0.05, 0.34), (0.062, 0.34), (0.066, 0.48), (0, 0.48)], 10, 0.006).turn(x=48).at(0, 0.83, -0.17)], "denim", "metal")


def disco():
    piece = stood("Disco_a", 1293, "Disco ball", OTHER, (1, 1, 6), level=5)
    piece.part("Stand", [cylinder(0.18, 0.04, 14, 0.012), bar(curve([(0, 0.04, -0.14), (0, 1.4, -0.16), (0, 1.7, -0.12), (0, 1.74, 0.02)], 3), 0.022, 5), post(0, 0.02, 0.14, 0.008, 1.6, sides=4)], "ink", "metal")
    facets = ball(0.19, 11, 8)
    flat = facets.triangles.reshape(-1)
    points = facets.points[flat]
    # Each mirror leans a little differently, so that some flash and some are dark.
    dice = random.Random(3)
    normals = []
    for triangle in facets.triangles:
        out = facets.normals[triangle].sum(axis=0) / 3
        aside = 0 * out + [dice.uniform(-1.1, 1.1) for _ in range(3)]
        normals += [out + aside if out @ (out + aside) > 0.1 else out - aside] * 3  # never inwards
    mirror = Shape(points, normals, [(i, i + 1, i + 2) for i in range(0, len(flat), 3)]).at(0, 1.23, 0.02)
    piece.part("Ball", mirror, "ice", "light", pivot=(0, 1.42, 0.02))
    return piece.moves(None, {"loop": True, ("Ball", "rotation"): "0: 0 0 0, 2: 0 90 0, 4: 0 180 0, 6: 0 270 0, 8: 0 360 0"})


def swing():
    piece = stood("Swing_a", 1294, "Swing", OTHER, (4, 2, 7), "seat", level=4)
    piece.tags = [OTHER, 6]
    piece.tiles = "1,2,1,1,0,0,23;0,0,0,1,0,6,2;3,3,0,1,0,6,2"
    poles = [bar([(x * 0.92, 0.02, z * 0.44), (x * 0.86, 2.0, z * 0.03)], 0.04, 6) for x in (-1, 1) for z in (-1, 1)]
    piece.part("Frame", poles + [bar([(-0.94, 2.0, 0), (0.94, 2.0, 0)], 0.045, 7)], "oak")
    seat = join(box(0.9, 0.05, 0.36, 0.014).at(0, SEAT - 0.05, 0.24), box(0.9, 0.45, 0.04, 0.014).at(0, SEAT - 0.05, 0.04))
    piece.part("Seat", seat, "cream")
    piece.part("Ropes", [bar([(x * 0.42, 2.0, 0), (x * 0.42, SEAT - 0.02, z)], 0.014, 4) for x in (-1, 1) for z in (0.08, 0.38)], "tan", "fabric")
    return piece.part("Cushions", cushion(0.42, 0.08, 0.33).copies((-0.215, SEAT - 0.01, 0.25), (0.215, SEAT - 0.01, 0.25)), "coral", "fabric")


PIECES = [
    teddy("Teddy_a", 1251, "Teddy bear", "tan", level=2),
    rocking_horse(), blocks(), train(), doll_house(), robot(), duck(), tent(), slide(), kite(),
    teddy("Bunny_a", 1295, "Plush rabbit", "pink", ears="long"),
    teddy("Teddy_b", 1296, "Giant teddy", "birch", big=True, level=5),
    piano(),
    guitar("Guitar1", 1262, "Guitar", "apricot"),
    guitar("Guitar2", 1263, "Electric guitar", "red", electric=True, level=3),
    speaker("Speakers_a", 1264, "Small speaker", (1, 1, 2), "oak", 2),
    speaker("Speakers_c", 1265, "Tall speaker", (1, 1, 4), "ink", 3),
    mixer(), drums(), microphone(), turntable(), jukebox(), keyboard(), boombox(),
    television("TV_a", 1273, "Television", (3, 3)).sticker(sheet(0.56, 0.56, -0.2, 0.19, 0.06)),
    television("TV_b", 1274, "Old television", (2, 3), body="oak", style="old", level=2),
    arcade("Arcade_a", 1275, "Arcade machine", "violet", "sun", level=4),
    computer(), console(), projector(), pinball(),
    striped_ball("Ball_a", 1280, "Football", "white", "football", level=2),
    striped_ball("Ball_b", 1281, "Basketball", "orange", "ink"),
    hoop(), skateboard(), weights(), trampoline(), ping_pong(), goal(), surfboard(), bike(), boxing(),
    popcorn(), telescope(), disco(), swing(),
]
