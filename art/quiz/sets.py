"""The places of the riddles' little stage: what hangs behind those who play, and the floor under them."""
import math

from material import mix
from places.houses import Look, balustrade, brackets, flag, lantern, posts, roof, windows
from places.land import along, below, cloud, geese, mountains, paper_edge, rock, tuft, waves
from places.leather import darker, fading, glow, leather, lighter, line, oval, pour, rod, row, scratch, slab, thing
from places.scenery import bricks, cottage, gatehouse, lamp_post, palisade, tent, wall
from places.sheet import backcloth
from places.trees import forest_trunk, large_tree, pine, round_tree, willow

SIZE = 440, 290
HORIZON, FLOOR = 196, 214   # the foot of what stands far off, and the edge of the floor
WIDTH, HEIGHT = SIZE
DAY = (0, "glow"), (.34, "lit"), (.72, "sand"), (1.05, mix("amber", "sand", .35))
DUSK = (0, "palegold"), (.36, "amber"), (.8, mix("cinnabar", "walnut", .45)), (1.1, "lacquer")
NIGHT = (0, "7E8C8A"), (.3, "4C6470"), (.7, "2A3F52"), (1.1, "16222F")


def cloth(scale, light=DAY, lamp=(220, 112, 300)):
    return backcloth(SIZE, scale, lamp, light, squash=1.15)


def floor(sheet, dye="lit", edge=FLOOR, seed=3):
    """A sheet of paper with a torn edge; whatever stands on it stands near."""
    c, course = sheet.c, paper_edge(WIDTH, 2.2, seed, edge)
    below(c, WIDTH, lambda x: course(x) - 3, HEIGHT + 4)
    pour(c, "walnut", .16)
    below(c, WIDTH, course, HEIGHT + 4)
    fading(c, edge, HEIGHT, (0, mix(dye, "glow", .35)), (1, mix(dye, "amber", .2)))
    c.fill()
    along(c, WIDTH, course, 1)
    scratch(c, "glow", 1.4, .8)


def far(sheet, pale=.3, y=HORIZON):
    """Air between what lies behind and those who play."""
    sheet.tone("lit", pale)
    sheet.mist(y, 20, alpha=.6, seed=4)


# ---- under the open sky

def hills(scale, seed, light=DAY, dye=mix("mist", "indigo", .25), ground="lit"):
    sheet = cloth(scale, light)
    foot = "lit" if light is DAY else light[1][1]
    mountains(sheet, HORIZON - 14, mix(dye, "mist", .4), foot, seed, 120, (170, 250), (80, 128), ink=.35,
              rings=1, cut=.3)
    mountains(sheet, HORIZON + 12, dye, foot, seed + 70, 150, (150, 220), (54, 90), ink=.5, rings=2, cut=.45)
    if light is DAY:
        x, y = 100 + seed * 97 % 260, 38 + seed % 3 * 9
        cloud(sheet.c, x, y, 120, 30, seed, mix("lit", "glow", .5), "amber", .85, .6)
        if seed % 3:
            geese(sheet.c, 60 + seed * 61 % 300, 62 - seed % 4 * 7, 7, 3 + seed % 3 * 2, seed=seed)
    sheet.mist(HORIZON + 6, 22, mix(foot, "lit", .3), .6, 4)
    floor(sheet, ground)
    return sheet


def road(scale, seed):
    sheet = hills(scale, seed, ground="sand")
    pine(sheet.c, 30, FLOOR + 6, 120, 4)
    pine(sheet.c, 418, FLOOR + 4, 96, 7)
    return sheet


def orchard(scale, seed):
    """Peach trees in blossom."""
    sheet = hills(scale, seed, ground=mix("lit", "leaf", .15))
    for x, high, seed in ((64, 178, 2), (226, 128, 5), (386, 186, 8)):
        large_tree(sheet.c, x, FLOOR + 8, high, seed, mix("D9756A", "glow", .2))
    for i in range(26):
        sheet.c.new_path()
        tuft(sheet.c, (i * 83) % WIDTH, 226 + i * 23 % 52, 3, "D9756A", i, 3, .8)
    return sheet


