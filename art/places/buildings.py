"""The thirteen buildings of the city. Each stands on (0, 0), some 300 wide, with room for its name on the left."""
import math

from material import dot, mix
from places.beasts import coils, wound
from places.houses import (Look, balustrade, brackets, flag, interior, lantern, lattice, letter, lit_arch, plinth,
                           posts, roof, scroll_end, signboard, windows)
from places.land import cloud, waves
from places.leather import (both, curl, darker, fading, leather, lighter, line, oval, polygon, pour, rod, rounded, row,
                            scratch, shape, slab, thing)
from places.sheet import Sheet
from places.statues import carve


def wine_house(c, look):
    """Two storeys, shelves full of jars."""
    plinth(c, -122, 122, -24, 0, "coin")
    interior(c, -104, -88, 104, -22, look)
    slab(c, -98, -62, 98, -59)
    pour(c, "walnut")
    for i in range(9):
        thing(c, "jar", -88 + i * 22, -62, 14, ("walnut", "jade", "amber")[i % 3])
    slab(c, -40, -44, 66, -22)
    leather(c, "walnut", 1.3, 3)
    row(c, -36, 62, -32, 11, "cloud", "palegold", .8)
    posts(c, (-104, -35, 35, 104), -90, -20, 9, look)
    roof(c, 0, -86, 134, 28, 98, look, rows=2, top=None)
    windows(c, -72, 72, -146, -116, ("grid", "diamond", "grid", "diamond", "grid"), look)
    balustrade(c, -84, 84, -110, 15, mix("walnut", look.accent, .4), 17, "palegold")
    posts(c, (-72, 72), -150, -112, 7, look)
    roof(c, 0, -146, 106, 46, 58, look)
    for x in (-50, 50):
        lantern(c, x, -88, 9, look.lit)
    for x, y, height, dye in ((118, 8, 46, "amber"), (84, 12, 36, "walnut")):
        thing(c, "jar", x, y, height, dye)
        letter(c, "酒", x, y - height * .42, height * .32, "glow")


def stable(c, look):
    """Long thatch, three horses that look out."""
    polygon(c, ((-136, -16), (136, -16), (146, 2), (-146, 2)))
    leather(c, mix("straw", "stone", .4), 1.2, 4)
    interior(c, -130, -92, 130, -14, look)
    for x, dye in ((-78, "cinnabar"), (8, "bone"), (94, "walnut")):
        thing(c, "horse_head", x, -12, 76, mix(dye, "amber", .15))
    for y in (-36, -22):
        slab(c, -130, y, 130, y + 6)
        leather(c, "amber", 1.1, 1)
    posts(c, (-130, -43, 43, 130), -96, -8, 9, look)
    roof(c, 0, -88, 154, 58, 104, look, curl=8, rows=5, thatched=True, horns=False)
    shape(c, "M146 8C150 -24 122 -38 104 -28C88 -34 74 -10 78 8Z")
    leather(c, "gold", 1.4, 5)
    for i in range(24):
        x, y = 86 + i * 37 % 54, -22 + i * 11 % 26
        line(c, ((x, y), (x + i % 5 * 3 - 6, y - 7)))
    scratch(c, darker("gold"), 1, .8)
    rounded(c, -34, -8, 40, 7, 3)
    leather(c, "walnut", 1.3, 2)
    slab(c, -29, -6, 35, -2)
    pour(c, "teal")


def academy(c, look):
    """An open book of bamboo for a door, a brush as high as the roof."""
    plinth(c, -128, 128, -34, 0, stairs=(0, 66))
    windows(c, -108, 108, -98, -32, ("step", "step", None, None, "step", "step"), look)
    for i in range(9):
        left = -35 + i * 70 / 9
        slab(c, left, -98, left + 70 / 9, -32)
        leather(c, mix("palegold", "glow", .35), .9, 1)
        for k in range(6):
            if (i * 5 + k * 3) % 11:
                slab(c, left + 2.2, -92 + k * 9.4, left + 5.8, -86.4 + k * 9.4)
        pour(c, "lacquer", .9)
    for y in (-84, -46):
        slab(c, -35, y, 35, y + 2)
    pour(c, "cinnabar")
    posts(c, (-108, -72, -36, 36, 72, 108), -102, -30, 8, look)
    brackets(c, -114, 114, -108, 9, look)
    roof(c, 0, -106, 136, 32, 96, look, rows=2, top=None)
    windows(c, -70, 70, -154, -134, ("grid",) * 5, look)
    roof(c, 0, -152, 104, 46, 56, look)
    signboard(c, "太学", 0, -118, 14, 46, 20)
    thing(c, "writing_brush", 136, 6, 150)
    for x, y in ((112, 2), (100, 2), (88, 2), (106, -8), (94, -8)):
        scroll_end(c, x, y, 6.5)


