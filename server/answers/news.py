"""Rankings, the cards of players, and notices."""

from answers import answers
from armies import might
from belongings import give
from prowess import strength, values
from rivals import is_rival, rival, strength_for_all
from tables import rows, table
from world import day, now, world, zone

DAY = 86400


def repute(role):
    return role.repute


def score(role):
    return role.own("score", int)


def best(value):
    return sorted(world.roles.values(), key=value, reverse=True)


def place_of(role, value):
    return best(value).index(role) + 1


def ranked(value, name):
    return {"arr": [{"ranknum": place, "nickname": role.name, name: value(role)}
                    for place, role in enumerate(best(value)[:20], 1)]}


@answers(103)
def by_repute(role, page, count):
    return ranked(repute, "repute")


@answers(104)
def by_score(role, page, count):
    return ranked(score, "score")


@answers(184)
def by_strength(role, page, count):
    return ranked(strength_for_all(), "battle")


@answers(211)
def card(role, name):
    one = world.named(name)
    if is_rival(name):
        return card_of_rival(name, role)
    if not one:
        return {}
    return {"nickname": one.name, "repute": one.repute, "battle": strength(one), "arr": [
        {"pic": table("Rule_general_text")[general["type"]]["nHeadPic"], "glevel": general["level"], "gname": general["name"],
         "battle": sum(values(one, general).values())}
        for gid, general in one.generals.items() if gid in one.formation.values()]}


def card_of_rival(name, role):
    known, army = rival(name, role)
    return {"nickname": name, "repute": rows("Rule_title")[known["level"] - 1]["nRepute"], "battle": known["attr"], "arr": [
        {"pic": table("Rule_general_text")[troop.kind]["nHeadPic"], "glevel": troop.level, "gname": troop.name,
         "battle": int(known["attr"] * might([troop]) / might(army))} for troop in army]}


def festival_ends():
    """From each Thursday to Sunday the country war brings double repute."""
    thursday = day(now()) // 7 * 7
    return (thursday + 4) * DAY + zone()


@answers(194)
def notices(role):
    return {"arr": [
        {"titile": "国战双倍声望", "end_time": festival_ends(),
         "content": "各位主公：<br/>每逢周四至周日，天下各城同时擂鼓。活动期间攻下城池，<font color='#FFAA00'>声望加倍</font>，"
                    "守城满一日的太守另有厚礼。"},
        {"titile": "校场开张", "end_time": festival_ends() - 7 * DAY, "content": "校场开张首日的比武已经圆满收场，多谢各位主公捧场。"}]}


CODES = {"YANLING": [(12, 10), (14, 3)]}


@answers(192)
def gift_code(role, code):
    used = role.own("codes", list)
    if code not in CODES:
        return {"result": -119}
    if code in used:
        return {"result": -120}
    used.append(code)
    for kind, count in CODES[code]:
        give(role, kind, count)
    return {"result": 1, "pArr": [{"ptype": kind, "pnum": count} for kind, count in CODES[code]]}
