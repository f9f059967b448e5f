"""Mountains, clouds, water, stones and the geese that are in every sky. (x, y) is the middle of the foot."""
import math
import random

import cairo

from material import dip, dot, mix, shaded
from places.leather import curl, darker, fading, leather, lighter, line, oval, polygon, pour, scratch


def copies(width, closes, reach=320):
    """How far to move what stands near an edge, so that a picture that closes shows it on both sides."""
    return lambda x: [away for away in ((-width, 0, width) if closes else (0,)) if -reach < x + away < width + reach]


# ---- mountains

class Mountain:
    """Its sides fall from the summit in lobes, steep above and wide below."""

    def __init__(self, x, y, width, height, lobes, chance):
        self.x, self.y, self.width, self.height = x, y, width, height
        self.top = x + chance.uniform(-.10, .10) * width, y - height
        self.sides = {side: self.fall(side, lobes + chance.randint(0, 1), chance) for side in (-1, 1)}

    def fall(self, side, lobes, chance):
        across, down = [0], [0]
        for i in range(lobes):
            across.append(across[-1] + (.62 + .16 * i) * chance.uniform(.65, 1.35))
            down.append(down[-1] + (1.30 - .55 * i / lobes) * chance.uniform(.7, 1.3))
        reach = self.x + side * self.width / 2 - self.top[0]
        return [(self.top[0] + reach * u / across[-1], self.top[1] + self.height * v / down[-1])
                for u, v in zip(across, down)]

    def trace(self, c, size=1.0, lower=0.0):
        """The outline; smaller ones nest inside it."""
        def at(point):
            return (self.top[0] + (point[0] - self.top[0]) * size,
                    self.top[1] + lower + (point[1] - self.top[1]) * (1 - (1 - size) * .35))
        left, right = ([at(point) for point in self.sides[side]] for side in (-1, 1))
        foot = self.y + 4 + (self.height if size < 1 else 0)
        c.move_to(left[-1][0], foot)
        c.line_to(*left[-1])
        for (x, y), (on_x, on_y) in zip(left[::-1], left[-2::-1]):
            c.curve_to(x + (on_x - x) * .14, y + (on_y - y) * .52, x + (on_x - x) * .52, y + (on_y - y) * .9, on_x,
                       on_y)
        for (x, y), (on_x, on_y) in zip(right, right[1:]):
            c.curve_to(x + (on_x - x) * .48, y + (on_y - y) * .1, x + (on_x - x) * .86, y + (on_y - y) * .48, on_x,
                       on_y)
        c.line_to(right[-1][0], foot)
        c.close_path()


def mountain(c, x, y, width, height, dye, foot, seed=0, rings=2, line_width=1.2, ink=.55, lobes=4, cut=.5):
    """Dyed at the summit, lit at its foot; lines of light and folds follow its shape."""
    shape = Mountain(x, y, width, height, lobes, random.Random(seed))
    top = y - height
    shape.trace(c)
    fading(c, top, y, (0, dye), (.45, mix(dye, foot, .28)), (1, foot))
    c.fill()
    c.save()
    shape.trace(c)
    c.clip()
    for i in range(rings):
        shape.trace(c, .80 - .19 * i, height * (.07 + .075 * i))
        fading(c, top, y, (0, lighter(dye, .65), cut), (.55, lighter(dye, .6), cut * .35), (.8, foot, 0))
        c.set_line_width(line_width * 1.25)
        c.stroke()
    for side in (-1, 1):
        for notch_x, notch_y in shape.sides[side][1:-1]:
            c.move_to(notch_x, notch_y)
            c.curve_to(notch_x - side * width * .05, notch_y + height * .02, notch_x - side * width * .09,
                       notch_y + height * .09, notch_x - side * width * .08, notch_y + height * .2)
    fading(c, top, y, (0, darker(dye), ink * .9), (.6, darker(dye, .4), ink * .5), (.85, foot, 0))
    c.set_line_width(line_width)
    c.stroke()
    c.restore()
    shape.trace(c)
    fading(c, top, y, (0, darker(dye, .55), ink), (.6, darker(dye, .4), ink * .6), (.85, foot, 0))
    c.set_line_width(line_width)
    c.stroke()


