"""Behind the screens of the buildings: a room each, dim at its sides, so that what lies on it can be read. The game
draws them at twice their size."""
import math

from material import dot, mix
from places.buildings import anvil
from places.houses import Look, brackets, flag, lantern, lattice, posts, windows
from places.land import along, below, geese, mountains, paper_edge
from places.leather import (both, curl, darker, fading, glow, leather, lighter, line, oval, polygon, pour, rod, rounded,
                            row, scratch, shape, slab, thing)
from places.scenery import bricks, palisade, tent
from places.sheet import Sheet, backcloth
from places.trees import pine

WARM = (0, "palegold"), (.22, "amber"), (.66, mix("cinnabar", "walnut", .6)), (1.05, "lacquer")
FLOOR = 548


def room(size, scale, lamp, stops=WARM):
    width, height = size[0] * 2, size[1] * 2
    return backcloth((width, height), scale / 2, (*lamp, width * .62), stops), width, height


def boards(c, width, height, dye=mix("walnut", "amber", .35)):
    slab(c, -4, FLOOR, width + 4, height + 4)
    fading(c, FLOOR, height, (0, dye), (1, "lacquer"))
    c.fill()
    for i in range(-12, 13):
        line(c, ((width / 2 + i * 74, FLOOR), (width / 2 + i * 120, height)))
    scratch(c, "ink", 1.6, .4)


def beam(c, width, look, y=46):
    brackets(c, -10, width + 10, y, 24, look)
    slab(c, -4, -4, width + 4, y + 2)
    leather(c, "lacquer", 1.6, 4)
    row(c, 0, width, y / 2, 24, "meander", "gold", .75, width=1.8)


def dimmed(sheet, x, y, width):
    sheet.grain(1.2)
    sheet.lamp(x, y, width * .6, (1.04, 1.0, .92), (.42, .32, .26), 1.1, 1.1, glow=.03)
    sheet.bloom(.88, 11, .25)
    return sheet.picture


def tavern(size, scale):
    """Jars on their shelves, a long counter, red lanterns."""
    sheet, width, height = room(size, scale, (480, 250))
    c, look = sheet.c, Look("plum", post=mix("cinnabar", "walnut", .45), lit=.35)
    for left, right in ((-6, 176), (784, 966)):
        windows(c, left, right, 92, 400, ("diamond", "step"), look, 3)
    for y in (188, 290, 392):
        slab(c, 190, y, 770, y + 9)
        leather(c, mix("walnut", "amber", .25), 1.4, 2)
        for i in range(9):
            dye = ("amber", "teal", "cinnabar", "plum", "walnut")[(i * 3 + y) % 5]
            thing(c, "jar", 226 + i * 63.5, y, 74 if (i + y) % 3 else 62, dye)
    posts(c, (180, 780), 70, FLOOR + 4, 22, look)
    beam(c, width, look)
    boards(c, width, height)
    slab(c, 120, 436, 840, FLOOR + 10)
    leather(c, mix("cinnabar", "walnut", .5), 1.8, 10)
    row(c, 140, 820, 500, 46, "cloud", "amber", .7, width=2.2)
    slab(c, 104, 424, 856, 442)
    leather(c, mix("walnut", "amber", .4), 1.8, 2)
    for x in (232, 728):
        lantern(c, x, 74, 25, .9, drop=14)
    for x, word in ((44, "酒"), (916, "客")):
        flag(c, x, 470, 380, 62, 150, "plum", word, 1 if x < 480 else -1, .5)
    return dimmed(sheet, 480, 300, width)


def scrolls(c, x, y):
    """A pile of them, seen from their ends."""
    for layer in range(3):
        for i in range(3 - layer):
            at = x + (i - (2 - layer) / 2) * 27, y - 14 - layer * 23
            dot(c, *at, 13)
            leather(c, "bone", 1.4, 4)
            curl(c, *at, 9, turns=1.6)
            scratch(c, "walnut", 1.6)


def slips(c, x, y, dye):
    """Written bamboo, bound with cords."""
    for i in range(-3, 4):
        slab(c, x + i * 11 - 5, y - 74, x + i * 11 + 5, y)
        leather(c, mix("straw", "lit", .35), 1.2, 2)
        line(c, ((x + i * 11, y - 50), (x + i * 11, y - 32 + i % 3 * 5)))
        scratch(c, "ink", 2, .6)
    for up in (60, 16):
        line(c, ((x - 40, y - up), (x + 40, y - up)))
        rod(c, dye, 3, 1)


