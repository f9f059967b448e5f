"""The town's street. People walk between 390 and 600, those who trade stand before the houses at 335 to 375."""
import random

from material import mix
from pixels import canvas
from places.houses import Look, balustrade, brackets, flag, interior, lantern, posts, roof, signboard, windows
from places.land import cloud, geese, mountains, tuft
from places.leather import fading, glow, leather, line, polygon, pour, rounded, row, scratch, slab, thing
from places.scenery import bricks, cottage, gatehouse, lamp_post, wall
from places.sheet import Sheet, backcloth
from places.trees import large_tree, round_tree, willow

SIZE = 2600, 640
GROUND = 326  # foot of the houses
GATE = 190    # how far from both ends the middle of a gate is


# ---- what lies on the counters. (x, y) is the middle of the foot; i makes the next one different

def cloth(c, x, y, i):
    rounded(c, x - 9, y - 24, x + 9, y, 3)
    leather(c, ("cinnabar", "jade", "indigo", "plum", "gold")[i % 5], 1.2, 2)
    row(c, x - 8, x + 8, y - 12, 9, "petal", alpha=.85)


def pots(c, x, y, i):
    thing(c, "jar", x, y, 30, ("teal", "walnut", "amber")[i % 3])


def lamps(c, x, y, i):
    lantern(c, x, y - 58, 10, .75, ("cinnabar", "amber", "plum")[i % 3], 10)


def buns(c, x, y, i):
    for k in range(2 + i % 3):
        rounded(c, x - 13, y - 9 - 9 * k, x + 13, y - 9 * k, 2)
        leather(c, "straw", 1.1, 1)


def books(c, x, y, i):
    for k in range(3):
        slab(c, x - 10 + 7 * k, y - 20 - 3 * ((i + k) % 3), x - 4 + 7 * k, y)
        leather(c, ("indigo", "paper", "plum", "jade")[(i + k) % 4], 1, 0)


def herbs(c, x, y, i):
    tuft(c, x, y, 26, "leaf", i, 6)
    rounded(c, x - 9, y - 9, x + 9, y, 2)
    leather(c, "amber", 1.1, 0)


def fans(c, x, y, i):
    c.move_to(x, y)
    c.arc(x, y, 20, -2.6, -.54)
    c.close_path()
    leather(c, ("paper", "cinnabar", "jade")[i % 3], 1.2, 2)


def blades(c, x, y, i):
    polygon(c, ((x - 3, y), (x - 3, y - 30), (x, y - 38), (x + 3, y - 30), (x + 3, y)))
    leather(c, "mist", 1.1, 0)
    slab(c, x - 7, y - 9, x + 7, y - 6)
    leather(c, "gold", 1, 0)


SHOPS = [  # width, accent, goods, sign, word on the pennon, windows above
    (250, "indigo", books, "墨香斋", "书", "grid"), (200, "straw", buns, "蒸饼", "饼", None),
    (280, "plum", pots, "醉雁楼", "酒", "diamond"), (190, "jade", herbs, "百草堂", "药", None),
    (240, "cinnabar", lamps, "灯市", None, "step"), (210, "iron", blades, "利器坊", "铁", None),
    (270, "teal", cloth, "锦云庄", "布", "ice"), (180, "amber", fans, "扇铺", None, None),
]


def shop(c, x, y, number):
    """x is its left edge."""
    width, accent, goods, sign, _, upper = SHOPS[number]
    look, middle, top = Look(accent, post=mix("walnut", accent, .25), lit=.75), x + width / 2, y - 128
    slab(c, x + 2, y - 12, x + width - 2, y + 4)
    leather(c, mix("stone", "paper", .2), 1.4, 3)
    row(c, x + 6, x + width - 6, y - 4, 9, "meander", "lit", .6)
    interior(c, x + 12, top, x + width - 12, y - 12, look)
    for shelf in (34, 60):
        slab(c, x + 14, top + shelf, x + width - 14, top + shelf + 3)
    pour(c, "walnut", .8)
    count = int((width - 44) / 34)
    for i in range(count):
        goods(c, x + 30 + (width - 60) * (i + .5) / count, y - 44, i + number)
    slab(c, x + 18, y - 46, x + width - 18, y - 12)
    leather(c, mix("walnut", "amber", .25), 1.5, 4)
    row(c, x + 24, x + width - 24, y - 29, 18, ("cloud", "coin", "petal", "meander")[number % 4], "palegold", .85,
        width=1.4)
    bays = 3 if width > 220 else 2
    posts(c, [x + 12 + (width - 24) * i / bays for i in range(bays + 1)], top - 4, y - 8, 10, look)
    brackets(c, x + 6, x + width - 6, top - 13, 11, look)
    if upper:
        upper_floor(c, x, top - 40, width, accent, upper, look)
    else:
        roof(c, middle, top - 11, width / 2 + 14, 62, width / 2 - 34, look, curl=16, thatched=accent == "straw")
    signboard(c, sign, middle, top - 4, 23, 24 * len(sign) + 20, 32)
    for side in (-1, 1):
        lantern(c, middle + side * (width / 2 - 34), top + 2, 10, look.lit)


