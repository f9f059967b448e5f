"""The divine beasts from nose to tail. They look to the right and stand on y = 0, over x = 0."""
import math

from material import mix
from beasts.heads import HEADS
from beasts.parts import claws, curls, plated, tuft, wing
from people.curves import sideways, strip
from people.dyes import tones
from people.trimmings import disc, pheasant


def dark(dye):
    """The dye of what lies behind."""
    return tuple(mix(tone, "ink", .34) for tone in tones(dye))


# ---- on four feet

def marks(pen, row):
    """Cut into the piece that is being carved."""
    kind = row.get("marks")
    if kind == "stripes":
        for x in range(-150, 140, 24):
            pen.brush([(x, -226), (x + 8, -190), (x - 4, -164)], 9, "tail")
            pen.brush([(x + 12, -96), (x + 6, -118), (x + 14, -136)], 7, "tail")
    elif kind:
        pen.field(kind, 7.5, 22, turn=math.pi if kind == "scale" else 0)


def fore_leg(pen, row, dye):
    with pen.carved("52,-176 46,-128 64,-84 60,-46 52,-20! 50,0! 112,0! 110,-20 96,-30! 94,-52 108,-88 128,-126 "
                    "126,-176 92,-204", dye, line=2.1, pool=.8):
        pen.holes([(88, -158)], "cloud", 17)
        pen.slit("78,-118 82,-84 76,-48", 2.6)
    claws(pen, 104, 0)
    tuft(pen, 60, -62, -1.2, 46, row["mane"], 2)


def hind_leg(pen, row, dye):
    with pen.carved("-154,-168 -158,-116 -120,-90 -98,-74! -118,-56 -132,-34 -126,-16! -120,0! -56,0! -58,-18 "
                    "-76,-28! -84,-38 -62,-60 -46,-94 -46,-142 -78,-186 -122,-194", dye, line=2.1, pool=.8):
        pen.holes([(-102, -142, math.pi)], "cloud", 21)
        pen.slit("-78,-98 -86,-70 -104,-46", 2.6)
    claws(pen, -64, 0)
    tuft(pen, -124, -58, -1.3, 52, row["mane"], 2)


def tail(pen, row):
    way, kind = "-140,-172 -186,-160 -206,-206 -182,-254 -196,-300", row.get("tail", "flame")
    outline, middle = strip(way, 22, (1, .9, .8, .7))
    with pen.carved(outline, row["dye"], line=2, pool=.7):
        if kind == "ringed":
            aside = sideways(middle) * 13
            for k in range(3, 46, 7):
                pen.brush([tuple(middle[k] + aside[k]), tuple(middle[k] - aside[k])], 8, "even")
        pen.slit(middle[4:-4], 2.4)
    if kind != "ringed":
        tuft(pen, -194, -286, -.2, 84, row["mane"], 5, .38)


def quadruped(pen, row):
    dye, far = row["dye"], dark(row["dye"])
    tail(pen, row)
    if "wings" in row:
        wing(pen, 56, -196, 176, [dark(one) for one in row["wings"]], -.6)
    with pen.at(38, 0):
        hind_leg(pen, row, far)
    with pen.at(92, -166, turn=-.62):
        with pen.at(-74, 160):
            fore_leg(pen, row, far)
    with pen.carved("-144,-166 -134,-208 -88,-224 -30,-208 30,-212 84,-240 126,-218 134,-166 108,-120 50,-104 -10,-116 "
                    "-64,-104 -116,-116", dye, line=2.2, pool=.9):
        marks(pen, row)
    pen.piece("-96,-112 -40,-122 10,-124 60,-114 96,-124 60,-98 -10,-108 -62,-98", row.get("belly", "pale"),
              line=1.8, pool=.5)
    for x, y in ((-112, -214), (-88, -218), (-62, -212), (-36, -206), (-10, -206), (16, -208), (42, -216)):
        if row.get("spine", True):
            tuft(pen, x, y, -.5, 34, row["mane"], 1)
    hind_leg(pen, row, dye)
    fore_leg(pen, row, dye)
    if "wings" in row:
        wing(pen, 44, -190, 190, row["wings"], -1.0)
    head = row.get("head", "beast")
    if head == "dragon":
        with pen.carved("54,-190 70,-250 110,-284! 160,-250! 148,-206 132,-170 92,-160", dye, line=2.1, pool=.8):
            pen.field("scale", 7, 18, turn=math.pi)
        for k in range(4):
            tuft(pen, 62 + 9 * k, -214 - 19 * k, -1.2, 52, row["mane"], 2)
        place = 118, -262, .9
    else:
        if row.get("ruff", True):
            ruff(pen, row)
        place = 104, -238, 1.0
    for aside, up, turn in ((-64, -26, -.42), (46, 34, .34))[:row.get("heads", 1) - 1]:
        with pen.at(place[0] + aside, place[1] + up, .86, turn):
            HEADS[head](pen, {**row, "dye": dark(dye)})
    with pen.at(*place):
        HEADS[head](pen, row)


