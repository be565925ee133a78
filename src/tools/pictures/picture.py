"""One picture: parts with the same soft light, so that all pictures are one family."""
from contextlib import contextmanager

from palette import INK, PAPER, light, rim, shade

PICTURES = {}


def picture(key, group, *arguments, size=64, view=None):
    """Registers a drawing function under its key; the arguments after the group are handed to it. The size is in
    units of the canvas; the atlas holds two or three pixels for each. `view` is SVG's viewBox, to leave space around."""
    def register(draw):
        def make():
            result = Picture(size, size, view)
            draw(result, *arguments)
            return result.svg()
        assert key not in PICTURES, key
        PICTURES[key] = (group, make)
        return draw
    return register


class Picture:
    def __init__(self, width=64, height=64, view=None):
        self.width, self.height, self.view = width, height, view or (0, 0, 128, 128)
        self.defs, self.body, self.count, self.gradients = [], [], 0, {}
        self.rim = rim

    def name(self, prefix):
        self.count += 1
        return f'{prefix}{self.count}'

    def add(self, text):
        self.body.append(text)

    def gradient(self, top, bottom, horizontal=False):
        key = (top, bottom, horizontal)
        if key not in self.gradients:
            ident = self.gradients[key] = self.name('g')
            stops = ''.join(
                f'<stop offset="{o}" stop-color="{c[:7]}"'
                + (f' stop-opacity="{int(c[7:], 16) / 255:.2f}"' if len(c) > 7 else '') + '/>'
                for o, c in ((0, top), (1, bottom)))
            ends = 'x1="0" y1="0" x2="1" y2="0"' if horizontal else 'x1="0" y1="0" x2="0" y2="1"'
            self.defs.append(f'<linearGradient id="{ident}" {ends}>{stops}</linearGradient>')
        return f'url(#{self.gradients[key]})'

    # The four ways to put paint down
    def solid(self, path, colour, depth=7, edge=5, gloss=0, rule=''):
        """A chunky part: darker rim, light from above, the lower edge in shade."""
        ident, clip = self.name('p'), self.name('c')
        rule = ' fill-rule="evenodd" clip-rule="evenodd"' if rule else ''
        self.defs.append(f'<path id="{ident}" d="{path}"{rule}/><clipPath id="{clip}"><use href="#{ident}"/></clipPath>')
        if edge:
            dark = self.rim(colour)
            self.add(f'<use href="#{ident}" fill="{dark}" stroke="{dark}" stroke-width="{edge * 2}" stroke-linejoin="round"/>')
        paint = self.gradient(light(colour, 0.26), colour)
        if not depth:
            self.add(f'<use href="#{ident}" fill="{paint}"/>')
            return
        self.add(f'<g clip-path="url(#{clip})"><use href="#{ident}" fill="{shade(colour)}"/>'
                 f'<use href="#{ident}" fill="{paint}" y="{-depth}"/>'
                 + (f'<use href="#{ident}" fill="none" stroke="#fff" stroke-opacity="{gloss}" stroke-width="7"/>' if gloss else '')
                 + '</g>')

    def flat(self, path, colour, opacity=1, rule=False):
        """A plain mark on a part."""
        self.add(f'<path d="{path}" fill="{colour}"' + (f' opacity="{opacity}"' if opacity < 1 else '')
                 + (' fill-rule="evenodd"' if rule else '') + '/>')

    def stroke(self, path, colour, width=6, opacity=1):
        """A drawn line on a part."""
        self.add(f'<path d="{path}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round" '
                 f'stroke-linejoin="round"' + (f' opacity="{opacity}"' if opacity < 1 else '') + '/>')

    def rope(self, path, colour, width=14, edge=5):
        """A chunky part along a line: handles, stems, legs."""
        self.stroke(path, rim(colour), width + 2 * edge)
        self.stroke(path, shade(colour), width)
        self.add('<g transform="translate(0 -1.5)">')
        self.stroke(path, light(colour, 0.1), width - 3)
        self.add('</g>')

    def shine(self, x, y, rx, ry=None, angle=-30, opacity=0.75):
        self.add(f'<ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry or rx * 0.6}" fill="#fff" opacity="{opacity}" '
                 f'transform="rotate({angle} {x} {y})"/>')

    @contextmanager
    def moved(self, x=0, y=0, scale=1, turn=0, about=None, flip=False):
        about = f' {about[0]} {about[1]}' if about else ''
        self.add(f'<g transform="translate({x} {y}) rotate({turn}{about}) scale({-scale if flip else scale} {scale})">')
        yield self
        self.add('</g>')

    @contextmanager
    def inside(self, path):
        """Clips whatever is drawn in the `with` block to this outline."""
        clip = self.name('c')
        self.defs.append(f'<clipPath id="{clip}"><path d="{path}"/></clipPath>')
        self.add(f'<g clip-path="url(#{clip})">')
        yield self
        self.add('</g>')

    def svg(self):
        defs = f'<defs>{"".join(self.defs)}</defs>' if self.defs else ''
        view = ' '.join(str(v) for v in self.view)
        return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{self.width}" height="{self.height}" viewBox="{view}">'
                f'{defs}{"".join(self.body)}</svg>\n')


def face(p, x, y, size=1.0, colour=INK, mood='smile', cheeks=True):
    """The friendly face that everything alive here has."""
    from shapes import arc, oval
    if cheeks:
        for side in (-1, 1):
            p.flat(oval(x + side * 19 * size, y + 7 * size, 5.5 * size, 4 * size), '#FF6F86', 0.45)
    eyes = {'wink': (1,), 'sleep': (), 'happy': ()}.get(mood, (-1, 1))
    for side in (-1, 1):
        if side in eyes:
            p.flat(oval(x + side * 12 * size, y, 4.2 * size, 5.4 * size), colour)
            p.flat(oval(x + side * 12 * size + 1.4 * size, y - 2 * size, 1.5 * size), PAPER)
        elif mood == 'sleep':
            p.stroke(arc(x + side * 12 * size, y - 2 * size, 5 * size, 20, 160), colour, 3.4 * size)
        else:
            p.stroke(arc(x + side * 12 * size, y + 3 * size, 5 * size, 200, 340), colour, 3.6 * size)
    if mood == 'open':
        p.flat(f'M{x - 8 * size} {y + 8 * size}h{16 * size}a{8 * size} {9 * size} 0 0 1 {-16 * size} 0z', colour)
        p.flat(oval(x, y + 14 * size, 4.5 * size, 2.8 * size), '#FF8A8A')
    elif mood == 'o':
        p.flat(oval(x, y + 12 * size, 4 * size, 5 * size), colour)
    else:
        p.stroke(arc(x, y + 5 * size, 6.5 * size, 25, 155), colour, 3.4 * size)
