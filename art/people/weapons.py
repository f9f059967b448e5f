"""Weapons, from (0, 0) in the fist towards -y, their edges towards +x; a unit is a pixel of the large pictures.

A person's `up` and `down` tell how far a shaft reaches before and behind the fist."""
import math
from functools import partial

from material import rgb
from people.curves import points, sideways, strip
from people.pen import INK
from people.trimmings import disc, ribbon, ring, tassel

STRING, WRITING = rgb("palegold"), rgb("A12E22")
SHINE = .2, 1, 1, .2


def shaft(pen, up, down, width=8, dye="cinnabar"):
    at = partial(points, down=down, up=up, w=width)
    pen.piece(at("-w/2,down! -w/2,-up! w/2,-up! w/2,down!"), dye, line=2, pool=0, grain=.5)
    pen.brush(at("-.12w,down -.12w,-up"), width * .2, "even", "light", alpha=.5)
    for y in (-up + 8, -up + 20, down - 14):
        pen.piece(at("-.8w,y-4! .8w,y-4! .8w,y+4! -.8w,y+4!", y=y), "gold", line=1.6, pool=0, grain=0)


def blade(pen, shape, shine=None, dye="silver"):
    with pen.carved(shape, dye, line=2.1, pool=.5):
        if shine:
            pen.slit(shine, 2.6, (.2, 1, 1, .3))


def spear(pen, who):
    up, down = who.get("up", 260), who.get("down", 420)
    shaft(pen, up, down, 8, who.get("shaft", "cinnabar"))
    with pen.at(0, -up):
        tassel(pen, 0, 2, 46, 22, who.get("tuft", "cinnabar"), -7)
        blade(pen, "0,-84! 13,-44 9,-18 4,-4! -4,-4! -9,-18 -13,-44", "0,-74 0,-14")


def halberd(pen, who):
    """A spear with a moon on either side, the rear one smaller; soldiers have just one."""
    up = who.get("up", 250)
    shaft(pen, up, who.get("down", 420), 9, "crimson")
    with pen.at(0, -up):
        tassel(pen, 0, 4, 48, 22, "gold", -7)
        for size, mirrored in ((1, False),) if who.get("half") else ((1, False), (.8, True)):
            with pen.at(mirrored=mirrored, narrow=size):
                moon(pen, size)
        blade(pen, "0,-128! 15,-82 11,-48 6,2! -6,2! -11,-48 -15,-82", "0,-114 0,-40")


def moon(pen, size):
    at = partial(points, k=size)
    with pen.carved(at("46,-86k! 66,-48 60,-6 34,26! 46,-4 44,-44"), "silver", line=2.1, pool=.5):
        pen.slit(at("50,-66k 57,-36 49,4"), 2.8, SHINE)
    for y in (0, 22):
        with pen.at(0, y):
            pen.piece("4,-36! 47,-40! 47,-29! 4,-25!", "gold", line=1.8, pool=0, grain=0)


def glaive(pen, who):
    up, down = who.get("up", 236), who.get("down", 430)
    shaft(pen, up, down, 10, "pine")
    with pen.at(0, -up):
        tassel(pen, -10, 6, 50, 20, "cinnabar", -8)
        with pen.carved("-7,4! -9,-44 -16,-74 -34,-86! -18,-96 -12,-130 14,-176! 44,-146 62,-98 60,-48 40,-12 9,6!",
                        "silver", line=2.1, pool=.5):
            pen.slit("18,-158 40,-122 46,-80 34,-34", 2.8, SHINE)
            pen.holes("8,-104 14,-74 12,-44", "cloud", 9.5)
        with pen.carved("-13,20! -14,-2 -4,-14 14,-12 20,2 12,20!", "gold", line=2, pool=.3):
            pen.holes([(4, 2)], "dot", 3.6)


def serpent(pen, who):
    """A blade that writhes and ends in a forked tongue."""
    up = who.get("up", 240)
    shaft(pen, up, who.get("down", 430), 9, "ink")
    with pen.at(0, -up):
        tassel(pen, 0, 4, 46, 24, "cinnabar", -7)
        turns = [(8 * math.sin(i / 9 * math.pi * 3.2) * (1 - i / 30), 17 - i * .95, -14 * i) for i in range(10)]
        left, right = ([(x + way * width, y) for x, width, y in turns] for way in (-1, 1))
        x = turns[-1][0]
        blade(pen, left + [(x - 15, -156, 1), (x - 1, -141, 1), (x + 13, -158, 1)] + right[::-1],
              [(x, y) for x, _, y in turns])
        pen.piece("-13,14! -15,-4! 0,2 15,-4! 13,14!", "gold", line=1.8, pool=0, grain=0)


