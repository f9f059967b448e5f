"""Small things that hang, wave and shine on people: ribbons, tassels, beads, flowers, feathers."""
import math
from functools import partial

import numpy as np

from people.curves import points, sideways, strip
from people.dyes import tones

WAVING = .6, 1, 1, 1.1, .9
THREAD = .1, 1, 1, 1, .1
PLUMES = .35, .8, 1, 1, .95, .8, .55, .05


def ribbon(pen, shape, width, dye, widths=WAVING, line=1.8, cut="slit"):
    """With a slit along it, a row of emblems, or nothing."""
    outline, middle = strip(shape, width, widths)
    with pen.carved(outline, dye, line=line, pool=.6):
        if cut == "slit":
            pen.slit(middle[2:-2], width * .13, (.2, 1, 1, 1, .2))
        elif cut:
            pen.band(middle, cut, width * .24, gap=1.5, skip=width * .5)


def pheasant(pen, shape, width=15, dye="amber"):
    """A long tail feather: dark bars, each with one that lights up."""
    outline, middle = strip(shape, width, PLUMES, 90)
    aside = sideways(middle)
    along = np.stack([-aside[:, 1], aside[:, 0]], 1)
    count = int(np.hypot(*np.diff(middle, axis=0).T).sum() / (width * 1.05))
    with pen.carved(outline, dye, line=1.7, pool=.5):
        for i in range(1, count):
            j = i * 89 // count
            bar = middle[j] + np.outer((.62, 0, -.62), aside[j] * width) + np.outer((-.35, .2, -.35), along[j] * width)
            pen.brush(bar, width * .34, "even", tones("ink")[1], .9, 12)
            pen.brush(bar + along[j] * width * .42, width * .17, "leaf", "light", steps=12)
        pen.brush(middle, 1.5, "tail", alpha=.9)


def tassel(pen, x, y, length, width, dye="cinnabar", sway=0.0, knot="gold"):
    at = partial(points, l=length, w=width, s=sway)
    with pen.at(x, y):
        with pen.carved(at("-.25w,0! .25w,0! .5w+.5s,.6l .62w+s,l! s,1.04l -.62w+s,l! -.5w+.5s,.6l"), dye, line=1.5,
                        pool=.5):
            pen.rake(at("-.2w,3 -.45w+s,l"), at(".2w,3 .45w+s,l"), 4, width * .09, "head")
        if knot:
            pen.piece(at("-.3w,-.22w .3w,-.22w .34w,.2w -.34w,.2w"), knot, line=1.5, pool=.3)


def beads(pen, x, y, count, radius, dye="gold", gap=1.1, end=None):
    """A string of them, hanging down."""
    for i in range(count):
        below = y + i * 2 * radius * gap
        ball(pen, x, below, radius, dye, 1.1)
        pen.bead(x + radius * .2, below - radius * .25, radius * .34, "light", .9)
    if end:
        tassel(pen, x, y + count * 2 * radius * gap, radius * 6, radius * 2.4, end, knot=None)


def ball(pen, x, y, radius, dye, line):
    pen.round(x, y, radius)
    path = pen.c.copy_path()
    pen.dye(dye)
    pen.c.fill()
    pen.outline(path, line)


def disc(pen, x, y, radius, dye="gold", cut="plum", line=1.7):
    """A round plate with an emblem."""
    ball(pen, x, y, radius, dye, line)
    if cut:
        pen.holes([(x, y)], cut, radius * .62)


def ring(pen, x, y, radius, width, dye="gold", line=4.0):
    pen.round(x, y, radius)
    pen.hoop(width, dye, line)


def star(x, y, radius, inner, count) -> list:
    """The points of a round shape that goes in and out."""
    reaches = [radius * (1 if i % 2 else inner) for i in range(2 * count)]
    return [(x + reach * math.cos(i * math.pi / count), y + reach * math.sin(i * math.pi / count))
            for i, reach in enumerate(reaches)]


def pompom(pen, x, y, radius, dye="cinnabar"):
    with pen.carved(star(x, y, radius, .8, 9), dye, line=1.4, pool=.4, grain=0):
        for i in range(6):
            way = np.array([math.cos(i * math.pi / 3 + .3), math.sin(i * math.pi / 3 + .3)])
            pen.slit(np.array([x, y]) + np.outer((.25, .72), way * radius), radius * .14)


def blossom(pen, x, y, radius, dye="rose", heart="gold"):
    at = partial(points, r=radius)
    for i in range(5):
        with pen.at(x, y, turn=i * 2 * math.pi / 5):
            with pen.carved(at("0,0! -.55r,-.45r -.4r,-r 0,-.92r .4r,-r .55r,-.45r"), dye, line=1.3, pool=.5, grain=0):
                pen.slit(at("0,-.3r 0,-.8r"), radius * .14)
    ball(pen, x, y, radius * .26, heart, 1.1)


def hairpin(pen, x, y, turn, length, drops, dye="gold", bead="cinnabar"):
    """A pin with a flower and a string that swings."""
    half = length / 2
    with pen.at(x, y, turn=turn):
        pen.brush([(-half, 0), (half, 0)], 4, (.3, 1, 1, 1))
        pen.brush([(-half * .96, 0), (half * .96, 0)], 2.2, (.3, 1, 1, 1), dye)
    x, y = x + half * math.cos(turn), y + half * math.sin(turn)
    beads(pen, x, y + 8, drops, 2.7, bead, 1.15)
    blossom(pen, x, y, 9, dye)
