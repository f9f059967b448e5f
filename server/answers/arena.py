"""The arena: whom a player may attack there, and what a victory brings him. The soldiers of both are whole again
afterwards."""

import random

import armies
import duels
import prowess
import rivals
from answers import answers, later, push
from answers.player import tell_standing
from answers.tasks import won_in_arena
from answers.tournament import is_in
from belongings import add_equipment, add_gem, give, pay, some_piece, take
from results import NO_SOLDIERS, NO_SUCH_RIVAL, TOURNAMENT_ON
from world import LED, now, of_today

LOUDSPEAKER = 16
EXPERIENCE, LOST_SILVER = 300, 200


@answers(173)
def enemies(role):
    return {"players": [rivals.rival(name, role)[0] for name in role.own("enemies", list)]}


@answers(174)
def search(role):
    if not take(role, LOUDSPEAKER):
        return {}
    others = [name for name in rivals.NAMES if name != role.name]
    return {"players": [rivals.rival(name, role)[0] for name in random.sample(others, 6)]}


@answers(206)
def attack(role, name):
    own = armies.troops(role)
    if not own:
        return {"result": NO_SOLDIERS}
    card, army = rivals.opponent(name, role)
    if not army:
        return {"result": NO_SUCH_RIVAL}
    if is_in(role):
        return {"result": TOURNAMENT_ON}
    duel = duels.fight(own, army)
    role.attacks = of_today(role.own("attacks", list)) + [now()]
    later(0, tell, role, card, duel)
    return {"result": 1}


def tell(role, card, duel):
    other, is_won = (card["nickname"], card["pic"], card["level"]), duel.result == duels.WON
    for message in duels.live(duels.ARENA, prowess.player(role), other, duel):
        push(role, *message)
    if is_won:
        won_in_arena(role, card["attr"] > prowess.strength(role))
    push(role, 232, outcome(role, is_won))
    tell_standing(role)


def outcome(role, won):
    gains = prowess.learn(role, dict.fromkeys(role.formation.values(), EXPERIENCE))
    if not won:
        lost = min(role.silver, LOST_SILVER)
        pay(role, silver=lost)
        return {"war_result": duels.LOST, "genArr": gains, "goldArr": [{"gold": lost}]}
    prowess.win(role)
    role.score = role.own("score", int) + prowess.SCORE
    best = max(general["level"] for general in role.generals.values())
    for open_box in open_crystal, open_gem, open_piece:  # of an earlier victory: he had closed the game before
        open_box(role)
    role.prizes = {225: random.randint(5001, 5003), 226: random.choice((5501, 5601, 5701)), 227: some_piece(best // 2 + 1, best + 5)}
    return {"war_result": duels.WON, "genArr": gains, "score": prowess.SCORE,
            "itemArr": [{"ptype": kind, "pnum": 1} for kind in role.prizes.values()]}


def prize(role, message):
    return role.own("prizes").pop(message, 0)


@answers(225)
def open_crystal(role):
    kind = prize(role, 225)
    if kind:
        give(role, kind)
    return {"ptype": kind, "pnum": int(kind > 0)}


@answers(226)
def open_gem(role):
    kind = prize(role, 226)
    gem = add_gem(role, kind) if kind else {"stoneid": 0, "attr": 0}
    return {"ptype": kind, "pnum": int(kind > 0), "stoneid": gem["stoneid"], "attr": gem["attr"]}


@answers(227)
def open_piece(role):
    kind = prize(role, 227)
    if not kind:
        return {}
    piece = add_equipment(role, kind)
    return {"ptype": kind, "pnum": 1, "hole_num": piece["stone_hole"]} | {name: piece[name] for name in (
        "equipid", "attack", "defend", "speed", "power", "extra_kind", "extra_attr")}


# ---- during and after any turn battle

@answers(235)
def heal(role, item, way):
    """Too late: a battle is over before it is shown. So nothing is taken."""
    return {}


@answers(238)
def refill(role):
    """Everybody leads as many soldiers of his kind as there are for him, those on duty first."""
    taken = {}
    for general in sorted(role.generals.values(), key=lambda one: -one["work"]):
        kind = general["armtype"]
        count = min(role.soldiers.get(kind, 0), LED - general["armnum"])
        if count > 0:
            role.soldiers[kind] -= count
            general["armnum"] += count
            taken[kind] = taken.get(kind, 0) + count
    return {"armArr": [{"armtype": kind, "armnum": count} for kind, count in taken.items()]}


@answers(243)
def soldiers(role):
    return {"genArr": [{name: general[name] for name in ("gid", "armnum", "armtype")} for general in role.generals.values()]}


@answers(191)
def reports(role):
    return {}
