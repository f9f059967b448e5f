"""The pen of the battle figures: a general stands some 150 units high, a unit is a pixel of the screen.

Pieces are flat dye that gathers at the edge, with a pale line cut just inside it. Heads, weapons and shoulder guards
are those of the large pictures, drawn small by `large`."""
import contextlib
import math

import cairo

from material import mix, rgb
from people import dyes, emblems
from people.curves import lay, stroke
from people.pen import GLOW, INK, Pen

HONEY = rgb("C08F45")
OUTLINE, INSIDE, RIM, CUT = 1.25, .8, 1.3, .7  # widths in pixels
FINEST = 2.05  # units of the large pictures: narrower slits are left out
POOLS = (10, .38), (6.4, .40), (3.6, .40)


def tone(dye) -> tuple:
    return dyes.flat(dye) if isinstance(dye, str) else dye


def darker(dye, part=.25) -> tuple:
    """For the far side of a figure."""
    return mix(tone(dye), INK, part)


def light_in(dye) -> tuple:
    """What shines through a cut in this dye: lamplight, or honey where the hide itself is pale."""
    red, green, blue = tone(dye)
    return GLOW if .3 * red + .59 * green + .11 * blue < .72 else HONEY


class SmallPen:
    """`thin` is the width of a pixel in units."""

    def __init__(self, c, thin=1.0):
        self.c, self.thin = c, thin

    @contextlib.contextmanager
    def at(self, x=0.0, y=0.0, turn=0.0, wide=1.0):
        """`turn` in degrees."""
        self.c.save()
        self.c.translate(x, y)
        self.c.rotate(math.radians(turn))
        self.c.scale(wide, 1)
        yield
        self.c.restore()

    @contextlib.contextmanager
    def along(self, begin, end):
        """From one joint, which becomes (0, 0), down to another; gives the distance."""
        x, y = end[0] - begin[0], end[1] - begin[1]
        with self.at(*begin, math.degrees(math.atan2(y, x)) - 90):
            yield math.hypot(x, y)

    @contextlib.contextmanager
    def large(self, size):
        """The pen of the large pictures, `size` units to one of its own. Black hair stays black: no figure, however
        large its head, has more slits in it than a general on foot."""
        self.c.save()
        self.c.scale(size, size)
        yield Pen(self.c, size / self.thin, small=True, finest=FINEST * size / self.thin)
        self.c.restore()

    def dip(self, dye, alpha=1.0):
        self.c.set_source_rgba(*tone(dye), alpha)

    def path(self, shape, closed=True):
        lay(self.c, shape, closed)

    def follow(self, path, dye, width, alpha=1.0):
        self.c.new_path()
        self.c.append_path(path)
        self.dip(dye, alpha)
        self.c.set_line_width(width * self.thin)
        self.c.stroke()

    def piece(self, shape, dye, **how):
        with self.carved(shape, dye, **how):
            pass

    @contextlib.contextmanager
    def carved(self, shape, dye, cut=True, pattern=None, pool=.3, rim=RIM):
        """`cut` is the pale line inside the edge: True, False or a dye. A pattern is called with pen and dye."""
        c, dye = self.c, tone(dye)
        c.save()
        self.path(shape)
        path = c.copy_path()
        c.clip()
        self.dip(dye)
        c.paint()
        c.set_line_join(cairo.LINE_JOIN_ROUND)
        for width, alpha in POOLS if pool else ():
            self.follow(path, mix(dye, INK, .45), width, pool * alpha)
        if pattern:
            pattern(self, dye)
        if cut:
            self.follow(path, light_in(dye) if cut is True else cut, 2 * (rim + CUT) + OUTLINE, .92)
            self.follow(path, mix(dye, INK, .12), 2 * rim + OUTLINE)
        yield
        c.restore()
        c.set_line_join(cairo.LINE_JOIN_ROUND)
        c.set_line_cap(cairo.LINE_CAP_ROUND)
        self.follow(path, INK, OUTLINE)

    def line(self, shape, dye=INK, width=INSIDE, alpha=1.0):
        self.path(shape, closed=False)
        self.dip(dye, alpha)
        self.c.set_line_width(width * self.thin)
        self.c.stroke()

    def dot(self, x, y, radius, dye, ink=True, hole=0.0):
        self.c.new_path()
        self.c.arc(x, y, radius, 0, 2 * math.pi)
        self.dip(dye)
        self.c.fill_preserve()
        if ink:
            self.dip(INK)
            self.c.set_line_width(INSIDE * self.thin)
            self.c.stroke()
        self.c.new_path()
        if hole:
            self.dot(x, y, radius * hole, GLOW, ink=False)

    def joint(self, point, radius=1.7):
        """The rosette that holds two limbs together."""
        self.dot(*point, radius, "gold", hole=.45)

    def brush(self, shape, width, dye=INK, alpha=1.0):
        """Wide in the middle, pointed at its ends."""
        self.path(stroke(shape, width, "leaf", 16))
        self.dip(dye, alpha)
        self.c.fill()

    def slit(self, shape, width, dye=GLOW, alpha=.92):
        """Folds are never dark: light shines through them."""
        self.brush(shape, width * self.thin, dye, alpha)

    def emblem(self, kind, x, y, radius, dye):
        self.c.new_path()
        emblems.emblem(self.c, kind, x, y, radius)
        self.dip(light_in(dye))
        self.c.fill()


# ---- patterns: cells that fill a piece; small figures get larger cells, not finer ones

def cells(pen, across, down):
    """The places of a staggered grid over all that may be painted on, and how large its cells are."""
    left, top, right, bottom = pen.c.clip_extents()
    size = max(1, pen.thin) ** .75
    across, down = across * size, down * size
    for j in range(math.floor(top / down), math.ceil(bottom / down) + 1):
        for i in range(math.floor(left / across) - 1, math.ceil(right / across) + 1):
            yield (i + j % 2 / 2) * across, j * down, size


def scales(pen, dye):
    pen.dip(light_in(dye), .85)
    pen.c.set_line_width(.75 * pen.thin)
    pen.c.new_path()
    for x, y, size in cells(pen, 5.4, 3.35):
        pen.c.new_sub_path()
        pen.c.arc(x, y, 2.7 * size, .12 * math.pi, .88 * math.pi)
    pen.c.stroke()


def plates(pen, dye):
    """Upright plates in rows, a hole in each."""
    pen.dip(light_in(dye), .85)
    pen.c.new_path()
    rows = set()
    for x, y, size in cells(pen, 4.8, 7):
        pen.c.rectangle(x + 1.7 * size, y + 1.4 * size, 1.35 * size, 3.5 * size)
        rows.add(y)
    pen.c.fill()
    left, _, right, _ = pen.c.clip_extents()
    for y in rows:
        pen.line([(left, y), (right, y)], light_in(dye), .7, .85)


def scattered(kind, step=10.0, radius=2.6):
    """A field of somebody's emblem."""
    def pattern(pen, dye):
        pen.dip(light_in(dye), .9)
        pen.c.new_path()
        for x, y, size in cells(pen, step, step * .74):
            emblems.emblem(pen.c, kind, x, y, radius * size)
        pen.c.fill()

    return pattern


ARMOUR = {"scale": scales, "lame": plates, "coin": scattered("coin", 7.5, 3.15), "stripe": scattered("stripe", 8, 4)}
