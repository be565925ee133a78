"""The music while the player talks with a season's trader."""
from score import Score


def halloween():
    harmony = 'Em Em Am B7 Em C Am B7'
    tune = ('e5:.5 g5 b5 g5 e5:1 d#5 | e5:.5 b4 g4 b4 e5:2 | c5:.5 e5 a5 e5 c5:1 a4 | b4:.5 d#5 f#5 a5 f#5:2 |'
            'g5:.5 f#5 e5 f#5 g5:1 b5 | c6:.5 b5 g5 e5 c5:2 | a4:.5 c5 e5 a5 g5:1 f#5 | d#5:2 -:2')
    piece = Score(112, 32, swing=0.08)
    piece.chords('pizzicato', harmony, '9 . 12 . 0 . 12 .', 3, level=-8, pan=-0.2, legato=0.5)
    piece.chords('bassoon', harmony, '9 . 0 .', 3, level=-9, pan=0.25, legato=0.5)
    piece.drum('lowblock', 'x...x..x', 8, level=-14, pan=0.4)
    piece.play('celesta', tune, level=-1, pan=0.1)
    return piece.render_loop()


def christmas():
    harmony = 'F Bb C F Dm Gm C F'
    tune = ('c5:.5 f5 a5:1 g5:.5 f5 a5:1 | bb5:1 f5:.5 d5 f5:2 | e5:.5 g5 bb5:1 a5:.5 g5 e5:1 | f5:1 a5 c6 -:1 |'
            'd6:.5 c6 a5:1 f5:.5 a5 d5:1 | bb5:1 a5:.5 g5 d5:2 | c5:.5 e5 g5 bb5 a5:1 g5 | f5:2 -:2')
    piece = Score(108, 32)
    piece.chords('harp', harmony, '0 2 3 4 5 4 3 2', 3, level=-9, pan=-0.3)
    piece.chords('bass', harmony, '9 . 0 .', 3, level=-12)
    piece.chords('slowstrings', harmony, '012', 4, level=-14)
    piece.drum('sleighbell', 'x.x.x.x.', 8, level=-17, pan=0.3)
    piece.play('celesta', tune, pan=0.1)
    piece.play('musicbox', tune, level=-9, pan=0.2)
    return piece.render_loop()


def hearts():
    harmony = 'Fmaj7 Em7 Dm7 G7 Cmaj7 Am7 Dm7 G7'
    tune = ('a4:1 c5 e5 | g5:2 b4:1 | f5:1 e5 c5 | d5:3 | e5:1 g5 b5 | a5:2 e5:1 | f5:1 d5 a4 | b4:2 -:1')
    piece = Score(92, 48)
    harmony = f'{harmony} {harmony}'
    piece.chords('epiano', harmony, '0 23 13', 3, each=3, level=-8, pan=-0.2, legato=1.1)
    piece.chords('bass', harmony, '9 . .', 3, each=3, level=-12, legato=2)
    piece.chords('slowstrings', harmony, '123', 4, each=3, level=-14)
    piece.play('vibraphone', tune, level=-1, pan=0.15, legato=1.2)
    piece.play('flute', tune, at=24, level=-1, pan=0.1, legato=1)
    return piece.render_loop()


MUSIC = {
    'NPC_HALLOWEEN_TRADING_LOOP': halloween,
    'NPC_CHRISTMAS_NPC_LOOP': christmas,
    'SAN_VALENTIN_NPC_LOOP': hearts,
}
