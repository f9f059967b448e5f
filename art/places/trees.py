"""Trees as a cutter of puppets makes them. (x, y) is the foot of the trunk."""
import math
import random

import cairo

from material import dip, dot, mix
from places.leather import darker, flowing, leather, lighter, line, oval, pour, scratch


def pine(c, x, y, height, seed=0, dye="deepjade", trunk="walnut", fine=True):
    """Clouds of needles on a leaning stem."""
    chance = random.Random(seed)
    lean, stem = chance.uniform(-.25, .25), height * .045

    def at(part):
        return x + lean * height * part + math.sin(part * 5 + seed) * height * .035, y - height * part

    course = [at(i / 8) for i in range(9)]
    flowing(c, [(px - stem * (1 - i / 9), py) for i, (px, py) in enumerate(course)]
            + [(px + stem * (1 - i / 9), py) for i, (px, py) in reversed([*enumerate(course)])], closed=True)
    leather(c, trunk, 1, 2)
    clouds = chance.randint(5, 6)
    for i in range(clouds):
        part = .36 + .64 * i / (clouds - 1)
        middle, aside = at(min(part, 1)), (-1 if i % 2 else 1) * (1 - part * .9) * height * .26
        width = height * (.34 - .20 * (part - .36) / .64) * chance.uniform(.9, 1.1)
        if abs(aside) > 3:
            line(c, (at(part - .07), (middle[0] + aside, middle[1] + width * .08)))
            scratch(c, trunk, max(1.2, height * .014))
        needles(c, middle[0] + aside, middle[1] + width * .08, width, width * .42, dye, chance, fine and width > 10)


def needles(c, x, y, width, height, dye, chance, fine):
    lobes = [(x - width + 2 * width * (k + .5) / 5,
              y - height * (.55 + .6 * math.sin(math.pi * (k + .5) / 5)) * chance.uniform(.9, 1.1)) for k in range(5)]
    c.move_to(x - width, y)
    for (left, top), (on_x, on_y) in zip(lobes, lobes[1:] + [(x + width, y)]):
        c.curve_to(left - width * .22, top - height * .1, left + width * .10, top - height * .22, (left + on_x) / 2,
                   (top + on_y) / 2 + height * .12)
    c.line_to(x + width, y)
    c.curve_to(x + width * .5, y + height * .28, x - width * .5, y + height * .28, x - width, y)
    c.close_path()
    leather(c, dye, 1.1, width * .12)
    if fine:
        for k in range(-3, 4):
            line(c, ((x + k * width * .216, y - height * .04),
                     (x + k * width * .269, y - height * .5 * (1 - abs(k) * .12))))
        scratch(c, lighter(dye, .55), max(.7, width * .035), .75)


def round_tree(c, x, y, height, seed=0, dye="jade", trunk="walnut", fine=True):
    """A small tree among houses: seven discs with cuts for leaves."""
    chance = random.Random(seed)
    crown = height * .36
    c.move_to(x - height * .04, y)
    c.curve_to(x - height * .01, y - height * .2, x - height * .03, y - height * .35, x - height * .12, y - height * .5)
    c.line_to(x + height * .12, y - height * .52)
    c.curve_to(x + height * .03, y - height * .35, x + height * .02, y - height * .2, x + height * .05, y)
    c.close_path()
    leather(c, trunk, 1, 2)
    discs = [(x, y - height * .68)]
    for i in range(6):
        angle = i * math.pi / 3 + chance.random() * .3
        discs.append((x + crown * .95 * math.cos(angle) * chance.uniform(.75, 1),
                      y - height * .64 + crown * .62 * math.sin(angle)))
    for i, (left, top) in enumerate(sorted(discs, key=lambda one: one[1])):
        r = crown * chance.uniform(.50, .60)
        dot(c, left, top, r)
        leather(c, mix(dye, "glow", .02 * i), 1.1, r * .25)
        if fine and r > 6:
            leaf_cuts(c, left, top, r, .55, 5)
            pour(c, lighter(dye, .6), .8)


