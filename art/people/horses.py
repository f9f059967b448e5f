"""Horses: the same pieces, joints and springs as the figures. They stand over x = 0 and look to the right."""
import math
import pathlib
import tomllib
from functools import partial

import numpy as np

from material import mix, rgb
from people.curves import even, line, points, sideways
from people.dressing import hanging
from people.pen import GLOW, INK
from people.poses import BREATH, BREATH_MS, DIE, HURT, POSES, STAND, STEP_MS, WALK
from people.skeleton import Place, limb, turned
from people.small import darker, light_in, scales, tone
from people.sway import Chain, performed

HORSES = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
COATS = HORSES["coats"]
BACK = 56  # how high the middle of the body is
LEGS = {  # where a leg hangs on the body, lengths of its halves; the knees of fore legs bend back
    "fore_near": (24, 3, 24, 24, False), "fore_far": (28, 2, 24, 24, False),
    "hind_near": (-27, -1, 25, 26, True), "hind_far": (-23, -1, 25, 26, True),
}
GAIT = ("fore_near", 0, 27), ("hind_near", .62, -27), ("fore_far", 1, 30), ("hind_far", 1.62, -24)  # how late, where
PAWING = 0, 5, 10, 10, 4, 0
TILT = 0, 20, 36, 30, 12, 0


def kinds() -> list:
    """The looks of all kinds, from the first on."""
    harness = HORSES["harness"]
    return [{**kind, **harness[i % len(harness)]} for i, kind in enumerate(HORSES["kinds"])]


# ---- poses

def stand() -> list:
    """It breathes and lifts a hoof."""
    return [{**HORSES["rest"], "ms": BREATH_MS, "body": [0, .9 * breath], "neck": 3 * breath - 2, "head": 4 * breath,
             "fore_far": [36, PAWING[i], TILT[i]]} for i, breath in enumerate(BREATH)]


def walk() -> list:
    poses = []
    for phase in (i * math.pi / 4 for i in range(8)):
        feet = {foot: step(phase + late * math.pi, centre) for foot, late, centre in GAIT}
        poses.append({**HORSES["rest"], **feet, "ms": STEP_MS, "body": [0, 1.2 + 1.6 * math.cos(2 * phase)],
                      "pitch": 2.2 * math.sin(2 * phase + .7), "neck": 5 * math.sin(2 * phase),
                      "head": 5 * math.sin(2 * phase - .8)})
    return poses


def step(phase, centre) -> list:
    phase %= 2 * math.pi
    x = centre + 20 * math.cos(phase)
    if phase < math.pi:
        return [x, 0, -8 if phase < .4 else 12 if phase > 2.6 else 0]
    lifted = -math.sin(phase)
    return [x, 16 * lifted, 50 * lifted * (1 if phase < 5.2 else -.2)]


def keyframes(action: int) -> list:
    """They last as long as those of every rider."""
    if action in (STAND, WALK):
        return {STAND: stand, WALK: walk}[action]()
    if action in (HURT, DIE):
        poses = HORSES["actions"]["hurt" if action == HURT else "death"]["poses"]
        return [{**HORSES["rest"], **pose} for pose in poses]
    strike = POSES["strikes"]["usual"].get(str(action))
    if not strike:  # archers want a quiet horse
        times = [pose["ms"] for pose in POSES["actions"]["shot"]["poses"]]
        return [{**HORSES["rest"], "ms": ms, "body": [0, 1], "neck": 4, "head": 3} for ms in times]
    times = [pose["ms"] for pose in POSES["actions"][strike]["poses"]]
    return [{**HORSES["rest"], **pose, "ms": ms} for pose, ms in zip(HORSES["actions"]["strike"]["poses"], times)]


# ---- joints

class Bones:
    """It turns about its hind quarters, so that rearing lifts the chest."""

    def __init__(self, pose):
        (x, y), pitch = pose["body"], pose["pitch"]
        hind_x, hind_y = turned(26, 0, pitch)
        self.body = Place(x - 26 + hind_x, y - BACK + hind_y, pitch)
        self.legs = {name: limb(self.body.at(x, y), (pose[name][0], -6 - pose[name][1]), upper, lower, forward,
                                pose[name][2]) for name, (x, y, upper, lower, forward) in LEGS.items()}
        self.neck = Place(*self.body.at(24, -9), pitch * .6 + pose["neck"])
        self.poll = Place(*self.neck.at(17, -33), pitch * .3 + pose["head"] + pose["neck"] * .4)

    @property
    def saddle(self) -> tuple:
        return self.body.at(-2, -20)


