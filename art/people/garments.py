"""Robes, dresses and bare trunks of standing figures, with belts, panels and collars."""
import math
import random
from functools import partial

from material import rgb
from people.curves import even, line, points, sideways, strip
from people.dyes import skin
from people.emblems import emblem
from people.hair import fur
from people.pen import INK
from people.trimmings import disc, ribbon, tassel

ACROSS = math.pi / 2  # emblems stand upright in what hangs down
FOLDS = .05, .6, 1, .7


def trimmed(pen, shape, width, dye, cut, size, gap=1.3, skip=0.0, line=1.9, turn=0.0, widths=(1, 1)):
    """A strip of cloth with a row of cuts along it."""
    outline, middle = strip(shape, width, widths)
    with pen.carved(outline, dye, line=line, pool=.5):
        pen.band(middle, cut, size, gap, skip=skip, turn=turn)


def belt(pen, body, height, dye, buckle="plum", cut="coin"):
    at = partial(body.points, h=height / 2, front=body.waist + .8 * body.belly)
    with pen.carved(at("-waist-3,belt-h! -.3waist,belt-h+5 .4front,belt-h+4 front+3,belt-h-2! front+5,belt+h-2! "
                       ".4front,belt+h+4 -.3waist,belt+h+5 -waist-5,belt+h!"), dye, line=2.1, pool=.5):
        pen.band(at("-waist,belt -.3waist,belt+5 .4front,belt+4 front,belt-2"), cut, height * .2, 1.35, skip=5)
    if buckle:
        disc(pen, (body.waist + .8 * body.belly) * .34, body.belt + 3, height * .62, "jade", buckle, 2)


def pendant(pen, x, y, dye, tuft):
    pen.brush([(x, y), (x - 1, y + 24)], 2.2, "even", rgb("7E2A1F"))
    disc(pen, x - 1, y + 34, 12, dye, "coin", 1.9)
    tassel(pen, x - 2, y + 50, 62, 15, tuft, -4)


def skirt(pen, who, body):
    """Quiet, with long folds; a woven band ends the picture at the knee."""
    at = body.points
    with pen.carved(at("-waist-1,belt-8! -hip-4,belt+70 -hip-32,belt+170 -hip-58,664! hip+36,664! hip+12,belt+160 "
                       ".96hip,belt+66 .94waist,belt-8!"), who.get("skirt", who["dye"]), line=2.3, pool=1.1):
        pen.rake(at("-.8waist,belt+30 -hip,belt+120 -hip-40,650"), at(".7waist,belt+30 .9hip,belt+120 hip+22,650"), 7,
                 2.6, FOLDS, trim=.2)
        if who["body"] != "armour":
            knee_band(pen, who)


def knee_band(pen, who):
    if who.get("hem", True):
        with pen.carved("-320,538! -160,553 0,558 160,553 320,538! 320,578! 160,593 0,598 -160,593 -320,578!",
                        who["trim"], line=2, pool=.5):
            pen.band("-320,558 -160,573 0,578 160,573 320,558", who["trim_cut"], 9.5, 1.45)


def panel(pen, who, body, width, belly=0.0, cut=None):
    """Hangs before the skirt."""
    if "panel" not in who:
        return
    with pen.at(body.waist * .3 + body.belly * belly):
        at = partial(points, w=width, y=body.belt)
        with pen.carved(at("-.42w,y! .42w,y! .56w,700! -.5w,700!"), who["panel"], line=2.1, pool=.8):
            pen.slit(at("-.3w,y+6 -.36w,700"), 2.2, "even")
            pen.slit(at(".3w,y+6 .42w,700"), 2.2, "even")
            pen.band(at("0,y+10 .03w,700"), cut or who["panel_cut"], width * .2, 1.45, turn=-ACROSS)


# ---- robe

TRUNK = ("-32,top-8! -.64chest,top+2 -.98chest,top+30 -chest,top+84 -waist-.3belly,belt-40 -waist-2,belt+2! "
         "waist+.8belly,belt+2! waist+1.25belly,belt-46 .86chest+.7belly,top+86 .78chest,top+34 .46chest,top+4 "
         "16,top-6!")


def robe(pen, who, body):
    skirt(pen, who, body)
    panel(pen, who, body, 62, .5)
    with pen.carved(body.points(TRUNK), who["dye"], line=2.3):
        if "cloth_cut" in who:
            pen.field(who["cloth_cut"], *who.get("cloth_cuts", (7, 30)), margin=1.7)
    lapels(pen, who, body)
    belt(pen, body, 26, who.get("belt", "ink"), cut=who.get("belt_cut", "dot"))
    if "pendant" in who:
        pendant(pen, -body.waist * .35, body.belt + 14, who["pendant"], who.get("tuft", "cinnabar"))


