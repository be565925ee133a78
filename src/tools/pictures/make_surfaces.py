#!/usr/bin/python3
"""Writes the looks of walls, floors, frames and stickers: textures, their materials, the pictures on their cards and
the two catalogs. Draws everything, or only the patterns that are named by their numbers. The sheets of stickers are
made of make.py's pictures."""
import io
import json
import subprocess
import sys
from collections import Counter
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path
from xml.sax.saxutils import quoteattr

TOOLS = Path(__file__).resolve().parents[1]
sys.path += [str(TOOLS), str(TOOLS / 'catalogs')]

from needs import need  # noqa: E402

need('PIL', 'fontTools', 'rsvg-convert', 'pngquant')

from PIL import Image  # noqa: E402

import draw_stickers as stickers  # noqa: E402
from paintings import PAINTINGS  # noqa: E402
from palette import *  # noqa: E402
from patterns import FLOORS, WALLS, painted, tile  # noqa: E402
from picture import Picture  # noqa: E402
from shapes import *  # noqa: E402
from spreadsheet import Spreadsheet, bring_in  # noqa: E402
from tiles import Tile  # noqa: E402

CONTENT = Path(__file__).resolve().parents[3] / 'content'
CHOSEN = {int(word) if word.isdecimal() else word for word in sys.argv[1:]}    # empty: all
BIG = (22, 23)           # floors whose picture is laid out twice as large
CELL = 192               # a sticker's side on its sheet, in pixels
DUST = '#D9C4A8'
WATER = '#D6E6F5'


def draw(svg, size):
    return subprocess.run(['rsvg-convert', '-w', str(size), '-h', str(size)], input=svg.encode(), capture_output=True, check=True).stdout


def save(path, data):
    path.parent.mkdir(parents=True, exist_ok=True)
    if not path.exists() or path.read_bytes() != data:
        path.write_bytes(data)


def squeezed(png, colours=128):
    return subprocess.run(['pngquant', '--strip', '--speed', '1', '--quality', '70-98', str(colours), '-'], input=png, capture_output=True, check=True).stdout


# --- Patterns and paintings ---

def drawn(row):
    number, _, _, design, *colours = row
    if number >= 1000:
        t = Tile()
        design(t)
        return t
    try:
        return tile(design, *colours)
    except (KeyError, TypeError, ValueError) as error:
        sys.exit(f'patterns.py: {number}: ' + (f'there is no {error}' if isinstance(error, KeyError) else str(error)))


WHOLE = ('stripes', 'checks', 'clouds', 'cassettes', 'basket', 'branches', 'puzzle_mats', 'quiet_boards')


def card(t, row):
    """A swatch. White patterns are shown more strongly than they are, or nobody could tell them apart; checks and
    drawings are clear enough."""
    number, _, _, design, *colours = row
    p = Picture(48, 48)
    p.count = t.count        # goes on counting, so that no SVG id comes twice
    outline = box(7, 7, 114, 114, 22)
    p.flat(box(2, 2, 124, 124, 27), '#8D86A6')
    p.defs += t.defs
    paintable = number < 1000 and design.__name__ not in ('drawings', 'checks') and all(
        min(rgb(c)) > 205 and max(rgb(c)) - min(rgb(c)) < 25 for c in colours if str(c)[0] == '#')
    look = ''
    if paintable:
        p.defs.append('<filter id="clear" color-interpolation-filters="sRGB"><feComponentTransfer>'
                      + ''.join(f'<feFunc{c} type="linear" slope="2" intercept="-1"/>' for c in 'RGB')
                      + '</feComponentTransfer></filter>')
        look = ' filter="url(#clear)"'
    scale = 0.45 if number >= 1000 or design.__name__ in WHOLE else 0.62
    with p.inside(outline):
        p.add(f'<g transform="translate(7 7) scale({scale})"{look}>{"".join(t.body)}</g>')
        if number in (0, 500):   # no pattern
            p.stroke(oval(64, 64, 26), '#B4AEC6', 9)
            p.stroke(line((46, 82), (82, 46)), '#B4AEC6', 9)
    return p.svg()


