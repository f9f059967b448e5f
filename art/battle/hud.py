"""What lies over a battle: portraits, life, skill buttons, the quiver, cards, and what the fallen drop."""
import math

import cairo
import numpy as np

import cutouts
import goods
from boards import QUALITY
from effects import glow
from icons import DYES, leather, relief, seed_of
from material import (box, dip, dot, fill, follow, graded, grain, hairline, hide, lacquer, lamplight, mix, plate, put,
                      rim, shadow, stroke, traced, well)
from panels import card
from people.portraits import head as square_head
from pixels import again, canvas, from_rgba
from writing import brushed, put_centred


def piece(pixels, shape, dyes="red", metal=None, halo=.6, **laid):
    """An item without its slot."""
    how = {key: laid[key] for key in ("turn", "flip", "crossed") if key in laid} | {"seed": seed_of(shape)}
    if metal:
        return relief(pixels, shape, metal, **how)
    return leather(pixels, shape, DYES[dyes] if isinstance(dyes, str) else dyes, halo=halo, **how)


def item(size, scale, **thing):
    """Lies on the field, with a breath of light round it."""
    picture, c = canvas(size, scale)
    put_centred(c, piece(round(min(size) * scale), **thing), size[0] / 2, size[1] / 2)
    return picture


# ---- portraits and the troughs of life

def round_head(size, scale, number, at, r):
    """A head behind the window of `ring`; `at` is the middle of that window."""
    picture, c = canvas(size, scale)
    side = 2 * r + 14
    face = square_head((side, side), scale, number, 1.06)
    follow(c, traced(c, dot, *at, r))
    c.clip()
    put_centred(c, face, *at)
    return picture


def ring(size, scale, at, r, badge=None):
    """A moon window of lacquer with a row of lamps, and a disc for the level."""
    picture, c = canvas(size, scale)

    def band(own, outer=0.0, inner=0.0):
        dot(own, *at, r + outer)
        own.new_sub_path()
        own.arc_negative(*at, r - 10 - inner, 2 * math.pi, 0)
        own.close_path()

    fill(c, traced(c, band, 1.5, 1.5), "ink")
    lacquer(c, traced(c, band), "rail", 3, .12)
    hairline(c, traced(c, dot, *at, r - 10), 1.1, .95)
    stroke(c, traced(c, dot, *at, r - .8), "carving", 1.2, .9)
    fill(c, traced(c, cutouts.ring_of_dots, *at, r - 5, 36, 1.5), "glow", .95)
    if badge:
        x, y, small = badge
        shadow(c, traced(c, dot, x, y, small), 2, 4)
        hide(c, traced(c, dot, x, y, small), "84291F", "C0503E", 1.5, 5, edge_width=2)
        stroke(c, traced(c, dot, x, y, small - 4), "gold", 1.1, .9)
    return picture


def trough(size, scale, dye=None, inset=0.0):
    """The groove for a bar of life; with a dye, what fills it."""
    picture, c = canvas(size, scale)
    width, height = size
    if dye is None:
        fill(c, plate(c, size, 0, 5), "ink")
        lacquer(c, plate(c, size, 1.3, 5), "rail", 3, .12)
        fill(c, plate(c, size, 4, 4), "120B08")
        well(c, plate(c, size, 4, 4), 4, .6, 1)
        hairline(c, plate(c, size, 4, 4), .9, .8)
        return picture
    field = plate(c, size, inset, 3)
    light = cairo.LinearGradient(0, inset, 0, height - inset)
    graded(c, field, light, (0, mix(dye, "glow", .25)), (.45, dye), (1, mix(dye, "ink", .45)), texture="leather")
    stroke(c, field, "ink", 1, .7)
    fill(c, traced(c, box, inset + 4, inset + (height - 2 * inset) * .2, width - 2 * inset - 8, 1.6), "glow", .8)
    return picture


def danger(size, scale, margin=90, dye="cinnabar"):
    """Reddens the border of the whole scene; only its corners keep their size."""
    width, height = (round(side * scale) for side in size)
    across, down = (np.clip(1 - np.minimum(np.arange(n) + .5, n - .5 - np.arange(n)) / margin / scale, 0, 1) ** 2
                    for n in (width, height))
    rgba = np.empty((height, width, 4), np.float32)
    rgba[..., :3] = mix(dye, "ink", .1)
    rgba[..., 3] = .85 * (1 - (1 - across[None]) * (1 - down[:, None]))
    return from_rgba(rgba)


