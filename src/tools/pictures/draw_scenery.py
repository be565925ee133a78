"""The land behind the hub, in layers that may move against each other. Each repeats sideways without a seam."""
from math import pi, sin
from random import Random

from palette import *
from picture import PICTURES, Picture
from shapes import *

WIDTH = 1280
HAZE = '#CFE6F7'


def layer(key, height, scale=2):
    def register(draw):
        def make():
            p = Picture(WIDTH // scale, height // scale, (0, 0, WIDTH, height))
            p.rim = lambda colour: mix(rim(colour), HAZE, 0.42)  # distance softens
            draw(p, height)
            return p.svg()
        PICTURES[key] = ('scenery', make)
        return draw
    return register


def ridge(height, base, waves):
    """A line of hills whose two ends meet."""
    points = [(x, base + sum(a * sin(2 * pi * (k * x / WIDTH + o)) for a, k, o in waves)) for x in range(0, WIDTH + 1, 40)]
    return 'M' + 'L'.join(at(*p) for p in points) + f'L{WIDTH} {height}L0 {height}z'


@layer('Hub_Sky', 720, 4)
def sky(p, height):
    p.defs.append('<linearGradient id="s" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#8CC8F5"/>'
                  '<stop offset="0.55" stop-color="#CDE9F8"/><stop offset="0.85" stop-color="#FFEBD6"/>'
                  '<stop offset="1" stop-color="#FFDCC4"/></linearGradient>'
                  '<radialGradient id="u"><stop offset="0" stop-color="#FFF6DC"/><stop offset="0.22" stop-color="#FFF1CF"/>'
                  '<stop offset="0.24" stop-color="#FFF1CF" stop-opacity="0.5"/><stop offset="1" stop-color="#FFF1CF" stop-opacity="0"/></radialGradient>')
    p.flat(f'M0 0H{WIDTH}V{height}H0z', 'url(#s)')
    p.flat(oval(980, 190, 300), 'url(#u)')


CLOUDS = (((60, 78, 34), (108, 58, 46), (160, 70, 38), (200, 84, 26), (32, 88, 22)),
          ((40, 82, 26), (84, 62, 38), (130, 80, 28)),
          ((34, 88, 22), (72, 74, 34), (122, 56, 46), (176, 76, 34), (214, 90, 20)))


def cloud_picture(parts):
    p = Picture(128, 64, (0, 0, 256, 128))
    left, right, floor = min(x - r for x, y, r in parts), max(x + r for x, y, r in parts), 110
    p.solid(''.join(oval(x, y, min(r, floor - y)) for x, y, r in parts) + box(left + 4, floor - 34, right - left - 8, 34, 17),
            '#FFFFFF', 12, 0)
    return p.svg()


for number, parts in enumerate(CLOUDS, 1):
    PICTURES[f'Hub_Cloud_{number}'] = ('scenery', lambda parts=parts: cloud_picture(parts))


def tree(p, x, y, k, colour, round_=True):
    p.flat(box(x - 4 * k, y - 30 * k, 8 * k, 34 * k, 3), mix(BARK, HAZE, 0.3))
    if round_:
        crown = flower(x, y - 52 * k, 30 * k, 7, 0.88)
    else:
        crown = corners([(x, y - 96 * k, 9), (x + 27 * k, y - 18 * k, 9), (x - 27 * k, y - 18 * k, 9)])
    p.solid(crown, colour, 7 * k, 0)


@layer('Hub_HillsFar', 300)
def far(p, height):
    p.flat(ridge(height, 110, ((42, 2, 0.1), (20, 3, 0.4))), p.gradient('#B5DFD2', '#CFEBDD'))
    p.flat(ridge(height, 170, ((30, 1, 0.6), (22, 4, 0.2))), p.gradient('#9AD5B8', '#B9E4C9'))
    chance = Random(4)
    for i in range(16):
        x = 40 + i * 76 + chance.randrange(30)
        y = 178 + 30 * sin(2 * pi * (x / WIDTH + 0.6)) + 22 * sin(2 * pi * (4 * x / WIDTH + 0.2))
        tree(p, x, y, 0.45 + chance.random() * 0.25, mix(MOSS, '#B9E4C9', 0.55), chance.random() < 0.5)


def window(p, x, y, w, h, lit):
    p.solid(box(x, y, w, h, min(w, h) * 0.3), '#FFE2A0' if lit else '#A9D4F2', 0, 2.5)
    p.stroke(line((x + w / 2, y + 2), (x + w / 2, y + h - 2)), PAPER, 2.5)


def house(p, x, ground, w, floors, wall, roof, chance):
    h = floors * 50 + 8
    top = ground - h
    if chance.random() < 0.7:
        p.solid(box(x + w * 0.7, top - 44, 14, 40, 3), mix(SAND, HAZE, 0.2), 0, 2.5)
    p.solid(box(x, top, w, h, 7), wall, 0, 3)
    style = chance.randrange(3)
    if style == 0:
        p.solid(corners([(x + w / 2, top - w * 0.52, 10), (x + w + 12, top + 5, 7), (x - 12, top + 5, 7)]), roof, 7, 3)
    elif style == 1:
        p.solid(corners([(x + w * 0.2, top - 40, 8), (x + w * 0.8, top - 40, 8), (x + w + 11, top + 6, 7), (x - 11, top + 6, 7)]), roof, 7, 3)
    else:
        p.solid(f'M{x - 9} {top + 5}Q{x - 4} {top - 56} {x + w / 2} {top - 58}Q{x + w + 4} {top - 56} {x + w + 9} {top + 5}z', roof, 7, 3)
    if w > 80:
        p.solid(oval(x + w / 2, top - 16, 9), '#FFE2A0', 0, 2.5)
    count = max(2, int(w // 40))
    for floor in range(floors):
        for k in range(count):
            cx, y = x + w * (k + 0.5) / count, top + 14 + floor * 50
            if floor == floors - 1 and k == count // 2:
                p.solid(f'M{cx - 11} {ground}V{y + 12}a11 11 0 0 1 22 0V{ground}z', WOOD, 0, 2.5)
                p.flat(oval(cx + 5, y + 26, 2), SUN)
            else:
                window(p, cx - 9, y, 18, 24, chance.random() < 0.55)


def dolls_house(p, x, ground):
    """A house that is open at the front, so that its rooms can be seen."""
    w, h, roof = 196, 168, CORAL
    top = ground - h
    p.solid(corners([(x + w / 2, top - 82, 14), (x + w + 18, top + 8, 9), (x - 18, top + 8, 9)]), roof, 9, 4)
    p.solid(box(x, top, w, h, 8), CREAM, 0, 4)
    rooms = (('#F9C9D6', 0, 0), ('#BFE3F7', 1, 0), ('#CDEFD9', 0, 1), ('#FFE3A6', 1, 1))
    for colour, i, j in rooms:
        rx, ry = x + 10 + i * 91, top + 10 + j * 78
        p.flat(box(rx, ry, 85, 70, 4), colour)
        p.flat(box(rx, ry + 60, 85, 10, 3), WOOD)
    p.solid(box(x + 18, top + 46, 46, 22, 6), ROSE, 5, 2)      # bed
    p.solid(box(x + 20, top + 40, 15, 11, 5), PAPER, 0, 2)
    p.solid(corners([(x + 134, top + 26), (x + 154, top + 26), (x + 160, top + 42), (x + 128, top + 42)], 3), SUN, 0, 2)  # lamp
    p.stroke(line((x + 144, top + 44), (x + 144, top + 68)), BARK, 4)
    p.solid(box(x + 24, top + 124, 44, 20, 7), MINT, 4, 2)     # sofa
    p.solid(box(x + 20, top + 132, 52, 14, 6), MINT, 4, 2)
    p.stroke(line((x + 124, top + 128), (x + 166, top + 128)), BARK, 6)   # table
    p.stroke(line((x + 132, top + 130), (x + 132, top + 146)), BARK, 4)
    p.stroke(line((x + 158, top + 130), (x + 158, top + 146)), BARK, 4)
    p.flat(oval(x + 145, top + 121, 6), CORAL)
    p.solid(oval(x + w / 2, top - 28, 15), '#BFE3F7', 0, 3)


@layer('Hub_Town', 400)
def town(p, height):
    chance = Random(23)
    ground = 340
    walls = ('#FCEBD3', '#F9D9DE', '#D8ECF9', '#E4DBF7', '#DDF2E0', '#FFF0C9')
    roofs = (CORAL, SKY, LILAC, MINT, ROSE, SUN)
    x, i = 26, 0
    while x < WIDTH - 110:
        if 500 < x < 640:
            dolls_house(p, 548, ground)
            x = 548 + 196 + 38
            continue
        w, floors = chance.choice(((84, 2), (104, 2), (72, 3), (92, 3), (116, 1)))
        if 380 < x < 640 and x + w > 520:
            tree(p, 520 - 10, ground + 6, 0.95, mix(LEAF, HAZE, 0.15))
            x = 530
            continue
        if x + w > WIDTH - 20:
            break
        house(p, x, ground, w, floors, walls[i % 6], mix(roofs[(i * 5 + 1) % 6], HAZE, 0.14), chance)
        x += w + chance.choice((26, 34, 62))
        i += 1
    p.flat(ridge(height, 348, ((7, 2, 0.3), (4, 5, 0.1))), p.gradient('#A6DBA6', '#8FCF9B'))
    for k in range(13):
        x = 14 + k * 98 + chance.randrange(20)
        tree(p, x, 352 + chance.randrange(10), 0.5 + chance.random() * 0.3, chance.choice((LEAF, MOSS, '#93D08F')), chance.random() < 0.7)


@layer('Hub_HillsNear', 220)
def near(p, height):
    p.flat(ridge(height, 74, ((26, 1, 0.7), (10, 3, 0.5))), p.gradient('#8ED38F', '#5DB183'))
    path = ridge(height, 122, ((22, 1, 0.65), (10, 2, 0.2)))
    p.flat(path, p.gradient('#7CC67F', '#4E9E6F'))
    chance = Random(9)
    for i in range(34):
        x, y = chance.randrange(20, WIDTH - 20), chance.randrange(128, 176)
        colour = chance.choice((PAPER, ROSE, SUN, '#FFD9E4'))
        p.flat(flower(x, y, 7.5, 5, 0.7), colour, 0.95)
        p.flat(oval(x, y, 2.2), '#F2A33B')
