"""What the theatre is made of: dyed hide with a lamp behind it, lacquer, aged paper, gold hairlines.

Shapes add themselves to the path of a context; `traced` keeps one, so that several materials can be laid on it:

    plate = traced(c, scoop, 0, 0, 158, 60)
    hide(c, plate, "cinnabar")
"""
import functools
import math

import cairo
import numpy as np

from pixels import array, blur, from_rgba, mask, noise, surface

COLOURS = {
    "ink": "1A1612", "lacquer": "2B1D17", "walnut": "4A3226", "paper": "CDB98F", "lit": "EAD9B0", "glow": "FFE9B8",
    "gold": "D9A441", "palegold": "F0D490", "jade": "3F7F63", "deepjade": "1F4B3F", "cinnabar": "A83A2A",
    "amber": "C9782B", "indigo": "2F4F6F", "plum": "6B2F4A", "mist": "B9C3BE", "hide": "C9A26A", "white": "FFFFFF",
    "shadow": "0E0805", "board": "35231A", "rail": "3A281D", "carving": "6B4A33", "hollow": "1C130F",
}


def rgb(colour) -> tuple:
    """From a name of COLOURS, six hexadecimal digits, or three numbers from 0 to 1."""
    if not isinstance(colour, str):
        return tuple(colour)
    digits = COLOURS.get(colour, colour)
    return tuple(int(digits[i:i + 2], 16) / 255 for i in (0, 2, 4))


def mix(one, other, part) -> tuple:
    return tuple(a + (b - a) * part for a, b in zip(rgb(one), rgb(other)))


def dip(c, colour, alpha=1.0):
    """Takes up a colour for the next fill or stroke."""
    c.set_source_rgba(*rgb(colour), alpha)


def shaded(gradient, *stops):
    """Adds (place, colour[, alpha]) to a gradient."""
    for place, colour, *alpha in stops:
        gradient.add_color_stop_rgba(place, *rgb(colour), *(alpha or [1]))
    return gradient


# ---- paths

def traced(c, shape, *where, **how):
    """The path that a shape draws, for use with the materials below."""
    c.new_path()
    shape(c, *where, **how)
    path = c.copy_path()
    c.new_path()
    return path


def follow(c, path):
    c.new_path()
    c.append_path(path)


def fill(c, path, colour, alpha=1.0):
    follow(c, path)
    dip(c, colour, alpha)
    c.fill()


def stroke(c, path, colour, width, alpha=1.0):
    follow(c, path)
    dip(c, colour, alpha)
    c.set_line_width(width)
    c.set_line_join(cairo.LINE_JOIN_ROUND)
    c.stroke()


def scoop(c, x, y, width, height, radius=6):
    """A rectangle with hollowed corners: the shape of all plates in the house."""
    right, lower, turn = x + width, y + height, math.pi / 2
    c.new_sub_path()
    c.move_to(x + radius, y)
    c.line_to(right - radius, y)
    c.arc_negative(right, y, radius, 2 * turn, turn)
    c.line_to(right, lower - radius)
    c.arc_negative(right, lower, radius, 3 * turn, 2 * turn)
    c.line_to(x + radius, lower)
    c.arc_negative(x, lower, radius, 0, -turn)
    c.line_to(x, y + radius)
    c.arc_negative(x, y, radius, turn, 0)
    c.close_path()


def plate(c, size, inset=0.0, radius=6.0):
    """The path of a scooped rectangle inside a picture of the given size."""
    return traced(c, scoop, inset, inset, size[0] - 2 * inset, size[1] - 2 * inset, radius)


def box(c, x, y, width, height):
    c.rectangle(x, y, width, height)


def dot(c, x, y, radius):
    c.new_sub_path()
    c.arc(x, y, radius, 0, 2 * math.pi)
    c.close_path()


# ---- textures

GRAINS = {  # blur across and down, weight
    "leather": ((8, 5, 1), (1.3, 1.0, .6)),
    "lacquer": ((70, 1.2, 1), (60, 40, .8)),
    "paper": ((60, 60, 1), (9, .7, .5), (.7, 9, .5)),
}


@functools.cache
def veil(kind: str) -> cairo.ImageSurface:
    field = sum(weight * noise(1024, across, down, 11 + i) for i, (across, down, weight) in enumerate(GRAINS[kind]))
    field = field / field.std()
    rgba = np.empty((*field.shape, 4))
    rgba[..., :3] = np.where((field > 0)[..., None], rgb("FFE2B0"), rgb("1E1008"))
    rgba[..., 3] = np.clip(abs(field) * .33, 0, 1)
    return from_rgba(rgba)


def grain(c, kind: str, amount: float, seed=0):
    """Paints the mottling of "leather", "lacquer" or "paper" over all that may be painted on."""
    pattern = cairo.SurfacePattern(veil(kind))
    pattern.set_extend(cairo.EXTEND_REPEAT)
    pattern.set_matrix(cairo.Matrix(x0=seed * 237 % 1024, y0=seed * 453 % 1024))
    c.set_source(pattern)
    c.paint_with_alpha(amount)


# ---- light and shadow

