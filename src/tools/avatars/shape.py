"""Rounded solids as distance functions, and how to turn them into meshes.

A shape is a function from points (n, 3) to signed distances (n,), negative inside. Axes are those of
the model files: y up, the figure looks along +z and its left hand is at +x.
"""
import numpy as np


def v(*xyz):
    return np.array(xyz, dtype=float)


# ---- solids -----------------------------------------------------------------------------------
def ball(centre, radius):
    """A sphere, or an ellipsoid when `radius` has three numbers."""
    centre, radius = np.asarray(centre, float), np.asarray(radius, float)
    if radius.ndim == 0:
        return lambda p: np.linalg.norm(p - centre, axis=1) - radius

    def distance(p):
        q = p - centre
        near = np.linalg.norm(q / radius, axis=1)
        slope = np.linalg.norm(q / radius**2, axis=1)
        return np.where(slope < 1e-6, -radius.min(), near * (near - 1) / np.maximum(slope, 1e-6))

    return distance


def limb(a, b, ra, rb=None, flat=(1, 1, 1)):
    """A round bar from a to b that tapers from radius ra to rb; `flat` squeezes it along an axis."""
    a, b, flat = np.asarray(a, float), np.asarray(b, float), np.asarray(flat, float)
    rb = ra if rb is None else rb
    ab = b - a
    length2 = max(ab @ ab, 1e-12)

    def distance(p):
        t = np.clip((p - a) @ ab / length2, 0, 1)
        q = (p - a - t[:, None] * ab) / flat
        return (np.linalg.norm(q, axis=1) - (ra + (rb - ra) * t)) * flat.min()

    return distance


class strand:
    """A tapering bar along a smooth curve through `points`: locks of hair, cords, frames."""
    around = 0, 30, 62, 100, 150, 210, 260, 298, 330  # where its mesh has points: close together on the outer side, which makes the outline

    def __init__(self, points, radii, flat=(1, 1, 1), blend=0.006, steps=4):
        points, radii = np.asarray(points, float), np.asarray(radii, float)
        radii = np.interp(np.linspace(0, len(radii) - 1, len(points)), np.arange(len(radii)), radii)
        self.line = curve(np.column_stack([points, radii]), 8)  # what its mesh follows
        self.path, self.widths = curve(points, steps), curve(radii[:, None], steps)[:, 0]
        self.distance = union(*[limb(self.path[i], self.path[i + 1], self.widths[i], self.widths[i + 1], flat)
                                for i in range(len(self.path) - 1)], blend=blend)

    def __call__(self, p):
        return self.distance(p)


class knob:
    """A ball with an even mesh of its own: curls."""

    def __init__(self, centre, radius):
        self.centre, self.radius, self.distance = np.asarray(centre, float), radius, ball(centre, radius)

    def __call__(self, p):
        return self.distance(p)


def curve(points, steps):
    """Points on a Catmull-Rom curve through `points`."""
    points = np.asarray(points, float)
    padded = np.vstack([2 * points[0] - points[1], points, 2 * points[-1] - points[-2]])
    out = []
    for i in range(1, len(padded) - 2):
        p0, p1, p2, p3 = padded[i - 1:i + 3]
        for t in np.arange(steps) / steps:
            out.append(0.5 * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * t**2
                              + (3 * p1 - p0 - 3 * p2 + p3) * t**3))
    return np.array(out + [points[-1]])


def box(centre, half, bevel):
    centre, half = np.asarray(centre, float), np.asarray(half, float) - bevel

    def distance(p):
        q = np.abs(p - centre) - half
        return np.linalg.norm(np.maximum(q, 0), axis=1) + np.minimum(q.max(axis=1), 0) - bevel

    return distance


def ring(centre, axis, radius, thick, tall=None):
    """A torus about `axis`; `tall` makes its section an upright oval."""
    centre, axis = np.asarray(centre, float), np.asarray(axis, float) / np.linalg.norm(axis)
    tall = thick if tall is None else tall

    def distance(p):
        q = p - centre
        up = q @ axis
        out = np.linalg.norm(q - up[:, None] * axis, axis=1) - radius
        return (np.hypot(out / thick, up / tall) - 1) * min(thick, tall)

    return distance


def side(point, normal):
    """Everything behind the plane through `point`."""
    normal = np.asarray(normal, float) / np.linalg.norm(normal)
    return lambda p: (p - np.asarray(point, float)) @ normal


# ---- ways to combine them ------------------------------------------------------------------------
def union(*shapes, blend=0.0):
    def distance(p):
        d = shapes[0](p)
        for shape in shapes[1:]:
            d = _soft_min(d, shape(p), blend)
        return d

    return distance


def common(*shapes, blend=0.0):
    inverse = union(*[(lambda p, s=s: -s(p)) for s in shapes], blend=blend)
    return lambda p: -inverse(p)


