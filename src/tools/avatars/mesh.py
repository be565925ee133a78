"""Turns shapes into small meshes with smooth shading and bone weights."""
from dataclasses import dataclass, field

import bmesh
import bpy
import numpy as np

import shape as s
import skeleton


@dataclass(frozen=True)
class Material:
    name: str
    colour: str  # as the figure shows it until the game paints it
    sticker: bool = False
    cover: float = 1.0  # opacity: below 1, what lies under it shows through


@dataclass
class Patch:
    """The triangles of one material. `morphs` holds a moved copy of the points for every blend shape."""
    material: Material
    points: np.ndarray
    normals: np.ndarray
    triangles: np.ndarray
    uv: np.ndarray = None
    joints: np.ndarray = None
    pull: np.ndarray = None
    morphs: dict = field(default_factory=dict)


def thin_out(points, quads, triangles, keep=None):
    """Collapses edges until about `triangles` are left; `keep` (0..1 per point) protects detail."""
    mesh = bpy.data.meshes.new("work")
    mesh.from_pydata(points.tolist(), [], quads.tolist())
    thing = bpy.data.objects.new("work", mesh)
    bpy.context.collection.objects.link(thing)
    modifier = thing.modifiers.new("thin", "DECIMATE")
    modifier.ratio = min(1.0, triangles / (2 * len(quads)))
    if keep is not None:
        group = thing.vertex_groups.new(name="keep")
        for level in range(11):
            chosen = np.flatnonzero(np.round(keep * 10) == level)
            if len(chosen):
                group.add(chosen.tolist(), level / 10, "REPLACE")
        modifier.vertex_group, modifier.invert_vertex_group, modifier.vertex_group_factor = "keep", True, 1.0
    result = thing.evaluated_get(bpy.context.evaluated_depsgraph_get()).to_mesh()
    result.calc_loop_triangles()
    at = np.empty(len(result.vertices) * 3)
    result.vertices.foreach_get("co", at)
    faces = np.empty(len(result.loop_triangles) * 3, int)
    result.loop_triangles.foreach_get("vertices", faces)
    bpy.data.objects.remove(thing)
    bpy.data.meshes.remove(mesh)
    return at.reshape(-1, 3), faces.reshape(-1, 3)


def solid(shape, material, triangles, low, high, cell=0.008, keep=None, hidden=None, crease=40, bones=None,
          sticker=None, weigh=None):
    """A mesh of about `triangles` for the shape.

    hidden  shape whose inside nobody sees: triangles deep in it are dropped
    keep    function of the points, 1 where detail must survive
    bones   the only bones that may pull at it
    sticker (centre, width): where a sticker sits, seen from the front
    weigh   own weights: function of the points giving (joints, pull)
    """
    points, quads = s.skin(shape, low, high, cell)
    at, faces = thin_out(points, quads, triangles * _visible_share(points, quads, hidden),
                         None if keep is None else np.clip(keep(points), 0, 1))
    at = s.settle(shape, at, most=cell * 1.2)
    if hidden is not None:
        faces = faces[~(hidden(at) < -0.006)[faces].all(axis=1)]
    return finish(at, faces, shape, material, crease, bones, sticker, weigh)


def finish(at, faces, shape, material, crease=40, bones=None, sticker=None, weigh=None):
    at, normals, faces = _shade(at, faces[_area(at, faces) > 1e-9], shape, np.cos(np.radians(crease)))
    patch = Patch(material, at, normals, faces)
    if material.sticker:
        _lay_sticker(patch, *(sticker or ((0, 0.41), 0.1)))
    patch.joints, patch.pull = weigh(patch.points) if weigh else skeleton.weights(patch.points, bones)
    return patch


def _visible_share(points, quads, hidden):
    if hidden is None:
        return 1.0
    seen = ~(hidden(points) < -0.006)[quads].all(axis=1)
    return 1.0 / max(seen.mean(), 0.2)


def _area(at, faces):
    a, b, c = at[faces[:, 0]], at[faces[:, 1]], at[faces[:, 2]]
    return np.linalg.norm(np.cross(b - a, c - a), axis=1)


