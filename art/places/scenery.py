"""What stands about in towns and camps: nameless houses, walls, tents, lamps. (x, y) is the middle of the foot."""
import random

import cairo

from material import dot, mix, shaded
from places.houses import Look, lattice, roof, signboard
from places.leather import (arch, curl, darker, leather, lighter, line, polygon, pour, rod, rounded, row, scratch, slab,
                            thing)


def cottage(c, x, y, width, seed=0, tone=None, wall="paper", pale=.45, lit=True):
    """A nameless house: muted, one lit window, so that the buildings that matter stand out."""
    tone = tone or mix("walnut", "amber", .32)
    height = width * random.Random(seed).uniform(.30, .38)
    look = Look(mix(tone, wall, pale), wall=wall, trim=mix(tone, wall, pale + .15), lit=.2)
    slab(c, x - width * .38, y - height, x + width * .38, y)
    leather(c, mix(wall, tone, .22), 1, 3, outline=.6)
    large = width > 104
    if large:
        bright = Look(look.accent, post=tone, lit=.85)
        for side, kind in ((-.25, "grid"), (0, "door"), (.25, "diamond")):
            half, foot, head = (.075, 0, .78) if kind == "door" else (.085, .26, .72)
            lattice(c, x + width * (side - half), y - height * head, x + width * (side + half), y - height * foot, kind,
                    bright, 1.2, tone)
    elif lit:
        slab(c, x - width * .10, y - height * .66, x + width * .10, y - height * .18)
        leather(c, "glow", 1, 0, .9)
    roof(c, x, y - height * .92, width * .56, width * .26, width * .32, look, curl=width * .05, columns=int(width / 7),
         rows=4 if large else 2, cuts=large, horns=False, top="beam", ink=1)


def wall(c, left, right, y, height, dye, merlon=13.0, ink=1.1, carved=True):
    """A crenellated wall."""
    slab(c, left, y - height, right, y)
    leather(c, dye, ink, 3, outline=.6)
    count = round((right - left) / merlon)
    step = (right - left) / count
    for i in range(count):
        slab(c, left + step * i + 1, y - height - merlon * .55, left + step * (i + .62), y - height + 1)
    leather(c, dye, ink, 0, outline=.6)
    if carved:
        row(c, left, right, y - height * .78, height * .2, "meander", lighter(dye, .55), .6)


def bricks(c, left, right, top, y, colour="lit", alpha=.4, height=14.0, width=30.0):
    """Masonry, drawn as slits of light and never as dark lines."""
    course = 0
    while top < y:
        line(c, ((left, top), (right, top)))
        x = left + width * (.5 if course % 2 else 1)
        while x < right - 4:
            line(c, ((x, top), (x, min(top + height, y))))
            x += width
        top += height
        course += 1
    scratch(c, colour, 1.2, alpha)


def gatehouse(c, x, y, half, height, dye, look, name=None, tower="diamond"):
    """A gate of stone with a lit arch, a guard room and a roof."""
    slab(c, x - half, y - height, x + half, y)
    leather(c, dye, 1.6, 8)
    bricks(c, x - half + 2, x + half - 2, y - height + 6, y - 4, "lit", .4)
    arch(c, x, y, half * .38, half)
    leather(c, "glow", 1.6, 0)
    room = half * .8
    lattice(c, x - room, y - height - half * .4, x + room, y - height, tower, look)
    roof(c, x, y - height - half * .4, half * 1.42, half * .65, half * .78, look, finial=True)
    if name:
        signboard(c, name, x, y - height + 14, 20, 26 * len(name) + 16, 28)


def lamp_post(c, x, y, height=34.0):
    line(c, ((x, y), (x, y - height)))
    scratch(c, "ink", 2.4)
    rounded(c, x - 5, y - height - 10, x + 5, y - height + 2, 2.5)
    leather(c, "ember", 1.2, 0)
    rounded(c, x - 2.6, y - height - 8, x + 2.6, y - height, 2)
    pour(c, "glow")
    slab(c, x - 7, y - height - 12, x + 7, y - height - 9.6)
    pour(c, "ink")


def brazier(c, x, y, height, dye=None):
    """A bronze bowl on legs."""
    dye = dye or mix("jade", "walnut", .45)
    for side in (-1, 1):
        line(c, ((x + side * height * .22, y - height * .35), (x + side * height * .3, y)))
        rod(c, dye, height * .06)
    c.move_to(x - height * .42, y - height * .68)
    c.curve_to(x - height * .5, y - height * .2, x + height * .5, y - height * .2, x + height * .42, y - height * .68)
    c.close_path()
    leather(c, dye, 1.5, height * .08)
    slab(c, x - height * .48, y - height * .78, x + height * .48, y - height * .66)
    leather(c, lighter(dye, .2), 1.3, 0)


# ---- camps

