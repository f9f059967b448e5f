"""What lies and stands about on the riddles' stage. (x, y) is the middle of a thing's foot.

Most things are cut like the game's icons, from the shapes in props.toml; the others are drawn here."""
import functools
import math
import pathlib
import tomllib

import cairo
import numpy as np

import icons
from material import dot, mix, put
from pixels import array, surface
from places import houses, land, leather, scenery
from places.leather import (curl, flowing, lighter, line, oval, polygon, pour, rod, rounded, row, scratch, slab,
                            thing)
from writing import BOLD, write

CUT = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())


@functools.cache
def trimmed(pixels, shape, dyes, laid) -> cairo.ImageSurface:
    whole = icons.leather(pixels, shape, dyes, icons.seed_of(shape), **dict(laid))
    rows, columns = np.nonzero(array(whole)[..., 3])
    part = surface(columns.max() + 1 - columns.min(), rows.max() + 1 - rows.min())
    put(cairo.Context(part), whole, -columns.min(), -rows.min())
    return part


def cut(c, x, y, name, size, flip=False, turn=0, dyes=None):
    """As wide or high as `size`, whichever is larger."""
    own = CUT[name]
    pixels = round(c.user_to_device_distance(0, size)[1])
    laid = {**own, "flip": flip ^ own.get("flip", False), "turn": turn or own.get("turn", 0)}
    picture = trimmed(pixels, laid.pop("shape"), tuple(dyes or laid.pop("dyes")),
                      tuple((key, value) for key, value in laid.items() if key != "dyes"))
    width, height = (c.device_to_user_distance(side, side)[0] for side in (picture.get_width(), picture.get_height()))
    put(c, picture, x - width / 2, y - height)


def pieces(c, x, y, size, *layers, flip=False):
    """Leather pieces, (dye, path), drawn 100 large over their foot."""
    c.save()
    c.translate(x, y)
    c.scale(-size / 100 if flip else size / 100, size / 100)
    for dye, path in layers:
        leather.shape(c, path)
        leather.leather(c, dye, 1.5 * 100 / size, 4)
    c.restore()


# ---- beasts and the field

def ox(c, x, y, size, flip=False, dye="8A5E3A"):
    """A water buffalo under its yoke."""
    shade, hoof = mix(dye, "ink", .35), "M{0} -34L{1} -34L{2} -4L{3} 0L{0} 0Z"
    far = [(shade, hoof.format(left, left + 11, left + 9, left + 12)) for left in (-34, 22)]
    near = [(dye, hoof.format(left, left + 12, left + 10, left + 13)) for left in (-46, 10)]
    pieces(c, x, y, size, ("walnut", "M-48 -60C-60 -58 -62 -40 -58 -22L-54 -22C-56 -38 -54 -50 -46 -54Z"), *far, *near,
           (dye, "M-50 -36C-56 -58 -46 -70 -28 -70C-8 -72 4 -68 20 -74C32 -76 40 -66 38 -52C36 -38 26 -30 8 -30"
                 "C-10 -26 -38 -24 -50 -36Z"),
           (mix(dye, "glow", .08), "M28 -70C36 -78 48 -78 54 -70L70 -50C74 -44 68 -36 60 -38L44 -44C34 -46 24 -58 28 -70Z"),
           ("bone", "M42 -74C34 -84 20 -90 6 -84C14 -98 38 -96 50 -76Z"),
           ("cinnabar", "M10 -74L20 -78L28 -50L20 -46Z"), flip=flip)
    side = -size / 100 if flip else size / 100
    dot(c, x + side * 51, y - size * .62, 1.8)
    pour(c, "ink")
    row(c, x - size * .36, x + size * .06, y - size * .5, size * .13, "cloud", lighter(dye, .6), .8, width=1.3)


def plough(c, x, y, size, flip=False):
    """A bent beam and a share of iron; it is drawn to the right."""
    pieces(c, x, y, size, ("amber", "M-60 -70L-52 -72L-22 -12L-30 -6Z"),
           ("amber", "M-44 -40C-20 -62 20 -52 70 -46L70 -39C20 -44 -14 -50 -36 -30Z"),
           ("mist", "M-36 -12L-16 -14L8 2L-30 4Z"), flip=flip)


# ---- furniture

