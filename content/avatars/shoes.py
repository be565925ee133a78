"""Shoes, around the naked foot. Soles and laces keep their colour."""
import numpy as np

import figure as f
from mesh import Material, blob, finish, hoop, merge, pair, solid
from shape import ball, both, common, cut, grow, limb, side, union, v
from skeleton import INDEX

SOLE = Material("Sole", "#FFFBF5")
DARK_SOLE = Material("Sole", "#3E2B35")
X = f.LEG["ankle"][0]


def weigh(points):
    """Shoes are stiff; only what reaches up the leg follows it."""
    left = points[:, 0] > 0
    foot, leg = np.where(left, INDEX["Foot_L"], INDEX["Foot_R"]), np.where(left, INDEX["LowerLeg_L"], INDEX["LowerLeg_R"])
    up = np.clip((points[:, 1] - 0.050) / 0.03, 0, 1)
    return np.column_stack([foot, leg, 0 * foot, 0 * foot]), np.column_stack([1 - up, up, 0 * up, 0 * up])


def shoe(shape, material, triangles, cell=0.006, crease=60):
    return solid(both(shape), material, triangles, (-0.12, 0, -0.07), (0.12, 0.16, 0.11), cell=cell, crease=crease, weigh=weigh)


def upper(toe=0.029, high=0.070, shaft=0.030, length=0.042, shin=-0.008):
    """The shoe without its sole, closed at the height `high`."""
    body = union(limb((X + 0.001, 0.034, -0.014), (X + 0.005, 0.027, length), 0.033, toe, flat=(1.06, 0.95, 1)),
                 limb((X, 0.040, -0.008), (X, 0.110, shin), 0.032, shaft), blend=0.018)
    return common(body, side((0, high, 0), (0, 1, 0.08)), side((0, 0.008, 0), (0, -1, 0)), blend=0.003)


def sole(thick=0.018, wide=0.004, length=0.046):
    base = limb((X + 0.001, 0.010, -0.016), (X + 0.005, 0.010, length), 0.034 + wide, 0.031 + wide)
    return common(base, side((0, thick, 0), (0, 1, 0)), side((0, 0, 0), (0, -1, 0)), blend=0.003)


def laces(heights, reach=0.014):
    """White bars across the instep: (y, z) of each."""
    bars = [limb((X + 0.003 - reach, y - 0.002, z), (X + 0.003 + reach, y - 0.002, z), 0.0036) for y, z in heights]
    return solid(both(union(*bars)), SOLE, 44 * len(heights), (-0.1, 0.03, 0), (0.1, 0.1, 0.07), cell=0.0034, weigh=weigh)


def feet_a():
    """High trainers with a white toe cap."""
    toe = common(ball((X + 0.005, 0.022, 0.050), (0.032, 0.022, 0.026)), side((0, 0.006, 0), (0, -1, 0)), blend=0.002)
    return [shoe(upper(high=0.088, shaft=0.031), Material("Shoe", "#6BB3EF"), 170),
            merge(shoe(union(sole(), toe, blend=0.002), SOLE, 130), laces(((0.064, 0.027), (0.078, 0.023))))]


def feet_b():
    """Plain trainers."""
    return [shoe(upper(), Material("Shoe", "#858193"), 150), shoe(sole(), SOLE, 80)]


def feet_c():
    """Rubber boots."""
    boot = union(limb((X + 0.001, 0.036, -0.012), (X + 0.005, 0.029, 0.042), 0.034, 0.031, flat=(1.06, 0.95, 1)),
                 limb((X, 0.044, -0.006), (X, 0.106, -0.003), 0.0325, 0.0345), blend=0.018)
    top = limb((X, 0.096, -0.003), (X, 0.102, -0.003), 0.0378)
    boot = common(union(boot, common(top, side((0, 0.090, 0), (0, -1, 0))), blend=0.002), side((0, 0.101, 0), (0, 1, 0)), side((0, 0.008, 0), (0, -1, 0)), blend=0.003)
    return [shoe(boot, Material("Shoe", "#FF7F6B"), 210), shoe(sole(0.014), DARK_SOLE, 70)]


def feet_d():
    """Leather ankle boots with a heel; toe and edge are dark, whatever their colour."""
    heel = common(limb((X + 0.001, 0.012, -0.022), (X + 0.001, 0.012, -0.014), 0.030), side((0, 0.020, 0), (0, 1, 0)), side((0, 0, 0), (0, -1, 0)), blend=0.002)
    flat = common(sole(0.018, 0.002), side((0, 0.010, 0), (0, -1, -0.12)), blend=0.002)
    leather = upper(toe=0.026, high=0.092, shaft=0.0385, length=0.046, shin=0.0)
    toe = common(grow(leather, 0.003), side((0, 0, 0.036), (0, 0.25, -1)))
    below, above = side((0, 0.083, 0), (0, 1, 0)), side((0, 0.082, 0), (0, -1, 0))
    return [shoe(common(leather, below), Material("Shoe", "#DCB893"), 180),
            merge(shoe(union(heel, flat), DARK_SOLE, 110), shoe(toe, DARK_SOLE, 130, cell=0.004), shoe(common(leather, above), DARK_SOLE, 100, cell=0.003))]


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
