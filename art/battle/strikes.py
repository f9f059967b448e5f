"""What a blow, a spell or a cure shows on the field: fire, ice, lightning, earth, light.

A moment draws itself round (0, 0) at `part`, from 0 to 1, of the whole; a strike is the strip of all its moments."""
import contextlib
import functools
import math
import random

import cutouts
from icons import leather as icon
from material import dot, lamplight, mix, traced
from pixels import canvas
from places.houses import letter, ribbon
from places.leather import curl, fading, glow, leather, line, oval, polygon, pour, scratch
from places.loops import fire, spark

TURN = 2 * math.pi
ICE = "9FC3D0", "EFF8F6", "3F6688"


def strike(size, scale, moment, count, seed=1, **how):
    """`count` pictures, whose middle is the place that was struck."""
    for i in range(count):
        picture, c = canvas(size, scale)
        c.translate(size[0] / 2, size[1] / 2)
        MOMENTS[moment](c, (i + .5) / count, random.Random(seed), **how)
        yield picture


# ---- how a moment comes and goes

def opened(part, soon=.3):
    """0 to 1 within the first `soon` of the time, then 1."""
    return 1 - max(0, 1 - part / soon) ** 2


def left(part, late=.6):
    """1, and in the end down to a last breath of it."""
    return 1 if part < late else 1 - .9 * (part - late) / (1 - late)


@contextlib.contextmanager
def veiled(c, alpha):
    c.push_group()
    yield
    c.pop_group_to_source()
    c.paint_with_alpha(alpha)


def splinters(c, part, chance, reach, dye, count=9, size=9):
    """Chips of hide that fly off."""
    for i in range(count):
        angle, far = (i + chance.random()) * TURN / count, reach * chance.uniform(.5, 1) * (1 - (1 - part) ** 2)
        x, y, r = far * math.cos(angle), far * math.sin(angle) + 14 * part * part, size * (1 - .7 * part)
        polygon(c, [(x + r * math.cos(angle + turn) * out, y + r * math.sin(angle + turn) * out)
                    for turn, out in ((0, 1.5), (2.3, .7), (3.9, .6))])
        leather(c, dye, 1, 0)


def dust(c, part, chance, half=60, dye="sand"):
    """Scrolls of dust that roll apart along the ground."""
    with veiled(c, .9 * left(part, .35)):
        for i in range(7):
            aside = (i - 3) / 3
            r = half * (.16 + .16 * part) * (1.2 - .5 * abs(aside)) * chance.uniform(.85, 1.15)
            x, y = aside * half * (.5 + .5 * part), -r * .7 - half * .3 * part * chance.random()
            dot(c, x, y, r)
            leather(c, mix(dye, "glow", .2 * chance.random()), 1.2, 3)
            curl(c, x, y, r * .7, chance.uniform(0, TURN), 1.2, (-1) ** i)
            scratch(c, "walnut", 1.4, .6)


def petals(c, r, count, turn=0.0, wide=.2, uneven=0.0):
    """Tongues of light round (0, 0); every other one may be shorter."""
    for k in range(count):
        c.save()
        c.rotate(turn + k * TURN / count)
        long = r * (1 - uneven * (k % 2))
        c.move_to(0, 0)
        c.curve_to(long * .35, -r * wide * 1.3, long * .62, -r * wide * .9, long, 0)
        c.curve_to(long * .66, r * wide * .5, long * .4, r * wide * 1.1, 0, 0)
        c.restore()


# ---- blows

def blow(c, part, chance, r=58, turn=0.0, dyes=("cinnabar", "ember", "glow")):
    """A flower of sparks that opens and bursts."""
    wide = r * (.5 + .5 * opened(part, .5))
    with veiled(c, left(part, .5)):
        glow(c, 0, 0, wide * 1.1, .5, dyes[1])
        for dye, size, skin, ink in ((dyes[0], 1, 0, 1.5), (dyes[1], .74, 1, .9), (dyes[2], .46, 0, 0)):
            petals(c, wide * size, 14, turn + skin * math.pi / 14 + part * .3, .15, .3)
            leather(c, dye, ink, 0)
        dot(c, 0, 0, wide * .2 * (1 - part))
        pour(c, "FFFBEF")
    if part > .3:
        splinters(c, (part - .3) / .7, chance, r * 1.25, dyes[1], size=r * .13)


