"""Light that moves: glow loops, sparkles, bursts. Each look returns its frames in order."""
import math

import cairo
import numpy as np

import cutouts
from material import dip, dot, fill, hide, lamplight, mix, scoop, shaded, shadow, stroke, traced
from pixels import canvas, steps


def glow(c, x, y, radius, colour="glow", edge="E08A2C", alpha=1.0):
    light = cairo.RadialGradient(x, y, 0, x, y, radius)
    c.set_source(shaded(light, (0, colour, .95 * alpha), (.3, edge, .45 * alpha), (1, edge, 0)))
    c.arc(x, y, radius, 0, 2 * math.pi)
    c.fill()


def spark(c, x, y, r, alpha=1.0, turn=0.0, colour="FFF6DC"):
    """A glint of four thin rays."""
    if r <= 0 or alpha <= 0:
        return
    glow(c, x, y, r * .75, alpha=alpha * .7)
    c.save()
    c.translate(x, y)
    c.rotate(turn)
    for ray in range(4):
        c.rotate(math.pi / 2)
        length = r if ray % 2 else r * .7
        c.move_to(0, -r * .09)
        c.curve_to(length * .3, -r * .05, length * .6, -r * .02, length, 0)
        c.curve_to(length * .6, r * .02, length * .3, r * .05, 0, r * .09)
        c.close_path()
    dip(c, colour, alpha)
    c.fill()
    c.restore()


def swell(at: float) -> float:
    """From 0 to 1 and back while `at` runs from 0 to 1."""
    return math.sin(math.pi * min(1, max(0, at))) ** 1.4


def running_lamps(size, scale, count=8, inset=(26, 12)):
    """Two lamps run along the rim of a button, half a turn in one loop."""
    probe = cairo.Context(cairo.ImageSurface(cairo.FORMAT_A8, 8, 8))
    scoop(probe, *inset, size[0] - 2 * inset[0], size[1] - 2 * inset[1], 6)
    probe.set_tolerance(.1)
    corner_points = np.array([point for _, point in probe.copy_path_flat() if len(point) == 2])
    rim = steps(np.vstack([corner_points, corner_points[:1]]), 1.5)
    number, tail = len(rim), .36
    for frame in range(count):
        picture, c = canvas(size, scale)
        c.set_line_cap(cairo.LINE_CAP_ROUND)
        head = frame / count / 2
        behind = (head - np.arange(number) / number) % .5 / tail
        light = np.clip(1 - behind, 0, 1) ** 1.7
        for width, alpha, colour in ((14, .05, "E08A2C"), (9, .09, "E08A2C"), (5.5, .23, "F0BA72"), (2.8, 1, "glow")):
            for i in np.nonzero(light > .02)[0]:
                c.move_to(*rim[i])
                c.line_to(*rim[(i + 1) % number])
                dip(c, colour, alpha * light[i])
                c.set_line_width(width * (.55 + .45 * light[i]))
                c.stroke()
        for half in (0, .5):
            glow(c, *rim[int((head + half) % 1 * number) % number], 11)
        yield picture


def twinkling(size, scale, count=8, sparks=9, seed=4, reach=13, inset=.16):
    """Glints that come and go along the border of a picture."""
    random = np.random.RandomState(seed)
    width, height = size
    places = []
    for i in range(sparks):
        along = (i + random.uniform(.2, .8)) / sparks * 2 * math.pi
        x = width / 2 + math.cos(along) * width * (.5 - inset * height / width)
        y = height / 2 + math.sin(along) * height * (.5 - inset)
        places.append((x, y, reach * random.uniform(.6, 1), random.uniform(0, 1)))
    for frame in range(count):
        picture, c = canvas(size, scale)
        for x, y, r, phase in places:
            at = (frame / count + phase) % 1 * 2  # half the loop it rests
            spark(c, x, y, r * swell(at), swell(at), .1)
        yield picture


def beckoning(size, scale, count=8, seed=7):
    """Over a menu button that has news: a breath of light, sparks that rise in it."""
    random = np.random.RandomState(seed)
    width, height = size
    motes = [((i * 5 % 12 + .5) / 12, i / 12 + random.uniform(0, .05), random.uniform(9, 16)) for i in range(12)]
    for frame in range(count):
        picture, c = canvas(size, scale)
        breath = .5 - .5 * math.cos(2 * math.pi * frame / count)
        x, y, radius = width / 2, height * .45, width * .49
        halo = cairo.RadialGradient(x, y, radius * .45, x, y, radius)
        strength = .12 + .26 * breath
        c.set_source(shaded(halo, (0, "F7B45A", 0), (.62, "FFD58A", strength), (.74, "glow", strength),
                            (1, "E08A2C", 0)))
        c.paint()
        for across, phase, r in motes:
            at = (frame / count + phase) % 1
            spark(c, width * (.12 + .76 * across), height * (.9 - .8 * at), r * swell(at), swell(at), across)
        yield picture


