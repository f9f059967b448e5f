"""Things of the bag: used and thrown away."""

import random

from answers import answers
from belongings import add_equipment, give, lose_piece, pay, some_piece, take
from results import NO_INGOTS, NO_ITEM
from tables import table
from world import now

NOT_A_PACK, NOTHING_TO_APPRAISE = -15, -19
APPRAISER, MYSTERY, FIRE_ARROWS = 19, 27, 32
CRYSTALS, STONE = (5001, 5002, 5003, 5004, 5005), 22
PACKED = {6: (1, 12, 14, 25), 13: (12,), 15: (14,), 17: (16,), 20: (31,), 24: (STONE,), 33: CRYSTALS}  # pack → what it holds
IN_MYSTERIES = 1, 30  # what their pieces add
BRONZE, GILDED = 29, 30
PURSES = 10, 11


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
    for one in PACKED[kind]:
        give(role, one, count)
    return {"result": 1, "bag_type": kind, "propArr": [{"ptype": one, "num": count} for one in PACKED[kind]]}


@answers(14)
def open_boxes(role, kind, count):
    """A bronze one holds crystals, stones or a piece of equipment, a gilded one always a fine piece."""
    if kind not in (BRONZE, GILDED) or not take(role, kind, count):
        return {"result": NO_ITEM}
    best, items, pieces = max(general["level"] for general in role.generals.values()), [], []
    for _ in range(count):
        found = random.choice((random.choice(CRYSTALS), STONE, None)) if kind == BRONZE else None
        if found:
            give(role, found, 2)
            items.append({"ptype": found, "pnum": 2})
        else:
            least = best // 2 if kind == BRONZE else best
            piece = add_equipment(role, some_piece(least + 1, least + 10))
            pieces.append({"equipid": piece["equipid"], "equiptype": piece["equipType"]})
    return {"result": 1, "boxType": kind, "bnum": count, "arr": items, "arr1": pieces}


@answers(15)
def appraise(role, ingots):
    if not role.items.get(MYSTERY):
        return {"result": NOTHING_TO_APPRAISE}
    has_key = take(role, APPRAISER)
    price = 0 if has_key else table("Rule_prop")[APPRAISER]["nMoney"]
    if not pay(role, ingots=price):
        return {"result": NO_INGOTS}
    take(role, MYSTERY)
    reply = {"result": 1, "ptype": MYSTERY, "key_ptype": APPRAISER if has_key else 0, "money": price}
    if random.randrange(4) == 0:
        crystal = random.choice(CRYSTALS)
        give(role, crystal)
        return reply | {"equip_type": crystal}
    piece = add_equipment(role, some_piece(*IN_MYSTERIES))
    return reply | {"equipid": piece["equipid"], "equip_type": piece["equipType"]}


@answers(17)
def open_purse(role, kind):
    if kind not in PURSES or not take(role, kind):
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
    return {"result": 1, "arr": [{"equipid": one} for one in pieces if lose_piece(role, one)]}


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
