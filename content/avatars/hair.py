"""Hair: a cap around the skull, and thick locks laid over it.

Places on the head are given as (longitude, latitude, lift): 0, 0 is between the eyes, longitude grows
towards the figure's left ear (90), latitude towards the crown (90).
"""
import numpy as np

import heads
from heads import CENTRE
from mesh import Material, solid
from shape import ball, both, curve, cut, grow, limb, ring, side, strand, union, v
from skeleton import INDEX

HAIR = Material("Hair", "#A1704E")
SKULL = heads.skull()
EARS = both(ball((0.180, 0.678, 0.002), (0.05, 0.038, 0.030)))
OVER_EARS = both(ball((0.168, 0.680, -0.008), (0.027, 0.044, 0.036)))


def on(longitude, latitude, lift=0.0):
    """A place on the head."""
    a, b = np.radians([longitude, latitude])
    ray = v(np.sin(a) * np.cos(b), np.sin(b), np.cos(a) * np.cos(b))
    t = 0.05
    for _ in range(40):
        t -= 0.8 * SKULL((CENTRE + ray * t)[None])[0]
    return CENTRE + ray * (t + lift)


def lock(places, widths, steps=3):
    """A lock of hair from root to tip over places on the head; arrays are points in space."""
    points = [p if isinstance(p, np.ndarray) else on(*p) for p in places]
    return strand(points, widths, steps=steps, blend=0.004)


def cap(thick=0.016, brow=0.809, temple=0.142, nape=0.614, ear=0.674, ears=True):
    """Hair close to the head: above the brow line, behind the temples, down to the nape, around the ears."""
    face = union(ball((0, brow - 0.135, 0.165), (temple - 0.012, 0.135, 0.15)),
                 limb((-0.2, ear - 0.09, 0.075), (0.2, ear - 0.09, 0.075), 0.09), blend=0.03)
    below = side((0, nape, -0.11), (0, 1, 0.42))
    if ears:
        return cut(grow(SKULL, thick), face, below, EARS, blend=0.012)
    return cut(union(grow(SKULL, thick), OVER_EARS, blend=0.020), face, below, blend=0.012)


def hang(points):
    """Long hair follows the head above the chin and rests on the chest below."""
    down = np.clip((0.56 - points[:, 1]) / 0.12, 0, 1) * 0.75
    joints = np.tile([INDEX["Head"], INDEX["Chest"], 0, 0], (len(points), 1))
    return joints, np.column_stack([1 - down, down, 0 * down, 0 * down])


def hair(shape, triangles=900, low=0.30, cell=0.007, material=HAIR):
    return [solid(shape, material, triangles, (-0.30, low, -0.32), (0.30, 1.08, 0.25), cell=cell, hidden=SKULL,
                  crease=75, weigh=hang)]


# ---- short hair --------------------------------------------------------------------------------------------
def male_a():
    """A fringe swept to one side."""
    fringe = [lock([(-44, 64, 0.004), (-20 + i * 14, 56 - i * 2, 0.022), (4 + i * 16, 36 - i * 1.5, 0.016),
                    (18 + i * 15, 25 - i * 5.0, 0.006)], [0.020, 0.036, 0.029, 0.006]) for i in range(4)]
    other = lock([(-42, 62, 0.004), (-56, 46, 0.014), (-63, 28, 0.010), (-68, 12, 0.004)], [0.020, 0.032, 0.024, 0.006])
    back = [lock([(a, 78, 0.006), (a, 48, 0.016), (a, 14, 0.008)], [0.026, 0.044, 0.024]) for a in (118, 160, 202, 244)]
    tuft = lock([(170, 72, 0.0), (160, 84, 0.020), (50, 82, 0.036)], [0.024, 0.024, 0.005])
    return union(cap(0.014), *fringe, other, *back, tuft, blend=0.007)


def male_b():
    """Spikes that stand up and forward."""
    rows = [(28, 40, (-52, -26, 0, 26, 52), 0.062), (50, 62, (-78, -40, 0, 40, 78), 0.082),
            (62, 74, (140, 180, 220), 0.080), (36, 42, (112, 148, 180, 212, 248), 0.058), (12, 14, (125, 160, 200, 235), 0.040)]
    spikes = []
    for low, high, longitudes, length in rows:
        for i, a in enumerate(longitudes):
            root = on(a, low, -0.004)
            tip = on(a * (0.9 if abs(a) < 100 else 1), high, length * (0.9 + 0.2 * (i % 2))) + v(0, 0.018, 0)
            spikes.append(strand([root, (root + tip) / 2 + (tip - CENTRE) * 0.04, tip], [0.040, 0.028, 0.004], steps=2))
    return union(cap(0.015, brow=0.822), *spikes, blend=0.009)


