"""Glasses, hats with the hair that shows under them, ear-rings, and the full-head costume."""
from dataclasses import replace

import numpy as np

import hair
import heads
from heads import CENTRE
from mesh import Material, blob, brim, finish, hoop, join, pair, solid, stack, tilted
from shape import ball, box, common, cut, grow, lay, side, turn, union, v

SKULL = heads.skull()
HEAD = ("Head",)
EYE_X, EYE_Y = 0.069, 0.684


GLASS = Material("Glass", "#DFF0FD", cover=0.22)
ROSE_GLASS = Material("Glass", "#F8B4CA", cover=0.34)


def slot(number, colour):
    return Material(f"Slot_{number}", colour)


def part(material, piece, crease=80):
    return finish(*piece, None, material, crease, HEAD)


def lump(shape, material, triangles, low=(-0.30, 0.30, -0.32), high=(0.30, 1.12, 0.30), cell=0.008, crease=55, hidden=SKULL):
    return solid(shape, material, triangles, low, high, cell=cell, bones=HEAD, crease=crease, hidden=hidden)


# ---- glasses ------------------------------------------------------------------------------------------------
def _rim(outline, thick=0.0048, front=0.012, section=4):
    """A frame along an outline in x and y that floats before the left eye, bent around the face."""
    outline = np.asarray(outline, float)
    n = len(outline)
    z = _before(outline, front)
    at = np.column_stack([outline, z])
    along = np.roll(at, -1, axis=0) - np.roll(at, 1, axis=0)
    along /= np.linalg.norm(along, axis=1, keepdims=True)
    out = np.cross(along, [0, 0, 1.0])
    out /= np.linalg.norm(out, axis=1, keepdims=True)
    about = np.arange(section) * 2 * np.pi / section + np.pi / section
    points = at[:, None] + thick * (np.cos(about)[None, :, None] * out[:, None] + np.sin(about)[None, :, None] * np.array([0, 0, 1.0]))
    i, k = np.arange(n)[:, None], np.arange(section)[None, :]
    a, b = i * section + k, i * section + (k + 1) % section
    c, d = (i + 1) % n * section + (k + 1) % section, (i + 1) % n * section + k
    faces = np.concatenate([np.stack([a, b, c], -1).reshape(-1, 3), np.stack([a, c, d], -1).reshape(-1, 3)])
    return points.reshape(-1, 3), _outwards(points.reshape(-1, 3), faces, np.repeat(at, section, axis=0))


def _outwards(points, faces, middles):
    a, b, c = (points[faces[:, i]] for i in range(3))
    inwards = (np.cross(b - a, c - a) * (a + b + c - middles[faces].sum(axis=1))).sum(axis=1) < 0
    faces = faces.copy()
    faces[inwards] = faces[inwards][:, ::-1]
    return faces


def _before(outline, front):
    """The z of glasses at points in x and y. They bend around the face from side to side, but not up and down."""
    return lay(SKULL, np.column_stack([outline[:, 0], np.full(len(outline), EYE_Y + 0.008)]))[:, 2] + front


def _lens(outline, front=0.0115):
    outline = np.asarray(outline, float)
    flat = np.vstack([outline.mean(axis=0), outline])
    n = len(outline)
    return np.column_stack([flat, _before(flat, front)]), np.array([(0, 1 + i, 1 + (i + 1) % n) for i in range(n)])


def _temples(start, thick=0.0042):
    """The bar from the frame's outer edge to behind the ear."""
    x, y = start
    z = _before(np.array([[x, y]]), 0.012)[0]
    beside = lay(SKULL, np.array([[0.145, y + 0.001], [0.165, y + 0.002]]), 0.0072)  # over shaved hair, below thicker hair
    path = [v(x, y, z), *beside, v(0.184, y, -0.010), v(0.180, y - 0.016, -0.036)]
    return _bar(path, thick)