def skill_hall(c, look):
    """Crossed halberds above the roof, a red shield for a door."""
    for side in (-1, 1):
        thing(c, "halberd", side * 58, -60, 206, turn=-side * math.atan2(122, 166))
    plinth(c, -122, 122, -24, 0, stairs=(0, 90))
    interior(c, -100, -92, 100, -22, look)
    windows(c, -100, 100, -92, -22, ("diamond", None, None, "diamond"), look)
    for r, dye, width in ((37, "cinnabar", None), (29, "gold", 1.6)):
        dot(c, 0, -57, r)
        if width:
            scratch(c, dye, width)
        else:
            leather(c, dye, 1.8, 7)
    for i in range(8):
        dot(c, 33 * math.cos(i * math.pi / 4), -57 + 33 * math.sin(i * math.pi / 4), 1.9)
    pour(c, "glow")
    letter(c, "武", 0, -57, 40, "glow")
    posts(c, (-100, -54, 54, 100), -96, -20, 9, look)
    brackets(c, -106, 106, -104, 10, look)
    roof(c, 0, -102, 136, 54, 78, look, finial=True)


def spirit_shrine(c, look):
    """A moon gate with the fox that guards it."""
    plinth(c, -104, 104, -22, 0, "cloud", stairs=(0, 70))
    slab(c, -86, -132, 86, -20)
    leather(c, mix("paper", "amber", .25), 1.4, 8)
    row(c, -80, 80, -28, 9, "meander", "walnut", .6)
    dot(c, 0, -76, 52)
    leather(c, look.accent, 1.6, 3)
    dot(c, 0, -76, 45)
    pour(c, mix(look.window, "glow", .35))
    for i in range(20):
        dot(c, 48.5 * math.cos(i * math.pi / 10), -76 + 48.5 * math.sin(i * math.pi / 10), 1.5)
    pour(c, "glow")
    c.save()
    dot(c, 0, -76, 45)
    c.clip()
    cloud(c, 10, -42, 100, 18, 3, "paper")
    c.restore()
    dot(c, 0, -76, 45)
    scratch(c, "ink", 1.3)
    thing(c, "fox", 2, -38, 66, mix("cinnabar", "plum", .15))
    posts(c, (-86, 86), -136, -18, 10, look)
    brackets(c, -92, 92, -142, 9, look)
    roof(c, 0, -140, 122, 52, 62, look, curl=26)
    thing(c, "lion", 100, 8, 42, mirrored=True)


def palace(c, look):
    """The widest, under a double roof, with lions and banners."""
    plinth(c, -148, 148, -36, 0, stairs=(0, 84))
    windows(c, -126, 126, -100, -34, ("diamond", "diamond", "door", "door", "door", "diamond", "diamond"), look)
    posts(c, range(-126, 127, 36), -104, -32, 9, look)
    brackets(c, -134, 134, -112, 11, look)
    roof(c, 0, -110, 160, 36, 116, look, rows=3, top=None)
    brackets(c, -92, 92, -152, 9, look)
    roof(c, 0, -150, 128, 56, 74, look, finial=True)
    signboard(c, "皇宫", 0, -126, 19, 62, 27)
    for side in (-1, 1):
        thing(c, "lion", side * 112, 8, 44, mirrored=side > 0)
        flag(c, side * 150, -4, 150, 30, 62, look.accent, "令", -side)


