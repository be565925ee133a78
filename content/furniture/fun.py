"""Toys, music, screens and sports."""

import math
import random

from fittings import button, egg, feet, inked
from piece import LAYER, Piece, SEAT
from shapes import (Shape, arch, ball, bar, blob, board, box, circle, curve, cushion, cylinder, domed, flat, gem, grown,
                    heart, join, outside, post, rectangle, ring, rod, sheet, star, turned)

TOY, MUSIC, SCREEN, SPORT, OTHER = 15, 16, 17, 18, 19


def small(key, number, name, tag, high=1, **more):
    return Piece(key, number, name, (1, 1, high), "small", [tag], **more)


def stood(key, number, name, tag, size, stands="floor", **more):
    return Piece(key, number, name, size, stands, [tag], **more)


# --- Toys ---


def plank(sections, thick):
    """A long board with soft edges. It passes through sections (z, half its width, height) and ends in points."""
    outline = ((1, 0), (0.84, 0.5), (-0.84, 0.5), (-1, 0), (-0.84, -0.5), (0.84, -0.5))
    points = [(x * wide, high + y * thick * (wide > 0), z) for z, wide, high in sections for x, y in outline]
    normals = [(x * (y == 0) + 0.2 * x, 2 * y, 0) for _ in sections for x, y in outline]
    corners = [(k * 6 + i, k * 6 + (i + 1) % 6) for k in range(len(sections) - 1) for i in range(6)]
    return Shape(points, normals, [triangle for a, b in corners for triangle in ((a, b, b + 6), (a, b + 6, a + 6))])


def plush(key, number, name, paint, muzzle="cream", rabbit=False, big=False, **more):
    piece = stood(key, number, name, TOY, (2, 2, 4), **more) if big else small(key, number, name, TOY, 2, **more)
    k, neck = 1.95 if big else 1, 0.3 if rabbit else 0.35
    head = lambda *shapes: join(*shapes).size(1.14, 1, 1.02).turn(x=-8).at(0, neck, 0.01)
    on = lambda shape, side, up: shape.at(0, 0, 0.125).turn(x=-up, y=side)  # somewhere on the head
    if rabbit:
        ear, inner = egg(0.08, 0.05, 0.25, sides=10).turn(x=90).at(0, 0.1, 0), button(0.026, 0.014, 8, 2).size(1, 3.6, 1).at(0, 0.1, 0.019)
        snout, nose = button(0.027, 0.025).at(0.021).mirrored(), button(0.012, 0.012, 6, 2).at(0, 0.018, 0.02)
        ears = lambda shape: join(shape.turn(z=9).at(-0.045, 0.085, -0.02), shape.turn(z=-30).at(0.05, 0.08, -0.02))
    else:
        ear, inner = egg(0.096, 0.055, 0.096, sides=10).turn(x=90), button(0.032, 0.016, 9, 2).at(0, 0, 0.02)
        snout, nose = button(0.052, 0.04, 8).size(1, 0.78, 1), button(0.02, 0.016, 7, 2).at(0, 0.016, 0.032)
        ears = lambda shape: shape.copies((-0.092, 0.093, -0.015), (0.092, 0.093, -0.015))
    legs = lambda shape: shape.turn(x=-12, y=20).at(0.09, 0.056, 0.1).mirrored()
    arms, tail = egg(0.075, 0.16, 0.085, rings=5).turn(x=-14, z=24).at(0.122, 0.145, 0.025).mirrored(), egg(0.075, 0.075, 0.07, 0, 0.07, -0.12, 6)
    fur = join(head(egg(0.25, 0.25, 0.25, sides=14, rings=8), ears(ear)), egg(0.234, 0.25, 0.234, 0, 0.125, 0, 12, 6), legs(egg(0.105, 0.17, 0.11, sides=8, rings=5).turn(x=90)), arms, tail)
    piece.part("Fur", outside(outside(fur, (0, neck, 0.01), (0.127, 0.112, 0.114)), (0, 0.125, 0), (0.105, 0.112, 0.105)).size(k), paint, "fabric")
    eyes = lambda shape: join(on(shape, 28, 8), on(shape, -28, 8))
    belly = domed(turned([(0.072, -0.018), (0.072, 0), (0.052, 0.009), (0, 0.011)], 12, 0).turn(x=90).size(1, 1.2, 1), 0.118).size(1, 1.06, 1).turn(x=8).at(0, 0.125, 0)
    gleam, soles = button(0.0065, 0.007, 5, 2).at(-0.005, 0.007, 0.011), legs(turned([(0.038, -0.015), (0.038, 0), (0, 0.026)], 9, 0).turn(x=90).at(0, 0.003, 0.066))
    piece.part("Muzzle", join(head(on(snout, 0, -15), ears(inner), eyes(gleam)), belly, soles).size(k), muzzle, "fabric")
    return piece.part("Eyes", inked(head(eyes(button(0.019, 0.023, 8).size(1, 1.15, 1).at(0, 0, -0.007)), on(nose.size(1.2, 0.8, 1), 0, -15))).size(k), "ink", "plastic")


def rocking_horse():
    piece = stood("Horse_a", 1252, "Rocking horse", TOY, (1, 2, 3), level=3)
    rocker = bar(curve([(0, 0.17, -0.46), (0, 0.045, -0.17), (0, 0.045, 0.17), (0, 0.17, 0.46)], 2), 0.036, 4)
    piece.part("Rockers", [rocker.copies((-0.15, 0, 0), (0.15, 0, 0)), rod(0.3, 0.035, 0.06, skip="-x +x").copies((0, 0.033, -0.2), (0, 0.033, 0.2))], "coral")
    leg = grown([(0, 0.42, 0), (0, 0.065, 0)], 0.058, 6, 0.042)
    face = lambda *shapes: join(*shapes).turn(x=38).at(0, 0.7, 0.29)
    horse = join(egg(0.29, 0.28, 0.56, 0, 0.45, -0.05, 14, 6), bar([(0, 0.44, 0.12), (0, 0.7, 0.23)], 0.125, 9, 0.09), face(egg(0.175, 0.18, 0.33, 0, 0, 0.02, 7, 6), bar([(0.05, 0.04, -0.07), (0.065, 0.15, -0.1)], 0.034, 5, 0.01).mirrored()),
                 *(leg.turn(x=x * 14, z=s * 5).at(s * 0.11, 0, x * -0.14) for x in (-1, 1) for s in (-1, 1)))
    piece.part("Horse", outside(horse, (0, 0.45, -0.05), (0.13, 0.125, 0.25)), "birch")
    mane = board(blob([(-0.07, -0.13, 0.055), (-0.045, -0.05, 0.06), (-0.01, 0.03, 0.06), (0.04, 0.1, 0.06), (0.11, 0.12, 0.05)], 13), 0.085, 0)
    piece.part("Mane", [mane.turn(y=-90).at(0, 0.7, 0.12), bar(curve([(0, 0.5, -0.29), (0, 0.52, -0.39), (0, 0.28, -0.44)], 2), 0.055, 5, 0.02)], "cream", "fabric")
    bridle = face(ring(0.086, 0.022, 7, 3).turn(x=90).at(0, 0, 0.07), button(0.024, 0.026).turn(y=78).at(0.068, 0.022, -0.01).mirrored())
    return piece.part("Saddle", [cushion(0.32, 0.09, 0.27).at(0, 0.53, -0.09), bridle], "red", "fabric")


def blocks():
    piece = small("Toy_blocks_a", 1253, "Building bricks", TOY)
    place = lambda shape: shape.turn(y=-8).at(0.02, 0, -0.07)
    gate = [(-0.19, 0), *circle(0.075, 8, 0, 0, 180, 0), (0.19, 0), (0.19, 0.1), (-0.19, 0.1)]
    cube = box(0.13, 0.11, 0.13, 0.016, skip="-y")

    def on_faces(outline, x):
        """A picture on the front and the outer side of the cube at x."""
        picture = board(outline, 0.02, 0, back=False).at(0, 0.055, 0.067)
        return place(join(picture, picture.turn(y=math.copysign(90, x))).at(x, 0, 0))

    piece.part("Red brick", [place(board(gate, 0.13, 0.014).at(0, 0.11, 0)), on_faces([(x, y - 0.034) for x, y in heart(0.07, 3)], 0.125)], "coral").part("Blue brick", place(cube.at(-0.125, 0, 0)), "sky")
    roof = place(board([(-0.12, 0), (0.12, 0), (0, 0.087)], 0.13, 0.014).at(0, 0.21, 0))
    log = cylinder(0.06, 0.13, 12, 0, bottom=True).turn(z=90).at(0.065, 0.06, 0).turn(y=28).at(-0.05, 0, 0.14)
    return piece.part("Yellow brick", [roof, log, on_faces(star(0.042, 5, 0.5), -0.125)], "sun").part("Green brick", place(cube.at(0.125, 0, 0)), "leaf")