def upper_floor(c, x, y, width, accent, kind, look):
    middle = x + width / 2
    roof(c, middle, y + 29, width / 2 + 16, 30, width / 2 - 14, look, rows=2, top=None, curl=13)
    count = int((width - 50) / 32)
    windows(c, x + 26, x + width - 26, y - 54, y - 6, [kind if i % 2 else "grid" for i in range(count)], look)
    balustrade(c, x + 20, x + width - 20, y + 2, 20, mix("walnut", accent, .35), 22, "palegold")
    posts(c, (x + 26, middle, x + width - 26), y - 58, y, 8, look)
    roof(c, middle, y - 54, width / 2 + 8, 54, width / 2 - 48, look, curl=20)


def notice_board(c, x, y):
    for side in (-34, 34):
        slab(c, x + side - 3, y - 84, x + side + 3, y)
        leather(c, "walnut", 1.3, 0)
    slab(c, x - 38, y - 76, x + 38, y - 28)
    leather(c, "amber", 1.4, 4)
    polygon(c, ((x - 48, y - 78), (x - 34, y - 92), (x + 34, y - 92), (x + 48, y - 78)))
    leather(c, "lacquer", 1.4, 0)
    for left, top, width, height, dye in ((-32, 6, 18, 28, "bone"), (-9, 4, 20, 34, "palegold"),
                                          (15, 8, 17, 24, "bone")):
        slab(c, x + left, y - 76 + top, x + left + width, y - 76 + top + height)
        leather(c, dye, 1, 1)
        for i in range(3):
            mark = x + left + 4 + i * width * .27
            line(c, ((mark, y - 72 + top), (mark, y - 80 + top + height)))
        scratch(c, "lacquer", 1.4, .8)


# ---- the picture

def behind(sheet):
    """Mountains, two pagodas and a crowd of roofs."""
    c, chance = sheet.c, random.Random(8)
    mountains(sheet, 230, mix("mist", "indigo", .1), "lit", 4, 140, (300, 460), (110, 190), ink=.35, cut=.4)
    sheet.mist(196, 34, alpha=.7, seed=1)
    for x in range(200, SIZE[0], 520):
        cloud(c, x, chance.uniform(40, 80), 260, 54, x, mix("lit", "glow", .5), "amber", .85, .7)
    geese(c, 1300, 60, 12, 9, alpha=.7, seed=3)
    for x in (620, 1790):
        pagoda(c, x, 270)
    for i, (y, width, pale) in enumerate(((240, 96, .70), (276, 120, .58), (310, 140, .48))):
        x = chance.uniform(0, 60)
        while x < SIZE[0]:
            across, own = width * chance.uniform(.9, 1.2), chance.randrange(9999)
            if own % 5:
                cottage(c, x, y + chance.uniform(-8, 8), across, own, wall="lit", pale=pale)
            else:
                round_tree(c, x, y, across * .9, own, mix("jade", "lit", pale - .2))
            x += across
        sheet.mist(y - 4, 20, alpha=.5, seed=i + 3)


def pagoda(c, x, y):
    look = Look(mix("indigo", "mist", .35), post=mix("walnut", "mist", .4), lit=.6)
    for i in range(6):
        half = 46 - 5 * i
        slab(c, x - half, y - 34, x + half, y)
        leather(c, mix("lit", "mist", .3), 1.1, 3, outline=.6)
        slab(c, x - 5, y - 22, x + 5, y - 4)
        pour(c, "glow")
        roof(c, x, y - 32, half + 18, 16, half - 4, look, rows=1, cuts=False, top=None, horns=False, ink=1, curl=8)
        y -= 44
    line(c, ((x, y + 14), (x, y - 34)))
    scratch(c, "walnut", 3)