def table(c, x, y, size, dye="cinnabar", high=30):
    """A low one, with a valance and curled feet."""
    half = size / 2
    for side in (-1, 1):
        polygon(c, ((x + side * half * .94, y - high), (x + side * half * .80, y - high), (x + side * half * .82, y - 4),
                    (x + side * half * .98, y), (x + side * half * .98, y - 5)))
    leather.leather(c, mix(dye, "walnut", .35), 1.4, 2)
    slab(c, x - half * .86, y - high + 5, x + half * .86, y - high + 13)
    leather.leather(c, mix(dye, "walnut", .2), 1.2, 1)
    row(c, x - half * .8, x + half * .8, y - high + 9, 7, "cloud", "palegold", .85, width=1)
    rounded(c, x - half, y - high - 3, x + half, y - high + 5, 3)
    leather.leather(c, lighter(dye, .1), 1.5, 2)


def counter(c, x, y, size, dye="walnut", high=46):
    """A chest-high front, behind which people stand."""
    half = size / 2
    slab(c, x - half, y - high, x + half, y)
    leather.leather(c, mix(dye, "amber", .25), 1.6, 5)
    row(c, x - half + 8, x + half - 8, y - high * .46, high * .42, "cloud", "palegold", .85, width=1.4)
    slab(c, x - half - 5, y - high - 6, x + half + 5, y - high + 2)
    leather.leather(c, mix(dye, "amber", .45), 1.5, 1)


def couch(c, x, y, size):
    """A bed with a quilt and a round pillow."""
    half = size / 2
    table(c, x, y, size, "plum", 40)
    rounded(c, x - half * .9, y - 54, x + half * .9, y - 41, 5)
    leather.leather(c, "palegold", 1.4, 3)
    rounded(c, x - half * .1, y - 60, x + half * .92, y - 34, 7)
    leather.leather(c, "jade", 1.5, 4)
    row(c, x, x + half * .84, y - 47, 14, "petal", "glow", .9)
    rounded(c, x - half * .88, y - 68, x - half * .6, y - 50, 8)
    leather.leather(c, "cinnabar", 1.4, 2)


def seat(c, x, y, size, dye="cinnabar"):
    """A mat to kneel on."""
    oval(c, x, y, size / 2, size * .11)
    leather.leather(c, dye, 1.3, 3)
    oval(c, x, y, size * .4, size * .075)
    scratch(c, "palegold", 1.1, .8)


def zither(c, x, y, size):
    """A qin: seven strings on a black board."""
    half = size / 2
    polygon(c, ((x - half, y), (x - half, y - 8), (x - half * .2, y - 10), (x + half, y - 9), (x + half, y)))
    leather.leather(c, mix("lacquer", "cinnabar", .25), 1.4, 1)
    for i in range(4):
        line(c, ((x - half * .96, y - 7.5 + i * 1.9), (x + half * .96, y - 8 + i * 1.9)))
    scratch(c, "glow", .8, .9)
    for i in range(7):
        dot(c, x - half * .7 + i * size * .12, y - 2, 1.2)
    pour(c, "gold")


def go_board(c, x, y, size):
    """Seen from a little above, in the middle of a game."""
    half, high = size / 2, size * .42
    polygon(c, ((x - half * .8, y - high), (x + half * .8, y - high), (x + half, y), (x - half, y)))
    leather.leather(c, "gold", 1.5, 3)
    slab(c, x - half, y, x + half, y + size * .09)
    leather.leather(c, "amber", 1.4, 1)

    def at(i, j):
        return x + (i / 4 - 1) * half * (.74 + .2 * j / 8), y - high * (1 - .06) * (1 - j / 8) - high * .03

    for i in range(9):
        line(c, (at(i, 0), at(i, 8)))
        line(c, (at(0, i), at(8, i)))
    scratch(c, "walnut", .8, .8)
    for k, (i, j) in enumerate(((2, 2), (3, 2), (3, 3), (6, 6), (5, 6), (5, 5), (2, 6), (6, 2), (4, 4), (3, 5), (6, 3))):
        oval(c, *at(i, j), size * .035, size * .024)
        leather.leather(c, "ink" if k % 2 else "bone", .9, 0)


# ---- on the water