def _bar(path, thick, section=4):
    path = np.asarray(path, float)
    along = np.gradient(path, axis=0)
    along /= np.linalg.norm(along, axis=1, keepdims=True)
    side_ = np.cross(along, [0, 1.0, 0])
    side_ /= np.maximum(np.linalg.norm(side_, axis=1, keepdims=True), 1e-6)
    up = np.cross(side_, along)
    about = np.arange(section) * 2 * np.pi / section + np.pi / section
    points = path[:, None] + thick * (np.cos(about)[None, :, None] * side_[:, None] + np.sin(about)[None, :, None] * up[:, None] * 1.3)
    i, k = np.arange(len(path) - 1)[:, None], np.arange(section)[None, :]
    a, b = i * section + k, i * section + (k + 1) % section
    faces = np.concatenate([np.stack([a, b, b + section], -1).reshape(-1, 3), np.stack([a, b + section, a + section], -1).reshape(-1, 3)])
    flat = points.reshape(-1, 3)
    return flat, _outwards(flat, faces, np.repeat(path, section, axis=0))


def _bridge(inner, y, thick=0.0042):
    path = [v(x, y + 0.004 * (1 - (x / inner) ** 2), _before(np.array([[x, y]]), 0.012)[0]) for x in np.linspace(-inner, inner, 4)]
    return _bar(path, thick)


def _oval(w, h, power=2.0, sides=14, lean=0.0, x=EYE_X, y=EYE_Y):
    turns = np.arange(sides) * 2 * np.pi / sides
    c, s_ = np.cos(turns), np.sin(turns)
    flat = np.column_stack([np.sign(c) * np.abs(c) ** (2 / power) * w, np.sign(s_) * np.abs(s_) ** (2 / power) * h])
    flat[:, 1] += flat[:, 0] * lean
    return flat + [x, y]


def glasses_a():
    """Round frames; the bridge and the bars in the second colour."""
    edge = _oval(0.049, 0.050)
    bars = join(pair(_temples((EYE_X + 0.049, EYE_Y + 0.004))), _bridge(EYE_X - 0.049, EYE_Y + 0.010))
    return [part(slot(0, "#1F1B29"), pair(_rim(edge))), part(slot(1, "#858193"), bars), part(GLASS, pair(_lens(edge)))]


def glasses_b():
    """Large sun-glasses, swept up at the corners."""
    edge = _oval(0.054, 0.044, 2.6, lean=0.16)
    frame = join(pair(join(_rim(edge, 0.0062), _temples((EYE_X + 0.053, EYE_Y + 0.018), 0.005))), _bridge(EYE_X - 0.053, EYE_Y + 0.006, 0.005))
    return [part(slot(0, "#F5BD3F"), frame), part(slot(1, "#2F2B3B"), pair(_lens(edge)))]


def glasses_c():
    """Reading glasses: a thick square frame without a tint."""
    edge = _oval(0.050, 0.040, 4.0, sides=16)
    return [part(slot(0, "#A6D696"), join(pair(join(_rim(edge, 0.0066), _temples((EYE_X + 0.051, EYE_Y + 0.010), 0.005))), _bridge(EYE_X - 0.050, EYE_Y + 0.008, 0.005)))]


def glasses_d():
    """Hearts."""
    t = np.linspace(0, 2 * np.pi, 18, endpoint=False) + 0.05
    heart = np.column_stack([np.sin(t) ** 3 * 0.053, (13 * np.cos(t) - 5 * np.cos(2 * t) - 2 * np.cos(3 * t) - np.cos(4 * t)) * 0.0032 + 0.008])[::-1]
    edge = heart + [EYE_X, EYE_Y]
    bars = join(pair(_temples((EYE_X + 0.050, EYE_Y + 0.022), 0.0045)), _bridge(EYE_X - 0.050, EYE_Y + 0.018, 0.0045))
    return [part(slot(0, "#EE7C9D"), pair(_rim(edge, 0.0062))), part(slot(1, "#FFFFFF"), bars), part(ROSE_GLASS, pair(_lens(edge)))]


