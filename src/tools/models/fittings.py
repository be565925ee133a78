"""Parts that many pieces share: feet, drawers, handles, books."""

import random

from shapes import Shape, ball, board, box, circle, join, post, rod, turned


def feet(width, depth, height=0.1, radius=0.035, inset=0.07, sides=6):
    """Four round feet under a body of this size."""
    return post(0, 0, height, radius, end=radius * 0.65, sides=sides).copies(
        *((x * (width / 2 - inset), 0, z * (depth / 2 - inset)) for x in (-1, 1) for z in (-1, 1)))


def plinth(width, depth, height=0.05, inset=0.04):
    """A base that is set back a little."""
    return box(width - 2 * inset, height, depth - 2 * inset, 0.008, skip="-y +y")


def fronts(width, height, columns, rows, gap=0.025, thick=0.03, heights=None):
    """Drawers or doors that fill a rectangle. Gives their boards (back at z = 0) and their middles."""
    heights = heights or [1] * rows
    total, boards, middles, y = sum(heights), [], [], 0
    for part in heights:
        tall = height * part / total
        for column in range(columns):
            x = (column + 0.5) * width / columns - width / 2
            boards.append(box(width / columns - gap, tall - gap, thick, 0.011, skip="-z").at(x, y + gap / 2, thick / 2))
            middles.append((x, y + tall / 2, thick))
        y += tall
    return join(*boards), middles


def handles(middles, length, upright=False):
    """Bars to pull at, too thin for round edges."""
    wide, high = (0.03, length) if upright else (length, 0.03)
    return rod(wide, high, 0.03, skip="-z").at(0, -high / 2, 0.012).copies(*middles)


def books(width, height, depth=0.16, seed=1, full=0.9, skip="-y -z"):
    """A row of books on a shelf, sorted into three colours."""
    dice, rows, x = random.Random(seed), [[], [], []], -width / 2
    while x < width * (full - 0.5):
        thick = dice.uniform(0.055, 0.095)
        tall = height * dice.uniform(0.66, 0.92)
        if x + thick > width / 2:
            break
        book = box(thick - 0.003, tall, depth, 0, skip=skip)
        rows[dice.randrange(3)].append(book.at(x + thick / 2, 0, 0))
        x += thick
    return [join(*row) if row else None for row in rows]


def egg(wide, high, deep, x=0, y=0, z=0, sides=7, rings=4):
    """A plump body with its middle at (x, y, z)."""
    return ball(wide / 2, sides, rings, high).size(1, 1, deep / wide).at(x, y - high / 2, z)


def button(radius, high, sides=7, rings=4):
    """Half an egg that looks at the viewer: eyes, noses, knobs."""
    return ball(radius, sides, rings, high, lower=False).turn(x=90)


def inked(*shapes, down=0.6):
    """Eyes, lines and spots: they face down a little, to be darker than what is around them in every colour."""
    drawn = join(*shapes)
    return Shape(drawn.points, drawn.normals - (0, down, 0), drawn.triangles)


def flame(height):
    return turned([(0, 0), (height * 0.25, height * 0.28), (height * 0.16, height * 0.62), (0, height)], 6, 0)


def gleam(outline, normal=(0, 1, 0.2)):
    """Two slanting streaks of light on an upright pane, which tell glass from paint. They face up, to be lighter than
    the pane, whose outline must have no dents."""
    across = lambda point: point[0] - 0.6 * point[1]
    first, last = min(map(across, outline)), max(map(across, outline))
    streaks = []
    for begin, end in ((0.36, 0.52), (0.58, 0.64)):
        points = list(outline)
        for side, at in ((1, begin), (-1, end)):
            beyond = lambda point: side * (across(point) - first - at * (last - first))
            kept = []
            for a, b in zip(points, points[1:] + points[:1]):
                if beyond(a) >= 0:
                    kept.append(a)
                if beyond(a) * beyond(b) < 0:
                    part = beyond(a) / (beyond(a) - beyond(b))
                    kept.append((a[0] + part * (b[0] - a[0]), a[1] + part * (b[1] - a[1])))
            points = kept
        streaks.append(Shape([(x, y, 0) for x, y in points], [normal] * len(points), [(0, i, i + 1) for i in range(1, len(points) - 1)]))
    return join(*streaks)


def looking_glass(outline):
    """A mirror's pane. It faces down a little, to be darker than its gleam on every wall."""
    pane = board(outline, 0.012, 0.004, back=False)
    return join(inked(pane, down=0.3), gleam(outline).at(0, 0, 0.008))


def glint(radius, y, rise=35):
    """Spots of light on round glass, one for each side from which it is seen. Their normals are those of glass that is
    seen edgeways, where it is white."""
    outline = circle(radius * 0.2, 8)
    spot = Shape([(x, 1.4 * up, 0) for x, up in outline], [(0, -1, 0.1)] * len(outline), [(0, i, i + 1) for i in range(1, len(outline) - 1)])
    return spot.at(0, 0, radius * 1.01).turn(x=-rise).at(0, y, 0).around(4, 18)