def forest(scale, seed):
    sheet = cloth(scale, ((0, "lit"), (.4, mix("sand", "leaf", .25)), (1, "4E5A36")))
    for i, (x, wide) in enumerate(((24, 20), (92, 13), (150, 17), (262, 12), (318, 20), (398, 24))):
        forest_trunk(sheet.c, x, FLOOR + 6, 240, wide, mix("walnut", "leaf", .15 + .1 * (i % 3)), i)
    far(sheet, .18, FLOOR)
    floor(sheet, mix("sand", "leaf", .3))
    for i in range(9):
        tuft(sheet.c, 20 + i * 53, FLOOR + 6 + i % 3 * 5, 20, "leaf", i)
    return sheet


def bamboo(c, x, y, height, seed=0):
    lean, dye = (seed % 3 - 1) * 7, mix("jade", "leaf", .35 + .1 * (seed % 3))
    joints = [(x + lean * (i / 6) ** 2, y - height * i / 6) for i in range(7)]
    line(c, joints)
    rod(c, dye, 4, 1.1)
    for joint_x, joint_y in joints[1:-1]:
        line(c, ((joint_x - 3, joint_y), (joint_x + 3, joint_y)))
    scratch(c, "glow", 1.2, .8)
    for joint_x, joint_y in joints[3:]:
        for side in (-1, 1):
            for k in range(3):
                oval(c, joint_x + side * (8 + 4 * k), joint_y + 2 + 5 * k, 10, 2.3, side * (.35 + .3 * k))
    leather(c, lighter(dye, .1), .9, 0)


def hut(scale, seed):
    """A thatched house among bamboo."""
    sheet = hills(scale, seed, ground=mix("lit", "leaf", .12))
    c, look = sheet.c, Look("straw", post="walnut", lit=.7)
    for i in range(7):
        bamboo(c, 226 + i * 13 + i % 2 * 4, FLOOR + 4, 150 + i * 37 % 60, i)
    slab(c, 296, 128, 424, FLOOR + 6)
    leather(c, mix("paper", "amber", .15), 1.4, 5)
    windows(c, 306, 414, 138, FLOOR + 6, (None, "door", "grid"), look, 1.2)
    posts(c, (298, 422), 124, FLOOR + 6, 7, look)
    roof(c, 360, 130, 92, 52, 50, look, curl=8, thatched=True)
    return sheet


def field(scale, seed):
    """Furrows and ripe corn."""
    sheet = hills(scale, seed, ground=mix("amber", "sand", .5))
    c = sheet.c
    for i in range(-9, 10):
        line(c, ((220 + i * 22, FLOOR), (220 + i * 62, HEIGHT)))
    scratch(c, "walnut", 2, .35)
    cottage(c, 70, FLOOR, 86, 3, pale=.3)
    for i in range(34):
        tuft(c, 10 + i * 13, FLOOR + 8 + i % 2 * 5, 26, mix("gold", "amber", .3 + .3 * (i % 2)), i, 5, ears=True)
    return sheet


def river(scale, seed, light=DAY, top=176):
    """Whoever is here sits in a boat."""
    sheet = hills(scale, seed, light)
    c = sheet.c
    slab(c, -4, top, WIDTH + 4, HEIGHT + 4)
    shade = mix("teal", "mist", .35) if light is DAY else mix("indigo", "ink", .25)
    leather(c, shade, 1.2, 0)
    waves(c, 0, WIDTH, top + 5, HEIGHT + 10, 20, "glow", .55 if light is DAY else .3, 1.2)
    return sheet


def bank(scale, seed):
    """The river behind, firm ground before it."""
    sheet = river(scale, seed, top=150)
    willow(sheet.c, 30, FLOOR + 14, 180, 3, mix("leaf", "jade", .4))
    floor(sheet, "sand", 232, 8)
    return sheet


def night(scale, seed):
    sheet = hills(scale, seed, NIGHT, mix("indigo", "ink", .3), mix("indigo", "mist", .3))
    moon(sheet.c, 352, 58)
    return sheet


def moon(c, x, y):
    glow(c, x, y, 74, .5, "glow")
    c.arc(x, y, 21, 0, 2 * math.pi)
    leather(c, "glow", 1, 3)


