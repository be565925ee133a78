#!/usr/bin/python3
"""Takes the picture at the README's top: Nora is at home, and a friend comes in. readme/ says how she lives, what
the friend does, and which steps the player takes."""
import os
import re
import sqlite3
import subprocess
import sys
import tempfile
from pathlib import Path

sys.path.append(str(Path(__file__).resolve().parents[1]))

from needs import ROOT, built, need  # noqa: E402

need('PIL')

from PIL import Image  # noqa: E402

STAGE = Path(__file__).resolve().parent / 'readme'
NORA = '1099'
SIZE = 1600, 900


def lay_over(into, *folders):
    """Merges these folders into a new one, which holds links to their files."""
    into.mkdir()
    for name in {path.name for folder in folders for path in folder.iterdir()}:
        paths = [folder / name for folder in folders if (folder / name).exists()]
        if len(paths) > 1:
            lay_over(into / name, *paths)
        else:
            (into / name).symlink_to(paths[0])


def play(folder, steps, *options):
    environment = dict(os.environ, ZAREDO_CONTENT=str(folder / 'content'), SDL_VIDEODRIVER='offscreen', ALSOFT_DRIVERS='null')
    played = subprocess.run([built('client'), '--headless', '--storage', folder, '--drive', STAGE / steps, *options],
                            cwd=folder, env=environment, capture_output=True, text=True)
    if played.returncode:
        sys.exit(played.stderr)


def become_nora(file):
    """Turns the player who has just begun into Nora, for whom all guides are over."""
    world = sqlite3.connect(file)
    account = re.compile(rb'\x07account\x14\0\0..[0-9a-f]*', re.S)
    players = dict(world.execute("SELECT id, content FROM records WHERE kind = 'player'"))
    newcomer = max(players, key=int)
    own = account.search(players[newcomer])[0]
    nora = account.sub(lambda _: own, players[NORA])
    world.execute("UPDATE records SET content = ?, sum = NULL WHERE kind = 'player' AND id = ?", (nora, NORA))
    world.execute("DELETE FROM records WHERE kind = 'player' AND id = ?", (newcomer,))
    world.commit()
    world.close()
    subprocess.run([sys.executable, ROOT / 'tests/play/numbers.py', file, 'contextTutorialId=1000', 'tutorialStatus=3',
                    'experience=120', 'energy=86', 'coins=250', 'silverCoins=640'], check=True)


with tempfile.TemporaryDirectory() as folder:
    folder = Path(folder)
    lay_over(folder / 'content', ROOT / 'content', STAGE / 'content')
    play(folder, 'begin.drive')
    become_nora(folder / 'world.sqlite')
    # Twice as large, so that no edge is ragged.
    play(folder, 'home.drive', '--scene', 'tools/Home', '--size', f'{2 * SIZE[0]}x{2 * SIZE[1]}')
    picture = Image.open(folder / 'home.png').convert('RGB').resize(SIZE, Image.LANCZOS)
    picture.save(ROOT / 'docs/home.jpg', quality=85, optimize=True, progressive=True)