def train():
    piece = Piece("Train_a", 1254, "Toy train", (2, 1, 1), "small", [TOY], level=2)
    piece.part("Engine", [box(0.32, 0.05, 0.19, 0.015, skip="-y").at(-0.285, 0.05, 0), cylinder(0.07, 0.2, 12).turn(z=90).at(-0.23, 0.15, 0), rod(0.1, 0.16, 0.17, skip="-y").at(-0.18, 0.09, 0), box(0.15, 0.035, 0.22, 0.014, skip="-y").at(-0.18, 0.25, 0),
                          turned([(0.024, 0), (0.026, 0.04), (0.045, 0.09), (0, 0.09)], 8, 0).at(-0.36, 0.205, 0)], "red")
    wagon = lambda wide: join(rod(wide - 0.02, 0.1, 0.17, skip="-y +y").at(0, 0.05, 0), box(wide, 0.035, 0.2, 0.014, skip="-y").at(0, 0.125, 0))
    piece.part("Wagon", wagon(0.26).at(0.055, 0, 0), "sky").part("Last wagon", wagon(0.22).at(0.345, 0, 0), "sun")
    wheel = turned([(0.05, 0), (0.05, 0.03), (0, 0.008)], 10, 0).turn(x=90)
    # Only the last wheels can be seen from their inner sides.
    wheels = join(wheel.copies(*((x, 0.05, 0.08) for x in (-0.37, -0.21, -0.015, 0.125, 0.285, 0.405))), flat(circle(0.05, 10)).turn(y=180).at(0.405, 0.05, 0.08))
    piece.part("Wheels", [wheels, wheels.size(1, 1, -1), rod(0.72, 0.02, 0.03).at(0.05, 0.06, 0), button(0.036, 0.016, 8).turn(y=-90).at(-0.428, 0.15, 0), rod(0.07, 0.07, 0.176).at(-0.18, 0.165, 0)], "ink")
    return piece.part("Load", ball(0.062, 8, 4, 0.075, lower=False).copies((0.0, 0.15, 0.01), (0.115, 0.15, -0.01), (0.345, 0.15, 0)), "leaf")


def doll_house():
    piece = stood("Doll_house_a", 1255, "Doll’s house", TOY, (2, 1, 3), level=3)
    spots = [(-0.25, 0.13), (0.25, 0.13), (-0.25, 0.35), (0, 0.35), (0.25, 0.35)]
    both = lambda shape: join(shape, shape.turn(y=180))  # front and back
    cross = join(rod(0.018, 0.13, 0.02, skip="-z -y +y"), rod(0.13, 0.018, 0.02, skip="-z -x +x").at(0, 0.056, 0))
    piece.part("Walls", [box(0.78, 0.53, 0.34, 0.014, skip="-y").at(0, 0.02, 0), board([(-0.39, 0.54), (0.39, 0.54), (0, 0.82)], 0.34, 0.005), cross.copies(*((x, y, 0.18) for x, y in spots))], "cream")
    # Each side of the roof has three rows of shingles.
    slope = [(0.47, 0.49), (0.47, 0.545), (0.33, 0.645), (0.33, 0.675), (0.17, 0.765), (0.17, 0.795), (0, 0.89)]
    sill = rod(0.17, 0.03, 0.05, skip="-y -z")
    piece.part("Roof", [board([(0, 0.82), *slope, *[(-x, y) for x, y in slope[-2::-1]]], 0.44, 0.012), box(0.1, 0.2, 0.1, 0.012, skip="-y").at(0.25, 0.64, -0.05), rod(0.13, 0.03, 0.13).at(0.25, 0.83, -0.05),
                        sill.copies(*((x, y - 0.03, 0.185) for x, y in spots))], "coral")
    piece.part("Windows", [both(rod(0.13, 0.13, 0.014, skip="-y -z").copies(*((x, y, 0.175) for x, y in spots))), both(board(heart(0.12, 4), 0.02, 0, back=False).at(0, 0.56, 0.172))], "lemon", "light")
    door = join(board(arch(0.15, 0.25, 6), 0.03, 0, back=False).at(0, 0.02, 0.18), button(0.014, 0.012, 6, 2).at(0.045, 0.13, 0.195))
    return piece.part("Door", [door, rod(0.92, 0.03, 0.46, skip="-y"), rod(0.2, 0.02, 0.05, skip="-y").at(0, 0.028, 0.2)], "teal").switch("Windows", on=False)


def robot():
    piece = small("Robot_a", 1256, "Tin robot", TOY, 2, level=3)
    piece.part("Robot", [box(0.22, 0.19, 0.17, 0.035, soft=True, skip="-y +y").at(0, 0.1, 0), box(0.29, 0.2, 0.2, 0.04, soft=True).at(0, 0.28, 0)], "foam", "metal")
    key = join(rod(0.09, 0.045, 0.018).at(0, -0.022, 0.0), rod(0.018, 0.018, 0.06).at(0, -0.009, 0.03))
    arm = join(grown([(0.1, 0.23, 0), (0.155, 0.2, 0.01), (0.165, 0.14, 0.035)], 0.026, 6, tip=False), ring(0.028, 0.026, 7, 3).turn(x=90).at(0.165, 0.112, 0.03))
    smile = grown([(-0.045, 0.338, 0.1), (-0.022, 0.322, 0.1), (0.022, 0.322, 0.1), (0.045, 0.338, 0.1)], 0.009, 4, tip=False)
    piece.part("Limbs", [box(0.095, 0.11, 0.15, 0.025, skip="-y").at(0.057, 0, 0.02).mirrored(), arm.mirrored(), button(0.044, 0.034, 10, 2).turn(y=90).at(0.143, 0.38, 0).mirrored(),
                         post(0, 0, 0.06, 0.01, 0.475, sides=4), egg(0.055, 0.055, 0.055, 0, 0.555, 0, 6), smile, key.at(0, 0.2, -0.14)], "coral", "metal")
    return piece.part("Lights", [button(0.036, 0.024, 9).at(0.06, 0.4, 0.098).mirrored(), board(heart(0.1, 3), 0.02, 0, back=False).at(0, 0.14, 0.088)], "sun", "light").switch("Lights")


def duck():
    piece = small("Duck_a", 1257, "Rubber duck", TOY, level=2)
    head = (0, 0.208, 0.06), (0.085, 0.078, 0.08)  # just below its surface
    duck = join(egg(0.28, 0.18, 0.34, 0, 0.09, -0.015, 14, 7), egg(0.19, 0.175, 0.18, 0, 0.208, 0.06, 12, 7), egg(0.12, 0.085, 0.19, sides=10, rings=6).turn(x=42).at(0, 0.13, -0.14),
                egg(0.1, 0.06, 0.2, sides=12).turn(z=90).turn(x=16, z=-14).at(0.114, 0.115, -0.035).mirrored())
    piece.part("Duck", outside(outside(duck, (0, 0.09, -0.015), (0.125, 0.08, 0.152)), *head), "sun", "plastic")
    beak = egg(0.1, 0.03, 0.08)
    return piece.part("Beak", outside(join(beak.turn(x=-10).at(0, 0.205, 0.155), beak.size(0.8, 0.8, 0.8).turn(x=14).at(0, 0.182, 0.15)), *head), "orange", "plastic").part(
        "Eyes", inked(button(0.018, 0.014, 8).size(1, 1.2, 1).turn(x=-14, y=36).at(0.052, 0.236, 0.123).mirrored()), "ink", "plastic")


