"""Tops, trousers and dresses. Each is made for both bodies: the body's own surface, grown."""
import numpy as np

import figure as f
from figure import ARM, ARM_BONES, FEMALE, LEG, MALE, TRUNK_BONES
from mesh import Material, badge, drop_hidden, finish, hoop, join, merge, pair, panel, solid, stitches, tube, weld
from shape import ball, both, common, cut, grow, limb, moved, ring, settle, side, union, v
from skeleton import INDEX, NAMES, weights

CHEST = ((0, 0.400), 0.105)  # where a sticker sits on a top
BREAST = ((0.057, 0.370), 0.056)  # … and where the top is open in front
SLEEVE = ((0.16, 0.40), 0.05)
THIGH = ((0.053, 0.200), 0.062)
NOWHERE = ((9, 9), 1)

WHITE = Material("White", "#FFFBF5")
INK = Material("Ink", "#3E2B35")
METAL = Material("Metal", "#CAC8D2")


def cloth(number, colour, sticker=True):
    return Material(f"Cloth_{number}", colour, sticker)


def with_skin(sex):
    """Weights of trousers: they move like the skin under them, so that it stays there. Below the knees no leg pulls at the other."""
    skin = union(f.trunk(sex), both(f.leg()), blend=0.022)

    def weigh(p):
        away = np.maximum(np.abs(p[:, 0]), np.interp(p[:, 1], [0.12, 0.17], [0.030, 0]))
        return weights(settle(skin, np.column_stack([np.copysign(away, p[:, 0]), p[:, 1:]]), most=0.03), TRUNK_BONES)

    return weigh


def over_lap(points):
    """Weights of tops. Both thighs carry the middle of the hem in front: on a seat it would hang down between them."""
    joints, pull = weights(points, TRUNK_BONES)
    x, y, z = points.T
    carried = 0.18 * np.clip((0.325 - y) / 0.067, 0, 1) * np.clip(1 - np.abs(x) / 0.090, 0, 1) * np.clip(z / 0.03, 0, 1)
    every = _by_bone(joints, pull) * (1 - carried)[:, None]
    every[:, [INDEX["UpperLeg_L"], INDEX["UpperLeg_R"]]] += carried[:, None] / 2
    return _strongest(every)


def between(starts, ends, weigh):
    """Weights of what lies on lines between points of a piece: it has to stay there when the piece bends."""
    def mix(points):
        way, off = ends - starts, points[:, None] - starts
        share = np.clip((off * way).sum(axis=2) / (way * way).sum(axis=1), 0, 1)
        line = np.linalg.norm(off - share[..., None] * way, axis=2).argmin(axis=1)
        share = share[np.arange(len(points)), line, None]
        return _strongest(_by_bone(*weigh(starts))[line] * (1 - share) + _by_bone(*weigh(ends))[line] * share)

    return mix


def _by_bone(joints, pull):
    every = np.zeros((len(joints), len(NAMES)))
    np.add.at(every, (np.arange(len(joints))[:, None], joints), pull)
    return every


def _strongest(every):
    joints = np.argsort(-every, axis=1)[:, :4]
    pull = np.take_along_axis(every, joints, axis=1)
    return joints, pull / pull.sum(axis=1, keepdims=True)


class Maker:
    """Collects pieces by material, in the order in which the materials were named."""

    def __init__(self, *materials, weigh=None):
        self.pieces, self.weigh = {material: [] for material in materials}, weigh

    def add(self, material, piece, shape=None, sticker=NOWHERE, crease=None, bones=None, weigh=None):
        crease = crease or (70 if shape else 40)
        weigh = weigh or self.weigh or (None if bones else over_lap)
        self.pieces.setdefault(material, []).append(finish(*piece, shape, material, crease, bones, sticker, weigh))

    def fold(self, material, way):
        """Folds of the piece that came last are but a matter of light: `way` says where the cloth leans."""
        patch = self.pieces[material][-1]
        patch.normals += way(patch.points)
        patch.normals /= np.linalg.norm(patch.normals, axis=1, keepdims=True)

    def seam(self, material, piece, sides, ring, away, weigh=None, twice=False, lift=0.0014, wide=0.0070, dark=0.9):
        """Stitches along a ring of a tube: a line as dark as what looks down, that fades away from the ring. One that isn't `dark` is a stripe."""
        at, faces = stitches(piece, sides, ring, away, lift, wide)
        near = at[:sides] if ring >= 0 else at[sides:]
        starts, ends = piece[0].reshape(-1, sides, 3)[[ring, ring + (1 if ring >= 0 else -1)]]
        if twice:
            (at, faces), (starts, _), (ends, _), (near, _) = (pair((points, faces)) for points in (at, starts, ends, near))
        self.add(material, (at, faces), weigh=between(starts, ends, weigh or self.weigh or over_lap))
        self.fold(material, lambda p: (np.linalg.norm(p[:, None] - near, axis=2).min(axis=1) < 1e-6)[:, None] * v(0, -dark, 0))

    def trunk(self, material, piece, shape, sticker=NOWHERE, hem=0.009):
        self.add(material, piece, shape, sticker)
        self.fold(material, trunk_folds)
        if hem:
            self.seam(material, piece, 16, 1, hem)

    def sleeves(self, material, piece, shape, sticker=NOWHERE, hem=0.008):
        self.add(material, pair(piece), shape, sticker, bones=ARM_BONES)
        self.fold(material, sleeve_folds)
        if hem:
            self.seam(material, piece, 8, -2, hem, lambda p: weights(p, ARM_BONES), twice=True)

    def legs(self, material, shape, end, extra=(), sticker=NOWHERE, hem=0.008):
        self.add(material, trousers(shape, end, extra), shape, sticker)
        self.fold(material, leg_folds)
        if hem:
            self.seam(material, leg_part(shape, end, extra), 10, -2, hem, twice=True)

    def skirt(self, material, rings, pleats, sides=16):
        piece = skirt(rings, pleats, sides)
        self.add(material, piece, crease=70, weigh=skirt_weigh)
        self.fold(material, lambda p: trunk_folds(p, sides, (rings[-1][0], rings[1][0], rings[0][0])))
        upwards = piece[0][:len(rings) * sides].reshape(-1, sides, 3)[::-1].reshape(-1, 3)
        self.seam(material, (upwards, None), sides, 0, 0.009, skirt_weigh, lift=0.0014)

    def roll(self, material, *where, crease=85, bones=("Chest",), **how):
        """A ring of cloth around the neck."""
        self.add(material, hoop(*where, **how), ring(*where), crease=crease, bones=bones)

    def put(self, patch):
        self.pieces.setdefault(patch.material, []).append(patch)

    def done(self):
        return [merge(*patches) for patches in self.pieces.values()]


