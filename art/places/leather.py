"""The scenes' leather: shapes that are filled with dye, which gathers at their edges, and light cut into them.

All functions work on the current path of a context or add to it; (x, y) of a thing is the middle of its foot."""
import functools
import math
import pathlib
import tomllib

import cairo

from material import COLOURS, dip, dot, mix, shaded, traced
from svg import trace

COLOURS |= {
    "straw": "B68A4A", "iron": "4E5A5E", "teal": "3F7F86", "leaf": "6C8440", "violet": "6A4C86", "ochre": "B9832F",
    "stone": "9A8258", "ember": "E0702A", "bone": "F4E4BE", "sand": "DDC48E", "azure": "2C5C9C", "bronze": "43644E",
}


def darker(dye, part=.5):
    return mix(dye, "ink", part)


def lighter(dye, part=.4):
    return mix(dye, "glow", part)


# ---- paths

def polygon(c, points):
    c.new_sub_path()
    for point in points:
        c.line_to(*point)
    c.close_path()


def line(c, points):
    c.new_sub_path()
    for point in points:
        c.line_to(*point)


def flowing(c, points, closed=False, tension=.5):
    """A smooth line through all points."""
    last = len(points) - 1

    def at(i):
        return points[i % len(points)] if closed else points[min(max(i, 0), last)]

    c.move_to(*points[0])
    for i in range(last + closed):
        before, here, there, after = (at(i + k) for k in (-1, 0, 1, 2))
        c.curve_to(here[0] + (there[0] - before[0]) * tension / 3, here[1] + (there[1] - before[1]) * tension / 3,
                   there[0] - (after[0] - here[0]) * tension / 3, there[1] - (after[1] - here[1]) * tension / 3, *there)
    if closed:
        c.close_path()


def slab(c, left, top, right, bottom):
    c.rectangle(left, top, right - left, bottom - top)


def rounded(c, left, top, right, bottom, radius):
    half = math.pi / 2
    c.new_sub_path()
    for x, y, turn in ((right, top, -half), (right, bottom, 0), (left, bottom, half), (left, top, 2 * half)):
        c.arc(x + (radius if x == left else -radius), y + (radius if y == top else -radius), radius, turn, turn + half)
    c.close_path()


def oval(c, x, y, across, down, turn=0.0):
    c.save()
    c.translate(x, y)
    c.rotate(turn)
    c.scale(across, down)
    dot(c, 0, 0, 1)
    c.restore()


def curl(c, x, y, radius, begin=0.0, turns=1.25, way=1, inner=.12):
    """An open scroll, from its outer end to its heart."""
    steps = int(18 * turns)
    c.new_sub_path()
    for i in range(steps + 1):
        part = i / steps
        angle, reach = begin + way * part * turns * 2 * math.pi, radius * (1 - (1 - inner) * part)
        c.line_to(x + reach * math.cos(angle), y + reach * math.sin(angle))


def arch(c, x, foot, half_width, height):
    """A round-headed opening."""
    spring = foot - height + half_width * 1.1
    c.move_to(x - half_width, foot)
    c.line_to(x - half_width, spring)
    c.curve_to(x - half_width, foot - height, x + half_width, foot - height, x + half_width, spring)
    c.line_to(x + half_width, foot)
    c.close_path()


# ---- paint

def thick(c, width):
    """At least as wide as four fifths of a pixel: thinner lines fade in small pictures."""
    return max(width, .8 * max(map(abs, c.device_to_user_distance(1, 1))))


def leather(c, dye, line=1.3, pool=5.0, alpha=1.0, outline=.92):
    """Dyes the current path; the dye gathers along its edges, an ink line runs round it."""
    dip(c, dye, alpha)
    c.fill_preserve()
    if pool:
        c.save()
        c.clip_preserve()
        dip(c, darker(dye, .62), .17 * alpha)
        for width in (2.0, 1.2, .6):
            c.set_line_width(pool * width)
            c.stroke_preserve()
        c.restore()
    if line:
        dip(c, "ink", outline * alpha)
        c.set_line_width(thick(c, line))
        c.set_line_join(cairo.LINE_JOIN_ROUND)
        c.stroke_preserve()
    c.new_path()


def pour(c, colour, alpha=1.0):
    dip(c, colour, alpha)
    c.fill()


def scratch(c, colour, width=1.0, alpha=1.0):
    dip(c, colour, alpha)
    c.set_line_width(thick(c, width))
    c.stroke()


def rod(c, dye, width, ink=1.3):
    """The current line as a stick with an ink outline."""
    dip(c, "ink")
    c.set_line_width(width + 2 * ink)
    c.stroke_preserve()
    scratch(c, dye, width)


def fading(c, top, bottom, *stops):
    """Takes up colours that change from top to bottom: (place, colour[, alpha])."""
    c.set_source(shaded(cairo.LinearGradient(0, top, 0, bottom), *stops))


