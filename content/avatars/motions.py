"""All clips: how long they last and the pose at every moment."""
from dataclasses import replace

import numpy as np

from motion import Pose, facing, keys, mix, pulse, through, wave

REST = Pose(smile=0.2)
ROOM_SCALE = 1.9
WALK, RUN = 0.56, 0.42  # seconds for two steps


def blink(t, *moments):
    return max(pulse(t, at, 0.11) for at in moments)


def during(t, seconds, rise=0.22):
    """0 at both ends of a clip, 1 in between."""
    u = np.clip(min(t, seconds - t) / rise, 0, 1)
    return u * u * (3 - 2 * u)


def sided(name, value, other):
    return {"left_" + name: value, "right_" + name: other}


def hands(x, y, z, **rest):
    """Both hands alike."""
    return {"left_hand": (x, y, z), "right_hand": (-x, y, z), **rest}


def feet(apart, forward=0.0, height=0.0):
    return {"left_foot": (0.049 + apart, 0.048 + height, -0.006 + forward),
            "right_foot": (-0.049 - apart, 0.048 + height, -0.006 + forward)}


# ---- standing and going -------------------------------------------------------------------------------------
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


def stride(t, period, speed, contact, lift, lean, swing, bounce):
    """Walking and running: the legs half a period apart, the arms swinging against them.

    A foot stands for the part `contact` of the period, and is carried back at `speed` (world units a second),
    so that it stays in place on the floor when the figure moves that fast.
    """
    reach = speed / ROOM_SCALE * period * contact / 2

    def foot(side, phase):
        u = (t / period + phase) % 1.0
        if u < contact:
            s = u / contact
            z, y, toes = reach * (1 - 2 * s), 0.0, -12 * max(0, 1 - s / 0.25) + 26 * max(0, (s - 0.7) / 0.3)
        else:
            w = (u - contact) / (1 - contact)
            ease = w * w * (3 - 2 * w)
            z, y, toes = reach * (-1 + 2 * ease), lift * np.sin(np.pi * w) ** 1.2, 26 - 38 * ease + 18 * np.sin(np.pi * w)
        return (side * 0.043, 0.048 + y + max(0, toes) * 0.0008, -0.006 + z), (toes, 0, 0)

    (left, left_toes), (right, right_toes) = foot(1, 0.0), foot(-1, 0.5)
    beat = np.cos(4 * np.pi * (t / period - contact / 2))  # 1: in the middle of a contact
    arms = np.cos(2 * np.pi * t / period)  # 1: the left foot is in front
    return Pose(hips=(-0.006 * np.sin(2 * np.pi * t / period), -0.012 - bounce * beat, 0),
                hips_turn=(lean * 0.4, -6 * arms, 3 * np.sin(2 * np.pi * t / period)),
                spine=(lean * 0.3, 5 * arms, -2 * np.sin(2 * np.pi * t / period)), chest=(lean * 0.3, 6 * arms, 0),
                head=(-lean * 0.8 + 2 * beat, -4 * arms, 2.5 * np.sin(2 * np.pi * t / period)),
                left_hand=(0.132, 0.322 + 0.012 * abs(arms), 0.020 - swing * arms),
                right_hand=(-0.132, 0.322 + 0.012 * abs(arms), 0.020 + swing * arms),
                left_foot=left, right_foot=right, left_toes=left_toes, right_toes=right_toes,
                smile=0.35, eyelids=0)


def walk(t):
    """Crosses a cell of a room (0.5) in one step of the server's (0.3 s)."""
    return stride(t, WALK, 0.5 / 0.3, 0.36, 0.034, 5, 0.062, 0.009)


def run(t):
    """As fast as people go in the park."""
    pose = stride(t, RUN, 4.0, 0.22, 0.060, 14, 0.050, 0.016)
    arms = np.cos(2 * np.pi * t / RUN)
    return replace(pose, left_hand=(0.120, 0.385, 0.055 - 0.062 * arms), right_hand=(-0.120, 0.385, 0.055 + 0.062 * arms),
                   smile=0.5)