def tent(c, x, y, width, dye, trim="amber"):
    """A general's tent: clouds round its hem, a scalloped valance, a lit door."""
    height, light = width * .66, lighter(dye, .7)

    def half(part):  # of its width, from 0 at the top to 1 on the ground
        return width * .5 * part ** .62

    def outline():
        polygon(c, [(x - half(i / 14), y - height * (1 - i / 14)) for i in range(15)]
                + [(x + half(i / 14), y - height * (1 - i / 14)) for i in range(14, -1, -1)])

    outline()
    leather(c, dye, 1.6, width * .045)
    c.save()
    outline()
    c.clip()
    for seam in (-.78, -.5, -.24, .24, .5, .78):
        line(c, [(x + seam * half(i / 14), y - height * (1 - i / 14)) for i in range(15)])
    scratch(c, light, 1.4, .55)
    row(c, x - width * .5, x + width * .5, y - height * .135, height * .09, "cloud", light, .9, width=1.5)
    slab(c, x - width, y - height * .205, x + width, y - height * .19)
    pour(c, light, .8)
    row(c, x - width * .46, x + width * .46, y - height * .31, height * .075, "petal", light, .85, width * .115)
    c.restore()
    valance(c, x, y - height * .56, half(.44), height, mix(dye, trim, .30))
    door(c, x, y, width, height, dye)
    line(c, ((x, y - height), (x, y - height * 1.22)))
    scratch(c, "ink", 2.6)
    polygon(c, ((x, y - height * 1.22), (x + width * .13, y - height * 1.17), (x, y - height * 1.10)))
    leather(c, "cinnabar", 1.2, 0)
    dot(c, x, y - height, width * .016 + 1.5)
    leather(c, "gold", 1.2, 0)


def valance(c, x, y, half, height, dye):
    top, step = y - height * .44, half * 2.24 / 9
    c.move_to(x, top)
    c.curve_to(x - half * .2, top + height * .14, x - half * .8, y - height * .08, x - half * 1.12, y)
    for i in range(9):
        left = x - half * 1.12 + step * i
        c.curve_to(left, y + height * .085, left + step, y + height * .085, left + step, y)
    c.curve_to(x + half * .8, y - height * .08, x + half * .2, top + height * .14, x, top)
    c.close_path()
    leather(c, dye, 1.5, 3)
    row(c, x - half, x + half, y + height * .012, height * .05, "dot", "glow", .9, step)


def door(c, x, y, width, height, dye):
    """Two flaps, one of them turned back."""
    def left():
        c.move_to(x - width * .10, y)
        c.curve_to(x - width * .09, y - height * .22, x - width * .04, y - height * .38, x, y - height * .44)

    left()
    c.curve_to(x + width * .04, y - height * .38, x + width * .09, y - height * .22, x + width * .10, y)
    c.close_path()
    leather(c, "glow", 1.5, 0)
    left()
    c.curve_to(x - width * .02, y - height * .26, x - width * .08, y - height * .16, x - width * .10, y)
    leather(c, darker(dye, .3), 1.1, 0)


def palisade(c, width, y, height, dye, pitch=17.0, seed=1):
    count = round(width / pitch)
    pitch = width / count
    for i in range(count + 1):
        x, tall = pitch * i, height * (.9 + .2 * random.Random(seed + i % count).random())
        polygon(c,
                ((x - pitch * .4, y), (x - pitch * .4, y - tall), (x, y - tall - pitch * .7),
                 (x + pitch * .4, y - tall),
                    (x + pitch * .4, y)))
        leather(c, dye, 1.2, 2)
    for part in (.35, .75):
        slab(c, -4, y - height * part, width + 4, y - height * part + 4)
        leather(c, darker(dye, .3), 1, 0)


def ladder(c, x, y, top_x, top, width=17.0):
    for dye, thick in (("ink", 6.4), ("amber", 3.4)):
        for side in (-.5, .5):
            line(c, ((x + side * width, y), (top_x + side * width * .86, top)))
        for i in range(1, 13):
            middle, height = x + (top_x - x) * i / 13, y + (top - y) * i / 13
            line(c, ((middle - width / 2, height), (middle + width / 2, height)))
        scratch(c, dye, thick)


def stakes(c, x, y, height, dye, ink):
    """拒马: crossed stakes on a beam."""
    for i in range(5):
        for side in (-1, 1):
            line(c, ((x + i * 17 - side * 14, y), (x + i * 17 + side * 13, y - height)))
    rod(c, dye, 3.4, 1.5)
    slab(c, x - 16, y - height * .55, x + 86, y - height * .45)
    leather(c, ink, 1.2, 0)


def burning_house(c, x, y, width, seed=0):
    thing(c, "flame", x - width * .12, y - width * .42, width * .75, width=width * .55)
    thing(c, "flame", x + width * .25, y - width * .36, width * .5, width=width * .34, mirrored=True)
    slab(c, x - width * .38, y - width * .34, x + width * .38, y)
    leather(c, "lacquer", 1.3, 0)
    for side in (-.22, .05, .24):
        for colour, half, top in (("ember", .055, .24), ("glow", .03, .18)):
            slab(c, x + width * (side - half), y - width * top, x + width * (side + half), y - width * .06)
            pour(c, colour)
    charred = Look(mix("lacquer", "cinnabar", .25))
    roof(c, x, y - width * .32, width * .56, width * .25, width * .32, charred, curl=width * .05, rows=3, top=None,
         horns=False, ink=1.2)


def billow(c, x, y, height, width, dye, seed=0, alpha=.8, line_dye="ember"):
    """A column of paper smoke: scrolls that grow as they rise."""
    chance, way = random.Random(seed), 1 if seed % 2 else -1
    puffs = [(x + way * width * .9 * (i / 11) ** 1.5 + (-1) ** i * width * .22 * (.4 + i / 11), y - height * i / 11,
              width * (.20 + .42 * i / 11) * chance.uniform(.85, 1.15)) for i in range(12)]
    c.push_group()
    for puff in puffs:
        dot(c, *puff)
    pour(c, dye)
    for i, (px, py, r) in enumerate(puffs):
        curl(c, px, py, r * .78, 2.8 if i % 2 == 0 else .3, 1.25, (-1) ** i)
    scratch(c, line_dye, 1.7, .65)
    c.pop_group_to_source()
    c.mask(shaded(cairo.LinearGradient(0, y - height - width, 0, y), (0, "ink", 0), (.45, "ink", alpha),
                  (1, "ink", alpha)))
