"""The six heads: one skull, and faces drawn on it with curves.

A face is drawn flat, in x and y as seen from the front, and then laid on the skull; a blend shape is
the same drawing with other numbers.
"""
from dataclasses import dataclass, replace

import numpy as np

import figure as f
import shape as s
from mesh import Material, Patch, finish, join, pair, tube
from shape import ball, both, union, v

CHILD = "HEAD"
CENTRE = v(0, 0.712, 0)

SKIN = Material("Skin", "#F2C6A4")
LIPS = Material("Lips", "#D9766E")
EYES = Material("Eyes", "#5B8FC9")
WHITE = Material("White", "#FFFDFB")
INK = Material("Ink", "#3E2B35")
MOUTH = Material("Mouth", "#8A3848")
BLUSH = Material("Blush", "#F0605A", cover=0.08)


@dataclass(frozen=True)
class Face:
    # the skull
    cheeks: float = 0.0  # rounder or slimmer
    chin: float = 0.0    # longer or shorter
    nose: tuple = (0.0155, 0.013)  # half width, height above the face
    ears: float = 1.0
    # eyes
    eye: tuple = (0.069, 0.686)
    size: tuple = (0.0345, 0.043)
    tilt: float = 0.0   # the outer corners rise
    iris: float = 0.86  # share of the eye
    upper: float = 0.78  # where the upper lid rests: 1 is wide open, -1 closed
    lower: float = -1.0
    droop: float = 0.0  # how far the lids sink at the outer corner
    lash: float = 0.0075
    flick: float = 0.0  # how far the lashes sweep outwards
    # brows
    brow: tuple = (0.070, 0.759, 0.031, 0.0062)  # x, y, half width, half thickness
    arch: float = 0.007
    brow_tilt: float = -0.008  # seen from above, brows seem to lean the other way
    # mouth
    mouth: tuple = (0.622, 0.030)  # y, half width
    smile: float = 0.011
    lips: tuple = (0.0030, 0.0048)  # thickness of the upper and the lower lip
    bow: float = 0.0
    open: float = 0.0
    # cheeks
    blush: tuple = (0.104, 0.636, 0.027, 0.017)  # x, y, half width, half height
    freckles: bool = False


SHAPES = ("eyelids", "smile", "mouth_open", "brows_up", "happy_eyes")


def moved(face):
    """The face with each blend shape fully on."""
    def shut(height):
        # Heads are seen from above: eyes that closed in a level line would seem to frown.
        return replace(face, upper=height, lower=height, droop=0.62, tilt=-face.tilt, flick=0)

    return {
        "eyelids": shut(-0.45),
        "smile": replace(face, smile=face.smile + 0.007, mouth=(face.mouth[0] - 0.001, face.mouth[1] * 1.2),
                         lower=face.lower + 0.22),
        "mouth_open": replace(face, open=max(face.open, 0) + 0.030),
        "brows_up": replace(face, brow=(face.brow[0], face.brow[1] + 0.016, *face.brow[2:]), arch=face.arch + 0.004),
        "happy_eyes": shut(0.55),
    }


# ---- the skull -----------------------------------------------------------------------------------------
def skull(face=Face()):
    return union(
        ball(CENTRE + v(0, 0.016, -0.004), (0.167, 0.153, 0.158)),
        both(ball((0.066, 0.650, 0.036), 0.079 + face.cheeks)),
        ball((0, 0.629 - face.chin, 0.030), (0.096, 0.076, 0.094)),
        blend=0.075)


def _features(face):
    wide, high = face.nose
    nose = ball((0, 0.658, _depth(skull(face), 0, 0.658) - wide * 0.75 + high), (wide, wide * 0.86, wide))
    ears = both(ball((0.168, 0.680, -0.008), (0.019 * face.ears, 0.034 * face.ears, 0.026 * face.ears)))
    return union(union(skull(face), nose, blend=0.014), ears, blend=0.012)


def _depth(shape, x, y):
    return s.lay(shape, np.array([[x, y]], float))[0, 2]


