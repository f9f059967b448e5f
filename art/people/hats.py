"""Headgear, in the units of a head (see faces.toml). What stands behind the face has a function of its own."""
import math
from functools import partial

from material import rgb
from people.curves import points
from people.hair import curled, fur, hair_cap, hair_fall, strands, top_knot
from people.pen import INK
from people.trimmings import beads, disc, pompom, tassel

BEADS = "cinnabar", "jade", "white"


def browband(pen, dye, low, high, cut="dot", radius=2.2):
    """Round the forehead; its curve tells the eye that the head is round."""
    at = partial(points, low=low, high=high)
    with pen.carved(at("11,low! -16,low+6 -52,low+13 -95,low+8! -95,high+6! -52,high+9 -16,high+2 8,high-3!"), dye,
                    line=2, pool=.5):
        pen.band(at("9.5,(low+high-3)/2 -16,(low+high+8)/2 -52,(low+high+22)/2 -95,(low+high+14)/2"), cut, radius, 1.3,
                 skip=5)


def helmet(pen, who):
    own = {"dye": "iron", "trim": "gold", "band": "coin", "tuft": "cinnabar", **who.get("helmet", {})}
    with pen.carved("-50,26! -96,18! -112,48 -118,78! -90,86 -62,82! -60,56", own.get("guard", own["dye"]), line=2,
                    pool=.7):
        for i in range(3):
            pen.band(points("-54-1.5i,38+15i -80,40+15i -106-3i,34+15i", i=i), "lame", 4.4, 1.12)
    with pen.carved("12,8! 7,-18 -12,-47 -42,-59 -76,-46 -96,-14 -98,20! -52,24 -16,16", own["dye"], line=2.1, pool=.8):
        for x, y, middle in ((-2, 4, -16), (-22, 7, -28), (-44, 9, -45), (-68, 12, -64)):
            pen.slit([(x, y), (middle, -24), (-42, -57)], 2, (.4, 1, 1, .2))
        if "cut" in own:
            pen.field(own["cut"], 4, 13, margin=1.6)
    browband(pen, own["trim"], 14, -3, own["band"], own.get("band_size", 4.2))
    if "wing" in own:
        wing(pen, own["wing"], own["trim"])
    with pen.carved("-54,-54! -30,-55! -35,-64 -38,-76 -42,-90! -46,-76 -49,-64", own["trim"], line=1.9, pool=.5):
        pen.holes([(-42, -62)], "dot", 2.6)
    if not own.get("crest"):
        with pen.carved("-42,-88! -30,-84 -14,-66 -12,-46! -22,-56 -30,-60 -42,-66 -56,-60 -66,-50 -76,-36! -74,-62 "
                        "-58,-82", own["tuft"], line=1.9, pool=.6):
            pen.rake("-42,-84 -60,-72 -72,-46", "-42,-84 -24,-74 -15,-54", 8, 1.8, (.1, 1, .6), trim=.1)


def wing(pen, dye, trim):
    """Of a phoenix, at the temple."""
    for length, turn in ((50, .28), (60, .55), (66, .82), (60, 1.08)):
        at = partial(points, length=length)
        with pen.at(-46, 2, turn=turn):
            with pen.carved(at("0,-5! -.5length,-9 -length,-3! -.5length,5 0,6!"), dye, line=1.7, pool=.5):
                pen.slit(at("-8,0 -.85length,-2"), 1.9)
    disc(pen, -46, 4, 9, trim)


def pheasant_crown(pen, who):
    hair_cap(pen, who)
    with pen.carved("-88,-6! -95,-26 -87,-43 -73,-42! -75,-60 -62,-68 -54,-56! -51,-76 -37,-103! -23,-76 -20,-56! "
                    "-11,-67 2,-58 1,-41! 14,-38 18,-22 10,-4! -20,4 -54,8", "gold", line=2.1, pool=.8):
        pen.holes([(-78, -27, -.15), (4, -25, .15)], "cloud", 7)
        pen.holes([(-37, -62)], "cloud", 13)
        pen.holes("-60,-42 -12,-42", "plum", 8)
        pen.holes([(-37, -30)], "star", 8)
        pen.band("-84,-8 -50,-2 -18,-6 6,-13", "dot", 2.2, 1.25)
    browband(pen, "cinnabar", 13, 0, "diamond", 3.4)
    for x, y, r in ((-90, -49, 5.5), (-66, -74, 5.5), (-37, -108, 8), (-6, -73, 5.5), (16, -45, 5.5)):
        pompom(pen, x, y, r, "cinnabar")
    disc(pen, -56, 12, 9)
    tassel(pen, -58, 24, 50, 12, "cinnabar", -4)


