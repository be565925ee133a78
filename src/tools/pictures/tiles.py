"""Seamless patterns for floors and walls. A design takes its colours; the list of what exists is in patterns.py.
One tile is 256 wide: two cells of a floor, or one band of a wall."""
from contextlib import contextmanager
from math import cos, hypot, pi, sin, sqrt
from random import Random

from motifs import MOTIFS
from needs import chosen
from palette import *
from picture import Picture
from shapes import *

SIZE = 256
MILK, CHALK = '#FFFFFF', '#E7E3EA'     # white, which can be tinted in any colour, and its quiet shade


class Tile(Picture):
    def __init__(self):
        super().__init__(SIZE, SIZE, (0, 0, SIZE, SIZE))

    def fill(self, colour):
        self.flat(f'M0 0H{SIZE}V{SIZE}H0z', colour)

    @contextmanager
    def around(self):
        """Whatever the `with` block draws over an edge goes on at the opposite one."""
        before, self.body = self.body, []
        yield
        drawn, self.body = ''.join(self.body), before
        ident = self.name('w')
        self.add(f'<g id="{ident}">{drawn}</g>')
        for x in (-SIZE, 0, SIZE):
            for y in (-SIZE, 0, SIZE):
                if x or y:
                    self.add(f'<use href="#{ident}" x="{x}" y="{y}"/>')


def soft(colour, share=0.5):
    """The quiet line between two pieces of the same colour."""
    return mix(colour, shade(shade(colour)), share)


def apart(chance, count, distance):
    """Random places that keep their distance, also across the edges."""
    places, tries = [], 0
    while len(places) < count and tries < 6000:
        tries += 1
        x, y = chance.uniform(0, SIZE), chance.uniform(0, SIZE)
        if all(hypot(min(abs(x - a), SIZE - abs(x - a)), min(abs(y - b), SIZE - abs(y - b))) > distance for a, b in places):
            places.append((x, y))
    return places


def steps(count, half=True):
    """Places in staggered rows."""
    rows = count + count % 2     # an odd number of rows wouldn't fit together at the edge
    for row in range(rows):
        for i in range(count):
            yield (i + (0.5 if half and row % 2 else 0) + 0.25) * SIZE / count, (row + 0.5) * SIZE / rows, row * count + i


# --- Wood ---

def board(t, x, y, w, h, colour, chance, gap=0.8):
    """One board with its light upper edge and a little grain."""
    tone = mix(colour, light(colour) if chance.random() < 0.5 else shade(colour), chance.uniform(0, 0.34))
    t.flat(box(x + gap, y + gap, w - 2 * gap, h - 2 * gap, 3), tone)
    along = w >= h
    t.stroke(line((x + 3, y + 2.4), (x + w - 3, y + 2.4)) if along else line((x + 2.4, y + 3), (x + 2.4, y + h - 3)), WHITE, 1.6, 0.35)
    for _ in range(2):
        a, b = sorted((chance.uniform(0.08, 0.5), chance.uniform(0.5, 0.92)))
        c = chance.uniform(0.3, 0.8)
        p, q = ((x + w * a, y + h * c), (x + w * b, y + h * c)) if along else ((x + w * c, y + h * a), (x + w * c, y + h * b))
        t.stroke(line(p, q), soft(tone, 0.32), 1.6)


def planks(t, colour, rows=4, seed=1, gap=0.8):
    chance, h = Random(seed), SIZE / rows
    t.fill(soft(colour, 0.9))
    with t.around():
        for row in range(rows):
            cut = (row * 0.37 % 1) * SIZE
            first = SIZE * (0.44 + 0.12 * (row % 3))
            board(t, cut, row * h, first, h, colour, chance, gap)
            board(t, cut + first, row * h, SIZE - first, h, colour, chance, gap)


def quiet_boards(t, colour):
    """The bare floor: boards that one hardly sees, so that paint alone speaks."""
    t.fill(colour)
    for row in range(4):
        t.flat(f'M0 {row * 64}H256V{row * 64 + 2.4}H0z', soft(colour, 0.55))
        t.flat(f'M0 {row * 64 + 2.4}H256V{row * 64 + 5}H0z', WHITE, 0.5)
        x = (40, 168, 96, 224)[row]
        t.flat(f'M{x} {row * 64}h2.4v64h-2.4z', soft(colour, 0.5))


