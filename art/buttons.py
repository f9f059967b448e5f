"""Buttons and the small controls: pieces of dyed hide with a lamp behind them.

States: "normal" is lit, "hover" has the lamp nearer, "pressed" dims it and sinks, "disabled" has neither dye nor
light."""
import math
import typing

import cairo

import cutouts
import svg
from material import (box, dip, dot, fill, follow, graded, grain, hairline, hide, lacquer, lamplight, mix, paper, plate,
                      put, scoop, shaded, stroke, traced, well)
from pixels import again, canvas
from writing import brushed, put_centred


class Dye(typing.NamedTuple):
    edge: str
    field: str
    deep: str
    light: str


DYES = {
    "green": Dye("4A8C6D", "285843", "1A4034", "A9DDB4"), "red": Dye("B8463A", "84291F", "591A17", "FFB58C"),
    "orange": Dye("C47A31", "7C4416", "57290C", "FFD58A"), "blue": Dye("426988", "28465E", "1A3044", "A9CBDA"),
    # Darker than all others, or whoever sees no green could not tell it from that.
    "grey": Dye("5F5852", "37322E", "26221F", "9A938A"), "lacquer": Dye("5A4030", "2B1D17", "1A1612", "F0D490"),
    "lit green": Dye("86BE97", "70A984", "3F7A5A", "DDF6DC"),  # dark letters stand on it
}
LIGHT = {"normal": .72, "hover": 1, "pressed": .35, "disabled": 0}


def dye_of(dye: str, state: str) -> Dye:
    """In a state; what is drawn round the field changes with it."""
    colours = DYES["grey" if state == "disabled" else dye]
    if state == "pressed":
        return colours._replace(edge=mix(colours.edge, colours.deep, .45), field=mix(colours.field, colours.deep, .7))
    if state == "hover":
        return colours._replace(edge=mix(colours.edge, colours.light, .22), field=mix(colours.field, colours.edge, .2))
    return colours


def shine(colours: Dye):
    """All cut-outs shine alike, whatever the dye: there is one lamp."""
    return mix(colours.light, "glow", .8)


def texture_of(colours: Dye) -> str:
    return "lacquer" if colours.light == DYES["lacquer"].light else "leather"


def body(c, width, height, colours, state, radius=6.0, border=3.5, thick=3.0):
    """The plate itself: outline, the thickness of the hide below, the paler border and the field. Tells where its top
    and its height are."""
    sunk = min(2, thick) if state == "pressed" else 0
    top, tall = sunk, height - (2 if sunk else thick)
    fill(c, traced(c, scoop, 0, sunk / 2, width, height - sunk / 2, radius), "ink")
    if not sunk:
        fill(c, traced(c, scoop, 1.5, 4, width - 3, height - 5.2, radius), colours.deep)
    plate = traced(c, scoop, 1.5, top + 1.5, width - 3, tall - 3, radius)
    c.save()
    follow(c, plate)
    c.clip()
    dip(c, colours.edge)
    c.paint()
    grain(c, texture_of(colours), .16, width)
    c.restore()

    inset = 1.5 + border
    field = traced(c, scoop, inset, top + inset, width - 2 * inset, tall - 2 * inset, radius)
    paint_field(c, field, colours, top + inset, top + tall - inset, width * 2)
    return top, tall


def paint_field(c, field, colours, top, bottom, seed):
    """What the word stands on: darker above, where the lamp is farther."""
    graded(c, field, cairo.LinearGradient(0, top, 0, bottom), (0, mix(colours.field, colours.deep, .35)),
           (1, mix(colours.field, colours.edge, .18)), texture=texture_of(colours), seed=seed)
    stroke(c, field, "ink", 1, .55)


def slits(c, left, top, right, bottom, stop_x, stop_y):
    """Thin cuts along the four edges that stop before the corners."""
    for y in (top, bottom):
        c.move_to(left + stop_x, y)
        c.line_to(right - stop_x, y)
    for x in (left, right):
        c.move_to(x, top + stop_y)
        c.line_to(x, bottom - stop_y)


