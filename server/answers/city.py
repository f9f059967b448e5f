"""Buildings, sciences, soldiers and riddles."""

import math

from answers import answers
from results import BUSY, NO_ITEM, NO_SILVER, RIDDLE_CLOSED, RIDDLE_SOLVED, TODAY_DONE, TOP_LEVEL
from tables import table
from world import now, of_today

SPEED_UP = 26          # the item that takes an hour off a research
RESEARCH_SECONDS = 40  # for a first level: a tour can see it end


def building_price(kind, level):
    return int(table("Rule_building", "nLevel")[level]["nGold"] * table("Rule_building_text")[kind]["fUpgrade"])


def science_price(kind, level):
    return math.ceil(table("Rule_science", "nLevel")[level]["nGold"] * table("Rule_science_text")[kind]["fUpgrade"])


@answers(4)
def upgrade_building(role, kind):
    level = role.buildings[kind]
    if of_today([role.upgraded.get(kind, 0)]):
        return {"result": TODAY_DONE}
    if level >= table("Rule_building_text")[kind]["nTopLv"]:
        return {"result": TOP_LEVEL}
    cost = building_price(kind, level + 1)
    if role.silver <= cost:
        return {"result": NO_SILVER}
    role.silver -= cost
    role.buildings[kind] += 1
    role.upgraded[kind] = now()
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
    if role.silver < cost:
        return {"result": NO_SILVER}
    role.silver -= cost
    delay = RESEARCH_SECONDS * (state["level"] + 1)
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
    if ingots:
        role.ingots -= ingots
    elif role.items.get(SPEED_UP, 0) < items:
        return {"result": NO_ITEM}
    else:
        role.items[SPEED_UP] -= items
    state["until"] = max(now(), state["until"] - 3600)
    return {"result": 1, "pnum": items, "money": ingots, "science_type": kind, "delay": state["until"] - now()}


@answers(20)
def conscript(role, kind):
    each, count = table("Rule_arm")[kind]["nGold"], 30
    if role.silver < each * count:
        return {"result": NO_SILVER}
    role.silver -= each * count
    role.soldiers[kind] = role.soldiers.get(kind, 0) + count
    return {"result": 1, "gold": each * count, "armtype": kind, "armnum": count}


@answers(172)
def answer_riddle(role, number, answer):
    riddle = table("Rule_building_question")[number]
    if number in role.riddles:
        return {"result": RIDDLE_SOLVED}
    if riddle["nLevel"] > role.buildings[riddle["nBuilding"]]:
        return {"result": RIDDLE_CLOSED}
    again = number in role.missed_riddles
    cost = building_price(riddle["nBuilding"], riddle["nLevel"] + 1) if again else 0
    if answer != table("Rule_npc_question", "nLevel")[number]["nAnswer"]:
        role.missed_riddles.add(number)
        role.silver -= cost
        return {"result": 1, "gold": cost, "taskid": number}
    role.riddles.add(number)
    role.silver += riddle["nGold"] - cost
    role.items[riddle["nProp"]] = role.items.get(riddle["nProp"], 0) + 1
    return {"result": 1, "gold": riddle["nGold"] - cost, "ptype": riddle["nProp"], "taskid": number}