# ---- folds: where the cloth leans, beyond what its points say ------------------------------------------------
def trunk_folds(p, sides=16, heights=(0.25, 0.34, 0.45)):
    """They open towards the hem; every second line of points of a trunk lies in one, and so in the shade."""
    turn = np.arctan2(p[:, 0], p[:, 2])
    deep = np.interp(p[:, 1], heights, [0.75, 0.50, 0]) * (0.6 + 0.4 * np.cos(3 * turn + 1))
    return deep[:, None] * np.where(np.cos(sides / 2 * turn) < 0, -1, 0.25)[:, None] * v(0, 1, 0)


def sleeve_folds(p):
    """One at the elbow, one above the wrist; none in short sleeves."""
    mirror = np.column_stack([np.sign(p[:, 0]), *np.ones((2, len(p)))])
    way = v(*ARM["wrist"]) - v(*ARM["upper"])
    along = (p * mirror - ARM["upper"]) @ way / (way @ way)
    lean = np.interp(along, [0.2, 0.43, 0.58, 0.79, 1.0], [0, 0.60, -0.50, 0.50, 0]) * (along.max() > 0.6)
    return lean[:, None] * mirror * way / np.linalg.norm(way)


def leg_folds(p):
    """Behind the knees, and above the shoes."""
    deep = np.clip(0.5 - p[:, 2] / 0.05, 0.25, 1) * (0.7 + 0.3 * np.sign(p[:, 0]) * np.sin(p[:, 0] * 70))
    return deep[:, None] * np.interp(p[:, 1], [0.060, 0.080, 0.096, 0.140, 0.170, 0.220], [0, 0.25, -0.40, 0.20, -0.35, 0])[:, None] * v(0, 1, 0)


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
        trunk = fit - gather * at_hem - (fit - 0.008) * high + room_for_thighs(p)
        return trunk * (1 - out) + (sleeve - cuff * at_wrist) * out

    return by


def room_for_thighs(p):
    """Widens a hem at its corners, where the thighs of a sitting avatar would push through."""
    low = np.clip((0.315 - p[:, 1]) / 0.05, 0, 1)
    return low * (0.003 + 0.011 * np.clip(np.abs(p[:, 0] * p[:, 2]) / 0.0030, 0, 1))


def top_shape(sex, by):
    """The whole top, the part of it that the sleeves start from, and the sleeves."""
    trunk, shoulders, arms = grow(f.trunk(sex), by), both(grow(f.shoulder(), by)), both(grow(f.arm(), by))
    return union(trunk, arms, blend=0.014), union(trunk, shoulders, blend=0.020), arms


def trunk_part(shape, hem, collar, sides=16, start="lip", end="lip", dip=0.0):
    """The part around the chest from the hem to the collar; `dip` lowers a bare neckline in front."""
    ys = [hem] + [y for y in (hem + 0.020, 0.325, 0.385, 0.435, 0.470, 0.492) if hem + 0.012 < y < collar - 0.008] + [collar]
    reach = np.interp(ys, [0.40, 0.44, 0.47, 0.50, 0.52], [0.16, 0.098, 0.084, 0.070, 0.056])
    return tube(shape, [(0, y, -0.002) for y in ys], sides, reach, start=start, end=end,
                aims={i: (0, 1, dip * np.clip((y - 0.435) / (collar - 0.435), 0, 1)) for i, y in enumerate(ys)})


def sleeve_part(shape, to=1.0, sides=8, bare=0.0):
    """The left sleeve; `to` is the share of the arm that it covers. It begins further out where the neck is `bare`."""
    path = f.arm_path(to)
    path[0] = path[0] + v(bare, -bare * 0.25, 0)
    return tube(shape, path, sides, [0.044, 0.0435] + [0.049] * (len(path) - 2), end="lip",
                aims={0: (1, -0.1, 0), 1: (1, -0.5, 0)}, face=(0, 0, 1), bend=2)


def band(shape, low, high, sides=16):
    """A ribbed band around the trunk."""
    return tube(shape, [(0, low, -0.002), (0, high, -0.002)], sides, 0.2, start="lip", end="lip",
                aims={0: (0, 1, 0), 1: (0, 1, 0)})


