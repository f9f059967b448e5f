"""The city that the player drags: its ground, its buildings and the light behind the one that is touched."""
import dataclasses
import random

from material import dot, mix
from places.buildings import building
from places.houses import Look, roof, steps
from places.land import below, cloud, mountain, mountains, paper_edge, waves
from places.leather import edge, fading, glow, leather, lighter, line, oval, polygon, pour, rod, scratch, slab
from places.scenery import bricks, cottage, lamp_post, wall
from places.sheet import backcloth
from places.trees import pine, round_tree
from pixels import canvas

SIZE = 1840, 700


@dataclasses.dataclass
class Place:
    """Where a building stands on the map. The game puts its picture at `picture` and the light behind it at `light`
    from there; we put its foot where nothing in front of it is hidden by what is drawn later."""
    picture: tuple
    light: tuple
    foot: tuple
    large: float

    @property
    def size(self):
        return (round(self.foot[0] - self.picture[0] + 170 * self.large),
                round(self.foot[1] - self.picture[1] + 32 * self.large))

    @property
    def inside(self):
        """The foot, within the picture."""
        return self.foot[0] - self.picture[0], self.foot[1] - self.picture[1]


PLACES = {
    "wineBar": Place((873, 315), (-5, 41), (1045, 596), .80),
    "barracks": Place((1261, 373), (28, -28), (1432, 600), .80),
    "university": Place((635, 96), (0, 0), (772, 290), .82),
    "skillsHall": Place((913, 78), (0, -10), (1032, 272), .78),
    "patronSaint": Place((903, 176), (0, 0), (1110, 438), .66),
    "government": Place((1100, 21), (0, 0), (1312, 322), 1.10),
    "dragon_tower": Place((455, 190), (-80, -78), (597, 413), .68),
    "blacksmithShop": Place((1435, 242), (-15, -25), (1545, 452), .80),
    "nuwa_statues": Place((308, 212), (-38, -50), (400, 497), .98),
    "enhancedHall": Place((1204, 244), (0, 0), (1374, 455), .76),
    "wisdomSprings": Place((684, 230), (-22, -36), (792, 455), .74),
    "medical_center": Place((492, 338), (-20, -10), (692, 580), .84),
    "gem_shop": Place((1587, 293), (-29, 3), (1722, 505), .75),
}


def put_up(name, scale):
    place = PLACES[name]
    return building(place.size, scale, name, *place.inside, place.large)


def standing(size, scale, place):
    return put_up(place, scale).picture


def light(size, scale, place):
    """Shines from behind a building."""
    piece, place = put_up(place, scale), PLACES[place]
    aside, lower = place.light
    picture, c = canvas((place.size[0] - aside + 24, place.size[1] - lower + 24), scale)
    c.identity_matrix()
    for spread, alpha, colour in ((12, 1.2, "ember"), (7, 1.8, "gold"), (3, 2, "white")):
        blurred, border = piece.halo(spread, alpha, colour)
        c.set_source_surface(blurred, round(-aside * scale) - border, round(-lower * scale) - border)
        c.paint()
    return picture


# ---- the ground: three floors, a canal between the first two

AVENUE = 905
UPPER, QUAY, LOWER, FRONT = 340, 408, 514, 668  # edges of the floors, and their torn courses
upper, quay, lower, front = (paper_edge(SIZE[0], height, seed, y) for height, seed, y in
                             ((4, 1, UPPER), (3, 12, QUAY), (5, 5, LOWER), (3, 9, FRONT)))


def half_avenue(y):
    return 15 + (y - 240) * .09


def kept_free(x, y):
    """The avenue, the square, the paddock beside the stable, and the pond under the waterfall."""
    return (abs(x - AVENUE) < half_avenue(y) + 34 or 740 < x < 950 and y > 520 or 1540 < x < 1700 and y > 540
            or 1570 < x < 1700 and y < 300)


