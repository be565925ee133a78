"""Things: crafting components, the signs of the tags, what the bag holds."""
from palette import *
from picture import PICTURES, face, picture
from shapes import *

GOLD = '#FFC23D'


def component(number):
    return picture(f'Atlas_Components[Atlas_Components_{number}]', 'components')


def tag(number):
    return picture(f'Tag_Atlas[Tag_Atlas_{number}]', 'tags')


# --- Components ---

@component(0)
def battery(p):
    p.solid(box(50, 8, 28, 20, 6), SILVER, 4)
    p.solid(box(28, 20, 72, 100, 14), MINT, 0)
    p.flat('M28 60H100V34a14 14 0 0 0 -14 -14H42a14 14 0 0 0 -14 14z', INK)
    p.flat(box(36, 24, 9, 92, 4), WHITE, 0.25)
    p.flat(corners([(70, 64, 3), (50, 92, 4), (62, 93, 2), (58, 114, 3), (80, 84, 4), (67, 83, 2)]), SUN)


@component(1)
def bolt(p):
    with p.moved(turn=38, about=(64, 64)):
        p.solid(box(50, 36, 28, 88, 8), SILVER, 0)
        for y in (60, 74, 88, 102):
            p.stroke(line((53, y + 4), (75, y - 4)), shade(shade(SILVER)), 5)
        p.solid(corners([(26, 24), (44, 6), (84, 6), (102, 24), (102, 42), (26, 42)], 9), light(SILVER, 0.2), 8)


@component(2)
def can(p):
    p.solid(box(24, 14, 80, 104, 16), SILVER, 6)
    p.flat(box(24, 42, 80, 52, 0), CORAL)
    p.flat(box(32, 42, 10, 52, 0), WHITE, 0.3)
    p.flat(star(66, 68, 18), PAPER)
    p.solid(oval(64, 20, 38, 11), light(SILVER, 0.4), 3, 4)
    p.stroke(oval(70, 19, 9, 3), shade(SILVER), 4)


def log(p, x=0, y=0, k=1.0):
    with p.moved(x, y, k):
        p.solid(box(14, 40, 96, 52, 24), BARK, 9)
        p.stroke(line((56, 56), (92, 56)), shade(BARK), 5)
        p.stroke(line((66, 72), (82, 72)), shade(BARK), 5)
        p.solid(oval(34, 66, 22, 27), light(WOOD, 0.3), 4, 4)
        p.stroke(oval(34, 66, 12, 15), WOOD, 4)
        p.flat(oval(34, 66, 4, 5), WOOD)


@component(3)
def wood(p):
    log(p, 22, -16, 0.82)
    log(p, 0, 22, 0.95)


@component(4)
def plastic(p):
    p.solid(box(50, 8, 28, 18, 5), CORAL, 4)
    p.solid('M52 24H76V34Q98 42 98 62V106q0 14 -14 14H44q-14 0 -14 -14V62Q30 42 52 34z', '#8FD0F5', 8)
    p.flat(box(31, 70, 66, 28, 4), PAPER, 0.85)
    p.flat(drop(64, 88, 8), SKY)
    p.shine(44, 56, 4, 9, 14)


@component(5)
def wire(p):
    p.rope('M92 84Q118 92 112 116', '#F2925C', 8, 4)
    for dy in (24, 12, 0):
        p.solid(ring(60, 50 + dy, 46, 26), '#F2925C', 5, 4, rule='evenodd')
    p.stroke(arc(60, 50, 36, 200, 300), PAPER, 4, 0.6)


@component(6)
def glass(p):
    p.solid(box(18, 12, 92, 104, 12), '#A9DDF7', 8)
    p.flat(corners([(30, 70), (76, 20), (94, 20), (30, 92)], 3), WHITE, 0.65)
    p.flat(corners([(50, 104), (102, 44), (102, 56), (60, 104)], 3), WHITE, 0.45)