def _shade(at, faces, shape, crease):
    """Normals from the shape itself, taken a little inside each triangle: bends stay smooth, edges crisp.

    Without a shape the triangles' own normals are blended.
    """
    flat = np.cross(at[faces[:, 1]] - at[faces[:, 0]], at[faces[:, 2]] - at[faces[:, 0]])
    flat /= np.maximum(np.linalg.norm(flat, axis=1, keepdims=True), 1e-12)
    corner = np.repeat(flat[:, None], 3, axis=1)
    if shape is not None:
        middle = at[faces].mean(axis=1, keepdims=True)
        probes = at[faces] * 0.7 + middle * 0.3
        smooth = s.slope(shape, probes.reshape(-1, 3)).reshape(-1, 3, 3)
        sound = (smooth * corner).sum(axis=2) > 0.2
        corner[sound] = smooth[sound]
    groups = [[] for _ in at]  # per point: [sum of normals, corners]
    for f, face in enumerate(faces):
        for c, point in enumerate(face):
            n = corner[f, c]
            for group in groups[point]:
                if group[0] @ n > crease * np.linalg.norm(group[0]):
                    group[0] = group[0] + n
                    group[1].append((f, c))
                    break
            else:
                groups[point].append([n, [(f, c)]])
    out_at, out_normals, out_faces = [], [], np.zeros_like(faces)
    for point, own in enumerate(groups):
        for total, corners in own:
            for f, c in corners:
                out_faces[f, c] = len(out_at)
            out_at.append(at[point])
            out_normals.append(total / np.linalg.norm(total))
    return np.array(out_at), np.array(out_normals), out_faces


def _lay_sticker(patch, centre, width):
    """Projects the sticker's square onto the front; triangles that face away get none of it."""
    facing = patch.normals[patch.triangles].mean(axis=1)[:, 2] > 0.15
    split = np.unique(patch.triangles[~facing])
    copy = {old: len(patch.points) + i for i, old in enumerate(split)}
    uv = np.column_stack([(patch.points[:, 0] - centre[0]) / width + 0.5, 0.5 - (patch.points[:, 1] - centre[1]) / width])
    patch.points = np.vstack([patch.points, patch.points[split]])
    patch.normals = np.vstack([patch.normals, patch.normals[split]])
    patch.uv = np.vstack([uv, np.full((len(split), 2), -1.0)])
    away = patch.triangles[~facing]
    patch.triangles[~facing] = np.vectorize(copy.get, otypes=[int])(away) if len(away) else away
    _drop_unused(patch)


def _drop_unused(patch):
    used = np.unique(patch.triangles)
    number = np.full(len(patch.points), -1)
    number[used] = np.arange(len(used))
    patch.triangles = number[patch.triangles]
    for name in ("points", "normals", "uv", "joints", "pull"):
        if getattr(patch, name) is not None:
            setattr(patch, name, getattr(patch, name)[used])


