"""The houses that draw offers and sell them: generals, skills, horses and pets."""

import random
from dataclasses import dataclass
from typing import Callable

from answers import answers
from belongings import STATS, add_horse, add_pet, add_skill, hire, is_full, pay, spend, take
from results import GENERALS_FULL, NO_INGOTS, NO_SILVER
from tables import rows, table
from world import ids, now

DRAWS = 10
STAY = 3600  # seconds
SELDOM = 8   # the higher, the fewer come of those who are too good for the building's level
BY_ITEM = 2  # else by ingots


@dataclass
class House:
    name: str
    building: int
    reach: str   # in the table of buildings: how good those are who come at its level
    item: int    # pays for a draw
    rules: str   # the table of what it sells
    price: str   # silver, in that table
    number: str  # what the messages call an offer's id …
    kind: str    # … and its type
    give: Callable = None  # the player gets it, under the id of the offer


WINE_BAR = House("wine bar", 1, "nGeneral", 14, "Rule_general_text", "nMoney", "wineid", "gtype")
SKILL_HALL = House("skill hall", 4, "nSkill", 25, "Rule_skill_text", "nGold", "skillid", "skill_type")
STABLE = House("stable", 2, "nHorse", 23, "Rule_horse_text", "nMoney", "horseid", "pet_type", add_horse)
PET_SHRINE = House("pet shrine", 6, "nPet", 28, "Rule_pet_text", "nGold", "petid", "pet_type", add_pet)


def drawn(role, house, is_better=False):
    """One offer. The best come seldom, and more often to a larger house."""
    kinds = sorted((row for row in rows(house.rules) if row[house.price] > 0), key=lambda row: worth(house, row))
    if is_better and "nMultiRate" not in kinds[0]:
        kinds = kinds[len(kinds) * 2 // 3:]  # their table doesn't tell which are the better ones
    reach = table("Rule_building", "nLevel")[role.buildings[house.building]][house.reach]
    weights = [row.get("nMultiRate" if is_better else "nRate", 1) * min(1, reach / worth(house, row)) ** SELDOM for row in kinds]
    return {house.number: next(ids), house.kind: random.choices(kinds, weights)[0]["nType"], "until": now() + STAY}


def worth(house, row):
    """Of a skill its price, of others what they have in all."""
    return row[house.price] if house is SKILL_HALL else sum(row["n" + stat] for stat in STATS)


def offers_of(role, house):
    """What has not run out, the newest first."""
    offers = role.own("offers").setdefault(house.name, [])
    offers[:] = [offer for offer in offers if offer["until"] >= now()]
    return offers


def listed(house, offers):
    return [{house.number: offer[house.number], house.kind: offer[house.kind], "delay": offer["until"] - now()} for offer in offers]


def draw(role, house, kind):
    paid = take(role, house.item) if kind == BY_ITEM else pay(role, ingots=table("Rule_prop")[house.item]["nMoney"])
    if not paid:
        return {"result": NO_INGOTS}
    offer = drawn(role, house)
    offers_of(role, house).insert(0, offer)
    return {"result": 1, "kind": kind, house.kind: offer[house.kind], house.number: offer[house.number]}


def draw_ten(role, house):
    """One of them is of the better kinds."""
    spent = spend(role, house.item, DRAWS)
    if not spent:
        return {"result": NO_INGOTS}
    new = [drawn(role, house, is_better=True)] + [drawn(role, house) for _ in range(DRAWS - 1)]
    for place, offer in enumerate(new):
        offer["until"] -= place
    offers_of(role, house)[:0] = new
    return {"result": 1, "arr": listed(house, new)} | spent


def bought(role, house, number):
    """The type of the offer, which is paid and gone; none when it can't be had."""
    offers = offers_of(role, house)
    offer = next((one for one in offers if one[house.number] == number), None)
    if not offer or not pay(role, table(house.rules)[offer[house.kind]][house.price]):
        return None
    offers.remove(offer)
    return offer[house.kind]


# ---- the wine bar and the skill hall

@answers(31)
def guests(role):
    return {"arr": listed(WINE_BAR, offers_of(role, WINE_BAR))}


@answers(29)
def invite(role, kind):
    reply = draw(role, WINE_BAR, kind)
    return {"gid" if name == "wineid" else name: value for name, value in reply.items()}


@answers(212)
def invite_ten(role, _):
    reply = draw_ten(role, WINE_BAR)
    reply.pop("arr", None)
    return reply


@answers(30)
def recruit(role, number, status, place):
    if not status and is_full(role):
        return {"result": GENERALS_FULL}
    kind = bought(role, WINE_BAR, number)
    if not kind:
        return {"result": NO_SILVER}
    return hire(role, kind, status, place) | {"wineid": number}


@answers(39)
def lessons(role):
    return {"arr": listed(SKILL_HALL, offers_of(role, SKILL_HALL))}


@answers(34)
def seek_lesson(role, kind):
    reply = draw(role, SKILL_HALL, kind)
    reply.pop("skillid", None)
    return reply


@answers(213)
def seek_ten_lessons(role, _):
    reply = draw_ten(role, SKILL_HALL)
    for offer in reply.get("arr", []):
        del offer["delay"]
    return reply


@answers(35)
def learn(role, numbers):
    kind = bought(role, SKILL_HALL, numbers[0])
    if not kind:
        return {"result": NO_SILVER}
    return {"result": 1, "learnid": numbers[0], "skillid": add_skill(role, kind)["skillid"], "skill_type": kind}


# ---- the stable and the pet shrine

def open_animal_house(house, lists, draws, draws_ten, sells):
    @answers(lists)
    def offers(role):
        return {"arr": listed(house, offers_of(role, house))}

    @answers(draws)
    def one(role, kind):
        return draw(role, house, kind)

    @answers(draws_ten)
    def ten(role, _):
        return draw_ten(role, house)

    @answers(sells)
    def sell(role, number):
        kind = bought(role, house, number)
        if not kind:
            return {"result": NO_SILVER}
        house.give(role, kind, number)
        return {"result": 1, house.kind: kind, house.number: number}


open_animal_house(STABLE, 49, 54, 214, 55)
open_animal_house(PET_SHRINE, 153, 158, 215, 159)