@component(7)
def fabric(p):
    p.solid('M30 46H112V92q0 22 -18 22H30z', ROSE, 8)
    for x, y in ((54, 66), (78, 84), (96, 62), (56, 96), (78, 56)):
        p.flat(oval(x, y, 5), PAPER, 0.85)
    p.solid(box(12, 20, 100, 36, 18), ROSE, 6)
    p.solid(oval(28, 38, 15, 17), light(ROSE, 0.5), 3, 3)
    p.stroke('M28 38q5 -3 4 -8q-10 -4 -13 6q-1 12 10 13', ROSE, 3.5)


@component(8)
def tyre(p):
    p.solid(gear(64, 64, 57, 18, 0.08, 3), '#5C5673', 8)
    p.solid(oval(64, 63, 30), SILVER, 4, 4)
    for x, y in round_about(64, 63, [17] * 5):
        p.flat(oval(x, y, 4.5), rim(SILVER))
    p.flat(oval(64, 63, 7), PAPER)


@component(9)
def nut(p):
    hexagon = corners(round_about(64, 64, [58] * 6, 0), 12)
    hole = oval(64, 64, 23)
    p.solid(hexagon, SILVER, 8)
    p.solid(hole, rim(SILVER), 0, 3)
    p.stroke(arc(64, 64, 18, 20, 160), SILVER, 5)


@component(10)
def nail(p):
    with p.moved(turn=42, about=(64, 64)):
        p.solid(corners([(54, 20), (74, 20), (74, 96), (64, 126), (54, 96)], 5), SILVER, 0)
        p.flat(box(58, 26, 5, 70, 2), WHITE, 0.6)
        p.solid(box(36, 6, 56, 18, 8), light(SILVER, 0.2), 5)


PICTURES['Atlas_Components[Atlas_Components_11]'] = ('components', PICTURES['Icon_Season_Halloween'][1])


@component(12)
def bones(p):
    for turn in (40, -40):
        with p.moved(turn=turn, about=(64, 64)):
            p.solid(box(54, 22, 20, 84, 6) + ''.join(oval(x, y, 14) for x in (53, 75) for y in (20, 108)), CREAM, 5)


@component(13)
def candy(p, ball=LILAC, stripes='#FF9F4A'):
    with p.moved(turn=-32, about=(64, 64)):
        for side in (-1, 1):
            p.solid(corners([(64 + side * 30, 64), (64 + side * 58, 38), (64 + side * 50, 64), (64 + side * 58, 90)], 6), LILAC, 4)
        p.solid(oval(64, 64, 33), ball, 7)
        p.stroke('M48 40Q62 62 48 86', stripes, 8)
        p.stroke('M72 36Q88 62 72 92', stripes, 8)


def cane(p, path):
    """Red and white sugar along a line."""
    p.stroke(path, rim(CORAL), 30)
    p.stroke(path, PAPER, 20)
    p.add(f'<path d="{path}" fill="none" stroke="{CORAL}" stroke-width="20" stroke-dasharray="13 13"/>')
    p.stroke(path, WHITE, 4, 0.4)


@component(14)
def candy_cane(p):
    with p.moved(turn=16, about=(64, 64)):
        cane(p, 'M84 112V46a22 22 0 0 0 -44 0v6')
        p.solid(corners([(82, 84), (104, 72), (104, 98)], 5) + corners([(86, 84), (64, 72), (64, 98)], 5), MINT, 3, 3)


@component(15)
def snow(p):
    p.solid(smooth(round_about(64, 66, [52, 50, 53, 50, 52, 51, 53, 50])), '#EAF4FF', 11)
    for x, y in ((44, 44), (84, 56), (60, 80), (92, 84)):
        p.flat(oval(x, y, 5), '#C4DBF2')
    p.shine(42, 36, 10, 6)