# ---- hair: shapes that stick in each other ---------------------------------------------------------
def bundle(shapes, material, triangles, low, high, centre, hidden, weigh, cell=0.007):
    """A mesh of about `triangles` in which every shape keeps a smooth surface of its own: clean lines run where they
    meet. Strands become rings of points along their path; the other shapes share the triangles that are left.

    centre  what the strands lie around
    hidden, weigh  as for `solid`
    """
    def seen(shape, at, faces, depth):
        others = s.union(hidden, *[other for other in shapes if other is not shape])
        deep = (others(at) < -depth)[faces].all(axis=1) & (others(at[faces].mean(axis=1)) < -depth)
        return faces[~deep]

    rest, quads, count = [], [], 0
    own_mesh = [i for i, shape in enumerate(shapes) if isinstance(shape, (s.strand, s.knob))]
    for i, shape in enumerate(shapes):
        if i not in own_mesh:
            at, faces = s.skin(shape, low, high, cell)
            rest.append(at + [i, 0, 0])  # far apart, so that each point's owner can be told afterwards
            quads.append(seen(shape, at, faces, 0.006) + count)
            count += len(at)
    rest, quads = np.vstack(rest), np.vstack(quads)
    used, quads = np.unique(quads, return_inverse=True)
    quads = quads.reshape(-1, 4)
    for near in 0.0010 * 1.1 ** np.arange(20):  # as fine as the triangles allow
        pieces = []
        for i in own_mesh:
            at, faces = _globe(shapes[i], near) if isinstance(shapes[i], s.knob) else _rings(shapes[i], centre, near)
            pieces.append((at, seen(shapes[i], at, faces, 0.002 + near)))
        left = triangles - sum(len(faces) for _, faces in pieces)
        if left >= max(len(quads) / 16, 330):
            break
    owner = [np.full(len(at), i) for i, (at, _) in zip(own_mesh, pieces)]
    rest, number = rest[used], np.round(rest[used, :1])
    # The hairline and the crown, which makes the outline, keep their curves, and so do small shapes.
    hairline = 1.5 - hidden(rest - number * [1, 0, 0]) / 0.008
    crown = (rest[:, 1] - 0.80) / 0.04
    curved = np.clip(np.maximum(hairline, crown), 0.4, 1)
    at, faces = thin_out(rest, quads, max(left, 330), np.where(number[:, 0] > 0, 1, curved) * 0.8)
    owner = np.concatenate([*owner, np.round(at[:, 0]).astype(int)])
    at, faces = join(*pieces, (at - np.round(at[:, :1]) * [1, 0, 0], faces))
    normals = np.zeros_like(at)
    for i, shape in enumerate(shapes):
        own = owner == i
        if not isinstance(shape, (s.strand, s.knob)):
            at[own] = s.settle(shape, at[own], most=cell * 1.2)
        normals[own] = s.slope(shape, at[own], 0.005)
    # Half of the shade is that of the whole, seen from afar: the lines between the shapes stay soft.
    normals += s.slope(s.union(*shapes, blend=0.02), at + normals * 0.004, 0.016)
    normals /= np.linalg.norm(normals, axis=1, keepdims=True)
    patch = Patch(material, at, normals, faces)
    _drop_unused(patch)
    patch.joints, patch.pull = weigh(patch.points)
    return patch


def _rings(strand, centre, near):
    """Rings along a strand, closed at both ends. One line of points runs along its outer side."""
    line = _plain(strand.line, near)
    along = np.gradient(line[:, :3], axis=0)
    along /= np.linalg.norm(along, axis=1, keepdims=True)
    root = line[0, :3] - along[0] * line[0, 3]
    tip = line[-1, :3] + along[-1] * line[-1, 3]
    if line[-1, 3] > 0.02:  # a round end
        line = np.vstack([line, *([[*(line[-1, :3] + along[-1] * line[-1, 3] * a), line[-1, 3] * b]] for a, b in ((0.50, 0.87), (0.87, 0.50)))])
        along = np.vstack([along, along[-1], along[-1]])
    out = line[:, :3] - centre + [0, 0.02, 0.005]  # also where a strand stands up straight
    out -= (out * along).sum(axis=1, keepdims=True) * along
    out /= np.linalg.norm(out, axis=1, keepdims=True)
    turns = np.radians(strand.around)
    sides = len(turns)
    way = np.cos(turns)[:, None] * out[:, None] + np.sin(turns)[:, None] * np.cross(along, out)[:, None]
    at = (line[:, None, :3] + way * line[:, None, 3:]).reshape(-1, 3)
    first = np.arange(sides)
    last, after = first + len(at) - sides, np.roll(first, -1)
    i = np.arange(len(line) - 1)[:, None] * sides
    quads = np.stack([i + first, i + after, i + after + sides, i + first + sides], -1).reshape(-1, 4)
    ends = [np.column_stack([after, first, np.full(sides, len(at))]),
            np.column_stack([last, np.roll(last, -1), np.full(sides, len(at) + 1)])]
    return np.vstack([at, root, tip]), np.vstack([_split_quads(at, quads), *ends])


def _globe(knob, near):
    """A ball of triangles that are all alike, none of them further than about `near` below its surface."""
    points = int(1.8 * knob.radius / near)
    i = np.arange(points)
    up, turn = 1 - (2 * i + 1) / points, i * np.pi * (3 - 5**0.5)
    out = np.sqrt(1 - up * up)
    hull = bmesh.new()
    for at in np.column_stack([out * np.cos(turn), up, out * np.sin(turn)]):
        hull.verts.new(at)
    bmesh.ops.convex_hull(hull, input=hull.verts)
    hull.verts.index_update()
    at = np.array([point.co for point in hull.verts])
    faces = np.array([[point.index for point in face.verts] for face in hull.faces])
    hull.free()
    return knob.centre + at * knob.radius, faces


