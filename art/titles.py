"""Written words that are pictures: titles, captions, names."""
import cairo

from material import fill, traced
from pixels import canvas
from writing import brushed, put_centred


def title(size, scale, word, letters=44, colour="palegold", outline="ink", outline_width=4.0, dry=0.0, spacing=4):
    """Just as wide as its word, and at most as high as a title plate, unless a size is given."""
    ink = brushed(word, round(letters * scale), colour, dry, outline=outline, outline_width=outline_width * scale,
                  spacing=spacing * scale)
    margin = 10  # of the picture of the word
    tight = (ink.get_width() - 2 * margin) / scale, min(50, (ink.get_height() - 2 * margin) / scale)
    picture, c = canvas(size or tight, scale)
    put_centred(c, ink, *(side / 2 for side in size or tight))
    return picture


def upright(size, scale, word, letters=28, colour="palegold", outline="2A0D09"):
    """Reads from top to bottom."""
    picture, c = canvas(size, scale)
    for i, letter in enumerate(word):
        ink = brushed(letter, round(letters * scale), colour, outline=outline, outline_width=3 * scale)
        put_centred(c, ink, size[0] / 2, size[1] / 2 + (i - (len(word) - 1) / 2) * letters)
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
