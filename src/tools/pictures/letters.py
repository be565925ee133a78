"""Words as outlines, so that no picture needs a font."""
from functools import lru_cache
from pathlib import Path

from fontTools.pens.svgPathPen import SVGPathPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTFont

FONT = Path(__file__).parents[3] / 'content/fonts/quicksand/Quicksand-Bold.ttf'


@lru_cache
def font():
    return TTFont(FONT)


def word(text, x, y, height, spacing=0.0, separate=False):
    """Centred on x, standing on y; `height` is that of a capital. Separate gives one path a letter."""
    glyphs, names = font().getGlyphSet(), font().getBestCmap()
    scale = height / 700
    step = spacing * height
    widths = [glyphs[names[ord(c)]].width * scale + step for c in text]
    left, paths = x - (sum(widths) - step) / 2, []
    for letter, width in zip(text, widths):
        pen = SVGPathPen(glyphs, ntos=lambda v: f'{v:.1f}'.rstrip('0').rstrip('.'))
        glyphs[names[ord(letter)]].draw(TransformPen(pen, (scale, 0, 0, -scale, left, y)))
        paths.append((pen.getCommands(), left + width / 2))
        left += width
    return paths if separate else ''.join(p for p, _ in paths)
