"""Hair: a cap around the skull, and thick locks laid over it. A style is the list of them.

Places on the head are given as (longitude, latitude, lift): 0, 0 is between the eyes, longitude grows
towards the figure's left ear (90), latitude towards the crown (90).
"""
import numpy as np

import heads
from heads import CENTRE
from mesh import Material, bundle
from shape import ball, both, common, curve, cut, grow, knob, limb, ring, side, strand, union, v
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


def lock(places, widths):
    """A lock of hair from root to tip over places on the head; arrays are points in space."""
    points = [p if isinstance(p, np.ndarray) else on(*p) for p in places]
    return strand(points, widths, steps=6, blend=0.004)


def pair(places, widths):
    """A lock on the left side, and its mirror image."""
    points = np.array([p if isinstance(p, np.ndarray) else on(*p) for p in places])
    return [lock(points * [x, 1, 1], widths) for x in (1, -1)]


def combed(*ways, twice=False, width=0.044, out=0.028):
    """Broad locks that lie close to the back of the head, each along places (longitude, latitude); their ends go under."""
    locks = []
    for way in ways + tuple([(360 - a, b) for a, b in way] for way in ways if twice):
        a, b = np.radians(way).T
        rays = curve(np.column_stack([np.sin(a) * np.cos(b), np.sin(b), np.cos(a) * np.cos(b)]), 3)
        x, y, z = (rays / np.linalg.norm(rays, axis=1, keepdims=True)).T
        rise = np.sin(np.linspace(0.03, 0.92, len(rays)) * np.pi) ** 0.5
        radii = width * (0.55 + 0.45 * rise)
        places = zip(np.degrees(np.arctan2(x, z)), np.degrees(np.arcsin(y)), out * rise - radii)
        locks.append(strand([on(*place) for place in places], radii, steps=1, blend=0.004))
        locks[-1].around = (0, 27, 56, 180, 304, 333)  # the rest is under its neighbours
    return locks


def cap(thick=0.016, brow=0.809, temple=0.142, nape=0.614, ear=0.674, ears=True, crown=0.0):
    """Hair close to the head: above the brow line, behind the temples, down to the nape, around the ears."""
    face = union(ball((0, brow - 0.135, 0.165), (temple - 0.012, 0.135, 0.15)), side((0, ear, 0.084), (0, 1, -2.5)),
                 common(side((0, ear - 0.008, 0.030), (0, 1, -0.5)), side((0, ear, -0.012), (0, 0.5, -1)), blend=0.01), blend=0.03)
    below = side((0, nape, -0.11), (0, 1, 0.42))

    def depth(p):
        return thick + crown * np.clip((p[:, 1] - 0.79) / 0.07, 0, 1)

    if ears:
        return cut(grow(SKULL, depth), face, below, EARS, blend=0.012)
    return cut(union(grow(SKULL, depth), OVER_EARS, blend=0.020), face, below, blend=0.012)


def hang(points):
    """Long hair follows the head above the chin and rests on the chest below."""
    down = np.clip((0.56 - points[:, 1]) / 0.12, 0, 1) * 0.75
    joints = np.tile([INDEX["Head"], INDEX["Chest"], 0, 0], (len(points), 1))
    return joints, np.column_stack([1 - down, down, 0 * down, 0 * down])


def hair(shapes, triangles=2000, material=HAIR):
    return [bundle(shapes, material, triangles, (-0.30, 0.30, -0.32), (0.30, 1.08, 0.25), CENTRE, SKULL, hang)]


# ---- short hair --------------------------------------------------------------------------------------------
def male_a():
    """A fringe swept to one side."""
    fringe = [lock([(-90, 84, -0.022), (-50 + i * 10, 72, -0.002), (-20 + i * 14, 55 - i * 2, 0.006), (4 + i * 16, 36 - i * 1.5, 0.014),
                    (18 + i * 15, 25 - i * 5.0, 0.006)], [0.018, 0.030, 0.035, 0.029, 0.006]) for i in range(4)]
    other = lock([(-90, 84, -0.022), (-56, 64, -0.006), (-60, 46, 0.008), (-64, 28, 0.010), (-68, 12, 0.004)], [0.018, 0.028, 0.032, 0.024, 0.006])
    back = [lock([(a, 80, -0.004), (a, 48, 0.004), (a, 14, 0.000), (a, -20, -0.004)], [0.024, 0.044, 0.040, 0.012]) for a in (105, 135, 165, 195, 225, 255)]
    tuft = lock([v(-0.020, 0.862, -0.090), v(-0.012, 0.900, -0.066), v(0.012, 0.934, -0.034)], [0.020, 0.022, 0.004])
    return [cap(0.014), *fringe, other, *back, tuft]