def ground(c):
    width, height = SIZE
    slab(c, -4, GROUND - 4, width + 4, height)
    fading(c, GROUND, height, (0, mix("lit", "glow", .3)), (1, mix("paper", "amber", .2)))
    c.fill()
    rows = [GROUND + 10, 352, 376, 404, 438, 480, 530, 590, 650]
    for i, (y, on) in enumerate(zip(rows, rows[1:])):
        line(c, ((0, y), (width, y)))
        count = width // (46 + i * 13)
        for k in range(count):
            x = width * (k + .5 * (i % 2)) / count
            line(c, ((x, y), (x + (x - width / 2) * .012 * (on - y) / 20, on)))
    scratch(c, "walnut", 1.1, .24)


def town_gate(c, x, name, accent):
    """At both ends of the street."""
    wall(c, x - 230, x + 230, GROUND, 120, mix("stone", "paper", .3), 20, 1.3)
    bricks(c, x - 228, x + 228, GROUND - 88, GROUND, "lit", .4, 15, 32)
    gatehouse(c, x, GROUND + 4, 84, 150, mix("stone", "paper", .18), Look(accent, lit=.7), name, "door")


def houses():
    """(left edge, number of the shop) along the street, with alleys between them."""
    x, i = 2 * GATE + 36, 0
    while x + SHOPS[i % 8][0] < SIZE[0] - 2 * GATE - 30:
        yield x, i % 8
        x += SHOPS[i % 8][0] + (46, 52, 112)[i % 3]
        i += 1


def street(scale):
    sheet = backcloth(SIZE, scale, (None, 130, 420), [(0, "glow"), (.25, "lit"), (.60, "sand"), (.95, "amber")])
    behind(sheet)
    c, row_of_houses = sheet.c, list(houses())
    ground(c)
    front = Sheet(SIZE, scale)
    ends = [(x, x + SHOPS[number][0]) for x, number in row_of_houses]
    for i, ((_, end), (begin, _)) in enumerate(zip(ends, ends[1:])):
        if begin - end > 60:
            tree = willow if i % 2 else large_tree
            tree(front.c, (begin + end) / 2, GROUND + 6, 260, i, mix("jade", "leaf", .4))
    town_gate(front.c, GATE, "内城", "cinnabar")
    town_gate(front.c, SIZE[0] - GATE, "城外", "jade")
    for x, number in row_of_houses:
        shop(front.c, x, GROUND, number)
    for x, number in row_of_houses:
        width, accent, _, _, word, upper = SHOPS[number]
        if word:
            dye = "cinnabar" if accent == "straw" else accent
            flag(front.c, x + width - 2, GROUND + 2, 236 if upper else 200, 34, 74, dye, word, lit=.75)
    front.grain(1.5, 11)
    front.tint(1.08, .96, .78)
    front.outlined(1.4)
    sheet.lay(front, shadow=.4, down=5, spread=8)
    things_between(c, ends)
    sheet.tint(1.05, .985, .88)
    sheet.bloom(.86, 11, .35)
    sheet.grain(.7)
    return sheet


def things_between(c, ends):
    slab(c, 0, GROUND + 4, SIZE[0], GROUND + 24)
    fading(c, GROUND + 4, GROUND + 24, (0, "ink", .3), (1, "ink", 0))
    c.fill()
    for i, ((_, end), (begin, _)) in enumerate(zip(ends, ends[1:])):
        x = (begin + end) / 2
        if i % 3 == 0:
            glow(c, x, GROUND - 56, 60, .5, "amber")
            lamp_post(c, x, GROUND + 20, 74)
        elif i % 3 == 2:
            for k, dye in enumerate(("amber", "teal", "walnut")):
                thing(c, "jar", x - 14 + k * 17, GROUND + 24 - 4 * (k % 2), 34, dye)
        else:
            notice_board(c, x, GROUND + 28)


def half(size, scale, right=False):
    picture, c = canvas(size, scale)
    c.identity_matrix()
    c.set_source_surface(street(scale).picture, -round((SIZE[0] - size[0]) * scale) if right else 0, 0)
    c.paint()
    return picture
