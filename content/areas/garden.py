"""The garden around a home: an island with cherry trees behind the walls, bushes and flowers."""

from land import Land, bumps, rounded_box, smooth


def garden(pieces, key, middle, half, trees, bushes, flowers):
    """`middle` and `half`: where the house stands, and half of its width and depth. `flowers`: how many of each colour."""
    (x, z), (wide, deep) = middle, half
    planted = (x - wide - 9.25, x + wide + 7.25, z - deep - 8.25, z + deep + 8.25)
    bounds = (planted[0], planted[1] + 6, planted[2] - 6, planted[3])
    house = lambda x, z: rounded_box(x, z, middle, half, 0.1)
    around = lambda distance: lambda x, z: distance(x, z) - 4.4 + 0.5 * bumps(x, z, 4, 3)
    # Towards the viewer grass reaches further than the plants do, so that the island's edge stays out of the picture.
    island = around(lambda x, z: rounded_box(x, z, (middle[0] + 3, middle[1] - 3), (wide + 3, deep + 3), 0.1))
    land = Land(key, bounds, lambda x, z: 0.3 + 0 * x, island, cell=1.5, whole=True)
    land.tint("green", lambda x, z: 0.6 * smooth(0.15, 0.75, -bumps(x, z, 2.6, 4)))
    land.tint("lime", lambda x, z: 0.8 * smooth(0, 0.7, bumps(x, z, 2.6, 1)))
    behind = lambda x, z: (house(x, z) > 1.6) & ((x < middle[0] - wide - 0.85) | (z > middle[1] + deep + 1.25))
    beside = lambda room: lambda x, z: house(x, z) > 0.3 + room
    for kind, count, room, allowed in (("Tree_pink", trees, 1.3, behind), ("Bush", bushes, 0.6, beside(0.6)),
                                       ("Flowers_white", flowers, 0.3, beside(0.3)), ("Flowers_pink", flowers, 0.3, beside(0.3))):
        near = lambda x, z: allowed(x, z) & (around(house)(x, z) < -room - 0.4)
        for x, z in land.scatter(count, room, near, planted):
            land.put(pieces[kind], x, z, land.dice.uniform(-15, 105), land.dice.uniform(0.9, 1.3 if room < 1 else 1))
    return land


def build(pieces):
    return garden(pieces, "Garden", (3, 5.5), (2.75, 4.25), 5, 7, 14)
