"""Green things: pots, flowers, trees."""


from fittings import pot, soil
from piece import Piece
from shapes import ball, bar, board, box, curve, cylinder, join, leaf, rod, star, turned


def plant(key, number, name, size=(1, 1, 3), stands="floor", holder="terracotta", radius=0.17, tall=0.26, **more):
    piece = Piece(key, number, name, size, stands, [10] + more.pop("tags", []), **more)
    paints = dict(terracotta="apricot")
    piece.part("Pot", pot(radius, tall), paints.get(holder, holder), "stone")
    return piece.part("Earth", soil(radius, tall), "cocoa")


def whorl(count, length, width, rise, droop, y, start=0, steps=3, fold=0.25):
    """Leaves around a stem."""
    return leaf(length, width, rise, droop, steps, fold).around(count, start).at(0, y, 0)


def agave():
    piece = plant("Plant_a", 1156, "Agave", (1, 1, 3), holder="cream")
    return piece.part("Leaves", [whorl(7, 0.33, 0.13, 62, 95, 0.24), whorl(5, 0.36, 0.13, 78, 50, 0.25, 63)], "leaf", "green")


def monstera():
    piece = plant("Plant_b", 1157, "Big-leaf plant", (2, 2, 5), holder="white", radius=0.24, tall=0.36, level=2)
    stems, leaves = [], []
    outline = [(0, 0), (0.14, 0.04), (0.19, 0.15), (0.11, 0.18), (0.15, 0.28), (0, 0.39), (-0.15, 0.28), (-0.11, 0.18),
               (-0.19, 0.15), (-0.14, 0.04)]
    for turn, high, out, tilt in ((15, 0.94, 0.13, 35), (95, 0.66, 0.16, 52), (165, 0.84, 0.14, 40), (240, 0.62, 0.15, 55), (310, 0.76, 0.14, 45)):
        stem = bar(curve([(0, 0.3, 0), (0, 0.3 + (high - 0.3) * 0.7, out * 0.4), (0, high, out)], 2), 0.016, 3)
        blade = board(outline, 0.024, 0.008).turn(x=tilt).at(0, high - 0.02, out - 0.02)
        stems.append(stem.turn(y=turn))
        leaves.append(blade.turn(y=turn))
    piece.part("Stems", stems, "lime", "green")
    return piece.part("Leaves", leaves, "green", "green")


def cactus():
    piece = plant("Plant_c", 1158, "Cactus", (1, 1, 3), holder="coral", radius=0.16, tall=0.22)
    piece.part("Cactus", [turned([(0.09, 0.18), (0.11, 0.35), (0.1, 0.6), (0.06, 0.7), (0, 0.73)], 9, 0.01),
                          bar(curve([(0.07, 0.36, 0), (0.17, 0.37, 0), (0.18, 0.45, 0), (0.18, 0.56, 0)], 2), 0.042, 6),
                          bar(curve([(-0.07, 0.44, 0), (-0.15, 0.45, 0), (-0.165, 0.52, 0), (-0.165, 0.62, 0)], 2), 0.036, 6)], "leaf", "green")
    return piece.part("Flowers", [whorl(5, 0.07, 0.05, 40, 20, 0.715, steps=2), whorl(3, 0.05, 0.035, 40, 20, 0.58, steps=2).at(0.18, 0, 0)], "rose", "fabric")


def snake_plant():
    piece = plant("Plant_d", 1159, "Snake plant", (1, 1, 4), holder="sun", radius=0.17, tall=0.28)
    blades = []
    for turn, high, out in ((0, 0.78, 0.03), (70, 0.62, 0.07), (140, 0.7, 0.06), (215, 0.56, 0.08), (290, 0.66, 0.07)):
        blade = board([(-0.04, 0), (0.04, 0), (0.055, high * 0.55), (0.03, high * 0.85), (0, high), (-0.03, high * 0.85), (-0.055, high * 0.55)], 0.03, 0.012)
        blades.append(blade.turn(x=7).at(0, 0.22, out).turn(y=turn))
    return piece.part("Leaves", blades, "teal", "green")


def palm():
    piece = plant("Plant_e", 1160, "Palm", (2, 2, 6), holder="oak", radius=0.24, tall=0.34, level=2)
    piece.part("Trunk", [turned([(0.07, 0.3), (0.05, 0.6), (0.055, 0.62), (0.042, 0.9), (0.047, 0.92), (0.035, 1.2)], 8, 0.006)], "tan")
    return piece.part("Leaves", [whorl(7, 0.56, 0.17, 50, 105, 1.16, steps=4, fold=0.5), whorl(4, 0.5, 0.15, 76, 60, 1.17, 25, steps=2, fold=0.5)], "leaf", "green")


