"""The forest: a clearing where one arrives, a river with bubbles, a temple on its hill."""

from itertools import islice

import numpy as np

from land import Land, Way, bumps, joined, rounded_box, smooth

WATER = 2.9
START = (33.9, 51.5)
CIRCLE = (5.0, 62.7)  # in front of the temple, 7.2 high

RIVER = Way((-22, 13, 2), (-12, 19, 2), (0, 24, 2), (16, 23, 2), (30, 23.5, 2), (36, 21.5, 2), width=3.4)
LAKES = [(-22, 12.5, 2.2), (36.5, 20.5, 2.2)]  # x, z, how much wider than the river
PATHS = [
    Way((33.9, 51.5, 4.53), (27, 57, 4.6), (20, 59.5, 5.6), (12, 61.5, 7.1), (5, 62.7, 7.2), width=2.2),
    Way((33.9, 51.5, 4.53), (33, 42, 4.3), (30.5, 34, 4.1), (30, 28.6, 3.95), width=2.2),
    Way((30, 18.4, 3.95), (28, 12, 3.8), (19, 5, 3.8), (6, 3, 3.7), (-8, 4, 3.8), width=2.0),
    Way((32, 39, 4.2), (20, 38, 4.6), (6, 37, 5.2), (-8, 39, 5.6), (-18, 46, 5.8), width=2.0),
]
THRESHOLDS = [Way((30, 18.4, 3.95), (30, 19.4, 3.95), width=2.0), Way((29.6, 27.85, 3.95), (30.4, 27.85, 3.95), width=1.4),
              Way((5, 62.7, 7.2), (5, 66, 7.2), width=2.6)]  # the bridge's and the temple's: only painted
BRIDGE = Way((30, 18.4, 3.95), (30, 28.6, 3.95))  # no ground rises above its planks
CLEARINGS = [(33.9, 51.5, 4.53, 5.0), (*CIRCLE, 7.2, 4.6), (-18, 46, 5.8, 4.2), (6, 3, 3.7, 4.0)]  # x, z, height, radius

CAMP, PICNIC = (-18, 46), (-7.5, 3)  # where the far paths lead
ROUNDS = [(*START, 2.7), (*CIRCLE, 2.5), (*CAMP, 2.7), (*PICNIC, 2.5)]  # x, z, radius of what is trodden like a path

SHOWN_TREES = {105: (28.5, 50), 203: (29.5, 43), 605: (36.5, 40)}  # numbers of the trees that guides point at, and about where they stand

PLANTS = ("Grass_tuft", "Flowers_white", "Flowers_pink", "Flowers_blue")


def river(x, z):
    """The distance to the middle of the river. A lake is a wider stretch of it."""
    lakes = [np.maximum(np.hypot(x - a, z - b) - wider, 0) for a, b, wider in LAKES]
    return joined(RIVER.look(x, z)[0], np.min(lakes, axis=0), 1.5)


def height(x, z):
    ground = 4.5 + 0.25 * bumps(x, z, 9)
    ground = ground - 0.8 * smooth(24, 14, z)  # the near bank is lower
    ground = ground + 1.1 * smooth(8, -10, x) * smooth(26, 36, z)
    hill = rounded_box(x, z, (2, 68), (16, 11), 8)
    ground = ground + (7.2 - ground) * smooth(1.6, -1.2, hill)
    ground = ground + 2.6 * smooth(70, 79, z) * smooth(14, 4, x) + 1.6 * smooth(-18, -28, x) * smooth(48, 60, z)
    for way in (*PATHS, BRIDGE):
        ground = way.levelled(x, z, ground)
    for cx, cz, level, radius in CLEARINGS:
        share = smooth(radius, radius + 2.5, np.hypot(x - cx, z - cz))
        ground = level * (1 - share) + ground * share
    return ground - (ground - WATER + 1.0) * smooth(3.1, 1.5, river(x, z))


def trodden(x, z):
    """The distance to the edge of the nearest path. The corner where two paths meet is rounded."""
    near, other = np.sort([way.outside(x, z) for way in PATHS], axis=0)[:2]
    rounds = np.min([np.hypot(x - cx, z - cz) - radius for cx, cz, radius in ROUNDS], axis=0)
    return np.min([joined(joined(near, other, 1.8), rounds, 1.2), *(way.outside(x, z) for way in THRESHOLDS)], axis=0)


def outline(x, z):
    return rounded_box(x, z, (7.5, 34), (36, 44.5), 15) + 1.3 * bumps(x, z, 7, 4)


