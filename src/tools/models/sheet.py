"""Draws pieces as the room's camera sees them, into one picture: for whoever describes furniture."""

import pathlib
import struct
import zlib

import numpy as np

from palette import rgb

EYE = np.array([-0.612, 0.5, 0.612]) / np.linalg.norm([0.612, 0.5, 0.612])
PAPER = np.array([0.93, 0.89, 0.84])


def _axes(eye):
    right = np.cross((0, 1, 0), eye)
    right /= np.linalg.norm(right)
    return right, np.cross(eye, right), eye


def _light(normals, colours):
    """Soft daylight: a sun behind the viewer's shoulder, a bright sky, a warm floor."""
    sun = np.array([-0.3, 0.8, 0.62]) / np.linalg.norm([-0.3, 0.8, 0.62])
    direct = np.clip(normals @ sun, 0, 1)[:, None]
    sky = (normals[:, 1:2] * 0.5 + 0.5)
    return np.clip(colours * (0.42 * direct + 0.3 * sky + 0.42), 0, 1)


def draw(piece, size, eye=EYE, scale=None, stickers=False):
    """A square picture of a piece."""
    big = size * 2
    right, up, depth = _axes(np.asarray(eye, float))
    parts = [part for part in piece.parts
             if part.row and not part.hidden and (stickers or not part.takes_sticker)]
    points = np.vstack([part.shape.points for part in parts])
    x, y = points @ right, points @ up
    middle = np.array([(x.min() + x.max()) / 2, (y.min() + y.max()) / 2])
    reach = scale or max(np.ptp(x), np.ptp(y)) * 1.12
    picture = np.tile(PAPER, (big, big, 1))
    nearest = np.full((big, big), -1e9)
    # A faint floor under it shows at once whether something floats.
    if piece.stands not in ("wall", "door"):
        low, high = points.min(axis=0), points.max(axis=0)
        corners = np.array([(x, 0, z) for x, z in ((low[0], low[2]), (high[0], low[2]),
                                                  (high[0], high[2]), (low[0], high[2]))])
        _fill(picture, nearest, corners, np.tile((0., 1, 0), (4, 1)), [(0, 1, 2), (0, 2, 3)],
              PAPER * 0.86, (right, up, depth), middle, reach, plain=True)
    for part in sorted(parts, key=lambda part: part.source == "Mat_glass"):
        colour = np.array(rgb(part.colour))
        _fill(picture, nearest, part.shape.points, part.shape.normals, part.shape.triangles, colour,
              (right, up, depth), middle, reach, clear=part.source == "Mat_glass")
    return picture.reshape(size, 2, size, 2, 3).mean(axis=(1, 3))


def _fill(picture, nearest, points, normals, triangles, colour, axes, middle, reach, plain=False,
          clear=False):
    big = len(picture)
    right, up, depth = axes
    sx = ((points @ right - middle[0]) / reach + 0.5) * big
    sy = (0.5 - (points @ up - middle[1]) / reach) * big
    sz = points @ depth
    for a, b, c in triangles:
        area = (sx[b] - sx[a]) * (sy[c] - sy[a]) - (sx[c] - sx[a]) * (sy[b] - sy[a])
        if area >= -1e-9:  # seen from behind
            continue
        x0, x1 = int(max(min(sx[a], sx[b], sx[c]), 0)), int(min(max(sx[a], sx[b], sx[c]) + 1, big))
        y0, y1 = int(max(min(sy[a], sy[b], sy[c]), 0)), int(min(max(sy[a], sy[b], sy[c]) + 1, big))
        if x0 >= x1 or y0 >= y1:
            continue
        px, py = np.meshgrid(np.arange(x0, x1) + 0.5, np.arange(y0, y1) + 0.5)
        wb = ((px - sx[a]) * (sy[c] - sy[a]) - (sx[c] - sx[a]) * (py - sy[a])) / area
        wc = ((sx[b] - sx[a]) * (py - sy[a]) - (px - sx[a]) * (sy[b] - sy[a])) / area
        wa = 1 - wb - wc
        z = wa * sz[a] + wb * sz[b] + wc * sz[c]
        region = nearest[y0:y1, x0:x1]
        seen = (wa >= 0) & (wb >= 0) & (wc >= 0) & (z > region)
        if not seen.any():
            continue
        if not clear:
            region[seen] = z[seen]
        if plain:
            picture[y0:y1, x0:x1][seen] = colour
            continue
        normal = (wa[seen, None] * normals[a] + wb[seen, None] * normals[b] + wc[seen, None] * normals[c])
        normal /= np.linalg.norm(normal, axis=1, keepdims=True) + 1e-9
        lit = _light(normal, colour)
        picture[y0:y1, x0:x1][seen] = lit * 0.5 + picture[y0:y1, x0:x1][seen] * 0.5 if clear else lit


def sheet(pieces, path, size=170, columns=8, eye=EYE, stickers=False):
    """All pieces in rows, each as large as its square allows."""
    rows = -(-len(pieces) // columns)
    picture = np.tile(PAPER, (rows * size, columns * size, 1))
    for i, piece in enumerate(pieces):
        y, x = i // columns * size, i % columns * size
        picture[y:y + size, x:x + size] = draw(piece, size, eye, stickers=stickers)
    pathlib.Path(path).write_bytes(png(picture))


def png(picture):
    """The file of a picture whose colours run from 0 to 1."""
    data = (np.clip(picture, 0, 1) * 255).astype(np.uint8)
    height, width = data.shape[:2]
    raw = b"".join(b"\0" + row.tobytes() for row in data)
    chunk = lambda kind, body: (struct.pack(">I", len(body)) + kind + body +
                                struct.pack(">I", zlib.crc32(kind + body)))
    return (b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", width, height, 8, 2, 0, 0, 0)) +
            chunk(b"IDAT", zlib.compress(raw, 9)) + chunk(b"IEND", b""))
