"""The gods of the five shrines, puppets of gilt leather. Each sits on (0, 0) and is some 340 high."""
import math

from material import dot, mix
from places.beasts import coils, dragon, wound
from places.land import waves
from places.leather import (both, curl, flowing, glow, leather, lighter, line, oval, polygon, pour, rounded, row,
                            scratch, shape, slab, thing)
from places.sheet import Sheet

SKIN = mix("gold", "glow", .62)


# ---- what several of them have

def lotus_seat(c, dye, half=112):
    for k in (3, -3, 2, -2, 1, -1, 0):
        x = k * half / 3.6
        c.move_to(x - half * .21, -34)
        c.curve_to(x - half * .26, -14, x - half * .1, -2, x, 4)
        c.curve_to(x + half * .1, -2, x + half * .26, -14, x + half * .21, -34)
        c.close_path()
        leather(c, mix(dye, "glow", .1 * (3 - abs(k))), 1.5, 5)
        oval(c, x, -14, half * .045, 7)
        pour(c, "glow", .85)
    oval(c, 0, -38, half, 13)
    leather(c, lighter(dye, .3), 1.5, 4)
    row(c, -half * .8, half * .8, -34, 11, "dot", "glow", .9)


def halo(c, y, r, dye, rays=20):
    dot(c, 0, y, r)
    leather(c, dye, 1.6, 9)
    for i in range(rays):
        turn = i * 2 * math.pi / rays
        polygon(c, [(out * r * math.cos(turn + aside), y + out * r * math.sin(turn + aside))
                    for out, aside in ((.60, -.06), (.90, 0), (.60, .06))])
    pour(c, "glow", .95)
    dot(c, 0, y, r * .52)
    scratch(c, "glow", 2, .9)


def face(c, y, beard=None):
    """Calm, with lowered lids."""
    c.save()
    c.translate(0, y)
    both(c, "M25 -8C34 -14 35 4 27 10Z")
    leather(c, SKIN, 1.4, 2)
    oval(c, 0, 0, 27, 32)
    leather(c, SKIN, 1.7, 5)
    both(c, "M6 -3C11 2 18 2 22 -3")
    both(c, "M5 -12C11 -17 18 -16 23 -11")
    shape(c, "M0 -6C-1 2 -5 7 -3 9L3 9")
    scratch(c, "ink", 1.8)
    shape(c, "M-7 17C-3 14 3 14 7 17C3 21 -3 21 -7 17Z")
    pour(c, "cinnabar")
    dot(c, 0, -20, 2.6)
    pour(c, "cinnabar")
    if beard:
        dye, length = beard
        both(c, "M1 12C7 10 14 14 22 24C14 20 7 18 1 17Z")
        leather(c, dye, 1.1, 0)
        c.scale(1, length / 100)
        shape(c, "M-24 16C-20 40 -17 70 0 124C17 70 20 40 24 16C12 34 -12 34 -24 16Z")
        c.restore()
        leather(c, dye, 1.4, 3)
        for x in (-9, 0, 9):
            line(c, ((x, y + length * .36), (x * .4, y + length * (.95 - abs(x) * .02))))
        scratch(c, mix(dye, "glow", .45), 1.1, .8)
    else:
        c.restore()


def seated(c, robe, trim, cuts="coin"):
    """A robe whose knees spread on the seat and whose sleeves meet before the chest."""
    shape(c, "M-108 -40C-124 -84 -86 -98 -74 -126C-74 -166 -48 -190 -20 -196L20 -196C48 -190 74 -166 74 -126"
             "C86 -98 124 -84 108 -40C62 -26 -62 -26 -108 -40Z")
    leather(c, robe, 2, 12)
    both(c, "M30 -46C58 -50 84 -60 100 -82M16 -52C36 -66 52 -76 78 -84M8 -60C18 -76 24 -82 40 -88")
    scratch(c, lighter(robe, .55), 1.8, .8)
    row(c, -92, 92, -44, 15, cuts, "glow", .9, width=1.7)
    both(c,
         "M22 -194C52 -186 78 -160 88 -116C92 -92 66 -82 44 -90C26 -96 10 -104 0 -108L0 -132C16 -130 30 -134 40 -146Z")
    leather(c, lighter(robe, .12), 1.8, 8)
    both(c, "M84 -112C86 -96 66 -90 46 -98C30 -104 14 -112 2 -116")
    scratch(c, trim, 4.5)
    both(c, "M58 -160C64 -146 66 -132 62 -120")
    scratch(c, lighter(robe, .55), 1.8, .8)
    shape(c, "M-24 -196L0 -150L24 -196L14 -200L0 -170L-14 -200Z")
    leather(c, trim, 1.4, 2)
    oval(c, 0, -120, 15, 11)
    leather(c, SKIN, 1.5, 2)


