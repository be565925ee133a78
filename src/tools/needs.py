"""What the tools need and a new machine lacks. Each begins by asking for it here, so that it ends with
the command that helps, and not half way."""
import functools
import importlib.util
import pathlib
import shlex
import shutil
import subprocess
import sys

ROOT = pathlib.Path(__file__).resolve().parents[2]

# Python's modules, programs and files, by the package that brings them.
PACKAGES = {
    "numpy": "python3-numpy", "PIL": "python3-pil", "fontTools": "python3-fonttools", "bpy": "blender",
    "rsvg-convert": "librsvg2-bin", "pngquant": "pngquant", "fluidsynth": "fluidsynth", "oggenc": "vorbis-tools",
    "/usr/share/sounds/sf2/FluidR3_GM.sf2": "fluid-soundfont-gm",
}


def _is_there(thing):
    if "/" in thing:
        return pathlib.Path(thing).exists()
    return thing in sys.modules or importlib.util.find_spec(thing) or shutil.which(thing)


def need(*things, then=""):
    """Ends the tool if one of these isn't there. `then`: how it is started, if not by Python."""
    missing = [PACKAGES[thing] for thing in things if not _is_there(thing)]
    if missing:
        then = then or shlex.join(["/usr/bin/python3", *sys.argv])
        sys.exit(f"This needs {', '.join(missing)}:\n    sudo apt-get install {' '.join(missing)}\n    {then}")


@functools.cache
def built(program):
    """One of the project's own programs, as its sources are now."""
    if subprocess.run([ROOT / "scripts/build.sh", "release", program]).returncode:
        sys.exit(1)
    return ROOT / "build/release" / program
