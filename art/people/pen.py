"""The pen that cuts and dyes the people's leather.

A picture is a stack of pieces. Each is dyed hide that glows near the lamp and deepens towards its edge, with holes that
let the lamp through and an ink outline:

    with pen.carved("0,0! 40,4 36,90! -4,80", "cinnabar"):
        pen.slit("10,10 12,70", 2.2)
"""
import contextlib
import functools
import math
import random

import cairo
import numpy as np

from material import mix, rgb
from people import dyes
from people.curves import even, lay, line, points, sideways, stroke
from people.emblems import emblem
from pixels import noise
from writing import BRUSH, layout, trace

INK, GLOW = rgb("ink"), rgb("glow")
LAMP = (0, "FFF6D8"), (.5, "FFE3A6"), (1, "E9B664")
POOLS = (26, .07), (17, .09), (10, .11), (5, .13)  # width and strength of the dye along an edge
SHINES = (.9, 5, .10), (.5, 2.6, .14)  # of the light that creeps into the hide round a hole


@functools.cache
def mottling() -> cairo.SurfacePattern:
    field = sum(weight * noise(512, blur, blur, 7) for blur, weight in ((1, .35), (5, .5), (22, .8)))
    alpha = np.clip(.5 + field * .17, 0, 1)[..., None]
    bytes_ = np.ascontiguousarray(alpha * (14, 46, 92, 255), np.uint8)  # blue, green, red
    pattern = cairo.SurfacePattern(cairo.ImageSurface.create_for_data(bytes_, cairo.FORMAT_ARGB32, 512, 512))
    pattern.set_extend(cairo.EXTEND_REPEAT)
    return pattern


