"""The map of the campaigns: a long scroll with twelve places of battle and the capital.

The game puts the light of each place on the map where its site is painted, so both are drawn by the same hand."""
import math
import random

import cairo

from material import dot, hairline, lacquer, mix, plate
from pixels import canvas
from places.buildings import palace
from places.houses import Look, flag, letter, roof
from places.land import cloud, geese, mountain, peak, waves
from places.leather import flowing, glow, leather, lighter, line, oval, pour, rod, scratch, shape, slab, thing
from places.scenery import cottage, gatehouse, tent, wall
from places.sheet import Sheet, backcloth
from places.trees import large_tree, pine, round_tree

SIZE = 2798, 640
PLACE = 210, 180  # what belongs to one place; its site stands on (105, 142), its name hangs below


# ---- the sites; `lit` from 0 to 1

def capital(c, lit):
    wall(c, -98, 98, 0, 24, mix("stone", "paper", .3))
    c.save()
    c.translate(0, -12)
    c.scale(.54, .54)
    palace(c, Look("cinnabar", post="lacquer", lit=lit))
    c.restore()


def burning_slope(c, lit):
    for x, height, seed in ((-62, 84, 3), (50, 96, 1), (78, 66, 4)):
        pine(c, x, 0, height, seed)
    thing(c, "flame", -12, 0, 60 + 14 * lit, width=54)
    large_tree(c, -8, 2, 92, 3, mix("jade", "ember", .3))


def yellow_turbans(c, lit):
    for x, width in ((-54, 76), (58, 70), (0, 104)):
        tent(c, x, 0, width, mix("gold", "walnut", .15 - .1 * lit))
    flag(c, 94, 2, 96, 26, 46, "gold", "黄", -1, lit)


def pass_gate(c, lit):
    for x, width, height in ((-54, 98, 116), (55, 98, 102)):
        mountain(c, x, 4, width, height, mix("plum", "indigo", .4), mix("plum", "lit", .6), int(x), rings=3, ink=.8,
                 cut=.6)
    gatehouse(c, 0, 0, 34, 50, mix("stone", "plum", .2), Look("plum", lit=lit))


def walled_city(c, lit, accent="azure"):
    wall(c, -84, 84, 0, 34, mix("stone", "paper", .3))
    gatehouse(c, 0, 0, 36, 46, mix("stone", "paper", .2), Look(accent, lit=lit))
    for x in (-70, 70):
        slab(c, x - 13, -46, x + 13, 0)
        leather(c, mix("stone", "paper", .2), 1.3, 3)
        roof(c, x, -46, 22, 16, 9, Look(accent, lit=lit), rows=2, top="beam", ink=1)


def deer_camp(c, lit):
    for x, width, dye in ((-56, 80, "walnut"), (52, 84, "walnut"), (-2, 116, "plum")):
        tent(c, x, 0, width, mix(dye, "paper", .1 + .1 * lit))
    flag(c, -84, 2, 92, 26, 44, "plum", "鹿", lit=lit)


def harbour(c, lit):
    oval(c, 0, -2, 96, 16)
    leather(c, "teal", 1.2, 4)
    walled_city(c, lit, "teal")
    for x, size in ((-74, 46), (72, 54)):
        thing(c, "boat", x, 10, size, "amber")


def villages(c, lit):
    for i, (x, y, width) in enumerate(((-60, -20, 66), (8, -26, 74), (66, -14, 62), (-28, 2, 84), (44, 4, 76))):
        cottage(c, x, y, width, i, mix("leaf", "walnut", .4), pale=.15, lit=lit > .5)
    round_tree(c, 80, 6, 42, 3)


def long_bridge(c, lit):
    stone = mix("stone", "paper", .25 + .3 * lit)
    oval(c, 0, -2, 100, 18)
    leather(c, "teal", 1.2, 4)
    c.move_to(-92, 0)
    c.curve_to(-50, -66, 50, -66, 92, 0)
    c.line_to(72, 0)
    c.curve_to(40, -44, -40, -44, -72, 0)
    c.close_path()
    leather(c, stone, 1.8, 5)
    for i in range(9):
        x = -72 + i * 18
        top = -50 * (1 - (x / 92) ** 2)
        line(c, ((x, top), (x, top - 13)))
    scratch(c, "ink", 3)
    flag(c, 0, -46, 70, 26, 40, "indigo", "桥", lit=lit)


