"""The war between the countries: who stands in which city, and who holds it."""

import armies
import duels
import prowess
import rivals
from answers import answers, later, plays, push
from answers.live import defends, lead
from answers.news import festival_ends
from answers.player import tell_standing
from answers.reports import report
from results import NO_WAR_NOW
from tables import rows
from world import now, of_today, world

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
    come_back()
    governors, strength = [(one, *hold_of(one)) for one in world.roles.values() if hold_of(one)[0]], rivals.strength_for(role)
    return {"curr_level": city_of(role), "captueArr": [
        {"halvexLevel": city, "nickname": one.name, "playLevel": prowess.level(one), "battle": strength(one),
         "country": one.country, "stime": max(0, since + DAY - now())} for one, city, since in governors]}


@answers(200)
def take(role, city):
    """Against somebody of another country who governs there he fights first; the answer comes when that is over."""
    here = city_of(role)
    if city != here and NAMES[city] not in CITIES[NAMES[here]]["linkArr"].split("|"):
        return {"result": NO_WAR_NOW}
    holder = governor_of(city)
    if holder and holder.country != role.country:
        if defends(holder, role):
            return {"result": NO_WAR_NOW}
        own, others = armies.troops(role), rivals.opponent(holder.name, role)[1]
        if not own:
            return {"result": 1, "war_result": LOST}
        if others:
            role.fought()
            fight = prowess.player(role), prowess.player(holder), duels.Fight(own, others)
            return lead(duels.GOVERNOR, [role], [fight], lambda role, duel: [(200, outcome(role, city, holder, duel))])
    return enter(role, city)


def outcome(role, city, holder, duel):
    """Whoever loses his city is told how."""
    has_won = duel.result == duels.WON
    rivals.train(role, has_won, rivals.strength_for(role)(holder))
    if not has_won:
        return {"result": 1, "war_result": LOST}
    prowess.win(role, 2 if now() < festival_ends() else 1)
    later(0, tell_standing, role)
    report(duels.GOVERNOR, holder, role, duel)
    return enter(role, city)


def enter(role, city):
    """Nobody stands in his way."""
    holder = governor_of(city)
    role.city = city
    if holder and holder.country == role.country and holder is not role:
        return {"result": 1, "war_result": PASSED}
    if holder is not role:
        role.hold = city, now()
    if holder and holder is not role:
        holder.hold, holder.beaten = (0, 0), now()
    tell_others(role, city)
    return {"result": 1, "war_result": TAKEN}


@answers(201)
def give_up(role):
    if hold_of(role)[0]:
        role.hold = 0, 0
        tell_others(role, 0)
    return {"result": 1, "level": city_of(role)}


# ---- lords of the server's own

@plays("白帝孤城", captain=25, level=10, country=3)
@plays("柴桑水师", captain=27, level=10, country=2)
@plays("剑阁铁壁", captain=26, level=10, country=3)
def govern(self, number, news):
    """They need no word of it to defend themselves."""


def come_back():
    """Whoever has lost his city takes it back on a later day, or another one while somebody governs there."""
    for lord in [world.role_of("", name) for name in rivals.LORDS]:
        if hold_of(lord)[0] or of_today([lord.own("beaten", int)]):
            continue
        taken = {place for one in world.roles.values() for place in (hold_of(one)[0], city_of(one))}
        free = [place for place in (rivals.LORDS[lord.name], *NAMES) if place not in taken and CITIES[NAMES[place]]["lv"] < CAPITAL]
        lord.hold = free[0], now()
        tell_others(lord, free[0])
