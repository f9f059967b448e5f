"""The patterns that are cut into hide. Each adds itself to the path round (x, y); r is half its size."""
import math

import numpy as np

from material import dip, dot


def comma(c, x, y, r, turn=0.0, mirrored=False):
    half = math.pi / 2
    c.save()
    c.translate(x, y)
    c.rotate(turn)
    c.scale(-r if mirrored else r, r)
    c.new_sub_path()
    c.arc(0, 0, 1, -half, half)
    c.arc(0, .5, .5, half, -half)
    c.arc_negative(0, -.5, .5, half, -half)
    c.close_path()
    c.restore()


def drop(c, x, y, r, turn=0.0):
    c.save()
    c.translate(x, y)
    c.rotate(turn)
    c.scale(r, r)
    c.new_sub_path()
    c.move_to(0, -1)
    c.curve_to(.3, -.3, .55, 0, .5, .45)
    c.curve_to(.4, 1.05, -.4, 1.05, -.5, .45)
    c.curve_to(-.55, 0, -.3, -.3, 0, -1)
    c.close_path()
    c.restore()


def cloud(c, x, y, r, turn=0.0):
    """如意: two curls whose tails meet above a drop."""
    c.save()
    c.translate(x, y)
    c.rotate(turn)
    comma(c, r * .62, -r * .05, r * .62, -.62)
    comma(c, -r * .62, -r * .05, r * .62, .62, mirrored=True)
    drop(c, 0, r * .45, r * .42)
    c.restore()


def flower(c, x, y, r):
    for i in range(5):
        angle = -math.pi / 2 + i * 2 * math.pi / 5
        dot(c, x + math.cos(angle) * r * .62, y + math.sin(angle) * r * .62, r * .34)
    dot(c, x, y, r * .17)


def coin(c, x, y, r):
    for i in range(4):
        begin, end = i * math.pi / 2 + .22, (i + 1) * math.pi / 2 - .22
        c.new_sub_path()
        c.arc(x, y, r, begin, end)
        c.arc_negative(x, y, r * .66, end, begin)
        c.close_path()
    c.rectangle(x - r * .26, y - r * .26, r * .52, r * .52)


def leaves(c, x, y, r):
    for i in range(4):
        c.save()
        c.translate(x, y)
        c.rotate(i * math.pi / 2)
        c.scale(r, r)
        c.move_to(.18, 0)
        c.curve_to(.5, .42, .8, .3, 1, 0)
        c.curve_to(.8, -.3, .5, -.42, .18, 0)
        c.close_path()
        c.restore()


def scale(c, x, y, r):
    """One scale of a fish: a flat crescent."""
    c.new_sub_path()
    c.arc(x, y - r * .3, r, .25, math.pi - .25)
    c.curve_to(x - r * .6, y + r * .35, x + r * .6, y + r * .35, x + r * math.cos(.25), y - r * .3 + r * math.sin(.25))
    c.close_path()


def dots(c, *places):
    for x, y, r in places:
        dot(c, x, y, r)


def ring_of_dots(c, x, y, radius, count, r=1.15):
    for angle in np.arange(count) * 2 * math.pi / count:
        dot(c, x + radius * math.cos(angle), y + radius * math.sin(angle), r)


def meander(c, left, right, y, height, pitch, colour="carving", alpha=.95):
    """回纹, a carved row fitted to whole repeats."""
    count = max(1, round((right - left) / pitch))
    across, down = (right - left) / count / 12, height / 8
    c.save()
    for i in range(count):
        x = left + i * across * 12
        c.move_to(x, y + 8 * down)
        for u, v in ((0, 0), (9.5, 0), (9.5, 5.4), (3.4, 5.4), (3.4, 2.7), (6.6, 2.7)):
            c.line_to(x + u * across, y + v * down)
        c.move_to(x, y + 8 * down)
        c.line_to(x + 12 * across, y + 8 * down)
    dip(c, colour, alpha)
    c.set_line_width(1)
    c.stroke()
    c.restore()
