"""Writes the avatar's model files (binary glTF 2.0)."""
import json
import struct

import numpy as np

import skeleton

# The game shows single parts without a skeleton, for which the stored points must be z-up with the
# front at -y; the bones' inverse bind matrices put them upright again.
STORED = np.array([[1, 0, 0], [0, 0, -1], [0, 1, 0]], float)  # upright -> stored

_TYPES = {np.dtype("float32"): 5126, np.dtype("uint16"): 5123, np.dtype("uint8"): 5121}
_SHAPES = {1: "SCALAR", 2: "VEC2", 3: "VEC3", 4: "VEC4", 16: "MAT4"}


class File:
    def __init__(self):
        self.json = {"asset": {"version": "2.0", "generator": "avatars"}, "scene": 0, "scenes": [{"nodes": [0]}],
                     "nodes": [], "accessors": [], "bufferViews": []}
        self.data = bytearray()

    def array(self, values, kind="float32", target=None, bounds=False):
        values = np.ascontiguousarray(values, kind)
        width = 1 if values.ndim == 1 else values.shape[1]
        while len(self.data) % 4:
            self.data.append(0)
        view = {"buffer": 0, "byteOffset": len(self.data), "byteLength": values.nbytes}
        if target:
            view["target"] = target
        self.json["bufferViews"].append(view)
        self.data += values.tobytes()
        accessor = {"bufferView": len(self.json["bufferViews"]) - 1, "componentType": _TYPES[values.dtype],
                    "count": len(values), "type": _SHAPES[width]}
        if bounds:
            table = values.reshape(len(values), -1)
            accessor |= {"min": table.min(axis=0).tolist(), "max": table.max(axis=0).tolist()}
        self.json["accessors"].append(accessor)
        return len(self.json["accessors"]) - 1

    def node(self, name, **rest):
        self.json["nodes"].append({"name": name, **rest})
        return len(self.json["nodes"]) - 1

    def bones(self):
        """Adds the skeleton; returns the node of its first bone."""
        first = len(self.json["nodes"])
        for i, name in enumerate(skeleton.NAMES):
            parent = skeleton.PARENT[i]
            at = skeleton.JOINT[i] - (skeleton.JOINT[parent] if parent >= 0 else 0)
            self.node(name, translation=[round(float(x), 5) for x in at])
            if parent >= 0:
                self.json["nodes"][first + parent].setdefault("children", []).append(first + i)
        return first

    def save(self, path):
        while len(self.data) % 4:
            self.data.append(0)
        self.json["buffers"] = [{"byteLength": len(self.data)}]
        if not self.data:  # without data there is no second chunk
            for empty in ("buffers", "bufferViews", "accessors"):
                del self.json[empty]
        text = json.dumps(self.json, separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        chunks = struct.pack("<II", len(text), 0x4E4F534A) + text
        if self.data:
            chunks += struct.pack("<II", len(self.data), 0x004E4942) + bytes(self.data)
        with open(path, "wb") as out:
            out.write(struct.pack("<III", 0x46546C67, 2, 12 + len(chunks)) + chunks)


def write_part(path, key, child, patches, morph_names=()):
    """A part: the root, a child with the skinned mesh, and beside it the bones that the mesh hangs on."""
    file = File()
    root = file.node(key, children=[1, 2])
    mesh_node = file.node(child, mesh=0, skin=0)
    first = file.bones()
    assert (root, mesh_node, first) == (0, 1, 2)

    bind = np.tile(np.eye(4), (len(skeleton.BONES), 1, 1))
    bind[:, :3, :3] = STORED.T
    bind[:, :3, 3] = -skeleton.JOINT
    file.json["skins"] = [{"joints": list(range(first, first + len(skeleton.BONES))), "skeleton": first,
                           "inverseBindMatrices": file.array(bind.transpose(0, 2, 1).reshape(-1, 16))}]
    primitives, file.json["materials"] = [], []
    for patch in patches:
        attributes = {
            "POSITION": file.array(patch.points @ STORED.T, target=34962, bounds=True),
            "NORMAL": file.array(patch.normals @ STORED.T, target=34962),
            "JOINTS_0": file.array(patch.joints, "uint8", 34962),
            "WEIGHTS_0": file.array(patch.pull, target=34962),
        }
        if patch.uv is not None:
            attributes["TEXCOORD_0"] = file.array(patch.uv, target=34962)
        primitive = {"attributes": attributes, "material": len(file.json["materials"]),
                     "indices": file.array(patch.triangles.reshape(-1), "uint16", 34963)}
        if morph_names:
            primitive["targets"] = [
                {"POSITION": file.array((patch.morphs.get(name, patch.points) - patch.points) @ STORED.T, bounds=True)}
                for name in morph_names]
        primitives.append(primitive)
        file.json["materials"].append(_material(patch.material))
    mesh = {"name": child, "primitives": primitives}
    if morph_names:
        mesh |= {"weights": [0.0] * len(morph_names), "extras": {"targetNames": list(morph_names)}}
    file.json["meshes"] = [mesh]
    file.save(path)


def _material(material):
    linear = [round(float(_linear(int(material.colour[i:i + 2], 16) / 255)), 5) for i in (1, 3, 5)]
    blend = {"alphaMode": "BLEND"} if material.cover < 1 else {}
    return {"name": material.name, **blend, "extras": {"shader": "avatar_sticker" if material.sticker else "avatar"},
            "pbrMetallicRoughness": {"baseColorFactor": linear + [material.cover], "metallicFactor": 0, "roughnessFactor": 0.8}}


def _linear(c):
    return c / 12.92 if c <= 0.04045 else ((c + 0.055) / 1.055) ** 2.4


def write_skeleton(path, sections):
    file = File()
    file.node("Avatar_skeleton", children=[])
    children = [file.bones()]
    for section in sections:
        children.append(file.node(section))
    file.json["nodes"][0]["children"] = children
    file.save(path)
