"""The places of battle: one table, battlefield.toml, and one way to draw them. A picture closes, so that a
battle can run on for ever.

The game draws them at twice their size, 2048 × 640 units. Fighters stand on three lanes, their feet at 420 to 462,
463 to 506 and 507 to 550."""
import dataclasses
import pathlib
import random
import tomllib
import typing

from material import dot, mix
from places.houses import Look, balustrade, flag, interior, lattice, plinth, posts, roof
from places.land import along, below, cloud, copies, geese, mountain, mountains, paper_edge, pebbles, rock, tuft, waves
from places.leather import (arch, darker, dyed, edge, fading, glow, leather, lighter, line, pour, row, scratch, slab,
                            thing)
from places.scenery import (billow, bricks, burning_house, cottage, gatehouse, ladder, lamp_post, palisade, stakes,
                            tent, wall)
from places.sheet import Sheet, backcloth, framed
from places.trees import bare_tree, canopy, forest_trunk, large_tree, pine, willow

WIDTH, HEIGHT = 2048, 640
LANES = 366, 452, 498  # the upper edges of their sheets
STRIP = 606            # where the strip before the fighters begins
beside = copies(WIDTH, closes=True)


def each(things, draw):
    """draw(x, …) for every thing, and again where the picture closes."""
    for x, *how in things:
        for away in beside(x):
            draw(x + away, *how)


def twice(*things):
    """The same things again in the other half, a little moved and with another seed."""
    return [(x + half * WIDTH / 2 + (37 * half), seed + half * 13, *how) for half in (0, 1) for x, seed, *how in things]


# ---- what names each place, with its foot behind the first lane

def meadow(place, sheet, foot):
    c = sheet.c
    each(twice((110, 1, 215), (372, 12, 130), (668, 3, 240), (940, 4, 150)),
         lambda x, seed, height: large_tree(c, x, 378, height, seed, mix("jade", "straw", .30)))
    each(twice((250, 2), (492, 5), (806, 7)), lambda x, seed: cottage(c, x, 376, 118, seed, pale=.25))


def riverside(place, sheet, foot):
    c = sheet.c
    slab(c, -4, 286, WIDTH + 4, 386)
    leather(c, mix("teal", "mist", .2), 1.2, 0)
    waves(c, 0, WIDTH, 290, 386, 20, "glow", .7, 1.4)
    each(twice((268, 3, 310, 92), (934, 4, 316, 104), (500, 2, 348, 176)),
         lambda x, seed, y, size: thing(c, "boat", x, y, size, ("amber", "cinnabar", "straw")[seed % 3], seed % 2 == 0))
    each(twice((40, 3, 300), (760, 8, 262)),
         lambda x, seed, height: willow(c, x, 380, height, seed, mix("leaf", "jade", .4)))


def forest(place, sheet, foot):
    c, chance = sheet.c, random.Random(5)
    for i, (pale, width, count) in enumerate(((.55, 14, 26), (.28, 21, 18), (0, 32, 11))):
        bark = mix(mix("walnut", "jade", .45), foot, pale)
        each([(WIDTH * (k + .5) / count + chance.uniform(-22, 22), chance.randrange(999)) for k in range(count)],
             lambda x, seed: forest_trunk(c, x, 380, 394, width, bark, seed))
        sheet.mist(340, 40, foot, .55, i)
        leaves = mix(mix("jade", "deepjade", i / 2), foot, pale * 1.45)
        for half in (0, 1):
            canopy(c, WIDTH, (96, 62, 22)[i], (46, 54, 62)[i], leaves, i + half * 7)


def mountain_pass(place, sheet, foot):
    c, stone = sheet.c, mix("stone", "plum", .2)
    each([(512,)], lambda x: (wall(c, x - 170, x + 170, 376, 96, mix("stone", "plum", .3), 18),
                              gatehouse(c, x, 376, 74, 164, stone, Look("plum", lit=.6))))
    each(twice((0, 5, 520, 350), (262, 8, 330, 236), (776, 9, 270, 270)),
         lambda x, seed, width, height: mountain(c, x, 386, width, height, place.near, mix(place.near, foot, .55), seed,
                                                 rings=3, line_width=1.5, ink=.8, lobes=5, cut=.6))
    each(twice((150, 3, 130), (880, 6, 150), (340, 8, 96)),
         lambda x, seed, height: pine(c, x, 380, height, seed, mix("deepjade", "plum", .25)))


