"""The war between the countries: who stands in which city, and who holds it."""

import duels
import rivals
from answers import answers, plays, push
from belongings import strength
from results import NO_WAR_NOW
from tables import rows
from world import now, world

TAKEN, LOST, PASSED = 1, 2, 3
DAY, CAPITAL = 24 * 3600, 4
COUNTRIES = {"魏": 1, "吴": 2, "蜀": 3}
CITIES = {row["name"]: row for row in rows("Rule_CountryWarPoint")}
NAMES = {row["index"]: name for name, row in CITIES.items()}
holds = {}  # city → (who holds it, since when)


def city_of(role):
    capital = next(row["index"] for row in CITIES.values() if row["lv"] == CAPITAL and COUNTRIES[row["country"]] == role.country)
    return role.own("city", lambda: capital)


def held_by(role):
    return next((city for city, (holder, _) in holds.items() if holder is role), None)


def tell_others(role, city):
    for one in list(world.roles.values()):
        if one is not role:
            push(one, 203, {"nickname": role.name, "level": city})


@answers(181, 182)
def come_or_go(role):
    return {"result": 1}


@answers(199)
def all_holds(role):
    return {"curr_level": city_of(role), "captueArr": [
        {"halvexLevel": city, "nickname": holder.name, "playLevel": rivals.best(holder), "battle": strength(holder),
         "country": holder.country, "stime": max(0, since + DAY - now())} for city, (holder, since) in holds.items()]}


@answers(200)
def take(role, city):
    """The server fights for it when somebody of another country governs there."""
    here = city_of(role)
    if city != here and NAMES[city] not in CITIES[NAMES[here]]["linkArr"].split("|"):
        return {"result": NO_WAR_NOW}
    holder = holds.get(city, (None, 0))[0]
    if holder and holder.country == role.country and holder is not role:
        role.city = city
        return {"result": 1, "war_result": PASSED}
    if holder and holder is not role and not beats(role, holder):
        return {"result": 1, "war_result": LOST}
    role.city = city
    holds[city] = role, now()
    tell_others(role, city)
    return {"result": 1, "war_result": TAKEN}


def beats(role, holder):
    """They fight before the answer comes; both are told how."""
    own, others = duels.troops(role), duels.troops(holder)
    if not others or not own:
        return bool(own)
    duel = duels.fight(own, others)
    role.fought()
    for message in duels.live(duels.GOVERNOR, rivals.me(role), rivals.me(holder), duel):
        push(role, *message)
    return duel.result == duels.WON


@answers(201)
def give_up(role):
    if city := held_by(role):
        del holds[city]
        tell_others(role, 0)
    return {"result": 1, "level": city_of(role)}


@plays("白帝孤城", captain=25)
def governor(self, number, news):
    """He has held Jiangling since yesterday."""


holds[222] = world.named("白帝孤城"), now() - 3661
world.named("白帝孤城").country = 3