def crowd(c, top, y, rows, small, large, seed):
    """A sea of nameless roofs and trees; the rear ones are small and misty."""
    chance = random.Random(seed)
    for i in range(rows):
        near = i / max(1, rows - 1)
        foot, width = top + (y - top) * near, small + (large - small) * near
        x = chance.uniform(-width, 0)
        while x < SIZE[0] + width:
            kind, own = chance.random(), chance.randrange(9999)
            if kept_free(x, foot):
                pass
            elif kind < .20:
                round_tree(c, x, foot + 2, width * .8, own, mix("jade", "lit", .45 - .25 * near), fine=near > .4)
            elif kind < .28:
                pine(c, x, foot + 2, width, own, mix("deepjade", "lit", .40 - .25 * near), fine=near > .4)
            else:
                cottage(c, x, foot + chance.uniform(-4, 4), width * chance.uniform(.92, 1.12), own, wall="lit",
                        pale=.66 - .22 * near, lit=chance.random() < .6)
            x += width * chance.uniform(.84, 1.06)


def floor(c, course, top):
    below(c, SIZE[0], course, top)
    fading(c, top, course(0), (0, mix("paper", "stone", .25)), (1, "paper"))
    c.fill()


def pavement(c, course, depth):
    """A pale street just behind the edge of a floor."""
    chance = random.Random(depth)
    below(c, SIZE[0], course, None, -depth)
    y = course(0)
    fading(c, y - depth - 6, y, (0, "lit", 0), (.3, "lit", .8), (1, mix("lit", "paper", .4), .8))
    c.fill()
    x = 0
    while x < SIZE[0]:
        height, length = course(x) - depth * chance.choice((.25, .5, .75)), chance.uniform(10, 30)
        line(c, ((x, height), (x + length, height)))
        line(c, ((x + length / 2, height), (x + length / 2 + (x - AVENUE) * .006, height + depth * .22)))
        x += chance.uniform(14, 40)
    scratch(c, "walnut", 1, .28)


def cliff_edge(c, course, face, dye, kind):
    """The front of a floor: a lit lip and one row of cuts in the dark face."""
    below(c, SIZE[0], course, None, face)
    leather(c, dye, 1.4, face * .25)
    edge(c, lambda x: course(x) + face * .52, 0, SIZE[0], face * .62, kind, mix("amber", "glow", .6), .85, width=1.4)
    below(c, SIZE[0], lambda x: course(x) - 4, None, 5)
    leather(c, lighter(dye, .55), 1.1, 0)


def avenue(c, top, y):
    corners = [(AVENUE + side * half_avenue(height), height) for side, height in ((-1, top), (1, top), (1, y), (-1, y))]
    polygon(c, corners)
    pour(c, mix("lit", "glow", .4), .95)
    height, i = top, 0
    while height < y:
        slabs = 7 + (height - 240) * .022
        half, on = half_avenue(height), min(y, height + slabs)
        line(c, ((AVENUE - half, height), (AVENUE + half, height)))
        for k in range(-2, 3):
            aside = (k + .5 * (i % 2)) * .4
            if abs(aside) < 1:
                line(c, ((AVENUE + aside * half, height), (AVENUE + aside * half_avenue(on), on)))
        height += slabs
        i += 1
    scratch(c, "walnut", 1, .3)
    line(c, (corners[0], corners[3]))
    line(c, (corners[1], corners[2]))
    scratch(c, "walnut", 2, .8)


