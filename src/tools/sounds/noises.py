"""Sounds that no instrument makes: knocks, pops, rushing air, water, leaves. All are mono samples."""
import zlib

import numpy as np

from finish import faded
from score import RATE, Score, beats


def _time(seconds):
    return np.arange(round(seconds * RATE)) / RATE


def _noise(seconds, name):
    return np.random.default_rng(zlib.crc32(repr(name).encode())).standard_normal(round(seconds * RATE))


def notes(instrument, text, tempo=300, tail=0.8, velocity=88, **how):
    """Plays a line of a score, `tempo` notes a minute. What still rings at the end dies away."""
    line = Score(tempo, beats(text)).play(instrument, text, velocity=velocity, **how).render(tail)
    return faded(line, 0.25).mean(axis=1)


def mix(*sounds):
    """Adds up sounds, each (seconds from the start, loudness, samples)."""
    ends = [round(at * RATE) + len(sound) for at, _, sound in sounds]
    out = np.zeros(max(ends))
    for (at, loudness, sound), end in zip(sounds, ends):
        out[end - len(sound):end] += loudness * sound / (abs(sound).max() or 1)
    return out


def swell(sound, rise, fall=None):
    """Comes up in `rise` seconds, and goes down again during the last `fall`."""
    fall = len(sound) / RATE - rise if fall is None else fall
    time, end = _time(len(sound) / RATE), len(sound) / RATE
    return sound * np.minimum(np.clip(time / max(rise, 1e-4), 0, 1), np.clip((end - time) / fall, 0, 1)) ** 1.6


def pop(start, end, seconds=0.09, soft=0.004):
    """The pop of a bubble or a cork: a tone that slides and dies away."""
    time = _time(seconds)
    slide = end + (start - end) * np.exp(-time * 5 / seconds)
    return np.sin(2 * np.pi * np.cumsum(slide) / RATE) * np.exp(-time * 5 / seconds) * np.clip(time / soft, 0, 1)


def wood(frequency, seconds=0.16, hard=0.3):
    """A knock on a small block or box."""
    time = _time(seconds)
    out = sum(weight * np.sin(2 * np.pi * frequency * factor * time) * np.exp(-time * speed / seconds)
              for factor, weight, speed in ((1, 1, 7), (2.57, 0.4, 14), (4.9, 0.18, 26)))
    click = band(seconds, [(0, frequency * 4)], 0.6, (frequency, 'wood')) * np.exp(-time * 420)
    return (out + hard * click / abs(click).max()) * np.clip(time / 0.0008, 0, 1)


def bell(frequency, seconds=1.2, bright=0.3):
    """A small brass bell, not shrill."""
    time = _time(seconds)
    return sum(weight * np.sin(2 * np.pi * frequency * factor * time) * np.exp(-time * speed / seconds)
               for factor, weight, speed in ((1, 1, 5), (2.0, 0.35, 7), (2.99, bright, 11), (4.2, bright / 2, 18))
               ) * np.clip(time / 0.002, 0, 1)


def band(seconds, path, width, name):
    """Noise around a frequency that moves along `path` [(seconds, hertz)]; `width` in octaves."""
    size, hop = 1024, 256
    noise = np.pad(_noise(seconds, name), size)
    window = np.hanning(size + 1)[:-1]
    frequencies = np.maximum(np.fft.rfftfreq(size, 1 / RATE), 1)
    out = np.zeros(len(noise))
    for start in range(0, len(noise) - size, hop):
        now = (start - size / 2) / RATE
        middle = 2 ** np.interp(now, [t for t, _ in path], [np.log2(f) for _, f in path])
        shape = np.exp(-(np.log2(frequencies / middle) / width) ** 2)
        out[start:start + size] += window * np.fft.irfft(np.fft.rfft(window * noise[start:start + size]) * shape)
    return out[size:-size]


def whoosh(seconds, path, width=0.7, rise=0.4):
    """Something light passing through the air; `rise` is how much of the time it comes nearer."""
    return swell(band(seconds, path, width, tuple(path)), rise * seconds)


def scatter(seconds, count, make, name, crowd=1.0):
    """Many small sounds: `make(random)` gives one; `crowd` above 1 puts more of them at the start."""
    random = np.random.default_rng(zlib.crc32(name.encode()))
    return mix(*[(seconds * random.random() ** crowd, random.uniform(0.3, 1), make(random)) for _ in range(count)])


def leaves(seconds, count, name, crowd=1.3):
    return scatter(seconds, count, lambda r: swell(band(0.07, [(0, r.uniform(2200, 5200))], 0.5, r.random()), 0.01),
                   name, crowd)


def water(seconds, count, name, crowd=2.0):
    def drop(random):
        low = random.uniform(350, 1100)
        return pop(low, low * random.uniform(1.3, 2.0), random.uniform(0.05, 0.12))
    return scatter(seconds, count, drop, name, crowd)


def coins(count, seconds, name, crowd=1.0):
    def coin(random):
        return bell(random.choice([1568, 1760, 2093, 2349, 2637]), random.uniform(0.2, 0.4), 0.2)
    return scatter(seconds, count, coin, name, crowd)
