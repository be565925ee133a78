"""Turns samples into files that are all equally loud."""
import subprocess
import wave

import numpy as np

from loudness import RATE, loudness

LOUDNESS = -19.0  # decibels of the loudest moments, as an ear weighs them


def soften(sound, above=7000):
    """Takes the edge off: a gentle slope from `above` hertz on."""
    spectrum = np.fft.rfft(sound, axis=0)
    slope = 1 / np.sqrt(1 + (np.fft.rfftfreq(len(sound), 1 / RATE) / above) ** 4)
    return np.fft.irfft(spectrum * (slope if sound.ndim == 1 else slope[:, None]), len(sound), axis=0)


def leveled(sound):
    sound = sound * 10 ** ((LOUDNESS - loudness(sound)) / 20)
    over = abs(sound) > 0.6  # rounds off what would be cut
    sound[over] = np.sign(sound[over]) * (0.6 + 0.32 * np.tanh((abs(sound[over]) - 0.6) / 0.32))
    return sound


def trimmed(sound):
    """Without silence at the end, and without a click at either end."""
    heard = np.flatnonzero(abs(sound) > abs(sound).max() * 0.0016)
    sound = sound[:min(len(sound), heard[-1] + RATE // 20)].copy()
    fade = min(len(sound) // 4, round(0.03 * RATE))
    sound[-fade:] *= np.linspace(1, 0, fade)
    sound[:44] *= np.linspace(0, 1, 44)
    return sound


def faded(sound, seconds):
    """Dies away during its last seconds."""
    sound, fade = sound.copy(), round(seconds * RATE)
    sound[-fade:] *= np.linspace(1, 0, fade)[:, None] ** 1.5
    return sound


def write(path, sound, quality):
    """Writes an Ogg file; the same samples always give the same file."""
    samples = (np.clip(sound, -1, 1) * 32767).round().astype('<i2')
    temporary = path.with_suffix('.wav')
    with wave.open(str(temporary), 'wb') as file:
        file.setnchannels(1 if sound.ndim == 1 else 2)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes(samples.tobytes())
    subprocess.run(['oggenc', '-Q', '-s', '1', '-q', str(quality), '-o', str(path), str(temporary)], check=True)
    temporary.unlink()
