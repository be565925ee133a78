#!/usr/bin/python3
"""The hub's pictures: small models, seen by the game's own renderer, so that they are of the same world as the
figure beside them. Writes content/pictures/hub; an argument names a folder for trials instead."""
import base64
import io
import math
import random
import subprocess
import sys
import tempfile
from pathlib import Path

sys.dont_write_bytecode = True
TOOLS = Path(__file__).resolve().parents[1]
sys.path[:0] = [str(TOOLS), str(TOOLS / 'models')]

from needs import ROOT, built, need  # noqa: E402

need('numpy', 'PIL')

from PIL import Image  # noqa: E402

import glb  # noqa: E402
from piece import Piece  # noqa: E402
from shapes import arch, ball, bar, board, box, curve, cylinder, join, rectangle, ring, star, turned  # noqa: E402

VIEW, CARD, BUTTON = 512, 256, 128    # a picture's sides, in pixels: about as large as it is shown, or its edges would be ragged


def piece(key):
    return Piece(key, 0, key, (1, 1, 1))


# --- Houses ---

def window(x, y, width=0.26, height=0.28):
    """Frame and pane, on a wall at z = 0."""
    frame = board(rectangle(width, height, 0.06, 3, x, y), 0.06, 0.015)
    pane = board(rectangle(width - 0.08, height - 0.08, 0.04, 3, x, y + 0.04), 0.075, 0.01)
    return frame, pane


def house(key, width, height, depth, roof, wall='paper'):
    """Its gable faces the front."""
    made, rise = piece(key), width * 0.46
    slope = math.degrees(math.atan2(rise, width / 2))
    front = [(-width / 2, 0), (width / 2, 0), (width / 2, height), (0, height + rise), (-width / 2, height)]
    made.part('Walls', board(front, depth, 0.03), wall)
    made.part('Foot', box(width + 0.06, 0.1, depth + 0.06, 0.03), 'stone')
    length = math.hypot(width / 2, rise) + 0.2
    side = box(length, 0.13, depth + 0.26, 0.05, soft=True).at(-length / 2 + 0.03).turn(z=slope).at(0, height + rise - 0.03)
    made.part('Roof', side.mirrored(), roof)
    made.part('Ridge', bar([(0, height + rise + 0.085, -depth / 2 - 0.11), (0, height + rise + 0.085, depth / 2 + 0.11)], 0.075, 10), roof)
    door = board(arch(0.34, 0.56, 10), 0.08, 0.02).at(0, 0.06, depth / 2)
    made.part('Door frame', board(arch(0.44, 0.62, 10), 0.06, 0.02).at(0, 0.06, depth / 2), 'white')
    made.part('Door', door, 'oak')
    made.part('Knob', ball(0.035, 8, 6).at(0.1, 0.27, depth / 2 + 0.05), 'sun')
    frames, panes = [], []
    beside = [(-width * 0.33, 0.34), (width * 0.33, 0.34)] if width > 1.2 else []
    for x, y in beside + ([(0, height - 0.08)] if height > 0.9 else []):
        for kind, shape in zip((frames, panes), window(x, y)):
            kind.append(shape.at(0, 0, depth / 2))
    for z in (-depth * 0.24, depth * 0.24):
        for y in [0.34] + ([height - 0.16] if height > 0.95 else []):
            for kind, shape in zip((frames, panes), window(z, y)):
                kind.append(shape.turn(y=-90).at(-width / 2))
    made.part('Window frames', frames, 'white')
    return made.part('Windows', panes, 'sky')


def home():
    made = house('home', 1.5, 0.78, 1.15, 'coral')
    made.part('Chimney', box(0.24, 0.6, 0.24, 0.03).at(-0.42, 1.05, -0.2), 'cream')
    made.part('Chimney top', box(0.32, 0.1, 0.32, 0.03).at(-0.42, 1.6, -0.2), 'stone')
    return made