def write_pattern(row):
    number, t = row[0], drawn(row)
    png = draw(t.svg(), 256)
    save(CONTENT / 'textures' / 'patterns' / f'Pattern_{number}.png', squeezed(png))
    save(CONTENT / 'pictures' / 'patterns' / f'Snapshot_Pattern_{number}.svg', card(t, row).encode())


def painted_textures():
    """(floor, texture) of floors whose paint needs another texture; draws what no floor has yet."""
    names = {row[3:]: f'Pattern_{row[0]}' for row in FLOORS if not isinstance(row[-1], dict)}
    for row in FLOORS:
        look = painted(row)
        if look and look not in names:
            names[look] = f'Pattern_{row[0]}_painted'
            if row[0] in CHOSEN or not CHOSEN:
                save(CONTENT / 'textures' / 'patterns' / f'{names[look]}.png', squeezed(draw(tile(*look).svg(), 256)))
        if look:
            yield row[0], names[look]


def material(key, shader, **properties):
    return f'    <material key="{key}" shader="{shader}"' + ''.join(f' {name}={quoteattr(value)}' for name, value in properties.items()) + '/>'


def write_materials(name, story, lines):
    save(CONTENT / 'materials' / f'{name}.xml', '\n'.join(
        ['<?xml version="1.0" encoding="UTF-8"?>', f'<!-- {story} -->', '<materials>', *lines, '</materials>', '']).encode())


def write_catalog(name, rows):
    text = '{"list": [\n' + ',\n'.join('  ' + json.dumps(row, ensure_ascii=False) for row in rows) + '\n]}\n'
    save(CONTENT / 'catalogs' / name, text.encode())


def add_to_sheet(name, rows):
    """Gives new rows a line in their sheet, where designers change names, levels and prices."""
    sheet = Spreadsheet(f'Tollivar - Data - {name}.csv')
    known = {line['Id'] for line in sheet.lines}
    for row in rows:
        if str(row['idItem']) in known:
            continue
        cost = (row['silverPrice'], 'Silver') if row['currencyType'] else (row['price'], 'Gold')
        sheet.add(dict(enumerate((row['nameItem'], row['idItem'], row['nameSnaphsot'], '', '', row['level'], *cost))))


def price(level, special):
    """What is special costs gold, the rest silver."""
    if special:
        return dict(price=10 + 5 * level, silverPrice=0, currencyType=0)
    return dict(price=0, silverPrice=30 + 20 * level, currencyType=1)


def base(number, name, key, snapshot, level, special):
    none = number in (0, 500)
    cost = dict(price=0, silverPrice=0, currencyType=0) if none else price(level, special)
    return dict(activeInCatalog=not none, idItem=number, enable=True, orderInCatalog=0, nameItem=name, namePrefab=key,
                nameSnaphsot=snapshot, **cost, level=level)


def texture_rows():
    for rows in (FLOORS, WALLS, PAINTINGS):
        for row in rows:
            special = rows is PAINTINGS or row[3].__name__ in ('drawings', 'dance_floor', 'clouds', 'branches', 'scales')
            yield dict(base(row[0], row[2], f'Mat_Pattern_{row[0]}', f'Snapshot_Pattern_{row[0]}', row[1], special),
                       tilingx=0.0, tilingy=0.0, offsetx=0.0, offsety=0.0)


# --- Stickers ---

