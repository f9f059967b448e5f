"""Numbers in pictures. White on ink, so that a tint colours the number and leaves its outline dark.

A frame is named by its character, as high as the font's size and as wide as the next character stands away."""
import cairo

from material import dip
from pixels import canvas, surface
from writing import BOLD, BRUSH, SERIF, layout, trace

CHARACTERS = "0123456789+-%/.,:xXLV "
NARROW = {".": .45, ",": .45, ":": .5, " ": .5, "-": .8, "%": 1.25, "L": .95}
LARGE = 200  # measured so, then made smaller
FONTS = {"bold": BOLD, "brush": BRUSH, "serif": SERIF}


def font(size, scale, face="bold", outline=.14, tall=.80, wide=1.0, cut=False, rim=False):
    """`size` is that of a digit; `tall` its ink and `outline` its border in parts of the height. `rim` adds a white
    border, `cut` a knife's bridge, as in a stencil."""
    width, height = size
    probe = cairo.Context(surface(8, 8))
    zero = layout(probe, "0", FONTS[face], LARGE).get_pixel_extents()[0]
    grow = height * (tall - outline) / zero.height
    border = outline * height
    for character in CHARACTERS:
        picture, c = canvas((width * NARROW.get(character, 1), height), scale)
        if character != " ":
            laid = layout(c, character, FONTS[face], LARGE)
            ink = laid.get_pixel_extents()[0]
            room = width * NARROW.get(character, 1) - border * .9
            c.save()
            c.translate(width * NARROW.get(character, 1) / 2, height / 2)
            c.scale(min(wide * grow, room / ink.width), grow)  # a wide one gives way
            c.translate(-ink.x - ink.width / 2, -zero.y - zero.height / 2)
            trace(c, laid)
            c.restore()
            paint(c, border, rim)
            if cut:
                bridge(c, size)
        yield character, picture


def paint(c, border, rim):
    c.set_line_join(cairo.LINE_JOIN_ROUND)
    for colour, width in (("white", border * 1.6 if rim else 0), ("ink", border)):
        if width:
            dip(c, colour)
            c.set_line_width(width)
            c.stroke_preserve()
    dip(c, "white")
    c.fill_preserve()


def bridge(c, size):
    c.clip()
    c.move_to(0, size[1] * .62)
    c.line_to(size[0], size[1] * .42)
    dip(c, "ink")
    c.set_line_width(size[1] * .05)
    c.stroke()
