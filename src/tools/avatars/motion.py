"""Poses for the skeleton, solved from a few handles, and clips made of them."""
from dataclasses import dataclass, fields, replace

import numpy as np

import glb
from skeleton import INDEX, JOINT, NAMES, PARENT

FRAMES = 24  # per second


@dataclass
class Pose:
    """Angles in degrees as (nod, turn, tilt): down, to the figure's left, to its left shoulder.

    Hands are wrists, given where they would be if the chest were at rest, so the chest carries them
    along; feet are ankles in the model's space. `elbow` and `knee` say where the joint points.
    """
    hips: tuple = (0, 0, 0)       # offset from where they are at rest
    hips_turn: tuple = (0, 0, 0)
    spine: tuple = (0, 0, 0)
    chest: tuple = (0, 0, 0)
    neck: tuple = (0, 0, 0)
    head: tuple = (0, 0, 0)
    left_hand: tuple = (0.134, 0.316, 0.016)
    right_hand: tuple = (-0.134, 0.316, 0.016)
    left_elbow: tuple = (0.5, 0, -1)
    right_elbow: tuple = (-0.5, 0, -1)
    left_palm: tuple = (0, 0, 0)
    right_palm: tuple = (0, 0, 0)
    left_shoulder: float = 0.0    # shrugs by degrees
    right_shoulder: float = 0.0
    left_foot: tuple = (0.049, 0.048, -0.006)
    right_foot: tuple = (-0.049, 0.048, -0.006)
    left_toes: tuple = (0, 0, 0)
    right_toes: tuple = (0, 0, 0)
    left_knee: tuple = (0.12, 0, 1)
    right_knee: tuple = (-0.12, 0, 1)
    # the face
    eyelids: float = 0.0
    smile: float = 0.0
    mouth_open: float = 0.0
    brows_up: float = 0.0
    happy_eyes: float = 0.0


LOOK_UP = 8  # degrees: players see the figures from above, and want to be looked at
FACE = ("eyelids", "smile", "mouth_open", "brows_up", "happy_eyes")


def turn(nod=0.0, yaw=0.0, tilt=0.0):
    x, y, z = np.radians([nod, yaw, -tilt])
    rx = np.array([[1, 0, 0], [0, np.cos(x), -np.sin(x)], [0, np.sin(x), np.cos(x)]])
    ry = np.array([[np.cos(y), 0, np.sin(y)], [0, 1, 0], [-np.sin(y), 0, np.cos(y)]])
    rz = np.array([[np.cos(z), -np.sin(z), 0], [np.sin(z), np.cos(z), 0], [0, 0, 1]])
    return ry @ rx @ rz


def solve(pose):
    """The rotations of all bones relative to their parents (n, 3, 3), and the hips' position."""
    world = {name: np.eye(3) for name in NAMES}
    place = {"Root": np.zeros(3)}

    def set_bone(name, matrix):
        parent = NAMES[PARENT[INDEX[name]]]
        place.setdefault(name, place[parent] + world[parent] @ (JOINT[INDEX[name]] - JOINT[INDEX[parent]]))
        world[name] = matrix

    place["Hips"] = JOINT[INDEX["Hips"]] + np.array(pose.hips, float)
    set_bone("Hips", turn(*pose.hips_turn))
    for name, parent, angles in (("Spine", "Hips", pose.spine), ("Chest", "Spine", pose.chest),
                                 ("Neck", "Chest", pose.neck), ("Head", "Neck", pose.head)):
        set_bone(name, world[parent] @ turn(*angles))
    world["Head"] = world["Head"] @ turn(-LOOK_UP)
    chest, chest_at = world["Chest"], place["Chest"]
    for tag, side, hand, elbow, palm, shrug, foot, toes, knee in (
            ("_L", 1, pose.left_hand, pose.left_elbow, pose.left_palm, pose.left_shoulder, pose.left_foot,
             pose.left_toes, pose.left_knee),
            ("_R", -1, pose.right_hand, pose.right_elbow, pose.right_palm, pose.right_shoulder, pose.right_foot,
             pose.right_toes, pose.right_knee)):
        set_bone("Shoulder" + tag, chest @ turn(tilt=-side * shrug))
        target = chest_at + chest @ (np.array(hand, float) - JOINT[INDEX["Chest"]])
        _bend(set_bone, place, ("UpperArm" + tag, "LowerArm" + tag, "Hand" + tag), target, chest @ np.array(elbow, float), 1)
        set_bone("Hand" + tag, world["LowerArm" + tag] @ turn(*palm))
        _bend(set_bone, place, ("UpperLeg" + tag, "LowerLeg" + tag, "Foot" + tag), np.array(foot, float),
              np.array(knee, float), -1)
        set_bone("Foot" + tag, turn(*toes))
    local = [world[name] if PARENT[i] < 0 else world[NAMES[PARENT[i]]].T @ world[name] for i, name in enumerate(NAMES)]
    return np.array(local), place["Hips"]