# ---- hats -----------------------------------------------------------------------------------------------------
def _under(edge=0.800, lean=0.22, long=False):
    """The hair that shows under a hat: it lies close at the hat's edge and is cut off above it."""

    def room(p):
        return np.interp(p[:, 1] - lean * p[:, 2], [edge - 0.09, edge - 0.05, edge], [0.05, 0.013, 0.009])

    close = common(hair.cap(0.013, brow=0.790, ears=not long, ear=0.645 if long else 0.674), grow(SKULL, room),
                   side((0, edge + 0.008, 0), (0, 1, -lean)), blend=0.004)
    locks = [hair.lock([(a * 0.9, 38, -0.014), (a, 29, 0.0), (a * 1.1 + 5, 19, 0.0)], [0.016, 0.018, 0.005]) for a in (-50, -26, -2, 22, 46)]
    if long:
        locks += hair.fall((84, 112, 140, 166, 194, 220, 248, 276), 0.470, hat=True)
    return hair.hair([close, *locks], 1200 if long else 640, slot(1, "#A1704E"))[0]


def beanie():
    """A knitted hat with a turned-up edge and a bobble; long hair below it."""
    crown = stack([(0, y, -0.006 - (y - 0.79) * 0.10, r) for y, r in ((0.795, 0.172), (0.835, 0.176), (0.875, 0.164), (0.908, 0.136), (0.930, 0.094), (0.941, 0.045))], 16, 0.97)
    edge = hoop((0, 0.800, -0.006), (0, 1, 0), 0.170, 0.017, 0.026, sides=16, section=6, squash=0.97)
    bobble = blob((0, 0.966, -0.024), (0.040, 0.038, 0.040), 9, 6)
    return [part(slot(0, "#EE7C9D"), tilted(join(crown, edge, bobble), CENTRE, 11)), _under(long=True)]


def cap_a():
    """A cap with a curved peak."""
    crown = stack([(0, y, -0.004, r) for y, r in ((0.786, 0.171), (0.815, 0.174), (0.850, 0.163), (0.880, 0.136), (0.900, 0.096), (0.909, 0.048))], 16, 0.97)
    peak = brim((0, 0.793, 0.010), 0.150, [(0, 0.010), (0.060, 0.004), (0.116, -0.016), (0.118, -0.022), (0.060, -0.004), (0, 0.0)], 11, turns=(-62, 62),
                reach=lambda a: np.cos(np.radians(a * 1.32)) ** 0.55)
    button = blob((0, 0.914, -0.004), (0.014, 0.008, 0.014), 7, 3)
    return [part(slot(0, "#F5BD3F"), tilted(join(crown, peak, button), CENTRE, 8), 55), _under(0.795, 0.15)]


def witch_hat(long):
    """A pointed hat with a wide brim, its tip bent over; a bow if `long`, else a buckle."""
    def make():
        lean = 0.080 if long else -0.070
        cone = stack([(0, 0.800, -0.006, 0.158), (0, 0.845, -0.008, 0.140), (lean * 0.08, 0.905, -0.014, 0.108), (lean * 0.30, 0.965, -0.024, 0.076),
                      (lean * 0.72, 1.015, -0.034, 0.048), (lean * 1.25, 1.042, -0.040, 0.027), (lean * 1.75, 1.050, -0.040, 0.012)], 16, 0.97)
        edge = brim((0, 0.806, -0.006), 0.140, [(0, 0.006), (0.055, 0.004), (0.112, -0.014), (0.115, -0.022), (0.055, -0.006), (0, -0.006)], 20, 0.97,
                    reach=lambda a: 1 + 0.08 * np.cos(np.radians(a * 3)))
        band_ = hoop((0, 0.826, -0.007), (0, 1, 0), 0.150, 0.010, 0.016, sides=16, section=4, squash=0.97)
        if long:
            wings = pair(tilted(blob((0.030, 0.830, 0.148), (0.026, 0.018, 0.009), 8, 4), (0, 0.83, 0.148), 0))
            extra = join(wings, blob((0, 0.830, 0.152), (0.010, 0.011, 0.009), 7, 4))
        else:
            extra = hoop((0, 0.828, 0.152), (0, 0.25, 1), 0.021, 0.0055, 0.005, sides=4, section=4)
        return [part(slot(0, "#3E2B6B"), tilted(join(cone, edge), CENTRE, 9), 60), _under(0.803, 0.16, long), part(slot(2, "#EE7C9D"), tilted(join(band_, extra), CENTRE, 9), 60)]
    return make


# ---- ears -------------------------------------------------------------------------------------------------------
LOBE = v(0.174, 0.651, 0.000)