# ---- sitting ------------------------------------------------------------------------------------------------
# The seat is behind the root, 0.237 above the floor; its front edge lies 0.13 behind the root.
def seated(t):
    breath, swing = wave(t, 2.0), wave(t, 4.0)
    return Pose(hips=(0, 0.022 + 0.0015 * breath, -0.245), hips_turn=(-4, 0, 0), spine=(3 + 0.5 * breath, 0, 0), chest=(-1.0 * breath, 0, 0.6 * swing),
                head=(1.0 * wave(t, 2.0, -0.12), 6 * wave(t, 4.0, 0.1), 1.5 * swing),
                **hands(0.088, 0.332, 0.088, **sided("elbow", (0.7, 0, -0.6), (-0.7, 0, -0.6))),
                left_foot=(0.050, 0.198, -0.066 + 0.006 * swing), right_foot=(-0.050, 0.198, -0.066 - 0.006 * swing),
                left_toes=(-22 - 6 * swing, 0, 0), right_toes=(-22 + 6 * swing, 0, 0),
                **sided("knee", (0.1, 1, 1), (-0.1, 1, 1)), smile=0.3, eyelids=blink(t, 1.7, 3.6))


def sit(t):
    """A small hop backwards onto the seat."""
    crouch = Pose(hips=(0, -0.045, -0.030), hips_turn=(14, 0, 0), spine=(8, 0, 0), head=(-10, 0, 0), **hands(0.145, 0.36, -0.045), smile=0.4)
    air = Pose(hips=(0, 0.062, -0.150), hips_turn=(6, 0, 0), head=(4, 0, 0), **hands(0.175, 0.43, 0.02), smile=0.5,
               left_foot=(0.050, 0.150, -0.080), right_foot=(-0.050, 0.150, -0.080), **sided("knee", (0.1, 0.6, 1), (-0.1, 0.6, 1)))
    sunk = replace(seated(0), hips=(0, 0.012, -0.247), head=(7, 0, 0))
    return through(t, (0, REST), (0.16, crouch), (0.34, air), (0.50, sunk), (0.70, seated(0)))


# ---- gestures -----------------------------------------------------------------------------------------------
def clap(t):
    beat = 0.5 + 0.5 * np.cos(2 * np.pi * t / 0.27)  # 1: the hands are apart
    hop = 0.006 * abs(wave(t, 0.54))
    action = Pose(hips=(0, -0.006 + hop, 0), chest=(-3, 0, 0), head=(-3 + 3 * beat, 0, 3.5 * wave(t, 1.08)),
                  **hands(0.034 + 0.052 * beat, 0.432 + 0.006 * beat, 0.122 - 0.010 * beat, **sided("elbow", (1, -0.5, -0.3), (-1, -0.5, -0.3))),
                  smile=1.0, mouth_open=0.3, happy_eyes=1.0, brows_up=0.5)
    return mix(REST, action, during(t, 1.9))


def waving(t):
    """Both hands beside the head: one of them is in sight wherever the figure looks."""
    sway = wave(t, 0.40)
    action = Pose(hips=(0.006 * sway, -0.003, 0), chest=(-4, 0, 2 * sway), head=(-2, 0, 4 * sway),
                  left_hand=(0.188 + 0.030 * sway, 0.588 - 0.012 * abs(sway), 0.070), right_hand=(-0.188 + 0.030 * sway, 0.588 - 0.012 * abs(sway), 0.070),
                  **sided("elbow", (1, -0.8, 0), (-1, -0.8, 0)), left_palm=(0, 0, -16 * sway), right_palm=(0, 0, -16 * sway),
                  left_shoulder=12, right_shoulder=12, smile=0.9, mouth_open=0.25, brows_up=0.7)
    return mix(REST, action, during(t, 1.4, 0.25))


def laugh(t):
    shake = wave(t, 0.2)
    action = Pose(hips=(0, -0.012 + 0.004 * shake, 0), hips_turn=(-3, 0, 0), spine=(-5, 0, 0), chest=(-4 + 2.5 * shake, 0, 0),
                  head=(-11 + 3 * shake, 0, 4 * wave(t, 1.2)), left_shoulder=6 + 5 * shake, right_shoulder=6 + 5 * shake,
                  **hands(0.052, 0.372 + 0.004 * shake, 0.112, **sided("elbow", (1, -0.3, -0.3), (-1, -0.3, -0.3))),
                  smile=1.0, mouth_open=0.85 + 0.15 * shake, happy_eyes=1.0, brows_up=0.6)
    return mix(REST, action, during(t, 1.2, 0.18))


