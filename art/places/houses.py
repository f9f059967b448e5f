"""Parts of Chinese houses, of leather with a lamp behind it. Walls stand on y, a roof ends there with its eaves."""
import dataclasses
import math
import random

import cairo

from material import dot, mix
from places.leather import (arch, curl, darker, fading, leather, lighter, line, oval, polygon, pour, rod, rounded, row,
                            scratch, slab, thing)
from writing import brushed, put_centred


@dataclasses.dataclass
class Look:
    """The dyes of one house. `lit` from 0 to 1: how strong the lamp is behind its windows."""
    accent: str | tuple
    post: str | tuple = "cinnabar"
    wall: str | tuple = "paper"
    trim: str | tuple = "gold"
    lit: float = 0.0

    @property
    def window(self):
        return mix(mix("amber", "palegold", .52), "glow", self.lit)

    @property
    def cut(self):
        return mix(mix(self.accent, "glow", .42), "glow", self.lit * .55)


# ---- roofs

class Roof:
    """A sheet in two parameters: `across` from -1 to 1, `down` from 0 at the ridge to 1 at the eaves.

    `eave` and `ridge` are half widths, y is the height of the eaves in the middle."""

    def __init__(self, x, y, eave, height, ridge, curl=None):
        self.x, self.y, self.eave, self.height, self.ridge = x, y, eave, height, ridge
        self.curl = height * .34 if curl is None else curl

    def at(self, across, down):
        out = .25 * down + .75 * down ** 1.9
        return (self.x + across * (self.ridge + (self.eave - self.ridge) * out),
                self.y - self.height * (1 - down) - self.curl * abs(across) ** 5 * down ** 2.6)

    def eaves(self, drop=0.0):
        """Points along the lower edge, from the left; `drop` makes a second edge below it that meets the first."""
        for i in range(25):
            across = i / 12 - 1
            x, y = self.at(across, 1)
            yield x, y + drop * (1 - abs(across) ** 6 * .8)

    def outline(self):
        sides = [i / 24 for i in range(1, 24)]
        return ([self.at(i / 12 - 1, 0) for i in range(25)] + [self.at(1, down) for down in sides]
                + [*self.eaves()][::-1] + [self.at(-1, down) for down in reversed(sides)])


def roof(c, x, y, eave, height, ridge, look, curl=None, columns=None, rows=4, dye=None, top="fish", finial=False,
         horns=True, cuts=True, thatched=False, ink=1.3):
    """A whole roof. `top`: "fish" ends its ridge with curled tails, "beam" is a plain one, None leaves it open for
    the storey above."""
    dye = dye or look.accent
    sheet = Roof(x, y, eave, height, ridge, curl)
    columns = columns or max(6, int(eave * 2 / 11))
    polygon(c, [*sheet.eaves()] + [*sheet.eaves(max(3, height * .075))][::-1])  # seen from a little above
    leather(c, darker(dye, .55), ink, 0)
    polygon(c, sheet.outline())
    leather(c, dye, ink, height * .10)
    c.save()
    polygon(c, sheet.outline())
    c.clip()
    fading(c, y - height, y, (0, lighter(dye, .45), .5), (.6, dye, 0), (1, darker(dye), .12))
    c.paint()
    if thatched:
        straw(c, sheet, dye, rows)
    else:
        tiles(c, sheet, look, dye, columns, rows, cuts, ink)
    c.restore()
    if not thatched:
        for i in range(columns + 1):
            end_x, end_y = sheet.at(2 * i / columns - 1, 1)
            r = eave / columns * .46
            dot(c, end_x, end_y + r * .25, r)
            leather(c, mix(dye, look.trim, .55), .8, 0)
    hips(c, sheet, look, dye, horns, ink)
    if top == "fish":
        ridge_beam(c, sheet, look, dye, ink, finial)
    elif top == "beam":
        line(c, ((x - ridge * 1.1, y - height), (x + ridge * 1.1, y - height)))
        rod(c, mix(dye, look.trim, .2), 4, 1)


def tiles(c, sheet, look, dye, columns, rows, cuts, ink):
    for i in range(columns + 1):
        line(c, [sheet.at(2 * i / columns - 1, k / 8) for k in range(9)])
    scratch(c, darker(dye, .62), max(.8, ink * .75), .75)
    if not cuts:
        return
    crescent = (-1, -.4), (-.75, .45), (0, 1), (.75, .45), (1, -.4), (.45, .12), (0, .3), (-.45, .12)
    for i in range(columns):
        for j in range(rows):
            across, down = (2 * i + 1) / columns - 1, (j + .3) / rows
            polygon(c, [sheet.at(across + u * .6 / columns, min(.97, down + v * .4 / rows)) for u, v in crescent])
    pour(c, look.cut, .92)


