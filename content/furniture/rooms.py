"""Floors, walls and stairs of the rooms, made from their footprints, and the store's show pieces."""

from piece import (CELL, FLOOR_PATTERN, FLOOR_TYPE, LAYER, NORMAL_TYPE, Piece, STICKER, WALL_PATTERN, WALL_STICKER,
                   WALL_TYPE)
from shapes import board, box, join, rod, sheet

HEIGHT = 2.4                      # of a wall
BANDS = ((0.0, 0.8), (0.8, 1.6), (1.6, HEIGHT))
FACE = 0.30                       # how far a wall's face is from the middle of its cells: a little inside the room
THICK = 0.16
PATTERN = 0.8                     # a wallpaper's width; a band is as high
RAIL = 0.024                      # how far the rail stands out from a wall: what hangs there must cover it

DOWN, MIDDLE, TOP = "03_wall_down", "02_wall_middle", "01_wall_top"
PLAIN, PANELLING, LEAVES, PLANKS = 500, 507, 512, 2  # ids of patterns


def block(x0, x1, y0, y1, z0, z1, round=0.0, skip=""):
    return box(x1 - x0, y1 - y0, z1 - z0, round, skip=skip).at((x0 + x1) / 2, y0, (z0 + z1) / 2)


class Run:
    """A straight wall. `left` ones run along x and face the viewer, the others run along z and face
    left. `start` and `end` are along it."""

    def __init__(self, left, start, end, face):
        self.left, self.start, self.end, self.face = left, start, end, face

    def slab(self, y0, y1, front, back, round=0.0, start=None, end=None, skip=""):
        """Its rounded ends reach into the next piece, so that no notch is seen between them."""
        start, end = (self.start if start is None else start) - round, (self.end if end is None else end) + round
        if self.left:
            return block(start, end, y0, y1, self.face - back, self.face + front, round, skip)
        return block(self.face - front, self.face + back, y0, y1, start, end, round, skip)

    def paper(self, y0, y1, front, start=None, end=None, uv=None):
        """A sheet on the wall. Without `uv` a pattern runs along it from piece to piece."""
        start, end = self.start if start is None else start, self.end if end is None else end
        u0, u1 = (start / PATTERN, end / PATTERN) if uv is None else uv
        flat = sheet(end - start, y1 - y0, uv=(u0, 0, u1, 1))
        if self.left:
            return flat.at((start + end) / 2, y0, self.face + front)
        return flat.turn(y=-90).at(self.face - front, y0, (start + end) / 2)


def read_tiles(tiles):
    for entry in tiles.split(";"):
        numbers = [int(number) for number in entry.split(",")]
        yield numbers[:6], numbers[6]


def runs_of(tiles, corner):
    """The straight walls of a footprint, each with its height above the floor. `corner`: walls that face left
    begin behind one that faces the viewer."""
    for (x0, x1, y0, y1, z0, _), kind in read_tiles(tiles):
        if kind != 101:
            continue
        if x1 > x0:
            yield Run(True, CELL * (x0 - 0.5), CELL * (x1 + 0.5), CELL * y0 + FACE), LAYER * z0
        else:
            start = CELL * y0 + FACE - THICK if corner else CELL * (y0 - 0.5)
            yield Run(False, start, CELL * (y1 + 0.5), CELL * x0 - FACE), LAYER * z0


