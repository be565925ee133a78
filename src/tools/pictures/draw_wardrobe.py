"""The wardrobe: what can be worn, and the wardrobe's buttons."""
from draw_hub import head
from motifs import dice
from palette import *
from picture import picture
from shapes import *

SHIRT = corners([(40, 18, 6), (64, 30, 10), (88, 18, 6), (122, 44, 8), (106, 72, 6), (94, 63, 3), (94, 114, 10), (34, 114, 10),
                 (34, 63, 3), (22, 72, 6), (6, 44, 8)])


@picture('Wear_Head', 'wardrobe')
def face(p):
    head(p, 64, 66, 48, '#8A5A3F')


@picture('Wear_Hair', 'wardrobe')
def hair(p):
    with p.moved(turn=-32, about=(64, 64)):
        p.solid(corners([(8, 28, 14), (120, 28, 14), (120, 100, 4), (111, 100, 4), (111, 66, 2), (104, 66, 2), (104, 100, 4), (95, 100, 4),
                         (95, 66, 2), (88, 66, 2), (88, 100, 4), (79, 100, 4), (79, 66, 2), (72, 66, 2), (72, 100, 4), (63, 100, 4),
                         (63, 66, 2), (56, 66, 2), (56, 100, 4), (47, 100, 4), (47, 66, 2), (40, 66, 2), (40, 100, 4), (31, 100, 4),
                         (31, 66, 2), (24, 66, 2), (24, 100, 4), (8, 100, 4)]), ROSE, 7)


@picture('Wear_Top', 'wardrobe')
def top(p):
    p.solid(SHIRT, CORAL, 8)
    p.solid(star(64, 70, 17), SUN, 3, 0)


@picture('Wear_Legs', 'wardrobe')
def legs(p):
    p.solid(corners([(30, 14, 8), (98, 14, 8), (108, 114, 8), (74, 114, 8), (64, 58, 6), (54, 114, 8), (20, 114, 8)]), SKY, 8)
    p.stroke(line((32, 30), (96, 30)), rim(SKY), 4)
    p.flat(oval(64, 22, 4), SUN)


@picture('Wear_Shoes', 'wardrobe')
def shoes(p):
    p.solid('M10 36Q10 28 18 30Q32 36 42 28Q50 24 56 32L76 56Q84 64 100 66Q120 70 120 88L120 92L10 92z', MINT, 7)
    p.solid(box(6, 84, 116, 20, 9), PAPER, 5)
    for x, y in ((60, 44), (69, 54), (79, 63)):
        p.stroke(line((x, y), (x - 12, y + 9)), PAPER, 6)


@picture('Wear_Extras', 'wardrobe')
def extras(p):
    p.rope('M20 58Q14 36 30 30', SUN, 7, 4)
    p.rope('M108 58Q114 36 98 30', SUN, 7, 4)
    p.rope('M54 66Q64 58 74 66', SUN, 7, 4)
    for x in (34, 94):
        p.solid(oval(x, 72, 26, 24), LILAC, 5)
        p.shine(x - 8, 62, 8, 5)


@picture('Icon_RandomLook', 'wardrobe')
def random_look(p):
    dice(p)


@picture('Icon_RandomClothes', 'wardrobe')
def random_clothes(p):
    p.solid(SHIRT, CORAL, 8)
    with p.moved(56, 56, 0.56):
        dice(p)


def wardrobe(p):
    p.solid(box(14, 8, 100, 104, 10), WOOD, 6)
    p.solid(box(22, 108, 14, 12, 3), BARK, 3, 4)
    p.solid(box(92, 108, 14, 12, 3), BARK, 3, 4)


@picture('Icon_WardrobeClosed', 'wardrobe')
def closed(p):
    wardrobe(p)
    for x in (22, 67):
        p.solid(box(x, 18, 39, 84, 5), light(WOOD, 0.35), 4, 3)
    p.flat(oval(54, 60, 4), SUN)
    p.flat(oval(74, 60, 4), SUN)


@picture('Icon_WardrobeOpen', 'wardrobe')
def opened(p):
    wardrobe(p)
    p.flat(box(22, 18, 84, 84, 4), rim(WOOD))
    p.stroke(line((28, 30), (100, 30)), SILVER, 5)
    for x, colour in ((30, CORAL), (49, SUN), (68, MINT), (87, SKY)):
        p.flat(box(x, 32, 14, 50, 5), colour)
