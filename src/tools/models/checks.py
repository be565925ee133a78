"""Checks every piece before it is written."""

import numpy as np

from catalog import ANY, COMPONENTS
from piece import COLOUR


def most_triangles(piece):
    """Large pieces may have more: a room has few of them."""
    return 1000 if piece.size[0] * piece.size[1] < 4 else 1250


def _fits(piece):
    """Geometry stays within the footprint's space."""
    if piece.size is None:
        return
    low, high = piece.space()
    points = np.vstack([part.shape.points for part in piece.parts if part.row])
    for axis, name in enumerate(("side", "height", "depth")):
        over = max(low[axis] - points[:, axis].min(), points[:, axis].max() - high[axis])
        if over > 0.012:
            yield f"leaves its space by {over:.2f} ({name})"
    if piece.stands != "wall" and points[:, 1].min() > 0.02:
        yield f"floats {points[:, 1].min():.2f} above the ground"
    if piece.stands == "table":
        top = max(part.shape.points[:, 1].max() for part in piece.parts if part.row)
        if abs(top - high[1]) > 0.03:
            yield f"carries things at {high[1]:.2f}, but its top is at {top:.2f}"


def run(pieces):
    faults, keys, numbers = [], {}, {}
    for piece in pieces:
        found = list(_fits(piece))
        if piece.size is not None and piece.triangles() > most_triangles(piece):
            found.append(f"has {piece.triangles()} triangles")
        if piece.key in keys:
            found.append("has a key that is taken")
        if piece.number is not None and piece.number in numbers:
            found.append(f"has the id {piece.number} of {numbers[piece.number]}")
        keys[piece.key] = numbers[piece.number] = piece.key
        names = [part.name for part in piece.parts]
        if len(set(names)) < len(names):
            found.append("names two parts alike")
        wanted = [prop["materialLayer"] for prop in piece.props] + [key[0] for moves in piece.movements for key in moves or () if key != "loop"]
        found += [f"changes {name!r} on a tap, which is no part" for name in dict.fromkeys(wanted) if name and name not in names]
        if not any(part.surface == COLOUR for part in piece.parts) and piece.in_store:
            found.append("has nothing to paint")
        found += [f"says {value!r}, which is no whole number"
                  for value in (piece.number, piece.level, piece.price, *(piece.needs or {}).values())
                  if not isinstance(value, int | None)]
        found += [f"needs {need}, which is no material" for need in piece.needs or ()
                  if need not in COMPONENTS and need not in ANY]
        stickers = [part.takes_sticker for part in piece.parts if part.row]
        if piece.size is not None and stickers != sorted(stickers):
            found.append("has a part after its stickers")
        for part in piece.parts:
            if not np.isfinite(part.shape.points).all() or not len(part.shape.triangles):
                found.append(f"has a broken part {part.name}")
        faults += [f"{piece.key}: {fault}" for fault in found]
    return faults
