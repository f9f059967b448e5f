"""How a battle is announced and how it ends: the two sides face each other, honours, rewards."""
import random

import cairo

import cutouts
import effects
from battle.strikes import blow, jagged
from marks import victory
from material import box, fill, graded, lacquer, mix, quenched, shaded, traced
from pixels import canvas
from places.houses import letter, ribbon
from places.leather import glow, leather, polygon, pour, row
from places.sheet import Sheet


def acclaim(size, scale, word, count=8):
    """A name of honour with glints that come and go."""
    cloth = victory(size, scale, word)
    for glints in effects.twinkling(size, scale, count, 12, reach=24, inset=.1):
        picture, c = canvas(size, scale)
        c.identity_matrix()
        for layer in (cloth, glints):
            c.set_source_surface(layer)
            c.paint()
        yield picture


def defeat(size, scale, word):
    """The same cloth after the lamp has gone out."""
    return quenched(victory(size, scale, word), .12, .7)


def band(size, scale):
    """A strip of lacquer across the whole scene; the game stretches it."""
    picture, c = canvas(size, scale)
    width, height = size
    c.push_group()
    lacquer(c, traced(c, box, 0, 4, width, height - 8), "lacquer", 6, .12)
    lamp = cairo.RadialGradient(width / 2, height / 2, 4, width / 2, height / 2, width * .5)
    graded(c, traced(c, box, 0, 4, width, height - 8), lamp, (0, "amber", .35), (1, "amber", 0))
    for y in (7, height - 7):
        fill(c, traced(c, box, 0, y - 1, width, 2), "gold", .9)
    c.pop_group_to_source()
    c.mask(shaded(cairo.LinearGradient(0, 0, width, 0), (0, "ink", .35), (.12, "ink", .96), (.88, "ink", .96),
                  (1, "ink", .35)))
    return picture


def opened(size, scale, count=3):
    """Light out of an open chest."""
    for i in range(count):
        yield effects.flash(size, scale, 20, i + 2)


# ---- before the battle

def two_sides(size, scale):
    """Red cloth and blue cloth, torn apart by light."""
    sheet = Sheet(size, scale)
    c, (width, height) = sheet.c, size
    tear = jagged(random.Random(4), (width * .57, -20), (width * .43, height + 20), 9, 16)
    for side, dye in ((0, mix("cinnabar", "lacquer", .35)), (width, mix("indigo", "lacquer", .3))):
        polygon(c, [(side, -20), *tear, (side, height + 20)])
        c.clip_preserve()
        pour(c, dye)
        for k in range(60):
            cutouts.cloud(c, (k % 10 + k // 10 % 2 / 2) * width / 9, k // 10 * height / 5, 30)
        pour(c, mix(dye, "glow", .35), .3)
        c.reset_clip()
    for x, y in tear:
        glow(c, x, y, 120, .16, "F0A850")
    ribbon(c, tear, 17, 17)
    leather(c, "ember", 2, 0)
    ribbon(c, tear, 8, 8)
    pour(c, "FFFBEF")
    for y in (0, height - 26):
        fill(c, traced(c, box, 0, y, width, 26), "lacquer")
        row(c, 0, width, y + 13, 14, "meander", "gold", .85, width=1.4)
    sheet.grain(1.6)
    sheet.lamp(width / 2, height * .5, width * .62, (1.12, 1.04, .92), (.5, .42, .36), 1.2, 1.2)
    sheet.bloom(.85, 12, .35)
    return sheet.picture


def against(size, scale, word="VS"):
    picture, c = canvas(size, scale)
    c.translate(size[0] / 2, size[1] / 2)
    blow(c, .35, random.Random(3), min(size) * .46)
    letter(c, word, 0, 0, size[1] * .66, "glow", "591A17")
    return picture