def hull(c, x, y, size, dye="walnut"):
    """A boat's side, before those who sit in it."""
    half, high = size / 2, size * .17
    c.move_to(x - half, y - high * 1.5)
    c.curve_to(x - half * .8, y - high * .9, x - half * .5, y - high, x, y - high)
    c.curve_to(x + half * .5, y - high, x + half * .8, y - high * 1.0, x + half, y - high * 1.8)
    c.curve_to(x + half * .92, y - high * .2, x + half * .7, y, x + half * .5, y)
    c.line_to(x - half * .6, y)
    c.curve_to(x - half * .8, y, x - half * .94, y - high * .6, x - half, y - high * 1.5)
    c.close_path()
    leather.leather(c, mix(dye, "amber", .2), 1.7, high * .25)
    row(c, x - half * .72, x + half * .72, y - high * .6, high * .42, "coin", "glow", .85)
    flowing(c, [(x - half * .94, y - high * 1.1), (x - half * .4, y - high * .22), (x + half * .4, y - high * .22),
                (x + half * .9, y - high * .9)])
    scratch(c, "gold", 1.3, .8)
    land.waves(c, x - half * 1.05, x + half * 1.05, y - 6, y + 6, 13, "glow", .75, 1.3)


def warship(c, x, y, size, dye="cinnabar", turned=False, word=None):
    """Two decks, a ribbed sail and a pennon."""
    side, high = -1 if turned else 1, size * .9
    line(c, ((x + side * size * .06, y - size * .12), (x + side * size * .06, y - high)))
    rod(c, "walnut", 3, 1.2)
    c.move_to(x + side * size * .05, y - size * .32)
    c.curve_to(x - side * size * .34, y - size * .34, x - side * size * .38, y - size * .62, x - side * size * .2,
               y - size * .84)
    c.line_to(x + side * size * .08, y - size * .88)
    c.curve_to(x + side * size * .24, y - size * .6, x + side * size * .24, y - size * .46, x + side * size * .05,
               y - size * .32)
    c.close_path()
    leather.leather(c, dye, 1.5, size * .04)
    for i in range(5):
        down = y - size * (.40 + .095 * i)
        line(c, ((x - side * size * (.31 - .02 * i), down), (x + side * size * (.17 - .012 * i), down - size * .03)))
    scratch(c, lighter(dye, .6), 1.3, .85)
    slab(c, x - size * .3, y - size * .28, x + size * .26, y - size * .12)
    leather.leather(c, mix("walnut", "amber", .35), 1.3, 2)
    for i in range(5):
        slab(c, x - size * .26 + i * size * .105, y - size * .245, x - size * .2 + i * size * .105, y - size * .16)
    pour(c, "glow", .9)
    hull(c, x, y, size, "walnut")
    if word:
        houses.letter(c, word, x - side * size * .05, y - size * .6, size * .2, "bone")


def chain(c, x, y, size):
    """Links between two ships."""
    count = max(3, round(size / 9))
    for i in range(count):
        part = (i + .5) / count
        at = x - size / 2 + size * part, y + size * .16 * math.sin(math.pi * part)
        oval(c, *at, size / count * .62, 3.4 if i % 2 else 2.0)
    rod(c, "iron", 1.7, .9)


def straw_man(c, x, y, size, arrows=0):
    """A bundle on a pole; arrows stick in it from the right."""
    slab(c, x - 2, y - size * .3, x + 2, y)
    leather.leather(c, "walnut", 1.1, 0)
    rounded(c, x - size * .17, y - size * .72, x + size * .17, y - size * .16, size * .1)
    leather.leather(c, "straw", 1.4, 3)
    dot(c, x, y - size * .84, size * .13)
    leather.leather(c, "straw", 1.4, 2)
    for i in range(6):
        line(c, ((x - size * .12 + i * size * .05, y - size * .68), (x - size * .12 + i * size * .048, y - size * .2)))
    scratch(c, "palegold", 1, .8)
    for part in (.6, .3):
        slab(c, x - size * .18, y - size * part - 2, x + size * .18, y - size * part + 1)
    pour(c, "cinnabar")
    for i in range(arrows):
        top = y - size * (.24 + .66 * i / max(1, arrows))
        arrow(c, x + size * (.12 + .05 * (i % 2)), top, size * .42, -.18 - .12 * (i % 3))


