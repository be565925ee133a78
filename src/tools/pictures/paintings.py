"""The pictures in frames on walls: square, edge to edge."""
from draw_items import decoration
from motifs import MOTIFS
from palette import *
from shapes import *

ALL = 'M0 0H256V256H0z'


def place(p, name, x, y, size, turn=0):
    with p.moved(x - size / 2, y - size / 2, size / 128):
        with p.moved(turn=turn, about=(64, 64)):
            (MOTIFS[name] if isinstance(name, str) else name)(p)


def sky(p, top, bottom):
    p.flat(ALL, p.gradient(top, bottom))


def hill(p, y, lift, colour, left=0):
    p.flat(f'M0 256V{y + left}Q{70 + left} {y - lift} 140 {y}T256 {y - lift / 3}V256z', colour)


def sunny_hills(p):
    sky(p, '#9FD4F7', '#FFF0D8')
    p.flat(oval(186, 74, 32), SUN)
    p.flat(oval(186, 74, 44), SUN, 0.25)
    for x, y, w in ((64, 60, 72), (122, 96, 46)):
        p.flat(cloud(x, y, w), PAPER)
    hill(p, 160, 60, '#A8DDB0')
    hill(p, 190, 40, LEAF, 10)
    hill(p, 222, 34, MOSS, -8)
    place(p, 'daisy', 48, 218, 34)
    place(p, 'tulip', 196, 210, 44)


def at_sea(p):
    sky(p, '#FFD9B8', '#FFF4DF')
    p.flat(oval(128, 150, 52), CORAL)
    p.flat('M0 152H256V256H0z', '#7CC4EE')
    for x, y, w in ((128, 166, 60), (110, 182, 40), (150, 198, 44), (40, 190, 34), (214, 176, 30), (60, 232, 46), (200, 228, 40)):
        p.stroke(line((x - w / 2, y), (x + w / 2, y)), '#FFE3C4' if 90 < x < 170 else '#B7E0F7', 6)
    place(p, 'sailboat', 126, 128, 116)


def portrait_of_a_cat(p):
    p.flat(ALL, '#8FCBB9')
    for x in range(16, 256, 48):
        p.flat(f'M{x} 0h16V256h-16z', '#A5D8C8')
    p.solid('M40 260Q44 190 128 190Q212 190 216 260z', DANGER, 0)
    place(p, 'cat', 128, 124, 158)
    place(p, 'bow', 128, 206, 74)


def vase(p):
    p.flat(ALL, '#FBE3D2')
    p.flat('M0 196H256V256H0z', '#DDB092')
    p.flat(oval(128, 120, 96), '#FFF3E6')
    place(p, decoration, 128, 128, 176)


def night_mountains(p):
    sky(p, '#3F3967', '#8E7FC4')
    for x, y, r in ((40, 40, 5), (90, 74, 4), (140, 30, 5), (220, 110, 5), (24, 100, 4), (120, 110, 4), (232, 30, 4)):
        p.flat(star(x, y, r * 1.5, 4, 0.4, 1), '#FFF0C2')
    p.flat(oval(190, 66, 28), '#FFF0C2')
    p.flat(corners([(70, 96), (170, 256), (-40, 256)], 10), '#6F64A8')
    p.flat(corners([(170, 120), (276, 256), (60, 256)], 10), '#5B5192')
    p.flat(corners([(70, 99), (93, 137), (78, 130), (68, 142), (56, 130), (45, 139)], 3), '#E8E2FA')
    p.flat(corners([(170, 123), (190, 149), (176, 145), (166, 155), (150, 147)], 3), '#E8E2FA')
    for x, h in ((20, 50), (52, 62), (96, 46), (204, 58), (238, 48)):
        p.flat(corners([(x, 246 - h), (x + 17, 256), (x - 17, 256)], 5), '#37315A')


def shapes(p):
    p.flat(ALL, CREAM)
    p.flat('M0 0H128V128H0z', SUN)
    p.flat('M128 128H256V256H128z', SKY)
    p.flat('M0 256a128 128 0 0 1 128 -128V256z', CORAL)
    p.flat(oval(192, 64, 44), MINT)
    p.flat(oval(192, 64, 20), CREAM)
    p.flat('M0 0a128 128 0 0 0 128 128V0z', ROSE)
    p.flat(oval(192, 192, 30), PAPER)
    for i in range(3):
        p.stroke(line((20 + i * 26, 148), (20 + i * 26, 176)), INK, 7)


