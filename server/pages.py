"""What the server answers over HTTP. Each page gets the query as a dict and gives JSON, or bytes."""

import hmac
import json
import os

import answers
import packs
from addresses import SERVERS
from answers import boxes
from belongings import add_equipment, add_gem, add_horse, add_pet, add_skill, give
from timing import hours
from world import Role, sealed, world

TESTS = os.environ.get("GAME_TESTS")  # the word by which tests are known; without one nobody gives orders
WRONG_PASSWORD = -3
LEARNT = 2, ""  # all lessons
NO_STAGE = 10000
NAME_REFUSED, HAS_A_ROLE, NAME_TAKEN = -2, -5, -6
ACCOUNT_TAKEN = -1
FORBIDDEN = 403, b""
LONGEST_LINE = 2000  # of the log


def server_list(query):
    return {"servers": SERVERS}


def version(query):
    return packs.published(world.orders["newest"], world.orders.get("program"))[0] if "newest" in world.orders else {}


def login(query):
    if "answer_login" in world.orders:
        return world.orders.pop("answer_login")
    account, token = query["username"], query["password"]
    if world.tokens.setdefault(account, sealed(token)) != sealed(token):
        return {"result": WRONG_PASSWORD}
    return {"result": 1, "role_exist": int(world.role_of(query["servid"], account) is not None)}


def create_role(query):
    account, nickname, captain = query["username"], query["nickname"], int(query["gtype"])
    if world.tokens.get(account) != sealed(query["password"]) or not nickname.strip():
        return {"result": NAME_REFUSED}
    if world.named(nickname):
        return {"result": NAME_TAKEN}
    if world.role_of(query["servid"], account):
        return {"result": HAS_A_ROLE}
    account = world.owner(account)
    role = world.roles[query["servid"], account] = Role(nickname, account, captain)
    begin(role)
    return {"result": 1}


def begin(role):
    """Before the first lesson and stage, unless a test wants more: /test/order?lessons=11111&stage=10001&poor=1"""
    learnt, stage = world.orders.get("lessons", ""), int(world.orders.get("stage", NO_STAGE))
    role.tutorial = LEARNT if learnt == "done" else (int(learnt != ""), learnt)
    for won in range(NO_STAGE + 1, stage + 1):
        boxes.win(role, won)
    if "poor" in world.orders:
        role.silver = role.ingots = 0


def register(query):
    if query["username"] in world.tokens:
        return {"result": ACCOUNT_TAKEN}
    world.tokens[query["username"]] = sealed(query["password"])
    return {"result": 1}


def log(query):
    print("client:", query.get("content", "").rstrip()[:LONGEST_LINE], flush=True)
    return {}


def order(query):
    """What a test wants to happen, such as /test/order?/entry/login=-2, which refuses the next login with that result,
    ?unheard=/entry/login, which leaves every login without an answer, ?lost=/entry/create, which makes a role and loses
    the answer, ?lost=18, which does what the next message 18 asks and ends the line in place of an answer, ?silent=1, or
    ?easy=1, which wins every stage."""
    world.orders.update(query)
    return {"result": 1}


def pass_time(query):
    """The game of a test has played so many seconds, which it does faster than the clock."""
    hours.tell(query["player"], float(query["seconds"]))
    return {"result": 1}


def push(query):
    """Tells all who play something unasked, for a test: /test/push?number=172&reply={"result":1}"""
    for role in list(world.roles.values()):
        answers.push(role, int(query["number"]), json.loads(query["reply"]))
    return {"result": 1}


def coins(name):
    return lambda role, count: setattr(role, name, getattr(role, name) + count)


GIFTS = {"equipment": add_equipment, "gems": add_gem, "generals": Role.recruit, "horses": add_horse, "items": give,
         "pets": add_pet, "skills": add_skill, "silver": coins("silver"), "ingots": coins("ingots")}
LISTS = (22, 9, 48, 152, 222, 40, 33)  # what the client asks at its login, generals first


def give_all(query):
    """Gives things to all who play, by their types, for a test: /test/give?equipment=1001,3001&items=31,31,31&ingots=500"""
    for role in list(world.roles.values()):
        for name, kinds in query.items():
            for kind in kinds.split(","):
                GIFTS[name](role, int(kind))
        for number in LISTS:
            answers.push(role, number, answers.handlers[number](role))
    return {"result": 1}


PAGES = {
    "/serverlist": server_list,
    "/version": version,
    "/entry/login": login,
    "/entry/create": create_role,
    "/role/reg": register,
    "/log/log": log,
    "/test/order": order,
    "/test/pass": pass_time,
    "/test/push": push,
    "/test/give": give_all,
}


def answer(path, query):
    """Status and body of a page; none when the client shall wait in vain."""
    if path.startswith("/test/") and not (TESTS and hmac.compare_digest(query.pop("word", "").encode(), TESTS.encode())):
        return FORBIDDEN
    if path == world.orders.get("unheard"):
        return None
    if path in world.orders:
        return 200, json.dumps({"result": int(world.orders.pop(path))}).encode()
    if path.endswith(".cclib"):
        wanted = world.orders
        return (200, packs.update(wanted["newest"], wanted["program"], wanted["pack"])) if "pack" in wanted else (404, b"")
    page = PAGES.get(path)
    if not page:
        return 404, b""
    reply = json.dumps(page(query), ensure_ascii=False).encode("utf-8")
    if path == world.orders.get("lost"):
        del world.orders["lost"]
        return None
    return 200, reply
