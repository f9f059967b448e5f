#!/usr/bin/env python3
"""Writes the generals. Who they are, how strong and with which figure, stands in words/generals.tsv, in their order."""

from tables import nearest, read, write

ARCHERS = {1, 7, 8}
LAST_WOMAN = 6  # figures from 1 on

# Hundredths of the total that go to power, force and defence; the rest is speed.
STURDY, FIERCE, NIMBLE, STEADY = (45, 28, 15), (42, 33, 13), (41, 29, 13), (44, 27, 16)
BUILDS = {
    STURDY: {12, 13, 17, 22, 24},
    FIERCE: {3, 4, 15, 16, 18, 25, 26},
    NIMBLE: {1, 5, 6, 7, 8, 21, 23},
    STEADY: {2, 9, 10, 11, 14, 19, 20},
}

# For each star, from its weakest general to its strongest: silver, nRate and nMultiRate.
STARS = {
    1: [(963, 1414), (10, 10), (0, 0)],
    2: [(1381, 1943), (19, 9), (0, 0)],
    3: [(1902, 2570), (16, 8), (0, 0)],
    4: [(2569, 3476), (14, 7), (9, 0)],
    5: [(3271, 4569), (11, 6), (13, 8)],
    6: [(4450, 5637), (9, 5), (11, 7)],
    7: [(5522, 7317), (7, 4), (9, 5)],
    8: [(6945, 8870), (5, 3), (7, 4)],
    9: [(8446, 10531), (3, 2), (5, 3)],
    10: [(10058, 11793), (2, 1), (3, 3)],
}


# Those whom a new player meets first are weighed one by one: their values, silver, nRate and nMultiRate.
FIRST_MET = {
    1: [(33, 18, 14, 10), 1015, 10, 0],
    284: [(57, 48, 20, 20), 10531, 2, 3],
    289: [(60, 39, 23, 25), 10485, 2, 3],
    294: [(61, 51, 19, 17), 11734, 1, 3],
    298: [(59, 50, 18, 22), 11597, 1, 3],
    300: [(60, 51, 18, 20), 11793, 1, 3],
}

# In one thing nobody equals them, for better or worse: power, force, defence and speed.
EXTRAORDINARY = {
    75: (41, 31, 9, 12),    # 潘凤 rode out and was dead
    89: (45, 16, 19, 16),   # 管宁 never touched a weapon
    104: (27, 25, 22, 25),  # 曹冲 was a sickly child
    216: (62, 40, 18, 7),   # no horse could carry 董卓 any more
    238: (48, 36, 17, 32),  # nobody ever laid hands on 左慈
    242: (57, 36, 29, 12),  # 郝昭 held his walls against 诸葛亮
    287: (70, 45, 20, 11),  # 许褚 dragged oxen by the tail
}


def stats(number, figure, total):
    """Neighbours of one build differ a little: what one has in force, the other has in power."""
    if number in EXTRAORDINARY:
        return dict(zip(("nPower", "nForce", "nDefend", "nSpeed"), EXTRAORDINARY[number]))
    power, force, defend = next(build for build, figures in BUILDS.items() if figure in figures)
    lean = number % 5 - 2
    values = {"nPower": nearest(total * power / 100) - lean, "nForce": nearest(total * force / 100) + lean,
              "nDefend": nearest(total * defend / 100)}
    return values | {"nSpeed": total - sum(values.values())}


def general(number, row):
    figure, total = int(row["nHeadPic"]), int(row["nTotal"])
    star = (total - 66) // 8
    weakest, strongest = max(75, 66 + 8 * star), min(149, 73 + 8 * star)
    place = (total - weakest) / (strongest - weakest)
    silver, rate, multi_rate = (nearest(first + (last - first) * place) for first, last in STARS[star])
    values = stats(number, figure, total)
    if number in FIRST_MET:
        weighed, silver, rate, multi_rate = FIRST_MET[number]
        values = dict(zip(values, weighed))
    return {
        "strName": row["strName"],
        "nType": number,
        "nSex": 2 if figure <= LAST_WOMAN else 1,
        "nRate": rate,
        "nMultiRate": multi_rate,
        "fUpgrade": round(total / 75, 2),
    } | values | {
        "nTotal": total,
        "fPowerAdd": values["nPower"] / 5,
        "fForceAdd": values["nForce"] / 5,
        "fDefendAdd": values["nDefend"] / 10,
        "fSpeedAdd": values["nSpeed"] / 10,
        "nHeadPic": figure,
        "nFlyTopLv": 50,
        "nTopLv": 70,
        "nStar": star,
        "nCountry": row["nCountry"],
        "nMoney": silver,
        "nAttackType": 2 if figure in ARCHERS else 1,
        "nSkill": -1,
        "strIntro": row["strIntro"],
    }


if __name__ == "__main__":
    write("rules/Rule_general_text.tsv",
          [general(number, row) for number, row in enumerate(read("make/words/generals.tsv"), 1)])
