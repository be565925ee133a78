"""The 186 colours that everything in the world can be painted in.

Each family runs from dark to light. Skin, hair, lips and eyes choose from the same rows, so the
families keep their places: light reds and oranges and all browns are skin, pale yellows are hair.
"""

import math

from needs import chosen

# family, first id, stops that the family's shades pass through evenly, what players call them
FAMILIES = [
    ("Red", 0, "4F211C 74322A 96352F BC3640 DC4650 F0605A FF7F6B F8907C F6A08C F5AF9B F6BFAC F8CFBF FADFD3",
     "Mahogany, Russet, Brick red, Cherry, Poppy, Tomato, Coral,"
     " Salmon, Melon, Flamingo, Peach, Shell, Rosewater"),
    ("Orange", 13, "5B2B16 78391C 954A22 B25D2A CC6F31 E5823A F7954A F9AA68 F0B085 F4C09A F8D0AF FADCC2 FCE8D5",
     "Chestnut, Saddle, Cinnamon, Copper, Pumpkin, Carrot, Orange,"
     " Mango, Apricot, Nectarine, Peach cream, Nougat, Almond milk"),
    ("Brown", 26, "2F1E17 40291D 523524 65432D 795037 8D6042 A1704E B2805A C0906A CDA37C DCB893 E8CDAF F3E2CC",
     "Dark chocolate, Espresso, Coffee, Chocolate, Walnut, Hazelnut, Oak,"
     " Caramel, Toffee, Latte, Biscuit, Sand, Almond"),
    ("Yellow", 39, "5C4615 8A6A1D B88C22 DDAA2C F5BD3F FFCF66 FFE08F FFEDB8",
     "Bronze, Olive gold, Old gold, Mustard, Amber, Sunflower, Sunshine, Banana, Lemon, Custard"),
    ("Yellow", 49, "7A5F38 947544 AF8C52 C4A263 D5B575 E3C789 EDD69E F4E2B5 F9ECCB FCF5E2",
     "Dark blond, Hay, Honey, Wheat, Straw, Corn, Golden blond, Light blond, Vanilla, Ivory"),
    ("Green", 59, "1F3B2C 2F5A41 3F7653 52915F 66AB6C 84C27B A6D696 C9E8BB E5F5DC",
     "Pine, Fir, Forest, Ivy, Clover, Fern, Leaf green,"
     " Meadow, Apple, Pear, Pistachio, Cucumber, Dew"),
    ("Turkey", 72, "123F3F 1C5F5C 278078 35A092 4CBBA4 6CCFA8 90DDBF B9EBD8 DDF6EC",
     "Deep sea, Dark teal, Peacock, Teal, Emerald, Jade, Turquoise, Lagoon,"
     " Sea green, Mint, Peppermint, Spearmint, Mint cream, Aloe, Sea foam"),
    ("BlueSky", 87, "123A57 1C5680 2B74A8 418FC8 5BA5E2 6FB7F2 93CBF6 BBDFFA DFF0FD",
     "Storm blue, Deep ocean, Ocean, Sapphire, Denim, Lake, Bluebird, River,"
     " Cornflower, Sky blue, Summer sky, Baby blue, Glacier, Ice blue, Breeze, Frost"),
    ("Blue", 103, "1B2450 2A3A7B 3B52A4 5069C4 6B83DB 8C9FE8 B0BDF1 D6DDF9",
     "Midnight blue, Navy, Ink blue, Royal blue, Cobalt, Ultramarine, Blueberry,"
     " Iris, Periwinkle, Hyacinth, Forget-me-not, Bluebell, Harebell, Moonlight"),
    ("Violet", 117, "2B1B4D 43307A 5C47A3 7862C2 917DD8 A993E8 C1B0F0 D9CEF7 EEE8FC",
     "Night violet, Aubergine, Royal purple, Deep violet, Violet, Grape, Pansy,"
     " Amethyst, Lavender, Lilac, Wisteria, Crocus, Pale lilac, Violet mist"),
    ("Violet", 131, "43204F 64327A 844A9C A267B8 BB86CE D0A6DE E2C6EB F2E4F6",
     "Fig, Dark plum, Plum, Purple, Mulberry, Mallow, Orchid,"
     " Sweet pea, Heather, Thistle, Lupin, Pale orchid, Orchid mist"),
    ("Pink", 144, "4F1B40 7C2A62 A83E84 CB5AA1 E17DBA EEA2CF F6C5E2 FBE3F1",
     "Beetroot, Blackberry, Raspberry, Boysenberry, Magenta, Fuchsia, Azalea,"
     " Peony, Bubblegum, Candyfloss, Sakura, Blossom, Petal"),
    ("Pink", 157, "6B1F35 96304C BE4566 DD6284 EE7C9D F497B6 F8B4CA FBD0DE FDE8EF",
     "Dark cherry, Garnet, Cranberry, Strawberry, Hot pink, Watermelon, Camellia,"
     " Pink, Rose, Carnation, Marshmallow, Blush, Rose milk"),
    ("Black", 170, "1F1B29", "Black"),
    ("Gray", 171, "2F2B3B 433F50 585466 6E6A7C 858193 9C99A9 B4B1BF CAC8D2 DEDCE4 EFEEF3",
     "Charcoal, Coal, Slate, Lead, Elephant, Steel, Silver, Dove, Fog, Mist"),
    ("White", 181, "FFFFFF", "White"),
    ("Gray", 182, "D8CDBF E8DDCE F4EADC FFFBF5", "Stone, Linen, Cream, Paper"),
]


