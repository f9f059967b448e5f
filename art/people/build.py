"""The measures of a standing body; its picture is 640 units high and ends at the knee."""
import dataclasses
import math

import numpy as np

from people.curves import points


@dataclasses.dataclass
class Build:
    x: float          # of the hairline
    y: float
    head_size: float
    top: float        # the line of the shoulders
    chest: float      # half as wide as the shoulders
    waist: float      # half its width
    hip: float
    belt: float       # how low it sits
    belly: float      # how far it stands out

    def points(self, text: str, **more) -> list:
        """A shape that counts with these measures, for instance "-.62chest,top+8 waist+.8belly,belt"."""
        return points(text, **self.__dict__, **more)

    def shoulder(self, far: bool) -> np.ndarray:
        return np.array([.66 * self.chest, self.top + 36] if far else [-.8 * self.chest, self.top + 38])


def build(who) -> Build:
    (x, y), size, waist = who.get("hairline", (30, 122)), who.get("head_size", 1), who.get("waist", 66)
    top = y + 116 * size
    return Build(x, y, size, top, who.get("chest", 92), waist, waist + 16, top + who.get("trunk", 168),
                 who.get("belly", 0))


def direction(way) -> np.ndarray:
    return np.array(way, float) / (np.hypot(*way) + 1e-9)


def bent_arm(shoulder, grip, upper, fore, lifted=False, behind=24) -> tuple:
    """Elbow and wrist of an arm whose fist is at the grip; the elbow hangs, or is lifted. Arms stretch if they must."""
    shoulder, grip = np.array(shoulder, float), np.array(grip, float)
    wrist = grip
    for _ in range(4):  # the wrist stays a little behind the grip
        way = wrist - shoulder
        length = np.hypot(*way) + 1e-6
        stretch = max(1, length / (upper + fore - 4))
        along = (length ** 2 + (upper * stretch) ** 2 - (fore * stretch) ** 2) / (2 * length)
        aside = math.sqrt(max((upper * stretch) ** 2 - along ** 2, 0)) * (-1 if lifted else 1)
        x, y = way / length
        elbow = shoulder + np.array([x, y]) * along + np.array([-y, x]) * aside
        wrist = grip - direction(wrist - elbow) * behind
    return elbow, wrist


def clothed(who) -> dict:
    """A person's row with what it leaves open."""
    emblem = who.get("emblem", "cloud")
    usual = {"trim": "gold", "skin": "fair", "emblem": emblem}
    return {**usual, **{cut: emblem for cut in ("trim_cut", "panel_cut", "cape_cut", "guard_cut")}, **who}


