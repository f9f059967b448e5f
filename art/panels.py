"""What the larger screens put their things on: cards, strips, open frames, letters, medals."""
import math

import cairo

import cutouts
from boards import line, slot
from buttons import dyed, plus
from icons import leather, relief
from material import (box, dot, fill, graded, hairline, hide, lacquer, lamplight, mix, paper, plate, quenched, rim,
                      scoop, shaded, stroke, traced, well)
from pixels import again, canvas
from writing import BOLD, brushed, put_centred, write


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


def ring_of_light(size, scale, count=8, colour="glow", edge="E08A2C"):
    """On the ground under somebody, turning: clouds run round it."""
    width, height = size
    for frame in range(count):
        picture, c = canvas(size, scale)
        c.translate(width / 2, height / 2)
        c.scale(width / 200, height / 200)
        light = cairo.RadialGradient(0, 0, 30, 0, 0, 99)
        c.set_source(shaded(light, (0, edge, 0), (.55, edge, .34), (.8, colour, .55), (1, edge, 0)))
        c.arc(0, 0, 99, 0, 2 * math.pi)
        c.fill()
        for radius, thick in ((86, 3), (58, 2)):
            stroke(c, traced(c, dot, 0, 0, radius), colour, thick, .9)
        turn = frame / count * math.pi / 4
        for i in range(8):
            angle = i * math.pi / 4 + turn
            fill(c, traced(c, cutouts.cloud, 72 * math.cos(angle), 72 * math.sin(angle), 9, angle + math.pi / 2), colour,
                 .95)
        yield picture


def badge_letter(size, scale, letter="E", dye="cinnabar"):
    """In the corner of a thing that somebody wears."""
    picture, c = canvas(size, scale)
    width, height = size
    hide(c, traced(c, dot, width / 2, height / 2, width / 2 - 2), dye, mix(dye, "palegold", .45), 1.4, 3, edge_width=1.5)
    write(c, letter, width / 2, height / 2, height * .62, "glow", BOLD, .5, outline="2A0D09", outline_width=2)
    return picture


def letter(size, scale, lines=0):
    """Paper for writing on, with red columns as letters have them."""
    picture, c = canvas(size, scale)
    width, height = size
    fill(c, traced(c, box, 0, 0, width, height), "ink")
    sheet = traced(c, box, 1.5, 1.5, width - 3, height - 3)
    paper(c, sheet, (.5, .45), .96)
    stroke(c, traced(c, box, 8, 8, width - 16, height - 16), "cinnabar", 1.6, .7)
    stroke(c, traced(c, box, 12, 12, width - 24, height - 24), "cinnabar", .8, .6)
    for i in range(1, lines):
        x = 12 + (width - 24) * i / lines
        stroke(c, traced(c, lambda own, x=x: (own.move_to(x, 12), own.line_to(x, height - 12))), "cinnabar", .8, .35)
    return picture


