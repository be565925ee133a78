#!/usr/bin/python3
"""Draws the pictures in content/pictures anew, by the functions in this folder. With parts of keys as arguments it
draws the pictures that have these in their keys, also new ones."""
import importlib
import io
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

sys.path.append(str(Path(__file__).resolve().parents[1]))

from needs import need  # noqa: E402

need('PIL', 'fontTools', 'rsvg-convert')

from PIL import Image  # noqa: E402

from picture import PICTURES  # noqa: E402

HERE = Path(__file__).parent
PICTURE_FOLDER = HERE.parents[2] / 'content' / 'pictures'

for module in sorted(HERE.glob('draw_*.py')):
    importlib.import_module(module.stem)

SQUARE = 'viewBox="0 0 128 128"'


def fitted(text):
    """Widens the view of a drawing that reaches beyond its edges."""
    if SQUARE not in text:
        return text
    wide = text.replace(SQUARE, 'viewBox="-32 -32 192 192"')
    drawn = subprocess.run(['rsvg-convert', '-w', '384', '-h', '384'], input=wide.encode(), capture_output=True, check=True).stdout
    left, top, right, bottom = (v / 2 - 32 for v in Image.open(io.BytesIO(drawn)).getchannel('A').getbbox())
    if min(left, top) >= 0 and max(right, bottom) <= 128:
        return text
    size = max(right - left, bottom - top, 128 if right - left < 122 and bottom - top < 122 else 0) + 2
    x, y = (min(max((a + b) / 2 - size / 2, b - size + 1), a - 1) for a, b in ((left, right), (top, bottom)))
    return text.replace(SQUARE, f'viewBox="{x:.4g} {y:.4g} {size:.4g} {size:.4g}"')


def write(key, group, text):
    path = PICTURE_FOLDER / group / f'{key}.svg'
    path.parent.mkdir(parents=True, exist_ok=True)
    if group not in ('white', 'scenery'):
        text = fitted(text)
    if not path.exists() or path.read_text() != text:
        path.write_text(text)


def is_wanted(key, group):
    """A drawing without a file isn't shown anywhere: it is written only if an argument names it."""
    named = sys.argv[1:]
    return any(part in key for part in named) if named else (PICTURE_FOLDER / group / f'{key}.svg').exists()


wanted = [(key, group, make()) for key, (group, make) in sorted(PICTURES.items()) if is_wanted(key, group)]
with ThreadPoolExecutor(4) as pool:
    list(pool.map(lambda entry: write(*entry), wanted))
