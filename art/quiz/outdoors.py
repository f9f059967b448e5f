"""What stands in fields and camps: beasts, flags, targets, fire. (x, y) is the middle of its foot."""
import math

from material import dot, mix
from places import houses, land, scenery
from places.leather import flowing, glow, leather, lighter, line, polygon, pour, rod, rounded, row, scratch, slab, thing
from quiz.cuts import cut, pieces


def ox(c, x, y, size, flip=False, dye="8A5E3A"):
    """A water buffalo under its yoke."""
    shade, hoof = mix(dye, "ink", .35), "M{0} -34L{1} -34L{2} -4L{3} 0L{0} 0Z"
    far = [(shade, hoof.format(left, left + 11, left + 9, left + 12)) for left in (-34, 22)]
    near = [(dye, hoof.format(left, left + 12, left + 10, left + 13)) for left in (-46, 10)]
    pieces(c, x, y, size, ("walnut", "M-48 -60C-60 -58 -62 -40 -58 -22L-54 -22C-56 -38 -54 -50 -46 -54Z"), *far, *near,
           (dye, "M-50 -36C-56 -58 -46 -70 -28 -70C-8 -72 4 -68 20 -74C32 -76 40 -66 38 -52C36 -38 26 -30 8 -30"
                 "C-10 -26 -38 -24 -50 -36Z"),
           (mix(dye, "glow", .08), "M28 -70C36 -78 48 -78 54 -70L70 -50C74 -44 68 -36 60 -38L44 -44"
                                    "C34 -46 24 -58 28 -70Z"),
           ("bone", "M42 -74C34 -84 20 -90 6 -84C14 -98 38 -96 50 -76Z"),
           ("cinnabar", "M10 -74L20 -78L28 -50L20 -46Z"), flip=flip)
    side = -size / 100 if flip else size / 100
    dot(c, x + side * 51, y - size * .62, 1.8)
    pour(c, "ink")
    row(c, x - size * .36, x + size * .06, y - size * .5, size * .13, "cloud", lighter(dye, .6), .8, width=1.3)


def wooden_ox(c, x, y, size):
    """木牛: a barrow with the head of an ox."""
    wood = "B68A4A"
    for across in (-.34, .3):
        dot(c, x + across * size, y - size * .15, size * .15)
        leather(c, "amber", 1.5, 2)
        for k in range(4):
            angle = k * math.pi / 4 + .2
            out = size * .13 * math.cos(angle), size * .13 * math.sin(angle)
            line(c, [(x + across * size + way * out[0], y - size * .15 + way * out[1]) for way in (-1, 1)])
        scratch(c, "walnut", 1.5)
        dot(c, x + across * size, y - size * .15, size * .035)
        leather(c, "gold", 1, 0)
    rounded(c, x - size * .44, y - size * .58, x + size * .34, y - size * .22, 8)
    leather(c, wood, 1.6, 4)
    for part in (.34, .46):
        line(c, ((x - size * .42, y - size * part), (x + size * .32, y - size * part)))
    scratch(c, lighter(wood, .6), 1.3, .8)
    polygon(c, ((x + size * .26, y - size * .56), (x + size * .34, y - size * .78), (x + size * .5, y - size * .74),
                (x + size * .6, y - size * .5), (x + size * .54, y - size * .42), (x + size * .32, y - size * .38)))
    leather(c, lighter(wood, .1), 1.6, 3)
    c.move_to(x + size * .36, y - size * .76)
    c.curve_to(x + size * .34, y - size * .92, x + size * .46, y - size * .98, x + size * .54, y - size * .94)
    c.curve_to(x + size * .46, y - size * .9, x + size * .44, y - size * .84, x + size * .46, y - size * .74)
    c.close_path()
    leather(c, "bone", 1.3, 1)
    dot(c, x + size * .44, y - size * .64, 2)
    pour(c, "ink")
    flowing(c, [(x - size * .43, y - size * .5), (x - size * .54, y - size * .4), (x - size * .5, y - size * .26)])
    rod(c, "walnut", 2, .8)
    for across in (-.26, -.02, .2):
        cut(c, x + across * size, y - size * .55, "sack", size * .26)