def glow(c, x, y, radius, alpha, colour="lit"):
    light = cairo.RadialGradient(x, y, radius * .2, x, y, radius)
    c.set_source(shaded(light, (0, colour, alpha), (.55, colour, alpha * .55), (1, colour, 0)))
    dot(c, x, y, radius)
    c.fill()


# ---- rows of cuts

def coin_cut(c, r, step):
    dot(c, 0, 0, r)
    c.rectangle(r * .38, -r * .38, -r * .76, r * .76)  # runs against the round, so it is a hole


def cloud_cut(c, r, step):
    curl(c, -step * .14, 0, r * .8, turns=1.1, inner=.15)
    c.move_to(-step * .14 + r * .8, 0)
    c.curve_to(step * .2, r * 1.2, step * .3, r * .8, step * .46, r * .7)


def meander_cut(c, r, step):
    q = min(r, step * .4)
    line(c, ((-step / 2, q), (-q * .9, q), (-q * .9, -q), (q * .9, -q), (q * .9, q * .45), (-q * .15, q * .45),
             (-q * .15, -q * .2)))


def petal_cut(c, r, step):
    for k in range(5):
        angle = (k / 5 - .25) * 2 * math.pi
        dot(c, r * .55 * math.cos(angle), r * .55 * math.sin(angle), r * .36)


def lozenge_cut(c, r, step):
    polygon(c, ((-step * .36, 0), (0, -r), (step * .36, 0), (0, r)))


def scale_cut(c, r, step):
    c.move_to(-step * .4, -r * .7)
    c.curve_to(-step * .4, r * 1.1, step * .4, r * 1.1, step * .4, -r * .7)
    c.curve_to(step * .2, r * .3, -step * .2, r * .3, -step * .4, -r * .7)


def wave_cut(c, r, step):
    c.move_to(-step * .45, r * .7)
    c.curve_to(-step * .2, r * .7, -step * .2, -r, step * .1, -r * .7)
    c.curve_to(step * .3, -r * .4, step * .15, r * .2, 0, -r * .1)
    c.curve_to(step * .05, r * .6, step * .3, r * .7, step * .45, r * .7)
    c.close_path()


CUTS = {"coin": coin_cut, "dot": lambda c, r, step: dot(c, 0, 0, r * .6), "lozenge": lozenge_cut, "scale": scale_cut,
        "wave": wave_cut, "petal": petal_cut, "cloud": cloud_cut, "meander": meander_cut}
LINES = "cloud", "meander"  # the others are holes


def row(c, left, right, y, height, kind, colour="glow", alpha=.9, step=None, width=1.2):
    """A row of equal cuts, fitted to whole repeats."""
    edge(c, lambda x: y, left, right, height, kind, colour, alpha, step, width)


def edge(c, course, left, right, height, kind, colour="glow", alpha=.9, step=None, width=1.2):
    """A row of cuts that follows a curved edge y = course(x)."""
    count = max(1, round((right - left) / (step or height * 1.5)))
    step = (right - left) / count
    for i in range(count):
        x = left + step * (i + .5)
        c.save()
        c.translate(x, course(x))
        c.rotate(math.atan2(course(x + step / 2) - course(x - step / 2), step))
        CUTS[kind](c, height * .4, step)
        c.restore()
    if kind in LINES:
        scratch(c, colour, width, alpha)
    else:
        pour(c, colour, alpha)


# ---- drawings: things made of layers, from the table beside this module

DRAWINGS = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())


@functools.cache
def outline(data: str):
    return traced(cairo.Context(cairo.ImageSurface(cairo.FORMAT_A8, 1, 1)), trace, data)


def shape(c, data: str, mirrored=False):
    """Adds SVG path data to the path; mirrored, it faces the other way."""
    c.save()
    c.scale(-1 if mirrored else 1, 1)
    c.append_path(outline(data))
    c.restore()


def both(c, data: str):
    """A shape and its mirror image."""
    shape(c, data)
    shape(c, data, mirrored=True)


def dyed(words: str, dye):
    """"gold" is a dye, "dye" the one that was chosen, "dye ink 0.6" that one with so much ink."""
    name, *other = words.split()
    base = dye if name == "dye" else name
    return mix(base, other[0], float(other[1])) if other else base


def thing(c, name, x, y, height, dye="walnut", mirrored=False, turn=0.0, width=None):
    """One of the drawings, whose height is 100 in the table."""
    for layer in DRAWINGS[name]:
        c.save()
        c.translate(x, y)
        c.rotate(turn)
        c.scale((-1 if mirrored else 1) * (width or height) / 100, height / 100)
        c.new_path()
        c.append_path(outline(layer["path"]))
        c.restore()
        alpha = layer.get("alpha", 1)
        if "hide" in layer:
            leather(c, dyed(layer["hide"], dye), layer["line"], layer["pool"] * height / 100, alpha)
        if "fill" in layer:
            dip(c, dyed(layer["fill"], dye), alpha)
            c.fill_preserve()
        if "stroke" in layer:
            scratch(c, dyed(layer["stroke"], dye), layer["width"] * height / 100, alpha)
        c.new_path()