def ear_a():
    """Pearls."""
    return [part(slot(0, "#F5BD3F"), pair(blob(LOBE + v(0.003, -0.004, 0.004), (0.0125, 0.0125, 0.0125), 12, 8)))]


def ear_b():
    """Hoops."""
    return [part(slot(0, "#F5BD3F"), pair(hoop(LOBE + v(0.002, -0.026, 0.002), (1, 0, 0.35), 0.024, 0.0042, sides=16, section=5)))]


def ear_c():
    """Drops on a stud."""
    return [part(slot(0, "#F5BD3F"), pair(join(blob(LOBE + v(0.002, -0.002, 0.004), (0.007, 0.007, 0.007), 8, 5),
                                              blob(LOBE + v(0.002, -0.030, 0.004), (0.0115, 0.019, 0.0115), 10, 7))))]


def ear_d():
    """Stars."""
    turns = np.arange(10) * np.pi / 5
    r = np.where(np.arange(10) % 2, 0.0085, 0.0195)
    rim = np.column_stack([np.zeros(10), np.cos(turns) * r, np.sin(turns) * r])
    at = np.vstack([rim, [[0.008, 0, 0], [-0.006, 0, 0]]])
    i = np.arange(10)
    faces = np.vstack([np.column_stack([i, (i + 1) % 10, np.full(10, 10)]), np.column_stack([(i + 1) % 10, i, np.full(10, 11)])])
    at = at @ turn((0, 1, 0), -32).T + LOBE + v(0.006, -0.018, 0.004)
    return [part(slot(0, "#F5BD3F"), pair((at, _outwards(at, faces, np.repeat([LOBE + v(0.006, -0.018, 0.004)], 12, axis=0)))), crease=20)]


def ear_e():
    """Two beads that hang below each other, each with its colour."""
    return [part(slot(0, "#F5BD3F"), pair(join(blob(LOBE + v(0.002, -0.002, 0.004), (0.008, 0.008, 0.008), 8, 5),
                                              hoop(LOBE + v(0.003, -0.019, 0.004), (0, 1, 0), 0.0065, 0.0035, sides=8, section=4)))),
            part(slot(1, "#858193"), pair(blob(LOBE + v(0.003, -0.034, 0.004), (0.0135, 0.0135, 0.0135), 12, 8)))]


def headphones():
    """Wide enough for the widest hair, and thick enough to reach the ears without it."""
    path = [v(0.243 * np.sin(a), 0.690 + 0.246 * max(np.cos(a), 0), -0.004) for a in np.radians(np.linspace(-90, 90, 15))]
    cups = pair(_disc_solid(v(0.232, 0.682, -0.004), 0.056, 0.022))
    pads = pair(_disc_solid(v(0.200, 0.682, -0.004), 0.050, 0.018))
    return [part(slot(0, "#858193"), join(_bar(path, 0.012, 5), cups), 50), part(slot(1, "#FF7F6B"), pads, 50)]


def _disc_solid(centre, radius, half, sides=12):
    """A thick round plate that faces sideways."""
    turns = np.arange(sides) * 2 * np.pi / sides
    rows = [(-half, radius * 0.75), (-half * 0.6, radius), (half * 0.5, radius), (half, radius * 0.72)]
    at = np.array([(x, np.cos(a) * r, np.sin(a) * r) for x, r in rows for a in turns] + [(-half, 0, 0), (half * 1.1, 0, 0)])
    faces = []
    for r in range(3):
        for i in range(sides):
            a, b = r * sides + i, r * sides + (i + 1) % sides
            faces += [(a, b, b + sides), (a, b + sides, a + sides)]
    faces += [((i + 1) % sides, i, len(at) - 2) for i in range(sides)] + [(3 * sides + i, 3 * sides + (i + 1) % sides, len(at) - 1) for i in range(sides)]
    at = at + centre
    return at, _outwards(at, np.array(faces), np.repeat([centre], len(at), axis=0))


