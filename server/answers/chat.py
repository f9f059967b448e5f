"""The chat's connection: what players say to one, to their country and to all."""

from answers import answers, plays, push
from answers.people import hears
from belongings import take
from schema import CHAT
from world import world

NOBODY, NO_LOUDSPEAKER = -1, -2
LOUDSPEAKER = 16
MOST = 20  # lines that wait for somebody


def said_by(role, message, title, picture):
    return {"nickname": role.name, "msg": message, "title": title, "pic": picture}


def tell(listeners, role, number, said):
    for listener in list(listeners):
        if hears(listener, role):
            push(listener, number, said)


@answers(CHAT + 2)
def whisper(role, nickname, message, title, picture):
    listener = world.named(nickname)
    if not listener or not hears(listener, role):
        return {"result": NOBODY}
    said = said_by(role, message, title, picture)
    if not push(listener, CHAT + 3, said):
        listener.whispers = [*listener.own("whispers", list), said][-MOST:]
    return {"result": 1}


def catch_up(role):
    """With what friends have told him while he was away."""
    for said in role.own("whispers", list):
        push(role, CHAT + 3, said)
    role.whispers = []


@answers(CHAT + 4)
def tell_all(role, message, kind, title, picture, arguments):
    if not take(role, LOUDSPEAKER):
        return {"result": NO_LOUDSPEAKER}
    said = said_by(role, message, title, picture) | {"msg_type": kind, "args": arguments}
    tell(world.roles.values(), role, CHAT + 5, said)
    return {"result": 1}


@answers(CHAT + 8)
def tell_country(role, message, title, picture):
    if not take(role, LOUDSPEAKER):
        return {"result": NO_LOUDSPEAKER}
    countrymen = [one for one in world.roles.values() if one.country == role.country]
    tell(countrymen, role, CHAT + 9, said_by(role, message, title, picture))
    return {"result": 1}


@answers(CHAT + 6)
def top_bulletin(role):
    return {"content": ""}


@answers(CHAT + 7)
def scrolling_bulletins(role):
    return {"arr": []}


@plays("貂蝉", captain=289, level=12)
def answer_whispers(self, number, reply):
    if number == CHAT + 3:
        whisper(self, reply["nickname"], f"{reply['nickname']}，妾身在此。", "", 1)