def hall():
    """A meeting place, open to everybody."""
    made = house('hall', 1.5, 0.78, 1.15, 'lilac')
    return made.part('Star', board(star(0.24, 5, 0.55), 0.1, 0.02).at(0, 0.98, 0.6), 'sun')


def lawn(radius, colour='leaf'):
    made = piece('lawn')
    return made.part('Grass', turned([(0, -0.16), (radius * 0.9, -0.16), (radius, -0.1), (radius, -0.02), (radius * 0.97, 0), (0, 0)], 48, 0.04), colour)


def cross(size, width):
    """A cross that lies flat on an upright surface."""
    return join(box(size, width, 0.08, 0.02).at(0, -width / 2), box(width, size, 0.08, 0.02).at(0, -size / 2))


# --- Where one meets others ---

def disco():
    made = piece('disco')
    dice, tiles = random.Random(4), {}
    rows = 9
    for row in range(rows):
        up = (row + 0.5) / rows * 180 - 90
        count = max(5, round(20 * math.cos(math.radians(up))))
        width = 2 * math.pi * math.cos(math.radians(up)) / count
        for i in range(count):
            tile = box(width * 0.88, math.pi / rows * 0.88, 0.1, 0.035).at(0, -math.pi / rows * 0.44, 0.97)
            colour = dice.choice(('white', 'white', 'ice', 'rose', 'sun', 'sky', 'mint', 'lilac'))
            tiles.setdefault(colour, []).append(tile.turn(x=-up).turn(y=360 * i / count))
    made.part('Ball', ball(0.98, 32, 20).at(0, -0.98), 'violet')
    for colour, shapes in tiles.items():
        made.part(colour, shapes, colour, 'metal')
    return made.part('Hanger', [cylinder(0.2, 0.14, 16, 0.03).at(0, 0.98), ring(0.13, 0.06, 20, 8).turn(x=90).at(0, 1.26)], 'silver', 'metal')


def controller():
    made = piece('controller')
    right = [(0, 0.42), (0.42, 0.42), (0.66, 0.36), (0.84, 0.16), (0.95, -0.18), (0.97, -0.46), (0.86, -0.6), (0.7, -0.56), (0.5, -0.32), (0.34, -0.2), (0, -0.2)]
    line = [tuple(p[:2]) for p in curve([(x, y, 0) for x, y in right], 5)]
    outline = line + [(-x, y) for x, y in line[-2:0:-1]]
    parts = [('lilac', board(outline, 0.36, 0.08)), ('white', cross(0.38, 0.13).at(-0.5, 0.09, 0.17))]
    for colour, x, y in (('sun', 0, 0.14), ('mint', 0, -0.14), ('sky', -0.14, 0), ('coral', 0.14, 0)):
        parts.append((colour, cylinder(0.09, 0.08, 20, 0.02).turn(x=90).at(0.5 + x, 0.09 + y, 0.17)))
    for colour, shape in parts:
        made.part(colour, shape.turn(x=-24), colour)
    return made


def plus():
    """A round sign that stands on the lawn."""
    made = piece('plus')
    made.part('Disc', cylinder(0.52, 0.16, 36, 0.04).turn(x=90).at(0, 0.52, -0.08), 'mint')
    return made.part('Plus', cross(0.6, 0.17).at(0, 0.52, 0.08), 'white')


# --- Pictures ---

MODELS = {'home': home, 'hall': hall, 'disco': disco, 'controller': controller, 'plus': plus,
          'blue': lambda: house('blue', 1.0, 0.74, 0.95, 'sky'), 'pink': lambda: house('pink', 1.05, 1.12, 0.95, 'rose'),
          'lawn': lambda: lawn(1.2, 'leaf'), 'wood': lambda: lawn(1.3, 'green'), 'garden': lambda: lawn(1.85, 'leaf')}
