"""The theatre itself: its frame, and the mountains on its screen. For the first picture of the game and for waiting."""
import cairo
import numpy as np

import cutouts
from boards import hanging_edge
from material import (box, dip, dot, fill, follow, graded, grain, hide, lacquer, mix, shaded, shadow, traced)
from pixels import canvas
from titles import seal
from writing import brushed, put_centred


def frame(c, width, height):
    """Beam with its hanging cloth, two posts, the rail with its gilding."""
    hanging_edge(c, 0, width, 20, 48, 34, "7A2C22", "A8503A", 7.5)
    for x, way in ((0, 1), (width, -1)):
        c.save()
        c.translate(x, 0)
        c.scale(way, 1)
        post = traced(c, box, -2, -2, 22, height + 4)
        shadow(c, post, 0, 8, .5, aside=3 * way)
        lacquer(c, post, "lacquer", 3, .12)
        fill(c, traced(c, box, 18.5, 0, 1.5, height), "ink")
        fill(c, traced(c, box, 15.2, 0, 1.1, height), "gold", .85)
        c.translate(13, 0)
        c.rotate(np.pi / 2)
        cutouts.meander(c, 26, height - 30, 0, 8, 14)
        c.restore()
    beam = traced(c, box, -2, -2, width + 4, 24)
    lacquer(c, beam, "lacquer", 6, .12)
    cutouts.meander(c, 20, width - 20, 5, 8, 14)
    rail = traced(c, box, -2, height - 30, width + 4, 40)
    shadow(c, rail, -3, 8, .5)
    lacquer(c, rail, "lacquer", 8, .12)
    for edge, gilding in ((20.5, 17.4), (height - 30, height - 26.5)):
        fill(c, traced(c, box, 0, edge, width, 1.5), "ink")
        fill(c, traced(c, box, 0, gilding, width, 1.1), "gold")


def crest(width, foot, height, seed, peaks):
    """The outline of a chain of mountains, as points. A peak is steep at its tip and has crags beside it."""
    random = np.random.RandomState(seed)
    x = np.arange(0, width + 4, 3.0)
    rise = np.zeros_like(x)

    def peak(middle, tall, reach, power):
        nonlocal rise
        side = np.where(x < middle, random.uniform(.75, 1.25), random.uniform(.75, 1.25))
        rise = np.maximum(rise, tall * height * np.clip(1 - abs(x - middle) / (reach * side), 0, 1) ** power)

    for i in range(peaks):
        middle = (i + .5 + random.uniform(-.38, .38)) * width / peaks
        tall, reach = random.uniform(.45, 1), width / peaks * random.uniform(.55, 1.05)
        peak(middle, tall, reach, 1.5)
        for _ in range(3):
            away = random.uniform(.12, .45) * random.choice([-1, 1])
            lower = 1 - abs(away) * random.uniform(.75, 1.25)
            peak(middle + away * reach, tall * lower, reach * random.uniform(.16, .34), .85)
    rough = sum(np.interp(x, knots, random.randn(len(knots))) * part
                for knots, part in ((np.arange(0, width + 30, 12), .5), (np.arange(0, width + 60, 37), 1)))
    return x, foot - rise - rough * height * .035 * (.3 + rise / height)


def ridge(c, points, bottom, colour, below, seed):
    """A sheet cut along a crest: dense at its edge, thinning into mist; light catches the cut."""
    x, y = points

    def sheet(own):
        own.move_to(-5, bottom + 5)
        for point in zip(x, y):
            own.line_to(*point)
        own.line_to(x[-1] + 5, bottom + 5)
        own.close_path()

    path = traced(c, sheet)
    c.save()
    follow(c, path)
    c.clip()
    c.set_source(shaded(cairo.LinearGradient(0, min(y), 0, min(y) + 150), (0, colour), (1, below)))
    c.paint()
    random = np.random.RandomState(seed)  # 皴: strokes that run down from the crest
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for i in np.nonzero(random.rand(len(x)) < .26)[0]:
        length = random.uniform(12, 60)
        lean = np.sign(y[min(i + 6, len(y) - 1)] - y[max(i - 6, 0)]) or 1
        c.move_to(x[i], y[i] + 3)
        c.curve_to(x[i] + lean * length * .12, y[i] + length * .4, x[i] + lean * length * .22, y[i] + length * .6,
                   x[i] + lean * length * .5, y[i] + length)
        dip(c, mix(colour, "ink", .35), random.uniform(.05, .2))
        c.set_line_width(random.uniform(1, 3))
        c.stroke()
    grain(c, "paper", .06, seed)
    c.restore()
    c.new_path()
    for point in zip(x, y):
        c.line_to(*point)
    dip(c, mix(colour, "glow", .55), .55)
    c.set_line_width(1.2)
    c.stroke()


