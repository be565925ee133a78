"""Chairs, stools, benches, armchairs and sofas. Every seat is 0.45 high, so that avatars fit."""

from piece import Piece, SEAT
from shapes import (arch, ball, bar, board, box, circle, curve, cushion, cylinder, heart, join, post,
                    rectangle, ring, rod, turned)

CHAIR_TAGS = {"wood": 33, "metal": 32, "plastic": 34}


def chair_legs(style, width=0.36, depth=0.36, top=SEAT - 0.05, z=0.02):
    corners = [(x, s) for x in (-1, 1) for s in (-1, 1)]
    if style == "square":
        leg = box(0.062, top, 0.062, 0.014, skip="+y")
        return join(*(leg.at(x * (width / 2 - 0.03), 0, z + s * (depth / 2 - 0.03)) for x, s in corners))
    if style == "splayed":
        return join(*(post(x * (width / 2 - 0.07), z + s * (depth / 2 - 0.07), top, 0.036, end=0.024,
                           lean=(x * 0.05, s * 0.05)) for x, s in corners))
    if style == "thin":
        return join(*(post(x * (width / 2 - 0.03), z + s * (depth / 2 - 0.03), top, 0.02) for x, s in corners))
    if style == "column":
        return turned([(0.17, 0), (0.16, 0.025), (0.035, 0.06), (0.03, top)], 12).at(0, 0, z)
    if style == "star":
        foot = bar([(0, 0.075, 0), (0, 0.06, 0.1), (0, 0.045, 0.17)], 0.024, 5, 0.016)
        wheel = ball(0.03, 6, 4).at(0, 0, 0.175)
        return join(join(foot, wheel).around(5), turned([(0.03, 0.06), (0.025, top)], 8)).at(0, 0, z)
    if style == "sled":
        side = bar([(0, top, 0.13), (0, 0.02, 0.17), (0, 0.02, -0.15), (0, top, -0.13)], 0.02, 6)
        return side.copies((-0.16, 0, z), (0.16, 0, z))
    raise ValueError(f'there is no style "{style}"')


def chair_back(style, high, width=0.38):
    """Backrests stand behind z = -0.15: an avatar sits in front."""
    low, z = SEAT - 0.04, -0.19
    rise = high - low
    if style == "slats":
        posts = box(0.05, rise, 0.045, 0.012).copies((-width / 2 + 0.025, low, z), (width / 2 - 0.025, low, z))
        slats = [box(width - 0.06, 0.075, 0.03, 0.01).at(0, low + rise * k, z) for k in (0.32, 0.55, 0.78)]
        return join(posts, *slats)
    if style == "spindles":
        top = board(rectangle(width, 0.09, 0.04, 2), 0.045, 0.012).at(0, high - 0.09, z)
        return join(top, *(post(x, z, rise - 0.06, 0.013, low, sides=5) for x in (-0.15, -0.075, 0, 0.075, 0.15)))
    stays = post(0.1, z, rise - 0.2, 0.022, low).mirrored()
    if style == "board":
        return join(stays, board(rectangle(width, rise - 0.13, 0.1, 3), 0.05, 0.016).at(0, low + 0.13, z))
    if style == "round":
        return join(stays, board(circle(width / 2, 16), 0.05, 0.016).at(0, high - width / 2, z))
    if style == "arch":
        return board(arch(width, rise, 8), 0.045, 0.014).at(0, low, z)
    if style == "heart":
        return join(board(heart(0.42), 0.05, 0.014).at(0, high - 0.44, z), stays)
    if style == "bow":
        hoop = curve([(-0.17, low, z), (-0.185, low + rise * 0.6, z), (0, high - 0.016, z),
                      (0.185, low + rise * 0.6, z), (0.17, low, z)], 3)
        return join(bar(hoop, 0.016, 5), *(post(x, z, rise * k, 0.01, low, sides=4)
                                           for x, k in ((-0.09, 0.84), (0, 0.95), (0.09, 0.84))))
    if style == "cushion":
        return cushion(width, rise - 0.1, 0.085, skip="").at(0, low + 0.1, z + 0.005)
    raise ValueError(f'there is no style "{style}"')


def chair(key, number, name, legs="square", back="slats", frame="oak", cover=None, stuff="wood",
          high=3, **more):
    """`cover` is the colour of a cushion; without one the seat is of the frame's stuff."""
    piece = Piece(key, number, name, (1, 1, high), "seat", [6, CHAIR_TAGS[stuff]] + more.pop("tags", []), **more)
    top = high * 0.3 - 0.03
    frames = [chair_legs(legs)]
    if back != "cushion":
        frames.append(chair_back(back, top))
    else:
        frames.append(post(0.1, -0.19, 0.2, 0.022, SEAT - 0.06).mirrored())
    if cover:
        frames.append(box(0.38, 0.035, 0.38, 0.012).at(0, SEAT - 0.075, 0.02))
        piece.part("Frame", frames, frame, stuff)
        soft = [cushion(0.4, 0.055, 0.39, 0.036).at(0, SEAT - 0.04, 0.03)]
        if back == "cushion":
            soft.append(chair_back(back, top))
        return piece.part("Cushion", soft, cover, "fabric")
    piece.part("Frame", frames, frame, stuff)
    return piece.part("Seat", box(0.4, 0.05, 0.4, 0.02, soft=True).at(0, SEAT - 0.05, 0.02), frame, stuff)


