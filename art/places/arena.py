"""The ground of the tournament, and the sign to begin."""
import math

from material import dot, mix
from places.houses import Look, balustrade, brackets, flag, letter, posts, roof, signboard
from places.land import mountains
from places.leather import curl, darker, fading, glow, leather, oval, pour, row, scratch, slab, thing
from places.sheet import Sheet, backcloth, framed


def ground(size, scale):
    """Stands at the back; the players stand all over the calm floor before them."""
    width, height = size
    middle = width / 2
    sheet = backcloth(size, scale, (middle, 200, width * .6),
                      [(0, "glow"), (.3, "lit"), (.62, "sand"), (1, mix("amber", "walnut", .3))], squash=1.2)
    mountains(sheet, 150, mix("mist", "indigo", .12), "lit", 6, 150, (300, 460), (80, 130), ink=.35, rings=1, cut=.35)
    sheet.mist(132, 22, alpha=.7, seed=2)
    c = sheet.c
    stands(c, middle, width)
    slab(c, -4, 176, width + 4, height + 4)
    fading(c, 176, height, (0, mix("lit", "glow", .35)), (.5, "lit"), (1, mix("paper", "amber", .25)))
    c.fill()
    for part, alpha in ((1, .5), (.94, .3), (.62, .4), (.58, .25), (.24, .5)):
        oval(c, middle, 400, 560 * part, 205 * part)
        scratch(c, mix("cinnabar", "walnut", .3), 3, alpha)
    for i in range(16):
        c.save()
        c.translate(middle, 400)
        c.scale(1, .366)
        c.rotate(i * math.pi / 8)
        curl(c, 0, -438, 42, 1.57, 1.4)
        c.restore()
    scratch(c, mix("cinnabar", "walnut", .3), 3, .34)
    letter_on_floor(c, middle)
    slab(c, -4, 612, width + 4, height + 4)
    leather(c, "lacquer", 1.6, 0)
    row(c, 0, width, 627, 14, "meander", "gold", .85, width=1.4)
    sheet.grain(1)
    sheet.lamp(middle, 330, width * .62, (1.06, 1.01, .92), (.70, .54, .40), 1.2, 1.3, glow=.04)
    sheet.bloom(.87, 11, .3)
    return sheet.picture


def card(size, scale):
    """The gate and its drums, behind an opponent."""
    part = size[1] / 400
    return framed(size, scale, ground((960, 640), scale * part), 480 * part)


def letter_on_floor(c, middle):
    c.push_group()
    letter(c, "武", middle, 400, 120, "cinnabar")
    c.pop_group_to_source()
    c.paint_with_alpha(.16)


def stands(c, middle, width):
    look = Look("cinnabar", post=mix("cinnabar", "walnut", .25), lit=.7)
    for x in range(int(middle) % 150 - 75, int(width) + 80, 150):
        if abs(x - middle) < 150:
            continue
        slab(c, x - 66, 92, x + 66, 176)
        fading(c, 92, 176, (0, "palegold"), (1, "lit"))
        c.fill()
        for k in range(9):  # those who watch
            dot(c, x - 56 + k * 14, 140 - 5 * (k % 2), 6.5)
            pour(c, darker(("walnut", "indigo", "plum")[k % 3], .3), .8)
            oval(c, x - 56 + k * 14, 158 - 5 * (k % 2), 8, 12)
            pour(c, darker(("walnut", "indigo", "plum")[k % 3], .3), .8)
        posts(c, (x - 66, x + 66), 90, 176, 8, look)
        roof(c, x, 92, 86, 30, 62, look, curl=10, rows=2)
    balustrade(c, 0, width, 182, 26, mix("paper", "lit", .4), 30, "walnut")
    posts(c, (middle - 108, middle + 108), 70, 186, 13, look)
    brackets(c, middle - 126, middle + 126, 60, 13, look)
    roof(c, middle, 60, 158, 44, 96, look, finial=False, curl=18)
    signboard(c, "比武大会", middle, 96, 27, 146, 38)
    for side in (-1, 1):
        thing(c, "drum", middle + side * 58, 186, 74)
        flag(c, middle + side * 148, 190, 168, 38, 84, "cinnabar", "武", side, .7)


def sign_to_begin(size, scale, count=8):
    """Two swords meet, and the word springs out of the sparks."""
    for i in range(count):
        sheet = Sheet(size, scale)
        c, (width, height) = sheet.c, size
        part = i / (count - 1)
        near = min(1, part * 2.2)
        c.translate(width / 2, height / 2)
        if near == 1:
            glow(c, 0, 0, height * .62, .9 * (1.1 - part * .5), "glow")
        for side in (-1, 1):
            c.save()
            c.translate(side * (1 - near) * width * .36, 0)
            c.rotate(side * (.95 - .15 * near))
            thing(c, "halberd", 0, height * .46, height * .92)
            c.restore()
        if part > .4:
            letter(c, "开战", 0, 0, height * (.3 + .26 * min(1, (part - .4) * 2.4)), "cinnabar", "glow")
        yield sheet.picture
