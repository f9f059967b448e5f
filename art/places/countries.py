"""The map of the war between the three countries, by longitude and latitude; its cities and their banners."""
import math
import random

import cairo

from material import mix
from places.houses import Look, flag, letter, roof
from places.land import cloud, geese, peak, waves
from places.leather import flowing, glow, leather, line, pour, rod, scratch, slab, thing
from places.scenery import gatehouse, wall
from places.sheet import Sheet, backcloth
from places.trees import round_tree

SIZE = 1600, 960


def at(east, north):
    """Degrees on the map: 96.5° to 126° east, 42.3° to 21.9° north."""
    return (east - 96.5) / 29.5 * SIZE[0], (42.3 - north) / 20.4 * SIZE[1]


COAST = (
    (127, 43.5), (127, 39.2), (125.2, 39.4), (124.0, 39.9), (122.6, 39.4), (121.3, 38.8), (121.6, 39.7), (122.1, 40.5),
    (121.1, 40.9), (119.9, 39.9), (118.4, 39.1), (117.7, 38.7), (118.6, 38.0), (119.0, 37.3), (120.2, 37.7), (121.2,
                                                                                                              37.6),
    (122.5, 37.3), (121.4, 36.7), (120.2, 35.9), (119.3, 35.0), (120.1, 34.2), (120.9, 33.0), (121.8, 31.9), (121.9,
                                                                                                              30.9),
    (120.8, 30.3), (121.9, 29.9), (121.8, 28.9), (121.0, 27.9), (120.2, 26.8), (119.6, 25.6), (118.6, 24.6), (117.2,
                                                                                                              23.6),
    (115.6, 22.8), (114.2, 22.4), (113.4, 22.1), (111.9, 21.7), (110.6, 21.3), (110.2, 20.4), (109.7, 21.4), (108.4,
                                                                                                              21.7),
    (107.6, 20), (95, 20), (95, 43.5))
ISLAND = (121.4, 25.2), (121.9, 24.8), (121.3, 23.0), (120.8, 22.0), (120.2, 23.0), (120.7, 24.5)
RIVERS = (  # 黄河, 长江 and those that join them; with their widths
    (((95, 34.6), (99, 34.4), (101.5, 35.9), (103.8, 36.2), (105.6, 37.7), (106.7, 39.4), (107.6, 40.7), (109.8, 40.5),
      (111.2, 40.0), (110.7, 38.0), (110.4, 35.8), (110.4, 34.6), (112.5, 34.95), (114.2, 35.1), (115.6, 36.2), (117.0,
                                                                                                                 37.7),
      (118.3, 38.4)), 9),
    (((95, 33.0), (98.3, 31.5), (99.5, 27.6), (101.5, 26.3), (103.3, 27.4), (104.8, 28.8), (106.5, 29.6), (108.4, 30.8),
      (110.5, 31.0), (111.6, 30.4), (113.0, 29.6), (114.3, 30.6), (116.0, 29.8), (117.2, 30.8), (118.7, 32.2), (120.3,
                                                                                                                32.0),
      (121.8, 31.5)), 12),
    (((106.2, 33.2), (107.6, 33.0), (109.3, 32.6), (111.2, 32.6), (112.2, 31.9), (113.0, 30.9), (114.2, 30.6)), 6),
    (((113.2, 32.4), (115.4, 32.5), (117.3, 33.0), (118.8, 33.4), (120.3, 34.2)), 6),
    (((113.1, 29.6), (112.8, 28.2), (111.6, 26.6)), 5), (((116.1, 29.8), (115.8, 28.4), (115.0, 26.2)), 5),
    (((103.5, 25.0), (106.5, 24.8), (109.6, 23.8), (111.8, 23.3), (113.5, 22.5)), 6))
