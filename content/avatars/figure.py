"""The naked figure: one surface that clothes grow out of."""
import numpy as np

from shape import ball, both, grow, limb, strand, union, v
from skeleton import LEFT_ARM as ARM
from skeleton import INDEX, NAMES
from skeleton import LEFT_LEG as LEG

MALE, FEMALE = "Male", "Female"
HEAD_BONE = INDEX["Head"]

# Arms and trunk get their bone weights separately, so that a raised arm pulls nothing else along.
ARM_BONES = tuple(name for name in NAMES if name[:-2] in ("Shoulder", "UpperArm", "LowerArm", "Hand"))
TRUNK_BONES = tuple(name for name in NAMES if name[:-2] not in ("UpperArm", "LowerArm", "Hand"))

# height: half width, half depth
_TRUNK = {
    MALE: [(0.275, 0.084, 0.063), (0.345, 0.073, 0.058), (0.425, 0.080, 0.058), (0.468, 0.066, 0.048)],
    FEMALE: [(0.275, 0.086, 0.065), (0.350, 0.062, 0.051), (0.420, 0.071, 0.056), (0.466, 0.058, 0.044)],
}


def trunk(sex):
    rings = _TRUNK[sex]
    parts = []
    for (ya, wa, da), (yb, wb, db) in zip(rings, rings[1:]):
        flat = v(1, 0.8, (da + db) / (wa + wb))
        parts.append(limb((0, ya, 0), (0, yb, 0), wa, wb, flat))
    return union(*parts, blend=0.03)


def neck():
    return limb((0, 0.47, -0.004), (0, 0.62, -0.002), 0.033, 0.030)


ARM_TOP = v(*ARM["upper"]) - (0, 0.006, 0)  # lower than the joint, so that the shoulder slopes


def shoulder():
    """From the neck to the left arm."""
    return limb(ARM["shoulder"], ARM_TOP, 0.031, 0.0265)


def arm():
    """The left arm without its hand."""
    return union(shoulder(), limb(ARM_TOP, ARM["elbow"], 0.0275, 0.026),
                 limb(ARM["elbow"], ARM["wrist"], 0.026, 0.021), blend=0.012)


def on_hand(along, ahead, out=0.0):
    """A place on the left hand: from the wrist to the finger tips, towards the thumb, and up from the palm."""
    way = v(*ARM["tip"]) - v(*ARM["wrist"])
    way /= np.linalg.norm(way)
    front = v(0, 0, 1) - way[2] * way
    front /= np.linalg.norm(front)
    return v(*ARM["wrist"]) + way * along + front * ahead + np.cross(way, front) * -out


def fingers():
    """The left hand's thumb and fingers, a little bent."""
    thumb = strand([on_hand(0.012, 0.008), on_hand(0.030, 0.0255, -0.003), on_hand(0.042, 0.030, -0.006)], [0.0100, 0.0090, 0.0078], steps=1, blend=0.003)
    return [thumb, *(strand([on_hand(0.026, ahead * 0.85), on_hand(0.026 + (end - 0.026) * 0.6, ahead, 0.001), on_hand(end, ahead * 1.02, -0.004)],
                            [0.0078, 0.0080, 0.0070], steps=1, blend=0.003) for ahead, end in ((0.0178, 0.059), (0.0062, 0.063), (-0.0056, 0.061), (-0.0168, 0.054)))]


def palm():
    return union(*(limb(on_hand(0.004, ahead * 0.4), on_hand(0.036, ahead), 0.0150, 0.0080) for ahead in (0.0160, 0.0055, -0.0050, -0.0150)), blend=0.006)


def hand():
    return union(palm(), *fingers(), blend=0.003)


def leg():
    """The left leg down to the ankle."""
    return union(limb(LEG["hip"], LEG["knee"], 0.0425, 0.035), limb(LEG["knee"], LEG["ankle"], 0.036, 0.027), blend=0.01)


def foot():
    return union(limb((0.049, 0.025, -0.010), (0.053, 0.021, 0.034), 0.023, 0.020, flat=(1.1, 0.85, 1)),
                 ball((0.053, 0.021, 0.034), (0.026, 0.017, 0.024)), blend=0.012)


def arms():
    return both(union(arm(), hand(), blend=0.010))


def legs():
    return both(union(leg(), foot(), blend=0.02))


def body(sex):
    return union(trunk(sex), neck(), arms(), legs(), blend=0.022)


def outline(sex, by):
    """The body without hands, feet and neck, grown: what most clothes start from."""
    return grow(union(trunk(sex), both(arm()), both(leg()), blend=0.022), by)


# ---- paths through the body, along which surfaces are laid ---------------------------------------------
def arm_path(to=1.0):
    """From the chest along the arm; `to` is the share of the way from shoulder (0) to wrist (1)."""
    u, e, w = v(*ARM["upper"]), v(*ARM["elbow"]), v(*ARM["wrist"])

    def at(t):
        return u + (e - u) * t * 2 if t < 0.5 else e + (w - e) * (t - 0.5) * 2

    return [v(0.036, 0.466, -0.005), u + v(-0.022, -0.002, 0)] + [at(t) for t in (0.16, 0.43, 0.58, 0.79) if t < to - 0.05] + [at(to)]


def leg_path():
    h, k, a = v(*LEG["hip"]), v(*LEG["knee"]), v(*LEG["ankle"])
    return [h + v(0, 0.012, 0), h + (k - h) * 0.4, k + v(0, 0.018, 0), k + v(0, -0.012, 0), k + (a - k) * 0.55, a]
