"""The short sounds. Wood, bells and air; tones from C major's c d e g a, so that they go with the music."""
from noises import band, bell, coins, leaves, mix, notes, pop, scatter, swell, water, whoosh, wood

EFFECTS = {
    # Fingers on the interface
    'MENU_CLICK': lambda: mix((0, 0.7, wood(440, 0.11)), (0, 0.6, pop(560, 460, 0.08))),
    'AVATAR_CLICK': lambda: mix((0, 1, pop(420, 760, 0.1)), (0.0, 0.3, wood(760, 0.08))),
    'HOME_CLICK': lambda: mix((0, 1, wood(392, 0.16)), (0.07, 0.8, wood(523, 0.16)), (0.07, 0.25, bell(1046, 0.5))),
    'TAB_SELECT': lambda: mix((0, 1, wood(660, 0.1, 0.2)), (0.01, 0.3, whoosh(0.12, [(0, 900), (0.12, 2200)]))),
    'ITEM_SELECT': lambda: notes('marimba', 'e5 a5', 900, 0.4),
    'BANK_ITEM_CLICK': lambda: mix((0, 0.8, wood(588, 0.12)), (0.03, 0.5, bell(1568, 0.4, 0.15))),
    'AVATAR_OPEN': lambda: mix((0, 1, notes('marimba', 'c5 e5 g5', 1000, 0.4)), (0, 0.35, pop(320, 900, 0.16))),
    'AVATAR_CLOSE': lambda: mix((0, 1, notes('marimba', 'g5 e5 c5', 1000, 0.4)), (0, 0.3, pop(800, 340, 0.16))),
    'BAG_OPEN': lambda: mix((0, 0.8, whoosh(0.3, [(0, 500), (0.3, 2000)], rise=0.7)), (0.13, 1, wood(330, 0.18)),
                            (0.19, 0.5, wood(494, 0.12))),
    'BAG_CLOSE': lambda: mix((0, 0.8, whoosh(0.26, [(0, 1800), (0.26, 450)], rise=0.3)), (0.15, 1, wood(262, 0.2))),
    'BANK_OPEN': lambda: mix((0, 0.6, wood(294, 0.2)), (0.06, 0.9, coins(7, 0.22, 'bank')),
                             (0, 0.3, whoosh(0.3, [(0, 600), (0.3, 1500)]))),
    'ENERGY_PANEL_OPEN': lambda: mix((0, 1, notes('vibraphone', 'g4 d5 a5', 900, 0.8)), (0, 0.3, pop(240, 700, 0.25))),
    'TASK_PANEL_OPEN': lambda: mix((0, 0.5, whoosh(0.28, [(0, 700), (0.28, 2400)])),
                                   (0.05, 1, notes('marimba', 'c5 g5 e6', 850, 0.5))),
    'TASK_SWAP_IN': lambda: mix((0, 0.6, whoosh(0.24, [(0, 600), (0.24, 2200)], rise=0.75)), (0.16, 1, wood(587, 0.12))),
    'TASK_SWAP_OUT': lambda: mix((0, 1, wood(440, 0.1)), (0.02, 0.7, whoosh(0.26, [(0, 2200), (0.26, 600)], rise=0.25))),
    'RANDOM_SKIN': lambda: mix(*[(i * 0.055, 0.6 + 0.08 * i, wood(f, 0.09)) for i, f in
                                 enumerate((523, 659, 587, 784, 659, 880))], (0.34, 0.6, bell(1046, 0.6, 0.15))),

    # Furnishing
    'OBJECT_PLACE': lambda: mix((0, 0.6, wood(196, 0.22, 0.5)), (0, 1, wood(440, 0.12, 0.5)), (0.05, 0.6, wood(588, 0.1))),
    'OBJECT_REMOVE': lambda: mix((0, 0.8, pop(260, 620, 0.14)), (0.04, 0.5, whoosh(0.24, [(0, 700), (0.24, 2300)]))),
    'EFFECT_WALL': lambda: mix((0, 0.8, whoosh(0.9, [(0, 700), (0.9, 2600)], 0.6, 0.6)),
                               (0.1, 0.7, notes('harp', 'c5 e5 g5 a5 c6 e6', 640, 0.8))),
    'EFFECT_FLOOR': lambda: mix((0, 0.8, whoosh(0.9, [(0, 450), (0.9, 1700)], 0.6, 0.6)),
                                (0.1, 0.7, notes('harp', 'g4 a4 c5 d5 e5 g5', 640, 0.8))),
    'CRAFT_ITEM': lambda: mix(*[(at, 0.8, wood(f, 0.16, 0.6)) for at, f in ((0, 294), (0.16, 294), (0.32, 349))],
                              (0.5, 1, notes('marimba', 'c5 e5 g5 c6:2', 760, 0.9)),
                              (0.5, 0.4, notes('glockenspiel', 'c5 e5 g5 c6:2', 760, 0.9))),

    # What taps switch
    'SWITCH_ON': lambda: mix((0, 1, wood(740, 0.06, 0.5)), (0.03, 0.5, wood(988, 0.09)), (0.03, 0.15, bell(1976, 0.4))),
    'SWITCH_OFF': lambda: mix((0, 1, wood(740, 0.06, 0.5)), (0.03, 0.6, wood(494, 0.1))),
    'DOOR_OPEN': lambda: mix((0, 0.9, wood(330, 0.08, 0.6)), (0.05, 0.7, whoosh(0.5, [(0, 350), (0.5, 1100)], 0.7, 0.4))),
    'DOOR_CLOSE': lambda: mix((0, 0.6, whoosh(0.35, [(0, 1000), (0.35, 350)], 0.7, 0.6)), (0.3, 1, wood(165, 0.24, 0.5)),
                              (0.33, 0.5, wood(330, 0.08, 0.6))),
    'FOUNTAIN_ON': lambda: mix((0, 0.6, pop(220, 520, 0.2)), (0.05, 0.9, swell(water(1.3, 90, 'fountain', 1), 0.3, 0.9)),
                               (0.05, 0.5, whoosh(1.3, [(0, 900), (0.4, 2000), (1.3, 1400)], 1.0, 0.3))),
    'FOUNTAIN_OFF': lambda: mix((0, 0.8, swell(water(0.7, 12, 'drops'), 0.02, 0.6)), (0.1, 0.5, pop(420, 200, 0.2))),

    # Coins and rewards
    'BUY_ITEM': lambda: mix((0, 0.7, coins(5, 0.16, 'buy')), (0.12, 1, notes('vibraphone', 'e5 g5 c6:2', 720, 0.8))),
    'BUY_CREDITS': lambda: mix((0, 0.8, coins(26, 0.9, 'credits', 1.4)),
                               (0.1, 1, notes('vibraphone', 'c5 e5 g5 c6 e6:3', 640, 1.0)),
                               (0.1, 0.5, notes('harp', 'c5 e5 g5 c6 e6:3', 640, 1.0))),
    'ADD_MONEY': lambda: mix((0, 1, coins(9, 0.4, 'money')), (0, 0.2, wood(440, 0.1))),
    'ADD_ENERGY': lambda: mix((0, 0.6, pop(300, 900, 0.3)), (0.06, 1, notes('vibraphone', 'd5 a5 d6', 800, 0.7))),
    'COLLECT_REWARD': lambda: mix((0, 1, notes('marimba', 'c5 d5 e5 g5 a5 c6', 900, 0.6)),
                                  (0.06, 0.4, notes('glockenspiel', 'c5 d5 e5 g5 a5 c6', 900, 0.8))),
    'CHEST_APPEAR': lambda: mix((0, 0.9, wood(165, 0.3, 0.4)), (0.08, 0.6, coins(6, 0.3, 'chest')),
                                (0.1, 0.8, notes('celesta', 'g4 c5 e5 g5', 800, 0.8))),
    'TASK_COMPLETE': lambda: mix((0, 1, notes('marimba', 'g4 c5 e5 g5:2 e5 c6:3', 660, 0.8)),
                                 (0, 0.4, notes('celesta', 'g4 c5 e5 g5:2 e5 c6:3', 660, 1.0))),
    'TASK_BOX_REWARD': lambda: mix((0, 0.8, wood(220, 0.2, 0.4)), (0.05, 0.6, whoosh(0.5, [(0, 700), (0.5, 3200)])),
                                   (0.18, 1, notes('harp', 'c5 e5 g5 c6 e6 g6:3', 900, 1.1)),
                                   (0.28, 0.6, notes('celesta', 'c5+e5+g5+c6:3', 400, 1.2))),
    'TASK_BOX_LOOP': lambda: mix(*[(i * 0.11, 0.9 - 0.1 * i, wood(f, 0.12, 0.2)) for i, f in
                                   enumerate((330, 392, 330, 392))]),
    'TASK_BOX_AURA': lambda: swell(notes('celesta', 'e5 b5 g5 d6 a5 e6:3', 300, 1.4, velocity=64), 0.3, 1.6),
    'TASK_BOX_DANCING': lambda: mix(*[(i * 0.15, 0.8, wood(f, 0.12, 0.3)) for i, f in
                                      enumerate((330, 494, 392, 494, 330, 494, 392, 587))],
                                    (0, 0.5, notes('pizzicato', 'c4 g4 e4 g4 c4 g4 e4 c5', 400, 0.4))),
    'NOTIFICATION': lambda: mix((0, 1, notes('vibraphone', 'g5 c6:2', 480, 0.9)), (0, 0.3, wood(784, 0.1))),
    'FRIEND_NOTIFICATION': lambda: mix((0, 1, notes('marimba', 'e5 g5 c6:2', 520, 0.6)),
                                       (0, 0.5, notes('vibraphone', 'e5 g5 c6:2', 520, 0.9))),

    # The track of levels
    'ZARVEL_TRACK_SWAP': lambda: mix((0, 1, whoosh(0.32, [(0, 500), (0.16, 2000), (0.32, 700)], rise=0.5)),
                                     (0.24, 0.7, wood(392, 0.14))),
    'ZARVEL_TRACK_UNLOCKED': lambda: mix((0, 0.8, wood(880, 0.07, 0.7)), (0.07, 0.8, wood(587, 0.12, 0.6)),
                                         (0.14, 1, notes('celesta', 'c5 g5 e6:2', 620, 1.0))),
    'ZARVEL_TRACK_MARK_OK': lambda: mix((0, 1, wood(523, 0.12)), (0.09, 1, notes('vibraphone', 'g5+c6:2', 400, 0.8))),
    'ZARVEL_TRACK_LEAVES': lambda: mix((0, 1, swell(leaves(1.1, 90, 'track'), 0.25, 0.8)),
                                       (0, 0.8, whoosh(1.2, [(0, 600), (0.6, 2000), (1.2, 800)], 0.8, 0.45))),

    # Outdoors
    'WATER_SPLASH': lambda: mix((0, 0.8, pop(180, 480, 0.16)), (0.02, 0.7, whoosh(0.5, [(0, 2600), (0.5, 900)], 1.0, 0.06)),
                                (0.05, 0.9, water(0.5, 16, 'splash'))),
    'TREE_WHOOSH': lambda: mix((0, 1, swell(leaves(0.7, 70, 'tree', 1.8), 0.03, 0.65)), (0, 0.6, whoosh(0.7, [(0, 800), (0.3, 1800), (0.7, 700)], 0.8)),
                               (0, 0.5, wood(147, 0.2, 0.2))),
    'TEMPLE_SECRET_CODE_THINK': lambda: mix((0, 1, notes('kalimba', 'd4 a4 c5 a4 d5 a4 c5 e5', 300, 0.8)),
                                            (0, 0.35, swell(band(2.2, [(0, 180), (2.2, 420)], 0.4, 'think'), 1.6))),
    'TEMPLE_SECRET_CODE_SUCCEED': lambda: mix((0, 1, notes('kalimba', 'd5 f#5 a5 d6:3', 560, 1.0)),
                                              (0, 0.5, notes('choir', 'd4+a4+d5+f#5:4', 200, 0.6)),
                                              (0.1, 0.4, notes('celesta', 'd5 f#5 a5 d6:3', 560, 1.2))),
    'TEMPLE_SECRET_CODE_FAILED': lambda: mix((0, 1, notes('kalimba', 'a4 f4 d4:2', 360, 0.7)),
                                             (0.3, 0.8, wood(98, 0.5, 0.2)), (0.3, 0.35, notes('cello', 'd3:1', 110, 0.3))),

    # Seasons
    'HALLOWEEN_DROP_APPEAR': lambda: mix((0, 0.7, pop(200, 560, 0.24)), (0.06, 1, notes('celesta', 'e5 g5 b5', 760, 0.8))),
    'NPC_HALLOWEEN_TRADING_ENTER': lambda: mix(
        (0, 0.8, whoosh(1.2, [(0, 250), (0.7, 900), (1.2, 300)], 0.6, 0.6)),
        (0.5, 1, notes('pizzicato', 'e4 b4 e5 d#5:3', 420, 0.8)), (0.5, 0.6, notes('celesta', 'e4 b4 e5 d#5:3', 420, 1.0))),
    'NPC_HALLOWEEN_TRADING_TRADE': lambda: mix(
        (0, 0.8, notes('xylophone', 'e5 f#5 g5 a5 b5 c6 d6 e6', 900, 0.4)),
        (0, 0.7, whoosh(0.9, [(0, 300), (0.9, 2400)], 0.6, 0.85))),
    'NPC_HALLOWEEN_TRADING_HIT': lambda: mix((0, 1, wood(110, 0.4, 0.4)), (0.02, 0.6, whoosh(0.5, [(0, 1800), (0.5, 400)], 0.9, 0.05)),
                                             (0.05, 0.8, notes('celesta', 'e5+g5+b5:3', 400, 1.2))),
    'NPC_CHRISTMAS_NPC_TRADE': lambda: mix((0, 0.7, notes('drums', 'sleighbell sleighbell sleighbell sleighbell sleighbell sleighbell', 420, 0.4)),
                                           (0, 1, notes('musicbox', 'c5 d5 e5 f5 g5 a5 b5 c6:2', 460, 1.0))),
    'NPC_CHRISTMAS_NPC_TRADE_HIT': lambda: mix((0, 0.9, wood(131, 0.3, 0.3)), (0.02, 0.6, notes('drums', 'sleighbell sleighbell:2', 500, 0.5)),
                                               (0.04, 1, notes('musicbox', 'c5+e5+g5+c6:3', 400, 1.4))),
    'SAN_VALENTIN_NPC_TRADE': lambda: mix((0, 1, notes('harp', 'f4 a4 c5 f5 a5 c6 f6:3', 520, 1.2)),
                                          (0.3, 0.5, notes('strings', 'f4+a4+c5:4', 240, 0.5))),

    # The tile game
    'GAME_ROOM_COUNT_DOWN': lambda: mix((0, 1, notes('marimba', 'c5', 300, 0.5)), (0, 0.6, wood(523, 0.16, 0.5))),
    'GAME_ROOM_TILE_WARNING': lambda: mix(*[(i * 0.16, 1, notes('marimba', 'a4+e5', 600, 0.3)) for i in range(3)]),
    'GAME_ROOM_TILE_ENTER_USER': lambda: mix((0, 0.7, pop(330, 880, 0.18)), (0.08, 1, notes('steeldrum', 'g4 c5', 700, 0.5))),
    'GAME_ROOM_TILE_FLOOR_FALL': lambda: mix(
        (0, 0.8, whoosh(0.9, [(0, 1500), (0.9, 250)], 0.7, 0.15)),
        (0.1, 1, scatter(0.5, 9, lambda r: wood(r.uniform(130, 330), 0.22, 0.5), 'fall'))),
    'GAME_ROOM_TILE_FLOOR_RESTORE': lambda: mix(*[(i * 0.07, 0.7 + 0.04 * i, wood(f, 0.16)) for i, f in
                                                  enumerate((196, 220, 262, 294, 330, 392, 440, 523))],
                                                (0, 0.5, whoosh(0.7, [(0, 300), (0.7, 1600)], 0.7, 0.8))),

    # The logo
    'INTRO_LOGO_IN': lambda: mix((0, 0.7, whoosh(0.6, [(0, 400), (0.6, 2200)], 0.7, 0.85)),
                                 (0.42, 1, notes('marimba', 'g4 c5 e5 g5', 900, 0.8)),
                                 (0.42, 0.5, notes('glockenspiel', 'g4 c5 e5 g5', 900, 1.0))),
    'INTRO_LOGO_OUT': lambda: mix((0, 1, whoosh(0.5, [(0, 500), (0.5, 3000)], 0.8, 0.5)),
                                  (0, 0.5, notes('harp', 'c5 d5 e5 g5 a5 c6 d6 e6', 1400, 0.8))),
}
