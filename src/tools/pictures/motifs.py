"""Small friendly drawings for stickers, wallpapers and paintings, each in a square of 128."""
from letters import word
from palette import *
from picture import face
from shapes import *

MOTIFS = {}
ORANGE, GREY, PINK = '#FF9F4A', '#C9CEDC', '#F9B9CF'


def motif(draw):
    MOTIFS[draw.__name__] = draw
    return draw


# --- Animals ---

def creature(p, colour, muzzle=None, y=70, mood='smile', nose=INK):
    p.solid(oval(64, y, 50, 44), colour, 9)
    if muzzle:
        p.flat(oval(64, y + 16, 24, 17), muzzle)
    face(p, 64, y - 4, 1.4, mood=mood)
    if nose:
        p.flat(oval(64, y + 6, 6, 4.5), nose)


@motif
def cat(p):
    for side in (-1, 1):
        p.solid(corners([(64 + side * 46, 8), (64 + side * 48, 62), (64 + side * 8, 36)], 9), ORANGE, 5)
        p.flat(corners([(64 + side * 41, 22), (64 + side * 42, 48), (64 + side * 22, 36)], 5), PINK)
    creature(p, ORANGE, nose='#E5566D')
    for side in (-1, 1):
        for dy in (0, 10):
            p.stroke(line((64 + side * 42, 78 + dy), (64 + side * 60, 76 + dy * 1.3)), rim(ORANGE), 3.5)
    for x in (54, 64, 74):
        p.stroke(line((x, 29), (x, 39)), rim(ORANGE), 4.5)


@motif
def dog(p):
    creature(p, '#E8C398', PAPER, 66)
    for side in (-1, 1):
        p.solid(smooth([(64 + side * 36, 26), (64 + side * 58, 40), (64 + side * 58, 82), (64 + side * 44, 84), (64 + side * 36, 52)]), BARK, 6)
    p.solid('M57 90h14v10a7 7 0 0 1 -14 0z', '#FF7D8E', 2, 2.5)


@motif
def bunny(p):
    for side in (-1, 1):
        with p.moved(turn=side * 10, about=(64, 70)):
            p.solid(box(64 + side * 20 - 12, 2, 24, 62, 12), PAPER, 5)
            p.flat(box(64 + side * 20 - 5, 14, 10, 38, 5), PINK)
    creature(p, PAPER, y=80, nose='#F06C8E')


@motif
def panda(p):
    for side in (-1, 1):
        p.solid(oval(64 + side * 38, 32, 17), NIGHT, 4)
    p.solid(oval(64, 70, 52, 46), PAPER, 9)
    for side in (-1, 1):
        with p.moved(turn=side * 24, about=(64 + side * 20, 64)):
            p.flat(oval(64 + side * 20, 64, 13, 17), NIGHT)
        p.flat(oval(64 + side * 18, 64, 5.5), PAPER)
        p.flat(oval(64 + side * 18, 65, 3), INK)
    p.flat(oval(64, 82, 7, 5), INK)
    p.stroke(arc(64, 84, 10, 30, 150), INK, 4.5)


@motif
def fox(p):
    for side in (-1, 1):
        p.solid(corners([(64 + side * 50, 8), (64 + side * 50, 62), (64 + side * 8, 36)], 9), '#F2803C', 5)
        p.flat(corners([(64 + side * 44, 22), (64 + side * 44, 48), (64 + side * 24, 38)], 5), INK)
    p.solid(corners([(64, 20, 30), (118, 56, 20), (64, 118, 14), (10, 56, 20)]), '#F2803C', 7)
    p.flat('M16 62Q44 64 64 92Q84 64 112 62Q92 96 64 114Q36 96 16 62z', PAPER)
    for side in (-1, 1):
        p.flat(oval(64 + side * 18, 62, 5.5, 7), INK)
    p.flat(oval(64, 106, 8, 6), INK)


@motif
def owl(p):
    for side in (-1, 1):
        p.solid(corners([(64 + side * 44, 6), (64 + side * 46, 50), (64 + side * 10, 30)], 6), LILAC, 4)
    p.solid(box(18, 18, 92, 102, 44), LILAC, 8)
    p.flat(oval(64, 96, 26, 20), light(LILAC, 0.5))
    for side in (-1, 1):
        p.solid(oval(64 + side * 21, 52, 20), PAPER, 3, 3.5)
        p.flat(oval(64 + side * 19, 53, 9), INK)
        p.flat(oval(64 + side * 16, 50, 3), PAPER)
    p.solid(corners([(55, 66), (73, 66), (64, 82)], 4), SUN, 3, 3)
    for x, y in ((54, 92), (74, 92), (64, 102)):
        p.stroke(arc(x, y - 3, 6, 20, 160), rim(LILAC), 3.5)


@motif
def penguin(p):
    for x in (44, 84):
        p.solid(oval(x, 114, 15, 8), ORANGE, 3, 4)
    p.solid(box(18, 10, 92, 106, 46), NIGHT, 6)
    p.flat('M64 36Q40 22 32 50Q26 110 64 110Q102 110 96 50Q88 22 64 36z', PAPER)
    face(p, 64, 54, 1.25)
    p.solid(corners([(54, 62), (74, 62), (64, 76)], 4), ORANGE, 3, 3)