def cuff(shape, first=0.86, last=1.0, sides=8):
    """A band around the left sleeve between two shares of the arm."""
    path = [f.arm_path(first)[-1], f.arm_path(last)[-1]]
    return tube(shape, path, sides, 0.052, start="lip", end="lip")


def hood(m, material):
    """A hood that lies on the back, open at the top, and its collar around the neck."""
    m.roll(material, (0, 0.512, -0.006), (0, 1, 0.40), 0.054, 0.019, 0.021, sides=16, section=6)
    folds = union(ball((0, 0.490, -0.066), (0.088, 0.040, 0.042)), ball((0, 0.436, -0.076), (0.040, 0.050, 0.026)), blend=0.045)
    hollow = ball((0, 0.545, -0.082), (0.062, 0.050, 0.026))
    m.put(solid(cut(folds, hollow, blend=0.008), material, 260, (-0.12, 0.36, -0.16), (0.12, 0.56, 0.02), cell=0.006,
                bones=("Chest",), crease=85))


def collar(m, material, height=0.016, radius=0.043, gap=32, thick=0.0075):
    """A turned-down collar, open in front."""
    m.roll(material, (0, 0.507, -0.003), (0, 1, 0.20), radius, thick, height, sides=11, section=6, turns=(gap, 360 - gap), crease=60)


def rib(m, material):
    """The round edge of a bare neckline."""
    m.roll(material, (0, 0.4945, 0.0095), (0, 1, 0.36), 0.0500, 0.0065, 0.0125, sides=16, section=4, squash=1.08)


def roll_neck(m, material, top=0.540, radius=0.046):
    m.roll(material, (0, 0.511, -0.003), (0, 1, 0.12), radius - 0.004, 0.013, 0.018, sides=16, section=6)
    if top > 0.530:
        m.roll(material, (0, top - 0.012, -0.003), (0, 1, 0.05), radius - 0.007, 0.011, 0.014, sides=16, section=4, bones=("Chest", "Neck"))


def buttons(m, shape, material, heights, x=0.0, size=0.0048, lift=0.0045):
    turns = np.arange(6) * np.pi / 3
    for y in heights:
        m.add(material, badge(shape, np.column_stack([x + size * np.cos(turns), y + size * np.sin(turns)]), lift, 0.75))


def kangaroo_pocket(shape):
    return badge(shape, [(-0.044, 0.278), (0.044, 0.278), (0.044, 0.302), (0.028, 0.336), (-0.028, 0.336), (-0.044, 0.302)], 0.005, 0.86)


def hoodie_a(sex):
    main = cloth(0, "#F7954A")
    m = Maker(main)
    shape, chest, arms = top_shape(sex, loose(0.021, 0.250, gather=0.006, sleeve=0.012, cuff=0.006))
    m.trunk(main, trunk_part(chest, 0.250, 0.508), chest, CHEST, hem=0.018)
    m.sleeves(main, sleeve_part(arms), arms, CHEST, hem=0.016)
    m.add(main, kangaroo_pocket(shape))
    hood(m, main)
    strings(m, shape)
    return m.done()


def strings(m, shape):
    for x in (-0.017, 0.017):
        m.add(WHITE, panel(shape, [(0.452, x * 1.15 - 0.0028, x * 1.15 + 0.0028), (0.492, x - 0.0028, x + 0.0028)], 0.0045, 1), bones=("Chest",))


def hoodie_b(sex):
    """Zipped; sleeves' ends, hem, pockets and hood in the second colour."""
    main, second = cloth(0, "#F7954A"), cloth(1, "#FFFFFF")
    m = Maker(main, second)
    shape, chest, arms = top_shape(sex, loose(0.020, 0.250, gather=0.004, sleeve=0.013, cuff=0.003))
    m.trunk(main, trunk_part(chest, 0.252, 0.508), chest, BREAST, hem=None)
    m.sleeves(main, sleeve_part(arms, 0.97), arms, hem=None)
    edge, cuffs = grow(shape, 0.0032), grow(arms, 0.0032)
    m.add(second, band(grow(chest, 0.0032), 0.244, 0.268), edge)
    m.add(second, pair(cuff(cuffs, 0.88, 1.0)), cuffs, bones=ARM_BONES)
    m.add(second, panel(shape, [(0.270, -0.0055, 0.0055), (0.34, -0.0055, 0.0055), (0.41, -0.0055, 0.0055), (0.44, -0.0055, 0.0055), (0.465, -0.0055, 0.0055), (0.49, -0.0055, 0.0055)], 0.0038, 1), shape)
    for x in (-1, 1):
        m.add(second, badge(shape, [(x * 0.041 + a * 0.023, b) for a, b in ((-1, 0.277), (1, 0.277), (1, 0.325), (-1, 0.325))], 0.005, 0.88),
              sticker=((0.041, 0.301), 0.040))
    hood(m, second)
    return m.done()


