"""Everything that shines. A tap switches the light."""

import math

import numpy as np

from fittings import flame
from piece import Piece
from shapes import (Shape, ball, bar, board, box, circle, cone_sheet, curve, cylinder, grown, heart, join, post, rod,
                    star, turned)


def light(key, number, name, size, stands="floor", **more):
    return Piece(key, number, name, size, stands, [12] + more.pop("tags", []), **more)


def inside(shape):
    """Turns a shape inside out: one sees its far sides. Such glass colours what is behind it, not what is in it."""
    return Shape(shape.points, -shape.normals, shape.triangles)


def lined(shape, lining=None):
    """A thin shell with its inside, which may have a simpler shape. Lit parts have nearly one colour; the inside faces
    down to be darker."""
    lining = inside(lining or shape)
    lining.normals = lining.normals - (0, 1, 0)
    return join(shape, lining)


def bulb(y):
    """The upper half of a bulb, which one sees from above in its shade."""
    return ball(0.05, 7, 4, 0.05, lower=False).at(0, y, 0)


def shade(bottom, top, height):
    """A lampshade, open below and above."""
    return join(lined(turned([(bottom, 0), (top, height)])), bulb(height - 0.08))


def hoop(radius, y, tall=0.05):
    """A band around the edge of a shade, with a lip that closes it above. It belongs to a part that isn't lit, and shows
    how round the shade is."""
    return turned([(radius + 0.006, 0), (radius + 0.006, tall), (radius - 0.03, tall)], bevel=0).at(0, y, 0)


def fluted(profile, folds, dent=0.1, hem=(0, 0), steps=1):
    """Like `turned`, but in round folds with dark lines between them, as on a pleated shade. `hem` tells how far the
    lines end from the lower and the upper edge, which makes those edges wavy."""
    ways = np.gradient(np.array(profile, float), axis=0)
    sides = np.linspace(-1, 1, 2 * steps + 1)
    points, normals, triangles = [], [], []
    for k, ((radius, height), (out, up)) in enumerate(zip(profile, ways)):
        wave = hem[0] if k == 0 else -hem[1] if k == len(profile) - 1 else 0
        for i in range(folds):
            for side in sides:
                angle = 2 * math.pi * (i + side / 2) / folds
                facing = angle + side * 1.1
                r = radius * (1 - dent * side * side)
                points.append((r * math.sin(angle), height + wave * side * side, r * math.cos(angle)))
                normals.append((math.sin(facing), -out / math.hypot(out, up), math.cos(facing)))
                if k and side < 1:
                    a = len(points) - 1
                    b = a - folds * len(sides)
                    triangles += [(b, b + 1, a + 1), (b, a + 1, a)]
    return Shape(points, normals, triangles)


def floor_lamp(key, number, name, style, pole, paint, **more):
    piece = light(key, number, name, (1, 1, 5), **more)
    bottom, upper, tall, y, x = dict(tripod=(0.238, 0.15, 0.42, 1.06, 0), crook=(0.175, 0.175, 0.34, 0.98, 0.065),
                                     turned=(0.225, 0.1, 0.38, 1.1, 0))[style]
    shades = [shade(bottom, upper, tall)]
    if style == "tripod":
        stand = [post(0, 0.035, 1.1, 0.046, end=0.03, sides=7, lean=(0, 0.17)).around(3, 60), cylinder(0.075, 0.07, 8, 0).at(0, 1.03, 0)]
    elif style == "crook":
        # The shade hangs beside its pole, above a tray for the cup and the book.
        way = [(-0.19, 0.03, 0), (-0.19, 1.3, 0), (-0.155, 1.41, 0), (-0.062, 1.465, 0), (0.03, 1.41, 0), (0.065, 1.3, 0), (0.065, 1.18, 0)]
        stand = [cylinder(0.17, 0.05, 14, 0.02).at(-0.07, 0, 0), bar(way, 0.022, 5), turned([(0.165, 0), (0.18, 0.045), (0.155, 0.02), (0, 0.02)], 14, 0).at(-0.03, 0.56, 0)]
    else:
        stand = [turned([(0.17, 0), (0.165, 0.04), (0.07, 0.1), (0.035, 0.15)], bevel=0), turned([(0.037, 0.13), (0.085, 0.31), (0.08, 0.44), (0.027, 0.6)], 8), post(0, 0, 0.6, 0.032, 0.6), ball(0.055, 7, 4).at(0, 0.62, 0)]
        shades.append(lined(fluted([(bottom, -0.07), (bottom, 0)], 12, 0.06, (0.045, 0))))
    piece.part("Stand", stand + [hoop(bottom, 0).at(x, y, 0), hoop(upper + (bottom - upper) * 0.1 + 0.005, tall - 0.048).at(x, y, 0)], pole, "metal" if style == "crook" else "wood")
    piece.part("Shade", join(*shades).at(x, y, 0), paint, "light").switch("Shade")
    return piece.sticker(cone_sheet(bottom + 0.004, upper + 0.004, tall, 0.24).at(x, y, 0), paint="coral")


