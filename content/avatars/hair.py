"""Hair: a cap around the skull, and thick locks laid over it.

Places on the head are given as (longitude, latitude, lift): 0, 0 is between the eyes, longitude grows
towards the figure's left ear (90), latitude towards the crown (90).
"""
import numpy as np

import figure as f
import heads
from heads import CENTRE
from mesh import Material, solid
from shape import ball, both, common, cut, grow, limb, mirrored, side, strand, union, v

HAIR = Material("Hair", "#7A4A32")
SKULL = heads.skull()


def on(longitude, latitude, lift=0.0):
    """A place on the head."""
    a, b = np.radians([longitude, latitude])
    ray = v(np.sin(a) * np.cos(b), np.sin(b), np.cos(a) * np.cos(b))
    t = 0.05
    for _ in range(40):
        t -= 0.8 * SKULL((CENTRE + ray * t)[None])[0]
    return CENTRE + ray * (t + lift)


def lock(places, widths, steps=3):
    """A lock of hair over places on the head (or points in space), from root to tip."""
    points = [p if isinstance(p, np.ndarray) else on(*p) for p in places]
    return strand(points, widths, steps=steps, blend=0.004)


def cap(thick=0.016, brow=0.809, temple=0.142, nape=0.614, ear=0.674):
    """Hair close to the head: above the brow line, behind the temples, down to the nape."""
    face = union(ball((0, brow - 0.135, 0.165), (temple - 0.012, 0.135, 0.15)),
                 limb((-0.2, ear - 0.09, 0.075), (0.2, ear - 0.09, 0.075), 0.09), blend=0.03)
    below = side((0, nape, -0.11), (0, 1, 0.42))
    return cut(grow(SKULL, thick), face, below, blend=0.012)


def hair(shape, triangles=420, low=0.52, cell=0.009, weigh=None):
    return [solid(shape, HAIR, triangles, (-0.26, low, -0.27), (0.26, 1.06, 0.25), cell=cell, hidden=SKULL,
                  bones=None if weigh else ("Head",), crease=50, weigh=weigh)]


def male_a():
    """Short, with a fringe swept to one side."""
    fringe = [lock([(-42, 62, 0.006), (-20 + i * 13, 56 - i * 1.5, 0.020), (2 + i * 15, 37 - i * 1.0, 0.014),
                    (14 + i * 15, 27 - i * 4.5, 0.008)], [0.020, 0.034, 0.028, 0.007]) for i in range(4)]
    other = lock([(-40, 62, 0.004), (-52, 46, 0.012), (-60, 28, 0.008), (-66, 12, 0.004)], [0.020, 0.030, 0.022, 0.006])
    tuft = lock([(160, 75, 0.0), (150, 84, 0.018), (60, 82, 0.034)], [0.024, 0.024, 0.006])
    return union(cap(0.018), *fringe, other, tuft, blend=0.012)


STYLES = {"Male_Hair_A": male_a}

PARTS = {key: (lambda make=make: hair(make())) for key, make in STYLES.items()}