def lit_line(c, line, colours, state, width=1.1, light=None):
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    if state == "disabled":
        stroke(c, line, "ink", width, .6)
        return
    stroke(c, line, colours.light, width * 3.3, .38 if state == "hover" else .16)
    stroke(c, line, shine(colours), width, light or LIGHT[state])


def lit_cuts(c, cuts, colours, state, spread=4.0):
    if state == "disabled":
        fill(c, cuts, "ink", .7)
    else:
        lamplight(c, cuts, mix(colours.light, "glow", .85), max(LIGHT[state], .5) if state == "pressed" else .95,
                  colours.light, .55 if state == "hover" else .35, spread)


def dyed(size, scale, dye="green", state="normal", corner=(15, 13)):
    """The button that stretches. All that is not constant along an edge lies in corners of the given size."""
    picture, c = canvas(size, scale)
    width, height = size
    colours = dye_of(dye, state)
    narrow = min(corner) < 12
    radius, border = (3, 2) if narrow else (6, 3.5)
    top, tall = body(c, width, height, colours, state, radius, border)
    inset = 1.5 + border + (2 if narrow else 2.7)
    left, right, upper, lower = inset, width - inset, top + inset, top + tall - inset
    if narrow:
        lit_line(c, traced(c, box, left, upper, right - left, lower - upper), colours, state)
        return picture
    stop_x, stop_y = min(5.5, corner[0] - inset - .8), min(4.2, corner[1] - inset - 1)
    lit_line(c, traced(c, slits, left, upper, right, lower, stop_x, stop_y), colours, state)
    corners = [(x, y, 1.35) for x in (left + 1, right - 1) for y in (upper + 1, lower - 1)]
    if state != "disabled":
        fill(c, traced(c, cutouts.dots, *((x, y, 2.6) for x, y, _ in corners)), colours.light, .2)
    fill(c, traced(c, cutouts.dots, *corners), "ink" if state == "disabled" else "glow", max(LIGHT[state], .6))
    return picture


def grand(size, scale, dye="blue", state="normal", corner=22, word=None):
    """The large button of a screen: beads in its border, waves in its field, a cloud at each end of the word."""
    picture, c = canvas(size, scale)
    width, height = size
    colours = dye_of(dye, state)
    top, tall = body(c, width, height, colours, state, radius=11, border=8, thick=5)
    field = traced(c, scoop, 10.5, top + 10.5, width - 21, tall - 21, 10)
    c.save()
    follow(c, field)
    c.clip()
    fill_waves(c, width, height, colours)
    c.restore()
    if word:
        beads = traced(c, bead_border, 6, top + 6, width - 12, tall - 12, 15)
        fill(c, beads, "ink" if state == "disabled" else shine(colours), max(LIGHT[state], .4))
        clouds = traced(c, facing_clouds, width, top + tall / 2)
        lit_cuts(c, clouds, colours, state, 5)
        sunk = 2 if state == "pressed" else 0
        ink = brushed(word, round(size[1] * scale * .40), "lit" if state != "pressed" else "C9A97A", outline="ink",
                      outline_width=4 * scale, spacing=4)
        put_centred(c, ink, width / 2, (height - 5) / 2 + sunk)
    else:  # it may be stretched: only lines outside the corners
        inset = 14.5
        stop = corner - inset - 1
        edges = traced(c, slits, inset, top + inset, width - inset, top + tall - inset, stop, stop - 1)
        lit_line(c, edges, colours, state, 1.4)
        spots = [(x, y, 2) for x in (inset, width - inset) for y in (top + inset, top + tall - inset)]
        lit_cuts(c, traced(c, cutouts.dots, *spots), colours, state, 3)
    return picture


