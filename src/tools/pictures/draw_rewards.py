"""Money and presents: what the bank sells and what good players get."""
from random import Random

from draw_hub import pumpkin
from draw_hud import coin
from draw_items import armchair, beds, cane, drawers, kitchen_and_bathroom, lamps, music, screens, sofa, windows
from motifs import MOTIFS
from palette import *
from picture import face, picture
from shapes import *

GOLD_MARK, SILVER_MARK = '#F2A33B', '#8F9DBA'
COINS = {'Gold': (SUN, GOLD_MARK), 'Silver': (SILVER, SILVER_MARK)}


def coins_side(p, x, y, k, colour, thick=7, edge=2):
    """The side of a coin that lies at x, y, or of several together."""
    path = f'M{x - 20 * k} {y}a{20 * k} {9 * k} 0 0 1 {40 * k} 0v{thick * k}a{20 * k} {9 * k} 0 0 1 {-40 * k} 0z'
    p.stroke(path, rim(colour), 2 * edge)
    p.flat(path, mix(colour, shade(colour), 0.65))


def lying(p, x, y, k, colour, mark):
    coins_side(p, x, y, k, colour)
    p.flat(oval(x, y, 20 * k, 9 * k), light(colour, 0.25))
    p.stroke(oval(x, y, 13 * k, 5.2 * k), mark, 2.4 * k)


def stack(p, x, y, count, kind, k=1.0):
    colour, mark = COINS[kind]
    top = y - (count - 1) * 8 * k
    coins_side(p, x, top, k, colour, count * 8 - 1, 3.5)
    for i in range(count - 1):
        coins_side(p, x + (i % 3 - 1) * 1.2 * k, y - i * 8 * k, k, colour)
    lying(p, x, top, k, colour, mark)


def standing(p, x, y, k, kind, turn=0):
    with p.moved(x - 64 * k, y - 64 * k, k):
        with p.moved(turn=turn, about=(64, 64)):
            coin(p, *COINS[kind])


def heap(p, x, y, w, h, kind, seed=1):
    """A mound of coins lying as they fell."""
    chance = Random(seed)
    rows = max(2, int(h / 9))
    for row in range(rows):
        half = w / 2 * (row + 0.6) / rows
        count = max(1, int(half * 2 / 26))
        for i in range(count):
            lying(p, x - half + (i + 0.5) * 2 * half / count + chance.uniform(-3, 3), y - h + row * 9 + chance.uniform(-2, 2), 0.8, *COINS[kind])


def pouch(p, kind):
    colour = CORAL if kind == 'Gold' else SKY
    heap(p, 64, 118, 116, 16, kind, 4)
    p.solid('M46 40Q14 66 18 94Q22 116 64 116Q106 116 110 94Q114 66 82 40z', colour, 9)
    p.solid('M40 16Q52 24 64 16Q76 24 88 16L80 42H48z', light(colour, 0.15), 4)
    p.solid(box(44, 36, 40, 12, 6), SUN if kind == 'Silver' else LILAC, 3, 4)
    standing(p, 64, 80, 0.36, kind)


def jar(p, kind):
    p.flat(box(22, 30, 84, 88, 24), '#D9F1FF', 0.85)
    p.defs.append('<clipPath id="jar"><path d="' + box(22, 30, 84, 88, 24) + '"/></clipPath>')
    p.add('<g clip-path="url(#jar)">')
    for row in range(7):
        for i in range(4):
            lying(p, 30 + i * 24 + row % 2 * 11, 58 + row * 10, 0.75, *COINS[kind])
    p.add('</g>')
    p.stroke(box(22, 30, 84, 88, 24), rim(SKY), 5)
    p.stroke(line((36, 56), (36, 92)), WHITE, 7, 0.75)
    p.solid(box(24, 12, 80, 22, 8), WOOD, 6)


