"""Whom players meet in the arena, in the tournament and in the country war: players of the server's own, and each other."""

import math
import random
from dataclasses import replace

import armies
import prowess
from tables import rows
from world import world

NAMES = ("赤兔追风", "雨落长安", "独孤求败", "江东小霸王", "卧龙先生", "塞上孤烟", "江东小乔", "并州飞将", "常山子龙", "关山月",
         "醉卧沙场", "洛神", "长坂英雄", "白马银枪", "铁骑绕龙城", "雁门铁骑", "大漠孤烟直", "燕人在此", "锦帆贼", "青梅煮酒",
         "借东风", "隆中高卧", "西凉锦马", "虎痴", "铜雀春深", "陇上行", "八百破十万", "羽扇轻摇", "千里走单骑", "夜读春秋",
         "烽火连三月")
LORDS = {"白帝孤城": 222, "柴桑水师": 228, "剑阁铁壁": 218}  # of the country war, and the cities where they begin

WEAKEST, STRONGEST = 0.9, 1.15        # measured by the player
IF_BEATEN, IF_VICTORIOUS = 1.08, 0.93  # what they make of it: who does no more than others wins about every second time
TEACHES = 0.9                         # … if whoever was beaten has so much of their strength


def pace(role):
    """How strong they are, measured by him. Who has become stronger feels it until they have trained as well."""
    own = prowess.strength(role)
    return min(max(role.own("others", lambda: own * WEAKEST) / max(1, own), WEAKEST), STRONGEST)


def train(role, is_beaten, strength=math.inf):
    """He has beaten one of them or somebody else of this strength, or lost."""
    if is_beaten and strength < prowess.strength(role) * pace(role) * TEACHES:
        return
    role.others = prowess.strength(role) * pace(role) * (IF_BEATEN if is_beaten else IF_VICTORIOUS)


def talent(name):
    """Most are alike. A few are better, so that everybody finds one who is stronger than he."""
    return 0.96 + 0.2 * random.Random(name).random() ** 4


def rival(name, role):
    """His card and his army: always the same, each general about as strong as the player's at that place."""
    dice, own = random.Random(name), armies.troops(role) or [armies.Troop(0, role.name, role.captain)]
    best, part, known = max(general["level"] for general in role.generals.values()), talent(name) * pace(role), world.named(name)
    army = [armies.grown(pos, kind, max(1, best - dice.randint(0, 3)), dice, [troop.armtype for troop in own])
            for pos, kind in enumerate(dice.sample(range(73, 280), len(own)))]
    army = [alike(troop, other, part) for troop, other in zip(army, own)]
    level, picture = min(max(1, prowess.level(role) + dice.randint(-2, 1)), len(rows("Rule_title"))), dice.randint(1, 26)
    if known:
        level, picture = prowess.level(known), known.picture
    return {"nickname": name, "level": level, "pic": picture, "attr": int(prowess.strength(role) * part)}, army


def alike(troop, other, part):
    """He knows no more skills than the other, and has no pet when that one has none."""
    equal = armies.scaled(troop, part * armies.might([other]) / armies.might([troop]))
    return replace(equal, skills=troop.skills[:len(other.skills)], pet=troop.pet if other.pet else 0)


def is_rival(name):
    """Most of them have a name only, which somebody else may bear."""
    return name in LORDS or (name in NAMES and not world.named(name))


def strength_for(role):
    """How strong this player finds others."""
    usual = prowess.strength(role) * pace(role)
    return lambda other: int(usual * talent(other.name)) if is_rival(other.name) else prowess.strength(other)


def strength_for_all():
    """As the strongest player finds others: everybody reads the same ranking."""
    return strength_for(max((role for (server, _), role in world.roles.items() if server), key=prowess.strength))


def opponent(name, role):
    """The card and the army of whoever bears this name; no army when nobody does, or when he can't fight."""
    if is_rival(name):
        return rival(name, role)
    other = world.named(name)
    if not other or other is role:
        return {}, []
    return {"nickname": name, "level": prowess.level(other), "pic": other.picture, "attr": prowess.strength(other)}, armies.troops(other)
