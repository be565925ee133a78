"""Builds the avatars' models: blender -b -t 2 --python src/tools/avatars/build.py -- [KEY...]

A KEY may hold wildcards. Without keys everything is built.
"""
import fnmatch
import importlib
import pathlib
import sys

HERE = pathlib.Path(__file__).resolve()
CONTENT = HERE.parents[3] / "content"
MODELS = CONTENT / "models" / "avatars"
sys.dont_write_bytecode = True
sys.path[:0] = [str(HERE.parent), str(HERE.parents[1]), str(CONTENT / "avatars")]

from needs import need  # noqa: E402

need("bpy", "numpy", then="blender -b -t 2 --python src/tools/avatars/build.py")

import glb  # noqa: E402
import motion  # noqa: E402

SECTIONS = ("BODY", "HEAD", "HAIR", "TOP", "LEGS", "SHOES", "GLASSES", "HATS", "DRESS", "ACC_EARS", "FRANKYE")
DESCRIPTIONS = [name for name in ("bodies", "heads", "hair", "clothes", "shoes", "accessories", "whole")
                if (CONTENT / "avatars" / f"{name}.py").exists()]


def main(wanted):
    found = set()

    def chosen(key):
        hits = [pattern for pattern in wanted if fnmatch.fnmatch(key, pattern)]
        found.update(hits)
        return hits or not wanted

    MODELS.mkdir(parents=True, exist_ok=True)
    if chosen("Avatar_skeleton"):
        glb.write_skeleton(MODELS / "Avatar_skeleton.glb", ["Section_" + section for section in SECTIONS])
    for name in DESCRIPTIONS:
        description = importlib.import_module(name)
        for key, make in description.PARTS.items():
            if not chosen(key):
                continue
            patches = make()
            child = getattr(description, "CHILD", key)
            glb.write_part(MODELS / f"{key}.glb", key, child, patches, getattr(description, "SHAPES", ()))
            print(f"{key}: {sum(len(patch.triangles) for patch in patches)} triangles")
    if chosen("Avatar_animations"):
        import motions
        motion.write(MODELS / "Avatar_animations.glb", MODELS / "Avatar_face_animations.glb", motions.CLIPS)
    for pattern in set(wanted) - found:
        print(f"There is no part {pattern}")


main(sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else [])