def talk(t):
    """Explains something with both hands."""
    tell = wave(t, 1.2)
    action = Pose(hips=(0.003 * tell, -0.003, 0), chest=(0, 4 * tell, 0), head=(2 * wave(t, 0.6), 5 * tell, 3 * wave(t, 1.2, 0.2)),
                  left_hand=(0.135 + 0.018 * tell, 0.418 + 0.022 * wave(t, 0.6), 0.098), right_hand=(-0.135 + 0.018 * tell, 0.418 - 0.022 * wave(t, 0.6), 0.098),
                  left_palm=(0, 0, -14), right_palm=(0, 0, 14), **sided("elbow", (0.7, -0.6, -0.6), (-0.7, -0.6, -0.6)),
                  smile=0.35, mouth_open=0.35 + 0.35 * wave(t, 0.3) * wave(t, 0.8, 0.1), brows_up=0.3 + 0.3 * tell, eyelids=blink(t, 1.25))
    return mix(REST, action, during(t, 2.4, 0.3))


def idea(t):
    """Thinks, then has it: a finger goes up."""
    think = Pose(hips=(0.004, -0.004, 0), chest=(3, 0, -2), head=(2, 10, -9), right_hand=(-0.060, 0.500, 0.118), right_elbow=(-1, -1, 0),
                 left_hand=(0.050, 0.385, 0.110), left_elbow=(1, -0.4, -0.3), smile=0.1, brows_up=0.6)
    found = Pose(hips=(0, 0.004, 0), chest=(-5, 0, 3), head=(-8, 0, 3), right_hand=(-0.188, 0.590, 0.070), right_elbow=(-1, -0.6, 0),
                 right_shoulder=12, left_hand=(0.145, 0.335, 0.0), smile=1.0, mouth_open=0.45, brows_up=1.0)
    return through(t, (0, REST), (0.30, think), (0.95, think), (1.15, found), (1.85, found), (2.2, REST))


def lovely(t):
    """Both hands on the heart, swaying with delight."""
    sway = wave(t, 1.1)
    action = Pose(hips=(0.008 * sway, -0.003 + 0.004 * abs(sway), 0), hips_turn=(0, 0, -3 * sway), chest=(-3, 0, 4 * sway), head=(-4, 0, 9 * sway),
                  left_hand=(0.030, 0.440, 0.098), right_hand=(-0.022, 0.424, 0.106), **sided("elbow", (1, -0.4, -0.2), (-1, -0.4, -0.2)),
                  left_shoulder=6, right_shoulder=6, smile=1.0, happy_eyes=1.0, brows_up=0.6)
    return mix(REST, action, during(t, 2.2, 0.3))


def shake(t):
    """Takes hold of a tree with both hands and throws the whole body to and fro."""
    pull = wave(t - 0.12, 0.24)
    action = Pose(hips=(0, -0.022, 0.020 * pull), hips_turn=(9 + 7 * pull, 0, 0), chest=(4 + 6 * pull, 0, 0), head=(-10 - 9 * pull, 0, 0),
                  **hands(0.058, 0.486 + 0.010 * pull, 0.142 + 0.022 * pull, **sided("elbow", (1, -0.5, -0.3), (-1, -0.5, -0.3))),
                  left_foot=(0.056, 0.048, 0.040), right_foot=(-0.056, 0.048, -0.058), right_toes=(10, 0, 0),
                  smile=0.7, mouth_open=0.25 + 0.2 * pull, brows_up=0.5)
    return mix(REST, action, during(t, 0.96, 0.12))


def jump(t):
    crouch = Pose(hips=(0, -0.062, 0), hips_turn=(10, 0, 0), spine=(8, 0, 0), head=(-8, 0, 0), **hands(0.140, 0.36, -0.060), smile=0.3)
    high = Pose(hips=(0, 0.130, 0), hips_turn=(-4, 0, 0), chest=(-6, 0, 0), head=(-6, 0, 0), **hands(0.192, 0.588, 0.064, **sided("elbow", (1, 0, -0.4), (-1, 0, -0.4))),
                **feet(0.022, -0.030, 0.140), left_toes=(28, 0, 0), right_toes=(28, 0, 0), smile=1.0, mouth_open=0.7, happy_eyes=0.6, brows_up=0.8)
    land = Pose(hips=(0, -0.046, 0), hips_turn=(8, 0, 0), head=(4, 0, 0), **hands(0.165, 0.40, 0.02), smile=0.8)
    return through(t, (0, REST), (0.20, crouch), (0.42, high), (0.50, high), (0.70, land), (1.0, REST))


