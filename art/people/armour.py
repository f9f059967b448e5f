"""Armour of standing figures. Guards serve the small ones too; they are drawn round (0, 0), on the near shoulder."""
import math
from functools import partial

from material import mix
from people.curves import points, strip
from people.dyes import tones
from people.garments import belt, panel, skirt
from people.hats import tiger_head
from people.pen import INK
from people.trimmings import disc, ribbon


def armour(pen, who, body):
    skirt(pen, who, body)
    panel(pen, {"panel": who["dye"], **who}, body, 60)
    for rear in (True, False):
        tasset(pen, who, body, rear)
    at = body.points
    with pen.carved(at("-34,top-2! -.62chest,top+8 -.94chest,top+40 -.92chest,top+92 -waist-.4belly,belt-34 "
                       "-waist-2,belt+4! waist+.8belly,belt+4! waist+1.2belly,belt-44 .84chest+.6belly,top+86 "
                       ".76chest,top+38 .44chest,top+8 18,top!"), who["plate"], line=2.3):
        plates(pen, who, 1.25, lambda x, y: y > body.top + 104)
    BREASTS[who.get("breast", "mirror")](pen, who, body)
    belt(pen, body, 28, who.get("belt", "crimson"), "dot")
    with pen.at(body.waist * .3, body.belt):
        with pen.carved("-25,-14! -10,-20 0,-26! 10,-20 25,-14! 22,12 0,30! -22,12", who["trim"], line=2.1, pool=.6):
            pen.holes([(0, -2)], who["emblem"], 12)
    if "neckerchief" in who:
        with pen.carved(at("-44,top-10! -52,top+8 -30,top+28 4,top+36 34,top+22 36,top-4! 16,top+8 -14,top+8"),
                        who["neckerchief"], line=2.1, pool=.6):
            pen.slit(at("-42,top+4 -14,top+20 28,top+12"), 2.4)
            pen.slit(at("-34,top+14 -8,top+27 18,top+22"), 1.8)


def plates(pen, who, margin, where):
    size, step = who.get("plate_cuts", (7.5, 16.5))
    pen.field(who.get("plate_cut", "scale"), size, step, step * .78, margin, where=where)


def tasset(pen, who, body, rear):
    """Plates before the thigh; their outer edge swings out."""
    leaf = who.get("tasset") == "leaf"
    measures = {"a": -body.waist - 6, "b": body.waist * .02, "l": -31.2, "r": -5.2} if rear else \
        {"a": body.waist * .56, "b": body.waist + 12, "l": 15.4, "r": 48.4}
    at = partial(body.points, m=-19.5 if rear else 33, s=-1 if rear else 1, **measures)
    with pen.carved(at("a,belt-4! b,belt-4! b+.8r+6s,belt+70 b+.8r,belt+130 (a+b)/2+m,belt+186! a+.9l,belt+130 "
                       "a+.6l-2s,belt+66" if leaf else
                       "a,belt-4! b,belt-4! b+.6r,belt+100 b+r,belt+176! (a+b)/2+m,belt+194 a+l,belt+178! "
                       "a+.6l,belt+90"), who["plate"], pool=.9):
        if leaf:  # a light line runs inside its edge
            pen.inline(13, "light")
            pen.inline(9.4, who["plate"])
        plates(pen, who, 1.45 if leaf else 1.25, lambda x, y: y < body.belt + 158)
    if not leaf:
        outline, middle = strip(at("a+l+2,belt+171 (a+b)/2+m,belt+186 b+r-2,belt+169"), 17)
        with pen.carved(outline, who["trim"], line=1.9, pool=.4):
            pen.band(middle, "dot", 3, 1.5)


# ---- breastplates

def board(pen, who, body):
    """Laced to two straps over cloth."""
    at = body.points
    pen.piece(at("-32,top! -.62chest,top+9 -.92chest,top+42 -.9chest,top+70! -.2chest,top+78 .82chest+.5belly,top+68! "
                 ".74chest,top+40 .44chest,top+10 16,top+2!"), who.get("under_dye", who["dye"]), line=2.1, pool=.8)
    for strap in ("-.46chest,top+6 -.44chest,top+40 -.4chest,top+84", ".36chest,top+6 .4chest,top+40 .42chest,top+84"):
        ribbon(pen, at(strap), 19, who["trim"], (1, 1), 2, cut="dot")
    with pen.carved(at("-.8chest,top+68! -.2chest,top+60 .34chest,top+60 .8chest+.4belly,top+66! "
                       ".82chest+.5belly,top+84! .3chest,top+79 -.2chest,top+79 -.82chest,top+86!"), who["trim"],
                    line=2.1, pool=.5):
        pen.band(at("-.78chest,top+77 -.2chest,top+70 .34chest,top+69 .78chest+.4belly,top+75"), "dot", 4.4, 1.4,
                 skip=4)
    for x in (-.4, .42):
        disc(pen, x * body.chest, body.top + 72, 9, who.get("mirror", "silver"), None, 1.8)


def breastplate(pen, who, body, holes=False):
    at = body.points
    with pen.carved(at("-.62chest,top+18! -.2chest,top+34 .26chest,top+32 .6chest,top+16! .74chest,top+62 "
                       ".6chest+.4belly,top+104! .1chest,top+122 -.62chest,top+106! -.76chest,top+62"), who["trim"],
                    pool=.9):
        pen.band(at("-.58chest,top+96 .08chest,top+110 .56chest+.4belly,top+95"), "dot", 2.8, 1.5, skip=4)
        if holes:
            pen.holes([(x, y) for x, y, _ in at("-.46chest,top+62 .52chest,top+58")], who["emblem"], 12)


