"""Written words that are pictures: titles, captions, names."""
import math

import cairo

from material import dip, fill, hide, mix, put, stroke, traced
from pixels import canvas, surface
from writing import brushed, put_centred


def title(size, scale, word, letters=44, colour="palegold", outline="ink", outline_width=4.0, dry=0.0, spacing=4,
          upright=False):
    """Just as wide as its word unless a size is given; `upright` reads from top to bottom."""
    words = list(word) if upright else [word]
    pictures = [brushed(one, round(letters * scale), colour, dry, outline=outline, outline_width=outline_width * scale,
                        spacing=0 if upright else spacing * scale) for one in words]
    if upright:
        pitch = letters * scale * .98
        width, height = max(one.get_width() for one in pictures) / scale, (pitch * len(word) + 8) / scale
        picture, c = canvas(size or (width, height), scale)
        step = picture.get_height() / scale / len(word)
        for i, one in enumerate(pictures):
            put_centred(c, one, (size or (width,))[0] / 2, step * (i + .5))
        return picture
    margin = 10
    wide, high = pictures[0].get_width() - 2 * margin, pictures[0].get_height() - 2 * margin
    picture, c = canvas(size or (wide / scale, min(50, high / scale)), scale)
    put(c, pictures[0], (picture.get_width() - pictures[0].get_width()) / 2 / scale,
        (picture.get_height() - pictures[0].get_height()) / 2 / scale)
    return picture


def logo(size, scale, word="雁岭星戈", mark="三国"):
    """The game's name in ink with its seal, on a breath of light so that it reads over any scene."""
    picture, c = canvas(size, scale)
    ink = brushed(word, round(size[1] * .78 * scale), "ink", .25, 3, -2, outline="FFF0CB", outline_width=5 * scale)
    glow = cairo.RadialGradient(0, 0, 0, 0, 0, 1)
    for place, alpha in ((0, .62), (.55, .34), (1, 0)):
        glow.add_color_stop_rgba(place, 1, .93, .78, alpha)
    c.save()
    c.translate(size[0] / 2, size[1] / 2)
    c.scale(size[0] / 2, size[1] / 2)
    c.set_source(glow)
    c.paint()
    c.restore()
    put_centred(c, ink, size[0] / 2 - 10, size[1] / 2)
    seal(c, size[0] - 44, size[1] - 50, 34, scale, mark)
    return picture


def seal(c, x, y, side, scale, word):
    def stone(own):
        corners = ((2, 1), (side - 3, 0), (side, side * .55), (side - 1, side - 2), (side * .4, side), (0, side - 3))
        for corner in corners:
            own.line_to(x + corner[0], y + corner[1])
        own.close_path()

    fill(c, traced(c, stone), "cinnabar", .96)
    for i, letter in enumerate(word):
        put_centred(c, brushed(letter, round(side * .46 * scale), "lit"), x + side / 2, y + side * (.28 + .44 * i))
