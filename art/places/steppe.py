"""The open field on which thirty players fight."""
import random

from material import mix
from places.land import cloud, geese, mountains, pebbles, tuft
from places.leather import fading, leather, row, slab
from places.houses import flag
from places.scenery import tent
from places.sheet import backcloth


def field(size, scale):
    """They stand in three rows, their feet at 240, 380 and 520."""
    width, height = size
    middle = width / 2
    sheet = backcloth(size, scale, (middle, 120, width * .55), [(0, "glow"), (.35, "lit"), (.7, "sand"), (1, "amber")],
                      squash=1.2)
    c = sheet.c
    for x, y, wide, seed in ((180, 60, 190, 2), (760, 44, 240, 5), (1230, 70, 180, 9)):
        cloud(c, x, y, wide, 40, seed)
    geese(c, width * .36, 46, 8, 7, seed=3)
    mountains(sheet, 150, mix("mist", "indigo", .2), "lit", 4, 150, (280, 440), (70, 120), ink=.35, rings=1, cut=.35)
    sheet.mist(140, 20, alpha=.7, seed=6)
    for side, dye in ((0, "cinnabar"), (1, "indigo")):
        for k, far in enumerate((70, 230, 370)):
            x = width - far if side else far
            tent(c, x, 172 + 3 * k, 116 - 12 * k, dye)
            flag(c, x + (62 if side else -62), 176, 104, 24, 52, dye, None, -1 if side else 1, .7)
    slab(c, -4, 166, width + 4, height + 4)
    fading(c, 166, height, (0, mix("leaf", "lit", .62)), (.4, mix("leaf", "sand", .62)), (1, mix("leaf", "amber", .4)))
    c.fill()
    chance = random.Random(7)
    for y in (262, 402, 542):  # worn by many feet
        sheet.streaks(y - 26, y + 14, "lit", .5, y)
    for i in range(120):
        x, y = chance.uniform(0, width), chance.choice((200, 305, 318, 446, 458, 578, 590)) + chance.uniform(-8, 8)
        tuft(c, x, y, chance.uniform(12, 24), mix("deepjade", "leaf", chance.random()), i, alpha=.8)
    for i in range(16):
        pebbles(c, chance.uniform(0, width), chance.uniform(200, 590), 46, mix("walnut", "sand", .5), i, .45)
    slab(c, -4, 612, width + 4, height + 4)
    leather(c, "lacquer", 1.6, 0)
    row(c, 0, width, 627, 14, "meander", "gold", .85, width=1.4)
    sheet.grain(1)
    sheet.lamp(middle, 320, width * .62, (1.06, 1.01, .92), (.70, .56, .42), 1.2, 1.3, glow=.04)
    sheet.bloom(.87, 11, .3)
    return sheet.picture