def straw(c, sheet, dye, rows):
    chance = random.Random(int(sheet.x + sheet.eave))
    for j in range(1, rows + 1):
        stalks = int(sheet.eave / 2.6)
        for colour in (lighter(dye, .5), darker(dye, .5)):
            for i in range(stalks):
                across = min(1, 2 * (i + chance.random()) / stalks - 1)
                line(c, (sheet.at(across, max(0, j / rows - chance.uniform(.5, 1) / rows)),
                         sheet.at(across + chance.uniform(-.01, .01), j / rows)))
            scratch(c, colour, 1, .6)
        hem = [sheet.at(2 * i / stalks - 1, j / rows) for i in range(stalks + 1)]
        line(c, [(x, y + 2.2 * (i % 2)) for i, (x, y) in enumerate(hem)])
        scratch(c, darker(dye, .6), 1.3, .7)


def hips(c, sheet, look, dye, horns, ink):
    """The two edges of a roof, which end in hooks."""
    h = sheet.height
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    c.set_line_join(cairo.LINE_JOIN_ROUND)
    for side in (-1, 1):
        line(c, [sheet.at(side * .985, k / 24) for k in range(25)])
        x, y = sheet.at(side, 1)
        if horns:
            c.curve_to(x + side * h * .06, y - h * .03, x + side * h * .13, y - h * .10, x + side * h * .13,
                       y - h * .22)
        rod(c, mix(dye, look.trim, .35), max(2, h * .085), ink * .8)


def ridge_beam(c, sheet, look, dye, ink, finial):
    x, y, h = sheet.x, sheet.y - sheet.height, sheet.height
    thick, tail = max(4, h * .12), h * .20
    end = sheet.ridge + h * .05
    polygon(c, ((x - end, y - thick * .2), (x - end * .5, y - thick * .75), (x, y - thick * .8),
                (x + end * .5, y - thick * .75), (x + end, y - thick * .2), (x + end, y + thick * .6),
                (x, y + thick * .35), (x - end, y + thick * .6)))
    leather(c, mix(dye, look.trim, .35), ink, thick * .3)
    if sheet.ridge > 14:
        row(c, x - sheet.ridge * .9, x + sheet.ridge * .9, y - thick * .18, thick * .9, "dot", look.cut, .9,
            thick * 1.1)
    for side in (-1, 1):
        thing(c, "ridge_fish", x + side * end, y + thick * .6, tail * 2, mix(dye, look.trim, .45), side < 0)
    if finial:
        thing(c, "pearl", x, y - thick * .5, tail * 2.6, look.trim)


# ---- walls and what is in them

def plinth(c, left, right, top, y, kind="meander", dye="stone", stairs=None, tread=None):
    """A stone base, seen from a little above. `stairs`: x of their middle, and their width."""
    tread = (y - top) * .38 if tread is None else tread
    polygon(c, ((left + tread * .9, top), (right - tread * .9, top), (right, top + tread), (left, top + tread)))
    leather(c, lighter(dye, .42), 1.2, 2)
    slab(c, left, top + tread, right, y)
    face = y - top - tread
    leather(c, dye, 1.3, face * .2)
    if face > 7:
        row(c, left + 4, right - 4, y - face / 2, face * .62, kind, lighter(dye, .6), .8, width=1.1)
    if stairs:
        steps(c, stairs[0], top, y + 3, stairs[1], stairs[1] * 1.22, max(3, int((y - top) / 4.5)), dye)


def steps(c, x, top, y, upper, lower, count, dye="stone"):
    for i in range(count):
        half = (upper + (lower - upper) * (i + 1) / count) / 2
        slab(c, x - half, top + (y - top) * i / count, x + half, top + (y - top) * (i + 1) / count)
        pour(c, darker(dye, .25) if i % 2 else lighter(dye, .62))
    polygon(c, ((x - upper / 2, top), (x + upper / 2, top), (x + lower / 2, y), (x - lower / 2, y)))
    scratch(c, "ink", 1.2, .85)


def post(c, x, top, y, width, look, dye=None):
    slab(c, x - width / 2, top, x + width / 2, y)
    leather(c, dye or look.post, 1.2, width * .25)
    slab(c, x - width * .12, top + 2, x + width * .08, y - 3)
    pour(c, lighter(dye or look.post, .5), .5)
    rounded(c, x - width * .75, y - width * .6, x + width * .75, y + width * .1, 1.5)
    leather(c, "stone", 1.1, 1)


def posts(c, places, top, y, width, look, dye=None):
    for x in places:
        post(c, x, top, y, width, look, dye)