def victory(t):
    """Fists up, hopping. One second that repeats."""
    up = abs(wave(t, 1.0))
    return Pose(hips=(0, -0.022 + 0.075 * up, 0), chest=(-5, 6 * wave(t, 1.0), 0), head=(-5, 0, 5 * wave(t, 1.0)),
                **hands(0.190, 0.575 + 0.025 * up, 0.064, **sided("elbow", (1, -0.3, 0), (-1, -0.3, 0))),
                **feet(0.012, 0, max(0.0, 0.070 * up - 0.018)), left_toes=(22 * up, 0, 0), right_toes=(22 * up, 0, 0),
                smile=1.0, mouth_open=0.6, happy_eyes=1.0, brows_up=0.6)


def fall(t):
    """Rows with arms and legs in the air."""
    row, kick = 2 * np.pi * t / 0.5, wave(t, 0.5)
    return Pose(hips=(0, 0.020, 0), hips_turn=(-10, 0, 4 * kick), head=(6, 6 * kick, 0),
                left_hand=(0.190, 0.520 + 0.045 * np.sin(row), 0.070 + 0.045 * np.cos(row)), right_hand=(-0.190, 0.520 - 0.045 * np.sin(row), 0.070 - 0.045 * np.cos(row)),
                left_foot=(0.068, 0.095 + 0.020 * kick, 0.045 * kick), right_foot=(-0.068, 0.095 - 0.020 * kick, -0.045 * kick),
                left_toes=(25, 0, 0), right_toes=(25, 0, 0), smile=0.0, mouth_open=0.9, brows_up=1.0)


# ---- music --------------------------------------------------------------------------------------------------
def guitar(t):
    """An invisible guitar, a big finish."""
    strum, beat = wave(t, 0.445), abs(wave(t, 0.89))
    play = Pose(hips=(0.010 * wave(t, 1.78), -0.020 + 0.010 * beat, 0), hips_turn=(-4, -12, 0), spine=(-3, 0, 0), chest=(0, -6, -4),
                head=(4 + 7 * beat, 14, 4), left_hand=(0.172, 0.448 + 0.010 * wave(t, 1.78), 0.085), left_elbow=(0.6, -1, 0), left_palm=(0, 0, -20),
                right_hand=(-0.052, 0.352 + 0.030 * strum, 0.122), right_elbow=(-1, 0.2, -0.4), **feet(0.022), right_toes=(-14 * beat, 0, 0),
                smile=1.0, mouth_open=0.2 * beat, happy_eyes=1.0, brows_up=0.5)
    finish = Pose(hips=(0, -0.028, 0), hips_turn=(-10, -10, 0), spine=(-6, 0, 0), head=(-10, 6, 0), left_hand=(0.176, 0.470, 0.075), left_elbow=(0.6, -1, 0),
                  right_hand=(-0.192, 0.588, 0.064), right_elbow=(-1, -0.4, 0), right_shoulder=12, **feet(0.034), smile=1.0, mouth_open=0.8, happy_eyes=1.0)
    pose = mix(play, finish, keys(t, (0, 0), (4.9, 0), (5.15, 1), (6.23, 1)))
    return mix(REST, pose, during(t, 6.23, 0.35))


OUT, IN = (0.102, 0.448, 0.138), (0.102, 0.462, 0.142)
SHOULDER, NAPE, HIP = (-0.048, 0.448, 0.098), (0.158, 0.592, -0.052), (0.118, 0.330, 0.052)


def macarena(t):
    """Arms out, palms up, shoulders, head, hips: one hand after the other; then a wiggle and a hop."""
    places = (OUT, IN, SHOULDER, NAPE, HIP)
    step = 0.48
    def hand(first):
        times = [(0, Pose().left_hand)]
        for i, place in enumerate(places):
            start = 0.15 + (2 * i + first) * step
            times += [(start, times[-1][1]), (start + 0.24, place)]
        return keys(t, *times, (7.0, places[-1]))

    def palm(first):
        start = 0.15 + (2 + first) * step
        return keys(t, (0, 0), (start, 0), (start + 0.24, 1), (start + 2 * step, 1), (start + 2 * step + 0.2, 0), (7.0, 0))

    right, left = hand(0), hand(1)
    wiggle = keys(t, (0, 0), (5.0, 0), (5.2, 1), (6.2, 1), (6.35, 0), (7.0, 0))
    hop = pulse(t, 6.52, 0.2)
    beat = abs(wave(t, 2 * step, 0.1))
    action = Pose(hips=(0.024 * wiggle * wave(t, 0.48), -0.014 + 0.007 * beat + 0.075 * hop, 0), hips_turn=(0, 10 * wiggle * wave(t, 0.48), -9 * wiggle * wave(t, 0.48)),
                  chest=(0, -8 * wiggle * wave(t, 0.48), 6 * wiggle * wave(t, 0.48)), head=(2 * beat, 0, 4 * wave(t, 4 * step)),
                  left_hand=left, right_hand=right * (-1, 1, 1), left_palm=(0, 0, -60 * palm(1)), right_palm=(0, 0, 60 * palm(0)),
                  **sided("elbow", (1, -0.6, -0.3), (-1, -0.6, -0.3)), **feet(0.008, 0, 0.070 * hop),
                  smile=0.8, mouth_open=0.3 * beat + 0.4 * hop, happy_eyes=wiggle)
    return mix(REST, action, during(t, 7.0, 0.2))


