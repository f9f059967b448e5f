"""What a player gets and gives away. Each thing stands in the fields of the list that the client asks for at its login."""

from tables import table
from world import ids

STATS = ("Force", "Defend", "Power", "Speed")
MAIN = {1: "attack", 2: "attack", 3: "power", 4: "defend", 5: "speed"}  # a kind of equipment's own value …
WORN = MAIN | {1: "force", 2: "force"}                                  # … and what it raises of its wearer's
NOBODY = -1


def give(role, kind, count=1):
    role.items[kind] = role.items.get(kind, 0) + count


def take(role, kind, count=1):
    """True when he had so many of the item."""
    if role.items.get(kind, 0) < count:
        return False
    role.items[kind] -= count
    if not role.items[kind]:
        del role.items[kind]
    return True


def pay(role, silver=0, ingots=0):
    """True when he had the money."""
    if role.silver < silver or role.ingots < ingots:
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


def add_equipment(role, kind, extra_kind=0, extra=0):
    rule, equipid = table("Rule_equip")[kind], next(ids)
    role.equipment[equipid] = {
        "equipid": equipid, "equipType": kind, "gid": NOBODY, "attack": rule["nForce"], "defend": rule["nDefend"],
        "speed": rule["nSpeed"], "power": rule["nPower"], "extra_kind": extra_kind, "extra_attr": extra, "stone_hole": 1,
    }
    return role.equipment[equipid]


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


def hire(role, kind, status, place):
    """A general joins, in the formation or at rest, with the skill that he brings: the reply that tells of him."""
    gid = role.recruit(kind, works=bool(status))
    if status:
        role.formation[place] = gid
    known = table("Rule_general_text")[kind]["nSkill"]
    skills = [add_skill(role, known)] if known > 0 else []
    for skill in skills:
        skill["gid"] = gid
    return {"result": 1, "gtype": kind, "gid": gid, "pos": place, "status": status, "glevel": 1,
            "arr": [{"skillid": skill["skillid"], "skill_type": known} for skill in skills]}


def values(role, general):
    """What he has in all, as the command room shows it: by his level and soaring, and by what he wears and rides."""
    gid, way = general["gid"], table("Rule_general_text")[general["type"]]["nAttackType"]
    sums = {stat.lower(): general[stat.lower()] + general.get("fly_" + stat.lower(), 0) for stat in STATS}
    for animal in (*role.horses.values(), *role.pets.values()):
        if animal["gid"] == gid:
            for stat in sums:
                sums[stat] += animal[stat]
    for piece in role.equipment.values():
        if piece["gid"] == gid:
            kind, extra = table("Rule_equip")[piece["equipType"]]["nKind"], piece["extra_kind"]
            gems = [gem["attr"] for gem in role.gems.values() if gem["equipid"] == piece["equipid"]]
            sums[WORN[kind]] += piece[MAIN[kind]] + sum(gems)
            if extra > 2 or extra == way:  # a weapon's extra force helps only those who fight its way
                sums[WORN[extra]] += piece["extra_attr"]
    return sums


def level_cost(level):
    """What raises a general to it. Whatever a victory brings is measured by the level of who was beaten."""
    return table("Rule_general", "nLevel")[level]


def strength(role):
    return sum(sum(values(role, role.generals[gid]).values()) for gid in role.formation.values() if gid in role.generals)


def card(role):
    return {"nickname": role.name, "battle": strength(role), "pic": role.picture}