def soft(c, path, radius, outside=False) -> cairo.ImageSurface:
    """The blurred picture of a path (or of all but the path), as large as the surface."""
    target = c.get_target()
    width, height = target.get_width(), target.get_height()
    border = 3 * radius

    def draw(own):
        if outside:
            own.paint()
            own.set_operator(cairo.OPERATOR_CLEAR)
        own.translate(border, border)
        own.transform(c.get_matrix())
        own.append_path(path)
        own.fill()

    field = blur(mask(width + 2 * border, height + 2 * border, draw), radius)[border:-border, border:-border]
    picture = cairo.ImageSurface(cairo.FORMAT_A8, width, height)
    rows = np.ndarray((height, picture.get_stride()), np.uint8, picture.get_data())
    rows[:, :width] = np.clip(field * 255, 0, 255)
    picture.mark_dirty()
    return picture


def pixels_of(c, length) -> int:
    return max(1, round(c.user_to_device_distance(0, length)[1]))


def shadow(c, path, down=3.0, spread=4.0, alpha=.5, aside=0.0):
    """Falls on what lies behind the piece that will be painted next."""
    blurred = soft(c, path, pixels_of(c, spread / 2))
    aside, down = c.user_to_device_distance(aside, down)
    c.save()
    c.identity_matrix()
    dip(c, "shadow", alpha)
    c.mask_surface(blurred, aside, down)
    c.restore()


def well(c, path, depth=7.0, alpha=.55, down=2.0):
    """Shade along the inside: the piece lies deeper than its frame."""
    blurred = soft(c, path, pixels_of(c, depth / 2), outside=True)
    down = c.user_to_device_distance(0, down)[1]
    c.save()
    follow(c, path)
    c.clip()
    c.identity_matrix()
    dip(c, "shadow", min(1, alpha * 1.5))
    c.mask_surface(blurred, 0, down)
    c.restore()


def lamplight(c, cuts, colour="glow", alpha=.95, halo="amber", halo_alpha=.35, spread=3.0):
    """Light through cut-outs: the dye glows round them, then the light itself. Light means "you can use this"."""
    if halo_alpha:
        stroke(c, cuts, halo, spread, halo_alpha)
    fill(c, cuts, colour, alpha)


# ---- materials

def graded(c, path, gradient, *stops, texture=None, amount=.13, seed=0):
    """Fills a path with a gradient, given as for `shaded`, and the grain of a material."""
    c.save()
    follow(c, path)
    c.clip()
    c.set_source(shaded(gradient, *stops))
    c.paint()
    if texture:
        grain(c, texture, amount, seed)
    c.restore()


def rim(c, path, colour, width, alpha=1.0):
    """A line along the inside of a path."""
    c.save()
    follow(c, path)
    c.clip()
    stroke(c, path, colour, 2 * width, alpha)
    c.restore()


def hide(c, path, dye="cinnabar", edge=None, line=1.5, seed=1, mottled=.14, edge_width=2.0):
    """A piece of dyed leather: ink outline, dye, mottling and, if asked for, its paler cut edge."""
    stroke(c, path, "ink", 2 * line)
    c.save()
    follow(c, path)
    c.clip()
    dip(c, dye)
    c.paint()
    grain(c, "leather", mottled, seed)
    c.restore()
    if edge:
        rim(c, path, edge, edge_width, .9)
        rim(c, path, "ink", .6, .5)


def lacquer(c, path, colour="lacquer", seed=5, strokes=.10):
    c.save()
    follow(c, path)
    c.clip()
    dip(c, colour)
    c.paint()
    grain(c, "lacquer", strokes, seed)
    c.restore()


def paper(c, path, lamp=(.5, .55), bright=1.0, seed=3):
    """The lit screen; the lamp stands behind it at a place given in parts of its size."""
    follow(c, path)
    left, top, right, bottom = c.path_extents()
    width, height = right - left, bottom - top
    x, y = left + width * lamp[0], top + height * lamp[1]
    glow = cairo.RadialGradient(x, y, 0, x, y, math.hypot(width, height) * .56)
    stops = ((0, mix("lit", "glow", .55)), (.35, "lit"), (.72, mix("paper", "lit", .25)),
             (1, mix("paper", "walnut", .28)))
    lit = ((place, mix(colour, "lacquer", 1 - bright)) for place, colour in stops)
    graded(c, path, glow, *lit, texture="paper", amount=.10, seed=seed)


def hairline(c, path, width=1.0, alpha=.95, colour="gold"):
    """Gilding: a thin line on a darker one."""
    stroke(c, path, "ink", width + 1.4, .5 * alpha)
    stroke(c, path, colour, width, alpha)


def put(c, picture, x=0.0, y=0.0, alpha=1.0):
    """Lays a picture on the canvas, pixel for pixel whatever the canvas counts in."""
    x, y = c.user_to_device(x, y)
    c.save()
    c.identity_matrix()
    c.set_source_surface(picture, round(x), round(y))
    c.paint_with_alpha(alpha)
    c.restore()


def quenched(picture, left=.06, dark=.80):
    """The lamp behind it is out: the dyes have gone. For things that can't be used."""
    grey = surface(picture.get_width(), picture.get_height())
    before, after = array(picture).astype(np.float32), array(grey)
    light = before[..., :3] @ np.array([.11, .59, .30], np.float32)
    toned = light[..., None] * np.array([.90, .97, 1.0]) * (1 - left) + before[..., :3] * left
    after[..., 3] = before[..., 3]
    after[..., :3] = np.clip(toned * dark, 0, before[..., 3:4])
    grey.mark_dirty()
    return grey