RANGES = (  # their middle, how many peaks, how far to either side in degrees, how steep the row lies, dye
    ((99.5, 38.8), 6, 2.0, -.35, "indigo"), ((108.6, 41.6), 9, 2.9, .05, "indigo"), ((113.2, 37.6), 4, .9, .9,
                                                                                     "indigo"),
    ((108.8, 33.65), 6, 1.6, .02, "jade"), ((102.2, 31.2), 6, 1.7, .9, "jade"), ((99.2, 29.4), 5, 1.3, 1.2, "jade"),
    ((109.2, 30.0), 4, 1.0, .7, "jade"), ((111.6, 25.3), 8, 2.2, .05, "teal"), ((117.0, 27.3), 5, 1.3, .9, "teal"),
    ((117.7, 36.1), 3, .6, 0, "indigo"), ((106.2, 26.9), 5, 1.3, .2, "teal"), ((122.9, 41.6), 4, 1.4, .1, "indigo"))
HIGHLANDS = (  # more paper, so less light
    (((95, 44), (105.5, 44), (104.6, 41.2), (103.2, 38.9), (104.2, 36.6), (103.6, 34.6), (104.4, 33.2), (102.6, 31.6),
      (102.0, 29.2), (101.0, 27.2), (101.4, 24.6), (99.6, 22.0), (99, 19), (94, 19)), "ochre", .30),
    (((94, 44), (99.6, 44), (99.8, 41.0), (98.2, 38.6), (100.3, 36.2), (99.4, 33.6), (100.2, 31.4), (98.6, 28.8),
      (98.4, 26.2), (96, 24), (94, 23)), "amber", .34),
    (((94, 44), (129, 44), (129, 42.0), (124.0, 42.3), (121.2, 41.9), (118.5, 42.1), (115.0, 41.5), (111.8, 41.8),
      (108.5, 41.2), (105.0, 41.7), (101, 41.2), (94, 41.8)), "indigo", .24))
LONG_WALL = ((99.0, 40.0), (102.5, 39.4), (105.2, 38.6), (107.3, 38.2), (109.6, 39.3), (112.2, 40.3), (114.8, 40.9),
             (117.6, 40.7), (119.8, 40.2))
COUNTRIES = {"魏": ("indigo", 111.6, 37.2), "吴": ("cinnabar", 116.4, 25.6), "蜀": ("deepjade", 104.2, 29.4)}


def land(c):
    c.new_path()
    for points in (COAST, ISLAND):
        c.new_sub_path()
        flowing(c, [at(*point) for point in points], closed=True, tension=.42)


def paint_land(c):
    for width, alpha in ((54, .07), (38, .08), (22, .10)):
        land(c)
        scratch(c, "lit", width, alpha)
    land(c)
    pour(c, mix("lit", "glow", .25))
    c.save()
    land(c)
    c.clip()
    for east, north, r, dye, alpha in ((113.5, 37.6, 540, "indigo", .30), (104.6, 29.6, 470, "jade", .40),
                                       (116.0, 27.6, 460, "cinnabar", .32), (99, 37, 380, "straw", .3)):
        glow(c, *at(east, north), r, alpha, dye)
    for points, dye, alpha in HIGHLANDS:
        outline = [at(*point) for point in points]
        flowing(c, outline, closed=True)
        pour(c, dye, alpha)
        for colour, width in (("glow", 5), ("walnut", 1.5)):
            flowing(c, outline, closed=True)
            scratch(c, colour, width, .7)
    for points, width in RIVERS:
        for dye, thick, alpha in (("walnut", width + 4, .7), (mix("teal", "mist", .2), width, 1),
                                  ("lit", width * .22, .8)):
            flowing(c, [at(*point) for point in points])
            c.set_line_cap(cairo.LINE_CAP_ROUND)
            scratch(c, dye, thick, alpha)
    c.restore()
    land(c)
    scratch(c, "ink", 2, .85)


def paint_mountains(c):
    chance, peaks = random.Random(5), []
    for (east, north), count, reach, steep, dye in RANGES:
        for i in range(count):
            out = (i / (count - 1) - .5) * 2 * reach
            x, y = at(east + out * math.cos(steep), north - out * math.sin(steep) + chance.uniform(-.25, .25))
            peaks.append((y, x, chance.uniform(94, 140), chance.uniform(50, 84), dye, chance.randrange(999)))
    for y, x, width, height, dye, seed in sorted(peaks):
        peak(c, x, y + height * .4, width, height, mix(dye, "mist", .12), seed)
    for i in range(70):
        x, y = at(chance.uniform(103, 119), chance.uniform(23, 40))
        round_tree(c, x, y, chance.uniform(18, 27), i, mix("jade", "paper", .3), fine=False)


