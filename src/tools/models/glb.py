"""Writes models as binary glTF."""

import json
import struct

import numpy as np

from palette import linear
from piece import COLOUR, WALL_TYPE


# As the format numbers them: kinds of numbers, and what a block of them is for.
BYTE, SHORT, FLOAT = 5120, 5123, 5126
POINTS, TRIANGLES = 34962, 34963


def to_file(points):
    """From a description's coordinates (seen from the front) to the file's. The game mirrors x when it
    reads a model: its x is the description's z, its z the description's x."""
    points = np.asarray(points, float).reshape(-1, 3)
    return np.stack([-points[:, 2], points[:, 1], points[:, 0]], axis=1)


class File:
    def __init__(self):
        self.data = bytearray()
        self.views, self.accessors, self.pictures = [], [], []

    def add(self, values, component, kind, target=None, normalized=False, limits=False):
        """Stores an array; gives its accessor."""
        raw = values.tobytes()
        self.data += b"\0" * (-len(self.data) % 4)
        view = dict(buffer=0, byteOffset=len(self.data), byteLength=len(raw))
        if target:
            view["target"] = target
        if values.ndim > 1 and target == POINTS:
            view["byteStride"] = values.shape[1] * values.itemsize
        self.data += raw
        self.views.append(view)
        accessor = dict(bufferView=len(self.views) - 1, componentType=component, count=len(values), type=kind)
        if normalized:
            accessor["normalized"] = True
        if limits:
            accessor["min"] = [float(v) for v in np.atleast_1d(values.min(axis=0))]
            accessor["max"] = [float(v) for v in np.atleast_1d(values.max(axis=0))]
        self.accessors.append(accessor)
        return len(self.accessors) - 1

    def picture(self, png):
        """Stores a picture; gives its texture."""
        self.data += b"\0" * (-len(self.data) % 4)
        self.views.append(dict(buffer=0, byteOffset=len(self.data), byteLength=len(png)))
        self.data += png
        self.pictures.append(dict(bufferView=len(self.views) - 1, mimeType="image/png"))
        return len(self.pictures) - 1

    def mesh(self, shape, textured):
        points = to_file(shape.points).astype("<f4")
        normals = np.zeros((len(points), 4), "<i1")  # the fourth keeps rows aligned
        normals[:, :3] = np.round(to_file(shape.normals) * 127)
        # Corners that are alike are stored, and worked out in each frame, once.
        rows = np.column_stack([points.round(4), normals, shape.uvs if textured else normals])
        _, first, place = np.unique(rows, axis=0, return_index=True, return_inverse=True)
        order = np.argsort(first)
        kept, triangles = first[order], np.argsort(order)[place.reshape(-1)][shape.triangles]
        points, normals = points[kept], normals[kept]
        attributes = dict(POSITION=self.add(points, FLOAT, "VEC3", POINTS, limits=True),
                          NORMAL=self.add(normals, BYTE, "VEC3", POINTS, normalized=True))
        if textured:
            attributes["TEXCOORD_0"] = self.add(shape.uvs[kept].astype("<f4"), FLOAT, "VEC2", POINTS)
        indices = self.add(triangles.astype("<u2").reshape(-1), SHORT, "SCALAR", TRIANGLES)
        return dict(attributes=attributes, indices=indices)


def lit(shape):
    """The shape, with its upright sides lit as if they faced up a little: walls, and what hangs on
    them, would otherwise be in half-shade all over."""
    upright = np.abs(shape.normals[:, 1:2]) < 0.5
    normals = shape.normals + np.where(upright, 0.4, 0) * (0, 1, 0)
    normals /= np.linalg.norm(normals, axis=1, keepdims=True)
    lit = shape.at()
    lit.normals = normals
    return lit


def pressed(shape):
    """The shape, much lower than its normals make it look: lamps' feet and saucers would sink into a thick rug."""
    low = shape.at()
    low.points[:, 1] *= 0.4
    return low


SHADERS = {"Mat_glass": "glass", "Mat_rim": "rim", "Mat_switch": "switch"}


def material(colour, source):
    alpha = 0.45 if source == "Mat_glass" else 1
    made = dict(name=source, pbrMetallicRoughness=dict(
        baseColorFactor=[round(c, 5) for c in linear(colour)] + [alpha], metallicFactor=0, roughnessFactor=0.8))
    return made | dict(extras=dict(shader=SHADERS[source])) if source in SHADERS else made


def write(piece, path):
    """One file with the piece's parts as the root's children, in their order, the collider last."""
    file, offset = File(), piece.offset()
    nodes, meshes, materials, known, places = [dict(name=piece.key, children=[])], [], [], {}, {}
    for part in piece.parts:
        look = (part.colour, part.source)
        if look not in known:
            known[look] = len(materials)
            materials.append(material(*look))
        shape = part.shape.at(*offset)
        if piece.stands in ("wall", "door") or piece.kind == WALL_TYPE:
            shape = lit(shape)
        if piece.stands == "rug":
            shape = pressed(shape)
        node = dict(name=part.name, mesh=len(meshes))
        carrier, carried_from = places.get(part.on, (0, np.zeros(3)))
        pivot = np.zeros(3) if part.pivot is None else np.array(part.pivot, float) + offset
        if (pivot != carried_from).any():
            node["translation"] = [round(float(v), 5) for v in to_file(pivot - carried_from)[0]]
        shape = shape.at(*-pivot)
        places[part.name] = (len(nodes), pivot)
        if part.hidden or part.takes_sticker:
            node["extras"] = dict(inactive=True)
        pictured = part.surface != COLOUR or part.source == "Mat_GameRoomTile"
        primitive = file.mesh(shape, pictured or not part.row)
        primitive["material"] = known[look]
        meshes.append(dict(primitives=[primitive]))
        nodes[carrier].setdefault("children", []).append(len(nodes))
        nodes.append(node)
    if piece.collider is not None:
        meshes.append(dict(primitives=[file.mesh(piece.collider.at(*offset), False)]))
        nodes[0]["children"].append(len(nodes))
        nodes.append(dict(name="Collider", mesh=len(meshes) - 1, extras=dict(inactive=True)))
    save(path, file, nodes, meshes, materials)


def save(path, file, nodes, meshes, materials):
    document = dict(asset=dict(version="2.0"), scene=0, scenes=[dict(nodes=[0])], nodes=nodes,
                    meshes=meshes, materials=materials, accessors=file.accessors,
                    bufferViews=file.views, buffers=[dict(byteLength=len(file.data))],
                    extensionsUsed=["KHR_mesh_quantization"], extensionsRequired=["KHR_mesh_quantization"])
    if file.pictures:
        document |= dict(images=file.pictures, textures=[dict(source=i) for i in range(len(file.pictures))])
    text = json.dumps(document, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    file.data += b"\0" * (-len(file.data) % 4)
    path.parent.mkdir(parents=True, exist_ok=True)
    with open(path, "wb") as out:
        out.write(b"glTF" + struct.pack("<II", 2, 28 + len(text) + len(file.data)))
        out.write(struct.pack("<I", len(text)) + b"JSON" + text)
        out.write(struct.pack("<I", len(file.data)) + b"BIN\0" + file.data)
