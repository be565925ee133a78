"""The tile game: a strolling tune between the rounds, three lively ones during them. And the temple's riddle."""
from score import Score


def waiting():
    harmony = 'Am7 Dm7 G7 Cmaj7 Fmaj7 Dm7 E7 Am7'
    tune = ('e5:.5 -:.5 c5 a4 c5:1 e5 | d5:.5 -:.5 a4 f4 a4:1 d5 | b4:.5 -:.5 g4 b4 d5:1 f5 | e5:2 -:2 |'
            'a5:.5 -:.5 f5 c5 a4:1 c5 | f5:.5 -:.5 d5 a4 f4:1 a4 | g#4:.5 b4 e5 d5 b4:1 g#4 | a4:2 -:2')
    piece = Score(108, 64, swing=0.1)
    harmony = f'{harmony} {harmony}'
    piece.chords('pizzicato', harmony, '. 123 . 123', 4, level=-8, pan=-0.3, legato=0.4)
    piece.chords('bass', harmony, '9 . 0 . 9 . 0 9', 3, level=-12)
    piece.drum('brush', '..x...x.', 16, level=-15)
    piece.drum('bongo', 'x..x..x.', 16, level=-13, pan=0.4)
    piece.drum('shaker', 'x.x.x.x.', 16, level=-16, pan=-0.4)
    piece.play('marimba', tune, pan=0.15)
    piece.play('clarinet', tune, at=32, level=-5, pan=0.1)
    return piece.render_loop()


def island():
    harmony = 'G C D G Em C D G'
    tune = ('b4:.5 d5 g5:1 d5:.5 b4 d5:1 | e5:.5 g5 c6:1 g5:.5 e5 g5:1 | f#5:.5 a5 d6:1 a5:.5 f#5 a5:1 | b5:1 g5 d5 -:1 |'
            'e5:.5 g5 b5:1 g5:.5 e5 g5:1 | c5:.5 e5 g5:1 e5:.5 c5 e5:1 | d5:.5 f#5 a5:1 c6:.5 a5 f#5:1 | g5:2 -:2')
    piece = Score(124, 64)
    harmony = f'{harmony} {harmony}'
    piece.chords('guitar', harmony, '. 123 . 123 . 123 . 123', 4, level=-8, pan=-0.35, legato=0.5)
    piece.chords('bass', harmony, '9! . . 0 . . 0 .', 3, level=-12)
    piece.drum('kick', 'x...x...', 16, level=-11)
    piece.drum('maracas', 'x.xxx.xx', 16, level=-16, pan=0.4)
    piece.drum('conga', '..x..xx.', 16, level=-12, pan=-0.2)
    piece.play('steeldrum', tune, pan=0.1)
    piece.play('marimba', tune, at=32, pan=0.2)
    return piece.render_loop()


def fair():
    harmony = 'D G A D Bm G A D'
    tune = ('d5:.5 f#5 a5 f#5 d5 f#5 a5:1 | b5:.5 a5 g5 b5 d6:1 b5 | a5:.5 g5 e5 g5 c#5 e5 a5:1 | f#5:1 d5 a4 -:1 |'
            'b4:.5 d5 f#5 d5 b4 d5 f#5:1 | g5:.5 f#5 e5 g5 b5:1 g5 | a5:.5 b5 a5 g5 e5 c#5 e5:1 | d5:2 -:2')
    piece = Score(132, 64)
    harmony = f'{harmony} {harmony}'
    piece.chords('accordion', harmony, '. 123 . 123', 3, level=-9, pan=-0.3, legato=0.4)
    piece.chords('pizzicato', harmony, '9 . 0 .', 3, level=-8, legato=0.6)
    piece.chords('bass', harmony, '9 . 9 .', 3, level=-12, legato=0.7)
    piece.drum('kick', 'x.x.', 16, level=-11)
    piece.drum('tambourine', '.x.x', 16, level=-15, pan=0.35)
    piece.drum('highblock', '......xx', 16, level=-17, pan=-0.4)
    piece.play('xylophone', tune, level=-1, pan=0.1)
    piece.play('whistle', tune, at=32, level=-4, pan=0.1)
    piece.play('xylophone', tune, at=32, level=-8, pan=0.3)
    return piece.render_loop()


def sneakers():
    harmony = 'Em7 Em7 Am7 Em7 Cmaj7 Am7 D7 Em7'
    tune = ('e5:.5 g5 -:.5 a5 g5:1 e5 | -:1 e5:.5 d5 b4:1 d5 | e5:.5 a5 -:.5 c6 a5:1 g5 | e5:2 -:2 |'
            'g5:.5 e5 -:.5 g5 b5:1 g5 | a5:.5 g5 e5 c5 e5:1 a5 | f#5:.5 a5 c6 a5 f#5:1 d5 | e5:2 -:2')
    piece = Score(118, 64, swing=0.08)
    harmony = f'{harmony} {harmony}'
    piece.chords('epiano', harmony, '. . 123 . . 123 . .', 4, level=-8, pan=-0.25, legato=0.6)
    piece.chords('bass', harmony, '9! . 9 0 . 9 2 .', 3, level=-12, legato=0.8)
    piece.drum('kick', 'X.....x.X..x....', 16, level=-11)
    piece.drum('clap', '....x.......x...', 16, level=-12)
    piece.drum('hat', 'x.x.x.x.x.x.x.x.', 16, level=-18, pan=0.3)
    piece.play('marimba', tune, pan=0.15)
    piece.play('vibraphone', tune, at=32, level=-1, pan=0.1)
    return piece.render_loop()


def riddle():
    harmony = 'Dm Bb Gm6 A Dm Bb Gm6 A'
    piece = Score(92, 32)
    piece.chords('kalimba', harmony, '0 2 3 2 4 3 2 3', 4, level=-2, pan=-0.15)
    piece.chords('warmpad', harmony, '012', 3, level=-15)
    piece.chords('bass', harmony, '9', 3, level=-12)
    piece.drum('lowblock', 'x.x.x.x.', 8, level=-14, pan=0.3)
    piece.play('ocarina', '-:4 | -:2 d5:1 f5 | d5:3 -:1 | c#5:3 -:1 | -:4 | -:2 f5:1 a5 | g5:3 -:1 | e5:3 -:1', level=-4, pan=0.2)
    return piece.render_loop()


MUSIC = {
    'GAME_ROOM_TILE_WAIT': waiting,
    'GAME_ROOM_TILE_MUSIC1': island,
    'GAME_ROOM_TILE_MUSIC2': fair,
    'GAME_ROOM_TILE_MUSIC3': sneakers,
    'TEMPLE_SECRET_CODE_LOOP': riddle,
}
