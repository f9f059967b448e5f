"""The war between the countries: who stands in which city, and who holds it."""

import armies
import duels
import prowess
from answers import answers, later, plays, push
from answers.news import FESTIVAL_ENDS
from answers.player import tell_standing
from results import NO_WAR_NOW
from tables import rows
from world import now, world

TAKEN, LOST, PASSED = 1, 2, 3
DAY, CAPITAL = 24 * 3600, 4
COUNTRIES = {"魏": 1, "吴": 2, "蜀": 3}
CITIES = {row["name"]: row for row in rows("Rule_CountryWarPoint")}
NAMES = {row["index"]: name for name, row in CITIES.items()}


def city_of(role):
    capital = next(row["index"] for row in CITIES.values() if row["lv"] == CAPITAL and COUNTRIES[row["country"]] == role.country)
    return role.own("city", lambda: capital)


def hold_of(role):
    """The one city that he governs, and since when; 0 is none."""
    return role.own("hold", lambda: (0, 0))


def governor_of(city):
    return next((one for one in world.roles.values() if hold_of(one)[0] == city), None)


def tell_others(role, city):
    for one in list(world.roles.values()):
        if one is not role:
            push(one, 203, {"nickname": role.name, "level": city})


@answers(181, 182)
def come_or_go(role):
    return {"result": 1}


@answers(199)
def all_holds(role):
    governors = [(one, *hold_of(one)) for one in world.roles.values() if hold_of(one)[0]]
    return {"curr_level": city_of(role), "captueArr": [
        {"halvexLevel": city, "nickname": one.name, "playLevel": prowess.level(one), "battle": prowess.strength(one),
         "country": one.country, "stime": max(0, since + DAY - now())} for one, city, since in governors]}


@answers(200)
def take(role, city):
    """The server fights for it when somebody of another country governs there."""
    here = city_of(role)
    if city != here and NAMES[city] not in CITIES[NAMES[here]]["linkArr"].split("|"):
        return {"result": NO_WAR_NOW}
    holder = governor_of(city)
    if holder and holder.country == role.country and holder is not role:
        role.city = city
        return {"result": 1, "war_result": PASSED}
    if holder and holder is not role and not beats(role, holder):
        return {"result": 1, "war_result": LOST}
    role.city = city
    if holder is not role:
        prowess.win(role, 2 if now() < FESTIVAL_ENDS else 1)
        role.hold = city, now()
        later(0, tell_standing, role)
    if holder and holder is not role:
        holder.hold = 0, 0
    tell_others(role, city)
    return {"result": 1, "war_result": TAKEN}


def beats(role, holder):
    """They fight before the answer comes; both are told how."""
    own, others = armies.troops(role), armies.troops(holder)
    if not others or not own:
        return bool(own)
    duel = duels.fight(own, others)
    role.fought()
    for message in duels.live(duels.GOVERNOR, prowess.player(role), prowess.player(holder), duel):
        push(role, *message)
    return duel.result == duels.WON


@answers(201)
def give_up(role):
    if hold_of(role)[0]:
        role.hold = 0, 0
        tell_others(role, 0)
    return {"result": 1, "level": city_of(role)}


@plays("白帝孤城", captain=25, level=10)
def governor(self, number, news):
    """At first he holds Jiangling."""


world.named("白帝孤城").country = 3
world.named("白帝孤城").own("hold", lambda: (222, now() - 3661))