def jacket_a(sex):
    """An open jacket over a shirt."""
    main, shirt = cloth(0, "#A1704E"), cloth(1, "#FFFFFF")
    m = Maker(main, shirt)
    shape, chest, arms = top_shape(sex, loose(0.021, 0.262, sleeve=0.0135, cuff=0.003))
    m.trunk(main, trunk_part(chest, 0.258, 0.505, dip=0.37), chest, BREAST)
    m.sleeves(main, sleeve_part(arms), arms)
    rows = [(0.260, -0.030, 0.030), (0.300, -0.027, 0.027), (0.350, -0.024, 0.024), (0.400, -0.024, 0.024), (0.450, -0.026, 0.026), (0.487, -0.029, 0.029)]
    m.add(shirt, panel(shape, rows, 0.0050), shape, ((0, 0.38), 0.050))
    for x in (-1, 1):
        edge = [(0.020, 0.262), (0.033, 0.262), (0.030, 0.35), (0.031, 0.43), (0.021, 0.43), (0.018, 0.35)]
        m.add(main, badge(shape, [(x * a, b) for a, b in (edge if x > 0 else edge[::-1])], 0.0062, 0.75))
        lapel = [(0.021, 0.418), (0.045, 0.440), (0.040, 0.486), (0.026, 0.492)]
        m.add(main, badge(shape, [(x * a, b) for a, b in (lapel if x > 0 else lapel[::-1])], 0.0085, 0.86))
        pocket = [(0.040, 0.284), (0.066, 0.284), (0.066, 0.318), (0.040, 0.318)]
        m.add(main, badge(shape, [(x * a, b) for a, b in (pocket if x > 0 else pocket[::-1])], 0.0055, 0.84))
    collar(m, main, radius=0.049, gap=42, thick=0.009, height=0.018)
    return m.done()


def jacket_b(sex):
    """A college jacket: sleeves and ribs in the second colour, press studs in front."""
    main, second = cloth(0, "#FFFFFF"), cloth(1, "#6BB3EF")
    m = Maker(main, second)
    by = loose(0.021, 0.262, gather=0.004, sleeve=0.0145, cuff=0.006)
    shape, _, arms = top_shape(sex, by)
    chest = grow(f.trunk(sex), by)  # without shoulders: they have the sleeves' colour
    m.trunk(main, trunk_part(chest, 0.276, 0.500), chest, ((0.036, 0.425), 0.050), hem=None)
    m.sleeves(second, sleeve_part(grow(arms, 0.0012), 0.97), arms, SLEEVE, hem=None)
    edge, cuffs = grow(shape, 0.0035), grow(arms, 0.0035)
    rib = band(grow(chest, 0.0035), 0.254, 0.280)
    m.add(second, rib, edge)
    m.seam(main, rib, 16, 1, 0.010, lift=0.0020, wide=0.006, dark=0)
    for x in (-1, 1):
        m.add(main, panel(shape, [(y, x * 0.0100 - 0.0011, x * 0.0100 + 0.0011) for y in (0.282, 0.325, 0.385, 0.435, 0.488)], 0.0012, 1))
        m.fold(main, lambda p: v(0, -0.9, 0))
        pocket = [(0.053, 0.292), (0.061, 0.296), (0.043, 0.328), (0.035, 0.324)]
        m.add(second, badge(shape, [(x * a, b) for a, b in (pocket if x > 0 else pocket[::-1])], 0.0045, 0.75))
    m.add(main, pair(cuff(cuffs, 0.88, 1.0)), cuffs, bones=ARM_BONES)
    roll_neck(m, second, top=0.524, radius=0.051)
    buttons(m, shape, METAL, (0.305, 0.350, 0.395, 0.440), size=0.0058)
    return m.done()


def polar_a(sex):
    """Thick fleece with a high collar and a short zip."""
    main = cloth(0, "#FF7F6B")
    m = Maker(main)
    shape, chest, arms = top_shape(sex, loose(0.023, 0.254, gather=0.008, sleeve=0.016, cuff=0.008))
    m.trunk(main, trunk_part(chest, 0.252, 0.508), chest, CHEST, hem=0.014)
    m.sleeves(main, sleeve_part(arms), arms, CHEST, hem=0.014)
    roll_neck(m, main, top=0.546, radius=0.052)
    m.add(METAL, panel(shape, [(0.440, -0.0035, 0.0035), (0.470, -0.0035, 0.0035), (0.502, -0.0035, 0.0035)], 0.0045, 1), shape)
    return m.done()


def polar_b(sex):
    """A padded jacket: soft rolls around the body and the arms."""
    main = cloth(0, "#EE7C9D")
    m = Maker(main)
    crests = (0.276, 0.331, 0.386, 0.441)
    core = loose(0.0215, 0.254, sleeve=0.011)
    _, body, _ = top_shape(sex, lambda p: core(p) + 0.0060 * np.where(np.abs(p[:, 0]) < 0.125, np.cos((p[:, 1] - 0.276) / 0.055 * 2 * np.pi)
                                                                  * np.clip((0.475 - p[:, 1]) / 0.02, 0, 1), 0))
    ys = sorted([0.252, *crests, *(y + d for y in crests[:3] for d in (0.0175, 0.0275, 0.0375)), 0.466, 0.492, 0.506])
    m.add(main, tube(body, [(0, y, -0.002) for y in ys], 12, np.interp(ys, [0.40, 0.44, 0.47, 0.50, 0.52], [0.16, 0.108, 0.086, 0.070, 0.056]),
                     start="lip", end="lip", aims={i: (0, 1, 0) for i in range(len(ys))}), body, CHEST, crease=80)
    path = f.arm_path(1.0)
    puffs = [ball(f.arm_path(t)[-1], 0.0425 - 0.004 * t) for t in (0.14, 0.36, 0.62, 0.88)]
    arm = both(union(grow(f.arm(), 0.010), *puffs, blend=0.008))
    m.add(main, pair(tube(arm, path[:2] + [f.arm_path(t)[-1] for t in (0.10, 0.235, 0.36, 0.49, 0.62, 0.75, 0.88, 1.0)], 7,
                          [0.040, 0.044] + [0.06] * 8, end="lip", aims={0: (1, -0.1, 0), 1: (1, -0.5, 0)})), arm, crease=80, bones=ARM_BONES)
    roll_neck(m, main, top=0.540, radius=0.053)
    return m.done()