def balloon(p):
    sky(p, '#8FCDF5', '#E2F4FC')
    for x, y, w in ((50, 190, 90), (210, 214, 104), (206, 60, 64)):
        p.flat(cloud(x, y, w), PAPER)
    p.stroke(line((104, 148), (114, 186)), BARK, 4)
    p.stroke(line((152, 148), (142, 186)), BARK, 4)
    p.solid('M128 28C190 28 208 84 188 118Q170 144 152 158H104Q86 144 68 118C48 84 66 28 128 28z', CORAL, 10)
    p.flat('M128 30Q164 60 152 157H104Q92 60 128 30z', SUN)
    p.flat('M128 30Q142 70 136 157H120Q114 70 128 30z', PAPER)
    p.solid(box(108, 184, 40, 32, 8), WOOD, 6)


def space(p):
    sky(p, '#2F2A50', '#544B85')
    for x, y in ((30, 30), (90, 20), (230, 44), (16, 150), (120, 236), (240, 190), (60, 226), (196, 16)):
        p.flat(star(x, y, 6, 4, 0.4, 1), SUN)
    place(p, 'planet', 88, 88, 124)
    place(p, 'rocket', 176, 176, 112)


def by_the_sea(p):
    sky(p, '#F7A1B4', '#FFE3B0')
    p.flat(oval(128, 132, 44), '#FFF1C9')
    p.flat('M0 132H256V200H0z', '#8E9FE0')
    for y, w in ((144, 70), (158, 50), (172, 30)):
        p.stroke(line((128 - w / 2, y), (128 + w / 2, y)), '#FFE9BF', 5)
    p.flat('M0 200Q128 178 256 206V256H0z', '#F3D3A0')
    p.stroke('M214 214Q196 140 210 96', BARK, 12)
    for turn in (-160, -125, -55, -20, 20, 165):
        p.flat(leaf(210, 98, 66, 26, turn), MOSS)
    place(p, 'starfish', 60, 222, 40)
    place(p, 'shell', 112, 232, 32)


def still_life(p):
    p.flat(ALL, '#6F8FA8')
    p.flat('M0 168H256V256H0z', '#E9C69A')
    p.flat('M0 168H256V178H0z', '#D2A877')
    place(p, 'pear', 92, 124, 104)
    place(p, 'apple', 168, 140, 92)
    place(p, 'lemon', 122, 188, 72, 8)
    place(p, 'cherries', 206, 204, 58)


def town(p):
    sky(p, '#CFE6F7', '#FFF3E2')
    for x, w, h, wall, roof in ((4, 60, 110, '#FBD3DF', CORAL), (68, 52, 140, '#FFF0C9', SKY), (124, 62, 100, '#D8ECF9', LILAC), (190, 60, 128, '#DDF2E0', ROSE)):
        top = 226 - h
        p.solid(box(x, top, w, h, 4), wall, 0, 3)
        p.solid(corners([(x + w / 2, top - 38, 8), (x + w + 5, top + 6, 5), (x - 5, top + 6, 5)]), roof, 6, 3)
        for y in range(int(top) + 18, 190, 34):
            for k in (0.28, 0.72):
                p.solid(box(x + w * k - 7, y, 14, 18, 4), '#FFE2A0', 0, 2)
    p.flat('M0 222H256V256H0z', LEAF)


def royal_panda(p):
    p.flat(ALL, '#B5556E')
    p.flat(oval(128, 132, 112), '#C96C82')
    p.solid('M24 264Q36 196 128 196Q220 196 232 264z', LILAC, 0)
    p.flat('M60 214Q128 240 196 214L204 236Q128 262 52 236z', PAPER)
    place(p, 'panda', 128, 142, 146)
    place(p, 'crown', 128, 52, 84)


PAINTINGS = (
    (1000, 1, 'Sunny hills', sunny_hills), (1001, 1, 'Out at sea', at_sea), (1002, 1, 'Portrait of a cat', portrait_of_a_cat),
    (1003, 1, 'Flowers in a vase', vase), (1004, 1, 'Mountains by night', night_mountains), (1005, 1, 'Shapes', shapes),
    (1006, 1, 'Little town', town), (1007, 1, 'Hot-air balloon', balloon), (1008, 3, 'Evening by the sea', by_the_sea),
    (1009, 5, 'Still life with fruit', still_life), (1010, 8, 'Journey to the stars', space), (1011, 10, 'His Majesty the Panda', royal_panda),
)
