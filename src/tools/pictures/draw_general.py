"""Controls: a round button with a drawn sign. The same signs also come alone in white, to be tinted."""
from letters import word
from palette import *
from picture import picture
from shapes import *


def sign(name, colour):
    def register(draw):
        def badge(p):
            p.solid(oval(64, 63, 54), colour, 8)
            with p.moved(64 * (1 - 0.72), 62 * (1 - 0.72), 0.72):
                p.add('<g opacity="0.22" transform="translate(0 5)">')
                draw(p, INK)
                p.add('</g>')
                draw(p, PAPER)
        picture(f'Icon_{name}', 'general')(badge)
        picture(f'Glyph_{name}', 'general', WHITE, size=32)(draw)
        return draw
    return register


@sign('Close', DANGER)
def close(p, c):
    p.stroke(line((36, 36), (92, 92)), c, 20)
    p.stroke(line((92, 36), (36, 92)), c, 20)


@sign('Back', SKY)
def back(p, c):
    p.stroke(line((76, 28), (40, 64), (76, 100)), c, 20)


@sign('Next', SKY)
def next_(p, c):
    p.stroke(line((52, 28), (88, 64), (52, 100)), c, 20)


@sign('Check', MINT)
def check(p, c):
    p.stroke(line((28, 66), (54, 92), (102, 38)), c, 20)


@sign('Plus', MINT)
def plus(p, c):
    p.stroke(line((64, 26), (64, 102)), c, 20)
    p.stroke(line((26, 64), (102, 64)), c, 20)


@sign('Question', LILAC)
def question(p, c):
    p.stroke('M40 44a24 22 0 1 1 34 22q-10 5 -10 14', c, 18)
    p.flat(oval(64, 106, 11), c)


@sign('Warning', CORAL)
def warning(p, c):
    p.stroke(line((64, 24), (64, 68)), c, 20)
    p.flat(oval(64, 100, 12), c)


@sign('Search', SKY)
def search(p, c):
    p.stroke(oval(56, 54, 30), c, 16)
    p.stroke(line((80, 80), (104, 104)), c, 20)


@sign('Refresh', MINT)
def refresh(p, c):
    p.stroke(arc(64, 66, 36, -50, 215), c, 16)
    p.flat(corners([(60, 8), (96, 34), (58, 56)], 6), c)


@sign('Undo', SUN)
def undo(p, c):
    p.stroke('M36 46H76a26 26 0 0 1 0 52H52', c, 16)
    p.flat(corners([(12, 46), (46, 16), (46, 76)], 6), c)


@sign('Redo', SUN)
def redo(p, c):
    p.stroke('M92 46H52a26 26 0 0 0 0 52H76', c, 16)
    p.flat(corners([(116, 46), (82, 16), (82, 76)], 6), c)


def note(p, c):
    p.stroke(line((48, 92), (48, 30), (100, 20), (100, 80)), c, 13)
    p.flat(oval(36, 94, 17, 14), c)
    p.flat(oval(88, 83, 17, 14), c)


def speaker(p, c):
    p.flat(corners([(14, 46), (36, 46), (68, 18), (68, 110), (36, 82), (14, 82)], 7), c)


def struck(p, c):
    p.stroke(line((24, 24), (106, 106)), '#E5566D' if c == PAPER else c, 22 if c == PAPER else 13)
    if c == PAPER:
        p.stroke(line((24, 24), (106, 106)), c, 11)


@sign('MusicOn', MINT)
def music_on(p, c):
    note(p, c)


@sign('MusicOff', SILVER)
def music_off(p, c):
    note(p, c)
    struck(p, c)


@sign('SoundOn', MINT)
def sound_on(p, c):
    speaker(p, c)
    p.stroke(arc(66, 64, 22, -50, 50), c, 11)
    p.stroke(arc(66, 64, 44, -50, 50), c, 11)


@sign('SoundOff', SILVER)
def sound_off(p, c):
    speaker(p, c)
    p.stroke(line((86, 48), (114, 80)), c, 12)
    p.stroke(line((114, 48), (86, 80)), c, 12)


@picture('Icon_Settings', 'general')
def settings(p):
    p.solid(gear(64, 64, 56), SILVER)
    p.solid(oval(64, 64, 20), PAPER, 5, 4)


@picture('Icon_Pencil', 'general')
def pencil(p):
    with p.moved(turn=45, about=(64, 64)):
        p.solid(corners([(46, 86, 3), (82, 86, 3), (64, 124, 5)]), SAND, 0)
        p.flat(corners([(58, 110), (70, 110), (64, 124)], 3), INK)
        p.solid(box(46, 18, 36, 70, 3), SUN, 0)
        p.flat(box(57, 20, 11, 67, 1), light(SUN, 0.5))
        p.solid(box(46, 2, 36, 20, 9), ROSE, 4)
        p.solid(box(46, 20, 36, 10, 2), SILVER, 3, 3)


@picture('Icon_Key', 'general')
def key(p):
    with p.moved(turn=-45, about=(64, 64)):
        p.solid(box(54, 56, 66, 16, 7) + 'z' + box(90, 60, 12, 28, 5) + box(108, 60, 12, 24, 5), SUN, 5)
        p.solid(ring(34, 64, 30, 12), SUN, 7, rule='evenodd')


@picture('Icon_Trash', 'general')
def trash(p):
    p.solid(corners([(26, 40), (102, 40), (94, 118), (34, 118)], 12), DANGER)
    for x, lean in ((48, 2), (64, 0), (80, -2)):
        p.stroke(line((x, 58), (x + lean, 98)), light(DANGER, 0.6), 7)
    p.solid(box(48, 10, 32, 20, 8), DANGER, 3)
    p.solid(box(16, 22, 96, 20, 9), light(DANGER, 0.15), 5)