def cut(c, part, chance, r=62, turn=-.6, twice=False):
    """The path of a blade: a sickle of light that runs along it and thins out."""
    for way in (1, -1)[:1 + twice]:
        c.save()
        c.rotate(turn * way)
        c.scale(way, 1)
        begin, end = -1 + 2 * max(0, part - .35) / .65, -1 + 2 * opened(part, .45)
        points = [(x * r, r * .34 * (x * x - .5)) for x in (begin + (end - begin) * k / 14 for k in range(15))]
        for width, dye, ink in ((15, "ember", 1.5), (7.5, "glow", 0)):
            thick = width * (1.15 - part)
            body = [(x, y, thick * math.sin(math.pi * k / 14)) for k, (x, y) in enumerate(points)]
            polygon(c, [(x, y - w) for x, y, w in body] + [(x, y + w * .35) for x, y, w in reversed(body)])
            leather(c, dye, ink, 0)
        c.restore()
    splinters(c, part, chance, r * .95, "glow", 5, 6)
    spark(c, 0, 0, 20 * (1 - part))


# ---- spells

def flames(c, part, chance, half=66, height=170):
    """Fire that leaps up round somebody; the ground is at 0."""
    up, alpha = opened(part, .35) * (1 - .45 * max(0, part - .6) / .4), left(part, .7)
    with veiled(c, alpha):
        glow(c, 0, -height * .35 * up, height * .62 * up, .5, "ember")
        for k in (3, 2, 4, 1, 5, 0, 6):  # the tallest tongue stands behind
            aside = (k - 3) / 3
            tall = height * (1 - .62 * abs(aside)) * up * chance.uniform(.85, 1.1)
            fire(c, aside * half, 8 + 5 * (1 - abs(aside)), half * .62, tall, part * TURN * 2 + k * 2.1, (-1) ** k)
    for _ in range(8):
        x, begin = chance.uniform(-half, half), chance.random()
        at = (part + begin) % 1
        spark(c, x, -height * 1.1 * at, 7 * math.sin(math.pi * at) * alpha)


def tongue(size, scale):
    """One flame alone, for a fire of many."""
    picture, c = canvas(size, scale)
    fire(c, size[0] / 2, size[1] - 6, size[0] * .8, size[1] * .9, 1.2, 1)
    return picture


def crystal(c, x, foot, height, width, lean):
    c.save()
    c.translate(x, foot)
    c.rotate(lean)
    polygon(c, ((-width / 2, 4), (-width * .42, -height * .7), (0, -height), (width * .42, -height * .62),
                (width / 2, 4)))
    leather(c, ICE[0], 1.6, 3)
    polygon(c, ((-width * .4, 2), (-width * .32, -height * .68), (0, -height * .97), (-width * .04, 2)))
    pour(c, ICE[1], .8)
    line(c, ((width * .2, -height * .1), (width * .17, -height * .6)))
    scratch(c, ICE[2], 1.5, .8)
    c.restore()


def ice(c, part, chance, half=62, height=150, foot=100):
    """Crystals shoot up round somebody, stand, and break."""
    up, alpha = opened(part, .3), left(part, .72)
    with veiled(c, alpha):
        glow(c, 0, foot - height * .4 * up, height * .66 * up, .5, "C4E2F2")
        for k in (3, 1, 5, 2, 4, 0, 6):
            aside = (k - 3) / 3
            tall = height * (1 - .5 * abs(aside)) * chance.uniform(.85, 1.05) * up
            crystal(c, aside * half, foot + 5 - 4 * abs(aside), tall, half * .40, aside * .42)
    if part > .6:
        c.translate(0, foot - height * .4)
        splinters(c, (part - .6) / .4, chance, height * .7, ICE[1], 12, 10)