def cut(shape, *tools, blend=0.0):
    return common(shape, *[(lambda p, t=t: -t(p)) for t in tools], blend=blend)


def grow(shape, by):
    """`by` is a number, or a function of the points."""
    return lambda p: shape(p) - (by(p) if callable(by) else by)


def both(shape):
    """The shape on the figure's left side (+x), and its mirror image."""
    return lambda p: shape(np.column_stack([np.abs(p[:, 0]), p[:, 1:]]))


def mirrored(shape):
    return lambda p: shape(p * v(-1, 1, 1))


def moved(shape, offset=(0, 0, 0), turn=None):
    """`turn` is a 3x3 rotation about the origin, applied before the offset."""
    turn = np.eye(3) if turn is None else turn
    return lambda p: shape((p - np.asarray(offset, float)) @ turn)


def turn(axis, degrees):
    axis = np.asarray(axis, float) / np.linalg.norm(axis)
    a, c = np.radians(degrees), np.array([[0, -axis[2], axis[1]], [axis[2], 0, -axis[0]], [-axis[1], axis[0], 0]])
    return np.eye(3) + np.sin(a) * c + (1 - np.cos(a)) * c @ c


def _soft_min(a, b, k):
    if k <= 0:
        return np.minimum(a, b)
    h = np.maximum(k - np.abs(a - b), 0) / k
    return np.minimum(a, b) - h * h * k * 0.25


# ---- from distances to a surface -------------------------------------------------------------------
def slope(shape, p, eps=1.5e-3):
    g = np.stack([shape(p + eps * e) - shape(p - eps * e) for e in np.eye(3)], axis=1)
    return g / np.maximum(np.linalg.norm(g, axis=1, keepdims=True), 1e-9)


def settle(shape, p, steps=3, most=0.01):
    """Moves points onto the surface, at most `most` away from where they were."""
    start = p
    for _ in range(steps):
        p = p - shape(p)[:, None] * slope(shape, p)
    step = p - start
    size = np.linalg.norm(step, axis=1, keepdims=True)
    return start + step * np.minimum(1, most / np.maximum(size, 1e-9))


def lay(shape, flat, lift=0.0, start=0.26):
    """Points of a flat drawing (x, y as seen from the front) on the surface of the shape, `lift` above it."""
    at = np.column_stack([flat, np.full(len(flat), start)])
    for _ in range(40):
        at[:, 2] -= 0.8 * shape(at)
    return at + slope(shape, at) * np.broadcast_to(lift, len(at))[:, None]


def skin(shape, low, high, cell):
    """The surface inside the given bounds as points and quads (one point per cell that it crosses)."""
    low, high = np.asarray(low, float) - 2 * cell, np.asarray(high, float) + 2 * cell
    n = np.ceil((high - low) / cell).astype(int) + 1
    axes = [low[i] + cell * np.arange(n[i]) for i in range(3)]
    grid = np.stack(np.meshgrid(*axes, indexing="ij"), axis=-1).reshape(-1, 3)
    d = np.concatenate([shape(part) for part in np.array_split(grid, max(1, len(grid) // 60000))]).reshape(n)
    for axis in range(3):  # whatever reaches the bounds is closed there
        for end in (0, -1):
            border = np.moveaxis(d, axis, 0)[end]
            np.maximum(border, cell * 0.1, out=border)
    total, count = np.zeros((*(n - 1), 3)), np.zeros(n - 1)
    quads, crossings = [], []
    for axis in range(3):
        a = [slice(None)] * 3
        b = [slice(None)] * 3
        a[axis], b[axis] = slice(0, -1), slice(1, None)
        da, db = d[tuple(a)], d[tuple(b)]
        edge = np.argwhere((da < 0) != (db < 0))
        ea, eb = da[tuple(edge.T)], db[tuple(edge.T)]
        at = edge.astype(float)
        at[:, axis] += ea / (ea - eb)
        u, w = (axis + 1) % 3, (axis + 2) % 3
        corners = []
        for du, dw in ((0, 0), (-1, 0), (-1, -1), (0, -1)):
            cell_index = edge.copy()
            cell_index[:, u] += du
            cell_index[:, w] += dw
            np.add.at(total, tuple(cell_index.T), at)
            np.add.at(count, tuple(cell_index.T), 1)
            corners.append(cell_index)
        flip = ea > 0
        corners = np.stack(corners, axis=1)
        corners[flip] = corners[flip][:, ::-1]
        crossings.append(corners)
    used = count > 0
    number = np.full(n - 1, -1)
    number[used] = np.arange(used.sum())
    points = low + cell * total[used] / count[used][:, None]
    corners = np.concatenate(crossings)
    quads = number[corners[..., 0], corners[..., 1], corners[..., 2]]
    return points, quads