def _curls(rings, size, lift=0.012):
    """Balls of curls in rings around the head: (latitude, first longitude, last, how many)."""
    balls = []
    for latitude, first, last, count in rings:
        for i, a in enumerate(np.linspace(first, last, count)):
            balls.append(ball(on(a, latitude, lift), size * (1.0 + 0.10 * (i % 2))))
    return balls


def male_c():
    """Short, thick curls."""
    curls = _curls([(36, -58, 58, 5), (40, 90, 270, 5), (62, -80, 220, 6), (86, 0, 0, 1), (12, 122, 238, 4)], 0.046)
    return union(cap(0.016, brow=0.816), *curls, blend=0.006)


def male_f():
    """Shaved sides, a high wave brushed back."""
    wave_ = [lock([(a, 30, 0.006), (a * 1.1, 44, 0.050), (a * 1.2, 66, 0.050), (a * 1.5, 88, 0.030), (180 - a, 66, 0.010), (180 - a * 0.6, 44, -0.004)],
                  [0.018, 0.040, 0.042, 0.036, 0.026, 0.010]) for a in (-34, -12, 12, 34)]
    return union(cap(0.007, brow=0.818), *wave_, blend=0.008)


def male_g():
    """A mop that hides the brows and the ears."""
    fringe = [lock([(a * 0.5, 80, 0.016), (a * 0.9, 50, 0.022), (a + 5, 20 - abs(a) * 0.13, 0.012)], [0.030, 0.038, 0.008])
              for a in (-62, -38, -14, 10, 34, 58)]
    around = [lock([(a, 74, 0.014), (a, 40, 0.020), (a, -8, 0.013), (a + 4, -30, 0.010)], [0.034, 0.042, 0.034, 0.008])
              for a in (84, 116, 148, 180, 212, 244, 276)]
    return union(cap(0.016, ears=False, ear=0.650), *fringe, *around, blend=0.007)


def male_h():
    """Combed back into a knot."""
    combed = [lock([(a, 34 if abs(a) < 60 else 20, 0.004), (a * 0.8, 56, 0.014), (180 - a * 0.3, 74, 0.010)], [0.014, 0.034, 0.024])
              for a in (-74, -46, -16, 16, 46, 74)]
    knot = on(180, 62, 0.034)
    return union(cap(0.013, brow=0.824), *combed, ball(knot, (0.048, 0.044, 0.046)),
                 ring(on(180, 62, 0.004), on(180, 62) - CENTRE, 0.026, 0.011), blend=0.006)


# ---- long hair -----------------------------------------------------------------------------------------------
def _bangs(longitudes, end, lift=0.014, parting=0.0, width=0.036):
    return [lock([(parting + (a - parting) * 0.3, 76, 0.010), (a * 0.9, 48, lift + 0.008), (a, end - abs(a) * 0.10, lift * 0.7)],
                 [0.028, width, 0.010]) for a in longitudes]


def _fall(longitudes, end, out=0.02, wide=0.042, wavy=0.0, tip=0.020):
    """Hair that hangs from the crown behind the ears down to the height `end`: locks over one soft body."""
    locks = [limb((0, 0.66, -0.070), (0, end + 0.045, -0.088), 0.125, 0.108 + out, flat=(1, 1, 0.52))]
    for i, a in enumerate(longitudes):
        r = np.radians(a)
        away = v(np.sin(r), 0, np.cos(r))
        ear = on(a, 0, 0.014)
        low = v(0, end + 0.012 * (i % 2), -0.030) + away * v(0.118 + out, 0, 0.098 + out * 0.5)
        across = v(away[2], 0, -away[0]) * wavy * (1 if i % 2 else -1)
        middle = (ear * 0.45 + low * 0.55) * [1, 0, 1] + v(0, (ear[1] + end) / 2, 0)
        locks.append(strand([on(a, 62, 0.008), on(a, 30, 0.016), ear, middle + across, low - across],
                            [0.030, 0.042, wide, wide, tip], steps=2))
    return locks


def female_a():
    """Long and straight, with even bangs."""
    return union(cap(0.016, ears=False, ear=0.640), *_bangs((-56, -34, -12, 12, 34, 56), 27), *_fall((78, 106, 134, 163, 197, 226, 254, 282), 0.455),
                 blend=0.007)


def female_b():
    """A bob, parted at the side."""
    fringe = [lock([(38, 72, 0.010), (8 - i * 18, 52 - i * 2, 0.022), (-16 - i * 18, 32 - i * 7, 0.014)], [0.026, 0.038, 0.009]) for i in range(3)]
    other = lock([(40, 70, 0.008), (56, 48, 0.016), (68, 18, 0.010)], [0.026, 0.036, 0.010])
    bob = [lock([(a, 66, 0.008), (a, 32, 0.016), (a, -8, 0.014), (a * 0.96 + 7.2, -37, 0.012)], [0.030, 0.042, 0.040, 0.018])
           for a in (72, 102, 132, 164, 196, 228, 258, 288)]
    return union(cap(0.016, ears=False, ear=0.640), *fringe, other, *bob, blend=0.007)


