"""What the larger screens put their things on: cards, strips, open frames, grooves, empty slots."""
import cairo

import cutouts
from boards import line, slot
from buttons import dyed, plus
from icons import leather
from material import (box, dot, fill, graded, hairline, hide, lacquer, lamplight, mix, plate, quenched, rim, scoop, shaded,
                      stroke, traced, well)
from pixels import again, canvas
from writing import put_centred


def card(size, scale, chosen=False, dye="amber", head=0):
    """Something that can be picked. The lamp stands behind the one that is; `head` is the height of a strip for its
    name."""
    picture, c = canvas(size, scale)
    width, height = size
    fill(c, plate(c, size, 0, 7), "ink")
    lacquer(c, plate(c, size, 1.4, 7), "5E3616" if chosen else "rail", 6, .12)
    rim(c, plate(c, size, 1.4, 7), mix(dye, "glow", .3) if chosen else "carving", 1.4, .9)
    inner = plate(c, size, 6, 6)
    lacquer(c, inner, "3A2416" if chosen else "241812", 9, .08)
    if chosen:
        lamp = cairo.RadialGradient(width / 2, height * .45, 2, width / 2, height * .45, max(size) * .6)
        graded(c, inner, lamp, (0, dye, .75), (.6, dye, .25), (1, dye, 0))
    well(c, inner, 7, .5, 2)
    hairline(c, inner, 1, 1 if chosen else .5, "glow" if chosen else "gold")
    if head:
        strip_ = traced(c, box, 7, 7, width - 14, head)
        lacquer(c, strip_, "6E2A20", 5, .12)
        hairline(c, traced(c, line, 7, 7 + head, width - 7), 1, .8)
    corners = [(x, y, 1.5) for x in (10.5, width - 10.5) for y in (10.5, height - 10.5)]
    fill(c, traced(c, cutouts.dots, *corners), "glow" if chosen else "carving", .95)
    return picture


def shelf(size, scale):
    """Runs along the lower edge of a screen."""
    picture, c = canvas(size, scale)
    width, height = size
    c.set_source(shaded(cairo.LinearGradient(0, 0, 0, 12), (0, "shadow", 0), (1, "shadow", .5)))
    c.rectangle(0, 0, width, 12)
    c.fill()
    lacquer(c, traced(c, box, 0, 8, width, height), "lacquer", 8, .12)
    cutouts.meander(c, 8, width - 8, height - 15, 8, 14)
    for y, colour, thick in ((7, "ink", 1.6), (10, "gold", 1.4), (height - 20, "carving", 1)):
        fill(c, traced(c, box, 0, y, width, thick), colour)
    return picture


def window(size, scale, border=7):
    """A frame of lacquer round something that shows through it."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 7), "ink")
    lacquer(c, plate(c, size, 1.4, 7), "rail", 3, .12)
    hairline(c, plate(c, size, border / 2, 6), 1, .95)
    c.set_operator(cairo.OPERATOR_CLEAR)
    c.append_path(plate(c, size, border, 6))
    c.fill()
    c.set_operator(cairo.OPERATOR_OVER)
    stroke(c, plate(c, size, border, 6), "ink", 1.4)
    return picture


def track(size, scale):
    """Of a scroll bar."""
    picture, c = canvas(size, scale)
    middle = size[0] / 2
    fill(c, traced(c, scoop, middle - 3, 0, 6, size[1], 2), "ink", .85)
    fill(c, traced(c, box, middle - 1, 3, 2, size[1] - 6), "carving")
    return picture


def bar(size, scale, dye="amber"):
    """Fills a groove; it stretches in its middle."""
    picture, c = canvas(size, scale)
    full = plate(c, size, .8, min(4, size[1] / 4))
    hide(c, full, dye, mix(dye, "glow", .5), .8, 5, edge_width=1.2)
    lamplight(c, traced(c, box, 7, size[1] * .28, size[0] - 14, 1.4), "glow", .85, halo_alpha=.3, spread=3)
    return picture


def groove(size, scale):
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 5), "ink")
    lacquer(c, plate(c, size, 1.2, 5), "walnut", 3, .12)
    fill(c, plate(c, size, 3, 4), "120B08")
    well(c, plate(c, size, 3, 4), 4, .6, 1)
    hairline(c, plate(c, size, 3, 4), .8, .6)
    return picture


def place(size, scale, shape, dyes=("9A7A50", "7A5A3A", "B08A58")):
    """An empty slot that shows, faintly, what belongs into it."""
    picture = slot(size, scale)
    c = again(picture, size)
    fill(c, plate(c, size, 6, 7), "1B120E")
    drawn = quenched(leather(round(size[0] * .66 * scale), shape, dyes), .35, .62)
    put_centred(c, drawn, size[0] / 2, size[1] / 2)
    return picture


def with_plus(size, scale, chosen=False):
    """An empty slot that waits for somebody."""
    picture = slot(size, scale, 4 if chosen else None)
    c = again(picture, size)
    fill(c, plate(c, size, 6, 7), "5E3616" if chosen else "1B120E")
    lamplight(c, traced(c, plus, size[0] / 2, size[1] / 2, size[0] * .2), "glow" if chosen else "gold", 1, spread=5)
    return picture


def kind_tab(size, scale, shape, chosen=False):
    """A tab with a picture for a word."""
    picture = dyed(size, scale, "red" if chosen else "lacquer", "hover" if chosen else "normal")
    dyes = ("hide", "amber", "EAD9B0") if chosen else ("8A7050", "7A5A3A")
    drawn = leather(round(size[1] * .74 * scale), shape, dyes, motif=False)
    put_centred(again(picture, size), drawn, size[0] / 2, size[1] / 2 - 1.5)
    return picture


def heading(size, scale):
    """Over the columns of a table."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 5), "ink")
    lacquer(c, plate(c, size, 1.3, 5), "6E2A20", 5, .12)
    shade = cairo.LinearGradient(0, 0, 0, size[1])
    graded(c, plate(c, size, 1.3, 5), shade, (0, "ink", .45), (.5, "ink", 0), (1, "ink", .3))
    hairline(c, plate(c, size, 4, 4.5), 1, .9)
    return picture


def rail(size, scale, lit=False):
    """A line that stretches from its middle pixel."""
    picture, c = canvas(size, scale)
    side = size[0]
    if lit:
        for thick, alpha in ((side, .22), (side * .72, .4), (side * .5, .8)):
            inset = (side - thick) / 2
            fill(c, traced(c, scoop, inset, inset, thick, thick, 1), "F0A850", alpha)
    fill(c, traced(c, box, side * .28, side * .28, side * .44, side * .44), "ink")
    fill(c, traced(c, box, side * .36, side * .36, side * .28, side * .28), "glow" if lit else "walnut")
    return picture


def cord(size, scale):
    """Light that runs from end to end: only its long sides are dark, so that pieces join without a seam."""
    picture, c = canvas(size, scale)
    width, height = size
    for thick, colour, alpha in ((1, "ink", .35), (.86, "E08A2C", .35), (.66, "F0A850", .6), (.42, "glow", .9),
                                 (.16, "FFFBEF", 1)):
        fill(c, traced(c, box, 0, height * (1 - thick) / 2, width, height * thick), colour, alpha)
    return picture


def bead(size, scale, colour):
    """One of many that make a road."""
    picture, c = canvas(size, scale)
    middle = size[0] / 2
    fill(c, traced(c, dot, middle, middle, middle - .3), "ink")
    fill(c, traced(c, dot, middle, middle, middle - 1.7), colour)
    return picture
