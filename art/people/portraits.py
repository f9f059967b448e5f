"""Looks for large pictures and heads of people."""
import cairo
import numpy as np

from material import hairline, plate, shaded, stroke
from people.build import build
from people.cast import GENERALS, person
from people.pen import Pen
from people.standing import standing
from pixels import array, blur, canvas, surface

HIGH = 640  # units of a standing figure
NOT_IN_HEADS = "near", "far", "behind", "flags", "quiver"


def lamplight(picture, pixel=1.0, bloom=.55, rim=.55):
    """The holes bloom, and a thin line of light runs round the figure, so that it also stands out from dark ground."""
    bytes_ = array(picture)
    colours, alpha = bytes_[..., :3].astype(np.float32) / 255, bytes_[..., 3].astype(np.float32) / 255
    bright = np.clip((colours @ np.array([.11, .59, .30], np.float32) - .7) / .3, 0, 1) * alpha
    glow = (blur(bright, round(1.8 * pixel)) + blur(bright, round(5.8 * pixel)))[..., None] * bloom * .21
    colours = colours + glow * np.array([.36, .72, 1]) * (1 - colours)
    whole = np.maximum(alpha, np.clip(glow[..., 0], 0, 1))
    halo = np.clip(blur(alpha, 1) * 2.6, 0, 1) * (1 - alpha) * rim
    colours += (halo * (1 - whole))[..., None] * np.array([.45, .74, .93])
    whole += halo * (1 - whole)
    bytes_[..., :3] = np.clip(np.minimum(colours, whole[..., None]) * 255, 0, 255)
    bytes_[..., 3] = np.clip(whole * 255, 0, 255)
    picture.mark_dirty()
    return picture


def figure(size, scale, number, height=None, x=None, **changes):
    """Stands on the lower edge. `height` is that of the whole figure, of which a lower picture shows the upper part;
    `changes` replace what the person's row says."""
    who, picture = {**person(number), **changes}, surface(round(size[0] * scale), round(size[1] * scale))
    body, zoom = build(who), (height or size[1]) / HIGH * scale
    c = cairo.Context(picture)
    c.translate((size[0] / 2 if x is None else x) * scale, 0)
    c.scale(zoom, zoom)
    standing(Pen(c, zoom, (body.x / 2, body.top - 16), 470), who)
    return lamplight(picture, zoom)


def bust(size, scale, number, height, top=8, margin=14):
    """To the waist, under `top` empty rows; arms and weapons fade at the sides."""
    who, picture = person(number), surface(round(size[0] * scale), round(size[1] * scale))
    body, zoom = build(who), height / HIGH * scale
    c = cairo.Context(picture)
    c.translate(size[0] / 2 * scale, top * scale)
    c.scale(zoom, zoom)
    c.translate(-body.x * .5, 60 - body.y)
    standing(Pen(c, zoom, (body.x / 2, body.top - 16), 470), who)
    lamplight(picture, zoom)

    c = cairo.Context(picture)
    c.set_operator(cairo.OPERATOR_DEST_IN)
    edge = margin / size[0]
    sides = cairo.LinearGradient(0, 0, picture.get_width(), 0)
    c.set_source(shaded(sides, (0, "ink", 0), (edge, "ink"), (1 - edge, "ink"), (1, "ink", 0)))
    c.paint()
    return picture


def screen(c, size):
    """The lit screen behind a head."""
    width, height = size
    glow = cairo.RadialGradient(width * .56, height * .42, 0, width * .56, height * .42, max(size) * .78)
    c.set_source(shaded(glow, (0, "E7B469"), (.45, "8A5A30"), (1, "3E2617")))
    c.paint()


def head(size, scale, number, zoom=1.0):
    """Framed in lacquer and gold; hats are cut off by the frame."""
    who = {key: value for key, value in person(number).items() if key not in NOT_IN_HEADS}
    if who.get("before") != "fluting":
        who.pop("before", None)
    picture, c = canvas(size, scale)
    screen(c, size)

    alone, own = canvas(size, scale)
    body, zoom = build(who), zoom * size[1] / 210 * who.get("zoom", 1) / who.get("head_size", 1)
    own.translate(size[0] / 2, size[1] * (71 + who.get("zoom_y", 0)) / 120)
    own.scale(zoom, zoom)
    own.translate(34 * body.head_size - body.x, -40 * body.head_size - body.y)
    standing(Pen(own, zoom * scale, (body.x - 10, body.y + 60), 330), who)
    c.save()
    c.identity_matrix()
    c.set_source_surface(lamplight(alone, scale * .6, .4, .5))
    c.paint()
    c.restore()

    stroke(c, plate(c, size, 1, 0), "lacquer", 5)
    stroke(c, plate(c, size, .5, 0), "ink", 1)
    hairline(c, plate(c, size, 3, 4))
    return picture


def heads(size, scale, prefix="", zoom=1.0):
    """Of all who fight, named by their numbers."""
    for number in GENERALS:
        yield f"{prefix}{number}", head(size, scale, number, zoom)


def busts(size, scale, prefix, height):
    for number in GENERALS:
        yield f"{prefix}{number}", bust(size, scale, number, height)