def camp(place, sheet, foot):
    c = sheet.c
    palisade(c, WIDTH, 374, 62, mix("walnut", "paper", .30), 19, 4)
    each(twice((60, 1, 200, mix("paper", "amber", .25)), (752, 3, 216, mix("paper", "amber", .2)),
               (412, 2, 318, "cinnabar")),
         lambda x, seed, width, dye: tent(c, x, 382, width, dye))
    each(twice((196, 1, 212), (576, 2, 236), (866, 3, 204)),
         lambda x, seed, height: flag(c, x, 380, height, 42, 92, "cinnabar", "雁", lit=.6))
    each(twice((642, 0)), lambda x, seed: thing(c, "drum", x, 382, 84))
    each(twice((954, 0)), lambda x, seed: thing(c, "weapon_rack", x, 382, 84))


def city_wall(place, sheet, foot):
    c, stone = sheet.c, mix("stone", "paper", .3)
    slab(c, -4, 200, WIDTH + 4, 372)
    leather(c, stone, 1.4, 6)
    wall(c, 0, WIDTH, 214, 24, mix("stone", "paper", .2), 25.6, 1.3)
    bricks(c, 0, WIDTH, 226, 372, "lit", .45, 14, 32)
    each([(512,)], lambda x: great_gate(c, x, 372))
    each([(1500,)], lambda x: corner_tower(c, x, 372, stone))
    each(twice((120, 1), (260, 2), (764, 3), (904, 4)),
         lambda x, seed: flag(c, x, 206, 124, 36, 78, "amber", "守", lit=.6))
    each(twice((150, 1, 46), (330, 2, -46), (840, 3, 46)), lambda x, seed, lean: ladder(c, x, 380, x + lean, 188))


def great_gate(c, x, y):
    slab(c, x - 92, y - 188, x + 92, y)
    leather(c, mix("stone", "walnut", .2), 1.6, 8)
    bricks(c, x - 90, x + 90, y - 160, y, "lit", .35)
    row(c, x - 86, x + 86, y - 174, 14, "meander", "lit", .7)
    arch(c, x, y, 40, 124)
    leather(c, "cinnabar", 2, 4)
    for i in range(-3, 4):
        for j in range(5):
            dot(c, x + i * 10.5, y - 70 + j * 14, 2.1)
    pour(c, "gold")
    line(c, ((x, y - 110), (x, y)))
    scratch(c, "ink", 2)
    look = Look("amber", lit=.7)
    lattice(c, x - 76, y - 226, x + 76, y - 188, "door", look)
    posts(c, [x + k for k in (-76, -38, 0, 38, 76)], y - 228, y - 186, 7, look)
    roof(c, x, y - 228, 122, 30, 84, look, rows=2, top=None, curl=16)
    lattice(c, x - 50, y - 270, x + 50, y - 252, "grid", look)
    roof(c, x, y - 270, 96, 44, 48, look, finial=True)


def corner_tower(c, x, y, stone):
    slab(c, x - 80, y - 190, x + 80, y)
    leather(c, stone, 1.6, 8)
    bricks(c, x - 78, x + 78, y - 184, y, "lit", .4)
    look = Look("amber", lit=.7)
    lattice(c, x - 62, y - 226, x + 62, y - 188, "diamond", look)
    roof(c, x, y - 226, 104, 46, 56, look, finial=True)


def snow_field(place, sheet, foot):
    c = sheet.c
    each(twice((80, 3, 214), (262, 5, 130), (540, 6, 232), (700, 8, 140), (936, 9, 190)),
         lambda x, seed, height: pine(c, x, 380, height, seed, mix("mist", "glow", .45), mix("indigo", "ink", .3)))
    each(twice((388, 2), (820, 5)),
         lambda x, seed: cottage(c, x, 376, 132, seed, mix("mist", "indigo", .3), "glow", .45))


