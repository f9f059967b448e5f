"""Skirts, capes and ribbons of the battle figures, between soft edges that swing."""
import math

import numpy as np

from material import mix
from people.curves import even, line, strip
from people.pen import INK
from people.small import light_in, tone


class Sheet:
    """Cloth between its rear and its front edge: across from 0 to 1, down from the waist (0) to the hem (1). The hem
    sags in the middle."""

    def __init__(self, rear, front, sag):
        self.rear, self.front, self.sag = rear, front, sag
        self.width = math.dist(rear[-1], front[-1])

    def at(self, across, down) -> tuple:
        (x0, y0), (x1, y1) = (along(edge, down) for edge in (self.rear, self.front))
        return x0 + (x1 - x0) * across, y0 + (y1 - y0) * across

    def hem(self, across, lower=0.0) -> tuple:
        (x, y), (x0, y0) = self.at(across, 1), self.at(across, .8)
        length = math.hypot(x - x0, y - y0) or 1
        drop = self.sag * math.sin(math.pi * across) + lower
        return x + (x - x0) / length * drop, min(y + (y - y0) / length * drop, -.6)

    def sagging(self, across, down, part) -> tuple:
        """A point above the hem that sags with it, if only in part."""
        (x, y), (hem_x, hem_y), (flat_x, flat_y) = self.at(across, down), self.hem(across), self.at(across, 1)
        return x + (hem_x - flat_x) * part, y + (hem_y - flat_y) * part


def along(edge, part) -> tuple:
    at = part * (len(edge) - 1)
    i = min(int(at), len(edge) - 2)
    (x0, y0), (x1, y1) = edge[i:i + 2]
    return x0 + (x1 - x0) * (at - i), y0 + (y1 - y0) * (at - i)


def cloth(pen, sheet, dye, hem, pleats, border, ornament=None, fringe=None):
    """With folds, a band of holes at the hem, and one ornament or a fringe."""
    if fringe:
        fringed(pen, sheet, fringe)
    shape = [(*sheet.rear[0], 1), *sheet.rear[1:-1], (*sheet.rear[-1], 1), *(sheet.hem(i / 12) for i in range(1, 12)),
             (*sheet.front[-1], 1), *sheet.front[1:-1][::-1], (*sheet.front[0], 1)]
    with pen.carved(shape, dye):
        for i in range(1, pleats):
            across = i / pleats
            pen.slit([sheet.at(.5 + (across - .5) * .85, .1 + .16 * (i % 2)), sheet.at(across, .5),
                      sheet.at(across, .95 - border)], 1.5, light_in(dye))
        if ornament:
            ornament(pen, sheet)
        bordered(pen, sheet, hem, border)


def fringed(pen, sheet, dye):
    count = max(5, int(sheet.width / 2.6))
    upper = [sheet.hem(i / count, -2) for i in range(count + 1)]
    lower = [sheet.hem(i / count, 5 + i % 2 * 1.2) for i in range(count + 1)]
    with pen.carved(np.array(upper + lower[::-1]), dye, cut=False, pool=.1):
        for ends in list(zip(upper, lower))[1:-1]:
            pen.line(ends, width=.7)


def bordered(pen, sheet, dye, border):
    edge = [sheet.sagging(i / 12, 1 - border, .8) for i in range(13)]
    pen.path(np.array(edge + [sheet.hem(1 - i / 12, 2) for i in range(13)]))
    pen.dip(dye)
    pen.c.fill()
    pen.line(edge, width=1)
    count = max(3, int(sheet.width / 4.6))
    for across in ((i + .5) / count for i in range(count)):
        pen.dot(*sheet.sagging(across, 1 - border * .4, .85), 1.15, mix(tone(dye), INK, .75), ink=False)


def sign(kind, across, down, radius, dye):
    """The one large emblem of a skirt or a cape; the folds stop before it."""
    def ornament(pen, sheet):
        x, y = sheet.at(across, down)
        pen.dot(x, y, radius * 1.5, dye, ink=False)
        pen.emblem(kind, x, y, radius, dye)

    return ornament


def rows_of_plates(dye):
    def ornament(pen, sheet):
        light = light_in(dye)
        for down in (.2, .4, .6, .8):
            pen.line([sheet.at(i / 8, down) for i in range(9)], light, .8, .9)
            for across in (.1, .3, .5, .7, .9):
                pen.line([sheet.at(across, down - .1), sheet.at(across, down - .045)], light, 1.3, .95)

    return ornament


def ribbon(pen, chain, width, end_width, dye, edge=None, forked=False):
    outline, middle = strip(even(line(chain), 23), width, (1, end_width / width), 23)
    if forked:
        outline = np.insert(outline, 23, middle[-3], 0)
    with pen.carved(outline, dye, pool=.2, rim=.6):
        if edge:
            pen.line(middle, edge)
