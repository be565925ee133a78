"""What tools need and a new machine may lack. Each tool checks for it first, so that it ends with the
command that installs it, not half way. Mistakes in descriptions are reported with file and line."""
import functools
import importlib.util
import linecache
import pathlib
import shlex
import shutil
import subprocess
import sys
import traceback

ROOT = pathlib.Path(__file__).resolve().parents[2]

# Modules, programs and files, each with the Debian package that brings it.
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
    """Builds one of the project's own programs, and gives its path."""
    if subprocess.run([ROOT / "scripts/build.sh", "release", program]).returncode:
        sys.exit(1)
    return ROOT / "build/release" / program


def chosen(kind, name, known):
    """What a description means by a name."""
    if name not in known:
        raise ValueError(f'there is no {kind} "{name}", but {", ".join(known)}')
    return known[name]


# What Python says about a description, and what that means to a designer.
PLAIN = {"unterminated string literal": "a quote is missing", "utf-8": "save this file in UTF-8"}


def mistake(error):
    """Where a designer's file is wrong, and how; None if it's the tool that is."""
    frames = [(frame.f_code, line) for frame, line in traceback.walk_tb(error.__traceback__)
              if frame.f_globals["__name__"] != "__main__"]
    rows = [i for i, (code, _) in enumerate(frames) if code.co_name == "<module>" and str(ROOT) in code.co_filename]
    inside = [i for i, (code, _) in enumerate(frames) if str(ROOT / "content") in code.co_filename]
    words = f"there is no {error}" if isinstance(error, KeyError) else str(error)
    if isinstance(error, SyntaxError):
        file, line, words = error.filename, error.lineno, error.msg
    elif rows or inside:
        place = (rows or inside)[-1]
        while place + 1 in inside and not frames[place + 1][0].co_argcount:
            place += 1  # what takes no arguments was called rightly: it is wrong itself
        file, line = frames[place][0].co_filename, frames[place][1]
    else:
        return None
    words = next((plain for python, plain in PLAIN.items() if python in words.lower()), words)
    return f"{pathlib.Path(file).relative_to(ROOT)}, line {line}: {words}\n    {linecache.getline(file, line).strip()}"


def _tell(kind, error, trace):
    if kind is KeyboardInterrupt:
        return
    words = mistake(error)
    if words:
        print(words, file=sys.stderr)
    else:
        sys.__excepthook__(kind, error, trace)


sys.excepthook = _tell