def ribbed_cap(pen, who):
    hair_cap(pen, who, burn=4)
    with pen.carved("5,-2! 6,-40 0,-78! -30,-96 -66,-92 -86,-78! -90,-40 -94,6! -52,8 -18,3", who.get("hat_dye", "ink"),
                    line=2.1, pool=.6):
        for x in (-78, -62, -46, -30, -14):
            arched = -82 - 6 * math.sin((x + 90) / 90 * math.pi)
            pen.slit([(x, -2 - .06 * x), (x - 1, -42), (x * .93 - 4, arched)], 2.3, (.3, 1, 1, .3))
    with pen.carved("7,6! 7,-14! -20,-8 -54,-4 -95,-8! -96,14! -52,18 -18,12", who.get("hat_trim", "jade"), line=2,
                    pool=.5):
        pen.band("4,-4 -20,2 -54,7 -92,3", "cloud", 5, 1.25, turn=math.pi)
    with pen.carved("8,4! 8,-12! -2,-22! -11,-10! -10,7!", "jade", line=1.8):
        pen.holes([(-1, -5)], "dot", 4)


def behind_beaded_board(pen, who):
    curtain(pen, *((-106, 2, 14, 4.6) if pen.small else (-106, 5, 2.5, 2.5)), 1.2, lambda away: 32)


def curtain(pen, x, count, step, radius, gap, length):
    """Strings of beads; in small pictures fewer and thicker ones."""
    for i in range(count):
        beads(pen, x + i * step, -60, int(length(abs(i * step)) / radius), radius, BEADS[i % 3], gap)


def beaded_board(pen, who):
    hair_cap(pen, who)
    with pen.carved("4,-2! -2,-34 -14,-58! -72,-62! -88,-30 -94,6! -52,10 -18,4", "ink", line=2.1, pool=.5):
        pen.field("cloud", 6, 19, 17, 1.3, within=(-80, -52, -8, 0))
    browband(pen, "gold", 13, -3, "coin", 4)
    pen.brush("-98,-44 -20,-40", 4.4, "even")
    pen.brush("-97,-44 -21,-40", 2.4, "even", "gold")
    with pen.carved("46,-64! 44,-74! -116,-70! -118,-59!", "gold", line=2.1, pool=.5):
        pen.band("-112,-65 42,-69", "diamond", 2.6, 1.2, turn=math.pi / 2)
    curtain(pen, *((42, 3, -15, 4.6) if pen.small else (42, 6, -7.5, 2.7)), 1.35,
            lambda away: 27 - 5 * (away > 14) - 8 * (away > 29))  # short before the eyes
    tassel(pen, -52, 16, 58, 11, "cinnabar", -3)


def behind_folded_cap(pen, who):
    with pen.carved("-70,-60! -104,-92 -140,-96 -150,-80 -128,-60 -88,-34!", "ink", line=1.9):
        pen.field("dot", 2, 7)


def folded_cap(pen, who):
    hair_cap(pen, who, burn=-10)
    with pen.carved("6,0! 8,-36 2,-64 -14,-74! -24,-58 -34,-56! -30,-92 -54,-112 -82,-98 -92,-60 -97,8! -52,10 -18,5",
                    "ink", line=2.1, pool=.5):
        pen.slit("-34,-52 -26,-28 -24,0", 2.2)
        pen.field("star", 4.4, 16, 15, 1.4)
    browband(pen, who.get("hat_trim", "plum"), 14, -2, "diamond", 3.2)
    disc(pen, -2, -20, 9)
    beads(pen, -60, 24, 9, 2.6, "jade", 1.2)


def turban(pen, who):
    dye = who.get("hat_dye", "ochre")
    with pen.carved("9,12! 10,-20 -8,-54 -42,-66 -78,-52 -98,-16 -98,22! -52,26 -16,18", dye, line=2.1, pool=.7):
        pen.rake("10,6 -30,14 -94,-2", "-4,-50 -42,-48 -90,-34", 5, 2.3)
    with pen.carved("11,10! 9,-10 -30,-34 -74,-50! -86,-38! -50,-14 -14,8 0,14", dye, line=1.9, pool=.6):
        pen.band("3,2 -28,-20 -76,-42", who.get("hat_cut", "diamond"), 3.6, 1.4)
    with pen.carved("-78,-24 -94,-30 -102,-14 -92,0 -78,-4", dye, line=1.9, pool=.6):
        pen.slit("-84,-20 -94,-8", 2)


