"""The room chooser, and small drawings that stickers and tasks share. The places on the hub are model_hub.py's."""
from palette import *
from picture import face, picture
from shapes import *

SKIN = '#FFD9B8'


def locks(p, x, y, r, hair):
    """Long hair, behind everything else of its owner."""
    p.solid(box(x - r * 1.16, y - r * 0.8, r * 2.32, r * 2.2, r * 0.8), hair, 4)


def head(p, x, y, r, hair, skin=SKIN, mood='smile'):
    p.solid(oval(x, y, r, r * 0.94), skin, 3)
    p.solid(f'M{x - r * 1.05} {y - r * 0.05}C{x - r * 1.2} {y - r * 1.35} {x + r * 1.2} {y - r * 1.35} {x + r * 1.05} {y - r * 0.05}'
            f'Q{x + r * 0.5} {y - r * 0.25} {x + r * 0.2} {y - r * 0.55}Q{x - r * 0.3} {y - r * 0.1} {x - r * 1.05} {y - r * 0.05}z',
            hair, 3)
    face(p, x, y + r * 0.22, r / 34, mood=mood)


def person(p, x, y, k, hair, shirt, skin=SKIN, long=False):
    if long:
        locks(p, x, y, 26 * k, hair)
    p.solid(f'M{x - 27 * k} {y + 60 * k}a{27 * k} {32 * k} 0 0 1 {54 * k} 0q0 {8 * k} {-8 * k} {8 * k}h{-38 * k}q{-8 * k} 0 {-8 * k} {-8 * k}z',
            shirt, 5)
    head(p, x, y, 26 * k, hair, skin)


def home(p):
    p.solid(box(84, 20, 16, 34, 4), SAND, 4)
    p.solid(box(22, 50, 84, 66, 12), CREAM, 8)
    p.solid(corners([(64, 8, 16), (121, 60, 10), (110, 73, 6), (18, 73, 6), (7, 60, 10)]), CORAL, 8)
    p.solid(box(50, 82, 28, 34, 12), WOOD, 4, 3)
    p.flat(oval(71, 100, 3.5), SUN)


def neighbours(p):
    p.solid(box(14, 58, 44, 58, 8), CREAM, 6)
    p.solid(corners([(36, 26, 12), (67, 60, 8), (60, 70, 5), (12, 70, 5), (5, 60, 8)]), SKY, 7)
    p.solid(box(64, 46, 50, 70, 8), CREAM, 6)
    p.solid(corners([(89, 8, 12), (123, 46, 8), (117, 57, 5), (61, 57, 5), (55, 46, 8)]), ROSE, 7)
    p.solid(box(28, 84, 18, 32, 8), WOOD, 3, 3)
    p.solid(box(80, 84, 20, 32, 9), WOOD, 3, 3)
    p.flat(box(80, 64, 20, 13, 4), SUN)


def park(p):
    p.solid(box(55, 72, 18, 48, 6), BARK, 4)
    p.solid(flower(64, 50, 45, 7, 0.87), LEAF, 10)
    for x, y in ((44, 38), (82, 42), (62, 64), (64, 24)):
        p.flat(oval(x, y, 6.5), CORAL)
        p.flat(oval(x - 2, y - 2, 2), PAPER, 0.7)


def forest(p):
    for x, y, k, c in ((32, 34, 0.72, MOSS), (96, 40, 0.68, MOSS), (64, 8, 1, LEAF)):
        p.solid(box(x - 8 * k, y + 84 * k, 16 * k, 28 * k, 4), BARK, 3)
        p.solid(corners([(x, y + 30 * k, 12), (x + 43 * k, y + 92 * k, 12), (x - 43 * k, y + 92 * k, 12)]), c, 7)
        p.solid(corners([(x, y, 12), (x + 31 * k, y + 54 * k, 12), (x - 31 * k, y + 54 * k, 12)]), light(c, 0.12), 6)


def public_rooms(p):
    p.rope(line((64, 8), (64, 24)), SILVER, 7, 4)
    p.solid(oval(64, 68, 47), LILAC, 9)
    for i, row in enumerate((-30, -15, 0, 15, 30)):
        half = (46 ** 2 - row ** 2) ** 0.5
        count = (3, 4, 5, 4, 3)[i]
        for k in range(count):
            x = 64 + (k - (count - 1) / 2) * half * 1.7 / count
            colour = (PAPER, ROSE, SUN, SKY, MINT)[(i * 2 + k * 3) % 5]
            p.flat(box(x - half * 0.68 / count, 61.5 + row, half * 1.36 / count, 12, 4), colour, 0.9)
    for x, y, r in ((14, 24, 10), (114, 30, 8), (112, 112, 9)):
        p.flat(star(x, y, r, 4, 0.35, 1.5), SUN)


def games(p):
    p.solid('M36 34H92C114 34 122 70 119 92C117 112 98 108 86 90H42C30 108 11 112 9 92C6 70 14 34 36 34z', LILAC, 9)
    p.stroke(line((40, 48), (40, 74)), PAPER, 11)
    p.stroke(line((27, 61), (53, 61)), PAPER, 11)
    for x, y, c in ((88, 49, SUN), (88, 73, MINT), (76, 61, SKY), (100, 61, ROSE)):
        p.flat(oval(x, y, 6.5), c)


