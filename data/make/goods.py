#!/usr/bin/env python3
"""Writes the tables of what a player can own: items, equipment, gems and horses.

What they are called and what is said about them stands in words/.
"""

from tables import read, write

STATS = ["nForce", "nPower", "nDefend", "nSpeed"]
KIND_STAT = {1: "nForce", 2: "nForce", 3: "nPower", 4: "nDefend", 5: "nSpeed"}
KIND_NAMES = {1: "武力", 2: "弓武", 3: "体力", 4: "防御", 5: "闪避"}

EQUIPMENT, SKILL, GEM, MATERIAL = 6, 7, 13, -1
NOT_IN_THE_SHOP = 500

FIRST_EQUIPMENT = {1: 1001, 2: 2001, 3: 3001, 4: 4001, 5: 5101}
FIRST_GEM = {1: 5501, 2: 5601, 3: 5701, 4: 5801, 5: 5901}
FIRST_CRYSTAL = 5001
TYPES_A_LEVEL = 10

# What falls on the battlefield: pictures 1 to 5 are weapons, 6 and 7 bows, and so on, the finer the higher.
DROP_PICTURES = {1: range(1, 6), 2: range(6, 8), 3: range(8, 11), 4: range(11, 13), 5: range(13, 16)}

GEM_NAMES = {1: "红宝石", 2: "蓝宝石", 3: "绿宝石", 4: "黄宝石", 5: "紫宝石"}
GEM_PLACES = {1: "近战武器", 2: "弓箭", 3: "战盔", 4: "战甲", 5: "战靴"}
GRADES = ["九品", "八品", "七品", "六品", "五品", "四品", "三品", "二品", "一品", "极品"]


def stats_of(kind, value):
    return {stat: value if stat == KIND_STAT[kind] else 0 for stat in STATS}


def item(number, name, intro, kind, picture=None, **sold):
    return {"nType": number, "strName": name, "strIntro": intro, "nPic": picture or number, "nSeq": number,
            "nKind": kind, "nTime": 0, "strOutput": 0, "nMoney": 0, "nCanBuy": 0, "nPropKind": NOT_IN_THE_SHOP,
            "nOrder": 0, "nNotify": 0} | sold


def sold_items():
    for row in read("make/words/items.tsv"):
        rest = {field: row[field] for field in ["nTime", "strOutput", "nMoney", "nCanBuy", "nOrder"]}
        shop = 0 if row["nCanBuy"] == "1" else NOT_IN_THE_SHOP
        yield item(int(row["nType"]), row["strName"], row["strIntro"], row["nKind"], nPropKind=shop, **rest)


def skills_and_pets():
    for words, table, kind in [("skills", "Rule_skill_text", SKILL), ("pets", "Rule_pet_text", MATERIAL)]:
        names = {row["nType"]: row["strName"] for row in read(f"rules/{table}.tsv")}
        for row in read(f"make/words/{words}.tsv"):
            yield item(int(row["nType"]), names[row["nType"]], row["strIntro"], kind)


def equipment():
    """Ten types share a level's name and recipe and differ in their value."""
    for row in read("make/words/equipment.tsv"):
        kind, level = int(row["nKind"]), int(row["nLevel"])
        drops = DROP_PICTURES[kind]
        for value in range(TYPES_A_LEVEL * (level - 1) + 1, TYPES_A_LEVEL * level + 1):
            number = FIRST_EQUIPMENT[kind] + value - 1
            yield {"nType": number, "nKind": kind, "nLevel": level} | stats_of(kind, value) | {
                "strDesc": f"{KIND_NAMES[kind]}+{value}",
                "nMerge": 3 + 2 * level,
                "nMergeGold": 150 * level * (level + 1),
                "nMergeProp": FIRST_CRYSTAL + kind - 1,
                "nImage": drops[(level - 1) * len(drops) // 20],
                "nOpenLevel": 0,
            }, item(number, row["strName"], row["strIntro"], EQUIPMENT, picture=100 * kind + level)


def gems():
    for row in read("make/words/gems.tsv"):
        kind, grade = int(row["nKind"]), int(row["nGrade"])
        number, name = FIRST_GEM[kind] + grade - 1, GRADES[grade - 1] + GEM_NAMES[kind]
        value = grade * (grade + 7) // 4
        intro = f"镶入{GEM_PLACES[kind]}，{KIND_NAMES[kind]}+{value}。\\n{row['strIntro']}"
        yield {"nType": number, "nKind": kind, "strName": name} | stats_of(kind, value), item(number, name, intro, GEM)


def horses():
    """Six horses to a coat. The sixth of each coat is a legend, and each coat has its own strength."""
    leanings = [[4, 2, 2, 2], [2, 2, 2, 4], [2, 4, 2, 2], [2, 2, 4, 2], [3, 3, 2, 2]]
    for row in read("make/words/horses.tsv"):
        number = int(row["nType"])
        coat, place = divmod(number - 1, 6)
        rank = 5 * place + coat
        total = 30 + rank
        values = [total * part // 10 for part in leanings[coat]]
        values[leanings[coat].index(max(leanings[coat]))] += total - sum(values)
        yield {"nType": number, "strName": row["strName"], "strDesc": row["strDesc"], "nHorsePic": number,
               "nMoney": 1000 + 500 * rank, "fUpgrade": 1 + 0.2 * rank, "nTopLv": 50} \
            | dict(zip(STATS, values)) \
            | {stat.replace("n", "f", 1) + "Add": value / 5 for stat, value in zip(STATS, values)}


def offers():
    """What the command room sells: generals at its first two places, equipment at the third, horses at the fourth."""
    shelves = {1: ("general_text", 1), 2: ("general_text", 1), 3: ("prop", 2), 4: ("horse_text", 3)}
    for row in read("make/offers.tsv"):
        table, kind = shelves[int(row["nPos"])]
        names = {owned["nType"]: owned["strName"] for owned in read(f"rules/Rule_{table}.tsv")}
        yield {"nPos": row["nPos"], "nLevel": row["nLevel"], "nType": row["nType"], "nKind": kind,
               "strName": names[row["nType"]], "nGold": row["nGold"], "nMoney": row["nMoney"]}


if __name__ == "__main__":
    worn, worn_items = zip(*equipment())
    stones, stone_items = zip(*gems())
    write("rules/Rule_equip.tsv", worn)
    write("rules/Rule_stone.tsv", stones)
    write("rules/Rule_horse_text.tsv", list(horses()))
    items = [*sold_items(), *skills_and_pets(), *worn_items, *stone_items]
    write("rules/Rule_prop.tsv", sorted(items, key=lambda row: row["nType"]))
    write("rules/Rule_good_buy.tsv", list(offers()))