def burning_river(scale, seed):
    sheet = river(scale, seed, DUSK)
    return sheet


# ---- among houses

def yard(scale, seed):
    """Behind a wall with a tree over it."""
    sheet = cloth(scale)
    c, look = sheet.c, Look("jade", post=mix("cinnabar", "walnut", .3), lit=.7)
    large_tree(c, 392, FLOOR, 200, 5, mix("jade", "leaf", .3))
    slab(c, -4, 122, WIDTH + 4, FLOOR + 6)
    leather(c, mix("paper", "lit", .5), 1.2, 5)
    for x in (60, 220, 380):
        roof(c, x, 122, 84, 16, 78, look, curl=2, rows=1, horns=False, top=None)
    c.arc(220, 176, 40, 0, 2 * math.pi)  # a moon gate
    leather(c, "glow", 2, 4)
    round_tree(c, 222, 212, 60, 4, mix("jade", "lit", .4))
    for x in (92, 348):
        c.arc(x, 168, 15, 0, 2 * math.pi)
        leather(c, "palegold", 1.4, 2)
    far(sheet, .2)
    floor(sheet)
    return sheet


def hall(scale, seed, accent="cinnabar"):
    """A lit room."""
    sheet = cloth(scale, ((0, "glow"), (.3, "palegold"), (.7, "amber"), (1.1, mix("cinnabar", "walnut", .5))))
    c, look = sheet.c, Look(accent, post=mix(accent, "walnut", .3), lit=.75)
    windows(c, 14, 426, 50, 190, ("grid", "diamond", None, None, "diamond", "grid"), look, 1.5)
    posts(c, (14, 151, 289, 426), 40, FLOOR + 2, 11, look)
    slab(c, -4, -4, WIDTH + 4, 30)
    leather(c, "lacquer", 1.4, 3)
    row(c, 0, WIDTH, 17, 14, "meander", "gold", .8, width=1.3)
    brackets(c, -4, WIDTH + 4, 30, 14, look)
    slab(c, 20, 186, 145, FLOOR)
    slab(c, 295, 186, 420, FLOOR)
    leather(c, mix(accent, "walnut", .45), 1.2, 4)
    for x in (82, 358):
        lantern(c, x, 44, 13, .9, drop=6)
    far(sheet, .16, 120)
    floor(sheet, mix("amber", "lit", .5))
    return sheet


def pavilion(scale, seed):
    """Open to the garden on all sides."""
    sheet = hills(scale, seed)
    c, look = sheet.c, Look("teal", post=mix("cinnabar", "walnut", .2), lit=.6)
    willow(c, 414, FLOOR, 190, 5, mix("leaf", "jade", .4))
    balustrade(c, 30, 410, FLOOR + 6, 34, mix("paper", "lit", .4), 30, "walnut")
    posts(c, (44, 396), 46, FLOOR + 6, 11, look)
    brackets(c, 26, 414, 36, 13, look)
    roof(c, 220, 38, 236, 44, 150, look, curl=16)
    return sheet


def camp(scale, seed, dye="cinnabar", word=None):
    sheet = hills(scale, seed, ground="sand")
    c = sheet.c
    c.save()
    c.translate(0, 8)
    palisade(c, WIDTH, FLOOR - 6, 44, mix("straw", "walnut", .3), 15)
    c.restore()
    tent(c, 92, FLOOR + 6, 178, dye)
    tent(c, 378, FLOOR + 4, 122, mix("straw", "sand", .3))
    if word:
        flag(c, 236, FLOOR + 6, 160, 34, 70, dye, word, 1, .7)
    far(sheet, .12)
    floor(sheet, "sand")
    return sheet


def city(scale, seed, called=None, accent="cinnabar"):
    """Before the gate."""
    sheet = hills(scale, seed, ground="sand")
    c, stone = sheet.c, mix("stone", "paper", .35)
    wall(c, -6, WIDTH + 6, FLOOR + 4, 92, stone, 18, 1.3)
    bricks(c, -4, WIDTH + 4, FLOOR - 62, FLOOR, "lit", .4, 13, 28)
    gatehouse(c, 220, FLOOR + 6, 62, 106, mix("stone", "paper", .2), Look(accent, lit=.7), called, "door")
    far(sheet, .12)
    floor(sheet, "sand")
    return sheet


