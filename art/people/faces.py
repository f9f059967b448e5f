"""Faces in profile: one line with a person's own features, and what stands in it."""
import pathlib
import tomllib

import cairo

from material import mix, rgb
from people.curves import even, line, points, turned
from people.dyes import skin, tones
from people.pen import INK

FACES = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
FEATURES = "forehead", "ridge", "root", "nose", "tip", "hook", "lips", "under", "chin", "jaw", "fat", "long"
LID = .35, 1, 1.1, .9, .1


def profile(who) -> list:
    return points(FACES["profile"], **{feature: who.get(feature, 0) for feature in FEATURES})


def face(pen, who):
    hide, shape = skin(who), profile(who)
    with pen.carved(shape + points(FACES["skull"]), hide, line=0, pool=.45, grain=.5, alpha=1) as path:
        if who.get("blush"):
            rouge(pen, mix("D4552F", tones(hide)[2], .15), who["blush"])
    pen.outline(path, 2)
    pen.brush([point[:2] for point in shape[14:20]], 3)  # weight under the chin
    pen.brush("9,64.5 4,63 3,59.5", 1.8, "tail")  # wing of the nose
    for age, wrinkles in FACES["wrinkles"].items():
        for shape, width, alpha in wrinkles if int(age) <= who.get("age", 0) else ():
            pen.brush(shape, width, alpha=alpha)
    eye(pen, who)
    brow(pen, who)
    mouth(pen, who)
    if who.get("scar"):
        scar(pen, mix(tones(hide)[2], "8A2A1A", .6))
    if who.get("straw"):
        straw(pen)
    pen.piece(points(FACES["ear"], ear=who.get("ear", 0)), hide, line=1.8, pool=.5, grain=.4, alpha=1)
    pen.brush("-46,43 -50,44 -49,52 -46,55", 1.3, alpha=.8)


def rouge(pen, colour, strength):
    """Dye rubbed in, strongest under the tail of the eye."""
    spot = cairo.RadialGradient(-20, 56, 0, -20, 56, 24)
    for place, alpha in ((0, .55), (.6, .26), (1, 0)):
        spot.add_color_stop_rgba(place, *colour, alpha * strength)
    pen.c.set_source(spot)
    pen.c.paint()


def eye(pen, who):
    shape = FACES["eyes"].get(who.get("eye", "phoenix"))
    if not shape:  # under a patch
        return
    with pen.at(-9, 43, who.get("eye_size", 1)):
        if "white" in shape:
            eyeball(pen, shape["white"], *shape["iris"])
        pen.brush(shape["lid"], shape["width"], LID)


def eyeball(pen, white, x, y, radius):
    pen.c.save()
    pen.path(white)
    pen.light()
    pen.c.fill_preserve()
    pen.c.clip()
    pen.bead(x, y, radius, rgb("3A2013"))
    pen.bead(x, y, radius * .62)
    pen.c.restore()
    edge = points(white)
    outer = max(i for i, point in enumerate(edge) if point[2])
    pen.brush([point[:2] for point in edge[outer:] + edge[:1]], 1.3, (.2, .8, 1, .6), alpha=.85)
    if radius * pen.unit * pen.px > 2.2:
        pen.bead(x + 1.3, y - 1.3, .95, "light")


def brow(pen, who):
    """Turned at its middle it is angry (its inner end sinks) or sad."""
    shape, colour = FACES["brows"][who.get("brow", "sword")], who.get("brow_dye", INK)
    width = shape["width"] * who.get("brow_weight", 1)
    turn, drop = who.get("brow_turn", 0), who.get("brow_drop", 0)
    curve = [turned((x + 12, y - 31), turn) for x, y, _ in points(shape["line"])]
    curve = [(x - 12, y + 31 + drop) for x, y in curve]
    if colour != INK:
        pen.brush(curve, width + 2.2, shape["swell"], alpha=.8)
    pen.brush(curve, width, shape["swell"], colour)
    if shape.get("hairs") or (who.get("brow") == "silk" and colour != INK):
        for x, y in even(line(curve), 20)[[2, 5, 8, 12, 15]]:
            pen.brush([(x + 3, y + 1), (x - 3, y - .62 * shape["width"]), (x - 8, y - .85 * shape["width"])], 1.7,
                      "tail", colour)


def mouth(pen, who):
    kind, lips = who.get("mouth", "calm"), who.get("lips", 0)
    with pen.at(0, 74 + who.get("long", 0) * .3):
        if "lip_dye" in who:
            near, normal, _ = tones(who["lip_dye"])
            pen.path(points("9+.3lips,0! 13+lips,-3.2 8,-5.2 3,-2.6 -1,0! 4,4 9,5.6 12.4+.8lips,3", lips=lips))
            pen.dip(mix(near, normal, .6), .95)
            pen.c.fill()
        if kind == "grin":
            pen.path("9,-.5! 2,.8 -5,-2 -10,-6! -6,3 2,6 9,2.5")
            pen.light()
            pen.c.fill()
            pen.brush("9,2.5 2,6 -6,3 -10,-6", 1.3)
        pen.brush([(x + .3 * lips, y) for x, y, _ in points(FACES["mouths"][kind])], 2, "tail")


def scar(pen, colour):
    pen.brush("-4,22 -12,40 -16,62", 2.6, colour=colour, alpha=.9)
    for y in (28, 50, 56):
        pen.brush([(-4 - .22 * y, y - 2), (-11 - .16 * y, y + 1)], 1.2, alpha=.7)


def straw(pen):
    """Between the teeth."""
    pen.brush("8,75 30,70 58,79", 4.2, "even")
    pen.brush("8,75 30,70 57,79", 2, "even", "gold")
    pen.piece("56,75 70,72 82,83! 68,86", "gold", line=1.6, pool=0, grain=0)


def patch(pen):
    """Over a blind eye; the lamp shines through a coin where the eye was."""
    pen.brush("8,42 -12,26 -44,0 -88,-30", 6.4, "even")
    pen.brush("-24,54 -54,70 -84,66", 5, "even")
    pen.brush("2,38 -12,28 -44,2 -84,-26", 2.4, "even", "hide")
    with pen.carved("8,36! -8,29 -26,31 -31,42 -24,56 -10,62 3,55", "ink", line=2.4, edge=.6):
        pen.holes([(-11, 45)], "coin", 9.5)
