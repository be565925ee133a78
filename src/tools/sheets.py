#!/usr/bin/python3
"""Contact sheets of everything that is to be seen: sheets.py FOLDER [part of a sheet's name ...]

Models are drawn by the game's own renderer.
"""
import json
import pathlib
import subprocess
import sys

from needs import ROOT, built, need

need("PIL", "rsvg-convert")

from PIL import Image, ImageDraw, ImageFont  # noqa: E402

CONTENT = ROOT / "content"
MODELS = CONTENT / "models"
PARTS = MODELS / "avatars"
FACING_US = 135

MAN = {"BODY": "Male_Body", "HEAD": "Male_Head_A", "HAIR": "Male_Hair_A", "TOP": "Male_Hoodie_A", "LEGS": "Male_Legs_B", "SHOES": "Feet_B"}
WOMAN = {"BODY": "Female_Body", "HEAD": "Female_Head_A", "HAIR": "Female_Hair_A", "TOP": "Female_Top_A", "LEGS": "Female_Legs_C", "SHOES": "Feet_A"}
# (how a part's key starts, the section that it is worn in, the sections that it replaces)
GARMENTS = (("Male_Body", "BODY", ()), ("Female_Body", "BODY", ()), ("Male_Head", "HEAD", ()), ("Female_Head", "HEAD", ()),
            ("Male_Hair", "HAIR", ()), ("Female_Hair", "HAIR", ()), ("Hoodie", "TOP", ()), ("Jacket", "TOP", ()), ("Polar", "TOP", ()),
            ("Shirt", "TOP", ()), ("Suit", "TOP", ()), ("Top", "TOP", ()), ("Legs", "LEGS", ()), ("Feet", "SHOES", ()),
            ("ACC_Eyes", "GLASSES", ()), ("ACC_Head_", "HATS", ("HAIR",)), ("Halloween_hat_1", "HATS", ("HAIR",)),
            ("Onesy", "DRESS", ("TOP", "LEGS")), ("Dress", "DRESS", ("TOP", "LEGS")), ("ACC_Ear", "ACC_EARS", ()),
            ("ACC_Headphone", "ACC_EARS", ()), ("Halloween_hat_2", "FRANKYE", ("HAIR",)))


def keys(folder):
    return sorted(file.stem for file in folder.glob("*.glb"))


def figure(base, changes=(), place=""):
    """A dressed figure, as `look` takes it."""
    worn = dict(base)
    for section, key, instead in changes:
        for other in instead:
            worn.pop(other, None)
        worn[section] = key
    return "+".join(["Avatar_skeleton" + place, *worn.values()])


def look(out, pictures, labels, size, columns, *options):
    """One sheet, with a line of text under each picture."""
    subprocess.run([built("look"), *pictures, "--out", out, "--size", str(size), "--columns", str(columns), *options],
                   check=True, stdout=subprocess.DEVNULL)
    sheet = Image.open(out).convert("RGB")
    draw, font = ImageDraw.Draw(sheet), ImageFont.load_default()
    for i, label in enumerate(labels):
        draw.text((i % columns * size + 4, (i // columns + 1) * size - 13), label, fill="#7a6a66", font=font)
    sheet.save(out)


def furniture(out, family):
    pieces = keys(MODELS / family)
    look(out, pieces, pieces, 180, 8)


def seats(out):
    """Somebody sits on every piece that has a place for it."""
    rows = json.loads((CONTENT / "catalogs" / "CatalogObjectData1.json").read_text())["list"]
    pieces = {row["namePrefab"]: row["tilesString"].split(";")[0].split(",") for row in rows if row["objectType"] == 4}
    pictures = []
    for key, (first, last, row, *_) in pieces.items():
        guests = [figure(who, place=f"@{0.5 * int(row) + 0.5},{0.5 * int(cell)},90,1.9")
                  for who, cell in zip((MAN, WOMAN), sorted({first, last}))]
        pictures.append("+".join([key, *guests]))
    look(out, pictures, list(pieces), 260, 6, "--clip", "Avatar_animations/TK_seated", "--frames", "1")


def garments(out, sex, *options):
    base, prefix = (MAN, "Male_") if sex == "men" else (WOMAN, "Female_")
    pictures, labels = [], []
    for key in keys(PARTS):
        other = "Female_" if prefix == "Male_" else "Male_"
        name = key.removeprefix(prefix)
        for start, section, instead in GARMENTS:
            if not (key.startswith(start) or name.startswith(start)) or (key.startswith(other) and not start.startswith(other)):
                continue
            pictures.append(figure(base, [(section, key, instead)]))
            labels.append(key)
            break
    look(out, pictures, labels, 260, 8, "--turn", str(FACING_US), *options)


def stickers(out, sex):
    """A dot wherever a garment takes a sticker: whoever buys one wants to see it there."""
    garments(out, sex, "--stickers")


def animations(out, sex):
    body = json.loads(_json_chunk(PARTS / "Avatar_animations.glb"))
    clips = [clip["name"] for clip in body["animations"]]
    rows = []
    for clip in clips:
        look(out, [figure(MAN if sex == "men" else WOMAN)], [clip], 240, 6, "--turn", str(FACING_US),
             "--clip", f"Avatar_animations/{clip}", "--clip", f"Avatar_face_animations/{clip}")
        rows.append(Image.open(out).copy())
    sheet = Image.new("RGB", (rows[0].width, sum(row.height for row in rows)))
    for i, row in enumerate(rows):
        sheet.paste(row, (0, i * row.height))
    sheet.save(out)


def _json_chunk(file):
    data = file.read_bytes()
    return data[20:20 + int.from_bytes(data[12:16], "little")]


def pictures(out, folder, pattern="*.svg"):
    files = sorted(map(str, folder.glob(pattern)))
    subprocess.run([sys.executable, ROOT / "src/tools/pictures/sheet.py", out, "--label", "--columns", "16", *files], check=True)


SHEETS = {f"furniture-{family.name}": lambda out, name=family.name: furniture(out, name)
          for family in sorted(MODELS.iterdir()) if family.name != "avatars"}
SHEETS |= {f"{kind}-{sex}": lambda out, make=make, sex=sex: make(out, sex)
           for kind, make in (("garments", garments), ("stickers", stickers), ("animations", animations)) for sex in ("men", "women")}
SHEETS |= {f"pictures-{folder.name}": lambda out, folder=folder: pictures(out, folder)
           for folder in sorted((CONTENT / "pictures").iterdir()) if any(folder.glob("*.svg"))}
SHEETS["seats"] = seats


def main(folder, *wanted):
    pathlib.Path(folder).mkdir(parents=True, exist_ok=True)
    for name, make in SHEETS.items():
        if not wanted or any(part in name for part in wanted):
            out = f"{folder}/{name}.png"
            make(out)
            print(out)


if len(sys.argv) < 2:
    sys.exit(__doc__)
main(*sys.argv[1:])
