"""Buildings, sciences, soldiers and riddles."""

import math

from answers import answers
from tables import table
from world import now

UNIVERSITY = 3
TODAY_DONE, NO_SILVER, TOP_LEVEL, BUSY = -109, -201, -206, -208
RESEARCH_SECONDS = 40  # for a first level: a tour can see it end


def price(level_table, level, factor):
    return math.ceil(table(level_table, "nLevel")[level]["nGold"] * factor)


def same_day(moment):
    return moment // 86400 == now() // 86400


@answers(4)
def upgrade_building(role, kind):
    rule, level = table("Rule_building_text")[kind], role.buildings[kind]
    if same_day(role.upgraded.get(kind, 0)):
        return {"result": TODAY_DONE}
    if level >= rule["nTopLv"]:
        return {"result": TOP_LEVEL}
    cost = int(table("Rule_building", "nLevel")[level + 1]["nGold"] * rule["fUpgrade"])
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
    rule, state = table("Rule_science_text")[kind], science(role, kind)
    if state["until"]:
        return {"result": BUSY}
    if state["level"] >= rule["nTopLv"]:
        return {"result": TOP_LEVEL}
    cost = price("Rule_science", state["level"] + 1, rule["fUpgrade"])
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
    elif role.items.get(26, 0) < items:
        return {"result": -9}
    else:
        role.items[26] -= items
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
        return {"result": -147}
    if riddle["nLevel"] > role.buildings[riddle["nBuilding"]]:
        return {"result": -148}
    cost = 0
    if number in role.missed_riddles:
        cost = int(table("Rule_building", "nLevel")[riddle["nLevel"] + 1]["nGold"]
                   * table("Rule_building_text")[riddle["nBuilding"]]["fUpgrade"])
    if answer != table("Rule_npc_question", "nLevel")[number]["nAnswer"]:
        role.missed_riddles.add(number)
        role.silver -= cost
        return {"result": 1, "gold": cost, "taskid": number}
    role.riddles.add(number)
    role.silver += riddle["nGold"] - cost
    role.items[riddle["nProp"]] = role.items.get(riddle["nProp"], 0) + 1
    return {"result": 1, "gold": riddle["nGold"] - cost, "ptype": riddle["nProp"], "taskid": number}
