"""The standing figure: profile to the right, body in three quarters, cut off at the knee."""
import contextlib
import math
from functools import partial

import cairo

from people import finery, heads
from people.armour import armour, guard
from people.arms import arm
from people.build import build
from people.curves import points
from people.dyes import skin
from people.garments import dress, robe, wild

BODIES = {"robe": robe, "armour": armour, "dress": dress, "wild": wild}


def standing(pen, who):
    """The whole picture, back to front."""
    body = build(who)
    lean = who.get("lean", 0)
    pen.c.save()
    pen.c.transform(cairo.Matrix(1, 0, -lean, 1, lean * 640, 0))  # from the feet
    behind(pen, who, body)
    across = who.get("far", {}).get("across")  # a weapon that is held before the chest
    if not across:
        arm(pen, who, body, "far")
    neck(pen, who, body)
    BODIES[who["body"]](pen, who, body)
    if across:
        arm(pen, who, body, "far")
    shoulder_guard(pen, who, body, far=True)
    if "necklace" in who:
        finery.NECKLACES[who["necklace"]](pen, who, body)
    if "before" in who:
        finery.BEFORE[who["before"]](pen, who, body)
    with head_place(pen, who, body):
        heads.front(pen, who)
    arm(pen, who, body, "near")
    shoulder_guard(pen, who, body, far=False)
    if who.get("bells"):
        finery.bells(pen, who, body)
    pen.c.restore()


def behind(pen, who, body):
    if "behind" in who:
        finery.BEHIND[who["behind"]](pen, who, body)
    if "flags" in who:
        finery.flags(pen, who, body)
    if "quiver" in who:
        finery.quiver_on_back(pen, who, body)
    with head_place(pen, who, body):
        for row in heads.swaying(who):
            heads.sway(pen, row, row["line"])
        heads.behind(pen, who)
    if "cape" in who:
        finery.cape(pen, who, body)


@contextlib.contextmanager
def head_place(pen, who, body):
    """Heads count from the hairline; a wide face grows round its middle."""
    with pen.at(body.x, body.y, body.head_size, math.radians(who.get("tilt", 0))):
        with pen.at(34 * (who.get("wide", 1) - 1), narrow=who.get("wide", 1)):
            yield


def neck(pen, who, body):
    at = partial(points, t=who.get("neck", 6 if who["body"] == "dress" else 0))  # how thin
    with pen.at(body.x, body.y, body.head_size):
        with pen.carved(at("-6-.6t,88! -9-t,112 0,150! -62,150! -61+t,104 -58+.6t,56!"), skin(who), line=2, pool=.5,
                        grain=.4):
            pen.brush("-50,72 -34,104 -20,128", 1.6, alpha=.6)


def shoulder_guard(pen, who, body, far):
    if who["body"] == "armour":
        with pen.at(*body.shoulder(far), mirrored=far, narrow=.82 if far else 1):
            guard(pen, who, far)