def skin(face):
    whole = _features(face)
    bare = skull(face)
    # Rings from the chin to the crown, closer together along the jaw. Most of their points are at the sides, which make the outline, and fewest below the hair.
    turns = np.linspace(0, 2 * np.pi, 28, endpoint=False)
    turns += 0.10 * np.sin(2 * turns) - 0.12 * np.sin(turns)
    heights = np.radians([-77, -65, -54, -44, -34, -24, -13, 0, 16, 35, 62])
    ray = np.array([[np.cos(h) * np.sin(t), np.sin(h), np.cos(h) * np.cos(t)] for h in heights for t in turns]
                   + [[0, -1, 0], [0, 1, 0]])
    t = np.full(len(ray), 0.05)
    for _ in range(40):
        t -= 0.8 * bare(CENTRE + ray * t[:, None])
    at = CENTRE + ray * t[:, None]
    n, faces = len(turns), []
    for r in range(len(heights) - 1):
        for i in range(n):
            a, b = r * n + i, r * n + (i + 1) % n
            faces += [(a, b, b + n), (a, b + n, a + n)]
    last = (len(heights) - 1) * n
    faces += [((i + 1) % n, i, len(at) - 2) for i in range(n)]
    faces += [(last + i, last + (i + 1) % n, len(at) - 1) for i in range(n)]
    wide = face.nose[0]
    flat, discs = _disc(9, [0.0, 0.55, 1.05, 1.8])
    nose = s.lay(whole, flat * [wide, wide * 0.9] + [0, 0.658])
    nose[-9:] -= s.slope(whole, nose[-9:]) * 0.002
    ear = tube(whole, [(0.160, 0.680, -0.010), (0.176, 0.681, -0.009)], 9, [0.045 * face.ears] * 2, end="cap",
               face=(0, 1, 0), aims={0: (1, 0, 0.12), 1: (1, 0, 0.12)})
    return finish(*join((at, np.array(faces)), (nose, discs), pair(ear)), whole, SKIN, crease=80, bones=("Head",))


def _disc(sides, radii):
    """A flat disc of rings; radii[0] is 0, its centre."""
    turns = np.arange(sides) * 2 * np.pi / sides
    flat = np.vstack([[[0, 0]]] + [np.column_stack([np.cos(turns), np.sin(turns)]) * r for r in radii[1:]])
    faces = [(0, 1 + i, 1 + (i + 1) % sides) for i in range(sides)]
    for r in range(len(radii) - 2):
        for i in range(sides):
            a, b = 1 + r * sides + i, 1 + r * sides + (i + 1) % sides
            faces += [(a, a + sides, b + sides), (a, b + sides, b)]
    return flat, np.array(faces)


# ---- what is drawn on it ---------------------------------------------------------------------------------
class Drawing:
    """Collects flat pieces by material; two drawings of the same face have the same triangles."""

    def __init__(self, face):
        self.face, self.skull, self.parts = face, skull(face), {}

    def add(self, material, flat, faces, lift):
        at = s.lay(self.skull, np.asarray(flat, float), lift)
        faces = np.asarray(faces)
        a, b, c = (at[faces[:, i]] for i in range(3))
        self.parts.setdefault(material.name, (material, []))[1].append((at, faces))

    def both(self, material, flat, faces, lift):
        """The left piece and its mirror image."""
        flat = np.asarray(flat, float)
        self.add(material, flat, faces, lift)
        self.add(material, flat * [-1, 1], np.asarray(faces)[:, ::-1], lift)

    def band(self, material, low, high, lift, mirrored=True, rows=1):
        """Fills the space between two curves that run from left to right as seen from the front."""
        low, high = np.asarray(low, float), np.asarray(high, float)
        n = len(low)
        flat = np.vstack([low + (high - low) * r / rows for r in range(rows + 1)])
        faces = [t for r in range(rows) for i in range(n - 1)
                 for t in ((r * n + i, r * n + i + 1, r * n + n + i + 1), (r * n + i, r * n + n + i + 1, r * n + n + i))]
        (self.both if mirrored else self.add)(material, flat, faces, lift)


def _draw(face):
    d = Drawing(face)
    _eyes(d, face)
    _brows(d, face)
    _mouth(d, face)
    _cheeks(d, face)
    return d