@motif
def frog(p):
    for side in (-1, 1):
        p.solid(oval(64 + side * 30, 34, 21), LEAF, 4)
        p.flat(oval(64 + side * 30, 32, 13), PAPER)
        p.flat(oval(64 + side * 28, 33, 7), INK)
    p.solid(oval(64, 76, 54, 40), LEAF, 9)
    p.stroke('M28 78Q64 108 100 78', rim(LEAF), 6)
    for side in (-1, 1):
        p.flat(oval(64 + side * 40, 90, 8, 6), '#FF6F86', 0.5)
        p.flat(oval(64 + side * 7, 62, 3), rim(LEAF))


@motif
def chick(p):
    for turn in (-112, -90, -68):
        p.solid(leaf(64, 24, 20, 12, turn), ORANGE, 2, 3.5)
    for side in (-1, 1):
        p.solid(leaf(64 + side * 38, 74, 28, 24, 90 - side * 70), shade(SUN), 3)
    p.solid(oval(64, 70, 46), SUN, 9)
    face(p, 64, 64, 1.3)
    p.solid(corners([(53, 70), (75, 70), (64, 84)], 4), ORANGE, 3, 3)


@motif
def pig(p):
    for side in (-1, 1):
        p.solid(corners([(64 + side * 48, 14), (64 + side * 46, 54), (64 + side * 14, 34)], 9), ROSE, 5)
    creature(p, ROSE, nose=None, y=68)
    p.solid(oval(64, 80, 19, 14), light(ROSE, 0.3), 4, 3.5)
    for x in (57, 71):
        p.flat(oval(x, 79, 3.5, 5), rim(ROSE))


@motif
def elephant(p):
    for side in (-1, 1):
        p.solid(oval(64 + side * 40, 54, 24, 32), GREY, 7)
        p.flat(oval(64 + side * 41, 54, 13, 20), PINK)
    p.solid(oval(64, 56, 36, 38), GREY, 0)
    p.rope('M64 70V96Q64 114 84 110', GREY, 18)
    face(p, 64, 54, 1.2)


@motif
def turtle(p):
    for x, y in ((30, 104), (92, 104)):
        p.solid(oval(x, y, 13, 11), LEAF, 4)
    p.solid(oval(106, 72, 20, 18), LEAF, 5)
    p.flat(oval(110, 68, 4, 5), INK)
    p.stroke(arc(112, 74, 6, 20, 130), INK, 3.5)
    p.solid('M6 94Q8 32 52 32Q96 32 98 94z', MINT, 8)
    for x, y, r in ((52, 62, 15), (26, 78, 9), (78, 78, 9)):
        p.solid(corners(round_about(x, y, [r] * 6, 0), 4), MOSS, 0, 2)


@motif
def snail(p):
    p.rope(line((98, 62), (92, 36)), SAND, 6, 4)
    p.rope(line((110, 64), (116, 38)), SAND, 6, 4)
    p.solid('M10 112Q14 96 40 100L88 98Q84 58 106 58Q124 60 118 88Q112 116 86 118H18q-8 0 -8 -6z', SAND, 6)
    p.solid(oval(50, 66, 40), CORAL, 8)
    p.stroke('M50 66q10 -6 10 4q-4 14 -20 8q-12 -10 -4 -26q14 -16 34 -4q16 16 4 36', PAPER, 6)
    p.flat(oval(104, 76, 4, 5), INK)
    p.stroke(arc(110, 86, 6, 20, 140), INK, 3.5)


@motif
def bee(p):
    for turn in (-118, -62):
        p.solid(leaf(64, 50, 46, 34, turn), '#DDF1FC', 4, 4)
    p.solid(oval(64, 78, 48, 36), SUN, 8)
    for x in (70, 90):
        p.stroke(f'M{x} {46 if x == 70 else 52}Q{x + 8} 78 {x} {110 if x == 70 else 104}', INK, 9)
    face(p, 42, 74, 1.0)
    p.stroke('M36 46Q32 34 22 32', INK, 5)
    p.stroke('M48 42Q48 30 40 24', INK, 5)


@motif
def ladybird(p):
    p.solid(oval(64, 38, 30, 28), INK, 0)
    p.stroke('M52 16Q48 6 38 6', INK, 5)
    p.stroke('M76 16Q80 6 90 6', INK, 5)
    for side in (-1, 1):
        p.flat(oval(64 + side * 12, 28, 6), PAPER)
    p.solid('M64 36C100 36 114 62 112 84C108 112 86 120 64 120C42 120 20 112 16 84C14 62 28 36 64 36z', DANGER, 8)
    p.stroke(line((64, 40), (64, 116)), INK, 5)
    for x, y in ((40, 64), (88, 64), (34, 92), (94, 92), (50, 106), (78, 106)):
        p.flat(oval(x, y, 7), INK)


@motif
def butterfly(p):
    for side in (-1, 1):
        p.solid(smooth([(64, 58), (64 + side * 26, 14), (64 + side * 54, 18), (64 + side * 52, 52), (64 + side * 22, 70)]), LILAC, 6)
        p.solid(smooth([(64, 66), (64 + side * 38, 64), (64 + side * 46, 94), (64 + side * 22, 110)]), ROSE, 6)
        p.flat(oval(64 + side * 34, 38, 10), PAPER, 0.9)
        p.flat(oval(64 + side * 28, 86, 7), PAPER, 0.9)
        p.stroke(f'M64 32Q{64 + side * 4} 14 {64 + side * 16} 10', INK, 4.5)
    p.rope(line((64, 40), (64, 104)), NIGHT, 9, 3)