def shirt_a(sex):
    """A T-shirt."""
    main = cloth(0, "#FFFFFF")
    m = Maker(main)
    _, chest, arms = top_shape(sex, loose(0.0145, 0.254, sleeve=0.0135))
    m.trunk(main, trunk_part(chest, 0.256, 0.503, dip=0.5), chest, CHEST)
    rib(m, main)
    m.sleeves(main, sleeve_part(arms, 0.42, bare=0.016), arms, CHEST)
    return m.done()


def shirt_b(sex):
    """A T-shirt over long sleeves of the second colour."""
    main, second = cloth(0, "#DCB893"), cloth(1, "#FFFFFF")
    m = Maker(main, second)
    shape, chest, arms = top_shape(sex, loose(0.0155, 0.254, sleeve=0.0145))
    sleeve_end = f.arm_path(0.40)[-1]
    _, _, under = top_shape(sex, loose(0.010, 0.254, sleeve=0.0085, cuff=0.001))
    m.trunk(main, trunk_part(chest, 0.256, 0.501), chest, CHEST)
    m.sleeves(main, sleeve_part(arms, 0.40), arms, CHEST)
    m.add(second, pair(drop_hidden(sleeve_part(under, 1.0), common(grow(shape, 0.006), side(sleeve_end, sleeve_end - f.arm_path(0.2)[-1])), 0.003)), under, SLEEVE, bones=ARM_BONES)
    roll_neck(m, second, top=0.520, radius=0.046)
    return m.done()


def shirt_c(sex):
    """A polo shirt."""
    main = cloth(0, "#EE7C9D")
    m = Maker(main)
    shape, chest, arms = top_shape(sex, loose(0.015, 0.254, sleeve=0.0135))
    m.trunk(main, trunk_part(chest, 0.256, 0.504, dip=0.14), chest, CHEST)
    m.sleeves(main, sleeve_part(arms, 0.42), arms, CHEST, hem=None)
    m.add(main, badge(shape, [(-0.010, 0.432), (0.010, 0.432), (0.010, 0.494), (-0.010, 0.494)], 0.0045, 0.8))
    edge = grow(arms, 0.0030)
    m.add(main, pair(cuff(edge, 0.34, 0.425)), edge, bones=ARM_BONES)
    collar(m, main, radius=0.044 if sex == FEMALE else 0.0465)
    buttons(m, shape, WHITE, (0.446, 0.466), lift=0.0075, size=0.0038)
    return m.done()


def suit_a(sex):
    """A blazer over a shirt, with a bow tie."""
    main, shirt = cloth(0, "#858193"), cloth(1, "#FFFFFF")
    m = Maker(main, shirt)
    shape, chest, arms = top_shape(sex, loose(0.0180, 0.250, sleeve=0.0115))
    m.trunk(main, trunk_part(chest, 0.248, 0.503), chest, BREAST)
    m.sleeves(main, sleeve_part(arms, 0.97), arms, hem=None)
    rows = [(0.340, -0.001, 0.001), (0.380, -0.013, 0.013), (0.420, -0.021, 0.021), (0.460, -0.026, 0.026), (0.492, -0.028, 0.028)]
    m.add(shirt, panel(shape, rows, 0.0032), shape, ((0, 0.425), 0.045))
    under = both(grow(f.arm(), 0.0072))
    m.add(shirt, pair(tube(under, [f.arm_path(0.92)[-1], f.arm_path(1.06)[-1]], 7, 0.06, end="lip")), under, bones=ARM_BONES)
    collar(m, shirt, radius=0.040 if sex == FEMALE else 0.0455, gap=28, height=0.015)
    lapel = [(0.001, 0.334), (0.024, 0.392), (0.044, 0.432), (0.036, 0.442), (0.041, 0.488), (0.026, 0.492), (0.020, 0.420)]
    for x in (-1, 1):
        m.add(main, badge(shape, [(x * a, b) for a, b in (lapel if x > 0 else lapel[::-1])], 0.0068, 0.84))
        pocket = [(0.036, 0.290), (0.064, 0.290), (0.064, 0.302), (0.036, 0.302)]
        m.add(main, badge(shape, [(x * a, b) for a, b in (pocket if x > 0 else pocket[::-1])], 0.0055, 0.8))
    bow = union(both(limb((0.004, 0.486, 0.062), (0.019, 0.486, 0.060), 0.004, 0.0095, flat=(1, 1, 0.6))), ball((0, 0.486, 0.063), 0.0062))
    m.put(solid(bow, INK, 70, (-0.04, 0.465, 0.04), (0.04, 0.505, 0.08), cell=0.0032, bones=("Chest",)))
    buttons(m, shape, INK, (0.322, 0.294))
    return m.done()