def _eyes(d, face):
    (x, y), (w, h) = face.eye, face.size
    lean = np.array([[np.cos(face.tilt), np.sin(face.tilt)], [-np.sin(face.tilt), np.cos(face.tilt)]])

    def place(flat):
        return np.asarray(flat, float) @ lean + [x, y]

    # White, iris and pupil are rings of one disc, so that nothing lies on top of anything else.
    sides = 22
    turns = np.arange(sides) * 2 * np.pi / sides
    way = np.column_stack([np.cos(turns), np.sin(turns)])
    outline = way * [w, h]
    look = np.array([-0.003, -0.002])
    iris = look + way * [w * face.iris * 0.93, h * face.iris]
    over = np.linalg.norm(iris / [w, h], axis=1, keepdims=True)
    iris = np.where(over > 0.97, iris / over * 0.97, iris)
    pupil = look + way * [w * 0.40, h * 0.42]
    ring = [(a, a + sides, (a + 1) % sides + sides) for a in range(sides)] + \
           [(a, (a + 1) % sides + sides, (a + 1) % sides) for a in range(sides)]
    d.both(WHITE, place(np.vstack([iris, outline])), ring, 0.0030)
    d.both(EYES, place(np.vstack([pupil, iris])), ring, 0.0030)
    d.both(INK, place(np.vstack([[look], pupil])), [(0, 1 + i, 1 + (i + 1) % sides) for i in range(sides)], 0.0030)
    for at, size in (((0.30, 0.36), 0.27), ((-0.34, -0.42), 0.13)):
        # The light falls from one side: the same spot in both eyes, not mirrored.
        disc, fan = _disc(12, [0, 1])
        spot = disc * size * w + look + np.array(at) * [w * 0.8, h * 0.8]
        if face.upper <= face.lower:  # closed: shrunk away, as the lid would not quite cover it
            spot = spot * 0 + [0, -0.7 * h]
        d.add(WHITE, place(spot * [1, 1]), fan, 0.0042)
        d.add(WHITE, (spot - look * [2, 0]) @ lean.T + [-x, y], fan, 0.0042)

    across = np.sin(np.linspace(-1, 1, 11) * np.pi / 2)
    arc = np.sqrt(np.maximum(1 - across**2, 0))

    def curve(level, grow=1.0, droop=0.0):
        sunk = droop * ((across + 1) / 2)**2
        return place(np.column_stack([across * w * grow, (arc * level * grow - sunk) * h]))

    d.band(SKIN, curve(face.upper, 1.0, face.droop), curve(1.0, 1.06), 0.0050, rows=2)
    d.band(SKIN, curve(-1.0, 1.06), curve(face.lower, 1.0, face.droop), 0.0050, rows=2)
    # The upper lashes ride on the edge of the lid, thicker towards the outside.
    weight = face.lash * np.clip(0.45 + 0.75 * (across + 1) / 2, 0, 1.1)
    edge = curve(face.upper, 1.03, face.droop)
    top = edge + np.column_stack([0 * weight, weight])
    sweep = np.clip(across - 0.55, 0, 1)[:, None] * face.flick * v(2.0, 1.1)
    d.band(INK, edge + sweep * 0.9 - [[0, 0.001]], top + sweep, 0.0076)


def _brows(d, face):
    x, y, w, thick = face.brow
    t = np.linspace(-1, 1, 6)
    middle = np.column_stack([x + t * w, y + face.arch * (1 - t**2) - face.arch * 0.5 + t * face.brow_tilt])
    body = np.column_stack([np.zeros(6), thick * np.array([0.62, 0.95, 1.0, 0.9, 0.66, 0.25])])
    d.band(INK, middle - body, middle + body, 0.0030)


def _mouth(d, face):
    y, w = face.mouth
    t = np.sin(np.linspace(-1, 1, 11) * np.pi / 2)
    corner = t**2
    upper_lip, lower_lip = face.lips
    swell = 1 - np.abs(t)**3
    inner_top = y + face.smile * corner - face.smile * 0.5 + face.open * 0.12 * (1 - corner)
    # Closed lips keep a dark line between them, which carries the smile in any colour.
    inner_low = inner_top - np.maximum(face.open * np.sqrt(np.maximum(1 - t**2, 0)) * 1.05, 0.0054 * (1 - 0.5 * corner))
    bow = face.bow * (np.exp(-((np.abs(t) - 0.28) / 0.16)**2) - 0.6 * np.exp(-(t / 0.13)**2))
    outer_top = inner_top + 0.0010 + upper_lip * swell + bow
    outer_low = inner_low - 0.0010 - lower_lip * swell
    x = t * w * (1 - face.open * 3.0)

    def line(height):
        return np.column_stack([x, height])

    teeth = np.maximum(inner_top - np.maximum(face.open - 0.004, 0) * 0.34 * swell, inner_low)
    d.band(MOUTH, line(inner_low), line(teeth), 0.0032, mirrored=False)
    d.band(WHITE, line(teeth), line(inner_top), 0.0032, mirrored=False)
    d.band(LIPS, line(inner_top), line(outer_top), 0.0032, mirrored=False)
    d.band(LIPS, line(outer_low), line(inner_low), 0.0032, mirrored=False)