def ruff(pen, row):
    """Curls all round the face."""
    places = [(122 + 84 * math.cos(a), -218 + 78 * math.sin(a), 1.1) for a in
              (k * math.pi / 7 + 1.0 for k in range(10))]
    curls(pen, places, row["mane"], 23)
    curls(pen, [(126 + 58 * math.cos(a), -218 + 56 * math.sin(a)) for a in (k * math.pi / 5 + 1.0 for k in range(7))],
          row["mane"], 20)


# ---- dragons

FLYING = ("-216,-92 -160,-36 -80,-54 -62,-114 -114,-164 -170,-208 -140,-274 -60,-274 -14,-208 24,-146 88,-142 112,-190 "
          "84,-244")


def dragon_leg(pen, x, y, turn, row, dye):
    with pen.at(x, y, turn=turn):
        with pen.carved("-20,-12 -22,20 -6,44! -18,66 -12,86! 14,84! 12,64 18,40 24,8 12,-18", dye, line=2, pool=.7):
            pen.band("2,-2 4,34 -2,70", "scale", 5, 1.3, turn=math.pi)
        for aside in (-.7, -.2, .3, .9):
            with pen.at(0, 82, turn=aside):
                pen.piece("-6,-4! -8,14 2,34! 8,14 6,-4!", row.get("claw", "white"), line=1.6, pool=.2, grain=0)
        tuft(pen, -14, 40, -1.7, 40, row["mane"], 2)


def long_dragon(pen, row):
    dye = row["dye"]
    dragon_leg(pen, -20, -196, .7, row, dark(dye))
    dragon_leg(pen, 84, -126, -.7, row, dark(dye))
    tuft(pen, -200, -94, -1.5, 70, row["mane"], 5, .4)
    if "wings" in row:
        wing(pen, -10, -214, 168, [dark(one) for one in row["wings"]], .1)
    plated(pen, FLYING, 20, 62, dye, row.get("belly", "gold"), row["mane"], row.get("marks", "scale"))
    if "wings" in row:
        wing(pen, -20, -226, 190, row["wings"], -.5)
    dragon_leg(pen, -90, -66, .5, row, dye)
    dragon_leg(pen, 34, -132, .3, row, dye)
    if row.get("pearl"):
        disc(pen, 196, -150, 26, row["pearl"], "plum")
        for turn in (-.7, 0, .7, 1.6, -1.6):
            tuft(pen, 196 + 24 * math.sin(turn), -150 - 24 * math.cos(turn), turn, 34, "cinnabar", 1)
    with pen.at(82, -254, .92, -.06):
        HEADS["dragon"](pen, row)


# ---- birds

def great_bird(pen, row):
    dye, wings = row["dye"], row["wings"]
    wing(pen, 30, -206, 200, [dark(one) for one in wings], .5, 1.2)
    for k, (way, tint) in enumerate((("-40,-150 -130,-120 -190,-60 -214,10", wings[0]),
                                     ("-40,-150 -120,-90 -150,-40 -150,6", wings[1]),
                                     ("-40,-150 -150,-160 -214,-120 -232,-60", wings[1]),
                                     ("-40,-150 -140,-134 -206,-90 -232,-20", wings[0]))):
        pheasant(pen, way, 26, tint)
    for x in (4, 34):
        pen.brush([(x, -96), (x + 6, -50), (x, -6)], 11, "even")
        pen.brush([(x, -96), (x + 6, -50), (x, -6)], 6, "even", "amber")
        claws(pen, x + 16, 0, .9, 3, "gold")
    with pen.carved("-74,-160 -36,-200 14,-206 44,-232 54,-276 74,-316! 108,-310! 104,-262 92,-206 66,-142 "
                    "14,-98 -42,-112", dye, line=2.2, pool=.9):
        pen.field("scale", 8, 20, turn=math.pi)
    for k in range(6):
        tuft(pen, 46 + 4 * k, -214 - 18 * k, -1.1, 40, row["mane"], 1)
    wing(pen, -2, -178, 216, wings, -.5, 1.35)
    with pen.at(92, -326, .92):
        HEADS["bird"](pen, row)


BODIES = {"quadruped": quadruped, "dragon": long_dragon, "bird": great_bird}