def bonsai():
    piece = Piece("Plant_f", 1161, "Bonsai", (1, 1, 2), "small", [10], level=3)
    piece.part("Pot", [box(0.4, 0.1, 0.26, 0.03).at(0, 0.02, 0), rod(0.06, 0.03, 0.2).copies((-0.13, 0, 0), (0.13, 0, 0))], "denim", "stone")
    piece.part("Trunk", [bar(curve([(0.05, 0.1, 0), (-0.04, 0.2, 0), (0.03, 0.3, 0), (-0.02, 0.4, 0)], 2), 0.034, 6, 0.018), bar([(0.0, 0.25, 0), (0.13, 0.32, 0.02)], 0.016, 5)], "walnut")
    return piece.part("Leaves", [ball(0.12, 9, 5, 0.13).at(-0.03, 0.38, 0), ball(0.09, 8, 5, 0.1).at(0.14, 0.29, 0.02), ball(0.08, 8, 5, 0.09).at(-0.09, 0.25, 0.02)], "green", "green")


def flower_pot(key, number, name, bloom, paint, heart_paint="sun", holder="white", **more):
    piece = plant(key, number, name, (1, 1, 2), "small", holder, 0.13, 0.17, **more)
    spots = ((0, 0.5, 0.02), (0.1, 0.4, 0.05), (-0.1, 0.43, -0.02), (0.02, 0.36, 0.12))
    piece.part("Stems", [bar([(x * 0.3, 0.13, z * 0.3), (x, y, z)], 0.013, 3) for x, y, z in spots] + [whorl(4, 0.15, 0.08, 50, 50, 0.14, 20, 2)], "leaf", "green")
    flowers, hearts = [], []
    for x, y, z in spots:
        if bloom == "tulip":
            flowers.append(turned([(0.014, 0), (0.05, 0.035), (0.046, 0.075), (0, 0.115)], 8, 0.012).at(x, y - 0.01, z))
        elif bloom == "rose":
            flowers.append(ball(0.05, 7, 5, 0.085).at(x, y - 0.01, z))
        else:
            flowers.append(board(star(0.07, 5, 0.62), 0.02, 0.005).turn(x=-35).at(x, y + 0.01, z))
            hearts.append(ball(0.028, 5, 3).at(x, y - 0.004, z + 0.012))
    piece.part("Flowers", flowers, paint, "fabric")
    return piece.part("Hearts", hearts, heart_paint, "fabric") if hearts else piece


def sunflower():
    piece = plant("Plant_j", 1166, "Sunflower", (1, 1, 4), holder="sky", radius=0.16, tall=0.24)
    piece.part("Stem", [bar(curve([(0, 0.2, 0), (0.02, 0.55, 0), (0, 0.9, 0.02)], 3), 0.018, 5), leaf(0.2, 0.1, 40, 60).turn(y=70).at(0.01, 0.5, 0), leaf(0.2, 0.1, 40, 60).turn(y=-80).at(0.01, 0.6, 0)], "leaf", "green")
    face = lambda shape: shape.turn(x=-18).at(0, 0.92, 0.05)
    piece.part("Petals", face(board(star(0.19, 9, 0.66), 0.03, 0.008)), "sun", "fabric")
    return piece.part("Heart", face(cylinder(0.105, 0.04, 12, 0.014).turn(x=90)), "cocoa", "fabric")


def tree(key, number, name, size, crown, paint, trunk="tan", fruit=None, **more):
    piece = Piece(key, number, name, size, "floor", [10], **more)
    top = size[2] * 0.3
    reach = min(size[0], size[1]) * 0.25 - 0.02
    if crown == "round":
        piece.part("Trunk", [turned([(0.1, 0), (0.06, 0.12), (0.05, top * 0.5)], 8), bar([(0, top * 0.35, 0), (0.15, top * 0.55, 0)], 0.03, 5, 0.02)], trunk)
        piece.part("Crown", [ball(reach * 0.86, 11, 7, top * 0.44).at(0, top * 0.54, 0), ball(reach * 0.6, 9, 6).at(reach * 0.38, top * 0.42, 0.05), ball(reach * 0.55, 9, 6).at(-reach * 0.42, top * 0.44, 0.03)], paint, "green")
        if fruit:
            piece.part("Fruit", [ball(0.055, 6, 4).at(0, top * high, reach * 0.82 * far).turn(y=turn) for turn, high, far in
                                 ((-30, 0.7, 1.0), (25, 0.64, 1.02), (-75, 0.64, 1.02), (-10, 0.85, 0.72), (60, 0.74, 0.98), (-50, 0.5, 0.98), (5, 0.5, 0.6))], fruit, "green")
    else:
        piece.part("Trunk", turned([(0.1, 0), (0.07, top * 0.25)], 8), trunk)
        piece.part("Crown", [turned([(reach * r, top * a), (reach * r * 0.2, top * b), (0, top * b)], 12, 0.02) for r, a, b in ((0.9, 0.2, 0.52), (0.74, 0.4, 0.75), (0.56, 0.62, 0.985))], paint, "green")
    return piece


