"""Arms, legs and trunks of the battle figures; far ones are darker."""
import math
from functools import partial

from material import rgb
from people import armour, emblems
from people.curves import even, line, points
from people.pen import GLOW, INK
from people.small import ARMOUR, darker, light_in, scattered, tone

TATTOO = rgb("24506B")
NECKLACES = {"prayer_beads": ("walnut", 1.9), "tusks": ("white", 1.6)}  # dye and size of a bead


# ---- legs

def leg(pen, wear, limb, near):
    dye = tone(wear["trousers"]) if near else darker(wear["trousers"], .28)
    at = partial(points, b=wear["bulk"] ** .5)
    with pen.along(limb.root, limb.joint) as length:
        pen.piece(at("-7b,-2! 7b,-2! 6.6b,.6l 5.4b,l+3 -5.8b,l+3 -7b,.5l", l=length), dye, cut=False, pool=.25)
    with pen.along(limb.joint, limb.end) as length:
        with pen.carved(at("-5.8b,-4 0,-5.4 5.6b,-4 6b,.3l 4.4,l-4! -4.8,l-4! -6.4b,.35l", l=length), dye, cut=False,
                        pool=.25):
            if wear["trousers"] != wear["flesh"]:
                pen.slit([(-2.6, 1), (-3, .3 * length), (-2, length - 12)], 1.1, light_in(dye), .8)
                pen.slit([(2.2, 0), (2, .3 * length), (1.4, length - 12)], 1.1, light_in(dye), .8)
    boot(pen, wear, limb, near)


def boot(pen, wear, limb, near):
    """Its shaft follows the shin, the foot its own tilt: the thick white sole of the theatre, or a soft shoe."""
    dye, trim = (tone(wear[key]) if near else darker(wear[key]) for key in ("boot", "trim"))
    at = partial(points, w=4.7 if wear["soft"] else 5.7)
    with pen.along(limb.joint, limb.end) as length:
        with pen.carved(at("-w,l-14! w,l-14! .86w,l-5 .9w,l+1.4 0,l+3 -.92w,l+1.4 -.88w,l-6", l=length), dye, cut=False,
                        pool=.15):
            pen.line([(-8, length - 11), (8, length - 11)], trim, 1.4)
    with pen.at(*limb.end, limb.tilt):
        if not wear["soft"]:
            with pen.carved("-5.6,-3 0,-5.4 5.2,-3.6 9,-2 14.4,-3.6 15.8,0 14,3.2! -5.4,3.2!", dye, cut=False, pool=.1):
                pen.line("3,0 6,-1.2 9.4,.4 12.4,-1", "grey")
            pen.piece("-5,3! 13.8,3! 12.2,6.6! -4.2,6.6!", "white", cut=False, pool=0)
            return
        pen.piece("-4.8,-3 0,-5 4.4,-3.4 7.4,-.4 11.6,.2 13.4,3 12.2,5.2! -4.6,5.2! -5.2,1", dye, cut=False, pool=.2)
        pen.piece("-4.6,4.4! 12.2,4.4! 11,6.6! -4.6,6.6!", "white", cut=False, pool=0)
        if wear["woman"]:
            pen.dot(13, .4, 2, "pale" if wear["boot"] == "cinnabar" else "cinnabar")


# ---- arms

def hand(pen, wear, limb, closed):
    (x, y), (elbow_x, elbow_y) = limb.end, limb.joint
    with pen.at(x, y, math.degrees(math.atan2(y - elbow_y, x - elbow_x))):
        if not closed:
            pen.piece("-2.6,-2.9 2.4,-3.3 9.6,-2.9! 10.4,-1! 4.4,-.4! 5,1.6 2.6,3.7 -2.6,3", wear["flesh"], cut=False,
                      pool=.1)
            return
        with pen.carved("-2.6,-2.8 1.6,-3.4 4,-2 4.2,1.6 2,3.6 -2.6,3", wear["flesh"], cut=False, pool=.1):
            pen.line("1.4,-1 4.4,-1", width=.6)
            pen.line("1.4,1 4.4,1", width=.6)