# ---- the costume -------------------------------------------------------------------------------------------------
def costume():
    """A patched-up monster: flat hair, a heavy brow in the colour of the skin, bolts at the temples."""
    flat = common(grow(SKULL, 0.024), side((0, 0.899, 0), (0, 1, 0)), side((0, 0.812, 0), (0, -1, -0.10)), blend=0.010)
    back = cut(common(grow(SKULL, 0.020), side((0, 0.620, 0), (0, -1, 0)), side((0, 0, 0.050), (0, 0, 1)), blend=0.01), hair.EARS, blend=0.006)
    points = [hair.lock([(a * 0.8, 66, 0.002), (a, 46, 0.016), (a, 25 - 3 * (i % 2), 0.016)], [0.024, 0.036, 0.008]) for i, a in enumerate((-60, -36, -12, 12, 36, 60))]
    brow = common(grow(SKULL, 0.0170), box((0, 0.772, 0.14), (0.122, 0.0165, 0.10), 0.014), blend=0.016)
    bolts = pair(join(_bar([v(0.150, 0.742, -0.004), v(0.205, 0.742, -0.004)], 0.0095, 6), _disc_solid(v(0.206, 0.742, -0.004), 0.019, 0.008, 7)))
    turn_ = [v(x, y, 0) for x, y in ((-0.112, 0.652), (-0.070, 0.634))]
    scar = join(*[_on_face(line) for line in ([turn_[0], turn_[1]], *[[turn_[0] * (1 - t) + turn_[1] * t + v(-0.004, -0.010, 0), turn_[0] * (1 - t) + turn_[1] * t + v(0.004, 0.010, 0)]
                                                                      for t in (0.2, 0.5, 0.8)])])
    return [*hair.hair([union(flat, back, blend=0.008), *points], 620, slot(0, "#A1704E")), lump(brow, slot(1, "#FADCC2"), 130, cell=0.006),
            part(slot(2, "#B4B1BF"), join(bolts, scar), 55)]


def _on_face(line):
    """A thin raised line on the face."""
    flat = np.array([line[0] * (1 - t) + line[1] * t for t in (0, 0.5, 1)])[:, :2]
    return _bar(lay(SKULL, flat, 0.0035), 0.0022)


# ---- what wears them in pictures -----------------------------------------------------------------------------------
STAND = Material("Stand", "#E6DDEA")


def head_stand():
    """A head without a face."""
    neck = stack([(0, y, -0.006, r) for y, r in ((0.500, 0.062), (0.512, 0.062), (0.530, 0.048), (0.600, 0.046))], 16)
    return [replace(heads.skin(heads.Face()), material=STAND), part(STAND, neck, 50)]


def bust_stand():
    """Shoulders below the head, for hair that would look like a beard without them."""
    return [part(STAND, stack([(0, y, -0.006, r) for y, r in ((0.362, 0.090), (0.376, 0.114), (0.408, 0.124), (0.450, 0.112), (0.482, 0.084), (0.510, 0.058), (0.540, 0.046))], 16), 50)]


def ear_stand():
    """The left ear alone."""
    shell = union(ball((0.174, 0.686, -0.006), (0.014, 0.037, 0.029)), ball(LOBE + v(-0.001, 0.002, 0.002), (0.011, 0.014, 0.013)), blend=0.012)
    hollow = union(ball((0.194, 0.691, -0.006), (0.018, 0.022, 0.015)), ball((0.194, 0.674, 0.002), (0.017, 0.012, 0.010)), blend=0.008)
    return [lump(cut(shell, hollow, blend=0.005), STAND, 420, (0.14, 0.62, -0.05), (0.22, 0.74, 0.04), cell=0.0028, hidden=None)]


PARTS = {
    "Stand_Head": head_stand, "Stand_Bust": bust_stand, "Stand_Ear": ear_stand,
    "ACC_Eyes_A": glasses_a, "ACC_Eyes_B": glasses_b, "ACC_Eyes_C": glasses_c, "ACC_Eyes_D": glasses_d,
    "ACC_Head_Beanie": beanie, "ACC_Head_Cap_A": cap_a, "Halloween_hat_1_fem": witch_hat(True), "Halloween_hat_1_male": witch_hat(False),
    "ACC_Ear_A": ear_a, "ACC_Ear_B": ear_b, "ACC_Ear_C": ear_c, "ACC_Ear_D": ear_d, "ACC_Ear_E": ear_e, "ACC_Headphone_A": headphones,
    "Halloween_hat_2": costume,
}