# ---- the five

def emperor(c):
    """皇: on the dragon throne, with the tablet of jade and strings of beads before his eyes."""
    for side in (False, True):
        way = -1 if side else 1
        thing(c, "dragon_head", way * 82, -210, 50, "gold", side)
    rounded(c, -84, -262, 84, -40, 20)
    leather(c, mix("cinnabar", "walnut", .25), 2, 9)
    rounded(c, -74, -252, 74, -50, 14)
    scratch(c, "gold", 2)
    halo(c, -236, 62, mix("gold", "glow", .25))
    seated(c, "C08A2C", "cinnabar", "cloud")
    for y, r in ((-78, 15),):
        dot(c, 0, y, r)
        leather(c, "cinnabar", 1.4, 3)
        curl(c, 0, y, r * .72, turns=1.6)
        scratch(c, "glow", 2)
    shape(c, "M-7 -112L-8 -176L0 -186L8 -176L7 -112Z")
    leather(c, mix("jade", "glow", .45), 1.5, 2)
    face(c, -226, ("lacquer", 46))
    rounded(c, -24, -272, 24, -246, 4)
    leather(c, "lacquer", 1.6, 2)
    polygon(c, ((-50, -270), (50, -270), (42, -282), (-42, -282)))
    leather(c, "lacquer", 1.8, 2)
    line(c, ((-47, -272), (47, -272)))
    scratch(c, "gold", 2.2)
    for x in range(-42, 43, 12):
        for k in range(3):
            dot(c, x, -265 + k * 7, 2.3)
    pour(c, "glow")
    for x in range(-42, 43, 12):
        line(c, ((x, -270), (x, -250)))
    scratch(c, "cinnabar", .9, .8)


def healer(c):
    """The healer: white beard, a gourd of medicine, a halo of leaves."""
    for i in range(18):
        c.save()
        c.translate(0, -232)
        c.rotate(i * math.pi / 9)
        shape(c, "M0 -56C-15 -70 -10 -88 0 -98C10 -88 15 -70 0 -56Z")
        c.restore()
        leather(c, mix("leaf", "glow", .15 + .15 * (i % 2)), 1.2, 2)
    halo(c, -232, 60, mix("gold", "glow", .3), 16)
    seated(c, "5E7A3E", "bone", "petal")
    face(c, -226, ("bone", 82))
    shape(c, "M-30 -240C-34 -268 -18 -284 0 -284C18 -284 34 -268 30 -240C14 -248 -14 -248 -30 -240Z")
    leather(c, mix("walnut", "leaf", .25), 1.8, 4)
    shape(c, "M-31 -238C-14 -247 14 -247 31 -238L31 -248C14 -257 -14 -257 -31 -248Z")
    leather(c, "gold", 1.4, 1)
    thing(c, "gourd", 0, -72, 62, "amber")


def sky_mender(c):
    """女娲: below the waist a snake, in her raised hands the stone that mends the sky."""
    both(c, "M30 -214C78 -250 104 -210 92 -168C84 -142 104 -126 124 -134"
            "C100 -110 72 -130 80 -168C88 -204 66 -220 34 -204Z")
    leather(c, mix("cinnabar", "glow", .35), 1.3, 2)
    wound(c, coils(0, -44, 116, 84, 22, 1.78), 8, 46, mix("jade", "gold", .22), fin=None)
    both(c, "M16 -222C34 -226 44 -252 40 -296L20 -304C20 -280 14 -262 8 -252Z")
    leather(c, "8A3A5C", 1.8, 5)
    both(c, "M40 -298L19 -305")
    scratch(c, "gold", 4)
    shape(c, "M-24 -214C-36 -196 -34 -172 -27 -150C-12 -140 12 -140 27 -150C34 -172 36 -196 24 -214Z")
    leather(c, "8A3A5C", 2, 8)
    shape(c, "M-30 -164C-12 -154 12 -154 30 -164L27 -146C12 -136 -12 -136 -27 -146Z")
    leather(c, "gold", 1.5, 2)
    row(c, -22, 22, -151, 10, "dot", "glow", 1)
    shape(c, "M-26 -216C-30 -200 -14 -188 0 -180C14 -188 30 -200 26 -216Z")
    leather(c, mix("gold", "glow", .2), 1.5, 3)
    both(c, "M8 -284C26 -296 30 -268 22 -252C16 -262 10 -270 8 -284Z")
    leather(c, "lacquer", 1.4, 0)
    c.save()
    c.translate(0, -238)
    c.scale(.82, .82)
    shape(c, "M-32 14C-42 -30 -26 -50 0 -50C26 -50 42 -30 32 14Z")
    leather(c, "lacquer", 1.6, 0)
    face(c, 0)
    shape(c, "M-28 -6C-24 -30 -10 -34 0 -20C10 -34 24 -30 28 -6C32 -36 18 -46 0 -46C-18 -46 -32 -36 -28 -6Z")
    leather(c, "lacquer", 1.3, 0)
    c.restore()
    both(c, "M10 -304C14 -296 22 -296 30 -302L28 -312C20 -310 14 -310 10 -304Z")
    leather(c, SKIN, 1.3, 1)
    thing(c, "gem", 0, -322, 46, "9A55C8")