def tent():
    piece = stood("Tent_a", 1258, "Play tent", TOY, (3, 3, 6), level=4)
    poles = [bar([(x * 0.64, 0.02, z * 0.64), (-x * 0.06, 1.7, -z * 0.06)], 0.036, 6) for x in (-1, 1) for z in (-1, 1)]
    piece.part("Poles", poles, "oak")
    a, top = 0.62, 1.52
    side = board([(-a, 0), (a, 0), (0.05, top), (-0.05, top)], 0.02, 0).turn(x=-22.3).at(0, 0, a)
    front = [board([(-a, 0), (-0.16, 0), (0.0, top * 0.72), (-0.05, top), (-0.08, top)], 0.02, 0).turn(x=-22.3).at(0, 0, a), board([(a, 0), (0.16, 0), (0.0, top * 0.72), (0.05, top), (0.08, top)], 0.02, 0).turn(x=-22.3).at(0, 0, a)]
    piece.part("Cloth", front + [side.turn(y=90), side.turn(y=180), side.turn(y=270)], "cream", "fabric")
    piece.part("Stars", [gem(star(r), 0.04).at(x, y).turn(x=-22.3).at(0, 0, a + 0.014).turn(y=turn) for turn in (-90, 90, 180) for x, y, r in ((-0.12, 0.42, 0.16), (0.1, 0.88, 0.1))], "coral", "fabric")
    return piece.part("Cushion", cushion(0.6, 0.14, 0.6).at(0, 0, 0.1), "sky", "fabric")


def slide():
    piece = stood("Slide_a", 1259, "Slide", TOY, (1, 4, 4), level=3)
    piece.part("Steps", [rod(0.046, 1.1, 0.046, skip="-y").copies((-0.19, 0, -0.88), (0.19, 0, -0.88), (-0.19, 0, -0.45), (0.19, 0, -0.45)), box(0.4, 0.05, 0.46, 0.014).at(0, 0.78, -0.66),
                         *(rod(0.36, 0.04, 0.06, skip="-x +x").at(0, y, -0.89) for y in (0.18, 0.38, 0.58)), bar([(0, 1.08, -0.9), (0, 1.08, -0.44)], 0.025, 5).copies((-0.19, 0, 0), (0.19, 0, 0))], "sky")
    way = [(-0.45, 0.82), (-0.1, 0.6), (0.35, 0.24), (0.65, 0.1), (0.93, 0.08)]
    floor = [(x, y - 0.035) for x, y in way]
    wall = [(x, y + 0.11) for x, y in way]
    return piece.part("Slide", [board(way + floor[::-1], 0.38, 0).turn(y=-90), *(board(wall + floor[::-1], 0.04, 0.012).turn(y=-90).at(x, 0, 0) for x in (-0.19, 0.19)), rod(0.3, 0.05, 0.05).at(0, 0, 0.86)], "coral", "plastic")


def kite():
    piece = Piece("Kite_a", 1260, "Kite", (2, 1, 4), "wall", [TOY, 23], level=2)
    # Its wings lean back from the spar, so that both halves catch different light.
    wing = lambda shape: shape.turn(y=13).at(0, 0, 0.13)
    half = wing(board([(0, 0.36), (0.44, 0.85), (0, 1.17)], 0.025, 0.008))
    piece.part("Kite", half, "coral", "fabric").part("Other half", half.size(-1, 1, 1), "sun", "fabric")
    bow = board([(-0.075, -0.045), (0, -0.012), (0.075, -0.045), (0.075, 0.045), (0, 0.012), (-0.075, 0.045)], 0.03, 0)
    face = [wing(button(0.034, 0.02, 8).size(1, 1.3, 1).at(0.11, 0.87, 0.01)).mirrored(), bar(curve([(-0.1, 0.77, 0.122), (-0.05, 0.728, 0.142), (0, 0.715, 0.152), (0.05, 0.728, 0.142), (0.1, 0.77, 0.122)], 1), 0.014, 5)]
    return piece.part("Tail", [bar(curve([(0, 0.37, 0.12), (0.06, 0.28, 0.06), (-0.06, 0.17, 0.05), (0.08, 0.04, 0.05)], 2), 0.013, 4), bow.turn(z=30).at(0.05, 0.28, 0.07), bow.turn(z=-35).at(-0.05, 0.17, 0.06), bow.turn(z=20).at(0.07, 0.075, 0.06), inked(*face)], "sky", "fabric")


# --- Music ---


def rim(radius, width, height, sides=8):
    """The edge around a loudspeaker that looks at the viewer."""
    return turned([(radius + width / 2, 0), (radius + width / 6, height), (radius - width / 2, 0)], sides, 0).turn(x=90)


def piano():
    piece = stood("Piano_master", 1261, "Grand piano", MUSIC, (4, 4, 6), level=2)
    outline = [(-0.92, 0.6), (0.92, 0.6), *curve([(0.92, -0.1), (0.84, -0.34), (0.6, -0.46), (0.34, -0.58), (0.2, -0.79), (-0.05, -0.93), (-0.5, -0.95), (-0.92, -0.8)], 2)]
    lie = lambda points, thick, y, **more: board([(x, -z) for x, z in points], thick, 0.025, **more).turn(x=-90).at(0, y, 0)
    piece.part("Case", [lie(outline, 0.24, 0.62), lie([(x * 0.98, z) for x, z in outline[:2]] + [(0.9, 0.92), (-0.9, 0.92)], 0.07, 0.54),
                        box(0.08, 0.22, 0.34, 0.02).copies((-0.88, 0.5, 0.75), (0.88, 0.5, 0.75)), turned([(0.04, 0), (0.065, 0.5)], 8).copies((-0.78, 0, 0.62), (0.78, 0, 0.62), (-0.45, 0, -0.72)),
                        rod(0.1, 0.4, 0.05).at(0, 0.1, 0.42), rod(0.26, 0.04, 0.1).at(0, 0.06, 0.44)], "ink")
    lid = [(-0.92, 0.25)] + [(0.92, 0.25)] + outline[2:]
    piece.part("Lid", [board([(x + 0.92, -z) for x, z in lid], 0.035, 0.01).turn(x=-90).turn(z=27).at(-0.92, 0.77, 0), grown([(0.55, 0.72, -0.1), (0.42, 1.42, -0.1)], 0.012, 4, tip=False)], "ink")
    piece.part("White keys", [rod(1.66, 0.04, 0.2, skip="-y").at(0, 0.575, 0.77)], "paper", "plastic")
    black = [rod(0.04, 0.03, 0.12, skip="-y -z").at((i - 12) * 0.066 + 0.033, 0.614, 0.735) for i in range(25) if i % 7 not in (2, 6)]
    piece.part("Black keys", black, "black", "plastic")
    return piece.part("Strings", [lie([(x * 0.9, z * 0.9) for x, z in lid], 0.02, 0.742, back=False), rod(0.6, 0.2, 0.02).turn(x=-12).at(0, 0.75, 0.4)], "gold", "metal")


def guitar(key, number, name, paint, electric=False, **more):
    piece = stood(key, number, name, MUSIC, (1, 1, 4), **more)
    lean = lambda *shapes: join(*shapes).turn(x=-9).at(0, 0.06, 0.06)
    knob = cylinder(0.018, 0.02, 6, 0).turn(x=90)
    if electric:
        outline = curve([(0, 0.01), (0.16, 0.02), (0.215, 0.13), (0.165, 0.26), (0.19, 0.42), (0.12, 0.46), (0.05, 0.37), (-0.05, 0.37), (-0.12, 0.52), (-0.2, 0.47), (-0.165, 0.27), (-0.215, 0.13), (-0.15, 0.02), (0, 0.01)], 2)[:-1]
        low, more_silver = 0.33, [rod(0.11, 0.035, 0.025, skip="-z").copies((0, 0.2, 0.057), (0, 0.29, 0.057)), rod(0.13, 0.03, 0.03, skip="-z").at(0, 0.11, 0.06), knob.copies((0.14, 0.16, 0.046), (0.12, 0.09, 0.046))]
    else:
        outline = [(x, y + 0.26) for x, y in blob([(0, -0.05, 0.21), (0, 0.14, 0.155)], 24)]
        low, more_silver = 0.4, []
    piece.part("Body", lean(board(outline, 0.1, 0.025)), paint)
    plate = board([(-0.05, 0.16), (0.09, 0.06), (0.17, 0.1), (0.12, 0.25), (0.1, 0.33), (-0.1, 0.33), (-0.12, 0.26)], 0.012, 0, back=False).at(0, 0, 0.053) if electric else box(0.17, 0.04, 0.03, 0.01, skip="-z").at(0, 0.12, 0.06)
    piece.part("Neck", lean(rod(0.065, 0.98 - low, 0.04).at(0, low, 0.05), board([(-0.035, 0), (0.035, 0), (0.065, 0.15), (0, 0.17), (-0.065, 0.15)], 0.035, 0.01).at(0, 0.95, 0.045), plate), "walnut")
    if not electric:
        piece.part("Sound hole", inked(lean(flat(circle(0.062, 14)).at(0, 0.315, 0.056))), "bark")
    pegs = rod(0.036, 0.024, 0.024).copies(*((s * 0.072, 0.99 + k * 0.042, 0.045) for s in (-1, 1) for k in range(3)))
    frets = rod(0.067, 0.012, 0.012, skip="-y -z").copies(*((0, y, 0.073) for y in (0.56, 0.65, 0.75, 0.86)))
    return piece.part("Stand", [bar([(0, 0.42, -0.12), (x, 0.015, z)], 0.018, 4) for x, z in ((0, -0.2), (-0.16, 0.12), (0.16, 0.12))] + [lean(pegs, frets, *more_silver)], "silver", "metal")


