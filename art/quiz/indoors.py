"""What stands and lies in rooms: furniture, lamps, things to play with, signs. (x, y) is the middle of its foot."""
import math

from material import dot, mix
from places.leather import (curl, flowing, glow, leather, lighter, line, oval, polygon, pour, rod, rounded, row,
                            scratch, slab, thing)
from quiz.cuts import cut
from writing import BOLD, write


def table(c, x, y, size, dye="cinnabar", high=30):
    """A low one, with a valance and curled feet."""
    half = size / 2
    for side in (-1, 1):
        outline = (.94, high), (.80, high), (.82, 4), (.98, 0), (.98, 5)
        polygon(c, [(x + side * half * part, y - up) for part, up in outline])
    leather(c, mix(dye, "walnut", .35), 1.4, 2)
    slab(c, x - half * .86, y - high + 5, x + half * .86, y - high + 13)
    leather(c, mix(dye, "walnut", .2), 1.2, 1)
    row(c, x - half * .8, x + half * .8, y - high + 9, 7, "cloud", "palegold", .85, width=1)
    rounded(c, x - half, y - high - 3, x + half, y - high + 5, 3)
    leather(c, lighter(dye, .1), 1.5, 2)


def counter(c, x, y, size, dye="walnut", high=46):
    """A chest-high front, behind which people stand."""
    half = size / 2
    slab(c, x - half, y - high, x + half, y)
    leather(c, mix(dye, "amber", .25), 1.6, 5)
    row(c, x - half + 8, x + half - 8, y - high * .46, high * .42, "cloud", "palegold", .85, width=1.4)
    slab(c, x - half - 5, y - high - 6, x + half + 5, y - high + 2)
    leather(c, mix(dye, "amber", .45), 1.5, 1)


def couch(c, x, y, size):
    """A bed with a quilt and a round pillow."""
    half = size / 2
    table(c, x, y, size, "plum", 40)
    rounded(c, x - half * .9, y - 54, x + half * .9, y - 41, 5)
    leather(c, "palegold", 1.4, 3)
    rounded(c, x - half * .1, y - 60, x + half * .92, y - 34, 7)
    leather(c, "jade", 1.5, 4)
    row(c, x, x + half * .84, y - 47, 14, "petal", "glow", .9)
    rounded(c, x - half * .88, y - 68, x - half * .6, y - 50, 8)
    leather(c, "cinnabar", 1.4, 2)


def seat(c, x, y, size, dye="cinnabar"):
    """A mat to kneel on."""
    oval(c, x, y, size / 2, size * .11)
    leather(c, dye, 1.3, 3)
    oval(c, x, y, size * .4, size * .075)
    scratch(c, "palegold", 1.1, .8)


def drape(c, x, y, size, dye="plum"):
    """A curtain gathered at both sides, hanging from y."""
    for side in (-1, 1):
        edge = x + side * size / 2
        c.move_to(edge, y)
        c.line_to(x + side * size * .08, y)
        c.curve_to(x + side * size * .14, y + size * .2, x + side * size * .3, y + size * .3, edge - side * size * .09,
                   y + size * .34)
        c.line_to(edge - side * size * .05, y + size * .62)
        c.line_to(edge, y + size * .62)
        c.close_path()
        leather(c, dye, 1.5, 6)
        for part in (.16, .26, .36):
            flowing(c, [(x + side * size * part, y + 4), (x + side * size * (part + .06), y + size * .18),
                        (edge - side * size * .07, y + size * .32)])
        scratch(c, lighter(dye, .55), 1.2, .7)
        slab(c, edge - side * size * .11, y + size * .32, edge, y + size * .36)
        leather(c, "gold", 1.1, 0)


def lamp(c, x, y, size, lit=True):
    """A bronze oil lamp on a foot."""
    polygon(c, ((x - size * .22, y), (x - size * .05, y - size * .12), (x - size * .04, y - size * .5),
                (x + size * .04, y - size * .5), (x + size * .05, y - size * .12), (x + size * .22, y)))
    leather(c, "gold", 1.2, 1)
    c.move_to(x - size * .26, y - size * .62)
    c.curve_to(x - size * .2, y - size * .42, x + size * .2, y - size * .42, x + size * .26, y - size * .62)
    c.close_path()
    leather(c, "amber", 1.2, 1)
    if lit:
        glow(c, x, y - size * .74, size * .62, .75, "glow")
        thing(c, "flame", x, y - size * .6, size * .42, width=size * .22)


def cup(c, x, y, size):
    """爵: three legs, a spout and two little posts."""
    for across in (-.3, .05, .35):
        line(c, ((x + across * size * .7, y - size * .5), (x + across * size, y)))
    rod(c, "gold", 1.6, .8)
    c.move_to(x - size * .75, y - size * 1.1)
    c.curve_to(x - size * .3, y - size * .9, x + size * .3, y - size * .9, x + size * .7, y - size * 1.15)
    c.curve_to(x + size * .6, y - size * .3, x - size * .4, y - size * .3, x - size * .75, y - size * 1.1)
    c.close_path()
    leather(c, "gold", 1.3, 1)


def zither(c, x, y, size):
    """A qin: seven strings on a black board."""
    half = size / 2
    polygon(c, ((x - half, y), (x - half, y - 8), (x - half * .2, y - 10), (x + half, y - 9), (x + half, y)))
    leather(c, mix("lacquer", "cinnabar", .25), 1.4, 1)
    for i in range(4):
        line(c, ((x - half * .96, y - 7.5 + i * 1.9), (x + half * .96, y - 8 + i * 1.9)))
    scratch(c, "glow", .8, .9)
    for i in range(7):
        dot(c, x - half * .7 + i * size * .12, y - 2, 1.2)
    pour(c, "gold")