def dissolved(c, draw, top, y, whole=.55):
    """Draws something whose foot is lost in mist."""
    c.push_group()
    draw()
    c.set_source(c.pop_group())
    c.mask(shaded(cairo.LinearGradient(0, top, 0, y), (0, "ink", 1), (whole, "ink", 1), (1, "ink", 0)))


def peak(c, x, y, width, height, dye, seed):
    """One for maps; its foot is lost whatever it stands on."""
    dissolved(c, lambda: mountain(c, x, y, width, height, dye, mix(dye, "lit", .55), seed, ink=.8, lobes=3, cut=.6),
              y - height, y, .35)


def mountains(sheet, y, dye, foot, seed, apart, widths, heights, **how):
    """A row of them across a sheet."""
    c, width = sheet.c, sheet.size[0]
    chance = random.Random(seed)
    count = max(1, round(width / apart))
    found = [((i + .5 + chance.uniform(-.25, .25)) * width / count, chance.uniform(*widths), chance.uniform(*heights),
              chance.randrange(9999)) for i in range(count)]
    beside = copies(width, sheet.closes)

    def draw():
        for x, across, height, own in sorted(found, key=lambda one: -one[2]):
            for away in beside(x):
                mountain(c, x + away, y, across, height, dye, foot, own, **how)

    dissolved(c, draw, y - heights[1], y)


# ---- the sky

def cloud(c, x, y, width, height, seed=0, dye="lit", ink="walnut", alpha=.9, ink_alpha=.5, line_width=1.2):
    """祥云: two long ribbons, and scrolls on them that swell towards one side."""
    chance = random.Random(seed)
    count = max(3, int(width / (height * .62)))
    way = 1 if chance.random() < .5 else -1
    scrolls = []
    for i in range(count):
        part = i / (count - 1)
        r = height * (.20 + .34 * math.exp(-((part - .42) / .24) ** 2)) * chance.uniform(.85, 1.15)
        scrolls.append((x + way * (part - .5) * width * .62, y - r * .55, r, way if part < .45 else -way))
    c.push_group()
    dip(c, dye)
    for reach, lower, thick in ((.5, 0, .17), (.36, height * .16, .11)):
        c.move_to(x - width * reach, y + lower)
        c.curve_to(x - width * reach * .5, y + lower - height * thick, x + width * reach * .5,
                   y + lower - height * thick, x + width * reach, y + lower)
        c.curve_to(x + width * reach * .5, y + lower + height * thick * .9, x - width * reach * .5,
                   y + lower + height * thick * .9, x - width * reach, y + lower)
        c.fill()
    for scroll_x, scroll_y, r, _ in scrolls:
        dot(c, scroll_x, scroll_y, r)
    c.fill()
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for scroll_x, scroll_y, r, turn in scrolls:
        curl(c, scroll_x, scroll_y, r * .8, math.pi * (.95 if turn > 0 else .05), 1.2, turn)
    scratch(c, ink, line_width, ink_alpha)
    c.pop_group_to_source()
    c.paint_with_alpha(alpha)


def geese(c, x, y, size, count=7, colour="ink", alpha=.75, seed=0):
    """Wild geese in a V."""
    chance = random.Random(seed)
    for i in range(count):
        place, side = (i + 1) // 2, 1 if i % 2 else -1
        span, lift = size * (1 - .04 * place), chance.uniform(.25, .6)
        c.save()
        c.translate(x + place * size * 1.9 + chance.uniform(-.2, .2) * size,
                    y + side * place * size * .75 + chance.uniform(-.2, .2) * size)
        c.scale(span, span)
        c.move_to(-.7, -lift)
        c.curve_to(-.4, -lift * .9, -.1, -.1, 0, 0)
        c.curve_to(.1, -.15, .35, -lift * 1.1, .75, -lift * .9)
        c.curve_to(.4, -lift * .6, .2, .08, .02, .14)
        c.curve_to(-.2, .1, -.4, -lift * .5, -.7, -lift)
        c.move_to(-.32, .02)
        c.line_to(.2, .04)
        c.line_to(.2, .14)
        c.line_to(-.32, .12)
        c.restore()
    pour(c, colour, alpha)


# ---- water and ground