def arrow(c, x, y, size, turn=0.0):
    """Stuck in something at (x, y), its feathers to the right."""
    c.save()
    c.translate(x, y)
    c.rotate(turn)
    line(c, ((0, 0), (size, 0)))
    rod(c, "amber", 1.5, .8)
    polygon(c, ((size * .72, 0), (size * .8, -3.6), (size * 1.04, -3.6), (size, 0), (size * 1.04, 3.6), (size * .8, 3.6)))
    leather.leather(c, "bone", .9, 0)
    c.restore()


# ---- houses and walls before people

def merlons(c, x, y, size, dye=None):
    """The breastwork of a city wall; those who stand behind it are seen from the waist up."""
    dye = dye or mix("stone", "paper", .2)
    scenery.wall(c, x - size / 2, x + size / 2, y, 44, dye, 34, 1.6)
    scenery.bricks(c, x - size / 2 + 2, x + size / 2 - 2, y - 30, y, "lit", .5, 13, 30)


def cliff_wall(c, x, y, size, dye=None, high=190):
    """A tower of the wall, to be climbed."""
    dye = dye or mix("stone", "paper", .2)
    scenery.wall(c, x - size / 2, x + size / 2, y, high, dye, 26, 1.6)
    scenery.bricks(c, x - size / 2 + 2, x + size / 2 - 2, y - high + 24, y, "lit", .45, 14, 32)


def gate(c, x, y, size, name=None, accent="cinnabar"):
    scenery.gatehouse(c, x, y, size / 2, size * .8, mix("stone", "paper", .2), houses.Look(accent, lit=.8), None, "door")
    if name:
        plate(c, x, y - size * 1.75, name, 15)


def house(c, x, y, size, seed=3):
    scenery.cottage(c, x, y, size, seed, pale=.15)


def terrace(c, x, y, size, storeys=4, accent="cinnabar", bird=False):
    """A tower of halls, each smaller than the one below."""
    look, half = houses.Look(accent, post=mix(accent, "walnut", .25), lit=.85), size / 2
    houses.plinth(c, x - half * 1.02, x + half * 1.02, y - 16, y, stairs=(x, size * .22))
    y -= 13
    for i in range(storeys):
        high = size * (.17 - .014 * i)
        houses.windows(c, x - half * .88, x + half * .88, y - high, y, ("grid", "door", "grid", "door", "grid")[i % 2:5 - i % 2],
                       look, 1.1)
        houses.posts(c, [x + half * .88 * k for k in (-1, -.34, .34, 1)], y - high, y, 5, look)
        top = i == storeys - 1
        houses.roof(c, x, y - high + 2, half * 1.16, size * (.13 if top else .08), half * (.5 if top else .86), look, rows=2,
                    top="fish" if top else None, finial=top and not bird, curl=8)
        y -= high + size * .055
        half *= .8
    if bird:
        cut(c, x, y + size * .01, "bird", size * .2)


def bridge(c, x, y, size):
    """Planks over water; whoever stands on it stands at y."""
    half, high = size / 2, size * .2
    land.waves(c, x - half, x + half, y + high * .6, y + high * 1.5, 14, "glow", .8, 1.3)
    for part in (-.84, -.42, 0, .42, .84):
        slab(c, x + half * part - 4, y + 6, x + half * part + 4, y + high * 1.2)
        leather.leather(c, "walnut", 1.3, 1)
    slab(c, x - half, y, x + half, y + 11)
    leather.leather(c, "amber", 1.5, 2)
    for i in range(1, 24):
        line(c, ((x - half + size * i / 24, y), (x - half + size * i / 24, y + 11)))
    scratch(c, "walnut", 1, .8)


# ---- lights, flags, signs

def lamp(c, x, y, size, lit=True):
    """A bronze oil lamp on a foot."""
    polygon(c, ((x - size * .22, y), (x - size * .05, y - size * .12), (x - size * .04, y - size * .5),
                (x + size * .04, y - size * .5), (x + size * .05, y - size * .12), (x + size * .22, y)))
    leather.leather(c, "gold", 1.2, 1)
    c.move_to(x - size * .26, y - size * .62)
    c.curve_to(x - size * .2, y - size * .42, x + size * .2, y - size * .42, x + size * .26, y - size * .62)
    c.close_path()
    leather.leather(c, "amber", 1.2, 1)
    if lit:
        leather.glow(c, x, y - size * .74, size * .62, .75, "glow")
        thing(c, "flame", x, y - size * .6, size * .42, width=size * .22)


