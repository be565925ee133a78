"""Scores: notes written as text, and the instruments that play them."""
import math
import random
import re
import struct
import subprocess
import tempfile
from pathlib import Path

import numpy as np

from loudness import RATE, loudness

FONT = '/usr/share/sounds/sf2/FluidR3_GM.sf2'

INSTRUMENTS = {
    'piano': 0, 'epiano': 4, 'celesta': 8, 'glockenspiel': 9, 'musicbox': 10, 'vibraphone': 11, 'marimba': 12,
    'xylophone': 13, 'bells': 14, 'organ': 19, 'accordion': 21, 'guitar': 24, 'bass': 32, 'cello': 42,
    'tremolo': 44, 'pizzicato': 45, 'harp': 46, 'timpani': 47, 'strings': 48, 'slowstrings': 49, 'choir': 52,
    'horn': 60, 'oboe': 68, 'bassoon': 70, 'clarinet': 71, 'flute': 73, 'recorder': 74, 'whistle': 78,
    'ocarina': 79, 'warmpad': 89, 'kalimba': 108, 'steeldrum': 114, 'woodblock': 115, 'taiko': 116, 'tom': 117,
}
DRUMS = {'kick': 36, 'stick': 37, 'clap': 39, 'brush': 38, 'hat': 42, 'openhat': 46, 'tambourine': 54,
         'bongo': 60, 'lowbongo': 61, 'conga': 63, 'lowconga': 64, 'cabasa': 69, 'maracas': 70, 'highblock': 76,
         'lowblock': 77, 'triangle': 81, 'shaker': 82, 'sleighbell': 83}
STEPS = {'c': 0, 'd': 2, 'e': 4, 'f': 5, 'g': 7, 'a': 9, 'b': 11}
CHORDS = {'': (0, 4, 7), 'm': (0, 3, 7), '7': (0, 4, 7, 10), 'maj7': (0, 4, 7, 11), 'm7': (0, 3, 7, 10),
          'sus4': (0, 5, 7), '6': (0, 4, 7, 9), 'add9': (0, 4, 7, 14), 'dim': (0, 3, 6), 'm6': (0, 3, 7, 9)}


def pitch(name):
    """c5 is the C above middle C; # and b change it."""
    step, change, octave = re.fullmatch(r'([a-g])([#b]?)(\d)', name).groups()
    return 12 * int(octave) + 12 + STEPS[step] + {'#': 1, 'b': -1, '': 0}[change]


def _words(text):
    """(notes, beats) of each word, bar by bar."""
    length = 1.0
    for bar in text.split('|'):
        words = []
        for word in bar.split():
            names, _, new = word.partition(':')
            length = float(new) if new else length
            words.append((names, length))
        yield words


def beats(text):
    return sum(length for bar in _words(text) for _, length in bar)


def nearest_inversion(tones, before):
    """The same chord, laid out so that its voices move least from the one before, as a player's hand does."""
    low, middle, high = tones
    layouts = [tones, [middle, high, low + 12], [high - 12, low, middle], [high, low + 12, middle + 12],
               [middle - 12, high - 12, low]]
    return min(layouts, key=lambda layout: sum(abs(a - b) for a, b in zip(layout, before)))


class Part:
    """The notes of one instrument: (beat, pitch, length in beats, velocity)."""

    def __init__(self, instrument, level, pan):
        self.instrument, self.level, self.pan, self.notes = instrument, level, pan, []


