"""The naked figure: one surface that clothes grow out of."""
from shape import ball, both, grow, limb, union, v
from skeleton import LEFT_ARM as ARM
from skeleton import INDEX
from skeleton import LEFT_LEG as LEG

MALE, FEMALE = "Male", "Female"
HEAD_BONE = INDEX["Head"]

# height: half width, half depth
_TRUNK = {
    MALE: [(0.275, 0.080, 0.062), (0.345, 0.073, 0.058), (0.425, 0.080, 0.058), (0.468, 0.066, 0.048)],
    FEMALE: [(0.275, 0.084, 0.064), (0.350, 0.062, 0.051), (0.420, 0.071, 0.056), (0.466, 0.058, 0.044)],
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


def arm():
    """The left arm without its hand."""
    return union(limb(ARM["shoulder"], ARM["upper"], 0.030, 0.031), limb(ARM["upper"], ARM["elbow"], 0.031, 0.026),
                 limb(ARM["elbow"], ARM["wrist"], 0.026, 0.021), blend=0.012)


def hand():
    wrist, tip = v(*ARM["wrist"]), v(*ARM["tip"])
    along = (tip - wrist) / ((tip - wrist) @ (tip - wrist)) ** 0.5
    palm = wrist + along * 0.018
    return union(
        limb(palm, palm + along * 0.024 + v(-0.002, 0, 0.003), 0.0225, 0.0205, flat=(0.85, 0.9, 1)),
        limb(palm + v(-0.004, 0.004, 0.014), palm + along * 0.010 + v(-0.008, 0.002, 0.031), 0.0095, 0.0090),
        blend=0.010)


def leg():
    """The left leg down to the ankle."""
    return union(limb(LEG["hip"], LEG["knee"], 0.044, 0.036), limb(LEG["knee"], LEG["ankle"], 0.036, 0.027), blend=0.01)


def foot():
    return union(limb((0.054, 0.025, -0.010), (0.058, 0.021, 0.034), 0.023, 0.020, flat=(1.1, 0.85, 1)),
                 ball((0.058, 0.021, 0.034), (0.026, 0.017, 0.024)), blend=0.012)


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
    """From the chest to the wrist (`to` = 1); dense where the arm bends."""
    u, e, w = v(*ARM["upper"]), v(*ARM["elbow"]), v(*ARM["wrist"])
    path = [v(0.036, 0.466, -0.005), u + v(-0.012, -0.006, 0), u + (e - u) * 0.30, u + (e - u) * 0.86,
            e + (w - e) * 0.16, e + (w - e) * 0.58, w]
    whole = len(path) - 1
    keep = [p for i, p in enumerate(path) if i <= to * whole + 1e-6]
    return keep


def leg_path():
    h, k, a = v(*LEG["hip"]), v(*LEG["knee"]), v(*LEG["ankle"])
    return [h + v(0, 0.012, 0), h + (k - h) * 0.4, k + v(0, 0.018, 0), k + v(0, -0.012, 0), k + (a - k) * 0.55, a]
