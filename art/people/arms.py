"""Arms of the standing figure: hands with what they hold, in wide sleeves, tight ones, or bare."""
import itertools
import math

import numpy as np

from people import things, weapons
from people.build import bent_arm, direction
from people.curves import even, line, strip, swell
from people.dyes import skin
from people.hands import hand

DOWN = np.array([0, 1.0])
SILK = 15, 22, 27, 31, 34, 37  # half its width, from the wrist to the hem
SLEEVES = {"armour": "tight", "wild": "bare"}


def arm(pen, who, body, side):
    """A person's row tells for the near and the far arm where the fist is, what hand it is and what it holds."""
    own, far = who.get(side), side == "far"
    if not own:
        return
    kind, shoulder, size = who.get("sleeves") or SLEEVES.get(who["body"], "wide"), body.shoulder(far), who.get("arm", 1)
    elbow, wrist = bent_arm(shoulder, own["to"], own.get("upper", 104) * size, own.get("fore", 94) * size,
                            own.get("lifted", False), own.get("behind", 24))
    way = direction(wrist - elbow)
    if kind == "wide":
        sleeve = wide_sleeve(pen, who, body, (shoulder, elbow, wrist), own.get("sleeve", who.get("sleeve", 118)), far)
        if own.get("hand", "fist"):
            grip(pen, who, own, wrist - way * 6, way, own.get("size", .95))
        sleeve()
        return
    if "silk" in own:
        water_sleeve(pen, [wrist - way * 8, *(wrist + np.array(point) for point in own["silk"])])
    grip(pen, who, own, wrist, way, own.get("size", 1))
    tight_sleeve(pen, who, body, (shoulder, elbow, wrist), kind == "bare", far)


def grip(pen, who, own, wrist, way, size):
    """The thing first, then the hand over it."""
    if "holds" in own:
        with pen.at(*(wrist + way * 24 * size), turn=math.radians(own.get("angle", 0))):
            held(pen, who, own["holds"])
    with pen.at(*wrist, size, math.atan2(way[1], way[0])):
        hand(pen, own.get("hand", "fist"), skin(who))


def held(pen, who, thing):
    """A weapon or another thing by its name; "weapon" and "other" stand for those of the person."""
    name = who.get(thing, thing)
    (getattr(weapons, name, None) or getattr(things, name))(pen, who)


def elbow_ways(shoulder, elbow, wrist) -> tuple:
    """Along both parts of an arm, and from both towards the inside of the bend."""
    upper, fore = direction(elbow - shoulder), direction(wrist - elbow)
    inner = fore - upper * np.dot(upper, fore)
    if np.hypot(*inner) < .12:  # all but straight
        inner = outer = np.array([upper[1], -upper[0]])
    else:
        outer = fore * np.dot(upper, fore) - upper
    return upper, fore, direction(inner), direction(outer)


def corner(point) -> tuple:
    return *point, 1


def wide_sleeve(pen, who, body, joints, depth, far):
    """Flows out of the line of the shoulders. Draws its dark inside; what it returns draws the sleeve over the hand."""
    shoulder, elbow, wrist = joints
    upper, fore, inner, outer = elbow_ways(*joints)
    bend = direction(inner + outer)
    top, low = wrist + outer * 14 + fore * 3, wrist - outer * 9 + DOWN * depth + fore * 4 - (depth * .08, 0)
    middle = (top + low) / 2
    pen.piece([corner(top), middle + fore * 14, corner(low), middle - fore * 14], "ink", line=1.8, pool=0)

    sides = low * .62 + elbow * .38 + DOWN * depth * .3, elbow + DOWN * depth * .42 - inner * 18
    above = shoulder * .48 + elbow * .52 - inner * 28
    if far:
        shape = [*body.points(".4chest,top+6 .8chest,top+22"), elbow + bend * 20, corner(top), corner(low), *sides,
                 above, shoulder - inner * 30 + DOWN * 10]
    else:
        shape = [*body.points("-.46chest,top+3 -.99chest,top+34"), above, elbow - bend * 20, *sides[::-1],
                 corner(low), corner(top), elbow + bend * 17, shoulder + inner * 30 + DOWN * 14]

    def sleeve():
        with pen.carved(shape, who["dye"], pool=.9):
            folds(pen, elbow + bend * 8, (sides[1] * .8 + sides[0] * .2, sides[0], sides[0] * .45 + low * .55), fore)
            if not far:
                pen.slit([shoulder - inner * 16 + upper * 6, shoulder - inner * 17 + upper * 40,
                          elbow - inner * 12 - upper * 16], 2)
            if "sleeve_cut" in who:
                pen.field(who["sleeve_cut"], *who.get("sleeve_cuts", (6, 26)), margin=1.8)
            hem(pen, who, [top - fore * 13, middle - fore * 10, low - fore * 13 + DOWN * 6])

    return sleeve


