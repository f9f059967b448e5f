"""Generals: the formation, their levels, soldiers and soaring, and what the command room sells."""

import random

from answers import answers
from answers.teams import show_strength
from belongings import NOBODY, PLACES, STATS, add_equipment, add_horse, form_up, hire, is_full, pay, spend, take
from prowess import BY_BATTLES, teach, values
from results import GENERALS_FULL, NO_ITEM, NO_SILVER, NO_SOLDIERS, NO_SUCH_GENERAL, TOP_LEVEL
from tables import rows, table

PEARL, CARD, KEY = 12, 21, 31
SCROLLS = 7, 8, 9
NO_EXPERIENCE, NO_PLACE = -26, -50
EQUIPMENT, HORSES = 2, 3
NEW_NAME = 15  # ingots


def rule_of(general):
    return table("Rule_general_text")[general["type"]]


def next_level(general, level):
    row = table("Rule_general", "nLevel")[level + 1]
    return {name: int(row[name] * rule_of(general)["fUpgrade"]) for name in ("nExp", "nProp")}


@answers(23)
def raise_level(role, gid, ingots):
    """Silver stands in for missing experience, ingots for missing pearls."""
    general = role.generals[gid]
    if general["level"] >= rule_of(general)["nTopLv"]:
        return {"result": TOP_LEVEL}
    need = next_level(general, general["level"])
    held = general.get("experience", 0)
    silver = max(0, need["nExp"] - held)
    if role.silver < silver:
        return {"result": NO_EXPERIENCE}
    pearls = need["nProp"]
    if general["level"] < BY_BATTLES and not ingots:  # nobody has asked him
        pearls = min(pearls, role.items.get(PEARL, 0))
    spent = spend(role, PEARL, pearls, silver)
    if not spent:
        return {"result": NO_ITEM}
    general["level"] += 1
    general["experience"] = max(0, held - need["nExp"])
    for stat in STATS:
        general[stat.lower()] = int(rule_of(general)["n" + stat] + rule_of(general)[f"f{stat}Add"] * general["level"])
    show_strength(role)
    return {"result": 1, "gid": gid} | spent | {name: general[name] for name in ("experience", "force", "defend", "power", "speed")}


@answers(188)
def read_scroll(role, kind, gid):
    if kind not in SCROLLS or not take(role, kind):
        return {"result": NO_ITEM}
    teach(role.generals[gid], table("Rule_prop")[kind]["strOutput"])
    return {"result": 1, "ptype": kind, "gid": gid}


@answers(24)
def soar(role, gid, *arguments):
    """Those who are given up each raise what their place stands for; the last two places leave it to chance."""
    *places, any_two, _ = arguments
    general, rule = role.generals[gid], rule_of(role.generals[gid])
    given = {one: stat for one, stat in zip([*places, *any_two], (*STATS, *random.choices(STATS, k=2)))
             if one in role.generals and one != gid and one not in role.formation.values()}
    if general.get("fly_level", 0) >= rule["nFlyTopLv"]:
        return {"result": TOP_LEVEL}
    cost = table("Rule_general", "nLevel")[general.get("fly_level", 0) + 1]
    need = int(cost["nFlyBattle"] * rule["fUpgrade"])
    experience = general.get("fly_experience", 0) + sum(sum(values(role, role.generals[one]).values()) for one in given)
    if not given or experience < need:
        return {"result": NO_EXPERIENCE}
    spent = spend(role, PEARL, *(int(cost[name] * rule["fUpgrade"] * len(given)) for name in ("nFlyProp", "nFlyGold")))
    if not spent:
        return {"result": NO_ITEM}
    gains = []
    for one, stat in given.items():
        name, passed_on = "fly_" + stat.lower(), values(role, role.generals[one])[stat.lower()] * 0.08
        gains.append({"gid": one, "fly_type": STATS.index(stat) + 1, "attr": int(rule[f"f{stat}Add"] / 2) + int(passed_on)})
        general[name] = general.get(name, 0) + gains[-1]["attr"]
        let_go(role, one)
    general |= {"fly_experience": experience - need, "fly_level": general.get("fly_level", 0) + 1}
    told = ("fly_level", "fly_experience", "fly_force", "fly_defend", "fly_power", "fly_speed")
    return {"result": 1, "gid": gid, "arr": gains} | spent | {name: general.get(name, 0) for name in told}


