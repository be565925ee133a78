"""All clips: how long they last and the pose at every moment."""
import numpy as np

from motion import Pose, keys, pulse, wave


def blink(t, *moments):
    return max(pulse(t, at, 0.11) for at in moments)


def idle(t):
    """Breathes, looks about a little, blinks. Four seconds that repeat."""
    breath = wave(t, 2.0)
    sway = wave(t, 4.0)
    return Pose(hips=(0.003 * sway, -0.0035 + 0.0025 * breath, 0), hips_turn=(0, 0, -1.2 * sway),
                spine=(0.6 * breath, 0, 1.0 * sway), chest=(-1.2 * breath, 0, 0.8 * sway),
                head=(1.2 * wave(t, 2.0, -0.12), 5 * wave(t, 4.0, 0.1), 1.8 * wave(t, 4.0, -0.15)),
                left_hand=(0.134 + 0.002 * breath, 0.317 + 0.003 * wave(t, 2, -0.1), 0.016 + 0.003 * sway),
                right_hand=(-0.134 - 0.002 * breath, 0.317 + 0.003 * wave(t, 2, -0.1), 0.016 - 0.003 * sway),
                smile=0.15 + 0.1 * sway, eyelids=blink(t, 1.1, 3.3))


def stride(t, period, reach, lift, lean, swing, bounce):
    """Walking and running: the legs half a period apart, arms against them."""
    def foot(side, phase):
        u = (t / period + phase) % 1.0
        if u < 0.5:  # on the floor, carried back
            z, y, toes = reach * (1 - 4 * u), 0.0, -12 * max(0, 1 - u / 0.12) + 22 * max(0, (u - 0.38) / 0.12)
        else:
            w = (u - 0.5) * 2
            ease = w * w * (3 - 2 * w)
            z, y, toes = reach * (-1 + 2 * ease), lift * np.sin(np.pi * w) ** 1.2, 22 + (-34) * ease + 18 * np.sin(np.pi * w)
        return (side * 0.043, 0.048 + y + max(0, toes) * 0.0004, -0.006 + z), (toes, 0, 0)

    (left, left_toes), (right, right_toes) = foot(1, 0.0), foot(-1, 0.5)
    beat = np.cos(4 * np.pi * (t / period - 0.06))
    arms = np.cos(2 * np.pi * t / period)  # 1: the left foot is in front
    return Pose(hips=(-0.006 * np.sin(2 * np.pi * t / period), -0.010 - bounce * beat, 0),
                hips_turn=(lean * 0.4, -6 * arms, 3 * np.sin(2 * np.pi * t / period)),
                spine=(lean * 0.3, 5 * arms, -2 * np.sin(2 * np.pi * t / period)), chest=(lean * 0.3, 6 * arms, 0),
                head=(-lean * 0.8 + 2 * beat, -4 * arms, 2.5 * np.sin(2 * np.pi * t / period)),
                left_hand=(0.132, 0.322 + 0.012 * abs(arms), 0.020 - swing * arms),
                right_hand=(-0.132, 0.322 + 0.012 * abs(arms), 0.020 + swing * arms),
                left_foot=left, right_foot=right, left_toes=left_toes, right_toes=right_toes,
                smile=0.35, eyelids=0)


def walk(t):
    return stride(t, 0.6, 0.062, 0.030, 5, 0.058, 0.007)


CLIPS = {
    "TK_idle2": (4.0, idle),
    "TK_walk1": (0.6, walk),
}