def female_c():
    """Two bunches, high at the sides."""
    bunch = union(strand([on(104, 34, 0.0), on(100, 36, 0.052), v(0.262, 0.735, -0.050), v(0.272, 0.640, -0.040), v(0.238, 0.560, -0.030)],
                         [0.018, 0.036, 0.050, 0.046, 0.008], steps=3),
                  ring(on(104, 34, 0.014), on(104, 34) - CENTRE, 0.020, 0.012), blend=0.008)
    return union(cap(0.016, brow=0.818), *_bangs((-50, -26, 26, 50), 24, parting=0), lock([(0, 74, 0.01), (0, 50, 0.020), (-3, 30, 0.010)], [0.026, 0.030, 0.008]),
                 both(bunch), blend=0.007)


def female_f():
    """A high ponytail and a swept fringe."""
    fringe = [lock([(-40, 66, 0.006), (-14 + i * 18, 54 - i * 2, 0.020), (14 + i * 19, 32 - i * 7, 0.010)], [0.024, 0.036, 0.008]) for i in range(3)]
    other = lock([(-42, 64, 0.006), (-60, 40, 0.014), (-72, 4, 0.006)], [0.024, 0.030, 0.008])
    root = on(180, 58, 0.0)
    tail = strand([root, on(180, 60, 0.056), v(0, 0.830, -0.245), v(0.010, 0.690, -0.262), v(-0.006, 0.560, -0.215)],
                  [0.022, 0.036, 0.058, 0.054, 0.008], steps=3)
    band = ring(on(180, 58, 0.022), on(180, 58) - CENTRE, 0.024, 0.013)
    return union(cap(0.014, brow=0.818), *fringe, other, tail, band, blend=0.007)


def female_g():
    """Two buns and short bangs."""
    bun = union(ball(on(58, 62, 0.040), 0.052), ring(on(58, 62, 0.006), on(58, 62) - CENTRE, 0.030, 0.012), blend=0.005)
    temples = both(lock([(52, 48, 0.008), (66, 22, 0.012), (72, -14, 0.008), (70, -34, 0.006)], [0.020, 0.024, 0.020, 0.006]))
    return union(cap(0.016, brow=0.816), *_bangs((-44, -22, 0, 22, 44), 29), both(bun), temples, blend=0.007)


def female_h():
    """Long waves, parted in the middle."""
    front = both(lock([(6, 74, 0.008), (28, 54, 0.022), (58, 26, 0.018), (70, -10, 0.016), v(0.158, 0.585, 0.052), v(0.120, 0.500, 0.080)],
                      [0.022, 0.036, 0.034, 0.032, 0.034, 0.010]))
    return union(cap(0.016, ears=False, ear=0.640, brow=0.824), front, *_fall((84, 112, 140, 168, 192, 220, 248, 276), 0.465, out=0.030, wide=0.046, wavy=0.022, tip=0.026),
                 blend=0.006)


def female_i():
    """A thick plait over one shoulder."""
    fringe = [lock([(34, 68, 0.008), (4 - i * 20, 54 - i * 2, 0.020), (-20 - i * 18, 34 - i * 8, 0.012)], [0.024, 0.036, 0.008]) for i in range(3)]
    other = lock([(38, 66, 0.006), (58, 44, 0.014), (70, 6, 0.008)], [0.024, 0.032, 0.010])
    path = curve([on(140, -24, 0.004), v(0.118, 0.588, -0.040), v(0.132, 0.535, 0.020), v(0.112, 0.475, 0.070), v(0.098, 0.400, 0.088)], 2)
    plait = [ball(p, (0.036 - 0.0014 * i, 0.026, 0.033 - 0.001 * i)) for i, p in enumerate(path)]
    end = limb((0.096, 0.385, 0.088), (0.092, 0.345, 0.086), 0.014, 0.024)
    return union(cap(0.017, ears=False, ear=0.655), *fringe, other, *plait, end, blend=0.005)


STYLES = {
    "Male_Hair_A": male_a, "Male_Hair_B": male_b, "Male_Hair_C": male_c, "Male_Hair_F": male_f, "Male_Hair_G": male_g,
    "Male_Hair_H": male_h, "Female_Hair_A": female_a, "Female_Hair_B": female_b, "Female_Hair_C": female_c,
    "Female_Hair_F": female_f, "Female_Hair_G": female_g, "Female_Hair_H": female_h, "Female_Hair_I": female_i,
}

PARTS = {key: (lambda make=make: hair(make())) for key, make in STYLES.items()}
