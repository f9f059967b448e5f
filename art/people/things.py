"""What people carry beside their weapons, from the hand that holds it upwards."""
import math

from material import rgb
from people.curves import points
from people.faces import face
from people.hats import browband
from people.trimmings import pompom, ribbon, ring, tassel

WRITING = rgb("7E2A1F")


def quiver(pen, who):
    for i, feathers in enumerate(("white", "cinnabar", "gold") * 2):
        with pen.at(-14 + 6 * i, -70 - i % 3 * 7, turn=(i - 2.5) * .05):
            pen.brush("0,0 0,40", 3, "even")
            for mirrored in (False, True):
                with pen.at(mirrored=mirrored):
                    pen.piece("0,-14! 8,-6 8,18! 0,10!", feathers, line=1.4, pool=0, grain=0)
    with pen.carved("-22,-40! 22,-40! 17,90 10,106! -12,106! -17,90", who["quiver"], line=2.1, pool=.8):
        pen.field("diamond", 5, 15, 15, 1.4)
    with pen.carved("-25,-46! 25,-46! 24,-30! -24,-30!", "gold", line=1.9, pool=.2):
        pen.band("-22,-38 22,-38", "dot", 2.4)


def cup(pen, who):
    """Of bronze, on three legs."""
    for x, foot in ((-14, -21.5), (14, 21.5), (0, 0)):
        pen.piece([(x - 4, 14, 1), (x + 4, 14, 1), (foot + 2, 48, 1), (foot - 2, 48, 1)], "jade", line=1.8, pool=0)
    with pen.carved("-46,-34! -20,-22 14,-24 50,-38! 34,-8 18,14 0,20 -18,14 -26,-4", "jade", line=2.1, pool=.8):
        pen.band("-20,-4 0,-2 24,-6", "meander", 4.4, 1.25)
    for x in (-4, 12):
        with pen.at(x):
            pen.piece("-2.5,-22! -2.5,-42 -7,-50 7,-50 2.5,-42 2.5,-22!", "jade", line=1.7, pool=0)


def scroll(pen, who):
    """Slips of bamboo, half unrolled."""
    with pen.carved("-52,-30! 52,-36! 52,26! -52,32!", "ochre", line=2, pool=.7):
        for i in range(1, 12):
            pen.brush([(8.6 * i - 52, -32), (8.6 * i - 52, 34)], 1.3, "even", alpha=.7)
        for y in (-14, 16):
            pen.brush([(-52, y), (52, y - 6)], 2.2, "even", WRITING)
    for x, y in ((-52, 3), (52, -3)):
        with pen.at(x, y):
            with pen.carved("-9,-36! 9,-36! 9,36! -9,36!", "amber", line=2, pool=.4):
                pen.slit("0,-30 0,30", 2)


def falcon(pen, who):
    """Hooded, standing on the glove."""
    with pen.carved("-18,-18! -34,18 -46,56 -34,62! -20,48 -8,10", "walnut", line=2, pool=.5):
        for i in range(3):
            pen.slit(points("-36+5i,52-2i -18+3i,0", i=i), 2)
    with pen.carved("-2,4! -22,-8 -30,-46 -20,-78 -4,-92 10,-88 16,-74 18,-44 10,-8", "white", line=2.1, pool=.7):
        pen.field("leaf", 3, 10, 10, 1.5, where=lambda x, y: x > -4)
    with pen.carved("-16,-70! -4,-56 -6,-22 -24,20 -46,44! -42,4 -34,-40", "hide", line=2, pool=.8):
        for i in range(5):
            pen.band(points("-18-3i,-58+15i -32-3i,-44+17i", i=i), "scale", 5, 1.05)
    with pen.carved("-8,-92! 6,-102 20,-92 20,-78! 6,-74 -8,-80", "cinnabar", line=1.9, pool=.4):
        pen.holes([(4, -88)], "dot", 3.6)
    pen.piece("18,-92! 31,-86 31,-74! 25,-80 18,-78!", "gold", line=1.7, pool=0, grain=0)
    pompom(pen, 0, -108, 6, "gold")


def lantern(pen, who):
    """On a bamboo pole, with the slips that the riddles are written on."""
    pen.piece("-4,70! -4,-40 12,-92 58,-118 62,-110! 20,-84 4,-38 4,70!", "moss", line=1.9, pool=.2)
    with pen.at(58, -112):
        pen.brush("0,0 0,34", 2.4, "even")
        for x, length in ((-30, 78), (0, 92), (30, 78)):
            with pen.at(x, 118):
                riddle(pen, length)
        with pen.carved("-26,34! 26,34! 48,60 50,82 30,116! -30,116! -50,82 -48,60", "cinnabar", pool=.6):
            for x in (-40, 40):
                pen.slit([(.5 * x, 38), (x, 76), (.55 * x, 112)], 2.6)
        pen.bead(0, 76, 22, "light")
        pen.round(0, 76, 22)
        pen.outline(pen.c.copy_path(), 1.6)
        with pen.at(mirrored=who.get("facing", 1) < 0):  # writing is never mirrored
            pen.write("谜", 0, 55, 33, WRITING)
        pen.piece("-30,28! 30,28! 27,39! -27,39!", "gold", line=1.9, pool=0)
        pen.piece("-33,111! 33,111! 30,122! -30,122!", "gold", line=1.9, pool=0)


def riddle(pen, length):
    with pen.carved([(-8, 0, 1), (8, 0, 1), (9, length, 1), (-7, length, 1)], "white", line=1.7, pool=.4):
        for i in range(int(length / 12.5)):
            pen.brush([(i % 2 * 2 - 3, 10 + 11 * i), (4, 10 + 11 * i)], 3, alpha=.8)


def toy_puppet(pen, who):
    """The boy emperor's own little shadow puppet, on two sticks."""
    pen.brush("0,30 0,-30", 3.6, "even")
    pen.brush("0,20 30,-18", 2.8, "even")
    with pen.carved("-12,-24! 12,-24! 24,-78 12,-96! -10,-96! -20,-76", "cinnabar", line=1.8, pool=.6, grain=0):
        pen.holes([(0, -66)], "cloud", 10)
        pen.band("-10,-32 14,-32", "dot", 2)
    pen.piece("10,-90! 34,-72 38,-60! 26,-58 8,-76!", "gold", line=1.6, pool=0, grain=0)
    with pen.at(8, -132, .38):
        face(pen, {"skin": "white", "eye": "round", "brow": "fierce", "mouth": "stern"})
        browband(pen, "gold", 14, -30, "dot", 6)
        pompom(pen, -40, -48, 20, "cinnabar")


def flute(pen, who):
    """Held across: its mouth hole is at (0, 0), it runs towards +x."""
    with pen.carved("-34,-5! 202,-5! 202,5! -34,5!", "jade", line=2, pool=0):
        pen.holes([(70 + 18 * i, 0) for i in range(6)], "dot", 3.6)
    for x in (-26, 30, 190):
        with pen.at(x):
            pen.piece("-4,-6! 4,-6! 4,6! -4,6!", "gold", line=1.5, pool=0, grain=0)


def xiao(pen, who):
    """The long jade flute, carried like a sword."""
    tassel(pen, 0, 50, 62, 14, "cinnabar", -8)
    with pen.at(0, 20, turn=-math.pi / 2):
        flute(pen, who)


def bridle(pen, who):
    for strap in ("0,0 -18,50 -6,110 -40,160", "6,0 22,44 14,110 -16,150"):
        ribbon(pen, strap, 9, "walnut", (1, 1), 1.7, cut="dot")
    ring(pen, 0, 62, 15, 5)
