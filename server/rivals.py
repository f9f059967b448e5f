"""Whom players meet in the arena and in the tournament: players of the server's own, and each other."""

import random

import armies
import prowess
from world import world

NAMES = ("赤兔追风", "雨落长安", "独孤求败", "江东小霸王", "卧龙先生", "塞上孤烟", "江东小乔", "并州飞将", "常山子龙", "关山月",
         "醉卧沙场", "洛神", "长坂英雄", "白马银枪", "铁骑绕龙城", "雁门铁骑", "大漠孤烟直", "燕人在此", "锦帆贼", "青梅煮酒",
         "借东风", "隆中高卧", "西凉锦马", "虎痴", "铜雀春深", "陇上行", "八百破十万", "羽扇轻摇", "千里走单骑", "夜读春秋",
         "烽火连三月")

WEAKEST, STRONGEST = 0.94, 1.25          # measured by the player
IF_BEATEN, IF_VICTORIOUS = 1.03, 0.94    # what they make of it; so a good player wins two of three


def pace(role):
    """How strong they are, measured by him. Who has become stronger feels it until they have trained as well."""
    own = prowess.strength(role)
    return min(max(role.own("others", lambda: own * WEAKEST) / max(1, own), WEAKEST), STRONGEST)


def train(role, is_beaten):
    """He has beaten one of them, or lost."""
    role.others = prowess.strength(role) * pace(role) * (IF_BEATEN if is_beaten else IF_VICTORIOUS)


def rival(name, role):
    """His card and his army: always the same, and about as strong as the player who meets him."""
    dice, own = random.Random(name), armies.troops(role)
    best, part = max(general["level"] for general in role.generals.values()), dice.uniform(0.9, 1.08) * pace(role)
    kinds = dice.sample(range(73, 280), max(1, len(own)))
    soldiers = [troop.armtype for troop in own] or [1]
    army = [armies.grown(pos, kind, max(1, best - dice.randint(0, 3)), dice, soldiers) for pos, kind in enumerate(kinds)]
    if own:
        share = part * armies.might(own) / armies.might(army)
        army = [armies.scaled(troop, share) for troop in army]
    return {"nickname": name, "level": max(1, prowess.level(role) + dice.randint(-2, 1)), "pic": dice.randint(1, 26),
            "attr": int(prowess.strength(role) * part)}, army


def opponent(name, role):
    """The card and the army of whoever bears this name; no army when nobody does, or when he can't fight."""
    other = world.named(name)
    if not other and name in NAMES:
        return rival(name, role)
    if not other or other is role:
        return {}, []
    return {"nickname": name, "level": prowess.level(other), "pic": other.picture, "attr": prowess.strength(other)}, armies.troops(other)
