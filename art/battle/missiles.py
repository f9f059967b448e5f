"""What flies through a battle: arrows, knives, swords. All fly to the right and strike with their tip, which is the
middle of the picture."""
import math
import random

import cairo

from battle.strikes import MOMENTS, left, veiled
from icons import DYES, leather
from material import shaded
from pixels import canvas
from places.loops import fire

LANDS = {  # what its tip raises: moment, options
    "dust": ("blow", {"r": 44, "dyes": ("8A6238", "sand", "glow")}), "fire": ("blow", {"r": 56}),
    "ice": ("blow", {"r": 56, "dyes": ("3F6688", "9FC3D0", "EFF8F6")}),
    "light": ("blow", {"r": 52, "dyes": ("gold", "palegold", "FFFBEF")}),
    "blood": ("blow", {"r": 56, "dyes": ("5A1813", "cinnabar", "F0A08A")}),
}


def missile(size, scale, shape, dyes, length, trail="glow", burning=False, lands=None, count=1, turn=90):
    """The first picture flies. The others stick in the ground, tremble and fade, while `lands` bursts at the tip."""
    thing = leather(round(length * scale), shape, DYES[dyes] if isinstance(dyes, str) else dyes, halo=.5, turn=turn,
                    motif=False)
    for i in range(count):
        picture, c = canvas(size, scale)
        c.translate(size[0] / 2, size[1] / 2)
        part = i / (count - 1) if i else 0
        with veiled(c, left(part, .4)):
            if not i:
                streak(c, length, trail)
            if burning:
                flaming(c, length, i)
            c.rotate(.12 * math.sin(i * 2.4) * (1 - part))
            laid(c, thing, length, scale)
        if i and lands:
            moment, how = LANDS[lands]
            c.translate(10, 0)
            MOMENTS[moment](c, part, random.Random(i), **how)
        yield picture


def laid(c, thing, length, scale):
    c.save()
    c.translate(14 - length, -length / 2)
    c.scale(1 / scale, 1 / scale)
    c.set_source_surface(thing)
    c.paint()
    c.restore()


def streak(c, length, colour):
    """The air behind it shines."""
    begin = -length * .4
    for y, reach, thick in ((0, 1.6, 6), (-9, 1.3, 2.2), (9, 1.4, 2.2)):
        c.move_to(begin, y)
        c.line_to(begin - length * .25, y - thick)
        c.line_to(-length * reach, y)
        c.line_to(begin - length * .25, y + thick)
        c.close_path()
        c.set_source(shaded(cairo.LinearGradient(begin, 0, -length * reach, 0), (0, colour, .8), (1, colour, 0)))
        c.fill()


def flaming(c, length, i):
    """Fire that the wind draws back from the tip."""
    for x, tall in ((-4, .42), (4, .62)):
        c.save()
        c.translate(x, 0)
        c.rotate(-math.pi / 2)
        fire(c, 0, 10, 30, length * tall, i * 1.7 + x)
        c.restore()
