"""Shoes, around the naked foot. Soles and laces keep their colour."""
import numpy as np

import figure as f
from mesh import Material, finish, join, merge, pair, panel, solid, tube
from shape import ball, both, common, grow, limb, settle, side, union
from skeleton import INDEX, weights

SOLE = Material("Sole", "#FFFBF5")
DARK_SOLE = Material("Sole", "#3E2B35")
X = f.LEG["ankle"][0]


def weigh(points):
    """Shoes are stiff; only what reaches up the leg moves like the skin there, as trousers and leggings do."""
    joints, w = weights(settle(both(f.leg()), points, most=0.03), f.TRUNK_BONES)
    up = np.clip((points[:, 1] - 0.030) / 0.03, 0, 1)
    joints[:, 3], w[:, 3] = np.where(points[:, 0] > 0, INDEX["Foot_L"], INDEX["Foot_R"]), 0
    w *= (up / w.sum(axis=1))[:, None]
    w[:, 3] = 1 - up
    return joints, w


def shoe(shape, material, triangles, cell=0.006, crease=60):
    return solid(both(shape), material, triangles, (-0.12, 0, -0.07), (0.12, 0.16, 0.11), cell=cell, crease=crease, weigh=weigh)


def put(piece, material, shape=None, crease=60):
    """The left shoe's piece, and its mirror image on the right one."""
    return finish(*pair(piece), both(shape) if shape else None, material, crease, weigh=weigh)


# ---- uppers: rings from the sole to the edge around the ankle ----------------------------------------------
def last(toe=0.029, shaft=0.0370, length=0.042):
    """The foot and the shin that a shoe is made around; `shaft` is wide enough for leggings, and fits below trousers."""
    return union(limb((X + 0.001, 0.034, -0.014), (X + 0.005, 0.027, length), 0.033, toe, flat=(1.06, 0.95, 1)),
                 limb((X, 0.040, -0.006), (X - 0.001, 0.110, 0.001), 0.0345, shaft), blend=0.018)


def oval(sides, narrow, phase=0.0):
    """Where the points of a ring are, in degrees: the narrower it is, the more of them at toe and heel."""
    around = (np.arange(sides) + phase) * 2 * np.pi / sides
    return np.degrees(np.arctan2(narrow * np.sin(around), np.cos(around)))


def upper(shape, high, lean=0.0, sides=12):
    """Open at the height `high`; `lean` lowers the edge towards the toes."""
    ys = [0.013, 0.034, 0.050] + ([0.068] if high > 0.080 else []) + [high]
    z = np.interp(ys, [0.030, 0.046, 0.060, 0.110], [0.014, 0.008, -0.005, 0])
    aims = {i: (0, 1, lean if i == len(ys) - 1 else 0) for i in range(len(ys))}
    turns = [oval(sides, narrow) for narrow in np.interp(ys, [0.034, 0.075], [0.55, 1])]
    return tube(shape, np.column_stack([np.full(len(ys), X + 0.001), ys, z]), sides, 0.09, end="lip", aims=aims, turns=turns)


def edge(shape, low, high, sides=12):
    """A band around the shaft."""
    return tube(shape, [(X, low, -0.001), (X, high, -0.001)], sides, 0.09, end="lip", aims={0: (0, 1, 0), 1: (0, 1, 0)})


def plate(shape, low, high, lean=0.0, middle=0.014, sides=14, narrow=0.55):
    """A flat piece with the outline of a shape; `lean` lowers its underside towards the toes."""
    i = np.arange(sides)
    at, faces = tube(shape, [(X + 0.003, low, middle), (X + 0.003, high, middle)], sides, 0.09, aims={0: (0, 1, lean), 1: (0, 1, 0)},
                     turns=oval(sides, narrow, 0.5))
    at = np.vstack([at, [(X + 0.003, low, middle), (X + 0.003, high, middle)]])
    return at, np.vstack([faces, np.column_stack([np.roll(i, -1), i, np.full(sides, 2 * sides)]),
                          np.column_stack([i + sides, np.roll(i, -1) + sides, np.full(sides, 2 * sides + 1)])])


def outline(wide=0.004, length=0.046):
    """What a sole is cut from."""
    return limb((X + 0.001, 0.009, -0.016), (X + 0.005, 0.009, length), 0.034 + wide, 0.031 + wide)