def table_lamp():
    """A pleated shade on a vase."""
    piece = light("Table_lamp_a", 1144, "Table lamp", (1, 1, 2), "small")
    vase = turned([(0.085, 0), (0.132, 0.07), (0.138, 0.13), (0.11, 0.2), (0.05, 0.255), (0.03, 0.34)])
    piece.part("Foot", [vase, hoop(0.15, 0.542, 0.04)], "teal", "stone")
    pleats = lined(fluted([(0.225, 0.34), (0.135, 0.58)], 14, 0.1, (0.02, 0)))
    return piece.part("Shade", [pleats, bulb(0.49)], "cream", "light").switch("Shade")


def pebble_lamp():
    piece = light("Table_lamp_b", 1145, "Pebble lamp", (1, 1, 2), "small", level=2)
    pebbles = [ball(r, 11, 4, tall).at(x, y, 0) for r, tall, x, y in ((0.13, 0.12, 0, 0), (0.1, 0.11, 0.02, 0.1), (0.07, 0.11, -0.012, 0.195))]
    piece.part("Foot", pebbles + [hoop(0.2, 0.3, 0.04), hoop(0.174, 0.552, 0.04)], "coral", "stone")
    return piece.part("Shade", shade(0.2, 0.17, 0.29).at(0, 0.3, 0), "paper", "light").switch("Shade")


def block_lamp():
    """Toy blocks under a paper cube in a frame."""
    piece = light("Table_lamp_c", 1146, "Block lamp", (1, 1, 2), "small", level=2)
    block = lambda size, y, turn: box(size, 0.115, size, 0.02, skip="-y").turn(y=turn).at(0, y, 0)
    rail = rod(0.38, 0.035, 0.035, skip="-x +x").at(0, 0, 0.17).around(4)
    corner = rod(0.045, 0.33, 0.045).at(0.17, 0.258, 0.17)
    piece.part("Foot", [block(0.24, 0, 8), block(0.18, 0.115, -16), rail.copies((0, 0.25, 0), (0, 0.55, 0)), corner.around(4)], "oak", "stone")
    return piece.part("Shade", rod(0.34, 0.3, 0.34, skip="-y").at(0, 0.265, 0), "paper", "light").switch("Shade")


def arc_lamp():
    piece = light("Lamp_d", 1136, "Arc lamp", (2, 1, 7), level=3)
    way = curve([(-0.29, 0.05, 0), (-0.36, 1.1, 0), (-0.22, 1.8, 0), (0.04, 2.04, 0), (0.23, 1.93, 0), (0.265, 1.76, 0)], 2)
    piece.part("Stand", [cylinder(0.2, 0.08, 14, 0.03).at(-0.29, 0, 0), bar(way, 0.026, 5), turned([(0.075, 0), (0.06, 0.05), (0.02, 0.08)], 8).at(0.265, 1.74, 0)], "gold", "metal")
    # A dome of petals over a large bulb.
    dome = lined(*(fluted(line, 8, 0.1, (0.04, 0)) for line in ([(0.232, 0), (0.21, 0.1), (0.14, 0.2), (0.05, 0.245)], [(0.232, 0), (0.05, 0.24)])))
    return piece.part("Shade", join(dome, ball(0.085, 7, 4).at(0, -0.05, 0)).at(0.265, 1.52, 0), "coral", "light").switch("Shade")


def desk_lamp():
    """One looks into its shade, at the bulb."""
    piece = light("Lamp_e", 1137, "Desk lamp", (1, 1, 2), "small")
    stand = lambda shape: shape.turn(y=4)
    head = lambda shape: shape.size(0.92).turn(z=-74).at(-0.09, 0.43, 0)
    arm = [cylinder(0.12, 0.05, 14, 0.022).at(0.05, 0, 0), bar([(0.05, 0.03, 0), (0.15, 0.24, 0)], 0.02, 5), bar([(0.15, 0.24, 0), (0.05, 0.45, 0)], 0.02, 5), ball(0.036, 7, 4).at(0.15, 0.204, 0),
           head(turned([(0.126, -0.024), (0.152, -0.02), (0.152, 0.012), (0.12, 0.022)], 18, 0)), head(turned([(0.065, 0.1), (0.055, 0.15), (0, 0.16)], 10, 0))]
    piece.part("Arm", stand(join(*arm)), "red", "metal")
    shades = [lined(turned([(0.13, 0.01), (0.118, 0.06), (0.09, 0.1), (0.05, 0.12)], 18), turned([(0.13, -0.022), (0.116, 0.06), (0.05, 0.115)], 18)), ball(0.062, 10, 6, 0.062, lower=False).turn(x=180).at(0, 0.032, 0)]
    return piece.part("Shade", stand(head(join(*shades))), "red", "light").switch("Shade")