def strap(sex, lift):
    """The left shoulder strap, from the chest over the shoulder to the back."""
    body = union(f.trunk(sex), both(f.arm()), f.neck(), blend=0.016)
    angles, edge = np.radians(np.linspace(-22, 202, 9)), ((0.031, -0.003), (0.035, lift), (0.060, lift), (0.064, -0.003))
    ray = np.array([(0, np.sin(a), np.cos(a)) for a in angles for _ in edge])
    start = np.array([(x, 0.452, -0.003) for _ in angles for x, _ in edge])
    size = np.full(len(ray), 0.01)
    for _ in range(40):
        size -= 0.8 * body(start + ray * size[:, None])
    at = start + ray * (size + [by for _ in angles for _, by in edge])[:, None]
    return at, np.array([t for r in range(8) for c in range(3) for a in (r * 4 + c,) for t in ((a, a + 1, a + 5), (a, a + 5, a + 4))])


def top_a(sex):
    """A sleeveless top with straps."""
    main = cloth(0, "#FFFFFF")
    m = Maker(main)
    shape = grow(f.trunk(sex), lambda p: np.interp(p[:, 1], [0.26, 0.32], [0.0145, 0.0130]) + room_for_thighs(p))
    ys, turns = (0.256, 0.276, 0.325, 0.388, 0.446), (0, 16, 27, 36, 46, 68, 94, 130, 165, 195, 230, 266, 292, 314, 324, 333, 344)
    at, faces = tube(shape, [(0, y, -0.002) for y in ys], 17, 0.2, start="lip", end="lip", aims={i: (0, 1, 0) for i in range(5)}, turns=turns)
    edge = at[-34:-17]  # rises to the straps
    rise = np.interp(np.abs(edge[:, 0]), [0, 0.020, 0.034, 0.046, 0.058, 0.072, 0.086], [-0.012, -0.009, 0.001, 0.009, 0.010, 0.001, -0.014])[:, None] * [0, 1, 0]
    at[-34:-17], at[-17:] = settle(shape, edge + rise), at[-17:] + rise
    m.add(main, (at, faces), shape, ((0, 0.375), 0.095))
    m.fold(main, trunk_folds)
    m.seam(main, (at, faces), 17, 1, 0.009)
    m.seam(main, (at, faces), 17, -2, 0.006)
    m.add(main, pair(strap(sex, 0.0095)), crease=50)
    return m.done()


# ---- trousers ---------------------------------------------------------------------------------------------
def legs_shape(sex, fit, flare=0.0, gather=0.0, end=None, hips=0.0062):
    """Both legs of trousers. `flare` widens them downwards, `gather` pulls them in at their end.

    `hips` is the most that they stand off the body under a top.
    """
    end = LEG["ankle"][1] if end is None else end

    def at_hips(p):
        return fit - np.clip((p[:, 1] - 0.245) / 0.02, 0, 1) * max(fit - hips, 0)

    def by(p):
        down = np.clip((LEG["hip"][1] - p[:, 1]) / (LEG["hip"][1] - end), 0, 1)
        return at_hips(p) + flare * down - gather * np.clip(1 - (p[:, 1] - end) / 0.02, 0, 1)

    return union(grow(f.trunk(sex), at_hips), both(grow(f.leg(), by)), blend=0.034)


def _at_height(y):
    """The middle of the left leg at a height."""
    h, k, a = (v(*LEG[name]) for name in ("hip", "knee", "ankle"))
    return h + (k - h) * (h[1] - y) / (h[1] - k[1]) if y > k[1] else k + (a - k) * (k[1] - y) / (k[1] - a[1])


def slant(end):
    """The way that a trouser leg ends at a height: long ones are higher in front, where the shoe is."""
    return 0, -1, 0.20 if end < 0.080 else 0


# Where the points of a ring around the left leg are, in degrees from the front: two of them lie in the folds to the right leg.
LEG_TURNS = (14, 46, 90, 134, 166, 200, 235, 270, 305, 340)


def around_leg(shape, path, reach, turns=LEG_TURNS, **ends):
    """A tube around the left leg that doesn't touch the right one below the knees."""
    at, faces = tube(shape, path, len(turns), reach, end="lip", turns=turns, **ends)
    at[:, 0] = np.maximum(at[:, 0], np.interp(at[:, 1], [0.12, 0.17], [0.004, 0]))
    return at, faces


def leg_part(shape, end=0.052, extra=()):
    """The left leg down to the height `end`."""
    path = [p for p in f.leg_path() if p[1] > end + 0.012] + [_at_height(y) for y in extra] + [_at_height(end)]
    path.sort(key=lambda p: -p[1])
    aims = {i: (0, -1, 0) for i in range(len(path))}
    aims[len(path) - 1] = slant(end)
    return around_leg(shape, path, [0.048] + [0.075] * (len(path) - 1), aims=aims)


def with_legs(trunk, shape, end, extra=()):
    """A tube with 16 sides around the trunk goes on as two legs: each takes half of its lowest ring, and a point between them."""
    at, faces = leg_part(shape, end, extra)
    half = trunk[0][:9]
    at[:10] = np.vstack([half[1], half[0], half[0] * [1, 1, 0] - [0, 0.010, 0], half[:1:-1]])
    return weld(join(trunk, pair((at, faces))))


def trousers(shape, end, extra=()):
    hips = tube(shape, [(0, y, -0.002) for y in (0.236, 0.266, 0.312)], 16, 0.12, end="lip", aims={i: (0, 1, 0) for i in range(3)})
    return with_legs(hips, shape, end, extra)