def sky_dragon(c):
    """The dragon of the tower winds round a pillar after its pearl."""
    coil = coils(0, -52, 205, 92, 50, 2.25)
    wound(c, coil, 14, 30, mix("jade", "gold", .3), in_front=False)
    slab(c, -27, -262, 27, -40)
    leather(c, mix("stone", "cinnabar", .35), 1.8, 8)
    for y in range(-250, -50, 22):
        row(c, -24, 24, y, 15, "cloud" if y % 44 else "coin", "palegold", .8, 24, 1.4)
    rounded(c, -36, -276, 36, -258, 4)
    leather(c, "gold", 1.6, 2)
    wound(c, coil, 14, 30, mix("jade", "gold", .3), in_front=True)
    x, y = coil[-1][0]
    thing(c, "dragon_head", x - 4, y + 2, 84, mix("jade", "gold", .4))
    thing(c, "pearl", 88, -296, 40, "gold")


def water_dragon(c):
    """The dragon of the spring pours out water that heals."""
    body = []
    for i in range(60):
        part = i / 59
        body.append((-84 + 150 * math.sin(part * math.pi * .94) ** 1.2 * (1 - .45 * part) + 60 * part,
                     -34 - 232 * math.sin(part * math.pi * .56)))
    dragon(c, body, 20, 44, 80, mix("teal", "glow", .12), mirrored=True, turn=.30)
    x, y = body[-1]
    for aside, dye, width in ((0, "teal", 17), (0, lighter("teal", .55), 11), (-2, "glow", 4)):
        flowing(c,
                ((x - 46 + aside, y + 6), (x - 72 + aside, y + 26), (x - 88 + aside, y + 100), (x - 90 + aside, -46)))
        scratch(c, dye, width)
    oval(c, 0, -40, 116, 17)
    leather(c, "teal", 1.8, 5)
    c.save()
    oval(c, 0, -40, 114, 15)
    c.clip()
    waves(c, -120, 120, -62, -20, 13, "glow", .85, 1.3)
    c.restore()
    shape(c, "M-120 -42C-118 -14 -80 2 -54 4L54 4C80 2 118 -14 120 -42C90 -22 -90 -22 -120 -42Z")
    leather(c, lighter("stone", .2), 2, 7)
    row(c, -86, 86, -11, 17, "wave", "glow", .9)


GODS = {  # how it is drawn, the dye of its lotus, the light beside it: x, y, radius
    "emperor": (emperor, "cinnabar", None),
    "doctor": (healer, "leaf", None),
    "nvwa": (sky_mender, "plum", (0, -316, 44)),
    "dragon": (sky_dragon, "jade", (88, -312, 46)),
    "dragon_water": (water_dragon, None, None),
}


def carve(c, god):
    draw, lotus, _ = GODS[god]
    if lotus:
        lotus_seat(c, lotus)
    draw(c)


def statue(size, scale, god):
    """For the room of its shrine."""
    piece, whole = Sheet(size, scale), Sheet(size, scale)
    for sheet in (piece, whole):
        sheet.c.translate(size[0] / 2, size[1] - 10)
    carve(piece.c, god)
    piece.grain(1.5, 11)
    piece.lamp(size[0] / 2, size[1] * .38, size[0] * .9, (1.14, 1.04, .88), (.78, .62, .48))
    piece.outlined(1.6)
    light = GODS[god][2]
    if light:
        glow(whole.c, *light, .9, "glow")
    whole.lay(piece)
    return whole.picture
