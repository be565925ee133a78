"""The colours that the world and the interface share, and how one colour leads to its shades."""
import re
from colorsys import hsv_to_rgb, rgb_to_hsv

INK, PAPER, CREAM, SAND, WOOD = '#3B3355', '#FFFBF5', '#F6ECDD', '#E8D5BC', '#C89B6D'
CORAL, SUN, MINT, SKY, LILAC, ROSE = '#FF7F6B', '#FFC757', '#6CCFA8', '#6FB7F2', '#A993E8', '#F497B6'
DANGER, SILVER, WHITE = '#E5566D', '#B9C3D6', '#FFFFFF'
LEAF, MOSS, BARK, STONE, NIGHT, CHOCOLATE = '#7CC67F', '#4E9E6F', '#9A6B46', '#A6AEC2', '#5A5086', '#8A5A3F'


def rgb(colour):
    if not re.fullmatch('#[0-9A-Fa-f]{6}', colour):
        raise ValueError(f'"{colour}" is no colour, as #FBFAFC is')
    return [int(colour[i:i + 2], 16) for i in (1, 3, 5)]


def mix(a, b, share):
    """`share` of b in a."""
    return '#' + ''.join(f'{round(x + (y - x) * share):02X}' for x, y in zip(rgb(a), rgb(b)))


def light(colour, share=0.3):
    return mix(colour, '#FFFDF4', share)


def darker(colour, saturation, value, turn):
    """Darker colours gain strength and turn towards plum, never towards grey."""
    h, s, v = rgb_to_hsv(*(c / 255 for c in rgb(colour)))
    towards = ((0.79 - h + 0.5) % 1) - 0.5
    h += max(-turn, min(turn, towards))
    if s < 0.12:  # whites and greys take their shadows from the sky
        h, s, value = 0.64, s + 0.06, value + 0.4 * (1 - value)
    return '#' + ''.join(f'{round(255 * c):02X}' for c in hsv_to_rgb(h % 1, min(1, s * saturation), v * value))


def shade(colour):
    return darker(colour, 1.2, 0.86, 0.035)


def rim(colour):
    return darker(colour, 1.3, 0.56, 0.07)
