"""Whole heads: what swings behind, the face, its beard, its headgear. They serve every size."""
import math
import pathlib
import tomllib

from people import hats, headdresses
from people.beards import beard
from people.curves import sideways, strip
from people.faces import face, patch
from people.hair import hair_fall
from people.trimmings import pheasant, ribbon, tassel

SWAYING = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
USUAL = {"hair_dye": "ink", "hat_dye": "cinnabar", "hat_trim": "cinnabar"}


def headgear(who, behind=""):
    name = behind + who["hat"]
    return getattr(hats, name, None) or getattr(headdresses, name, None)


def behind(pen, who):
    """What stands still behind the face."""
    draw = headgear(who, "behind_")
    if draw:
        draw(pen, who)


def front(pen, who):
    face(pen, who)
    beard(pen, who)
    headgear(who)(pen, who)
    if who.get("eye") == "patch":
        patch(pen)


def swaying(who) -> list:
    """The rows of what swings behind this head, in its own dyes."""
    rows = [row for row in SWAYING.get(who["hat"], ()) if row.get("if", "hat") in who]
    return [{**row, "dye": who.get(row["dye"], USUAL.get(row["dye"], row["dye"]))} for row in rows]


def sway(pen, row, shape):
    """Draws such a thing along a line."""
    STRANDS[row["kind"]](pen, shape, row["width"], row["dye"], row.get("slits", 0))


def loose_ribbon(pen, shape, width, dye, slits):
    ribbon(pen, shape, width, dye, (.6, 1, 1, 1.1, .8))


def plume(pen, shape, width, dye, slits):
    pheasant(pen, shape, width, dye)


def crest(pen, shape, width, dye, slits):
    outline, middle = strip(shape, width, (.25, .7, 1, .9, .5, .08))
    with pen.carved(outline, dye, line=2, pool=.6):
        for aside in (-12, -7, -2, 3, 8, 12):
            pen.slit((middle + sideways(middle) * aside)[4:int(44 - abs(aside) * .5)], 1.9, (.1, 1, 1, .2))


def braid(pen, shape, width, dye, slits):
    """Plaits overlap like scales; the lowest lies undermost."""
    _, middle = strip(shape, width)
    aside = sideways(middle)
    for i in range(9, 0, -1):
        j = int((i - .5) / 9 * 44)
        size = width * .62 * (1 - .4 * i / 9)
        turn = math.atan2(aside[j][0], -aside[j][1])
        with pen.at(*middle[j], size, turn):
            plait(pen, size, dye, 1 if i % 2 else -1)
    tassel(pen, *middle[44], 46, 17, "cinnabar", -6)


def plait(pen, size, dye, way):
    with pen.carved([(-.9, .9 * way), (0, way), (1, 0, 1), (0, -.9 * way), (-1, 0)], dye, line=1.9, pool=.4):
        pen.slit([(-.6, .5 * way), (.5, 0)], 2 / size)


def tail_of_cloth(pen, shape, width, dye, slits):
    widths = .6, 1, 1, 1.05, .9
    ribbon(pen, shape, width, dye, widths, 2.1, cut=None)
    _, middle = strip(shape, width * .74, widths)
    for way in (1, -1):
        pen.slit(middle + sideways(middle) * width * .34 * way, 2.2, (.2, 1, 1, 1, .2))
    pen.band(middle, "cloud", width * .17, 1.5, turn=-math.pi / 2, skip=14)


STRANDS = {"hair": hair_fall, "ribbon": loose_ribbon, "plume": plume, "crest": crest, "braid": braid,
           "cloth": tail_of_cloth}