def stool(key, number, name, legs="splayed", frame="oak", cover="cream", stuff="wood", **more):
    piece = Piece(key, number, name, (1, 1, 2), "seat", [6, CHAIR_TAGS[stuff]], **more)
    rung = rod(0.27, 0.026, 0.026, skip="-x +x").at(0, 0.15, 0.142).around(4)
    piece.part("Frame", [chair_legs(legs, z=0), rung, cylinder(0.205, 0.04, 18, 0.012).at(0, SEAT - 0.09, 0)], frame, stuff)
    return piece.part("Seat", turned([(0.18, SEAT - 0.055), (0.196, SEAT - 0.035), (0.18, SEAT - 0.01), (0.08, SEAT), (0, SEAT - 0.012)], 18, 0.008),
                      cover, "fabric")


def pouffe():
    """All cushion, with a seam around it."""
    piece = Piece("Stool_b", 1072, "Pouffe stool", (1, 1, 2), "seat", [6, CHAIR_TAGS["metal"]], level=2)
    piece.part("Frame", [ring(0.203, 0.016, 20, 5).at(0, y, 0) for y in (0.062, 0.342)], "violet", "fabric")
    return piece.part("Seat", turned([(0.14, 0), (0.2, 0.07), (0.222, 0.2), (0.2, 0.35), (0.13, SEAT - 0.01), (0.03, SEAT - 0.01), (0, SEAT - 0.03)], 20, 0.03),
                      "lilac", "fabric")


