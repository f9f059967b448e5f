#!/usr/bin/env python3
"""The riddles of the solo levels, and the shrines' riddles, which are the same ones for silver.

words/riddles.tsv has one a line, in the order of the levels: "|" parts the story from the question, and the wrong
answers; a right answer that is a sum is worked out here.
"""

from random import Random

from tables import read, write

SHRINES = (7, 8, 9, 10, 12)
A_SHRINE = 13
PRIZES = (1, 5001, 2, 5002, 12, 5003, 3, 5004, 22, 5005)
# On which button the right answer stands.
PLACES = [1, 2, 3, 4] * 14 + [1, 2, 3] * 3 + [3]
Random(66).shuffle(PLACES)


def quiz(level, riddle):
    place = PLACES[level - 1]
    is_sum = riddle["right"][0] in "0123456789(["
    answers = riddle["wrong"].split("|")
    answers.insert(place - 1, str(eval(riddle["right"])) if is_sum else riddle["right"])
    return {
        "nLevel": level,
        "strTitle": riddle["strTitle"],
        "strContent": riddle["strContent"].replace("|", "<br>"),
        "strExplain": riddle["strExplain"],
        **{f"strItem{i}": answer for i, answer in enumerate(answers, 1)},
        "nAnswer": place,
        "strPic": 0,
    }


def shrine_riddle(question, costs, factors):
    number = question["nLevel"]
    shrine, level = SHRINES[(number - 1) // A_SHRINE], (number - 1) % A_SHRINE + 1
    another_try = costs[level + 1] * factors[shrine]
    return {
        "nType": number,
        "nBuilding": shrine,
        "nLevel": level,
        "strTitle": question["strTitle"],
        "strContent": question["strContent"],
        **{f"strItem{i}": question[f"strItem{i}"] for i in range(1, 5)},
        "strExplain": question["strExplain"],
        "nGold": int(another_try * 3 / 100 + 1) * 100,  # well above two tries: the game knows a right answer by it
        "nProp": PRIZES[number % len(PRIZES)],
    }


def main():
    questions = [quiz(level, riddle) for level, riddle in enumerate(read("make/words/riddles.tsv"), 1)]
    write("rules/Rule_npc_question.tsv", questions)
    costs = {int(row["nLevel"]): int(row["nGold"]) for row in read("rules/Rule_building.tsv")}
    factors = {int(row["nType"]): float(row["fUpgrade"]) for row in read("rules/Rule_building_text.tsv")}
    write("rules/Rule_building_question.tsv",
          [shrine_riddle(question, costs, factors) for question in questions[:A_SHRINE * len(SHRINES)]])


if __name__ == "__main__":
    main()