def tiger_hood(pen, who):
    with pen.carved("-30,30! -54,34 -62,60 -72,92 -104,104! -122,60 -118,10 -100,-30", "amber", line=2.1, pool=.8):
        for i in range(4):
            pen.brush(points("-118+3i,20+17i -96,30+16i -74,26+17i", i=i), 6)
    tiger_head(pen)


def tiger_head(pen, dye="amber", stripe=INK, eye="gold"):
    """It looks to the right; the wearer's face, or arm, is in its mouth."""
    with pen.carved("-92,-52 -104,-84 -84,-96 -62,-80 -58,-62", dye, line=2, pool=.6):
        pen.brush("-78,-66 -86,-84", 12, colour=rgb("5B1F1A"), alpha=.8)
    with pen.carved("44,4! 48,-14 38,-30 16,-44 -4,-66 -40,-80 -78,-70 -104,-34 -106,14 -84,38 -50,40 -30,30! -22,14 "
                    "2,8 22,14", dye, line=2.2, pool=.9):
        for i in range(4):
            pen.brush(points("-12-17i,-70-1.5i -16-18i,-50 -24-19i,-34", i=i), 7.5, "tail", stripe)
            pen.brush(points("-60-4i,34-14i -78,26-15i -102,28-16i", i=i), 6, colour=stripe)
        pen.slit("38,-2 20,2 0,-4 -20,4", 2.4)
    pen.piece("47,-12 44,-26 34,-30 34,-18", "ink", line=1.6, pool=0)
    pen.piece("14,-32! 2,-42 -14,-40 -20,-28! -4,-26", eye, line=2.2, pool=.2, grain=0)
    pen.bead(-1, -33, 4.6)
    pen.brush("18,-36 4,-50 -18,-50", 6)
    for x, length in ((38, 19), (28, 13), (12, 11), (0, 15)):
        pen.piece(points("x-4.5,4! x+4.5,4! x+1,4+length!", length=length, x=x), "white", line=1.6, pool=0, grain=0)
    for i in range(3):
        pen.brush(points("30,-12+4i 54,-18+8i 74,-18+13i", i=i), 1.5, "tail")
    pen.holes("22,-14 15,-9 24,-6", "dot", 2)


def behind_fur_hat(pen, who):
    with pen.carved(fur("-70,20 -108,40 -122,90 -100,120 -78,96 -64,60", 6, 22, 3), "hide", line=1.8, pool=.8):
        pen.field("leaf", 3.2, 12, 13)


def fur_hat(pen, who):
    with pen.carved("0,-20! -14,-58 -38,-86 -46,-102! -56,-86 -84,-56 -96,-18!", who.get("hat_dye", "cinnabar"),
                    line=2.1, pool=.7):
        pen.slit("-46,-92 -40,-60 -38,-26", 2.2)
        pen.holes([(-22, -44, .2), (-64, -46, -.2)], "cloud", 10)
    disc(pen, -46, -104, 7, "gold", None)
    with pen.carved(fur("14,6 8,-22 -20,-34 -58,-30 -98,-26 -108,2 -98,28 -56,26 -18,16", 6, 40, 5), "hide",
                    line=1.8, pool=.8):
        pen.field("leaf", 3.4, 13, 12, 1.6, turn=.2)


def cloth_cap(pen, who):
    dye = who.get("hat_dye", "pine")
    with pen.carved("-26,16! -52,20 -54,44 -58,70 -76,92! -104,84 -108,40 -100,-20", dye, line=2.1, pool=.8):
        pen.rake("-58,26 -62,60 -78,84", "-98,10 -102,50 -100,78", 4, 2.1)
    with pen.carved("10,8! 12,-22 2,-54 -22,-70 -52,-72 -84,-56 -102,-18 -100,22! -52,26 -16,16", dye, line=2.2,
                    pool=.9):
        pen.holes([(-12, -36, .15), (-44, -44), (-76, -30, -.2)], "cloud", 12)
        pen.slit("4,-14 -24,-8 -56,-6 -94,-10", 2)
    browband(pen, "gold", 14, -2, "coin", 4.2)
    pompom(pen, 6, -26, 12, "cinnabar")
    for x, y in ((-22, -70), (-52, -73)):
        pompom(pen, x, y, 6.5, "gold")


