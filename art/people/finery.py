"""What stands behind a large figure, and what hangs on its chest; each function takes the person and the build."""
import math
from functools import partial

from people import weapons
from people.curves import even, line, points, strip
from people.garments import ACROSS
from people.pen import INK
from people.things import flute, quiver
from people.trimmings import disc, ribbon, tassel


# ---- behind

def throne(pen, who, body):
    """Far too big for its owner."""
    with pen.carved("-178,664! -178,150! -138,138 -112,72! -60,84 0,26! 60,84 112,72! 138,138 178,150! 178,664!", "ink",
                    line=2.6):
        pen.holes([(0, 88)], "cloud", 26)
        pen.holes([(-66, 124, -.1), (66, 124, .1)], "cloud", 17)
        for x in (-148, 148):
            pen.band([(x, 176), (x, 640)], "cloud", 13, 1.35, turn=-ACROSS)
        pen.slit("-128,224! -100,172 0,146 100,172 128,224!", 3)
    with pen.carved("-118,664! -118,226! -94,184 0,160 94,184 118,226! 118,664!", "crimson", pool=1.2):
        pen.field("star", 7, 34, 30, 1.8)
    for x in (-181, 181):
        with pen.at(x):
            with pen.carved("-9,664! -9,150! 9,150! 9,664!", "gold", pool=.5):
                pen.band("0,170 0,660", "dot", 4, 2)
            disc(pen, 0, 138, 17, line=2.2)


def horse(pen, who, body):
    """His best friend looks over his shoulder."""
    with pen.at(-196, 206, 1.12):
        pen.piece("-90,420! -92,200 -74,70 -38,0 -8,-34 30,40 60,120 120,420!", "hide")
        pen.piece("-8,-62! -16,-92! 4,-76 16,-60 34,-40 66,6 92,30 98,52 84,66 62,62 40,50 12,42 -14,26 -30,-4 -24,-40",
                  "hide", pool=.8)
        with pen.carved("-12,-66! -22,-96! -32,-66 -44,-30 -66,10 -84,60 -96,120 -80,112! -86,150! -62,112 -50,60 "
                        "-24,10 -14,-30", "ink", line=2, pool=.5):
            pen.rake("-24,-80 -50,-20 -86,80", "-14,-50 -30,0 -64,100", 6, 2)
        with pen.carved("-8,-74! 14,-66 20,-44 10,-26! 4,-48", "ink", line=1.8, pool=.4):
            pen.slit("-2,-68 12,-52 10,-36", 1.8)
        pen.brush("10,-22 19,-30 31,-24", 4)
        pen.bead(20, -22, 4.6)
        pen.bead(21.5, -23.5, 1.3, "light")
        pen.brush("84,36 78,42 82,48", 4)
        pen.brush("90,58 72,54 62,46", 2)
        for strap in ("56,-10 40,22 34,48", "-6,-50 2,-10 -14,26", "0,-16 26,6 48,8"):
            ribbon(pen, strap, 7.5, "cinnabar", (1, 1), 1.7, cut=None)
        disc(pen, 46, 8, 7, "gold", None)
        disc(pen, 0, -16, 6, "gold", None)


def axe(pen, who, body):
    """Leans behind the shoulder."""
    with pen.at(-body.chest * .74, body.top + 120, turn=-.3):
        weapons.axe(pen, {**who, "up": 214})


def flags(pen, who, body):
    """On the back of an opera's general."""
    for turn, length in ((-64, 250), (-40, 272), (-16, 262)):
        with pen.at(-30, body.top + 60, turn=math.radians(turn)):
            pen.piece(points("-3,0! -3,-l! 3,-l! 3,0!", l=length), "ink", line=1.4, pool=0, grain=0)
            with pen.at(0, -length):
                with pen.carved("-3,6! -96,62 -84,74! -92,92! -50,100 -3,128!", who["flags"], line=2.1, pool=.8):
                    pen.holes([(-30, 70)], who["emblem"], 17)
                    pen.slit("-10,20 -74,62 -78,72", 2.2, "even")
                    pen.slit("-76,84 -44,91 -10,112", 2.2, "even")
                weapons.blade(pen, "0,-34! 7,-14 4,0! -4,0! -7,-14", dye="gold")


def quiver_on_back(pen, who, body):
    with pen.at(-body.chest * .86, body.top + 46, 1.05, -.36):
        quiver(pen, who)