def _plain(line, near):
    """The points without which a line would run elsewhere by more than `near`."""
    first, way = line[0], line[-1] - line[0]
    share = np.clip((line - first) @ way / (way @ way), 0, 1)
    off = np.linalg.norm(line - first - share[:, None] * way, axis=1)
    far = int(off.argmax())
    if off[far] <= near:
        return line[[0, -1]]
    return np.vstack([_plain(line[:far + 1], near)[:-1], _plain(line[far:], near)])


# ---- sleeves, legs, trunks: rings of points around a path, thrown outwards onto a shape ------------
def tube(shape, path, sides, reach, start="open", end="open", face=(0, 0, 1), aims=None, phase=0.0, turns=None, bend=None):
    """Gives the points and triangles of rings around `path`, which must run inside the shape.

    reach  a ring's largest radius: inside other parts it ends there (one number, or one per ring)
    start, end  "open"; "lip": a flat rim turned inwards; "cap": closed by a point on the shape
    face   the direction of every ring's first point
    aims   {ring: direction} for rings that don't stand at right angles to the path
    turns  where a ring's points are, in degrees, when they don't keep equal distances (one list, or one per ring)
    bend   the ring at which the tube bends most: two take its place, so that there is no corner
    """
    path = np.asarray(path, float)
    along = np.gradient(path, axis=0)
    for ring, aim in (aims or {}).items():
        along[ring] = aim
    along /= np.linalg.norm(along, axis=1, keepdims=True)
    first = np.asarray(face, float) - (along @ np.asarray(face, float))[:, None] * along
    first /= np.linalg.norm(first, axis=1, keepdims=True)
    second = np.cross(along, first)
    angle = (np.arange(sides) + phase) * 2 * np.pi / sides if turns is None else np.radians(turns)
    ray = first[:, None] * np.cos(angle)[..., None] + second[:, None] * np.sin(angle)[..., None]
    reach = np.broadcast_to(np.asarray(reach, float).reshape(-1, 1), (len(path), sides)).reshape(-1)
    origin, ray = np.repeat(path, sides, axis=0), ray.reshape(-1, 3)
    t = np.full(len(ray), 0.002)
    for _ in range(24):
        t = np.clip(t - 0.9 * shape(origin + ray * t[:, None]), 0.001, reach)
    rings = list((origin + ray * t[:, None]).reshape(len(path), sides, 3))
    if bend:
        before, corner, after = rings[bend - 1:bend + 2]
        rings[bend:bend + 1] = corner + [(before - corner) * 0.35 - (after - corner) * 0.04, (after - corner) * 0.26 - (before - corner) * 0.06]
    if start == "lip":
        rings.insert(0, path[0] + (rings[0] - path[0]) * 0.6)
    if end == "lip":
        rings.append(path[-1] + (rings[-1] - path[-1]) * 0.6)
    points = np.concatenate(rings)
    i = np.arange(len(rings) - 1)[:, None] * sides
    k = np.arange(sides)[None, :]
    a, b = i + k, i + (k + 1) % sides
    quads = np.stack([a, b, b + sides, a + sides], axis=-1).reshape(-1, 4)
    faces = _split_quads(points, quads)
    for which, ring, direction in ((start, 0, -along[0]), (end, len(rings) - 1, along[-1])):
        if which != "cap":
            continue
        tip, size = path[0 if ring == 0 else -1], 0.0
        for _ in range(24):
            size = np.clip(size - 0.9 * shape((tip + direction * size)[None])[0], 0, 0.08)
        points = np.vstack([points, tip + direction * size])
        own = ring * sides + np.arange(sides)
        fan = np.column_stack([own, np.roll(own, -1), np.full(sides, len(points) - 1)])
        faces = np.vstack([faces, fan[:, ::-1] if ring == 0 else fan])
    return points, faces


