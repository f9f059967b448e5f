"""The palace before which the player's generals stand: its sky, the clouds between, the hall and its terrace.

Their feet stand at x 350, 800 and 1250 on the lower edge. Behind the middle one there is nothing but calm light."""
import pathlib

import recipes
from icons import leather as cut_out, seed_of
from material import dot, mix
from pixels import canvas
from places.houses import Look, balustrade, brackets, lattice, plinth, posts, roof, signboard, smoke, windows
from places.land import cloud, geese, mountains
from places.leather import curl, fading, leather, line, oval, polygon, pour, row, scratch, slab
from places.scenery import brazier, bricks
from places.sheet import Sheet, backcloth
from writing import put_centred

MIDDLE = 800
RED = mix("cinnabar", "walnut", .25)


def sky(size, scale):
    sheet = backcloth(size, scale, (MIDDLE, 260, 900),
                      [(0, "glow"), (.30, "lit"), (.62, mix("palegold", "paper", .45)),
                       (.95, mix("amber", "palegold", .25)), (1.25, "amber")], squash=1.15, wide=.86)
    mountains(sheet, 430, mix("mist", "indigo", .14), "lit", 31, 150, (340, 520), (170, 300), ink=.35, cut=.45)
    sheet.mist(395, 44, alpha=.7, seed=1)
    sheet.soften(1.1)
    mountains(sheet, 500, mix("indigo", "mist", .35), "lit", 47, 200, (300, 480), (110, 210), ink=.5)
    sheet.mist(470, 46, alpha=.85, seed=2)
    geese(sheet.c, 318, 170, 15, 9, seed=3)
    sheet.grain(.8)
    sheet.lamp(MIDDLE, 320, 1000, (1.05, 1, .93), (.66, .48, .36), 1.25, 1.4, glow=.04)
    return sheet.picture


def drifting_cloud(size, scale, seed):
    """At the top of the sky, before it and behind the palace."""
    sheet = Sheet(size, scale)
    width, height = size
    cloud(sheet.c, width / 2, height * .80, width * .96, height * .74, seed, mix("lit", "glow", .75), "amber", .95, .85,
          1.8)
    return sheet.picture


# ---- the buildings

def hall(c, look):
    plinth(c, MIDDLE - 400, MIDDLE + 400, 492, 532, "cloud", mix("paper", "lit", .3), tread=14)
    slab(c, MIDDLE - 336, 244, MIDDLE + 336, 496)
    leather(c, mix("cinnabar", "amber", .25), 1.3, 0)
    frame = mix("walnut", "amber", .5)
    for left in (-336, -232, 128, 232):
        left += MIDDLE + 8
        windows(c, left, left + 88, 272, 492, ("door", "door"), look, 1.1, frame)
        slab(c, left, 248, left + 88, 269)
        pour(c, look.window)
        row(c, left + 2, left + 86, 258, 14, "coin", frame)
    open_bay(c)
    posts(c, [MIDDLE + x for x in (-336, -232, -128, 128, 232, 336)], 238, 498, 17, look)
    brackets(c, MIDDLE - 352, MIDDLE + 352, 228, 15, look)
    roof(c, MIDDLE, 226, 432, 56, 296, look, rows=3, columns=62, top=None, curl=28)
    brackets(c, MIDDLE - 262, MIDDLE + 262, 161, 12, look)
    roof(c, MIDDLE, 160, 344, 70, 188, look, rows=4, columns=50, curl=30, finial=True)
    signboard(c, "雁岭府", MIDDLE, 168, 28, 112, 38)


def open_bay(c):
    """Lamplight with a pale roundel."""
    slab(c, MIDDLE - 119, 248, MIDDLE + 119, 494)
    fading(c, 248, 494, (0, "palegold"), (.4, "glow"), (1, "lit"))
    c.fill()
    for r in (98, 92, 54):
        dot(c, MIDDLE, 362, r)
    scratch(c, "gold", 1.6, .32)
    for i in range(12):
        c.save()
        c.translate(MIDDLE, 362)
        c.rotate(i * 3.14159 / 6)
        curl(c, 0, -73, 14, 1.57, 1.3)
        c.restore()
    scratch(c, "gold", 1.6, .32)


def gate_tower(c, x, look):
    polygon(c, ((x - 62, 520), (x - 52, 322), (x + 52, 322), (x + 62, 520)))
    leather(c, mix("paper", "amber", .35), 1.5, 9)
    bricks(c, x - 53, x + 53, 336, 516, "lit", .5, 14, 21)
    lattice(c, x - 44, 274, x + 44, 322, "diamond", look, 1.3)
    posts(c, (x - 44, x, x + 44), 272, 324, 7, look)
    brackets(c, x - 52, x + 52, 264, 10, look)
    roof(c, x, 264, 92, 30, 58, look, rows=2, top=None, curl=14)
    lattice(c, x - 32, 208, x + 32, 234, "grid", look, 1.2)
    roof(c, x, 210, 74, 46, 30, look, finial=True, curl=16)


