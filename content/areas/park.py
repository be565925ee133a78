"""The park: a fountain, a pond, a stage, a playground and a picnic, with paths between them."""

import numpy as np

from land import Land, Way, bumps, joined, rounded_box, smooth

WATER = 2.05
START = (-14.5, 0.0)
FOUNTAIN = (-3.0, 7.0)
POND = (8.5, 17.0)
PICNIC = (-2.1, 17.7)

PATHS = [
    Way((-24, 0.2, 2.5), (-14.5, 0, 2.5), (-8, 2.5, 2.5), (-3, 7, 2.5), width=2.6),
    Way((-3, 7, 2.5), (3, 3, 2.5), (10, -1, 2.5), width=2.2),
    Way((-3, 7, 2.5), (1, 13, 2.5), (3, 20, 2.5), (8, 23.4, 2.5), (13.4, 20, 2.5), (14, 13, 2.5), (9, 9.5, 2.5), (2, 9, 2.5), (-3, 7, 2.5), width=2.0),
    Way((-3, 7, 2.5), (-9, 11, 2.6), (-14.5, 15.2, 2.9), (-17.5, 17.4, 2.9), width=2.2),
]
PLACES = [(*FOUNTAIN, 2.5, 4.2), (*START, 2.5, 2.6), (10, -2, 2.5, 4.4), (-15.5, 15.5, 2.9, 3.4)]  # x, z, height, radius


def trodden(x, z):
    """The distance to the edge of the nearest path. The corner where the way round the pond begins and ends is rounded."""
    return np.min([joined(PATHS[2].part(0, 2).outside(x, z), PATHS[2].part(6, 8).outside(x, z), 1.8), *(way.outside(x, z) for way in PATHS)], axis=0)


def height(x, z):
    ground = 2.5 + 0.14 * bumps(x, z, 6)
    ground = ground + 1.5 * smooth(-13, -22, x) * smooth(12, 20, z) + 0.9 * smooth(20, 26, z) * smooth(0, -8, x)
    for way in PATHS:
        ground = way.levelled(x, z, ground)
    for cx, cz, level, radius in PLACES:
        share = smooth(radius, radius + 2, np.hypot(x - cx, z - cz))
        ground = level * (1 - share) + ground * share
    pond = np.hypot((x - POND[0]) / 1.15, z - POND[1]) - 3.4 + 0.3 * bumps(x, z, 3)
    return ground - (ground - WATER + 1.0) * smooth(1.3, -1.1, pond)


def outline(x, z):
    return rounded_box(x, z, (-4.5, 7.5), (20.5, 17), 8) + 0.7 * bumps(x, z, 5, 3)


