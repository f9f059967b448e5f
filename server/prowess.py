"""How strong a player's generals are, what battles teach them, and how others see him."""

from belongings import MAIN, STATS, WORN
from tables import rows, table
from world import MOST, now

INCENSE = 18  # whoever burns it learns more
REPUTE = 10   # of a victory
SCORE = 25    # of one in the arena
BY_BATTLES = 10  # up to this level generals rise after battles by themselves, with what pearls there are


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


def strength(role):
    return sum(sum(values(role, role.generals[gid]).values()) for gid in role.formation.values() if gid in role.generals)


def level_cost(level):
    """What raises a general to it. Whatever a victory brings is measured by the level of who was beaten."""
    return table("Rule_general", "nLevel")[level]


def teach(general, experience):
    general["experience"] = min(general.get("experience", 0) + experience, MOST)


def learn(role, experience):
    """What a battle has taught his generals, {general: how much}, as the messages tell it."""
    more = 1 + table("Rule_vip").get(role.vip, {"fExp": 0})["fExp"]
    if now() < role.own("burning").get(INCENSE, 0):
        more += table("Rule_prop")[INCENSE]["strOutput"] / 100
    gains = [{"gid": gid, "exp": int(count * more)} for gid, count in experience.items() if gid in role.generals]
    for gain in gains:
        teach(role.generals[gain["gid"]], gain["exp"])
    return gains


def title(role):
    """The row of his title, which comes with his repute. Most screens call the next number his level."""
    return sum(row["nRepute"] <= role.repute for row in rows("Rule_title")) - 1


def level(role):
    return title(role) + 1


def win(role, times=1):
    role.repute += REPUTE * times


def card(role):
    return {"nickname": role.name, "battle": strength(role), "pic": role.picture}


def player(role):
    """As a battle introduces him."""
    return role.name, role.picture, level(role)
