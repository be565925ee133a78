"""Everything that shines. A tap switches the light."""

from fittings import flame
from piece import Piece
from shapes import ball, bar, board, box, cone_sheet, curve, cylinder, heart, join, post, rectangle, ring, star, turned


def light(key, number, name, size, stands="floor", **more):
    return Piece(key, number, name, size, stands, [12] + more.pop("tags", []), **more)


def shade(bottom, top, height, sides=14, thick=0.012):
    """A lampshade, open below and above."""
    return turned([(bottom - thick, 0), (bottom, 0), (top, height), (top - thick, height), (bottom - thick, 0.012)], sides, 0.004)


def floor_lamp(key, number, name, style="cone", pole="oak", paint="cream", foot="disc", high=5, **more):
    piece = light(key, number, name, (1, 1, high), **more)
    top = high * 0.3 - 0.03
    if foot == "disc":
        stand = [cylinder(0.18, 0.045, 14, 0.014), post(0, 0, top - 0.16, 0.03, 0.03)]
    elif foot == "tripod":
        stand = [bar([(0, top - 0.4, 0.02), (0, 0.02, 0.19)], 0.036, 7, 0.024).around(3, 60), cylinder(0.06, 0.06, 8, 0.01, bottom=True).at(0, top - 0.44, 0)]
    else:
        stand = [turned([(0.17, 0), (0.15, 0.04), (0.04, 0.11), (0.06, 0.4), (0.03, 0.6), (0.035, top - 0.16)], 10)]
    piece.part("Stand", stand, pole, "wood" if foot != "disc" else "metal")
    shades = {"cone": (0.235, 0.15, 0.4), "drum": (0.188, 0.188, 0.36), "bell": (0.238, 0.1, 0.38)}
    bottom, upper, tall = shades[style]
    piece.part("Shade", shade(bottom, upper, tall).at(0, top - tall, 0), paint, "light")
    piece.switch("Shade")
    return piece.sticker(cone_sheet(bottom + 0.004, upper + 0.004, tall, 0.24).at(0, top - tall, 0), paint="coral")


def table_lamp(key, number, name, style="vase", paint="cream", body="teal", **more):
    piece = light(key, number, name, (1, 1, 2), "small", **more)
    bodies = {
        "vase": lambda: turned([(0.07, 0), (0.105, 0.045), (0.12, 0.1), (0.11, 0.155), (0.075, 0.205), (0.038, 0.25), (0.026, 0.36)], 13),
        "balls": lambda: join(cylinder(0.09, 0.025, 12, 0.01), *(ball(r, 10, 6).at(0, y, 0) for r, y in ((0.075, 0.015), (0.055, 0.15), (0.036, 0.25)))),
        "column": lambda: join(cylinder(0.1, 0.03, 12, 0.01), turned([(0.04, 0.03), (0.025, 0.3), (0.025, 0.36)], 8)),
        "wood": lambda: box(0.15, 0.28, 0.15, 0.03),
    }
    piece.part("Foot", bodies[style](), body, "stone")
    return piece.part("Shade", shade(0.19, 0.12, 0.23).at(0, 0.33, 0), paint, "light").switch("Shade")


def arc_lamp():
    piece = light("Lamp_d", 1136, "Arc lamp", (2, 1, 7), level=3)
    way = curve([(-0.34, 0.05, 0), (-0.36, 1.2, 0), (-0.16, 1.86, 0), (0.16, 1.9, 0), (0.28, 1.68, 0)], 4)
    piece.part("Stand", [box(0.26, 0.07, 0.3, 0.025).at(-0.34, 0, 0), bar(way, 0.022, 6)], "gold", "metal")
    return piece.part("Shade", turned([(0.17, 0), (0.18, 0.02), (0.13, 0.13), (0, 0.18)], 14).at(0.28, 1.53, 0), "coral", "light").switch("Shade")


def desk_lamp():
    piece = light("Lamp_e", 1137, "Desk lamp", (1, 1, 2), "small")
    stand = lambda shape: shape.turn(y=-12)
    arm = [cylinder(0.105, 0.035, 16, 0.012).at(0.06, 0, 0), bar([(0.06, 0.03, 0), (0.15, 0.27, 0)], 0.016, 6), bar([(0.15, 0.27, 0), (0.04, 0.47, 0)], 0.016, 6), ball(0.028, 6, 4).copies((0.15, 0.242, 0), (0.035, 0.45, 0))]
    piece.part("Arm", stand(join(*arm)), "red", "metal")
    # Its bulb shines towards the viewer.
    head = [turned([(0, 0.05), (0.1, 0.004), (0.118, 0), (0.108, 0.05), (0.07, 0.11), (0.035, 0.135), (0, 0.15)], 14, 0.006), ball(0.055, 9, 5).at(0, -0.025, 0)]
    return piece.part("Shade", stand(join(*head).turn(z=-58).at(-0.09, 0.385, 0)), "red", "light").switch("Shade")