@motif
def paw(p):
    for x, y, rx, ry, turn in ((26, 54, 13, 17, -22), (50, 30, 13, 18, -6), (78, 30, 13, 18, 6), (102, 54, 13, 17, 22)):
        with p.moved(turn=turn, about=(x, y)):
            p.solid(oval(x, y, rx, ry), WOOD, 5)
    p.solid(smooth([(64, 56), (92, 78), (98, 104), (78, 114), (64, 108), (50, 114), (30, 104), (36, 78)]), WOOD, 8)


# --- The sea ---

@motif
def fish(p):
    p.solid(corners([(84, 66), (122, 34), (116, 66), (122, 98)], 9), SUN, 5)
    p.solid(leaf(50, 36, 40, 28, -20), SUN, 4)
    p.solid(oval(52, 66, 46, 36), CORAL, 8)
    for x in (64, 80):
        p.stroke(arc(x - 22, 66, 26, -42, 42), PAPER, 5, 0.85)
    p.flat(oval(30, 58, 8), PAPER)
    p.flat(oval(28, 59, 5), INK)
    p.stroke(arc(22, 74, 7, 20, 120), INK, 4)


@motif
def whale(p):
    p.stroke('M56 34Q56 12 40 14M56 34Q56 12 72 14', SKY, 7)
    p.solid('M10 74Q10 40 54 40Q92 40 96 74Q108 70 100 52Q106 44 112 52Q118 42 124 50Q122 74 112 88Q98 116 56 116Q10 116 10 74z', SKY, 9)
    p.flat('M12 84Q44 92 74 90Q72 114 54 114Q18 112 12 84z', PAPER, 0.9)
    p.flat(oval(36, 70, 5, 6.5), INK)
    p.flat(oval(26, 80, 6, 4), '#FF6F86', 0.5)
    p.stroke(arc(36, 82, 8, 20, 120), INK, 4)


@motif
def octopus(p):
    for i, x in enumerate((24, 44, 84, 104)):
        side = -1 if x < 64 else 1
        p.rope(f'M{64 + side * (12 + 14 * (i in (0, 3)))} 76Q{x} 96 {x + side * 4} 112', ROSE, 15)
    p.solid('M22 58a42 46 0 0 1 84 0Q108 90 64 92Q20 90 22 58z', ROSE, 8)
    face(p, 64, 62, 1.4)


@motif
def crab(p):
    for side in (-1, 1):
        for dy in (0, 13, 26):
            p.rope(line((64 + side * 30, 84 + dy / 2), (64 + side * 56, 84 + dy)), DANGER, 7, 4)
        p.rope(f'M{64 + side * 34} 66Q{64 + side * 56} 60 {64 + side * 46} 40', DANGER, 10)
        p.solid(f'M{64 + side * 46} 48a19 19 0 0 1 {-side * 14} -32l{side * 13} 13l{side * 5} -18a20 20 0 0 1 {-side * 4} 37z', DANGER, 5)
    p.solid(oval(64, 82, 42, 32), DANGER, 8)
    face(p, 64, 78, 1.25)


@motif
def jellyfish(p):
    for x, bend in ((34, -8), (54, 8), (74, -8), (94, 8)):
        p.rope(f'M{x} 70q{bend} 12 0 22q{-bend} 10 0 24', light(LILAC, 0.2), 8, 4)
    p.solid('M14 66a50 54 0 0 1 100 0q-8 16 -17 2q-8 14 -17 0q-8 14 -16 0q-8 14 -16 0q-8 14 -17 0q-9 14 -17 -2z', LILAC, 7)
    face(p, 64, 50, 1.2)


@motif
def starfish(p):
    p.solid(star(64, 68, 60, 5, 0.5, 16), ORANGE, 8)
    for x, y in round_about(64, 68, [38] * 5):
        p.flat(oval(x, y, 4), PAPER)
    face(p, 64, 64, 1.0)


@motif
def shell(p):
    p.solid(corners([(48, 94), (80, 94), (88, 116), (40, 116)], 8), PINK, 5)
    p.solid('M64 104L12 62Q10 44 26 42Q28 24 46 26Q64 10 82 26Q100 24 102 42Q118 44 116 62z', PINK, 7)
    for x, y in ((30, 50), (47, 36), (64, 32), (81, 36), (98, 50)):
        p.stroke(line((x, y), (64 + (x - 64) * 0.12, 92)), rim(PINK), 4)


@motif
def anchor(p):
    p.rope('M16 72Q22 112 64 112Q106 112 112 72', SKY, 13)
    p.rope(line((64, 36), (64, 110)), SKY, 13)
    p.rope(line((40, 50), (88, 50)), SKY, 12)
    p.solid(ring(64, 22, 17, 7), SKY, 4, rule='evenodd')


@motif
def sailboat(p):
    p.rope(line((62, 10), (62, 88)), WOOD, 6, 4)
    p.solid(corners([(70, 14), (112, 78), (70, 78)], 7), PAPER, 6)
    p.solid(corners([(54, 26), (54, 78), (20, 78)], 7), CORAL, 5)
    p.solid('M10 86H118Q112 116 90 116H38Q16 116 10 86z', SKY, 8)
    for x in (44, 64, 84):
        p.flat(oval(x, 98, 4.5), PAPER)


@motif
def lighthouse(p):
    p.flat(corners([(64, 26), (126, 8), (126, 46)], 3), SUN, 0.55)
    p.solid(corners([(44, 42), (84, 42), (94, 118), (34, 118)], 6), PAPER, 5)
    p.flat('M42 58H86L89 76H39z', DANGER)
    p.flat('M37 92H91L94 110H34z', DANGER)
    p.solid(box(48, 20, 32, 22, 4), SUN, 3, 4)
    p.solid(corners([(64, 2), (86, 22), (42, 22)], 6), DANGER, 4, 4)
    p.solid(box(36, 38, 56, 10, 4), NIGHT, 2, 3)


