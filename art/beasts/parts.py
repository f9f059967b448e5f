"""What the divine beasts are put together from: clouds, flames, feathers, curls, plates and claws."""
import math
from functools import partial

import numpy as np

from people.curves import line, points
from people.trimmings import ball


def scroll(x, y, r, begin=0.0) -> list:
    """A line that winds itself up."""
    return [(x + r * (1 - k / 13) * math.cos(begin + k * .78), y + r * (1 - k / 13) * math.sin(begin + k * .78))
            for k in range(11)]


def cloud(pen, x, y, size=1.0, dye="mist", mirrored=False):
    with pen.at(x, y, size, mirrored=mirrored):
        with pen.carved("-74,2! -86,-14 -70,-30 -52,-26 -50,-48 -22,-58 -4,-42 10,-56 38,-48 38,-28 56,-34 "
                        "78,-22 76,2!", dye, line=2, pool=.8):
            for x, y, r in ((-28, -36, 13), (18, -36, 12), (-66, -12, 9), (58, -14, 10)):
                pen.slit(scroll(x, y, r), 2.4, (.4, 1, 1, .3))


def wisp(pen, x, y, size=1.0, dye="mist", mirrored=False):
    """A low cloud that ends in curls also below, since nothing lies under it."""
    with pen.at(x, y, size, mirrored=mirrored):
        with pen.carved("-78,2 -92,-8 -80,-24 -58,-20 -50,-36 -24,-40 -6,-28 12,-38 38,-32 46,-18 66,-24 88,-12 84,4 "
                        "66,14 48,6 34,17 12,18 0,8 -16,19 -40,17 -52,6 -66,12", dye, line=2, pool=.8):
            for x, y, r in ((-34, -20, 11), (18, -18, 11), (-70, -7, 8), (66, -9, 8), (-10, 4, 7)):
                pen.slit(scroll(x, y, r), 2.4, (.4, 1, 1, .3))


def tuft(pen, x, y, turn, length, dye="cinnabar", count=3, spread=.42):
    """Tongues of fire, or of hair, the middle one the longest."""
    for i in sorted(range(count), key=lambda i: -abs(i - (count - 1) / 2)):
        aside = i - (count - 1) / 2
        at = partial(points, l=length * (1 - .16 * abs(aside)))
        with pen.at(x, y, turn=turn + aside * spread, mirrored=aside < 0):
            with pen.carved(at("-.16l,0! -.2l,-.4l .04l,-.7l -.04l,-l! .2l,-.62l .2l,-.3l .15l,0!"), dye, line=1.8,
                            pool=.6):
                pen.slit(at("0,-.08l .02l,-.4l .06l,-.74l"), length * .045)


def feather(pen, x, y, turn, length, wide, dye, eye=None):
    at = partial(points, l=length, w=wide)
    with pen.at(x, y, turn=turn):
        with pen.carved(at("-.3w,0! -.5w,-.4l -.5w,-.8l 0,-l! .5w,-.8l .5w,-.4l .3w,0!"), dye, line=1.8, pool=.6):
            pen.slit(at("0,-4 0,-.9l"), 2.2, (.4, 1, 1, .2))
            pen.rake(at("-.1w,-.25l -.1w,-.86l"), at("-.42w,-.32l -.36w,-.92l"), 2, 1.3)
            if eye:
                pen.holes([(0, -length * .8)], eye, wide * .22)


def wing(pen, x, y, length, dyes, turn=-1.0, spread=1.25, count=9, size=1.0):
    """Opens backwards; two rows of quills under scaled coverts."""
    with pen.at(x, y, size, turn):
        for row, (reach, dye) in enumerate(((1, dyes[0]), (.66, dyes[1]))):
            for i in range(count):
                part = i / (count - 1)
                long = length * reach * (.62 + .38 * math.sin(2.9 - 1.9 * part))
                feather(pen, 8 * part, 6 * row, .35 - spread * (1 - part), long, length * .15, dye,
                        None if row else "dot")
        coverts = points("-.12l,.06l -.34l,-.2l -.3l,-.4l -.06l,-.42l .14l,-.3l .16l,-.04l", l=length)
        with pen.carved(coverts, dyes[2], line=2, pool=.8):
            pen.field("scale", length * .04, length * .1, turn=math.pi)


def curls(pen, places, dye, radius=20):
    """A mane in the old manner: rows of tight curls."""
    for x, y, *more in places:
        r = radius * (more[0] if more else 1)
        ball(pen, x, y, r, dye, 1.9)
        pen.slit(scroll(x, y, r * .72, x), r * .13, (.3, 1, 1, .3))


def claws(pen, x, y, size=1.0, count=3, dye="white"):
    """At the end of a foot that stands on y."""
    for i in range(count):
        with pen.at(x - 13 * size * i, y, size):
            pen.piece("-7,-13! 4,-14 13,-6 15,2! 6,-1 -6,0!", dye, line=1.5, pool=0, grain=0)


def plated(pen, shape, begin, end, dye, belly="gold", fin="cinnabar", cut="scale", pitch=.62):
    """A long body of overlapping plates, from its thin end to its thick one; fins stand on its upper side."""
    curve = line(shape)
    way = np.concatenate([[0], np.cumsum(np.hypot(*np.diff(curve, axis=0).T))])
    at = 0
    while at < way[-1]:
        wide = begin + (end - begin) * (at / way[-1]) ** .7
        x, y = (np.interp(at, way, curve[:, k]) for k in (0, 1))
        (ax, ay), (bx, by) = ([np.interp(at + step, way, curve[:, k]) for k in (0, 1)] for step in (-4, 4))
        shape_at = partial(points, w=wide)
        with pen.at(x, y, turn=math.atan2(by - ay, bx - ax)):
            if fin:
                pen.piece(shape_at("-.1w,-.4w! -.62w,-.98w .42w,-.42w!"), fin, line=1.6, pool=.5)
            with pen.carved(shape_at("-.46w,-.34w -.2w,-.54w .3w,-.5w .5w,0 .3w,.5w -.2w,.54w -.46w,.34w -.3w,0"), dye,
                            line=1.9, pool=.6):
                if cut:
                    cuts = shape_at(".2w,-.26w .3w,.04w 0,-.1w")
                    pen.holes([(x, y, -math.pi / 2) for x, y, _ in cuts], cut, wide * .13)
            if belly:
                pen.piece(shape_at("-.3w,.28w .36w,.24w .34w,.5w -.2w,.56w"), belly, line=1.5, pool=.4)
        at += wide * pitch