def toe_cap(shape, start, lean, sides=10):
    """A second layer over the toes, from the distance `start` before the ankle; `lean` bares them from above."""
    at, faces = tube(shape, [(X + 0.004, 0.026, z) for z in (start, start + 0.012, start + 0.022)], sides, 0.09, start="lip", end="cap",
                     face=(0, 1, 0), aims={i: (0, -lean * (1 - i / 2), 1) for i in range(3)})
    return np.maximum(at, (-1, 0.010, -1)), faces  # not through the sole


def laces(shape, heights, reach=0.012):
    """White bars across the instep."""
    bars = [panel(shape, [(y - 0.0030, X + 0.002 - reach, X + 0.002 + reach), (y + 0.0030, X + 0.002 - reach, X + 0.002 + reach)], 0.0022, 3) for y in heights]
    return put(join(*bars), SOLE, shape)


def feet_a():
    """High trainers with a white toe cap."""
    shape = last(shaft=0.0385)
    cap = grow(shape, 0.0045)
    return [put(upper(shape, 0.090, 0.05), Material("Shoe", "#6BB3EF"), shape),
            merge(put(plate(outline(), 0, 0.018), SOLE, crease=50), put(toe_cap(cap, 0.044, 0.6), SOLE, cap), laces(shape, (0.0715, 0.0810)))]


def feet_b():
    """Plain trainers."""
    shape = last(shaft=0.0365)
    return [put(upper(shape, 0.074, 0.05), Material("Shoe", "#858193"), shape), put(plate(outline(), 0, 0.018), SOLE, crease=50)]


def feet_c():
    """Rubber boots."""
    shape = last(toe=0.031, shaft=0.0380)
    rim = grow(shape, 0.0014)
    return [merge(put(upper(shape, 0.098), Material("Shoe", "#FF7F6B"), shape), put(edge(rim, 0.091, 0.101), Material("Shoe", "#FF7F6B"), rim)),
            put(plate(outline(), 0, 0.014), DARK_SOLE, crease=50)]


def feet_d():
    """Leather ankle boots with a heel; toe and edge are dark, whatever their colour."""
    shape = last(toe=0.026, shaft=0.0380, length=0.046)
    rim, cap = grow(shape, 0.0012), grow(shape, 0.0045)
    heel = limb((X + 0.001, 0.010, -0.022), (X + 0.001, 0.010, -0.014), 0.032)
    return [put(upper(shape, 0.090), Material("Shoe", "#DCB893"), shape),
            merge(put(plate(heel, 0, 0.018, middle=-0.018, sides=10, narrow=1), DARK_SOLE, crease=50), put(plate(outline(0.002), 0.008, 0.017, 0.12), DARK_SOLE, crease=50),
                  put(toe_cap(cap, 0.042, 0.2), DARK_SOLE, cap), put(edge(rim, 0.083, 0.093), DARK_SOLE, rim))]


def feet_e():
    """Soft slippers with ears."""
    body = common(union(limb((X + 0.001, 0.030, -0.012), (X + 0.005, 0.028, 0.040), 0.036, 0.036, flat=(1.05, 0.85, 1)),
                        limb((X + 0.005, 0.048, 0.040), (X + 0.005, 0.054, 0.046), 0.012), blend=0.02), side((0, 0.006, 0), (0, -1, 0)), blend=0.004)
    ears = union(limb((X - 0.009, 0.056, 0.036), (X - 0.016, 0.086, 0.026), 0.008, 0.0095, flat=(1, 1, 0.7)),
                 limb((X + 0.019, 0.056, 0.036), (X + 0.026, 0.086, 0.026), 0.008, 0.0095, flat=(1, 1, 0.7)))
    eyes = both(union(ball((X - 0.006, 0.042, 0.072), 0.0042), ball((X + 0.016, 0.042, 0.072), 0.0042), ball((X + 0.005, 0.034, 0.0775), 0.0038)))
    return [shoe(union(body, ears, blend=0.006), Material("Shoe", "#EE7C9D"), 300),
            solid(eyes, DARK_SOLE, 90, (-0.09, 0.02, 0.05), (0.09, 0.06, 0.09), cell=0.003, weigh=weigh)]


PARTS = {"Feet_A": feet_a, "Feet_B": feet_b, "Feet_C": feet_c, "Feet_D": feet_d, "Feet_E": feet_e}