HOME = '*lawn@0,0,0,1 *home@-0.08,0.04,0,1 '
PARK = '*lawn@0,0,0,1 Tree_pink@-0.3,0.1,0,0.75 Bench_a@0.55,-0.2,0,0.7 Flowers_white@0.35,0.85,0,0.9'
FOREST = '*wood@0,0,0,1 Tree_dark@-0.4,0.3,0,0.9 Tree_dark@0,-0.75,40,0.75 Tree_dark@0.45,0.7,80,0.6 Mushrooms@0.85,-0.2,0,1.4'
# name: (size, turn, models); each model as KEY@x,z,yaw,scale, with a * if it is one of MODELS
PICTURES = {
    'Icon_Home': (CARD, 25, HOME + 'Bush@0.75,-0.55,0,0.5 Flowers_pink@0.85,0.45,0,0.9'),
    'Icon_Neighbours': (CARD, 25, '*lawn@0,0,0,1 *blue@0.15,-0.52,0,1 *pink@-0.1,0.52,0,1'),
    'Icon_PublicRooms': (CARD, 20, '*disco@0,0,0,1'),
    'Icon_Park': (CARD, 0, PARK),
    'Icon_Forest': (CARD, 0, FOREST),
    'Icon_AddRoom': (BUTTON, 25, HOME + '*plus@0.95,0.35,20,1'),
    'Icon_Clothes': (BUTTON, 120, 'Avatar_skeleton@0,0,0,1 Male_Shirt_C@0,0,0,1'),
    'Icon_Games': (BUTTON, 32, '*controller@0,0,0,1'),
    # In the lists of rooms
    'View_Home': (VIEW, 25, '*garden@0,0,0,1 *home@-0.15,0.05,0,1.2 Tree_pink@-0.75,-1.25,0,0.5 Tree_high@0,1.42,60,0.5 Bush@0.55,-0.9,0,0.55 '
                  'Bench_a@0.85,0.72,0,0.5 Flowers_pink@1.3,0.1,0,1 Flowers_white@1.35,0.4,0,0.9 Flowers_blue@1.05,-0.75,0,0.9 Mushrooms@0.15,-1.35,0,1'),
    'Icon_MeetingPlace': (BUTTON, 25, '*lawn@0,0,0,1 *hall@-0.05,0,0,1'),
    'Icon_ParkRoom': (BUTTON, 0, PARK),
    'Icon_ForestRoom': (BUTTON, 0, FOREST),
}


def photograph(name, folder):
    pixels, turn, things = PICTURES[name]
    group = '+'.join(thing if thing[0] != '*' else str(folder / thing[1:].replace('@', '.glb@', 1)) for thing in things.split())
    out = folder / f'{name}.png'
    subprocess.run([built('look'), group, '--turn', str(turn), '--cutout', '--size', '1024', '--out', out],
                   check=True, stdout=subprocess.DEVNULL)
    picture = Image.open(out).convert('RGBa')     # premultiplied: no dark edges
    picture = picture.crop(picture.getbbox())
    picture.thumbnail((pixels - 4, pixels - 4), Image.LANCZOS)
    height = (picture.height + 5) // 2 * 2 if pixels == VIEW else pixels
    whole = Image.new('RGBa', (pixels, height))
    whole.paste(picture, ((pixels - picture.width) // 2, (height - picture.height) // 2))
    return whole.convert('RGBA')


def svg(picture):
    data = io.BytesIO()
    picture.save(data, 'PNG', optimize=True)
    width, height = picture.width // 2, picture.height // 2   # the atlas holds two pixels for each unit
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">'
            f'<image width="{width}" height="{height}" href="data:image/png;base64,{base64.b64encode(data.getvalue()).decode()}"/></svg>\n')


def main():
    trial = Path(sys.argv[1]) if len(sys.argv) > 1 else None
    with tempfile.TemporaryDirectory() as folder:
        folder = Path(folder)
        for name, make in MODELS.items():
            glb.write(make(), folder / f'{name}.glb')
        for name in PICTURES:
            picture = photograph(name, folder)
            if trial:
                picture.save(trial / f'{name}.png')
            else:
                (ROOT / 'content/pictures/hub' / f'{name}.svg').write_text(svg(picture))


main()