def dragon_tower(c, look):
    """Five storeys, and the dragon that winds round them."""
    plinth(c, -84, 84, -22, 0, "cloud", stairs=(0, 44))
    coil = coils(0, -26, 196, 86, 52)
    wound(c, coil, 8, 27, "gold", in_front=False)
    storeys = (-22, 58, 50), (-78, 50, 46), (-130, 42, 42), (-178, 35, 38), (-222, 28, 34)
    for i, (y, half, height) in enumerate(storeys):
        slab(c, -half, y - height + 12, half, y)
        leather(c, mix("paper", "amber", .3), 1.3, 4)
        windows(c, -half + 4, half - 4, y - height + 18, y - 3, ("grid", "door", "grid"), look)
        posts(c, (-half, -half / 3, half / 3, half), y - height + 12, y, 5.5, look)
        above = storeys[i + 1][1] + 2 if i < 4 else 5
        roof(c, 0, y - height + 14, half + 24, 22 if i < 4 else 34, above, look, rows=2, top=None, curl=11)
    for i, r in enumerate((5, 6, 5, 3.6)):
        dot(c, 0, -276 - i * 8, r)
        leather(c, "gold", 1.2, 1)
    polygon(c, ((-2, -304), (0, -318), (2, -304)))
    leather(c, "gold", 1.1, 0)
    wound(c, coil, 8, 27, "gold", in_front=True)
    x, y = coil[-1][0]
    thing(c, "dragon_head", x - 4, y - 3, 54, mix("gold", "glow", .15), mirrored=True)


def smithy(c, look):
    """A forge under a heavy roof, its chimney, an anvil with glowing iron."""
    polygon(c, ((-108, -20), (-98, -196), (-60, -196), (-54, -20)))
    leather(c, mix("stone", "cinnabar", .25), 1.5, 6)
    for i in range(15):
        y = -30 - i * 11
        line(c, ((-105 + i * .55, y), (-58 - i * .2, y)))
        for k in range(3):
            x = -98 + k * 13 + 6 * (i % 2)
            line(c, ((x, y), (x, y - 11)))
    scratch(c, "lit", 1, .35)
    slab(c, -104, -204, -54, -192)
    leather(c, "iron", 1.4, 2)
    plinth(c, -116, 126, -18, 0, "lozenge")
    interior(c, -100, -84, 108, -16, look)
    shape(c, "M-30 -16L-30 -48C-30 -84 36 -84 36 -48L36 -16Z")
    leather(c, "iron", 1.6, 5)
    shape(c, "M-20 -16L-20 -44C-20 -70 26 -70 26 -44L26 -16Z")
    pour(c, "lacquer")
    thing(c, "flame", 3, -17, 42)
    for x in (52, 66, 80, 94):
        polygon(c, ((x - 2.6, -76), (x + 2.6, -76), (x + 2.6, -46), (x, -40), (x - 2.6, -46)))
        leather(c, "mist", 1.1, 0)
        slab(c, x - 5, -79, x + 5, -76)
        leather(c, "gold", .9, 0)
    posts(c, (-100, -40, 44, 108), -88, -14, 9, look, "walnut")
    roof(c, 8, -84, 128, 50, 70, look, curl=14, dye=mix("iron", "lacquer", .45))
    anvil(c, 34, 8)


def anvil(c, x, y):
    c.save()
    c.translate(x, y)
    shape(c, "M-18 0L-14 -14L14 -14L18 0Z")
    leather(c, "walnut", 1.4, 2)
    shape(c, "M-42 -34L26 -34L26 -27C12 -25 10 -20 14 -14L-14 -14C-10 -22 -16 -26 -28 -27C-36 -28 -40 -31 -42 -34Z")
    leather(c, "iron", 1.6, 2)
    line(c, ((-14, -37.5), (42, -37.5)))
    rod(c, "ember", 3.6, 1.2)
    line(c, ((-12, -37.5), (16, -37.5)))
    scratch(c, "glow", 2)
    c.restore()


def sky_menders_altar(c, look):
    """女娲 on her altar under the open sky."""
    plinth(c, -84, 84, -34, 0, "cloud", "stone")
    plinth(c, -66, 66, -74, -28, "coin", mix("stone", "paper", .2))
    for side in (-1, 1):
        thing(c, "pearl", side * 74, -30, 24, "gold")
    c.save()
    c.translate(0, -66)
    c.scale(.62, .62)
    carve(c, "nvwa")
    c.restore()