def arm(pen, wear, limb, near):
    shade = tone if near else darker
    if wear["sleeves"] == "wide":
        wide_sleeve(pen, wear, limb, shade, near)
    else:
        tight_sleeve(pen, wear, limb, shade)
    if near and wear["body"] == "armour":
        with pen.along(limb.root, limb.joint), pen.large(.25 * wear["bulk"] ** .5) as large:
            with large.at(0, 10):
                armour.guard(large, wear)
    elif near and wear["sleeves"] == "tight":
        pen.joint(limb.root)
    if near:
        pen.joint(limb.joint, 1.7 if wear["sleeves"] == "wide" else 1.5)


def tight_sleeve(pen, wear, limb, shade):
    bare = wear["sleeves"] == "bare"
    dye = shade(wear["flesh"] if bare else wear["sleeve"])
    width = 4.4 if wear["woman"] else 5.2
    at = partial(points, w=width, v=width * wear["bulk"] ** .5)
    with pen.along(limb.joint, limb.end) as length:
        pen.piece(at("-v,-3 0,-5 v,-3 .95w,.4l 3.6,l-1! -3.8,l-1! -w,.4l", l=length), dye, cut=False, pool=.25)
        if wear["bracer"]:
            with pen.carved(at("-.95w,.42l! .95w,.42l! 4.6,l-1.4! -4.6,l-1.4!", l=length), shade(wear["bracer"]),
                            cut=False):
                pen.line([(-5, .7 * length), (5, .7 * length)], light_in(wear["bracer"]))
    with pen.along(limb.root, limb.joint) as length:
        pen.piece(at("-v,-3 0,-5.6 v,-3 1.04v,.5l .9w,l+3 0,l+4.4 -.9w,l+3 -1.04v,.5l", l=length), dye, cut=False)


def wide_sleeve(pen, wear, limb, shade, near):
    """Hangs from the forearm, the less the steeper that points."""
    dye, pattern = shade(wear["trunk"]), cloth_pattern(wear) if near else None
    (elbow_x, elbow_y), (x, y) = limb.joint, limb.end
    length = math.dist(limb.joint, limb.end) or 1
    along_x, along_y = (x - elbow_x) / length, (y - elbow_y) / length
    up_x, up_y = (-along_y, along_x) if along_x < 0 else (along_y, -along_x)
    steep = abs(along_y)
    upper = x - along_x + up_x * 5, y - along_y + up_y * 5
    middle = x - along_x * 2 - up_x * 3, y - along_y * 2 - up_y * 3 + 2
    low = (x - along_x * (4 + 6 * steep) - 9 * steep - up_x * 2, y - along_y * (3 + 2 * steep) + 22 - 11 * steep)
    at = partial(points, b=wear["bulk"] ** .5)
    with pen.along(limb.root, limb.joint) as upper_arm:
        pen.piece(at("-6.2b,-2 0,-6 6.2b,-2 7,.5l 7.4,l+2 0,l+7 -7.6,l+2 -7.4,.5l", l=upper_arm), dye, cut=False,
                  pattern=pattern)
    shape = [(elbow_x + up_x * 6.4 - along_x * 3, elbow_y + up_y * 6.4 - along_y * 3), (*upper, 1), middle, (*low, 1),
             ((elbow_x + low[0]) / 2 - along_x * 2, (elbow_y + low[1]) / 2 + 3),
             (elbow_x - up_x * 6.4 - along_x * 5, elbow_y - up_y * 6.4 - along_y * 5)]
    with pen.carved(shape, dye, cut=False, pattern=pattern):
        hem = [upper, middle, low]
        pen.line(hem, shade(wear["trim"]), 5.4)
        pen.line([(x - along_x * 4.4, y - along_y * 4.4) for x, y in hem], width=.9)


