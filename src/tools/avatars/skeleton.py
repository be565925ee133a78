"""The figure's bones, and how strongly each of them pulls at a point of the surface.

At rest no bone is turned, so a clip's rotations are about the model's own axes.
"""
import numpy as np

ROOT = "Root"

LEFT_ARM = dict(shoulder=(0.045, 0.478, -0.005), upper=(0.082, 0.478, -0.005), elbow=(0.136, 0.406, -0.008),
                wrist=(0.184, 0.338, 0.0), tip=(0.214, 0.296, 0.006))
LEFT_LEG = dict(hip=(0.043, 0.262, 0.0), knee=(0.047, 0.152, 0.004), ankle=(0.049, 0.048, -0.006),
                toe=(0.053, 0.022, 0.055))

# name, parent, joint at rest; the flesh around the bone: far end, radius at the joint and at the end
_CENTRE = [
    (ROOT, None, (0, 0, 0), None),
    ("Hips", ROOT, (0, 0.288, 0), ((0, 0.288, 0), 0.078, 0.078)),
    ("Spine", "Hips", (0, 0.335, 0), ((0, 0.375, 0), 0.072, 0.072)),
    ("Chest", "Spine", (0, 0.405, 0), ((0, 0.462, 0), 0.074, 0.060)),
    ("Neck", "Chest", (0, 0.512, -0.005), ((0, 0.545, 0), 0.032, 0.032)),
    ("Head", "Neck", (0, 0.560, 0), ((0, 0.735, 0), 0.050, 0.170)),
]
_ARM, _LEG = LEFT_ARM, LEFT_LEG
_LEFT = [
    ("Shoulder", "Chest", _ARM["shoulder"], (_ARM["upper"], 0.034, 0.034)),
    ("UpperArm", "Shoulder", _ARM["upper"], (_ARM["elbow"], 0.034, 0.028)),
    ("LowerArm", "UpperArm", _ARM["elbow"], (_ARM["wrist"], 0.028, 0.025)),
    ("Hand", "LowerArm", _ARM["wrist"], (_ARM["tip"], 0.026, 0.026)),
    ("UpperLeg", "Hips", _LEG["hip"], (_LEG["knee"], 0.046, 0.039)),
    ("LowerLeg", "UpperLeg", _LEG["knee"], (_LEG["ankle"], 0.039, 0.032)),
    ("Foot", "LowerLeg", _LEG["ankle"], (_LEG["toe"], 0.034, 0.034)),
]


def _mirror(point):
    return (-point[0], point[1], point[2])


def _all_bones():
    bones = [(name, parent, joint, flesh) for name, parent, joint, flesh in _CENTRE]
    sided = {name for name, *_ in _LEFT}
    for tag, place in (("_L", tuple), ("_R", _mirror)):
        for name, parent, joint, (end, ra, rb) in _LEFT:
            bones.append((name + tag, parent + tag if parent in sided else parent, place(joint), (place(end), ra, rb)))
    return bones


BONES = _all_bones()
NAMES = [bone[0] for bone in BONES]
INDEX = {name: i for i, name in enumerate(NAMES)}
PARENT = [INDEX[bone[1]] if bone[1] else -1 for bone in BONES]
JOINT = np.array([bone[2] for bone in BONES], float)
SOFTNESS = 0.011  # width of the seam between two bones' flesh


def weights(points, allowed=None):
    """The four strongest bones of every point: indices and weights, both (n, 4)."""
    pull = np.full((len(points), len(BONES)), -1e9)
    for i, (name, _, joint, flesh) in enumerate(BONES):
        if flesh is None or (allowed and name not in allowed):
            continue
        a, (b, ra, rb) = np.array(joint, float), flesh
        ab = np.array(b, float) - a
        t = np.clip((points - a) @ ab / max(ab @ ab, 1e-12), 0, 1)
        away = np.linalg.norm(points - a - t[:, None] * ab, axis=1) - (ra + (rb - ra) * t)
        pull[:, i] = -away / SOFTNESS
    pull = np.exp(pull - pull.max(axis=1, keepdims=True))
    best = np.argsort(-pull, axis=1)[:, :4]
    w = np.take_along_axis(pull, best, axis=1)
    w /= w.sum(axis=1, keepdims=True)
    w[w < 0.04] = 0
    best[w == 0] = 0
    return best, w / w.sum(axis=1, keepdims=True)
