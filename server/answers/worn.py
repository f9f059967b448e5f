"""What generals wear, ride and know, and the gems in it."""

from answers import answers
from belongings import NOBODY, STATS, spend
from results import HAS_HORSE, HAS_PET, NO_ITEM, NO_SUCH_SKILL, TOP_LEVEL
from tables import table

PEARL, KEY = 12, 31
HAS_EQUIPMENT, LEVEL_TOO_LOW, COMBO_STAYS, COMBO = -41, -42, -39, 805
SLOT_KEYS, SOCKET_KEYS = {2: 1, 3: 15}, {1: 1, 2: 6}  # open ones → what the next one takes
SLOTS = {1: "weapon", 2: "weapon", 3: "helmet", 4: "armour", 5: "boots"}


def slot_of(piece):
    return SLOTS[table("Rule_equip")[piece["equipType"]]["nKind"]]


@answers(41)
def put_on(role, gid, equipid):
    piece = role.equipment[equipid]
    if any(one["gid"] == gid and slot_of(one) == slot_of(piece) for one in role.equipment.values()):
        return {"result": HAS_EQUIPMENT}
    if role.generals[gid]["level"] < table("Rule_equip")[piece["equipType"]]["nLevel"]:
        return {"result": LEVEL_TOO_LOW}
    piece["gid"] = gid
    return {"result": 1, "equipid": equipid, "gid": gid}


@answers(42)
def take_off(role, gid, equipid):
    role.equipment[equipid]["gid"] = NOBODY
    return {"result": 1, "equipid": equipid, "gid": gid}


# ---- skills

@answers(32)
def open_slot(role, gid, _):
    general = role.generals[gid]
    spent = spend(role, KEY, SLOT_KEYS[general["skill_hole"]]) if general["skill_hole"] in SLOT_KEYS else None
    if not spent:
        return {"result": NO_ITEM}
    general["skill_hole"] += 1
    return {"result": 1, "gid": gid} | spent


@answers(37)
def learn(role, gid, skillid, place):
    role.skills[skillid] |= {"gid": gid, "pos": place}
    return {"result": 1, "gid": gid, "skillid": skillid, "pos": place}


@answers(38)
def forget(role, gid, skillid, _):
    if role.skills[skillid]["gid"] != gid:
        return {"result": NO_SUCH_SKILL}
    if role.skills[skillid]["skillType"] == COMBO:
        return {"result": COMBO_STAYS}
    spent = spend(role, KEY, 5)
    if not spent:
        return {"result": NO_ITEM}
    role.skills[skillid]["gid"] = NOBODY
    return {"result": 1, "gid": gid, "skillid": skillid} | spent


# ---- levels of skills, horses and pets

def raised(role, thing, level, kind, rules):
    """What the next level has cost; nothing when it can't be had."""
    rule = table(f"Rule_{rules}_text")[thing[kind]]
    if thing[level] >= rule["nTopLv"]:
        return None
    cost = table(f"Rule_{rules}", "nLevel")[thing[level] + 1]
    spent = spend(role, PEARL, int(cost["nProp"] * rule["fUpgrade"]), int(cost["nGold"] * rule["fUpgrade"]))
    if spent:
        thing[level] += 1
        if rules != "skill":
            thing |= {stat.lower(): int(rule["n" + stat] + rule[f"f{stat}Add"] * thing[level]) for stat in STATS}
    return spent


@answers(36)
def practise(role, skillid, _):
    spent = raised(role, role.skills[skillid], "skillLevel", "skillType", "skill")
    return {"result": 1, "skillid": skillid} | spent if spent else {"result": TOP_LEVEL}


@answers(50)
def feed_horse(role, horseid, _):
    horse = role.horses[horseid]
    spent = raised(role, horse, "level", "type", "horse")
    if not spent:
        return {"result": TOP_LEVEL}
    return {"result": 1} | {name: horse[name] for name in ("horseid", "force", "defend", "power", "speed", "gid")} | spent


@answers(154)
def feed_pet(role, petid, _):
    spent = raised(role, role.pets[petid], "level", "type", "pet")
    return {"result": 1, "petid": petid} | spent if spent else {"result": TOP_LEVEL}


# ---- horses and pets, and who has them

def given(animals, number, gid, taken):
    if any(animal["gid"] == gid for animal in animals.values()):
        return {"result": taken}
    animals[number]["gid"] = gid
    return {"result": 1, "gid": gid}


@answers(51)
def mount(role, gid, horseid):
    return {"horseid": horseid} | given(role.horses, horseid, gid, HAS_HORSE)


@answers(155)
def tame(role, gid, petid):
    return {"petid": petid} | given(role.pets, petid, gid, HAS_PET)


@answers(52)
def dismount(role, _, horseid):
    role.horses[horseid]["gid"] = NOBODY
    return {"result": 1, "horseid": horseid}


@answers(156)
def let_go(role, _, petid):
    role.pets[petid]["gid"] = NOBODY
    return {"result": 1, "petid": petid}


# ---- gems

@answers(219)
def open_socket(role, equipid, _):
    piece = role.equipment[equipid]
    spent = spend(role, KEY, SOCKET_KEYS[piece["stone_hole"]]) if piece["stone_hole"] in SOCKET_KEYS else None
    if not spent:
        return {"result": NO_ITEM}
    piece["stone_hole"] += 1
    return {"result": 1, "equipid": equipid} | spent


@answers(220)
def set_gem(role, equipid, stoneid):
    role.gems[stoneid]["equipid"] = equipid
    return {"result": 1, "equipid": equipid, "stoneid": stoneid}


@answers(221)
def remove_gem(role, equipid, stoneid, kind, _):
    kept = kind == 2
    spent = spend(role, KEY, 3 if kept else 1) if role.gems[stoneid]["equipid"] == equipid else None
    if not spent:
        return {"result": NO_ITEM}
    role.gems[stoneid]["equipid"] = NOBODY
    if not kept:
        del role.gems[stoneid]
    return {"result": 1, "equipid": equipid, "stoneid": stoneid, "kind": kind} | spent
