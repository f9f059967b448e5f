"""Shields of the soldiers, carried by the far hand but shown whole."""
import math

from people.curves import points
from people.small import INK


def rattan(pen, wear, hand):
    """Woven, painted with a staring eye."""
    with pen.at(hand[0] + 1, hand[1] + 2):
        circle = [(17 * math.cos(i * math.pi / 6), 17 * math.sin(i * math.pi / 6)) for i in range(12)]
        with pen.carved(circle, "amber", cut=False, pool=.35):
            for radius in (13.4, 9.6, 5.6):
                pen.c.new_path()
                pen.c.arc(0, 0, radius, 0, 2 * math.pi)
                pen.dip(INK, .75)
                pen.c.set_line_width(.8 * pen.thin)
                pen.c.stroke()
            for turn in (i * math.pi / 7 for i in range(14)):
                pen.line([(5.6 * math.cos(turn), 5.6 * math.sin(turn)),
                          (17 * math.cos(turn + .28), 17 * math.sin(turn + .28))], "walnut")
        pen.dot(0, 0, 5, wear["dye"])
        pen.dot(0, 0, 2.2, "pale", ink=False)


def tower(pen, wear, hand):
    """As high as a door, with the face of a tiger."""
    with pen.at(hand[0] + 3, hand[1] + 5):
        with pen.carved("-11,-26! 0,-30 11,-26! 12,0 9,27! 0,31 -9,27! -12,0", wear["dye"], cut="pale"):
            for way in (-1, 1):
                pen.dot(4.6 * way, -9, 3.1, "pale")
                pen.dot(4.6 * way, -9, 1.3, INK, ink=False)
                pen.brush(points("2s,-15 6s,-17 9s,-14", s=way), 2.4, "pale")
            pen.piece("-6.4,3! 0,.6 6.4,3! 4,9 -4,9", "ink" if wear["dye"] == "cinnabar" else "cinnabar", cut=False)
            pen.line("-7,15 7,15", "pale", 1.1)
            pen.line("-7,19 7,19", "pale", 1.1)


SHIELDS = {"rattan": rattan, "tower": tower}