def renumber(nodes, number, place):
    """Gives the tree nearest to a place this number. A tree that has it already takes the other's."""
    trees = {i: node for i, node in enumerate(nodes) if node[0] == "Ground/Trees"}
    number_of = lambda i: trees[i][1].split("_")[1]
    chosen = min(trees, key=lambda i: np.hypot(trees[i][3][0] - place[0], trees[i][3][2] - place[1]))
    swap = {str(number): number_of(chosen), number_of(chosen): str(number)}
    for i in [i for i in trees if number_of(i) in swap]:
        group, name, *rest = trees[i]
        _, old, kind = name.split("_")
        nodes[i] = (group, f"Tree_{swap[old]}_{kind}", *rest)


def furnish_ends(land, pieces):
    """A tent by the fire, and a table for a picnic."""
    for key, place, x, z, turn, size in (("Campfire", CAMP, 0, 0, 0, 1.1), ("Tent_a", CAMP, -0.4, 2.9, 45, 1.6), ("Log", CAMP, -1.5, 0.3, 80, 0.9), ("Stump", CAMP, 1.3, 0.5, 0, 1),
                                         ("Table_k", PICNIC, 0.65, 1.2, 0, 1.1)):
        land.put(pieces[key], place[0] + x, place[1] + z, turn, size, room=size)  # no flowers grow through it


def plant_groups(land, pieces, count, allowed):
    """Flowers of one colour, with grass between them."""
    for i, (x, z) in enumerate(islice(land.scatter(600, 0.7, allowed), count)):
        for k in range(5):
            angle, far = k * 2.4 + i, 0.3 * k ** 0.6
            kind = PLANTS[0 if k % 2 else 1 + i % 3]
            land.put(pieces[kind], x + far * np.cos(angle), z + far * np.sin(angle), land.dice.uniform(-15, 105), land.dice.uniform(1.0, 1.5))


