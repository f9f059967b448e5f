"""Heads of the divine beasts. They look to the right; (0, 0) is the joint at the neck."""
from beasts.parts import tuft
from people.curves import points
from people.hats import tiger_head
from people.pen import INK
from people.trimmings import pompom


def fangs(pen, places, dye="white"):
    for x, y, length in places:
        pen.piece(points("x-4.5,y! x+4.5,y! x+1,y+l!", x=x, y=y, l=length), dye, line=1.5, pool=0, grain=0)


def eye(pen, x, y, size=1.0, dye="gold"):
    with pen.at(x, y, size):
        pen.piece("-17,3! -4,-11 11,-9 18,4! 2,8", "white", line=2.1, pool=.2, grain=0)
        pen.bead(4, -1, 6, dye)
        pen.bead(5, -1, 3.4)
        pen.brush("-20,-2 -6,-18 14,-17 24,-8", 6)


def dragon(pen, row):
    """Antlers, whiskers, a beard and a mane of fire."""
    dye, mane = row["dye"], row.get("mane", "cinnabar")
    for i in range(7):
        tuft(pen, -34 + 3 * i, 26 - 11 * i, -2.5 + .3 * i, 66 - 3 * i, mane, 1)
    if row.get("horns", "bone"):
        for x, y, turn in ((-26, -50, -.78), (-6, -54, -.55)):
            with pen.at(x, y, turn=turn):
                with pen.carved("-7,4! -10,-34 -34,-54 -38,-74! -20,-60 -6,-58! -8,-84 -2,-104! 8,-72 10,-34 8,4!",
                                row.get("horns", "bone"), line=2, pool=.6):
                    pen.slit("0,-6 0,-40 0,-80", 2)
    with pen.carved("-44,26! -8,20 30,18 60,22 84,20! 84,38 58,46 20,48 -14,58 -50,50", dye, line=2.1, pool=.8):
        pen.band("-30,44 10,38 70,34", "dot", 2.4, 2)
    pen.piece("0,22! 40,8 76,12 94,2! 84,22 44,26 6,28", "crimson", line=1.8, pool=.4)
    fangs(pen, ((70, 24, -15), (52, 24, -10)))
    for x, turn, length in ((10, 3.0, 34), (30, 2.85, 28), (-10, 3.2, 38)):
        tuft(pen, x, 46, turn, length, mane, 1)
    with pen.carved("-60,22! -72,-24 -50,-54 -14,-62 6,-48! 30,-58 52,-50 74,-40! 88,-54 110,-44 112,-22 98,-8! 70,-4 "
                    "44,0 20,10 0,22 -30,40", dye, line=2.2, pool=.9):
        pen.holes([(-20, 4, .2)], "cloud", 10)
        pen.band("26,-34 54,-30 82,-24", "dot", 2.6, 1.8)
        pen.brush("97,-30 92,-38 100,-44 106,-36", 3.4)
    fangs(pen, ((92, -6, 20), (74, -3, 13), (54, 0, 13), (36, 5, 11)))
    for i in range(5):  # over the cheek, from the jaw to the horns
        tuft(pen, -30 + 3 * i, 26 - 15 * i, -1.95 + .2 * i, 52, mane, 1)
    pen.piece("-18,-30! -34,-52 -66,-58! -56,-34 -34,-18", dye, line=2, pool=.8)
    tuft(pen, 2, -40, .9, 40, mane, 2, .5)
    eye(pen, 6, -26)
    for begin, sag in ((0, 0), (8, 26)):
        whisker = points("104,-26+b 138,-54+s 156,-30+s 142,2+s 154,20+s", b=begin, s=sag)
        pen.brush(whisker, 6, "tail")
        pen.brush(whisker, 3, "tail", "gold")


def beast(pen, row):
    """A tiger, or with other marks a lion, a wolf or what the old tales call a glutton."""
    dye = row["dye"]
    with pen.at(56, 6):
        with pen.carved("-74,26! -34,24 0,22 34,14! 34,30 16,46 -16,54 -58,56", dye, line=2.1, pool=.8):
            pen.band("-44,42 -10,40 24,28", "dot", 2.2, 2)
        pen.piece("-34,22! -6,10 20,10 40,4! 28,20 -4,26", "crimson", line=1.7, pool=.4)
        fangs(pen, ((22, 18, -13), (6, 22, -9)))
        tiger_head(pen, dye, row.get("stripe", INK), row.get("eye", "gold"))
        if row.get("horns"):
            for x, y in ((-34, -70), (-14, -62)):
                with pen.at(x, y):
                    with pen.carved("-9,4! -20,-26 -52,-36 -66,-16! -66,-50 -34,-66 0,-40 10,4!", row["horns"], line=2,
                                    pool=.7):
                        pen.rake("-8,-4 -28,-34 -58,-34", "6,-4 -16,-46 -54,-48", 1, 2)
                        pen.band("-2,-10 -18,-36 -48,-44", "stripe", 5, 1.6)


def bird(pen, row):
    """A comb of fire and a sharp beak."""
    dye, comb = row["dye"], row.get("comb", row["mane"])
    for i, turn in enumerate((-1.5, -1.05, -.6)):
        with pen.at(-10, -26, turn=turn):
            pen.brush("0,0 4,-36 -6,-70", 5, "head")
            pen.brush("0,0 4,-36 -6,-70", 2.4, "head", "gold")
            pompom(pen, -7, -74, 10, (comb, "gold", "jade")[i])
    tuft(pen, 2, -30, -.35, 54, comb, 4, .4)
    with pen.carved("-32,20! -38,-8 -22,-34 6,-36 26,-22 32,-6! 22,10 -2,22", dye, line=2.1, pool=.8):
        pen.holes([(-16, 2, .3)], "cloud", 7)
    pen.piece("22,-20! 46,-18 74,0! 48,0 24,0!", "gold", line=2, pool=.6)
    pen.piece("20,1! 42,2 52,7! 24,10!", "amber", line=1.7, pool=.4)
    tuft(pen, 12, 12, 2.7, 30, comb, 2, .5)
    eye(pen, 3, -10, .66)


HEADS = {"dragon": dragon, "beast": beast, "bird": bird}