@component(16)
def cookie(p):
    p.solid(smooth(round_about(64, 64, [54, 51, 54, 52, 54, 51, 53, 52, 54, 51])), '#E3AE6D', 9)
    for x, y, r in ((44, 42, 8), (80, 38, 7), (64, 66, 8), (40, 82, 7), (90, 74, 8), (70, 96, 6)):
        p.flat(oval(x, y, r), CHOCOLATE)
        p.flat(oval(x - r * 0.25, y - r * 0.3, r * 0.3), PAPER, 0.5)


@component(17)
def love(p):
    p.solid(heart(64, 64, 54), DANGER, 9)
    p.shine(36, 40, 11, 7, -40)


@component(18)
def petal(p):
    with p.moved(turn=28, about=(64, 64)):
        p.solid('M64 120C30 104 14 66 30 34Q42 10 64 24Q86 10 98 34C114 66 98 104 64 120z', ROSE, 9)
        p.stroke('M64 104V52', light(ROSE, 0.55), 6)
        p.stroke('M64 84Q48 74 46 56', light(ROSE, 0.55), 5)
        p.stroke('M64 84Q80 74 82 56', light(ROSE, 0.55), 5)


@component(19)
def gold_heart(p):
    p.solid(heart(64, 64, 54), GOLD, 9)
    p.flat(heart(64, 60, 36), light(GOLD, 0.45))
    p.shine(36, 38, 10, 6, -40)


@component(20)
def chocolate_bunny(p):
    c = '#A56B47'
    for x, turn in ((48, -10), (80, 10)):
        p.solid(leaf(x, 62, 60, 26, -90 + turn), c, 5)
    p.solid(oval(64, 90, 36, 30), c, 7)
    p.solid(oval(64, 64, 31, 27), c, 0, 0)
    p.flat(oval(64, 62, 30, 26), light(c, 0.12))
    face(p, 64, 60, 0.95, '#4A2B22')
    p.solid(corners([(62, 92), (42, 82), (42, 104)], 5) + corners([(66, 92), (86, 82), (86, 104)], 5), ROSE, 3, 3)


@component(21)
def chocolate_egg(p):
    p.solid('M64 8C90 8 108 48 108 74a44 44 0 0 1 -88 0C20 48 38 8 64 8z', '#A56B47', 9)
    p.flat('M22 66L42 78L64 64L86 78L106 66Q112 92 92 108Q64 124 36 108Q16 92 22 66z', SUN)
    p.flat('M22 66L42 78L64 64L86 78L106 66L107 78L86 90L64 76L42 90L21 78z', ROSE)
    p.shine(48, 34, 6, 12, 24)


@component(22)
def carrot(p):
    with p.moved(turn=36, about=(64, 64)):
        for turn in (-118, -90, -62):
            p.solid(leaf(64, 40, 36, 18, turn), LEAF, 3, 4)
        p.solid('M38 48Q38 34 64 34Q90 34 90 48Q88 96 68 124Q64 128 60 124Q40 96 38 48z', '#FF9248', 6)
        for x, y, w in ((44, 62, 14), (70, 78, 12), (54, 94, 10)):
            p.stroke(line((x, y), (x + w, y)), shade('#FF9248'), 5)


# --- Furniture, in what it is made of ---

MATERIALS = {'metal': SILVER, 'wood': WOOD, 'plastic': ROSE}


def finish(p, kind, colour, x, y, w):
    """Marks a flat part so that its material can be told."""
    if kind == 'wood':
        p.stroke(line((x, y), (x + w * 0.55, y)), shade(colour), 4)
        p.stroke(line((x + w * 0.72, y), (x + w, y)), shade(colour), 4)
    elif kind == 'metal':
        for k in (x, x + w):
            p.flat(oval(k, y, 3.4), rim(SILVER))
    else:
        p.stroke(line((x, y - 1), (x + w * 0.5, y - 1)), WHITE, 5, 0.75)


