"""Shoes: solids around the naked foot."""
import figure as f
from mesh import Material, solid
from shape import ball, both, box, common, cut, grow, limb, ring, side, union, v

SOLE = Material("Sole", "#FFFBF5")


def shoe(shape, material, triangles, cell=0.0065, crease=45):
    return solid(both(shape), material, triangles, (-0.11, 0, -0.06), (0.11, 0.13, 0.10), cell=cell, crease=crease,
                 weigh=_weigh)


def _weigh(points):
    """Shoes are stiff, only what reaches up the leg follows it."""
    import numpy as np
    from skeleton import INDEX
    side_ = np.where(points[:, 0] > 0, INDEX["Foot_L"], INDEX["Foot_R"])
    leg = np.where(points[:, 0] > 0, INDEX["LowerLeg_L"], INDEX["LowerLeg_R"])
    up = np.clip((points[:, 1] - 0.050) / 0.03, 0, 1)
    zero = np.zeros_like(side_)
    return np.column_stack([side_, leg, zero, zero]), np.column_stack([1 - up, up, 0 * up, 0 * up])


def trainer_shape():
    upper = union(limb((0.056, 0.034, -0.014), (0.060, 0.026, 0.040), 0.034, 0.029, flat=(1.08, 0.95, 1)),
                  limb((0.054, 0.040, -0.008), (0.054, 0.066, -0.008), 0.034, 0.034), blend=0.02)
    return common(upper, side((0, 0.0745, 0), (0, 1, 0.1)), side((0, 0.006, 0), (0, -1, 0)), blend=0.004)


def sole_shape(grow_by=0.004, thick=0.018):
    base = limb((0.056, 0.010, -0.016), (0.060, 0.010, 0.044), 0.035 + grow_by, 0.032 + grow_by)
    return common(base, side((0, thick, 0), (0, 1, 0)), side((0, 0, 0), (0, -1, 0)), blend=0.004)


def feet_b():
    """Plain trainers."""
    return [shoe(trainer_shape(), Material("Shoe", "#4A4658"), 170), shoe(sole_shape(), SOLE, 80)]


PARTS = {"Feet_B": feet_b}
