"""A piece of the world: what it is made of, where it stands and what it costs."""

import numpy as np

from needs import chosen
from palette import colour
from shapes import join

CELL = 0.5   # a cell's width
LAYER = 0.3  # a layer's height
SEAT = 0.45  # the height at which an avatar sits

# What a cell holds (the room grid's cell types).
OBJECT, BED, TOP, SMALL, BLOCK, RUG, FLOOR, STEP, WALL, THROUGH = 2, 4, 5, 6, 7, 8, 9, 10, 11, 25
CHAIR = 23
CARRIES, IN_WALL = 100, 103

NORMAL_TYPE, WALL_TYPE, FLOOR_TYPE, DOOR_TYPE, CHAIR_TYPE, WINDOW_TYPE = range(6)

# What a part accepts (the surface rules).
COLOUR, FLOOR_PATTERN, WALL_PATTERN, WALL_STICKER, STICKER, PICTURE = 0, 20, 40, 41, 60, 61

# What parts are made of: the source material, and what a workshop needs for it.
STUFF = {
    "wood": ("Mat_plain", "wood"),
    "metal": ("Mat_plain", "metal"),
    "plastic": ("Mat_plain", "plastic"),
    "stone": ("Mat_plain", "can"),
    "fabric": ("Mat_rim", "fabric"),
    "green": ("Mat_rim", "wood"),
    "glass": ("Mat_glass", "glass"),
    "light": ("Mat_switch", "battery"),
    "glow": ("Mat_glow", "battery"),
}


class Part:
    """One paintable part: a child of the model with a single material."""

    def __init__(self, name, shape, paint, stuff="wood", surface=COLOUR, texture=0, sticker=0,
                 fixed=False, source=None, hidden=False, pivot=None, row=True, on=None):
        self.name, self.shape, self.colour = name, shape, colour(paint)
        self.stuff, self.surface, self.texture, self.sticker = stuff, surface, texture, sticker
        self.fixed = fixed      # keeps its colour: not offered to the player
        self.source = source or chosen("stuff", stuff, STUFF)[0]
        self.hidden = hidden    # saved switched off
        self.pivot = pivot      # its own origin: what it turns about when it moves
        self.row = row          # False: an object's look has no entry for it
        self.on = on            # an earlier part that carries it along; only for what is not for sale
        self.takes_sticker = surface in (STICKER, WALL_STICKER)  # can't be seen until it has one


