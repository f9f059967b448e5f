"""Things of the bag: used and thrown away."""

import random

from answers import answers
from belongings import add_equipment, give, pay, some_piece, take
from results import NO_INGOTS, NO_ITEM
from tables import table
from world import now

NOT_A_PACK, NOTHING_TO_APPRAISE = -15, -19
APPRAISER, MYSTERY, FIRE_ARROWS = 19, 27, 32
PACKED = {6: 1, 13: 12, 15: 14, 17: 16, 20: 31, 24: 22, 33: 5001}  # pack → what it holds
IN_MYSTERIES = 1, 30                                              # what their pieces add
IN_BOXES = {29: (1, 7, 12), 30: (3, 8, 22)}


@answers(11)
def use_timed(role, kind):
    if not take(role, kind):
        return {"result": NO_ITEM}
    burning = role.own("burning")
    burning[kind] = max(now(), burning.get(kind, 0)) + table("Rule_prop")[kind]["nTime"] * 3600
    return {"result": 1, "ptype": kind}


@answers(10)
def still_burning(role):
    return {"arr": [{"type": kind, "delay": until - now()} for kind, until in role.own("burning").items() if until > now()]}


@answers(13)
def open_pack(role, kind):
    if kind not in PACKED:
        return {"result": NOT_A_PACK}
    if not take(role, kind):
        return {"result": NO_ITEM}
    count = max(1, table("Rule_prop")[kind]["strOutput"])
    give(role, PACKED[kind], count)
    return {"result": 1, "bag_type": kind, "propArr": [{"ptype": PACKED[kind], "num": count}]}


@answers(14)
def open_boxes(role, kind, count):
    if kind not in IN_BOXES or not take(role, kind, count):
        return {"result": NO_ITEM}
    found = random.choice(IN_BOXES[kind])
    give(role, found, 2 * count)
    return {"result": 1, "boxType": kind, "bnum": count, "arr": [{"ptype": found, "pnum": 2 * count}]}


@answers(15)
def appraise(role, ingots):
    if not role.items.get(MYSTERY):
        return {"result": NOTHING_TO_APPRAISE}
    has_key = take(role, APPRAISER)
    price = 0 if has_key else table("Rule_prop")[APPRAISER]["nMoney"]
    if not pay(role, ingots=price):
        return {"result": NO_INGOTS}
    take(role, MYSTERY)
    piece = add_equipment(role, some_piece(*IN_MYSTERIES))
    return {"result": 1, "ptype": MYSTERY, "key_ptype": APPRAISER if has_key else 0, "money": price,
            "equipid": piece["equipid"], "equip_type": piece["equipType"]}


@answers(17)
def open_purse(role, kind):
    if not take(role, kind):
        return {"result": NO_ITEM}
    silver = table("Rule_prop")[kind]["strOutput"]
    role.silver += silver
    return {"result": 1, "gold": silver, "ptype": kind}


@answers(198)
def light_arrows(role, _):
    if not take(role, FIRE_ARROWS):
        return {"result": NO_ITEM}
    role.fire_arrows = True
    return {"result": 1, "pnum": 1}


@answers(139)
def throw_away(role, kind, count):
    return {"result": 1, "ptype": kind, "pnum": count} if take(role, kind, count) else {"result": NO_ITEM}


def dropped(owned, numbers, name):
    """Lets go of what is there, and tells the client which."""
    return [{name: number} for number in numbers if owned.pop(number, None)]


@answers(44)
def drop_equipment(role, pieces):
    return {"result": 1, "arr": dropped(role.equipment, pieces, "equipid")}


@answers(53)
def drop_horses(role, horses):
    return {"result": 1, "arr": dropped(role.horses, horses, "horseid")}


@answers(157)
def drop_pet(role, petid):
    return {"result": 1, "petid": petid} if role.pets.pop(petid, None) else {"result": NO_ITEM}


@answers(224)
def drop_gems(role, gems):
    return {"result": 1, "arr": dropped(role.gems, gems, "stoneid")}


@answers(18)
def buy(role, kind, count):
    price = count * table("Rule_prop")[kind]["nMoney"]
    if not table("Rule_prop")[kind]["nCanBuy"] or not pay(role, ingots=price):
        return {"result": NO_INGOTS}
    give(role, kind, count)
    return {"result": 1, "ptype": kind, "pnum": count, "money": price}