def behind_gauze_hat(pen, who):
    with pen.carved("-84,-8! -120,-22 -168,-14 -186,-4 -168,8 -120,8 -90,6!", "ink", line=2, pool=.4):
        pen.field("dot", 2.3, 8)


def gauze_hat(pen, who):
    hair_cap(pen, who, burn=2)
    with pen.carved("7,2! 6,-22 -8,-42 -26,-46! -34,-84 -62,-92 -86,-74 -94,-30 -96,12! -52,14 -18,7", "ink", line=2.1,
                    pool=.5):
        pen.slit("-24,-44 -44,-34 -92,-26", 2.2)
        pen.field("diamond", 2.6, 9, 9, 1.5, where=lambda x, y: y < -48)
        pen.band("2,-14 -22,-24 -56,-16 -90,-12", "cloud", 5.5, 1.3, turn=math.pi)
    browband(pen, who.get("hat_trim", "gold"), 13, 1, "dot", 2.2)
    with pen.carved("9,4! 5,-14 -4,-22! -12,-12 -12,6!", "jade", line=1.8):
        pen.holes([(-3, -6)], "dot", 3.5)


def headband(pen, who):
    hair_cap(pen, who)
    if "knot" in who:
        with pen.carved("-64,-42! -70,-62 -58,-78 -38,-80 -26,-66 -30,-44!", who["knot"], line=2, pool=.6):
            pen.rake("-62,-46 -62,-66 -48,-76", "-34,-46 -32,-62 -44,-76", 3, 2)
        pen.piece("-68,-40! -48,-46 -27,-42! -28,-52! -48,-56 -67,-50!", "gold", line=1.7, pool=.3)
    browband(pen, who.get("hat_dye", "cinnabar"), 14, 0, "diamond", 3.4)


def scarf(pen, who):
    hair_cap(pen, who, burn=4)
    trim, cut = who.get("hat_trim", "cinnabar"), who.get("hat_cut", "wave")
    with pen.carved("10,12! 10,-18 -6,-44 -40,-56 -76,-44 -98,-10 -100,26! -52,28 -16,18",
                    who.get("hat_dye", "indigo"), line=2.1, pool=.8):
        if cut:
            pen.field(cut, 5.6, 16, 14, 1.35)
        else:
            pen.rake("6,4 -30,-14 -90,-10", "-10,-40 -44,-44 -88,-30", 4, 2.4)
    with pen.carved("11,14! 10,0! -16,6 -52,14 -99,10! -100,28! -52,30 -16,20", trim, line=1.9, pool=.5):
        pen.slit("6,8 -16,13 -52,21 -95,18", 1.8)
    with pen.carved("-92,6 -110,-4 -116,14 -104,28 -94,22", trim, line=1.9, pool=.5):
        pen.slit("-98,8 -108,16", 1.8)


def behind_scarf(pen, who):
    if not who.get("feathers"):
        return
    for turn, length, dye in ((-.15, 120, "cinnabar"), (-.5, 134, "indigo"), (-.85, 112, "gold")):
        feather(pen, -62, -34, turn, dye, points("-6,0! -13,-.5l -4,-l! 9,-.55l 6,0!", l=length), length)


def straw_hat(pen, who):
    hair_cap(pen, who)
    with pen.carved("62,20! 20,-20 -26,-66 -42,-78! -60,-64 -112,-14 -158,26! -100,32 -44,32 20,28",
                    who.get("hat_dye", "ochre"), line=2.2, pool=.9):
        pen.rake("54,18 10,-20 -38,-70", "-146,22 -100,-14 -46,-70", 13, 2, (.3, 1, .3))
    pen.brush("36,2 -4,12 -60,14 -124,6", 2.2, "even")
    pen.brush("8,-26 -20,-20 -60,-20 -88,-30", 2, "even")


def behind_ringlets(pen, who):
    curled(pen, "-60,20 -96,10 -114,50 -110,100 -84,112 -60,84", who.get("hair_dye", "ink"), 8, 15)