def go_board(c, x, y, size):
    """Seen from a little above, in the middle of a game."""
    half, high = size / 2, size * .42
    polygon(c, ((x - half * .8, y - high), (x + half * .8, y - high), (x + half, y), (x - half, y)))
    leather(c, "gold", 1.5, 3)
    slab(c, x - half, y, x + half, y + size * .09)
    leather(c, "amber", 1.4, 1)

    def at(i, j):
        return x + (i / 4 - 1) * half * (.74 + .2 * j / 8), y - high * (1 - .06) * (1 - j / 8) - high * .03

    for i in range(9):
        line(c, (at(i, 0), at(i, 8)))
        line(c, (at(0, i), at(8, i)))
    scratch(c, "walnut", .8, .8)
    stones_ = (2, 2), (3, 2), (3, 3), (6, 6), (5, 6), (5, 5), (2, 6), (6, 2), (4, 4), (3, 5), (6, 3)
    for k, (i, j) in enumerate(stones_):
        oval(c, *at(i, j), size * .035, size * .024)
        leather(c, "ink" if k % 2 else "bone", .9, 0)


def coin(c, x, y, size, back=False):
    """A round coin with a square hole; its face has four signs, its back none."""
    dot(c, x, y - size / 2, size / 2)
    leather(c, "B8893A", 1.6, 3)
    for r in (.44, .2):
        dot(c, x, y - size / 2, size * r)
        scratch(c, "F0D490", 1.2, .9)
    half = size * .12
    slab(c, x - half, y - size / 2 - half, x + half, y - size / 2 + half)
    leather(c, "glow", 1.3, 0)
    if not back:
        for letter, (across, down) in zip("五铢", ((.3, 0), (-.3, 0))):
            write(c, letter, x + across * size, y - size / 2 + down * size, size * .24, "3A2410", BOLD, .5)


def wheel(c, x, y, size, names):
    """Names round a disc, clockwise from the top."""
    middle = y - size / 2
    for part, dye in ((.5, "walnut"), (.46, "palegold"), (.2, "amber")):
        dot(c, x, middle, size * part)
        leather(c, dye, 1.5, 4)
    curl(c, x, middle, size * .13, turns=1.4)
    scratch(c, "glow", 2, .9)
    for i, name in enumerate(names):
        angle = 2 * math.pi * i / len(names) - math.pi / 2
        if len(names) > 4:
            between = angle + math.pi / len(names)
            line(c, [(x + r * size * math.cos(between), middle + r * size * math.sin(between)) for r in (.2, .46)])
            scratch(c, "walnut", 1.1, .7)
        write(c, name, x + math.cos(angle) * size * .34, middle + math.sin(angle) * size * .34, size * .12, "ink", BOLD,
              .5)


def footprints(c, x, y, size, count=7):
    """From the left to the right."""
    for i in range(count):
        at = x - size / 2 + size * (i + .5) / count
        oval(c, at, y - 5 * (i % 2), 9, 3.4)
        oval(c, at - 12, y - 5 * (i % 2), 3.6, 2.6)
    pour(c, "walnut", .55)


def bandage(c, x, y, size):
    """A physician's case and his gourd."""
    slab(c, x - size * .5, y - size * .6, x + size * .5, y)
    leather(c, "cinnabar", 1.5, 3)
    for part in (.2, .4):
        line(c, ((x - size * .5, y - size * part), (x + size * .5, y - size * part)))
    scratch(c, "palegold", 1.2, .8)
    thing(c, "gourd", x, y - size * .6, size * .7, "amber")


def hanging_seal(c, x, y, size):
    """An official's seal on its ribbon, hung from the beam."""
    line(c, ((x, 30), (x, y - size * .5)))
    rod(c, "cinnabar", 2.6, 1)
    cut(c, x, y, "seal", size)


def strung(c, x, y, size, name, count=6, each=24):
    """Equal things on a line between two poles."""
    for side in (-1, 1):
        slab(c, x + side * size / 2 - 2, y - 4, x + side * size / 2 + 2, y + 96)
        leather(c, "walnut", 1.2, 1)
    flowing(c, [(x - size / 2, y), (x, y + 8), (x + size / 2, y)])
    rod(c, "straw", 1.4, .8)
    for i in range(count):
        cut(c, x + size * ((i + .5) / count - .5), y + 6 + each, name, each)


def plate(c, x, y, text, size=15, dye="lacquer"):
    """A lacquered tag with a name, its middle at (x, y)."""
    wide = size * sum(1 if ord(letter) > 255 else .6 for letter in text) + size * .8
    rounded(c, x - wide / 2, y - size * .72, x + wide / 2, y + size * .72, 3)
    leather(c, dye, 1.4, 0)
    rounded(c, x - wide / 2 + 2, y - size * .72 + 2, x + wide / 2 - 2, y + size * .72 - 2, 2)
    scratch(c, "gold", .8, .8)
    write(c, text, x, y, size, "glow", BOLD, .5)


def paper_slip(c, x, y, text, size=17):
    """Words written on a strip of paper, one below the other."""
    high = size * 1.12 * len(text) + 8
    slab(c, x - size * .8, y - high, x + size * .8, y)
    leather(c, "bone", 1.2, 2)
    for i, letter in enumerate(text):
        write(c, letter, x, y - high + 4 + size * 1.12 * (i + .5), size, "ink", BOLD, .5)