def market(scale, seed):
    """A shop's open front."""
    sheet = cloth(scale)
    c, look = sheet.c, Look("plum", post="walnut", lit=.8)
    cottage(c, 34, FLOOR, 112, 2, pale=.45)
    cottage(c, 410, FLOOR, 120, 5, pale=.45)
    slab(c, 98, 92, 342, FLOOR)
    fading(c, 92, FLOOR, (0, "amber"), (1, "palegold"))
    c.fill()
    for y in (122, 152):
        slab(c, 100, y, 340, y + 3)
    pour(c, "walnut", .6)
    for i in range(7):
        thing(c, "jar", 118 + i * 34, 152 - 30 * (i % 2), 22, ("teal", "amber", "cinnabar")[i % 3])
    posts(c, (98, 342), 84, FLOOR + 4, 10, look)
    roof(c, 220, 88, 152, 46, 100, look, curl=14)
    lamp_post(c, 384, FLOOR + 8, 84)
    far(sheet, .16)
    floor(sheet)
    return sheet


def rampart(scale, seed):
    """On a city wall, high over the land. Who stands behind the wall is drawn before its merlons, which are a prop."""
    sheet = hills(scale, seed)
    c, look = sheet.c, Look("cinnabar", lit=.7)
    windows(c, 330, 430, 118, 190, ("grid", "door", "grid"), look, 1.3)
    posts(c, (330, 430), 112, 214, 8, look)
    roof(c, 380, 116, 84, 46, 42, look, finial=True)
    far(sheet, .14)
    floor(sheet, mix("stone", "paper", .5))
    return sheet


def cliff(scale, seed):
    """A pass between rocks."""
    sheet = hills(scale, seed, dye=mix("stone", "walnut", .25), ground="sand")
    c = sheet.c
    for x, wide, seed in ((20, 190, 2), (424, 210, 5)):
        c.save()
        c.translate(x, FLOOR + 10)
        c.scale(1, 2.1)
        rock(c, 0, 0, wide, mix("stone", "walnut", .25), seed)
        c.restore()
    pine(c, 70, 120, 70, 3)
    far(sheet, .12)
    floor(sheet, "sand")
    return sheet


def screen(scale, seed):
    """Nothing but the lit cloth, for what is a diagram."""
    sheet = cloth(scale, ((0, "glow"), (.5, "lit"), (1, mix("sand", "paper", .4))), (220, 140, 330))
    c = sheet.c
    for r, alpha in ((128, .30), (122, .18)):
        c.arc(220, 145, r, 0, 2 * math.pi)
        scratch(c, "amber", 1.6, alpha)
    row(c, 16, 424, 18, 11, "cloud", "amber", .45)
    row(c, 16, 424, 273, 11, "meander", "amber", .4)
    return sheet


def water_edge(c, y):
    """The river before a dyke."""
    slab(c, -4, y, WIDTH + 4, HEIGHT + 4)
    leather(c, darker(mix("teal", "mist", .3), .05), 1.2, 0)
    waves(c, 0, WIDTH, y + 5, HEIGHT + 10, 20, "glow", .55, 1.2)


def flood(scale, seed):
    """A dyke, seen from the water."""
    sheet = hills(scale, seed)
    c, earth = sheet.c, mix("stone", "walnut", .2)
    line(c, ((-10, 158), (450, 158), (450, HEIGHT), (-10, HEIGHT)))
    leather(c, earth, 1.6, 6)
    bricks(c, -4, WIDTH + 4, 168, 262, "lit", .35, 16, 38)
    slab(c, -4, 154, WIDTH + 4, 162)
    leather(c, mix(earth, "lit", .4), 1.4, 0)
    water_edge(c, 228)
    return sheet


def flag_wall(scale, seed):
    """The long side of a city wall."""
    sheet = hills(scale, seed)
    c, stone = sheet.c, mix("stone", "paper", .3)
    wall(c, -6, WIDTH + 6, 236, 62, stone, 26, 1.5)
    bricks(c, -4, WIDTH + 4, 190, 232, "lit", .45, 14, 32)
    floor(sheet, "sand", 232)
    return sheet