def fill_waves(c, width, height, colours):
    for row in range(int(height / 9) + 2):
        for column in range(-1, int(width / 22) + 2):
            x, y = column * 22 + row % 2 * 11, 12 + row * 9
            for radius in (10.2, 6.6, 3):
                c.new_sub_path()
                c.arc(x, y, radius, math.pi, 2 * math.pi)
    dip(c, colours.light, .11)
    c.set_line_width(1)
    c.stroke()
    calm = cairo.LinearGradient(0, 0, width, 0)  # for the word
    ground = mix(colours.field, colours.deep, .3)
    c.set_source(shaded(calm, (0, ground, 0), (.22, ground, .75), (.78, ground, .75), (1, ground, 0)))
    c.paint()


def bead_border(c, x, y, width, height, corner):
    for length, place in ((width - 2 * corner, lambda at: ((x + corner + at, y), (x + corner + at, y + height))),
                          (height - 2 * corner, lambda at: ((x, y + corner + at), (x + width, y + corner + at)))):
        count = max(1, round(length / 8))
        for i in range(count + 1):
            for bead in place(length * i / count):
                dot(c, *bead, 1.25)


def facing_clouds(c, width, y):
    cutouts.cloud(c, 37, y, 12, -math.pi / 2)
    cutouts.cloud(c, width - 37, y, 12, math.pi / 2)


def ended(size, scale, dye="orange", state="normal", word=None):
    """Grows in width only: a tongue at each end, lines between them."""
    picture, c = canvas(size, scale)
    width, height = size
    colours = dye_of(dye, state)
    sunk = 2 if state == "pressed" else 0

    def tongue(own, inset):
        left, right, upper, lower = inset, width - inset, sunk + inset, height - 3 + sunk - inset
        middle, reach = (upper + lower) / 2, 17 - inset * .3
        own.move_to(left + reach, upper)
        own.line_to(right - reach, upper)
        own.curve_to(right - 9, upper + 4, right - 9, middle - 11, right, middle)
        own.curve_to(right - 9, middle + 11, right - 9, lower - 4, right - reach, lower)
        own.line_to(left + reach, lower)
        own.curve_to(left + 9, lower - 4, left + 9, middle + 11, left, middle)
        own.curve_to(left + 9, middle - 11, left + 9, upper + 4, left + reach, upper)
        own.close_path()

    if not sunk:
        c.save()
        c.translate(0, 2.6)
        fill(c, traced(c, tongue, .5), "ink")
        c.restore()
    hide(c, traced(c, tongue, 1.8), colours.edge, seed=3)
    paint_field(c, traced(c, tongue, 5.5), colours, 0, height, 9)
    lit_line(c, traced(c, tongue, 9.2), colours, state)
    if word:
        ink = brushed(word, round(height * scale * .62), "lit", outline="ink", outline_width=3.5 * scale, spacing=3)
        put_centred(c, ink, width / 2, (height - 3) / 2 + sunk)
    return picture


def labelled(size, scale, word, dye="green", state="normal", letters=34):
    """A button whose word is painted on it with the brush."""
    picture = dyed(size, scale, dye, state)
    c = again(picture, size)
    ink = brushed(word, round(letters * scale), "lit" if state != "pressed" else "CBB08A", outline="ink",
                  outline_width=3.5 * scale, spacing=3)
    put_centred(c, ink, size[0] / 2, (size[1] - 3) / 2 + (2 if state == "pressed" else 0))
    return picture


def tab(size, scale, chosen=False, dye="red"):
    """Hangs from above over the panel; the open one is dyed and lit, the others are bare lacquer."""
    picture, c = canvas(size, scale)
    width, height = size
    colours = DYES[dye if chosen else "lacquer"]
    fill(c, traced(c, scoop, 0, 0, width, height, 7), "ink")
    hide(c, traced(c, scoop, 1.5, 1.5, width - 3, height - 3, 7), colours.edge, line=.5, seed=4)
    if chosen:
        paint_field(c, plate(c, size, 5, 7), colours, 5, height, 4)
    else:  # as dark as the grey word on it needs
        lacquer(c, plate(c, size, 5, 7), "0E0805", 4, .05)
        stroke(c, plate(c, size, 5, 7), "ink", 1, .55)
    line = traced(c, slits, 8.5, 8.5, width - 8.5, height - 8.5, 7, 7)
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    if chosen:
        stroke(c, line, colours.light, 4, .3)
    stroke(c, line, "glow" if chosen else "gold", 1.1, .95 if chosen else .35)
    cloud = traced(c, cutouts.cloud, width / 2, 24, 8)
    if chosen:
        lamplight(c, cloud, halo=colours.light, spread=4)
    else:
        fill(c, cloud, "5A4030", .7)
    return picture