def great_city(c, lit):
    walled_city(c, lit, "jade")
    roof(c, 0, -74, 62, 26, 34, Look("jade", lit=lit), finial=True)


def small_town(c, lit):
    for i, (x, y, width) in enumerate(((-58, -8, 72), (60, -6, 70), (0, 0, 92))):
        cottage(c, x, y, width, i, mix("amber", "walnut", .3), pale=.1, lit=lit > .5)
    flag(c, 96, 4, 84, 26, 44, "amber", "沛", -1, lit)


def drowned_city(c, lit):
    oval(c, 0, 0, 104, 24)
    leather(c, "teal", 1.3, 5)
    c.save()
    oval(c, 0, 0, 102, 22)
    c.clip()
    waves(c, -104, 104, -22, 24, 12, "glow", .8, 1)
    c.restore()
    c.save()
    c.translate(0, -6)
    c.scale(.9, .9)
    walled_city(c, lit, "indigo")
    c.restore()


def red_cliffs(c, lit):
    for x, width, height in ((-54, 96, 118), (-10, 88, 88)):
        mountain(c, x, 2, width, height, "cinnabar", mix("ember", "lit", .5), int(x), rings=3, ink=.9, cut=.7)
    oval(c, 34, 2, 70, 16)
    leather(c, "teal", 1.3, 4)
    thing(c, "flame", 42, -8, 46 + 12 * lit, width=42)
    thing(c, "boat", 42, 8, 62, "walnut")


SITES = {  # by number; 0 is the capital
    0: ((700, 330), capital), 1: ((106, 344), burning_slope), 2: ((168, 115), yellow_turbans), 3: ((430, 62),
                                                                                                   pass_gate),
    4: ((1037, 80), walled_city), 5: ((1279, 0), deer_camp), 6: ((1333, 321), harbour), 7: ((1734, 255), villages),
    8: ((1650, 29), long_bridge), 9: ((2087, 79), great_city), 10: ((2148, 292), small_town),
    11: ((2419, 131), drowned_city), 12: ((1084, 336), red_cliffs),
}


def site(scale, number, lit):
    sheet = Sheet(PLACE, scale)
    sheet.c.translate(105, 142)
    SITES[number][1](sheet.c, lit)
    sheet.grain(1.4, 11)
    sheet.lamp(105, 96, 130, *(((1.26, 1.10, .86), (.98, .80, .60)) if lit else ((.84, .78, .68), (.62, .54, .46))))
    sheet.outlined(1.4)
    return sheet


def light(size, scale, number):
    """A place that is open: its lamp is lit."""
    whole, piece = Sheet(PLACE, scale), site(scale, number, 1)
    glow(whole.c, 105, 96, 92, .85, "glow")
    whole.lay(piece)
    return whole.picture


# ---- the land

COAST = ((2660, -20), (2690, 60), (2650, 140), (2700, 220), (2672, 300), (2712, 380), (2668, 470), (2700, 560),
         (2664, 660))
RIVERS = (
    (((-20, 262), (120, 300), (300, 318), (420, 250), (600, 262), (760, 232), (900, 280), (1060, 292), (1230, 262),
      (1420, 240), (1600, 224), (1760, 216), (1960, 240), (2100, 262), (2330, 252), (2520, 100), (2680, 84)), 9),
    (((-20, 560), (180, 590), (420, 560), (640, 600), (900, 566), (1080, 560), (1330, 590), (1560, 540), (1800, 520),
      (2020, 560), (2260, 530), (2480, 400), (2690, 420)), 12),
    (((560, 262), (590, 400), (560, 480), (600, 592)), 5), (((1600, 224), (1580, 380), (1620, 530)), 5),
)
RANGES = (  # x, y, width, peaks, dye
    (390, 400, 260, 4, "jade"), (330, 90, 170, 2, "indigo"), (740, 130, 330, 5, "indigo"), (930, 470, 170, 3, "jade"),
    (1560, 130, 110, 2, "indigo"), (1900, 130, 180, 3, "indigo"), (1960, 430, 220, 4, "teal"), (2440, 560, 300, 4,
                                                                                                "teal"),
    (1680, 620, 260, 4, "teal"), (290, 640, 300, 4, "jade"), (1200, 640, 260, 4, "teal"), (2340, 60, 110, 2, "indigo"),
    (900, 60, 160, 2, "indigo"))