def mist(c, width, y, depth, alpha):
    bank = cairo.LinearGradient(0, y - depth, 0, y + depth)
    c.set_source(shaded(bank, (0, "F3DFB2", 0), (.5, "F3DFB2", alpha), (1, "F3DFB2", 0)))
    c.rectangle(0, y - depth, width, 2 * depth)
    c.fill()


def goose(c, x, y, span, lift):
    """A wild goose on its way, wings up by `lift`."""
    c.save()
    c.translate(x, y)
    c.scale(span / 60, span / 60)

    def wing(root, tip, back):
        c.move_to(*root)
        c.curve_to(root[0] + 6, -12 * lift, tip[0] - 10, tip[1] * .7 * lift, tip[0], tip[1] * lift)
        c.curve_to(tip[0], tip[1] * .5 * lift, back[0] + 5, -3 * lift, *back)
        c.close_path()

    dip(c, mix("ink", "walnut", .5))
    wing((-9, 4), (-3, -33), (4, 4))
    c.fill()
    dip(c, "ink")
    c.move_to(-37, 0)
    c.line_to(-30, -3.2)
    c.curve_to(-25, -4, -22, 0, -14, 1)
    c.curve_to(-4, 0, 8, 1, 16, 3)
    c.line_to(30, 0)
    c.line_to(24, 7)
    c.curve_to(10, 13, -4, 12, -13, 6)
    c.curve_to(-20, 4, -25, 3, -29, 1.6)
    c.close_path()
    c.fill()
    wing((-8, 6), (28, -34), (11, 7))
    c.fill()
    c.restore()


def spear(c, x, y, length, lean, hooked=False):
    """A spear, or a dagger-axe (戈), held upright by someone below the edge of the picture."""
    c.save()
    c.translate(x, y)
    c.rotate(lean)
    dip(c, "1E1B17")
    c.rectangle(-1, -length, 2, length)
    if hooked:
        c.move_to(2, 9 - length)
        c.line_to(-20, 4 - length)
        c.curve_to(-13, 9 - length, -8, 14 - length, -3, 14 - length)
        c.line_to(-2.4, 26 - length)
        c.line_to(1, 26 - length)
        c.line_to(1, 14 - length)
        c.line_to(9, 14 - length)
        c.line_to(9, 9 - length)
        c.close_path()
    else:
        c.move_to(0, -length - 15)
        c.curve_to(4, -length - 7, 4, -length - 3, 0, 2 - length)
        c.curve_to(-4, -length - 3, -4, -length - 7, 0, -length - 15)
    c.fill()
    if not hooked:
        dip(c, "cinnabar")
        c.move_to(-2, 2 - length)
        c.line_to(2, 2 - length)
        c.line_to(4, 12 - length)
        c.line_to(-4, 12 - length)
        c.close_path()
        c.fill()
    c.restore()


def banner(c, x, y, length, dye, word, scale):
    side = length * .34
    top = y - length

    def cloth(own):
        own.move_to(x + 1, top)
        own.curve_to(x + side * .3, top - 5, x + side * .6, top + 6, x + side, top + 1)
        own.line_to(x + side * .93, top + side * .55)
        own.line_to(x + side * 1.02, top + side * 1.15)
        own.curve_to(x + side * .6, top + side * 1.2, x + side * .3, top + side, x + 1, top + side * 1.1)
        own.close_path()

    fill(c, traced(c, box, x - 1.2, top, 2.4, length), "1E1B17")
    hide(c, traced(c, cloth), dye, mix(dye, "palegold", .35), 1.2, int(x), edge_width=1.2)
    put_centred(c, brushed(word, round(side * .72 * scale), "glow"), x + side * .5, top + side * .56)
    fill(c, traced(c, dot, x, top - 2, 2.4), "gold")


