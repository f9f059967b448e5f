"""Small signs and great honours: badges, arrows, medals, banners."""
import math

import cutouts
from icons import relief
from material import box, dot, fill, hide, lamplight, mix, paper, stroke, traced
from pixels import canvas
from writing import BOLD, brushed, put_centred, write


def badge_letter(size, scale, letter="E", dye="cinnabar"):
    """In the corner of a thing that somebody wears."""
    picture, c = canvas(size, scale)
    width, height = size
    disc = traced(c, dot, width / 2, height / 2, width / 2 - 2)
    hide(c, disc, dye, mix(dye, "palegold", .45), 1.4, 3, edge_width=1.5)
    write(c, letter, width / 2, height / 2, height * .62, "glow", BOLD, .5, outline="2A0D09", outline_width=2)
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


def medal(size, scale, place, word=None):
    """For the first three, with their number or a word."""
    picture, c = canvas(size, scale)
    width, height = size
    metal, number = (("gold", "一"), ("silver", "二"), ("bronze", "三"))[place - 1]

    def ribbons(own):
        for side in (-1, 1):
            own.move_to(width / 2 + side * 3, height * .3)
            for x, y in ((.36, .0), (.16, .0), (-.06, .34)):
                own.line_to(width / 2 + side * width * x, height * y + 2)
            own.close_path()

    hide(c, traced(c, ribbons), "cinnabar", "E07A5A", 1.3, 3, edge_width=1.2)
    disc = relief(round(height * .74 * scale), "flame_pearl", metal, motif=False)
    put_centred(c, disc, width / 2, height * .62)
    ink = brushed(word or number, round(height * .46 * scale), "glow", outline="3A2410", outline_width=3 * scale)
    put_centred(c, ink, width / 2, height * .62)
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
                own.line_to(width * (.5 + .5 * math.cos(angle + side)), height * (.8 + .78 * math.sin(angle + side)))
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
    ink = brushed(word, round(height * .42 * scale), "glow", spacing=round(10 * scale), outline="591A17",
                  outline_width=6 * scale)
    put_centred(c, ink, width / 2, height * .55)
    return picture
