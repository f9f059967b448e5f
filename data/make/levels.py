#!/usr/bin/env python3
"""Writes the tables of what each level costs and allows."""

from tables import nearest, write


def running(first, factors, last_factor, levels):
    """Costs that start with some given numbers and then grow from level to level, without rounding in between."""
    costs = list(first)
    for level in range(len(first), levels):
        step = level - len(first)
        costs.append(costs[-1] * (factors[step] if step < len(factors) else last_factor))
    return costs


def building():
    gold = running([100, 300, 600, 900], [1.4, 1.3, 1.2, 1.1, 1.1, 1.1], 1.05, 50)
    write("rules/Rule_building.tsv", [{
        "nLevel": level,
        "nGold": nearest(gold[level - 1]),
        "nGeneral": 75 + level,
        "nHorse": min(39 + level, 69),
        "nPet": min(29 + level, 59),
        "nSkill": min(1000 + 500 * level, 5000),
        "nEquip": 4 * level,
        "nArtifice": 5 + level,
        "nStone": level,
    } for level in range(1, 51)])


def science():
    gold = running([500, 1000, 1500], [1.45, 1.35, 1.3, 1.25, 1.2, 1.15], 1.1, 70)
    write("rules/Rule_science.tsv", [{
        "nLevel": level,
        "nGold": nearest(gold[level - 1]),
        "nTime": nearest(gold[level - 1] / 50),
    } for level in range(1, 71)])


def belongings(name, first_gold, top_level, top_pearls):
    """Skills, horses and pets: the first upgrades cost no pearls, the last one costs the most."""
    gold = running([first_gold, 2 * first_gold, 3 * first_gold], [1.4, 1.3, 1.2, 1.1], 1.05, top_level)
    write(f"rules/{name}.tsv", [{
        "nLevel": level,
        "nGold": nearest(gold[level - 1]),
        "nProp": top_pearls * level * (level - 1) // (top_level * (top_level - 1)),
    } for level in range(1, top_level + 1)])


def general():
    """Experience for a level; soaring needs the strength of the generals that are given up for it.

    Six resting generals at level 1 are worth some 530 together at the least, so that the fiftieth soaring can be
    reached by anybody who keeps six.
    """
    slower = [1.2] * 10 + [1.15] * 10 + [1.12] * 15
    experience = running([100, 150, 300, 500, 750, 1100, 1600, 2300, 3300, 4500], slower, 1.09, 70)
    silver = running([500], [1.15] * 10, 1.08, 70)
    write("rules/Rule_general.tsv", [{
        "nLevel": level,
        "nExp": nearest(experience[level - 1]),
        "nProp": 1 + level * level // 16,
        "nFlyGold": nearest(silver[level - 1]),
        "nFlyBattle": 71 + 9 * level,
        "nFlyProp": level,
    } for level in range(1, 71)])


if __name__ == "__main__":
    building()
    science()
    belongings("Rule_skill", 2500, 30, 180)
    belongings("Rule_horse", 1000, 50, 200)
    belongings("Rule_pet", 1200, 50, 240)
    general()
