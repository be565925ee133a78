"""White pieces that screens tint: lights, confetti, the tail of a speech bubble."""
from math import cos, pi, sin

from palette import *
from picture import picture
from shapes import *


def white(key, size=32):
    return picture(key, 'white', size=size)


@white('Bubble_Tail', 16)
def tail(p):
    p.flat('M14 0H114Q96 22 78 96Q64 132 50 96Q32 22 14 0z', WHITE)


def radial(p, stops):
    p.defs.append('<radialGradient id="r" gradientUnits="userSpaceOnUse" cx="64" cy="64" r="64">' + ''.join(
        f'<stop offset="{o}" stop-color="#fff" stop-opacity="{a}"/>' for o, a in stops) + '</radialGradient>')
    return 'url(#r)'


@white('Glow_Soft', 64)
def glow(p):
    p.flat(oval(64, 64, 64), radial(p, ((0, 1), (0.35, 0.62), (0.7, 0.16), (1, 0))))


@white('Glow_Rays', 128)
def rays(p):
    """The turning light behind a reward."""
    paint = radial(p, ((0, 0.95), (0.3, 0.75), (1, 0)))
    for i in range(12):
        a, b = (i * 30 - 7) * pi / 180, (i * 30 + 7) * pi / 180
        p.flat(f'M64 64L{at(64 + 64 * cos(a), 64 + 64 * sin(a))}L{at(64 + 64 * cos(b), 64 + 64 * sin(b))}z', paint)


@white('Fade_Down')
def fade(p):
    p.flat('M0 0H128V128H0z', p.gradient('#FFFFFF00', '#FFFFFFFF'))


@white('Loader', 48)
def loader(p):
    """Turned by the screen that shows it."""
    for i in range(8):
        a = i * pi / 4
        p.flat(oval(64 + 44 * cos(a), 64 + 44 * sin(a), 6 + i * 0.9), WHITE, 0.25 + i * 0.107)


@white('Leaf', 320)
def leaf(p):
    """Large enough to hide a part of the screen; its stem is at the left."""
    upper, lower = 'M2 64C20 26 46 8 74 13C100 18 112 44 126 64', 'M2 64C20 102 46 120 74 115C100 110 112 84 126 64'
    p.flat(upper + 'C112 84 100 110 74 115C46 120 20 102 2 64z', WHITE)
    p.flat(lower + 'z', INK, 0.07)
    for x, reach in ((24, 24), (46, 35), (68, 34), (90, 20)):
        p.stroke(''.join(f'M{x} 64Q{x + 10} {64 + side * reach * 0.7:.4g} {x + 22} {64 + side * reach:.4g}' for side in (-1, 1)),
                 INK, 1.4, 0.1)
    p.stroke('M2 64H114', INK, 2.2, 0.14)
    for edge in (upper, lower):
        p.stroke(edge, INK, 1.2, 0.2)