def lava():
    piece = light("Lamp_f", 1138, "Lava lamp", (1, 1, 2), "small", level=3)
    piece.part("Metal", [turned([(0.1, 0), (0.07, 0.1), (0.085, 0.16), (0, 0.16)], 12), turned([(0.048, 0.47), (0.03, 0.56), (0, 0.57)], 10)], "silver", "metal")
    piece.part("Lava", [ball(0.045, 8, 5, 0.12).at(0.01, 0.17, 0), ball(0.034, 8, 5).at(-0.01, 0.31, 0), ball(0.022, 7, 4).at(0.012, 0.4, 0)], "coral", "light")
    return piece.part("Glass", turned([(0.085, 0.16), (0.09, 0.22), (0.048, 0.47)], 12), "lilac", "glass").switch("Lava")


def lantern():
    piece = light("Lamp_g", 1139, "Camp lantern", (1, 1, 2), "small")
    piece.part("Frame", [cylinder(0.12, 0.05, 12, 0.015), turned([(0.125, 0.3), (0.13, 0.33), (0.05, 0.4), (0, 0.41)], 12),
                         post(0, 0.1, 0.26, 0.01, 0.045, sides=4).around(4), bar(curve([(-0.11, 0.34, 0), (-0.1, 0.5, 0), (0, 0.555, 0), (0.1, 0.5, 0), (0.11, 0.34, 0)], 2), 0.01, 5)], "teal", "metal")
    return piece.part("Light", turned([(0.06, 0.05), (0.085, 0.17), (0.06, 0.3)], 12), "lemon", "light").switch("Light")


def mushroom():
    piece = light("Lamp_h", 1140, "Mushroom lamp", (1, 1, 2), "small", level=2)
    piece.part("Stem", turned([(0.07, 0), (0.09, 0.02), (0.055, 0.2), (0.06, 0.27)], 12), "cream", "stone")
    piece.part("Cap", turned([(0.05, 0.24), (0.2, 0.22), (0.215, 0.26), (0.17, 0.38), (0.09, 0.45), (0, 0.47)], 16), "red", "light")
    dot = cylinder(0.04, 0.016, 8, 0.005)
    low, middle = dot.turn(x=72).at(0, 0.3, 0.197), dot.turn(x=45).at(0, 0.378, 0.16)
    dots = [low.around(4, 20), middle.around(4, -20), dot.at(0.02, 0.458, 0.02)]
    return piece.part("Spots", dots, "white", "stone").switch("Cap")


def moon():
    piece = light("Lamp_i", 1141, "Moon lamp", (1, 1, 2), "small", level=3)
    piece.part("Stand", [post(0, 0.1, 0.13, 0.018, end=0.022, lean=(0, 0.03)).around(3), ring(0.09, 0.024, 12, 5).at(0, 0.1, 0)], "oak")
    return piece.part("Moon", ball(0.2, 18, 9).at(0, 0.115, 0), "lemon", "light").switch("Moon")


def candles():
    piece = light("Candles_a", 1142, "Candles", (1, 1, 1), "small")
    spots = ((-0.09, 0.03, 0.05, 0.16), (0.06, -0.05, 0.055, 0.2), (0.07, 0.1, 0.045, 0.11))
    piece.part("Plate", turned([(0.16, 0), (0.2, 0.02), (0, 0.02)], 14, 0.006), "gold", "metal")
    piece.part("Wax", [cylinder(r, h, 10, 0.01).at(x, 0.02, z) for x, z, r, h in spots], "cream", "wood")
    return piece.part("Flames", [flame(0.07).at(x, 0.02 + h, z) for x, z, r, h in spots], "sun", "light").switch("Flames")


def chandelier_stand():
    piece = light("Lamp_j", 1143, "Candelabra", (1, 1, 6), level=4)
    arms = [bar(curve([(0, 1.18, 0), (0, 1.1, 0.1), (0, 1.2, 0.19), (0, 1.36, 0.19)], 2), 0.02, 4).around(4), turned([(0.17, 0), (0.15, 0.04), (0.035, 0.1), (0.05, 0.5), (0.026, 0.62), (0.034, 1.44)], 7),
            cylinder(0.05, 0.02, 6, 0.004).at(0, 1.36, 0.19).around(4)]
    piece.part("Metal", arms, "gold", "metal")
    piece.part("Candles", [cylinder(0.03, 0.14, 6, 0.004).at(0, 1.38, 0.19).around(4), cylinder(0.034, 0.16, 6, 0.004).at(0, 1.44, 0)], "cream", "wood")
    return piece.part("Flames", [flame(0.08).at(0, 1.52, 0.19).around(4), flame(0.08).at(0, 1.6, 0)], "sun", "light").switch("Flames")


def wall_lamp(key, number, name, paint, **more):
    piece = light(key, number, name, (1, 1, 2), "wall", **more)
    piece.part("Arm", [cylinder(0.08, 0.03, 12, 0.01, bottom=True).turn(x=90).at(0, 0.22, 0), bar(curve([(0, 0.22, 0.02), (0, 0.17, 0.12), (0, 0.24, 0.19), (0, 0.3, 0.19)], 2), 0.015, 6)], "gold", "metal")
    return piece.part("Shade", turned([(0.06, 0), (0.13, 0.2), (0.12, 0.2), (0.05, 0.02)], 12, 0.004).at(0, 0.29, 0.19), paint, "light").switch("Shade")