def land(c):
    """Paper on the sea; where it lies thicker, less light comes through."""
    def coast():
        flowing(c, COAST)
        c.line_to(-40, 680)
        c.line_to(-40, -40)
        c.close_path()

    for width, alpha in ((34, .08), (22, .10), (12, .14)):
        coast()
        scratch(c, "lit", width, alpha)
    coast()
    pour(c, mix("lit", "glow", .25))
    c.save()
    coast()
    c.clip()
    for x, y, r, dye, alpha in ((900, 60, 620, "indigo", .26), (300, 560, 560, "jade", .34),
                                (2000, 560, 640, "cinnabar", .26),
                                (2300, 60, 420, "straw", .3)):
        glow(c, x, y, r, alpha, dye)
    rivers(c)
    c.restore()
    coast()
    scratch(c, "ink", 2, .85)


def rivers(c):
    for points, width in RIVERS:
        for thick, dye, alpha in ((width + 3.6, "walnut", .7), (width, mix("teal", "mist", .2), 1),
                                  (width * .22, "lit", .8)):
            flowing(c, points)
            c.set_line_cap(cairo.LINE_CAP_ROUND)
            scratch(c, dye, thick, alpha)


def near_a_site(x, y, reach=112):
    return any(abs(x - left - 105) < reach and -40 < y - top < 210 for (left, top), _ in SITES.values())


def ranges(sheet):
    c, chance = sheet.c, random.Random(4)
    peaks = []
    for x, y, width, count, dye in RANGES:
        for i in range(count):
            peaks.append((y + chance.uniform(-14, 10), x + (i / max(1, count - 1) - .5) * width,
                          chance.uniform(84, 130),
                          chance.uniform(48, 82), dye, chance.randrange(999)))
    for y, x, width, height, dye, seed in sorted(peaks):
        peak(c, x, y, width, height, mix(dye, "mist", .15), seed)
    for i in range(120):
        x, y = chance.uniform(20, 2620), chance.uniform(60, 620)
        if not near_a_site(x, y):
            round_tree(c, x, y, chance.uniform(22, 34), i, mix("jade", "paper", .25), fine=False)


def road(c):
    """Holes of light from place to place, in the order of the campaigns."""
    stops = [(x + 105, y + 150) for (x, y), _ in (SITES[number] for number in range(1, 13))]
    for i, (begin, end) in enumerate(zip(stops, stops[1:])):
        length = math.dist(begin, end)
        bend = .12 if i % 2 else -.12
        for k in range(3, int(length / 15) - 2):
            part = k / int(length / 15)
            arched = bend * 4 * part * (1 - part)
            x = begin[0] + (end[0] - begin[0]) * part - (end[1] - begin[1]) * arched
            y = begin[1] + (end[1] - begin[1]) * part + (end[0] - begin[0]) * arched
            for r, dye in ((4.6, "ink"), (3.1, "glow")):
                dot(c, x, y, r)
                pour(c, dye, .9)


def half(size, scale, right=False):
    """The scroll is kept in two halves, which overlap by two units."""
    whole = scroll(scale)
    picture, c = canvas(size, scale)
    c.identity_matrix()
    c.set_source_surface(whole.picture, -round((SIZE[0] - size[0]) * scale) if right else 0, 0)
    c.paint()
    return picture