def _bend(set_bone, place, bones, target, pole, forward):
    """Bends a limb of two bones so that it ends at the target; its joint points to the pole."""
    upper, lower, end = (JOINT[INDEX[bone]] for bone in bones)
    set_bone(bones[0], np.eye(3))
    start = place[bones[0]]
    a, b = np.linalg.norm(lower - upper), np.linalg.norm(end - lower)
    way = target - start
    reach = np.clip(np.linalg.norm(way), abs(a - b) + 1e-4, (a + b) * 0.998)
    way = way / max(np.linalg.norm(way), 1e-9)
    out = pole - (pole @ way) * way
    out /= max(np.linalg.norm(out), 1e-9)
    along = (a * a - b * b + reach * reach) / (2 * reach)
    joint = along * way + np.sqrt(max(a * a - along * along, 0)) * out
    hinge = np.cross(joint, reach * way - joint)
    hinge /= max(np.linalg.norm(hinge), 1e-9)
    for bone, rest, now in ((bones[0], lower - upper, joint), (bones[1], end - lower, reach * way - joint)):
        rest_hinge = np.cross(rest, [0, 0, forward])
        set_bone(bone, _frame(now, hinge) @ _frame(rest, rest_hinge).T)


def _frame(along, hinge):
    x = along / np.linalg.norm(along)
    y = hinge - (hinge @ x) * x
    y /= np.linalg.norm(y)
    return np.column_stack([x, y, np.cross(x, y)])


def quaternion(m):
    """(x, y, z, w) of a rotation."""
    k = np.array([[m[0, 0] - m[1, 1] - m[2, 2], 0, 0, 0], [m[0, 1] + m[1, 0], m[1, 1] - m[0, 0] - m[2, 2], 0, 0],
                  [m[0, 2] + m[2, 0], m[1, 2] + m[2, 1], m[2, 2] - m[0, 0] - m[1, 1], 0],
                  [m[2, 1] - m[1, 2], m[0, 2] - m[2, 0], m[1, 0] - m[0, 1], m.trace()]]) / 3
    return np.linalg.eigh(k)[1][:, -1]


# ---- files ---------------------------------------------------------------------------------------------
def _fewer(times, values, error):
    """The keys that are needed for straight lines between them to stay within the error."""
    keep = [0]
    while keep[-1] < len(times) - 1:
        first, last = keep[-1], keep[-1] + 1
        while last + 1 < len(times):
            t = ((times[first:last + 2] - times[first]) / (times[last + 1] - times[first]))[:, None]
            if np.abs(values[first] * (1 - t) + values[last + 1] * t - values[first:last + 2]).max() > error:
                break
            last += 1
        keep.append(last)
    return np.array(keep)