def speaker(key, number, name, size, paint, cones=2, **more):
    piece = stood(key, number, name, MUSIC, size, "table", **more)
    width, height = size[0] * 0.5 - 0.06, size[2] * LAYER
    piece.part("Box", box(width, height - 0.05, 0.4, 0.045, soft=True).at(0, 0.05, 0), paint, "wood")
    each = (height - 0.14) / cones
    spots = [(0.095 + each * (i + 0.5), min(width * 0.36, each * 0.42) * (1 if i == 0 else 0.74)) for i in range(cones)]
    front = box(width - 0.08, height - 0.13, 0.035, 0.016, skip="-z").at(0, 0.09, 0.2)
    piece.part("Cones", inked(front, rod(width - 0.14, height * 0.4, 0.025, skip="+z").at(0, height * 0.3, -0.202), *(rim(r * 0.66, r * 0.2, 0.012).at(0, y, 0.217) for y, r in spots)), "coal", "plastic")
    domes = [join(rim(r, 0.042, 0.03).at(0, 0, 0.012), button(r * 0.42, 0.03, 8).at(0, 0, 0.012)).at(0, y, 0.205) for y, r in spots]
    return piece.part("Rings", [feet(width, 0.4, 0.07, 0.035, 0.06), *domes], "sun", "metal")


def mixer():
    piece = Piece("SoundPanel", 1266, "Sound wall panel", (2, 1, 3), "wall", [MUSIC, 23])
    piece.part("Board", box(0.92, 0.84, 0.05, 0.015).at(0, 0.03, 0.025), "violet", "fabric")
    wedge = box(0.265, 0.245, 0.1, 0.036, puff=0.25, skip="-z")
    spots = [((i - 1) * 0.295, 0.065 + j * 0.265, 0.08) for i in range(3) for j in range(3)]
    piece.part("Foam", wedge.copies(*spots[0::2]), "lilac", "fabric")
    return piece.part("Other foam", wedge.copies(*spots[1::2]), "indigo", "fabric")


def drums():
    piece = stood("Drums_a", 1267, "Drum kit", MUSIC, (3, 3, 4), level=3)
    # Radius, height and place of each drum: the large one lies, two lean on it, two stand beside it.
    drum = [(0.31, 0.34, lambda shape: shape.turn(x=90).at(0, 0.325, 0.1)), *((0.155, 0.18, lambda shape, x=x: shape.turn(x=16, z=-x * 50).at(x, 0.62, 0.22)) for x in (-0.17, 0.17)),
            (0.2, 0.42, lambda shape: shape.at(0.5, 0.1, -0.16)), (0.18, 0.16, lambda shape: shape.at(-0.48, 0.44, -0.16))]
    piece.part("Shells", [place(turned([(r, 0), (r, h)], 12)) for r, h, place in drum] + [drum[0][2](turned([(0.31, 0), (0, 0.01)], 12).turn(x=180))], "red")
    piece.part("Skins", [place(turned([(r - 0.003, 0.013), (0, 0.018)], 12).at(0, h, 0)) for r, h, place in drum], "paper", "fabric")
    cymbal = turned([(0, 0), (0.22, 0), (0.06, 0.03), (0, 0.055)], 14, 0)
    piece.part("Cymbals", [cymbal.turn(x=14, z=8).at(-0.5, 0.98, 0.2), cymbal.turn(x=14, z=-8).at(0.5, 1.08, 0.2)], "sun", "metal")
    hoop = lambda r: turned([(r, -0.035), (r + 0.02, 0.018), (r - 0.015, 0.018)], 12, 0)
    return piece.part("Stands", [place(hoop(r).at(0, h, 0)) for r, h, place in drum] + [post(x, z, h, 0.016, sides=4) for x, z, h in ((-0.5, 0.2, 0.99), (0.5, 0.2, 1.09), (-0.48, -0.16, 0.44))] +
                      [grown([(0, 0.14, 0), (0, 0.015, 0.17)], 0.014, 3, tip=False).around(3).at(x, 0, z) for x, z in ((-0.5, 0.2), (0.5, 0.2), (-0.48, -0.16))] + [post(0, 0.19, 0.12, 0.016, sides=4).around(3).at(0.5, 0, -0.16)], "silver", "metal").sticker(sheet(0.36, 0.36, 0, 0.145, 0.464))


def microphone():
    piece = stood("Microphone_a", 1268, "Microphone", MUSIC, (1, 1, 5), level=2)
    hold = lambda *shapes: join(*shapes).turn(x=28).at(0, 1.08, -0.05)
    piece.part("Stand", [turned([(0.2, 0), (0.195, 0.035), (0.02, 0.1)], 14, 0), post(0, 0, 1.1, 0.022), cylinder(0.036, 0.09, 8, 0).at(0, 0.72, 0), hold(turned([(0, 0), (0.04, 0), (0.06, 0.24)], 10))], "ink", "metal")
    return piece.part("Microphone", hold(egg(0.21, 0.21, 0.21, 0, 0.325, 0, 12, 6), turned([(0.1, 0.29), (0.12, 0.3), (0.12, 0.335), (0.1, 0.34)], 12, 0), turned([(0.05, 0.2), (0.08, 0.22), (0.07, 0.255)], 10, 0)), "silver", "metal")


def turntable():
    piece = Piece("Record_player_a", 1269, "Record player", (1, 1, 1), "small", [MUSIC], level=2)
    lid = lambda shape: shape.turn(x=-10).at(0, 0.09, -0.155)
    piece.part("Case", [box(0.47, 0.12, 0.38, 0.025).at(0, 0, 0.03), lid(box(0.47, 0.17, 0.045, 0.018))], "oak")
    piece.part("Record", turned([(0.155, 0), (0.155, 0.014), (0, 0.019)], 18, 0).at(-0.05, 0.12, 0.04), "ink", "plastic")
    piece.part("Label", [cylinder(0.056, 0.008, 12, 0).at(-0.05, 0.138, 0.04), lid(rod(0.4, 0.12, 0.01, skip="-z").at(0, 0.03, 0.025))], "coral", "fabric")
    return piece.part("Arm", [cylinder(0.034, 0.045, 8, 0).at(0.165, 0.12, -0.08), bar([(0.165, 0.17, -0.08), (0.165, 0.17, 0.08), (0.07, 0.155, 0.12)], 0.014, 4),
                              cylinder(0.022, 0.014, 8, 0).at(0.175, 0.12, 0.16), rod(0.05, 0.035, 0.02).copies((-0.13, 0.09, 0.22), (0.13, 0.09, 0.22))], "silver", "metal")


def jukebox():
    piece = stood("Jukebox_a", 1270, "Jukebox", MUSIC, (2, 1, 5), level=7, price=200)
    piece.part("Case", [board(arch(0.86, 1.4, 10), 0.36, 0.04).at(0, 0.05, -0.02), box(0.96, 0.13, 0.46, 0.03)], "red")
    bow = lambda r: [(x, y, 0.17) for x, y in [(r, 0.14)] + circle(r, 8, 0, 1.01, 0, 180) + [(-r, 0.14)]]
    piece.part("Lights", [grown(bow(0.36), 0.042, 4, tip=False)], "sun", "light")
    piece.part("Inner lights", [grown(bow(0.28), 0.03, 4, tip=False)], "foam", "glow")
    piece.part("Window", board([(-0.22, 0.78), (0.22, 0.78)] + circle(0.22, 8, 0, 1.0, 0, 180), 0.02, 0, back=False).at(0, 0, 0.165), "ice", "glass", source="Mat_plain")
    # The record that plays, the keys to choose one, and slits at the back.
    record = turned([(0.15, 0.007), (0.06, 0.02), (0.05, 0.012), (0, 0.012)], 14, 0).turn(x=90).at(0, 0.98, 0.17)
    keys = rod(0.05, 0.05, 0.02, skip="-y -z").copies(*(((i - 2.5) * 0.072, 0.645, 0.212) for i in range(6)))
    return piece.part("Front", [box(0.46, 0.4, 0.03, 0.012, skip="-z").at(0, 0.14, 0.165), box(0.5, 0.13, 0.08, 0.02, skip="-z").at(0, 0.6, 0.175), record, keys,
                                rod(0.5, 0.05, 0.03, skip="-y +z").copies(*((0, 0.3 + 0.11 * k, -0.21) for k in range(5)))], "cream", "metal").switch("Lights").sticker(sheet(0.34, 0.34, 0, 0.17, 0.184))


