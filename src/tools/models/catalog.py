"""Writes what the game knows about the pieces: catalog rows, part files, colours, recipes."""

import json
from collections import Counter

import palette
from piece import FLOOR_TYPE, WALL_TYPE
from spreadsheet import Spreadsheet

# The workshop's materials by their component ids.
COMPONENTS = dict(wood=0, wire=1, bolt=2, nut=3, glass=4, plastic=5, nail=6, tire=7, battery=8, can=9,
                  fabric=10, pumpkin=11, bones=12, candy=14, snow=15, heart=17, petal=18, bunny=20,
                  egg=21)
SEASONS = {41: ("pumpkin", "bones"), 42: ("snow", "candy"), 43: ("heart", "petal"), 44: ("bunny", "egg")}

# What holds each stuff together.
FIXINGS = dict(wood="nail", metal="bolt", plastic="nut", battery="wire")


def parts_of(piece):
    """The parts that an object's look has an entry for, with their index among the model's children. A
    wall's bands come from bottom to top, as the game's effects count them."""
    rows = [(i, part) for i, part in enumerate(piece.parts) if part.row]
    if piece.order:
        rows.sort(key=lambda row: piece.order.index(row[1].name))
    return rows


def structure(piece):
    return [dict(id=i, inactive=False, uneditable=part.fixed, surfaceType=part.surface,
                 materialColor=part.source, noApplyColor=False) for i, part in parts_of(piece)]


def looks(piece):
    return [dict(id=i, colorId1=part.colour, txtId=part.texture, stckId=part.sticker)
            for i, part in parts_of(piece)]


def object_row(piece, order):
    gold, silver, currency = piece.prices()
    gold = gold or 200  # as the sheets' import sets it; the parts of a room are never sold
    return dict(activeInCatalog=piece.in_store, idItem=piece.number, enable=True, orderInCatalog=order,
                nameItem=piece.name, namePrefab=piece.key, price=gold, silverPrice=silver,
                currencyType=currency, tags=piece.tags, objectType=piece.kind, level=piece.level,
                tilesString=piece.tiles, materialObjCat=structure(piece), materialInstance=looks(piece),
                rareType=1 if piece.season else 0, member=False, isExchangeable=piece.removable,
                isRemovable=piece.removable, affectSameType=piece.kind in (WALL_TYPE, FLOOR_TYPE),
                extraProps=piece.props,
                extraPropsDefault=[dict(type=prop["type"], currentState=piece.state) for prop in piece.props],
                scaleInCatalog=piece.scale)


# Tags of what a home needs, the most needed first: the store lists the cheapest of each, then the next ones.
NEEDED = (6, 5, 7, 12, 10, 8, 11, 21, 17, 28, 13, 20, 16, 15, 14, 9, 18, 23, 22, 24, 26, 25)


def in_order_of_need(pieces):
    """From the last in the store to the first: what can't be bought, the seasons, high levels, low ones."""
    place, counts = {}, Counter()
    for piece in sorted(pieces, key=lambda piece: (piece.prices()[1], piece.number)):  # the cheapest first
        kind = next((i for i, tag in enumerate(NEEDED) if tag in piece.tags), len(NEEDED))
        group = bool(piece.season), piece.level
        counts[group, kind] += 1
        place[piece] = not piece.in_store, *group, counts[group, kind], kind
    return sorted(pieces, key=place.get, reverse=True)


def recipe(piece):
    """What the workshop takes for a piece, at most three things: its stuffs, the most visible first,
    and what holds them together. Seasonal pieces take what the season drops. Amounts are even, since
    the objects' sheet counts in pairs."""
    if piece.needs:
        units = dict(piece.needs)
    else:
        units = {}
        for stuff, area in sorted(piece.amounts().items(), key=lambda item: -item[1]):
            name = "can" if stuff == "metal" else stuff
            units[name] = units.get(name, 0) + max(1, min(8, round(area * 1.6 + 0.6)))
            fixing = FIXINGS.get(stuff)
            if len(units) == 1 and fixing:
                units[fixing] = max(1, min(5, len(piece.parts)))
        season = {extra: amount for tag in piece.tags for extra, amount in zip(SEASONS.get(tag, ()), (6, 4))}
        units = dict([unit for unit in units.items() if unit[0] not in season][:3 - len(season)]) | season
    return [dict(idItem=COMPONENTS[name] if isinstance(name, str) else name,
                 itemType=1 if isinstance(name, str) else 101, amount=amount + amount % 2)
            for name, amount in units.items()]


# The materials that have another name in the objects' sheet; and by their tag, the kinds of objects that can be an
# ingredient.
IN_SHEET = dict(bones="Bone", candy="Cane", petal="Rose")
ANY = {12: "Light", 29: "Metal table", 30: "Wood table", 31: "Plastic table", 32: "Metal chair", 33: "Wood chair",
       34: "Plastic chair", 35: "Metal storage", 36: "Wood storage", 37: "Plastic storage", 38: "Metal bed",
       39: "Wood bed", 40: "Plastic bed"}