def table(p, kind='wood', colour=None):
    c = colour or MATERIALS[kind]
    for x in (22, 92):
        p.solid(box(x, 56, 14, 58, 6), shade(c), 4)
    p.solid(box(8, 38, 112, 26, 10), c, 8)
    finish(p, kind, c, 24, 49, 80)


def chair(p, kind='wood', colour=None):
    c = colour or MATERIALS[kind]
    for x in (30, 86):
        p.solid(box(x, 82, 12, 38, 5), shade(c), 4)
    p.solid(box(30, 8, 68, 66, 16), c, 6)
    p.flat(box(44, 22, 40, 30, 10), shade(c), 0.8)
    p.solid(box(20, 66, 88, 24, 10), c, 7)
    finish(p, kind, c, 36, 76, 56)


def storage(p, kind='wood', colour=None):
    c = colour or MATERIALS[kind]
    for x in (28, 88):
        p.solid(box(x, 104, 12, 16, 4), shade(c), 3)
    p.solid(box(16, 10, 96, 100, 12), c, 7)
    for y in (20, 48, 76):
        p.solid(box(26, y, 76, 23, 6), light(c, 0.25), 4, 2.5)
        p.flat(box(54, y + 8, 20, 6, 3), rim(c))
    if kind == 'metal':
        for x in (33, 95):
            for y in (27, 55, 83):
                p.flat(oval(x, y, 2.6), rim(SILVER))
    if kind == 'plastic':
        p.stroke(line((26, 15), (58, 15)), WHITE, 4, 0.75)


def bed(p, kind='wood', colour=None, cover=SKY):
    c = colour or MATERIALS[kind]
    p.solid(box(6, 26, 16, 90, 7), c, 5)
    p.solid(box(106, 54, 16, 62, 7), c, 5)
    p.solid(box(14, 78, 100, 26, 6), c, 6)
    finish(p, kind, c, 34, 94, 60)
    p.solid(box(22, 62, 86, 24, 9), PAPER, 4, 4)
    p.solid('M58 58H96q12 0 12 12V84H58z', cover, 6, 4)
    p.solid(box(24, 46, 32, 22, 9), PAPER, 5, 4)


for group, draw in ((('metal', 26), ('wood', 25), ('plastic', 27)), table), ((('metal', 29), ('wood', 28), ('plastic', 30)), chair), \
        ((('metal', 35), ('wood', 34), ('plastic', 36)), storage), ((('metal', 32), ('wood', 31), ('plastic', 33)), bed):
    for kind, number in group:
        picture(f'Tag_Atlas[Tag_Atlas_{number}]', 'tags', kind)(draw)


# --- Tags ---

def sofa(p):
    for x in (22, 92):
        p.solid(box(x, 98, 14, 16, 5), BARK, 3)
    p.solid(box(18, 26, 92, 64, 22), CORAL, 6)
    p.stroke(line((64, 38), (64, 66)), shade(CORAL), 5)
    p.solid(box(22, 66, 84, 32, 12), light(CORAL, 0.2), 6, 4)
    for x in (6, 96):
        p.solid(box(x, 52, 26, 52, 13), CORAL, 7)


tag(0)(sofa)


@tag(1)
def tables(p):
    table(p)
    p.solid('M54 38Q46 30 50 16H78Q82 30 74 38z', SKY, 3, 4)
    for turn in (-120, -90, -60):
        p.solid(leaf(64, 18, 17, 12, turn), LEAF, 0, 3)


@tag(2)
def drawers(p):
    storage(p, 'wood', LILAC)


@tag(3)
def beds(p):
    bed(p, 'wood', WOOD, ROSE)


@tag(4)
def armchair(p):
    for x in (26, 88):
        p.solid(box(x, 98, 14, 20, 5), BARK, 3)
    p.solid(box(22, 10, 84, 84, 28), MINT, 6)
    p.flat(oval(64, 40, 4.5), shade(MINT))
    p.solid(box(28, 68, 72, 32, 11), light(MINT, 0.25), 6, 4)
    for x in (10, 94):
        p.solid(box(x, 54, 24, 52, 12), MINT, 7)