def keyboard():
    piece = stood("Keyboard_a", 1271, "Keyboard", MUSIC, (3, 1, 3), level=2)
    piece.part("Keyboard", [box(1.42, 0.1, 0.42, 0.035).at(0, 0.72, 0), box(1.42, 0.045, 0.13, 0.02, skip="-y").at(0, 0.81, -0.14)], "coral", "plastic")
    # Only the outer sides of the first and the last key can be seen.
    piece.part("White keys", [rod(0.079, 0.025, 0.27, skip="-x +x -y -z").copies(*(((i - 7) * 0.086, 0.815, 0.045) for i in range(15))), rod(1.283, 0.025, 0.27, skip="-y +y -z +z").at(0, 0.815, 0.045)], "paper", "plastic")
    piece.part("Black keys", [rod(0.045, 0.025, 0.13, skip="-y").copies(*(((i - 6.5) * 0.086, 0.838, 0.015) for i in range(14) if i % 7 not in (2, 6))),
                              rod(0.26, 0.012, 0.07, skip="-y").at(0, 0.853, -0.14), *(rod(0.045, 0.022, 0.045, skip="-y").at(x, 0.853, -0.14) for x in (-0.56, -0.46, -0.36, 0.36, 0.46, 0.56))], "black", "plastic")
    cross = bar([(-0.42, 0.03, 0), (0.42, 0.72, 0)], 0.026, 5)
    return piece.part("Stand", [cross.at(0, 0, 0.02), cross.size(-1, 1, 1).at(0, 0, -0.02), rod(0.06, 0.05, 0.38).copies((-0.42, 0, 0), (0.42, 0, 0))], "ink", "metal")


def boombox():
    piece = Piece("Boombox_a", 1272, "Boombox", (1, 1, 1), "small", [MUSIC], level=2)
    piece.part("Case", [board(rectangle(0.48, 0.21, 0.06, 2, 0, 0.005), 0.17, 0.025), grown([(-0.17, 0.2, 0), (-0.15, 0.275, 0), (0.15, 0.275, 0), (0.17, 0.2, 0)], 0.017, 6, tip=False)], "mint", "plastic")
    cone = join(turned([(0.066, 0.004), (0, 0.004)], 12, 0).turn(x=90), button(0.03, 0.018, 8, 2).at(0, 0, 0.004))
    piece.part("Speakers", inked(cone.copies((-0.137, 0.1, 0.084), (0.137, 0.1, 0.084)), rod(0.12, 0.075, 0.02, skip="-z").at(0, 0.045, 0.09), rod(0.26, 0.09, 0.02, skip="+z").at(0, 0.05, -0.09)), "ink", "plastic")
    reels = turned([(0.019, 0), (0.01, 0)], 7).turn(x=90).copies((-0.028, 0.084, 0.104), (0.028, 0.084, 0.104))
    return piece.part("Buttons", [rim(0.066, 0.02, 0.02, 14).copies((-0.137, 0.1, 0.084), (0.137, 0.1, 0.084)), reels, rod(0.024, 0.024, 0.022, skip="-z").copies(*(((i - 1.5) * 0.034, 0.145, 0.09) for i in range(4)))], "sun", "plastic")


# --- Screens and games ---


def picture(width, height, place, corner=0.01):
    """What a screen shows: a little land in evening light, cut off at its lower corners."""
    thin = lambda points: place(flat(points).at(0, 0, 0.004))
    hills = curve([(width / 2, height * 0.4), (width * 0.27, height * 0.54), (0, height * 0.3), (-width * 0.24, height * 0.46), (-width / 2, height * 0.26)], 3)[:, :2]
    ridge = [(corner - width / 2, 0), (width / 2 - corner, 0), (width / 2, corner), *hills, (-width / 2, corner)]
    return thin(ridge), thin(circle(height * 0.16, 12, width * 0.2, height * 0.74))


def television(key, number, name, size, stands="small", body="ink", style="flat", **more):
    wide, high = size
    piece = Piece(key, number, name, (wide, 1, high), stands, [SCREEN], **more)
    width, height = wide * 0.5 - 0.08, high * LAYER - (0.13 if style == "flat" else 0.2)
    if style == "flat":
        low = 0.1
        piece.part("Case", [box(width, height, 0.06, 0.018).at(0, low, 0), box(width * 0.6, height * 0.45, 0.05, 0.02, skip="+z").at(0, 0.16, -0.05), rod(0.14, 0.1, 0.05, skip="-y +y").at(0, 0.02, -0.01), box(width * 0.45, 0.03, 0.26, 0.014, skip="-y")], body, "plastic")
        face, w, h, bottom = 0.031, width - 0.06, height - 0.06, low + 0.03
    else:
        piece.part("Case", [box(width, height, 0.36, 0.06, soft=True).at(0, 0.06, -0.02), box(width * 0.7, height * 0.65, 0.05, 0.02, skip="+z").at(0, 0.06 + height * 0.18, -0.215), feet(width, 0.34, 0.08, 0.03)], body, "wood")
        face, w, h, bottom = 0.165, width * 0.64, height * 0.72, 0.06 + height * 0.14
    x, corner = (0, 0.02) if style == "flat" else (-width * 0.12, 0.07)
    piece.part("Screen", board(rectangle(w, h, corner, 2, x, bottom), 0.012, 0, back=False).at(0, 0, face), "sky", "light")
    hills, sun = picture(w + 0.004, h - 0.02, lambda shape: shape.at(x, bottom, face + 0.006), corner * 0.6)
    piece.part("Hills", hills, "violet", "glow").part("Sun", sun, "sun", "glow")
    if style != "flat":
        piece.part("Knobs", [cylinder(0.036, 0.035, 8, 0).turn(x=90).copies((width * 0.35, 0.06 + height * 0.74, 0.155), (width * 0.35, 0.06 + height * 0.56, 0.155)),
                             rod(0.11, 0.022, 0.02, skip="-y -z").copies(*((width * 0.35, 0.06 + height * y, 0.165) for y in (0.2, 0.27, 0.34))),
                             bar([(0, 0.05 + height, 0), (0.13, height + 0.18, 0)], 0.011, 4).mirrored()], "gold", "metal")
    return piece.switch("Screen")


def arcade(key, number, name, paint, trim, **more):
    piece = stood(key, number, name, SCREEN, (2, 2, 6), **more)
    profile = [(-0.36, 0), (0.3, 0), (0.32, 0.72), (0.46, 0.8), (0.44, 0.9), (0.14, 1.02), (0.06, 1.42), (0.26, 1.5), (0.26, 1.72), (-0.36, 1.72)]
    piece.part("Cabinet", [board(profile, 0.06, 0.014).turn(y=-90).copies((-0.37, 0, 0), (0.37, 0, 0)), rod(0.46, 0.05, 0.03, skip="-y +z").copies(*((0, 0.3 + 0.11 * k, -0.35) for k in range(4)))], paint)
    inner = [(x - 0.025 if x > 0 else x + 0.02, y) for x, y in profile]
    piece.part("Inside", board(inner, 0.7, 0).turn(y=-90), "ink")
    lean = lambda shape: shape.turn(x=-11.5).at(0, 1.03, 0.13)
    piece.part("Screen", lean(rod(0.58, 0.36, 0.02, skip="-z").at(0, 0.02, 0)), "indigo", "light")
    bugs = [lean(rod(0.05, 0.04, 0.012, skip="-y -z").at(x * 0.11, y, 0.014)) for x, y in ((-2, 0.3), (-1, 0.3), (0, 0.3), (1, 0.3), (2, 0.3), (-1.5, 0.23), (-0.5, 0.23), (0.5, 0.23), (1.5, 0.23), (0.3, 0.06))]
    piece.part("Picture", bugs, "lime", "glow")
    piece.part("Sign", rod(0.66, 0.17, 0.03, skip="-z").at(0, 1.525, 0.245), trim, "glow")
    lie = lambda shape, x: shape.turn(x=21).at(x, 0.955, 0.31)
    return piece.part("Buttons", [lie(join(post(0, 0, 0.08, 0.01, sides=5), ball(0.03, 7, 4).at(0, 0.07, 0)), -0.16)] + [lie(cylinder(0.028, 0.02, 8, 0), x) for x in (0.05, 0.14, 0.23)], "red", "plastic").switch("Screen").sticker(sheet(0.46, 0.46, 0, 0.14, 0.293))


