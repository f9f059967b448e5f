"""Hair, tied up, hanging, curled, and fur; in the units of a head (see faces.toml)."""
import random
from functools import partial

import numpy as np

from material import rgb
from people.curves import even, line, points, sideways, strip, swell
from people.trimmings import THREAD

PALE = "white", "grey", "silver", "mist"
FALLING = .5, .9, 1, 1, .9, .6, .08


def strands(pen, dye, one, other, count, width=1.9, kind=(.1, .8, 1, .5), trim=.05):
    """Slits of light run through dark hair, thin brown lines through pale hair."""
    if dye in PALE:
        pen.rake(one, other, count, width * .8, kind, rgb("4A3A2C"), .62, trim)
    else:
        pen.rake(one, other, count, width, kind, trim=trim)


def hair_cap(pen, who, burn=0, lift=0, back=0, count=11):
    """Combed up: `burn` lengthens the sideburn, `lift` and `back` give it volume."""
    dye, at = who.get("hair_dye", "ink"), partial(points, back=back, burn=burn, lift=lift)
    with pen.carved(at("4,4! 0,-16-.5lift -13,-34-lift -42,-45-lift -74-.5back,-33-.6lift -94-back,0 -92-back,32 "
                       "-80,58 -64,67 -55,62! -57,46 -52,35 -43,36 -40,56+burn! -35,38 -30,23 -15,10"), dye, line=2,
                    pool=.4):
        strands(pen, dye, at("-4,2 -14,-18-.6lift -40,-40-lift"), at("-66,62 -88-back,20 -56,-40-lift"), count)


def lady_cap(pen, who, lift=0, lock=1.0):
    """Soft over the ear, with a lock on the cheek."""
    dye, at = who.get("hair_dye", "ink"), partial(points, lift=lift, lock=lock)
    with pen.carved(at("5,5! 3,-12-.4lift -8,-34-lift -38,-48-lift -72,-38-.6lift -97,-4 -95,34 -80,60 -62,64 -50,58 "
                       "-43,66+10lock -36,72+16lock! -35,56 -37,40 -30,22 -14,7"), dye, line=2, pool=.4):
        strands(pen, dye, at("-2,0 -12,-20-.6lift -44,-40-lift"), at("-50,52 -84,34 -62,-38-lift"), 10)
        pen.slit(at("-46,40 -42,56 -38,70+12lock"), 1.6)


def top_knot(pen, dye, crown=None):
    """Bare, or in a small crown with a pin."""
    with pen.carved("-61,-42.75 -62.5,-57 -50.5,-69.75 -35.5,-66 -29.5,-52.5 -34,-41.25", dye, line=1.9, pool=.4):
        strands(pen, dye, "-58,-45 -55,-61.5 -44.5,-66", "-37,-43.5 -34,-54 -40,-63", 4, 1.6)
    if crown:
        pen.brush("-79,-55.5 -14.5,-57.75", 3.4, "even")
        pen.brush("-77.5,-55.5 -16,-57.75", 1.7, "even", "gold")
        with pen.carved("-61,-39! -62.5,-55.5 -59.5,-70.5! -51.25,-65.25 -44.5,-78! -38.5,-65.25 -30.25,-71.25! "
                        "-29.5,-54 -31.75,-39!", crown, line=1.9, pool=.5):
            pen.band("-58.75,-44.7 -33.25,-44.7", "dot", 1.9, 1.3)
            pen.holes([(-46, -57.75)], "cloud", 8.25)


def hair_loop(pen, shape, width, dye):
    """Hair wound round a frame."""
    outline, middle = strip(shape, width, (.8, 1, 1, 1, .8), 60)
    with pen.carved(outline, dye, line=1.9, pool=.4):
        for aside in (-.22, .08, .34):
            pen.slit((middle + sideways(middle) * width * aside)[3:-3], 1.7, THREAD)


def hair_fall(pen, shape, width, dye, count=5, widths=FALLING):
    """Long and loose, with slits that run along it."""
    outline, middle = strip(shape, width, widths, 70)
    aside = sideways(middle) * width * swell(widths, 70)[:, None] * .86
    with pen.carved(outline, dye, line=2.1, pool=.4):
        for i in range(count):
            pen.slit((middle + aside * ((i + .5) / count - .5))[3 + i % 2 * 4:62 - i * 3 % 7], 2, (.1, 1, 1, .5, .1))


# ---- edges of curls and fur

def bumpy(shape, count, inwards, outwards) -> list:
    """Goes in and out along a closed line; `outwards(i)` tells how far, sharp where it goes in."""
    curve = even(line(shape, True, 12), 2 * count + 1)[:-1]
    aside = sideways(np.vstack([curve[-1:], curve, curve[:1]]))[1:-1]
    x, y = curve.T
    if np.sum(x * np.roll(y, -1) - np.roll(x, -1) * y) < 0:
        aside = -aside
    reach = np.array([outwards(i) if i % 2 else inwards for i in range(2 * count)])
    return (curve + aside * reach[:, None]).tolist()


def curls(shape, radius, count) -> list:
    return [(x, y, i % 2 == 0) for i, (x, y) in enumerate(bumpy(shape, count, -radius * .25, lambda i: radius))]


def fur(shape, length, count, seed=1) -> list:
    chance = random.Random(seed)
    return [(x, y, i % 2 == 1) for i, (x, y) in
            enumerate(bumpy(shape, count, -length * .1, lambda i: length * (.8 + .4 * chance.random())))]


def curled(pen, shape, dye, radius, count):
    with pen.carved(curls(shape, radius, count), dye, line=2, pool=.4):
        pen.field("scale", 5.6, 15, 13, 1.25)