def trident(pen, who):
    up, down = who.get("up", 230), who.get("down", 430)
    shaft(pen, up, down, 9, "walnut")
    with pen.at(0, -up):
        tassel(pen, 0, 4, 44, 22, who.get("tuft", "cinnabar"), -6)
        for mirrored in (False, True):
            with pen.at(mirrored=mirrored):
                blade(pen, "0,-8! 26,-22 32,-86! 41,-24 22,6 0,8!")
        blade(pen, "0,-116! 10,-70 5,0! -5,0! -10,-70", "0,-100 0,-16")


def jian(pen, who):
    """A straight sword."""
    blade(pen, "-8,-26! -7,-189 0,-224! 7,-189 8,-26!", "0,-34 0,-210")
    with pen.carved("-22,-30! -10,-34 0,-38 10,-34 22,-30! 14,-22 0,-18 -14,-22", "gold", line=1.9, pool=.3):
        pen.holes([(0, -28)], "dot", 3)
    pen.piece("-5,-20! 5,-20! 5,28! -5,28!", "ink", line=1.7, pool=0)
    disc(pen, 0, 32, 8, "gold", None)
    tassel(pen, 0, 42, 66, 13, who.get("tuft", "cinnabar"), -12)


def charm_sword(pen, who):
    """With two written charms on its blade."""
    jian(pen, who)
    for y, turn in ((-96, .05), (-150, -.04)):
        with pen.at(0, y, turn=turn):
            with pen.carved("-15,-20! 15,-20! 15,28! -15,28!", "gold", line=1.8, pool=.3):
                pen.brush("0,-14 -5,-4 6,2 -4,10 4,20", 4, "even", WRITING)
                pen.brush("-8,-12 9,-12", 3, colour=WRITING)


def dao(pen, who):
    """A broad sabre."""
    with pen.carved("-9,-24! -11,-100 -8,-164 6,-216! 24,-160 22,-90 10,-24!", "silver", line=2.1, pool=.5):
        pen.slit("12,-34 17,-100 16,-164", 2.6)
        pen.holes([(-2, -200 * t) for t in (.26, .38, .5)], "dot", 3.4)
    disc(pen, 0, -22, 14, "gold", "coin")
    pen.piece("-6,-14! 6,-14! 8,34! -4,36!", "crimson", line=1.7, pool=0)
    disc(pen, 3, 40, 8, "gold", None)
    ribbon(pen, "3,46 -14,74 0,104 -22,134", 14, who.get("tuft", "cinnabar"), (.5, 1, 1, .8))


def sabre(pen, who):
    """Slender and curved, of the steppe."""
    with pen.carved("-7,-24! 0,-88.2 -8,-152.88 -44,-210! -2,-168.56 16,-98 9,-24!", "silver", line=2.1, pool=.5):
        pen.slit("2,-34 8,-98 -4,-164.64", 2.4)
    pen.piece("-20,-28! 20,-28! 14,-19! -14,-19!", "gold", line=1.8, pool=0)
    pen.piece("-6,-20! 6,-20! 0,30! -14,32!", "ink", line=1.7, pool=0)
    disc(pen, -8, 34, 7, "gold", None)


def sickle(pen, who):
    """Of the hill people, in the shape of their horns."""
    with pen.carved("-9,-24! -26,-76 -18,-140 26,-184 82,-182! 40,-154 18,-116 12,-70 9,-24!", "silver", line=2.1,
                    pool=.5):
        pen.slit("-10,-60 -8,-124 24,-164 60,-175", 2.8, SHINE)
    pen.piece("-20,-30! 0,-34 20,-30! 14,-18! -14,-18!", "silver", line=1.8, pool=.2)
    pen.piece("-6,-20! 6,-20! 7,36! -7,36!", "indigo", line=1.7, pool=0)
    disc(pen, 0, 42, 9, "silver", None)
    tassel(pen, 0, 52, 44, 13, "cinnabar", -8)


def dagger(pen, who):
    blade(pen, "-7,-26! -8,-70 2,-128! 9,-70 8,-26!", "0,-32 2,-108")
    pen.piece("-15,-30! 15,-30! 11,-20! -11,-20!", "gold", line=1.8, pool=0, grain=0)
    pen.piece("-5,-22! 5,-22! 5,24! -5,24!", "crimson", line=1.7, pool=0)
    disc(pen, 0, 27, 7, "gold", None)


def axe(pen, who):
    """A great moon with one coin cut through it."""
    up, down = who.get("up", 210), who.get("down", 300)
    shaft(pen, up + 44, down, 10, "ink")
    with pen.at(0, -up):
        tassel(pen, 0, 22, 46, 22, "cinnabar", -7)
        with pen.carved("4,-34! 30,-40 66,-86! 94,-44 94,4 70,46! 34,8 4,4!", "silver", line=2.1, pool=.5):
            pen.slit("64,-66 82,-38 82,-2 67,28", 3, SHINE)
            pen.holes([(46, -18)], "coin", 13)
        blade(pen, "-4,-30! -20,-36 -42,-30! -28,-16 -42,-2! -20,2 -4,-2!")
        with pen.carved("-12,-44! 12,-44! 12,12! -12,12!", "gold", line=1.9, pool=.3):
            pen.holes([(0, -16)], "dot", 5)
        disc(pen, 0, -54, 9, "gold", None)