def furnace(c, look):
    """A tripod larger than a house, with the eight trigrams round its lit belly. Its fire burns by itself."""
    bronze = mix("jade", "walnut", .35)
    for half, y in ((112, 0), (92, -12), (72, -24)):
        oval(c, 0, y - 14, half, half * .2)
        leather(c, lighter("stone", .45), 1.3, 3)
        c.move_to(-half, y - 14)
        c.curve_to(-half * .9, y - 14 + half * .24, half * .9, y - 14 + half * .24, half, y - 14)
        c.line_to(half, y - 2)
        c.curve_to(half * .9, y - 2 + half * .22, -half * .9, y - 2 + half * .22, -half, y - 2)
        c.close_path()
        leather(c, "stone", 1.3, 3)
    both(c, "M30 -74C58 -70 50 -40 62 -24L44 -22C36 -40 34 -50 16 -60Z")
    leather(c, bronze, 1.6, 4)
    for side in (-62, 62):
        rounded(c, side - 11, -192, side + 11, -144, 7)
        leather(c, bronze, 1.6, 3)
        rounded(c, side - 4.5, -185, side + 4.5, -155, 4)
        leather(c, look.window, 1, 0)
    slab(c, -9, -70, 9, -18)
    leather(c, darker(bronze, .2), 1.5, 3)
    shape(c, "M-80 -148C-92 -80 -50 -58 0 -58C50 -58 92 -80 80 -148Z")
    leather(c, bronze, 1.8, 10)
    rounded(c, -88, -158, 88, -144, 4)
    leather(c, lighter(bronze, .2), 1.6, 2)
    row(c, -82, 82, -151, 10, "meander", "palegold", .85)
    trigrams(c, 0, -106, look)
    for side in (-1, 1):
        for x, y, r, way in ((56, -118, 13, 1), (50, -88, 8, -1)):
            curl(c, side * x, y, r, 0 if side > 0 else math.pi, 1.4, side * way)
    scratch(c, "palegold", 2, .9)


def trigrams(c, x, y, look):
    """八卦, each of three lines, whole or broken."""
    dot(c, x, y, 30)
    leather(c, "lacquer", 1.4, 0)
    dot(c, x, y, 15)
    pour(c, mix("ember", "glow", .3))
    for i, lines in enumerate((7, 3, 5, 1, 0, 4, 2, 6)):
        c.save()
        c.translate(x, y)
        c.rotate(i * math.pi / 4)
        for k in range(3):
            for left, width in ((-5, 10),) if lines >> k & 1 else ((-5, 4), (1, 4)):
                c.rectangle(left, -18.5 - k * 3.6, width, 2)
        c.restore()
    pour(c, mix("ember", "glow", .5))


def spring(c, look):
    """A pointed pavilion in a round pool of lotus."""
    oval(c, 0, -16, 130, 34)
    leather(c, lighter("stone", .4), 1.6, 4)
    oval(c, 0, -17, 118, 29)
    leather(c, look.accent, 1.2, 6)
    c.save()
    oval(c, 0, -17, 116, 28)
    c.clip()
    waves(c, -130, 130, -46, 16, 15, "glow", .75, 1.1)
    c.restore()
    slab(c, -64, -36, 64, -24)
    leather(c, lighter("stone", .3), 1.3, 2)
    slab(c, -58, -112, 58, -36)
    fading(c, -112, -36, (0, look.window, .55), (1, look.window, .85))
    c.fill()
    posts(c, (-64, -26, 26, 64), -116, -30, 8, look)
    for left in (-64, 26):
        balustrade(c, left, left + 38, -30, 18, "paper", 19)
    brackets(c, -72, 72, -124, 10, look)
    roof(c, 0, -122, 112, 72, 7, look, curl=28, top=None, rows=5)
    for i, r in enumerate((8, 6.5, 4.5)):
        dot(c, 0, -196 - i * 10, r)
        leather(c, "gold", 1.3, 1)
    for x, y, r in ((96, -8, 12), (74, 4, 9), (-84, 2, 11)):
        lotus(c, x, y, r)


def lotus(c, x, y, r):
    oval(c, x, y + 2, r * 1.3, r * .45)
    leather(c, "jade", 1, 1)
    for k in (-2, 2, -1, 1, 0):
        c.save()
        c.translate(x, y)
        c.rotate(k * .45)
        c.scale(r, r)
        shape(c, "M0 0C-.4 -.5 -.3 -.9 0 -1.2C.3 -.9 .4 -.5 0 0Z")
        c.restore()
        leather(c, mix("cinnabar", "glow", .62), .9, 1)


