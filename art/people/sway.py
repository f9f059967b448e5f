"""Cloth, hair and plumes lag behind: every point of a chain is pulled by a spring to where it would hang at rest."""
import math
from typing import NamedTuple

from people.poses import between

STEPS = 8  # between two frames


class Chain(NamedTuple):
    rest: list           # points, the root first
    root: float          # how stiff it is there
    tip: float
    strays: float = 0    # at most so far from its place of rest; 0: as far as it likes


class Swinging:
    """One chain in motion."""

    def __init__(self, chain: Chain):
        self.points = [list(point) for point in chain.rest]
        self.speeds = [[0.0, 0.0] for _ in chain.rest]

    def pull(self, chain: Chain, time: float):
        points, rest = self.points, chain.rest
        points[0][:] = rest[0]
        for i in range(1, len(rest)):
            spring = (chain.root + (chain.tip - chain.root) * (i / (len(rest) - 1)) ** .6) * 9
            damping = 1.1 * math.sqrt(spring)
            for axis in (0, 1):
                speed = self.speeds[i]
                speed[axis] += ((rest[i][axis] - points[i][axis]) * spring - speed[axis] * damping) * time
                points[i][axis] += speed[axis] * time
            self.keep_length(i, math.dist(rest[i], rest[i - 1]))
            if chain.strays:
                self.keep_near(i, rest[i], chain.strays)

    def keep_length(self, i, length):
        x, y = self.points[i - 1]
        away = math.dist(self.points[i], (x, y)) or 1
        self.points[i][0] = x + (self.points[i][0] - x) / away * length
        self.points[i][1] = min(y + (self.points[i][1] - y) / away * length, -1)  # not through the floor

    def keep_near(self, i, rest, most):
        away = math.dist(self.points[i], rest)
        if away > most:
            self.points[i] = [a + (b - a) / away * most for a, b in zip(rest, self.points[i])]


def performed(poses, loops, joints, chains, tip=None) -> list:
    """For each frame its joints, the points of all chains by name, and the way of the weapon's tip over the last two
    frames. `joints(pose)` and `chains(joints, phase)` tell where everything is and where it would hang."""
    swinging = {name: Swinging(chain) for name, chain in chains(joints(poses[0]), 0).items()}
    count, frames, way = len(poses), [], []
    order = list(range(count)) * 3 if loops else [0, 0, *range(count)]  # the last round is in full swing
    for at, i in enumerate(order):
        following = poses[order[at + 1]] if at + 1 < len(order) else poses[0 if loops else i]
        if at >= len(order) - count:
            hanging = {name: [tuple(point) for point in one.points] for name, one in swinging.items()}
            frames.append((joints(poses[i]), hanging, way[-2 * STEPS:]))
        for step in range(1, STEPS + 1):
            part = step / STEPS
            now = joints(between(poses[i], following, part * part * (3 - 2 * part)))
            if tip:
                way.append(tip(now))
            for name, chain in chains(now, 2 * math.pi * (i + part) / (count if loops else 6)).items():
                swinging[name].pull(chain, 1 / STEPS)
    return frames
