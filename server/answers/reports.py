"""Whoever was attacked hears of it: at once, or when he starts the game again."""

import duels
import prowess
from answers import answers, push

MOST = 5  # attacks of a kind that he hears of when he comes back
ASKED = {duels.ARENA: 197, duels.GOVERNOR: 202}


def report(kind, victim, attacker, duel):
    told = duels.report(kind, [prowess.player(attacker)], prowess.player(victim), [duel])
    if push(victim, 89, told):
        return
    missed = victim.own("missed").setdefault(kind, [])
    missed[:] = [*missed, told][-MOST:]


def missed(role, kind):
    """The answer holds one; the others come as further answers."""
    told = role.own("missed").pop(kind, [])
    for one in told[:-1]:
        push(role, ASKED[kind], {"content": one})
    return {"content": told[-1] if told else None}


@answers(ASKED[duels.GOVERNOR])
def lost_cities(role):
    return missed(role, duels.GOVERNOR)
