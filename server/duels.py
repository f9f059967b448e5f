"""Battles turn by turn, between any two formations. They are fought at once; the client shows them afterwards, told
in messages as they go (234, 207) or in one report (89, 197, 202).

    python3 server/duels.py 500    # that many at random, a line of JSON for each, to try the client with
"""

import json
import random
import sys
from dataclasses import dataclass

from armies import GENERAL_COUNTS, Troop
from tables import table

TEAM, TOURNAMENT, ARENA, GOVERNOR = 1, 3, 4, 5
WON, LOST = 1, 2         # of the attacker
ON_THE_FIELD = 3         # troops of a side; the others wait
LONGEST = 30             # rounds; the defender has held out then
HEALING_PETS = 851, 856, 858, 860, 862, 865, 868, 877


@dataclass
class Duel:
    sides: tuple   # the records of both, as they began
    rounds: list   # of actions
    result: int


def fight(attackers, defenders, dice=random):
    """Whoever stands in front is struck. The lives stay with the troops: who has won may fight on."""
    sides = attackers, defenders
    records = tuple([troop.record() for troop in side if troop.life > 0] for side in sides)
    rounds = []
    while all(map(standing, sides)) and len(rounds) < LONGEST:
        rounds.append([])
        order = sorted(((troop, side) for side in (0, 1) for troop in standing(sides[side])), key=lambda one: -one[0].speed)
        for troop, side in order:
            if troop.life > 0 and standing(sides[1 - side]):
                rounds[-1].append(act(troop, side, standing(sides[1 - side])[0], dice))
    return Duel(records, rounds, LOST if standing(defenders) else WON)


def standing(side):
    return [troop for troop in side if troop.life > 0][:ON_THE_FIELD]


def act(troop, side, target, dice):
    """He strikes whoever stands in front, and nobody else: of an action that strikes more, a client shows the rest later."""
    chance = dice.random()
    action = {"side": side, "pos": troop.pos, "life": troop.life, "target": target.pos, "target_life": target.life}
    if troop.pet in HEALING_PETS and chance < 0.15:
        heals = min(troop.whole - troop.life, troop.whole // 5)
        troop.life += heals
        return action | {"way": "pet", "type": troop.pet, "hits": {troop.pos: heals}}
    if troop.pet and chance < 0.15:
        way, kind, strength = "pet", troop.pet, 1.4
    elif troop.skills and chance < 0.45:
        way, kind, strength = "skill", dice.choice(troop.skills), 1.7
    else:
        way, kind, strength = "normal", 0, 1
    damage = blow(troop, target, strength, dice)
    target.life = max(0, target.life - damage)
    return action | {"way": way, "type": kind, "hits": {target.pos: damage}}


def blow(troop, other, strength, dice):
    """Force and soldiers strike, against defence; equals bear two or three. The quicker one evades."""
    if dice.random() < min(0.3, 0.08 * other.speed / max(1, troop.speed)):
        return 0
    damage = 0.7 * (troop.soldiers + GENERAL_COUNTS) * (20 + troop.force)
    share = troop.force / (troop.force + other.defend) * (0.4 + 0.6 * troop.life / troop.whole)
    return max(1, int(damage * share * strength * dice.uniform(0.6, 1.4)))


# ---- as it is told

def begin(kind, attacker, defender, duel):
    """Message 234. A player is (name, picture, level); of a stage the level is its number."""
    names = ("Nickname", "Pic", "Level")
    return {"kind": kind, "atkGenArr": duel.sides[0], "defGenArr": duel.sides[1]} | {
        side + name: value for side, player in (("atk", attacker), ("def", defender)) for name, value in zip(names, player)}


def rounds(duel):
    """The messages 207."""
    return [{"curr_bound": number, "arr": [acted(action) for action in actions]}
            for number, actions in enumerate(duel.rounds, 1)]


def live(kind, attacker, defender, duel):
    """The messages that show it as it goes: (number, what it says)."""
    return [(234, begin(kind, attacker, defender, duel)), *((207, one) for one in rounds(duel))]


def seconds(duel):
    """About how long a client shows it."""
    return 12 + 1.2 * sum(map(len, duel.rounds))


def common(action):
    return {"attack_kind": action["side"], "attack_pos": action["pos"], "defend_pos": action["target"],
            "attack_life": action["life"], "defend_life": action["target_life"]}


def acted(action):
    hits = [{"pos": pos, "damage": damage} for pos, damage in action["hits"].items()]
    return common(action) | {
        "normal": lambda: {"normalArr": [{"damage": hit["damage"]} for hit in hits]},
        "skill": lambda: {"countArr": [{"skillNum": hits}], "skill_type": action["type"]},
        "pet": lambda: {"petGenArr": hits, "pet_type": action["type"]}}[action["way"]]()


def stored(action):
    hits = action["hits"]
    return common(action) | {
        "normal": lambda: {"damage": list(hits.values())},
        "skill": lambda: {"skills": {"type": action["type"], "count": 1, "damage": [hits]}},
        "pet": lambda: {"pets": {"type": action["type"], "damage": hits}}}[action["way"]]()


def report(kind, attackers, defender, duels, prop=None, resource=None):
    """What the messages 89, 197 and 202 hold: several attackers may have come one after the other."""
    def formation(records):
        return {record["pos"]: record for record in records}
    players = {name: level for name, _, level in [*attackers, defender]}
    return {
        "war_seq": [{"attack_name": attacker[0], "attack_pic": attacker[1], "attack_formation": formation(duel.sides[0]),
                     "defend_name": defender[0], "defend_pic": defender[1], "defend_formation": formation(duel.sides[1]),
                     "war_process": {number: [stored(action) for action in actions]
                                     for number, actions in enumerate(duel.rounds, 1)}}
                    for attacker, duel in zip(attackers, duels)],
        "war_result": {"type": kind, "result": duels[-1].result, "prop": {"0": {"0": prop or {}}},
                       "resource": {"0": {"0": resource}} if resource else {}},
        "info": {str(number): [name, level] for number, (name, level) in enumerate(players.items(), 1)},
    }


# ---- at random

def anybody(dice):
    """A formation as a player might have it."""
    generals = table("Rule_general_text")
    return [Troop(pos, generals[kind]["strName"], kind, dice.randint(1, 70), dice.choice(list(table("Rule_arm"))),
                  dice.randint(0, 17), *(dice.randint(20, 400) for _ in range(4)), dice.randint(0, 30),
                  dice.sample(range(805, 821), dice.randint(0, 2)), dice.choice([0, dice.randint(851, 881)]))
            for pos, kind in zip(sorted(dice.sample(range(9), dice.randint(1, 7))), dice.choices(list(generals), k=9))]


def example(dice):
    kind = dice.choice((TEAM, TOURNAMENT, ARENA, GOVERNOR))
    defenders, defender = anybody(dice), ("守将", 1, 10001 if kind == TEAM else 30)
    attackers, duels = [], []
    while not duels or (len(duels) < 3 and duels[-1].result == LOST and dice.random() < 0.3):
        attackers.append((f"先锋{len(duels) + 1}", 2, 30))
        duels.append(fight(anybody(dice), defenders, dice))
    return {"fights": [{"begin": begin(kind, attacker, defender, duel), "rounds": rounds(duel)}
                       for attacker, duel in zip(attackers, duels)],
            "report": report(kind, attackers, defender, duels)}


if __name__ == "__main__":
    for seed in range(int(sys.argv[1])):
        print(json.dumps(example(random.Random(seed))))