def long_wall(c):
    points = [at(*point) for point in LONG_WALL]
    flowing(c, points)
    rod(c, "stone", 7, 1.5)
    flowing(c, points)
    c.set_dash([5, 5])
    scratch(c, "lit", 3, .9)
    c.set_dash([])
    for x, y in points[1:-1]:
        slab(c, x - 8, y - 14, x + 8, y + 4)
        leather(c, "stone", 1.3, 1)
        slab(c, x - 10, y - 18, x + 10, y - 13)
        leather(c, "walnut", 1.1, 0)


def country_map(size, scale):
    sheet = backcloth(SIZE, scale, (800, 420, 1260),
                      [(0, mix("teal", "mist", .35)), (.5, mix("teal", "walnut", .15)), (1, mix("indigo", "ink", .4))])
    c = sheet.c
    waves(c, 0, SIZE[0], -10, SIZE[1] + 10, 17, "lit", .34, 1, far=1)
    paint_land(c)
    paint_mountains(c)
    long_wall(c)
    for word, (dye, east, north) in COUNTRIES.items():
        c.push_group()
        letter(c, word, *at(east, north), 170, dye)
        c.pop_group_to_source()
        c.paint_with_alpha(.28)
    for x, y, width, height, seed in ((150, 200, 330, 70, 9), (1490, 640, 260, 60, 5), (1430, 880, 340, 70, 4)):
        cloud(c, x, y, width, height, seed, "lit", alpha=.8)
    geese(c, 1400, 380, 15, 9, "lit", .9, 2)
    for x, y, size_, dye in ((1460, 500, 64, "cinnabar"), (1390, 820, 52, "amber")):
        thing(c, "boat", x, y, size_, dye)
    sheet.grain(1.3)
    sheet.lamp(800, 440, 1080, (1.10, 1.03, .93), (.72, .54, .40), 1.1, 1.4, glow=.05)
    sheet.bloom(.86, 9, .3)
    return sheet.picture


# ---- cities and banners

CITIES = {1: ("straw", 20, 26, False), 2: ("iron", 24, 34, False), 3: ("jade", 27, 40, True),
          4: ("cinnabar", 31, 46, True)}


def city(size, scale, grade):
    """From a walled village to a capital, 110 large or a multiple of it; the name stands below."""
    accent, half, height, towers = CITIES[grade]
    sheet = Sheet(size, scale)
    c = sheet.c
    c.scale(size[0] / 110, size[1] / 110)
    c.translate(55, 98)
    if towers:  # they reach farthest
        fit = min(1, 52 / (half * 1.55 + 15))
        c.scale(fit, fit)
    look, stone = Look(accent, lit=.9), mix("stone", "paper", .3)
    reach = half * 1.55
    wall(c, -reach, reach, 0, height * .5, stone, 9)
    if towers:
        for side in (-1, 1):
            slab(c, side * reach - 8, -height * .74, side * reach + 8, 0)
            leather(c, stone, 1.3, 3)
            roof(c, side * reach, -height * .74, 14, 11, 5, look, rows=2, top="beam", ink=1)
    gatehouse(c, 0, 0, half * .7, height * .72, stone, look)
    if grade == 4:
        roof(c, 0, -height * .72 - half * .62, 27, 13, 15, look, rows=2, finial=True)
    sheet.outlined(1.4)
    return sheet.picture


def banner(size, scale, country, count, royal=False):
    """Waves over a city that is held; a king's has a gilt frame."""
    dye = COUNTRIES[country][0]
    for i in range(count):
        sheet = Sheet(size, scale)
        c, (width, height) = sheet.c, size
        wave = math.sin(i / count * 2 * math.pi)
        if royal:
            glow(c, width / 2, height * .42, width * .5, .7, "glow")
            flag(c, width * .14, height - 2, height - 8, width * .68, height * .56, dye, country, 1, 1, wave)
            line(c, ((width * .14, height * .12), (width * .84, height * .12)))
            rod(c, "gold", 4, 1.4)
        else:
            flag(c, width * .24, height - 2, height - 8, width * .56, height * .5, dye, country, 1, 1, wave)
        yield sheet.picture
