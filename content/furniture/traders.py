"""The traders who come with the seasons; Trader_Controller moves their heads and arms."""

import numpy as np

from outdoors import thing
from seasons import band, bow, dot, egg_shape, face, plump_heart, pumpkin_shape
from shapes import ball, bar, board, box, circle, curve, cylinder, join, post, rectangle, ring, rod, turned

HANDS = (0.43, 0.5, 0.12)
COAT = [(0.2, 0.1), (0.36, 0.2), (0.34, 0.5), (0.2, 0.88), (0, 0.93)]
HEAD = ball(0.42, 18, 11, 0.74).at(0, 0.86, 0)


def trader(key, name, coat, skin, head=HEAD, stuff="fabric"):
    """A figure as large as an avatar, made to be dressed. Its head stands on y = 0.9."""
    piece = thing(key, name)
    piece.part("Body", turned(COAT, 18, 0.07), coat, "fabric", pivot=(0, 0.1, 0))
    piece.part("Feet", ball(0.13, 10, 6, 0.17).size(1, 1, 1.35).copies((-0.15, 0, 0.05), (0.15, 0, 0.05)), "cocoa", "fabric", pivot=(0, 0.1, 0), on="Body")
    for side, x in (("L", 1), ("R", -1)):
        shoulder, hand = (x * 0.2, 0.78, 0), (x * HANDS[0], *HANDS[1:])
        piece.part(f"Arm_{side}", bar(curve([shoulder, (x * 0.37, 0.68, 0.03), hand], 3), 0.085, 8, 0.1), coat, "fabric", pivot=shoulder, on="Body")
        piece.part(f"Hand_{side}", ball(0.095, 9, 6).at(hand[0], hand[1] - 0.13, hand[2] + 0.02), skin, "fabric", pivot=shoulder, on=f"Arm_{side}")
    return piece.part("Head", head, skin, stuff, pivot=(0, 0.9, 0), on="Body")


def wears(piece, name, shape, paint, stuff="fabric", on="Head"):
    return piece.part(name, shape, paint, stuff, pivot=(0, 0.9, 0) if on == "Head" else (0, 0.1, 0), on=on)


def eyes(piece, y=1.24, apart=0.15, z=0.375):
    wears(piece, "Eyes", ball(0.05, 9, 6, 0.13).size(1, 1, 0.5).copies((-apart, y - 0.06, z), (apart, y - 0.06, z)), "ink", "plastic")
    return wears(piece, "Shine", ball(0.017, 6, 4).copies((0.015 - apart, y + 0.01, z + 0.025), (0.015 + apart, y + 0.01, z + 0.025)), "white", "plastic")


def santa():
    piece = eyes(trader("Npc_Santa", "Father Christmas", "red", "peach"))
    beard = join(ball(0.27, 12, 8, 0.4).size(1, 1, 0.55).at(0, 0.78, 0.25), ball(0.12, 9, 6, 0.15).copies((-0.25, 1.0, 0.24), (0.25, 1.0, 0.24)),
                 ball(0.1, 9, 6, 0.09).size(1, 1, 0.7).copies((-0.08, 1.08, 0.4), (0.08, 1.08, 0.4)))
    wears(piece, "Beard", beard, "white")
    wears(piece, "Nose", ball(0.06, 9, 6).at(0, 1.12, 0.4), "coral")
    hat = curve([(0, 1.42, 0), (0.02, 1.68, -0.03), (0.14, 1.86, -0.08), (0.31, 1.88, -0.1)], 3)
    wears(piece, "Hat", [bar(hat, 0.3, 12, 0.05), ball(0.37, 16, 6, 0.36, lower=False).at(0, 1.4, 0)], "red")
    wears(piece, "Fur", [ring(0.375, 0.1, 18, 6).at(0, 1.39, 0), ball(0.09, 9, 6).at(0.33, 1.77, -0.1)], "white")
    wears(piece, "Trim", [ring(0.355, 0.09, 18, 6).at(0, 0.17, 0)], "white", on="Body")
    return wears(piece, "Belt", [ring(0.335, 0.06, 18, 4, 0.1).at(0, 0.42, 0)], "ink", on="Body")


def bear():
    """Teddy as Cupid."""
    ears = ball(0.14, 11, 7).size(1, 1, 0.6).at(0.31, 1.42, 0).mirrored()
    piece = eyes(trader("Npc_Bear", "Bear", "rose", "tan", join(HEAD, ears)))
    wears(piece, "Muzzle", [ball(0.17, 12, 8, 0.24).size(1, 1, 0.7).at(0, 0.96, 0.32), ball(0.09, 9, 6).size(1, 1, 0.5).at(0.31, 1.47, 0.06).mirrored()], "cream")
    wears(piece, "Nose", ball(0.055, 9, 6, 0.08).at(0, 1.1, 0.42), "ink", "plastic")
    bobbing = join(bar([(0.1, 1.55, 0), (0.14, 1.75, 0)], 0.016, 4), plump_heart(0.24, 0.14).turn(z=-14).at(0.14, 1.72, 0))
    wears(piece, "Headband", [bar([(x, 1.23 + y * 0.37 / 0.42, 0) for x, y in circle(0.425, 8, 0, 0, 30, 150)], 0.025, 5), bobbing.mirrored()], "red", "plastic")
    feathers = [ball(0.1, 8, 4, length).size(1, 1, 0.55).at(0, -0.06, 0).turn(z=z) for length, z in ((0.58, -52), (0.48, -82), (0.36, -114))]
    wears(piece, "Wings", join(*feathers).turn(y=18).at(0.06, 0.58, -0.33).mirrored(), "white", on="Body")
    return wears(piece, "Heart", plump_heart(0.36, 0.16, back=False).turn(x=-10).at(0, 0.32, 0.33), "red", "plastic", on="Body")