def lava():
    piece = light("Lamp_f", 1138, "Lava lamp", (1, 1, 2), "small", level=3)
    piece.part("Metal", [turned([(0.125, 0), (0.085, 0.09), (0.108, 0.16), (0, 0.16)], 12, 0), turned([(0.064, 0.47), (0.045, 0.56), (0, 0.58)], 10, 0)], "silver", "metal")
    piece.part("Lava", [ball(0.07, 8, 5, 0.13).at(0.01, 0.165, 0), ball(0.042, 8, 4, 0.09).at(-0.022, 0.3, 0.01), ball(0.03, 6, 4).at(0.02, 0.39, -0.01)], "coral", "light")
    return piece.part("Glass", inside(turned([(0.095, 0.158), (0.093, 0.28), (0.064, 0.47)], 12)), "lilac", "glass").switch("Lava")


def lantern():
    piece = light("Lamp_g", 1139, "Camp lantern", (1, 1, 2), "small")
    handle = curve([(-0.15, 0.3, 0), (-0.145, 0.46, 0), (0, 0.57, 0), (0.145, 0.46, 0), (0.15, 0.3, 0)], 2)
    piece.part("Frame", [turned([(0.15, 0), (0.15, 0.06), (0.06, 0.09)]), turned([(0.15, 0.31), (0.14, 0.345), (0.06, 0.385)]), turned([(0.065, 0.37), (0.05, 0.43), (0, 0.445)], 8, 0),
                         post(0, 0.135, 0.28, 0.014, 0.04, sides=4).around(4, 45), bar(handle, 0.014, 4)], "teal", "metal")
    return piece.part("Light", turned([(0.06, 0.08), (0.115, 0.15), (0.12, 0.2), (0.07, 0.32)], 12), "lemon", "light").switch("Light")


def mushroom():
    """A large one and its child."""
    piece = light("Lamp_h", 1140, "Mushroom lamp", (1, 1, 2), "small", level=2)
    both = lambda shape, small=None: join(shape.at(-0.045, 0, -0.04), (small or shape).size(0.46).at(0.145, 0, 0.14))
    piece.part("Stem", both(turned([(0.09, 0), (0.055, 0.23)], 8)), "cream", "stone")
    piece.part("Cap", both(turned([(0.19, 0.22), (0.205, 0.28), (0.175, 0.39), (0.095, 0.47), (0, 0.49)])), "red", "light")
    spots = lambda dot: join(dot.turn(x=80).at(0, 0.315, 0.192).around(4, 20), dot.turn(x=42).at(0, 0.412, 0.155).around(4, -20), dot.at(0.01, 0.484, 0.01))
    return piece.part("Spots", both(spots(turned([(0.051, -0.012), (0.046, 0.005), (0, 0.013)], 8, 0)), spots(turned([(0.05, 0), (0, 0.016)], 8))), "white", "stone").switch("Cap")


def crater(size, radius):
    """A dent in a ball of this radius: a patch that lies close to it, with the light of a bowl."""
    rim = [2 * math.pi * i / 12 for i in range(12)]
    height = math.sqrt(radius ** 2 - size ** 2)
    points = [(size * math.sin(a), height, size * math.cos(a)) for a in rim]
    return Shape(points + [(0, 2 * math.sqrt(radius ** 2 - size ** 2 / 4) - height, 0)], [(-math.sin(a), 0.5, -math.cos(a)) for a in rim] + [(0, 1, 0)], [(i, (i + 1) % 12, 12) for i in range(12)])


