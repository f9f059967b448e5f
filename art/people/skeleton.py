"""Where the joints of a battle figure are in a pose (poses.toml). It looks to the right; the floor is y = 0."""
import dataclasses
import math
from typing import NamedTuple

HIP, TRUNK, THIGH, SHIN, UPPER_ARM, FOREARM, ANKLE = 57, 38, 26.5, 25.5, 20, 19, 6.4


def turned(x, y, turn) -> tuple:
    """`turn` in degrees, clockwise."""
    cosine, sine = math.cos(math.radians(turn)), math.sin(math.radians(turn))
    return x * cosine - y * sine, x * sine + y * cosine


class Place(NamedTuple):
    """A part of the body that others hang on."""
    x: float
    y: float
    turn: float
    size: float = 1

    def at(self, x, y) -> tuple:
        x, y = turned(x * self.size, y * self.size, self.turn)
        return self.x + x, self.y + y


class Limb(NamedTuple):
    """Shoulder, elbow and hand, or hip, knee and ankle; `tilt` of the foot, toe down."""
    root: tuple
    joint: tuple
    end: tuple
    tilt: float = 0


def limb(root, end, upper, lower, forward, tilt=0.0) -> Limb:
    """Elbows bend forward, knees and lifted elbows the other way; what is out of reach is reached for."""
    x, y = end[0] - root[0], end[1] - root[1]
    reach = max(min(math.hypot(x, y), (upper + lower) * .995), abs(upper - lower) + 1)
    way = math.atan2(y, x)
    bend = math.acos(max(-1, min(1, (upper ** 2 + reach ** 2 - lower ** 2) / (2 * upper * reach))))
    turn = way + (bend if forward else -bend)
    return Limb(root, (root[0] + math.cos(turn) * upper, root[1] + math.sin(turn) * upper),
                (root[0] + math.cos(way) * reach, root[1] + math.sin(way) * reach), tilt)


@dataclasses.dataclass
class Skeleton:
    pose: dict
    trunk: Place
    neck: tuple
    head: Place
    near_arm: Limb
    far_arm: Limb
    near_leg: Limb
    far_leg: Limb
    weapon: float  # where it points: 0 forward, 90 up
    other: float   # the same for what the far hand holds

    @property
    def riding(self) -> bool:
        return "saddle" in self.pose

    @property
    def lies(self) -> bool:
        return self.pose["lean"] < -60


def skeleton(wear, pose) -> Skeleton:
    x, y = pose["hips"]
    bulk, lean = wear["bulk"], pose["lean"]
    trunk = Place(x, y - HIP - pose["lift"], lean + (wear.get("stoop", 0) if abs(lean) < 50 else 0))
    neck = trunk.at(1.5, -TRUNK)
    near = limb(trunk.at(-6.5 * bulk, 6.5 - TRUNK), (neck[0] + pose["near_hand"][0], neck[1] + pose["near_hand"][1]),
                UPPER_ARM, FOREARM, pose["near_elbow"] > 0)
    weapon = pose["weapon"]
    if pose["grip"] and wear["two_hands"]:  # further along the shaft
        turn = math.radians(weapon)
        target = near.end[0] + math.cos(turn) * pose["grip"], near.end[1] - math.sin(turn) * pose["grip"]
    else:
        target = neck[0] + pose["far_hand"][0], neck[1] + pose["far_hand"][1]
    far = limb(trunk.at(7.5 * bulk, 6 - TRUNK), target, UPPER_ARM, FOREARM, pose["far_elbow"] > 0)
    head = Place(*trunk.at(2, -TRUNK - (1.5 if wear["woman"] else -1)), pose["head"], wear.get("head_size", 1))
    return Skeleton(pose, trunk, neck, head, near, far, leg(trunk.at(-3.5 * bulk, 0), pose, "near_foot", 13),
                    leg(trunk.at(3.5 * bulk, 0), pose, "far_foot", 16), weapon,
                    other_angle(wear, pose, target[0] < neck[0]))


def leg(hip, pose, foot, stirrup) -> Limb:
    x, height, tilt = pose[foot]
    if "saddle" in pose:  # the foot hangs from the hip
        x, height, tilt = pose["hips"][0] + stirrup, HIP - pose["hips"][1] - ANKLE - (36 if stirrup < 14 else 34), -6
    sine, cosine = math.sin(math.radians(tilt)), math.cos(math.radians(tilt))
    sole = max(13.5 * sine + 5 * cosine, ANKLE * cosine - 5 * sine)  # toe or heel stays on the floor
    return limb(hip, (x, -sole - height), THIGH, SHIN, False, tilt)


def other_angle(wear, pose, behind) -> float:
    if wear.get("weapon") in ("bow", "silk"):
        return pose["other"]
    if "other_angle" in wear:
        return wear["other_angle"]
    return 165 if wear.get("other") and behind else pose["weapon"] + 18  # the second blade trails behind
