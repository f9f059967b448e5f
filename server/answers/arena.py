"""The arena: whom a player may attack there, and what a victory brings him. The soldiers of both are whole again
afterwards."""

import random

import armies
import duels
import prowess
import rivals
from answers import answers, boxes, later
from answers.live import late, lead
from answers.people import OF_SERVER, box_of, letter
from answers.reports import missed, report
from answers.tasks import won_in_arena
from answers.teams import leave_team
from answers.tournament import is_in
from belongings import add_equipment, add_gem, give, pay, some_piece, take
from results import NO_SOLDIERS, NO_SUCH_RIVAL, TOURNAMENT_ON
from tables import table
from world import LED, now, of_today, world

LOUDSPEAKER = 16
CRYSTAL, GEM, PIECE = 225, 226, 227
EXPERIENCE, LOST_SILVER = 300, 200
ENEMIES = 10  # whom a player remembers


@answers(173)
def enemies(role):
    """Who has attacked him."""
    return {"players": [rivals.opponent(name, role)[0] for name in role.own("enemies", list) if world.named(name)]}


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
    role.attacks = of_today(role.own("attacks", list)) + [now()]
    is_stronger, other = card["attr"] > prowess.strength(role), (card["nickname"], card["pic"], card["level"])
    best = max(troop.level for troop in army)

    def bring(role, duel):
        rivals.train(role, duel.result == duels.WON, card["attr"])
        if duel.result == duels.WON:
            won_in_arena(role, is_stronger)
        if victim := world.named(name):
            known = victim.own("enemies", list)  # he may take revenge
            known[:] = [one for one in known if one != role.name][1 - ENEMIES:] + [role.name]
            report(duels.ARENA, victim, role, duel)
        return [(232, outcome(role, duel.result == duels.WON, best))]

    later(0, lead, duels.ARENA, [role], [(prowess.player(role), other, duels.Fight(own, army))], bring)
    return {"result": 1}


@answers(197)
def look_back(role):
    """Asked once, when the game starts: whoever closed it in a room has left that. He hears what lay in the boxes that he
    had not opened, and who has attacked him."""
    leave_team(role)
    found = "、".join(f"{name_of(one['ptype'])}×{one['pnum']}" for one in open_all(role))
    if found:
        words = f"主公上次未及打开的宝箱已代为打开，所得皆已入库：{found}。"
        box_of(role).append(letter(OF_SERVER, "系统", "战利品", words))
    return missed(role, duels.ARENA)


def name_of(kind):
    return table("Rule_prop")[kind]["strName"] if kind else "银子"


def open_all(role):
    """But those that cost something: nobody will ask for them any more. The newest wait when he is about to see them."""
    closed = boxes.unopened(role)
    newest = {box: [held.pop()] for box, held in closed.items() if held} if role.uid in late else {}
    found = [boxes.free_box(role, stage) for stage in list(closed.get(boxes.FREE, ()))]
    for box, open_box in ((CRYSTAL, open_crystal), (GEM, open_gem), (PIECE, open_piece)):
        found += [open_box(role) for _ in list(closed.get(box, ()))]
    closed.clear()
    closed.update(newest)
    return found


def outcome(role, won, best=1):
    """Whoever beats a weak one, whose best general has this level, wins a piece that suits him."""
    gains = prowess.learn(role, dict.fromkeys(role.formation.values(), EXPERIENCE))
    if not won:
        lost = min(role.silver, LOST_SILVER)
        pay(role, silver=lost)
        return {"war_result": duels.LOST, "genArr": gains, "goldArr": [{"gold": lost}]}
    prowess.win(role)
    role.score = role.own("score", int) + prowess.SCORE
    prizes = {CRYSTAL: random.randint(5001, 5003), GEM: random.choice((5501, 5601, 5701)),
              PIECE: some_piece(best // 2 + 1, best + 5)}
    for box, kind in prizes.items():
        boxes.leave(role, box, kind)
    return {"war_result": duels.WON, "genArr": gains, "score": prowess.SCORE,
            "itemArr": [{"ptype": kind, "pnum": 1} for kind in prizes.values()]}


def prize(role, box):
    kinds = boxes.unopened(role).get(box)
    return kinds.pop(0) if kinds else 0


@answers(CRYSTAL)
def open_crystal(role):
    kind = prize(role, CRYSTAL)
    if kind:
        give(role, kind)
    return {"ptype": kind, "pnum": int(kind > 0)}


@answers(GEM)
def open_gem(role):
    kind = prize(role, GEM)
    gem = add_gem(role, kind) if kind else {"stoneid": 0, "attr": 0}
    return {"ptype": kind, "pnum": int(kind > 0), "stoneid": gem["stoneid"], "attr": gem["attr"]}


@answers(PIECE)
def open_piece(role):
    kind = prize(role, PIECE)
    if not kind:
        return {}
    piece = add_equipment(role, kind)
    return {"ptype": kind, "pnum": 1, "hole_num": piece["stone_hole"]} | {name: piece[name] for name in (
        "equipid", "attack", "defend", "speed", "power", "extra_kind", "extra_attr")}


# ---- after any turn battle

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