class Pen:
    """`px` is the number of pixels to a unit. Small figures are drawn with a bolder brush, one tone and no grain."""

    def __init__(self, c, px=1.0, lamp=(0, 230), reach=430, small=False, finest=.55):
        self.c, self.px, self.lamp, self.reach, self.small = c, px, lamp, reach, small
        self.finest = finest  # slits below this width are left out
        self.base, self.unit, self.shape = c.get_matrix(), 1.0, None

    @contextlib.contextmanager
    def at(self, x=0.0, y=0.0, size=1.0, turn=0.0, mirrored=False, narrow=1.0):
        before = self.unit
        self.c.save()
        self.c.translate(x, y)
        self.c.rotate(turn)
        self.c.scale(size * narrow * (-1 if mirrored else 1), size)
        self.unit = before * size
        yield
        self.unit = before
        self.c.restore()

    # ---- colours

    def lit(self, *stops):
        """Takes up colours that change with the distance from the lamp, wherever the pen stands."""
        glow = cairo.RadialGradient(*self.lamp, 0, *self.lamp, self.reach)
        for place, colour, alpha in stops:
            glow.add_color_stop_rgba(place, *rgb(colour), alpha)
        here = self.c.get_matrix()
        self.c.set_matrix(self.base)
        self.c.set_source(glow)
        self.c.set_matrix(here)

    def dye(self, name, alpha=1.0):
        if self.small:
            self.c.set_source_rgba(*dyes.flat(name), alpha)
            return
        near, normal, far = dyes.tones(name)
        self.lit((0, mix(near, normal, .05), alpha), (.30, mix(near, normal, .42), alpha),
                 (.62, mix(near, normal, .88), alpha), (1, mix(normal, far, .55), alpha))

    def light(self, alpha=1.0):
        if self.small:
            self.c.set_source_rgba(*GLOW, alpha)
        else:
            self.lit(*((place, colour, alpha) for place, colour in LAMP))

    def dip(self, colour, alpha=1.0):
        """A dye by its name, or one flat colour as three numbers."""
        if isinstance(colour, str) or isinstance(colour[0], tuple):
            self.dye(colour, alpha)
        else:
            self.c.set_source_rgba(*colour, alpha)

    # ---- paths

    def path(self, shape, closed=True):
        lay(self.c, shape, closed)

    def follow(self, path):
        self.c.new_path()
        self.c.append_path(path)

    def round(self, x, y, radius):
        self.c.new_path()
        self.c.arc(x, y, radius, 0, 2 * math.pi)
        self.c.close_path()

    def bead(self, x, y, radius, colour=INK, alpha=1.0):
        """A round spot without an outline; "light" lets the lamp through."""
        self.round(x, y, radius)
        if colour == "light":
            self.light(alpha)
        else:
            self.dip(colour, alpha)
        self.c.fill()

    def hoop(self, width, dye, ink=4.4):
        """The current path as a thin ring of metal."""
        self.c.set_source_rgba(*INK, 1)
        self.c.set_line_width(width + ink)
        self.c.stroke_preserve()
        self.dye(dye)
        self.c.set_line_width(width)
        self.c.stroke()

    def thick(self, width):
        """Never thinner than can be seen."""
        least = 1.12 * min(1, width / 2) ** .5 if self.small else .9
        return max(width, least / self.px) / self.unit

    # ---- leather

    def piece(self, shape, dye, **how):
        with self.carved(shape, dye, **how):
            pass

    @contextlib.contextmanager
    def carved(self, shape, dye, line=2.2, pool=1.0, alpha=.95, grain=1.0, edge=.34):
        """A piece whose holes are cut inside the `with`; gives its path."""
        c, above = self.c, self.shape
        c.save()
        self.path(shape)
        path = self.shape = c.copy_path()
        self.dye(dye, alpha)
        c.fill()
        self.follow(path)
        c.clip()
        if pool:
            self.pool(path, dyes.tones(dye)[2], pool)
        if grain and not self.small:
            self.mottle(.2 * grain)
        yield path
        if line > 1.6 and edge:  # the bare edge of the hide catches the light
            self.follow(path)
            self.light(edge)
            c.set_line_width(self.thick(line) + 2.3 / self.unit)
            c.stroke()
        c.restore()
        self.shape = above
        if line:
            self.outline(path, line)

    def pool(self, path, colour, strength):
        """Dye gathers along the edge of a piece."""
        widen = strength ** .5 / self.unit if self.unit > .2 else 1
        for width, alpha in POOLS:
            self.follow(path)
            self.c.set_source_rgba(*colour, alpha * strength)
            self.c.set_line_width(width * widen)
            self.c.stroke()

    def mottle(self, alpha):
        here = self.c.get_matrix()
        self.c.set_matrix(self.base)
        self.c.set_source(mottling())
        self.c.set_matrix(here)
        self.c.paint_with_alpha(alpha)

    def inline(self, width, colour):
        """A line along the inside of the piece that is being carved."""
        self.follow(self.shape)
        if colour == "light":
            self.light(.9)
        else:
            self.dye(colour)
        self.c.set_line_width(width)
        self.c.stroke()

    def outline(self, path, width=2.2):
        self.follow(path)
        self.c.set_source_rgba(*INK, .96)
        self.c.set_line_width(self.thick(width))
        self.c.set_line_join(cairo.LINE_JOIN_ROUND)
        self.c.set_line_cap(cairo.LINE_CAP_ROUND)
        self.c.stroke()

    # ---- strokes and cuts

    def brush(self, shape, width, kind="leaf", colour=INK, alpha=.96, steps=36):
        """A line of changing width; `kind` is a name of SWELLS or a row of relative widths."""
        self.path(stroke(shape, width * (1.45 if self.small else 1), kind, steps))
        if colour == "light":
            self.light(alpha)
        else:
            self.dip(colour, alpha)
        self.c.fill()

    def slit(self, shape, width=2.2, kind="leaf", alpha=.95, steps=30):
        """A cut through which the lamp shines, with a faint glow round it."""
        if width * self.unit * self.px < self.finest:
            return
        self.brush(shape, width * 2.4, kind, "light", .13 * alpha, steps)
        self.brush(shape, width, kind, "light", alpha, steps)

    def visible(self, radius):
        return radius * self.unit * self.px >= 1.25

    def holes(self, places, kind, radius):
        """Cuts emblems at (x, y[, turn]), or at the points of a shape."""
        places = points(places) if isinstance(places, str) else places
        if not self.visible(radius) or not places:
            return
        self.c.new_path()
        for x, y, *turn in places:
            emblem(self.c, kind, x, y, radius, *turn)
        path = self.c.copy_path()
        for part, most, alpha in SHINES:
            self.light(alpha)
            self.c.set_line_width(min(radius * part, most))
            self.c.stroke_preserve()
        self.follow(path)
        self.light()
        self.c.fill()

    def band(self, shape, kind, radius, gap=1.35, aside=0.0, turn=0.0, skip=0.0):
        """A row of emblems along a line, or to its left."""
        curve = line(shape)
        if aside:
            curve = curve + sideways(curve) * aside
        way = np.concatenate([[0], np.cumsum(np.hypot(*np.diff(curve, axis=0).T))])
        room = way[-1] - 2 * skip
        count = int(room / (2 * radius * gap))
        if count < 1 or not self.visible(radius):
            return
        at = skip + (np.arange(count) + .5) * room / count
        x, y = (np.interp(at[:, None] + (-.5, 0, .5), way, curve[:, i]) for i in (0, 1))
        turns = np.arctan2(y[:, 2] - y[:, 0], x[:, 2] - x[:, 0]) + turn
        self.holes(np.stack([x[:, 1], y[:, 1], turns], 1).tolist(), kind, radius)

    def field(self, kind, radius, across, down=None, margin=1.5, within=None, turn=0.0, where=None):
        """Fills the piece that is being carved with staggered rows of emblems, whole ones only."""
        if not self.visible(radius):
            return
        self.follow(self.shape)
        left, top, right, bottom = within or self.c.path_extents()
        x, y, far = (left + right) / 2, (top + bottom) / 2, math.hypot(right - left, bottom - top) / 2 + across
        down = down or across * .86
        ring = [(0, 0)] + [(radius * margin * math.cos(i * math.pi / 4), radius * margin * math.sin(i * math.pi / 4))
                           for i in range(8)]
        found = []
        for j in range(math.ceil(2 * far / down)):
            for i in range(math.ceil((2 * far - across / 2 * (j % 2)) / across)):
                at = x - far + across * (i + j % 2 / 2), y - far + down * j
                if all(self.c.in_fill(at[0] + dx, at[1] + dy) for dx, dy in ring) and (not where or where(*at)):
                    found.append((*at, turn))
        self.holes(found, kind, radius)

    def rake(self, one, other, count, width=2.0, kind="leaf", colour="light", alpha=.95, trim=0.0):
        """A comb of slits, or of brush lines, between two lines."""
        begin, end = even(line(one), 30), even(line(other), 30)
        chance = random.Random(count)
        for i in range(count):
            curve = begin + (end - begin) * (i + .5) / count
            first, last = int(trim * chance.random() * 29), int((1 - trim * chance.random()) * 29)
            curve = curve[first:max(first + 4, last + 1)]
            if colour == "light":
                self.slit(curve, width, kind, alpha)
            else:
                self.brush(curve, width, kind, colour, alpha)

    def write(self, word, x, y, size, colour):
        laid = layout(self.c, word, BRUSH, size)
        self.c.new_path()
        self.c.move_to(x - laid.get_pixel_size()[0] / 2, y)
        trace(self.c, laid)
        self.dip(rgb(colour))
        self.c.fill()
