"""Signs that float over a room: statistics, the bag, the store, the workshop, talking and trading."""
from draw_hub import SKIN, head, person
from palette import *
from picture import face, picture
from shapes import *


@picture('UI_IconGoldCoin', 'statistics', SUN, '#F2A33B')
@picture('UI_IconSilverCoin', 'statistics', SILVER, '#8F9DBA')
def coin(p, colour, mark):
    p.solid(oval(64, 63, 54), colour, 8)
    p.flat(ring(64, 60, 45, 39), mark, 0.75, True)
    p.solid(star(64, 61, 28, radius=7), light(colour, 0.6), 4, 3)
    p.shine(38, 32, 9, 5, -42)


@picture('Icon_Energy', 'statistics')
def energy(p):
    p.solid(corners([(74, 6, 6), (24, 70, 9), (58, 74, 3), (48, 122, 6), (104, 54, 9), (70, 50, 3)]), SKY, 7)
    p.shine(60, 38, 4, 12, 38, 0.6)


@picture('Icon_Experience', 'statistics')
def experience(p):
    # Plain inside: the player's level stands on it.
    p.solid(star(64, 68, 59), LILAC, 8)
    p.shine(59, 30, 3, 8, 22)


@picture('UI_HeartIcon', 'statistics', ROSE)
@picture('Icon_HeartGiven', 'statistics', DANGER)
@picture('Icon_HeartEmpty', 'statistics', SILVER)
def love(p, colour):
    p.solid(heart(64, 64, 54), colour, 9)
    p.shine(36, 40, 11, 7, -40)


@picture('Icon_BagClosed', 'hud', False)
@picture('Icon_BagOpen', 'hud', True)
def bag(p, opened):
    p.add('<g transform="translate(4 8) scale(0.93)">')
    p.rope('M44 36V26a20 20 0 0 1 40 0V36', WOOD, 10)
    p.solid(box(16, 62, 24, 44, 10), shade(CORAL), 5)
    p.solid(box(88, 62, 24, 44, 10), shade(CORAL), 5)
    if opened:
        p.solid('M28 48Q30 22 64 22Q98 22 100 48z', light(CORAL, 0.15), 5)
        p.solid(box(34, 34, 60, 34, 10), INK, 0, 0)
        p.solid(star(50, 44, 18), SUN, 4, 4)
        p.solid(oval(78, 46, 15), SKY, 4, 4)
        p.solid(corners([(26, 52, 4), (102, 52, 4), (106, 118, 22), (22, 118, 22)]), CORAL, 9)
    else:
        p.solid('M24 118Q18 118 22 96V66a42 38 0 0 1 84 0V96Q110 118 104 118z', CORAL, 9)
        p.solid('M22 66a42 38 0 0 1 84 0q-42 24 -84 0z', light(CORAL, 0.18), 6, 4)
        p.solid(box(56, 66, 16, 20, 6), SUN, 4, 4)
    p.solid(box(40, 88, 48, 22, 8), light(CORAL, 0.25), 4, 3)
    p.add('</g>')


@picture('Icon_Tasks', 'hud')
def tasks(p):
    p.solid(box(20, 16, 88, 104, 14), WOOD, 7)
    p.solid(box(30, 28, 68, 82, 6), PAPER, 0, 2)
    p.solid(box(44, 8, 40, 22, 9), SILVER, 4)
    for y, done in ((48, True), (70, True), (92, False)):
        p.stroke(line((64, y), (88, y)), SILVER, 7)
        if done:
            p.stroke(line((39, y), (45, y + 6), (54, y - 7)), MINT, 7)
        else:
            p.stroke(oval(46, y, 6), SILVER, 4)


@picture('iconStore', 'hud')
def store(p):
    p.solid(box(20, 48, 88, 70, 8), CREAM, 7)
    p.solid(box(30, 72, 32, 30, 5), SKY, 4, 3)
    p.solid(box(72, 70, 26, 48, 6), WOOD, 4, 3)
    stripes = [(8, CORAL), (30.4, PAPER), (52.8, CORAL), (75.2, PAPER), (97.6, CORAL)]
    p.flat(corners([(20, 8), (108, 8), (126, 50), (2, 50)], 8), rim(CORAL))
    for x, c in stripes:
        top = 23 + (x - 8) * 82 / 112
        p.solid(f'M{top} 13H{top + 16.4}L{x + 22.4} 46v6a11.2 11.2 0 0 1 -22.4 0v-6z', c, 5, 2.5)


@picture('Bag_Icon_Workshop', 'hud')
def workshop(p):
    with p.moved(turn=40, about=(64, 64)):
        p.solid(box(55, 40, 18, 80, 8), WOOD, 4)
        p.solid(box(36, 14, 60, 32, 9), SILVER, 7)
        p.solid(box(28, 18, 14, 24, 6), CORAL, 4)
    with p.moved(turn=-45, about=(64, 64)):
        p.solid('M54 54V116q10 10 20 0V54q15 -8 13 -25l-8 -11v19l-15 7l-15 -7V18l-8 11q-2 17 13 25z', SKY, 5)


@picture('Icon_Hub', 'hud')
def hub(p):
    """Back to the hub: the town's signpost."""
    p.solid(box(56, 12, 16, 108, 6), WOOD, 3)
    p.solid(corners([(24, 20), (94, 20), (116, 37), (94, 54), (24, 54)], 6), CORAL, 6)
    p.solid(corners([(104, 62), (34, 62), (12, 79), (34, 96), (104, 96)], 6), SKY, 6)
    p.flat(heart(64, 38, 10), PAPER)
    p.flat(star(64, 79, 11), PAPER)


