"""The stickers, sixteen to a sheet. A sticker is printed in one colour, which the player picks: what is dark in
a drawing becomes full colour, what is light lets the surface show through."""
import draw_general
import draw_hub
import draw_hud
import draw_items
import draw_people
import draw_rewards
import draw_tasks
from motifs import MOTIFS
from palette import INK, PAPER
from picture import PICTURES, Picture, picture
from shapes import line, oval

DRAWN = {   # drawings that have another use as well
    'smile': draw_people.smile, 'in love': draw_people.in_love, 'cool': draw_people.cool, 'teddy': draw_items.toys,
    'guitar': draw_items.music, 'balloons': draw_items.fun, 'television': draw_items.screens, 'basketball': draw_items.sports,
    'lightning': draw_hud.energy, 'house': draw_hub.home, 'fir trees': draw_hub.forest, 'tree': draw_hub.park,
    'gamepad': draw_hub.games, 'trophy': draw_hub.ranking, 'disco ball': draw_hub.public_rooms, 'pumpkin': draw_hub.pumpkin,
    'christmas tree': draw_hub.christmas, 'easter egg': draw_hub.easter, 'candy cane': draw_items.candy_cane,
    'cookie': draw_items.cookie, 'carrot': draw_items.carrot, 'camera': draw_general.camera,
    'bell': draw_general.bell, 'globe': lambda p: draw_general.globe(p, INK), 'clock': draw_general.clock, 'key': draw_general.key,
    'pencil': draw_general.pencil, 'waving hand': draw_people.hand, 'flower vase': draw_items.decoration,
    'potted plant': draw_items.plants, 'chocolate bunny': draw_items.chocolate_bunny, 'flask': draw_tasks.laboratory,
    'bird': draw_tasks.collect_bird, 'windmill': draw_tasks.windmill, 'wheel': draw_items.tyre, 'bones': draw_items.bones,
    'rose petal': draw_items.petal,
    'heart': lambda p: draw_hud.love(p, '#E5566D'), 'star': draw_general.rate,
    'present': lambda p: draw_rewards.gift(p, '#6FB7F2', '#FFC757'),
    'candy': lambda p: draw_items.candy(p, '#FF9F4A', PAPER),   # lilac and orange are equally bright
    'two hearts': draw_hub.valentine,
}

SHEETS = (
    ('', 'heart', 'star', 'smile', 'daisy', 'sun', 'moon', 'lightning', 'rainbow', 'crown', 'diamond', 'clover', 'butterfly', 'bow', 'paw', 'in love'),
    ('cat', 'dog', 'bunny', 'panda', 'fox', 'owl', 'penguin', 'frog', 'chick', 'pig', 'elephant', 'turtle', 'snail', 'bee', 'ladybird', 'teddy'),
    ('whale', 'octopus', 'fish', 'crab', 'jellyfish', 'starfish', 'shell', 'anchor', 'sailboat', 'lighthouse', 'umbrella', 'rain_cloud', 'bird', 'globe', 'key', 'camera'),
    ('apple', 'pear', 'cherries', 'strawberry', 'lemon', 'watermelon', 'pineapple', 'banana', 'avocado', 'carrot', 'mushroom', 'pizza', 'burger', 'egg', 'bones', 'flask'),
    ('cupcake', 'ice_cream', 'lollipop', 'doughnut', 'cake', 'ice_lolly', 'teacup', 'bubble_tea', 'popcorn', 'cookie', 'candy', 'gingerbread', 'hi', 'wow', 'love', 'yes'),
    ('rocket', 'planet', 'saucer', 'comet', 'cactus', 'tulip', 'monstera', 'tree', 'fir trees', 'mountains', 'campfire', 'house', 'windmill', 'potted plant', 'flower vase', 'rose petal'),
    ('football', 'basketball', 'skateboard', 'kite', 'medal', 'trophy', 'guitar', 'drum', 'headphones', 'disco ball', 'gamepad', 'television', 'dice', 'puzzle', 'balloons', 'cool'),
    ('ghost', 'bat', 'witch_hat', 'pumpkin', 'snowman', 'snowflake', 'christmas tree', 'candy cane', 'present', 'bell', 'letter', 'two hearts', 'easter egg', 'chocolate bunny', 'waving hand', 'pencil'),
)

STRENGTH, REACH = 1.75, 1.68   # the print fades with brightness: how fast, and from where on


def name_of(number):
    return SHEETS[number // 16][number % 16].replace('_', ' ').capitalize()


def key_of(number):
    return f'Stickers_{number // 16 + 1}[Stickers_{number // 16 + 1}_{number % 16}]'


def print_in_ink(p):
    """Turns a coloured picture into one of white ink."""
    r, g, b = (round(-share * STRENGTH, 3) for share in (0.3, 0.55, 0.15))
    p.defs.append('<filter id="ink" filterUnits="userSpaceOnUse" x="-64" y="-64" width="256" height="256" color-interpolation-filters="sRGB">'
                  f'<feColorMatrix values="0 0 0 0 1 0 0 0 0 1 0 0 0 0 1 {r} {g} {b} {REACH} 0"/></filter>')
    p.body = ['<g filter="url(#ink)">', *p.body, '</g>']


def sticker(number):
    def make():
        name = SHEETS[number // 16][number % 16]
        p = Picture()
        p.rim = lambda colour: INK
        (MOTIFS.get(name) or DRAWN[name])(p)
        print_in_ink(p)
        return p.svg()
    return make


@picture(key_of(0), 'stickers')
def no_sticker(p):
    p.stroke(oval(64, 64, 44), '#B4AEC6', 14)
    p.stroke(line((34, 94), (94, 34)), '#B4AEC6', 14)


for number in range(1, 128):
    PICTURES[key_of(number)] = ('stickers', sticker(number))