def bridge(c, x, half, top, y):
    """Seen from its end: planks between two stone rails."""
    polygon(c, ((x - half, top), (x + half, top), (x + half * 1.08, y), (x - half * 1.08, y)))
    leather(c, lighter("stone", .62), 1.4, 3)
    for i in range(1, int((y - top) / 7)):
        line(c, ((x - half, top + i * 7), (x + half, top + i * 7)))
    scratch(c, "walnut", 1, .35)
    for side in (-1, 1):
        rail = x + side * half * 1.04
        c.move_to(rail, y + 2)
        c.curve_to(rail, y - 20, rail - side * 2, top + 10, rail - side * 3, top - 6)
        rod(c, lighter("stone", .3), 4.4)
        for part in (0, .5, 1):
            dot(c, rail - side * 3 * (1 - part), top - 8 + (y - top + 8) * part, 4.2)
            leather(c, lighter("stone", .5), 1.2, 0)


def waterfall_rock(c):
    """A cliff among the roofs; the water moves by itself."""
    for x, width, height, dye in ((1654, 330, 174, "indigo"), (1590, 150, 82, "teal"), (1722, 180, 96, "teal")):
        mountain(c, x, 358, width, height, mix(dye, "mist", .40), mix("lit", "mist", .35), x, rings=3, ink=.8, cut=.6)


def watch_tower(c, x, y):
    """Of the lower wall; a fire burns on it by itself."""
    wall(c, -10, x - 20, y, 30, mix("stone", "paper", .35), 13)
    slab(c, x - 26, y - 62, x + 26, y + 3)
    leather(c, mix("stone", "paper", .25), 1.5, 5)
    bricks(c, x - 25, x + 25, y - 54, y, "lit", .5, 10, 17)
    for i in range(5):
        slab(c, x - 28 + i * 12, y - 70, x - 20 + i * 12, y - 61)
    leather(c, mix("stone", "paper", .25), 1.3, 0)


def far_away(sheet):
    c = sheet.c
    mountains(sheet, 205, mix("mist", "indigo", .12), "lit", 3, 120, (300, 460), (100, 178), ink=.35, rings=1, cut=.35)
    sheet.mist(180, 26, alpha=.6, seed=1)
    mountains(sheet, 236, mix("indigo", "mist", .35), "lit", 15, 150, (240, 380), (60, 120), ink=.5)
    sheet.mist(212, 20, alpha=.7, seed=2)
    sheet.soften(.9)
    for x, y, width, height in ((150, 66, 260, 50), (560, 44, 190, 36), (960, 40, 200, 36), (1620, 62, 280, 50)):
        cloud(c, x, y, width, height, x, mix("lit", "glow", .6), "amber", .85, .7)
    stone = mix("walnut", "paper", .5)
    wall(c, -10, SIZE[0] + 10, 222, 24, stone)
    for x in (60, 330, 560, 1080, 1500, 1790):
        slab(c, x - 22, 186, x + 22, 222)
        leather(c, stone, 1.1, 3, outline=.6)
        roof(c, x, 188, 34, 17, 20, Look(stone), cuts=False, top=None, horns=False, rows=2, ink=1, curl=5)


def upper_floor(sheet):
    c = sheet.c
    floor(c, upper, 220)
    crowd(c, 232, 300, 3, 50, 72, 21)
    sheet.mist(222, 15, alpha=.75, seed=3)
    waterfall_rock(c)
    pavement(c, upper, 30)
    avenue(c, 262, UPPER)
    cliff_edge(c, upper, 17, mix("walnut", "stone", .35), "cloud")


def canal(c):
    below(c, SIZE[0], lambda x: upper(x) + 17, QUAY + 16)
    leather(c, mix("teal", "walnut", .15), 1.3, 8)
    c.save()
    below(c, SIZE[0], lambda x: upper(x) + 18, QUAY + 16)
    c.clip()
    waves(c, 0, SIZE[0], UPPER + 14, QUAY + 10, 15, "glow", .6, 1.1)
    c.restore()


def middle_floor(c):
    below(c, SIZE[0], quay, SIZE[1])
    leather(c, "paper", 1.6, 0)
    c.save()
    below(c, SIZE[0], lambda x: quay(x) + 1, SIZE[1])
    c.clip()
    floor(c, lower, QUAY)
    crowd(c, 446, 486, 2, 70, 86, 22)
    pavement(c, lower, 32)
    avenue(c, QUAY, LOWER)
    c.restore()
    cliff_edge(c, lower, 18, mix("walnut", "stone", .25), "meander")