def _mix(stops, t):
    place = t * (len(stops) - 1)
    i = min(int(place), len(stops) - 2)
    a, b = ([int(stop[k:k + 2], 16) for k in (0, 2, 4)] for stop in stops[i:i + 2])
    return "".join(f"{round(x + (y - x) * (place - i)):02X}" for x, y in zip(a, b))


def _build():
    colours = []
    for n, (family, first, stops, names) in enumerate(FAMILIES):
        last = FAMILIES[n + 1][1] if n + 1 < len(FAMILIES) else 186
        stops = stops.split()
        for i, name in enumerate(names.split(", ")):
            code = stops[0] if last - first == 1 else _mix(stops, i / (last - first - 1))
            colours.append((name, family, code))
    return colours


COLOURS = _build()  # (name, family, RRGGBB), by id

# The filter tabs of the colour store.
TABS = {"Red": 0, "Pink": 0, "Orange": 1, "Brown": 1, "Yellow": 2, "Green": 3, "Turkey": 3, "BlueSky": 4,
        "Blue": 4, "Violet": 4, "Black": 5, "Gray": 5, "White": 5}

# Colours by the names that descriptions use.
NAMES = dict(
    white=181, paper=185, cream=184, sand=183, stone=182, black=170, ink=171, coal=172, grey=175,
    silver=178, mist=180, walnut=30, wood=34, oak=35, birch=36, pale=37, bark=28, cocoa=29, tan=33,
    coral=6, red=4, brick=3, peach=9, orange=18, apricot=20, sun=45, gold=43, lemon=46, straw=54,
    honey=42, mint=80, teal=76, sea=78, foam=83, leaf=66, green=65, forest=62, pine=61, lime=68,
    sage=69, sky=96, blue=94, navy=88, denim=91, ice=100, indigo=106, cobalt=107, lilac=125,
    violet=122, plum=118, grape=133, rose=165, pink=167, berry=161, magenta=149, blush=168)


def colour(name):
    """A colour's id from its name or number."""
    return chosen("colour", name, NAMES) if isinstance(name, str) else name


def paler(name):
    """The next lighter shade, unless this is its family's lightest."""
    number = colour(name)
    return number + 1 if number + 1 < len(COLOURS) and COLOURS[number + 1][1] == COLOURS[number][1] else number


def rgb(number):
    """(red, green, blue) as on the screen, 0..1."""
    code = COLOURS[number][2]
    return [int(code[i:i + 2], 16) / 255 for i in (0, 2, 4)]


def linear(number):
    """(red, green, blue) as linear light, as model files hold it."""
    return [c / 12.92 if c <= 0.04045 else math.pow((c + 0.055) / 1.055, 2.4) for c in rgb(number)]


# The colours that newcomers own and that new clothes come in: never locked.
EVERYDAY = {0, 1, 6, 19, 21, 26, 27, 28, 32, 37, 45, 55, 64, 65, 79, 96, 110, 130, 165, 170, 171, 175, 180, 181}


def _shades():
    """(family's number, its shades) from the darkest to the lightest."""
    for n, (_, first, *_) in enumerate(FAMILIES):
        yield n, range(first, FAMILIES[n + 1][1] if n + 1 < len(FAMILIES) else len(COLOURS))


def _order():
    """Ids as the store lists them: a rainbow of clear colours, then lighter and darker ones, the dullest last."""
    distance = {}
    for family, shades in _shades():
        for i, number in enumerate(shades):
            distance[number] = (round(5 * abs((i + 0.5) / len(shades) - 0.6)), family, -i)
    return sorted(distance, key=distance.get)


def _levels():
    """Every third shade opens at a level from 2 to 10; each level brings some of every hue."""
    levels, level = {}, 2
    for _, shades in _shades():
        for number in shades[1::3]:
            if number not in EVERYDAY:
                levels[number] = level
                level = level + 1 if level < 10 else 2
    return levels


def rows():
    """The colour catalog. All colours cost the same, except for five."""
    special = {0: (0, 25, 1), 1: (0, 35, 1), 26: (0, 3000, 1), 27: (2100, 0, 0), 28: (0, 50, 1)}
    place, levels = {number: i for i, number in enumerate(_order())}, _levels()
    for number, (name, family, code) in enumerate(COLOURS):
        price, silver, currency = special.get(number, (50, 0, 0))
        yield dict(activeInCatalog=True, idItem=number, enable=True, orderInCatalog=place[number],
                   nameItem=name, namePrefab=family, price=price, silverPrice=silver,
                   currencyType=currency, level=levels.get(number, 0), colorString=code, tags=[TABS[family]])
