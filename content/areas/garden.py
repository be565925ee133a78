"""The garden around a home: an island with cherry trees behind the walls, bushes and flowers."""

from land import Land, bumps, rounded_box


def build(pieces):
    house = lambda x, z: rounded_box(x, z, (3, 5.5), (2.75, 4.25), 0.1)
    land = Land("Garden", (-9, 13, -7, 18), lambda x, z: 0.3 + 0 * x, lambda x, z: house(x, z) - 4.4 + 0.5 * bumps(x, z, 4, 3), cell=1.5, whole=True)
    land.layer("Meadow", "lime", lambda x, z, y, steep: 0.3 - bumps(x, z, 2.6, 1))
    behind = lambda x, z: (house(x, z) > 1.6) & ((x < -0.6) | (z > 11))
    beside = lambda room: lambda x, z: house(x, z) > 0.3 + room
    for kind, count, room, allowed in (("Tree_pink", 5, 1.3, behind), ("Bush", 7, 0.6, beside(0.6)),
                                       ("Flowers_white", 14, 0.3, beside(0.3)), ("Flowers_pink", 14, 0.3, beside(0.3))):
        for x, z in land.scatter(count, room, allowed):
            land.put(pieces[kind], x, z, land.dice.uniform(-15, 105), land.dice.uniform(0.9, 1.3 if room < 1 else 1))
    return land
