"""Feelings and moves: what a player can say without words."""
from draw_hub import SKIN, head
from palette import *
from picture import face, picture
from shapes import *


def emoji(number, colour=SUN):
    def register(draw):
        def whole(p):
            p.solid(oval(64, 63, 54), colour, 9)
            draw(p, rim(colour))
            p.shine(33, 27, 7, 4, -42, 0.6)
        return picture(f'UI_Emojis_{number:02}', 'emoji')(whole)
    return register


@emoji(1)
def smile(p, c):
    face(p, 64, 56, 1.7, c, 'open')


@emoji(2)
def laugh(p, c):
    face(p, 64, 52, 1.75, c, 'happy', cheeks=False)
    p.flat('M36 66H92a28 30 0 0 1 -56 0z', c)
    p.flat(oval(64, 88, 15, 8), '#FF8A8A')
    for x, turn in ((18, 20), (110, -20)):
        with p.moved(turn=turn, about=(x, 68)):
            p.solid(drop(x, 70, 10), SKY, 4, 3)


@emoji(3)
def in_love(p, c):
    for x in (42, 86):
        p.solid(heart(x, 52, 18), DANGER, 4, 2)
    p.flat('M42 76H86a22 22 0 0 1 -44 0z', c)


@emoji(4)
def wink(p, c):
    face(p, 64, 54, 1.7, c, 'wink')
    p.stroke(arc(43.6, 60, 8, 200, 340), c, 6)
    p.solid('M60 76h18v10a9 9 0 0 1 -18 0z', '#FF7D8E', 3, 2)


@emoji(5, '#8CCBF5')
def surprised(p, c):
    for x in (42, 86):
        p.flat(oval(x, 52, 12, 13), PAPER)
        p.flat(oval(x, 53, 6, 7), c)
    p.stroke(arc(44, 42, 11, 235, 325), c, 5)
    p.stroke(arc(84, 42, 11, 215, 305), c, 5)
    p.flat(oval(64, 88, 11, 14), c)


@emoji(6)
def sad(p, c):
    for x in (42, 86):
        p.flat(oval(x, 56, 7, 9), c)
        p.flat(oval(x + 2, 53, 2.5), PAPER)
    p.stroke(line((32, 42), (46, 36)), c, 5)
    p.stroke(line((96, 42), (82, 36)), c, 5)
    p.stroke(arc(64, 100, 17, 215, 325), c, 6)
    p.solid(drop(92, 82, 9), SKY, 4, 3)


@emoji(7)
def cool(p, c):
    p.stroke(line((14, 48), (114, 48)), INK, 6)
    for x in (26, 68):
        p.flat(corners([(x, 44, 5), (x + 34, 44, 5), (x + 30, 70, 12), (x + 4, 70, 12)], 5), INK)
        p.stroke(line((x + 9, 58), (x + 17, 50)), SKY, 5)
    p.stroke(arc(66, 76, 17, 20, 130), c, 6)


HAIR = '#8A5A3F'


def dancer(p, arms, legs, shirt, trousers, mood='smile', hair=HAIR, lean=0, bob=0):
    """Arms and legs are lines from the shoulders and hips outwards."""
    with p.moved(turn=lean, about=(64, 80)):
        for points in legs:
            p.rope(line(*points), trousers, 14)
        for points in arms:
            p.rope(line(*points), SKIN, 11)
        p.solid(box(46, 56 + bob, 36, 37, 13), shirt, 5)
        head(p, 64, 34 + bob, 25, hair, mood=mood)


def notes(p, *places):
    for x, y in places:
        p.stroke(line((x, y), (x, y - 14), (x + 9, y - 16)), LILAC, 5)
        p.flat(oval(x - 4, y + 1, 5.5, 4.5), LILAC)


