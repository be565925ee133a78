"""Shapes that furniture is made of: rounded boxes, turned pieces, bars, cut-out boards, leaves.

A piece is described as one looks at its front: x to the right, y up, z towards the viewer. Sizes are
in world units (a cell is 0.5 wide, a layer 0.3 high). A shape's bottom stands on y = 0 unless said
otherwise.

Edges are bevelled, and the bevels carry the normals of the flat sides beside them: with one strip of
triangles an edge already looks round and catches the light.
"""

import math
from contextlib import contextmanager

import numpy as np

ROUND = 0.02  # the usual bevel
HIDDEN = 0.7  # how high lower bevels are for their width: at 1 the camera, which looks down, would see dotted lines
OFF = 0.005   # how far a side may cut into the circle that it stands for before one sees corners


class Shape:
    """Points with normals and texture coordinates, and triangles between them."""

    def __init__(self, points, normals, triangles, uvs=None):
        self.points = np.asarray(points, float).reshape(-1, 3)
        normals = np.asarray(normals, float).reshape(-1, 3)
        length = np.linalg.norm(normals, axis=1, keepdims=True)
        self.normals = normals / np.where(length > 1e-9, length, 1)
        self.triangles = np.array(triangles, int).reshape(-1, 3)  # a copy: some are turned over
        self.uvs = np.zeros((len(self.points), 2)) if uvs is None else np.asarray(uvs, float)
        self._face_outwards()

    def _face_outwards(self):
        """Turns triangles to the side that their normals point to; drops those without area."""
        if not len(self.triangles):
            return
        a, b, c = (self.points[self.triangles[:, i]] for i in range(3))
        facing = np.cross(b - a, c - a)
        flat = np.linalg.norm(facing, axis=1) < 1e-9
        wanted = self.normals[self.triangles].sum(axis=1)
        wrong = (facing * wanted).sum(axis=1) < 0
        self.triangles[wrong] = self.triangles[wrong][:, ::-1]
        self.triangles = self.triangles[~flat]

    def _apply(self, matrix):
        matrix = np.asarray(matrix, float)
        turned = np.linalg.inv(matrix).T
        return Shape(self.points @ matrix.T, self.normals @ turned.T, self.triangles, self.uvs)

    def at(self, x=0, y=0, z=0):
        return Shape(self.points + (x, y, z), self.normals, self.triangles, self.uvs)

    def size(self, x=1, y=None, z=None):
        return self._apply(np.diag((x, x if y is None else y, x if z is None else z)))

    def turn(self, x=0, y=0, z=0):
        """Turns by degrees about the origin: first about z, then x, then y."""
        return self._apply(turning(x, y, z))

    def copies(self, *places):
        return join(*(self.at(*place) for place in places))

    def mirrored(self):
        """This shape and its mirror image on the other side of x = 0."""
        return join(self, self.size(-1, 1, 1))

    def around(self, count, start=0):
        """Copies in a circle around the y axis."""
        return join(*(self.turn(y=start + 360 * i / count) for i in range(count)))

    def only(self, which):
        """Only these of its triangles, with the points that they use."""
        used, triangles = np.unique(self.triangles[which], return_inverse=True)
        return Shape(self.points[used], self.normals[used], triangles, self.uvs[used])

    def bounds(self):
        return self.points.min(axis=0), self.points.max(axis=0)


def turning(x=0, y=0, z=0):
    x, y, z = (math.radians(angle) for angle in (x, y, z))
    about_x = np.array([[1, 0, 0], [0, math.cos(x), -math.sin(x)], [0, math.sin(x), math.cos(x)]])
    about_y = np.array([[math.cos(y), 0, math.sin(y)], [0, 1, 0], [-math.sin(y), 0, math.cos(y)]])
    about_z = np.array([[math.cos(z), -math.sin(z), 0], [math.sin(z), math.cos(z), 0], [0, 0, 1]])
    return about_y @ about_x @ about_z


def join(*shapes):
    shapes = [shape for shape in shapes if shape is not None]
    offset, triangles = 0, []
    for shape in shapes:
        triangles.append(shape.triangles + offset)
        offset += len(shape.points)
    joined = Shape.__new__(Shape)
    joined.points = np.vstack([shape.points for shape in shapes])
    joined.normals = np.vstack([shape.normals for shape in shapes])
    joined.uvs = np.vstack([shape.uvs for shape in shapes])
    joined.triangles = np.vstack(triangles)
    return joined


