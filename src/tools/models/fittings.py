"""Parts that many pieces share: feet, drawers, handles, books, pots, pillows."""

import random

from shapes import ball, bar, box, cushion, cylinder, join, post, turned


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


def knobs(middles, radius=0.026, dx=0.0, dy=0.0):
    return join(*(ball(radius, 6, 4).at(x + dx, y - radius + dy, z + radius * 0.6) for x, y, z in middles))


def handles(middles, length=0.12, upright=False, dx=0.0, dy=0.0):
    """Bars to pull at."""
    one = box(0.03, length, 0.03, 0.011, skip="-z") if upright else box(length, 0.03, 0.03, 0.011, skip="-z")
    drop = length / 2 if upright else 0.012
    return join(*(one.at(x + dx, y - drop + dy, z + 0.012) for x, y, z in middles))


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


def pot(radius, height, lip=0.022, sides=14):
    """A flower pot with a rim, filled nearly to the top."""
    return turned([(radius * 0.72, 0), (radius * 0.94, height - 0.055), (radius + lip * 0.4, height - 0.055),
                   (radius + lip * 0.4, height), (radius * 0.84, height), (radius * 0.82, height - 0.025)], sides, 0.01)


def soil(radius, height, sides=10):
    return cylinder(radius * 0.86, 0.012, sides, 0.004).at(0, height - 0.04, 0)


def pillow(width, depth, thick=0.11):
    return cushion(width, thick, depth, puff=0.5)


def flame(height=0.1):
    return turned([(0, 0), (height * 0.24, height * 0.28), (height * 0.16, height * 0.62), (0, height)], 7)