def write(body_path, face_path, clips):
    """clips: name -> (seconds, function of the time giving a Pose)."""
    body, face = glb.File(), glb.File()
    body.node("Avatar_animations", children=[1])
    first = body.bones()
    face.node("Avatar_face_animations", children=[1])
    face.node("HEAD", mesh=0)
    # Weights can be animated only on a mesh with blend shapes: this is the smallest possible one.
    speck = face.array(np.zeros((3, 3)), bounds=True)
    face.json["meshes"] = [{"name": "HEAD", "primitives": [{"attributes": {"POSITION": speck},
                                                           "targets": [{"POSITION": speck}] * len(FACE)}],
                            "weights": [0.0] * len(FACE), "extras": {"targetNames": list(FACE)}}]
    body.json["animations"], face.json["animations"] = [], []
    for name, (seconds, motion) in clips.items():
        times = np.linspace(0, seconds, max(2, round(seconds * FRAMES) + 1))
        poses = [motion(t) for t in times]
        solved = [solve(pose) for pose in poses]
        turns = np.array([[quaternion(m) for m in local] for local, _ in solved])
        for i in range(1, len(turns)):
            turns[i] *= np.where((turns[i] * turns[i - 1]).sum(axis=1) < 0, -1, 1)[:, None]
        clip = {"name": name, "channels": [], "samplers": []}
        _track(body, clip, first + INDEX["Hips"], "translation", times, np.array([at for _, at in solved]), 0.0006)
        for i in range(1, len(NAMES)):
            _track(body, clip, first + i, "rotation", times, turns[:, i], 0.0025)
        body.json["animations"].append(clip)
        clip = {"name": name, "channels": [], "samplers": []}
        _track(face, clip, 1, "weights", times, np.array([[getattr(p, n) for n in FACE] for p in poses], float), 0.01)
        face.json["animations"].append(clip)
    body.save(body_path)
    face.save(face_path)


def _track(file, clip, node, path, times, values, error):
    keys = _fewer(times, values, error)
    if len(keys) == 2 and np.abs(values - values[0]).max() <= error:
        keys = keys[[0, -1]]
    flat = values[keys].reshape(-1) if path == "weights" else values[keys]
    clip["samplers"].append({"input": file.array(times[keys], bounds=True), "output": file.array(flat)})
    clip["channels"].append({"sampler": len(clip["samplers"]) - 1, "target": {"node": node, "path": path}})


# ---- helpers for descriptions ------------------------------------------------------------------------------
def keys(t, *steps):
    """A value that eases from key to key: (time, value), ... Values are numbers or tuples."""
    times = [step[0] for step in steps]
    values = [np.asarray(step[1], float) for step in steps]
    i = int(np.clip(np.searchsorted(times, t, side="right") - 1, 0, len(steps) - 2))
    u = np.clip((t - times[i]) / (times[i + 1] - times[i]), 0, 1)
    u = u * u * (3 - 2 * u)
    return values[i] * (1 - u) + values[i + 1] * u


def mix(a, b, share):
    """The pose between two others."""
    def value(name):
        x, y = np.asarray(getattr(a, name), float), np.asarray(getattr(b, name), float)
        return x + (y - x) * share
    return Pose(**{field.name: value(field.name) for field in fields(Pose)})


def through(t, *steps):
    """Eases from pose to pose: (time, pose), ..."""
    times = [step[0] for step in steps]
    i = int(np.clip(np.searchsorted(times, t, side="right") - 1, 0, len(steps) - 2))
    u = np.clip((t - times[i]) / (times[i + 1] - times[i]), 0, 1)
    return mix(steps[i][1], steps[i + 1][1], u * u * (3 - 2 * u))


def facing(pose, degrees):
    """The whole pose turned to the figure's left."""
    about = turn(yaw=degrees)

    def turned(angles):
        return (angles[0], angles[1] + degrees, angles[2])

    return replace(pose, hips=about @ pose.hips, hips_turn=turned(pose.hips_turn),
                   left_foot=about @ pose.left_foot, right_foot=about @ pose.right_foot,
                   left_toes=turned(pose.left_toes), right_toes=turned(pose.right_toes),
                   left_knee=about @ pose.left_knee, right_knee=about @ pose.right_knee)


def wave(t, period, phase=0.0):
    return np.sin(2 * np.pi * (t / period + phase))


def pulse(t, at, width):
    """Rises to 1 at the given time and falls again."""
    u = np.clip(1 - abs(t - at) / width, 0, 1)
    return u * u * (3 - 2 * u)