def wall(key, number, tiles, corner=True, thick=THICK):
    """`thick`: how far walls that face the viewer go back; below another storey as far as its floor."""
    piece = Piece(key, number, "Wall", None, tiles=tiles, kind=WALL_TYPE, in_store=False, removable=False)
    runs = list(runs_of(tiles, corner))
    each = lambda make: join(*(make(run).at(0, y, 0) for run, y in runs))
    down, middle, top = BANDS

    def motifs(low, high):
        """A row of places for stickers, one to each unit along the wall."""
        size, places = 0.46, []
        for run, y in runs:
            first = int(run.start) - 1
            for i in range(first, first + int(run.end - run.start) + 3):
                if run.start + size / 2 < i + 0.5 < run.end - size / 2:
                    places.append(run.paper((low + high - size) / 2, (low + high + size) / 2, 0.012,
                                            i + 0.5 - size / 2, i + 0.5 + size / 2, uv=(0, 1)).at(0, y, 0))
        return join(*places)

    paper = lambda band, front: each(lambda run: run.paper(*band, front))
    pattern = dict(surface=WALL_PATTERN, source="Mat_plain")
    piece.part(TOP, paper(top, 0.004), "cream", texture=LEAVES, **pattern)
    piece.part(MIDDLE, paper(middle, 0.004), "cream", texture=LEAVES, **pattern)
    piece.part(DOWN, paper(down, 0.004), "foam", texture=PANELLING, **pattern)
    # Without an underside: it would be seen as a dashed line, less than a pixel high.
    piece.part("04_skirting", each(lambda run: run.slab(0, 0.13, 0.03, 0.02, 0.014, skip="-y")), "paper")
    piece.part("05_rail", each(lambda run: run.slab(0.775, 0.825, RAIL, 0.02, 0.012, skip="-y")), "paper")
    for name, (low, high) in (("06_sticker_top", (top[0], top[1])), ("07_sticker_middle", middle),
                              ("08_sticker_down", (0.13, 0.775))):
        piece.part(name, motifs(low, high), "white", surface=WALL_STICKER, source="Mat_plain")
    for name, band in (("09_tapiz_top", top), ("10_tapiz_middle", middle), ("11_tapiz_down", down)):
        piece.part(name, paper(band, 0.008), "white", row=False, hidden=True)
    piece.part("12_body", each(lambda run: run.slab(0, HEIGHT, 0, thick if run.left else THICK, 0.03)), "paper", fixed=True)
    piece.order = [DOWN, MIDDLE, TOP, "04_skirting", "05_rail", "08_sticker_down", "07_sticker_middle",
                   "06_sticker_top", "12_body"]
    return piece.solid(each(lambda run: run.slab(0, HEIGHT, 0, THICK)))


def floor(key, number, tiles, seams="", repeats=8, under=0.0):
    """`seams` names the sides where another floor continues, and `under` how far this one reaches under
    it. `repeats`: how often the game repeats a picture on the layer that blends it into the next one."""
    piece = Piece(key, number, "Floor", None, tiles=tiles, kind=FLOOR_TYPE, in_store=False, removable=False)
    round, slabs, solids, stairs = 0.035, [], [], []
    for (x0, x1, y0, y1, z0, z1), kind in read_tiles(tiles):
        x0, x1, z_0, z_1 = CELL * (x0 - 0.5), CELL * (x1 + 0.5), CELL * (y0 - 0.5), CELL * (y1 + 0.5)
        if kind == 107:
            flight, solid = steps(x0, x1, y0, y1, LAYER * z0, into=0.1)
            stairs.append(flight)
            solids.append(solid)
            continue
        low, high = LAYER * z0, LAYER * (z1 + 1)
        solids.append(block(x0, x1, low, high, z_0, z_1))
        more = {side: under if side in seams.split() else 0 for side in ("-x", "+x", "-z", "+z")}
        slabs.append(block(x0 - more["-x"], x1 + more["+x"], low, high, z_0 - more["-z"], z_1 + more["+z"],
                           round, skip=seams))
    slab = join(*slabs)
    level = (slab.normals[slab.triangles][:, :, 1] > 0.99).all(axis=1)
    top, over = slab.only(level), slab.only(level).at(0, 0.004, 0)
    top.uvs, over.uvs = top.points[:, [0, 2]] / 8, top.points[:, [0, 2]] / repeats
    piece.part("Floor", top, "white", surface=FLOOR_PATTERN, texture=PLANKS, source="Mat_plain")
    piece.part("Side", join(slab.only(~level), *stairs), "birch")
    piece.part("Floor_layer", over, "white", row=False, hidden=True)
    return piece.solid(join(*solids))