def scroll(scale):
    sheet = backcloth(SIZE, scale, (2700, 320, 900), [(0, mix("teal", "mist", .3)), (1, mix("teal", "walnut", .2))])
    c = sheet.c
    waves(c, 2560, 2800, -10, 650, 16, "lit", .4, 1.1, far=1)
    land(c)
    ranges(sheet)
    road(c)
    for number, ((x, y), _) in sorted(SITES.items(), key=lambda one: one[1][0][1]):
        glow(c, x + 105, y + 100, 120, .6, "glow")
        sheet.lay(site(scale, number, 0), x, y, shadow=.35)
    for word, x, y, dye in (("魏", 900, 180, "indigo"), ("蜀", 480, 500, "deepjade"), ("吴", 1850, 570, "cinnabar")):
        c.push_group()
        letter(c, word, x, y, 120, dye)
        c.pop_group_to_source()
        c.paint_with_alpha(.30)
    geese(c, 2560, 330, 13, 9, "lit", .9, 2)
    thing(c, "boat", 2744, 250, 50, "cinnabar")
    thing(c, "boat", 2736, 520, 42, "amber")
    sheet.grain(1.3)
    sheet.lamp(1400, 300, 2300, (1.08, 1.03, .94), (.80, .64, .48), 1.4, 1.2, glow=.03)
    sheet.bloom(.88, 9, .25)
    return sheet


# ---- what is put on the map

def name_plate(size, scale):
    picture, c = canvas(size, scale)
    board = plate(c, size, 1.5, 6)
    lacquer(c, board, "lacquer", 4, .12)
    hairline(c, plate(c, size, 4.5, 5), 1, .9)
    return picture


def lock(size, scale):
    sheet = Sheet(size, scale)
    c, (width, height) = sheet.c, size
    c.translate(width / 2, height / 2)
    c.scale(height / 60, height / 60)
    c.arc(0, -6, 12, math.pi, 0)
    rod(c, "iron", 5, 1.5)
    shape(c, "M-20 -6L20 -6L20 16C20 22 14 25 0 25C-14 25 -20 22 -20 16Z")
    leather(c, "gold", 1.8, 5)
    shape(c, "M-4 6A5 5 0 1 1 4 6L6 17L-6 17Z")
    leather(c, "lacquer", 1, 0)
    return sheet.picture


def drifting_cloud(size, scale, seed, alpha=.85):
    sheet = Sheet(size, scale)
    width, height = size
    cloud(sheet.c, width / 2, height * .74, width * .96, height * .72, seed, mix("lit", "glow", .6), "walnut", alpha,
          .5, 1.6)
    return sheet.picture


def sword(size, scale):
    """Points down at the place where the next battle waits."""
    sheet = Sheet(size, scale)
    c, (width, height) = sheet.c, size
    c.translate(width / 2, height)
    c.scale(height / 100, height / 100)
    glow(c, 0, -40, 28, .7, "glow")
    shape(c, "M0 -2L9 -16L9 -64L-9 -64L-9 -16Z")
    leather(c, lighter("mist", .4), 2, 3)
    line(c, ((0, -8), (0, -62)))
    scratch(c, "iron", 1.6)
    shape(c, "M-20 -70C-12 -62 12 -62 20 -70L20 -62C12 -54 -12 -54 -20 -62Z")
    leather(c, "gold", 1.6, 2)
    slab(c, -4.5, -90, 4.5, -68)
    leather(c, "cinnabar", 1.6, 1)
    dot(c, 0, -92, 6)
    leather(c, "gold", 1.6, 1)
    return sheet.picture


def pennon(size, scale, dye, word, count):
    """Flies over a place that somebody holds."""
    for i in range(count):
        sheet = Sheet(size, scale)
        width, height = size
        flag(sheet.c, width * .2, height - 3, height - 8, width * .6, height * .5, dye, word, 1, 1,
             math.sin(i / count * 2 * math.pi))
        yield sheet.picture


def crossed_blades(size, scale, count):
    """A team fights here: two swords strike each other."""
    for i in range(count):
        sheet = Sheet(size, scale)
        c, (width, height) = sheet.c, size
        near = .5 + .5 * math.cos(i / count * 2 * math.pi)
        c.translate(width / 2, height * .56)
        for side in (-1, 1):
            c.save()
            c.rotate(side * (.5 + .3 * near))
            shape(c, "M-4 22L-4 -26L0 -36L4 -26L4 22Z")
            leather(c, lighter("mist", .4), 1.6, 1)
            slab(c, -10, 18, 10, 23)
            leather(c, "gold", 1.3, 1)
            slab(c, -3, 23, 3, 36)
            leather(c, "cinnabar", 1.3, 0)
            c.restore()
        glow(c, 0, -6, 6 + 14 * near, .9, "glow")
        yield sheet.picture