def leg_band(shape, low, high):
    """A band around the left leg."""
    return around_leg(shape, [_at_height(high), _at_height(low)], 0.08, start="lip", aims={0: slant(low), 1: slant(low)})


def legs_a(sex):
    """Slim jeans."""
    main = cloth(0, "#6BB3EF", sticker=False)
    m = Maker(main, weigh=with_skin(sex))
    shape = legs_shape(sex, 0.0062, flare=0.0100)
    m.legs(main, shape, 0.058, extra=(0.078,))
    return m.done()


def legs_b(sex):
    """Straight jeans with turned-up ends."""
    main = cloth(0, "#6BB3EF", sticker=False)
    m = Maker(main, weigh=with_skin(sex))
    shape = legs_shape(sex, 0.0070, flare=0.0090)
    m.legs(main, shape, 0.064, extra=(0.080,), hem=None)
    edge = grow(shape, 0.0042)
    m.add(main, pair(leg_band(edge, 0.054, 0.080)), edge)
    return m.done()


def skirt_weigh(points):
    """A skirt hangs from the hips and is carried along by both thighs: on a seat it lies on them."""
    down = np.clip((0.285 - points[:, 1]) / 0.07, 0, 1) * np.interp(points[:, 2], [-0.11, -0.05, 0.05, 0.11], [0.60, 1.00, 1.00, 0.72])
    left = np.clip(0.5 + points[:, 0] / 0.09, 0, 1)
    joints = np.tile([INDEX["Hips"], INDEX["UpperLeg_L"], INDEX["UpperLeg_R"], 0], (len(points), 1))
    return joints, np.column_stack([1 - down, down * left, down * (1 - left), 0 * down])


def skirt(rings, pleats=0.0, sides=16):
    """A skirt from rings of (height, half width); `pleats` is the depth of the folds at its edge."""
    turns = np.arange(sides) * 2 * np.pi / sides
    top, end, points = rings[0][0], rings[-1][0], []
    for y, r in rings:
        fold = 1 + pleats / r * ((top - y) / (top - end)) ** 2 * np.where(np.arange(sides) % 2, -1, 1)
        points.append(np.column_stack([np.sin(turns) * r * fold, np.full(sides, y), np.cos(turns) * r * 0.84 * fold - 0.002]))
    points.append(points[-1] * [0.50, 1, 0.50] + [0, 0.002, 0])
    i, k = np.arange(len(points) - 1)[:, None] * sides, np.arange(sides)[None, :]
    a, b = i + k, i + (k + 1) % sides
    faces = np.concatenate([np.stack([a, a + sides, b + sides], -1).reshape(-1, 3), np.stack([a, b + sides, b], -1).reshape(-1, 3)])
    # Closed from below: its underside shows when the avatar sits.
    last = len(rings) * sides + np.arange(sides)
    middle = np.full(sides, (len(rings) + 1) * sides)
    return np.concatenate(points + [[(0, end + 0.002, -0.002)]]), np.vstack([faces, np.column_stack([last, middle, np.roll(last, -1)])])


def legs_c(sex):
    """Shorts, or a pleated skirt."""
    main = cloth(0, "#DCB893", sticker=False)
    m = Maker(main, weigh=with_skin(sex))
    if sex == FEMALE:
        m.skirt(main, [(0.290, 0.0870), (0.246, 0.1025), (0.205, 0.121), (0.162, 0.135)], pleats=0.006, sides=24)
        return m.done()
    shape = legs_shape(sex, 0.0075, flare=0.0110, end=0.150)
    m.legs(main, shape, 0.150, hem=None)
    edge = grow(shape, 0.0032)
    m.add(main, pair(leg_band(edge, 0.146, 0.164)), edge)
    return m.done()


def legs_d(sex):
    """Joggers, wide and gathered at the ankles."""
    main = cloth(0, "#F7954A")
    m = Maker(main, weigh=with_skin(sex))
    shape = legs_shape(sex, 0.0085, flare=0.0090, gather=0.0055, end=0.066)
    m.legs(main, shape, 0.070, extra=(0.088,), sticker=THIGH, hem=None)
    edge = both(grow(f.leg(), 0.0175))
    m.add(main, pair(leg_band(edge, 0.056, 0.075)), edge)
    for x in (-0.010, 0.010):
        m.add(WHITE, panel(shape, [(0.262, x * 1.3 - 0.0025, x * 1.3 + 0.0025), (0.286, x - 0.0025, x + 0.0025)], 0.004, 1), shape)
    return m.done()


def legs_e(sex):
    """Wide trousers with pockets on the thighs."""
    main = cloth(0, "#858193")
    m = Maker(main, weigh=with_skin(sex))
    shape = legs_shape(sex, 0.0080, flare=0.0130)
    m.legs(main, shape, 0.056, sticker=THIGH)
    pocket = solid(both(moved(_pocket(), (0.094, 0.178, 0.003))), main, 72, (-0.14, 0.13, -0.04), (0.14, 0.21, 0.05), cell=0.006, sticker=NOWHERE, crease=50, weigh=m.weigh)
    m.put(pocket)
    return m.done()


def _pocket():
    from shape import box
    return union(box((0, 0, 0), (0.011, 0.022, 0.024), 0.006), box((0.002, 0.016, 0), (0.012, 0.008, 0.026), 0.005))


