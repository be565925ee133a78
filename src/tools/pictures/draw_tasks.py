"""Signs for what tasks ask for."""
from draw_general import pointer
from draw_hub import forest, games, neighbours, public_rooms
from draw_hud import rotate
from draw_items import armchair, chair, log, nut, table
from draw_people import dance_3
from motifs import fish
from palette import *
from picture import PICTURES, face, picture
from shapes import *


def task(name):
    return picture(f'TaskIcon_{name}', 'tasks')


task('Neighbour')(neighbours)
task('GameForest')(forest)
task('PlayMinigame')(games)
task('Disco')(public_rooms)
task('RotateItem')(rotate)
task('Animations')(dance_3)
PICTURES['TaskIcon_Emoji'] = ('tasks', PICTURES['UI_Emojis_01'][1])


@task('ItemOverOther')
def on_top(p):
    with p.moved(0, 8):
        table(p)
    with p.moved(36, -2, 0.42):
        p.solid(corners([(42, 10), (86, 10), (110, 64), (18, 64)], 9), SUN, 8)
        p.solid(box(56, 64, 16, 44, 4), SILVER, 4)
        p.solid(box(36, 98, 56, 16, 8), SILVER, 5)


@task('GameMoline')
def windmill(p):
    p.solid(corners([(46, 54), (82, 54), (94, 118), (34, 118)], 8), CREAM, 7)
    p.solid('M40 58Q44 28 64 28Q84 28 88 58z', CORAL, 6)
    p.solid('M54 118V100a10 10 0 0 1 20 0V118z', WOOD, 0, 3)
    for turn in (20, 110, 200, 290):
        with p.moved(turn=turn, about=(64, 50)):
            p.solid(box(60, 0, 18, 40, 5), SKY, 3, 4)
    p.solid(oval(64, 50, 9), SUN, 3, 4)


@task('GameTreeOfLife')
def tree_of_life(p):
    p.solid('M52 120Q56 96 50 76H78Q72 96 76 120z', BARK, 5)
    p.solid(flower(64, 50, 48, 8, 0.88), MINT, 10)
    p.solid(heart(64, 52, 24), ROSE, 5, 4)
    for x, y in ((26, 38), (100, 36), (64, 14), (96, 68), (32, 70)):
        p.flat(star(x, y, 7, 4, 0.4, 1), PAPER)


@task('GameTemple')
def temple(p):
    p.solid(box(6, 100, 116, 20, 6), STONE, 5)
    p.solid(corners([(26, 42), (102, 42), (112, 102), (16, 102)], 6), STONE, 6)
    p.solid(corners([(64, 4), (116, 44), (12, 44)], 8), MINT, 7)
    p.solid('M50 102V88a14 14 0 0 1 28 0V102z', INK, 0, 3)
    for x in (44, 84):
        p.solid(oval(x, 62, 10, 8), SKY, 0, 4)
        p.flat(oval(x, 61, 4), PAPER)


@task('GameFishing')
def fishing(p):
    with p.moved(22, 28, 0.82):
        fish(p)
    p.stroke('M14 2V82q0 12 12 12q8 0 10 -8', shade(shade(SILVER)), 6)
    p.solid(oval(14, 26, 11), CORAL, 4, 4)


@task('MoveItem')
def move(p):
    with p.moved(26, 26, 0.6):
        armchair(p)
    for turn in (0, 90, 180, 270):
        with p.moved(turn=turn, about=(64, 64)):
            p.solid(corners([(64, 4), (80, 20), (48, 20)], 5), SKY, 3, 4)


@task('InteractWithItem')
def interact(p):
    p.flat(oval(50, 44, 48, 42), SUN, 0.3)
    p.rope(line((50, 50), (50, 96)), SILVER, 8)
    p.solid(box(28, 94, 44, 15, 7), SILVER, 4)
    p.solid(corners([(34, 12), (66, 12), (86, 54), (14, 54)], 8), SUN, 7)
    with p.moved(58, 50, 0.58):
        pointer(p)


@task('RemoveItem')
def remove(p):
    with p.moved(4, 2, 0.9):
        chair(p, 'wood', MINT)
    p.solid(oval(96, 94, 25), DANGER, 5)
    p.stroke(line((84, 94), (108, 94)), PAPER, 10)


@task('Lab')
def laboratory(p):
    p.solid('M50 16H78V50L108 100Q114 118 98 118H30Q14 118 20 100L50 50z', '#CDEBFA', 5)
    p.flat('M41 70H87L104 99Q109 113 97 113H31Q19 113 24 99z', LILAC)
    for x, y, r in ((52, 92, 7), (74, 82, 5), (80, 102, 6)):
        p.flat(oval(x, y, r), light(LILAC, 0.6))
    p.solid(box(42, 8, 44, 15, 7), SUN, 4)


@picture('iconCollectWood', 'tasks')
def collect_wood(p):
    log(p, 22, -22, 0.8)
    log(p, -2, 12, 0.9)
    p.solid(corners([(97, 56, 4), (122, 82, 6), (108, 82, 2), (108, 116, 6), (86, 116, 6), (86, 82, 2), (72, 82, 6)]), MINT, 5)


@task('CollectRiver')
def collect_river(p):
    p.solid(oval(64, 54, 46), '#A9DDF7', 8)
    with p.moved(35, 25, 0.45):
        nut(p)
    p.shine(38, 30, 9, 6, -40, 0.9)
    p.solid('M6 104Q20 92 35 104Q50 116 64 104Q78 92 93 104Q108 116 122 104V114q0 8 -8 8H14q-8 0 -8 -8z', SKY, 0)


@task('CollectBird')
def collect_bird(p):
    p.solid(leaf(92, 62, 32, 24, -28), SKY, 4)
    p.solid(oval(62, 54, 38, 40), SKY, 7)
    p.solid(corners([(56, 62), (72, 62), (64, 74)], 3), '#FF9F4A', 0, 3)
    face(p, 64, 52, 1.1)
    for turn in (-110, -80):
        p.solid(leaf(62, 18, 16, 9, turn), SKY, 0, 3)
    p.solid('M12 78H116Q112 120 64 120Q16 120 12 78z', BARK, 7)
    for x in (26, 48, 70, 92):
        p.stroke(line((x, 92), (x + 14, 104)), light(BARK, 0.35), 5)
        p.stroke(line((x + 12, 90), (x + 2, 106)), shade(BARK), 4)