def computer():
    piece = Piece("Computer_a", 1276, "Computer", (1, 1, 2), "small", [SCREEN], level=2)
    piece.part("Case", [box(0.46, 0.36, 0.05, 0.02).at(0, 0.13, -0.09), box(0.3, 0.2, 0.04, 0.018, skip="+z").at(0, 0.2, -0.13), rod(0.07, 0.14, 0.035, skip="-y +y").at(0, 0.01, -0.095), cylinder(0.11, 0.02, 12, 0).at(0, 0, -0.1),
                        rod(0.3, 0.014, 0.026, skip="-y").copies(*((-0.035, 0.022, 0.09 + 0.038 * k) for k in range(3)))], "white", "plastic")
    piece.part("Screen", rod(0.41, 0.27, 0.012, skip="-z").at(0, 0.195, -0.062), "sky", "light")
    piece.part("Windows", [rod(0.2, 0.13, 0.008, skip="-z").at(-0.07, 0.295, -0.054), rod(0.14, 0.1, 0.008, skip="-z").at(0.11, 0.22, -0.05)], "paper", "glow")
    return piece.part("Keys", [box(0.34, 0.028, 0.14, 0.01, skip="-y").at(-0.035, 0, 0.13), ball(0.034, 8, 4, 0.03, lower=False).size(1, 1, 1.3).at(0.195, 0, 0.13), button(0.016, 0.01, 6, 2).at(0, 0.163, -0.066)], "silver", "plastic").switch("Screen")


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
    piece.part("Roll", [box(2.4, 0.13, 0.13, 0.04).at(0, 1.62, 0.07), bar([(-1.12, 0.25, 0.055), (1.12, 0.25, 0.055)], 0.035, 7), ring(0.05, 0.022, 7, 3).turn(x=90).at(0, 0.165, 0.055)], "coal", "metal")
    piece.part("Screen", rod(2.16, 1.36, 0.02).at(0, 0.28, 0.05), "ice", "light")
    hills, sun = picture(2.18, 1.3, lambda shape: shape.at(0, 0.28, 0.064))
    return piece.part("Hills", hills, "teal", "glow").part("Sun", sun, "coral", "glow").switch("Screen").sticker(sheet(1, 1, -0.35, 0.46, 0.08))


def pinball():
    piece = stood("Pinball_a", 1279, "Pinball machine", SCREEN, (1, 2, 5), level=8, price=200)
    lie = lambda *shapes: join(*shapes).turn(x=6).at(0, 0.78, 0.03)  # y = 0 is the field
    piece.part("Case", [lie(box(0.46, 0.34, 0.88, 0.025).at(0, -0.34, 0)), box(0.36, 0.2, 0.14, 0, skip="-y +y").at(0, 0.74, -0.38), box(0.5, 0.58, 0.2, 0.03).at(0, 0.9, -0.38)], "berry")
    piece.part("Legs", [post(0, 0, 0.6, 0.034, end=0.022, sides=5).copies((-0.2, 0, 0.42), (0.2, 0, 0.42), (-0.2, 0, -0.36), (0.2, 0, -0.36)), lie(rod(0.035, 0.05, 0.88).at(0.217, -0.01, 0).mirrored(), rod(0.47, 0.05, 0.06).at(0, -0.01, 0.43)),
                        rod(0.17, 0.17, 0.02, skip="-z").at(-0.07, 0.48, 0.47)], "silver", "metal")
    piece.part("Field", lie(rod(0.4, 0.012, 0.82, skip="-y")), "navy", "light")
    flipper = bar([(0.13, 0.025, 0.24), (0.035, 0.025, 0.31)], 0.022, 4, 0.014)
    bumper = turned([(0.056, 0.01), (0.056, 0.05), (0, 0.065)], 9, 0)
    ramp = grown(curve([(-0.15, 0.02, 0.12), (-0.16, 0.05, -0.14), (-0.06, 0.06, -0.3), (0.1, 0.05, -0.3), (0.16, 0.02, -0.14)], 2), 0.015, 4, tip=False)
    piece.part("Bumpers", [lie(bumper.copies((-0.075, 0, -0.14), (0.085, 0, -0.1), (0, 0, 0.03)), flipper.mirrored(), ramp), button(0.03, 0.03).at(0.14, 0.56, 0.465), button(0.03, 0.02).turn(y=90).at(0.228, 0.67, 0.34).mirrored()], "sun", "plastic")
    return piece.part("Sign", [rod(0.42, 0.44, 0.02, skip="-z").at(0, 0.97, -0.275)], "sky", "glow").part("Star", board(star(0.17, 5, 0.5), 0.016, 0, back=False).at(0, 1.18, -0.258), "lemon", "glow").switch("Field")


# --- Sports ---


def football():
    piece = small("Ball_a", 1280, "Football", SPORT, level=2)
    patch = lambda radius, corners: turned([(radius, 0), (0, 0)], corners, 0).turn(x=90)
    field = domed(patch(0.0582, 6), 0.14)
    half = join(*(field.turn(x=-up, y=36 + 72 * i) for up in (52.6, 10.8) for i in range(5)))
    piece.part("Ball", join(half, half.turn(x=180)).at(0, 0.14, 0), "white", "plastic")
    # Half of each seam belongs to the spot from whose corner it starts.
    seam = sheet(0.007, 0.029).turn(x=-5).at(0, 0.049, 0.001)
    spot = domed(join(patch(0.0491, 5), *(seam.turn(z=72 * i) for i in range(5))), 0.14)
    half = join(*(spot.turn(x=-26.6, y=72 * i) for i in range(5)))
    return piece.part("Spots", inked(half, half.turn(x=180), spot.turn(z=180).turn(x=-90)).at(0, 0.14, 0), "ink", "plastic")


def basketball():
    piece = small("Ball_b", 1281, "Basketball", SPORT)
    piece.part("Ball", egg(0.28, 0.28, 0.28, 0, 0.14, 0, 16, 8), "orange", "plastic")
    line = lambda y: turned([(math.sqrt(r * r - y * y), y + h) for r, h in ((0.134, -0.006), (0.144, -0.006), (0.144, 0.006), (0.134, 0.006))], 16, 0)
    return piece.part("Lines", inked(line(0), line(0).turn(z=90), line(0.075).turn(x=90), line(-0.075).turn(x=90)).turn(z=20).at(0, 0.14, 0), "ink", "plastic")


def hoop():
    piece = stood("Hoop_a", 1282, "Basketball hoop", SPORT, (2, 2, 7), level=3)
    piece.part("Stand", [box(0.6, 0.14, 0.4, 0.04, soft=True).at(0, 0, -0.26), cylinder(0.045, 1.7, 6, 0).at(0, 0.1, -0.3), rod(0.07, 0.07, 0.2).at(0, 1.6, -0.22)], "ink", "metal")
    piece.part("Board", box(0.86, 0.58, 0.04, 0.014).at(0, 1.46, -0.1), "white", "plastic")
    piece.part("Lines", inked(sheet(0.3, 0.025).copies((0, 1.62, -0.073), (0, 1.82, -0.073)), sheet(0.025, 0.2).copies((-0.14, 1.63, -0.073), (0.14, 1.63, -0.073)), down=0.3), "red", "plastic")
    piece.part("Ring", ring(0.18, 0.04, 14, 3).at(0, 1.58, 0.1), "orange", "metal")
    strings = [grown([(0, 1.58, 0.17), (0.05 * s, 1.34, 0.1)], 0.007, 3, tip=False) for s in (-1, 1)]
    return piece.part("Net", join(*strings).around(7).at(0, 0, 0.1), "white", "fabric")


