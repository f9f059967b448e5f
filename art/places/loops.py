"""What moves in the city. Each loop is drawn over the map, at its place."""
import dataclasses
import math
import random
import typing

import cairo

from material import dot, mix
from places.beasts import coils
from places.city import PLACES
from places.houses import flag, lantern, letter, smoke
from places.leather import glow, leather, lighter, line, oval, polygon, pour, rod, scratch, shape, slab, thing
from places.sheet import Sheet

TURN = 2 * math.pi


def on(name, x, y):
    """A point of a building, as `buildings` counts them, on the map."""
    place = PLACES[name]
    return place.foot[0] + x * place.large, place.foot[1] + y * place.large


def fire(c, x, y, width, height, phase, way=1):
    """The tongues lean and stretch, and change sides."""
    c.save()
    c.translate(x, y)
    c.transform(cairo.Matrix(xy=.16 * math.sin(phase + .6)))
    thing(c, "flame", 0, 0, height * (.92 + .12 * math.sin(phase * 2)), width=width, mirrored=math.sin(phase) * way > 0)
    c.restore()


def spark(c, x, y, r, alpha=1.0):
    """A star of light with four points."""
    if r < .5:
        return
    glow(c, x, y, r * 1.5, .6 * alpha, "glow")
    polygon(c, [(x + math.cos(k * TURN / 8) * r * (1 if k % 2 == 0 else .2),
                 y + math.sin(k * TURN / 8) * r * (1 if k % 2 == 0 else .2)) for k in range(8)])
    pour(c, "white", alpha)


# ---- at the buildings. `part` runs from 0 to 1 through the loop.

def gleam_on_the_dragon(c, part):
    """Light runs up its body, now and then."""
    points = [(point, front) for point, front in coils(0, -26, 196, 86, 52)]
    spark(c, *on("dragon_tower", -78, -252), 5 + 3 * math.sin(part * math.pi))
    for k in range(9):
        i = int((part * 1.25 - .12) * len(points)) + k
        if part and 0 <= i < len(points) and points[i][1]:
            glow(c, *on("dragon_tower", *points[i][0]), 11, .12 * (k + 1), "glow")


def steam_of_the_spring(c, part):
    for x, height, begin in ((-14, 84, 0), (18, 64, .5)):
        smoke(c, *on("wisdomSprings", x, -32), height * .74, 1, "bone", .9, 3, (part + begin) * TURN)


def words_above_the_academy(c, part):
    """What is read aloud rises from the roof."""
    for k, word in enumerate("仁义礼智"):
        own = (part + k * .25) % 1
        c.push_group()
        letter(c, word, 722 + k * 33, 122 - 34 * own, 22, "glow")
        c.pop_group_to_source()
        c.paint_with_alpha(math.sin(own * math.pi) ** .7)


def studs_of_the_shield(c, part):
    for i in range(8):
        near = math.cos((i / 8 - part) * TURN)
        turn = i * TURN / 8
        dot(c, *on("skillsHall", 33 * math.cos(turn), -57 + 33 * math.sin(turn)), 1.6 + 1.6 * max(0, near))
        pour(c, "white", .4 + .6 * max(0, near))


def edges_of_the_halberds(c, part):
    for side, begin in ((-1, 0), (1, .5)):
        shine = max(0, 1 - abs(part - begin - .2) * 5)
        spark(c, *on("skillsHall", side * 62, -222), 13 * max(.1, shine))


def steam_of_medicine(c, part):
    smoke(c, *on("medical_center", -46, -156), 92, 1, "bone", .8, 5, part * TURN)


def stones_of_five_colours(c, part):
    """They circle the goddess who mended the sky with them."""
    for k, dye in enumerate(("cinnabar", "gold", "jade", "azure", "bone")):
        turn = (part + k) * TURN / 5
        x, y = on("nuwa_statues", 62 * math.cos(turn), -168 + 17 * math.sin(turn))
        r = 5.5 + 1.5 * math.sin(turn)
        glow(c, x, y, r * 2.6, .6, dye)
        thing(c, "gem", x, y, r * 2, mix(dye, "glow", .3))


def fox_fires(c, part):
    for k in range(3):
        turn = (part + k) * TURN / 3
        x, y = on("patronSaint", 108 * math.cos(turn), -70 + 22 * math.sin(turn * 2))
        glow(c, x, y - 7, 20, .7, "9FD8C8")
        fire(c, x, y, 11, 19, turn * 3)


def butterflies(c, part):
    for k, dye in enumerate(("cinnabar", "gold")):
        turn = part * TURN + k * 2.4
        c.save()
        c.translate(1092 + k * 38 + 16 * math.cos(turn), 270 + 12 * math.sin(turn * 2))
        wing = .45 + .5 * abs(math.sin(part * TURN * 2 + k))
        for side in (-1, 1):
            c.save()
            c.scale(side * wing, 1)
            shape(c, "M0 0C4 -12 14 -13 14 -5C14 0 8 2 0 1C8 2 12 6 9 10C5 13 1 7 0 1Z")
            c.restore()
        leather(c, lighter(dye, .25), 1.1, 1)
        line(c, ((0, -4), (0, 6)))
        scratch(c, "ink", 2)
        c.restore()