@tag(5)
def other(p):
    p.solid(oval(36, 92, 26), SKY, 6)
    p.solid(box(70, 66, 50, 50, 12), SUN, 6)
    p.solid(corners([(64, 8), (94, 58), (34, 58)], 10), ROSE, 6)


def pot(p, colour=CORAL, y=78):
    p.solid(corners([(36, y), (92, y), (84, 120), (44, 120)], 8), colour, 7)
    p.solid(box(30, y - 8, 68, 18, 7), light(colour, 0.15), 4)


@tag(6)
def decoration(p):
    for x, y, c, lean in ((38, 34, ROSE, 48), (90, 36, SUN, 80), (64, 22, LILAC, 64)):
        p.rope(f'M{lean} 84Q{lean} 60 {x} {y}', MOSS, 5, 3)
        p.solid(blossom(x, y, 21), c, 4, 4)
        p.flat(oval(x, y - 1, 6), PAPER)
    p.solid('M46 70H82Q78 82 90 92Q98 120 64 120Q30 120 38 92Q50 82 46 70z', SKY, 8)
    p.stroke('M42 98Q64 108 86 98', PAPER, 5, 0.8)


@tag(7)
def plants(p):
    for turn, length in ((-150, 48), (-30, 48), (-122, 62), (-58, 62), (-90, 70)):
        p.solid(leaf(64, 80, length, 30, turn), LEAF if length != 62 else MOSS, 6, 4)
    pot(p)


@tag(8)
def rugs(p):
    for x in range(24, 110, 16):
        p.stroke(line((x, 20), (x, 108)), rim(CORAL), 7)
    p.solid(box(14, 24, 100, 80, 8), CORAL, 5)
    p.stroke(box(26, 35, 76, 54, 6), SUN, 6)
    p.flat(corners([(64, 42), (88, 62), (64, 82), (40, 62)], 5), PAPER)
    p.flat(corners([(64, 52), (76, 62), (64, 72), (52, 62)], 3), SKY)


@tag(9)
def lamps(p):
    p.flat(oval(64, 50, 62, 48), SUN, 0.25)
    p.rope(line((64, 60), (64, 104)), SILVER, 8)
    p.solid(box(36, 102, 56, 16, 8), SILVER, 5)
    p.solid(corners([(42, 10), (86, 10), (110, 64), (18, 64)], 9), SUN, 8)
    p.shine(50, 34, 4, 12, 20)


@tag(10)
def ornaments(p):
    p.solid(box(36, 104, 56, 16, 7), WOOD, 5)
    p.solid('M50 14H78Q74 28 92 46Q108 74 82 104H46Q20 74 36 46Q54 28 50 14z', LILAC, 8)
    p.stroke('M33 62Q64 76 95 62', SUN, 7)
    p.solid(box(44, 8, 40, 13, 6), light(LILAC, 0.2), 3, 4)
    p.shine(46, 50, 4, 9, 26)


@tag(11)
def fun(p):
    for x, y, c, bend in ((36, 50, SKY, 50), (92, 50, SUN, 78), (64, 34, CORAL, 64)):
        p.stroke(f'M{x} {y + 30}Q{bend} {y + 56} 64 120', rim(SILVER), 4)
        p.solid(oval(x, y, 24, 29) + corners([(x - 7, y + 35), (x, y + 25), (x + 7, y + 35)], 2), c, 6, 4.5)
        p.shine(x - 9, y - 12, 4, 7, 24)


@tag(12)
def music(p):
    with p.moved(turn=35, about=(64, 64)):
        p.solid(box(56, -4, 16, 70, 4), BARK, 0, 4)
        p.solid(box(50, -12, 28, 22, 6), BARK, 4, 4)
        p.solid('M64 52Q88 50 86 68Q84 76 92 84Q106 126 64 126Q22 126 36 84Q44 76 42 68Q40 50 64 52z', '#F2A05A', 7)
        p.flat(oval(64, 84, 12), INK)
        p.stroke(line((50, 108), (78, 108)), INK, 6)
        for x in (60, 64, 68):
            p.stroke(line((x, 0), (x, 106)), CREAM, 1.6)