@picture('UI_AnimationIconDance1', 'moves')
def dance_1(p):
    dancer(p, [((54, 66), (32, 74), (28, 54)), ((74, 66), (96, 74), (102, 54))],
           [((57, 88), (52, 104), (50, 114)), ((71, 88), (78, 104), (80, 114))], SUN, CORAL)
    notes(p, (18, 30), (106, 28))


@picture('UI_AnimationIconDance2', 'moves')
def dance_2(p):
    """A hop with a turn."""
    p.stroke(arc(64, 50, 70, 48, 136), MINT, 6)
    p.stroke(line((98, 100), (111, 102), (112, 114)), MINT, 6)
    with p.moved(0, -9):
        dancer(p, [((54, 66), (32, 58), (24, 36)), ((74, 66), (96, 58), (104, 36))],
               [((57, 88), (42, 98), (54, 110)), ((71, 88), (86, 98), (80, 112))], SKY, LILAC, 'open', '#5A4632')


@picture('UI_AnimationIconDance3', 'moves')
def dance_3(p):
    dancer(p, [((54, 66), (28, 62), (14, 44)), ((74, 66), (98, 80), (112, 68))],
           [((57, 88), (40, 98), (44, 114)), ((71, 88), (94, 90), (106, 104))], MINT, ROSE, 'open', '#D98A4B', -7)
    notes(p, (20, 88), (108, 34))


@picture('UI_AnimationIconGuitar', 'moves')
def guitar(p):
    dancer(p, [((74, 66), (96, 78), (88, 92))], [((57, 88), (50, 104), (48, 114)), ((71, 88), (80, 104), (82, 114))], CORAL, NIGHT)
    with p.moved(18, 36, 0.62, 62, (40, 64)):
        PLAY[0](p)
    p.rope(line((54, 66), (38, 80), (34, 70)), SKIN, 10)
    notes(p, (18, 36))


@picture('UI_AnimationIconSmile', 'moves')
def laughing(p):
    dancer(p, [((54, 66), (36, 78), (50, 88)), ((74, 66), (92, 78), (78, 88))],
           [((57, 88), (52, 104), (50, 114)), ((71, 88), (76, 104), (78, 114))], LILAC, SKY, 'open', lean=-6)
    for a, b in (((18, 30), (28, 36)), ((12, 50), (24, 50)), ((110, 30), (100, 36)), ((116, 50), (104, 50))):
        p.stroke(line(a, b), SUN, 6)


def hand(p, skin=SKIN, cuff=SKY):
    """An open hand, its wrist at 64, 118."""
    for x, y, turn in ((46, 34, -14), (60, 24, -3), (75, 27, 8), (88, 38, 19)):
        with p.moved(turn=turn, about=(64, 100)):
            p.solid(box(x - 8, y, 16, 52, 8), skin, 0)
    with p.moved(turn=-52, about=(48, 92)):
        p.solid(box(40, 52, 16, 42, 8), skin, 0)
    p.solid(box(40, 62, 50, 46, 18), skin, 6, 0)
    p.solid(box(40, 102, 50, 20, 8), cuff, 5)


@picture('UI_AnimationIconWave', 'moves')
def wave(p):
    with p.moved(5, 10, 0.88, 10, (64, 100)):
        hand(p)
    for r in (52, 66):
        p.stroke(arc(60, 84, r + 4, 196, 222), SKY, 6)
    for r in (60, 73):
        p.stroke(arc(60, 84, r, 322, 346), SKY, 6)


@picture('UI_AnimationIconClap', 'moves')
def clap(p):
    with p.moved(30, 18, 0.82, 16, (64, 100)):
        hand(p, shade(SKIN), CORAL)
    with p.moved(-6, 22, 0.82, -4, (64, 100)):
        hand(p, SKIN, CORAL)
    for a, b in (((24, 30), (14, 18)), ((44, 20), (40, 6)), ((66, 18), (70, 5))):
        p.stroke(line(a, b), SUN, 7)


PLAY = []
from draw_items import music  # noqa: E402  the guitar in the player's hands
PLAY.append(music)