def male_b():
    """Spikes that stand up and forward."""
    rows = [(33, 45, (-52, -26, 0, 26, 52), 0.062), (50, 62, (-78, -40, 0, 40, 78), 0.082),
            (60, 73, (126, 162, 198, 234), 0.080), (30, 44, (106, 131, 156, 180, 204, 229, 254), 0.068)]
    spikes = []
    for low, high, longitudes, length in rows:
        for i, a in enumerate(longitudes):
            root, foot = (on(a, low - 8, -0.020), on(a, low + 2, 0.003)) if abs(a) < 100 else (on(a, low - 30, -0.036), on(a, low - 8, -0.012))
            tip = on(a * (0.9 if abs(a) < 100 else 1), high, length * (0.9 + 0.2 * (i % 2))) + v(0, 0.018, 0)
            spikes.append(strand([root, foot, (foot + tip) / 2 + (tip - CENTRE) * 0.04, tip], [0.020, 0.033, 0.024, 0.004], steps=1))
    return [cap(0.016, brow=0.796), *spikes]


def _curls(rings, size, lift=0.012):
    """Balls of curls in rings around the head: (latitude, first longitude, last, how many)."""
    balls = []
    for latitude, first, last, count in rings:
        for i, a in enumerate(np.linspace(first, last, count)):
            r = size * (1.0 + 0.10 * (i % 2))
            balls.append(knob(on(a, latitude, lift), r))
    return balls


def male_c():
    """Short, thick curls."""
    curls = _curls([(36, -58, 58, 5), (38, 94, 266, 6), (62, -80, 220, 6), (86, 0, 0, 1), (10, 122, 238, 5)], 0.047)
    return [cap(0.016, brow=0.806), *curls]


def male_f():
    """Shaved sides, a high wave brushed back."""
    def over(aside, turn, lift):
        """From the brows (0) over the crown (90) to the neck (180), in lines side by side."""
        a = np.radians(turn)
        return np.degrees(np.arctan2(aside, np.cos(a))), np.degrees(np.arctan2(np.sin(a), np.hypot(aside, np.cos(a)))), lift

    wave_ = [lock([over(x, 35, -0.010), over(x, 48, 0.042), over(x, 68, 0.042), over(x, 94, 0.016), over(x * 0.9, 120, -0.006), over(x * 0.7, 146, -0.018)],
                  [0.018, 0.040, 0.042, 0.040, 0.034, 0.014]) for x in (-0.42, -0.14, 0.14, 0.42)]
    return [cap(0.007, brow=0.802), *wave_]


def male_g():
    """A mop that hides the brows and the ears."""
    fringe = [lock([(a * 0.5, 80, -0.004), (a * 0.9, 50, 0.022), (a + 5, 20 - abs(a) * 0.13, 0.012)], [0.026, 0.038, 0.008])
              for a in (-62, -38, -14, 10, 34, 58)]
    around = [lock([(a, 80, -0.004), (a, 60, 0.008), (a, 36, 0.020), (a, -8, 0.013), (a + 4, -30, 0.010)], [0.026, 0.038, 0.042, 0.034, 0.008])
              for a in (84, 116, 148, 180, 212, 244, 276)]
    return [cap(0.016, ears=False, ear=0.650, crown=0.030), *fringe, *around]


def _swept_up():
    """The back of the head, combed from the nape up to where the hair is tied."""
    return combed(((168, -28), (170, 10), (174, 50)), ((144, -26), (146, 14), (164, 52)), ((120, -20), (122, 20), (154, 56)), twice=True)


def male_h():
    """Combed back into a knot."""
    front = [lock([(a, 41 - abs(a) * 0.22, -0.004), (a * 0.85, 56, 0.006), (a * 0.7, 80, 0.008), (180 - a * 0.4, 70, 0.004)], [0.015, 0.026, 0.026, 0.018])
             for a in (-80, -57, -34, -11, 11, 34, 57, 80)]
    knot = on(180, 62, 0.034)
    return [cap(0.013, brow=0.806), *front, *_swept_up(), knob(knot, 0.046),
                 ring(on(180, 62, 0.004), on(180, 62) - CENTRE, 0.026, 0.011)]


# ---- long hair -----------------------------------------------------------------------------------------------
def _bangs(longitudes, end, lift=0.014, parting=0.0, width=0.036):
    return [lock([(parting + (a - parting) * 0.4, 80, -0.012), (a * 0.9, 50, lift), (a, end - abs(a) * 0.10, lift * 0.7)],
                 [0.028, width, 0.010]) for a in longitudes]