def waves(c, left, right, top, y, r, colour="lit", alpha=.6, line_width=1.2, far=.55):
    """Rows of nested arcs, like the scales of a fish; smaller towards the far bank."""
    height, i = y, 0
    while height > top:
        near = (height - top) / (y - top)
        size = r * (far + (1 - far) * near)
        count = int((right - left) / (2 * size) + .5)
        step = (right - left) / count
        for k in range(-1, count + 1):
            c.save()
            c.translate(left + step * (k + .5 * (i % 2) + .5), height)
            c.scale(1, .5)
            for part in (1, .62, .28):
                c.new_sub_path()
                c.arc(0, 0, step / 2 * part, math.pi, 2 * math.pi)
            c.restore()
        scratch(c, colour, line_width, alpha * (.35 + .65 * near))
        height -= size * .5
        i += 1


def tuft(c, x, y, height, colour, seed=0, blades=7, alpha=1.0, spread=.5, ears=False):
    """Grass; with ears it is reed."""
    chance = random.Random(seed)
    width = height * .05
    for i in range(blades):
        lean = (i / (blades - 1) - .5) * 2 * spread
        length = height * (1 - .4 * abs(lean)) * chance.uniform(.75, 1.1)
        tip_x, tip_y, foot = x + (lean + chance.uniform(-.1, .1)) * height, y - length, x + lean * height * .25
        c.move_to(foot - width, y)
        c.curve_to(foot + lean * height * .05, y - length * .5, tip_x - lean * height * .1, tip_y + length * .2,
                   tip_x, tip_y)
        c.curve_to(tip_x - lean * height * .2 + width, tip_y + length * .4, foot + lean * height * .05 + width * 2,
                   y - length * .4, foot + width, y)
        if ears and i % 2:
            oval(c, tip_x, tip_y, width * 1.3, height * .14, lean * .8)
    pour(c, colour, alpha)


def rock(c, x, y, width, dye, seed=0, alpha=1.0):
    """A scholar's stone: flat foot, stepped back, two slits of light."""
    height, way = width * random.Random(seed).uniform(.40, .62), 1 if seed % 2 else -1
    c.save()
    c.translate(x, y)
    c.scale(way * width, height)
    c.move_to(-.55, 0)
    for curve in ((-.52, -.3, -.4, -.46, -.26, -.44), (-.24, -.86, -.04, -1.05, .1, -.96),
                  (.2, -.9, .24, -.7, .24, -.56),
                  (.4, -.6, .52, -.34, .58, 0)):
        c.curve_to(*curve)
    c.close_path()
    c.restore()
    leather(c, dye, 1.3, width * .07, alpha)
    if width < 26:
        return
    c.save()
    c.translate(x, y)
    c.scale(way * width, height)
    c.move_to(-.16, -.34)
    c.curve_to(-.12, -.66, -.02, -.8, .08, -.8)
    c.move_to(.2, -.14)
    c.curve_to(.22, -.36, .32, -.44, .4, -.4)
    c.restore()
    scratch(c, lighter(dye, .6), 1.5, .7 * alpha)


def pebbles(c, x, y, width, dye, seed=0, alpha=1.0):
    chance = random.Random(seed)
    for i in (-1, 0, 1):
        oval(c, x + i * width * .42, y - chance.uniform(0, 1.5), width * chance.uniform(.16, .26),
             width * chance.uniform(.08, .12))
    pour(c, dye, alpha)


def paper_edge(width, height, seed, y=0.0, waves=(1, 2, 4)):
    """y over x of a torn edge that closes after `width`."""
    chance = random.Random(seed)
    parts = [(count, height * chance.uniform(.5, 1) / (i + 1), chance.random() * 7) for i, count in enumerate(waves)]
    return lambda x: y + sum(tall * math.sin(2 * math.pi * count * x / width + begin) for count, tall, begin in parts)


def below(c, width, course, y, drop=0.0, step=8):
    """The path of all that lies between an edge and y (or a second edge that follows it)."""
    places = range(-step, int(width) + 2 * step, step)
    polygon(c, [(x, course(x)) for x in places]
            + [(x, y if y is not None else course(x) + drop) for x in reversed(places)])


def along(c, width, course, lower=0.0, step=8):
    line(c, [(x, course(x) + lower) for x in range(-step, int(width) + 2 * step, step)])