class Piece:
    """`size` is cells wide, cells deep, layers high (None: a part of a room, which brings its own
    footprint and is described from its anchor cell). Shapes are placed around the middle of that
    space, seen from the front: x right, y up, z towards the viewer; what hangs on a wall has its back
    at z = 0. `stands` says how it stands:

    floor     on the ground, carrying nothing        table   the same, with room for things on it
    small     on the ground or on a table            seat    somebody can sit in its front row:
                                                             on all cells, or from seats[0] to seats[1]
    bed       like floor, for beds                   rug     flat, others stand on it
    wall      hangs on a wall                        block   can be stacked
    door      on the ground, against a wall

    `tiles` tells it cell by cell where that isn't enough: "x,x,y,y,z,z,what;…", each from and to, beginning at 0.
    As in the game, x runs to the right, y towards the viewer and z up; `what` is one of the numbers above.
    """

    def __init__(self, key, number, name, size, stands="floor", tags=(), level=1, price=None,
                 tiles=None, kind=None, scale=1.2, season=None, needs=None, in_store=True,
                 removable=True, seats=None):
        self.key, self.number, self.name = key, number, name
        self.size, self.stands, self.tags = size, stands, list(tags)
        self.level, self.price, self.needs = level, price, needs
        self.kind = kind if kind is not None else CHAIR_TYPE if stands == "seat" else NORMAL_TYPE
        self.scale, self.season = scale, season
        self.in_store, self.removable = in_store, removable
        self.parts, self.collider = [], None
        self.props, self.movements = [], ()
        self.state = 0  # the state of its switch or movement when it is new
        self.seats = seats
        self.tiles = tiles or self._footprint()
        self.order = None  # the parts' names in the order of the player's looks, where it differs

    # --- Building ---

    def part(self, name, shape, paint, stuff="wood", **more):
        if isinstance(shape, (list, tuple)):
            shape = join(*shape)
        self.parts.append(Part(name, shape, paint, stuff, **more))
        return self

    def sticker(self, shape, name="Sticker", paint="white"):
        """A place for a sticker; empty at first."""
        return self.part(name, shape, paint, surface=STICKER, source="Mat_plain")

    def solid(self, shape):
        """The shape that taps hit, where a box around everything would be wrong."""
        self.collider = shape
        return self

    def switch(self, part, on=True, sounds=("SWITCH_OFF", "SWITCH_ON")):
        """A tap switches this part's light."""
        self.state = int(on)
        self.props.append(dict(type="chg_material_state_on_tap",
                               classProperty="ChangeShaderStateOnTapExtraProp",
                               states=[dict(sound=sound, tilesString="") for sound in sounds],
                               materialLayer=part))
        return self

    def moves(self, *states, tiles=None, sounds=None):
        """A tap plays the next movement. A state is None (as it was built) or {(part, what): keys}, as
        controllers write them, in game coordinates; with "loop" it repeats until the next tap."""
        self.movements = states
        self.props.append(dict(type="chg_state_on_tap", classProperty="ChangeStateOnTapExtraProp",
                               states=[dict(sound=sounds[i] if sounds else "",
                                            tilesString=tiles[i] if tiles else "")
                                       for i in range(len(states))],
                               materialLayer=""))
        return self

    def opens(self, degrees, *parts, tiles=None):
        """Parts that turn about their hinge when they are tapped, like a door."""
        return self.moves(None, {(part, "rotation"): f"0: 0 0 0, 0.6: 0 {degrees} 0" for part in parts},
                          tiles=tiles, sounds=("DOOR_CLOSE", "DOOR_OPEN"))

    # --- Where it stands ---

    def _footprint(self):
        wide, deep, high = self.size
        box = lambda y0, y1, z0, z1, kind: f"0,{wide - 1},{y0},{y1},{z0},{z1},{kind}"
        if self.stands == "seat":
            first, last = self.seats or (0, wide - 1)
            front = f"{deep - 1},{deep - 1},0,0"
            rows = [f"{first},{last},{front},{CHAIR}"]
            if first > 0:
                rows.append(f"0,{first - 1},{front},{OBJECT}")
            if last < wide - 1:
                rows.append(f"{last + 1},{wide - 1},{front},{OBJECT}")
            if high > 1:
                rows.append(box(deep - 1, deep - 1, 1, high - 1, OBJECT))
            if deep > 1:
                rows.append(box(0, deep - 2, 0, high - 1, OBJECT))
            return ";".join(rows)
        if self.stands == "small":
            rows = [box(0, deep - 1, 0, 0, SMALL)]
            return ";".join(rows + [box(0, deep - 1, 1, high - 1, OBJECT)] * (high > 1))
        kind = chosen("way to stand", self.stands, dict(
            floor=OBJECT, table=CARRIES, small=SMALL, seat=CHAIR, bed=BED, rug=RUG, wall=WALL, block=BLOCK, door=IN_WALL))
        return box(0, deep - 1, 0, (0 if self.stands == "rug" else high - 1), kind)

    def offset(self):
        """From the description's middle to the anchor cell's."""
        if self.size is None:
            return np.zeros(3)
        wide, deep, _ = self.size
        # The back of what hangs on a wall lies in the wall's face, just behind the wallpaper.
        z = -0.2 if self.stands in ("wall", "door") else (deep - 1) / 2 * CELL
        return np.array([(wide - 1) / 2 * CELL, 0, z])

    def space(self):
        """The corners of the space that the footprint covers, in the description's coordinates."""
        wide, deep, high = self.size
        x, z = wide / 2 * CELL, deep / 2 * CELL
        if self.stands in ("wall", "door"):
            return (-x, 0, -0.02), (x, high * LAYER, deep * CELL - 0.02)
        return (-x, 0, -z), (x, high * LAYER, z)

    # --- What it costs ---

    def amounts(self):
        """How much of each stuff is in it, roughly by what can be seen of it."""
        total = {}
        for part in self.parts:
            if part.takes_sticker or not part.row:
                continue
            low, high = part.shape.bounds()
            x, y, z = high - low
            area = x * y + y * z + x * z
            total[STUFF[part.stuff][1]] = total.get(STUFF[part.stuff][1], 0) + area
        return total

    def prices(self):
        """(gold, silver, currency): by size, parts, level and what taps do."""
        if self.size is None:
            return 0, 0, 0
        wide, deep, high = self.size
        worth = 25 + 9 * (wide * deep) ** 0.8 * max(high, 1) ** 0.4 + 5 * len(self.parts)
        worth *= 1 + 0.22 * (self.level - 1)
        worth += 40 * len(self.props)
        if self.season:
            worth *= 1.3
        silver = self.price or max(10, int(round(worth / 5)) * 5)
        gold = max(5, int(round(silver / 2 / 5)) * 5)
        return gold, silver, 0 if self.level >= 6 or self.season else 1

    def triangles(self):
        return sum(len(part.shape.triangles) for part in self.parts if part.row)