def bubble(p, colour, x=64, y=54, w=108, h=78):
    p.solid(f'M{x - w / 2 + 24} {y - h / 2}h{w - 48}q24 0 24 24v{h - 48}q0 24 -24 24H{x - 6}L{x - 30} {y + h / 2 + 22}'
            f'q-4 4 -5 -2L{x - 36} {y + h / 2}q-{w / 2 - 36} -2 -{w / 2 - 36} -24v-{h - 48}q0 -24 24 -24z', colour, 8)


@picture('iconChat', 'hud')
def chat(p):
    bubble(p, MINT)
    for x in (40, 64, 88):
        p.flat(oval(x, 52, 8.5), PAPER)


@picture('UI_OpenChatIcon', 'hud')
def open_chat(p):
    p.solid('M58 14h38q22 0 22 22v24q0 20 -14 22l-4 16q-2 5 -6 1L78 82H58q-22 0 -22 -22V36q0 -22 22 -22z', LILAC, 7)
    p.solid('M32 44h40q20 0 20 20v20q0 20 -20 20H50L32 118q-5 4 -5 -2l-1 -13q-16 -2 -16 -19V64q0 -20 22 -20z', SKY, 8)
    p.flat(heart(51, 74, 15), PAPER)


@picture('Icon_Emoji', 'hud')
def emoji(p):
    p.solid(oval(64, 63, 54), SUN, 9)
    face(p, 64, 58, 1.7, rim(SUN), 'open')


@picture('Icon_Animations', 'hud')
def animations(p):
    p.rope(line((58, 84), (42, 100), (44, 114)), SKY, 14)
    p.rope(line((70, 84), (90, 94), (84, 113)), SKY, 14)
    p.rope(line((54, 64), (30, 56), (20, 34)), SKIN, 11)
    p.rope(line((76, 64), (100, 70), (112, 54)), SKIN, 11)
    p.solid(box(47, 56, 36, 36, 13), CORAL, 5)
    head(p, 66, 34, 25, '#8A5A3F', mood='open')
    for x, y in ((104, 24), (12, 78)):
        p.stroke(line((x, y), (x, y - 14), (x + 9, y - 16)), LILAC, 5)
        p.flat(oval(x - 4, y + 1, 5.5, 4.5), LILAC)


def hands(p, first, second):
    p.solid(corners([(10, 44), (72, 44), (72, 22), (118, 54), (72, 66), (10, 66)], 7), first, 6)
    p.solid(corners([(118, 62), (56, 62), (56, 62), (10, 74), (56, 106), (56, 84), (118, 84)], 7), second, 6)


@picture('Icon_TradeOn', 'hud', MINT, SUN, False)
@picture('Icon_TradeOff', 'hud', SILVER, SILVER, True)
def trade(p, first, second, off):
    hands(p, first, second)
    if off:
        p.rope(line((24, 108), (104, 20)), DANGER, 12)


@picture('Trade_Accept', 'hud', MINT, 'check')
@picture('Trade_Cancel', 'hud', DANGER, 'close')
@picture('Trade_Completed', 'hud', SUN, 'star')
@picture('Trade_Timer', 'hud', SKY, 'clock')
@picture('Trade_Trade', 'hud', LILAC, 'swap')
def trade_button(p, colour, mark):
    p.solid(box(10, 9, 108, 108, 34), colour, 8)
    if mark == 'check':
        p.stroke(line((38, 64), (57, 82), (91, 43)), PAPER, 15)
    elif mark == 'close':
        p.stroke(line((43, 42), (85, 84)), PAPER, 15)
        p.stroke(line((85, 42), (43, 84)), PAPER, 15)
    elif mark == 'star':
        p.flat(star(64, 65, 34), PAPER)
    elif mark == 'clock':
        p.stroke(oval(64, 63, 30), PAPER, 9)
        p.stroke(line((64, 46), (64, 64), (76, 70)), PAPER, 8)
    else:
        p.stroke(line((34, 50), (92, 50), (78, 36)), PAPER, 10)
        p.stroke(line((94, 76), (36, 76), (50, 90)), PAPER, 10)


@picture('Icon_Friends', 'hud')
def friends(p):
    person(p, 46, 50, 1.0, '#5A4632', MINT)
    p.solid(heart(96, 88, 24), ROSE, 5)


@picture('Icon_AddFriend', 'hud')
def add_friend(p):
    person(p, 50, 50, 1.06, '#D98A4B', SKY)
    p.solid(oval(97, 92, 24), MINT, 5)
    p.stroke(line((97, 81), (97, 103)), PAPER, 8)
    p.stroke(line((86, 92), (108, 92)), PAPER, 8)


@picture('Icon_Rotate', 'hud')
def rotate(p):
    """Turns the chosen piece of furniture."""
    p.solid(corners([(64, 8), (104, 28), (104, 70), (64, 92), (24, 70), (24, 28)], 7), CORAL, 0)
    p.flat(corners([(64, 12), (100, 30), (64, 49), (28, 30)], 4), light(CORAL, 0.45))
    p.flat(corners([(64, 49), (101, 30), (101, 69), (64, 89)], 4), shade(CORAL))
    p.rope('M26 64Q2 84 30 102Q56 116 90 104', MINT, 11)
    p.solid(corners([(84, 84), (120, 96), (94, 122)], 6), MINT, 5)


@picture('Icon_Mark', 'hud')
def mark(p):
    """Something new waits here."""
    p.solid(oval(64, 63, 52), DANGER, 8)
    p.stroke(line((64, 36), (64, 66)), PAPER, 17)
    p.flat(oval(64, 90, 10), PAPER)