def flag(c, x, y, size, dye="cinnabar", word=None, turned=False):
    houses.flag(c, x, y, size, size * .26, size * .46, dye, word, -1 if turned else 1, .6)


def pennon(c, x, y, size, dye="cinnabar"):
    """A small one, stuck into the ground."""
    line(c, ((x, y), (x, y - size)))
    rod(c, "walnut", 1.6, 1)
    polygon(c, ((x + 1, y - size), (x + size * .5, y - size * .82), (x + 1, y - size * .6)))
    leather.leather(c, dye, 1.2, 1)


def plate(c, x, y, text, size=15, dye="lacquer"):
    """A lacquered tag with a name, its middle at (x, y)."""
    wide = size * sum(1 if ord(letter) > 255 else .6 for letter in text) + size * .8
    rounded(c, x - wide / 2, y - size * .72, x + wide / 2, y + size * .72, 3)
    leather.leather(c, dye, 1.4, 0)
    rounded(c, x - wide / 2 + 2, y - size * .72 + 2, x + wide / 2 - 2, y + size * .72 - 2, 2)
    scratch(c, "gold", .8, .8)
    write(c, text, x, y, size, "glow", BOLD, .5)


def paper_slip(c, x, y, text, size=17):
    """Words written on a strip of paper, one below the other."""
    high = size * 1.12 * len(text) + 8
    slab(c, x - size * .8, y - high, x + size * .8, y)
    leather.leather(c, "bone", 1.2, 2)
    for i, letter in enumerate(text):
        write(c, letter, x, y - high + 4 + size * 1.12 * (i + .5), size, "ink", BOLD, .5)


def pennon_high(c, x, y, size, dye="cinnabar"):
    """A banner on the wall."""
    houses.flag(c, x, y, size, size * .34, size * .62, dye, None, 1, .6)


# ---- the rest

def cup(c, x, y, size):
    """爵: three legs, a spout and two little posts."""
    for across in (-.3, .05, .35):
        line(c, ((x + across * size * .7, y - size * .5), (x + across * size, y)))
    rod(c, "gold", 1.6, .8)
    c.move_to(x - size * .75, y - size * 1.1)
    c.curve_to(x - size * .3, y - size * .9, x + size * .3, y - size * .9, x + size * .7, y - size * 1.15)
    c.curve_to(x + size * .6, y - size * .3, x - size * .4, y - size * .3, x - size * .75, y - size * 1.1)
    c.close_path()
    leather.leather(c, "gold", 1.3, 1)


def wooden_ox(c, x, y, size):
    """木牛: a barrow with the head of an ox."""
    wood = "B68A4A"
    for across in (-.34, .3):
        dot(c, x + across * size, y - size * .15, size * .15)
        leather.leather(c, "amber", 1.5, 2)
        for k in range(4):
            angle = k * math.pi / 4 + .2
            line(c, [(x + across * size + s * size * .13 * math.cos(angle), y - size * .15 + s * size * .13 * math.sin(angle))
                     for s in (-1, 1)])
        scratch(c, "walnut", 1.5)
        dot(c, x + across * size, y - size * .15, size * .035)
        leather.leather(c, "gold", 1, 0)
    rounded(c, x - size * .44, y - size * .58, x + size * .34, y - size * .22, 8)
    leather.leather(c, wood, 1.6, 4)
    for part in (.34, .46):
        line(c, ((x - size * .42, y - size * part), (x + size * .32, y - size * part)))
    scratch(c, lighter(wood, .6), 1.3, .8)
    polygon(c, ((x + size * .26, y - size * .56), (x + size * .34, y - size * .78), (x + size * .5, y - size * .74),
                (x + size * .6, y - size * .5), (x + size * .54, y - size * .42), (x + size * .32, y - size * .38)))
    leather.leather(c, lighter(wood, .1), 1.6, 3)
    c.move_to(x + size * .36, y - size * .76)
    c.curve_to(x + size * .34, y - size * .92, x + size * .46, y - size * .98, x + size * .54, y - size * .94)
    c.curve_to(x + size * .46, y - size * .9, x + size * .44, y - size * .84, x + size * .46, y - size * .74)
    c.close_path()
    leather.leather(c, "bone", 1.3, 1)
    dot(c, x + size * .44, y - size * .64, 2)
    pour(c, "ink")
    flowing(c, [(x - size * .43, y - size * .5), (x - size * .54, y - size * .4), (x - size * .5, y - size * .26)])
    rod(c, "walnut", 2, .8)
    for across in (-.26, -.02, .2):
        cut(c, x + across * size, y - size * .55, "sack", size * .26)


