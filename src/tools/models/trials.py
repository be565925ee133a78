"""Models that only developers' scenes load: nobody can buy them."""

import fun
from piece import Piece
from shapes import box


def piano():
    piece = fun.piano()
    piece.key = "Piano"
    return piece


PIECES = [Piece("BigCube", 0, "Big cube", (2, 2, 4)).part("Cube", box(1, 1, 1, 0.06), "coral"), piano()]
