"""Landscapes: each is one model, a floating island with everything that stands on it.

Places are game coordinates: x and z as the game has them, heights above 0. A landscape is drawn from
functions of (x, z) that take whole arrays.
"""

import copy
import math
import random
from itertools import islice

import numpy as np

import glb
from palette import colour, rgb
from shapes import Shape, curve, join
from sheet import png


def smooth(low, high, value):
    """0 below `low`, 1 above `high`, and a smooth curve between them."""
    t = np.clip((value - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


def bumps(x, z, size, seed=0):
    """Soft hills and dips, between -1 and 1."""
    a, b = x / size + seed * 1.7, z / size - seed * 2.3
    return (np.sin(a * 1.3 + np.sin(b * 0.9)) + np.sin(b * 1.7 + np.sin(a * 1.1 + 2)) + np.sin((a + b) * 0.8 + 1)) / 3


def rounded_box(x, z, middle, half, corner):
    """How far places are outside a box with round corners; below 0 inside."""
    qx, qz = np.abs(x - middle[0]) - half[0] + corner, np.abs(z - middle[1]) - half[1] + corner
    return np.hypot(np.maximum(qx, 0), np.maximum(qz, 0)) + np.minimum(np.maximum(qx, qz), 0) - corner


def joined(a, b, soft):
    """Where one is inside of either: the smaller distance. The corner where both meet is rounded."""
    return np.minimum(a, b) - np.clip(soft - np.abs(a - b), 0, None) ** 2 / (4 * soft)


class Way:
    """A smooth line through points (x, z, height), such as a path or a river."""

    def __init__(self, *points, width=2.2):
        flat = np.array([(p[0], p[2], p[1]) for p in points], float)
        self.line, self.width = curve(flat, 6), width

    def look(self, x, z):
        """The distance to the line, and the line's height at its nearest point."""
        best, height = np.full(np.shape(x), 1e9), np.zeros(np.shape(x))
        for a, b in zip(self.line, self.line[1:]):
            ab = b - a
            t = np.clip(((x - a[0]) * ab[0] + (z - a[2]) * ab[2]) / max(ab[0] ** 2 + ab[2] ** 2, 1e-9), 0, 1)
            away = np.hypot(x - a[0] - t * ab[0], z - a[2] - t * ab[2])
            height = np.where(away < best, a[1] + t * ab[1], height)
            best = np.minimum(best, away)
        return best, height

    def outside(self, x, z):
        return self.look(x, z)[0] - self.width / 2

    def part(self, begin, end):
        """The stretch from one of its points to another."""
        part = copy.copy(self)
        part.line = self.line[6 * begin:6 * end + 1]
        return part

    def levelled(self, x, z, ground, soft=2.2):
        """The ground with this way laid into it."""
        away, height = self.look(x, z)
        share = smooth(self.width / 2 + 0.2, self.width / 2 + 0.2 + soft, away)
        return height * (1 - share) + ground * share


def cut(points, triangles, outside):
    """Cuts a mesh along the line where `outside(x, z)` is 0. Gives (points, the triangles below 0, the others).
    Whatever follows the three corners of a triangle stays with its parts."""
    points, values = np.array(points, float), outside(*np.transpose(points))
    sides = {(min(a, b), max(a, b)) for t in triangles for a, b in zip(t[:3], t[1:3] + t[:1]) if (values[a] < 0) != (values[b] < 0)}
    sides = np.array(sorted(sides), int).reshape(-1, 2)
    known = {tuple(side): len(points) + i for i, side in enumerate(sides.tolist())}
    inner, outer = np.where((values[sides[:, 0]] < 0)[:, None, None], points[sides], points[sides[:, ::-1]]).transpose(1, 0, 2)
    for _ in range(12):  # halves the way to the line
        middle = (inner + outer) / 2
        is_inside = (outside(*middle.T) < 0)[:, None]
        inner, outer = np.where(is_inside, middle, inner), np.where(is_inside, outer, middle)
    between = lambda a, b: known[min(a, b), max(a, b)]

    below, above = [], []
    for triangle in triangles:
        inside = [values[i] < 0 for i in triangle[:3]]
        if all(inside) or not any(inside):
            (below if inside[0] else above).append(triangle)
            continue
        odd = inside.index(sum(inside) == 1)  # the corner that is alone on its side
        a, b, c = (triangle[(odd + i) % 3] for i in range(3))
        ab, ac, rest = between(a, b), between(a, c), triangle[3:]
        (below if inside[odd] else above).append((a, ab, ac, *rest))
        (above if inside[odd] else below).extend([(ab, b, c, *rest), (ab, c, ac, *rest)])
    return np.vstack([points, outer]), below, above


class Land:
    def __init__(self, key, bounds, height, outline, water=None, cell=1.0, whole=False):
        """`bounds`: (x from, x to, z from, z to). `outline`: below 0 where there is land. `whole`: all of it is seen at
        once, and nothing on it moves."""
        self.key, self.bounds, self.height, self.outline, self.water, self.cell, self.whole = key, bounds, height, outline, water, cell, whole
        self.layers, self.tints, self.nodes, self.dice = [], [], [], random.Random(key)
        self.taken = []  # (x, z, radius)
        self.creases = []  # the ground gets corners where one of these functions of (x, z) is 0

    def layer(self, name, paint, outside):
        """Paints the ground where `outside(x, z, height, steepness)` is below 0; the first layer wins."""
        self.layers.append((name, paint, outside))
        return self

    def tint(self, paint, much):
        """Paints the grass softly, by as much as `much(x, z)` says, from 0 to 1."""
        self.tints.append((paint, much))

    def grass(self):
        """The picture on the grass, which covers the whole land."""
        x0, x1, z0, z1 = self.bounds
        z, x = np.meshgrid(np.linspace(z0, z1, 192), np.linspace(x0, x1, 160), indexing="ij")
        picture = np.full((*x.shape, 3), rgb(colour("leaf")))
        for paint, much in self.tints:
            share = much(x, z)[..., None]
            picture = picture * (1 - share) + np.array(rgb(colour(paint))) * share
        return png(picture)

    # --- What stands on it ---

    def level(self, x, z):
        return float(self.height(np.array([float(x)]), np.array([float(z)]))[0])

    def put(self, piece, x, z, turn=0.0, size=1.0, y=None, name=None, group="Ground/Things", room=0.0, hidden=False):
        """Puts a piece on the ground. `turn` is as in the game: 0 turns its front to +x, 45 to the viewer.
        `name`: for the game, which finds it and its parts by their names. `room`: how far other pieces stay away.
        `hidden`: it can't be seen until the game shows it."""
        at = (x, self.level(x, z) if y is None else y, z)
        self.nodes.append((group, name, piece, at, turn, size, hidden))
        if room:
            self.taken.append((x, z, room))

    def mark(self, name, x, z, y=None, group="Places"):
        """A place that the game finds by its name."""
        self.nodes.append((group, name, None, (x, self.level(x, z) if y is None else y, z), 0, 1, False))

    def is_free(self, x, z, room):
        return all((x - a) ** 2 + (z - b) ** 2 > (room + r) ** 2 for a, b, r in self.taken)

    def is_hidden(self, x, z):
        """Whether something stands between this place and the viewer, who looks from +x and -z. It takes
        all parts for round, and a little larger than they are."""
        to_viewer = np.array([0.612, 0.5, -0.612])
        start = np.array([x, self.level(x, z) + 0.3, z])
        way = start + np.outer(np.arange(0.5, 30, 0.5), to_viewer)
        if (self.height(way[:, 0], way[:, 2]) > way[:, 1]).any():
            return True
        for _, _, piece, at, _, size, hidden in self.nodes:
            if not piece or hidden or np.hypot(at[0] - x, at[2] - z) > 14:
                continue
            for part in piece.parts:
                low, high = part.shape.points.min(0), part.shape.points.max(0)
                wide = np.abs(part.shape.points[:, [0, 2]]).max()
                half = np.maximum([wide, (high[1] - low[1]) / 2, wide], 0.001) * size  # some parts are flat
                from_middle = (start - at - (0, (low[1] + high[1]) / 2 * size, 0)) / half
                towards = to_viewer / half
                nearest = max(-from_middle @ towards / (towards @ towards), 0)
                if np.linalg.norm(from_middle + towards * nearest) < 1.2:
                    return True
        return False

    def scatter(self, count, room, allowed, box=None):
        """Gives up to `count` free places where `allowed(x, z)` holds, and keeps them taken."""
        x0, x1, z0, z1 = box or self.bounds
        tries = np.array([(self.dice.uniform(x0, x1), self.dice.uniform(z0, z1)) for _ in range(count * 60)])
        x, z = tries[:, 0], tries[:, 1]
        for x, z in tries[(self.outline(x, z) < -room - 0.4) & allowed(x, z)].tolist():
            if count and self.is_free(x, z, room):
                count -= 1
                self.taken.append((x, z, room))
                yield x, z

    def plant_water(self, pieces, box, clear, lilies, reeds):
        """Lilies on the water and reeds on its banks, where `clear(x, z)` holds. They aren't ground: one walks through them."""
        depth = lambda x, z: self.water - self.height(x, z)
        for x, z in self.scatter(lilies, 1.0, lambda x, z: clear(x, z) & (depth(x, z) > 0.5), box):
            self.put(pieces["Lilies"], x, z, self.dice.uniform(0, 360), self.dice.uniform(0.8, 1.2), y=self.water, group="WaterPlants")
        shore = self.scatter(400, 0.35, lambda x, z: clear(x, z) & (np.abs(depth(x, z) - 0.12) < 0.14), box)
        for x, z in islice((place for place in shore if not self.is_hidden(*place)), reeds):
            self.put(pieces["Reeds"], x, z, self.dice.uniform(0, 360), self.dice.uniform(0.8, 1.25), group="WaterPlants")

    # --- The ground ---

    def _ground(self):
        x0, x1, z0, z1 = self.bounds
        x, z = np.meshgrid(np.arange(x0, x1 + 0.01, self.cell), np.arange(z0, z1 + 0.01, self.cell), indexing="ij")
        rows, columns = x.shape
        i, k = np.meshgrid(np.arange(rows - 1), np.arange(columns - 1), indexing="ij")
        a = (i * columns + k).reshape(-1)
        b, c, d = a + 1, a + columns, a + columns + 1
        even = ((i + k) % 2 == 0).reshape(-1, 1)
        one = np.where(even, np.stack([a, b, d], 1), np.stack([a, b, c], 1))
        two = np.where(even, np.stack([a, d, c], 1), np.stack([b, d, c], 1))
        flat = np.column_stack([x.reshape(-1), z.reshape(-1)])
        flat, land, _ = cut(flat, list(map(tuple, np.vstack([one, two]).tolist())), self.outline)
        for crease in self.creases:
            flat, inside, rest = cut(flat, land, crease)
            land = inside + rest
        return flat, land

    def _slope(self, x, z):
        step = 0.15
        return ((self.height(x + step, z) - self.height(x - step, z)) / (2 * step),
                (self.height(x, z + step) - self.height(x, z - step)) / (2 * step))

    def _shape(self, flat, triangles, heights=None):
        """In a description's coordinates: x and z swapped. A picture on water is 12 long, along x, and 8 wide."""
        used = sorted({i for triangle in triangles for i in triangle})
        place = {old: new for new, old in enumerate(used)}
        x, z = flat[used, 0], flat[used, 1]
        y = self.height(x, z) if heights is None else np.full(len(x), heights)
        dx, dz = self._slope(x, z) if heights is None else (0 * x, 0 * x)
        x0, x1, z0, z1 = self.bounds
        uvs = np.column_stack([(x - x0) / (x1 - x0), (z - z0) / (z1 - z0)] if heights is None else [x / 12, z / 8])
        return Shape(np.column_stack([z, y, x]), np.column_stack([-dz, np.ones(len(x)), -dx]),
                     [[place[i] for i in triangle] for triangle in triangles], uvs)

    def surfaces(self):
        """(group, name, colour, shape) of all that the land is made of."""
        flat, land = self._ground()
        yield "Ground", "Edge", "tan", self._edge(flat, land)
        if self.water is not None:
            depth = lambda more: lambda x, z: self.height(x, z) - self.water + more
            under, wet, _ = cut(flat, land, depth(-0.2))  # it goes on below the bank, so that nothing shines through
            under, deep, shore = cut(under, wet, depth(0.22))
            yield "Water", "Deep", 95, self._shape(under, deep, self.water)
            yield "Water", "Shore", 99, self._shape(under, shore, self.water)
            flat, _, land = cut(flat, land, depth(0))
        # Each line cuts all layers: where the corner of one lay on the side of another, the sky would shine through.
        land = [(*triangle, None) for triangle in land]
        for i, (_, _, outside) in enumerate(self.layers):
            flat, inside, land = cut(flat, land, lambda x, z: outside(x, z, self.height(x, z), np.hypot(*self._slope(x, z))))
            land += [(*t[:3], i if t[3] is None else t[3]) for t in inside]
        for i, (name, paint, _) in [*enumerate(self.layers), (None, ("Grass", "white", None))]:
            part = [triangle[:3] for triangle in land if triangle[3] == i]
            if part:
                yield "Ground", name, paint, self._shape(flat, part)

    def _edge(self, flat, land):
        """The island's side: earth that runs inwards below the grass."""
        count = {}
        for a, b, c in land:
            for edge in ((a, b), (b, c), (c, a)):
                count[frozenset(edge)] = count.get(frozenset(edge), []) + [edge]
        points, normals, triangles = [], [], []
        heights = self.height(flat[:, 0], flat[:, 1])
        middle = np.array([sum(self.bounds[:2]) / 2, sum(self.bounds[2:]) / 2])
        for edges in count.values():
            if len(edges) > 1:
                continue
            first = len(points)
            for i in edges[0]:
                x, z = flat[i]
                y, out = heights[i], (flat[i] - middle) / np.linalg.norm(flat[i] - middle)
                for down, inwards, up in ((0, 0, 0.3), (0.5, 0.12, 0.2), (2.6, 1.3, -0.2)):
                    points.append((z - out[1] * inwards, y - down, x - out[0] * inwards))
                    normals.append((out[1], up, out[0]))
            for k in (0, 1):
                triangles += [(first + k, first + k + 1, first + k + 4), (first + k, first + k + 4, first + k + 3)]
        return Shape(points, normals, triangles)


def foot_shade(piece):
    """How far the shade around its foot reaches, for a piece too slender to throw a shadow; else 0."""
    points = np.vstack([part.shape.points for part in piece.parts if not part.hidden])
    foot = np.abs(points[points[:, 1] < 0.15][:, [0, 2]]).max()
    return round(0.15 + 2 * foot, 2) if points[:, 1].max() > 4 * foot else 0


class _Writer:
    def __init__(self, key):
        self.file, self.nodes, self.meshes, self.materials = glb.File(), [dict(name=key)], [], []
        self.groups, self.known_materials, self.known_meshes = {}, {}, {}

    def child(self, parent, **node):
        self.nodes[parent].setdefault("children", []).append(len(self.nodes))
        self.nodes.append(node)
        return len(self.nodes) - 1

    def group(self, path):
        """A group's node. Solid things are below "Ground": one can walk on them and around them."""
        if path not in self.groups:
            above, _, name = path.rpartition("/")
            self.groups[path] = self.child(self.group(above) if above else 0, name=name)
        return self.groups[path]

    def material(self, paint, source="Mat_plain"):
        look = (colour(paint), source)
        if look not in self.known_materials:
            self.known_materials[look] = len(self.materials)
            self.materials.append(glb.material(*look))
        return self.known_materials[look]

    def pictured(self, picture):
        """A material that shows a picture as it is."""
        made = glb.material(colour("white"), "Mat_plain")
        made["pbrMetallicRoughness"]["baseColorTexture"] = dict(index=self.file.picture(picture))
        self.materials.append(made)
        return len(self.materials) - 1

    def mesh(self, shape, material, textured=False):
        primitive = self.file.mesh(shape, textured)
        primitive["material"] = material
        self.meshes.append(dict(primitives=[primitive]))
        return len(self.meshes) - 1

    def still(self, placed):
        """One mesh for pieces that never move, given as (piece, place in the game, turn, size): each object costs time in
        every frame."""
        shapes = {}
        for piece, (x, y, z), turn, size in placed:
            for part in piece.parts:
                if not part.hidden and not part.takes_sticker:
                    shape = part.shape.size(size).turn(y=-turn).at(z, y, x)
                    shapes.setdefault(self.material(part.colour, part.source), []).append(shape)
        primitives = [self.file.mesh(join(*same), False) | dict(material=material) for material, same in shapes.items()]
        self.meshes.append(dict(primitives=primitives))
        return len(self.meshes) - 1

    def piece(self, parent, piece):
        """Adds a piece's parts, which the game finds by name; all that look the same share a mesh, and are drawn at once."""
        places = {None: (parent, np.zeros(3))}
        for part in piece.parts:
            if part.hidden or part.takes_sticker:
                continue
            carrier, carried_from = places[part.on]
            pivot = np.zeros(3) if part.pivot is None else np.array(part.pivot, float)
            shape, material = part.shape.at(*-pivot), self.material(part.colour, part.source)
            key = (shape.points.tobytes(), np.array(shape.triangles).tobytes(), material)
            if key not in self.known_meshes:
                self.known_meshes[key] = self.mesh(shape, material)
            node = dict(name=part.name, mesh=self.known_meshes[key])
            if (pivot != carried_from).any():
                node["translation"] = glb.to_file(pivot - carried_from)[0].round(5).tolist()
            places[part.name] = (self.child(carrier, **node), pivot)


def write(land, path):
    out = _Writer(land.key)
    for group, name, paint, shape in land.surfaces():
        if len(shape.points) > 65000:
            raise ValueError(f"{land.key}: {name} has too many points")
        material = out.pictured(land.grass()) if name == "Grass" else out.material(paint)
        out.child(out.group(group), name=name, mesh=out.mesh(shape, material, textured=group == "Water" or name == "Grass"))
    if land.whole:
        out.child(0, name="Things", mesh=out.still([(piece, *place) for _, _, piece, *place, _ in land.nodes]))
    kinds = {}
    for group, name, piece, (x, y, z), turn, size, hidden in land.nodes:
        half = -math.radians(turn) / 2  # files are mirrored
        node = dict(name=name or piece.key, translation=[round(-x, 4), round(y, 4), round(z, 4)])
        if turn:
            node["rotation"] = [0, round(math.sin(half), 5), 0, round(math.cos(half), 5)]
        if size != 1:
            node["scale"] = [round(size, 3)] * 3
        if hidden:
            node["extras"] = dict(inactive=True)
        elif piece and foot_shade(piece):
            node["extras"] = dict(shade=foot_shade(piece))
        if land.whole and "extras" not in node:
            continue
        if not name and not land.whole:
            if piece not in kinds:
                kinds[piece] = out.still([(piece, (0, 0, 0), 0, 1)])
            node["mesh"] = kinds[piece]
        place = out.child(out.group(group), **node)
        if name and piece:
            out.piece(place, piece)
    glb.save(path, out.file, out.nodes, out.meshes, out.materials)