def plough(c, x, y, size, flip=False):
    """A bent beam and a share of iron; it is drawn to the right."""
    pieces(c, x, y, size, ("amber", "M-60 -70L-52 -72L-22 -12L-30 -6Z"),
           ("amber", "M-44 -40C-20 -62 20 -52 70 -46L70 -39C20 -44 -14 -50 -36 -30Z"),
           ("mist", "M-36 -12L-16 -14L8 2L-30 4Z"), flip=flip)


def bars(c, x, y, size):
    """The front of a cage."""
    half, high = size / 2, size * .62
    for i in range(8):
        line(c, ((x - half + size * i / 7, y), (x - half + size * i / 7, y - high)))
    rod(c, "B68A4A", 2.2, .8)
    for up, thick in ((0, 9), (high, 7)):
        rounded(c, x - half - 5, y - up - thick, x + half + 5, y - up, 3)
        leather(c, "amber", 1.5, 1)


def straw_man(c, x, y, size, arrows=0):
    """A bundle on a pole; arrows stick in it from the right."""
    slab(c, x - 2, y - size * .3, x + 2, y)
    leather(c, "walnut", 1.1, 0)
    rounded(c, x - size * .17, y - size * .72, x + size * .17, y - size * .16, size * .1)
    leather(c, "straw", 1.4, 3)
    dot(c, x, y - size * .84, size * .13)
    leather(c, "straw", 1.4, 2)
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
    polygon(c, [(size * part, aside)
                for part, aside in ((.72, 0), (.8, -3.6), (1.04, -3.6), (1, 0), (1.04, 3.6), (.8, 3.6))])
    leather(c, "bone", .9, 0)
    c.restore()


def flying(c, x, y, size):
    """An arrow on its way to the right."""
    line(c, ((x - size * .5, y), (x + size * .42, y)))
    rod(c, "amber", 1.6, .9)
    polygon(c, ((x + size * .5, y), (x + size * .34, y - 4.5), (x + size * .38, y), (x + size * .34, y + 4.5)))
    leather(c, "mist", 1, 0)
    polygon(c, ((x - size * .32, y), (x - size * .4, y - 4), (x - size * .56, y - 4), (x - size * .5, y),
                (x - size * .56, y + 4), (x - size * .4, y + 4)))
    leather(c, "cinnabar", .9, 0)


def flag(c, x, y, size, dye="cinnabar", word=None, turned=False):
    houses.flag(c, x, y, size, size * .26, size * .46, dye, word, -1 if turned else 1, .6)


def pennon(c, x, y, size, dye="cinnabar"):
    """A small one, stuck into the ground."""
    line(c, ((x, y), (x, y - size)))
    rod(c, "walnut", 1.6, 1)
    polygon(c, ((x + 1, y - size), (x + size * .5, y - size * .82), (x + 1, y - size * .6)))
    leather(c, dye, 1.2, 1)


def pennon_high(c, x, y, size, dye="cinnabar"):
    """A banner on the wall."""
    houses.flag(c, x, y, size, size * .34, size * .62, dye, None, 1, .6)


def camp_tent(c, x, y, size, dye="jade"):
    scenery.tent(c, x, y, size, dye)


def stones(c, x, y, size, seed=1):
    """A heap."""
    for i, (across, up, part) in enumerate(((-.3, 0, .5), (.3, 0, .46), (0, .02, .52), (-.12, .3, .4), (.16, .28, .38),
                                            (.02, .52, .3))):
        land.rock(c, x + across * size, y - up * size * .7, size * part, mix("stone", "mist", .1 * (i + seed) % 3 * .3),
                  i + seed)


def branch(c, x, y, size):
    """Dragged behind a horse."""
    line(c, ((x - size * .5, y - 2), (x + size * .5, y - size * .3)))
    rod(c, "walnut", 2.6, 1)
    for i in range(6):
        land.tuft(c, x - size * .5 + i * size * .12, y, size * .32, "leaf", i, 5)


def dust(c, x, y, size, seed=0):
    for i, (aside, part) in enumerate(((0, 1), (-.34, .72), (.3, .6))):
        land.cloud(c, x + aside * size, y - i * size * .2, size * 1.3 * part, size * .62 * part, seed + i,
                   mix("sand", "amber", .2), "walnut", .92, .6, 1.3)


def fire(c, x, y, size):
    glow(c, x, y - size * .4, size * .9, .6, "amber")
    thing(c, "flame", x, y, size, width=size * .7)