def build(pieces):
    land = Land("Outside_1001", (-31, 46, -13, 81), height, outline, water=WATER, cell=1.03)  # the bank's sharpest bend, beside the bridge, comes out round with this one
    land.creases = [lambda x, z, far=far: river(x, z) - far for far in (2.7, 3.05)]  # the brink of the bank
    path = lambda x, z: np.min([way.outside(x, z) for way in PATHS], axis=0)
    way = lambda x, z: trodden(x, z) + 0.18 * bumps(x, z, 1.6)
    land.layer("Path", "sand", lambda x, z, y, steep: way(x, z))
    land.layer("Kerb", "stone", lambda x, z, y, steep: way(x, z) - 0.24)
    land.layer("Bank", "straw", lambda x, z, y, steep: y - WATER - 0.45)
    land.tint("green", lambda x, z: 0.75 * smooth(0.15, 0.75, -bumps(x, z, 4.5, 5)))
    land.tint("lime", lambda x, z: 0.8 * smooth(0, 0.7, bumps(x, z, 5.5, 2)))
    land.tint("lime", lambda x, z: 0.16 * smooth(-0.3, 0.8, bumps(x, z, 1.3, 4)))

    land.put(pieces["Temple"], 5, 68.6, 90, name="Temple", room=5.5)
    land.put(pieces["Temple_circle"], *CIRCLE, y=7.2, name="TempleArea", room=3)
    land.taken.append((CIRCLE[0] + 4.5, CIRCLE[1] - 4.5, 3.6))  # kept free, so that nothing hides the circle
    land.put(pieces["Bridge"], 30, 23.5, 0, y=3.95, name="Bridge", room=4)
    land.put(pieces["Signpost"], 31.2, 47.3, 45, room=1)
    land.mark("SnowContainer", 20, 40, 12)
    for i, (x, z) in enumerate(((38.5, 47), (24.5, 45.5), (12.5, 42))):
        perch = land.level(x, z) + 1.56
        land.put(pieces["Nest"], x, z, name=f"Nest_{i}", group="Ground/Nests", room=1.6)
        land.put(pieces["Bird"], x, z, 135, y=perch, name=f"Bird_{i}", group="Birds")  # it faces as avatars do: +z
        land.put(pieces["Bird_gift"], x + 0.2, z - 0.2, 45, 0.9, y=perch, name=f"Gift_{i}", group="Birds", hidden=True)
    for i, (x, z, bank) in enumerate(((-21, 13, 4.9), (-11, 19.6, 3.9), (-3, 23.2, 3.9), (5, 24.3, 3.9), (13, 23.2, 3.9), (21, 23, 3.9), (35, 21.5, 4.4), (38.5, 19.5, -3.9))):
        land.mark(f"Bubble_{i}", x, z, WATER, "Bubbles")
        land.mark(f"Bubble_{i}_bank", x, z + bank, group="Bubbles")

    for x, z in ((27.9, 54.6), (37, 56), (39, 51), (23.6, 60.2), (15.6, 58.6), (10.9, 60.3), (1.2, 60.2), (34.8, 41), (28.6, 36.4), (20, 40.4), (6.5, 39.2), (-8, 41.5), (25.1, 10.9), (14.5, 6)):
        land.taken.append((x, z, 0.6))
        land.put(pieces["Park_lantern"], x, z)
    free = lambda far: lambda x, z: (path(x, z) > far) & (river(x, z) > 3.4 + far) & (np.hypot(*land._slope(x, z)) < 0.6)
    open_places = lambda x, z: np.min([np.hypot(x - cx, z - cz) - r for cx, cz, _, r in CLEARINGS], axis=0)
    woods = lambda far: lambda x, z: free(far)(x, z) & (open_places(x, z) > 0.5)

    number = 0
    # Firs at the far edge, blossom around the clearings, the rest mixed.
    kinds = (("Tree_dark", 52, (-31, 46, 62, 81), 1.6), ("Tree_dark", 22, (-31, -6, 20, 62), 1.6), ("Tree_pink", 20, (16, 46, 36, 66), 1.6),
             ("Tree_high", 34, (-31, 46, 28, 66), 1.8), ("Tree_long", 22, (-31, 46, -13, 40), 1.2), ("Tree_small", 26, (-31, 46, -13, 60), 1.3), ("Tree_high", 20, (-31, 46, -13, 18), 1.8))
    for kind, count, box, room in kinds:
        size = 0.83 if kind == "Tree_dark" else 1  # smaller, so that avatars can come near the trunk
        for x, z in land.scatter(count, room, woods(1.3), box):
            land.put(pieces[kind], x, z, land.dice.uniform(0, 360), land.dice.uniform(0.85, 1.2) * size, name=f"Tree_{number}_{kind[5:].upper()}", group="Ground/Trees")
            number += 1
    for shown, place in SHOWN_TREES.items():
        renumber(land.nodes, shown, place)
    for prefix, count in (("dropChest", 44), ("dropSeasonal", 43), ("dropSecondSeasonal", 40)):
        for i, (x, z) in enumerate(land.scatter(count, 0.7, free(0.3))):
            land.mark(f"{prefix}_{i}", x, z, group=prefix)
    for kind, count, room in (("Rock_a", 18, 0.8), ("Rock_b", 26, 0.5), ("Rock_c", 7, 1.3), ("Bush", 34, 0.8), ("Stump", 7, 0.6), ("Log", 6, 1.1), ("Mushrooms", 22, 0.4)):
        for x, z in land.scatter(count, room, free(0.5)):
            land.put(pieces[kind], x, z, land.dice.uniform(0, 360), land.dice.uniform(0.8, 1.25))
    for kind, count in (("Grass_tuft", 110), ("Flowers_white", 40), ("Flowers_pink", 34), ("Flowers_blue", 34)):
        for x, z in land.scatter(count, 0.25, free(0.1)):
            land.put(pieces[kind], x, z, land.dice.uniform(-15, 105), land.dice.uniform(0.9, 1.5))
    # Prizes that something would hide from the viewer are moved into sight.
    in_sight = (place for place in land.scatter(200, 0.7, free(0.3)) if not land.is_hidden(*place))
    for i, (group, name, piece, (x, _, z), *rest) in enumerate(land.nodes):
        if group.startswith("drop") and land.is_hidden(x, z):
            x, z = next(in_sight)
            land.nodes[i] = (group, name, piece, (x, land.level(x, z), z), *rest)

    # What follows comes last, so that trees and prizes keep their places. Half of the lone plants make room for groups.
    is_lost = lambda i, name, x, z: name in PLANTS and i % 2 == 0 or name in (*PLANTS, "Rock_b", "Mushrooms", "Bush") and trodden(x, z) < 0.2
    land.nodes = [node for i, node in enumerate(land.nodes) if not is_lost(i, node[2] and node[2].key, node[3][0], node[3][2])]
    furnish_ends(land, pieces)
    kept = [at for group, _, _, at, *_ in land.nodes if group == "Bubbles"] + [(26, 0, 23.4), (26, 0, 27.3)]  # bubbles, and where one stands to reach them
    clear = lambda x, z: (np.min([np.hypot(x - a, z - b) for a, _, b in kept], axis=0) > 1.7) & (np.abs(x - 30) > 2.6) & (river(x, z) > 0.9)
    land.plant_water(pieces, (-31, 46, 8, 30), clear, lilies=16, reeds=30)
    plant_groups(land, pieces, 38, lambda x, z: free(1.0)(x, z) & (path(x, z) < 4.5) & (trodden(x, z) > 0.9))
    plant_groups(land, pieces, 18, free(4.5))
    return land
