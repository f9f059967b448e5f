"""Friends, blocked players and letters."""

import random

import prowess
from answers import answers, ears, push
from belongings import add_equipment, give
from results import NO_ITEM
from world import day, ids, now, world

OF_PLAYERS, OF_SERVER = 0, 1


def card(role):
    return {"nickname": role.name, "level": prowess.level(role), "id": role.uid, "pic": role.picture}


def people(role, which):
    """The lists of friends and of blocked players hold names."""
    return [card(found) for name in role.own(which, list) if (found := world.named(name))]


def crowd(role):
    """Some of the others, by the day's chance; those who play just now first."""
    others = [one for one in world.roles.values() if one is not role]
    random.Random(f"{role.uid} {day(now())}").shuffle(others)
    return sorted(others, key=lambda one: not ears.get(one.uid))[:20]


@answers(106)
def nearby(role):
    return {"arr": [{"nickname": one.name, "level": prowess.level(one)} for one in crowd(role)]}


@answers(107)
def search(role, name):
    found = world.named(name)
    return {"result": 1, "nickname": found.name, "level": prowess.title(found)} if found else {"result": -1}


@answers(108)
def friends(role, page, count):
    return {"arr": people(role, "friends")}


@answers(109)
def blocked(role, page, count):
    return {"arr": [{name: one[name] for name in ("nickname", "level", "id")} for one in people(role, "blocked")]}


def hears(listener, speaker):
    """Whatever a blocked player says, writes or calls him to, he is left in peace."""
    return speaker.name not in listener.own("blocked", list)


def add(role, which, name):
    listed = role.own(which, list)
    if not world.named(name) or name in listed or name == role.name:
        return {"result": -1}
    listed.append(name)
    return {"result": 1}


def remove(role, which, numbers):
    gone = [one["nickname"] for one in people(role, which) if one["id"] in numbers]
    role.own(which, list)[:] = [name for name in role.own(which, list) if name not in gone]
    return {"result": 1 if gone else -1}


@answers(110)
def block(role, name):
    return add(role, "blocked", name)


@answers(111)
def unblock(role, numbers):
    return remove(role, "blocked", numbers)


@answers(112)
def befriend(role, name):
    return add(role, "friends", name)


@answers(113)
def unfriend(role, numbers):
    return remove(role, "friends", numbers)


# ---- letters

def letter(box, sender, title, words, **enclosed):
    return {"mailid": next(ids), "mail_time": now(), "status": 0, "title": title, "sender": sender, "box": box,
            "words": words, "enclosed": enclosed}


def box_of(role):
    return role.own("letters", lambda: [
        letter(OF_SERVER, "系统", "新手礼包", "主公远来辛苦，府中特备薄礼，请查收。", items=[(12, 10)], equipment=[1005])])


@answers(79)
def letters(role, box, count, page):
    fields = ("mailid", "mail_time", "status", "title", "sender")
    return {"type": box, "arr": [{name: one[name] for name in fields} for one in box_of(role) if one["box"] == box]}


@answers(80)
def unread(role, page, count):
    return {"total_page": int(any(not one["status"] for one in box_of(role)))}


@answers(81)
def send(role, name, title, words):
    reader = world.named(name)
    if not reader or not hears(reader, role):
        return {"result": -1}
    box_of(reader).append(letter(OF_PLAYERS, role.name, title, words))
    push(reader, 82, {})
    return {"result": 1}


@answers(83)
def delete(role, numbers):
    box_of(role)[:] = [one for one in box_of(role) if one["mailid"] not in numbers]
    return {"result": 1}


def the_letter(role, number):
    return next((one for one in box_of(role) if one["mailid"] == number), None)


@answers(84)
def read(role, number):
    one = the_letter(role, number)
    if not one:
        return {}
    one["status"] = 1
    return {"content": one["words"], "received": int(not one["enclosed"]), "num": sum(map(len, one["enclosed"].values()))}


@answers(193)
def take_enclosed(role, number):
    one = the_letter(role, number)
    if not one or not one["enclosed"]:
        return {"result": NO_ITEM}
    enclosed, one["enclosed"] = one["enclosed"], {}
    for kind, count in enclosed.get("items", ()):
        give(role, kind, count)
    pieces = [add_equipment(role, kind) for kind in enclosed.get("equipment", ())]
    return {"result": 1, "itemArr": [{"ptype": kind, "pnum": count} for kind, count in enclosed.get("items", ())],
            "equipArr": [{"equipid": piece["equipid"], "equip_type": piece["equipType"]} for piece in pieces]}
