"""Who fights in battles turn by turn: generals with their soldiers, and all that makes them strong."""

from dataclasses import dataclass, field, replace

from belongings import STATS
from prowess import values
from tables import table
from world import LED

GENERAL_COUNTS = 13  # soldiers
SHRINES = {"defend": 10, "power": 9, "speed": 8}
SHRINES_OF_FORCE = {1: 7, 2: 12}  # by the general's way to fight
VIP = {"force": "fAttack", "power": "fPower"}
SOLDIERS = {"force": "nAttackAdd", "defend": "nDefendAdd", "power": "nPowerAdd", "speed": "nSpeedAdd"}


@dataclass
class Troop:
    """A general with his soldiers."""
    pos: int
    name: str
    kind: int
    level: int = 1
    armtype: int = 1
    soldiers: int = LED
    force: int = 50
    defend: int = 50
    power: int = 50
    speed: int = 50
    horse: int = 0
    skills: list = field(default_factory=list)
    pet: int = 0

    def __post_init__(self):
        self.life = self.whole = (self.soldiers + GENERAL_COUNTS) * (20 + self.power)

    def heal(self, life):
        """Gives how much of it he lacked."""
        healed = min(self.whole - self.life, life)
        self.life += healed
        return healed

    def record(self):
        return {"pos": self.pos, "name": self.name, "type": self.kind, "armtype": self.armtype,
                "armnum": self.soldiers + GENERAL_COUNTS, "life": self.life, "horsetype": self.horse}


def with_soldiers(stats, kind, learnt):
    """A general's values and a third of his soldiers', who have been taught so many levels of their science."""
    rule, growth = table("Rule_arm")[kind], 1 + 0.1 * learnt
    return {stat: int(value + rule[SOLDIERS[stat]] * growth / 3) for stat, value in stats.items()}


def blessed(stats, role, way):
    """With what the shrines, each riddle solved there and his VIP level add, in whole percents."""
    shrines, gifts = SHRINES | {"force": SHRINES_OF_FORCE[way]}, table("Rule_vip").get(role.vip, {})

    def percent(stat):
        shrine = shrines[stat]
        growth = role.buildings[shrine] * table("Rule_building_text")[shrine]["fOutput"]
        solved = sum(table("Rule_building_question")[riddle]["nBuilding"] == shrine for riddle in role.riddles)
        return int(growth * 100) + solved + int(gifts.get(VIP.get(stat), 0) * 100)
    return {stat: value * (100 + percent(stat)) // 100 for stat, value in stats.items()}


def troops(role):
    """Who fights for a player: the generals of his formation who lead soldiers."""
    return [troop_of(role, place, role.generals[gid]) for place, gid in sorted(role.formation.items())
            if gid in role.generals and role.generals[gid]["armnum"]]


def troop_of(role, place, general):
    def his(things, kind):
        return [thing[kind] for thing in things.values() if thing["gid"] == general["gid"]]

    kind, way = general["armtype"], table("Rule_general_text")[general["type"]]["nAttackType"]
    learnt = role.sciences.get(kind, {"level": 0})["level"]
    return Troop(place, general["name"], general["type"], general["level"], kind, general["armnum"],
                 **with_soldiers(blessed(values(role, general), role, way), kind, learnt),
                 horse=sum(his(role.horses, "type")), pet=sum(his(role.pets, "type")),
                 skills=[skill for skill in his(role.skills, "skillType") if skill >= 805])


def grown(pos, kind, level, dice, soldiers, learnt=0):
    """A general of the server's own, with soldiers of one of these kinds."""
    rule, led = table("Rule_general_text")[kind], dice.choice(soldiers)
    stats = {stat.lower(): int(rule["n" + stat] + rule[f"f{stat}Add"] * level) for stat in STATS}
    return Troop(pos, rule["strName"], kind, level, led, **with_soldiers(stats, led, learnt), horse=dice.randint(1, 30),
                 skills=dice.sample(range(805, 821), min(level // 5 + 1, 2)), pet=dice.randint(851, 881) if level > 5 else 0)


def scaled(troop, share):
    return replace(troop, **{stat: max(1, int(getattr(troop, stat) * share)) for stat in SOLDIERS})


def might(army):
    return sum(getattr(troop, stat) for troop in army for stat in SOLDIERS)