# --- Fruit and food ---

def stalk(p, x=64, y=34, leaves=((-40, 1),)):
    p.rope(f'M{x} {y}Q{x} {y - 14} {x + 5} {y - 22}', BARK, 6, 3.5)
    for turn, k in leaves:
        p.solid(leaf(x + 2, y - 12, 30 * k, 20 * k, turn), LEAF, 4, 4)


@motif
def apple(p):
    stalk(p)
    p.solid('M64 36Q92 18 110 44Q124 80 92 112Q78 122 64 114Q50 122 36 112Q4 80 18 44Q36 18 64 36z', DANGER, 9)
    p.shine(36, 52, 9, 15, 24)


@motif
def pear(p):
    stalk(p, 64, 26)
    p.solid('M64 22Q86 22 88 46Q90 60 102 74Q118 118 64 120Q10 118 26 74Q38 60 40 46Q42 22 64 22z', '#B8D85E', 9)
    face(p, 64, 82, 1.1)


@motif
def cherries(p):
    p.rope('M38 84Q40 40 84 14', MOSS, 6, 3.5)
    p.rope('M92 78Q98 44 84 14', MOSS, 6, 3.5)
    p.solid(leaf(80, 18, 42, 26, 180 - 18), LEAF, 4, 4)
    for x, y in ((36, 90), (92, 86)):
        p.solid(oval(x, y, 27), DANGER, 7)
        p.shine(x - 9, y - 10, 6, 4)


@motif
def strawberry(p):
    p.solid('M64 118Q14 84 16 50Q22 28 64 30Q106 28 112 50Q114 84 64 118z', DANGER, 8)
    for x, y in ((38, 56), (64, 52), (90, 56), (48, 76), (78, 76), (64, 94)):
        p.flat(drop(x, y, 4), SUN)
    p.solid(star(64, 28, 32, 5, 0.45, 6, 90), LEAF, 4, 4)
    p.rope(line((64, 22), (64, 8)), MOSS, 6, 3.5)


@motif
def lemon(p):
    with p.moved(turn=-28, about=(64, 64)):
        p.solid('M4 64Q12 56 20 50Q40 24 64 24Q88 24 108 50Q116 56 124 64Q116 72 108 78Q88 104 64 104Q40 104 20 78Q12 72 4 64z', SUN, 9)
        p.shine(44, 44, 12, 6, -24)


@motif
def watermelon(p):
    p.solid('M6 46H122Q118 110 64 110Q10 110 6 46z', MOSS, 0)
    p.flat('M12 46H116Q110 98 64 98Q18 98 12 46z', '#DFF3C4')
    p.flat('M19 46H109Q102 88 64 88Q26 88 19 46z', '#FF6E7A')
    for x, y in ((40, 60), (64, 56), (88, 60), (52, 74), (76, 74)):
        p.flat(drop(x, y, 3.6), INK)


@motif
def pineapple(p):
    for turn, k in ((-140, 0.8), (-40, 0.8), (-115, 1), (-65, 1), (-90, 1.15)):
        p.solid(leaf(64, 48, 36 * k, 17, turn), LEAF, 4, 4)
    p.solid(oval(64, 82, 33, 39), SUN, 8)
    with p.inside(oval(64, 82, 33, 39)):
        for k in range(-3, 4):
            for side in (-1, 1):
                p.stroke(line((64 + 15 * k + side * 28, 121), (64 + 15 * k - side * 28, 43)), rim(SUN), 3)


@motif
def banana(p):
    p.solid('M30 12Q40 6 46 14Q46 74 112 84Q122 90 114 98Q82 122 48 100Q16 74 30 12z', SUN, 8)
    p.flat(corners([(30, 8), (44, 8), (45, 20), (30, 20)], 3), BARK)
    p.stroke('M42 36Q50 78 96 94', rim(SUN), 4)


@motif
def avocado(p):
    p.solid('M64 8Q86 10 90 42Q106 60 106 82Q102 120 64 120Q26 120 22 82Q22 60 38 42Q42 10 64 8z', MOSS, 0)
    p.flat('M64 18Q78 20 81 46Q96 64 95 82Q92 110 64 110Q36 110 33 82Q32 64 47 46Q50 20 64 18z', '#E6F0A8')
    p.solid(oval(64, 82, 20), BARK, 5, 4)
    p.shine(57, 74, 5, 3.4)


@motif
def mushroom(p):
    p.solid(box(44, 60, 40, 58, 18), CREAM, 6)
    face(p, 64, 88, 0.85)
    p.solid('M8 70a56 58 0 0 1 112 0q0 10 -12 10H20q-12 0 -12 -10z', DANGER, 8)
    for x, y, r in ((38, 50, 10), (68, 32, 12), (96, 56, 9), (62, 64, 6)):
        p.flat(oval(x, y, r), PAPER)


@motif
def pizza(p):
    p.solid(corners([(10, 30, 8), (118, 30, 8), (64, 122, 8)]), SUN, 6)
    for x, y, r in ((46, 54, 11), (82, 58, 11), (62, 84, 9)):
        p.solid(oval(x, y, r), DANGER, 3, 2.5)
    p.solid(box(4, 14, 120, 24, 12), '#D99A5B', 6)