def armchair(key, number, name, cover="coral", legs="oak", shape="square", wide=2, high=3, cushions=None, **more):
    """An armchair or a sofa, `wide` cells wide and two deep. Nobody sits on the arms; the one seat of an
    armchair is the middle of three cells."""
    cells = max(wide, 3)
    piece = Piece(key, number, name, (cells, 2, high), "seat", [6], seats=None if shape == "low" else (1, cells - 2), **more)
    width, top = wide * 0.5 - 0.06, high * 0.3 - 0.04
    arm = 0.15 if wide > 2 else 0.17
    inner = width - 2 * arm
    back_z, front = -0.33, 0.46
    body = [box(width - 0.04, 0.2, 0.84, 0.03, skip="-y").at(0, 0.09, 0.02)]
    if shape == "square":
        body.append(box(arm, 0.5, 0.86, 0.05, soft=True, skip="-y").copies((-(width - arm) / 2, 0.1, 0.02), ((width - arm) / 2, 0.1, 0.02)))
        body.append(box(width - 0.04, top - 0.1, 0.22, 0.06, soft=True, skip="-y").at(0, 0.1, back_z))
    elif shape == "round":
        roll = cylinder(arm * 0.56, 0.84, 10, 0.03, bottom=True).turn(x=90).at(0, 0.53, -0.4)
        body.append(box(arm * 0.8, 0.42, 0.82, 0.03).copies((-(width - arm) / 2, 0.1, 0.02), ((width - arm) / 2, 0.1, 0.02)))
        body.append(roll.copies((-(width - arm * 1.15) / 2, 0, 0), ((width - arm * 1.15) / 2, 0, 0)))
        body.append(board(rectangle(width - 0.08, top - 0.1, 0.16, 3), 0.2, 0.05).at(0, 0.1, back_z))
    elif shape == "wing":
        wing = board([(-0.42, 0), (0.42, 0), (0.44, 0.42), (0.1, 0.46), (-0.16, top - 0.14), (-0.42, top - 0.12)], arm, 0.035)
        wing = wing.turn(y=-90)
        body.append(wing.copies((-(width - arm) / 2, 0.1, 0), ((width - arm) / 2, 0.1, 0)))
        body.append(box(width - 0.1, top - 0.1, 0.2, 0.06, soft=True, skip="-y").at(0, 0.1, back_z))
    elif shape == "low":
        body.append(box(width - 0.04, top - 0.1, 0.2, 0.06, soft=True, skip="-y").at(0, 0.1, back_z))
        inner, arm = width - 0.04, 0.02
    piece.part("Body", body, cover, "fabric")
    count = cushions or max(1, wide - 1 if wide < 4 else wide // 2)
    each = inner / count
    soft = [cushion(each - 0.015, 0.18, 0.62, skip="-y -z").at((i + 0.5) * each - inner / 2, SEAT - 0.17, 0.13) for i in range(count)]
    backs = [cushion(each - 0.03, top - 0.52, 0.24, skip="-y -z").turn(x=-8).at((i + 0.5) * each - inner / 2, SEAT, -0.11) for i in range(count)]
    piece.part("Cushions", soft + (backs if shape != "low" else []), more_paint(cover), "fabric")
    feet = post(0, 0, 0.12, 0.042, end=0.028)
    return piece.part("Feet", feet.copies(*((x * (width / 2 - 0.12), 0, z) for x in (-1, 1) for z in (-0.34, 0.36))), legs)


def more_paint(cover):
    """Cushions are a shade lighter than what they lie on."""
    from palette import COLOURS, colour
    number = colour(cover)
    lighter = min(number + 1, 185)
    return lighter if COLOURS[lighter][1] == COLOURS[number][1] else number


def bench(key, number, name, frame="oak", cover=None, wide=3, back=False, **more):
    piece = Piece(key, number, name, (wide, 1, 3 if back else 2), "seat", [6, 33], **more)
    width = wide * 0.5 - 0.08
    parts = [box(0.06, SEAT - 0.05, 0.36, 0.016, skip="+y").copies((-width / 2 + 0.12, 0, 0), (width / 2 - 0.12, 0, 0)),
             box(width - 0.2, 0.05, 0.05, 0.012).at(0, 0.16, 0)]
    if cover:
        parts.append(box(width, 0.04, 0.4, 0.014).at(0, SEAT - 0.08, 0))
    else:
        parts += [box(width, 0.05, 0.125, 0.014).at(0, SEAT - 0.05, z) for z in (-0.14, 0, 0.14)]
    if back:
        parts += [box(width, 0.09, 0.035, 0.012).at(0, y, -0.2) for y in (0.56, 0.7)]
        parts += [box(0.05, 0.42, 0.04, 0.012).copies((-width / 2 + 0.12, 0.4, -0.225), (width / 2 - 0.12, 0.4, -0.225))]
    piece.part("Frame", parts, frame)
    if cover:
        piece.part("Cushion", cushion(width - 0.02, 0.09, 0.38).at(0, SEAT - 0.07, 0), cover, "fabric")
    return piece


PIECES = [
    chair("Chair_a", 1164, "Kitchen chair", "square", "slats", frame="oak", needs=dict(wood=2, nail=1)),
    chair("Chair_b", 1060, "Country chair", "splayed", "spindles", frame="cream"),
    chair("Chair_c", 1061, "Velvet chair", "splayed", "cushion", frame="oak", cover="teal", level=3),
    chair("Chair_d", 1062, "Office chair", "star", "cushion", frame="coal", cover="sky", stuff="metal", level=3),
    chair("Chair_e", 1063, "Shell chair", "splayed", "round", frame="white", stuff="plastic", level=2),
    chair("Chair_f", 1064, "Café chair", "thin", "bow", frame="coal", stuff="metal", level=2),
    chair("Chair_g", 1065, "Garden chair", "sled", "board", frame="mint", stuff="metal"),
    chair("Chair_h", 1066, "Music chair", "square", "arch", frame="walnut", cover="red", level=2),
    chair("Chair_i", 1067, "School chair", "sled", "board", frame="sun", stuff="plastic"),
    chair("Chair_j", 1068, "Friendly chair", "splayed", "board", frame="oak", cover="coral"),
    chair("Chair_k", 1069, "Dining chair", "square", "arch", frame="cream", cover="sage", level=2, high=4),
    chair("Chair_l", 1070, "High-back chair", "square", "slats", frame="walnut", cover="cream", level=3, high=4),
    stool("Stool_a", 1071, "Round stool"),
    pouffe(),
    armchair("Couch_a", 1073, "Two-seater sofa", "sky", wide=4),
    armchair("Couch_b", 1074, "Soft sofa", "sage", shape="round", wide=4, level=2),
    armchair("Couch_c", 1075, "Wing chair", "red", "walnut", "wing", level=2, high=4),
    armchair("Couch_d", 1076, "Big sofa", "lilac", wide=6, level=6, price=265),
    armchair("Couch_e", 1077, "Armchair", "sun", shape="round"),
    armchair("Couch_i", 1078, "Daybed sofa", "cream", "oak", "low", wide=4, cushions=2, level=2),
    bench("Small_bench_a", 1079, "Piano bench", "walnut", "red", wide=2),
    bench("Bench_a", 1080, "Garden bench", "tan", back=True, wide=4, level=2, needs={33: 2, "wood": 4}),
    bench("Bench_b", 1081, "Hall bench", "oak", "sky", wide=3),
]