def waiting_army(c, width, height, scale):
    """Dark ground with all that can be seen of the two armies behind it."""
    x = np.arange(0, width + 4, 4.0)
    random = np.random.RandomState(5)
    knots = np.arange(0, width + 40, 31)
    y = height - 34 - 96 * abs(x / width * 2 - 1) ** 1.8 + np.interp(x, knots, random.randn(len(knots)) * 4)
    for side in (0, 1):
        for i in range(15):
            at = random.uniform(26, width * .16)
            at = width - at if side else at
            length, lean = random.uniform(58, 104), random.uniform(-.07, .07)
            spear(c, at, np.interp(at, x, y) + 16, length, lean, hooked=i % 2 == 1)
        for at, length, dye, word in ((62, 150, "cinnabar", "雁"), (138, 118, "35566F", "星")):
            at = width - at - 20 if side else at
            banner(c, at, np.interp(at, x, y) + 14, length, dye, word, scale)
    ridge(c, (x, y), height, "24211C", "17130F", 9)


DIPPER = ((0, 0), (33, 10), (60, 24), (92, 34), (104, 62), (150, 66), (158, 30))


def stars(c, x, y):
    """北斗, joined as on an old chart of the sky."""
    c.save()
    c.translate(x, y)
    for star in DIPPER:
        c.line_to(*star)
    dip(c, "glow", .45)
    c.set_line_width(1.1)
    c.stroke()
    for star in DIPPER:
        for radius, alpha in ((9, .12), (5.5, .25), (2.8, 1)):
            fill(c, traced(c, dot, *star, radius), "FFF3D4", alpha)
    c.restore()


RIDGES = ((.70, 200, "B7AE93", "E6D2A4", 6, 15, .42), (.78, 190, "98967F", "DCC797", 5, 29, .42),
          (.86, 175, "6F7466", "C0AE85", 5, 41, .42), (.95, 165, "434A43", "857B60", 4, 47, .2))
# The narrowest screen shows three quarters of the widest picture: no goose is cut by its edge.
GEESE = ((.80, .20, 46, 1), (.832, .155, 36, .65), (.846, .215, 31, .85), (.855, .13, 24, .5), (.864, .175, 20, .9))


def opening(size, scale, word=None, lamp=1.0, flock=GEESE):
    """The screen before the play begins: sun, mountains, geese that fly north."""
    picture, c = canvas(size, scale)
    width, height = size
    sun = width / 2, height * .40
    sky = cairo.RadialGradient(*sun, 20, *sun, width * .6)
    graded(c, traced(c, box, 0, 0, width, height), sky, (0, "FFF0CB"), (.22, "F7DFAE"), (.47, "DDBE87"),
           (.72, "A08C70"), (.9, "626468"), (1, "464F5C"), texture="paper", amount=.11, seed=4)
    for radius, alpha in ((.25, .10), (.215, .14), (.175, .5)):
        fill(c, traced(c, dot, *sun, radius * height * 1.15), "FFF3D4", alpha)
    for foot, tall, colour, below, peaks, seed, fog in RIDGES:
        ridge(c, crest(width, height * foot, tall * height / 640, seed, peaks), height, colour, below, seed)
        mist(c, width, height * foot + 6, 46, fog)
    for x, y, span, lift in flock:
        goose(c, width * x, height * y, span, lift)
    stars(c, width * .06, height * .15)
    waiting_army(c, width, height, scale)
    if word:
        letters = height * .28
        ink = brushed(word, round(letters * scale), "ink", .25, 3, -2)
        put_centred(c, ink, width / 2, height * .36)
        seal(c, width / 2 + letters * len(word) / 2 + 4, height * .36 + letters * .24, 44, scale, "三国")
    if lamp < 1:
        dip(c, "0B0705", 1 - lamp)
        c.paint()
    frame(c, width, height)
    return picture