@motif
def burger(p):
    p.solid(box(14, 88, 100, 30, 14), '#E9AE65', 7)
    p.solid(box(10, 70, 108, 22, 10), BARK, 4)
    p.solid('M8 66Q18 82 28 68Q38 82 50 68Q62 82 74 68Q88 82 98 68Q110 82 120 66V58H8z', LEAF, 3, 4)
    p.solid('M12 58Q12 14 64 14Q116 14 116 58q0 6 -8 6H20q-8 0 -8 -6z', '#E9AE65', 7)
    for x, y in ((42, 34), (64, 28), (86, 36), (54, 46), (78, 48)):
        p.flat(oval(x, y, 4, 2.8), PAPER)


@motif
def egg(p):
    p.solid(smooth([(30, 26), (68, 14), (108, 36), (114, 78), (82, 112), (44, 104), (14, 76)]), PAPER, 8)
    p.solid(oval(62, 62, 24), SUN, 5, 4)
    p.shine(54, 53, 6, 4)


# --- Sweet things ---

@motif
def cupcake(p):
    p.solid(corners([(26, 68), (102, 68), (90, 120), (38, 120)], 8), SKY, 5)
    for x in (46, 64, 82):
        p.stroke(line((x, 78), (64 + (x - 64) * 0.8, 112)), rim(SKY), 4)
    p.solid('M18 72Q8 54 28 50Q24 32 46 32Q52 14 64 14Q76 14 82 32Q104 32 100 50Q120 54 110 72Q96 82 64 82Q32 82 18 72z', PINK, 8)
    p.solid(oval(64, 14, 10), DANGER, 3, 4)
    for x, y, c in ((40, 56, SUN), (62, 44, PAPER), (86, 58, SKY), (66, 66, SUN)):
        p.flat(oval(x, y, 4), c)


@motif
def ice_cream(p):
    p.solid(corners([(32, 62), (96, 62), (64, 124)], 7), '#E9AE65', 5)
    for k in (-1, 0, 1):
        p.stroke(line((64 + 18 * k - 10, 66), (64 + 7 * k + 8, 104)), rim('#E9AE65'), 3)
        p.stroke(line((64 + 18 * k + 10, 66), (64 + 7 * k - 8, 104)), rim('#E9AE65'), 3)
    p.solid('M24 58a40 46 0 0 1 80 0q0 12 -12 10q-6 12 -16 2q-8 12 -18 2q-10 10 -18 -2q-16 2 -16 -12z', ROSE, 7)
    p.shine(46, 34, 9, 6)
    p.solid(oval(70, 10, 8), DANGER, 3, 3.5)


@motif
def lollipop(p):
    p.rope(line((64, 74), (64, 122)), PAPER, 8, 4)
    p.solid(oval(64, 46, 40), ROSE, 7)
    p.stroke('M64 46q8 -8 12 2q0 16 -16 14q-18 -6 -12 -24q12 -18 32 -6q14 16 4 34q-12 16 -30 12', PAPER, 7)


@motif
def doughnut(p):
    p.solid(oval(64, 64, 54), '#E3AE6D', 9)
    p.flat(smooth(round_about(64, 60, [48, 44, 49, 43, 48, 45, 49, 44])), ROSE)
    for x, y, t, c in ((34, 44, 30, PAPER), (60, 26, 80, SUN), (92, 42, 140, PAPER), (98, 72, 60, MINT), (76, 94, 10, SUN), (42, 88, 120, PAPER), (28, 66, 90, MINT)):
        with p.moved(turn=t, about=(x, y)):
            p.flat(box(x - 6, y - 2.6, 12, 5.2, 2.6), c)
    p.solid(oval(64, 62, 15), rim('#E3AE6D'), 0, 3)


@motif
def cake(p):
    p.solid(corners([(8, 56, 8), (120, 44, 8), (120, 112, 8), (8, 112, 8)]), '#F7D08F', 6)
    p.flat('M9 76H119V88H9z', ROSE)
    p.solid('M8 58Q40 24 106 30Q124 32 120 48V58Q112 70 100 58Q88 72 74 60Q60 74 46 62Q30 76 8 62z', PAPER, 5)
    p.solid(oval(82, 24, 14), DANGER, 5, 4)


@motif
def ice_lolly(p):
    p.solid(box(56, 90, 16, 34, 8), SAND, 4)
    p.solid(box(30, 6, 68, 92, 32), '#8FD3F4', 6)
    p.flat('M32 52H96V66a32 32 0 0 1 -64 0z', ROSE)
    p.stroke(line((46, 32), (46, 74)), PAPER, 6, 0.8)


@motif
def teacup(p):
    p.stroke('M48 30q-8 -8 0 -14M66 30q-8 -8 0 -14', SILVER, 5)
    p.rope('M94 56q26 -4 20 20q-6 16 -28 14', MINT, 9)
    p.solid('M16 42H100Q100 110 58 110Q16 110 16 42z', MINT, 8)
    p.flat(heart(58, 72, 16), PAPER)
    p.solid(box(8, 108, 100, 12, 6), light(MINT, 0.3), 4)


@motif
def bubble_tea(p):
    p.rope(line((70, 44), (84, 4)), ROSE, 9, 4)
    p.solid(corners([(28, 36), (100, 36), (88, 120), (40, 120)], 12), '#E6C39E', 6)
    for x, y in ((48, 106), (62, 110), (78, 106), (54, 94), (70, 96), (84, 92)):
        p.flat(oval(x, y, 6), INK)
    face(p, 64, 66, 1.0)
    p.solid(box(20, 26, 88, 16, 8), PAPER, 4)