def hammer(pen, who):
    """Round like a melon."""
    up = who.get("up", 110)
    pen.piece(points("-5,60! -5,-up! 5,-up! 5,60!", up=up), "walnut", line=2, pool=0)
    disc(pen, 0, 62, 8, "gold", None)
    with pen.at(0, -up - 30):
        with pen.carved("0,-46! 26,-38 42,-6 34,28 10,40 -10,40 -34,28 -42,-6 -26,-38", "gold", pool=1):
            for x in (-26, -9, 9, 26):
                pen.slit([(0, -38), (x, 0), (.4 * x, 34)], 2.6)
        pen.piece("-15,34! 15,34! 12,46! -12,46!", "cinnabar", line=1.8, pool=0)


def club(pen, who):
    pen.piece("-7,44! -9,-50 -24,-120 -20,-168 0,-182 20,-168 24,-120 9,-50 7,44!", "walnut", line=2.1, pool=.6)
    for i in range(7):
        disc(pen, (12 if i % 2 else -12) * (.8 + .05 * i), -84 - 13 * i, 5, "silver", None, 1.4)


def bow(pen, who):
    """Shoots towards +x. `draw` tells how far its string is pulled back, `arrows` how many lie on it."""
    draw, arrows = who.get("draw", 0), who.get("arrows", 0)
    bent = min(1, draw / 150)
    for mirrored in (False, True):
        with pen.at(turn=math.pi * mirrored, mirrored=mirrored):
            if who.get("string", True):
                for width, colour in ((3.2, INK), (1.5, STRING)):
                    pen.brush([(-20 - 24 * bent, 150), (-20 - draw, 0)], width, "even", colour)
            limb = points("0,0 6-4u,45 -4-12u,99 -30-18u,141 -24-24u,159 -10-24u,169.5", u=bent)
            outline, middle = strip(limb, 17, (1, .95, .8, .6, .55, .5))
            with pen.carved(outline, "cinnabar", line=2.1, pool=.6):
                pen.slit(middle[10:-6], 2.2, SHINE)
            disc(pen, *middle[13], 8, "gold", None, 1.6)
    pen.piece("-9,-22! 9,-22! 9,22! -9,22!", "gold", line=1.8, pool=0)
    for i in range(arrows):
        with pen.at(-18 - draw, 0, turn=math.pi / 2 + (i - (arrows - 1) / 2) * .14):
            arrow(pen, who, draw + 60)


def arrow(pen, who, length=150):
    at = partial(points, l=length)
    pen.brush(at("0,30 0,-l"), 4.2, "even")
    pen.brush(at("0,30 0,-l"), 2, "even", "gold")
    blade(pen, at("0,-l-26! 9,-l-4 0,-l! -9,-l-4"))
    for mirrored in (False, True):
        with pen.at(mirrored=mirrored):
            pen.piece("0,-6! 11,6 11,34! 0,24!", "white", line=1.5, pool=.3, grain=0)


def crossbow(pen, who):
    """Seen from above, as a puppet maker cuts it."""
    pen.piece("-7,70! -9,20 -6,-110! 6,-110! 9,20 10,70!", "walnut", line=2, pool=.3)
    for mirrored in (False, True):
        with pen.at(mirrored=mirrored):
            pen.brush("84,-56 0,-10", 2.4, "even")
            pen.piece(strip("0,-96 46,-88 84,-56", 13, (1, .9, .5))[0], "cinnabar", line=2, pool=.4)
    pen.brush("0,-6 0,-130", 4, "even", "gold")
    blade(pen, "-8,-128! 0,-156! 8,-128!")


def fan(pen, who):
    """Nine white feathers with dark tips; the middle ones lie on top."""
    for i in (-4, 4, -3, 3, -2, 2, -1, 1, 0):
        with pen.at(0, -26, turn=i * .25):
            feather(pen, 120 - 6 * abs(i))
    with pen.carved("-15,-20! -19,-40 0,-52 19,-40 15,-20! 0,-14", "gold", line=1.9, pool=.4):
        pen.holes([(0, -33)], "cloud", 8)
    pen.piece("-4.5,-18! 4.5,-18! 5,34! -5,34!", "walnut", line=1.8, pool=0)
    tassel(pen, 0, 40, 50, 12, "jade", -6)