def brackets(c, left, right, top, height, look):
    """斗拱 below the eaves: a dark beam with lit gaps."""
    slab(c, left, top, right, top + height)
    leather(c, darker(look.post, .45), 1.1, 0)
    count = max(2, round((right - left) / height / 1.5))
    step = (right - left) / count
    for i in range(count):
        x = left + step * (i + .5)
        polygon(c, ((x - step * .36, top + height * .18), (x + step * .36, top + height * .18),
                    (x + step * .12, top + height * .82), (x - step * .12, top + height * .82)))
    pour(c, mix(look.trim, look.window, .5), .95)


def grid_bars(c, width, height, pitch=7.0):
    for i in range(1, max(2, round(width / pitch))):
        x = width * i / max(2, round(width / pitch))
        line(c, ((x, 0), (x, height)))
    for i in range(1, max(2, round(height / pitch))):
        y = height * i / max(2, round(height / pitch))
        line(c, ((0, y), (width, y)))


def diamond_bars(c, width, height):
    step = max(7, width / max(1, round(width / 10)))
    for k in range(math.ceil((width + height) / step)):
        x = k * step - height
        line(c, ((x, 0), (x + height, height)))
        line(c, ((x + height, 0), (x, height)))


def step_bars(c, width, height):
    """步步锦: frames in frames, joined by short bars."""
    for inset in (.18, .36):
        c.rectangle(width * inset, height * inset, width * (1 - 2 * inset), height * (1 - 2 * inset))
    for part in (.28, .72):
        x, y = width * part, height * part
        for begin, end in (((x, 0), (x, height * .18)), ((x, height), (x, height * .82)),
                           ((0, y), (width * .18, y)), ((width, y), (width * .82, y))):
            line(c, (begin, end))


def ice_bars(c, width, height):
    """冰裂纹: cracks as in ice."""
    chance = random.Random(int(width * 7 + height))
    knots = [(chance.random() * width, chance.random() * height) for _ in range(max(5, int(width * height / 110)))]
    for i, (x, y) in enumerate(knots):
        for other in sorted(knots, key=lambda other: math.dist(other, (x, y)))[1:3]:
            line(c, ((x, y), other))
        if i % 2:
            line(c, ((x, y), min(((0, y), (width, y), (x, 0), (x, height)), key=lambda rim: math.dist(rim, (x, y)))))


BARS = {"grid": grid_bars, "diamond": diamond_bars, "step": step_bars, "ice": ice_bars,
        "door": lambda c, width, height: grid_bars(c, width, height * .66, 6.5)}


def lattice(c, left, top, right, y, kind, look, width=1.5, frame="walnut"):
    """A lit opening with a grid of leather left standing in it."""
    across, height = right - left, y - top
    c.save()
    c.translate(left, top)
    c.rectangle(0, 0, across, height)
    fading(c, 0, height, (0, mix(look.window, "amber", .28 * (1 - look.lit * .6))), (.55, look.window))
    c.fill_preserve()
    c.clip()
    BARS[kind](c, across, height)
    scratch(c, frame, width, .95)
    if kind == "door":
        slab(c, 0, height * .66, across, height)
        pour(c, look.post)
        c.rectangle(across * .2, height * .73, across * .6, height * .18)
        scratch(c, look.trim, 1, .8)
    c.restore()
    for colour, thick in ((frame, width * 1.5), ("ink", .8)):
        slab(c, left, top, right, y)
        scratch(c, colour, thick)


def windows(c, left, right, top, y, kinds, look, width=1.5, frame="walnut"):
    """Openings side by side, one for each kind; None leaves a wall."""
    step = (right - left) / len(kinds)
    for i, kind in enumerate(kinds):
        if kind:
            lattice(c, left + i * step, top, left + (i + 1) * step, y, kind, look, width, frame)


def interior(c, left, top, right, y, look):
    """An open front, lit from the back of the room."""
    slab(c, left, top, right, y)
    fading(c, top, y, (0, mix("walnut", "amber", .45 + .3 * look.lit)), (.5, look.window),
           (1, mix(look.window, "amber", .25)))
    c.fill_preserve()
    scratch(c, "ink", 1.3)


def lit_arch(c, x, foot, half_width, height, colour, width=1.4):
    arch(c, x, foot, half_width, height)
    pour(c, colour)
    arch(c, x, foot, half_width, height)
    scratch(c, "ink", width)


def balustrade(c, left, right, y, height, dye="paper", step=26.0, cut="glow", ink=1.1):
    """A stone rail: posts with lotus heads, a cloud in every panel."""
    slab(c, left, y - height * .68, right, y - height * .52)
    leather(c, dye, ink, 0)
    slab(c, left, y - height * .42, right, y)
    leather(c, dye, ink, height * .06)
    row(c, left, right, y - height * .2, height * .3, "cloud", cut, .8, step)
    count = max(1, round((right - left) / step))
    for i in range(count + 1):
        x, half = left + (right - left) * i / count, height * .10
        slab(c, x - half, y - height * .8, x + half, y + 1)
        leather(c, lighter(dye, .25), ink, 1)
        dot(c, x, y - height * .88, half * 1.25)
        leather(c, lighter(dye, .25), ink, 1)