@motif
def popcorn(p):
    for x, y in ((32, 40), (52, 28), (76, 26), (96, 40), (64, 44), (42, 50), (86, 52)):
        p.solid(flower(x, y, 17, 5, 0.8), '#FFE9A8', 4, 4)
    p.solid(corners([(18, 52), (110, 52), (96, 120), (32, 120)], 7), PAPER, 0)
    for x in (24, 54, 84):
        p.flat(corners([(x, 53), (x + 16, 53), (64 + (x + 15 - 64) * 0.72, 119), (64 + (x + 1 - 64) * 0.72, 119)], 2), DANGER)


@motif
def gingerbread(p):
    c = '#C98A52'
    p.rope(line((44, 74), (20, 62)), c, 20)
    p.rope(line((84, 74), (108, 62)), c, 20)
    p.rope(line((54, 92), (44, 110)), c, 21)
    p.rope(line((74, 92), (84, 110)), c, 21)
    p.solid(box(42, 56, 44, 46, 16), c, 0, 0)
    p.solid(oval(64, 34, 28), c, 5)
    face(p, 64, 32, 0.95)
    for y in (70, 86):
        p.flat(oval(64, y, 5), DANGER)
    for a, b in (((18, 54), (14, 68)), ((110, 54), (114, 68))):
        p.stroke(line(a, b), PAPER, 5)


# --- The sky ---

@motif
def rocket(p):
    with p.moved(turn=40, about=(64, 64)):
        p.solid(corners([(52, 96), (76, 96), (64, 132)], 6), SUN, 4, 4)
        for side in (-1, 1):
            p.solid(corners([(64 + side * 18, 62), (64 + side * 42, 96), (64 + side * 18, 98)], 7), DANGER, 5)
        p.solid('M64 -4Q92 22 88 64L82 100H46L40 64Q36 22 64 -4z', PAPER, 6)
        p.flat('M64 -1Q78 12 84 30H44Q50 12 64 -1z', DANGER)
        p.solid(oval(64, 50, 13), SKY, 3, 4)


@motif
def planet(p):
    p.solid(oval(64, 64, 38), LILAC, 8)
    for y, w in ((50, 26), (64, 20)):
        p.stroke(line((64 - w, y), (64 + w * 0.3, y)), light(LILAC, 0.5), 6)
    with p.moved(turn=-20, about=(64, 64)):
        p.stroke('M28 56Q2 64 6 72Q20 86 64 84Q108 82 122 68Q122 60 100 56', rim(SUN), 15)
        p.stroke('M28 56Q2 64 6 72Q20 86 64 84Q108 82 122 68Q122 60 100 56', SUN, 7)


@motif
def saucer(p):
    p.flat(corners([(44, 86), (84, 86), (108, 126), (20, 126)], 5), SUN, 0.5)
    p.solid('M32 62a32 44 0 0 1 64 0z', '#BFE9FF', 4)
    p.solid(oval(64, 48, 18, 17), LEAF, 4, 3)
    for x in (57, 71):
        p.flat(oval(x, 47, 4, 6), INK)
    p.solid(oval(64, 74, 58, 20), LILAC, 7)
    for x in (28, 52, 76, 100):
        p.flat(oval(x, 74, 5), SUN)


@motif
def moon(p):
    p.solid('M76 8A56 56 0 1 0 118 82A46 46 0 0 1 76 8z', SUN, 8)
    p.flat(oval(38, 58, 7, 5), rim(SUN), 0.4)
    p.flat(oval(54, 92, 9, 6), rim(SUN), 0.4)
    p.solid(star(98, 34, 16), PAPER, 3, 4)


@motif
def sun(p):
    p.solid(gear(64, 64, 58, 10, 0.26, 6), ORANGE, 5)
    p.solid(oval(64, 64, 37), SUN, 6, 4)
    face(p, 64, 60, 1.15)


@motif
def rain_cloud(p):
    for x, y in ((36, 104), (64, 112), (92, 104)):
        p.solid(drop(x, y, 9), SKY, 4, 3.5)
    p.solid(cloud(64, 50, 118), PAPER, 9)
    face(p, 62, 48, 1.1)


@motif
def rainbow(p):
    for r, c in ((56, DANGER), (45, SUN), (34, MINT), (23, SKY)):
        p.flat(f'M{64 - r} 88a{r} {r} 0 0 1 {2 * r} 0z', c)
    p.stroke('M8 88a56 56 0 0 1 112 0', rim(DANGER), 5)
    p.flat('M52 88a12 12 0 0 1 24 0z', PAPER)
    for x in (26, 102):
        p.solid(cloud(x, 92, 52), PAPER, 5, 4)


@motif
def comet(p):
    for a, b, c in (((56, 58), (10, 20), ROSE), ((68, 46), (34, 8), SUN), ((46, 74), (6, 52), SKY)):
        p.rope(line(a, b), c, 10, 4)
    p.solid(star(80, 80, 44, 5, 0.55), SUN, 7)
    face(p, 80, 78, 0.9)


# --- Plants and places ---

@motif
def cactus(p):
    p.rope('M64 64H34V38', LEAF, 19)
    p.rope('M64 52H96V28', LEAF, 19)
    p.solid(box(46, 8, 36, 90, 18), LEAF, 5)
    face(p, 64, 46, 0.85)
    p.solid(corners([(34, 88), (94, 88), (86, 122), (42, 122)], 6), ORANGE, 6)
    p.solid(blossom(64, 11, 14), ROSE, 3, 3)