def coat_radius(y):
    return np.interp(y, [y for _, y in COAT], [radius for radius, _ in COAT])


def rabbit():
    """His coat is a painted egg."""
    ear = lambda radius, length, y, z: ball(radius, 10, 8, length).size(1, 1, 0.5).at(0, y, z).turn(z=-13).at(0.12, 1.46, 0).mirrored()
    piece = eyes(trader("Npc_Rabbit", "Easter Bunny", "mint", "paper", join(HEAD, ear(0.115, 0.66, 0, 0))))
    wears(piece, "Pink", [ear(0.07, 0.46, 0.12, 0.035), ball(0.045, 8, 5, 0.06).at(0, 1.12, 0.4)], "rose")
    wears(piece, "Cheeks", ball(0.1, 9, 6, 0.13).size(1, 1, 0.6).copies((-0.075, 1.0, 0.36), (0.075, 1.0, 0.36)), "white")
    egg = lambda x, z, tilt: egg_shape(0.1, 0.24).turn(z=tilt).at(x, 0.72, z)
    wears(piece, "Yellow", [bow(0.24, tails=False).at(0, 0.8, 0.32), dot(0.05).at(0, 0.6, 0.315).around(7), egg(0, -0.52, 0)], "sun", on="Body")
    wears(piece, "White", [band(coat_radius, 0.4, 0.075, [-0.035, 0.035] * 9), ball(0.11, 9, 6).at(0, 0.2, -0.38)], "white", on="Body")
    wears(piece, "Basket", [turned([(0.14, 0.44), (0.21, 0.76), (0, 0.74)], 12).at(0, 0, -0.43), ring(0.205, 0.05, 14, 4).at(0, 0.74, -0.43)], "birch", on="Body")
    return wears(piece, "Eggs", [egg(-0.09, -0.4, 14), egg(0.09, -0.4, -14)], "rose", on="Body")


def pumpkin():
    piece = trader("Npc_Pumpkin", "Pumpkin", "plum", "orange", pumpkin_shape(0.45, 0.68).at(0, 0.86, 0), "green")
    wears(piece, "Face", face(0.45, 0.68, looks=0).at(0, 0.86, 0), "sun", "light")
    hat = curve([(0, 1.5, 0), (0.01, 1.74, -0.02), (0.08, 1.92, -0.06), (0.2, 2.0, -0.1)], 3)
    wears(piece, "Hat", [turned([(0.5, 0), (0.48, 0.03), (0.3, 0.06), (0, 0.07)], 20, 0.01).turn(x=-5).at(0, 1.46, 0), bar(hat, 0.26, 12, 0.03)], "indigo")
    wears(piece, "Ribbon", ring(0.27, 0.03, 18, 4, 0.08).at(0, 1.53, 0), "orange")
    return wears(piece, "Buttons", ball(0.04, 7, 5).copies((0, 0.36, 0.35), (0, 0.52, 0.335), (0, 0.67, 0.29)), "orange", on="Body")


def ahead(piece):
    """Turns a piece so that it faces as avatars do."""
    for part in piece.parts:
        x, y, z = part.pivot
        part.shape, part.pivot = part.shape.turn(y=90), (z, y, -x)
    return piece


def sign():
    """Stands behind a trader, and shows what he takes; beside him lies what he gives for it."""
    frame = [bar([(-0.52, y, 0.05), (0.52, y, 0.05)], 0.05, 6) for y in (1.98, 2.8)]
    piece = thing("Trader_sign", "Sign").part("Post", [post(x, 0.04, 2.9, 0.05, -0.1) for x in (-0.5, 0.5)] + frame, "bark")
    piece.part("Board", board(rectangle(1.0, 0.8, 0.04, 1), 0.07, 0.02).at(0, 2, 0.05), "cream")
    gifts = ((0.86, 0, 0.12, 0.46, 10), (0.82, 0.39, 0.1, 0.3, -20), (1.2, 0, 0.42, 0.32, 35))  # x, y, z, size, turn
    piece.part("Gifts", [box(size, size * 0.85, size, 0.03, skip="-y").turn(y=turn).at(x, y, z) for x, y, z, size, turn in gifts], "coral", "fabric")
    ribbon = lambda size: join(rod(0.07, size * 0.85 + 0.012, size + 0.02, skip="-y"), rod(size + 0.02, size * 0.85 + 0.012, 0.07, skip="-y"), *(ball(0.07, 6, 4, 0.09).at(side * 0.06, size * 0.85, 0) for side in (-1, 1)))
    piece.part("Ribbons", [ribbon(size).turn(y=turn).at(x, y, z) for x, y, z, size, turn in gifts], "sun", "fabric")
    return piece.part("Rug", [cylinder(0.82, 0.025, 22, 0.01).at(0, 0, 0.5)], "berry", "fabric").part("Fringe", ring(0.7, 0.08, 22, 4, 0.02).at(0, 0.022, 0.5), "cream", "fabric")


PIECES = [ahead(piece) for piece in (pumpkin(), santa(), bear(), rabbit())] + [sign()]
