"""Hands: the wrist is (0, 0), the fingers point to +x, the thumb to -y."""
import math

import cairo

from people.curves import points, strip
from people.pen import INK

FINGER = 1, 1, 1, .98, .94, .9, .84, .74, .52, .08
HANDS = {  # the palm; fingers as x, y, turn, length, width, how they bend
    "fist": ("-8,-12! 8,-15 24,-19 36,-18 41,-8 41,10 36,20 20,19 6,14 -8,12!", ()),
    "open": ("-8,-10! 10,-13 28,-11 34,0 28,11 8,12 -8,10!",
             ((26, -7, -.12, 36, 9, .1), (28, 0, 0, 39, 9, .12), (27, 6, .12, 35, 8.5, .14), (24, 9, .3, 28, 8, .2),
              (10, -9, -.85, 27, 9.5, .5))),
    "point": ("-8,-11! 10,-14 27,-13 34,0 28,12 8,12 -8,11!", ((26, -8, -.04, 38, 9, 0), (27, -1, .02, 38, 9, 0))),
    "pinch": ("-8,-9! 10,-12 26,-11 32,0 24,11 8,11 -8,9!",
              ((25, -7, .25, 26, 8, .7), (14, 8, .35, 28, 8.6, -.7), (25, -2, .6, 20, 8, 1))),
}


def finger(x, y, turn, length, width, bend):
    half = length / 2
    middle = x + half * math.cos(turn), y + half * math.sin(turn)
    tip = middle[0] + half * math.cos(turn + bend), middle[1] + half * math.sin(turn + bend)
    return strip([(x, y), middle, tip], width, FINGER, 28)[0]


def hand(pen, kind, skin):
    palm, fingers = HANDS[kind]
    together(pen, [palm, *(finger(*one) for one in fingers)], skin)
    if kind == "fist":
        folded_fingers(pen, skin)
    elif kind == "open":
        pen.brush("30,-3.4 50,-4.6", 1.2, alpha=.7)
        pen.brush("30,3.6 50,4.4", 1.2, alpha=.7)
    elif kind == "point":
        for i in range(2):
            pen.piece(points("20,4+7i 34,3+7i 38,7+6i 32,11+6i 20,11+6i", i=i), skin, line=1.4, pool=.3, grain=0)
        pen.piece("8,-2 22,-1 30,5 24,9 10,6", skin, line=1.5, pool=.3, grain=0)


def together(pen, shapes, skin):
    """Several shapes as one skin: first all outlines, then all fills."""
    for shape in shapes:
        pen.path(shape)
        pen.dip(INK, 1)
        pen.c.set_line_width(pen.thick(1.9) * 2)
        pen.c.set_line_join(cairo.LINE_JOIN_ROUND)
        pen.c.stroke()
    for shape in shapes:
        pen.path(shape)
        pen.dye(skin)
        pen.c.fill()


def folded_fingers(pen, skin):
    """Four round the shaft, the thumb over them."""
    for i in range(4):
        reach = 43 - 1.2 * abs(i - 1.3)
        with pen.at(0, -17 + 9.6 * i):
            pen.piece([(17, 0), (34, -1), (reach, 3), (reach - 1, 8), (32, 10), (17, 9.4)], skin, line=1.5, pool=.3,
                      grain=0)
    pen.piece("4,-14 14,-22 30,-25 36,-20 28,-15 14,-10", skin, line=1.6, pool=.3, grain=0)