def ringlets(pen, who):
    curled(pen, "2,2 -4,-30 -28,-52 -62,-52 -92,-30 -100,10 -92,44 -64,58 -50,36 -38,26 -16,12",
           who.get("hair_dye", "ink"), 7, 24)
    with pen.carved("11,8! 15,-10 4,-22! 0,-36 -16,-40 -22,-28! -30,-36 -48,-36 -54,-25! -66,-36 -84,-32 -86,-19! "
                    "-100,-20 -104,-2 -100,14! -52,18 -16,13", "gold", line=2.2, pool=.8):
        pen.holes([(-6, -19, .1), (-38, -14), (-70, -13, -.1)], "cloud", 9.5)
        pen.band("6,3 -18,8 -52,12 -94,7", "dot", 2, 1.4)


def behind_mane(pen, who):
    """Wild locks, thick at the skull, each curling its own way."""
    for angle, length, width in ((-1.62, 72, 30), (2.75, 136, 36), (-1.95, 96, 34), (2.50, 130, 36), (-2.30, 110, 36),
                                 (-2.62, 118, 38), (-2.95, 128, 38), (3.02, 136, 38)):
        x, y = -52 + 34 * math.cos(angle), 10 + 40 * math.sin(angle)

        def along(part, bend, sink):
            return x + length * part * math.cos(angle + bend), y + length * part * math.sin(angle + bend) + sink

        lock = [(x, y), along(.42, 0, 0), along(.8, -.1, 6), along(1.06, -.32, 18 if abs(angle) < 2.4 else 10)]
        hair_fall(pen, lock, width, who.get("hair_dye", "ink"), 3, (.8, 1, 1, .85, .55, .05))


def mane(pen, who):
    hair_cap(pen, who, lift=8, back=6, burn=14, count=12)
    for turn, length, dye in ((-.5, 96, "cinnabar"), (-.1, 112, "jade"), (.3, 96, "gold")):
        feather(pen, -30, -36, turn, dye, points("-6,0! -12,-.5l 0,-l! 11,-.5l 6,0!", l=length), length, 3.4)
    browband(pen, "hide", 14, -6, "triangle", 4)
    for i in range(6):  # the teeth of beasts
        with pen.at(6 - 13 * i, 13 + 2.3 * i):
            pen.piece("4,0! -5,1! -1,15!", "white", line=1.5, pool=.2, grain=0)


def feather(pen, x, y, turn, dye, shape, length, eye=0.0):
    with pen.at(x, y, turn=turn):
        with pen.carved(shape, dye, line=1.9, pool=.6):
            pen.slit([(0, -8), (0, -length * .88)], 2.2)
            if eye:
                pen.holes([(0, -length * .72)], "dot", eye)


def tiger_crown(pen, who):
    """Hair tied high in gold."""
    hair_cap(pen, who, lift=4, burn=8)
    browband(pen, who.get("hat_dye", "crimson"), 13, 1, "stripe", 6)
    with pen.carved("-74,-34! -84,-48 -79,-63 -66,-62! -64,-82 -47,-106! -30,-82 -28,-62! -16,-63 -11,-48 -22,-36! "
                    "-48,-29", "gold", line=2.1, pool=.6):
        pen.holes([(-48, -66)], "cloud", 13)
        pen.band("-72,-39 -48,-35 -24,-41", "dot", 2.6, 1.4)
        pen.holes([(-74, -58, .2), (-22, -57, -.2)], "stripe", 6)
    pompom(pen, -47, -109, 8, "cinnabar")


def knotted(pen, who):
    hair_cap(pen, who)
    top_knot(pen, who.get("hair_dye", "ink"), who.get("crown"))


def bare_head(pen, who):
    if who.get("fringe"):  # round the ears and the nape
        dye = who.get("hair_dye", "white")
        hair_fall(pen, "-70,40 -92,66 -88,96 -104,128", 26, dye, 0, (.9, 1, .8, .5, .05))
        with pen.carved("-46,34! -56,17 -76,12 -93,22 -99,44 -92,66 -76,79 -60,75 -54,62! -58,48",
                        dye, line=1.9, pool=.4):
            strands(pen, dye, "-54,34 -60,52 -58,66", "-88,20 -92,42 -78,68", 6, 1.8)
        pen.brush("-30,-32 -52,-35 -72,-24", 1.5, alpha=.45)
    if who.get("vow_marks"):  # burnt into a monk's head
        for x, y in ((-8, -12), (-20, -19), (-33, -23), (-12, 0), (-25, -7)):
            pen.bead(x, y, 2.6, alpha=.8)
