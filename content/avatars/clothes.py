"""Tops, trousers and dresses. Each is made for both bodies: the body's own surface, grown."""
import numpy as np

import figure as f
from figure import ARM, FEMALE, LEG, MALE
from mesh import Material, badge, drop_hidden, finish, join, pair, solid, tube
from shape import ball, both, box, common, cut, grow, limb, ring, side, union, v


def cloth(colour, name="Cloth", sticker=True):
    return Material(name, colour, sticker)


CHEST = ((0, 0.405), 0.105)  # where a sticker sits on a top
THIGH = ((0.052, 0.205), 0.06)


# ---- tops -----------------------------------------------------------------------------------------------
def loose(fit, hem, gather=0.0, sleeve=None, cuff=0.0):
    """How far a top stands off the body: `gather` pulls it in at the hem, `cuff` at the wrists."""
    wrist, sleeve = v(*ARM["wrist"]), fit * 0.75 if sleeve is None else sleeve

    def by(p):
        at_hem = np.clip(1 - (p[:, 1] - hem) / 0.022, 0, 1)
        high = np.clip((p[:, 1] - 0.43) / 0.06, 0, 1)  # lies close on the shoulders
        q = np.column_stack([np.abs(p[:, 0]), p[:, 1:]])
        at_wrist = np.clip(1.5 - np.linalg.norm(q - wrist, axis=1) / 0.022, 0, 1)
        out = np.clip((q[:, 0] - 0.085) / 0.03, 0, 1)
        trunk = fit - gather * at_hem - (fit - 0.008) * high
        return trunk * (1 - out) + (sleeve - cuff * at_wrist) * out

    return by


def top_shape(sex, by, arms=True):
    parts = [grow(f.trunk(sex), by)]
    if arms:
        parts.append(both(grow(f.arm(), by)))
    return union(*parts, blend=0.022)


def trunk_part(shape, hem, collar, sides=12, extra=()):
    """The part around the chest from the hem to the collar."""
    ys = sorted([hem, *[y for y in (hem + 0.020, 0.325, 0.385, 0.435, 0.470, 0.492) if hem + 0.012 < y < collar - 0.008],
                 collar, *extra])
    reach = np.interp(ys, [0.40, 0.44, 0.47, 0.50, 0.52], [0.13, 0.098, 0.084, 0.070, 0.056])
    return tube(shape, [(0, y, -0.002) for y in ys], sides, reach, start="lip", end="lip",
                aims={i: (0, 1, 0) for i in range(len(ys))}, phase=0.5)


def sleeve_part(shape, to=1.0, sides=8):
    """The left sleeve; `to` is the share of the arm that it covers."""
    path = f.arm_path(to)
    return tube(shape, path, sides, [0.044, 0.048] + [0.052] * (len(path) - 2), end="lip",
                aims={0: (1, -0.1, 0), 1: (1, -0.5, 0)}, face=(0, 0, 1))


def hood(sex, material):
    """A hood that lies on the back, and its collar around the neck."""
    shape = union(ring((0, 0.512, -0.006), (0, 1, 0.42), 0.054, 0.020, 0.022),
                  ball((0, 0.472, -0.078), (0.062, 0.052, 0.030)), blend=0.03)
    return solid(shape, material, 150, (-0.1, 0.40, -0.13), (0.1, 0.56, 0.08), cell=0.0075, bones=("Chest",),
                 hidden=f.trunk(sex), crease=70, sticker=((9, 9), 1))


def hoodie_a(sex):
    material = cloth("#E2574C")
    by = loose(0.021, 0.250, gather=0.006, sleeve=0.013, cuff=0.005)
    shape = top_shape(sex, by)
    body = join(trunk_part(shape, 0.250, 0.508), pair(sleeve_part(shape)))
    pocket = badge(shape, [(-0.044, 0.278), (0.044, 0.278), (0.044, 0.302), (0.028, 0.336), (-0.028, 0.336), (-0.044, 0.302)],
                   0.005, 0.86)
    return [merge(finish(*body, shape, material, sticker=CHEST), finish(*pocket, None, material, sticker=CHEST),
                  hood(sex, material))]


def merge(*patches):
    """Several patches of one material as one."""
    first, count, faces = patches[0], 0, []
    for patch in patches:
        faces.append(patch.triangles + count)
        count += len(patch.points)
    for name in ("points", "normals", "uv", "joints", "pull"):
        columns = [getattr(patch, name) for patch in patches]
        setattr(first, name, None if columns[0] is None else np.vstack(columns))
    first.triangles = np.vstack(faces)
    return first


# ---- trousers ---------------------------------------------------------------------------------------------
def legs_shape(sex, fit, flare=0.0, gather=0.0, end=None):
    """`flare` widens the legs downwards, `gather` pulls them in at their end."""
    end = LEG["ankle"][1] if end is None else end

    def by(p):
        down = np.clip((LEG["hip"][1] - p[:, 1]) / (LEG["hip"][1] - end), 0, 1)
        return fit + flare * down - gather * np.clip(1 - (p[:, 1] - end) / 0.02, 0, 1)

    return union(grow(f.trunk(sex), fit), both(grow(f.leg(), by)), blend=0.016)


def hips_part(shape, waist=0.312, sides=12):
    ys = [0.236, 0.262, 0.286, waist]
    return tube(shape, [(0, y, -0.002) for y in ys], sides, [0.092, 0.12, 0.12, 0.12], start="cap", end="lip",
                aims={i: (0, 1, 0) for i in range(4)}, phase=0.5)


def leg_part(shape, end=0.052, sides=8):
    """The left leg down to the height `end`."""
    path = [p for p in f.leg_path() if p[1] > end + 0.012]
    hip, ankle = v(*LEG["knee"]), v(*LEG["ankle"])
    t = (end - hip[1]) / (ankle[1] - hip[1])
    path.append(v(*(hip + (ankle - hip) * t)) if t > 0 else v(LEG["knee"][0], end, 0.002))
    aims = {i: (0, -1, 0) for i in range(len(path))}
    return tube(shape, path, sides, [0.048] + [0.066] * (len(path) - 1), end="lip", aims=aims)


def legs_b(sex):
    """Straight jeans with turned-up ends."""
    material = cloth("#5C82B8", sticker=False)
    shape = union(legs_shape(sex, 0.0070, flare=0.004),
                  both(ring((0.0535, 0.060, -0.004), (0, 1, 0), 0.040, 0.009, 0.013)), blend=0.002)
    body = drop_hidden(join(hips_part(shape), pair(leg_part(shape, 0.049))), shape)
    return [finish(*body, shape, material)]


GARMENTS = {"Hoodie_A": hoodie_a, "Legs_B": legs_b}

PARTS = {f"{sex}_{name}": (lambda make=make, sex=sex: make(sex)) for name, make in GARMENTS.items() for sex in (MALE, FEMALE)}