# ---- what is tapped

def disc(c, size, quality, lit=True):
    """The ground of a round button: dyed hide with a lamp behind it, in a ring of lacquer."""
    x, r = size[0] / 2, size[0] / 2 - 2
    dye, deep, light = QUALITY[quality]
    fill(c, traced(c, dot, x, x, r + 1), "ink")
    lacquer(c, traced(c, dot, x, x, r - .5), "rail", 3, .12)
    rim(c, traced(c, dot, x, x, r - .5), dye, 2, .95)
    ground = traced(c, dot, x, x, r - 8)
    lamp = cairo.RadialGradient(x, x * 1.1, 2, x, x * 1.1, r)
    graded(c, ground, lamp, (0, mix(dye, deep, .15)), (.55, mix(dye, deep, .6)), (1, mix(deep, "ink", .4)),
           texture="leather", amount=.12, seed=quality)
    well(c, ground, 7, .6, 2)
    hairline(c, ground, 1.1, .95, light)
    fill(c, traced(c, cutouts.ring_of_dots, x, x, r - 4.4, 30, 1.25), "glow", .95)


def skill(size, scale, quality=0, **thing):
    """The button of a skill or of a divine beast, as it looks in the bag."""
    picture, c = canvas(size, scale)
    disc(c, size, quality)
    put_centred(c, piece(round(size[0] * .74 * scale), halo=.55, **thing), size[0] / 2, size[1] / 2)
    return picture


def tool(size, scale, shape, dyes="red", quality=4, across=.7):
    """A round button for something else."""
    picture, c = canvas(size, scale)
    disc(c, size, quality)
    dyes = DYES[dyes] if isinstance(dyes, str) else dyes
    put_centred(c, leather(round(size[0] * across * scale), shape, dyes, seed=seed_of(shape), halo=.55),
                size[0] / 2, size[1] / 2)
    return picture


def sleeping(size, scale, alpha=.72):
    """Lies over a button that still gathers strength."""
    picture, c = canvas(size, scale)
    x = size[0] / 2
    disc_ = traced(c, dot, x, x, x - 1)
    fill(c, disc_, "0E0805", alpha)
    c.save()
    follow(c, disc_)
    c.clip()
    grain(c, "leather", .25, 4)
    c.restore()
    stroke(c, traced(c, dot, x, x, x - 10), "carving", 1, .8)
    return picture


def reserve(size, scale, number):
    """Somebody who waits to lead, in a ring."""
    middle, r = size[0] / 2, size[0] / 2 - 2
    picture = round_head(size, scale, number, (middle, middle), r - 6)
    put_centred(again(picture, size), ring(size, scale, (middle, middle), r), middle, middle)
    return picture


def offer(size, scale, shape, dyes="red", metal=None, chosen=True, part=.66):
    """A card with one thing on it, and room for a price below."""
    picture = card(size, scale, chosen)
    pixels = round(size[0] * part * scale)
    how = {"seed": seed_of(shape)}
    drawn = relief(pixels, shape, metal, **how) if metal else leather(
        pixels, shape, DYES[dyes] if isinstance(dyes, str) else dyes, halo=.55, **how)
    put_centred(again(picture, size), drawn, size[0] / 2, size[1] / 2)
    return picture


def chosen_word(size, scale, word):
    """A grey tag over a choice that has been made."""
    picture, c = canvas(size, scale)
    hide(c, plate(c, size, 2, 4), "4D4741", "77706A", 1.5, 4, edge_width=1.4)
    put_centred(c, brushed(word, round(size[1] * .7 * scale), "A9A39A", outline="ink", outline_width=2 * scale),
                size[0] / 2, size[1] / 2)
    return picture


def bubble(size, scale):
    """Speech over somebody's head; it may be stretched."""
    picture, c = canvas(size, scale)
    width, height = size

    def shape(own):
        own.move_to(8, 2)
        own.line_to(width - 8, 2)
        own.curve_to(width - 2, 2, width - 2, 2, width - 2, 8)
        own.line_to(width - 2, height - 26)
        own.curve_to(width - 2, height - 20, width - 2, height - 20, width - 8, height - 20)
        own.line_to(width / 2 + 12, height - 20)
        own.line_to(width / 2 - 4, height - 2)
        own.line_to(width / 2 - 12, height - 20)
        own.line_to(8, height - 20)
        own.curve_to(2, height - 20, 2, height - 20, 2, height - 26)
        own.line_to(2, 8)
        own.curve_to(2, 2, 2, 2, 8, 2)
        own.close_path()

    fill(c, traced(c, shape), "241812", .93)
    stroke(c, traced(c, shape), "ink", 3)
    stroke(c, traced(c, shape), "gold", 1.1, .95)
    return picture