def jagged(chance, begin, end, steps, sway):
    (x, y), (to_x, to_y) = begin, end
    return [(x + (to_x - x) * k / steps + (chance.uniform(-sway, sway) if 0 < k < steps else 0),
             y + (to_y - y) * k / steps) for k in range(steps + 1)]


def lightning(c, part, chance, height=420):
    """Comes down from the edge of the screen and strikes three times."""
    for _ in range(int(part * 3)):
        chance.random()  # every stroke has its own way
    chance = random.Random(chance.random())
    stroke_ = part * 3 % 1
    alpha, reach = 1 - .75 * stroke_ * (part > .6), min(1, .55 + stroke_ * 2)
    bolt = jagged(chance, (chance.uniform(-70, 10), -height), (0, 0), 9, 30)
    bolt = bolt[:max(3, round(len(bolt) * reach))]
    with veiled(c, alpha):
        for x, y in bolt[::2]:
            glow(c, x, y, 46, .22, "9FC3E8")
        for k in (2, 4, 6):
            if k < len(bolt) - 1:
                x, y = bolt[k]
                way = (-1) ** (k // 2)
                ribbon(c, jagged(chance, (x, y), (x + way * 58, y + 80), 3, 12), 6, 1)
                leather(c, "C4E2F2", 1.2, 0)
        ribbon(c, bolt, 17, 8)
        leather(c, "9FC3E8", 1.7, 0)
        ribbon(c, bolt, 8, 4)
        pour(c, "FFFBEF")
    if reach == 1:
        c.scale(1, .4)
        blow(c, .25 + .6 * stroke_, chance, 64, dyes=("3F6688", "9FC3E8", "FFFBEF"))


@functools.cache
def buried_sword(pixels):
    return icon(pixels, "wide_jian+guard+grip+pommel", ("AEB8B4", "gold", "cinnabar", "gold"), halo=.5)


def earth_blade(c, part, chance, foot=108, height=180):
    """A sword breaks out of the ground and sinks back."""
    up = opened(part, .35) * (1 - max(0, part - .7) / .3 * .8)
    crack(c, part, chance, foot)
    blade = buried_sword(round(c.user_to_device_distance(0, height)[1]))
    c.save()
    c.rectangle(-200, foot - 400, 400, 400 - 4)
    c.clip()
    x, y = c.user_to_device(-height / 2, foot - height * .62 * up)
    c.identity_matrix()
    c.set_source_surface(blade, x, y)
    c.paint()
    c.restore()
    c.translate(0, foot + 4)
    dust(c, part, chance, 58)


def crack(c, part, chance, foot=108, half=92):
    """The ground opens; there is fire below."""
    wide = half * opened(part, .4)
    with veiled(c, left(part, .7)):
        for way in (-1, 1):
            for lift in (-.12, .05, .2):
                x = way * wide * (1 - abs(lift))
                points = jagged(chance, (0, foot), (x, foot + half * lift), 5, 3)
                ribbon(c, [(px, py + chance.uniform(-4, 4) * (0 < k < 5)) for k, (px, py) in enumerate(points)], 13, 1)
                leather(c, "hollow", 1.4, 0)
                ribbon(c, points[:4], 5, 1)
                pour(c, "ember")


def clouds_of_earth(c, part, chance, foot=108):
    c.translate(0, foot + 4)
    dust(c, part, chance, 80, "straw")


def hoop(c, part, chance, across=26, down=56):
    """An upright ring of fire, through which arrows fly."""
    size = opened(part, .4)
    with veiled(c, left(part, .7)):
        glow(c, 0, 0, down * 1.3 * size, .5, "ember")
        for k in range(14):
            angle = k * TURN / 14 + part * 2
            x, y = across * size * math.cos(angle), down * size * math.sin(angle)
            c.save()
            c.translate(x, y)
            c.rotate(math.atan2(y / down, x / across * 1.0) + math.pi / 2)
            fire(c, 0, 4, 17, 26 * size, part * TURN * 2 + k, (-1) ** k)
            c.restore()
        oval(c, 0, 0, across * size, down * size)
        scratch(c, "ink", 8, .8)
        oval(c, 0, 0, across * size, down * size)
        scratch(c, "glow", 4.5)


def gust(c, part, chance, r=56):
    """Wind that turns about itself."""
    with veiled(c, left(part, .5)):
        for k in range(3):
            curl(c, 0, 0, r * (.6 + .4 * opened(part)) * (1 - .24 * k), part * TURN + k * TURN / 3, .8, inner=.55)
            scratch(c, "ink", 7, .5)
            curl(c, 0, 0, r * (.6 + .4 * opened(part)) * (1 - .24 * k), part * TURN + k * TURN / 3, .8, inner=.55)
            scratch(c, mix("mist", "glow", .6), 4)


# ---- light round somebody's feet, who stands at 0

def ring(c, r, colour, alpha, thick=1.0):
    for width, tone, strong in ((13, colour, .25), (6, colour, .6), (2.6, "FFFBEF", 1)):
        oval(c, 0, 0, r, r * .3)
        scratch(c, tone, width * thick, strong * alpha)


def call(c, part, chance, r=86, height=210):
    """Power gathers: rings run up along a column of light."""
    alpha = math.sin(math.pi * (.12 + .8 * part))
    for k in range(7):
        x, wide = (k - 3) / 3.4 * r, r * .12
        tall = height * chance.uniform(.5, 1) * opened(part, .5)
        foot = r * .3 * math.sqrt(max(0, 1 - (x / r) ** 2))
        c.move_to(x - wide, foot)
        c.line_to(x + wide, foot)
        c.line_to(x + wide * .6, foot - tall)
        c.line_to(x - wide * .6, foot - tall)
        c.close_path()
        beam(c, foot - tall, foot, .75 * alpha)
    for lift in (0, .33, .66):
        at = (part + lift) % 1
        c.save()
        c.translate(0, -height * .75 * at)
        ring(c, r * (1 - .4 * at), "F0A850", alpha * (1 - at), .8)
        c.restore()
    ring(c, r, "E08A2C", alpha)
    for k in range(8):
        angle = k * TURN / 8 + part * 1.5
        cloud = traced(c, cutouts.cloud, r * .82 * math.cos(angle), r * .25 * math.sin(angle), 6, angle)
        lamplight(c, cloud, alpha=alpha, halo_alpha=.5 * alpha)


def beam(c, top, foot, alpha):
    fading(c, top, foot, (0, "F7C67E", 0), (1, "FFE9B8", alpha))
    c.fill()


def cure(c, part, chance, r=70, height=190):
    """Leaves and plum flowers rise from a green ring."""
    alpha = math.sin(math.pi * (.1 + .82 * part))
    glow(c, 0, -height * .2, height * .36, .4 * alpha, "A9DDB4")
    ring(c, r * (.8 + .2 * part), "4E9C6C", alpha)
    for k in range(12):
        x, begin, size = (k * 5 % 12 - 5.5) / 6 * r, chance.random(), chance.uniform(7, 12)
        at = (part + begin) % 1
        bright = math.sin(math.pi * at) * alpha
        x, y = x + 7 * math.sin(at * TURN + k), -height * at
        cut_ = traced(c, (cutouts.flower, cutouts.leaves)[k % 2], x, y, size)
        lamplight(c, cut_, "EAFBE4", bright, "3F9C63", .9 * bright, 5)


def shout(c, part, chance, word, letters=64):
    """A word that is thrown at the scene, too large at first."""
    blow(c, min(.99, part * 1.2), chance, letters * 1.25)
    size = letters * (1 + .8 * (1 - opened(part, .25)))
    with veiled(c, left(part, .7)):
        letter(c, word, 0, 0, size, "glow", "591A17")


MOMENTS = {moment.__name__: moment for moment in (
    blow, cut, flames, ice, lightning, earth_blade, crack, clouds_of_earth, hoop, gust, call, cure, shout)}