def flair(t):
    """A leap with two turns in the air, and a pose to be admired."""
    wind = Pose(hips=(0, -0.058, 0), hips_turn=(8, -30, 0), chest=(0, -16, 0), head=(0, 20, 0), left_hand=(0.075, 0.420, 0.115), right_hand=(-0.165, 0.400, -0.060), **feet(0.012), smile=0.3)
    spin = Pose(hips=(0, 0.120, 0), head=(-4, 0, 0), **hands(0.050, 0.440, 0.105, **sided("elbow", (1, -0.4, -0.2), (-1, -0.4, -0.2))),
                left_foot=(0.024, 0.175, -0.010), right_foot=(-0.024, 0.195, -0.020), left_toes=(30, 0, 0), right_toes=(30, 0, 0), smile=0.8, eyelids=0.6)
    land = Pose(hips=(0, -0.070, 0), hips_turn=(12, 0, 0), head=(-6, 0, 0), **hands(0.185, 0.430, 0.03), **feet(0.038), smile=0.6)
    proud = Pose(hips=(0.016, -0.016, 0), hips_turn=(0, 12, -5), chest=(-6, 0, -5), head=(-6, -10, -6), right_hand=(-0.192, 0.588, 0.064), right_elbow=(-1, -0.3, 0), right_shoulder=12,
                 left_hand=(0.112, 0.345, 0.040), left_elbow=(1, 0, -0.3), **feet(0.030), right_toes=(0, -20, 0), smile=1.0, mouth_open=0.4, happy_eyes=0.8)
    pose = through(t, (0, REST), (0.45, wind), (0.80, spin), (1.35, spin), (1.60, land), (1.95, proud), (3.15, proud), (3.5, REST))
    return facing(pose, keys(t, (0, 0), (0.45, 0), (1.55, 720), (3.5, 720)))


def silly(t):
    """A chicken: elbows flap, knees knock, the head pecks."""
    flap, knock, peck = wave(t, 0.48), wave(t, 0.96), max(0, wave(t, 0.48, 0.2))
    action = Pose(hips=(0.016 * knock, -0.036 + 0.014 * flap, -0.012), hips_turn=(12, 0, 5 * knock), spine=(2, 0, 0), chest=(-6, 0, -4 * knock),
                  head=(-8 + 14 * peck, 12 * knock, 0), neck=(4 * peck, 0, 0),
                  **hands(0.088, 0.452 + 0.018 * flap, 0.058, **sided("elbow", (1, 0.35 * flap, -0.3), (-1, 0.35 * flap, -0.3))),
                  **feet(0.020), left_knee=(0.55 * knock, 0, 1), right_knee=(0.55 * knock, 0, 1), left_toes=(0, 16, 0), right_toes=(0, -16, 0),
                  smile=0.9, mouth_open=0.5 * peck, brows_up=0.9, happy_eyes=0.0)
    return mix(REST, action, during(t, 3.833, 0.25))


def dance_sway(t):
    """From one foot to the other, the arms swinging along. Two seconds that repeat."""
    side, beat = wave(t, 2.0), abs(wave(t, 1.0))
    return Pose(hips=(0.032 * side, -0.020 + 0.010 * beat, 0), hips_turn=(0, 8 * side, -6 * side), chest=(0, 8 * side, 7 * side), head=(3 * beat, -8 * side, 5 * side),
                left_hand=(0.140 + 0.022 * side, 0.410 + 0.030 * side, 0.080), right_hand=(-0.140 + 0.022 * side, 0.410 - 0.030 * side, 0.080),
                **sided("elbow", (0.8, -0.4, -0.7), (-0.8, -0.4, -0.7)),
                left_foot=(0.062, 0.048 + 0.018 * max(0, -side), -0.006), right_foot=(-0.062, 0.048 + 0.018 * max(0, side), -0.006),
                left_toes=(20 * max(0, -side), 0, 0), right_toes=(20 * max(0, side), 0, 0), smile=0.9, brows_up=0.3, happy_eyes=during(t - 1.2, 0.6, 0.1))