@picture('Icon_Ranking', 'hub')
def ranking(p):
    p.rope('M30 28H12q0 34 28 36', SUN, 9)
    p.rope('M98 28H116q0 34 -28 36', SUN, 9)
    p.solid(box(56, 76, 16, 28, 3), '#F2A93B', 3)
    p.solid('M28 12H100Q102 80 64 84Q26 80 28 12z', SUN, 9)
    p.solid(box(34, 98, 60, 20, 8), WOOD, 6)
    p.flat(star(64, 42, 18), PAPER, 0.9)


@picture('Icon_Social', 'hub')
def social(p):
    for a, b in (((36, 64), (90, 30)), ((36, 64), (90, 98))):
        p.rope(line(a, b), SILVER, 10)
    for x, y, r, c in ((34, 64, 24, ROSE), (92, 28, 20, SKY), (92, 100, 20, SUN)):
        p.solid(oval(x, y, r), c, 6)


@picture('Icon_People', 'chooser')
def people(p):
    person(p, 92, 50, 0.86, '#5A4632', SKY, '#D9A27C')
    person(p, 44, 48, 1.02, '#D98A4B', CORAL, long=True)


@picture('UI_Icon_Room', 'chooser', size=96)
def room(p):
    p.solid(corners([(64, 6, 8), (118, 34, 6), (118, 92, 6), (64, 122, 8), (10, 92, 6), (10, 34, 6)]), SAND, 0)
    p.flat(corners([(64, 64), (116, 92), (64, 120), (12, 92)], 5), WOOD)
    for i in (1, 2, 3):
        p.stroke(line((64 - 13 * i, 64 + 7 * i), (116 - 13 * i, 92 + 7 * i)), shade(WOOD), 2.5)
    p.flat(corners([(12, 35), (64, 8), (64, 64), (12, 92)], 4), light(SKY, 0.35))
    p.flat(corners([(116, 35), (64, 8), (64, 64), (116, 92)], 4), light(SKY, 0.6))
    p.flat(corners([(80, 32), (100, 42), (100, 66), (80, 56)], 3), PAPER)
    p.flat(corners([(84, 39), (96, 45), (96, 59), (84, 53)], 2), SKY)
    p.flat(corners([(66, 76), (92, 90), (66, 104), (40, 90)], 7), light(CORAL, 0.1))
    p.flat(corners([(66, 82), (81, 90), (66, 98), (51, 90)], 5), light(CORAL, 0.5))
    for turn in (-125, -90, -55):
        p.solid(leaf(30, 62, 24, 15, turn), LEAF, 0, 2.5)
    p.solid(corners([(20, 60), (40, 60), (37, 80), (23, 80)], 4), SUN, 4, 3)


@picture('Avatar_Man_Empty', 'portraits', '#8A5A3F', MINT, False)
@picture('Avatar_Woman_Empty', 'portraits', '#B8673F', ROSE, True)
def portrait(p, hair, shirt, long):
    if long:
        locks(p, 64, 56, 38, hair)
    p.solid('M16 122a48 34 0 0 1 96 0z', shirt, 0)
    p.solid(box(52, 78, 24, 22, 10), SKIN, 0, 3)
    head(p, 64, 54, 38, hair)


def season(key):
    return picture(f'Icon_Season_{key}', 'hub')


def pumpkin(p):
    p.rope('M64 34Q62 18 76 12', MOSS, 10)
    for x, w in ((34, 27), (94, 27), (64, 30)):
        p.solid(oval(x, 74, w, 42), '#FF9F4A', 8, 5 if x != 64 else 2)
    p.flat(corners([(36, 62), (54, 62), (45, 48)], 4), INK)
    p.flat(corners([(92, 62), (74, 62), (83, 48)], 4), INK)
    p.flat('M34 80Q64 92 94 80Q86 106 64 106Q42 106 34 80z', INK)
    p.flat(box(56, 84, 14, 10, 2), '#FF9F4A')


season('Halloween')(pumpkin)


@season('Christmas')
def christmas(p):
    p.solid(box(54, 100, 20, 20, 4), BARK, 3)
    for y, w in ((62, 47), (36, 38), (14, 27)):
        p.solid(corners([(64, y, 10), (64 + w, y + 42, 10), (64 - w, y + 42, 10)]), MOSS, 6)
    for x, y, c in ((50, 48, CORAL), (74, 66, SUN), (48, 86, SKY), (86, 92, ROSE), (68, 40, SKY)):
        p.flat(oval(x, y, 6), c)
    p.solid(star(64, 18, 15), SUN, 3, 4)


@season('Valentine')
def valentine(p):
    with p.moved(turn=-14):
        p.solid(heart(36, 66, 34), ROSE, 6)
    with p.moved(turn=12, about=(84, 56)):
        p.solid(heart(84, 62, 38), DANGER, 7)
        p.shine(66, 46, 8, 5)


@season('Easter')
def easter(p):
    egg = 'M64 10C90 10 108 48 108 74a44 44 0 0 1 -88 0C20 48 38 10 64 10z'
    p.solid(egg, MINT, 9)
    p.stroke('M24 62l13 10l13 -10l14 10l14 -10l13 10l13 -10', PAPER, 9)
    for x in (36, 64, 92):
        p.flat(oval(x, 92, 6), SUN)
    for x in (50, 78):
        p.flat(oval(x, 40, 6), ROSE)