def _cheeks(d, face):
    x, y, w, h = face.blush
    disc, fan = _disc(14, [0, 1])
    for size, lift in ((1.08, 0.0022), (0.86, 0.0026), (0.62, 0.0030)):
        d.both(BLUSH, disc * [w, h] * size + [x, y], fan, lift)
    if face.freckles:
        dot, fan = _disc(5, [0, 1])
        for dx, dy in ((-0.024, 0.006), (-0.013, -0.003), (-0.004, 0.007), (0.008, -0.001)):
            for lift in (0.0034, 0.0038, 0.0042, 0.0046):
                d.both(BLUSH, dot * 0.0026 + [x + dx, y + dy], fan, lift)


def bright(normals):
    """Tilts the normals of a face up a little, so that the light from above leaves no shade around the mouth."""
    lit = normals * [1, 0.5, 1] + [0, 0.35, 0]
    return lit / np.linalg.norm(lit, axis=1, keepdims=True)


def head(face):
    rest = _draw(face)
    shapes = {name: _draw(other).parts for name, other in moved(face).items()}
    base = skin(face)
    patches = []
    for material in (SKIN, LIPS, EYES, WHITE, INK, MOUTH, BLUSH):
        _, pieces = rest.parts[material.name]
        at, faces = join(*pieces)
        normals = s.slope(rest.skull, at)
        if material is SKIN:
            at, faces = join((base.points, base.triangles), (at, faces))
            normals = np.vstack([base.normals, normals])
        patch = Patch(material, at, bright(normals), faces)
        for name, parts in shapes.items():
            other = join(*parts[material.name][1])[0]
            patch.morphs[name] = np.vstack([base.points, other]) if material is SKIN else other
        patch.joints = np.tile([f.HEAD_BONE, 0, 0, 0], (len(at), 1))
        patch.pull = np.tile([1.0, 0, 0, 0], (len(at), 1))
        patches.append(patch)
    return patches


FACES = {
    "Male_Head_A": Face(),
    "Male_Head_B": Face(
        cheeks=0.004, nose=(0.0175, 0.0135), size=(0.0325, 0.039), eye=(0.069, 0.688), upper=0.74,
        brow=(0.071, 0.756, 0.033, 0.0080), arch=0.005, brow_tilt=-0.006,
        mouth=(0.626, 0.038), smile=0.012, open=0.013, lips=(0.0030, 0.0045)),
    "Male_Head_C": Face(
        cheeks=-0.006, chin=0.005, nose=(0.0145, 0.014), size=(0.0330, 0.0385), upper=0.60, tilt=0.06,
        brow=(0.071, 0.752, 0.030, 0.0056), arch=0.004, brow_tilt=-0.005,
        mouth=(0.622, 0.026), smile=0.008, freckles=True),
    "Female_Head_A": Face(
        cheeks=-0.002, nose=(0.0130, 0.0115), size=(0.0360, 0.0455), flick=0.011, lash=0.0095, tilt=0.05,
        brow=(0.071, 0.762, 0.029, 0.0042), arch=0.009, mouth=(0.621, 0.024), smile=0.009,
        lips=(0.0040, 0.0062), bow=0.0016),
    "Female_Head_B": Face(
        cheeks=-0.003, nose=(0.0145, 0.0115), size=(0.0365, 0.0420), flick=0.014, lash=0.0100, tilt=0.11, upper=0.72,
        brow=(0.072, 0.757, 0.031, 0.0050), arch=0.010, brow_tilt=-0.006, mouth=(0.622, 0.034), smile=0.011, open=0.011,
        lips=(0.0048, 0.0072), bow=0.0018),
    "Female_Head_C": Face(
        cheeks=0.003, nose=(0.0125, 0.0120), eye=(0.071, 0.684), size=(0.0370, 0.0460), iris=0.92, flick=0.007, lash=0.0080,
        brow=(0.070, 0.761, 0.025, 0.0046), arch=0.006, brow_tilt=-0.010, mouth=(0.624, 0.020), smile=0.010,
        lips=(0.0032, 0.0050), freckles=True),
}

PARTS = {key: (lambda face=face: head(face)) for key, face in FACES.items()}
