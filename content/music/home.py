"""What plays most: the hub, the rooms, the logo. Calm, in C and F major, with room between the phrases."""
from finish import faded
from score import Score


def hub():
    first = 'C Am F G C Am Dm C'
    second = 'F C Dm Am F C Dm G'
    tune = ('g4:.5 c5 e5:1 d5:.5 c5 e5:1 | c5:.5 e5 a5:1.5 g5:.5 e5:1 | f5:.5 e5 c5:1 a4 c5 | d5:1.5 b4:.5 g4:2 |'
            'g4:.5 c5 e5:1 d5:.5 c5 e5:1 | c5:.5 e5 a5:1.5 b5:.5 a5:1 | f5 a5:.5 f5 e5:1 d5 | c5:3 -:1')
    answer = ('a5:1.5 g5:.5 f5:1 c5 | e5:1.5 f5:.5 g5:2 | f5:1.5 e5:.5 d5:1 a4 | c5:3 -:1 |'
              'a5:1.5 g5:.5 f5:1 a5 | g5:1.5 e5:.5 c5:2 | d5:1 e5:.5 f5 a5:1 f5 | g5:1.5 d5:.5 b4:2')
    echo = ('-:2 f5:.5 a5 c6:1 | -:4 | -:2 d5:.5 f5 a5:1 | -:4 | -:2 c6:.5 a5 f5:1 | -:4 | -:2 a5:.5 f5 d5:1 | -:2 d5:1 g5')
    piece = Score(100, 128, swing=0.06)
    harmony = ' '.join((first, second, first, second))
    piece.chords('guitar', harmony, '0 2 3 4 3 2 3 4', 3, level=-8, pan=-0.3)
    piece.chords('bass', harmony, '9! . . 9 . . 9 .', 3, level=-12, legato=1.6)
    piece.chords('warmpad', harmony, '012', 4, level=-15, velocity=70)
    piece.drum('shaker', '..x...x...x...x.', 32, level=-16, pan=0.35)
    piece.drum('highblock', '......x.......x.', 24, at=32, level=-17, pan=-0.5)
    piece.play('marimba', tune, pan=0.15)
    piece.play('flute', answer, at=32, level=-1, pan=0.1, legato=1)
    piece.play('marimba', tune, at=64, pan=0.15)
    piece.play('vibraphone', tune, at=64, level=-6, pan=-0.15)
    piece.play('celesta', echo, at=96, pan=0.2)
    return piece.render_loop()


ROOM = 'Fmaj7 Dm7 Bbmaj7 C7 Fmaj7 Am7 Bbmaj7 C7'


def room():
    second = 'Dm7 Am7 Bbmaj7 Fmaj7 Gm7 Am7 Bbmaj7 C7'
    tune = ('a5:1.5 c6:.5 a5:2 | f5:1.5 a5:.5 f5:2 | d5:1 f5 a5 g5 | g5:3 -:1 |'
            'a5:1.5 c6:.5 e6:2 | c6:1.5 a5:.5 g5:2 | f5:1 d5 f5 a5 | g5:2 e5:1 c5')
    answer = ('f4:1 a4 c5:2 | e5:1.5 c5:.5 a4:2 | d5:1 c5 bb4 a4 | c5:3 -:1 |'
              'bb4:1 d5 f5:2 | e5:1.5 c5:.5 e5:2 | d5:1 f5 a5:2 | g5:4')
    drops = 'c6:1 -:3 | -:2 a5:1 f5 | -:4 | g5:1 -:3 | e6:1 -:3 | -:2 c6:1 a5 | -:4 | -:2 e5:1 g5'
    piece = Score(76, 128)
    harmony = ' '.join((ROOM, second, ROOM, ROOM))
    piece.chords('epiano', harmony, '0 2 3 5 4 3 2 3', 3, level=-8, pan=-0.2, legato=1.5)
    piece.chords('bass', harmony, '9 . . 9', 3, level=-12, legato=1)
    piece.chords('slowstrings', harmony, '123', 4, level=-14, velocity=66, pan=0.15)
    piece.play('celesta', tune, level=-2, pan=0.2)
    piece.play('vibraphone', answer, at=32, level=-1, pan=0.1, legato=1.2)
    piece.play('clarinet', answer, at=32, level=-5, pan=-0.1, legato=1)
    piece.play('celesta', tune, at=64, level=-4, pan=0.2)
    piece.chords('harp', ROOM, '0 1 2 3 4 5 6 7', 4, at=64, level=-9, pan=-0.35)
    piece.play('celesta', drops, at=96, level=-4, pan=0.2)
    return piece.render_loop()


def room_intro():
    """Ends on the chord that leads into the room's loop, and rings until that comes in: on the beat, as the game
    needs some 40 ms to begin it."""
    piece = Score(76, 8)
    piece.chords('harp', 'Bbmaj7 C7', '0 1 2 3 4 5 6 7', 4, level=-4, pan=-0.2)
    piece.chords('epiano', 'Bbmaj7 C7', '0123', 3, level=-8, legato=1.2)
    piece.chords('bass', 'Bbmaj7 C7', '9', 3, level=-12, legato=1.2)
    piece.play('celesta', 'd6:1 c6 a5 f5 | g5:2 e5:1 c5', pan=0.2)
    return faded(piece.render(-0.04), 0.03)


def waltz():
    harmony = 'G Em C D G Em Am D G C G D Em C D G'
    tune = ('d5:1 b4 d5 | g5:2 e5:1 | e5:1 d5 c5 | d5:3 | d5:1 b4 d5 | g5:2 b5:1 | a5:1 g5 e5 | f#5:3 |'
            'g5:1 d5 b4 | c5:2 e5:1 | d5:1 b4 g4 | a4:3 | b4:1 e5 g5 | e5:2 c5:1 | a4:1 b4 c5 | b4:2 -:1')
    piece = Score(104, 48)
    piece.chords('guitar', harmony, '0 23 23', 3, each=3, level=-8, pan=-0.25)
    piece.chords('bass', harmony, '9 . .', 3, each=3, level=-12, legato=2)
    piece.chords('slowstrings', harmony, '12', 4, each=3, level=-14)
    piece.play('recorder', tune, level=-1, pan=0.1, legato=1)
    piece.play('celesta', tune, level=-5, pan=0.25)
    return piece.render_loop()


def logo():
    piece = Score(96, 8)
    piece.play('strings', 'c4+g4+e5:2 f4+a4+c5 g4+b4+d5 c4+g4+e5+g5:2', legato=1.05)
    piece.play('harp', 'c4:.25 e4 g4 c5 e5 g5 c6 e6 f5:.5 a5 c6 f6 g5 b5 d6 g6 c5:.25 e5 g5 c6 e6 g6 c7:.5', level=-5)
    piece.play('pizzicato', 'c3:2 f3 g3 c3', level=-8)
    return faded(piece.render(1.5), 2)


MUSIC = {
    'MUSIC_ZAREDO_ZADED': hub,
    'MUSIC_ROOM_INTRO': room_intro,
    'MUSIC_ROOM_LOOP': room,
    'MUSIC_LOOP': waltz,
    'INTRO_LOGO_STRINGS': logo,
}