def fall(longitudes, end, out=0.02, wide=0.042, wavy=0.0, tip=0.020, hat=False):
    """Hair that hangs from the crown, or from under a hat, behind the ears down to the height `end`: locks over one soft body."""
    locks = [limb((0, 0.66, -0.070), (0, end + 0.085, -0.088), 0.125, 0.108 + out, flat=(1, 1, 0.52))]
    for i, a in enumerate(longitudes):
        r = np.radians(a)
        away = v(np.sin(r), 0, np.cos(r))
        ear = on(a, 0, 0.014)
        low = v(0, end - 0.035 + 0.012 * (i % 2), -0.030) + away * v(0.118 + out, 0, 0.098 + out * 0.5)
        across = v(away[2], 0, -away[0]) * wavy
        middle = (ear * 0.45 + low * 0.55) * [1, 0, 1] + v(0, (ear[1] + end) / 2, 0)
        edge = 25 + 10 * np.cos(r)
        top = [on(a, edge, -0.020), on(a, edge - 12, 0.0)] if hat else [on(a, 80, -0.012), on(a, 50, 0.008), on(a, 24, 0.015)]
        widths = [0.026, 0.036] if hat else [0.024, 0.036, 0.042]
        locks.append(strand([*top, ear * [1, 0.99, 1], middle + across, low - across], [*widths, wide, wide, tip * 0.6], steps=6))
    return locks


def female_a():
    """Long and straight, with even bangs."""
    cheeks = pair([(50, 74, -0.002), (62, 44, 0.014), (68, 14, 0.010), v(0.156, 0.640, 0.058), v(0.146, 0.560, 0.066)], [0.024, 0.032, 0.028, 0.024, 0.006])
    return [cap(0.016, ears=False, ear=0.640, crown=0.030), *_bangs((-56, -34, -12, 12, 34, 56), 27), *cheeks, *fall((78, 107, 136, 165, 195, 224, 253, 282), 0.455)]


def female_b():
    """A bob, parted at the side."""
    fringe = [lock([(110, 84, -0.020), (40 - i * 8, 70, -0.002), (10 - i * 18, 50 - i * 2, 0.018), (-18 - i * 19, 24 - i * 7, 0.012)], [0.018, 0.032, 0.038, 0.008]) for i in range(3)]
    other = lock([(110, 84, -0.020), (54, 66, 0.000), (60, 46, 0.014), (68, 18, 0.010)], [0.018, 0.030, 0.036, 0.010])
    bob = [lock([(a, 80, -0.012), (a, 56, 0.006), (a, 30, 0.015), (a, -8, 0.014), (a * 0.96 + 7.2, -36, 0.010)], [0.024, 0.036, 0.042, 0.042, 0.027])
           for a in (72, 102, 132, 164, 196, 228, 258, 288)]
    return [cap(0.016, ears=False, ear=0.615, crown=0.024), *fringe, other, *bob]


def female_c():
    """Two bunches, high at the sides."""
    bunches = pair([(104, 52, -0.004), (101, 39, 0.044), v(0.262, 0.735, -0.050), v(0.274, 0.650, -0.042), v(0.262, 0.595, -0.036), v(0.240, 0.552, -0.030)],
                   [0.022, 0.034, 0.050, 0.048, 0.036, 0.014])
    ties = [knob(on(103, 43, 0.012) * [x, 1, 1], 0.034) for x in (1, -1)]
    back = combed(((186, 70), (150, 62), (112, 42)), ((186, 42), (148, 42), (110, 35)), ((186, 14), (148, 20), (112, 28)), ((184, -14), (148, -4), (116, 18)), twice=True)
    return [cap(0.016, brow=0.808, crown=0.004), *_bangs((-50, -26, 26, 50), 24, lift=0.005), lock([(0, 80, -0.014), (0, 50, 0.011), (-3, 30, 0.007)], [0.026, 0.030, 0.008]),
            *back, *bunches, *ties]