def smoke_of_the_forge(c, part):
    smoke(c, *on("blacksmithShop", -70, -206), 50, 1, mix("walnut", "mist", .5), .85, 7, part * TURN)


def sparks_of_the_anvil(c, part):
    x, y = on("blacksmithShop", 24, -33)
    glow(c, x, y, 11, .7, "ember")
    chance = random.Random(4)
    for _ in range(13):
        turn, speed = chance.uniform(-2.9, -.3), chance.uniform(18, 42)
        if 0 < part < .9:
            away = speed * part ** .7
            dot(c, x + away * math.cos(turn), y + away * math.sin(turn) + 26 * part * part, 1.9 * (1.1 - part))
    pour(c, "glow")


def steaming_jar(c, part):
    thing(c, "jar", 943, 604, 30, "amber")
    letter(c, "热", 943, 592, 10, "glow")
    smoke(c, 943, 573, 48, 1, "bone", .35 + .5 * math.sin(part * math.pi), 3, part * TURN)


def wine_pennon(c, part):
    flag(c, 922, 602, 196, 32, 76, "cinnabar", "酒", -1, wave=math.sin(part * TURN))


def fire_of_the_furnace(c, part):
    x, y = on("enhancedHall", 0, -156)
    c.save()
    slab(c, x - 90, y - 100, x + 90, y)  # the rim hides the rest
    c.clip()
    for aside, width, height, begin in ((-26, 44, 52, 0), (26, 46, 58, 2), (0, 66, 80, 4)):
        fire(c, x + aside, y + 5, width, height, part * TURN + begin)
    c.restore()


def lamps_of_the_palace(c, part):
    for side in (-1, 1):
        x, y = on("government", side * 36, -103)
        glow(c, x, y + 18, 24, .55 + .2 * math.sin(part * TURN * 2 + side), "glow")
        lantern(c, x, y, 8, .7 + .3 * math.sin(part * TURN * 2 + side), drop=6)
    x, y = on("government", 0, -126)
    c.save()
    slab(c, x - 33, y - 14, x + 33, y + 14)
    c.clip()
    left = x - 60 + 240 * part
    polygon(c, ((left, y + 15), (left + 12, y + 15), (left + 24, y - 15), (left + 12, y - 15)))
    pour(c, "glow", .5)
    c.restore()


# ---- in the streets

def horse(c, part):
    """Nods and swishes its tail in the paddock."""
    nod, swish = 2.4 * math.sin(part * TURN), 4 * math.sin(part * TURN * 2)
    dye = mix("cinnabar", "walnut", .35)
    c.save()
    c.translate(1628, 614)
    for x in (-19, 17, -13, 23):
        polygon(c, ((x - 3, -26), (x + 4, -26), (x + 2.5, -12), (x + 3, 0), (x - 2.5, 0), (x - 1.5, -12)))
        leather(c, mix(dye, "ink", .3 if x in (-19, 17) else 0), 1.2, 0)
    c.move_to(26, -38)
    c.curve_to(38, -36, 36 + swish, -20, 34 + swish, -8)
    c.curve_to(28 + swish, -16, 28, -24, 24, -30)
    c.close_path()
    leather(c, "lacquer", 1.2, 0)
    shape(c, "M-24 -34C-24 -44 -10 -44 6 -42C20 -44 29 -38 28 -28C27 -20 16 -20 4 -21C-10 -18 -24 -20 -24 -34Z")
    leather(c, dye, 1.4, 3)
    polygon(c, ((-4, -43), (12, -43), (14, -26), (-6, -26)))
    leather(c, "jade", 1.2, 1)
    thing(c, "horse_head", -20, -26 + nod, 40, dye)
    c.restore()


def doves(c, part):
    """They peck on the square; then something frightens them, and they come back."""
    chance = random.Random(7)
    for i in range(7):
        home = 842 + chance.uniform(-64, 64), 598 + chance.uniform(-18, 18)
        away = chance.uniform(-60, 40), -chance.uniform(110, 205)
        gone = math.sin(part * math.pi) ** 1.3
        c.save()
        c.translate(home[0] + away[0] * gone + 60 * gone * (part - .5), home[1] + away[1] * gone)
        c.scale(1 if i % 2 or part > .5 else -1, 1)
        shape(c, "M-10 -4C-4 -10 4 -9 7 -7C8 -12 13 -12 14 -8L18 -7L13 -5C10 2 2 3 -3 0L-14 1Z")
        leather(c, "bone" if i % 3 else "mist", 1, 1)
        if part:
            lift = 11 * math.cos(part * TURN * 3 + i)
            polygon(c, ((-3, -6), (5, -6), (-5, -7 - lift), (-9, -4 - lift)))
            leather(c, "lit", 1, 0)
        c.restore()