@tag(13)
def toys(p):
    c = '#D9A066'
    for x in (32, 96):
        p.solid(oval(x, 34, 20), c, 5)
        p.flat(oval(x, 34, 10), light(c, 0.5))
    p.solid(oval(64, 68, 50, 46), c, 9)
    p.flat(oval(64, 82, 24, 18), light(c, 0.6))
    p.flat(oval(64, 74, 7, 5), INK)
    face(p, 64, 62, 1.35)


@tag(14)
def screens(p):
    p.rope(line((52, 26), (40, 8)), SILVER, 5, 4)
    p.rope(line((76, 26), (90, 8)), SILVER, 5, 4)
    p.solid(box(34, 104, 60, 14, 6), SILVER, 4)
    p.solid(box(8, 24, 112, 84, 18), LILAC, 8)
    p.solid(box(20, 35, 76, 58, 12), '#BFE9FF', 0, 3)
    face(p, 58, 60, 1.0)
    for y in (46, 64):
        p.flat(oval(107, y, 5), SUN)


@tag(15)
def building(p):
    for x, y, w, c in ((8, 84, 52, CORAL), (68, 84, 52, SUN), (38, 48, 52, SKY), (46, 12, 36, MINT)):
        p.solid(box(x, y, w, 34, 7), c, 7)


@tag(16)
def stairs(p):
    p.solid(corners([(10, 92), (40, 92), (40, 64), (68, 64), (68, 36), (96, 36), (96, 12), (118, 12), (118, 118), (10, 118)], 6), WOOD, 0)
    for x, y, w in ((10, 92, 32), (40, 64, 30), (68, 36, 30), (94, 12, 24)):
        p.flat(box(x, y, w, 11, 5), light(WOOD, 0.5))


@tag(17)
def fences(p):
    for y in (50, 84):
        p.solid(box(6, y, 116, 13, 5), CREAM, 4)
    for x in (14, 52, 90):
        p.solid(corners([(x, 30), (x + 12, 14), (x + 24, 30), (x + 24, 116), (x, 116)], 6), PAPER, 6)


@tag(18)
def blocks(p):
    p.solid(corners([(64, 8), (114, 36), (114, 92), (64, 120), (14, 92), (14, 36)], 9), SKY, 0)
    p.flat(corners([(64, 12), (110, 37), (64, 63), (18, 37)], 6), light(SKY, 0.5))
    p.flat(corners([(64, 63), (111, 37), (111, 91), (64, 117)], 6), shade(SKY))


def bricks(p, colour, x=10, y=12, w=108, h=104):
    p.solid(box(x, y, w, h, 12), colour, 7)
    for i, row in enumerate(range(y + 24, y + h - 8, 24)):
        p.stroke(line((x + 3, row), (x + w - 3, row)), shade(colour), 3.5)
    for i in range(4):
        for k in (0.34, 0.78) if i % 2 else (0.12, 0.56):
            p.stroke(line((x + w * k, y + 4 + 24 * i), (x + w * k, y + 20 + 24 * i)), shade(colour), 3.5)


@tag(19)
def on_the_wall(p):
    bricks(p, SAND)
    p.solid(box(30, 30, 68, 58, 8), WOOD, 5)
    p.flat(box(40, 40, 48, 37, 3), light(SKY, 0.3))
    p.flat('M40 77V66L54 54L66 68L74 60L88 72V74q0 3 -3 3z', LEAF)
    p.flat(oval(76, 50, 5), SUN)