def cloth_pattern(wear):
    return scattered(wear["cloth_cut"]) if "cloth_cut" in wear else None


# ---- trunk

WOMAN = ("-7.4,3! -6.4,-8 -9,-20 -10.6,-30 -7,-36.4 -1.6,-39.4! 5,-39.4! 8.6,-35 12.6,-27 10.4,-18 7+belly,-9 "
         "8.4+belly,3!")
MAN = ("-9.4,3! -9.8,-8 -12,-20 -13.6,-31 -9.4,-37.6 -2,-40.4! 6,-40.4! 10.4,-36.4 14.2,-27 13+.7belly,-15 "
       "10.4+belly,-6 10.6+.8belly,3!")


def trunk(pen, wear, place):
    body, bulk = wear["body"], wear["bulk"]
    with pen.at(place.x, place.y, place.turn, bulk):
        pattern = ARMOUR[wear.get("plate_cut", "scale")] if body == "armour" else cloth_pattern(wear)
        pen.piece(points(WOMAN if wear["woman"] else MAN, belly=wear["belly"]),
                  wear["flesh"] if body == "wild" else wear["trunk"], cut=body != "wild",
                  pattern=None if body == "wild" else pattern)
        CLOTHES[body](pen, wear)
        necklace(pen, wear.get("necklace"))
        belt(pen, wear)


def round_plate(pen, x, y, radius, dye, bulk, heart=.55):
    """Stays round in a broad figure."""
    with pen.at(x, y, wide=1 / bulk):
        pen.dot(0, 0, radius, dye)
        pen.dot(0, 0, radius * heart, GLOW, ink=False)


def breastplate(pen, wear):
    trim, kind, mirror = wear["trim"], wear.get("breast", "mirror"), wear.get("mirror", "silver")
    if kind == "board":
        with pen.carved("-12.6,-26! 0,-24 13.8,-27! 13.6,-21.6! 0,-18.6 -12,-20.6!", trim, cut=False):
            for i in range(6):
                pen.dot(4.4 * i - 9, -22.4, .9, light_in(trim), ink=False)
        pen.line("-6.6,-38 -6,-25", trim, 3.4)
        pen.line("6,-38 6.6,-25", trim, 3.4)
    else:
        pen.piece("-9.6,-31! -4,-39! 6,-39! 11.6,-31! 9.6,-23 3,-19.4 -4,-20.4 -8.6,-25" if wear["woman"] else
                  "-12,-33! -4,-40! 7,-40! 13,-32! 11,-23 4,-18.6 -4,-19 -10.6,-24", trim, cut=False)
        for x, radius in ((4, 4 if wear["woman"] else 5),) if kind == "mirror" else ((-3.4, 4.1), (7.6, 4.1)):
            round_plate(pen, x, -28, radius, mirror, wear["bulk"])
    if "neckerchief" in wear:
        pen.piece("-8,-38! -3,-41.4! 7,-41! 10.4,-36.4 4,-32.6 -4,-34", wear["neckerchief"], cut=False)


def lapel(pen, wear):
    trim = wear["trim"]
    with pen.carved("-4,-40! 1.4,-40! 3.4,-31 -1,-19 -7,-6! -2,-6! 4.6,-18 9.6,-29 7,-40! 4.4,-36", trim, cut=False):
        for i in range(5):
            pen.dot(6.4 - 2.4 * i, 5.6 * i - 31, 1, light_in(trim), ink=False)
    pen.line("4.2,-39 5,-34.6 7.4,-39", "white", 1.5)


def soldiers_vest(pen, wear):
    """With the round badge of all soldiers."""
    trim = wear["trim"]
    pen.piece("-3,-41! 2,-40! 5,-33 3,-6! 6.6,-6! 9.6,-32 7,-41! 4.6,-37", trim, cut=False)
    pen.dot(-3.4, -22, 6.2, trim)
    pen.dot(-3.4, -22, 4, GLOW, ink=False)
    pen.dot(-3.4, -22, 1.6, wear["trunk"], ink=False)