def leaf_cuts(c, x, y, r, out, count, way=-1):
    for k in range(count):
        angle = way * math.pi * (.08 + .84 * k / (count - 1))
        oval(c, x + r * out * math.cos(angle), y + r * .1 + r * out * math.sin(angle), r * .17, r * .07, angle)


class Limbs:
    """Branches that fork, each a curve with a width; `tips` are where leaves grow."""

    def __init__(self, x, y, height, seed, depth=4, spread=(.35, .75)):
        self.chance, self.spread = random.Random(seed), spread
        self.curves, self.tips = [], []
        self.grow(x, y, -math.pi / 2 + self.chance.uniform(-.08, .08), height * .34, height * .075, depth)

    def grow(self, x, y, angle, length, width, depth):
        end_x, end_y = x + length * math.cos(angle), y + length * math.sin(angle)
        bend = self.chance.uniform(-.22, .22) * length
        out_x, out_y = -math.sin(angle) * bend, math.cos(angle) * bend
        self.curves.append(((x, y), (x + (end_x - x) * .35 + out_x, y + (end_y - y) * .35 + out_y,
                                     x + (end_x - x) * .7 + out_x, y + (end_y - y) * .7 + out_y, end_x, end_y), width))
        if depth < 3:
            self.tips.append((end_x, end_y))
        if depth:
            for side in (-1, 1):
                turned = angle + side * self.chance.uniform(*self.spread)
                turned += (-math.pi / 2 - turned) * .125
                self.grow(end_x, end_y, turned, length * self.chance.uniform(.62, .80), width * .66, depth - 1)

    def draw(self, c, colour, ink=2.6):
        c.set_line_cap(cairo.LINE_CAP_ROUND)
        for extra, dye in ((ink, "ink"), (0, colour)):
            for begin, curve, width in self.curves:
                c.move_to(*begin)
                c.curve_to(*curve)
                scratch(c, dye, max(1.2, width) + extra)


def large_tree(c, x, y, height, seed=0, dye="jade", trunk="walnut"):
    """Real limbs, a rosette of seven veined leaves on every tip, and light between them."""
    limbs = Limbs(x, y, height, seed)
    stem = height * .0375
    c.move_to(x - stem * 2.1, y + 1)
    c.curve_to(x - stem * 1.2, y - stem, x - stem, y - stem * 2, x - stem, y - stem * 4)
    c.line_to(x + stem, y - stem * 4)
    c.curve_to(x + stem, y - stem * 2, x + stem * 1.2, y - stem, x + stem * 2.3, y + 1)
    c.close_path()
    leather(c, trunk, 1.3, 0)
    limbs.draw(c, trunk)
    chance = limbs.chance
    for tip_x, tip_y in sorted(limbs.tips, key=lambda tip: tip[1] + chance.uniform(-8, 8)):
        rosette(c, tip_x, tip_y, height * .098 * chance.uniform(.85, 1.15),
                mix(dye, "glow", .04 + .16 * chance.random()), chance.random())


def rosette(c, x, y, r, dye, turn):
    for k in range(7):
        c.save()
        c.translate(x, y)
        c.rotate(turn + k * 2 * math.pi / 7)
        c.scale(r, r)
        c.move_to(.10, 0)
        c.curve_to(.35, -.42, .75, -.30, 1.08, 0)
        c.curve_to(.75, .30, .35, .42, .10, 0)
        c.restore()
    leather(c, dye, .9, 0, outline=.75)
    for k in range(7):
        angle = turn + k * 2 * math.pi / 7
        line(c, [(x + r * out * math.cos(angle), y + r * out * math.sin(angle)) for out in (.32, .86)])
    scratch(c, lighter(dye, .75), max(1, r * .085), .9)