def steps(x0, x1, y0, y1, base, into=0.0):
    """Stairs that rise away from the viewer, a layer a cell. A tread lies low enough in its layer to be
    found by a tap. `into`: how far the last one reaches into the floor above, so that no sky is seen between them."""
    outline, solid = [], []
    for i, y in enumerate(range(y1, y0 - 1, -1)):
        front, back = CELL * (y + 0.5), CELL * (y - 0.5)
        high = base + LAYER * i + 0.13
        outline += [(front, high), (back, high)]
        solid.append(block(x0, x1, base, high, back, front))
    outline[-1] = (back - into, high)
    outline = [(outline[-1][0], base), (outline[0][0], base)] + outline
    return board(outline, x1 - x0, 0.022).turn(y=-90).at((x0 + x1) / 2), join(*solid)


def stair():
    piece = Piece("Stair", 15, "Stair", None, tiles="0,0,0,0,0,0,107", kind=NORMAL_TYPE, in_store=False,
                  removable=False)
    flight, solid = steps(-0.25, 0.25, 0, 0, 0)
    return piece.part("Steps", flight, "birch").solid(solid)


def show_wall():
    piece = Piece("DisplayWall", 507, "DisplayWall", None, tiles="0,0,0,2", kind=WALL_TYPE,
                  in_store=False, removable=False, tags=[1001], scale=1.2)
    run = Run(True, -0.6, 0.6, 0.05)
    piece.part("Wall", run.paper(0, 1.2, 0.004, uv=(0, 1.5)), "cream", surface=WALL_PATTERN,
               texture=PLAIN, source="Mat_plain")
    piece.part("Skirting", run.slab(0, 0.1, 0.035, 0, 0.014), "paper")
    piece.part("Body", run.slab(0, 1.2, 0, 0.12, 0.03), "paper", fixed=True)
    piece.part("Sticker", run.paper(0.3, 0.98, 0.012, -0.34, 0.34, uv=(0, 1)), "white",
               surface=WALL_STICKER, source="Mat_plain")
    piece.order = ["Sticker", "Skirting", "Body", "Wall"]
    return piece


def show_floor():
    piece = Piece("DisplayFloor", 6, "DisplayFloor", None, tiles="0,0,0,2", kind=FLOOR_TYPE,
                  in_store=False, removable=False, tags=[1001], scale=1.2)
    slab = block(-0.75, 0.75, 0, 0.12, -0.75, 0.75, 0.03)
    level = (slab.normals[slab.triangles][:, :, 1] > 0.99).all(axis=1)
    top = slab.only(level)
    top.uvs = top.points[:, [0, 2]] / 8
    piece.part("Floor", top, "white", surface=FLOOR_PATTERN, texture=PLANKS, source="Mat_plain")
    return piece.part("Side", slab.only(~level), "birch")


def show_cube():
    piece = Piece("DisplayCube", 499, "DisplayCube", None, tiles="0,0,0,2", in_store=False, tags=[1001],
                  scale=1.2)
    piece.part("Cube", box(0.48, 0.48, 0.48, 0.05, soft=True), "coral")
    return piece.part("Sticker", sheet(0.34, 0.34, 0, 0.07, 0.246), "white", surface=STICKER,
                      source="Mat_plain")


def cell():
    """Stands for one cell of a piece that is still loading."""
    piece = Piece("Block_2x2", None, "Block", None, tiles="0,0,0,2", in_store=False)
    return piece.part("Block", box(0.5, 0.3, 0.5, 0.04), "ice", source="Mat_glass")


def game_tile():
    """A tile of the game rooms, whose cells are larger. Its picture is laid on from above, so that the
    picture's border runs down the sides. Taps hit the whole cell: the gaps between tiles belong to them."""
    piece = Piece("GameRoomTile", 510, "Tile", None, tiles="0,0,0,9", in_store=False, removable=False)
    top = box(0.67, 0.2, 0.67, 0.035).at(0, 0.1)
    top.uvs = 0.5 + top.points[:, [0, 2]] / 0.67 * 0.96
    piece.part("ParteAdentro", top, "white", source="Mat_GameRoomTile", fixed=True)
    piece.part("ParteAfuera", box(0.54, 0.22, 0.54, 0.03).at(0, -0.1), "lilac", source="Mat_rim2", fixed=True)
    return piece.solid(rod(0.7, 0.4, 0.7).at(0, -0.1))


