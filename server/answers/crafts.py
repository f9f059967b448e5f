"""Equipment and gems that take others in, new gems, and what the blacksmith makes."""

import random

from answers import answers
from belongings import MAIN, NOBODY, add_equipment, add_gem, lose_piece, pay, take
from results import EQUIPMENT_FULL, NO_INGOTS, NO_ITEM, NO_RESOURCE
from tables import table

FURNACE, GEM_SHOP = 11, 13
STONE = 22
NO_SUCH_THING, OTHER_KIND = -40, -47


def cost(role, values, level, ingots):
    """Takes what a merge costs: the level counts how often it was done before. None when he lacks something."""
    silver, stones = values * level * 10, values * level // 2
    held = role.items.get(STONE, 0)
    missing = max(0, stones - held)
    if missing > ingots or not pay(role, silver, missing):
        return None
    take(role, STONE, stones - missing)
    return {"gold": silver, "money": missing, "pnum": stones}


def grown(kept, used, role, building, column):
    return kept + min(int(kept * 0.1 + used * 0.3), table("Rule_building", "nLevel")[role.buildings[building]][column])


@answers(43)
def merge_equipment(role, kept_id, used_id, ingots, _):
    kept, used = role.equipment.get(kept_id), role.equipment.get(used_id)
    if not kept or not used or kept is used or used["gid"] != NOBODY:
        return {"result": NO_SUCH_THING}
    kind, other = (table("Rule_equip")[piece["equipType"]]["nKind"] for piece in (kept, used))
    if kind != other:
        return {"result": OTHER_KIND}
    main, level = MAIN[kind], kept.get("artifice_num", 0)

    def value(piece):  # the client counts the gems, too
        return piece[main] + sum(gem["attr"] for gem in role.gems.values() if gem["equipid"] == piece["equipid"])

    gems = value(kept) - kept[main]
    spent = cost(role, value(kept) + value(used) + kept["extra_attr"] + used["extra_attr"], level, ingots)
    if spent is None:
        return {"result": NO_ITEM}
    kept[main] = grown(value(kept), value(used), role, FURNACE, "nArtifice") - gems
    kept["artifice_num"] = level + 1
    lose_piece(role, used_id)
    values = {name: kept[name] for name in ("attack", "defend", "power", "speed", "extra_kind", "extra_attr")}
    return {"result": 1, "A_equipid": kept_id, "B_equipid": used_id} | values | spent


@answers(223)
def merge_gems(role, kept_id, used_id, ingots):
    kept, used = role.gems.get(kept_id), role.gems.get(used_id)
    if not kept or not used or kept is used or used["equipid"] != NOBODY:
        return {"result": NO_SUCH_THING}
    if table("Rule_stone")[kept["stone_type"]]["nKind"] != table("Rule_stone")[used["stone_type"]]["nKind"]:
        return {"result": OTHER_KIND}
    level = kept.get("artifice_num", 0)
    spent = cost(role, kept["attr"] + used["attr"], level, ingots)
    if spent is None:
        return {"result": NO_ITEM}
    kept["attr"] = grown(kept["attr"], used["attr"], role, GEM_SHOP, "nStone")
    kept["artifice_num"] = level + 1
    del role.gems[used_id]
    return {"result": 1, "A_stoneid": kept_id, "B_stoneid": used_id, "attr": kept["attr"]} | spent


# ---- new gems

GEM_PRICE, MANY = 15, 10


def a_gem(role, best, least=1):
    """Of any colour; a larger shop has better ones."""
    colour = random.choice((5500, 5600, 5700, 5800, 5900))
    return {name: number for name, number in add_gem(role, colour + random.randint(least, best)).items()
            if name in ("stoneid", "stone_type")}


@answers(217)
def draw_gem(role):
    if not pay(role, ingots=GEM_PRICE):
        return {"result": NO_INGOTS}
    return {"result": 1} | a_gem(role, min(3 + role.buildings[GEM_SHOP] // 7, 10))


@answers(218)
def draw_gems(role):
    """One of them is of the best that come."""
    if not pay(role, ingots=GEM_PRICE * MANY):
        return {"result": NO_INGOTS}
    best = min(5 + role.buildings[GEM_SHOP] // 7, 10)
    return {"result": 1, "arr": [a_gem(role, best, least) for least in [best - 1] + [1] * (MANY - 1)]}


# ---- the blacksmith

MOST_EQUIPMENT = 200


@answers(171)
def forge(role, kind, level, count):
    recipes = [rule for rule in table("Rule_equip").values() if (rule["nKind"], rule["nLevel"]) == (kind, level)]
    if not recipes:
        return {"result": NO_ITEM}
    if len(role.equipment) + count > MOST_EQUIPMENT:
        return {"result": EQUIPMENT_FULL}
    made = random.choice(recipes)
    crystals, silver = made["nMerge"] * count, made["nMergeGold"] * count
    if role.items.get(made["nMergeProp"], 0) < crystals or not pay(role, silver):
        return {"result": NO_RESOURCE}
    take(role, made["nMergeProp"], crystals)
    pieces = []
    for _ in range(count):
        extra_kind = random.choice((0, 0, 1, 2, 3, 4, 5))
        piece = add_equipment(role, made["nType"], extra_kind, random.randint(1, 5 + level) if extra_kind else 0)
        pieces.append({"eid": piece["equipid"], "extra_kind": extra_kind, "extra_attr": piece["extra_attr"]})
    return {"result": 1, "equip_type": made["nType"], "arr": pieces, "gold": silver, "ptype": made["nMergeProp"],
            "pnum": crystals}