def chains(bones, phase) -> dict:
    return {"tail": Chain(hanging(bones.body.at(-39, -12), 50, 8, 50, -6, 12, phase), .4, .06)}


def played(action: int) -> list:
    return performed(keyframes(action), action in (STAND, WALK), Bones, chains)


# ---- the picture

def horse(pen, look, frame):
    bones, swinging, _ = frame
    tail(pen, look, swinging["tail"])
    leg(pen, look, bones, "hind_far")
    leg(pen, look, bones, "fore_far")
    for draw, place in ((neck, bones.neck), (head, bones.poll), (barrel, bones.body)):
        with pen.at(place.x, place.y, place.turn):
            draw(pen, look)
    leg(pen, look, bones, "hind_near")
    leg(pen, look, bones, "fore_near")
    with pen.at(bones.body.x, bones.body.y, bones.body.turn):
        harness(pen, look)
        saddle(pen, look)


def tail(pen, look, chain):
    middle = even(line(chain), 21)
    part = np.linspace(0, 1, 21)
    half = (2.6 + 6.4 * np.sin(np.minimum(part * 1.2, 1) * math.pi * .7)) * (1 - part ** 4)
    aside = sideways(middle) * half[:, None]
    pen.piece(np.vstack([middle + aside, (middle - aside)[::-1]]), look["hair"], cut=False, pool=0)
    for way in (-.35, 0, .35):
        pen.slit(middle[1:-2] + aside[1:-2] * way, 1, mix(tone(look["hair"]), GLOW, .5), 1)


def leg(pen, look, bones, name):
    bone, near, fore = bones.legs[name], name.endswith("near"), name.startswith("fore")
    dye = tone(look["coat"]) if near else darker(look["coat"], .32)
    at = partial(points, w=7.4 if fore else 10)
    with pen.along(bone.root, bone.joint) as length:
        pen.piece(at("-w,-5 0,-8 .95w,-5 .72w,.45l 4.2,l+1 0,l+3.4 -4.2,l+1 -.66w,.5l", l=length), dye, cut=False,
                  pool=.25)
    with pen.along(bone.joint, bone.end) as length:
        with pen.carved(at("-4,-3 0,-4.6 4,-3 3,.4l 2.9,l-4 4.2,l! -4.2,l! -2.9,l-4 -3,.4l", l=length), dye, cut=False,
                        pool=.25):
            pen.line([(-5, length - 5.4), (5, length - 5.4)], look["tack"], 1.6)
    if near:
        pen.joint(bone.joint, 1.5)
    with pen.at(*bone.end, bone.tilt):
        pen.piece("-3.6,-1! 3.4,-1! 7,6! -4.4,6!", "walnut" if look["coat"] == "ink" else "ink", cut=False, pool=0)


def neck(pen, look):
    for part in (i / 6 for i in range(7)):  # the mane: separate locks along the crest
        with pen.at(22 * part - 9, -8 - 30 * part):
            pen.piece(points("4,5! -1,-3 -11+2t,-2+1.5t -18+4t,8! -9,6.4 -1,11!", t=part), look["hair"], cut=False,
                      pool=.1)
    with pen.carved("-17,-6! -8,-17 0,-30 10,-40 20,-42 25,-36 22,-27 18.6,-17 18.4,-4 14,14 2,14 -12,7", look["coat"],
                    cut=False, pool=.25):
        for i in range(3):
            pen.slit(points("15-4.6i,-29+2i 10-4.6i,-14+1.5i 6-3i,0", i=i), 1.5, light_in(look["coat"]))


def head(pen, look):
    coat, tack = look["coat"], look["tack"]
    pen.piece("0,-3! -4,-11 -.6,-16.4! 4,-10 5,-4!", darker(coat, .15), cut=False)
    with pen.carved("-6,-3 0,-7.4 7,-6 14,1.6 21,11.4 24,17 22.4,21.4 17.4,21.4 14,18.4 8,15 1,12.4 -5.4,6", coat,
                    cut=False, pool=.25):
        pen.brush("21.6,15.4 20,16.6 20.4,18.4", 1.2)
        pen.line("21,21 17,18.6")
        pen.slit("-1,9 3,7 4.4,2.4", 1.3, light_in(coat))
    pen.path("3.4,-.4! 6.4,-2.4 10,.8! 6.6,1.8")
    pen.dip(rgb("FFF6DC"))
    pen.c.fill()
    pen.dot(7, -.4, 1.35, INK, ink=False)
    pen.brush("2.4,-.6 6.4,-3 10.6,.8", 1.2)
    for strap in ("13.6,.8 13,9 9.8,15.6", "-2.4,-6 0,4 -2,11", "-1,3 13,7.4"):
        pen.line(strap, tack, 1.7)
    pen.dot(12.6, 7.4, 1.7, "gold")
    pen.dot(-1, 3.4, 1.7, "gold")
    pen.piece("0,-8! 5,-12 11,-9.4 12.4,-4! 7,-5.4 2,-4!", look["hair"], cut=False, pool=.1)
    pen.dot(2.4, -10.4, 2.6, "cinnabar")


