"""The game's name as a picture."""
from letters import word
from palette import *
from picture import PICTURES, Picture
from shapes import *


def logo():
    p = Picture(320, 178, (0, 0, 640, 356))
    lines = (('Zaredo', 320, 156, 104, (CORAL, SUN, MINT, SKY, LILAC, ROSE)),
             ('Zaded', 320, 308, 104, (LILAC, SKY, MINT, SUN, CORAL)))
    letters = []
    for text, x, y, height, colours in lines:
        for i, ((path, middle), colour) in enumerate(zip(word(text, x, y, height, 0.13, True), colours)):
            letters.append((path, middle, y, colour, (-5, 4, -3, 5, -4, 3)[i], (4, -5, 3, -4, 4, -3)[i]))

    def each(draw):
        for path, x, y, colour, tilt, lift in letters:
            with p.moved(0, lift, turn=tilt, about=(round(x), y - 50)):
                draw(path, colour)
    p.flat(corners([(80, 100), (566, 100), (548, 240), (96, 240)], 30), INK)  # no holes between the letters
    with p.moved(0, 9):
        each(lambda path, colour: p.stroke(path, '#2C2642', 50))
    each(lambda path, colour: p.stroke(path, INK, 50))
    each(lambda path, colour: p.stroke(path, PAPER, 32))
    for i, (path, x, y, colour, tilt, lift) in enumerate(letters):
        with p.moved(0, lift, turn=tilt, about=(round(x), y - 50)):
            p.stroke(path, rim(colour), 17)
            p.stroke(path, shade(colour), 10)
            p.flat(path, shade(colour))
            p.add('<g transform="translate(0 -5)">')
            p.stroke(path, colour, 9)
            p.flat(path, colour)
            p.add('</g>')
    return p.svg()


PICTURES['Logo'] = ('logo', logo)