def stitches(piece, sides, ring, away, lift, wide):
    """A narrow strip just above a tube, `away` from one of its rings (counted from the end when negative) towards its middle."""
    rings = piece[0].reshape(-1, sides, 3)
    edge, way = rings[ring], rings[ring + (1 if ring >= 0 else -1)] - rings[ring]
    way /= np.linalg.norm(way, axis=1, keepdims=True)
    out = np.cross(np.roll(edge, -1, axis=0) - np.roll(edge, 1, axis=0), way)
    out *= np.sign((out * (edge - edge.mean(axis=0))).sum())
    edge = edge + out / np.linalg.norm(out, axis=1, keepdims=True) * lift
    lines = [edge + way * away, edge + way * (away + wide)]
    a = np.arange(sides)
    b = np.roll(a, -1)
    return np.vstack(lines if ring >= 0 else lines[::-1]), np.vstack([np.column_stack([a, b, b + sides]), np.column_stack([a, b + sides, a + sides])])


def _split_quads(points, quads):
    """Cuts every quad along its shorter diagonal."""
    a, b, c, d = (points[quads[:, i]] for i in range(4))
    short = np.linalg.norm(a - c, axis=1) <= np.linalg.norm(b - d, axis=1)
    one = np.where(short[:, None], quads[:, [0, 1, 2]], quads[:, [0, 1, 3]])
    two = np.where(short[:, None], quads[:, [0, 2, 3]], quads[:, [1, 2, 3]])
    return np.vstack([one, two])


def join(*pieces):
    """Several (points, triangles) as one."""
    points, faces, count = [], [], 0
    for at, triangles in pieces:
        points.append(at)
        faces.append(triangles + count)
        count += len(at)
    return np.vstack(points), np.vstack(faces)


def weld(piece):
    """Points in the same place become one."""
    at, faces = piece
    at, number = np.unique(at.round(6), axis=0, return_inverse=True)
    return at, number.reshape(-1)[faces]


def hoop(centre, axis, radius, thick, tall=None, sides=14, section=5, squash=1.0, turns=(0, 360)):
    """A ring with an oval section, or a part of one between two turns; `squash` narrows it from front to back."""
    axis = np.asarray(axis, float) / np.linalg.norm(axis)
    front = np.array([0, 0, 1.0]) if abs(axis[2]) < 0.9 else np.array([0, 1.0, 0])
    front = front - (front @ axis) * axis
    front /= np.linalg.norm(front)
    left = np.cross(axis, front)
    whole = turns[1] - turns[0] >= 360
    around = np.radians(np.linspace(*turns, sides, endpoint=not whole))
    about = np.arange(section) * 2 * np.pi / section + np.pi / section
    out = (np.sin(around)[:, None] * left + np.cos(around)[:, None] * front * squash)
    r = radius + thick * np.cos(about)
    at = np.asarray(centre, float) + out[:, None] * r[None, :, None] + (np.sin(about) * (tall or thick))[None, :, None] * axis
    i, k = np.arange(sides if whole else sides - 1)[:, None], np.arange(section)[None, :]
    n, m = (i + 1) % sides, (k + 1) % section
    quads = np.stack([i * section + k, n * section + k, n * section + m, i * section + m], -1).reshape(-1, 4)
    at = at.reshape(-1, 3)
    faces = _split_quads(at, quads)
    if not whole:
        for first, flip in ((0, False), ((sides - 1) * section, True)):
            fan = np.array([(first, first + j, first + j + 1) for j in range(1, section - 1)])
            faces = np.vstack([faces, fan[:, ::-1] if flip else fan])
    return at, faces


def stack(rings, sides=16, squash=1.0, tip=True):
    """A turned shape: a stack of level rings (x, y, z, half width), closed at the last one."""
    rings = np.asarray(rings, float)
    turns = np.arange(sides) * 2 * np.pi / sides
    way = np.column_stack([np.sin(turns), np.zeros(sides), np.cos(turns) * squash])
    at = (rings[:, None, :3] + way[None] * rings[:, None, 3:]).reshape(-1, 3)
    i, k = np.arange(len(rings) - 1)[:, None] * sides, np.arange(sides)[None, :]
    a, b = i + k, i + (k + 1) % sides
    faces = _split_quads(at, np.stack([a, b, b + sides, a + sides], -1).reshape(-1, 4))
    if tip:
        last = (len(rings) - 1) * sides + np.arange(sides)
        faces = np.vstack([faces, np.column_stack([last, np.roll(last, -1), np.full(sides, len(at))])])
        at = np.vstack([at, rings[-1, :3] + [0, rings[-1, 3] * 0.12, 0]])
    return at, faces