def gallery(c, left, right, look):
    slab(c, left, 434, right, 520)
    fading(c, 434, 520, (0, "palegold"), (1, "lit"))
    c.fill()
    step = (right - left) / 8
    for i in range(8):
        lattice(c, left + i * step + 4, 478, left + (i + 1) * step - 4, 518, "step", look, 1.1,
                mix("walnut", "amber", .5))
    posts(c, [left + i * step for i in range(9)], 432, 520, 8, look)
    roof(c, (left + right) / 2, 432, 282, 30, 262, look, rows=2, columns=44, top=None, curl=6)


def buildings(size, scale):
    sheet = Sheet(size, scale)
    red = Look("cinnabar", post=RED, lit=.8)
    for side in (-1, 1):
        left, right = sorted((MIDDLE + side * 380, MIDDLE + side * 900))
        gallery(sheet.c, left, right, Look(mix("cinnabar", "walnut", .35), post="walnut", lit=.7))
        gate_tower(sheet.c, MIDDLE + side * 690, red)
    hall(sheet.c, red)
    sheet.outlined(1.4)
    sheet.grain(1.5, 11)
    sheet.lamp(MIDDLE, 330, 900, (1.10, 1.02, .88), (.86, .68, .50))
    sheet.mist(400, 120, alpha=.26, seed=21, drift=200)
    return sheet


def terrace(size, scale):
    sheet = Sheet(size, scale)
    c, (width, height) = sheet.c, size
    slab(c, 0, 526, width, height)
    fading(c, 526, height, (0, mix("lit", "glow", .3)), (1, "paper"))
    c.fill()
    for y in (540, 558, 582, 612):
        line(c, ((0, y), (width, y)))
    for i in range(-20, 21):
        line(c, ((MIDDLE + i * 64, 526), (MIDDLE + i * 92, 620)))
    scratch(c, "walnut", 1, .25)
    for left, right in ((0, 640), (960, width)):
        balustrade(c, left, right, 540, 42, mix("paper", "lit", .5), 46, "walnut", 1.2)
    slab(c, -4, 620, width + 4, height + 4)
    leather(c, "lacquer", 1.6, 0)
    row(c, 0, width, 631, 13, "meander", "gold", .85, width=1.4)
    slab(c, -4, 616, width + 4, 621)
    leather(c, mix("gold", "paper", .5), 1.2, 0)
    for x in (575, 1025):
        burner(c, x)
    sheet.outlined(1.2)
    for x, way in ((575, 1), (1025, -1)):
        smoke(sheet.c, x, 516, 150, way, "glow", .62, 6)
    sheet.lamp(MIDDLE, 420, 950, (1.06, 1, .90), (.84, .64, .46))
    return sheet


def burner(c, x):
    """Bronze, with a lid; between the places of the generals."""
    brazier(c, x, 600, 62)
    c.move_to(x - 24, 553)
    c.curve_to(x - 18, 528, x + 18, 528, x + 24, 553)
    c.close_path()
    leather(c, mix("jade", "walnut", .45), 1.4, 3)
    row(c, x - 16, x + 16, 545, 8, "lozenge")
    dot(c, x, 531, 4)
    leather(c, "gold", 1.1, 0)


def palace(size, scale):
    """All that stands before the clouds."""
    whole = Sheet(size, scale)
    whole.lay(buildings(size, scale), shadow=.35, down=5, spread=9)
    whole.mist(508, 24, alpha=.6, seed=8)
    whole.lay(terrace(size, scale), shadow=.30, down=-3)
    whole.grain(.8)
    whole.lamp(MIDDLE, 320, 1000, (1.05, 1, .93), (.66, .48, .36), 1.25, 1.4, glow=.04)
    return whole.picture


# ---- what lies on offer beside the generals

ART = pathlib.Path(__file__).resolve().parent.parent
DATA = ART.parent / "data"


def table(name):
    rows = [one.split("\t") for one in (DATA / name).read_text().splitlines()]
    return [dict(zip(rows[0], row)) for row in rows[1:]]


def on_offer(size, scale):
    """The equipment that the command room sells, without its slot; named by its picture in the bag."""
    pictures = {row["nType"]: row["nPic"] for row in table("rules/Rule_prop.tsv")}
    looks = recipes.described("good/good")
    for offer in table("make/offers.tsv"):
        if offer["nPos"] != "3":
            continue
        name = pictures[offer["nType"]]
        picture, c = canvas(size, scale)
        look = looks[name]
        laid = cut_out(round(size[0] * scale), look["shape"], look["dyes"], seed_of(look["shape"]), halo=.55)
        put_centred(c, laid, size[0] / 2, size[1] / 2)
        yield name, picture


def stand(size, scale):
    """A round foot under what is on offer."""
    sheet = Sheet(size, scale)
    c, (width, height) = sheet.c, size
    for part, y, dye in ((.96, .62, "lacquer"), (.96, .52, mix("cinnabar", "walnut", .3)), (.74, .44, "lit")):
        oval(c, width / 2, height * y, width / 2 * part, height * .36 * part)
        leather(c, dye, 1.6, 4)
    oval(c, width / 2, height * .52, width * .43, height * .31)
    scratch(c, "gold", 1.6, .9)
    return sheet.picture
