"""Players of the server's own, whom others meet in the arena and in the tournament."""

import random

import duels

NAMES = ("赤兔追风", "雨落长安", "独孤求败", "江东小霸王", "卧龙先生", "塞上孤烟", "江东小乔", "并州飞将", "常山子龙", "关山月",
         "醉卧沙场", "洛神", "长坂英雄", "白马银枪", "铁骑绕龙城", "雁门铁骑", "大漠孤烟直", "燕人在此", "锦帆贼", "青梅煮酒",
         "借东风", "隆中高卧", "西凉锦马", "虎痴", "铜雀春深", "陇上行", "八百破十万", "羽扇轻摇", "千里走单骑", "夜读春秋",
         "烽火连三月")


def rival(name, role):
    """His card and his army: always the same, and about as strong as the player who meets him."""
    dice = random.Random(name)
    level = max(1, best(role) + dice.randint(-3, 0))
    generals = dice.sample(range(73, 280), max(1, len(duels.troops(role)) - dice.randint(0, 1)))
    army = [duels.grown(pos, kind, level, dice) for pos, kind in enumerate(generals)]
    return {"nickname": name, "level": level, "pic": dice.randint(1, 26), "attr": sum(map(duels.strength, army))}, army


def best(role):
    return max(general["level"] for general in role.generals.values())


def me(role):
    return role.name, role.picture, best(role)