PIECES = [
    floor("Floor_a", 1, "0,13,-1,11,0,0,9"),
    wall("Wall_floor_a_3", 2, "0,12,0,0,0,0,101;13,13,0,12,0,0,101"),
    floor("Floor_e", 3, "0,16,-1,9,0,0,9"),
    wall("Wall_floor_e_A1", 4, "0,15,0,0,0,0,101"),
    wall("Wall_floor_e_A2", 5, "16,16,0,5,0,0,101"),
    wall("Wall_floor_e_A3", 7, "16,16,6,10,0,0,101", corner=False),
    floor("Floor_g_a1", 8, "0,3,-1,17,0,0,9", "+x", under=0.05),
    floor("Floor_g_a3", 9, "0,11,-1,17,0,0,9"),
    floor("Floor_g_top", 10, "0,11,-1,4,0,0,9"),
    wall("Wall_floor_g_1", 11, "0,3,0,0,0,0,101"),
    wall("Wall_floor_g_2", 12, "0,10,0,0,0,0,101;11,11,0,5,0,0,101"),
    wall("Wall_floor_g_3", 13, "0,10,0,0,0,0,101;11,11,0,18,0,0,101"),
    stair(),
    game_tile(),
    floor("Floor_f_a1", 16, "0,14,0,7,-1,-1,9", "+x +z"),
    floor("Floor_f_a2", 17, "0,14,8,15,-1,-1,9", "+x -z"),
    floor("Floor_f_a3", 18, "15,22,0,15,-1,-1,9", "-x"),
    wall("Wall_floor_f_A1", 19, "0,21,0,0,0,0,101"),
    wall("Wall_floor_f_A2", 20, "22,22,0,7,0,0,101"),
    wall("Wall_floor_f_A3", 21, "22,22,8,15,0,0,101", corner=False),
    floor("Floor_H_2nd_a", 22, "-7,4,-16,-1,8,8,9", "+x", 12),
    floor("Floor_H_2nd_b", 23, "5,12,-16,-1,8,8,9;11,12,-16,-8,9,0,107", "-x +x", 12),
    floor("Floor_H_2nd_c", 24, "13,20,-16,-1,8,8,9", "-x", 12),
    floor("Floor_H_3rd_a", 25, "-7,0,-23,-17,17,17,9", "+x", 12),
    floor("Floor_H_3rd_b", 26, "1,7,-23,-17,17,17,9", "-x +x", 12),
    floor("Floor_H_3rd_c", 27, "8,14,-23,-17,17,17,9", "-x +x", 12),
    floor("Floor_H_3rd_d", 28, "15,20,-23,-17,17,17,9", "-x", 12),
    floor("Floor_H_pb", 29, "-7,20,0,20,-1,-1,9;11,12,0,8,0,0,107", "", 12),
    wall("Wall_Floor_H_2nd_a", 30, "-7,4,-16,-16,9,9,101", thick=0.65),
    wall("Wall_Floor_H_2nd_b", 31, "5,10,-16,-16,9,9,101;13,19,-16,-16,9,9,101", thick=0.65),
    wall("Wall_Floor_H_2nd_c", 32, "20,20,-16,-1,9,9,101"),
    wall("Wall_Floor_H_3rd_a", 33, "-7,0,-23,-23,18,18,101"),
    wall("Wall_Floor_H_3rd_a2", 34, "1,7,-23,-23,18,18,101"),
    wall("Wall_Floor_H_3rd_b", 35, "8,14,-23,-23,18,18,101"),
    wall("Wall_Floor_H_3rd_c", 36, "15,19,-23,-23,18,18,101"),
    wall("Wall_Floor_H_3rd_d", 37, "20,20,-23,-17,18,18,101"),
    wall("Wall_Floor_H_pb", 38, "-7,10,0,0,0,0,101;13,19,0,0,0,0,101;20,20,0,20,0,0,101", thick=0.65),
    show_floor(), show_wall(), show_cube(), cell(),
]