def welling(size, scale, count=8):
    """Light that fills the whole picture, swells and sinks, with sparks that rise in it."""
    x, y = size[0] / 2, size[1] / 2
    for frame in range(count):
        picture, c = canvas(size, scale)
        breath = .5 - .5 * math.cos(2 * math.pi * frame / count)
        for radius, alpha, colour in ((x, .55, "E08A2C"), (x * .82, .6, "F0BA72")):
            light = cairo.RadialGradient(x, y, radius * .25, x, y, radius)
            strength = alpha * (.55 + .45 * breath)
            c.set_source(shaded(light, (0, "glow", strength * .6), (.72, colour, strength), (1, colour, 0)))
            c.paint()
        stroke(c, traced(c, dot, x, y, x * (.72 + .1 * breath)), "FFF6DC", 1.6, .5 + .5 * breath)
        for i in range(5):
            at = (frame / count + i / 5) % 1
            spark(c, size[0] * (.14 + .18 * i), size[1] * (.95 - .9 * at), x * .3 * swell(at), swell(at), i)
        yield picture


def sparkle(size, scale, count=13, seed=3):
    """One glint that opens, throws off smaller ones and goes out."""
    random = np.random.RandomState(seed)
    x, y, reach = size[0] / 2, size[1] / 2, min(size) / 2 - 2
    flying = [((i + random.uniform(.1, .9)) * 2 * math.pi / 9, random.uniform(.5, 1), random.uniform(.12, .26))
              for i in range(9)]
    for frame in range(count):
        picture, c = canvas(size, scale)
        at = (frame + .6) / count
        glow(c, x, y, reach * (.35 + .5 * swell(at)), alpha=swell(at) * .8)
        spark(c, x, y, reach * (.3 + .65 * swell(at * 1.15)), swell(at), at * .5)
        for angle, far, r in flying:
            distance = reach * far * (1 - (1 - at) ** 2) * .85
            spark(c, x + math.cos(angle) * distance, y + math.sin(angle) * distance, reach * r, swell(at) ** .7)
        yield picture


def burst(size, scale, count=9, seed=5):
    """A building rises a level: rays and clouds of light, coins of light flying out."""
    random = np.random.RandomState(seed)
    x, y, reach = size[0] / 2, size[1] / 2, min(size) / 2 - 4
    rays = [(i * 2 * math.pi / 16 + random.uniform(-.07, .07), random.uniform(.65, 1)) for i in range(16)]
    coins = [((i + random.uniform(.1, .9)) * 2 * math.pi / 14, random.uniform(.5, .95), i % 3, random.uniform(9, 15))
             for i in range(14)]
    for frame in range(count):
        picture, c = canvas(size, scale)
        at = (frame + .5) / count
        open_ = 1 - (1 - at) ** 2.4
        fade = min(1, 2.2 * (1 - at))
        glow(c, x, y, reach * (.35 + .5 * open_), alpha=fade)
        for angle, far in rays:
            c.save()
            c.translate(x, y)
            c.rotate(angle + at * .25)
            c.move_to(reach * .16 * open_, 0)
            c.line_to(reach * far * open_, -reach * .045)
            c.line_to(reach * far * open_, reach * .045)
            c.close_path()
            beam = cairo.LinearGradient(0, 0, reach * far * open_ + 1, 0)
            c.set_source(shaded(beam, (0, "glow", .9 * fade), (1, "F0A850", 0)))
            c.fill()
            c.restore()
        ring = reach * (.18 + .62 * open_)
        clouds = traced(c, cloud_ring, x, y, ring, 10, reach * .10, at)
        lamplight(c, clouds, alpha=.95 * fade, halo="F0A850", halo_alpha=.5 * fade, spread=7)
        for angle, far, kind, r in coins:
            distance = reach * far * open_
            cut = (cutouts.coin, cutouts.flower, cutouts.leaves)[kind]
            place = x + math.cos(angle) * distance, y + math.sin(angle) * distance * .92 + 30 * at * at
            lamplight(c, traced(c, cut, *place, r * (.5 + .5 * open_)), "FFF6DC", fade, "F0A850", .6 * fade, 5)
        yield picture