def order_in_sheet(pieces, sheet):
    """The places that designers gave the pieces in the store: a new piece moves no other."""
    places = {line["Model"]: line["Order"] for line in sheet.lines}
    return {piece: int(places[piece.key]) for piece in pieces if places.get(piece.key)}


def add_to_sheet(pieces, order, sheet):
    """Gives new pieces a line in the objects' sheet, where designers change price and recipe."""
    known = {line["Model"] for line in sheet.lines}
    names = {number: IN_SHEET.get(name, name.capitalize()) for name, number in COMPONENTS.items()}
    for piece in pieces:
        if not piece.in_store or piece.key in known:
            continue
        row = object_row(piece, order[piece])
        cells = {0: piece.name, 1: piece.key, 2: piece.number, 4: "[" + ";".join(map(str, piece.tags)) + "]",
                 20: row["price"], 29: piece.level, 30: piece.scale, 31: order[piece],
                 32: row["silverPrice"] if row["currencyType"] == 1 else ""}
        for i, need in enumerate(recipe(piece)):
            name = (names if need["itemType"] == 1 else ANY)[need["idItem"]]
            cells |= {5 + 4 * i: name, 7 + 4 * i: need["amount"] // 2}
        sheet.add(cells)


def _write_list(path, rows):
    path.parent.mkdir(parents=True, exist_ok=True)
    lines = ",\n".join("  " + json.dumps(row, ensure_ascii=False) for row in rows)
    path.write_text('{"list": [\n' + lines + "\n]}\n" if lines else '{"list": []}\n')


def _write_members(folder, name, member, rows):
    lines = ",\n".join("  " + json.dumps(row) for row in rows)
    (folder / f"JSON_{name}.json").write_text(f'{{"{member}": [\n{lines}\n]}}\n')


SHOW_PIECES = 6, 499, 507  # the store shows patterns and stickers on them; nobody can have them


def write(pieces, content):
    catalogs = content / "catalogs"
    shown = [piece for piece in pieces if piece.number is not None]
    listed = sorted((piece for piece in shown if piece.number not in SHOW_PIECES),
                    key=lambda piece: piece.number)
    sheet = Spreadsheet("Tollivar15.csv")
    order = {piece: place for place, piece in enumerate(in_order_of_need(listed))} | order_in_sheet(listed, sheet)
    _write_list(catalogs / "CatalogObjectData1.json", [object_row(piece, order[piece]) for piece in listed])
    add_to_sheet(listed, order, sheet)
    _write_list(catalogs / "ColorCatalog.json", palette.rows())
    _write_list(catalogs / "CraftFormulas.json",
                [dict(activeInCatalog=True, idItem=piece.number, enable=True, orderInCatalog=0,
                      listCraftFormula=recipe(piece)) for piece in listed if piece.in_store])
    objects, props = catalogs / "JSON_Objects", catalogs / "JSON_ObjectsExtraProps"
    for folder in (objects, props):
        folder.mkdir(exist_ok=True)
        for old in folder.glob("JSON_*.json"):
            old.unlink()
    for piece in shown:
        _write_members(objects, piece.key, "parts", structure(piece))
        _write_members(objects, piece.key + "_Instance", "parts", looks(piece))
        if piece.props:
            _write_members(props, piece.key + "_Props", "properties", piece.props)
            _write_members(props, piece.key + "_PropsDefault", "properties",
                           [dict(type=prop["type"], currentState=piece.state) for prop in piece.props])
    for piece in pieces:
        if piece.movements:
            write_controller(piece, content / "controllers" / f"{piece.key}_Controller.xml")


def write_controller(piece, path):
    """Each state can be entered at once (state_N) or with its movement (state_N_anim)."""
    clips, states = [], []
    for i, moves in enumerate(piece.movements):
        if moves is None:
            states.append(f'    <state name="state_{i}" trigger="state_{i}, state_{i}_anim" fade="0.4"/>')
            continue
        loop = moves.get("loop")
        clips.append(f'    <clip name="state_{i}" ease="{"Linear" if loop else "OutBack"}">')
        clips += [f'        <move object="{key[0]}" {key[1]}="{keys}"/>' for key, keys in moves.items() if key != "loop"]
        clips.append("    </clip>")
        if loop:
            states.append(f'    <state name="state_{i}" clip="state_{i}" loop="true" trigger="state_{i}, state_{i}_anim" fade="0.4"/>')
        else:
            states.append(f'    <state name="state_{i}" clip="state_{i}" from="end" trigger="state_{i}"/>')
            states.append(f'    <state name="state_{i}_anim" clip="state_{i}" trigger="state_{i}_anim"/>')
    path.parent.mkdir(exist_ok=True)
    path.write_text("\n".join(["<controller>", *clips, *states, "</controller>"]) + "\n")