def mirror(pen, who, x, y, radius, cut):
    dye = who.get("mirror", "silver")
    disc(pen, x, y, radius, dye, None, 2.2)
    disc(pen, x, y, radius * .67, dye, who.get("mirror_cut", cut), 1.6)


def one_mirror(pen, who, body):
    breastplate(pen, who, body, holes=True)
    mirror(pen, who, body.chest * .05, body.top + 68, 25, "plum")


def two_mirrors(pen, who, body):
    """Held by a crossed cord."""
    breastplate(pen, who, body)
    for cord in (".06chest,top+20 .05chest,top+80 .08chest,belt-12",
                 "-.8chest,top+112 .06chest,top+124 .82chest+.4belly,top+108"):
        ribbon(pen, body.points(cord), 13, who.get("cord", "crimson"), (1, 1), 1.9, cut="dot")
    mirror(pen, who, -body.chest * .34, body.top + 66, 25, "star")
    mirror(pen, who, body.chest * .42, body.top + 66, 22, "star")
    disc(pen, body.chest * .07, body.top + 122, 11, who["trim"], "coin", 1.8)


BREASTS = {"board": board, "mirror": one_mirror, "mirrors": two_mirrors}


# ---- shoulder guards

def wing_guard(pen, who):
    """Points that sweep up."""
    for i, dye in ((2, who["plate"]), (1, who["plate"]), (0, who["trim"])):
        at = partial(points, i=i, t=76 - 11 * i)
        with pen.at(0, 24 * i - 8):
            with pen.carved(at("36,4! 30,-24 -8,-34 -44,-30 -t,-52+5i! -62,-8 -40,20 -4,26"), dye, pool=.7):
                if i:
                    pen.slit(at("12-t,-42+5i -46,-12 -8,10 26,2"), 2.6)
                else:
                    pen.holes([(-6, -8)], who["guard_cut"], 13)
                    pen.slit("-67,-45 -52,-18 -34,6", 2.8)


def board_guard(pen, who):
    """A hanging board of plates."""
    with pen.carved("-38,-34! 0,-42 36,-34! 42,52! 0,62 -44,54!", who["plate"], pool=.8):
        for i in range(4):
            pen.band(points("-38,-4+17i 0,2+17i 36,-4+17i", i=i), "lame", 5.4, 1.12, skip=1)
    with pen.carved("-42,-16! -40,-38 0,-47 38,-38 40,-16! 0,-22", who["trim"], line=2.1, pool=.5):
        pen.band("-34,-27 0,-34 33,-27", who["guard_cut"], 5.6, 1.3)


def round_guard(pen, who):
    """A boss with a fringe of plates."""
    with pen.carved("-40,-8! 40,-8! 44,40 24,54! 8,44 -8,58! -24,46 -42,50!", who["plate"], line=2.1, pool=.8):
        pen.field(who.get("plate_cut", "scale"), 6.4, 15, 12, 1.2)
    disc(pen, 0, -12, 39, who["trim"], None, 2.3)
    ring = [i * math.pi / 5 for i in range(10)]
    pen.holes([(28 * math.cos(turn), 28 * math.sin(turn) - 12) for turn in ring], "dot", 3.4)
    pen.holes([(0, -12)], who["guard_cut"], 14)


def petal_guard(pen, who):
    """Five leaves."""
    for i, turn in enumerate((-1.15, 1.15, -.58, .58, 0)):
        with pen.at(0, -30, turn=turn):
            with pen.carved("-11,0! -24,34 -18,62 0,80! 18,62 24,34 11,0!", who["trim" if i % 2 else "plate"], line=2.1,
                            pool=.7):
                pen.slit("0,12 0,40", 2.4)
                pen.holes([(0, 58)], "dot", 4)
    with pen.carved("-34,-18! -30,-38 0,-47 30,-38 34,-18! 0,-4", who["trim"], line=2.1, pool=.6):
        pen.holes([(0, -25)], who["guard_cut"], 11)


def rows(pen, who):
    """Three rows of plates, the lowest undermost."""
    for i in (2, 1, 0):
        at = partial(points, i=i, w=40 + 5 * i)
        with pen.at(0, 25 * i - 16):
            with pen.carved(at("-w,6! -.8w,-18+4i 0,-26+4i .8w,-18+4i w,6! .95w,24 0,34 -.95w,24"), who["plate"],
                            line=2.1, pool=.7):
                pen.band(at("-.82w,16 0,24 .82w,16"), "lame", 5.6, 1.15, skip=3)


def cloud_guard(pen, who):
    rows(pen, who)
    with pen.carved("-42,-8! -38,-34 0,-46 38,-34 42,-8! 20,2 0,14! -20,2", who["trim"], line=2.1, pool=.7):
        pen.holes([(0, -18)], who["guard_cut"], 13)
        pen.holes([(-25, -16), (25, -16)], "dot", 3.4)


def tiger_guard(pen, who):
    """A tiger's head that bites the arm; the other shoulder has clouds."""
    rows(pen, who)
    with pen.at(-6, -2, .66, -.62, mirrored=True):
        tiger_head(pen, who["tiger"], mix(tones(who["tiger"])[2], INK, .35), "white")


GUARDS = {"wing": wing_guard, "board": board_guard, "round": round_guard, "petal": petal_guard, "cloud": cloud_guard,
          "tiger": tiger_guard}


def guard(pen, who, far=False):
    kind = who.get("guard", "cloud")
    GUARDS["cloud" if far and kind == "tiger" else kind](pen, who)
