"""Rounds of light: under somebody's feet, behind those who rise, under the player's thumb."""
import math

import cairo

import cutouts
from boards import backdrop
from material import box, dot, fill, lamplight, put, shaded, stroke, traced
from pixels import again, canvas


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
            cloud = traced(c, cutouts.cloud, 72 * math.cos(angle), 72 * math.sin(angle), 9, angle + math.pi / 2)
            fill(c, cloud, colour, .95)
        yield picture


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
        cloud = traced(c, cutouts.cloud, 173 * math.cos(angle), 173 * math.sin(angle), 15, angle + math.pi / 2)
        fill(c, cloud, "glow", .9)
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


def heavens(size, scale):
    """A backdrop, drawn at twice its size: the round of the sky, larger than the screen, behind dark lacquer."""
    picture = backdrop(size, scale)
    across = size[1] * 1.42
    c = again(picture, size)
    put(c, heaven((across, across), scale), (size[0] - across) / 2, (size[1] - across) / 2, .4)
    return picture


def dial(size, scale, pressed=False):
    """The ground of a joystick: glass over the scene, with four ways to go."""
    picture, c = canvas(size, scale)
    middle = size[0] / 2
    for inset, colour, alpha in ((1, "ink", .8), (2.6, "rail", .85), (10, "1B120E", .62)):
        fill(c, traced(c, dot, middle, middle, middle - inset), colour, alpha)
    stroke(c, traced(c, dot, middle, middle, middle - 6), "glow" if pressed else "gold", 1.6, .95)
    for turn in range(4):
        c.save()
        c.translate(middle, middle)
        c.rotate(turn * math.pi / 2)
        wedge = traced(c, cutouts.drop, 0, -middle * .72, middle * .13)
        lamplight(c, wedge, "glow", 1 if pressed else .75, halo_alpha=.5 if pressed else .3, spread=4)
        c.restore()
    return picture