def beacon(c, part):
    glow(c, 520, 566, 44, .6, "ember")
    fire(c, 520, 586, 34, 42, part * TURN)


def waterfall(c, part):
    c.save()
    polygon(c, ((1640, 217), (1660, 217), (1669, 362), (1631, 362)))
    c.clip()
    slab(c, 1630, 216, 1670, 364)
    pour(c, mix("teal", "glow", .62))
    for k in range(7):
        x = 1636 + k * 4.7
        for drop in range(-1, 6):
            y = 217 + (drop + (part + k * .37) % 1) * 32
            line(c, ((x + (x - 1650) * .12, y), (x + (x - 1650) * .22, y + 19)))
    scratch(c, "white", 2.2, .85)
    c.restore()
    for k in range(5):
        dot(c, 1630 + k * 10, 363 - 3 * math.sin(part * TURN + k * 2), 5.5 + 1.5 * math.cos(part * TURN + k))
    leather(c, "glow", 1, 0, outline=.45)


def boatman(c, part):
    """Pushes his boat along the canal with a pole."""
    push = math.sin(part * TURN)
    c.save()
    c.translate(1224 + 3 * push, 402 + math.cos(part * TURN))
    c.scale(.84, .84)
    line(c, ((20 - 6 * push, 3), (8 + 9 * push, -34)))
    rod(c, "amber", 1.8, .9)
    shape(c, "M5 -7C2 -17 5 -25 11 -26C17 -25 19 -16 18 -7Z")
    leather(c, "indigo", 1.3, 1)
    dot(c, 11, -27, 4)
    leather(c, "bone", 1, 0)
    polygon(c, ((1, -28), (11, -36), (21, -28)))
    leather(c, "straw", 1.2, 1)
    shape(c, "M-30 -8C-26 -22 -8 -22 -4 -8Z")
    leather(c, "straw", 1.3, 2)
    shape(c, "M-40 -11C-30 -6 22 -6 36 -13C32 0 24 3 16 3L-24 3C-32 2 -38 -4 -40 -11Z")
    leather(c, "walnut", 1.4, 2)
    c.restore()
    for k in (-1, 1):
        oval(c, 1224 + k * 24, 406, 11 + 3 * k * push, 2)
    scratch(c, "glow", 1.2, .8)


@dataclasses.dataclass
class Loop:
    at: tuple       # the game puts the upper left corner of its frames here
    size: tuple
    frames: int
    draw: typing.Callable


LOOPS = {
    "dragon_tower_0": Loop((510, 207), (150, 200), 10, gleam_on_the_dragon),
    "wisdomSprings_0": Loop((728, 214), (130, 230), 6, steam_of_the_spring),
    "university_0": Loop((698, 75), (150, 70), 12, words_above_the_academy),
    "skillsHall_0": Loop((942, 97), (130, 170), 8, studs_of_the_shield),
    "skillsHall_1": Loop((973, 30), (130, 100), 12, edges_of_the_halberds),
    "horse_0": Loop((1356, 346), (310, 280), 8, horse),
    "medical_center_0": Loop((560, 300), (140, 160), 6, steam_of_medicine),
    "nuwa_statues_0": Loop((280, 233), (210, 140), 6, stones_of_five_colours),
    "patronSaint_0": Loop((950, 287), (250, 130), 8, fox_fires),
    "patronSaint_1": Loop((995, 200), (180, 100), 8, butterflies),
    "blacksmithShop_02": Loop((1485, 248), (60, 50), 6, smoke_of_the_forge),
    "blacksmithShop_01": Loop((1473, 255), (150, 210), 7, sparks_of_the_anvil),
    "square_01": Loop((697, 362), (260, 270), 12, doves),
    "wineBar_01": Loop((915, 520), (60, 100), 8, steaming_jar),
    "wineBar_02": Loop((774, 340), (160, 275), 4, wine_pennon),
    "wall_01": Loop((430, 410), (140, 190), 6, beacon),
    "enhancedHall_0": Loop((1274, 242), (190, 110), 8, fire_of_the_furnace),
    "Waterfall_01": Loop((1595, 215), (110, 160), 6, waterfall),
    "boat_0": Loop((1150, 366), (140, 50), 8, boatman),
    "government_01": Loop((1230, 142), (160, 120), 16, lamps_of_the_palace),
}


def loop(size, scale, prefix):
    """Its frames, in order."""
    one = LOOPS[prefix]
    for i in range(one.frames):
        sheet = Sheet(one.size, scale)
        sheet.c.translate(-one.at[0], -one.at[1])
        one.draw(sheet.c, i / one.frames)
        yield f"{prefix}_{i:02}", sheet.picture