def moon():
    piece = light("Lamp_i", 1141, "Moon lamp", (1, 1, 2), "small", level=3)
    piece.part("Stand", [grown([(0, 0, 0.16), (0, 0.13, 0.12)], 0.028, 6, 0.022).around(3), turned([(0.115, 0.1), (0.115, 0.128), (0.09, 0.128)], 12, 0)], "oak")
    craters = [crater(size, 0.207).turn(x=down, y=turn) for size, down, turn in
               ((0.085, 55, -20), (0.055, 28, 40), (0.06, 78, 35), (0.045, 92, -50), (0.08, 60, 95), (0.05, 85, 150), (0.085, 50, 205), (0.06, 80, -105))]
    return piece.part("Moon", [ball(0.205, 18, 9).at(0, 0.115, 0), lined(join(*craters)).at(0, 0.32, 0)], "lemon", "light").switch("Moon")


def candles():
    piece = light("Candles_a", 1142, "Candles", (1, 1, 1), "small")
    spots = ((-0.075, 0.03, 0.058, 0.11), (0.05, -0.06, 0.062, 0.16), (0.065, 0.08, 0.05, 0.07))
    piece.part("Plate", [turned([(0.18, 0), (0.215, 0.06), (0.195, 0.06), (0.165, 0.025), (0, 0.025)], 14, 0)], "gold", "metal")
    # Wax ran down one side of each candle.
    candle = lambda r, h: [turned([(r, 0), (r, h), (0, h - 0.02)], 9, 0), bar([(0, h - 0.012, r), (0, h * 0.5, r)], 0.015, 4, 0.021).turn(y=-50 + 400 * h)]
    piece.part("Wax", [join(*candle(r, h)).at(x, 0.02, z) for x, z, r, h in spots], "cream", "wood")
    return piece.part("Flames", [flame(0.1).at(x, 0.005 + h, z) for x, z, r, h in spots], "sun", "light").switch("Flames")


def chandelier_stand():
    piece = light("Lamp_j", 1143, "Candelabra", (1, 1, 6), level=4)
    arm = bar([(0, 1.02, 0.02), (0, 0.975, 0.09), (0, 1.0, 0.155), (0, 1.08, 0.185), (0, 1.22, 0.185)], 0.024, 4)
    cup = turned([(0.02, 0), (0.062, 0.035), (0, 0.035)], 6, 0)
    piece.part("Metal", [arm.around(4), cup.at(0, 1.2, 0.185).around(4), cup.at(0, 1.4, 0),
                         turned([(0.18, 0), (0.162, 0.045), (0.05, 0.12)]), turned([(0.05, 0.1), (0.03, 0.24), (0.075, 0.44), (0.03, 0.7), (0.055, 0.95), (0.03, 1.1), (0.03, 1.41)], 7)], "gold", "metal")
    spots = [(0.185 * x, 1.235, 0.185 * z) for x, z in ((0, 1), (1, 0), (0, -1), (-1, 0))] + [(0, 1.435, 0)]
    piece.part("Candles", cylinder(0.04, 0.17, 6, 0).copies(*spots), "cream", "wood")
    return piece.part("Flames", flame(0.14).at(0, 0.16, 0).copies(*spots), "sun", "light").switch("Flames")


def wall_lamp():
    """A tulip on a bent stalk."""
    piece = light("Wall_lamp_a", 1147, "Wall lamp", (1, 1, 2), "wall")
    stalk = curve([(0, 0.2, 0.02), (0, 0.11, 0.11), (0, 0.15, 0.2), (0, 0.26, 0.21)], 2)
    piece.part("Arm", [turned([(0.11, 0), (0.1, 0.03), (0.05, 0.05), (0, 0.055)], 12, 0).turn(x=90).at(0, 0.2, 0), bar(stalk, 0.02, 5), turned([(0.02, 0), (0.062, 0.03), (0.075, 0.06)], 8).at(0, 0.235, 0.21)], "gold", "metal")
    tulip = lined(*(fluted(line, 5, 0.13, (0, 0.07), 2) for line in ([(0.06, 0), (0.14, 0.08), (0.185, 0.27)], [(0.06, 0), (0.185, 0.27)])))
    return piece.part("Shade", join(tulip, ball(0.06, 7, 4).at(0, 0.09, 0)).at(0, 0.26, 0.21), "cream", "light").switch("Shade")


def neon(key, number, name, tube, plate, paint, **more):
    """A bent glass tube on a plate of the same outline."""
    piece = light(key, number, name, (2, 1, 2), "wall", tags=[23], **more)
    piece.part("Tubes", bar([(x, y, 0.06) for x, y in tube + tube[:2]], 0.03, 4), paint, "light")
    return piece.part("Plate", board(plate, 0.04, 0.01, back=False).at(0, 0, 0.02), "ink", "plastic").switch("Tubes")


def neon_heart():
    return neon("Neon_a", 1148, "Neon heart", [(x, y + 0.1) for x, y in heart(0.43, 5)], heart(0.625, 7), "rose", level=3)


