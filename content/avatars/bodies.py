"""The two bodies."""
import numpy as np

import figure as f
from mesh import Material, drop_hidden, finish, join, merge, pair, tube
from shape import union

SKIN = Material("Skin", "#F2C6A4")


def body(sex):
    shape = f.body(sex)
    ys = (0.245, 0.285, 0.350, 0.415, 0.458, 0.484, 0.502, 0.60)
    trunk = tube(union(f.trunk(sex), f.neck(), blend=0.022), [(0, y, -0.002) for y in ys], 10, [0.09, 0.09, 0.09, 0.09, 0.08, 0.064, 0.052, 0.04],
                 start="cap", aims={i: (0, 1, 0) for i in range(len(ys))}, phase=0.5)
    arm = tube(union(f.trunk(sex), f.arm(), f.palm(), blend=0.010), f.arm_path() + [f.on_hand(along, 0) for along in (0.014, 0.034)], 7,
               [0.033, 0.036] + [0.034] * 5 + [0.028] * 2, end="cap", aims={0: (1, -0.15, 0), 1: (1, -0.5, 0)}, bend=2)
    fingers = [tube(finger, [*finger.path[:-1], finger.path[-1] * 1.25 - finger.path[-2] * 0.25], 5, 0.012, end="cap", face=(0, 1, 0)) for finger in f.fingers()]
    leg = tube(shape, f.leg_path(), 7, [0.036] + [0.05] * 5)
    # What is between the thighs would show in the folds of trousers.
    leg[0][:, 0] = np.maximum(leg[0][:, 0], 0.010)
    trunk[0][:, 1] = np.maximum(trunk[0][:, 1], 0.230)
    foot = tube(shape, [(0.050, 0.024, z) for z in (-0.018, 0.008, 0.036)], 6, 0.030, start="cap", end="cap", face=(0, 1, 0))
    foot[0][:, 1] = np.maximum(foot[0][:, 1], 0.010)  # above the soles of all shoes
    parts = ((join(trunk, pair(join(leg, foot))), f.TRUNK_BONES), (pair(join(arm, *fingers)), f.ARM_BONES))
    skin = merge(*(finish(*drop_hidden(part, shape), shape, SKIN, crease=85, bones=bones) for part, bones in parts))
    # The neck looks down a little, and so lies in the shade of the head.
    skin.normals[:, 1] -= 0.9 * np.clip((skin.points[:, 1] - 0.485) / 0.04, 0, 1)
    skin.normals /= np.linalg.norm(skin.normals, axis=1, keepdims=True)
    return [skin]


PARTS = {f"{sex}_Body": (lambda sex=sex: body(sex)) for sex in (f.MALE, f.FEMALE)}