def desert(place, sheet, foot):
    c = sheet.c
    each([(330,)], lambda x: (dot(c, x, 150, 62), pour(c, mix("cinnabar", "ember", .5), .75)))
    for i, (y, height) in enumerate(((278, 20), (312, 24), (344, 18))):
        dune(c, paper_edge(WIDTH, height, i, y, (2, 3, 5)), y, mix(place.far, place.near, i / 2), foot)
    fort = mix("amber", "walnut", .12)
    each([(1240,)], lambda x: (wall(c, x - 150, x + 150, 376, 66, fort, 20),
                               gatehouse(c, x, 376, 56, 134, fort, Look("cinnabar", lit=.6), tower="grid")))
    each([(96, 374, "cinnabar"), (222, 378, "indigo"), (348, 374, "jade"), (1620, 374, "jade"),
          (1746, 378, "cinnabar")],
         lambda x, y, dye: thing(c, "camel", x, y, 92, dye))


def dune(c, course, y, dye, foot):
    below(c, WIDTH, course, 430)
    fading(c, y - 30, y + 70, (0, dye), (1, foot))
    c.fill_preserve()
    scratch(c, darker(dye), 1.3, .5)
    for j in range(1, 4):
        along(c, WIDTH, lambda x: course(x + j * 9) + j * 9)
    scratch(c, "glow", 1.2, .5)


def marsh(place, sheet, foot):
    c, chance = sheet.c, random.Random(7)
    slab(c, -4, 334, WIDTH + 4, 386)
    leather(c, mix("leaf", "mist", .35), 1.1, 0)
    waves(c, 0, WIDTH, 338, 386, 15, "glow", .5, 1.1)
    each(twice((150, 3, 250), (500, 7, 190), (830, 12, 270)),
         lambda x, seed, height: bare_tree(c, x, 370, height, mix("deepjade", "ink", .4), seed))
    each([(chance.uniform(0, WIDTH), i, chance.uniform(366, 380), chance.uniform(46, 84)) for i in range(52)],
         lambda x, i, y, height: tuft(c, x, y, height, mix("leaf", "deepjade", i % 7 / 11), i, 7, .95, .35, ears=True))
    sheet.mist(344, 22, place.sky[0], .6, 5)


def burning_village(place, sheet, foot):
    c = sheet.c
    each(twice((210, 1, 250, 70), (650, 2, 270, 84), (930, 3, 210, 60)),
         lambda x, seed, height, width: billow(c, x, 314, height, width, mix("lacquer", "cinnabar", .2), seed, .75))
    each(twice((100, 1, 208), (352, 2, 150), (590, 3, 232), (900, 5, 170)),
         lambda x, seed, width: burning_house(c, x, 380, width, seed))
    each(twice((760, 3, 190)), lambda x, seed, height: bare_tree(c, x, 378, height, "ink", seed))


def night_camp(place, sheet, foot):
    c = sheet.c
    each([(1444,)], lambda x: (dot(c, x, 110, 46), pour(c, "glow", .95), dot(c, x, 110, 56), pour(c, "glow", .25)))
    each(twice((120, 1, 190, "indigo"), (840, 4, 200, "indigo"), (440, 2, 260, mix("indigo", "plum", .45))),
         lambda x, seed, width, dye: tent(c, x, 380, width, darker(dye, .25), "mist"))
    each(twice((270, 3, 150), (650, 5, 210), (985, 8, 150)),
         lambda x, seed, height: pine(c, x, 380, height, seed, mix("indigo", "ink", .45), "ink"))
    each(twice((16, 0), (300, 0), (600, 0), (722, 0)),
         lambda x, seed: (glow(c, x, 318, 70, .45, "amber"), lamp_post(c, x, 382, 58)))


