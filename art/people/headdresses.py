"""Women's headdresses, in the units of a head (see faces.toml)."""
import math
from functools import partial

from material import rgb
from people.curves import points
from people.emblems import emblem
from people.hair import curled, hair_cap, hair_loop, lady_cap
from people.trimmings import beads, blossom, disc, hairpin, pompom


def behind_horned_cap(pen, who):
    for x, mirrored in ((-30, False), (-56, True)):
        with pen.at(x, mirrored=mirrored):
            with pen.carved("0,-38! 34,-60 74,-110 72,-176 56,-196! 46,-172 44,-124 10,-84 -10,-66!", "silver",
                            line=2.1, pool=.8):
                pen.band("14,-58 54,-104 60,-160 56,-184", "dot", 3, 1.5, skip=4)


def horned_cap(pen, who):
    curled(pen, "-34,12 -38,46 -44,70 -62,84 -88,82 -104,58 -106,20 -92,-14 -60,-20", "ink", 8, 17)
    with pen.carved("8,2! 4,-26 -14,-46! -22,-62 -30,-50 -42,-72! -52,-52 -62,-62 -70,-46! -88,-24 -94,6! -52,10 "
                    "-18,4", "silver", line=2.1, pool=.8):
        pen.holes("-18,-28 -42,-34 -66,-28", "plum", 9)
        pen.band("4,-8 -20,-2 -52,2 -90,-2", "dot", 2.4, 1.3)
    for i in range(5):
        with pen.at(6 - i * 10.5, 6 + 10 * math.sin((i + .4) / 9.5 * math.pi * .6)):
            beads(pen, 0, 0, 2, 2, "silver", 1.1)
            pen.piece("0,6! 3.6,14 0,18 -3.6,14", "silver", line=1.3, pool=.2, grain=0)
    disc(pen, -48, 76, 11, "silver", "star")


def behind_phoenix_crown(pen, who):
    for length, turn, dye in ((76, .15, "cinnabar"), (72, -.2, "jade"), (68, -.55, "gold"), (64, -.9, "indigo")):
        at = partial(points, l=length)
        with pen.at(-74, -40, turn=turn):
            with pen.carved(at("0,-6! -.5l,-13 -l,-4 -l-8,0! -l,5 -.5l,9 0,6!"), dye, line=1.8, pool=.5):
                pen.slit(at("-8,0 -.66l,-2"), 2.2)
                pen.holes([(-length * .86, 0)], "dot", 4.6)


def phoenix_crown(pen, who):
    lady_cap(pen, who, 8, lock=.4)
    with pen.carved("8,4! 8,-28 -6,-62! -18,-58 -28,-80! -40,-70 -56,-84! -66,-66 -84,-66! -94,-32 -97,8! -52,12 "
                    "-18,6", "gold", line=2.1, pool=.9):
        pen.holes([(-12, -36, .1), (-36, -46), (-62, -42, -.1)], "plum", 10.5)
        pen.holes("-24,-20 -48,-22 -74,-18 -4,-16", "cloud", 6.5)
        pen.band("4,-3 -20,0 -52,5 -92,0", "dot", 2, 1.3)
    with pen.carved("-24,-72! -14,-84 -2,-102 14,-112 28,-106! 42,-98! 28,-96 18,-90 10,-76 -2,-62!", "cinnabar",
                    line=2, pool=.5):
        pen.band("-12,-74 2,-90 12,-102", "scale", 4.4, 1, turn=-math.pi / 2)
    pen.bead(19, -104, 2.4, "light")
    for root, tip in (((10, -112), (0, -132)), ((5, -110), (-10, -126))):
        pen.brush([root, tip], 5, "even")
        pen.brush([root, tip], 2.6, "even", "gold")
        pompom(pen, *tip, 4.5, "gold")
    beads(pen, 40, -94, 11, 2.7, "white", 1.15)
    pen.piece("40,-28! 45,-18 40,-11 35,-18", "cinnabar", line=1.4, pool=0, grain=0)
    beads(pen, -50, 26, 10, 2.6, "white", 1.15, end="cinnabar")
    for x in (-4, -14, -24):
        beads(pen, x, 7 + abs(x) * .1, 2, 2.1, "white", 1.1)


def ponytail(pen, who):
    (lady_cap if who.get("lady") else hair_cap)(pen, who, lift=2)
    with pen.carved("-80,-46 -70,-64 -50,-62 -48,-44 -62,-36", "gold", line=1.9, pool=.4):
        pen.holes([(-64, -50)], "plum", 8)
    if who.get("lady"):
        pen.brush("-40,52 -36,66 -39,84 -33,100", 4, (.5, 1, .8, .05))
        pen.brush("4,3 13,6 19,16 17,30", 3.4, (.4, 1, .8, .05))


def behind_hair_rings(pen, who):
    dye = who.get("hair_dye", "ink")
    hair_loop(pen, "-26,-34 -22,-86 -2,-122 22,-112 14,-74 -18,-40", 18, dye)
    hair_loop(pen, "-58,-34 -84,-78 -116,-104 -134,-78 -104,-48 -64,-34", 18, dye)


def hair_rings(pen, who):
    lady_cap(pen, who, 6)
    with pen.carved("-70,-36 -62,-58 -40,-64 -20,-56 -14,-36 -40,-28", "gold", line=1.9, pool=.5):
        pen.holes([(-42, -46)], "cloud", 11)
        pen.holes("-24,-46 -60,-46", "dot", 3)
    blossom(pen, -14, -26, 12, "rose")
    blossom(pen, -36, -22, 9, "white")
    blossom(pen, 0, -14, 8, "white")
    hairpin(pen, -74, -16, 2.75, 50, 6)
    pen.c.new_path()
    emblem(pen.c, "plum", 3, 20, 5)  # painted on her brow
    pen.dip(rgb("B5312A"))
    pen.c.fill()
    beads(pen, -48, 70, 3, 2.6, "jade", 1.1)


def loose_hair(pen, who):
    lady_cap(pen, who, 4, lock=1.6)
    with pen.carved("-76,-36 -74,-62 -54,-78 -30,-70 -24,-48 -44,-36", who.get("hair_dye", "ink"), line=2, pool=.4):
        pen.rake("-70,-42 -66,-60 -50,-72", "-36,-42 -32,-54 -42,-68", 4, 1.8)
    pen.brush("-98,-44 -8,-62", 5, "even")
    pen.brush("-97,-44 -9,-62", 2.8, "even", "jade")
    disc(pen, -6, -63, 6, "jade", None)
    for i in range(3):
        beads(pen, -92 + i * 6, -38 - i, 3, 2.1, "white", 1.1)
    beads(pen, -48, 70, 2, 2.6, "jade", 1.1)
