"""The poses of poses.toml, frame by frame, for a figure with its own stance and its own way to hold a weapon."""
import math
import pathlib
import tomllib

POSES = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
STAND, WALK, HURT, DIE = 2, 3, 7, 8  # as the game counts actions
LOOPS = STAND, WALK
BREATH = 0, .5, 1, 1, .5, 0
BREATH_MS, STEP_MS = 160, 60


def at_rest(wear) -> dict:
    return {**POSES["rest"], **POSES["stances"][wear["stance"]], **POSES["holds"][wear["hold"]]}


def stand(wear) -> list:
    rest, poses = at_rest(wear), []
    (x, y), (near_x, near_y), (far_x, far_y) = rest["hips"], rest["near_hand"], rest["far_hand"]
    for breath in BREATH:
        poses.append({**rest, "ms": BREATH_MS, "hips": [x, y + 1.7 * breath], "lean": rest["lean"] + 2.2 * breath,
                      "head": rest["head"] + 1.5 * breath, "near_hand": [near_x, near_y + 1.1 * breath],
                      "far_hand": [far_x, far_y + 1.4 * breath], "weapon": rest["weapon"] + 2.2 * breath})
    return poses


def walk(wear) -> list:
    """Eight frames; armies march fast."""
    rest, poses = at_rest(wear), []
    (near_x, near_y), (far_x, far_y) = rest["near_hand"], rest["far_hand"]
    for phase in (i * math.pi / 4 for i in range(8)):
        rise, swing = math.sin(2 * phase + .6), math.cos(phase)
        poses.append({**rest, "ms": STEP_MS, "hips": [0, 2.6 + 2 * rise], "lean": 7 + 1.2 * rise, "head": 1,
                      "near_foot": step(phase), "far_foot": step(phase + math.pi),
                      "near_hand": [near_x - 3 * swing, near_y + rise], "weapon": rest["weapon"] + 3 * swing,
                      "far_hand": [far_x + 4 * swing, far_y]})
    return poses


def step(phase) -> list:
    phase %= 2 * math.pi
    x = 23 * math.cos(phase) + 2
    if phase < math.pi:  # on the floor, moving back
        return [x, 0, -14 if phase < .3 else 16 if phase > 2.5 else 0]
    lifted = -math.sin(phase)
    return [x, 14 * lifted, 28 * lifted if phase < 4.9 else -16 * lifted]


def actions(wear) -> dict:
    """What this figure does, by the numbers of the game."""
    strikes = POSES["strikes"]
    own = strikes.get(wear.get("weapon"), strikes["usual"])
    return {STAND: "stand", WALK: "walk", **{int(number): name for number, name in own.items()}, HURT: "hurt",
            DIE: "death"}


def keyframes(wear, action: str) -> list:
    if action in ("stand", "walk"):
        return {"stand": stand, "walk": walk}[action](wear)
    rest, usual, poses = at_rest(wear), POSES["rest"], POSES["actions"][action]["poses"]
    return [{**(rest if "from_stance" in pose else usual), **pose} for pose in poses]


def landing(poses) -> int:
    """The frame on which a blow lands."""
    return next((i for i, pose in enumerate(poses) if "cut" in pose or "hits" in pose), 0)


def between(one, other, part) -> dict:
    """A pose on the way from one to the other."""
    return {key: blend(value, other.get(key, value), part) for key, value in one.items()}


def blend(one, other, part):
    if isinstance(one, list):
        return [a + (b - a) * part for a, b in zip(one, other)]
    if isinstance(one, (int, float)) and not isinstance(one, bool):
        return one + (other - one) * part
    return one