def cloud_terrace(place, sheet, foot):
    """Above the clouds, where divine beasts live: halls on peaks, a stone rail, burners that smoke."""
    c, look = sheet.c, Look("jade", lit=.75)
    for i, (y, dye) in enumerate(((326, "glow"), (356, "lit"))):
        each(twice((90, 3, 330, 70), (420, 7, 290, 62), (760, 5, 350, 74)),
             lambda x, seed, width, height: cloud(c, x + i * 170, y, width, height, seed + i, dye, "mist", .95, .5))
    each(twice((250, 1)), lambda x, seed: pavilion(c, x, 376, look))
    each(twice((700, 2)), lambda x, seed: moon_gate(c, x, 378, look))
    each(twice((520, 4, 150), (930, 9, 172)),
         lambda x, seed, height: pine(c, x, 380, height, seed, mix("jade", "mist", .25)))
    balustrade(c, 0, WIDTH, 384, 40, mix("paper", "glow", .45), WIDTH / 40, "jade", 1.2)
    sheet.mist(372, 20, foot, .6, 9)


def moon_gate(c, x, y, look):
    slab(c, x - 112, y - 136, x + 112, y)
    leather(c, mix("paper", "glow", .5), 1.5, 7)
    dot(c, x, y - 64, 58)
    leather(c, "jade", 1.6, 3)
    dot(c, x, y - 64, 50)
    pour(c, "glow")
    row(c, x - 106, x + 106, y - 124, 14, "cloud", "jade", .7)
    roof(c, x, y - 134, 126, 26, 104, look, rows=2, curl=12)


def pavilion(c, x, y, look):
    plinth(c, x - 104, x + 104, y - 30, y, "cloud", "paper", (x, 60))
    interior(c, x - 78, y - 104, x + 78, y - 30, look)
    posts(c, [x + k for k in (-78, -30, 30, 78)], y - 106, y - 28, 8, look)
    roof(c, x, y - 106, 118, 44, 62, look, rows=3, top=None, curl=20)
    lattice(c, x - 44, y - 166, x + 44, y - 142, "grid", look)
    roof(c, x, y - 164, 82, 56, 26, look, finial=True, curl=18)


# ---- the table

@dataclasses.dataclass
class Place:
    """`sky` from the lamp outwards, `far` and `near` mountains, `ground` of the far and the near lane."""
    middle: typing.Callable
    sky: tuple
    far: tuple
    near: tuple
    ground: tuple
    front: tuple
    accent: str
    view: int               # x of what shows best what place it is
    cuts: str = "cloud"
    grass: bool = True      # on the lanes and before them; else stones
    warm: bool = True       # lit by the lamp; cold places keep their dyes
    hills: int = 2          # rows of mountains
    birds: bool = False


def coloured(value):
    return tuple(map(coloured, value)) if isinstance(value, list) else dyed(value, None)


def place(row: dict) -> Place:
    colours = {name: coloured(row[name]) for name in ("sky", "far", "near", "ground", "front")}
    return Place(**row | colours | {"middle": globals()[row["middle"]]})


TABLE = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
PLACES = {int(number): place(row) for number, row in TABLE.items()}


# ---- the pictures

def distance(place, sheet, number):
    """Sky, mountains, birds and clouds. Tells the colour in which feet are lost."""
    lamp, near, far, _ = place.sky
    foot, c = mix(lamp, near, .5), sheet.c
    if place.hills:
        mountains(sheet, 340, place.far, foot, number, 128, (260, 420), (110, 210), ink=.4, cut=.4)
        sheet.mist(310, 30, foot, .7, number)
    if place.hills > 1:
        mountains(sheet, 386, place.near, foot, number + 7, 170, (240, 400), (60, 130), ink=.6)
        sheet.mist(358, 22, foot, .7, number + 1)
    sheet.soften(1)
    if place.birds:
        each([(260 + number * 90, 90), (1300 + number * 40, 120)],
             lambda x, y: geese(c, x, y, 11, 7, darker(far, .7), .8, number))
    if place.hills and place.accent != "ember":
        dye = mix(lamp, "glow", .4 if place.accent != "indigo" else 0)
        each([(180, 80, 250, 52), (760, 150, 220, 44), (1240, 76, 260, 50), (1800, 140, 230, 46)],
             lambda x, y, width, height: cloud(c, x, y, width, height, int(x), dye, far, .8, .8))
    return foot