def lapels(pen, who, body):
    """The wearer's left lapel lies over the right one, also when the figure is turned round."""
    width = who.get("lapel", 30)
    under = "-35,top-14 -22,top+14 6,top+42", "-42,top-8 -32,top+18 -4,top+58"
    over = "22,top-14 10,top+20 -24,top+64", "34,top-10 22,top+30 -16,top+88 -.82waist,belt-6"
    if who.get("facing", 1) < 0:
        under = "22,top-14 14,top+14 -8,top+42", "32,top-8 24,top+18 0,top+58"
        over = "-35,top-14 -26,top+20 6,top+64", "-44,top-10 -34,top+30 4,top+88 .86waist,belt-6"
    pen.piece(strip(body.points(under[0]), 20)[0], who.get("inner", "white"), line=1.8, pool=.3)
    outline, middle = strip(body.points(under[1]), 21)
    with pen.carved(outline, who["trim"], line=1.9, pool=.5):
        pen.slit(middle[3:-3], 1.8, "even")
    pen.piece(strip(body.points(over[0]), 20)[0], who.get("inner", "white"), line=1.8, pool=.3)
    trimmed(pen, body.points(over[1]), width, who["trim"], who["trim_cut"], width * .23, skip=8, line=2.1, turn=ACROSS,
            widths=(.85, 1, 1, 1))


# ---- dress

def dress(pen, who, body):
    at = partial(body.points, high=body.belt - 34)  # its waist
    with pen.carved(at("-waist-2,high-4! -hip-6,high+90 -hip-30,high+190 -hip-70,664! hip+52,664! hip+14,high+180 "
                       "hip-2,high+84 .92waist,high-4!"), who.get("skirt", who["dye"]), line=2.3, pool=1.1):
        pen.rake(at("-.84waist,high+26 -hip-2,high+130 -hip-56,655"), at(".8waist,high+26 hip,high+130 hip+40,655"), 9,
                 2.4, FOLDS, trim=.18)
        if "skirt_cut" in who:
            pen.field(who["skirt_cut"], *who.get("skirt_cuts", (9, 46)), margin=1.5,
                      where=lambda x, y: body.belt + 36 < y < 530)
        knee_band(pen, who)
    with pen.carved(at("-28,top-4! -.62chest,top+6 -.96chest,top+34 -.9chest,top+80 -waist-1,high! .94waist,high! "
                       ".86chest,top+84 .76chest,top+36 .44chest,top+6 14,top-2!"), who["dye"], line=2.3, pool=.9):
        if "cloth_cut" in who:
            pen.field(who["cloth_cut"], *who.get("cloth_cuts", (6, 26)), margin=1.7)
    neckline(pen, who, at)
    sash(pen, who, at, body.waist * .3, body.belt - 34)


def neckline(pen, who, at):
    pen.piece(at("-30,top-6! 16,top-4! .22chest,top+30 -4,top+66! -26,top+34"), skin(who), line=0, pool=0, grain=.4)
    laps = "-36,top-10 -30,top+26 0,top+70", "24,top-8 22,top+26 -8,top+72 -.7waist,high-4"
    if who.get("facing", 1) < 0:
        laps = "24,top-8 20,top+26 -4,top+70", "-36,top-10 -30,top+26 0,top+72 .74waist,high-4"
    for lap in laps:
        trimmed(pen, at(lap), 20, who["trim"], who["trim_cut"], 5.4, skip=6, turn=ACROSS, widths=(.8, 1, 1))


def sash(pen, who, at, x, high):
    with pen.carved(at("-waist-4,high-14! -.2waist,high-9 .96waist,high-15! waist,high+30! -.1waist,high+37 "
                       "-waist-7,high+31!"), who.get("sash", "cinnabar"), line=2.1, pool=.6):
        pen.band(at("-waist,high+8 -.1waist,high+14 .96waist,high+7"), who.get("sash_cut", "star"), 6.5, 1.4, skip=5)
    dye = who.get("ribbon", who["trim"])
    with pen.at(x, high):
        ribbon(pen, "0,14 -10,90 4,170 -14,262", 17, dye, (.6, 1, 1, 1), 1.9, cut="dot")
        ribbon(pen, "4,14 18,80 14,140 26,206", 15, dye, (.6, 1, 1, 1), 1.9, cut="dot")
        disc(pen, 2, 12, 13, "jade", "coin", 2)


# ---- bare trunk, with a vest, a pelt or a monk's cloth

def wild(pen, who, body):
    skirt(pen, who, body)
    panel(pen, who, body, 66, .5)
    with pen.carved(body.points("-36,top-10! -.62chest,top+2 -.98chest,top+32 -.96chest,top+90 -waist-.3belly,belt-40 "
                                "-waist-2,belt+4! waist+.8belly,belt+4! waist+1.25belly,belt-46 "
                                ".88chest+.7belly,top+92 .8chest,top+34 .48chest,top+4 20,top-8!"), skin(who),
                    line=2.3, pool=.8):
        muscles(pen, body)
        if "tattoo" in who:
            tattoo(pen, who["tattoo"], body)
    OVER_THE_SKIN[who["vest"]](pen, who, body)
    belt(pen, body, 30, who.get("belt", "crimson"), cut=who.get("belt_cut", "dot"))