def gauge(c, x, y, size):
    """A marked staff in the water."""
    slab(c, x - 7, y - size, x + 7, y)
    leather.leather(c, "bone", 1.5, 1)
    for i in range(9):
        slab(c, x - 7, y - size * (i + .5) / 9 - 1.5, x + (7 if i % 3 == 2 else 1), y - size * (i + .5) / 9 + 1.5)
    pour(c, "cinnabar")


def helmets(c, x, y, size):
    """What the flood has left of an army."""
    c.arc(x, y, size / 2, math.pi, 2 * math.pi)
    c.close_path()
    leather.leather(c, "iron", 1.5, 3)
    slab(c, x - size * .58, y - 4, x + size * .58, y + 2)
    leather.leather(c, "gold", 1.2, 0)
    thing(c, "pearl", x, y - size * .44, size * .5, "cinnabar")
    land.waves(c, x - size, x + size, y, y + 7, 11, "glow", .7, 1.2)


def flying(c, x, y, size):
    """An arrow on its way to the right."""
    line(c, ((x - size * .5, y), (x + size * .42, y)))
    rod(c, "amber", 1.6, .9)
    polygon(c, ((x + size * .5, y), (x + size * .34, y - 4.5), (x + size * .38, y), (x + size * .34, y + 4.5)))
    leather.leather(c, "mist", 1, 0)
    polygon(c, ((x - size * .32, y), (x - size * .4, y - 4), (x - size * .56, y - 4), (x - size * .5, y),
                (x - size * .56, y + 4), (x - size * .4, y + 4)))
    leather.leather(c, "cinnabar", .9, 0)


def branch(c, x, y, size):
    """Dragged behind a horse."""
    line(c, ((x - size * .5, y - 2), (x + size * .5, y - size * .3)))
    rod(c, "walnut", 2.6, 1)
    for i in range(6):
        land.tuft(c, x - size * .5 + i * size * .12, y, size * .32, "leaf", i, 5)


def bandage(c, x, y, size):
    """A physician's case and his gourd."""
    slab(c, x - size * .5, y - size * .6, x + size * .5, y)
    leather.leather(c, "cinnabar", 1.5, 3)
    for part in (.2, .4):
        line(c, ((x - size * .5, y - size * part), (x + size * .5, y - size * part)))
    scratch(c, "palegold", 1.2, .8)
    thing(c, "gourd", x, y - size * .6, size * .7, "amber")


def camp_tent(c, x, y, size, dye="jade"):
    scenery.tent(c, x, y, size, dye)


def bars(c, x, y, size):
    """The front of a cage."""
    half, high = size / 2, size * .62
    for i in range(8):
        line(c, ((x - half + size * i / 7, y), (x - half + size * i / 7, y - high)))
    rod(c, "B68A4A", 2.2, .8)
    for up, thick in ((0, 9), (high, 7)):
        rounded(c, x - half - 5, y - up - thick, x + half + 5, y - up, 3)
        leather.leather(c, "amber", 1.5, 1)


def long_ladder(c, x, y, size):
    scenery.ladder(c, x - size * .05, y, x + size * .06, y - size, 34)


def hanging_seal(c, x, y, size):
    """An official's seal on its ribbon, hung from the beam."""
    line(c, ((x, 30), (x, y - size * .5)))
    rod(c, "cinnabar", 2.6, 1)
    cut(c, x, y, "seal", size)