def neon_star():
    up = lambda outline: [(x, y + 0.28) for x, y in outline]
    points = np.array(star(0.225, 5, 0.55))
    tube = [tuple(0.82 * point + 0.18 * points[(i + side) % 10]) for i, point in enumerate(points) for side in (-1, 1)]  # glass has no corners
    return neon("Neon_b", 1149, "Neon star", up(tube), up(star(0.32, 5, 0.62)), "sun", level=2)


def neon_cloud():
    puffs = circle(0.11, 6, 0.26, 0.19, -90, 130) + circle(0.16, 6, 0.03, 0.27, 2, 177) + circle(0.12, 6, -0.22, 0.2, 41, 270)
    return neon("Neon_c", 1150, "Neon cloud", puffs, [(x * 1.22, 0.255 + 1.44 * (y - 0.255)) for x, y in puffs], "sky", level=4)


def string_lights():
    piece = light("Lights_a", 1153, "String of lights", (4, 1, 2), "wall", tags=[23], level=2, needs={12: 2, "wire": 4})
    way = curve([(-0.96, 0.55, 0.03), (-0.5, 0.36, 0.04), (0, 0.5, 0.03), (0.5, 0.36, 0.04), (0.96, 0.55, 0.03)], 4)
    spots = [(x, y, z + 0.035) for x, y, z in way[1::2]]
    piece.part("Cord", [bar(way, 0.014, 4), turned([(0.036, -0.055), (0, 0.03)], 5).copies(*spots)], "ink", "plastic")
    drop = ball(0.066, 7, 4, 0.16).at(0, -0.2, 0)
    piece.part("Lights", drop.copies(*spots[::2]), "lemon", "light")
    return piece.part("Other lights", drop.copies(*spots[1::2]), "coral", "glow").switch("Lights")


def paper_lantern():
    piece = light("Lamp_k", 1154, "Paper lantern", (1, 1, 4), level=2)
    piece.part("Frame", [cylinder(0.15, 0.03, 12, 0.01), cylinder(0.09, 0.03, 12, 0).at(0, 1.09, 0), post(0, 0, 0.14, 0.03, 0.02)] + [turned([(0.18, 0), (0.18, 0.025)]).at(0, 0.3275 + 0.19 * i, 0) for i in range(4)], "walnut")
    ribs = [(0.1, 0.15)]
    for i in range(5):
        y = 0.15 + i * 0.19
        ribs += [(0.225, y + 0.095), (0.17 if i < 4 else 0.09, y + 0.19)]
    return piece.part("Paper", turned(ribs, 12, 0), "paper", "light").switch("Paper")


def spotlight():
    piece = light("Lamp_l", 1155, "Stage light", (1, 1, 5), tags=[16], level=3)
    aim = lambda shape: shape.turn(x=65).at(0, 1.14, -0.13)
    piece.part("Stand", [bar([(0, 0.5, 0.01), (0, 0.02, 0.21)], 0.022, 5).around(3), post(0, 0, 0.85, 0.025, 0.2)], "ink", "metal")
    # Four flaps around the glass direct the light.
    flap = rod(0.18, 0.11, 0.016, skip="-y")
    flap.points[flap.points[:, 1] > 0.1, 0] *= 1.28
    piece.part("Lamp", [aim(join(turned([(0, -0.04), (0.08, -0.03), (0.13, 0.05), (0.14, 0.24), (0.12, 0.25)], 12, 0), flap.turn(x=28).at(0, 0.24, 0.12).around(4))), bar([(-0.16, 1.22, 0), (-0.15, 1.03, 0), (0.15, 1.03, 0), (0.16, 1.22, 0)], 0.02, 4)], "coal", "metal")
    return piece.part("Light", aim(ball(0.132, 12, 4, 0.08, lower=False).at(0, 0.23, 0)), "lemon", "light").switch("Light")


PIECES = [
    floor_lamp("Lamp_a", 1053, "Floor lamp", "tripod", "oak", "cream"),
    floor_lamp("Lamp_b", 1134, "Reading lamp", "crook", "gold", "sage"),
    floor_lamp("Lamp_c", 1135, "Parlor lamp", "turned", "walnut", "rose", level=4),
    arc_lamp(), desk_lamp(), lava(), lantern(), mushroom(), moon(), candles(), chandelier_stand(),
    table_lamp(), pebble_lamp(), block_lamp(),
    wall_lamp(), neon_heart(), neon_star(), neon_cloud(),
    string_lights(), paper_lantern(), spotlight(),
]