def hedge():
    piece = Piece("Hedge_a", 1170, "Hedge", (3, 1, 3), "floor", [10, 26])
    piece.part("Trough", [box(1.44, 0.24, 0.42, 0.025), rod(1.46, 0.04, 0.44).at(0, 0.18, 0)], "oak")
    return piece.part("Leaves", [box(1.36, 0.56, 0.36, 0.11, soft=True, puff=0.2).at(0, 0.22, 0), ball(0.15, 8, 5).copies((-0.4, 0.58, 0), (0.1, 0.585, 0.02), (0.48, 0.57, 0))], "green", "green")


def hanging():
    piece = Piece("Plant_k", 1171, "Hanging plant", (1, 1, 3), "wall", [10, 23], level=2)
    piece.part("Basket", [turned([(0.05, 0.4), (0.13, 0.5), (0.14, 0.56), (0.12, 0.56), (0, 0.53)], 12).at(0, 0, 0.17),
                          bar([(0, 0.86, 0), (0, 0.86, 0.17)], 0.014, 5), bar([(0, 0.55, 0.13), (0, 0.86, 0)], 0.006, 3).around(3).at(0, 0, 0.17)], "oak")
    trail = lambda turn, low: bar(curve([(0, 0.55, 0.04), (0, 0.6, 0.12), (0, 0.48, 0.15), (0, low, 0.14)], 2), 0.012, 4).turn(y=turn).at(0, 0, 0.17)
    tails = [trail(turn, low) for turn, low in ((-70, 0.12), (-25, 0.24), (30, 0.06), (75, 0.2))]
    leaves = [leaf(0.1, 0.075, -10, 55, 2).turn(y=50 * (-1) ** k).at(0, 0.46 - (0.46 - low) * k / 4, 0.13).turn(y=turn).at(0, 0, 0.17)
              for turn, low in ((-70, 0.12), (-25, 0.24), (30, 0.06), (75, 0.2)) for k in range(5)]
    return piece.part("Leaves", tails + leaves + [ball(0.11, 8, 4, 0.12).at(0, 0.52, 0.17)], "lime", "green")


def flower_box():
    piece = Piece("Plant_l", 1172, "Flower box", (2, 1, 2), "wall", [10, 23])
    piece.part("Box", [box(0.84, 0.2, 0.26, 0.025).at(0, 0.04, 0.14)], "white")
    piece.part("Leaves", [ball(0.1, 7, 4, 0.15).copies(*((x * 0.16 - 0.32, 0.18, 0.14 + 0.03 * (x % 2)) for x in range(5)))], "leaf", "green")
    bloom = ball(0.045, 6, 4)
    piece.part("Flowers", bloom.copies(*((x * 0.13 - 0.33, 0.28 + 0.04 * (x % 2), 0.2 - 0.05 * (x % 3)) for x in range(0, 6, 2))), "coral", "fabric")
    return piece.part("Other flowers", bloom.copies(*((x * 0.13 - 0.33, 0.28 + 0.02 * (x % 3), 0.2 - 0.04 * (x % 2)) for x in range(1, 6, 2))), "lemon", "fabric")


def succulents():
    piece = Piece("Plant_m", 1173, "Succulents", (1, 1, 1), "small", [10])
    piece.part("Bowl", turned([(0.13, 0), (0.2, 0.1), (0.18, 0.1), (0, 0.085)], 12, 0.008), "stone", "stone")
    rosette = lambda size: join(leaf(size, size * 0.75, 22, -25, 2, 0.4).around(6), leaf(size * 0.7, size * 0.6, 55, -20, 2, 0.4).around(4, 30))
    piece.part("Green", [rosette(0.1).at(-0.07, 0.09, 0.05)], "foam", "green")
    piece.part("Pink", [rosette(0.085).at(0.09, 0.09, 0.04)], "rose", "green")
    return piece.part("Round", [ball(0.05, 8, 5).copies((0.0, 0.08, -0.09), (-0.09, 0.07, -0.08))], "leaf", "green")


PIECES = [
    agave(), monstera(), cactus(), snake_plant(), palm(), bonsai(),
    flower_pot("Plant_g", 1162, "Tulips", "tulip", "red"),
    flower_pot("Plant_h", 1163, "Daisies", "daisy", "white", holder="sky"),
    flower_pot("Plant_i", 1165, "Roses", "rose", "rose", holder="mint", level=2),
    sunflower(),
    tree("Tree_a", 1167, "Lemon tree", (2, 2, 6), "round", "green", fruit="lemon", level=3),
    tree("Tree_b", 1168, "Blossom tree", (3, 3, 7), "round", "pink", "walnut", level=4),
    tree("Tree_c", 1169, "Little fir", (2, 2, 5), "cone", "forest", level=2),
    hedge(), hanging(), flower_box(), succulents(),
]