# ---- round and small ones

def disc(size, scale, dye="red", cut="coin", state="normal"):
    picture, c = canvas(size, scale)
    middle = size[0] / 2
    colours = dye_of(dye, state)
    fill(c, traced(c, dot, middle, middle + 1.3, middle - 1.3), "ink")
    hide(c, traced(c, dot, middle, middle - .5, middle - 3), colours.edge, line=1.4, seed=5)
    field = traced(c, dot, middle, middle - .5, middle - 7)
    hide(c, field, colours.field, line=.5, seed=3)
    lit_cuts(c, traced(c, SIGNS[cut], middle, middle - .5, middle * .40), colours, state)
    return picture


def low_disc(size, scale, across, **how):
    """In the lower right corner of a larger picture."""
    picture, c = canvas(size, scale)
    put(c, disc((across, across), scale, **how), size[0] - across, size[1] - across)
    return picture


def plus(c, x, y, r):
    minus(c, x, y, r)
    c.rectangle(x - r * .24, y - r, r * .48, r * .76)
    c.rectangle(x - r * .24, y + r * .24, r * .48, r * .76)


def minus(c, x, y, r):
    c.rectangle(x - r, y - r * .24, 2 * r, r * .48)


def arrow_right(c, x, y, r):
    c.move_to(x - r * .6, y - r * .95)
    c.curve_to(x, y - r * .75, x + r * .6, y - r * .35, x + r * .9, y)
    c.curve_to(x + r * .6, y + r * .35, x, y + r * .75, x - r * .6, y + r * .95)
    c.curve_to(x - r * .35, y + r * .4, x - r * .35, y - r * .4, x - r * .6, y - r * .95)
    c.close_path()


def turned_arrow(turn):
    def arrow(c, x, y, r):
        c.save()
        c.translate(x, y)
        c.rotate(turn)
        arrow_right(c, 0, 0, r)
        c.restore()
    return arrow


def spoken(c, x, y, r):
    """A speech bubble with three dots left in it."""
    c.new_sub_path()
    c.move_to(x - r * .9, y - r * .85)
    c.line_to(x + r * .9, y - r * .85)
    c.curve_to(x + r * 1.2, y - r * .85, x + r * 1.2, y + r * .55, x + r * .9, y + r * .55)
    c.line_to(x - r * .05, y + r * .55)
    c.line_to(x - r * .65, y + r * 1.05)
    c.line_to(x - r * .5, y + r * .55)
    c.line_to(x - r * .9, y + r * .55)
    c.curve_to(x - r * 1.2, y + r * .55, x - r * 1.2, y - r * .85, x - r * .9, y - r * .85)
    c.close_path()
    for at in (-.55, 0, .55):  # the other way round, so that they stay hide
        c.new_sub_path()
        c.arc_negative(x + r * at, y - r * .15, r * .16, 2 * math.pi, 0)
        c.close_path()


def knife_cross(c, x, y, r):
    """Two leaf-shaped knife cuts."""
    for turn in (math.pi / 4, -math.pi / 4):
        c.save()
        c.translate(x, y)
        c.rotate(turn)
        c.scale(r / 14, r / 14)
        c.move_to(-14, -.6)
        c.curve_to(-6, -3.9, 6, -3.5, 14, .6)
        c.curve_to(6, 3.3, -6, 3.5, -14, -.6)
        c.close_path()
        c.restore()


def hooked_arrow(c, x, y, r):
    c.save()
    c.translate(x, y)
    c.scale(r / 15, r / 15)
    c.move_to(-15, -3)
    c.line_to(-3, -13)
    c.line_to(-3.5, -6.5)
    c.curve_to(9, -8, 16, -1, 12, 12)
    c.curve_to(10, 4, 5, 0, -3.5, .5)
    c.line_to(-3, 7)
    c.close_path()
    c.restore()