def muscles(pen, body):
    at = body.points
    for shape, width, alpha in (("-.6chest,top+86 -.2chest,top+112 .1chest,top+100", 2.6, .8),
                                (".16chest,top+100 .46chest,top+110 .78chest,top+82", 2.6, .8),
                                (".13chest,top+50 .11chest,top+110 .1chest,belt-16", 1.8, .6),
                                ("-30,top+20 -2,top+32 .1chest,top+30", 2, .6)):
        pen.brush(at(shape), width, alpha=alpha)
    if body.belly > 10:
        pen.brush(at("-.6waist,belt-30 .2waist,belt-16 waist+.7belly,belt-34"), 2.2, alpha=.6)
        pen.bead(body.waist * .35 + body.belly * .4, body.belt - 52, 3.4)


def tattoo(pen, kind, body):
    """An emblem that is dyed blue instead of cut."""
    pen.c.new_path()
    for j in range(4):
        for i in range(6):
            emblem(pen.c, kind, -body.chest * .7 + i * 27 + j % 2 * 13, body.top + 44 + j * 21, 11)
    pen.dip(rgb("24506B"), .78)
    pen.c.fill()


def vest(pen, who, body):
    at = body.points
    for side in ("-36,top-10! -.62chest,top+2 -chest,top+32 -chest,top+90 -waist-4,belt+4! -.24waist,belt+6! "
                 "-.16chest,top+100 -24,top+30",
                 "20,top-8! .48chest,top+4 .82chest,top+34 .9chest+.7belly,top+92 waist+2+1.25belly,belt-46 "
                 "waist+3+.8belly,belt+4! .74waist,belt+5! .54chest,top+96 26,top+26"):
        with pen.carved(at(side), who["dye"], line=2.3, pool=.9):
            if "cloth_cut" in who:
                pen.field(who["cloth_cut"], *who.get("cloth_cuts", (6, 22)), margin=1.5)
    for edge in ("-32,top-12 -24,top+30 -.16chest,top+100 -.24waist,belt+4",
                 "18,top-10 26,top+26 .54chest,top+96 .74waist,belt+4"):
        trimmed(pen, at(edge), 19, who["trim"], "dot", 4.4, 1.4, 5, turn=ACROSS, widths=(.9, 1, 1, 1))


def pelt(pen, who, body):
    """A spotted skin across one shoulder."""
    edge = body.points("-40,top-8 -.7chest,top+2 -1.02chest,top+40 -.98chest,top+110 -waist-6,belt .4waist,belt+4 "
                       "1.02waist+.8belly,belt-6 .9waist,belt-46 .28chest,top+86 -16,top+24")
    chance = random.Random(2)
    with pen.carved(fur(edge, 5, 46, 8), who["pelt"], line=2, pool=.9):
        pen.dip(INK, .88)
        pen.c.set_line_width(3.6)
        for j in range(14):
            for i in range(12):
                x, y = i * 23 + j % 2 * 11 - 130 + chance.random() * 5, 180 + j * 20 + chance.random() * 5
                pen.c.new_path()
                pen.c.arc(x, y, 6.2, .4 + chance.random(), 5.4 + chance.random() * .6)
                pen.c.stroke()


def monks_cloth(pen, who, body):
    """From the near shoulder to the far hip; long seams run along it, short ones across."""
    at = body.points
    with pen.carved(at("-42,top-10! -.66chest,top -chest,top+34 -chest,top+96 -waist-4,belt+4! waist+3+.8belly,belt+4! "
                       "waist+2+1.2belly,belt-50! .36chest,top+88 -8,top+26"), who["dye"], line=2.3, pool=.9):
        drape = even(line(at("-34,top-2 -4,top+34 .36chest,top+94 waist+10,belt-40")), 40)
        aside = sideways(drape)
        for j, distance in enumerate((24, 50, 76, 102)):
            pen.slit(drape - aside * distance, 2, "even")
            for i in range(3 + j % 2 * 4, 40, 9):
                pen.slit([drape[i] - aside[i] * (distance - 23), drape[i] - aside[i] * (distance - 3)], 1.9, "even")
    trimmed(pen, at("-38,top-8 -6,top+30 .36chest,top+90 waist+1.2belly,belt-48"), 20, who["trim"], "dot", 3.6, 1.5, 4,
            line=2)




OVER_THE_SKIN = {"vest": vest, "pelt": pelt, "monk": monks_cloth}