@tag(20)
def paintings(p):
    p.stroke(line((40, 30), (64, 10), (88, 30)), rim(SILVER), 5)
    p.solid(box(10, 28, 108, 88, 10), GOLD, 8)
    p.solid(box(24, 42, 80, 58, 4), light(ROSE, 0.45), 0, 3)
    p.flat('M25 99V84Q44 58 62 82Q80 62 103 84V99z', LILAC)
    p.flat(oval(82, 58, 9), CORAL)


@tag(21)
def doors(p):
    p.solid(box(22, 8, 84, 112, 14), SAND, 4)
    p.solid('M34 120V44a30 28 0 0 1 60 0V120z', CORAL, 0, 4)
    p.solid('M46 62V48a18 16 0 0 1 36 0V62z', '#BFE9FF', 0, 3)
    p.solid(box(46, 74, 36, 36, 6), light(CORAL, 0.2), 4, 2.5)
    p.flat(oval(86, 78, 5), SUN)


@tag(22)
def windows(p):
    p.solid(box(16, 10, 96, 98, 14), PAPER, 5)
    p.solid(box(28, 22, 72, 74, 6), SKY, 0, 3)
    p.flat(corners([(34, 62), (66, 26), (80, 26), (34, 78)], 2), WHITE, 0.5)
    p.stroke(line((64, 22), (64, 96)), PAPER, 8)
    p.stroke(line((28, 58), (100, 58)), PAPER, 8)
    p.solid(box(8, 102, 112, 16, 7), WOOD, 5)


@tag(23)
def sports(p):
    p.solid(oval(64, 64, 54), '#FF9A52', 9)
    for path in ('M64 10V118', 'M10 64H118', 'M28 24Q56 64 28 104', 'M100 24Q72 64 100 104'):
        p.stroke(path, rim('#FF9A52'), 5)
    p.shine(40, 32, 9, 5, -40, 0.5)


@tag(24)
def kitchen_and_bathroom(p):
    p.rope('M100 62V30a12 12 0 0 0 -24 0v4', SILVER, 9)
    for x in (26, 88):
        p.solid(box(x, 104, 14, 14, 5), SUN, 3)
    for x, y, r in ((34, 50, 13), (54, 44, 16), (74, 52, 12)):
        p.solid(oval(x, y, r), '#D9F1FF', 3, 3)
    p.solid('M14 66H114Q114 110 84 110H44Q14 110 14 66z', PAPER, 9)
    p.solid(box(6, 56, 116, 16, 8), SKY, 4)


PICTURES['Tag_Atlas[Tag_Atlas_37]'] = ('tags', PICTURES['Icon_Season_Halloween'][1])
PICTURES['Tag_Atlas[Tag_Atlas_39]'] = ('tags', PICTURES['Icon_Season_Valentine'][1])
PICTURES['Tag_Atlas[Tag_Atlas_40]'] = ('tags', PICTURES['Icon_Season_Easter'][1])


@tag(38)
def back_and_christmas(p):
    """Two tags share this picture: the way back and Christmas. Hence a wreath that is also an arrow."""
    way = 'M36 42A42 42 0 1 1 56 106'
    p.stroke(way, rim(MOSS), 36)
    p.stroke(way, MOSS, 24)
    p.solid(corners([(14, 26), (60, 58), (4, 84)], 7), MOSS, 6)
    for x, y in ((70, 25), (99, 38), (112, 67)):
        p.flat(oval(x, y, 6), SUN)
    for side in (-1, 1):
        p.solid(corners([(84, 104), (84 + side * 26, 88), (84 + side * 26, 120)], 6), CORAL, 4)
    p.solid(oval(84, 104, 9), CORAL, 3)


# --- The bag's tabs ---

picture('Bag_Icon_Objects', 'bag')(armchair)


@picture('Bag_Icon_Components', 'bag')
def components(p):
    with p.moved(-4, 22, 0.8):
        nut(p)
    with p.moved(42, -2, 0.68):
        bolt(p)