# ---- on the field

def heap(size, scale, coins):
    picture, c = canvas(size, scale)
    goods.heap(c, size, scale, coins)
    return picture


def leaf(size, scale, shape, dyes):
    picture, c = canvas(size, scale)
    put_centred(c, leather(round(min(size) * scale), shape, dyes, motif=False), size[0] / 2, size[1] / 2)
    return picture


WING = ((0, -2), (6, -20, 24, -26, 25, -12), (26, -2, 14, 0, 5, 1), (16, 3, 20, 12, 13, 17), (6, 20, 1, 10, 0, 3))


def butterfly(size, scale, count=6, dye="E0702A"):
    """Seen from the side: one wing opens before the other."""
    for i in range(count):
        picture, c = canvas(size, scale)
        c.translate(size[0] / 2, size[1] / 2)
        c.scale(size[0] / 56, size[0] / 56)
        beat = .5 + .5 * math.cos(i / count * 2 * math.pi)
        for way, dark in ((-1, .25), (1, 0)):
            c.save()
            c.scale(way * (.3 + .7 * beat), 1)
            wing = traced(c, winged)
            hide(c, wing, mix(dye, "ink", dark), "glow", 1.2, 3, edge_width=1.4)
            lamplight(c, traced(c, cutouts.dots, (15, -12, 3), (10, 10, 2)), spread=2)
            c.restore()
        fill(c, traced(c, box, -1.6, -9, 3.2, 20), "ink")
        dip(c, "ink")
        c.set_line_width(1)
        for way in (-1, 1):
            c.move_to(0, -9)
            c.curve_to(way * 2, -14, way * 4, -16, way * 7, -17)
            c.stroke()
        yield picture


def winged(c):
    c.move_to(*WING[0])
    for point in WING[1:]:
        c.curve_to(*point)
    c.close_path()


def arrow_in_quiver(size, scale, dyes, burning=False):
    picture, c = canvas(size, scale)
    if burning:
        glow(c, size[0] * .66, size[1] * .72, size[1] * .5)
    drawn = leather(round(max(size) * 1.12 * scale), "arrow", dyes, turn=55, motif=False, outline=1.1)
    left, top = ((side * scale - drawn.get_width()) / 2 for side in size)
    c.identity_matrix()
    for angle in range(0, 360, 30):  # a rim of lamplight: it hangs before dark woods and nights
        dip(c, "glow", .5)
        c.mask_surface(drawn, left + 2 * scale * math.cos(math.radians(angle)),
                       top + 2 * scale * math.sin(math.radians(angle)))
    put(c, drawn, left, top)
    return picture


# ---- the call of a skill

def sight(size, scale):
    """Turns over whoever calls a skill: a ring broken in four, with pointers."""
    picture, c = canvas(size, scale)
    middle = size[0] / 2
    c.translate(middle, middle)
    for k in range(4):
        c.save()
        c.rotate(k * math.pi / 2)
        for width, dye, alpha in ((15, "E08A2C", .25), (8, "ink", .8), (4.5, "glow", 1)):
            c.arc(0, 0, middle * .78, .22, math.pi / 2 - .22)
            dip(c, dye, alpha)
            c.set_line_width(width)
            c.stroke()
        lamplight(c, traced(c, cutouts.drop, 0, -middle * .78, middle * .13, math.pi), spread=5)
        c.restore()
    return picture


def light_ring(size, scale, colour, edge):
    """Widens and goes out."""
    picture, c = canvas(size, scale)
    middle = size[0] / 2
    for width, dye, alpha in ((30, edge, .16), (16, edge, .4), (7, colour, .9), (3, "FFFBEF", 1)):
        stroke(c, traced(c, dot, middle, middle, middle * .8), dye, width, alpha)
    for k in range(8):
        angle = k * math.pi / 4
        place = middle + middle * .8 * math.cos(angle), middle + middle * .8 * math.sin(angle)
        lamplight(c, traced(c, cutouts.cloud, *place, middle * .09, angle + math.pi / 2), colour, halo=edge, spread=5)
    return picture