def cloud_ring(c, x, y, radius, count, r, turn=0.0):
    for i in range(count):
        angle = i * 2 * math.pi / count + turn
        cutouts.cloud(c, x + math.cos(angle) * radius, y + math.sin(angle) * radius, r, angle + math.pi / 2)


# ---- single pictures

def halo(size, scale):
    """A soft disc of light."""
    picture, c = canvas(size, scale)
    x, y = size[0] / 2, size[1] / 2
    light = cairo.RadialGradient(x, y, 0, x, y, min(size) / 2)
    c.set_source(shaded(light, (0, "FFFBEF", .98), (.06, "glow", .9), (.34, "E08A2C", .5), (.7, "E08A2C", .13),
                        (1, "E08A2C", 0)))
    c.paint()
    return picture


def light_ring(size, scale):
    """A ring of light with clouds on it, for bursts that widen it."""
    picture, c = canvas(size, scale)
    x, y, radius = size[0] / 2, size[1] / 2, min(size) * .38
    for width, alpha, colour in ((46, .10, "E08A2C"), (28, .16, "E08A2C"), (13, .5, "F7C67E"), (5, 1, "FFF6DC")):
        stroke(c, traced(c, dot, x, y, radius), colour, width, alpha)
    lamplight(c, traced(c, cloud_ring, x, y, radius * 1.13, 12, radius * .09), halo="F0A850", halo_alpha=.5, spread=6)
    return picture


def flash(size, scale, rays=24, seed=2):
    """Beams out of one point."""
    picture, c = canvas(size, scale)
    random = np.random.RandomState(seed)
    x, y, reach = size[0] / 2, size[1] / 2, min(size) / 2 - 2
    for i in range(rays):
        c.save()
        c.translate(x, y)
        c.rotate((i + random.uniform(-.3, .3)) * 2 * math.pi / rays)
        length, spread = reach * random.uniform(.55, 1), reach * random.uniform(.02, .07)
        c.move_to(0, 0)
        c.line_to(length, -spread)
        c.line_to(length, spread)
        c.close_path()
        beam = cairo.LinearGradient(0, 0, length, 0)
        c.set_source(shaded(beam, (0, "FFF6DC", .95), (.4, "FFD58A", .5), (1, "E08A2C", 0)))
        c.fill()
        c.restore()
    glow(c, x, y, reach * .5)
    return picture


def star(size, scale, blurred=False):
    """A glint of light, sharp or softened."""
    picture, c = canvas(size, scale)
    x, y, reach = size[0] / 2, size[1] / 2, min(size) / 2 - 2
    if blurred:
        for part, alpha in ((1, .25), (.8, .3), (.6, .4)):
            spark(c, x, y, reach * part, alpha, colour="F7C67E")
        glow(c, x, y, reach * .8)
    else:
        spark(c, x, y, reach * .6, .8, math.pi / 4)
        spark(c, x, y, reach)
    return picture


def spinner(size, scale, beads=12):
    """Turns about its middle: a lamp that runs round a ring of holes."""
    picture, c = canvas(size, scale)
    x, y, radius = size[0] / 2, size[1] / 2, min(size) / 2 - 10
    stroke(c, traced(c, dot, x, y, radius), "ink", 17, .9)
    stroke(c, traced(c, dot, x, y, radius), "rail", 13.5)
    for edge in (-6.4, 6.4):
        stroke(c, traced(c, dot, x, y, radius + edge), "gold", .9, .6)
    for i in range(beads):
        angle = i * 2 * math.pi / beads - math.pi / 2
        light = ((i + 1) / beads) ** 1.6
        place = x + math.cos(angle) * radius, y + math.sin(angle) * radius
        fill(c, traced(c, dot, *place, 4.6), "120B08")
        fill(c, traced(c, dot, *place, 5.4), "amber", light * .55)
        fill(c, traced(c, dot, *place, 3.9), mix("amber", "glow", light), light)
    lamplight(c, traced(c, cutouts.comma, x, y, radius * .46), halo_alpha=.5)
    cut = traced(c, cutouts.comma, x, y, radius * .46, math.pi)
    fill(c, cut, "cinnabar")
    stroke(c, cut, "ink", 1)
    return picture


