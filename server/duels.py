"""Battles turn by turn, between any two formations. Clients show them as they are told: round by round (234, 207), or
in one report (89, 197, 202).

    python3 server/duels.py 500    # that many at random, a line of JSON for each, to try the client with
"""

import json
import random
import sys

from armies import GENERAL_COUNTS, Troop
from tables import table

TEAM, TOURNAMENT, ARENA, GOVERNOR = 1, 3, 4, 5
WON, LOST = 1, 2         # of the attacker
ON_THE_FIELD = 3         # troops of a side; the others wait
OPENING = 4.5            # seconds, until a client shows the first round
LONGEST = 30             # rounds; the defender has held out then
HEALING_PETS = 851, 856, 858, 860, 862, 865, 868, 877


class Fight:
    """Whoever stands in front is struck. The lives stay with the troops: who has won may fight on."""

    def __init__(self, attackers, defenders, dice=random):
        self.armies, self.dice = (attackers, defenders), dice
        self.sides = tuple([troop.record() for troop in army if troop.life > 0] for army in self.armies)  # as they began
        self.rounds = []  # of actions
        self.judge()

    def judge(self):
        self.is_over = len(self.rounds) == LONGEST or not all(map(standing, self.armies))
        self.result = LOST if standing(self.armies[1]) else WON

    def round(self):
        actions = []
        order = sorted(((troop, side) for side in (0, 1) for troop in standing(self.armies[side])), key=lambda one: -one[0].speed)
        for troop, side in order:
            if troop.life > 0 and standing(self.armies[1 - side]):
                actions.append(act(troop, side, standing(self.armies[1 - side])[0], self.dice))
        self.rounds.append(actions)
        self.judge()
        return actions

    def finish(self):
        while not self.is_over:
            self.round()

    def front(self, side):
        """Who is struck next there; none once it is over."""
        return None if self.is_over else standing(self.armies[side])[0]


def fight(attackers, defenders, dice=random):
    duel = Fight(attackers, defenders, dice)
    duel.finish()
    return duel


def standing(side):
    return [troop for troop in side if troop.life > 0][:ON_THE_FIELD]


def act(troop, side, target, dice):
    """He strikes whoever stands in front, and nobody else: of an action that strikes more, a client shows the rest later."""
    chance = dice.random()
    action = {"side": side, "pos": troop.pos, "life": troop.life, "target": target.pos, "target_life": target.life}
    if troop.pet in HEALING_PETS and chance < 0.15:
        return action | {"way": "pet", "type": troop.pet, "hits": {troop.pos: troop.heal(troop.whole // 5)}}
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


def told(number, actions):
    """Message 207, of a round."""
    return {"curr_bound": number, "arr": [acted(action) for action in actions]}


def seconds(actions):
    """About how long a client shows a round. Who has fallen makes room for the next."""
    return sum((1 if one["way"] == "normal" else 1.4) + 0.5 * (one["hits"].get(one["target"], 0) >= one["target_life"])
               for one in actions)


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
    return {"fights": [{"begin": begin(kind, attacker, defender, duel), "rounds": [told(*one) for one in enumerate(duel.rounds, 1)]}
                       for attacker, duel in zip(attackers, duels)],
            "report": report(kind, attackers, defender, duels)}


if __name__ == "__main__":
    for seed in range(int(sys.argv[1])):
        print(json.dumps(example(random.Random(seed))))