def lane(place, sheet, number, i):
    """A sheet of paper with a lit rim and a soft shadow on the one behind it."""
    c, top_y, end_y = sheet.c, LANES[i], (*LANES, 600)[i + 1]
    far, near = place.ground
    top, low = mix(far, near, i / 2.4), mix(far, near, (i + 1) / 2.4)
    course = paper_edge(WIDTH, 3.6, number + 20 + i, top_y, (4, 6, 10))
    for lift, alpha in ((9, .05), (6, .07), (3, .10)):
        below(c, WIDTH, lambda x: course(x) - lift, top_y + 20)
        pour(c, "ink", alpha)
    below(c, WIDTH, course, HEIGHT)
    fading(c, top_y, top_y + 86, (0, lighter(top, .35)), (.25, top), (1, low))
    c.fill()
    along(c, WIDTH, course)
    scratch(c, darker(low, .55), 1.5, .75)
    along(c, WIDTH, course, 2)
    scratch(c, "glow", 1.6, .75 if place.accent != "indigo" else .35)
    chance = random.Random(number + i)
    for k in range(18):
        x, size, shade = chance.uniform(0, WIDTH), chance.random(), darker(mix(low, place.accent, .45), .25)
        if place.grass or size > .5:
            each([(x,)], lambda x: tuft(c, x, course(x) + 3, 9 + 7 * size, shade, k, 5, .75, .6))
        else:
            each([(x,)], lambda x: pebbles(c, x, course(x) + 6, 22, darker(low, .3), k, .7))
    sheet.streaks(top_y + 8, end_y, mix(darker(low, .35), place.accent, .35), .15, number + 60 + i)
    sheet.streaks(top_y + 6, end_y, lighter(top, .6), .24, number + 70 + i)


def battlefield(size, scale, number):
    place = PLACES[number]
    stops = zip((0, .28, .66, 1.05), place.sky)
    sheet = backcloth((WIDTH, HEIGHT), scale * size[0] / WIDTH, (None, 300, 330), list(stops), number, closes=True)
    foot = distance(place, sheet, number)
    place.middle(place, sheet, foot)
    for i in range(3):
        lane(place, sheet, number, i)
    finish(place, sheet)
    sheet.bloom(.86, 10, .30)
    return sheet.picture


def tile(size, scale, number):
    """A small view of the place; the stage's general stands before it."""
    height = size[1]
    whole = battlefield((WIDTH * height / HEIGHT, height), scale, number)
    return framed(size, scale, whole, PLACES[number].view * height / HEIGHT)


def foreground(size, scale, number):
    """Grass, stones or stakes, before the feet of the fighters; its foot is the foot of the picture."""
    place, height = PLACES[number], size[1] * WIDTH / size[0]
    sheet = Sheet((WIDTH, height), scale * size[0] / WIDTH, closes=True)
    c, chance = sheet.c, random.Random(number)
    c.translate(0, height - HEIGHT)
    course = paper_edge(WIDTH, 6, number + 40, STRIP, (2, 5, 9))
    for i in range(90 if place.grass else 32):
        dye = mix(place.front, place.accent, .09 * (i % 3))
        each([(chance.uniform(0, WIDTH), chance.uniform(22, 46))],
             lambda x, tall: tuft(c, x, course(x) + 6, tall, dye, i, ears=place.grass))
    if not place.grass:
        each([(chance.uniform(0, WIDTH), chance.uniform(40, 80), i) for i in range(12)],
             lambda x, width, seed: rock(c, x, course(x) + 14, width, place.front, seed))
    if place.middle in (camp, city_wall, burning_village):
        each(twice((90, 1), (470, 2), (820, 3)),
             lambda x, seed: stakes(c, x, 640, 62, mix(place.front, place.accent, .25), place.front))
    below(c, WIDTH, course, HEIGHT + 4)
    leather(c, place.front, 1.5, 0)
    edge(c, lambda x: course(x) + 17, 0, WIDTH, 13, place.cuts, mix(place.accent, "glow", .35), .55, WIDTH / 89, 1.3)
    finish(place, sheet)
    return sheet.picture


def finish(place, sheet):
    if place.warm:
        sheet.tint(1.06, .985, .86)
    sheet.grain(.9)