def healers_house(c, look):
    """A wall of drawers, bundles of herbs, a gourd."""
    plinth(c, -120, 120, -22, 0, "petal")
    slab(c, -100, -88, 100, -20)
    leather(c, "amber", 1.3, 4)
    for i in range(10):
        for j in range(4):
            x, y = -98 + i * 13.2, -84 + j * 15.6
            slab(c, x, y, x + 11.4, y + 13.4)
            leather(c, mix("amber", "palegold", .45 if (i * 7 + j * 3) % 5 else .08), .8, 1)
            dot(c, x + 5.7, y + 7.5, 1.3)
            pour(c, "lacquer")
    interior(c, 38, -88, 100, -20, look)
    for i, x in enumerate((48, 62, 76, 90)):
        c.save()
        c.translate(x, -88)
        shape(c, "M-1 9C-9 22 -6 30 -5 34L5 34C6 30 9 22 1 9L1 0L-1 0Z")
        c.restore()
        leather(c, ("leaf", "jade", "straw")[i % 3], 1, 1)
    posts(c, (-100, 36, 100), -92, -18, 9, look, "walnut")
    brackets(c, -106, 106, -100, 9, look)
    roof(c, 0, -98, 132, 54, 74, look)
    flag(c, 124, -8, 168, 34, 60, "bone", None, -1)
    letter(c, "药", 105, -142, 30, "cinnabar")
    thing(c, "gourd", 104, 12, 84, "amber")


def gem_shop(c, look):
    """A great cut stone on its roof."""
    plinth(c, -106, 106, -24, 0, "lozenge", stairs=(0, 54))
    slab(c, -88, -92, 88, -22)
    leather(c, mix("paper", "violet", .2), 1.3, 4)
    lattice(c, -24, -90, 24, -22, "door", look)
    for x, dye in ((-60, "cinnabar"), (60, "jade")):
        lit_arch(c, x, -30, 22, 58, look.window)
        slab(c, x - 16, -38, x + 16, -30)
        leather(c, "lacquer", 1, 0)
        thing(c, "gem", x, -55, 32, dye)
    posts(c, (-88, -30, 30, 88), -96, -20, 8, look)
    brackets(c, -94, 94, -104, 9, look)
    roof(c, 0, -102, 122, 34, 66, look, rows=3, top=None, curl=20)
    windows(c, -48, 48, -154, -134, ("diamond",) * 3, look)
    roof(c, 0, -150, 84, 42, 16, look, top=None, curl=20)
    for k in (-2, 2, -1, 1, 0):
        c.save()
        c.translate(0, -188)
        c.rotate(k * .62)
        shape(c, "M0 0C-10 -8 -8 -20 0 -27C8 -20 10 -8 0 0Z")
        c.restore()
        leather(c, "gold", 1.2, 1)
    thing(c, "gem", 0, -224, 64, "8A4CC0")


BUILDINGS = {
    "wineBar": (wine_house, Look("plum")), "barracks": (stable, Look("straw", post="walnut")),
    "university": (academy, Look("azure", post="walnut")), "skillsHall": (skill_hall, Look("iron")),
    "patronSaint": (spirit_shrine, Look("jade")), "government": (palace, Look("cinnabar", post="lacquer")),
    "dragon_tower": (dragon_tower, Look("deepjade")), "blacksmithShop": (smithy, Look("ember", post="walnut")),
    "nuwa_statues": (sky_menders_altar, Look("ochre")), "enhancedHall": (furnace, Look("bronze")),
    "wisdomSprings": (spring, Look("teal")), "medical_center": (healers_house, Look("leaf", post="walnut")),
    "gem_shop": (gem_shop, Look("violet", post="plum")),
}


def building(size, scale, name, x, y, large):
    """With the middle of its foot at (x, y) of the picture, so many times as large as it is drawn."""
    draw, look = BUILDINGS[name]
    sheet = Sheet(size, scale)
    sheet.c.translate(x, y)
    sheet.c.scale(large, large)
    draw(sheet.c, look)
    sheet.grain(1.7, 11)
    sheet.lamp(x, y - 95 * large, 215 * large, (1.12, 1.02, .84), (.70, .56, .44))
    sheet.outlined(1.5)
    return sheet