def folds(pen, start, ends, fore):
    for way in (end - start for end in ends):
        pen.slit([start + way * .28, start + way * .6 - fore * 5, start + way * .92], 2.3)


def hem(pen, who, shape):
    outline, middle = strip(shape, 27)
    with pen.carved(outline, who["trim"], line=1.7, pool=.4):
        pen.band(middle, who["trim_cut"], 6, 1.25, turn=-math.pi / 2, skip=6)


def tight_sleeve(pen, who, body, joints, bare, far):
    """Grows out of the line of the shoulders and ends in a bracer."""
    shoulder, elbow, wrist = joints
    upper, fore, inner, outer = elbow_ways(*joints)
    bend, width = direction(inner + outer), who.get("arm_width", 1)
    turns_right = inner[0] * upper[1] - inner[1] * upper[0] > 0
    back = inner if turns_right == far else -inner
    side = 1 if np.dot(back, inner) < 0 else -1  # is the back of the shoulder the outside of the elbow?
    roots = ".42chest,top+5 .8chest,top+20" if far else "-.46chest,top+3 -.97chest,top+26"
    shape = [*body.points(roots), shoulder * .52 + elbow * .48 + back * 24 * width, elbow - bend * 20 * width * side,
             elbow * .45 + wrist * .55 - outer * side * 18 * width, corner(wrist - outer * side * 12 * width),
             corner(wrist + outer * side * 12 * width), elbow * .5 + wrist * .5 + outer * side * 17 * width,
             elbow + bend * 17 * width * side, shoulder * .5 + elbow * .5 - back * 22 * width,
             shoulder - back * 30 + DOWN * (26 if far else 16)]
    dye = skin(who) if bare else who.get("under_dye", who["dye"])
    with pen.carved(shape, dye, pool=.8):
        if bare:
            muscles(pen, shoulder, elbow, back, fore, bend, width)
        else:
            for along, wide in ((-10, .9), (2, 1), (14, .8)):
                pen.slit([elbow + fore * along + bend * 13 * width * wide, elbow + fore * (along + 3),
                          elbow + fore * (along - 6) - bend * 12 * width * wide], 2)
            pen.slit([shoulder + back * 14, shoulder * .7 + elbow * .3 + back * 15 * width,
                      shoulder * .36 + elbow * .64 + back * 10 * width], 2)
    if who.get("bracer", "gold"):
        bracer(pen, who, elbow + (wrist - elbow) * .34, wrist - fore, width)
    pin(pen, elbow)


def muscles(pen, shoulder, elbow, back, fore, bend, width):
    pen.brush([shoulder * .66 + elbow * .34 - back * 8 * width, shoulder * .4 + elbow * .6 - back * 11 * width,
               elbow + fore * 4 + bend * 9 * width], 2, alpha=.65)
    pen.brush([shoulder - back * 12 + DOWN * 2, shoulder * .7 + elbow * .3 - back * 2,
               shoulder * .62 + elbow * .38 + back * 12 * width], 2, alpha=.55)


def bracer(pen, who, begin, end, width):
    outline, middle = strip([begin, (begin + end) / 2, end], 43 * width, (1, .88, .74))
    with pen.carved(outline, who.get("bracer", "gold"), line=2.1, pool=.6):
        pen.band(middle, who.get("bracer_cut", "diamond"), 4.6, 1.3, skip=4)


def pin(pen, joint):
    """The thread that joints a puppet."""
    pen.bead(*joint, 4.2, alpha=.92)
    pen.bead(*joint, 2, "gold")


def water_sleeve(pen, shape):
    """The dancer's long silk. It lies like the stroke of a broad nib, and where it turns, its lining shows."""
    middle = even(line(shape), 120)
    way, step = direction(middle[-1] - middle[0]), np.gradient(middle, axis=0)
    half = np.outer(swell(SILK, 120), direction(np.array([way[1], -way[0]]) - way * .5))
    turned = step[:, 0] * half[:, 1] > step[:, 1] * half[:, 0]
    ends = itertools.pairwise([0, *np.flatnonzero(np.diff(turned)) + 1, 119])
    for first, last in sorted(ends, key=lambda part: not turned[part[0]]):
        along, wide = middle[first:last + 1], half[first:last + 1]
        with pen.carved(np.vstack([along + wide, (along - wide)[::-1]]), "rose" if turned[first] else "white", pool=.7):
            for part in (-.62, -.24, .14, .56):
                pen.slit(along + wide * part, 2)
    one, other = (middle + half)[-13:], (middle - half)[-13:]
    with pen.carved(np.vstack([one, other[::-1]]), "rose", line=1.8, pool=.4):
        pen.band([one[6], other[6]], "plum", 6.5, 1.2)