OVER_THE_SKIN = {
    "vest": "-9.6,3! -10.2,-8 -12.4,-20 -14,-31 -9.6,-38 -2,-41! 2.6,-40.4! 3.4,-30 1.6,-14 1.8,3!",
    "pelt": "-9.6,3! -10.4,-8 -12.6,-20 -14.2,-31 -9.8,-38 -2,-41! 3,-36 7,-27 12.4,-17 10.8,-6 11,3!",
    "monk": "-9.6,3! -10.4,-8 -12.6,-20 -14.2,-31 -9.8,-38 -2,-41! 4,-34 8,-24 13.4,-15 11,-6 11,3!",
    "strap": "-12.6,-30! -8,-36.4! 11,-9! 9.6,-3!",
}


def bare_chest(pen, wear):
    kind = wear["vest"]
    pen.line("12,-24 6,-21 1,-23")
    pen.line([(11 + wear["belly"], -12), (5, -13)], width=.7)
    if "tattoo" in wear:
        pen.c.new_path()
        for x, y in ((5, -30), (9.6, -27), (7, -17)):
            emblems.emblem(pen.c, wear["tattoo"], x, y, 3)
        pen.dip(TATTOO, .8)
        pen.c.fill()
    shape = OVER_THE_SKIN[kind]
    with pen.carved(shape, wear["pelt"] if kind == "pelt" else wear["trunk"], cut=False,
                    pattern=cloth_pattern(wear) if kind == "vest" else None):
        if kind == "pelt":
            spots(pen)
    if kind in ("vest", "monk"):
        edge = [point[:2] for point in points(shape)[5:-1]]
        pen.line(edge, width=4.6)
        pen.line(edge, wear["trim"], 3)


def spots(pen):
    pen.dip(INK, .85)
    pen.c.set_line_width(.9 * pen.thin)
    for j in range(8):
        for i in range(5):
            pen.c.new_sub_path()
            pen.c.arc(5.2 * i + j % 2 * 2.4 - 10, 5.2 * j - 35, 1.4, .6, 5.6)
    pen.c.stroke()


CLOTHES = {"armour": breastplate, "robe": lapel, "dress": lapel, "vest": soldiers_vest, "wild": bare_chest}


def necklace(pen, kind):
    if kind == "silver_collar":
        for i in range(3):
            ring = points("-8-i,-37+2i -2,-32.4+3.4i 6,-31.6+3.4i 11+.6i,-36+2i", i=i)
            pen.line(ring, width=3.4)
            pen.line(ring, "silver", 2)
    elif kind:
        dye, radius = NECKLACES[kind]
        for x, y in even(line("-6,-39 -1,-27 6,-21 10.6,-30 9,-38"), 12).tolist():
            pen.dot(x, y, radius, dye)


def belt(pen, wear):
    width, high, belly = 8.6 if wear["woman"] else 11, 4 if wear["body"] == "dress" else 0, wear["belly"]
    at = partial(points, w=width, h=high, b=.9 * belly)
    pen.piece(at("-w,-7-h! 0,-6-h w+b,-8-h! w+.4+b,0! 0,2.4 -w,1.4!"), wear["belt"], cut=wear["trim"])
    if wear["body"] == "armour":
        pen.piece(at(".1w,-8! .5w,-9.4 .95w,-8.2! .86w,-3 .95w,1.6! .5w,2.6 .1w,2! .2w,-3"), wear["trim"], cut=False)
        pen.emblem(wear["emblem"], width * .54, -3.4, 2.4, wear["trim"])
    else:
        round_plate(pen, width * .5 + belly * .7, -3 - high * .5, 3.1, "gold" if wear["belt"] == "jade" else "jade",
                    wear["bulk"], .4)
    for i in range(5 if wear.get("bells") else 0):
        pen.dot(4 * i - 8, 4 + i % 2, 1.9, "gold")
