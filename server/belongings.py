"""What a player gets and gives away. Each thing stands in the fields of the list that the client asks for at its login."""

import random

from tables import table
from world import MOST, ids

STATS = ("Force", "Defend", "Power", "Speed")
MAIN = {1: "attack", 2: "attack", 3: "power", 4: "defend", 5: "speed"}  # a kind of equipment's own value …
WORN = MAIN | {1: "force", 2: "force"}                                  # … and what it raises of its wearer's
NOBODY = -1
MOST_AT_REST = 100
PLACES = 9  # of the formation, and those that are bought


def give(role, kind, count=1):
    role.items[kind] = min(role.items.get(kind, 0) + count, MOST)


def take(role, kind, count=1):
    """True when he had so many of the item."""
    if not 0 <= count <= role.items.get(kind, 0):
        return False
    give(role, kind, -count)
    if not role.items[kind]:
        del role.items[kind]
    return True


def pay(role, silver=0, ingots=0):
    """True when he had the money."""
    if not (0 <= silver <= role.silver and 0 <= ingots <= role.ingots):
        return False
    role.silver -= silver
    role.ingots -= ingots
    return True


def spend(role, kind, count, silver=0):
    """Takes silver and items of one kind, and ingots for those that he lacks. Tells what it was; none when he can't."""
    held = min(role.items.get(kind, 0), count)
    ingots = (count - held) * table("Rule_prop")[kind]["nMoney"]
    if not pay(role, silver, ingots):
        return None
    if held:
        take(role, kind, held)
    return {"money": ingots, "pnum": held} | ({"gold": silver} if silver else {})


def some_piece(least, most):
    """The type of any piece of equipment that adds so much."""
    return random.choice([kind for kind, rule in table("Rule_equip").items()
                          if least <= sum(rule["n" + stat] for stat in STATS) <= most])


def add_equipment(role, kind, extra_kind=0, extra=0):
    rule, equipid = table("Rule_equip")[kind], next(ids)
    role.equipment[equipid] = {
        "equipid": equipid, "equipType": kind, "gid": NOBODY, "attack": rule["nForce"], "defend": rule["nDefend"],
        "speed": rule["nSpeed"], "power": rule["nPower"], "extra_kind": extra_kind, "extra_attr": extra, "stone_hole": 1,
    }
    return role.equipment[equipid]


def lose_piece(role, equipid):
    """With the gems that are in it. None when he has no such piece."""
    for number in [number for number, gem in role.gems.items() if gem["equipid"] == equipid]:
        del role.gems[number]
    return role.equipment.pop(equipid, None)


def add_gem(role, kind):
    rule, stoneid = table("Rule_stone")[kind], next(ids)
    role.gems[stoneid] = {"stoneid": stoneid, "stone_type": kind, "attr": sum(rule["n" + stat] for stat in STATS),
                          "equipid": NOBODY}
    return role.gems[stoneid]


def add_skill(role, kind):
    skillid = next(ids)
    role.skills[skillid] = {"skillid": skillid, "gid": NOBODY, "skillType": kind, "skillLevel": 1}
    return role.skills[skillid]


def companion(rules, name, kind, number):
    rule, number = table(rules)[kind], number or next(ids)
    grown = {stat.lower(): int(rule["n" + stat] + rule[f"f{stat}Add"]) for stat in STATS}
    return {name: number, "gid": NOBODY, "type": kind, "level": 1} | grown


def add_horse(role, kind, number=None):
    horse = companion("Rule_horse_text", "horseid", kind, number)
    role.horses[horse["horseid"]] = horse
    return horse


def add_pet(role, kind, number=None):
    pet = companion("Rule_pet_text", "petid", kind, number)
    role.pets[pet["petid"]] = pet
    return pet


def is_full(role):
    """No more generals than these may rest."""
    return sum(not one["work"] for one in role.generals.values()) >= MOST_AT_REST


def form_up(role, formation):
    """Who stands where from now on; the others rest."""
    role.formation = formation
    for gid, general in role.generals.items():
        general["work"] = int(gid in formation.values())


def hire(role, kind, status, place, level=1):
    """A general joins, in the formation or at rest, with the skill that he brings: the reply that tells of him."""
    gid = role.recruit(kind, level)
    if status:
        form_up(role, role.formation | {place: gid})
    known = table("Rule_general_text")[kind]["nSkill"]
    skills = [add_skill(role, known)] if known > 0 else []
    for skill in skills:
        skill["gid"] = gid
    return {"result": 1, "gtype": kind, "gid": gid, "pos": place, "status": status, "glevel": level,
            "arr": [{"skillid": skill["skillid"], "skill_type": known} for skill in skills]}