def outside(shape, middle, radii):
    """What one sees of a shape that is sunk into something round: without the triangles inside it."""
    within = np.linalg.norm((shape.points - middle) / radii, axis=1) < 1
    return shape.only(~within[shape.triangles].all(axis=1))


# --- Boxes ---


def box(width, height, depth, round=ROUND, soft=False, puff=0.0, skip=""):
    """A box that stands on the origin. `soft` rounds the edges further, `puff` lets flat sides look
    filled like a cushion, `skip` names sides that nobody sees ("-y" lies on something)."""
    half = np.array([width, height, depth]) / 2
    radius = min(round, *(half * 0.98))
    inner = half - radius
    middle = np.array([0, half[1], 0])
    points, normals, uvs, triangles = [], [], [], []
    index = {}
    hidden = {"xyz".index(side[1]) * 2 + (side[0] == "+") for side in skip.split()}

    def vertex(signs, axes):
        key = (signs, tuple(sorted(axes)))
        if key not in index:
            direction = np.zeros(3)
            for axis in axes:
                direction[axis] = signs[axis]
            direction /= np.linalg.norm(direction)
            normal = direction.copy()
            for axis in range(3):
                if axis not in axes:
                    normal[axis] += puff * signs[axis]
            index[key] = len(points)
            # Where a side is left out, the ones beside it have no bevel: no gap shows there.
            open_ends = [axis * 2 + (signs[axis] > 0) in hidden for axis in range(3)]
            points.append(np.where(open_ends, half, inner) * signs + radius * direction + middle)
            normals.append(normal)
            axis = axes[0]
            across, up = ((2, 1), (0, 2), (0, 1))[axis]
            uvs.append((0.5 + signs[across] / 2, 0.5 - signs[up] / 2))
        return index[key]

    corner = lambda axis, sign, b, sb, c, sc: tuple(
        sign if i == axis else sb if i == b else sc for i in range(3))
    for axis in range(3):
        b, c = [i for i in range(3) if i != axis]
        for sign in (-1, 1):
            if axis * 2 + (sign > 0) in hidden:
                continue
            ring = [vertex(corner(axis, sign, b, sb, c, sc), (axis,))
                    for sb, sc in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
            triangles += [(ring[0], ring[1], ring[2]), (ring[0], ring[2], ring[3])]
    for along in range(3):
        b, c = [i for i in range(3) if i != along]
        for sb in (-1, 1):
            for sc in (-1, 1):
                if {b * 2 + (sb > 0), c * 2 + (sc > 0)} & hidden:
                    continue
                ends = [corner(along, end, b, sb, c, sc) for end in (-1, 1)]
                steps = ((b,), (b, c), (c,)) if soft else ((b,), (c,))
                for one, two in zip(steps, steps[1:]):
                    q = [vertex(ends[0], one), vertex(ends[1], one),
                         vertex(ends[1], two), vertex(ends[0], two)]
                    triangles += [(q[0], q[1], q[2]), (q[0], q[2], q[3])]
    for signs in ((x, y, z) for x in (-1, 1) for y in (-1, 1) for z in (-1, 1)):
        if {i * 2 + (signs[i] > 0) for i in range(3)} & hidden:
            continue
        x, y, z = (vertex(signs, (i,)) for i in range(3))
        if not soft:
            triangles.append((x, y, z))
            continue
        xy, yz, zx = (vertex(signs, pair) for pair in ((0, 1), (1, 2), (0, 2)))
        triangles += [(x, xy, zx), (y, yz, xy), (z, zx, yz), (xy, yz, zx)]
    points = np.array(points)
    points[:, 1] = np.where(points[:, 1] < radius, points[:, 1] * HIDDEN, points[:, 1])
    return Shape(points, normals, triangles, uvs)


def rod(width, height, depth, skip=""):
    """A thin box: too thin for bevels to be seen."""
    return box(width, height, depth, 0, skip=skip)


def cushion(width, height, depth, round=None, puff=0.35, skip="-y"):
    """A soft, filled box that lies on something."""
    return box(width, height, depth, round or min(width, height, depth) * 0.42, soft=True, puff=puff, skip=skip)


# --- Turned pieces ---


def smooth(radius, sides, loss=0.01):
    """As many sides as a circle of this radius needs to look round, `sides` at least. Fewer than eight are meant to be
    seen. `loss`: which part of the radius a side of something large may cut off."""
    if sides < 8 or radius <= OFF or _far_away:
        return sides
    return max(sides, 2 * math.ceil(math.pi / math.acos(1 - max(OFF / radius, loss)) / 2))


_far_away = False


@contextmanager
def seen_from_afar():
    """Round shapes that are made within it have just the sides that they are given."""
    global _far_away
    _far_away = True
    try:
        yield
    finally:
        _far_away = False


def _rounded_line(line, bevel, closed=False):
    """Cuts the corners of a line of (x, y). Gives (point, normal) pairs; the normals point to
    the right, seen along the line. Two equal points with two normals make a sharp edge."""
    line = [np.array(point, float) for point in line]
    count = len(line)
    result = []
    segments = count if closed else count - 1
    normal = []
    for i in range(segments):
        way = line[(i + 1) % count] - line[i]
        length = np.linalg.norm(way)
        normal.append((np.array([way[1], -way[0]]) / length, way / length, length))
    for i in range(count):
        before = normal[i - 1] if i > 0 or closed else None
        after = normal[i] if i < segments else None
        if before is None or after is None:
            result.append((line[i], (after or before)[0]))
            continue
        if np.dot(before[0], after[0]) > 0.8:  # a bend of less than 37 degrees is a curve
            result.append((line[i], before[0] + after[0]))
            continue
        cut = min(bevel, before[2] * 0.45, after[2] * 0.45)
        result.append((line[i] - before[1] * cut, before[0]))
        result.append((line[i] + after[1] * cut, after[0]))
    return result


def turned(profile, sides=12, bevel=0.014):
    """A profile of (radius, height), from the bottom up, turned about the y axis."""
    sides = smooth(max(radius for radius, _ in profile), sides)
    line = _rounded_line(profile, bevel)
    points, normals, triangles, uvs = [], [], [], []
    starts = []
    for (radius, height), normal in line:
        starts.append(len(points))
        for i in range(1 if radius < 1e-6 else sides):
            angle = 2 * math.pi * (i + 0.5) / sides
            x, z = math.sin(angle), math.cos(angle)
            points.append((radius * x, height, radius * z))
            if radius < 1e-6:
                normals.append((0, normal[1], 0))
            else:
                normals.append((normal[0] * x, normal[1], normal[0] * z))
            uvs.append((0.5 + x * radius, 0.5 - z * radius))
    ring = lambda k: sides if line[k][0][0] >= 1e-6 else 1
    for k in range(len(line) - 1):
        a, b = starts[k], starts[k + 1]
        for i in range(sides):
            j = (i + 1) % sides
            if ring(k) > 1 and ring(k + 1) > 1:
                triangles += [(a + i, a + j, b + j), (a + i, b + j, b + i)]
            elif ring(k) > 1:
                triangles.append((a + i, a + j, b))
            elif ring(k + 1) > 1:
                triangles.append((a, b + j, b + i))
    return Shape(points, normals, triangles, uvs)


def cylinder(radius, height, sides=12, bevel=0.014, top=None, bottom=False):
    """A round block; `top` is the radius at its top. Its underside is left open unless `bottom`."""
    top = radius if top is None else top
    profile = [(radius, 0), (top, height), (0, height)]
    return turned(([(0, 0)] if bottom else []) + profile, sides, bevel)


def ball(radius, sides=10, rings=6, height=None, lower=True):
    """A ball that stands on the origin; without `lower` only its upper half, standing on y = 0. Its
    rings have fewer sides towards its poles."""
    height = 2 * radius if height is None else height
    wanted, sides = sides, smooth(radius, sides, 0.02)
    rings += rings * (sides - wanted) // (2 * wanted) * 2

    def faces(one, other, tie):
        """A triangle from each side of one ring to the nearest corner of the other."""
        (first, count, shift), (start, corners, aside) = one, other
        nearest = lambda i: math.floor((i + 0.5 + shift) / count * corners - aside + 0.5 + tie) % corners
        return [(first + i, first + (i + 1) % count, start + nearest(i)) for i in range(count) if count > 1]

    points, triangles, below = [], [], None
    for k in range(0 if lower else rings // 2, rings + 1):
        out, up = math.sin(math.pi * k / rings), -math.cos(math.pi * k / rings)
        level = len(points), max(3 if 0 < k < rings else 1, round(sides * out)), k % 2 / 2
        points += [(out * math.sin(turn), up, out * math.cos(turn)) for turn in 2 * math.pi * (np.arange(level[1]) + level[2]) / level[1]]
        if below:
            triangles += faces(below, level, 1e-6) + faces(level, below, -1e-6)
        below = level
    whole = Shape(points, points, triangles).size(radius, height / 2 if lower else height, radius)
    return whole.at(0, height / 2 if lower else 0, 0)


def ring(radius, thickness, sides=14, across=6, height=None):
    """A ring that lies on the ground."""
    height = thickness if height is None else height
    sides = smooth(radius + thickness / 2, sides)
    points, normals, triangles = [], [], []
    for i in range(sides):
        angle = 2 * math.pi * i / sides
        out = np.array([math.sin(angle), 0, math.cos(angle)])
        for j in range(across):
            turn = 2 * math.pi * (j + 0.5) / across
            points.append(out * (radius + thickness / 2 * math.cos(turn)) +
                          (0, height / 2 * (1 + math.sin(turn)), 0))
            normals.append(out * math.cos(turn) / thickness + np.array([0, math.sin(turn) / height, 0]))
            k, m = (i + 1) % sides * across, (j + 1) % across
            triangles += [(i * across + j, i * across + m, k + m), (i * across + j, k + m, k + j)]
    return Shape(points, normals, triangles)


# --- Bars ---


def curve(points, steps=3):
    """A smooth line through the given points."""
    p = np.array(points, float)
    p = np.vstack([2 * p[0] - p[1], p, 2 * p[-1] - p[-2]])
    way = []
    for i in range(1, len(p) - 2):
        for k in range(steps):
            t = k / steps
            way.append(0.5 * (2 * p[i] + (p[i + 1] - p[i - 1]) * t +
                              (2 * p[i - 1] - 5 * p[i] + 4 * p[i + 1] - p[i + 2]) * t ** 2 +
                              (3 * p[i] - p[i - 1] - 3 * p[i + 1] + p[i + 2]) * t ** 3))
    way.append(p[-2])
    return np.array(way)


def bar(way, radius, sides=6, end=None, flat=1.0):
    """A bar with round ends along a line of points; `end` is its radius at the far end, `flat`
    squeezes it along its second axis."""
    way = np.asarray(way, float)
    count = len(way)
    along = np.gradient(way, axis=0)
    along /= np.linalg.norm(along, axis=1, keepdims=True)
    side = np.cross(along[0], (0, 1, 0) if abs(along[0][1]) < 0.9 else (0, 0, 1))
    points, normals, triangles = [], [], []
    end = radius if end is None else end
    for i in range(count):
        side = side - along[i] * np.dot(side, along[i])
        side /= np.linalg.norm(side)
        up = np.cross(along[i], side)
        size = radius + (end - radius) * i / (count - 1)
        for j in range(sides):
            turn = 2 * math.pi * (j + 0.5) / sides
            points.append(way[i] + size * (side * math.cos(turn) + up * flat * math.sin(turn)))
            normals.append(side * math.cos(turn) + up * math.sin(turn) / flat)
    for i in range(count - 1):
        for j in range(sides):
            a, b = i * sides + j, i * sides + (j + 1) % sides
            triangles += [(a, b, b + sides), (a, b + sides, a + sides)]
    for place, sign, size in ((0, -1, radius), (count - 1, 1, end)):
        points.append(way[place] + along[place] * sign * size * 0.45)
        normals.append(along[place] * sign)
        for j in range(sides):
            triangles.append((place * sides + j, place * sides + (j + 1) % sides, len(points) - 1))
    return Shape(points, normals, triangles)


def grown(way, radius, sides=6, end=None, flat=1.0, tip=True):
    """A bar that grows out of something: nobody sees where it starts, nor where it ends without `tip`."""
    whole = bar(way, radius, sides, end, flat)
    return whole.only(np.delete(np.arange(len(whole.triangles)), slice(-2 * sides, -sides if tip else None)))


def post(x, z, height, radius=0.028, y=0, end=None, sides=6, lean=(0, 0)):
    """A straight upright bar without round ends; `lean` (x, z) moves its foot aside."""
    line = [(radius if end is None else end, 0), (radius, height)]
    shape = turned(line, sides)
    shape.points[:, 0] += lean[0] * (1 - shape.points[:, 1] / height)
    shape.points[:, 2] += lean[1] * (1 - shape.points[:, 1] / height)
    return shape.at(x, y, z)


# --- Boards of any outline ---


def _triangulate(outline):
    """Cuts a simple outline into triangles, ear by ear. The shortest cut comes first: what costs time
    in drawing are the edges that one sees."""
    outline = np.asarray(outline, float)
    cross = lambda o, a, b: (a[0] - o[0]) * (b[1] - o[1]) - (a[1] - o[1]) * (b[0] - o[0])
    left = list(range(len(outline)))
    triangles = []
    while len(left) > 3:
        best, shortest = 0, math.inf
        for i in range(len(left)):
            a, b, c = left[i - 1], left[i], left[(i + 1) % len(left)]
            cut = math.dist(outline[a], outline[c])
            if cut >= shortest:
                continue
            area = cross(outline[a], outline[b], outline[c])
            if area <= 1e-12:
                continue
            if any(cross(outline[a], outline[b], outline[p]) >= -1e-12 and
                   cross(outline[b], outline[c], outline[p]) >= -1e-12 and
                   cross(outline[c], outline[a], outline[p]) >= -1e-12
                   for p in left if p not in (a, b, c)):
                continue
            best, shortest = i, cut
        triangles.append((left[best - 1], left[best], left[(best + 1) % len(left)]))
        del left[best]
    return triangles + [tuple(left)]


def board(outline, thickness, round=0.012, back=True):
    """A board of any outline (x, y), counter-clockwise, standing upright with its middle at z = 0.
    Without `back` its rear stays open, for what hangs on a wall."""
    outline = [np.array(point, float) for point in outline]
    outline = [point for i, point in enumerate(outline) if np.linalg.norm(point - outline[i - 1]) > 1e-6]
    area = sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(outline, outline[1:] + outline[:1]))
    if area < 0:
        outline.reverse()
    count = len(outline)
    ways = [outline[(i + 1) % count] - outline[i] for i in range(count)]
    sides = [np.array([way[1], -way[0]]) / np.linalg.norm(way) for way in ways]
    inset, depths = [], []
    for i in range(count):
        middle = sides[i - 1] + sides[i]
        middle /= max(np.dot(middle, middle) / 2, 0.35)
        inset.append(outline[i] - middle * round)
        steep = HIDDEN if middle[1] < -0.5 else 1
        depths.append(max(thickness / 2 - round / steep, 0))
    low, high = np.min(outline, axis=0), np.max(outline, axis=0)
    points, normals, triangles, uvs = [], [], [], []

    def add(point, z, normal):
        points.append((point[0], point[1], z))
        normals.append(normal)
        uvs.append(((point[0] - low[0]) / (high[0] - low[0]),
                    1 - (point[1] - low[1]) / (high[1] - low[1])))
        return len(points) - 1

    faces = _triangulate(inset)
    front = [add(point, thickness / 2, (0, 0, 1)) for point in inset]
    triangles += [tuple(front[i] for i in face) for face in faces]
    rear = None
    if back:
        rear = [add(point, -thickness / 2, (0, 0, -1)) for point in inset]
        triangles += [tuple(rear[i] for i in face) for face in faces]
    for i in range(count):
        j = (i + 1) % count
        normal = [sides[i], sides[i]]
        if np.dot(sides[i - 1], sides[i]) > 0.7:
            normal[0] = sides[i - 1] + sides[i]
        if np.dot(sides[i], sides[j]) > 0.7:
            normal[1] = sides[i] + sides[j]
        a = add(outline[i], depths[i], (*normal[0], 0))
        b = add(outline[j], depths[j], (*normal[1], 0))
        c = add(outline[j], -depths[j] if back else -thickness / 2, (*normal[1], 0))
        d = add(outline[i], -depths[i] if back else -thickness / 2, (*normal[0], 0))
        triangles += [(a, b, c), (a, c, d), (front[i], front[j], b), (front[i], b, a)]
        if back:
            triangles += [(rear[i], rear[j], c), (rear[i], c, d)]
    return Shape(points, normals, triangles, uvs)


def flat(outline, z=0.0, up=0.0):
    """A face of any outline without thickness. The more it faces up, the lighter it is."""
    face = board(outline, 0, 0, back=False)
    return Shape(face.points + (0, 0, z), face.normals + (0, up, 0), face.triangles).only(slice(None))


def gem(outline, high):
    """A relief with facets: it rises from its outline to its middle at (0, 0)."""
    facets = [((*a, 0), (*b, 0), (0, 0, high)) for a, b in zip(outline, outline[1:] + outline[:1])]
    facing = [np.cross(np.subtract(b, a), np.subtract(top, a)) for a, b, top in facets]
    return Shape(facets, np.repeat(facing, 3, axis=0), np.arange(3 * len(facets)))


def circle(radius, sides=16, x=0, y=0, start=0, end=360):
    """The outline of a circle around (x, y), or of a part of it: from 0, on the right, over 90, at the top."""
    part = abs(end - start) / 360
    sides = max(sides, math.ceil(smooth(radius, sides / part) * part - 1e-6))
    turns = sides if end - start == 360 else sides + 1
    return [(x + radius * math.cos(math.radians(start + (end - start) * i / sides)),
             y + radius * math.sin(math.radians(start + (end - start) * i / sides)))
            for i in range(turns)]


def rectangle(width, height, corner=0.04, steps=2, x=0, y=0):
    """A rectangle with round corners whose lower edge has its middle at (x, y)."""
    corner = min(corner, width / 2, height / 2)
    outline = []
    for angle, cx, cy in ((0, 1, 1), (90, -1, 1), (180, -1, -1), (270, 1, -1)):
        outline += circle(corner, steps, x + cx * (width / 2 - corner),
                          y + height / 2 + cy * (height / 2 - corner), angle, angle + 90)
    return outline


def arch(width, height, steps=8, x=0, y=0):
    """A gate: straight sides and a round top."""
    return [(x - width / 2, y), (x + width / 2, y)] + circle(width / 2, steps, x,
                                                              y + height - width / 2, 0, 180)


def heart(size, steps=5):
    """A heart as wide as `size` whose tip stands on (0, 0)."""
    r, x, y = 0.27 * size, 0.23 * size, 0.68 * size
    start = math.degrees(math.atan2(y, x) - math.asin(r / math.hypot(x, y))) - 90
    meet = math.degrees(math.acos(-x / r))
    right = circle(r, steps, x, y, start, meet)
    return [(0, 0)] + right + [(-x, y) for x, y in right[-2::-1]]


def blob(circles, steps=36):
    """The outline around overlapping circles (x, y, radius), seen from (0, 0): clouds, blossoms."""
    outline = []
    for i in range(steps):
        angle = 2 * math.pi * i / steps
        dx, dy, far = math.cos(angle), math.sin(angle), 0
        for x, y, radius in circles:
            along = x * dx + y * dy
            beside = radius ** 2 - (x * x + y * y - along ** 2)
            if beside > 0:
                far = max(far, along + math.sqrt(beside))
        outline.append((far * dx, far * dy))
    return outline


def star(size, points=5, depth=0.5, start=90):
    """A star around (0, 0)."""
    return [(size * (depth if i % 2 else 1) * math.cos(math.radians(start + 180 * i / points)),
             size * (depth if i % 2 else 1) * math.sin(math.radians(start + 180 * i / points)))
            for i in range(points * 2)]


def wrapped(shape, radius, turn=0):
    """Bends a flat shape around the y axis, onto something round. `radius` is a number, or gives the
    radius at a height."""
    points, normals = shape.points.copy(), shape.normals.copy()
    for i, (x, y, z) in enumerate(shape.points):
        r = radius(y) if callable(radius) else radius
        angle = x / max(r, 0.01)
        points[i] = (r + z) * math.sin(angle), y, (r + z) * math.cos(angle)
        nx, ny, nz = shape.normals[i]
        normals[i] = nx * math.cos(angle) + nz * math.sin(angle), ny, nz * math.cos(angle) - nx * math.sin(angle)
    return Shape(points, normals, shape.triangles, shape.uvs).turn(y=turn)


def domed(shape, radius):
    """Bends a flat shape that looks at the viewer onto a ball around the origin."""
    x, y, z = shape.points.T
    far = np.hypot(x, y)
    out = np.stack((x, y, 0 * x), 1) / np.maximum(far, 1e-9)[:, None]
    along, ahead = np.cos(far / radius)[:, None], np.sin(far / radius)[:, None]
    bent = lambda outwards, forwards: out * (outwards * along + forwards * ahead) + (0, 0, 1) * (forwards * along - outwards * ahead)
    outwards = (shape.normals * out).sum(1)[:, None]
    beside = shape.normals * (1, 1, 0) - out * outwards
    return Shape(bent(0, (radius + z)[:, None]), bent(outwards, shape.normals[:, 2:]) + beside, shape.triangles, shape.uvs)


# --- Green ---


def leaf(length, width, rise=50, droop=60, steps=3, fold=0.25):
    """A leaf that grows from the origin towards +z, first upwards by `rise` degrees, then bending down
    by `droop`. Both of its sides can be seen."""
    points, normals, triangles = [], [], []
    place, angle = np.zeros(3), math.radians(rise)
    for i in range(steps + 1):
        t = i / steps
        half = width / 2 * math.sin(math.pi * min(0.12 + t * 0.88, 1)) ** 0.8
        way = np.array([0, math.sin(angle), math.cos(angle)])
        up = np.array([0, math.cos(angle), -math.sin(angle)])
        for x in (-1, 0, 1):
            points.append(place + (x * half, 0, 0) + up * (abs(x) * half * fold))
            normals.append(up + np.array([-x * fold * 1.6, 0, 0]))
        place = place + way * length / steps
        angle -= math.radians(droop) / steps
    for i in range(steps):
        for j in range(2):
            a, b = i * 3 + j, i * 3 + j + 1
            triangles += [(a, b, b + 3), (a, b + 3, a + 3)]
    upper = Shape(points, normals, triangles)
    lower = Shape(points, -np.array(normals), triangles)
    return join(upper, lower)


# --- Flat things ---


def sheet(width, height, x=0, y=0, z=0, uv=(0, 0, 1, 1)):
    """An upright rectangle that faces the viewer, its lower edge's middle at (x, y)."""
    corners = [(x - width / 2, y, z), (x + width / 2, y, z), (x + width / 2, y + height, z),
               (x - width / 2, y + height, z)]
    u0, v0, u1, v1 = uv
    return Shape(corners, [(0, 0, 1)] * 4, [(0, 1, 2), (0, 2, 3)],
                 [(u0, v1), (u1, v1), (u1, v0), (u0, v0)])


def curved_sheet(radius, width, height, y=0, steps=4, top=None):
    """A rectangle bent around the y axis, facing the viewer: a sticker on something round."""
    top = radius if top is None else top
    steps = max(steps, math.ceil(1.5 * smooth(radius, 8, 0) * width / (2 * math.pi * radius)))
    points, normals, triangles, uvs = [], [], [], []
    for i in range(steps + 1):
        angle = (i / steps - 0.5) * width / ((radius + top) / 2)
        for r, h, v in ((radius, y, 1), (top, y + height, 0)):
            points.append((r * math.sin(angle), h, r * math.cos(angle)))
            normals.append((math.sin(angle), (radius - top) / height, math.cos(angle)))
            uvs.append((i / steps, v))
    for i in range(steps):
        triangles += [(2 * i, 2 * i + 2, 2 * i + 3), (2 * i, 2 * i + 3, 2 * i + 1)]
    return Shape(points, normals, triangles, uvs)


def cone_sheet(bottom, top, height, size, steps=4):
    """The place for a square sticker on the middle of a lampshade's front."""
    low, high = (height - size) / 2, (height + size) / 2
    at = lambda y: bottom + (top - bottom) * y / height
    return curved_sheet(at(low), size, size, low, steps, at(high))
