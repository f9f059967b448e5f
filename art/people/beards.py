"""Beards and moustaches; `at` reads a shape in which y is the chin's own length and k that of the beard."""
import math
import random
from functools import partial

from people.curves import line, points
from people.faces import profile
from people.hair import curls, strands
from people.trimmings import ribbon

MOUSTACHES = {  # line and width
    "down": ("11,67.5 4,66 -4,70 -11,80+y -13,94+y", 5.6),
    "up": ("12,68 4,67 -6,70 -16,66 -22,56", 6.0),
    "droop": ("12,67.5 3,66 -6,72 -10,92+y -8,124+y -12,146+y", 6.4),
    "short": ("10.5,68.5 5,67.6 -2,70 -7,74", 2.6),
}


def three_strands(pen, dye, at):
    """Cheek, moustache and chin: the gentleman."""
    ribbon(pen, at("-36,66 -40,92+y -34,116k+y -40,140k+y"), 9, dye, (.5, 1, .8, .05), 1.5, cut=None)
    pen.slit(at("-37,74 -38,96+y -35,116k+y"), 1.6)
    with pen.carved(at("7,93+y -3,98+y -12,98+y -10,120k+y -8,146k+y -12,172k+y! 4,146k+y 9,118k+y"), dye, line=1.6,
                    pool=.3):
        pen.rake(at("-8,100+y -8,130k+y -10,162k+y"), at("6,98+y 5,125k+y -8,164k+y"), 4, 1.6)


def long(pen, dye, at):
    with pen.carved(at("10,89+y 7,98+y -6,90+y -20,78+y -38,60 -45,58! -47,82 -46,112 -36,150k -26,188k -20,222k! "
                       "-8,190k 4,162k 15,128k 17,104"), dye, line=2, pool=.4):
        strands(pen, dye, at("-42,66 -41,105 -30,150k -22,208k"), at("11,96+y 12,122 0,160k -19,208k"), 11,
                kind=(.1, 1, 1, .3), trim=.12)


def bush(pen, dye, at):
    """Wild: flame tongues round the jaw, each bent a little backwards."""
    (x, y, _), (length, _, _) = at("-17,74+y k,0")
    step = 2.15 / 11

    def tongue(angle, across, down=None):
        return x + across * math.cos(angle), y + (down or across) * math.sin(angle)

    edge = at("11,82+y!")
    for i in range(12):
        reach, angle = (58 + 13 * math.sin(i / 11 * math.pi)) * length, .3 + i * step
        edge.append((*tongue(angle + .1, reach), 1))
        if i < 11:
            edge.append((*tongue(angle + step / 2, reach * .7), 1))
    edge += at("-50,50! -41,58 -36,72 -24,76+y -10,67+y 4,67+y! 3,74+y -2,79+y 4,82+y")
    with pen.carved(edge, dye, line=1.9, pool=.3):
        for angle in (.3 + i * step for i in range(11)):
            pen.slit([tongue(angle - .1, 27, 25), tongue(angle, 42), tongue(angle + .08, 60 * length)], 2.2)


def curly(pen, dye, at):
    """Ringlets round a heavy jaw."""
    jaw = at("11,94+y 8,112+y -8,122k+y -32,118k+y -50,98+y -52,64 -44,56 -38,74 -24,86+y -8,84+y 2,87+y")
    with pen.carved(curls(jaw, 6.5, 20), dye, line=1.9, pool=.3):
        pen.field("scale", 5.2, 14, 12, 1.2)


def full(pen, dye, at):
    with pen.carved(at("11,88+y 12,100+y 9,116k+y -4,126k+y -20,118k+y -38,98+y -50,68 -49,48! -42,56 -37,70 -25,78+y "
                       "-10,68+y 3,66+y! 2,74+y -3,80+y 3,83+y"), dye, line=1.9, pool=.3):
        strands(pen, dye, at("-45,60 -34,92 -12,118k+y"), at("7,90+y 8,104+y 1,118k+y"), 9, kind=(.2, 1, 1, .2),
                trim=.1)


def goatee(pen, dye, at):
    with pen.carved(at("9,91+y -2,99+y -12,97+y -10,110k+y -3,126k+y 6,138k+y! 9,118k+y 13,102+y"), dye, line=1.6,
                    pool=.3):
        strands(pen, dye, at("-8,100+y -4,116k+y 5,132k+y"), at("9,95+y 9,110k+y 6,130k+y"), 3, 1.5)


def wisps(pen, dye, at):
    """An old man's, long, thin and forked."""
    for root, tip, width in ((-8, -22, 9), (0, -8, 11), (6, 6, 8)):
        at_wisp = partial(at, a=root, b=tip)
        ribbon(pen, at_wisp("a,96+y a+3,120k+y b+6,146k+y b-4,174k+y"), width, dye, (.7, 1, .7, .05), 1.4, cut=None)
        pen.slit(at_wisp("a,100+y a+3,122k+y b+6,146k+y"), 1.5)
    ribbon(pen, "-36,64 -40,84 -36,104 -42,122", 7, dye, (.5, 1, .7, .05), 1.4, cut=None)


BEARDS = {"three": three_strands, "long": long, "bush": bush, "curly": curly, "full": full, "goatee": goatee,
          "wisps": wisps}
WITH_MOUSTACHE = "three", "long", "bush", "full", "goatee", "wisps"


def stubble(pen, who):
    chance, jaw = random.Random(5), line(profile(who)[13:20], steps=8)
    for _ in range(70):
        x, y = jaw[chance.randrange(len(jaw))]
        part = .62 + chance.random() * .36
        x, y = -10 + (x + 10) * part, 62 + (y - 62) * part
        if y >= 80 or x <= -6:
            pen.brush([(x, y), (x - 1.4, y + 3)], 1.1, "tail", alpha=.75)


def beard(pen, who):
    kind, dye = who.get("beard"), who.get("beard_dye", who.get("hair_dye", "ink"))
    at = partial(points, k=who.get("beard_length", 1), y=who.get("long", 0))
    if kind == "stubble":
        stubble(pen, who)
    elif kind:
        BEARDS[kind](pen, dye, at)
    moustache = who.get("moustache", kind in WITH_MOUSTACHE and "down")
    if moustache:
        shape, width = MOUSTACHES[moustache]
        pen.brush(at(shape), width + 1.6, (.35, 1, .9, .6, .05))
        pen.brush(at(shape), width * .8, (.2, .9, .8, .5, .02), dye)