def row_of_paper(size, scale, chosen=False):
    """A letter or a name in a list, in dark ink on it."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 5), "ink")
    paper(c, plate(c, size, 1.4, 5), (.3, .5), 1 if chosen else .82)
    stroke(c, plate(c, size, 4.5, 4), "cinnabar", 1.4 if chosen else .8, .95 if chosen else .5)
    return picture


def medal(size, scale, place):
    """For the first three."""
    picture, c = canvas(size, scale)
    width, height = size
    metal, word = (("gold", "一"), ("silver", "二"), ("bronze", "三"))[place - 1]

    def ribbons(own):
        for side in (-1, 1):
            own.move_to(width / 2 + side * 3, height * .3)
            for x, y in ((.36, .0), (.16, .0), (-.06, .34)):
                own.line_to(width / 2 + side * width * x, height * y + 2)
            own.close_path()

    hide(c, traced(c, ribbons), "cinnabar", "E07A5A", 1.3, 3, edge_width=1.2)
    disc = relief(round(height * .74 * scale), "flame_pearl", metal, motif=False)
    put_centred(c, disc, width / 2, height * .62)
    ink = brushed(word, round(height * .46 * scale), "glow", outline="3A2410", outline_width=3 * scale)
    put_centred(c, ink, width / 2, height * .62)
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



def spot(size, scale):
    """A round piece of lit paper for a small number in ink."""
    picture, c = canvas(size, scale)
    middle = size[0] / 2
    fill(c, traced(c, dot, middle, middle, middle - 1), "ink")
    fill(c, traced(c, dot, middle, middle, middle - 2.4), "cinnabar")
    paper(c, traced(c, dot, middle, middle, middle - 5))
    return picture


def change(size, scale, better=True):
    """An arrow beside a number that has grown, or shrunk."""
    picture, c = canvas(size, scale)
    width, height = size

    def arrow(own):
        for x, y in ((.5, .04), (.96, .52), (.68, .52), (.68, .94), (.32, .94), (.32, .52), (.04, .52)):
            own.line_to(x * width, (y if better else 1 - y) * height)
        own.close_path()

    dye = "jade" if better else "cinnabar"
    hide(c, traced(c, arrow), dye, mix(dye, "glow", .5), 1.4, 3, edge_width=1.5)
    return picture


def more_below(size, scale, count=2):
    """A lit arrow that sinks and rises: the list goes on."""
    for frame in range(count):
        picture, c = canvas(size, scale)
        width, height = size
        for i in range(2):
            y = height * (.30 + .3 * i) + 3 * frame

            def wing(own, y=y):
                own.move_to(width * .12, y - height * .14)
                own.line_to(width / 2, y + height * .14)
                own.line_to(width * .88, y - height * .14)

            stroke(c, traced(c, wing), "ink", 8)
            stroke(c, traced(c, wing), "glow" if i == frame else "gold", 4.5)
        yield picture


def with_plus(size, scale, chosen=False):
    """An empty slot that waits for somebody."""
    picture = slot(size, scale, 4 if chosen else None)
    c = again(picture, size)
    fill(c, plate(c, size, 6, 7), "5E3616" if chosen else "1B120E")
    lamplight(c, traced(c, plus, size[0] / 2, size[1] / 2, size[0] * .2), "glow" if chosen else "gold", 1, spread=5)
    return picture


def mark_on_ground(size, scale, colour="glow", alpha=.9):
    """Where somebody stands or may be set down."""
    picture, c = canvas(size, scale)
    c.translate(size[0] / 2, size[1] / 2)
    c.scale(size[0] / 200, size[1] / 200)
    light = cairo.RadialGradient(0, 0, 10, 0, 0, 98)
    c.set_source(shaded(light, (0, colour, .5 * alpha), (.75, colour, .28 * alpha), (1, colour, 0)))
    c.arc(0, 0, 98, 0, 2 * math.pi)
    c.fill()
    for radius, thick in ((84, 5), (70, 2.4)):
        stroke(c, traced(c, dot, 0, 0, radius), "ink", thick + 3, .4 * alpha)
        stroke(c, traced(c, dot, 0, 0, radius), colour, thick, alpha)
    for i in range(4):
        angle = i * math.pi / 2 + math.pi / 4
        fill(c, traced(c, cutouts.leaves, 46 * math.cos(angle), 46 * math.sin(angle), 11), colour, alpha)
    return picture


def kind_tab(size, scale, shape, chosen=False):
    """A tab with a picture for a word."""
    picture = dyed(size, scale, "red" if chosen else "lacquer", "hover" if chosen else "normal")
    drawn = leather(round(size[1] * .74 * scale), shape, ("hide", "amber", "EAD9B0") if chosen else ("8A7050", "7A5A3A"),
                    motif=False)
    put_centred(again(picture, size), drawn, size[0] / 2, size[1] / 2 - 1.5)
    return picture


def heaven(size, scale):
    """The round of the sky: clouds, the eight trigrams, the two lights in its middle."""
    picture, c = canvas(size, scale)
    c.translate(size[0] / 2, size[1] / 2)
    c.scale(size[0] / 420, size[1] / 420)
    light = cairo.RadialGradient(0, 0, 20, 0, 0, 208)
    c.set_source(shaded(light, (0, "glow", .75), (.5, "amber", .42), (.86, "cinnabar", .2), (1, "cinnabar", 0)))
    c.arc(0, 0, 208, 0, 2 * math.pi)
    c.fill()
    for radius, thick in ((196, 2), (150, 3), (98, 2), (62, 3)):
        stroke(c, traced(c, dot, 0, 0, radius), "glow", thick, .85)
    for i in range(12):
        angle = i * math.pi / 6
        fill(c, traced(c, cutouts.cloud, 173 * math.cos(angle), 173 * math.sin(angle), 15, angle + math.pi / 2), "glow", .9)
    for i in range(8):
        c.save()
        c.rotate(i * math.pi / 4)
        for bar_ in range(3):
            y = -140 + bar_ * 12
            for x, wide in ((-22, 44),) if i >> bar_ & 1 else ((-22, 19), (3, 19)):
                fill(c, traced(c, box, x, y, wide, 6.5), "glow", .95)
        c.restore()
    fill(c, traced(c, cutouts.comma, 0, 0, 58), "glow", .95)
    fill(c, traced(c, cutouts.comma, 0, 0, 58, math.pi), "cinnabar", .8)
    return picture


def heading(size, scale):
    """Over the columns of a table."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 5), "ink")
    lacquer(c, plate(c, size, 1.3, 5), "6E2A20", 5, .12)
    graded(c, plate(c, size, 1.3, 5), cairo.LinearGradient(0, 0, 0, size[1]), (0, "ink", .45), (.5, "ink", 0), (1, "ink", .3))
    hairline(c, plate(c, size, 4, 4.5), 1, .9)
    return picture