def let_go(role, gid):
    """What he wore, knew and rode stays, and so do his soldiers."""
    general = role.generals.pop(gid)
    role.soldiers[general["armtype"]] = role.soldiers.get(general["armtype"], 0) + general["armnum"]
    for owned in (role.equipment, role.skills, role.horses, role.pets):
        for thing in owned.values():
            if thing["gid"] == gid:
                thing["gid"] = NOBODY


def without(role, gid):
    return {place: one for place, one in role.formation.items() if one != gid}


@answers(25)
def rest(role, gid):
    form_up(role, without(role, gid))
    return {"result": 1, "gid": gid}


@answers(26)
def work(role, gid, place):
    if place not in range(PLACES + role.own("extra_places", int)):
        return {"result": NO_PLACE}
    form_up(role, without(role, gid) | {place: gid})
    return {"result": 1, "pos": place, "gid": gid}


@answers(86)
def arrange(role, kind, places):
    form_up(role, {one["pos"]: one["gid"] for one in places})
    return {"result": 1, "formation_type": kind, "arr": places}


@answers(46)
def open_place(role, _):
    spent = spend(role, KEY, 5)
    if not spent:
        return {"result": NO_ITEM}
    role.extra_places = role.own("extra_places", int) + 1
    return {"result": 1} | spent


@answers(47)
def open_arm(role):
    return {"result": NO_SUCH_GENERAL}  # no screen asks for it


@answers(27)
def rename(role, gid, name, _):
    ingots = 0 if take(role, CARD) else NEW_NAME
    if not pay(role, ingots=ingots):
        return {"result": NO_ITEM}
    role.generals[gid]["name"] = name
    return {"result": 1, "gid": gid, "name": name, "money": ingots}


@answers(231)
def lead(role, gid, kind, count):
    if role.soldiers.get(kind, 0) < count:
        return {"result": NO_SOLDIERS}
    general = role.generals[gid]
    role.soldiers[kind] -= count
    role.soldiers[general["armtype"]] = role.soldiers.get(general["armtype"], 0) + general["armnum"]
    general["armtype"], general["armnum"] = kind, count
    return {"result": 1, "gid": gid, "armtype": kind, "armnum": count}


@answers(160)
def order_healing(role, items):
    role.own("healing", list)[:] = items
    return {"result": 1}


@answers(204)
def train(role, _):
    return {"result": 1}


# ---- for sale

def offer(role, kind, goods):
    """Its row, when it is what comes next at its place and he has the money."""
    row = next(row for row in rows("Rule_good_buy") if (row["nType"], row["nKind"]) == (kind, goods))
    if not pay(role, row["nGold"], row["nMoney"]):
        return None
    role.own("bought", list).append({"kind": goods, "good_type": kind})
    return {"gold": row["nGold"], "money": row["nMoney"]}


@answers(170)
def buy_equipment(role, kind):
    price = offer(role, kind, EQUIPMENT)
    if not price:
        return {"result": NO_SILVER}
    return {"result": 1, "eid": add_equipment(role, kind)["equipid"], "equip_type": kind} | price


@answers(237)
def buy_horse(role, kind):
    if not offer(role, kind, HORSES):
        return {"result": NO_SILVER}
    return {"result": 1, "pet_type": kind, "horseid": add_horse(role, kind)["horseid"]}


@answers(236)
def buy_general(role, kind, status, place):
    if not status and is_full(role):
        return {"result": GENERALS_FULL}
    price = offer(role, kind, 1)
    if not price:
        return {"result": NO_SILVER}
    return hire(role, kind, status, place) | price