def herringbone(t, colour, second=None, w=64, seed=2):
    chance = Random(seed)
    t.fill(soft(colour, 0.9))
    with t.around():
        for start in range(0, SIZE // w, 4):
            for n in range(4):
                for k in range(SIZE // w // 4):
                    x, y = (start + n) * w, (n + k * 4) * w
                    board(t, x, y, 2 * w, w, colour, chance)
                    board(t, x, y + w, w, 2 * w, second or colour, chance)


def basket(t, colour, second=None, seed=3):
    chance = Random(seed)
    t.fill(soft(colour, 0.9))
    for i in range(2):
        for j in range(2):
            for k in range(4):
                if (i + j) % 2:
                    board(t, i * 128, j * 128 + k * 32, 128, 32, second or colour, chance)
                else:
                    board(t, i * 128 + k * 32, j * 128, 32, 128, colour, chance)


def chevron(t, *colours):
    t.fill(soft(colours[0], 0.9))
    with t.around():
        for column in range(4):
            x, lean = column * 64, 36 if column % 2 else -36
            for row in range(-1, 8):
                y = row * 32 + (0 if lean < 0 else -36)
                c = colours[row % len(colours)]
                t.flat(corners([(x + 1, y + 1), (x + 63, y + lean + 1), (x + 63, y + lean + 31), (x + 1, y + 31)], 2),
                       mix(c, shade(c), 0.3 * (column % 2)))


# --- Stone and tiles ---

def slab(t, x, y, w, h, colour, r=6, gap=2.2):
    t.flat(box(x + gap, y + gap, w - 2 * gap, h - 2 * gap, r), soft(colour, 0.45))
    t.flat(box(x + gap, y + gap, w - 2 * gap, h - 2 * gap - 3, r), colour)
    t.stroke(line((x + gap + r, y + gap + 2), (x + w - gap - r, y + gap + 2)), WHITE, 2, 0.5)


def checks(t, first, second, count=4):
    d = SIZE / count
    t.fill(soft(first, 0.8))
    for i in range(count):
        for j in range(count):
            slab(t, i * d, j * d, d, d, second if (i + j) % 2 else first, 5, 5.6 / count)


def mosaic(t, *colours, count=8, seed=4):
    chance, d = Random(seed), SIZE / count
    t.fill(soft(colours[0], 0.55))
    for i in range(count):
        for j in range(count):
            slab(t, i * d, j * d, d, d, chance.choice(colours), 5, 1.6)


def offset_tiles(t, colour, grout, rows=8, across=4):
    h, w = SIZE / rows, SIZE / across
    t.fill(grout)
    with t.around():
        for row in range(rows):
            for i in range(across):
                slab(t, (i + row % 2 / 2) * w, row * h, w, h, colour, 4, 1.8)


def bricks(t, colour, grout, seed=5):
    chance = Random(seed)
    t.fill(grout)
    with t.around():
        for row in range(8):
            for i in range(4):
                slab(t, (i + row % 2 / 2) * 64, row * 32, 64, 32, mix(colour, shade(colour), chance.uniform(0, 0.4)), 5, 2)


def hexagons(t, *colours, line_colour=None):
    w, s = SIZE / 5, SIZE / 6
    t.fill(line_colour or soft(colours[0], 0.7))
    with t.around():
        for row in range(6):
            for i in range(5):
                x, y = (i + row % 2 / 2) * w, row * s
                r, k = w / sqrt(3) - 1.6, s / 1.5 / (w / sqrt(3))
                c = colours[(i * 2 + row * (len(colours) - 1)) % len(colours)]
                t.flat(corners([(a, y + (b - y) * k) for a, b in round_about(x, y, [r] * 6)], 3), c)


def octagons(t, colour, dots):
    t.fill(soft(colour, 0.7))
    with t.around():
        for i in range(3):
            for j in range(3):
                d = SIZE / 3
                x, y = i * d, j * d
                t.flat(corners([(x + 25, y + 1.5), (x + d - 25, y + 1.5), (x + d - 1.5, y + 25), (x + d - 1.5, y + d - 25),
                                (x + d - 25, y + d - 1.5), (x + 25, y + d - 1.5), (x + 1.5, y + d - 25), (x + 1.5, y + 25)], 4), colour)
                t.flat(corners([(x, y - 22), (x + 22, y), (x, y + 22), (x - 22, y)], 3), dots)


def terrazzo(t, ground, *chips, seed=6):
    chance = Random(seed)
    t.fill(ground)
    with t.around():
        for i, (x, y) in enumerate(apart(chance, 74, 21)):
            r = chance.uniform(4, 11)
            points = round_about(x, y, [r * chance.uniform(0.6, 1.25) for _ in range(5)], chance.uniform(0, 360))
            t.flat(corners(points, 3), chips[i % len(chips)])


def cobbles(t, colour, grout, seed=7):
    chance = Random(seed)
    t.fill(grout)
    with t.around():
        for row in range(5):
            for i in range(5):
                x, y, d = (i + row % 2 / 2 + 0.5) * 51.2, (row + 0.5) * 51.2, 24
                points = round_about(x, y, [d * chance.uniform(0.9, 1.12) for _ in range(8)], chance.uniform(0, 45))
                c = mix(colour, shade(colour), chance.uniform(0, 0.5))
                t.flat(smooth(points), soft(c, 0.55))
                with t.moved(0, -2.4):
                    t.flat(smooth(points), c)
                t.stroke(arc(x, y, 15, 215, 285), WHITE, 2.4, 0.4)


def slabs(t, colour, grout):
    chance = Random(8)
    t.fill(grout)
    with t.around():
        for x, y, w, h in ((0, 0, 2, 2), (2, 0, 1, 1), (3, 0, 1, 2), (2, 1, 1, 2), (0, 2, 1, 1), (1, 2, 1, 2), (3, 2, 2, 1), (0, 3, 1, 1),
                           (2, 3, 2, 1)):
            slab(t, x * 64, y * 64, w * 64, h * 64, mix(colour, shade(colour), chance.uniform(0, 0.35)), 8, 2.4)


def marble(t, colour, vein, count=2):
    d = SIZE / count
    chance = Random(9)
    t.fill(soft(colour, 0.5))
    for i in range(count):
        for j in range(count):
            slab(t, i * d, j * d, d, d, colour, 4, 1.6)
            with t.inside(box(i * d + 2, j * d + 2, d - 4, d - 7, 4)):
                for k in range(3):
                    x = i * d + chance.uniform(-0.2, 0.9) * d
                    points = [(x + q * d * 0.22 + chance.uniform(-9, 9), j * d - 8 + q * (d + 16) / 4) for q in range(5)]
                    t.stroke(smooth(points, False), vein, chance.uniform(1.5, 4.5), 0.7)


def chocolate(t, colour):
    t.fill(soft(colour, 1))
    for i in range(4):
        for j in range(4):
            x, y = i * 64, j * 64
            t.flat(box(x + 2, y + 2, 60, 60, 7), shade(colour))
            t.flat(box(x + 2, y + 2, 60, 55, 7), colour)
            t.flat(box(x + 13, y + 12, 38, 34, 5), light(colour, 0.16))


def dance_floor(t, *colours):
    t.fill(INK)
    for i in range(4):
        for j in range(4):
            c = colours[(i + j * 2) % len(colours)]
            t.flat(box(i * 64 + 3, j * 64 + 3, 58, 58, 9), c)
            t.flat(box(i * 64 + 11, j * 64 + 11, 42, 42, 8), light(c, 0.45))


def puzzle_mats(t, first, second):
    """Foam squares that hold on to each other."""
    t.fill(first)
    d, r = SIZE / 2, 13
    mats = ((0, 0, second), (1, 1, second), (1, 0, first), (0, 1, first))
    with t.around():
        for i, j, c in mats:
            t.stroke(f'M{i * d} {j * d}h{d}v{d}h{-d}z', soft(first, 0.5), 3)
            t.flat(f'M{i * d} {j * d}h{d}v{d}h{-d}z', c)
    with t.around():
        for i, j, c in mats:     # a tab to the right and one downwards
            for x, y in (((i + 1) * d + r * 0.6, (j + 0.5) * d), ((i + 0.5) * d, (j + 1) * d + r * 0.6)):
                t.stroke(oval(x, y, r), soft(first, 0.5), 3)
                t.flat(oval(x, y, r), c)
        for i, j, c in mats:
            t.flat(box((i + 1) * d - 9, (j + 0.5) * d - 9, 12, 18, 1), c)
            t.flat(box((i + 0.5) * d - 9, (j + 1) * d - 9, 18, 12, 1), c)


def leaves(t, ground, *colours, seed=15):
    chance = Random(seed)
    t.fill(ground)
    with t.around():
        for i, (x, y) in enumerate(apart(chance, 30, 36)):
            turn = chance.uniform(0, 360)
            t.flat(leaf(x, y, 38, 22, turn), colours[i % len(colours)])
            t.stroke(line((x, y), (x + 27 * cos(turn * pi / 180), y + 27 * sin(turn * pi / 180))), soft(colours[i % len(colours)], 0.6), 2)


# --- Cloth ---

def carpet(t, colour):
    t.fill(colour)
    with t.around():
        for x, y, i in steps(8):
            t.stroke(arc(x, y, 10, 200, 340), soft(colour, 0.85), 4.4)


def stripes(t, *colours, widths=None, across=False):
    widths = widths or [SIZE / len(colours)] * len(colours)
    at_ = 0
    while at_ < SIZE - 0.01:
        for colour, width in zip(colours, widths):
            t.flat(f'M0 {at_:g}H256v{width:g}H0z' if across else f'M{at_:g} 0V256h{width:g}V0z', colour)
            at_ += width


def gingham(t, ground, colour, count=4):
    d = SIZE / count
    t.fill(ground)
    for i in range(count):
        t.flat(f'M{i * d} 0h{d / 2}V256h{-d / 2}z', colour, 0.45)
        t.flat(f'M0 {i * d}v{d / 2}H256v{-d / 2}z', colour, 0.45)


def tartan(t, ground, wide, thin):
    t.fill(ground)
    for i in range(2):
        a = i * 128
        for path in ('M{0} 0h{1}V256h-{1}z', 'M0 {0}v{1}H256v-{1}z'):
            t.flat(path.format(a + 14, 46), wide, 0.42)
            t.flat(path.format(a + 34, 6), thin, 0.8)
            t.flat(path.format(a + 92, 4), thin, 0.6)


def zigzag(t, *colours, count=4):
    t.fill(colours[0])
    d, h = SIZE / 4, SIZE / count
    with t.around():
        for row in range(count):
            y = (row + 0.05) * h     # or the first row's tips would also show at the foot of a wall
            path = 'M' + 'L'.join(f'{i * d / 2} {y if i % 2 else y + h * 0.5}' for i in range(-1, 10))
            t.add(f'<path d="{path}" fill="none" stroke="{colours[1 + row % (len(colours) - 1)]}" stroke-width="{h * 0.34:g}" stroke-linejoin="round"/>')


def diamonds(t, first, second, thread=None):
    t.fill(first)
    with t.around():
        for i in range(4):
            for j in range(2):
                x, y = i * 64, j * 128
                t.flat(corners([(x, y - 60), (x + 30, y), (x, y + 60), (x - 30, y)], 2), second)
    if thread:
        with t.around():
            for i in range(-4, 5):
                t.stroke(line((i * 64 - 32, 0), (i * 64 + 96, 256)), thread, 2)
                t.stroke(line((i * 64 + 96, 0), (i * 64 - 32, 256)), thread, 2)


def scales(t, *colours, line_colour=None):
    t.fill(colours[0])
    for row in range(8, -1, -1):     # each row lies over the one below, also across the edges
        for i in range(5):
            x, y = (i + row % 2 / 2) * 64, row * 32
            c = colours[(i % 4 + row % 8) % len(colours)]
            t.flat(oval(x, y, 32), line_colour or soft(c, 0.6))
            t.flat(oval(x, y, 28.5), c)
            t.flat(oval(x, y, 14), light(c, 0.4), 0.8)


def fans(t, ground, thread):
    t.fill(ground)
    for row in range(4, -1, -1):
        for i in range(3):
            x, y = (i + row % 2 / 2) * 128, row * 64
            t.flat(oval(x, y, 64), ground)
            for r in (61, 46, 31, 16):
                t.stroke(oval(x, y, r), thread, 4)


def waves(t, ground, *threads):
    t.fill(ground)
    with t.around():
        for row in range(8):
            y = row * 32 + 16
            path = f'M-32 {y}' + ''.join(f'q16 {-18 if (i + row) % 2 else 18} 32 0' for i in range(10))
            t.add(f'<path d="{path}" fill="none" stroke="{threads[row % len(threads)]}" stroke-width="7" stroke-linecap="round"/>')


def triangles(t, *colours):
    t.fill(colours[0])
    with t.around():
        for row in range(4):
            for i in range(4):
                x, y = i * 64 + row % 2 * 32, row * 64
                c = colours[(i * 2 + row) % len(colours)]
                t.flat(corners([(x + 32, y + 6), (x + 58, y + 56), (x + 6, y + 56)], 5), c)


# --- Panels ---

def panelling(t, colour):
    """Upright boards with a groove between them."""
    t.fill(colour)
    for i in range(8):
        x = i * 32
        t.flat(f'M{x} 0h3V256h-3z', soft(colour, 0.7))
        t.flat(f'M{x + 3} 0h3V256h-3z', WHITE, 0.6)


def cassettes(t, colour):
    t.fill(colour)
    for x in (0, 128):
        t.flat(box(x + 14, 20, 100, 216, 8), soft(colour, 0.6))
        t.flat(box(x + 14, 23, 100, 213, 8), light(colour, 0.6))
        t.flat(box(x + 19, 25, 90, 206, 6), soft(colour, 0.3))
        t.flat(box(x + 24, 32, 80, 194, 5), light(colour, 0.2))


def shiplap(t, colour):
    t.fill(colour)
    for i in range(6):
        y = i * 256 / 6
        t.flat(f'M0 {y:g}H256v3H0z', soft(colour, 0.7))
        t.flat(f'M0 {y + 3:g}H256v3H0z', WHITE, 0.55)


def quilt(t, colour):
    t.fill(colour)
    for i in range(-4, 5):
        t.stroke(line((i * 64 - 8, -8), (i * 64 + 264, 264)), soft(colour, 0.55), 4)
        t.stroke(line((i * 64 + 264, -8), (i * 64 - 8, 264)), soft(colour, 0.55), 4)
        t.stroke(line((i * 64 - 8, -4), (i * 64 + 264, 268)), WHITE, 2, 0.4)
    with t.around():
        for i in range(4):
            for j in range(8):
                t.flat(oval(i * 64 + j % 2 * 32, j * 32, 5.5), soft(colour, 0.7))
                t.flat(oval(i * 64 + j % 2 * 32, j * 32 - 1.5, 4), light(colour, 0.5))


# --- The open air ---

def grass(t, colour, *flowers, seed=10):
    chance = Random(seed)
    t.fill(colour)
    with t.around():
        for x, y in apart(chance, 14, 40):
            t.flat(smooth(round_about(x, y, [chance.uniform(16, 28) for _ in range(7)])), mix(colour, shade(colour), 0.22), 0.6)
        for x, y in apart(chance, 70, 22):
            c = chance.choice((light(colour, 0.32), mix(colour, shade(colour), 0.7)))
            for lean in (-5, 0, 5):
                t.stroke(f'M{x:.0f} {y:.0f}q{lean * 0.3:g} -6 {lean} -11', c, 2.6)
        for i, (x, y) in enumerate(apart(chance, 3 * len(flowers), 50)):
            t.flat(blossom(x, y, 9), flowers[i % len(flowers)])
            t.flat(oval(x, y, 2.8), SUN if flowers[i % len(flowers)] != SUN else ROSE)


def speckled(t, colour, *dots, count=60, seed=11):
    """Sand, snow, cork."""
    chance = Random(seed)
    t.fill(colour)
    with t.around():
        for x, y in apart(chance, 10, 55):
            t.flat(smooth(round_about(x, y, [chance.uniform(20, 34) for _ in range(7)])), mix(colour, shade(colour), 0.16), 0.6)
        for i, (x, y) in enumerate(apart(chance, count, 17)):
            t.flat(oval(x, y, chance.uniform(1.8, 4.2)), dots[i % len(dots)])


def water(t, colour):
    chance = Random(12)
    t.fill(colour)
    with t.around():
        for x, y in apart(chance, 22, 44):
            w = chance.uniform(14, 24)
            t.stroke(f'M{x - w:.0f} {y:.0f}q{w / 2:.0f} -9 {w:.0f} 0t{w:.0f} 0', light(colour, 0.6), 4.5)


def clouds(t, ground, colour=WHITE):
    t.fill(ground)
    with t.around():
        for x, y, w in ((62, 62, 92), (190, 40, 60), (190, 150, 100), (70, 186, 70), (160, 226, 52)):
            t.flat(cloud(x, y + 5, w), mix(ground, shade(ground), 0.25))
            t.flat(cloud(x, y, w), colour)


# --- Small drawings, repeated ---

def dots(t, ground, *colours, count=4, r=12):
    t.fill(ground)
    with t.around():
        for x, y, i in steps(count):
            t.flat(oval(x, y, r), colours[(i + i // count) % len(colours)])


def confetti(t, ground, *colours, seed=13):
    chance = Random(seed)
    t.fill(ground)
    with t.around():
        for i, (x, y) in enumerate(apart(chance, 40, 30)):
            turn, c = chance.uniform(0, 180), colours[i % len(colours)]
            with t.moved(turn=round(turn), about=(round(x), round(y))):
                t.flat((box(x - 9, y - 3.5, 18, 7, 3.5), oval(x, y, 6), star(x, y, 9))[i % 3], c)


def marks(t, ground, shape, *colours, count=4, r=17, turn=0):
    """One simple outline in rows: hearts, stars, flowers."""
    make = {'heart': heart, 'star': star, 'flower': blossom, 'drop': drop}[shape]
    t.fill(ground)
    with t.around():
        for x, y, i in steps(count):
            with t.moved(turn=turn * (1 if i % 2 else -1), about=(round(x), round(y))):
                t.flat(make(x, y, r), colours[(i + i // count) % len(colours)])


def ditsy(t, ground, leaf_colour, *petals, seed=14):
    """Scattered blossoms with their leaves."""
    chance = Random(seed)
    t.fill(ground)
    with t.around():
        for i, (x, y) in enumerate(apart(chance, 24, 42)):
            r, a = chance.uniform(11, 17), chance.uniform(0, 360)
            for k in (0, 150):
                t.flat(leaf(x, y, r * 2, r * 0.95, a + k), leaf_colour)
            c = petals[i % len(petals)]
            t.flat(blossom(x, y, r, a), c)
            t.flat(oval(x, y, r * 0.28), light(c, 0.75))


def sprigs(t, ground, *colours):
    """Twigs that climb."""
    t.fill(ground)
    with t.around():
        for k, x in enumerate((40, 104, 168, 232)):
            c, up = colours[k % len(colours)], 64 * (k % 2)
            t.stroke(f'M{x} {up - 10}q14 34 0 69t0 69t0 69t0 69', c, 3.5)
            for i in range(8):
                t.flat(leaf(x + (6 if i % 4 in (0, 1) else -4), up + i * 32, 30, 15, (-35 if i % 2 else 215)), c)


def branches(t, ground, wood, petals):
    t.fill(ground)
    with t.around():
        for x, y in ((0, 60), (128, 188)):
            t.stroke(f'M{x} {y}q40 -30 84 -14t60 -32', wood, 5)
            t.stroke(f'M{x + 44} {y - 18}q10 22 34 28', wood, 4)
            for dx, dy, r in ((20, -12, 13), (58, -26, 15), (78, 12, 14), (104, -20, 12), (142, -46, 14), (88, -40, 9)):
                t.flat(blossom(x + dx, y + dy, r, dx), petals)
                t.flat(oval(x + dx, y + dy, r * 0.25), SUN)


def drawings(t, ground, *names, count=2, size=0.66, between=None):
    """Motifs in staggered rows; `between` fills the gaps with a small mark."""
    t.fill(ground)
    d = SIZE / count
    lift = 18 if count == 2 else 0       # two rows stand whole above the skirting board
    with t.around():
        for x, y, i in steps(count):
            y -= lift
            k = size * d / 128
            with t.moved(round(x - 64 * k, 1), round(y - 64 * k, 1), round(k, 3)):
                with t.moved(turn=(-9, 8, 6, -7)[i % 4], about=(64, 64)):
                    if len(names) == 2 and count % 2:    # row by row, or two of a kind would meet at the edge
                        number = i // count
                    else:
                        number = i + (i // count if count % len(names) == 0 else 0)
                    chosen('drawing', names[number % len(names)], MOTIFS)(t)
            if between:
                for shift in (0.5,):
                    t.flat(star(x + d * shift, y - 2, d * 0.065), between)
                t.flat(oval(x, y + d / 2, d * 0.035), between)
