"""The emblems that are cut into people's clothes; everybody has one of their own."""
import functools
import math
import pathlib
import tomllib

import cairo

from svg import trace

EMBLEMS = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())


@functools.cache
def outline(kind: str) -> cairo.Path:
    c = cairo.Context(cairo.ImageSurface(cairo.FORMAT_A8, 1, 1))
    shape = EMBLEMS[kind]
    turns = shape.get("turns", 1)
    c.scale(100, 100)  # Cairo keeps a point to a 256th
    c.rotate(shape.get("begin", 0) * 2 * math.pi)
    for _ in range(turns):
        trace(c, shape["path"])
        c.rotate(2 * math.pi / turns)
    if shape.get("mirrored"):
        c.scale(-1, 1)
        trace(c, shape["path"])
    c.identity_matrix()
    return c.copy_path()


def emblem(c, kind, x, y, radius, turn=0.0):
    """Adds one to the path."""
    c.save()
    c.translate(x, y)
    c.rotate(turn)
    c.scale(radius / 100, radius / 100)
    c.append_path(outline(kind))
    c.restore()
