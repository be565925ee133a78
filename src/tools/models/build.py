#!/usr/bin/python3
"""Builds the world's furniture, walls and floors from their descriptions in content/furniture, and the
landscapes of content/areas.

    build.py                          everything: models, part files, catalogs with the sheets' prices
    build.py --sheet FILE [KEY...]    a picture of these pieces (a file's name stands for all in it)
    build.py --check                  only looks whether everything fits together

Playing and building the game need none of it: the results are committed.
"""

import argparse
import importlib
import pathlib
import sys

HERE = pathlib.Path(__file__).resolve().parent
CONTENT = HERE.parents[2] / "content"
sys.dont_write_bytecode = True
sys.path[:0] = [str(HERE), str(HERE.parent), str(HERE.parent / "catalogs"), str(CONTENT / "furniture"),
                str(CONTENT / "areas")]

from needs import need  # noqa: E402

need("numpy")

import catalog  # noqa: E402
import checks  # noqa: E402
import glb  # noqa: E402
import land  # noqa: E402
import sheet  # noqa: E402
import spreadsheet  # noqa: E402
import trials  # noqa: E402


def read_families():
    """The pieces of each description file."""
    return {path.stem: importlib.import_module(path.stem).PIECES
            for path in sorted((CONTENT / "furniture").glob("*.py"))}


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawTextHelpFormatter)
    options.add_argument("keys", nargs="*", metavar="KEY")
    options.add_argument("--sheet", metavar="FILE")
    options.add_argument("--check", action="store_true")
    options.add_argument("--columns", metavar="N", type=int, default=8, help="of the picture")
    options.add_argument("--size", metavar="N", type=int, default=170, help="of each piece in it, in pixels")
    options.add_argument("--stickers", action="store_true", help="shows the places for stickers, too")
    options = options.parse_args()

    families = read_families()
    pieces = [piece for family in families.values() for piece in family]
    if options.sheet:
        known = families | {piece.key: [piece] for piece in pieces}
        missing = [key for key in options.keys if key not in known]
        if missing:
            sys.exit(f"There is no piece {' or '.join(missing)}")
        chosen = [piece for key in options.keys or families for piece in known[key]]
        sheet.sheet(chosen, options.sheet, options.size, options.columns, stickers=options.stickers)
        return 0
    faults = checks.run(pieces)
    for fault in faults:
        print(fault)
    if options.check:
        print("The next free id is", 1 + max(piece.number for piece in pieces if isinstance(piece.number, int)))
    if faults or options.check:
        return 1 if faults else 0
    in_sheets = ("colors", "formulas", "objects")
    spreadsheet.bring_in(*in_sheets)  # first: a mistake in them must not stop the build half way
    models = CONTENT / "models"
    made = set()
    for name, family in families.items():
        for piece in family:
            glb.write(piece, models / name / f"{piece.key}.glb")
            made.add(models / name / f"{piece.key}.glb")
        for path in (models / name).glob("*.glb"):
            if path not in made:
                path.unlink()
    for piece in trials.PIECES:
        glb.write(piece, models / "trials" / f"{piece.key}.glb")
    catalog.write(pieces, CONTENT)
    for path in sorted((CONTENT / "areas").glob("*.py")):
        area = importlib.import_module(path.stem).build({piece.key: piece for piece in pieces})
        made.add(models / "areas" / f"{area.key}.glb")
        land.write(area, models / "areas" / f"{area.key}.glb")
    print(f"{len(pieces)} pieces, {sum(path.stat().st_size for path in made) // 1024} kB")
    # The catalogs are written anew, without what designers changed in the sheets: bring that back.
    spreadsheet.bring_in(*in_sheets, quiet=True)
    return 0


if __name__ == "__main__":
    sys.exit(main())