def stones(c, x, y, size, seed=1):
    """A heap."""
    for i, (across, up, part) in enumerate(((-.3, 0, .5), (.3, 0, .46), (0, .02, .52), (-.12, .3, .4), (.16, .28, .38),
                                            (.02, .52, .3))):
        land.rock(c, x + across * size, y - up * size * .7, size * part, mix("stone", "mist", .1 * (i + seed) % 3 * .3),
                  i + seed)


def footprints(c, x, y, size, count=7):
    """From the left to the right."""
    for i in range(count):
        at = x - size / 2 + size * (i + .5) / count
        oval(c, at, y - 5 * (i % 2), 9, 3.4)
        oval(c, at - 12, y - 5 * (i % 2), 3.6, 2.6)
    pour(c, "walnut", .55)


def coin(c, x, y, size, back=False):
    """A round coin with a square hole; its face has four signs, its back none."""
    dot(c, x, y - size / 2, size / 2)
    leather.leather(c, "B8893A", 1.6, 3)
    for r in (.44, .2):
        dot(c, x, y - size / 2, size * r)
        scratch(c, "F0D490", 1.2, .9)
    half = size * .12
    slab(c, x - half, y - size / 2 - half, x + half, y - size / 2 + half)
    leather.leather(c, "glow", 1.3, 0)
    if not back:
        for letter, (across, down) in zip("五铢", ((.3, 0), (-.3, 0))):
            write(c, letter, x + across * size, y - size / 2 + down * size, size * .24, "3A2410", BOLD, .5)


def smoke(c, x, y, size):
    houses.smoke(c, x, y, size, colour="lit")


def dust(c, x, y, size, seed=0):
    scenery.billow(c, x, y, size, size * .5, mix("sand", "amber", .25), seed, .85, "walnut")


def fire(c, x, y, size):
    leather.glow(c, x, y - size * .4, size * .9, .6, "amber")
    thing(c, "flame", x, y, size, width=size * .7)


def drape(c, x, y, size, dye="plum"):
    """A curtain gathered at both sides, hanging from y."""
    for side in (-1, 1):
        edge = x + side * size / 2
        c.move_to(edge, y)
        c.line_to(x + side * size * .08, y)
        c.curve_to(x + side * size * .14, y + size * .2, x + side * size * .3, y + size * .3, edge - side * size * .09,
                   y + size * .34)
        c.line_to(edge - side * size * .05, y + size * .62)
        c.line_to(edge, y + size * .62)
        c.close_path()
        leather.leather(c, dye, 1.5, 6)
        for part in (.16, .26, .36):
            flowing(c, [(x + side * size * part, y + 4), (x + side * size * (part + .06), y + size * .18),
                        (edge - side * size * .07, y + size * .32)])
        scratch(c, lighter(dye, .55), 1.2, .7)
        slab(c, edge - side * size * .11, y + size * .32, edge, y + size * .36)
        leather.leather(c, "gold", 1.1, 0)


def wheel(c, x, y, size, names):
    """Names round a disc, clockwise from the top."""
    middle = y - size / 2
    for part, dye in ((.5, "walnut"), (.46, "palegold"), (.2, "amber")):
        dot(c, x, middle, size * part)
        leather.leather(c, dye, 1.5, 4)
    curl(c, x, middle, size * .13, turns=1.4)
    scratch(c, "glow", 2, .9)
    for i, name in enumerate(names):
        angle = 2 * math.pi * i / len(names) - math.pi / 2
        if len(names) > 4:
            between = angle + math.pi / len(names)
            line(c, [(x + r * size * math.cos(between), middle + r * size * math.sin(between)) for r in (.2, .46)])
            scratch(c, "walnut", 1.1, .7)
        write(c, name, x + math.cos(angle) * size * .34, middle + math.sin(angle) * size * .34, size * .12, "ink", BOLD,
              .5)


def strung(c, x, y, size, name, count=6, each=24):
    """Equal things on a line between two poles."""
    for side in (-1, 1):
        slab(c, x + side * size / 2 - 2, y - 4, x + side * size / 2 + 2, y + 96)
        leather.leather(c, "walnut", 1.2, 1)
    flowing(c, [(x - size / 2, y), (x, y + 8), (x + size / 2, y)])
    rod(c, "straw", 1.4, .8)
    for i in range(count):
        cut(c, x + size * ((i + .5) / count - .5), y + 6 + each, name, each)