# ---- what hangs on a house

def lantern(c, x, y, r, lit=.0, dye="cinnabar", drop=8.0):
    """Hangs from (x, y)."""
    line(c, ((x, y), (x, y + drop)))
    scratch(c, "ink", 1.2)
    y += drop + r
    oval(c, x, y, r, r * .92)
    leather(c, mix(dye, "ember", .3 + .4 * lit), 1.2, r * .3)
    oval(c, x, y, r * .45, r * .74)
    pour(c, mix("amber", "glow", .35 + .65 * lit), .85)
    for side in (-1, 1):
        slab(c, x - r * .5, y + side * r * .92 - 1.2, x + r * .5, y + side * r * .92 + 1.2)
    pour(c, "gold")
    line(c, ((x, y + r), (x, y + r * 1.9)))
    scratch(c, dye, 2)


def letter(c, word, x, y, size, colour="palegold", outline=None):
    """A brush-written word with its middle at (x, y)."""
    pixels = max(4, round(c.user_to_device_distance(0, size)[1]))
    put_centred(c, brushed(word, pixels, colour, outline=outline, outline_width=pixels * .16), x, y)


def flag(c, x, y, height, width, length, dye, word=None, side=1, lit=0.0, wave=0.0):
    """A pole with a hanging pennon. `wave` from -1 to 1 moves its free edge."""
    line(c, ((x, y), (x, y - height)))
    rod(c, "walnut", 1.6, 1)
    dot(c, x, y - height, 2.6)
    leather(c, "gold", 1, 0)
    near, far, top = x + side * 2, x + side * (2 + width), y - height + 5
    low, sway = top + length, side * width * .12 * wave
    c.move_to(near, top)
    c.line_to(far, top)
    c.curve_to(far + side * width * .08 + sway, top + length * .4, far - side * width * .06 - sway, top + length * .7,
               far + sway, low)
    for i in range(1, 7):
        c.line_to(far + sway * (1 - i / 6) + (near - far) * i / 6, low + length * .1 * (i % 2))
    c.close_path()
    leather(c, dye, 1.3, 3)
    if word:
        size, colour = min(width, length) * .82, "bone" if lit < .5 else "glow"
        letter(c, word, (near + far) / 2 + sway * .5, top + length * .47, size, colour)


def signboard(c, word, x, y, size, width, height):
    """横匾 over a door, with its middle at (x, y)."""
    for inset, radius in ((0, 3), (3, 2)):
        rounded(c, x - width / 2 + inset, y - height / 2 + inset, x + width / 2 - inset, y + height / 2 - inset, radius)
        if inset:
            scratch(c, "gold", 1)
        else:
            leather(c, "lacquer", 1.6, 1)
    letter(c, word, x, y, size)


def smoke(c, x, y, height, way=1, colour="mist", alpha=.75, width=3.0, phase=0.0):
    """A puppet's smoke: a ribbon that rises, thins out and ends in a scroll."""
    points = [(x + way * height * .10 * math.sin(k / 14 * 4.6 + phase) * (.4 + k / 14), y - height * .7 * k / 14)
              for k in range(15)]
    end_x, end_y = points[-1]
    r = height * .13
    for k in range(1, 26):
        angle = (math.pi if way > 0 else 0) + way * k / 25 * 2.5 * math.pi
        reach = r * (1 - .8 * k / 25)
        points.append((end_x + way * r + reach * math.cos(angle), end_y + reach * math.sin(angle)))
    ribbon(c, points, width * .9, width * .35)
    pour(c, colour, alpha)


def ribbon(c, points, begin, end):
    """The path of a band along points, whose width runs from `begin` to `end`."""
    one, other, last = [], [], len(points) - 1
    for i, (x, y) in enumerate(points):
        (back_x, back_y), (on_x, on_y) = points[max(0, i - 1)], points[min(last, i + 1)]
        length = math.dist((back_x, back_y), (on_x, on_y)) or 1
        half = (begin + (end - begin) * i / last) / 2 / length
        one.append((x + (on_y - back_y) * half, y - (on_x - back_x) * half))
        other.append((x - (on_y - back_y) * half, y + (on_x - back_x) * half))
    polygon(c, one + other[::-1])


def scroll_end(c, x, y, r, dye="bone"):
    dot(c, x, y, r)
    leather(c, dye, 1.2, 2)
    curl(c, x, y, r * .7)
    scratch(c, "walnut", .8)