def sticker_rows():
    for number in range(128):
        sheet, cell = divmod(number, 16)
        level = 1 if number < 16 else 1 + round(9 * (number - 15) / 112)
        name = stickers.name_of(number) if number else 'No sticker'
        yield dict(base(number, name, f'Mat_Stickers_{sheet + 1}', stickers.key_of(number), level, sheet in (4, 7)),
                   offsetx=cell % 4 * 0.25, offsety=-(cell // 4) * 0.25, scaleHolderx=1.0, scaleHoldery=1.0)


def write_sheet(sheet):
    image = Image.new('L', (CELL * 4, CELL * 4))
    room = CELL // 16        # a margin, so that no neighbour shows
    for cell in range(16):
        number = sheet * 16 + cell
        if not number:
            continue
        svg = (CONTENT / 'pictures' / 'stickers' / f'{stickers.key_of(number)}.svg').read_text()
        ink = Image.open(io.BytesIO(draw(svg, CELL - 2 * room))).getchannel('A')
        image.paste(ink, (cell % 4 * CELL + room, cell // 4 * CELL + room))
    white = Image.new('L', image.size, 255)
    data = io.BytesIO()
    Image.merge('LA', (white, image)).save(data, 'PNG', optimize=True)
    save(CONTENT / 'textures' / 'stickers' / f'Stickers_{sheet + 1}.png', data.getvalue())


# --- Effects and the floor that falls ---

def soft_disc(p):
    p.defs.append('<radialGradient id="soft"><stop offset="0" stop-color="#fff"/><stop offset="0.45" stop-color="#fff" stop-opacity="0.8"/>'
                  '<stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>')
    p.flat(oval(64, 64, 62), 'url(#soft)')


def glow(p):
    """A lamp's glow, brightest around the lamp."""
    stops = ((0, 0.9), (0.25, 0.82), (0.42, 0.6), (0.6, 0.3), (0.8, 0.08), (1, 0))
    p.defs.append('<radialGradient id="glow">' + ''.join(f'<stop offset="{at}" stop-color="#fff" stop-opacity="{much}"/>' for at, much in stops) + '</radialGradient>')
    p.flat(oval(64, 64, 64), 'url(#glow)')


def dancing(p):
    """The light of a disco ball on a dark floor: bright in the middle, with rings of flecks."""
    p.defs.append('<radialGradient id="night"><stop offset="0.3" stop-color="#1C1048" stop-opacity="0"/><stop offset="1" stop-color="#1C1048" stop-opacity="0.72"/></radialGradient>'
                  '<radialGradient id="fleck"><stop offset="0.35" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>')
    p.flat('M0 0h128v128h-128z', 'url(#night)')
    for ring in range(5):
        count = 7 + 5 * ring
        for i in range(count):
            turn = 360 / count * (i + ring % 2 / 2)
            p.add(f'<ellipse cx="{12 + 11 * ring}" rx="{1.8 + 0.4 * ring:.1f}" ry="{1.5 + 0.15 * ring:.2f}" fill="url(#fleck)" opacity="{0.85 - 0.1 * ring:.2f}" '
                  f'transform="translate(64 64) rotate({turn:.1f})"/>')


def puff(p):
    """A puff of dust. On a white floor only its darker edge can be seen."""
    p.defs.append(f'<radialGradient id="puff"><stop offset="0.3" stop-color="#fff" stop-opacity="0.9"/><stop offset="0.7" stop-color="{DUST}" stop-opacity="0.6"/>'
                  f'<stop offset="1" stop-color="{DUST}" stop-opacity="0"/></radialGradient>')
    p.flat(oval(64, 64, 62), 'url(#puff)')


def target(p):
    for colour, more in ((SKY, 14), (WHITE, 0)):     # the edge is for white floors
        p.stroke(oval(64, 64, 49), colour, 12 + more)
        p.flat(oval(64, 64, 24 + more / 2), colour)


def leaf_alone(p):
    p.flat(leaf(10, 64, 108, 66), WHITE)
    p.stroke(line((26, 64), (96, 64)), INK, 5, 0.25)


def water(p):
    """Lighter bands that drift along with a river; laid out again and again."""
    p.flat('M0 0h128v128h-128z', WATER)
    for x, y, length in ((30, 10, 26), (92, 22, 32), (40, 42, 34), (100, 58, 22), (34, 74, 24), (88, 88, 34), (34, 108, 30), (102, 116, 20)):
        for part, opacity in ((1, 0.4), (0.7, 0.6)):
            p.flat(oval(x, y, length * part, 3.6 * part), WHITE, opacity)


EFFECTS = {   # white, to be tinted
    'Effect_Dust': soft_disc, 'Effect_Glow': glow, 'Effect_Puff': puff, 'Effect_Target': target, 'Effect_Leaf': leaf_alone,
    'Effect_Water': water, 'Effect_Dancing': dancing,
    'Effect_Spark': lambda p: p.flat(star(64, 64, 62, 4, 0.3, 4), WHITE),
    'Effect_Star': lambda p: p.flat(star(64, 68, 58), WHITE),
    'Effect_Heart': lambda p: p.flat(heart(64, 64, 56), WHITE),
    'Effect_Confetti': lambda p: p.flat(box(34, 10, 60, 108, 12), WHITE),
    'Effect_Bubble': lambda p: (p.flat(oval(64, 64, 56), WHITE, 0.25), p.stroke(oval(64, 64, 54), WHITE, 7), p.shine(44, 42, 14, 9, -40, 1)),
}


def game_tiles():
    """Six looks of a tile; the second is the safe one, the last the one to leave. The marks are turned,
    since one sees the tiles across their corners."""
    p = Picture(512, 512, (0, 0, 512, 512))
    marks = (lambda x, y: star(x, y, 30), lambda x, y: heart(x, y, 28), lambda x, y: blossom(x, y, 30), lambda x, y: star(x, y, 32, 4, 0.42, 5),
             lambda x, y: oval(x, y, 24), None)
    for i, colour in enumerate((SKY, MINT, SUN, LILAC, ROSE, DANGER)):
        x, y = i % 4 * 128, i // 4 * 128
        p.flat(f'M{x} {y}h128v128h-128z', shade(colour))
        p.flat(box(x + 6, y + 6, 116, 116, 20), colour)
        p.flat(box(x + 18, y + 18, 92, 92, 16), light(colour, 0.35))
        p.add(f'<g transform="rotate(45 {x + 64} {y + 64})">')
        if marks[i]:
            p.flat(marks[i](x + 64, y + 64), PAPER)
        else:
            p.stroke(line((x + 44, y + 44), (x + 84, y + 84)), PAPER, 16)
            p.stroke(line((x + 84, y + 44), (x + 44, y + 84)), PAPER, 16)
        p.add('</g>')
    return p.svg()


EFFECT_SIZES = {'Effect_Target': 128, 'Effect_Dancing': 256}


def write_effect(key):
    p = Picture()
    EFFECTS[key](p)
    save(CONTENT / 'textures' / 'effects' / f'{key}.png', draw(p.svg(), EFFECT_SIZES.get(key, 64)))


EVERY = (*FLOORS, *WALLS, *PAINTINGS)


def mistakes():
    numbers = Counter(row[0] for row in EVERY)
    yield from (f'the number {number} comes twice' for number, count in numbers.items() if count > 1)
    yield from (f'there is no number {number}' for number in CHOSEN - set(numbers))
    for number, _, _, design, *_ in EVERY:
        if not callable(design):
            yield f'{number} needs a level, a name and a design, in this order'


if wrong := list(mistakes()):
    sys.exit('patterns.py: ' + '\n             '.join(wrong))
bring_in('textures', 'stickers', quiet=True)    # first: a mistake in the sheets must not stop the drawing half way
with ThreadPoolExecutor(4) as pool:
    list(pool.map(write_pattern, [row for row in EVERY if row[0] in CHOSEN or not CHOSEN]))
    if not CHOSEN:
        list(pool.map(write_sheet, range(8)))
        list(pool.map(write_effect, EFFECTS))
        save(CONTENT / 'textures' / 'effects' / 'GameRoomTile.png', squeezed(draw(game_tiles(), 512)))

under_paint = dict(painted_textures())
write_materials('patterns', 'Written by src/tools/pictures/make_surfaces.py. A floor lays its picture out eight times.', [
    material(f'Mat_Pattern_{row[0]}', 'texture', _BaseColor='#FFFFFFFF', _BaseMap=f'Pattern_{row[0]}',
             **(dict(_PaintedMap=under_paint[row[0]]) if row[0] in under_paint else {}),
             **(dict(_Glow='0.96') if row[3].__name__ == 'dance_floor' else {}),
             **(dict(_Tiling='4,4,0,0' if row[0] in BIG else '8,8,0,0') if row[0] < 500 else {})) for row in EVERY])
write_materials('stickers', 'Written by src/tools/pictures/make_surfaces.py.', [
    material(f'Mat_Stickers_{n}', 'sticker', _BaseColor='#FFFFFFFF', _BaseMap=f'Stickers_{n}') for n in range(1, 9)])
for catalog, sheet, rows in (('TexturesCatalog.json', 'Patterns_04', list(texture_rows())),
                             ('StickersCatalog.json', 'Stickers_05', list(sticker_rows()))):
    write_catalog(catalog, rows)
    add_to_sheet(sheet, rows)
# The catalogs are written anew, without what designers changed in the sheets: bring that back.
bring_in('textures', 'stickers')