def barrel(pen, look):
    with pen.carved("34,-10 38,0 33,11 22,14.4 4,16.4 -14,13.6 -26,12 -37,6 -42,-5 -38,-16 -27,-20 -12,-17.6 2,-16 "
                    "16,-20 27,-18", look["coat"]):
        MARKS[look["marks"]](pen, look["coat"])


def curls(pen, coat):
    """Hooks with round heads, like clouds."""
    pen.c.new_path()
    for x, y, radius, way, turn in ((-31, -9, 5.5, 1, 0), (-25, 3, 4, -1, 23), (27, -4, 5, -1, 0), (20, 6, 3.6, 1, -17),
                                    (-14, 9, 3.4, 1, 69)):
        with pen.at(x, y, turn, way):
            pen.c.new_sub_path()
            pen.c.arc(0, 0, radius * .42, 0, 1.5 * math.pi)
            pen.c.curve_to(radius * .9, -radius * .45, radius * 1.1, radius * .4, radius * .7, radius * .95)
    pen.dip(light_in(coat), .95)
    pen.c.set_line_width(1.1 * pen.thin)
    pen.c.stroke()


def dapple(pen, coat):
    for i in range(26):
        pen.dot(i * 17 % 80 - 40, i * 11 % 28 - 14, 1.1 + i % 3 * .45, light_in(coat), ink=False)


def plain(pen, coat):
    pass


MARKS = {"none": plain, "curls": curls, "dapple": dapple, "scales": lambda pen, coat: scales(pen, tone(coat))}


def harness(pen, look):
    pen.line("34,-12 30,2 14,4 8,2", look["tack"], 2.4)
    pen.line("-10,-2 -26,0 -40,-9", look["tack"], 2.4)
    for x, y in ((31, 2), (23, 4.4), (-19, -.4), (-29, -1.4)):
        with pen.at(x, y):
            pen.piece("-2.2,1! 2.2,1! 2.8,8.4! 0,7 -2.8,8.4!", "gold" if look["tack"] == "cinnabar" else "cinnabar",
                      cut=False)
            pen.dot(0, 0, 1.9, "gold")


def saddle(pen, look):
    with pen.carved("-15,-20! 12,-20! 15,-4 14,12! 0,15 -16,13! -17,-4", look["cloth"], cut="gold"):
        pen.emblem("plum", -1, 2, 7.4, look["cloth"])
        for x, y in ((-11, -12), (9, -12), (-11, 9), (9.4, 8.6)):
            pen.dot(x, y, 1, "pale", ink=False)
    sag = [1.6 * math.sin(math.pi * i / 12) for i in range(13)]
    upper = [(2.5 * i - 16, 13.4 + drop) for i, drop in enumerate(sag)]
    lower = [(2.58 * i - 16.6, 18 + drop + i % 2) for i, drop in enumerate(sag)]
    with pen.carved(np.array(upper + lower[::-1]), "pale" if look["cloth"] == "cinnabar" else "cinnabar", cut=False,
                    pool=.1):
        for ends in list(zip(upper, lower))[1:-1]:
            pen.line(ends, width=.7)
    pen.piece("-18,-27! -12,-21.4 0,-19.4 9,-22 13.6,-30! 16,-26 14.4,-17! 0,-13.6 -17,-15! -20,-22", "walnut",
              cut="gold")


# ---- riders

def riding(poses, action: int, size: float) -> list:
    """The same hands and weapon as on foot, the hips on the saddle, however large the rider; the back follows the
    horse."""
    found = []
    for pose, horse_pose in zip(poses, keyframes(action), strict=True):
        bones = Bones(horse_pose)
        x, y = bones.saddle
        pose = {**pose, "saddle": True, "lift": 0, "hips": [x / size, y / size + 51],
                "lean": pose["lean"] * .75 + bones.body.turn * .45}
        weapon = (pose["weapon"] + 180) % 360 - 180
        if -100 < weapon < -8:  # over the horse's head, not into it
            pose["weapon"] -= weapon + 8
            pose["near_hand"] = [pose["near_hand"][0], min(pose["near_hand"][1], 15)]
        found.append(pose)
    return found
