"""What lies in the boxes after a won stage of a campaign, and whether its general joins who has beaten him."""

import random

from answers import answers, push
from answers.tasks import BATTLE, NEWER, finish
from belongings import add_equipment, add_skill, give, pay, some_piece
from prowess import level_cost
from tables import table

FREE, EQUIPMENT, GENERAL = 186, 216, 187
CHANCES = {1: 0, 2: 45, 3: 90}  # of ways to talk him round, in percent beside his own
SILVER, INGOTS = 2, 3
THIRD, HELMET = 10003, 3005  # what is left on that field, a lesson has the player wear
PEARLS, CRYSTALS = 12, (5001, 5002, 5003, 5004, 5005)
RARE = 14, 23, 25, 28, 27, 29  # what draws generals, horses, skills and pets, a mystery, and a bronze box
NO_INGOTS, NO_BOX = -10, -1
FIRST_STAGE, SIXTH_OF_THE_REBELS = 10001, 10012


def win(role, stage):
    """He has won it: the next one is open, and three boxes wait for him."""
    stages = role.own("stages", list)
    if stage not in stages:
        stages.append(stage)
        if stage == THIRD:
            piece = add_equipment(role, HELMET)
            push(role, 142, {"equipid": piece["equipid"], "equip_type": HELMET})
    campaign = (stage - FIRST_STAGE) // 6 + 1
    finish(role, BATTLE, 200 + campaign)
    if stage >= SIXTH_OF_THE_REBELS:
        finish(role, NEWER, 505)
    for box in (FREE, EQUIPMENT, GENERAL):
        leave(role, box, stage)


def unopened(role):
    """What lies in each kind of box, the earliest first: his captain may begin the next battle, or the game be closed,
    before he has opened them."""
    return role.own("unopened", lambda: {box: [held] for box, held in (role.own("boxes") | role.own("prizes")).items()})


def leave(role, box, held):
    unopened(role).setdefault(box, []).append(held)


def opened(role, box, stage):
    """True once for each box of the stage."""
    stages = unopened(role).get(box, [])
    if stage not in stages:
        return False
    stages.remove(stage)
    return True


def silver_of(stage):
    """What the beaten soldiers carried; those of later stages are richer."""
    rule = table("Rule_round_npc")[stage]
    return int(random.randint(rule["nResMin"], rule["nResMax"]) * 25 * 1.06 ** (stage - FIRST_STAGE + 1))


@answers(FREE)
def free_box(role, stage):
    if not opened(role, FREE, stage):
        return {"result": NO_BOX}
    cost = level_cost(table("Rule_round_npc")[stage]["nGenLevel"])
    kind, count = random.choice((
        (0, 3 * silver_of(stage)), (PEARLS, 16 + 2 * cost["nProp"]), (random.choice(CRYSTALS), 5), (random.choice(RARE), 1)))
    if kind:
        give(role, kind, count)
    else:
        role.silver += count
    return {"result": 1, "ptype": kind, "pnum": count}


@answers(EQUIPMENT)
def equipment_box(role, stage):
    if stage not in unopened(role).get(EQUIPMENT, ()):
        return {"result": NO_BOX}
    if not pay(role, ingots=1):
        return {"result": NO_INGOTS}
    opened(role, EQUIPMENT, stage)
    rule = table("Rule_round_npc")[stage]
    piece = add_equipment(role, some_piece(rule["nEquipMin"], rule["nEquipMax"]))
    return {"result": 1, "ptype": piece["equipType"], "pnum": 1, "equipid": piece["equipid"]}


def may_be_talked_to(stage):
    """Whether the beaten general stays to be won over, as often as the third box promises it."""
    return random.randrange(100) < 4 * table("Rule_round_npc")[stage]["nCaptive"]


@answers(GENERAL)
def captive(role, stage, way):
    rule = table("Rule_round_npc").get(stage)
    if not rule or not opened(role, GENERAL, stage):
        return {"result": NO_BOX}
    price = table("Rule_general_text")[rule["nGen"]]["nMoney"]
    if not pay(role, silver=price * 3 // 2 if way == SILVER else 0, ingots=price // 150 if way == INGOTS else 0):
        return {"result": NO_BOX}
    if random.randrange(100) >= rule["nCaptive"] + CHANCES[way]:
        return {"result": 1, "gtype": 0, "gid": -1, "pos": -1}
    gid = role.recruit(rule["nGen"], rule["nGenLevel"])
    skill = add_skill(role, random.randint(805, 820))
    skill["gid"] = gid
    return {"result": 1, "gtype": rule["nGen"], "gid": gid, "glevel": rule["nGenLevel"], "pos": -1,
            "arr": [{"skillid": skill["skillid"], "skill_type": skill["skillType"]}]}