@motif
def tulip(p):
    p.rope(line((64, 62), (64, 120)), MOSS, 8, 4)
    p.solid(leaf(64, 118, 52, 26, -140), LEAF, 5, 4)
    p.solid(leaf(64, 118, 52, 26, -40), LEAF, 5, 4)
    p.solid(corners([(30, 14, 5), (48, 34, 3), (64, 8, 6), (80, 34, 3), (98, 14, 5), (98, 62, 30), (64, 76, 20), (30, 62, 30)]), DANGER, 7)


@motif
def daisy(p):
    for turn in range(0, 360, 40):
        with p.moved(turn=turn, about=(64, 64)):
            p.solid(oval(64, 26, 14, 21), PAPER, 4, 4)
    p.solid(oval(64, 64, 23), SUN, 5, 4)
    face(p, 64, 61, 0.75)


@motif
def monstera(p):
    with p.moved(turn=24, about=(64, 64)):
        p.rope(line((64, 90), (64, 126)), MOSS, 7, 4)
        p.solid('M64 6Q116 20 114 66L84 64L108 82Q98 100 80 104L72 84L70 108H58L56 84L48 104Q30 100 20 82L44 64L14 66Q12 20 64 6z', LEAF, 6)
        p.stroke(line((64, 24), (64, 100)), light(LEAF, 0.5), 5)


@motif
def clover(p):
    p.rope('M64 68Q68 100 84 118', MOSS, 7, 4)
    for turn in (45, 135, 225, 315):
        with p.moved(turn=turn, about=(64, 58)):
            p.solid(heart(64, 30, 22), LEAF, 5, 4.5)


@motif
def mountains(p):
    p.solid(corners([(86, 34), (124, 108), (48, 108)], 8), LILAC, 5)
    p.solid(corners([(48, 12), (96, 108), (4, 108)], 8), SKY, 7)
    p.flat(corners([(48, 16), (65, 50), (56, 44), (48, 54), (40, 44), (31, 50)], 3), PAPER)
    p.solid(box(4, 100, 120, 18, 8), LEAF, 4)


@motif
def campfire(p):
    p.solid('M64 6Q70 32 90 46Q108 68 92 94H36Q20 72 40 50Q46 56 50 56Q46 28 64 6z', ORANGE, 6)
    p.solid('M64 48Q82 66 78 92H50Q44 70 64 48z', SUN, 4, 3)
    p.rope(line((24, 100), (104, 114)), BARK, 13, 4)
    p.rope(line((104, 100), (24, 114)), BARK, 13, 4)


# --- Play and treasure ---

@motif
def crown(p):
    p.solid(corners([(8, 30, 5), (38, 58, 5), (64, 14, 6), (90, 58, 5), (120, 30, 5), (108, 110, 10), (20, 110, 10)]), SUN, 8)
    for x, y, c in ((64, 80, DANGER), (38, 84, SKY), (90, 84, SKY)):
        p.solid(oval(x, y, 8), c, 3, 2.5)


@motif
def diamond(p):
    p.solid(corners([(32, 18), (96, 18), (122, 50), (64, 116), (6, 50)], 7), SKY, 0)
    p.flat(corners([(34, 22), (94, 22), (84, 48), (44, 48)], 2), light(SKY, 0.6))
    p.flat(corners([(44, 50), (84, 50), (64, 110)], 2), light(SKY, 0.35))
    p.stroke(line((10, 49), (118, 49)), rim(SKY), 4)
    p.stroke(line((44, 49), (64, 112), (84, 49)), rim(SKY), 4)


@motif
def bow(p):
    for side in (-1, 1):
        p.solid(corners([(64, 62), (64 + side * 40, 110), (64 + side * 14, 114)], 6), ROSE, 4)
        p.solid(corners([(64, 56), (64 + side * 54, 22), (64 + side * 54, 90)], 14), ROSE, 7)
        p.stroke(line((64 + side * 18, 56), (64 + side * 40, 52)), rim(ROSE), 4)
    p.solid(oval(64, 56, 15), light(ROSE, 0.25), 4)


@motif
def football(p):
    p.solid(oval(64, 64, 54), PAPER, 8)
    with p.inside(oval(64, 64, 54)):
        p.flat(corners(round_about(64, 62, [20] * 5), 4), INK)
        for x, y in round_about(64, 62, [20] * 5):
            p.stroke(line((x, y), (64 + (x - 64) * 2.3, 62 + (y - 62) * 2.3)), INK, 5)
        for x, y in round_about(64, 62, [54] * 5):
            p.flat(oval(x, y, 15), INK)


@motif
def medal(p):
    p.solid(corners([(28, 4), (56, 4), (78, 58), (52, 64)], 5), SKY, 4)
    p.solid(corners([(100, 4), (72, 4), (50, 58), (76, 64)], 5), DANGER, 4)
    p.solid(oval(64, 84, 36), SUN, 7)
    p.solid(word('1', 64, 102, 36), PAPER, 0, 3)


@motif
def headphones(p):
    p.rope('M20 80V64a44 44 0 0 1 88 0V80', LILAC, 12)
    for x in (8, 90):
        p.solid(box(x, 64, 30, 50, 13), ROSE, 7)


@motif
def drum(p):
    p.rope(line((34, 8), (56, 38)), WOOD, 7, 4)
    p.rope(line((104, 6), (76, 36)), WOOD, 7, 4)
    p.solid('M12 52H116V96Q116 118 64 118Q12 118 12 96z', DANGER, 8)
    p.stroke(line((16, 64), (38, 106), (64, 70), (90, 106), (112, 64)), SUN, 5)
    p.solid(oval(64, 50, 52, 18), PAPER, 4)