def brim(centre, radius, section, sides=18, squash=1.0, turns=(0, 360), reach=None):
    """A sheet around a circle: `section` is a closed line of (out, up), stretched by reach(turn)."""
    whole = turns[1] - turns[0] >= 360
    around = np.linspace(*turns, sides, endpoint=not whole)
    section = np.asarray(section, float)
    n, at = len(section), []
    for a in around:
        out = radius + section[:, 0] * (reach(a) if reach else 1)
        r = np.radians(a)
        at.append(np.column_stack([np.sin(r) * out, section[:, 1], np.cos(r) * out * squash]))
    at = np.concatenate(at) + np.asarray(centre, float)
    i, k = np.arange(sides if whole else sides - 1)[:, None], np.arange(n)[None, :]
    a, b = i * n + k, i * n + (k + 1) % n
    c, d = (i + 1) % sides * n + (k + 1) % n, (i + 1) % sides * n + k
    return at, _split_quads(at, np.stack([a, b, c, d], -1).reshape(-1, 4))


def tilted(piece, centre, degrees):
    """The piece leaning back about the sideways axis through the centre."""
    at, faces = piece
    centre = np.asarray(centre, float)
    return (at - centre) @ s.turn((1, 0, 0), -degrees).T + centre, faces


def blob(centre, radius, sides=9, rows=5, turn=None):
    """An egg."""
    up = np.linspace(-np.pi / 2, np.pi / 2, rows + 2)[1:-1]
    around = np.arange(sides) * 2 * np.pi / sides
    at = np.array([(np.cos(u) * np.sin(a), np.sin(u), np.cos(u) * np.cos(a)) for u in up for a in around] + [(0, -1, 0), (0, 1, 0)])
    i, k = np.arange(rows - 1)[:, None] * sides, np.arange(sides)[None, :]
    a, b = i + k, i + (k + 1) % sides
    faces = _split_quads(at, np.stack([a, b, b + sides, a + sides], -1).reshape(-1, 4))
    low, high = np.arange(sides), np.arange(sides) + (rows - 1) * sides
    faces = np.vstack([faces, np.column_stack([np.roll(low, -1), low, np.full(sides, len(at) - 2)]),
                       np.column_stack([high, np.roll(high, -1), np.full(sides, len(at) - 1)])])
    at = at * radius
    return (at if turn is None else at @ np.asarray(turn).T) + np.asarray(centre, float), faces


def badge(shape, outline, lift, slant=0.8):
    """A raised panel on the front of a shape: pockets, buttons. `outline` runs counter-clockwise in x and y."""
    outline = np.asarray(outline, float)
    middle, n = outline.mean(axis=0), len(outline)
    inner = middle + (outline - middle) * slant
    at = s.lay(shape, np.vstack([outline, inner, [middle]]), np.repeat([-0.002, lift, lift], [n, n, 1]))
    i = np.arange(n)
    k = (i + 1) % n
    return at, np.vstack([np.column_stack([i, k, k + n]), np.column_stack([i, k + n, i + n]),
                          np.column_stack([i + n, k + n, np.full(n, 2 * n)])])


def panel(shape, rows, lift, columns=4):
    """A flat piece on the front of a shape, between x1 and x2 at every height: rows of (y, x1, x2)."""
    flat = np.array([(x1 + (x2 - x1) * c / columns, y) for y, x1, x2 in rows for c in range(columns + 1)], float)
    n = columns + 1
    quads = np.array([(r * n + c, r * n + c + 1, r * n + n + c + 1, r * n + n + c)
                      for r in range(len(rows) - 1) for c in range(columns)])
    if rows[0][0] > rows[-1][0]:
        quads = quads[:, ::-1]
    at = s.lay(shape, flat, lift)
    return at, _split_quads(at, quads)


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


def pair(piece):
    """A left-hand piece together with its mirror image."""
    at, faces = piece
    return join(piece, (at * [-1, 1, 1], faces[:, ::-1]))


def drop_hidden(piece, shape, depth=0.006):
    """Leaves out triangles that lie deep inside a shape."""
    at, faces = piece
    return at, faces[~(shape(at) < -depth)[faces].all(axis=1)]