def chest(p, kind, full):
    wood, metal = (BARK, SUN) if kind == 'Gold' else (NIGHT, SILVER)
    p.solid('M16 60V44Q18 14 64 14Q110 14 112 44V60z', wood, 5)
    p.flat(box(22, 40, 84, 26, 8), INK)
    if full:
        heap(p, 64, 72, 92, 40, kind, 7)
        standing(p, 40, 36, 0.26, kind, -14)
        standing(p, 88, 32, 0.28, kind, 12)
        p.solid(corners([(64, 8), (76, 18), (64, 34), (52, 18)], 3), ROSE, 4, 3)
    else:
        heap(p, 64, 70, 84, 20, kind, 7)
    p.solid(box(12, 62, 104, 54, 12), wood, 9)
    for x in (24, 90):
        p.solid(box(x, 62, 14, 54, 3), metal, 4, 2.5)
    p.solid(box(50, 56, 28, 30, 8), metal, 5, 3.5)
    p.flat(oval(64, 70, 4.5), INK)
    if full:
        for x, y in ((10, 116), (30, 120), (100, 120), (118, 116)):
            lying(p, x if 20 < x < 108 else 64 + (x - 64) * 0.86, y - 4, 0.7, *COINS[kind])


for kind in COINS:
    def money(p, kind, tier):
        if tier == 1:
            stack(p, 44, 104, 3, kind, 1.1)
            standing(p, 76, 62, 0.68, kind, 12)
        elif tier == 2:
            stack(p, 34, 104, 5, kind)
            stack(p, 92, 106, 4, kind)
            stack(p, 64, 112, 8, kind, 1.05)
        elif tier == 3:
            pouch(p, kind)
        elif tier == 4:
            jar(p, kind)
        else:
            chest(p, kind, tier == 6)
    for tier in range(1, 7):
        group = 'statistics' if (kind, tier) == ('Gold', 1) else 'rewards'  # also shown outside of the bank
        picture(f'UI_Bank_{kind}_{tier}', group, kind, tier, size=240 if tier == 2 else 96)(money)  # 2: large, for prizes

for tier in range(6):
    def silver(p, tier):
        columns = ((64, 106, 2),), ((46, 104, 3), (84, 106, 2)), ((36, 100, 4), (92, 102, 3), (64, 112, 5)), \
            ((28, 100, 6), (100, 100, 5), (64, 96, 9), (48, 114, 3), (82, 114, 4))
        if tier < 4:
            for x, y, count in columns[tier]:
                stack(p, x, y, count, 'Silver', 1.15 if tier < 2 else 0.95)
            standing(p, 64, (66, 56, 46, 26)[tier] - 4, (0.5, 0.5, 0.44, 0.34)[tier], 'Silver', 8)
        else:
            (pouch, jar)[tier - 4](p, 'Silver')
    picture(f'UI_SilverCoins_{tier}', 'rewards', tier, size=240)(silver)


def gift_box(p, colour, ribbon, top=44):
    p.solid(box(18, top + 16, 92, 116 - top - 16, 10), colour, 8)
    p.solid(box(54, top + 16, 20, 116 - top - 16, 1), ribbon, 5, 0)


def gift_lid(p, colour, ribbon, top=44):
    p.solid(box(10, top, 108, 24, 9), light(colour, 0.12), 6)
    p.solid(box(53, top, 22, 24, 2), ribbon, 5, 0)
    for side in (-1, 1):
        p.solid(corners([(64, top - 2), (64 + side * 18, top - 28), (64 + side * 42, top - 26), (64 + side * 38, top - 4)], 10), ribbon, 4, 4)
    p.solid(oval(64, top - 6, 9), light(ribbon, 0.2), 3, 3.5)


def gift(p, colour, ribbon, top=44):
    gift_box(p, colour, ribbon, top)
    gift_lid(p, colour, ribbon, top)


for number, colours in enumerate(((MINT, SUN), (SKY, ROSE), (LILAC, SUN))):
    picture(f'UI_TaskGift_{number}', 'rewards', *colours)(gift)
    picture(f'Gift_Box_{number}', 'rewards', *colours, size=144)(gift_box)  # large, and to be opened
    picture(f'Gift_Lid_{number}', 'rewards', *colours, size=144)(gift_lid)


def fridge(p):
    p.solid(box(26, 4, 76, 120, 16), MINT, 7)
    p.stroke(line((28, 48), (100, 48)), rim(MINT), 5)
    p.stroke(line((40, 20), (40, 36)), PAPER, 7)
    p.stroke(line((40, 62), (40, 86)), PAPER, 7)


def mirror(p):
    p.solid(oval(64, 60, 46, 56), SUN, 6)
    p.solid(oval(64, 60, 34, 44), '#D9F1FF', 0, 3)
    p.stroke(line((50, 66), (74, 34)), WHITE, 8)


def piano(p):
    p.solid(box(8, 8, 112, 112, 12), NIGHT, 7)
    p.flat(box(16, 50, 96, 34, 4), PAPER)
    for x in range(28, 112, 14):
        p.flat(box(x - 4, 50, 8, 20, 2), INK)


