#!/usr/bin/python3
"""Makes content/sounds from the scores and effects in content/music. Arguments: parts of names to make only
those."""
import importlib
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

HERE = Path(__file__).resolve().parent
CONTENT = HERE.parents[2] / 'content'
sys.dont_write_bytecode = True
sys.path[:0] = [str(HERE), str(HERE.parent), str(CONTENT / 'music')]

from needs import mistake, need  # noqa: E402

need('numpy', 'fluidsynth', '/usr/share/sounds/sf2/FluidR3_GM.sf2', 'oggenc')

import finish  # noqa: E402


def descriptions():
    """name -> what makes it"""
    effects, music = {}, {}
    for path in sorted((CONTENT / 'music').glob('*.py')):
        module = importlib.import_module(path.stem)
        effects |= getattr(module, 'EFFECTS', {})
        music |= getattr(module, 'MUSIC', {})
    return effects, music


def make(name):
    """Runs in a worker process. It words errors itself, as outside of it they no longer tell their file and line."""
    try:
        return made(name)
    except Exception as error:
        sys.exit(mistake(error) or repr(error))


def made(name):
    effects, music = descriptions()
    path = CONTENT / 'sounds' / f'{name}.ogg'
    if name in effects:
        sound = finish.leveled(finish.trimmed(finish.soften(effects[name]())))
        finish.write(path, sound, 4)
    else:
        sound = finish.leveled(finish.soften(music[name](), 9000))
        finish.write(path, sound, 3)
    return f'{name:32}{len(sound) / finish.RATE:6.1f} s {path.stat().st_size / 1024:6.0f} KB  peak {abs(sound).max():.2f}'


def main():
    effects, music = descriptions()
    names = [name for name in effects | music
             if len(sys.argv) == 1 or any(part in name for part in sys.argv[1:])]
    if not names:
        sys.exit(f'No sound has {" or ".join(sys.argv[1:])} in its name')
    (CONTENT / 'sounds').mkdir(exist_ok=True)
    with ProcessPoolExecutor(4) as workers:
        for line in workers.map(make, names):
            print(line)


if __name__ == '__main__':
    main()
