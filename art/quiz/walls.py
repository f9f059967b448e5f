"""Walls, gates and towers, and what floats before them. (x, y) is the middle of its foot."""
import math

from material import mix
from places import houses, land, scenery
from places.leather import flowing, leather, lighter, line, oval, pour, rod, row, scratch, slab, thing
from quiz.cuts import cut
from quiz.indoors import plate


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
    look = houses.Look(accent, lit=.8)
    scenery.gatehouse(c, x, y, size / 2, size * .8, mix("stone", "paper", .2), look, None, "door")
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
        bays = ("grid", "door", "grid", "door", "grid")[i % 2:5 - i % 2]
        houses.windows(c, x - half * .88, x + half * .88, y - high, y, bays, look, 1.1)
        houses.posts(c, [x + half * .88 * k for k in (-1, -.34, .34, 1)], y - high, y, 5, look)
        top = i == storeys - 1
        tall, ridge = (size * .13, half * .5) if top else (size * .08, half * .86)
        houses.roof(c, x, y - high + 2, half * 1.16, tall, ridge, look, rows=2, top="fish" if top else None,
                    finial=top and not bird, curl=8)
        y -= high + size * .055
        half *= .8
    if bird:
        cut(c, x, y + size * .01, "bird", size * .2)


def long_ladder(c, x, y, size):
    scenery.ladder(c, x - size * .05, y, x + size * .06, y - size, 34)


def bridge(c, x, y, size):
    """Planks over water; whoever stands on it stands at y."""
    half, high = size / 2, size * .2
    land.waves(c, x - half, x + half, y + high * .6, y + high * 1.5, 14, "glow", .8, 1.3)
    for part in (-.84, -.42, 0, .42, .84):
        slab(c, x + half * part - 4, y + 6, x + half * part + 4, y + high * 1.2)
        leather(c, "walnut", 1.3, 1)
    slab(c, x - half, y, x + half, y + 11)
    leather(c, "amber", 1.5, 2)
    for i in range(1, 24):
        line(c, ((x - half + size * i / 24, y), (x - half + size * i / 24, y + 11)))
    scratch(c, "walnut", 1, .8)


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
    leather(c, mix(dye, "amber", .2), 1.7, high * .25)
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
    leather(c, dye, 1.5, size * .04)
    for i in range(5):
        down = y - size * (.40 + .095 * i)
        line(c, ((x - side * size * (.31 - .02 * i), down), (x + side * size * (.17 - .012 * i), down - size * .03)))
    scratch(c, lighter(dye, .6), 1.3, .85)
    slab(c, x - size * .3, y - size * .28, x + size * .26, y - size * .12)
    leather(c, mix("walnut", "amber", .35), 1.3, 2)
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


def gauge(c, x, y, size):
    """A marked staff in the water."""
    slab(c, x - 7, y - size, x + 7, y)
    leather(c, "bone", 1.5, 1)
    for i in range(9):
        slab(c, x - 7, y - size * (i + .5) / 9 - 1.5, x + (7 if i % 3 == 2 else 1), y - size * (i + .5) / 9 + 1.5)
    pour(c, "cinnabar")


def helmets(c, x, y, size):
    """What the flood has left of an army."""
    c.arc(x, y, size / 2, math.pi, 2 * math.pi)
    c.close_path()
    leather(c, "iron", 1.5, 3)
    slab(c, x - size * .58, y - 4, x + size * .58, y + 2)
    leather(c, "gold", 1.2, 0)
    thing(c, "pearl", x, y - size * .44, size * .5, "cinnabar")
    land.waves(c, x - size, x + size, y, y + 7, 11, "glow", .7, 1.2)