HANDS = ("M28 60V20A5 5 0 0 1 38 20V60ZM40 60V13A5 5 0 0 1 50 13V60ZM52 60V17A5 5 0 0 1 62 17V60Z"
         "M28 63H62V74C56 84 40 86 32 80ZM65 30H80A5 5 0 0 1 80 40H65ZM65 42H83A5 5 0 0 1 83 52H65Z"
         "M65 54H82A5 5 0 0 1 82 64H65ZM65 66H78A5 5 0 0 1 78 75H65ZM23 66L30 84L8 99L0 77ZM70 80L88 72L100 82L92 100Z")


def salute(c, x, y, r):
    """抱拳: one hand before the fist of the other."""
    c.save()
    c.translate(x, y)
    c.scale(r / 50, r / 50)
    c.translate(-50, -55)
    svg.trace(c, HANDS)
    c.restore()


SIGNS = {"coin": cutouts.coin, "flower": cutouts.flower, "cloud": cutouts.cloud, "plus": plus, "minus": minus,
         "right": arrow_right, "down": turned_arrow(math.pi / 2), "left": turned_arrow(math.pi),
         "speech": spoken, "close": knife_cross, "back": hooked_arrow, "salute": salute}


def begonia(c, x, y, width, height):
    """海棠: a plate of four lobes."""
    a, b = width / 2, height / 2
    p, q = a * .56, b * .56
    c.new_sub_path()
    c.move_to(x - p, y - q)
    c.curve_to(x - p * .95, y - b * 1.16, x + p * .95, y - b * 1.16, x + p, y - q)
    c.curve_to(x + a * 1.16, y - q * .95, x + a * 1.16, y + q * .95, x + p, y + q)
    c.curve_to(x + p * .95, y + b * 1.16, x - p * .95, y + b * 1.16, x - p, y + q)
    c.curve_to(x - a * 1.16, y + q * .95, x - a * 1.16, y - q * .95, x - p, y - q)
    c.close_path()


def lobed(size, scale, cut="close", dye="red", state="normal"):
    """Close, return and the like: a shape of their own, never mistaken for an action."""
    picture, c = canvas(size, scale)
    colours = dye_of(dye, state)
    sunk = state == "pressed"
    x, y = size[0] / 2, size[1] / 2 - 1 + sunk
    width, height = size[0] - 5, size[1] - 7
    fill(c, traced(c, begonia, x, y + (1 if sunk else 2.5), width + 3, height + 3), "ink")
    hide(c, traced(c, begonia, x, y, width, height), colours.edge, seed=7)
    hide(c, traced(c, begonia, x, y, width - 10, height - 10), colours.field, line=.5, seed=4, mottled=.12)
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    c.set_dash([0, 4.2])
    stroke(c, traced(c, begonia, x, y, width - 16, height - 16), colours.light, 1.9, .5)
    c.set_dash([])
    lit_cuts(c, traced(c, SIGNS[cut], x, y, min(size) * .23), colours, state)
    return picture


def check(size, scale, on=False):
    """Off is a dark hole, on is lit paper with a brush tick."""
    picture, c = canvas(size, scale)
    side = size[0]
    fill(c, plate(c, size, 1), "ink")
    lacquer(c, plate(c, size, 2.5), "5A4030", 3, .14)
    if on:
        paper(c, plate(c, size, 7), (.5, .5))
        well(c, plate(c, size, 7), 4, .35, 1)
        tick = traced(c, brush_tick, side)
        fill(c, tick, "cinnabar")
        stroke(c, tick, "4E1712", .8, .8)
    else:
        lacquer(c, plate(c, size, 7), "150E0B", 3, .05)
        well(c, plate(c, size, 7), 5, .5, 2)
    hairline(c, plate(c, size, 7), 1, .9 if on else .5)
    return picture


