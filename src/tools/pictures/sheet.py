#!/usr/bin/python3
"""Contact sheet of pictures on light and dark ground: sheet.py OUT.png [--size 96] [--label] KEY-OR-FILE ..."""
import argparse
import glob
import io
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

sys.path.append(str(Path(__file__).resolve().parents[1]))

from needs import need  # noqa: E402

need('PIL', 'rsvg-convert')

from PIL import Image, ImageDraw, ImageFont  # noqa: E402

options = argparse.ArgumentParser()
options.add_argument('out')
options.add_argument('files', nargs='+')
options.add_argument('--size', type=int, default=96)
options.add_argument('--columns', type=int, default=12)
options.add_argument('--label', action='store_true')
options.add_argument('--ground', default='#F6ECDD,#3B3355')
options = options.parse_args()
options.ground = options.ground.split(',')
CONTENT = Path(__file__).parents[3] / 'content'
options.files = [f if '/' in f else str(next(CONTENT.rglob(f'{glob.escape(f)}.[sp][vn]g'))) for f in options.files]


def load(path):
    if path.endswith('.svg'):
        data = subprocess.run(['rsvg-convert', '-h', str(options.size), path], capture_output=True, check=True).stdout
        return Image.open(io.BytesIO(data)).convert('RGBA')
    return Image.open(path).convert('RGBA').resize((options.size, options.size))


with ThreadPoolExecutor(4) as pool:
    images = list(pool.map(load, options.files))
text = 12 if options.label else 0
cell = (max(i.width for i in images) + 10, options.size + 10 + text)
columns = min(options.columns, len(images))
rows = -(-len(images) // columns)
sheet = Image.new('RGBA', (cell[0] * columns, cell[1] * rows * len(options.ground)))
draw = ImageDraw.Draw(sheet)
font = ImageFont.load_default()
for g, ground in enumerate(options.ground):
    draw.rectangle((0, g * rows * cell[1], sheet.width, (g + 1) * rows * cell[1]), fill=ground)
    for i, image in enumerate(images):
        x, y = i % columns * cell[0] + 5, (g * rows + i // columns) * cell[1] + 5
        sheet.alpha_composite(image, (x, y))
        if options.label:
            name = options.files[i].rsplit('/', 1)[-1].rsplit('.', 1)[0]
            draw.text((x, y + options.size), name[-cell[0] // 6:], fill='#888', font=font)
sheet.convert('RGB').save(options.out)
