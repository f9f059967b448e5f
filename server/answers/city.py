"""Buildings, sciences, soldiers and riddles."""

import math
import random

from answers import answers
from belongings import give, pay, spend
from results import BUSY, NO_ITEM, NO_SILVER, NOT_BUSY, RIDDLE_CLOSED, RIDDLE_SOLVED, TODAY_DONE, TOP_LEVEL, VIP_TOP_LEVEL
from tables import table
from world import now, of_today

SPEED_UP = 26          # the item that takes one to three hours off a research
UNIVERSITY, CONSCRIPTS = 3, 30
RESEARCH_SECONDS = 4   # the table's unit: a tour can see the end of a first level


def building_price(kind, level):
    return int(table("Rule_building", "nLevel")[level]["nGold"] * table("Rule_building_text")[kind]["fUpgrade"])


def science_price(kind, level):
    return math.ceil(table("Rule_science", "nLevel")[level]["nGold"] * table("Rule_science_text")[kind]["fUpgrade"])


@answers(4)
def upgrade_building(role, kind):
    """Each once a day, and as many more of all together as his VIP level gives."""
    level, extra = role.buildings[kind], of_today(role.own("extra_upgrades", list))
    is_extra = bool(of_today([role.upgraded.get(kind, 0)]))
    if is_extra and not role.vip:
        return {"result": TODAY_DONE}
    if is_extra and len(extra) >= table("Rule_vip")[role.vip]["nBuilding"]:
        return {"result": VIP_TOP_LEVEL}
    if level >= table("Rule_building_text")[kind]["nTopLv"]:
        return {"result": TOP_LEVEL}
    cost = building_price(kind, level + 1)
    if role.silver <= cost:
        return {"result": NO_SILVER}
    role.silver -= cost
    role.buildings[kind] += 1
    role.upgraded[kind] = now()
    role.extra_upgrades = extra + [now()] * is_extra
    return {"result": 1, "build_type": kind, "level": role.buildings[kind]}


def science(role, kind):
    return role.sciences.setdefault(kind, {"level": 0, "until": 0})


@answers(5)
def sciences(role):
    records = []
    for kind in table("Rule_science_text"):
        state = science(role, kind)
        records.append({"type": kind, "level": state["level"], "status": int(state["until"] > 0),
                        "delay": max(0, state["until"] - now()), "stime": 0})
    return {"arr": records}


@answers(6)
def research(role, kind):
    state = science(role, kind)
    if state["until"]:
        return {"result": BUSY}
    if state["level"] >= table("Rule_science_text")[kind]["nTopLv"]:
        return {"result": TOP_LEVEL}
    cost = science_price(kind, state["level"] + 1)
    if not pay(role, cost):
        return {"result": NO_SILVER}
    quicker = 1 + table("Rule_building_text")[UNIVERSITY]["fOutput"] * (role.buildings[UNIVERSITY] - 1)
    delay = int(RESEARCH_SECONDS * table("Rule_science", "nLevel")[state["level"] + 1]["nTime"] / quicker)
    state["until"] = now() + delay
    return {"result": 1, "science_type": kind, "delay": delay}


@answers(7)
def finish_research(role, kind):
    state = science(role, kind)
    left = state["until"] - now()
    if not state["until"] or left > 0:
        return {"returnValue": 0, "science_type": kind, "delay": max(0, left)}
    state["until"] = 0
    state["level"] += 1
    return {"returnValue": 1, "science_type": kind}


@answers(8)
def speed_up(role, kind, items, ingots):
    state = science(role, kind)
    if state["until"] <= now():
        return {"result": NOT_BUSY}
    spent = spend(role, SPEED_UP, 1)
    if not spent:
        return {"result": NO_ITEM}
    state["until"] = max(now(), state["until"] - random.randint(1, 3) * 3600)
    return {"result": 1, "science_type": kind, "delay": state["until"] - now()} | spent


@answers(20)
def conscript(role, kind):
    price = CONSCRIPTS * table("Rule_arm")[kind]["nGold"]
    if not pay(role, price):
        return {"result": NO_SILVER}
    role.soldiers[kind] = role.soldiers.get(kind, 0) + CONSCRIPTS
    return {"result": 1, "gold": price, "armtype": kind, "armnum": CONSCRIPTS}


@answers(172)
def answer_riddle(role, number, answer):
    riddle = table("Rule_building_question")[number]
    if number in role.riddles:
        return {"result": RIDDLE_SOLVED}
    if riddle["nLevel"] > role.buildings[riddle["nBuilding"]]:
        return {"result": RIDDLE_CLOSED}
    again = number in role.missed_riddles
    cost = building_price(riddle["nBuilding"], riddle["nLevel"] + 1) if again else 0
    if not pay(role, cost):
        return {"result": NO_SILVER}
    if answer != table("Rule_npc_question", "nLevel")[number]["nAnswer"]:
        role.missed_riddles.add(number)
        return {"result": 1, "gold": cost, "taskid": number}
    role.riddles.add(number)
    role.silver += riddle["nGold"]
    give(role, riddle["nProp"])
    return {"result": 1, "gold": riddle["nGold"] - cost, "ptype": riddle["nProp"], "taskid": number}