def neon(key, number, name, outlines, paint, size=(2, 1, 2), second=None, **more):
    """Bent glass tubes on a wall."""
    piece = light(key, number, name, size, "wall", tags=[23], **more)
    tubes = [bar([(x, y, 0.05) for x, y in way], 0.02, 5) for way in outlines]
    piece.part("Tubes", tubes, paint, "light")
    if second:
        piece.part("More tubes", [bar([(x, y, 0.05) for x, y in way], 0.018, 5) for way in second[0]], second[1], "glow")
    low, high = join(*tubes).bounds()
    back = board(rectangle(high[0] - low[0] + 0.1, high[1] - low[1] + 0.1, 0.08, 2), 0.03, 0.006)
    return piece.part("Plate", back.at((low[0] + high[0]) / 2, low[1] - 0.05, 0.015), "ink", "plastic").switch("Tubes")


def loop(points):
    return points + points[:2]


def string_lights():
    piece = light("Lights_a", 1153, "String of lights", (4, 1, 2), "wall", tags=[23], level=2, needs={12: 2, "wire": 4})
    way = curve([(-0.95, 0.5, 0.03), (-0.5, 0.33, 0.03), (0, 0.46, 0.03), (0.5, 0.33, 0.03), (0.95, 0.5, 0.03)], 4)
    piece.part("Cord", bar(way, 0.015, 4), "ink", "plastic")
    bulbs = [ball(0.055, 9, 5, 0.12).at(x, y - 0.13, z + 0.02) for x, y, z in way[1::2]]
    piece.part("Lights", bulbs[::2], "lemon", "light")
    return piece.part("Other lights", bulbs[1::2], "coral", "glow").switch("Lights")


def paper_lantern():
    piece = light("Lamp_k", 1154, "Paper lantern", (1, 1, 4), level=2)
    piece.part("Frame", [cylinder(0.15, 0.03, 12, 0.01), cylinder(0.09, 0.03, 12, 0.01, bottom=True).at(0, 1.09, 0), post(0, 0, 0.14, 0.03, 0.02)], "walnut")
    ribs = [(0.1, 0.15)]
    for i in range(5):
        y = 0.15 + i * 0.19
        ribs += [(0.21, y + 0.095), (0.17 if i < 4 else 0.09, y + 0.19)]
    return piece.part("Paper", turned(ribs, 12, 0.008), "paper", "light").switch("Paper")


def spotlight():
    piece = light("Lamp_l", 1155, "Stage light", (1, 1, 5), tags=[16], level=3)
    piece.part("Stand", [bar([(0, 0.45, 0.01), (0, 0.015, 0.2)], 0.017, 5).around(3), post(0, 0, 0.9, 0.02, 0.2)], "ink", "metal")
    piece.part("Lamp", [turned([(0, 0), (0.08, 0), (0.11, 0.05), (0.12, 0.26), (0.11, 0.26)], 12).turn(x=65).at(0, 1.14, -0.1), bar([(-0.135, 1.25, 0), (-0.12, 1.08, 0), (0.12, 1.08, 0), (0.135, 1.25, 0)], 0.015, 5)], "coal", "metal")
    return piece.part("Light", cylinder(0.112, 0.015, 12, 0.005).at(0, 0.25, 0).turn(x=65).at(0, 1.14, -0.1), "lemon", "light").switch("Light")


PIECES = [
    floor_lamp("Lamp_a", 1053, "Floor lamp", "cone", "oak", "cream", "tripod"),
    floor_lamp("Lamp_b", 1134, "Reading lamp", "drum", "gold", "sage"),
    floor_lamp("Lamp_c", 1135, "Parlor lamp", "bell", "walnut", "rose", "turned", level=4),
    arc_lamp(), desk_lamp(), lava(), lantern(), mushroom(), moon(), candles(), chandelier_stand(),
    table_lamp("Table_lamp_a", 1144, "Table lamp", "vase", "cream", "teal"),
    table_lamp("Table_lamp_b", 1145, "Pebble lamp", "balls", "paper", "coral", level=2),
    table_lamp("Table_lamp_c", 1146, "Block lamp", "wood", "paper", "oak", level=2),
    wall_lamp("Wall_lamp_a", 1147, "Wall lamp", "cream"),
    neon("Neon_a", 1148, "Neon heart", [loop([(x, y + 0.06) for x, y in heart(0.47, 5)])], "rose", (2, 1, 2), level=3),
    neon("Neon_b", 1149, "Neon star", [loop([(x, y + 0.28) for x, y in star(0.25, 5, 0.5)])], "sun", (2, 1, 2), level=2),
    neon("Neon_c", 1150, "Neon cloud", [loop([(-0.3, 0.1), (0.3, 0.1), (0.38, 0.2), (0.3, 0.3), (0.2, 0.31), (0.1, 0.43), (-0.06, 0.44), (-0.16, 0.33),
                                              (-0.3, 0.32), (-0.38, 0.2)])], "sky", (2, 1, 2), level=4),
    string_lights(), paper_lantern(), spotlight(),
]
