"""What players are asked to do, and what it brings them."""

from answers import answers, push
from answers.country_war import DAY, hold_of
from belongings import give
from tables import rows
from world import day, now

DAILY, BATTLE, GOVERNOR, ARENA, NEWER = range(1, 6)
TABLES = {DAILY: "Rule_normal_task", BATTLE: "Rule_npc_task", ARENA: "Rule_race_task", NEWER: "Rule_newer_task"}
FINISHED, NOTHING = 1, -1

# A message that was answered well → the tasks that it finishes.
DEEDS = {24: [(DAILY, 9), (NEWER, 509)], 30: [(DAILY, 2)], 35: [(DAILY, 3)], 36: [(DAILY, 12)], 37: [(NEWER, 501)],
         43: [(DAILY, 8), (NEWER, 506)], 51: [(NEWER, 510)], 55: [(DAILY, 11)], 74: [(NEWER, 507)], 124: [(DAILY, 15)],
         154: [(DAILY, 5)], 155: [(NEWER, 504)], 159: [(DAILY, 4)], 160: [(NEWER, 512)], 171: [(DAILY, 7), (NEWER, 503)],
         181: [(NEWER, 502)], 206: [(DAILY, 10), (ARENA, 401), (NEWER, 511)], 220: [(NEWER, 513)]}
PRESENCE, SACRIFICES = (DAILY, 1), (NEWER, 508)
SHRINES = {7, 8, 9, 10, 12}
FIRST_OF_NEWCOMERS, OPENS_WITH = 501, 10007  # the stage; each further task opens with the next one
VICTORIES = {402: 1, 403: 3, 404: 5, 406: 10}  # of the arena
STRONGER_BEATEN = 405


def today():
    return day(now())


def did(role, message):
    """Whoever says anything is there, also when he has played past midnight."""
    finish(role, *PRESENCE)
    if SHRINES <= role.upgraded.keys():
        finish(role, *SACRIFICES)
    for kind, number in DEEDS.get(message, ()):
        finish(role, kind, number)


def won_in_arena(role, is_stronger):
    """Victories count from one reward to the next."""
    victories = role.own("victories")
    for number, needed in VICTORIES.items():
        victories[number] = victories.get(number, 0) + 1
        if victories[number] >= needed:
            finish(role, ARENA, number)
    if is_stronger:
        finish(role, ARENA, STRONGER_BEATEN)


def is_done_today(role, kind, number):
    return role.own("tasks_done").get((kind, number), (0,))[0] == today()


def finish(role, kind, number):
    """Newcomers do each task once, everybody else once a day."""
    done = role.own("tasks_done")
    if is_done_today(role, kind, number) or (kind == NEWER and (kind, number) in done):
        return
    done[kind, number] = today(), False
    if is_open(role, kind, number):
        push(role, 58, {"task_type": kind, "taskid": number})


def is_open(role, kind, number):
    return kind != NEWER or max(role.own("stages", list), default=0) >= OPENS_WITH + number - FIRST_OF_NEWCOMERS


def is_finished(role, kind, number):
    day, is_taken = role.own("tasks_done").get((kind, number), (0, True))
    return not is_taken and (kind in (ARENA, NEWER) or day == today()) and is_open(role, kind, number)


def is_taken(role, kind, number):
    day, taken = role.own("tasks_done").get((kind, number), (0, False))
    return taken and (kind == NEWER or day == today())


def governors_tasks(role):
    """That of the city which he holds."""
    city, since = hold_of(role)
    return [{"taskid": task["nID"], "isfinish": int(now() - since >= DAY)}
            for task in rows("Rule_defend_task") if task["nLevel"] == city]


def listed(role, kind):
    if kind == GOVERNOR:
        return governors_tasks(role)
    return [{"taskid": task["nID"], "isfinish": int(is_finished(role, kind, task["nID"]))}
            for task in rows(TABLES[kind]) if not is_taken(role, kind, task["nID"])]


@answers(56)
def tasks(role, kind):
    return {"task_type": kind, "arr": listed(role, kind)}


@answers(59)
def finished(role):
    kinds = [kind for kind in (DAILY, BATTLE, GOVERNOR, ARENA) if any(one["isfinish"] for one in listed(role, kind))]
    return {"arr": [{"task_type": kind} for kind in kinds]}


@answers(57)
def reward(role, kind, number):
    if {"taskid": number, "isfinish": FINISHED} not in listed(role, kind):
        return {"result": NOTHING}
    task = next(row for row in rows(TABLES.get(kind, "Rule_defend_task")) if row["nID"] == number)
    if kind == GOVERNOR:
        role.hold = task["nLevel"], now()
    else:
        role.own("tasks_done")[kind, number] = today(), True
        role.own("victories").pop(number, None)
    silver, item, count = task.get("nGold", 500), task.get("nProp", 12), task.get("nPropNum") or 1
    role.silver += silver
    give(role, item, count)
    return {"result": 1, "gold": silver, "ptype": item, "pnum": count, "taskid": number, "task_type": kind}