def parcel(p, colour, emblem, left, right):
    """A moving box with what it brings looking out."""
    with p.moved(60, 0, 0.5):
        right(p)
    with p.moved(8, -4, 0.54):
        left(p)
    c = '#DDB37E'
    p.solid(corners([(14, 52), (40, 52), (26, 70), (0, 70)], 4), light(c, 0.2), 0, 4)
    p.solid(corners([(114, 52), (88, 52), (102, 70), (128, 70)], 4), light(c, 0.2), 0, 4)
    p.solid(box(14, 54, 100, 64, 8), c, 8)
    p.solid(box(40, 68, 48, 34, 9), colour, 4, 3)
    p.flat(emblem(64, 84, 12), PAPER)


# The themes of the welcome packs: bedroom, television corner, kitchen, living room, dressing corner, fireside,
# music and books, a young person's room.
for number, (colour, emblem, left, right) in enumerate((
        (LILAC, star, lamps, beds), (SKY, heart, sofa, screens), (MINT, star, fridge, kitchen_and_bathroom), (CORAL, heart, windows, sofa),
        (ROSE, star, mirror, armchair), ('#F2A05A', heart, armchair, MOTIFS['campfire']), (NIGHT, star, piano, drawers), (SUN, star, music, drawers))):
    picture(f'PackItem_{number}', 'rewards', colour, emblem, left, right, size=96)(parcel)


def offer(p, season_, number):
    ribbon = {'HALLOWEEN': '#FF9F4A', 'CHRISTMAS': SUN}[season_]
    colour = {'HALLOWEEN': (NIGHT, LILAC), 'CHRISTMAS': (MOSS, DANGER)}[season_][number - 1]
    if season_ == 'HALLOWEEN':
        with p.moved(6, -4, 0.52):
            pumpkin(p)
        with p.moved(62, 0, 0.5):
            if number == 1:   # a friendly ghost
                p.solid('M20 120V62a44 50 0 0 1 88 0V120q-11 -14 -22 0q-11 -14 -22 0q-11 -14 -22 0q-11 -14 -22 0z', PAPER, 8)
                face(p, 64, 60, 1.5, mood='open')
            else:             # a witch's hat
                p.solid(corners([(70, 4, 10), (100, 84, 4), (28, 84, 4)]), NIGHT, 8)
                p.solid(oval(64, 92, 60, 16), NIGHT, 6)
                p.flat('M32 74Q64 90 97 74L101 86Q64 102 28 86z', '#FF9F4A')
    else:
        if number == 1:
            with p.moved(10, 0, 0.5):
                cane(p, 'M84 112V46a22 22 0 0 0 -44 0v6')
            with p.moved(62, 2, 0.46):
                p.solid(oval(64, 88, 48, 44), PAPER, 9)
                p.solid(oval(64, 42, 36, 34), PAPER, 7)
                face(p, 64, 40, 1.2)
                p.solid(box(22, 64, 84, 18, 9), DANGER, 5)
        else:
            with p.moved(34, -4, 0.48):
                p.solid(corners([(64, -4, 10), (106, 52, 12), (22, 52, 12)]), MOSS, 6)
                p.solid(corners([(64, 30, 10), (120, 110, 12), (8, 110, 12)]), MOSS, 6)
                p.solid(star(64, 2, 20), SUN, 3, 5)
            for x, y, c in ((58, 28, CORAL), (72, 38, SUN), (50, 42, SKY)):
                p.flat(oval(x, y, 4), c)
    p.solid(box(14, 58, 100, 60, 10), colour, 9)
    p.solid(box(6, 50, 116, 20, 8), light(colour, 0.12), 5)
    p.solid(box(54, 50, 20, 68, 2), ribbon, 5, 3)
    for side in (-1, 1):
        p.solid(corners([(64, 84), (64 + side * 30, 70), (64 + side * 30, 98)], 8), ribbon, 4, 4)
    p.solid(oval(64, 84, 9), light(ribbon, 0.3), 3, 3.5)


for season_ in ('HALLOWEEN', 'CHRISTMAS'):
    for number in (1, 2):
        picture(f'LIMITED_OFFER_{season_}_{number}', 'rewards', season_, number, size=144)(offer)
        picture(f'PackItem_{(8 if season_[0] == "H" else 10) + number - 1}', 'rewards', season_, number, size=96)(offer)
