"""White pieces that screens tint and stretch: panels, buttons, bars, bubbles, glows."""
from math import cos, pi, sin

from palette import *
from picture import picture
from shapes import *


def frame(key, size=96):
    return picture(key, 'frames', size=size)


@frame('Frame_Panel')
def panel(p):
    """Stretch from 36 of 96 on each side."""
    p.flat(box(4, 8, 120, 118, 36), INK, 0.22)
    p.flat(box(4, 2, 120, 118, 36), WHITE)


@frame('Frame_Card')
def card(p):
    p.flat(box(4, 8, 120, 116, 24), INK, 0.18)
    p.flat(box(4, 3, 120, 116, 24), WHITE)


@frame('Frame_Button')
def button(p):
    """A chunky key: its lower lip stays darker under any tint."""
    p.flat(box(4, 4, 120, 120, 44), WHITE)
    p.add('<clipPath id="b"><path d="' + box(4, 4, 120, 120, 44) + '"/></clipPath><g clip-path="url(#b)">')
    p.flat('M0 0H128V128H0z' + box(4, -60, 120, 172, 44), INK, 0.3, True)
    p.flat(box(14, 9, 100, 34, 17), WHITE, 0)
    p.add('</g>')


@frame('Frame_Tab')
def tab(p):
    p.flat('M4 128V40a36 36 0 0 1 36 -36h48a36 36 0 0 1 36 36V128z', WHITE)


@frame('Frame_Field')
def field(p):
    p.flat(box(4, 4, 120, 120, 34), INK, 0.2)
    p.flat(box(4, 12, 120, 112, 32), WHITE)


@frame('Frame_Outline')
def outline(p):
    """Marks what is chosen."""
    p.stroke(box(10, 10, 108, 108, 26), WHITE, 12)


@frame('Frame_Pill', 48)
def pill(p):
    p.flat(oval(64, 64, 62), WHITE)


@frame('Frame_Bubble')
def speech(p):
    p.flat(box(4, 8, 120, 116, 44), INK, 0.16)
    p.flat(box(4, 3, 120, 116, 44), WHITE)


@frame('Frame_BubbleTail', 32)
def tail(p):
    p.flat('M14 0H114Q96 22 78 96Q64 132 50 96Q32 22 14 0z', WHITE)


@frame('Frame_Shadow')
def shadow(p):
    p.defs.append('<filter id="blur" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="9"/></filter>')
    p.add(f'<path d="{box(26, 26, 76, 76, 22)}" fill="{INK}" opacity="0.5" filter="url(#blur)"/>')


def radial(p, stops):
    p.defs.append('<radialGradient id="r" gradientUnits="userSpaceOnUse" cx="64" cy="64" r="64">' + ''.join(
        f'<stop offset="{o}" stop-color="#fff" stop-opacity="{a}"/>' for o, a in stops) + '</radialGradient>')
    return 'url(#r)'


@frame('Glow_Soft', 128)
def glow(p):
    p.flat(oval(64, 64, 64), radial(p, ((0, 1), (0.35, 0.62), (0.7, 0.16), (1, 0))))


@frame('Glow_Rays', 256)
def rays(p):
    """The turning light behind a reward."""
    paint = radial(p, ((0, 0.95), (0.3, 0.75), (1, 0)))
    for i in range(12):
        a, b = (i * 30 - 7) * pi / 180, (i * 30 + 7) * pi / 180
        p.flat(f'M64 64L{at(64 + 64 * cos(a), 64 + 64 * sin(a))}L{at(64 + 64 * cos(b), 64 + 64 * sin(b))}z', paint)


@frame('Fade_Down', 64)
def fade(p):
    p.flat('M0 0H128V128H0z', p.gradient('#FFFFFF00', '#FFFFFFFF'))


@frame('Loader')
def loader(p):
    """Turned by the screen that shows it."""
    for i in range(8):
        a = i * pi / 4
        p.flat(oval(64 + 44 * cos(a), 64 + 44 * sin(a), 6 + i * 0.9), WHITE, 0.25 + i * 0.107)


@frame('Confetti_1', 32)
def confetti_1(p):
    p.flat(box(24, 8, 80, 112, 20), WHITE)


@frame('Confetti_2', 32)
def confetti_2(p):
    p.flat(star(64, 68, 60), WHITE)


@frame('Confetti_3', 32)
def confetti_3(p):
    p.flat(heart(64, 64, 56), WHITE)