def shade(size, scale):
    """A shadow on the ground."""
    picture, c = canvas(size, scale)
    c.translate(size[0] / 2, size[1] / 2)
    c.scale(1, size[1] / size[0])
    radius = size[0] / 2
    dark = cairo.RadialGradient(0, 0, 0, 0, 0, radius)
    c.set_source(shaded(dark, (0, "1C0F08", .6), (.6, "1C0F08", .38), (1, "1C0F08", 0)))
    c.arc(0, 0, radius, 0, 2 * math.pi)
    c.fill()
    return picture


def nothing(size, scale):
    return canvas(size, scale)[0]


def bar_end(size, scale):
    """The glint that leads a growing bar."""
    picture, c = canvas(size, scale)
    x, y = size[0] / 2, size[1] / 2
    c.save()
    c.translate(x, y)
    c.scale(size[0] / size[1], 1)
    glow(c, 0, 0, size[1] / 2)
    c.restore()
    spark(c, x, y, size[1] / 2 - 1)
    return picture


FINGER = ((27, 8), (33, 6, 39, 9, 41, 15), (46, 30), (50, 40, 52, 44, 54, 46), (58, 38, 68, 40, 69, 47),
          (73, 42, 82, 45, 82, 52), (87, 49, 94, 53, 93, 60), (93, 74, 90, 80, 86, 88), (54, 96),
          (46, 88, 36, 80, 24, 70), (18, 64, 22, 55, 31, 58), (40, 63), (36, 50, 28, 30, 23, 18),
          (21, 13, 23, 9, 27, 8))


def pointing(c):
    """A hand whose finger ends at (27, 8) of 100 by 100."""
    c.move_to(*FINGER[0])
    for point in FINGER[1:]:
        (c.line_to if len(point) == 2 else c.curve_to)(*point)
    c.close_path()


def tapping_hand(size, scale, count=2):
    for frame in range(count):
        picture, c = canvas(size, scale)
        down = frame % 2 == 1
        if down:
            for radius, alpha in ((17, .5), (11, .9)):
                stroke(c, traced(c, dot, 24, 18, radius), "glow", 2.2, alpha)
            glow(c, 24, 18, 20, alpha=.8)
        c.translate(0 if down else 8, 8 if down else 16)
        c.scale(.84, .84)
        shape = traced(c, pointing)
        shadow(c, shape, 3, 6, .5)
        hide(c, shape, "F6D5A0", "FFF1D2", 2.2, 3, .08, 1.6)
        for knuckle in ((55, 48, 57, 60), (69, 49, 70, 60), (82, 54, 81, 64)):
            c.move_to(*knuckle[:2])
            c.line_to(*knuckle[2:])
        dip(c, "8A5A2C", .9)
        c.set_line_width(1.8)
        c.stroke()
        cuff = traced(c, sleeve)
        hide(c, cuff, "cinnabar", "D0604A", 2, 5, edge_width=1.6)
        lamplight(c, traced(c, cutouts.dots, *((57 + i * 7.4, 99 - i * 1.9, 1.7) for i in range(5))), spread=2)
        yield picture


def sleeve(c):
    c.move_to(49, 93)
    c.curve_to(62, 92, 78, 88, 90, 83)
    c.line_to(96, 96)
    c.curve_to(84, 102, 68, 106, 54, 107)
    c.close_path()


def pulse(size, scale, count=4):
    """Rings of light that widen: tap here."""
    x, y, reach = size[0] / 2, size[1] / 2, min(size) / 2 - 4
    for frame in range(count):
        picture, c = canvas(size, scale)
        glow(c, x, y, reach * .5)
        for wave in (0, .5):
            at = (frame / count + wave) % 1
            for width, alpha, colour in ((8, .3, "E08A2C"), (3, 1, "glow")):
                stroke(c, traced(c, dot, x, y, reach * (.25 + .72 * at)), colour, width, alpha * (1 - at) ** .7)
        yield picture


def ember(size, scale):
    """One tongue of fire, white; the particles give it its colour."""
    picture, c = canvas(size, scale)
    x, y = size[0] / 2, size[1] / 2
    light = cairo.RadialGradient(x, y * 1.15, 0, x, y, x)
    fall = ((0, 1), (.22, .78), (.5, .3), (.8, .06), (1, 0))
    c.set_source(shaded(light, *((place, "white", alpha) for place, alpha in fall)))
    c.paint()
    return picture