def skateboard():
    piece = small("Skateboard_a", 1283, "Skateboard", SPORT, level=2)
    place = lambda *shapes: join(*shapes).turn(y=35)
    half = [(0.25, 0, 0.15), (0.247, 0.03, 0.149), (0.233, 0.058, 0.141), (0.205, 0.08, 0.122), (0.16, 0.088, 0.1), (0.11, 0.088, 0.094)]
    piece.part("Deck", place(plank(half + [(-z, wide, high) for z, wide, high in half[::-1]], 0.026)), "mint")
    wheel = turned([(0, 0), (0.036, 0), (0.036, 0.035), (0, 0.02)], 10, 0).turn(z=-90)
    return piece.part("Wheels", place(wheel.copies((0.045, 0.036, -0.13), (0.045, 0.036, 0.13)).mirrored(), rod(0.12, 0.045, 0.035).copies((0, 0.04, -0.13), (0, 0.04, 0.13)),
                                      gem(star(0.065), 0.016).turn(x=-90).at(0, 0.109, 0), rod(0.14, 0.012, 0.018, skip="-y").copies((0, 0.101, -0.09), (0, 0.101, 0.09))), "coral", "plastic")


def weights():
    piece = small("Weights_a", 1284, "Dumb-bells", SPORT)
    head = join(board(circle(0.085, 6), 0.085, 0.02), cylinder(0.045, 0.054, 8, 0).turn(x=90)).turn(y=90).at(0.125, 0.073, 0)
    one = join(head.mirrored(), grown([(-0.12, 0.073, 0), (0.12, 0.073, 0)], 0.022, 6, tip=False))
    return piece.part("Weights", one.turn(y=10).at(0.02, 0, -0.12), "sky", "metal").part("Other weights", one.turn(y=-12).at(-0.02, 0, 0.112), "coral", "metal")


def trampoline():
    piece = stood("Trampoline_a", 1285, "Trampoline", SPORT, (4, 4, 2), level=4)
    piece.part("Frame", [turned([(0.88, 0.38), (0.9, 0.43)], 20), grown([(0, 0.42, 0.88), (0, 0.02, 0.9), (0.22, 0.02, 0.87), (0.22, 0.4, 0.85)], 0.024, 4, tip=False).around(4, 45)], "silver", "metal")
    piece.part("Pad", turned([(0.92, 0.42), (0.9, 0.48), (0.7, 0.49), (0.66, 0.45)], 20, 0), "sky", "fabric")
    return piece.part("Mat", turned([(0.69, 0.455), (0, 0.455)], 20), "ink", "fabric")


def ping_pong():
    piece = stood("Ping_pong_a", 1286, "Table tennis", SPORT, (5, 3, 3), level=10, price=285)
    top, lying = 0.8, "-x +x -y -z +z"
    piece.part("Table", [box(2.36, 0.05, 1.34, 0.014).at(0, top - 0.05, 0)], "teal")
    piece.part("Lines", [rod(2.34, 0.004, 0.03, lying).copies((0, top, 0), (0, top, 0.64), (0, top, -0.64)), rod(0.03, 0.004, 1.3, lying).copies((-1.15, top, 0), (1.15, top, 0))], "white", "plastic")
    piece.part("Net", [rod(0.012, 0.08, 1.4).at(0, top, 0), rod(0.03, 0.095, 0.03).copies((0, top, 0.69), (0, top, -0.69))], "paper", "fabric")
    piece.part("Legs", [rod(0.05, top - 0.04, 0.05, skip="+y").copies(*((x, 0, z) for x in (-0.8, 0.8) for z in (-0.5, 0.5))), rod(0.04, 0.04, 1.0).copies((-0.8, 0.2, 0), (0.8, 0.2, 0))], "ink", "metal")
    bat = join(cylinder(0.11, 0.024, 12, 0), rod(0.045, 0.024, 0.13, skip="-y").at(0, 0, 0.16))
    return piece.part("Bats", [bat.turn(y=60).at(-0.7, top, 0.3), bat.turn(y=-110).at(0.75, top, -0.25), ball(0.035, 6, 4).at(-0.45, top, 0.1)], "red", "plastic")


def goal():
    piece = stood("Goal_a", 1287, "Football goal", SPORT, (4, 2, 4), level=2)
    piece.part("Posts", [bar([(-0.92, 0.02, 0.4), (-0.92, 1.1, 0.4), (0.92, 1.1, 0.4), (0.92, 0.02, 0.4)], 0.05, 8), grown([(-0.92, 1.1, 0.4), (-0.92, 0.03, -0.42), (0.92, 0.03, -0.42), (0.92, 1.1, 0.4)], 0.032, 5, tip=False)], "white", "metal")
    net = [grown([(x * 0.23, 1.1, 0.4), (x * 0.23, 0.03, -0.42)], 0.011, 3, tip=False) for x in range(-3, 4)]
    net += [grown([(-0.92, 1.1 - 1.07 * k, 0.4 - 0.82 * k), (0.92, 1.1 - 1.07 * k, 0.4 - 0.82 * k)], 0.011, 3, tip=False) for k in (0.2, 0.4, 0.6, 0.8)]
    return piece.part("Net", net, "silver", "fabric")


def surfboard():
    piece = stood("Surfboard_a", 1288, "Surfboard", SPORT, (1, 1, 7), level=2)
    lean = lambda *shapes: join(*shapes).turn(x=-3).at(0, 0.05, 0.03)
    outline = [(0, 0, 0), (0.02, 0.1, 0), (0.2, 0.175, 0), (0.45, 0.225, 0), (0.8, 0.242, 0), (1.15, 0.225, 0), (1.4, 0.18, 0), (1.6, 0.12, 0), (1.72, 0.06, 0), (1.77, 0, 0)]
    piece.part("Board", lean(plank(outline, 0.07).turn(x=-90)), "sky", "plastic")
    stripe = [(-0.05, 0.08), (0.05, 0.08), (0.05, 1.62), (0, 1.7), (-0.05, 1.62)]
    fin = board([(0, 0), (0.17, 0), (0.04, 0.11), (0, 0.12)], 0.02, 0).turn(z=90, y=-90).at(0, 0.14, -0.03)
    piece.part("Stripe", inked(lean(board(stripe, 0.01, 0, back=False).at(0, 0, 0.033), rod(0.035, 1.0, 0.01, skip="-z").at(0.11, 0.32, 0.034).mirrored(), fin, fin.at(-0.09, 0.12, 0), fin.at(0.09, 0.12, 0)), down=0.25), "coral", "plastic")
    return piece.part("Foot", [box(0.46, 0.08, 0.38, 0.025), box(0.1, 0.12, 0.24, 0.025, skip="-y").at(0.15, 0.07, 0.02).mirrored()], "oak").sticker(lean(sheet(0.26, 0.26, 0, 0.7, 0.042)))


def bike():
    piece = stood("Bike_a", 1289, "Bicycle", SPORT, (1, 4, 3), level=3)
    wheel = ring(0.24, 0.046, 18, 3).size(1.045, 1, 1.045).at(0, -0.023, 0).turn(z=90)
    piece.part("Wheels", wheel.copies((0, 0.27, -0.5), (0, 0.27, 0.5)), "ink", "plastic")
    line = lambda *points: grown([(0, y, z) for y, z in points], 0.022, 5, tip=False)
    beside = lambda *points: grown([(0.037, y, z) for y, z in points], 0.016, 4, tip=False).mirrored()  # on both sides of a wheel
    piece.part("Frame", [line((0.29, -0.06), (0.74, -0.23)), line((0.29, -0.06), (0.64, 0.34)), line((0.62, -0.19), (0.66, 0.34)), line((0.82, 0.31), (0.58, 0.39)), rod(0.1, 0.035, 0.035).at(0, 0.555, 0.395),
                         beside((0.62, -0.19), (0.27, -0.5), (0.29, -0.06)), beside((0.57, 0.395), (0.27, 0.5))], "coral", "metal")
    spokes = [rod(0.012, 0.48, 0.012, skip="-y +y").at(0, -0.24, 0).turn(x=a).at(0, 0.27, z) for z in (-0.5, 0.5) for a in (0, 60, 120)]
    piece.part("Handlebar", [bar([(-0.2, 0.8, 0.22), (-0.16, 0.82, 0.31), (0.16, 0.82, 0.31), (0.2, 0.8, 0.22)], 0.018, 5), ring(0.06, 0.02, 10, 3).at(0, -0.01, 0).turn(z=90).at(0.06, 0.29, -0.06), rod(0.1, 0.03, 0.03).copies((0, 0.255, -0.5), (0, 0.255, 0.5)), rod(0.06, 0.02, 0.08).copies((0.09, 0.18, -0.06), (-0.09, 0.38, -0.06)),
                                  grown([(0.07, 0.19, -0.06), (0.05, 0.29, -0.06), (-0.05, 0.29, -0.06), (-0.07, 0.39, -0.06)], 0.012, 3, tip=False)] + spokes, "silver", "metal")
    return piece.part("Saddle", [cushion(0.14, 0.06, 0.24).at(0, 0.73, -0.24), board([(-0.1, 0), (0.1, 0), (0.13, 0.14), (-0.13, 0.14)], 0.15, 0.016).at(0, 0.58, 0.45), *(rod(w, 0.045, d).copies((x, 0.705, 0.45 + z), (-x, 0.705, 0.45 - z)) for w, d, x, z in ((0.28, 0.025, 0, 0.08), (0.025, 0.135, 0.128, 0)))], "tan", "fabric")