def study(size, scale):
    """Scrolls and bamboo slips on their shelves, lattice windows beside them."""
    sheet, width, height = room(size, scale, (480, 250))
    c, look = sheet.c, Look("teal", post=mix("teal", "walnut", .6), lit=.6)
    c.save()
    c.scale(3, 3)  # a coarser lattice than a house has
    for left in (-12, 264):
        lattice(c, left, 32, left + 68, 136, "grid", look, 1)
    c.restore()
    for i in range(18):
        x, y = 240 + i % 6 * 96, 188 + i // 6 * 102
        if (i + i // 6) % 2:
            scrolls(c, x, y)
        else:
            slips(c, x, y, ("cinnabar", "teal")[i % 3 // 2])
    for y in (188, 290, 392):
        slab(c, 190, y, 770, y + 9)
        leather(c, mix("walnut", "amber", .25), 1.4, 2)
    for i in range(4):
        slab(c, 190 + i * 145, 424, 335 + i * 145, FLOOR)
        leather(c, mix("teal", "walnut", .7), 1.8, 10)
    row(c, 190, 770, 486, 70, "petal", "amber", .7, 145)
    posts(c, (180, 780), 70, FLOOR + 4, 22, look)
    beam(c, width, look)
    boards(c, width, height)
    return dimmed(sheet, 480, 300, width)


def racks(c):
    """Halberds on both sides of the forge."""
    for side in (-1, 1):
        x = 480 + side * 330
        slab(c, x - 120, 178, x + 120, 188)
        slab(c, x - 120, 352, x + 120, 362)
        leather(c, mix("walnut", "amber", .3), 1.5, 2)
        for i in range(5):
            thing(c, "halberd", x - 96 + i * 48, 352, 160)


def forge(c):
    polygon(c, ((318, FLOOR), (346, 216), (416, 150), (430, 60), (530, 60), (544, 150), (614, 216), (642, FLOOR)))
    leather(c, mix("stone", "walnut", .45), 2, 14)
    bricks(c, 350, 610, 224, FLOOR, "lit", .3, 26, 54)
    c.move_to(378, FLOOR)
    c.curve_to(376, 292, 584, 292, 582, FLOOR)
    c.close_path()
    fading(c, 350, FLOOR, (0, "cinnabar"), (.5, "ember"), (1, "glow"))
    c.fill_preserve()
    scratch(c, "ink", 3)
    for x, high, wide in ((438, 130, 90), (520, 150, 96), (480, 178, 110)):
        thing(c, "flame", x, FLOOR - 4, high, width=wide)


def smithy(size, scale):
    """The forge glows between tools and finished arms."""
    fire = (0, "glow"), (.12, "ember"), (.4, mix("cinnabar", "walnut", .5)), (1, "lacquer")
    sheet, width, height = room(size, scale, (480, 380), fire)
    c, look = sheet.c, Look("iron", post="walnut", lit=.4)
    bricks(c, 0, width, 76, FLOOR, "ember", .22, 30, 66)
    racks(c)
    forge(c)
    posts(c, (118, 842), 70, FLOOR + 4, 22, look)
    beam(c, width, look)
    boards(c, width, height, mix("stone", "walnut", .5))
    c.save()
    c.translate(200, 600)
    c.scale(2, 2)
    anvil(c, 0, 0)
    c.restore()
    for i in range(4):
        thing(c, "jar", 720 + i * 52, 594, 62, ("walnut", "iron")[i % 2])
    return dimmed(sheet, 480, 380, width)


def stove(size, scale):
    """强化炉, seen from the front: what is being made stands in the light of its mouth."""
    sheet = Sheet(size, scale)
    c, (width, height) = sheet.c, size
    x, y, r = width / 2, height / 2, min(size) * .27
    c.save()
    c.translate(x, y)
    c.scale(r / 100, r / 100)
    kettle(c, mix("jade", "walnut", .35))
    c.restore()
    sheet.grain(1.4, 11)
    sheet.lamp(x, y, width * .6, (1.12, 1.03, .88), (.72, .58, .46))
    sheet.bloom(.86, 8, .35)
    sheet.outlined(1.8)
    return sheet.picture


def kettle(c, bronze):
    """Its mouth lies round (0, 0)."""
    for across, high in ((-46, 70), (46, 70), (0, 96)):
        thing(c, "flame", across, -86, high, width=high * .72)
    for side in (-1, 1):
        rounded(c, side * 104 - 13, -70, side * 104 + 13, 4, 9)
        leather(c, bronze, 2, 4)
        rounded(c, side * 104 - 5, -60, side * 104 + 5, -8, 5)
        pour(c, "palegold")
    both(c, "M44 74C76 78 70 108 84 132L58 134C50 112 46 100 26 92Z")
    leather(c, darker(bronze, .12), 2, 5)
    dot(c, 0, 0, 106)
    leather(c, bronze, 2.4, 16)
    for radius in (99, 72):
        dot(c, 0, 0, radius)
        scratch(c, "gold", 2, .9)
    trigrams(c)
    dot(c, 0, 0, 66)
    leather(c, "ember", 2.2, 10)
    glow(c, 0, 0, 66, 1, "glow")
    rounded(c, -92, -98, 92, -82, 5)
    leather(c, lighter(bronze, .2), 2, 2)
    row(c, -86, 86, -90, 11, "meander", "palegold", .9)


def trigrams(c):
    """八卦, in a ring."""
    for i in range(8):
        c.save()
        c.rotate(i * math.pi / 4)
        for bar in range(3):
            halves = ((-13, 13),) if i >> bar & 1 else ((-13, -2.5), (2.5, 13))
            for left, right in halves:
                slab(c, left, -95 + bar * 7, right, -91 + bar * 7)
        pour(c, "glow")
        c.restore()


def drill_ground(size, scale):
    """Where the formation stands."""
    width, height = size[0] * 2, size[1] * 2
    sheet = backcloth((width, height), scale / 2, (width / 2, 180, width * .6),
                      [(0, "glow"), (.3, "lit"), (.62, "sand"), (1, mix("amber", "walnut", .3))], squash=1.3)
    c, dye = sheet.c, mix("mist", "indigo", .2)
    mountains(sheet, 214, dye, "lit", 12, 150, (280, 420), (90, 168), ink=.35, rings=1, cut=.35)
    geese(c, width * .3, 52, 12, 9, seed=2)
    sheet.mist(196, 24, alpha=.7, seed=2)
    c.save()
    c.translate(0, 236)
    palisade(c, width, 0, 66, mix("straw", "walnut", .3), 20)
    c.restore()
    for i in range(6):
        x = width * (i + .5) / 6
        if i % 2:
            tent(c, x, 242, 190, ("cinnabar", "indigo", "jade")[i // 2])
        else:
            flag(c, x, 242, 210, 46, 96, ("jade", "cinnabar", "indigo")[i // 2], "雁岭星"[i // 2], 1, .6)
    for x, high in ((40, 150), (width - 40, 170)):
        pine(c, x, 246, high, int(high))
    sheet.tone("lit", .16)
    course = paper_edge(width, 3, 4, 236)
    below(c, width, course, height + 4)
    fading(c, 236, height, (0, mix("lit", "glow", .3)), (.5, "sand"), (1, mix("amber", "sand", .45)))
    c.fill()
    along(c, width, course, 1)
    scratch(c, "glow", 1.6, .8)
    for y in (300, 392, 496, 600):
        line(c, ((0, y), (width, y)))
    scratch(c, "walnut", 1.2, .16)
    for i in range(9):
        oval(c, width * (i + .5) / 9, 470, 96, 30)
    scratch(c, "cinnabar", 2, .12)
    sheet.grain(1)
    sheet.lamp(width / 2, 340, width * .62, (1.05, 1.0, .92), (.74, .58, .44), 1.4, 1.3, glow=.03)
    return sheet.picture


def standing_place(size, scale):
    """Behind a general who is looked at closely: a lit niche with a floor."""
    sheet = backcloth(size, scale, (size[0] / 2, size[1] * .42, size[1] * .7),
                      [(0, "glow"), (.34, "lit"), (.8, "amber"), (1.2, mix("cinnabar", "walnut", .5))])
    c, (width, height) = sheet.c, size
    for r, alpha in ((.42, .3), (.4, .18), (.27, .26)):
        dot(c, width / 2, height * .42, width * r)
        scratch(c, "amber", 2, alpha)
    slab(c, 0, height * .82, width, height)
    fading(c, height * .82, height, (0, mix("lit", "amber", .35)), (1, "walnut"))
    c.fill()
    row(c, 8, width - 8, height - 10, 12, "meander", "gold", .8, width=1.3)
    sheet.grain(1)
    shape(c, f"M0 0L{width} 0L{width} {height}L0 {height}Z")
    scratch(c, "ink", 5)
    shape(c, f"M4 4L{width - 4} 4L{width - 4} {height - 4}L4 {height - 4}Z")
    scratch(c, "gold", 1.2, .9)
    return sheet.picture
