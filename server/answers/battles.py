"""The solo levels: who stands against the player, and what a victory brings him."""

import random

from answers import answers, riddles
from belongings import pay, take
from prowess import learn, level_cost, win
from tables import table

WON, WRONG_REPORT = 1, -94
LEFT_BY_GENERALS = (12, 22, 5001, 5002)  # pearls, stones, crystals
STAGES = 6                               # in a campaign
LOOKS_BACK = 5                           # levels


@answers(61)
def stages(role, _, campaign):
    first = 10001 + STAGES * (campaign - 1)
    passed = role.own("stages", list)
    return {"kind": campaign, "arr": [{"type": kind, "ispass": int(kind in passed)} for kind in range(first, first + STAGES)]}


@answers(73)
def start(role, level, mode):
    if level not in table("Rule_npc") or level > role.own("level_passed", int) + 1 or mode not in range(1, 5):
        return {"kind": 0}
    rule, war = table("Rule_npc")[level], enemies(level)
    harder = 1 + (0, rule["fElite"], rule["fChallenge"], rule["fHell"])[mode - 1]
    role.fought()
    role.own("war", dict).update(level=level)
    return {
        "kind": level, "isgen": int(random.randrange(100) < rule["nCaptive"]), "ptype": random.choice(LEFT_BY_GENERALS),
        "gtype": rule["nGen"], "leve": rule["nGenLevel"], **figures(war, "Gen", harder),
        "arr": [soldiers(war, kind, harder) for kind in dict.fromkeys(rule[f"nArm{group}"] for group in (1, 2, 3))],
        "petArr": [{"pet_type": 851 + level % 31, "pet_level": rule["nPetLevel"]}],
        "skillArr": [{"skill_type": 805 + (level + 7 * i) % 16, "skill_level": rule["nSkillLevel"]}
                     for i in range(rule["nSkillNum"])],
    }


def enemies(level):
    """As strong as the table has them on average up to here: where it counts on one more general of the player's, no wall
    stands before those who have none."""
    rows = [table("Rule_npc_war")[one] for one in range(max(1, level - LOOKS_BACK), level + 1)]
    return {name: sum(row[name] for row in rows) / len(rows) for name in rows[-1]}


def figures(war, who, harder):
    return {name.lower(): int(war[f"n{who}{name}"] * harder) for name in ("Force", "Defend", "Power")} | {
        "speed": int(war[f"n{who}Speed"])}


def soldiers(war, kind, harder):
    values = figures(war, "Arm", harder)
    if table("Rule_arm")[kind]["nKind"] == 2:  # they shoot
        values |= {"force": int(war["nFarForce"] * harder), "power": int(war["nFarPower"] * harder)}
    return values


@answers(74)
def finish(role, outcome, kills, items, silver, ingots):
    war = role.own("war", dict)
    if "level" not in war:
        return {"result": WRONG_REPORT}
    level = war.pop("level")
    for item in items:
        take(role, item["ptype"], item["pnum"])
    pay(role, silver=silver, ingots=ingots)
    if outcome != WON:
        return {"result": 1}
    role.level_passed = max(role.own("level_passed", int), level)
    rule = table("Rule_npc")[level]
    beaten = {one["gid"]: sum(kind["armnum"] for kind in one["arr"]) + 10 * one["dead"] for one in kills}
    silver = sum(beaten.values()) * random.randint(rule["nResMin"], rule["nResMax"])
    role.silver += silver
    each = max(5 + level, level_cost(rule["nGenLevel"])["nExp"] / 30) * rule["fExp"]
    win(role)
    riddles.ask(role, level)
    return {"result": 1, "gold": silver, "genArr": learn(role, {gid: count * each for gid, count in beaten.items()})}
