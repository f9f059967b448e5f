"""Generals as they go about on the maps, some 125 units high."""
from people.cast import person
from people.dressing import dressed
from people.poses import STAND, WALK
from people.strips import drawn, framed

SMALL = .8
STRIKE = 6


def on_the_map(size, scale, number):
    wear = dressed(person(number, "puppet"))
    wear["size"] *= SMALL
    strips = {action: drawn(wear, action, scale) for action in (STAND, WALK, STRIKE)}
    yield from framed(wear, strips, scale, strips[STAND])