@motif
def dice(p):
    with p.moved(turn=-12, about=(64, 64)):
        p.solid(box(16, 14, 98, 98, 22), PAPER, 9)
        for x, y in ((42, 38), (88, 38), (65, 60), (42, 82), (88, 82)):
            p.flat(oval(x, y, 9), DANGER if (x, y) == (65, 60) else INK)


@motif
def kite(p):
    p.stroke('M44 92Q28 96 34 108Q42 120 22 122', rim(SKY), 4)
    with p.moved(turn=32, about=(64, 64)):
        p.solid(corners([(64, 2), (104, 46), (64, 114), (24, 46)], 6), SUN, 0)
        p.flat(corners([(64, 6), (101, 46), (64, 46)], 3), CORAL)
        p.flat(corners([(64, 46), (64, 110), (27, 46)], 3), MINT)


@motif
def puzzle(p):
    p.solid('M16 40H44Q38 12 60 12Q82 12 76 40H104V64Q124 58 124 78Q124 98 104 92V118H76Q80 96 60 96Q40 96 44 118H16V92Q34 98 34 79Q34 60 16 66z', MINT, 8)


@motif
def letter(p):
    p.solid(box(8, 24, 112, 84, 12), PINK, 7)
    p.stroke(line((14, 34), (64, 74), (114, 34)), rim(PINK), 5)
    p.solid(heart(64, 72, 18), DANGER, 4, 4)


@motif
def umbrella(p):
    p.rope('M64 30V104a12 12 0 0 0 24 0', WOOD, 8, 4)
    p.solid('M8 66a56 54 0 0 1 112 0q-9 -12 -19 -12q-10 0 -18 12q-9 -12 -19 -12t-19 12q-8 -12 -18 -12q-10 0 -19 12z', SKY, 6)


@motif
def skateboard(p):
    with p.moved(turn=-16, about=(64, 64)):
        for x in (34, 94):
            p.solid(oval(x, 84, 13), PAPER, 5)
            p.flat(oval(x, 84, 4.5), rim(SILVER))
        p.solid('M4 46Q8 38 18 46L28 56H100L110 46Q120 38 124 46Q120 72 102 74H26Q8 72 4 46z', CORAL, 6)


# --- Feasts ---

@motif
def ghost(p):
    p.solid('M18 118V60a46 52 0 0 1 92 0V118q-11 -14 -23 0q-11 -14 -23 0q-12 -14 -23 0q-11 -14 -23 0z', PAPER, 8)
    face(p, 64, 56, 1.5, mood='open')


@motif
def bat(p):
    for side in (-1, 1):
        p.solid(f'M64 50Q{64 + side * 20} 30 {64 + side * 58} 34Q{64 + side * 62} 60 {64 + side * 56} 82Q{64 + side * 44} 68 {64 + side * 36} 82'
                f'Q{64 + side * 26} 70 {64 + side * 12} 86z', NIGHT, 5)
        p.solid(corners([(64 + side * 18, 20), (64 + side * 20, 52), (64 + side * 2, 38)], 4), NIGHT, 3)
    p.solid(oval(64, 64, 25, 28), light(NIGHT, 0.12), 6)
    face(p, 64, 60, 0.9, PAPER)


@motif
def witch_hat(p):
    p.solid('M70 6Q94 10 100 24Q88 22 84 30L98 88H30L54 30Q58 8 70 6z', NIGHT, 7)
    p.solid(oval(64, 96, 58, 17), NIGHT, 6)
    p.flat('M33 78Q64 94 95 78L98 92Q64 108 30 92z', ORANGE)
    p.solid(box(54, 82, 20, 20, 4), SUN, 0, 3)


@motif
def snowman(p):
    for a, b in (((34, 76), (10, 58)), ((94, 76), (118, 58))):
        p.rope(line(a, b), BARK, 5, 3)
    p.solid(oval(64, 90, 36, 32), PAPER, 8)
    p.solid(oval(64, 44, 28, 26), PAPER, 6)
    face(p, 64, 42, 1.0)
    p.solid(box(36, 62, 56, 14, 7), DANGER, 4, 4)
    p.solid(box(46, 4, 36, 20, 5), NIGHT, 3, 4)
    p.solid(box(36, 18, 56, 9, 4), NIGHT, 2, 4)


@motif
def snowflake(p):
    for turn in range(0, 360, 60):
        with p.moved(turn=turn, about=(64, 64)):
            p.stroke(line((64, 64), (64, 12)), rim(SKY), 17)
            p.stroke(line((50, 22), (64, 36), (78, 22)), rim(SKY), 16)
    for turn in range(0, 360, 60):
        with p.moved(turn=turn, about=(64, 64)):
            p.stroke(line((64, 64), (64, 12)), light(SKY, 0.4), 8)
            p.stroke(line((50, 22), (64, 36), (78, 22)), light(SKY, 0.4), 7)


def saying(text, colour, height):
    def draw(p):
        p.solid('M24 14H104q20 0 20 20V76q0 20 -20 20H62L36 120q-5 4 -5 -2L33 96H24q-20 0 -20 -20V34q0 -20 20 -20z', colour, 7)
        path = word(text, 64, 55 + height / 2, height, 0.03)
        p.flat(path, PAPER)
        p.stroke(path, PAPER, 3)
    MOTIFS[text.lower()] = draw


for text, colour, height in (('HI', MINT, 44), ('WOW', LILAC, 28), ('LOVE', DANGER, 27), ('YES', SKY, 33)):
    saying(text, colour, height)