@picture('Icon_Lock', 'general', False)
@picture('Icon_Unlock', 'general', True)
def lock(p, opened):
    p.rope('M40 62V40a24 24 0 0 1 ' + ('41 -17' if opened else '48 0V62'), SILVER, 14)
    p.solid(box(22, 54, 84, 62, 16), SUN, 9)
    p.flat(oval(64, 78, 10), rim(SUN))
    p.stroke(line((64, 80), (64, 96)), rim(SUN), 9)


@picture('Icon_Clock', 'general')
def clock(p):
    p.solid(oval(64, 64, 54), SKY, 8)
    p.solid(oval(64, 64, 39), PAPER, 0, 3)
    p.stroke(line((64, 40), (64, 65), (80, 76)), INK, 8)


@picture('Icon_Camera', 'general')
def camera(p):
    p.solid(box(44, 20, 40, 30, 9), LILAC, 3)
    p.solid(box(10, 34, 108, 78, 18), LILAC, 9)
    p.solid(oval(64, 72, 29), PAPER, 5, 4)
    p.flat(oval(64, 71, 18), INK)
    p.shine(57, 64, 6, 4)
    p.flat(oval(100, 52, 6), SUN)


@picture('Icon_Globe', 'general')
def globe(p, land=LEAF):
    p.solid(oval(64, 64, 54), SKY, 8)
    p.flat(smooth([(22, 42), (44, 22), (62, 30), (54, 48), (40, 56), (38, 74), (24, 66)]), land)
    p.flat(smooth([(72, 52), (96, 36), (112, 56), (106, 80), (86, 100), (76, 82)]), land)
    p.flat(smooth([(46, 92), (60, 94), (58, 110), (46, 106)]), land)
    p.shine(42, 26, 10, 5, -38, 0.6)


@picture('Icon_Bell', 'general')
def bell(p):
    p.solid(oval(64, 104, 14), '#F2A93B', 4)
    p.solid('M20 94Q34 82 34 56a30 34 0 0 1 60 0Q94 82 108 94a6 6 0 0 1 -4 9H24a6 6 0 0 1 -4 -9z', SUN, 8)
    p.solid(oval(64, 18, 8), SUN, 3)
    p.shine(48, 48, 5, 12, 12)


@picture('Icon_Exit', 'general')
def leave(p):
    p.solid(box(12, 12, 66, 104, 12), WOOD, 8)
    p.solid(corners([(26, 12), (66, 24), (66, 118), (26, 104)], 6), light(WOOD, 0.3), 4, 3)
    p.flat(oval(57, 70, 4), SUN)
    p.solid(corners([(72, 54), (92, 54), (92, 38), (120, 64), (92, 90), (92, 74), (72, 74)], 5), CORAL, 5)


@picture('Icon_Credits', 'general')
def credits(p):
    p.solid(box(22, 10, 84, 108, 14), PAPER, 8)
    p.solid(heart(64, 40, 18), ROSE, 4, 3)
    for y, w in ((70, 26), (84, 20), (98, 24)):
        p.stroke(line((64 - w, y), (64 + w, y)), SILVER, 7)


@picture('Icon_Rate', 'general')
def rate(p):
    p.solid(star(64, 68, 58), SUN, 8)
    p.shine(50, 46, 5, 10, 20, 0.6)


@picture('Icon_Pointer', 'general')
def pointer(p):
    """The hand that shows where to tap; its finger tip is at 34, 10 of 128."""
    skin = '#FFD9B8'
    p.solid('M24 22a11 11 0 0 1 22 -3L54 52Q62 44 72 50Q80 44 88 52Q98 48 104 58Q112 80 102 98L98 118H58L50 104L28 82'
            'a10 10 0 0 1 13 -15L38 66z', skin, 7)
    for x, y in ((72, 52), (88, 56)):
        p.stroke(line((x, y + 2), (x + 3, y + 20)), shade(skin), 4)
    p.solid(box(52, 104, 54, 20, 8), CORAL, 5)


LANGUAGES = (('EN', SKY), ('ES', SUN), ('PT', MINT), ('FR', LILAC), ('DE', CORAL), ('IT', LEAF), ('SV', '#5E9BE0'),
             ('ID', ROSE), ('FIL', '#F2A05A'))
NETWORKS = (('Discord', 'D', LILAC), ('TikTok', 'Tk', NIGHT), ('Twitter', 'Tw', MINT), ('Instagram', 'I', SUN),
            ('Facebook', 'F', ROSE), ('Youtube', 'Y', CORAL))
PROVIDERS = (('Google', 'G', CORAL), ('Apple', 'A', NIGHT), ('Facebook', 'F', SKY))


def letters(p, text, colour, round_=True):
    p.solid(oval(64, 63, 54) if round_ else box(10, 9, 108, 108, 30), colour, 8)
    height = {1: 58, 2: 40, 3: 33}[len(text)]
    path = word(text, 64, 62 + height / 2, height, 0.02)
    with p.moved(0, 4):
        p.flat(path, INK, 0.22)
    p.flat(path, PAPER)
    p.stroke(path, PAPER, 3)


for code, colour in LANGUAGES:
    picture(f'Language_{code}', 'languages', code, colour)(letters)
for name, letter, colour in NETWORKS:
    picture(f'Network_{name}', 'networks', letter, colour, False)(letters)
for name, letter, colour in PROVIDERS:
    picture(f'SignIn_{name}', 'networks', letter, colour, True)(letters)


@picture('SignIn_Mail', 'networks')
def by_mail(p):
    p.solid(oval(64, 63, 54), MINT, 8)
    p.flat(box(32, 42, 64, 46, 8), PAPER)
    p.stroke(line((38, 50), (64, 70), (90, 50)), rim(MINT), 6)
