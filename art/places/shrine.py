"""The room where offerings are made: its wall, the altar desk, the hand that gives."""
import math

from material import dot, mix
from places.houses import Look, brackets, lantern, posts, windows
from places.leather import (curl, fading, glow, leather, lighter, line, polygon, pour, rod, rounded, row, scratch,
                            shape, slab, thing)
from places.sheet import Sheet, backcloth


def room(size, scale):
    """Dim at its sides, so that what lies on it can be read; the lamp stands behind the god."""
    width, height = size
    middle, lamp = width / 2, height * .42
    sheet = backcloth(size, scale, (middle, lamp, width * .62),
                      [(0, "glow"), (.20, "palegold"), (.42, "amber"), (.74, mix("cinnabar", "walnut", .62)),
                       (1.1, "lacquer")])
    c = sheet.c
    roundel(c, middle, lamp)
    side_walls(c, width)
    slab(c, -4, 560, width + 4, height + 4)
    fading(c, 560, height, (0, mix("walnut", "amber", .45)), (1, "lacquer"))
    c.fill()
    for i in range(-12, 13):
        line(c, ((middle + i * 70, 560), (middle + i * 112, height)))
    line(c, ((0, 592), (width, 592)))
    scratch(c, "ink", 1.6, .4)
    sheet.grain(1.2)
    sheet.lamp(middle, lamp, width * .6, (1.08, 1.02, .92), (.50, .38, .30), 1.1, 1.1, glow=.05)
    sheet.bloom(.86, 12, .3)
    return sheet.picture


def roundel(c, x, y):
    """Faint rings of light behind the god."""
    for r, alpha in ((236, .32), (224, .32), (150, .44)):
        dot(c, x, y, r)
        scratch(c, "glow", 2.4, alpha)
    for i in range(24):
        c.save()
        c.translate(x, y)
        c.rotate(i * math.pi / 12)
        curl(c, 0, -187, 20, 1.57, 1.4)
        c.restore()
    scratch(c, "glow", 2, .34)


def side_walls(c, width):
    """Lattices between posts on both sides, and the beam above with two lanterns."""
    look, middle, inner = Look("cinnabar", post=mix("cinnabar", "walnut", .35), lit=.45), width / 2, 330
    for left, right in ((-10, middle - inner), (middle + inner, width + 10)):
        c.save()
        c.scale(2, 2)  # a coarser lattice than a house has
        windows(c, left / 2, right / 2, 48, 215, ("diamond", "step", "step", "diamond"), look, 1)
        c.restore()
        slab(c, left, 430, right, 560)
        leather(c, mix("cinnabar", "walnut", .5), 1.5, 8)
        row(c, left, right, 495, 44, "cloud", "amber", .5, width=2)
    posts(c, [middle + side * x for side in (-1, 1) for x in (inner, inner + 150, inner + 330)], 74, 566, 24, look)
    brackets(c, -10, width + 10, 48, 30, look)
    slab(c, -4, -4, width + 4, 50)
    leather(c, "lacquer", 1.6, 4)
    row(c, 0, width, 24, 26, "meander", "gold", .8, width=1.8)
    for x in (middle - 250, middle + 250):
        lantern(c, x, 78, 26, .9, drop=16)
        glow(c, x, 122, 90, .3, "glow")


def desk(size, scale):
    """With incense, candles and fruit."""
    sheet = Sheet(size, scale)
    c, (width, height) = sheet.c, size
    top, middle = height * .52, width / 2
    slab(c, width * .06, top + 6, width * .94, height - 6)
    leather(c, mix("cinnabar", "walnut", .25), 2, 10)
    for i in range(5):
        left = width * .06 + i * width * .176
        rounded(c, left + 8, top + 24, left + width * .176 - 8, height - 18, 4)
        scratch(c, "gold", 1.6, .8)
    row(c, width * .08, width * .92, (top + height) / 2 + 4, (height - top) * .5, "cloud", "palegold", .85,
        width * .176, 2)
    polygon(c, ((0, top + 10), (width * .02, top - 8), (width * .98, top - 8), (width, top + 10)))
    leather(c, lighter("cinnabar", .12), 2, 4)
    row(c, width * .04, width * .96, top + 1, 10, "meander", "gold", .95)
    for side in (-1, 1):
        candle(c, middle + side * width * .38, top - 6, height * .34)
        fruit(c, middle + side * width * .21, top - 6, height * .13)
    censer(c, middle, top - 6, height * .27)
    sheet.grain(1.4, 11)
    sheet.lamp(middle, top * .6, width * .62, (1.14, 1.04, .88), (.74, .58, .46))
    sheet.outlined(1.6)
    return sheet.picture


