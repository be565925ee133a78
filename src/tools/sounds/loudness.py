"""How loud something seems."""
import numpy as np

RATE = 44100  # samples a second, everywhere


def _weighted(sound):
    """The sound with less bass and treble, as ears hear it."""
    spectrum = np.fft.rfft(sound, axis=0)
    f2 = np.fft.rfftfreq(len(sound), 1 / RATE) ** 2
    weight = 1.26 * 12194 ** 2 * f2 ** 2 / ((f2 + 20.6 ** 2) * np.sqrt((f2 + 107.7 ** 2) * (f2 + 737.9 ** 2))
                                            * (f2 + 12194 ** 2))
    weight = np.sqrt(weight)  # half the usual weighting, which is meant for very soft sounds
    return np.fft.irfft(spectrum * (weight if sound.ndim == 1 else weight[:, None]), len(sound), axis=0)


def loudness(sound):
    """The loudness of the loudest tenth of all 80 ms moments, by which clicks and music compare well."""
    energy = (_weighted(np.pad(sound, ((0, RATE // 8),) + ((0, 0),) * (sound.ndim - 1))) ** 2)
    energy = energy if energy.ndim == 1 else energy.mean(axis=1)
    sums = np.concatenate([[0], np.cumsum(energy)])
    window = round(0.08 * RATE)
    moments = np.sort((sums[window:] - sums[:-window])[::441] / window)
    return 10 * np.log10(moments[-max(1, len(moments) // 10):].mean() + 1e-15)