def female_f():
    """A high ponytail and a swept fringe."""
    fringe = [lock([(-110, 84, -0.022), (-50 + i * 12, 71, -0.006), (-14 + i * 18, 53 - i * 2, 0.002), (14 + i * 19, 32 - i * 7, 0.008)], [0.018, 0.030, 0.034, 0.008]) for i in range(3)]
    other = lock([(-110, 84, -0.022), (-54, 64, -0.008), (-62, 40, 0.010), (-72, 4, 0.006)], [0.018, 0.028, 0.030, 0.008])
    root = on(180, 58, 0.0)
    tail = strand([root, on(180, 58, 0.046), v(0, 0.896, -0.178), v(0, 0.825, -0.242), v(0.010, 0.690, -0.262), v(-0.006, 0.560, -0.215)],
                  [0.022, 0.034, 0.046, 0.056, 0.052, 0.008], steps=6)
    band = ring(on(180, 58, 0.022), on(180, 58) - CENTRE, 0.024, 0.013)
    return [cap(0.014, brow=0.806), *fringe, other, *_swept_up(), tail, band]


def female_g():
    """Two buns and short bangs."""
    buns = [knob(on(58, 62, 0.040) * [x, 1, 1], 0.052) for x in (1, -1)]
    bands = both(ring(on(58, 62, 0.006), on(58, 62) - CENTRE, 0.030, 0.012))
    temples = pair([(52, 48, 0.002), (66, 22, 0.012), (72, -14, 0.008), (70, -34, 0.006)], [0.020, 0.024, 0.020, 0.006])
    back = combed(((171, -30), (168, 8), (154, 46), (88, 66)), ((150, -28), (145, 4), (124, 40), (78, 60)), ((133, -24), (130, 2), (120, 32), (88, 58)), twice=True, out=0.025)
    return [cap(0.016, brow=0.806, crown=0.004), *_bangs((-44, -22, 0, 22, 44), 29, lift=0.005), *buns, bands, *back, *temples]


def female_h():
    """Long waves, parted in the middle."""
    front = pair([(6, 77, -0.010), (28, 54, 0.017), (58, 26, 0.018), (70, -10, 0.016), v(0.158, 0.585, 0.052), v(0.120, 0.500, 0.080)],
                 [0.022, 0.036, 0.034, 0.032, 0.034, 0.010])
    return [cap(0.016, ears=False, ear=0.640, brow=0.814, crown=0.018), *front, *fall((84, 112, 140, 168, 192, 220, 248, 276), 0.465, out=0.030, wide=0.045, wavy=0.020, tip=0.026)]


def female_i():
    """A thick plait over one shoulder."""
    fringe = [lock([(110, 84, -0.022), (38 - i * 8, 70, -0.008), (6 - i * 20, 53 - i * 2, 0.010), (-20 - i * 18, 34 - i * 8, 0.012)], [0.018, 0.030, 0.036, 0.008]) for i in range(3)]
    other = lock([(110, 84, -0.022), (52, 66, -0.006), (60, 44, 0.010), (70, 6, 0.008)], [0.018, 0.028, 0.032, 0.010])
    path = curve([on(140, -24, 0.004), v(0.118, 0.588, -0.040), v(0.132, 0.535, 0.020), v(0.112, 0.475, 0.070), v(0.098, 0.400, 0.088)], 3)
    across = np.cross(np.gradient(path, axis=0), (0.5, 0, 1))
    across *= np.resize([0.014, -0.014], (len(path), 1)) / np.linalg.norm(across, axis=1, keepdims=True)
    plait = [strand([p + side * 0.6, (p + q) / 2 + side, q - side * 0.6], [0.015, 0.025 - 0.0008 * i, 0.015], steps=2)
             for i, (p, q, side) in enumerate(zip(path, path[2:], across))]
    end = limb((0.096, 0.385, 0.088), (0.092, 0.345, 0.086), 0.014, 0.024)
    cheeks = pair([(52, 56, -0.006), (64, 26, 0.008), (72, -6, 0.006), (74, -28, 0.0)], [0.020, 0.028, 0.022, 0.005])
    back = combed(((116, 62), (114, 28), (130, -18)), ((150, 66), (147, 32), (142, -20)), ((194, 66), (188, 34), (154, -24)), ((232, 62), (224, 28), (168, -28)), ((258, 44), (250, 6), (190, -32)), out=0.025)
    return [cap(0.017, ears=False, ear=0.655), *fringe, other, *cheeks, *back, *plait, end]


STYLES = {
    "Male_Hair_A": male_a, "Male_Hair_B": male_b, "Male_Hair_C": male_c, "Male_Hair_F": male_f, "Male_Hair_G": male_g,
    "Male_Hair_H": male_h, "Female_Hair_A": female_a, "Female_Hair_B": female_b, "Female_Hair_C": female_c,
    "Female_Hair_F": female_f, "Female_Hair_G": female_g, "Female_Hair_H": female_h, "Female_Hair_I": female_i,
}

PARTS = {key: (lambda make=make: hair(make())) for key, make in STYLES.items()}