def own_mark(size, scale):
    """A small pennon that points at the player's own figure."""
    picture, c = canvas(size, scale)
    width, height = size

    def pointer(own):
        own.move_to(width * .5, height - 2)
        own.curve_to(width * .3, height * .62, 3, height * .5, 3, height * .34)
        own.curve_to(3, 3, width - 3, 3, width - 3, height * .34)
        own.curve_to(width - 3, height * .5, width * .7, height * .62, width * .5, height - 2)
        own.close_path()

    hide(c, traced(c, pointer), "cinnabar", "E07A5A", 1.6, 3, edge_width=1.8)
    lamplight(c, traced(c, cutouts.flower, width / 2, height * .36, width * .26), spread=4)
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


def standard(size, scale, word):
    """A large banner on its pole."""
    picture, c = canvas(size, scale)
    width, height = size

    def cloth(own):
        own.move_to(14, 12)
        own.line_to(width - 6, 12)
        own.line_to(width - 6, height * .74)
        own.line_to(width / 2 + 4, height * .86)
        own.line_to(14, height * .74)
        own.close_path()

    fill(c, traced(c, box, 7, 3, 7, height - 3), "ink")
    fill(c, traced(c, box, 8.6, 4, 3.8, height - 5), "gold")
    hide(c, traced(c, cloth), "cinnabar", "E07A5A", 1.8, 3, edge_width=2)
    stroke(c, traced(c, box, 21, 19, width - 34, height * .52), "gold", 1.4, .9)
    ink = brushed(word, round(width * .6 * scale), "glow", outline="591A17", outline_width=4 * scale)
    put_centred(c, ink, (14 + width - 6) / 2, 19 + height * .26)
    return picture


def victory(size, scale, word):
    """A name of honour on cloth between two clouds, with rays behind it."""
    picture, c = canvas(size, scale)
    width, height = size
    for i in range(3, 21):
        angle = math.pi + math.pi * (i + .5) / 24

        def ray(own, angle=angle):
            own.move_to(width / 2, height * .8)
            for side in (-.035, .035):
                own.line_to(width / 2 + width * .5 * math.cos(angle + side), height * .8 + height * .78 * math.sin(angle + side))
            own.close_path()

        fill(c, traced(c, ray), "F0A850", .5 if i % 2 else .28)

    def cloth(own):
        own.move_to(26, height * .36)
        own.curve_to(width * .3, height * .22, width * .7, height * .22, width - 26, height * .36)
        own.line_to(width - 6, height * .62)
        own.line_to(width - 30, height * .9)
        own.curve_to(width * .7, height * .78, width * .3, height * .78, 30, height * .9)
        own.line_to(6, height * .62)
        own.close_path()

    hide(c, traced(c, cloth), "cinnabar", "E07A5A", 2, 3, edge_width=2.4)
    for x, turn in ((58, -math.pi / 2), (width - 58, math.pi / 2)):
        lamplight(c, traced(c, cutouts.cloud, x, height * .59, 16, turn), spread=5)
    ink = brushed(word, round(height * .42 * scale), "glow", outline="591A17", outline_width=6 * scale, spacing=round(10 * scale))
    put_centred(c, ink, width / 2, height * .55)
    return picture