def willow(c, x, y, height, seed=0, dye="leaf", trunk="walnut"):
    """Strands strung with leaves fall from a dome like a fountain."""
    chance, side = random.Random(seed), 1 if seed % 2 else -1
    knee_x, knee_y = x + side * height * .12, y - height * .62
    c.move_to(x - height * .045, y)
    c.curve_to(x - height * .01, y - height * .2, x + side * height * .02, y - height * .4, knee_x - height * .02,
               knee_y)
    c.line_to(knee_x + height * .02, knee_y)
    c.curve_to(x + side * height * .06 + height * .02, y - height * .4, x + height * .05, y - height * .2,
               x + height * .06, y)
    c.close_path()
    leather(c, trunk, 1.3, 3)
    strands = [(i / 16.5 - 1 + chance.uniform(-.03, .03), chance.random()) for i in range(34)]
    for out, late in sorted(strands, key=lambda one: one[1] * .5 - abs(one[0])):
        begin_y = knee_y - height * (.30 - .12 * out * out) + late * height * .05
        end_y = min(y - 4 - late * height * .1, begin_y + height * (.46 + .34 * late) * (1.15 - .25 * abs(out)))
        strand(c, knee_x + out * height * .20, begin_y, knee_x + out * height * .46, end_y, height, abs(out),
               mix(dye, "glow", .05 + .22 * late))


def strand(c, x, y, end_x, end_y, height, arched, dye):
    count = max(2, int((end_y - y) / (height * .036)))
    points = []
    for i in range(count + 1):
        part = i / count
        points.append((x + (end_x - x) * math.sin(min(1, part * 1.15) * math.pi / 2),
                       y - height * .05 * math.sin(min(1, part * 2.6) * math.pi) * arched + (end_y - y) * part ** 1.25))
    line(c, points)
    scratch(c, darker(dye, .45), 1.1, .85)
    for (before_x, before_y), (px, py) in zip(points, points[1:]):
        for side in (-.5, .5):
            turn = math.atan2(py - before_y, px - before_x) + side
            oval(c, px + math.cos(turn) * height * .02, py + math.sin(turn) * height * .02, height * .02,
                 height * .0068, turn)
    dip(c, dye)
    c.fill_preserve()
    scratch(c, darker(dye, .6), .6, .7)


def bare_tree(c, x, y, height, colour, seed=0):
    limbs = Limbs(x, y, height, seed, spread=(.3, .8))
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for begin, curve, width in limbs.curves:
        c.move_to(*begin)
        c.curve_to(*curve)
        scratch(c, colour, max(1, width * .93))


def forest_trunk(c, x, y, height, width, dye, seed=0):
    """A pillar of the forest that runs out of the top of the picture."""
    chance = random.Random(seed)
    bend = chance.uniform(-.4, .4) * width
    c.move_to(x - width * .9, y)
    c.curve_to(x - width * .45, y - height * .12, x - width * .5 + bend, y - height * .5, x - width * .42 + bend,
               y - height)
    c.line_to(x + width * .42 + bend, y - height)
    c.curve_to(x + width * .5 + bend, y - height * .5, x + width * .45, y - height * .12, x + width, y)
    c.close_path()
    leather(c, dye, 1.4, width * .2)
    for i in range(int(height / 34)):
        cut_x, cut_y = x + chance.uniform(-.2, .2) * width + bend * .5, y - 24 - i * 34 + chance.uniform(-8, 8)
        oval(c, cut_x, cut_y, width * .12, 9)
    scratch(c, lighter(dye, .5), 1.3, .5)


def canopy(c, width, y, height, dye, seed):
    """Leaves that hang into the picture from above; closes after `width`."""
    chance = random.Random(seed)
    for i in range(18):
        x, r = width * i / 18 + chance.uniform(-20, 20), height * chance.uniform(.55, .95)
        top, shade = y + chance.uniform(-.5, .1) * height, mix(dye, "glow", chance.uniform(0, .14))
        for away in (-width, 0, width):
            if -r < x + away < width + r:
                dot(c, x + away, top, r)
                leather(c, shade, 1.2, r * .2)
                leaf_cuts(c, x + away, top, r, .66, 7, way=1)
                pour(c, lighter(shade, .55), .7)
