"""Shapes as text, smooth lines through their points, and strips along them.

A shape is written point after point, "x,y x,y! …"; a point with "!" is a corner, all others are passed smoothly.
Names stand for measures: `points("0,top+8 -.62chest,top", top=120, chest=90)`."""
import functools
import math
import re

import numpy as np


@functools.cache
def reader(text: str):
    """Python's own reading of a shape, as a function of its measures."""
    listed = []
    for point in text.split():
        corner = point.endswith("!")
        x, y = re.sub(r"([\d.])(?=[a-z(])", r"\1*", point.rstrip("!")).split(",")
        listed.append(f"({x},{y},{int(corner)})")
    return compile(f"[{','.join(listed)}]", text, "eval")


@functools.cache
def plain(text: str) -> tuple:
    return tuple(eval(reader(text)))


def points(text: str, **measures) -> list:
    return eval(reader(text), {}, measures) if measures else list(plain(text))


def bends(shape, closed: bool) -> list:
    """The smooth line through the points as (start, two handles, end) for each stretch."""
    count = len(shape)
    ways = []
    for i, point in enumerate(shape):
        if (len(point) > 2 and point[2]) or (not closed and i in (0, count - 1)):
            ways.append(None)
            continue
        before, after = shape[i - 1], shape[(i + 1) % count]
        ax, ay, bx, by = point[0] - before[0], point[1] - before[1], after[0] - point[0], after[1] - point[1]
        a, b = math.hypot(ax, ay) + 1e-9, math.hypot(bx, by) + 1e-9
        x, y = ax / a * b + bx / b * a, ay / a * b + by / b * a
        length = math.hypot(x, y) + 1e-9
        ways.append((x / length, y / length))
    found = []
    for i in range(count if closed else count - 1):
        (x0, y0), (x1, y1) = shape[i][:2], shape[(i + 1) % count][:2]
        leave, arrive = ways[i], ways[(i + 1) % count]
        reach = math.hypot(x1 - x0, y1 - y0) * .36
        first = (x0 + leave[0] * reach, y0 + leave[1] * reach) if leave else None
        second = (x1 - arrive[0] * reach, y1 - arrive[1] * reach) if arrive else None
        if not first and not second:
            first, second = ((x0 + (x1 - x0) * part, y0 + (y1 - y0) * part) for part in (1 / 3, 2 / 3))
        first = first or ((x0 + second[0]) / 2, (y0 + second[1]) / 2)
        second = second or ((x1 + first[0]) / 2, (y1 + first[1]) / 2)
        found.append(((x0, y0), first, second, (x1, y1)))
    return found


def kept(function):
    """Remembers what a function made of shapes that are written as text."""
    remembered = functools.lru_cache(20000)(lambda text, *more: function(plain(text), *more))

    def either(shape, *more):
        return remembered(shape, *more) if isinstance(shape, str) else function(shape, *more)

    return either


stretches = kept(bends)


def lay(context, shape, closed=True):
    """Makes the shape, or a line of points, the context's path."""
    context.new_path()
    if isinstance(shape, np.ndarray):
        for point in shape.tolist():
            context.line_to(*point)
    else:
        bows = stretches(shape, closed)
        context.move_to(*bows[0][0])
        for _, first, second, end in bows:
            context.curve_to(*first, *second, *end)
    if closed:
        context.close_path()


def line(shape, closed=False, steps=10) -> np.ndarray:
    """The smooth line as many points."""
    return shape if isinstance(shape, np.ndarray) else traced(shape, closed, steps)


@kept
def traced(shape, closed, steps):
    part = np.linspace(0, 1, steps, endpoint=False)[:, None]
    rest = 1 - part
    weights = np.concatenate([rest ** 3, 3 * rest ** 2 * part, 3 * rest * part ** 2, part ** 3], 1)
    found = np.array(bends(shape, closed))
    return np.vstack([*(weights @ found), found[-1][3][None]])


def even(curve, count=None, pitch=None) -> np.ndarray:
    """So many points at equal distances."""
    way = np.concatenate([[0], np.cumsum(np.hypot(*np.diff(curve, axis=0).T))])
    count = count or max(2, round(way[-1] / pitch) + 1)
    at = np.linspace(0, way[-1], count)
    return np.stack([np.interp(at, way, curve[:, 0]), np.interp(at, way, curve[:, 1])], 1)


def sideways(curve) -> np.ndarray:
    """For each point of a line the direction to its left, one unit long."""
    step = np.gradient(curve, axis=0)
    step /= np.hypot(step[:, 0], step[:, 1])[:, None] + 1e-9
    return np.stack([step[:, 1], -step[:, 0]], 1)


def turned(point, angle) -> tuple:
    cosine, sine = math.cos(angle), math.sin(angle)
    return point[0] * cosine - point[1] * sine, point[0] * sine + point[1] * cosine


SWELLS = {  # how wide a stroke is from its begin (0) to its end (1)
    "even": np.ones_like,
    "leaf": lambda part: np.sin(np.pi * part) ** .7,
    "tail": lambda part: (1 - part) ** .75 * np.minimum(1, part * 14 + .35),
    "head": lambda part: part ** .75 * np.minimum(1, (1 - part) * 14 + .35),
}


@functools.cache
def swell(kind, count: int) -> np.ndarray:
    part = np.linspace(0, 1, count)
    return SWELLS[kind](part) if isinstance(kind, str) else np.interp(part, np.linspace(0, 1, len(kind)), kind)


def stroke(shape, width, kind, count) -> np.ndarray:
    """The outline of a brush stroke."""
    return band(shape, width, kind if isinstance(kind, str) else tuple(kind), count)[0]


@kept
def band(shape, width, kind, count):
    middle = even(line(shape), count)
    half = sideways(middle) * (swell(kind, count) * width / 2)[:, None]
    return np.vstack([middle + half, (middle - half)[::-1]]), middle


def strip(shape, width, widths=(1, 1), count=48) -> tuple:
    """A strip along a line, as (outline, middle line); `widths` tell how it widens and narrows."""
    return band(shape, width, tuple(widths), count)