def dance_roof(t):
    """Hands push the ceiling up, knees bounce. One second that repeats."""
    push = 0.5 - 0.5 * np.cos(2 * np.pi * t / 0.5)
    side = wave(t, 1.0)
    return Pose(hips=(0.010 * side, -0.038 + 0.026 * push, 0), hips_turn=(4, 0, 0), chest=(-5, 0, 3 * side), head=(6 - 9 * push, 0, 5 * side),
                **hands(0.180 + 0.012 * push, 0.528 + 0.060 * push, 0.070, **sided("elbow", (1, -0.8, 0), (-1, -0.8, 0))),
                **feet(0.018), smile=0.9, mouth_open=0.4 * push, brows_up=0.4)


def dance_point(t):
    """One hand to the sky, then across to the hip, now right, now left. Four seconds that repeat."""
    def half(t, sign):
        up = 0.5 - 0.5 * np.cos(2 * np.pi * t / 1.0)
        point, hip = keys(up, (0, (-0.045, 0.350, 0.115)), (1, (0.192, 0.588, 0.064))), np.array((0.112, 0.338, 0.030))
        left, right = (point, hip) if sign > 0 else (hip, point)
        return Pose(hips=(-0.018 * sign, -0.020 + 0.010 * up, 0), hips_turn=(0, 10 * sign * (1 - 2 * up), 5 * sign), chest=(0, 8 * sign * (2 * up - 1), -5 * sign),
                    head=(5 - 12 * up, 10 * sign * up, 0), left_hand=left, right_hand=right * (-1, 1, 1), **sided("elbow", (1, -0.4, -0.1), (-1, -0.4, -0.1)),
                    **feet(0.024), smile=0.9, mouth_open=0.3 * up, happy_eyes=during(t - 1.2, 0.6, 0.1), brows_up=0.3)
    share = keys(t, (0, 0.5), (0.15, 0), (1.85, 0), (2.15, 1), (3.85, 1), (4.0, 0.5))
    return mix(half(t, 1), half(t, -1), float(share))


def rumba(t):
    """The hips draw an eight, a step to each side, the arms follow softly. Two seconds that repeat."""
    side, twist = wave(t, 2.0), wave(t, 1.0)
    return Pose(hips=(0.030 * side, -0.018, 0.010 * twist), hips_turn=(0, 14 * wave(t, 2.0, 0.15), -9 * side), chest=(-3, -10 * side, 7 * side), head=(-2, 8 * side, -4 * side),
                left_hand=(0.165 + 0.012 * twist, 0.450 + 0.050 * side, 0.070), right_hand=(-0.165 + 0.012 * twist, 0.450 - 0.050 * side, 0.070),
                **sided("elbow", (0.8, -0.7, -0.3), (-0.8, -0.7, -0.3)),
                left_foot=(0.058 + 0.012 * max(0, side), 0.048, 0.010 * side), right_foot=(-0.058 + 0.012 * min(0, side), 0.048, -0.010 * side),
                left_toes=(16 * max(0, -side), 0, 0), right_toes=(16 * max(0, side), 0, 0), smile=0.8, brows_up=0.3, eyelids=blink(t, 0.6))


CLIPS = {
    "TK_idle2": (4.0, idle),
    "TK_walk1": (WALK, walk),
    "TK_run": (RUN, run),
    "TK_sit": (0.7, sit),
    "TK_seated": (4.0, seated),
    "TK_talk1": (2.4, talk),
    "TK_jump": (1.0, jump),
    "Idea": (2.2, idea),
    "Lovely": (2.2, lovely),
    "TK_clap": (1.9, clap),
    "TK_wave": (1.4, waving),
    "TK_laugh": (1.2, laugh),
    "TK_shake": (0.96, shake),
    "Guitar_play": (6.23, guitar),
    "Macarena_dance": (7.0, macarena),
    "Flair": (3.5, flair),
    "Mayo_dance": (3.833, silly),
    "Rumba_dance": (2.0, rumba),
    "Dance_loop1": (2.0, dance_sway),
    "Dance_loop2": (1.0, dance_roof),
    "Dance_loop3": (4.0, dance_point),
    "TK_victory": (1.0, victory),
    "TK_fall": (0.5, fall),
}