def lower_floor(sheet):
    c = sheet.c
    c.save()
    below(c, SIZE[0], lambda x: lower(x) + 18, SIZE[1])
    c.clip()
    floor(c, front, LOWER)
    crowd(c, 566, 636, 3, 84, 104, 23)
    pavement(c, front, 38)
    square(c)
    avenue(c, LOWER, 690)
    c.restore()
    sheet.mist(530, 13, alpha=.5, seed=4)
    steps(c, AVENUE, LOWER - 4, LOWER + 26, half_avenue(LOWER) * 2.1, half_avenue(LOWER) * 2.5, 6)
    watch_tower(c, 520, 652)
    paddock(c, 1560, 1690, 618)
    cliff_edge(c, front, 40, "lacquer", "cloud")


def inside(size, scale):
    """All that does not move, with the shadows of the buildings."""
    sheet = backcloth(SIZE, scale, (AVENUE + 150, 130, 900),
                      [(0, "glow"), (.16, "lit"), (.55, "paper"), (.95, mix("amber", "walnut", .35))], squash=1.5,
                      wide=.62)
    c = sheet.c
    far_away(sheet)
    upper_floor(sheet)
    canal(c)
    middle_floor(c)
    lower_floor(sheet)
    for x, half in ((AVENUE, half_avenue(380)), (232, 20)):
        bridge(c, x, half, UPPER - 6, QUAY + 6)
    for x, y, across in ((80, 366, 200), (470, 372, 150), (1760, 372, 190), (50, 540, 170), (1250, 530, 150),
                         (1790, 548, 190)):
        cloud(c, x, y, across, 32, x, "lit", "walnut", .8, .45, 1.1)
    for y in (300, 330, 425, 470, 560, 610, 656):
        for side in (-1, 1):
            lamp_post(c, AVENUE + side * (half_avenue(y) + 9), y, 20 + (y - 280) * .04)
    settle(sheet)
    sheet.grain(.8)
    sheet.lamp(AVENUE + 60, 260, 1150, (1.08, 1.02, .92), (.80, .60, .44), 1.5, 1.2, glow=.05)
    sheet.bloom(.86, 12, .3)
    return sheet.picture


def square(c):
    """Round paving between the wine house and the healer."""
    for part, colour in ((1, "lit"), (.82, mix("lit", "glow", .5)), (.5, "lit"), (.3, mix("gold", "lit", .6))):
        oval(c, 842, 596, 96 * part, 36 * part)
        pour(c, colour, .9)
        oval(c, 842, 596, 96 * part, 36 * part)
        scratch(c, "walnut", 1.2, .45)


def paddock(c, left, right, y):
    for rail in (y - 20, y - 10):
        line(c, ((left, rail), (right, rail)))
        rod(c, "amber", 2.2, 1)
    for i in range(6):
        x = left + (right - left) * i / 5
        line(c, ((x, y), (x, y - 26)))
        rod(c, "amber", 3, 1)


def settle(sheet):
    """Lifts the buildings off the crowd: light behind each, and its shadow."""
    for place in PLACES.values():
        glow(sheet.c, place.foot[0], place.foot[1] - 85 * place.large, 175 * place.large, .62)
    for name, place in sorted(PLACES.items(), key=lambda one: one[1].foot[1]):
        blurred, border = put_up(name, sheet.scale).halo(6, .42, "ink")
        sheet.c.save()
        sheet.c.identity_matrix()
        sheet.c.set_source_surface(blurred, round(place.picture[0] * sheet.scale) - border,
                                   round((place.picture[1] + 3) * sheet.scale) - border)
        sheet.c.paint()
        sheet.c.restore()
