"""The garden around the house that players can add to their home."""

from garden import garden


def build(pieces):
    return garden(pieces, "Large_garden", (11.25, 7.75), (11, 7), 9, 14, 30)