def candle(c, x, y, height):
    polygon(c, ((x - 15, y), (x - 6, y - 8), (x - 4, y - height * .35), (x + 4, y - height * .35), (x + 6, y - 8),
                (x + 15, y)))
    leather(c, "gold", 1.5, 2)
    slab(c, x - 5, y - height * .78, x + 5, y - height * .35)
    leather(c, "cinnabar", 1.4, 2)
    thing(c, "flame", x, y - height * .76, height * .26, width=height * .16)


def fruit(c, x, y, r):
    for dx, dy in ((-1, .5), (1, .5), (0, .5), (-.5, 1.6), (.5, 1.6), (0, 2.6)):
        dot(c, x + dx * r * .95, y - 8 - dy * r * .8, r * .62)
        leather(c, mix("ember", "glow", .25), 1.3, 3)
    polygon(c, ((x - r * 1.9, y - 12), (x + r * 1.9, y - 12), (x + r * .8, y), (x - r * .8, y)))
    leather(c, "teal", 1.5, 2)


def censer(c, x, y, height):
    bronze = mix("jade", "walnut", .4)
    for k in (-5, 0, 5):
        line(c, ((x + k, y - height * .8), (x + k * 1.4, y - height * 1.5)))
        rod(c, "cinnabar", 2, .8)
        dot(c, x + k * 1.4, y - height * 1.5, 2.4)
        pour(c, "glow")
    c.move_to(x - height * .62, y - height * .8)
    c.curve_to(x - height * .8, y + 4, x + height * .8, y + 4, x + height * .62, y - height * .8)
    c.close_path()
    leather(c, bronze, 1.8, 6)
    slab(c, x - height * .72, y - height * .92, x + height * .72, y - height * .76)
    leather(c, lighter(bronze, .2), 1.5, 1)
    row(c, x - height * .42, x + height * .42, y - height * .42, 12, "cloud", "palegold", .9, width=1.5)


def hand(size, scale):
    """Comes from below with a lit stick of incense."""
    sheet = Sheet(size, scale)
    c, (width, height) = sheet.c, size
    c.translate(width / 2, height)
    c.scale(height / 300, height / 300)
    shape(c, "M-92 4C-86 -60 -70 -118 -48 -150L52 -150C72 -118 88 -60 94 4Z")
    leather(c, "cinnabar", 2.2, 12)
    shape(c, "M-54 -140C-30 -128 34 -128 58 -140L50 -166C30 -156 -28 -156 -46 -166Z")
    leather(c, "gold", 1.8, 4)
    row(c, -44, 46, -148, 13, "dot", "glow")
    row(c, -72, 74, -60, 34, "cloud", "palegold", .85, width=2.4)
    for k in (-6, 2, 10):
        line(c, ((k * .5 + 2, -190), (k * 1.2, -286)))
        rod(c, "B5502F", 3, 1.2)
        dot(c, k * 1.2, -287, 3.4)
        pour(c, "glow")
    skin = mix("gold", "glow", .66)
    shape(c, "M-38 -160C-46 -188 -40 -214 -22 -226L26 -228C44 -214 50 -186 40 -160C22 -150 -22 -150 -38 -160Z")
    leather(c, skin, 2, 6)
    for i, (x, y) in enumerate(((-26, -226), (-9, -232), (8, -232), (24, -226))):
        rounded(c, x - 9, y - 12, x + 9, y + 30, 9)
        leather(c, skin, 1.7, 3)
    shape(c, "M-40 -176C-52 -196 -34 -214 -18 -208L14 -196C22 -190 16 -180 6 -182L-18 -188Z")
    leather(c, skin, 1.9, 3)
    sheet.grain(1.4, 11)
    sheet.lamp(width / 2, height * .3, height * .8, (1.12, 1.03, .88), (.76, .60, .48))
    sheet.outlined(1.5)
    return sheet.picture