def cape(pen, who, body):
    """Blown to the rear."""
    at = body.points
    with pen.carved(at("-10,top+4! -.9chest,top+10 -1.25chest,top+80 -1.35chest-40,top+210 -1.3chest-118,top+330 "
                       "-1.2chest-150,660! chest+30,660! .9chest,top+60"), who["cape"], line=2.3, pool=1.1):
        pen.rake(at("-.9chest,top+60 -1.2chest-14,top+230 -1.2chest-110,640"),
                 at("-.3chest,top+120 -.6chest,top+260 -.8chest,640"), 5, 3, (.05, .7, 1, .6), trim=.12)
        pen.band(at("-1.22chest,top+90 -1.31chest-36,top+214 -1.26chest-110,top+330 -1.16chest-142,650"),
                 who["cape_cut"], 7, 1.35, aside=-17, turn=-ACROSS)


# ---- on the chest

def prayer_beads(pen, who, body):
    string = even(line(body.points("-52,top-4 -46,top+60 0,top+112 40,top+66 34,top-2")), pitch=15.5)
    for x, y in string:
        disc(pen, x, y, 8.2, "walnut", None, 1.7)
        pen.bead(x + 2, y - 2.5, 2.2, "light", .9)
    x, y = string[len(string) // 2]
    tassel(pen, x, y + 12, 44, 14, "cinnabar", -2)


def tusks(pen, who, body):
    string = even(line(body.points("-56,top-2 -44,top+44 2,top+74 42,top+46 42,top+2")), 10)
    pen.brush(string, 5, "even")
    pen.brush(string, 2.4, "even", "gold")
    for i, (x, y) in enumerate(string[1:-1]):
        at = partial(points, l=26 + 14 * math.sin((i + .5) / 8 * math.pi))
        with pen.at(x, y):
            with pen.carved(at("-6,-3! 6,-3! 7,.5l 1,l! -4,.5l"), "white" if i % 2 else "cinnabar", line=1.8, pool=.5,
                            grain=0):
                pen.slit(at("0,2 2,.7l"), 1.8)


def silver_collar(pen, who, body):
    """Four rings and a row of pendants."""
    for i, cut in enumerate(("dot", "diamond", "dot", "star")):
        ring = body.points("-30-3i,top-16 -.96r,top+.18r -.62r,top+.78r -4,top+.98r .56r,top+.74r .84r,top+.14r "
                           "20+3i,top-16", i=i, r=44 + 16 * i)
        outline, middle = strip(ring, 14, (.35, .8, 1, 1.15, 1, .8, .35))
        with pen.carved(outline, "silver", line=1.9, pool=.4):
            pen.band(middle, cut, 3.6, 1.35, skip=10)
    for turn in (.35 + .3 * i for i in range(1, 8)):
        with pen.at(89 * math.cos(turn) - 4, body.top - 2 + 106 * math.sin(turn)):
            pen.piece("0,0! 5,13 0,20 -5,13", "silver", line=1.4, pool=0, grain=0)


def fluting(pen, who, body):
    """An upright flute at the lips."""
    with pen.at(body.x + 13 * body.head_size, body.y + 76 * body.head_size, turn=math.radians(46)):
        flute(pen, who)
        tassel(pen, 200, 6, 74, 14, "cinnabar", -8)


def drawn_string(pen, who, body):
    """String and arrow before the chest, from one hand to the other."""
    hand, (x, y) = who["near"]["to"][0], who["far"]["to"]
    for end in (y - 150, y + 150):
        for width, colour in ((3.2, INK), (1.5, weapons.STRING)):
            pen.brush([(x - 44, end), (hand, y)], width, "even", colour)
    with pen.at(hand + 4, y, turn=math.pi / 2):
        weapons.arrow(pen, who, x - hand + 52)


def bells(pen, who, body):
    """At the belt."""
    for i in range(6):
        with pen.at(8 - body.waist + i * body.waist * .36, body.belt + 22 + 6 * math.sin(i * 1.2 + .5)):
            with pen.carved("-9,14! -9,2 0,-8 9,2 9,14!", "gold", line=1.8, pool=.3, grain=0):
                pen.slit("0,-2 0,8", 2)
            pen.bead(0, 16, 3)


BEHIND = {"throne": throne, "horse": horse, "axe": axe}
NECKLACES = {"silver_collar": silver_collar, "prayer_beads": prayer_beads, "tusks": tusks}
BEFORE = {"fluting": fluting, "drawn_string": drawn_string}