def build(pieces):
    land = Land("Outside_1000", (-27, 18, -12, 27), height, outline, water=WATER, cell=0.75)
    path = lambda x, z: np.min([way.outside(x, z) for way in PATHS], axis=0)
    plaza = lambda x, z: np.hypot(x - FOUNTAIN[0], z - FOUNTAIN[1])
    land.layer("Plaza", "mist", lambda x, z, y, steep: plaza(x, z) - 3.6)
    land.layer("Sand", "straw", lambda x, z, y, steep: np.hypot(x - 10, z + 2) - 4.2 + 0.3 * bumps(x, z, 2))
    land.layer("Path", "sand", lambda x, z, y, steep: trodden(x, z))
    land.layer("Kerb", "stone", lambda x, z, y, steep: np.minimum(trodden(x, z), plaza(x, z) - 3.6) - 0.24)
    land.layer("Bank", "straw", lambda x, z, y, steep: y - WATER - 0.3)
    land.tint("green", lambda x, z: 0.75 * smooth(0.15, 0.75, -bumps(x, z, 3.2, 4)))
    land.tint("lime", lambda x, z: 0.8 * smooth(0, 0.7, bumps(x, z, 3.6, 1)))
    land.tint("lime", lambda x, z: 0.16 * smooth(-0.3, 0.8, bumps(x, z, 1.3, 4)))

    put = land.put
    put(pieces["Fountain_a"], *FOUNTAIN, 0, 1.5, room=2.2)
    for x, z, turn in ((-4.4, 1.6, 0), (4.4, -1.6, 180), (1.6, 4.4, 90), (-1.6, -4.4, -90)):  # all look at the fountain
        put(pieces["Bench_a"], FOUNTAIN[0] + x, FOUNTAIN[1] + z, turn, room=1.4)
    put(pieces["Arch_a"], -19.5, 0.1, 0, 1.5, room=1.6)
    put(pieces["Slide_a"], 8.4, -4.2, 0, 1.25, room=1.8)
    put(pieces["Swing_a"], 12.9, -1.4, 0, 1.2, room=1.8)
    put(pieces["Trampoline_a"], 8.4, 0.4, 0, 1.1, room=1.4)
    put(pieces["Bench_a"], 7.7, 3.53, 90)
    put(pieces["Horse_a"], 6.4, -1.6, 60, 1.2, room=0.9)
    put(pieces["Popcorn_a"], -9.5, -1.6, 45, 1.2, room=1.2)
    put(pieces["Balloons_a"], -8.0, -2.2, 0, 1.4, room=0.6)
    put(pieces["Signpost"], -11.8, 2.9, 45, room=0.8)
    # A stage at the back
    x, z = -18.6, 16.6
    floor = land.level(x, z)
    put(pieces["Platform_c"], x, z, 0, 1.7, y=floor, room=2.6)
    put(pieces["Platform_c"], x, z + 2.04, 0, 1.7, y=floor)  # three lights further: the two halves share the others
    for key, dx, dz in (("Guitar2", 0.5, -0.5), ("Drums_a", -0.3, 0.7), ("Microphone_a", 1.0, 1.0), ("Keyboard_a", -0.2, 2.3)):
        put(pieces[key], x + dx, z + dz, 0, 1.0, y=floor + 0.6 * 1.7)
    for dz in (-1.5, 3.2):
        put(pieces["Speakers_c"], x + 0.4, z + dz, 0, 1.0, y=floor + 0.6 * 1.7, room=0.6)
    land.taken.append((2.2, 16.6, 1.4))  # a tree here would give all later ones other numbers
    put(pieces["Carpet_k"], *PICNIC, 60, 1.3)
    put(pieces["Basket_a"], -1.7, 18.3, 10, 0.8)
    put(pieces["Cake_a"], -2.5, 17.5, 0, 0.8)
    put(pieces["Duck_a"], 7.6, 16.4, -70, 1.5, y=WATER - 0.12)
    put(pieces["Duck_a"], 9.2, 18.2, -20, 0.9, y=WATER - 0.08)
    put(pieces["Goal_a"], -4.5, 22.4, -90, 1.2, room=2.2)
    put(pieces["Ball_a"], -5.4, 18.4, 0, 0.8, room=0.4)
    for x, z in ((-16.6, 2.2), (-10.4, 4.0), (0.6, 3.0), (6.4, 2.6), (2.8, 11.8), (4.6, 23.6), (15.8, 16.5), (-8.2, 9.0), (-12.2, 15.0), (-21, 2.0)):
        put(pieces["Park_lantern"], x, z, room=0.5)

    free = lambda far: lambda x, z: ((path(x, z) > far) & (plaza(x, z) > 4.6 + far) & (height(x, z) > WATER + 0.4)
                                     & (np.hypot(x - 10, z + 2) > 4.4 + far) & (np.hypot(x + 4.5, z - 19) > 3.2 * far))
    number = 0
    border = lambda x, z: free(0.9)(x, z) & (outline(x, z) > -5.5)
    kinds = (("Tree_dark", 16, (-27, 18, 19, 27)), ("Tree_high", 12, (-27, -15, -12, 27)), ("Tree_pink", 14, (-27, 18, -12, 27)), ("Tree_long", 10, (-27, 18, -12, 27)), ("Tree_small", 12, (-27, 18, -12, 27)))
    for kind, count, box in kinds:
        for x, z in land.scatter(count, 1.25, border, box):
            put(pieces[kind], x, z, land.dice.uniform(0, 360), land.dice.uniform(0.75, 1.0), name=f"Tree_{number}_{kind[5:].upper()}", group="Ground/Trees")
            number += 1
    for prefix, count in (("dropChest", 30), ("dropSeasonal", 21), ("dropSecondSeasonal", 19)):
        for i, (x, z) in enumerate(land.scatter(count, 0.55, free(0.1))):
            land.mark(f"{prefix}_{i}", x, z, group=prefix)
    for kind, count, room in (("Bush", 20, 0.7), ("Rock_b", 10, 0.45)):
        for x, z in land.scatter(count, room, free(0.3)):
            put(pieces[kind], x, z, land.dice.uniform(0, 360), land.dice.uniform(0.8, 1.15))
    land.taken += [(*PICNIC, 1.5), (-18.6, 18.3, 2.4), (-14, 2.1, 1.0)]  # no flowers through the blanket, the stage's far half and the traders' rug
    for kind, count in (("Grass_tuft", 50), ("Flowers_white", 26), ("Flowers_pink", 30), ("Flowers_blue", 24)):
        for x, z in land.scatter(count, 0.22, lambda x, z: free(0.05)(x, z) & (trodden(x, z) > 0.3)):
            put(pieces[kind], x, z, land.dice.uniform(-15, 105), land.dice.uniform(0.9, 1.4))
    ducks = [(7.6, 16.4), (9.2, 18.2)]
    land.plant_water(pieces, (3, 14, 12, 22), lambda x, z: np.min([np.hypot(x - a, z - b) for a, b in ducks], axis=0) > 1.3, lilies=4, reeds=9)
    return land