def boxing():
    piece = stood("Punch_bag_a", 1290, "Punch ball", SPORT, (1, 1, 5), level=2)
    piece.part("Foot", [turned([(0.23, 0), (0.21, 0.07), (0.03, 0.16)], 14, 0), post(0, 0, 0.9, 0.028, 0.1)], "ink", "metal")
    # A pair of gloves hangs on the post.
    gloves = lambda shape: shape.turn(x=-8, z=8).at(0.095, 0.52, 0.07).mirrored()
    piece.part("Ball", [turned([(0.05, 0.87), (0.13, 0.96), (0.195, 1.1), (0.2, 1.23), (0.165, 1.35), (0.09, 1.42), (0, 1.44)], 14), gloves(join(egg(0.14, 0.2, 0.13), egg(0.05, 0.12, 0.06, sides=5, rings=3).turn(z=12).at(-0.052, 0.03, 0.045)))], "red", "fabric")
    return piece.part("Band", [turned([(0.2, 1.14), (0.2, 1.22)], 14, 0).size(1.02, 1, 1.02), turned([(0.05, 0.86), (0.1, 0.92)], 10), gloves(cylinder(0.05, 0.1, 7, 0).at(0, 0.07, 0)), grown([(-0.08, 0.66, 0.06), (0, 0.77, 0.02), (0.08, 0.66, 0.06)], 0.012, 3, tip=False)], "cream", "fabric")


# --- Other fun ---


def popcorn():
    piece = stood("Popcorn_a", 1291, "Popcorn cart", OTHER, (2, 2, 6), level=4)
    piece.part("Cart", [box(0.78, 0.46, 0.6, 0.025).at(0, 0.3, 0), box(0.74, 0.08, 0.56, 0.015).at(0, 1.24, 0), board([(-0.42, 0), (0.42, 0), (0.3, 0.16), (-0.3, 0.16)], 0.64, 0.02).at(0, 1.32, 0)], "red")
    wheel = join(ring(0.2, 0.045, 14, 3).at(0, -0.022, 0).turn(z=90), *(rod(0.02, 0.38, 0.025, skip="-y +y").at(0, -0.19, 0).turn(x=a) for a in (0, 60, 120)))
    piece.part("Wheels", [wheel.copies((-0.42, 0.22, -0.06), (0.42, 0.22, -0.06)), rod(0.05, 0.3, 0.05, skip="-y +y").copies((-0.3, 0, 0.24), (0.3, 0, 0.24)), bar([(-0.3, 0.72, 0.3), (-0.3, 0.76, 0.44), (0.3, 0.76, 0.44), (0.3, 0.72, 0.3)], 0.018, 5), rod(0.03, 0.5, 0.03, skip="-y +y").copies(*((x, 0.75, z) for x in (-0.35, 0.35) for z in (-0.26, 0.26)))], "sun", "metal")
    heap = ball(0.3, 7, 4, 0.24, lower=False).size(1, 1, 0.8).at(0, 0.76, 0)
    corn = [ball(0.055, 5, 3).at(0.27 * (i / 18) ** 0.5 * math.sin(i * 2.4), 0.71 + 0.23 * (1 - i / 18) ** 0.5, 0.21 * (i / 18) ** 0.5 * math.cos(i * 2.4)) for i in range(18)]
    piece.part("Popcorn", [heap, outside(join(*corn), (0, 0.76, 0), (0.268, 0.215, 0.215))], "lemon", "wood")
    return piece.part("Glass", rod(0.68, 0.5, 0.5).at(0, 0.75, 0), "white", "glass").sticker(sheet(0.36, 0.36, 0, 0.31, 0.304))


def telescope():
    piece = stood("Telescope_a", 1292, "Telescope", OTHER, (1, 1, 5), level=3)
    aim = lambda *shapes: join(*shapes).turn(x=42).at(0, 0.82, -0.15)
    band = lambda r, y: turned([(r + 0.014, y), (r + 0.014, y + 0.04), (r - 0.01, y + 0.04)], 8, 0)
    piece.part("Tripod", [grown([(0, 0.95, 0.02), (0, 0.02, 0.2)], 0.028, 6, tip=False).around(3, 60), cylinder(0.06, 0.1, 8, 0).at(0, 0.87, 0), aim(band(0.07, 0.13), band(0.092, 0.35))], "oak")
    finder = turned([(0, 0), (0.022, 0), (0.026, 0.15), (0, 0.14)], 7, 0).at(0, 0.14, -0.12)
    return piece.part("Telescope", aim(turned([(0, 0), (0.042, 0), (0.05, 0.07), (0.07, 0.1), (0.072, 0.33), (0.092, 0.36), (0.092, 0.48), (0.075, 0.48), (0, 0.45)], 10, 0), finder, rod(0.02, 0.03, 0.06).at(0, 0.2, -0.085)), "denim", "metal")


def disco():
    piece = stood("Disco_a", 1293, "Disco ball", OTHER, (1, 1, 6), level=5)
    piece.part("Stand", [cylinder(0.18, 0.04, 14, 0.012), bar([(0, 0.04, -0.14), *curve([(0, 1.4, -0.16), (0, 1.7, -0.12), (0, 1.74, 0.02)], 3)], 0.03, 5), post(0, 0.02, 0.14, 0.008, 1.6, sides=4)], "ink", "metal")
    facets = ball(0.19, 16, 8)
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
    piece = Piece("Swing_a", 1294, "Swing", (4, 2, 7), "seat", [OTHER, 6], level=4, tiles="1,2,1,1,0,0,23;0,0,0,1,0,6,2;3,3,0,1,0,6,2")
    poles = [grown([(x * 0.92, 0.02, z * 0.44), (x * 0.86, 2.0, z * 0.03)], 0.04, 6, tip=False) for x in (-1, 1) for z in (-1, 1)]
    piece.part("Frame", poles + [bar([(-0.94, 2.0, 0), (0.94, 2.0, 0)], 0.045, 7)], "oak")
    seat = join(box(1.2, 0.05, 0.36, 0.014).at(0, SEAT - 0.05, 0.24), rod(0.09, 0.4, 0.03).at(0.4, SEAT - 0.05, 0.02).mirrored(), rod(1.2, 0.09, 0.025).copies(*((0, SEAT + y, 0.045) for y in (0.04, 0.18, 0.32))))
    piece.part("Seat", seat, "cream")
    piece.part("Ropes", [grown([(x * 0.8, 2.0, 0), (x * 0.57, SEAT - 0.02, z)], 0.014, 4, tip=False) for x in (-1, 1) for z in (0.08, 0.38)], "tan", "fabric")
    return piece.part("Cushions", cushion(0.53, 0.08, 0.33).copies((-0.27, SEAT - 0.01, 0.25), (0.27, SEAT - 0.01, 0.25)), "coral", "fabric")


PIECES = [
    plush("Teddy_a", 1251, "Teddy bear", "tan", level=2),
    rocking_horse(), blocks(), train(), doll_house(), robot(), duck(), tent(), slide(), kite(),
    plush("Bunny_a", 1295, "Plush rabbit", "pink", rabbit=True),
    plush("Teddy_b", 1296, "Giant teddy", "birch", big=True, level=5),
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
    football(), basketball(), hoop(), skateboard(), weights(), trampoline(), ping_pong(), goal(), surfboard(), bike(), boxing(),
    popcorn(), telescope(), disco(), swing(),
]
