"""Battles turn by turn, between any two formations. They are fought at once; the client shows them afterwards, told
in messages as they go (234, 207) or in one report (89, 197, 202).

    python3 server/duels.py 500    # that many at random, a line of JSON for each, to try the client with
"""

import json
import random
import sys
from dataclasses import dataclass, field

from belongings import values
from tables import table

TEAM, TOURNAMENT, ARENA, GOVERNOR = 1, 3, 4, 5
WON, LOST = 1, 2         # of the attacker
GENERAL_COUNTS = 13      # soldiers
LED_BY_OTHERS = 10       # soldiers, too: as many as a new general has
ON_THE_FIELD = 3         # troops of a side; the others wait
LONGEST = 30             # rounds; the defender has held out then
HEALING_PETS = 851, 856, 858, 860, 862, 865, 868, 877


@dataclass
class Troop:
    """A general with his soldiers."""
    pos: int
    name: str
    kind: int
    level: int = 1
    armtype: int = 1
    soldiers: int = 10
    force: int = 50
    defend: int = 50
    power: int = 50
    speed: int = 50
    horse: int = 0
    skills: list = field(default_factory=list)
    pet: int = 0

    def __post_init__(self):
        self.life = self.whole = (self.soldiers + GENERAL_COUNTS) * (20 + self.power)

    def record(self):
        return {"pos": self.pos, "name": self.name, "type": self.kind, "armtype": self.armtype,
                "armnum": self.soldiers + GENERAL_COUNTS, "life": self.life, "horsetype": self.horse}


def grown(pos, kind, level, dice):
    """A general of that level, with soldiers."""
    rule = table("Rule_general_text")[kind]
    stats = [int(rule["n" + stat] + rule[f"f{stat}Add"] * level) for stat in ("Force", "Defend", "Power", "Speed")]
    return Troop(pos, rule["strName"], kind, level, dice.choice((1, 2, 3)), LED_BY_OTHERS, *stats, dice.randint(1, 30),
                 dice.sample(range(805, 821), min(level // 5 + 1, 2)), dice.randint(851, 881) if level > 5 else 0)


def strength(troop):
    return troop.force + troop.defend + troop.power + troop.speed


def troops(role):
    """Who fights for a player: the generals of his formation who lead soldiers."""
    found = []
    for place, gid in sorted(role.formation.items()):
        one = role.generals.get(gid)
        if not one or not one["armnum"]:
            continue
        worn = {name: next((thing for thing in things.values() if thing["gid"] == gid), {})
                for name, things in (("horse", role.horses), ("pet", role.pets))}
        found.append(Troop(
            place, one["name"], one["type"], one["level"], one["armtype"], one["armnum"], **values(role, one),
            horse=worn["horse"].get("type", 0), pet=worn["pet"].get("type", 0),
            skills=[skill["skillType"] for skill in role.skills.values() if skill["gid"] == gid and skill["skillType"] >= 805]))
    return found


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
                rounds[-1].append(act(troop, side, standing(sides[side]), standing(sides[1 - side]), dice))
    return Duel(records, rounds, LOST if standing(defenders) else WON)


def standing(side):
    return [troop for troop in side if troop.life > 0][:ON_THE_FIELD]


def act(troop, side, own, others, dice):
    action = {"side": side, "pos": troop.pos, "life": troop.life, "target": others[0].pos, "target_life": others[0].life,
              "way": "normal", "type": 0}
    chance = dice.random()
    if troop.pet in HEALING_PETS and chance < 0.15:
        hits = [(one, -heal(one)) for one in own]
        action.update(way="pet", type=troop.pet)
    elif troop.pet and chance < 0.15:
        hits = [(others[0], blow(troop, others[0], 1.2, dice))]
        action.update(way="pet", type=troop.pet)
    elif troop.skills and chance < 0.45:
        hits = [(one, blow(troop, one, 1.3, dice)) for one in others[:2]]
        action.update(way="skill", type=dice.choice(troop.skills))
    else:
        hits = [(others[0], blow(troop, others[0], share, dice)) for share in ((1,) if chance < 0.8 else (0.7, 0.5))]
    action["hits"] = [(one.pos, abs(damage)) for one, damage in hits]
    for one, damage in hits:
        one.life = max(0, one.life - damage)
    return action


def heal(troop):
    return min(troop.whole - troop.life, troop.whole // 5)


def blow(troop, other, strength, dice):
    """Force and soldiers strike, against defence; equals bear two or three."""
    if dice.random() < 0.08:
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
    hits = [{"pos": pos, "damage": damage} for pos, damage in action["hits"]]
    return common(action) | {
        "normal": lambda: {"normalArr": [{"damage": hit["damage"]} for hit in hits]},
        "skill": lambda: {"countArr": [{"skillNum": hits}], "skill_type": action["type"]},
        "pet": lambda: {"petGenArr": hits, "pet_type": action["type"]}}[action["way"]]()


def stored(action):
    hits = dict(action["hits"])
    return common(action) | {
        "normal": lambda: {"damage": [damage for _, damage in action["hits"]]},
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
        print(json.dumps(example(random.Random(seed)), ensure_ascii=False))