def legs_f(sex):
    """Shorts over long leggings."""
    main, second = cloth(0, "#858193", sticker=False), cloth(1, "#FFFFFF")
    m = Maker(main, second, weigh=with_skin(sex))
    under = legs_shape(sex, 0.0095, flare=-0.0060)
    shape = legs_shape(sex, 0.0085, flare=0.0110, end=0.165)
    m.legs(main, shape, 0.165)
    # The leggings' points lie over those of the skin, so that both fold alike at the knee.
    path = [_at_height(y) for y in (0.173, 0.140, 0.095, 0.047)]
    m.add(second, pair(around_leg(under, path, 0.075, np.arange(7) * 360 / 7, aims={i: (0, -1, 0.20 * (i == 3)) for i in range(4)})), under, ((0.053, 0.112), 0.050))
    return m.done()


# ---- dresses ------------------------------------------------------------------------------------------------
def onesy_a(sex):
    """Pyjamas in one piece, with a light belly, and a hood with round ears on the back."""
    main, second = cloth(0, "#6BB3EF"), cloth(1, "#FFFFFF", sticker=False)
    m = Maker(main, second)
    top = loose(0.020, 0.20, sleeve=0.014, cuff=0.006)
    legs = legs_shape(sex, 0.013, flare=0.008, gather=0.003, end=0.052, hips=0.013)
    _, chest, arms = top_shape(sex, lambda p: top(p) - room_for_thighs(p) - 0.008 * np.clip((0.32 - p[:, 1]) / 0.06, 0, 1))
    shape = union(chest, legs, blend=0.03)
    ys = (0.236, 0.266, 0.300, 0.340, 0.390, 0.435, 0.470, 0.492, 0.507)
    trunk = tube(shape, [(0, y, -0.002) for y in ys], 16, [0.13] * 5 + [0.098, 0.084, 0.072, 0.064], end="lip", aims={i: (0, 1, 0) for i in range(9)})
    m.add(main, with_legs(trunk, shape, 0.056, extra=(0.080,)), shape, ((0.048, 0.420), 0.05), weigh=with_skin(sex))
    m.sleeves(main, sleeve_part(arms), arms)
    turns = np.linspace(-np.pi / 2, np.pi / 2, 8)
    rows = [(0.340 + 0.058 * np.sin(a), -0.050 * np.cos(a) ** 0.8 - 0.0005, 0.050 * np.cos(a) ** 0.8 + 0.0005) for a in turns]
    m.add(second, panel(shape, rows, 0.0034), shape, weigh=with_skin(sex))
    hood(m, main)
    ears = both(ball((0.040, 0.462, -0.108), (0.019, 0.019, 0.010)))
    m.put(solid(ears, main, 60, (-0.07, 0.43, -0.13), (0.07, 0.49, -0.08), cell=0.006, bones=("Chest",), sticker=NOWHERE))
    buttons(m, shape, second, (0.425, 0.455), lift=0.0055)
    return m.done()


def dress_a(sex):
    """A summer dress with a belt."""
    main, second = cloth(0, "#EE7C9D"), cloth(1, "#FF7F6B", sticker=False)
    m = Maker(main, second)
    shape, chest, _ = top_shape(sex, loose(0.0105, 0.30, sleeve=0.0170))
    m.trunk(main, trunk_part(chest, 0.318, 0.502, dip=0.5), chest, ((0, 0.415), 0.09), hem=None)
    rib(m, main)
    m.sleeves(main, sleeve_part(shape, 0.22, bare=0.012), shape, ((0, 0.415), 0.09), hem=0.006)
    waist = (0.336, 0.082) if sex == MALE else (0.326, 0.077)
    m.skirt(main, [waist, (0.290, 0.104), (0.245, 0.121), (0.198, 0.136), (0.150, 0.149)], pleats=0.006, sides=24)
    edge = grow(chest, 0.0045)
    m.add(second, band(edge, 0.322, 0.344), edge)
    bow = union(both(limb((0.005, 0.335, 0.083), (0.024, 0.341, 0.080), 0.005, 0.012, flat=(1, 1, 0.6))), ball((0, 0.334, 0.085), 0.0085),
                both(limb((0.004, 0.330, 0.082), (0.014, 0.306, 0.088), 0.004, 0.007, flat=(1, 1, 0.6))))
    if sex == FEMALE:
        bow = moved(bow, (0, 0, -0.012))
    m.put(solid(bow, second, 90, (-0.05, 0.29, 0.05), (0.05, 0.37, 0.11), cell=0.0042, bones=("Spine",)))
    return m.done()


GARMENTS = {
    "Hoodie_A": hoodie_a, "Jacket_A": jacket_a, "Jacket_B": jacket_b, "Polar_A": polar_a, "Polar_B": polar_b, "Shirt_A": shirt_a,
    "Shirt_B": shirt_b, "Shirt_C": shirt_c, "Suit_A": suit_a, "Top_A": top_a, "Hoodie_B": hoodie_b,
    "Legs_A": legs_a, "Legs_B": legs_b, "Legs_C": legs_c, "Legs_D": legs_d, "Legs_E": legs_e, "Legs_F": legs_f,
    "Onesy_A": onesy_a, "Dress_A": dress_a,
}

PARTS = {f"{sex}_{name}": (lambda make=make, sex=sex: make(sex)) for name, make in GARMENTS.items() for sex in (MALE, FEMALE)}