class Score:
    """Levels are decibels under the tune's; pan goes from -1, left, to 1."""

    def __init__(self, tempo, beats, swing=0.0):
        self.tempo, self.beats, self.swing, self.parts = tempo, beats, swing, []

    @property
    def seconds(self):
        return self.beats * 60 / self.tempo

    def play(self, instrument, text, at=0.0, level=0, pan=0.0, velocity=84, legato=0.95):
        """`c5 e5:2 -:.5 c4+e4+g4` - a note, two beats, half a beat's rest, a chord. A length holds until the
        next one; bars between `|` must be equally long; `!` after a note stresses it."""
        part = Part(instrument, level, pan)
        bars = [list(bar) for bar in _words(text)]
        if len({round(sum(length for _, length in bar), 3) for bar in bars if bar}) > 1:
            raise ValueError(f'uneven bars: {[sum(length for _, length in bar) for bar in bars]} in {text}')
        for names, length in (word for bar in bars for word in bar):
            stress = 14 if names.endswith('!') else 0
            for name in names.rstrip('!').split('+'):
                if name != '-':
                    number = DRUMS[name] if instrument == 'drums' else pitch(name)
                    part.notes.append((at, number, length * legato, velocity + stress))
            at += length
        self.parts.append(part)
        return self

    def chords(self, instrument, names, pattern, octave=4, each=4.0, at=0.0, level=0, pan=0.0, velocity=76,
               legato=0.95):
        """Plays `pattern` over each chord: numbers are the chord's notes from the lowest, `012` strikes several
        at once, 9 is the bass note an octave below, `.` a rest; equal steps fill the chord's time."""
        text, before = [], None
        steps = pattern.split()
        for name in names.split():
            root, kind = re.fullmatch(r'([A-G][#b]?)(.*)', name).groups()
            base = pitch(root.lower() + str(octave))
            if base >= 12 * octave + 12 + 7:  # keep all chords in the same region
                base -= 12
            tones = [base + step for step in CHORDS[kind]]
            # No inversions where there is a bass note, which must be the root, nor of sevenths, which would clash.
            if len(tones) == 3 and '9' not in pattern:
                tones = before = nearest_inversion(tones, before or tones)
            tones += [tone + 12 for tone in tones]
            for step in steps:
                chosen = [] if step == '.' else [base - 12 if c == '9' else tones[int(c)] for c in step.rstrip('!')]
                text.append((chosen, 14 if step.endswith('!') else 0))
        part = Part(instrument, level, pan)
        length = each / len(steps)
        for tones, stress in text:
            part.notes += [(at, tone, length * legato, velocity + stress) for tone in tones]
            at += length
        self.parts.append(part)
        return self

    def drum(self, name, pattern, bars, each=4.0, at=0.0, level=0, pan=0.0, velocity=70):
        """`x..x` - a stroke on each x, a strong one on X, over and over."""
        part = Part('drums', level, pan)
        step = each / len(pattern)
        for bar in range(bars):
            part.notes += [(at + bar * each + i * step, DRUMS[name], step, velocity + (18 if c == 'X' else 0))
                           for i, c in enumerate(pattern) if c != '.']
        self.parts.append(part)
        return self

    def render(self, tail=0.0):
        """Stereo samples of one time through, and `tail` seconds more."""
        return self._mixed(1, self.seconds + tail)

    def render_loop(self):
        """A loop without a seam: the second of two times through, which has the ringing of the first."""
        once = round(self.seconds * RATE)
        both = self._mixed(2, 2 * self.seconds + 0.1)
        loop, overlap = both[once:2 * once].copy(), 2048
        blend = np.linspace(0, 1, overlap)[:, None]
        loop[-overlap:] = loop[-overlap:] * (1 - blend) + both[once - overlap:once] * blend
        return loop

    def _mixed(self, times, seconds):
        """Each part alone, as loud as its level says: velocities can't balance the instruments."""
        out = 0
        for number, part in enumerate(self.parts):
            sound = synthesize(self._events(part, number, times), seconds)
            out = out + sound * 10 ** ((part.level - loudness(sound)) / 20)
        return out

    def _events(self, part, number, times):
        """(seconds, MIDI message). A little unevenness, the same each time, lets it breathe."""
        drums = part.instrument == 'drums'
        line = 9 if drums else 0
        events = [] if drums else [(0, bytes([0xC0, INSTRUMENTS[part.instrument]]))]
        events.append((0, bytes([0xB0 | line, 10, round(64 + 50 * part.pan)])))
        loose = random.Random(number)
        unevenness = [(loose.uniform(0, 0.012), loose.uniform(-5, 5)) for _ in part.notes]
        for time in range(times):
            for (beat, tone, length, velocity), (late, softer) in zip(part.notes, unevenness):
                beat += time * self.beats
                if self.swing and abs(beat % 1 - 0.5) < 0.01:
                    beat += self.swing
                start = beat * 60 / self.tempo + late
                strength = min(127, max(1, round(velocity + softer)))
                events.append((start, bytes([0x90 | line, tone, strength])))
                events.append((start + length * 60 / self.tempo, bytes([0x80 | line, tone, 0])))
        return events


def synthesize(events, seconds):
    """Plays MIDI messages; exactly `seconds` long."""
    ticks = 960  # ticks a second, at the tempo below
    track, now = b'\x00\xff\x51\x03' + (1000000).to_bytes(3, 'big'), 0
    for time, message in sorted(events, key=lambda event: (round(event[0] * ticks), event[1][0] >> 4 == 9)):
        tick = round(time * ticks)
        track += _variable(tick - now) + message
        now = tick
    track += _variable(max(0, math.ceil(seconds * ticks) - now)) + b'\xff\x2f\x00'
    midi = b'MThd' + struct.pack('>IHHH', 6, 0, 1, ticks) + b'MTrk' + struct.pack('>I', len(track)) + track
    with tempfile.TemporaryDirectory() as folder:
        score, sound = Path(folder, 'score.mid'), Path(folder, 'sound.raw')
        score.write_bytes(midi)
        subprocess.run(['fluidsynth', '-ni', '-q', '-C', '0', '-R', '1', '-g', '0.4', '-r', str(RATE), '-T', 'raw',
                        '-O', 'float', '-o', 'synth.reverb.room-size=0.55', '-o', 'synth.reverb.damp=0.5',
                        '-o', 'synth.reverb.level=0.5',
                        '-o', 'synth.dynamic-sample-loading=1', '-F', str(sound), FONT, str(score)],
                       check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
        samples = np.fromfile(sound, np.float32).reshape(-1, 2).astype(float)
    length = round(seconds * RATE)
    return np.pad(samples, ((0, max(0, length - len(samples))), (0, 0)))[:length]


def _variable(number):
    out = bytes([number & 0x7F])
    while number := number >> 7:
        out = bytes([number & 0x7F | 0x80]) + out
    return out