@picture('Bag_Icon_Colors', 'bag')
def colours(p):
    p.solid('M64 12C100 12 122 36 120 64C118 88 96 84 86 86C74 90 86 104 76 112C52 124 8 104 8 64C8 34 32 12 64 12z', '#E9C193', 9)
    for x, y, c in ((38, 50, CORAL), (62, 34, SUN), (90, 44, MINT), (34, 78, SKY), (56, 96, LILAC)):
        p.solid(oval(x, y, 10), c, 3, 2.5)


@picture('Bag_Icon_Textures', 'bag')
def textures(p):
    with p.moved(turn=14, about=(64, 64)):
        p.solid(box(40, 12, 66, 88, 12), MINT, 6)
        for y in (26, 42, 58, 74):
            p.stroke(line((46, y), (100, y)), light(MINT, 0.6), 6)
    with p.moved(turn=-8, about=(64, 64)):
        p.solid(box(16, 24, 70, 90, 12), ROSE, 7)
        for i, y in enumerate((40, 58, 76, 94)):
            for x in ((32, 52, 72) if i % 2 == 0 else (42, 62)):
                p.flat(oval(x, y - 2, 5.5), PAPER)


@picture('Bag_Icon_Stickers', 'bag')
def stickers(p):
    with p.moved(turn=-8, about=(64, 64)):
        p.solid('M34 10H94q24 0 24 24V72L74 118H34q-24 0 -24 -24V34q0 -24 24 -24z', PAPER, 0)
        p.solid(star(58, 58, 38), SUN, 6, 3)
        face(p, 58, 56, 0.8)
        p.solid('M118 72L74 118V92q0 -20 20 -20z', SILVER, 0, 4)


# --- Walls whose parts can be dressed one by one ---

PRIZE = dict(size=240, view=(-12, -27, 152, 152))  # leaves room for the title above it


def wall(p, bands, skirting=CREAM):
    p.solid(box(10, 8, 108, 112, 12), PAPER, 0)
    for i, colour in enumerate(bands):
        p.flat(box(14, 12 + i * 31, 100, 31, 8 if i == 0 else 0), colour)
    p.solid(box(10, 104, 108, 16, 6), skirting, 4, 3)


@picture('Surface_Wall', 'store')
@picture('UI_WallsSectorsTextures', 'walls', **PRIZE)
def wall_textures(p):
    wall(p, (light(SKY, 0.2), light(SUN, 0.2), light(ROSE, 0.2)))
    for x in (30, 64, 98):
        p.flat(oval(x, 28, 6.5), PAPER)
        p.flat(heart(x, 91, 8), PAPER)
    for x in range(24, 112, 16):
        p.stroke(line((x, 48), (x, 70)), PAPER, 5)


@picture('UI_WallsSectorsSocles', 'walls', **PRIZE)
def wall_skirtings(p):
    wall(p, (light(SKY, 0.45),) * 3, CORAL)
    p.solid(box(6, 94, 116, 26, 8), CORAL, 7, 4)
    p.solid(box(6, 48, 116, 13, 6), SUN, 4, 4)
    for x, y, r in ((34, 28, 9), (94, 76, 9), (74, 26, 5)):
        p.flat(star(x, y, r, 4, 0.35, 1), PAPER)


@picture('UI_WallsSectorsStickers', 'walls', **PRIZE)
def wall_sticker(p):
    wall(p, (light(MINT, 0.4),) * 3)
    p.stroke(star(64, 58, 34), WHITE, 12)
    p.solid(star(64, 58, 34), SUN, 5, 0)
    face(p, 64, 57, 0.8)


@picture('UI_WallsSectorsStickersParts', 'walls', **PRIZE)
def wall_sticker_parts(p):
    wall(p, (light(SKY, 0.3), light(LILAC, 0.3), light(MINT, 0.3)))
    for y, path, c in ((28, star(40, 28, 12), SUN), (59, heart(86, 58, 12), CORAL), (90, flower(44, 89, 13), ROSE)):
        p.stroke(path, WHITE, 6)
        p.flat(path, c)