def brush_tick(c, side):
    c.save()
    c.scale(side / 46, side / 46)
    c.move_to(12, 22)
    for curve in ((15, 22, 18, 26, 20, 30.5), (25, 21, 32, 13, 40, 7), (33, 16, 27, 26, 22.5, 37.5),
                  (21, 39, 19.5, 39, 18.5, 37), (17, 31, 14.5, 27, 12, 22)):
        c.curve_to(*curve)
    c.close_path()
    c.restore()


def page_dot(size, scale, on=False):
    picture, c = canvas(size, scale)
    middle = size[0] / 2
    for radius, colour in ((7, "ink"), (5.8, "5A4030"), (3.9, "120B08")):
        fill(c, traced(c, dot, middle, middle, radius), colour)
    if on:
        for radius, alpha in ((9.5, .12), (7.6, .22), (5.2, .8)):
            fill(c, traced(c, dot, middle, middle, radius), "amber", alpha)
        fill(c, traced(c, dot, middle, middle, 3.7), "glow")
    return picture


def sign(size, scale, cut="right", colour="glow"):
    """A cut-out alone: light without its hide."""
    picture, c = canvas(size, scale)
    shape = traced(c, SIGNS[cut], size[0] / 2, size[1] / 2, min(size) * .38)
    stroke(c, shape, "ink", 3, .6)
    lamplight(c, shape, colour, .95, "amber", .6, 2.4)
    return picture


# ---- tracks, fields, bars

def well_field(size, scale, corner=10):
    """Where text is typed: a hollow in the lacquer."""
    picture, c = canvas(size, scale)
    radius = 6 if corner >= 14 else 3.5
    inset = 5 if corner >= 14 else 4
    fill(c, plate(c, size, 0, radius), "ink")
    lacquer(c, plate(c, size, 1.5, radius), "5A4030", 3, .14)
    hollow = plate(c, size, inset, radius)
    lacquer(c, hollow, "hollow", 5, .06)
    well(c, hollow, 5, .6, 2)
    hairline(c, hollow, 1.1, .6)
    return picture


def slot_track(size, scale, lit=False):
    """A slider's groove, dark or filled with light."""
    picture, c = canvas(size, scale)
    width, height = size

    def groove(inset):
        return traced(c, scoop, inset, height / 2 - 8 + inset, width - 2 * inset, 16 - 2 * inset, 4)

    fill(c, groove(0), "ink")
    lacquer(c, groove(1.4), "walnut")
    fill(c, groove(4), "amber" if lit else "140D0A")
    if lit:
        fill(c, traced(c, box, 6, height / 2 - 1.1, width - 12, 2.2), "glow")
    return picture


def thumb(size, scale):
    """Of a scroll bar, upright or lying."""
    picture, c = canvas(size, scale)
    width, height = size
    hide(c, traced(c, scoop, 1.2, 1.2, width - 2.4, height - 2.4, 2.5), "amber", line=1, seed=3)
    along = (3.9, 5.5, width - 7.8, height - 11) if height > width else (5.5, 3.9, width - 11, height - 7.8)
    lamplight(c, traced(c, box, *along), spread=2)
    return picture


def progress_frame(size, scale):
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 7), "ink")
    lacquer(c, plate(c, size, 1.5, 7), "5A4030", 3, .14)
    hairline(c, plate(c, size, 4.5, 7), 1, .8)
    fill(c, plate(c, size, 8, 7), "120B08")
    return picture


def progress(size, scale):
    """The bar itself, full: dyed hide with a slit of light. The game shows as much of it as is done."""
    picture, c = canvas(size, scale)
    width, height = size
    bar = traced(c, scoop, 1, 2, width - 2, height - 4, 5)
    hide(c, bar, "amber", "E8A75A", 1, 5, edge_width=1.2)
    count = round(width / 26)
    for i in range(count):
        lamplight(c, traced(c, cutouts.scale, (i + .5) * width / count, height / 2 + 1, 8), "glow", .75, spread=2)
    lamplight(c, traced(c, box, 9, 6.4, width - 18, 1.5), "FFF6DC", .9, spread=2)
    return picture