def feather(pen, length):
    at = partial(points, l=length)
    with pen.carved(at("-4,0! -13,-.5l -14,-.8l 0,-l-8! 14,-.8l 13,-.5l 4,0!"), "white", line=1.7, pool=.7, grain=.5):
        pen.piece(at("-15,-.8l -8,-.74l 0,-.68l 8,-.74l 15,-.8l 15,-l-14! -15,-l-14!"), "jade", line=0, pool=0)
        pen.brush(at("0,-8 0,-.94l"), 1.6, "tail", alpha=.85)
        for y in (-.3 * length, -.42 * length, -.54 * length):
            for x in (-10, 10):
                pen.brush([(0, y), (x, y - 10)], 1.1, "tail", alpha=.45)


def whisk_hair(pen, shape):
    outline, middle = strip(shape, 34, (.3, .55, .9, 1, .8))
    with pen.carved(outline, "white", line=1.9, pool=.7):
        for i, aside in enumerate((-11, -6, 0, 6, 11)):
            pen.brush((middle + sideways(middle) * aside)[6:-2 - abs(i - 2) * 2], 1.4, alpha=.6)


def whisk(pen, who):
    """Of white yak hair, which hangs by itself on the battlefield."""
    if not who.get("loose_hair"):
        whisk_hair(pen, "0,-60 -6,-92 -46,-98 -74,-50 -80,30")
    pen.piece("-5,-66! 5,-66! 5,44! -5,44!", "cinnabar", line=1.8, pool=0)
    disc(pen, 0, -64, 8, "gold", None)
    disc(pen, 0, 46, 6, "gold", None)


def ruyi(pen, who):
    """A sceptre with the head of a cloud."""
    outline, middle = strip("0,60 -8,20 6,-30 26,-74 20,-96", 12)
    with pen.carved(outline, "jade", line=2, pool=.5):
        pen.slit(middle[4:-4], 2)
    with pen.at(26, -104, turn=.5):
        with pen.carved("0,-24 20,-20 28,0 16,12 0,8 -16,12 -28,0 -20,-20", "jade", line=2, pool=.6):
            pen.holes([(0, -6)], "cloud", 12)
    tassel(pen, 0, 62, 50, 13, "cinnabar", -4)


def gourd_staff(pen, who):
    up, down = who.get("up", 176), who.get("down", 440)
    at = partial(points, down=down, up=up)
    with pen.carved(at("-5,down! -7,200 -4,60 -7,-60 -5,-up+30 -16,-up-2 -6,-up-24 14,-up-18 22,-up+2! 10,-up-4 "
                       "2,-up+6 7,-up+40 4,-60 7,60 5,200 7,down!"), "walnut", line=2.1, pool=.4):
        pen.slit(at("0,-up+44 -2,0 1,200"), 2)
    pen.brush(at("-12,-up+2 -24,-up+18 -26,-up+34"), 2.4, "even", "cinnabar")
    with pen.carved(at("-26,-up+30! -18,-up+36 -16,-up+52 -10,-up+64 -2,-up+84 -10,-up+106 -26,-up+112 -42,-up+106 "
                       "-50,-up+84 -42,-up+64 -36,-up+52 -34,-up+36"), "amber", line=2.1, pool=.9):
        pen.holes([(-26, -up + 86)], "plum", 11)
    ribbon(pen, at("-36,-up+57 -26,-up+60 -15,-up+57"), 7, "cinnabar", (1, 1, 1), 1.5, cut=None)
    ribbon(pen, at("-32,-up+58 -50,-up+78 -46,-up+102 -60,-up+124"), 8, "cinnabar", (.6, 1, .9), 1.5, cut=None)


def ring_staff(pen, who):
    up = who.get("up", 196)
    shaft(pen, up, who.get("down", 440), 9, "walnut")
    with pen.at(0, -up):
        pen.path("0,0! -34,-30 -30,-74 0,-104! 30,-74 34,-30")
        pen.hoop(8.6, "gold")
        for x in (-40, 40):
            for y in (-16, -50):
                ring(pen, x, y, 12, 3, line=3.4)
        pen.piece("-7,-16! -9,-40 0,-66! 9,-40 7,-16!", "gold", line=1.8, pool=.2)


def banner(pen, who):
    up = who.get("up", 270)
    shaft(pen, up, who.get("down", 190), 8, "walnut")
    with pen.at(0, -up):
        with pen.carved("6,6! 60,10 154,-2! 132,62 146,130! 60,122 6,132!", who["dye"], pool=.8):
            pen.slit("16,18 132,14", 3, "even")
            pen.slit("16,118 126,116", 3, "even")
        disc(pen, 66, 66, 32, "pale", None)
        disc(pen, 66, 66, 20, who["trim"], None)
        blade(pen, "-8,0! 0,-36! 8,0!", dye="gold")
